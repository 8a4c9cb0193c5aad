/*
 * Draws and clears the line above the answer, going by the mode that is current at the call.
 * Drawing sets the class `show` and hiding removes it, so content and class change together.
 */
import { elementById, html, nothing } from '../../lib/page/page';
import { runFromBar } from '../frame/command-bar';
import { empty, showIn } from '../frame/elements';
import { MODE_CONFIG } from '../frame/mode-table';
import { explorer } from '../frame/page-names';

/** The line over the answer: the topic that the query names, if that is found, and the way to run it. */
export function renderQaTop(named?: string): void {
  const mode = explorer.ExplorerModes.getMode();
  // These modes have no such line, so a call here also removes what another mode left.
  if (mode === 'mode:history' || mode === 'mode:search') {
    hideBanner();
    return;
  }
  const { label, action } = MODE_CONFIG[mode];
  // Only Standard AI uses the name: `previewTopics` first calls without one, giving "Question",
  // then with the topic found, giving "Topic".
  const topic = mode === 'mode:standard' && named;
  const kind = topic ? 'Topic' : 'Question';
  showIn(
    'qqatop',
    html`<span class="hub-eyebrow">${mode === 'mode:standard' ? kind : label}</span>
      ${topic ? html`<span class="hub-badge hub-accent">${topic}</span>` : nothing}
      <button type="button" id="qAskBtn" class="hub-btn-text hub-accent" @click=${runFromBar}>${action}</button>`,
  );
  elementById('qqatop').classList.add('show');
}

export function hideBanner(): void {
  empty('qqatop');
  elementById('qqatop').classList.remove('show');
}
