const TOAST_MS = 2200;

let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short notice in the page's one element for them, which other modules may have made. */
export function toast(text: string): void {
  const element = document.querySelector('.zan-toast') ?? createElement();
  element.textContent = text;
  element.classList.add('show');
  clearTimeout(timer);
  timer = setTimeout(() => element.classList.remove('show'), TOAST_MS);
}

function createElement(): HTMLElement {
  const element = document.createElement('div');
  element.className = 'zan-toast hub-toast';
  element.role = 'status';
  document.body.append(element);
  return element;
}
