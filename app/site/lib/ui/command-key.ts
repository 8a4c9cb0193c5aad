const isMac = () => /Mac|iPhone|iPad|iPod/.test(navigator.platform);

/** The key with which commands are given, as keyboards of this kind have it. */
export const commandKey = () => (isMac() ? '⌘' : 'Ctrl');

/** "⌘K" or "Ctrl+K". */
export const withCommandKey = (key: string) => (isMac() ? `⌘${key}` : `Ctrl+${key}`);

/** Whether an arrow leads over a whole word or paragraph: with Control, and on a Mac with Option. Elsewhere Alt has arrows mean nothing. */
export const isLeap = ({ ctrlKey, altKey, metaKey }: KeyboardEvent): boolean =>
  !metaKey && ctrlKey !== altKey && altKey === isMac();

/**
 * The letter or digit of a shortcut, else the key's name. It goes by the key code, as the browser's own shortcuts do: H is H on a
 * Greek keyboard too.
 */
export function keyName({ keyCode, key, code }: KeyboardEvent): string {
  const character = String.fromCharCode(keyCode);
  if (/[A-Z0-9]/.test(character)) return character;
  // On Linux, Ctrl+Shift+U also begins a character by its number, which takes the name from the keys after it.
  if (key === 'Process') return code;
  return key?.length === 1 ? key.toUpperCase() : key;
}

/** Control+Enter, or ⌘Enter, saves or sends what is written from within its text, once however long it is held. */
export const isSaveKey = ({ key, ctrlKey, metaKey, isComposing, repeat }: KeyboardEvent) =>
  key === 'Enter' && (ctrlKey || metaKey) && !isComposing && !repeat;
