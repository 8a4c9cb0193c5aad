import { askBeforeLeaving } from '../../lib/page/leaving';
import { elementById } from '../../lib/page/page';
import { writeAddress } from './address';
import { queryBox } from './elements';
import { explorer } from './page-names';

/** What stands in the bar by more than typing: it was asked, or can be had again. */
let known = '';

export function setQuery(text: string): void {
  known = text;
  // Writing the same text anew would move the caret.
  if (queryBox().value !== text) queryBox().value = text;
}

/** Makes room for a new question: a reload and the way back are not to bring the last one again. */
export function askAnew(): void {
  setQuery('');
  writeAddress({ q: null, hq: null, pg: null });
  queryBox().focus();
}

export function runFromBar(): void {
  const modes = explorer.ExplorerModes;
  const q = queryBox().value.trim();
  if (q) modes.runCurrent(q);
  else modes.focusCurrentInput();
}

export function wireCommandBar(): void {
  queryBox().addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.isComposing) return;
    event.preventDefault();
    runFromBar();
  });
  elementById('qRunBtn').addEventListener('click', runFromBar);
  // What is searched for is soon typed again, and so is a single word.
  const isQuestion = (text: string) =>
    explorer.ExplorerModes.getMode() !== 'mode:search' && /\s/.test(text) && text !== known.trim();
  askBeforeLeaving(() => isQuestion(queryBox().value.trim()));
}

/**
 * Runs a query that comes with the address once the stored sign-in has been read: until then, everybody counts as
 * signed out.
 */
export async function whenSignInIsKnown(run: () => void): Promise<void> {
  const { getMode } = explorer.ExplorerModes;
  const mode = getMode();
  if (mode !== 'mode:search' && !window.CloudAccount?.isSignedIn()) await window.CloudAccount?.ready;
  if (getMode() === mode) run();
}
