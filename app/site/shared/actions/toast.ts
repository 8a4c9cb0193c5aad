let hideTimer: ReturnType<typeof setTimeout> | undefined;

/** Shows a notice by the page's chrome, or by itself on a page without one. */
export function toast(message: string): void {
  if (window.Hub) window.Hub.toast(message);
  else showToast(message);
}

function showToast(message: string): void {
  const element = document.querySelector('.qva-toast') ?? document.createElement('div');
  element.className = 'qva-toast show';
  element.setAttribute('role', 'status');
  element.textContent = message;
  document.body.append(element);
  clearTimeout(hideTimer);
  hideTimer = setTimeout(() => element.classList.remove('show'), 2400);
}
