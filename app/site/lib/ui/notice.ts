/** Shows a short notice as plain text. The page has one place for them, whichever module speaks: the latest stands there. */
export function showNotice(message: string, duration: number): void {
  const element = document.querySelector<HTMLElement>('.hub-toast') ?? createElement();
  element.textContent = message;
  element.classList.add('show');
  clearTimeout(Number(element.dataset.timer));
  element.dataset.timer = String(setTimeout(() => element.classList.remove('show'), duration));
}

function createElement(): HTMLElement {
  const element = document.createElement('div');
  element.className = 'hub-toast zan-toast';
  element.role = 'status';
  document.body.append(element);
  return element;
}
