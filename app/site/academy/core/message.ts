/** Puts a message in the place of all that the container shows. */
export function say(container: HTMLElement, message: string): void {
  const line = document.createElement('div');
  line.className = 'dv-spinner';
  line.textContent = message;
  container.replaceChildren(line);
}
