import { keyName } from '../ui/command-key';

/** Texts in which nothing but Up and Down has led from a line's beginning to where the caret is. */
const led = new WeakSet<HTMLElement>();

/**
 * Remembers whether somebody has come to their place by nothing but Up and Down, from the beginning of a line. The caret keeps its column
 * on that way, and so gets among the letters of lines that are further in, or less far. Who carries whole lines there means their beginning.
 */
export function watchArrows(text: HTMLElement, isAtBeginning: () => boolean): void {
  text.addEventListener(
    'keydown',
    (event) => {
      const { key, shiftKey, ctrlKey, metaKey, altKey } = event;
      const isArrow = /^Arrow(Up|Down)$/.test(key) && !(shiftKey || ctrlKey || metaKey || altKey);
      const isPaste =
        /^(Control|Meta|Shift|Insert)$/.test(key) || ((ctrlKey || metaKey) && keyName(event) === 'V');
      if (isArrow && isAtBeginning()) led.add(text);
      else if (!isArrow && !isPaste) led.delete(text);
    },
    { capture: true },
  );
  for (const type of ['mousedown', 'input']) text.addEventListener(type, () => led.delete(text));
}

export const cameByArrows = (text: HTMLElement): boolean => led.has(text);
