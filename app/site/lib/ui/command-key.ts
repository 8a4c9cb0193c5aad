const isMac = () => /Mac|iPhone|iPad|iPod/.test(navigator.platform);

/** The key with which commands are given, as keyboards of this kind have it. */
export const commandKey = () => (isMac() ? '⌘' : 'Ctrl');

/** "⌘K" or "Ctrl+K". */
export const withCommandKey = (key: string) => (isMac() ? `⌘${key}` : `Ctrl+${key}`);

/** Control+Enter, or ⌘Enter, saves a note from within its text. */
export const isSaveKey = ({ key, ctrlKey, metaKey, isComposing }: KeyboardEvent) =>
  key === 'Enter' && (ctrlKey || metaKey) && !isComposing;
