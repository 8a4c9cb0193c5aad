/** The page's short notice; the page chrome, which shows it, comes later than the page's own script. */
export function toast(message: string): void {
  window.Hub?.toast(message);
}
