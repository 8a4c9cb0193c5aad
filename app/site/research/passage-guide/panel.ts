/*
 * Builds the panel around a passage guide and hands out its fixed parts, into which the controller
 * renders errors, guides and search findings separately. buildPanel comes first, as the other
 * parts of the page work on the elements it returns; focusGuide later opens and highlights what a
 * recall names.
 */
import { addStyle, html } from '../../lib/page/page';
import { isRecord } from '../../lib/store/storage';
import { addResearchStyles, show } from '../core/deep/views';
import { elementMarked, highlight, type RecallFocus } from '../core/recall';
import css from './passage-guide.css';

export interface Panel {
  host: HTMLElement;
  error: HTMLElement;
  result: HTMLElement;
  /** What is found for a text that gets no guide. */
  found: HTMLElement;
}

export function buildPanel(host: HTMLElement, close: () => void): Panel {
  addResearchStyles();
  addStyle('qv-passage-guide-css', css);
  host.classList.add('exp-mode-panel');
  show(
    html`<div class="dr-panel-head">
        <hgroup>
          <h2>Passage Guide</h2>
          <p class="hub-hint">Enter a passage — e.g. “Acts 2:38” or “John 3”.</p>
        </hgroup>
        <button type="button" class="hub-icon-btn hub-btn-small" title="Close Passage Guide" aria-label="Close Passage Guide"
          @click=${close}>×</button>
      </div>
      <div id="pg-error" class="hub-message hub-danger" role="alert"></div>
      <div id="pg-result" aria-live="polite"></div>
      <div id="pg-found"></div>`,
    host,
  );
  // The parts exist only once show has rendered the markup above. The cast hides a null, so an id
  // changed there must change here too.
  const part = (id: string) => host.querySelector(`#${id}`) as HTMLElement;
  return { host, error: part('pg-error'), result: part('pg-result'), found: part('pg-found') };
}

export function signInLine() {
  const signIn = (event: Event) => {
    // Following the "#" would empty the fragment, and with it the passage that the address names.
    event.preventDefault();
    window.CloudAccount?.openModal('signin');
  };
  return html`Sign in to use the Passage Guide. <a href="#" @click=${signIn}>Sign in</a>`;
}

/** Shows what a focus names. The guide has no turns of its own, so a focus that names one lands on the card. */
export function focusGuide({ result }: Panel, focus: RecallFocus | undefined): void {
  if (!isRecord(focus)) return;
  // A name that matches nothing, or none at all, leads to the whole card. With no guide on show
  // either, nothing happens.
  const target = elementMarked(result, 'resultName', focus.resultName) ?? result.querySelector('.pg-card');
  if (!target) return;
  // A closed section would hide what is highlighted.
  if (target instanceof HTMLDetailsElement) target.open = true;
  highlight(target, 'exp-lib-hit');
}
