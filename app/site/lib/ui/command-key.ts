const isMac = () => /Mac|iPhone|iPad|iPod/.test(navigator.platform);

/** The key with which commands are given, as keyboards of this kind have it. */
export const commandKey = () => (isMac() ? '⌘' : 'Ctrl');

/** "⌘K" or "Ctrl+K". */
export const withCommandKey = (key: string) => (isMac() ? `⌘${key}` : `Ctrl+${key}`);

/** Control+Enter, or ⌘Enter, saves or sends what is written from within its text, once however long it is held. */
export const isSaveKey = ({ key, ctrlKey, metaKey, isComposing, repeat }: KeyboardEvent) =>
  key === 'Enter' && (ctrlKey || metaKey) && !isComposing && !repeat;
