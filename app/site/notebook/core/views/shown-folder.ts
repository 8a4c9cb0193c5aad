import { scrollWithin } from '../../../lib/page/page';

/**
 * Keeps the chosen folder in sight among many. To be called after each drawing: it scrolls their list when that has just come, or
 * another folder was chosen.
 */
export function createShownFolder(selector: string): (chosen: string) => void {
  let list: HTMLElement | null = null;
  let last = '';
  return (chosen) => {
    const shown = document.querySelector<HTMLElement>(selector);
    if (shown && (shown !== list || chosen !== last))
      scrollWithin(shown, shown.querySelector<HTMLElement>('[aria-current="true"]'));
    list = shown;
    last = chosen;
  };
}
