/**
 * Whoever goes through the page by Tab goes on through a text as well, and doesn't change it. The key is the text's own once
 * somebody has written or clicked there, until they press Escape or go elsewhere.
 */
export function watchTabKey(text: HTMLElement): void {
  const release = () => delete text.dataset.ownsTab;
  for (const type of ['pointerdown', 'beforeinput', 'input'])
    text.addEventListener(type, () => {
      text.dataset.ownsTab = '';
    });
  text.addEventListener('keydown', ({ key }) => key === 'Escape' && release());
  // Another window takes the focus only for a while.
  text.addEventListener('blur', () => document.activeElement !== text && release());
}

export const ownsTabKey = (text: HTMLElement) => 'ownsTab' in text.dataset;
