import { fieldValue } from '../../../lib/page/page';

/**
 * For the keys of a search above its notes: Enter opens the shown one, or else the first, and Down leads there. Escape first
 * ends the search.
 */
export function searchKeys(clear: () => void, goOn: (opens: boolean) => void) {
  return (event: KeyboardEvent): void => {
    const isEnd = event.key === 'Escape' && fieldValue(event) !== '';
    if (event.isComposing || !(isEnd || /^(ArrowDown|Enter)$/.test(event.key))) return;
    event.preventDefault();
    if (isEnd) clear();
    else goOn(event.key === 'Enter');
  };
}
