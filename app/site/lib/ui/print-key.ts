/**
 * Calls back in place of the browser's own printing. In the split view that would print both panes as they stand on the
 * screen, cut off where they end.
 */
export function onPrintKey(print: () => void): void {
  addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, altKey, shiftKey } = event;
    if (event.defaultPrevented || key.toLowerCase() !== 'p' || !(ctrlKey || metaKey) || altKey || shiftKey)
      return;
    event.preventDefault();
    print();
  });
}
