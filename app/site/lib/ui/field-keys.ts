const ARROWS = ['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown'];
const PRESS = [' ', 'Enter'];

/** The keys of those inputs that take no letters. */
const OWN_KEYS: Record<string, string[]> = {
  checkbox: [' '],
  radio: [' ', ...ARROWS],
  range: [...ARROWS, 'Home', 'End', 'PageUp', 'PageDown'],
  ...Object.fromEntries(['button', 'submit', 'reset', 'file', 'color', 'image'].map((type) => [type, PRESS])),
};

/**
 * Whether a key belongs to the field in which it is pressed: whoever is typing mustn't set off a shortcut. After a box is
 * ticked or a slider moved, all other keys are the page's.
 */
export function isForField(event: KeyboardEvent): boolean {
  // Where the key really went, also within a component of the page.
  const [target] = event.composedPath();
  if (!(target instanceof HTMLElement)) return false;
  return (
    takesLetters(target) ||
    (target instanceof HTMLInputElement && OWN_KEYS[target.type]?.includes(event.key) === true)
  );
}

/** A search that one has left for something else is over, and so is a choice. */
export const isForWriting = (field: HTMLElement): boolean =>
  takesLetters(field) && !field.closest('select, [type="search"], [role="search"]');

export function takesLetters(element: HTMLElement): boolean {
  const isTextInput = element instanceof HTMLInputElement && !Object.hasOwn(OWN_KEYS, element.type);
  return isTextInput || element.isContentEditable || element.matches('textarea, select');
}
