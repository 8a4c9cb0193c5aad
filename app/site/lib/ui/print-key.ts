import { keyName } from './command-key';

/**
 * Calls back in place of the browser's own printing. In the split view that would print both panes as they stand on the
 * screen, cut off where they end. With `within`, only while the focus is in there.
 */
export function onPrintKey(print: () => void, within?: HTMLElement): void {
  const onKey = (event: KeyboardEvent) => {
    const { ctrlKey, metaKey, altKey, shiftKey } = event;
    if (event.defaultPrevented || keyName(event) !== 'P' || !(ctrlKey || metaKey) || altKey || shiftKey)
      return;
    event.preventDefault();
    print();
  };
  if (within) within.addEventListener('keydown', onKey);
  else addEventListener('keydown', onKey);
}
