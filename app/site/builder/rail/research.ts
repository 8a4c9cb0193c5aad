/*
 * Draws a rail view of one verse: its text, key words, related verses, and a commentary that is
 * requested only by button. Two variables inside the call, the fetched verse and the commentary
 * reply, hold what changes; after each change the whole view is drawn again from them. The related
 * verses are one promise, shared by all drawings. A second call for the same box starts afresh,
 * with new lookups and no commentary.
 */
import { until } from 'lit-html/directives/until.js';
import { NO_ANSWER } from '../../lib/ask/request';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { QuoteLookup } from '../verses/verse-service';
import { followReply, IDLE } from './ai-replies';
import { keyWords } from './key-words';
import { railSection, streamView } from './parts';
import { fillAndPress } from './small-tabs';

const MAX_RELATED = 5;
const COMMENTARY_PROMPT = 'Provide a 1-paragraph Apostolic Pentecostal doctrinal commentary on this verse: ';

const hint = (text: string) => html`<p class="hub-hint">${phrase(text)}</p>`;

export function renderResearch(box: HTMLElement, ref: string, chooseTab: (tab: string) => void): void {
  if (!ref) {
    render(hint('Click a verse chip’s ◉ button to research it here.'), box);
    return;
  }
  let verse: QuoteLookup | undefined;
  let commentary = IDLE;
  // Undefined while the lookup runs and also after it has failed; draw tells the two apart by
  // whether `verse` is set.
  const found = () => (verse && 'asOne' in verse ? verse.asOne : undefined);
  // Made once, outside draw, so that redrawing while a commentary streams in neither repeats the
  // lookup nor brings back the waiting hint.
  const related = relatedView(ref, () => {
    // The tab has to come first: choosing it draws its form at once, and only then can the field
    // be found by its id.
    chooseTab('xref');
    fillAndPress('bxXrIn', 'bxXrGo', ref);
  });

  function askForCommentary(): void {
    // With the text loaded, the prompt ends in the reference, a dash and the words; before that,
    // or after a failed lookup, in the bare reference.
    const quoted = found();
    const notes = COMMENTARY_PROMPT + (quoted ? `${quoted.ref} — ${quoted.txt}` : ref);
    const callbacks = followReply((reply) => {
      commentary = reply;
      draw();
    });
    window.BX_AI?.suggestForSection({ kind: 'observation', title: ref, notes }, 'study', ...callbacks);
  }

  function draw(): void {
    const quoted = found();
    // A reply that ends with nothing but white space counts as blank: it gets a Retry button and a
    // notice. One with text has the label '', which leaves the button out.
    const isBlank = commentary.phase === 'done' && !commentary.text.trim();
    const labels = { idle: 'Load AI commentary ✦', streaming: 'Loading…', failed: 'Retry', done: '' };
    const label = isBlank ? 'Retry' : labels[commentary.phase];
    const button = html`<button type="button" ?disabled=${commentary.phase === 'streaming'} @click=${askForCommentary}>${phrase(label)}</button>`;
    render(
      html`<div><button type="button" class="hub-btn-quiet hub-btn-small" @click=${() => chooseTab('tray')}>← Back</button></div>
        <h2 class="hub-title">${ref}${verse ? nothing : html`<small> Loading…</small>`}</h2>
        ${quoted ? html`<blockquote class="bx-res-verse hub-edge hub-accent"><strong>${quoted.ref}</strong> — ${quoted.txt}</blockquote>` : verse && hint('Could not load verse text.')}
        ${railSection('Key Words', html`<div id="bxResStrongs" class="hub-chips">${verse ? wordsView(quoted?.txt) : hint('Loading words…')}</div>`)}
        ${railSection('Related Verses', html`<div id="bxResXrefs">${until(related, hint('Finding cross-references…'))}</div>`)}
        ${railSection('Commentary', [label ? button : nothing, streamView(commentary, isBlank ? phrase(NO_ANSWER) : undefined)])}`,
      box,
    );
  }

  draw();
  void window.BX_Verse?.fetchQuotes(ref).then((answer) => {
    verse = answer;
    draw();
  });
}

function wordsView(text = '') {
  const links = keyWords(text).map(
    (word) =>
      html`<a class="hub-chip" href="/strongs/?q=${encodeURIComponent(word)}" target="_blank" title="Look up “${word}” in Strong’s">${word}</a>`,
  );
  return links.length > 0 ? links : hint('No key words found.');
}

async function relatedView(ref: string, findInTab: () => void) {
  const otherWay = (text: string, label: string) =>
    html`<p class="hub-hint">${phrase(text)} <button type="button" class="hub-btn-text" @click=${findInTab}>${label}</button></p>`;
  if (!window.ZanTopicExplorer) return otherWay('Explorer not loaded.', 'Open X-Refs tab');
  // A rejection becomes undefined, which keeps failure apart from an empty list: failure offers
  // the way through the other tab, an empty list just says so.
  const entries = await window.ZanTopicExplorer.getXrefsForVerse(ref).catch(() => undefined);
  if (!entries) return otherWay('Could not load cross-references.', 'Find in X-Refs tab');
  if (entries.length === 0) return hint('No cross-references found.');
  // In the button, `detail` is the click count: the second click of a double click has 2 and adds
  // nothing, while a key press has 0 and does.
  return entries.slice(0, MAX_RELATED).map(
    (entry) => html`<div class="bx-res-xref">
      ${entry.ref} <button type="button" class="hub-btn-quiet hub-btn-small" @click=${({ detail }: MouseEvent) => detail < 2 && window.BuilderTray?.pushVerse(entry.ref, 'Research')}>+ Add</button>
    </div>`,
  );
}
