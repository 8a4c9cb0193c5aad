import { elementById } from '../../lib/page/page';
import { queryBox, select, setTopicCategory } from './elements';
import { explorer } from './page-names';

/** Two modes have an input of their own, which is out of sight here and holds the same text as the command bar. */
const PANEL_INPUTS = 'input#pg-ref, #qvdt-mount .qvdt-input';

export function copyQueryToPanels(): void {
  const { value } = queryBox();
  for (const input of document.querySelectorAll<HTMLInputElement>(PANEL_INPUTS)) {
    if (input.value !== value) input.value = value;
  }
}

export function setQuery(text: string): void {
  queryBox().value = text;
  copyQueryToPanels();
}

/** Runs the command bar's text, in the mode that the hidden select names. */
export function runFromBar(): void {
  const modes = explorer.ExplorerModes;
  if (!modes.syncLegacySelection()) return;
  copyQueryToPanels();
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
  document.addEventListener('input', ({ target }) => {
    if (target instanceof HTMLInputElement && target.matches(`#qbox, ${PANEL_INPUTS}`))
      setQuery(target.value);
  });
  select('qCategory').addEventListener('change', () => setTopicCategory(select('qCategory').value));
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
