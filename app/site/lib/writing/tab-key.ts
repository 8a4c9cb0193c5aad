import { onceEach } from '../basics/once-each';

/** Whether the last key or click was a Tab. */
const tabbingIn = onceEach((window: Window) => {
  const tabbing = { isLast: false };
  for (const type of ['keydown', 'pointerdown'] as const)
    window.addEventListener(
      type,
      (event) => {
        tabbing.isLast = event instanceof KeyboardEvent && event.key === 'Tab';
      },
      { capture: true },
    );
  return tabbing;
});

/**
 * Whoever goes through the page by Tab goes on through a text as well, and doesn't change it. The key is the text's own for
 * all who have come there in another way, or have written there, until they press Escape or go elsewhere.
 */
export function watchTabKey(text: HTMLElement): void {
  const tabbing = tabbingIn(window);
  const own = () => {
    text.dataset.ownsTab = 'true';
  };
  for (const type of ['pointerdown', 'beforeinput', 'input']) text.addEventListener(type, own);
  text.addEventListener('focus', () => tabbing.isLast || isBeingLeft(text) || own());
  text.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape') text.dataset.ownsTab = 'false';
  });
  // Another window takes the focus only for a while, and so does a question, as Escape has a dialog ask one.
  text.addEventListener('blur', ({ relatedTarget: next }) => {
    const isElsewhere = next instanceof Element ? !next.closest('[role="alertdialog"]') : !isBeingLeft(text);
    if (document.activeElement !== text && isElsewhere) delete text.dataset.ownsTab;
  });
}

export const ownsTabKey = ({ dataset }: HTMLElement) => dataset.ownsTab === 'true';

/** Whether somebody has pressed Escape to leave a text by Tab. */
export const isBeingLeft = ({ dataset }: HTMLElement) => dataset.ownsTab === 'false';
