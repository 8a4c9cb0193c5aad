/*
 * Draws the study rail's list of passages that go with the selected verse, and the trail of those
 * the user has followed. The section is drawn first, with a body for the list; filling it then
 * looks that body up in the document, loads the references for the key it carries and draws them
 * there. A press on a reference or a trail entry first tells the chain what it is to become and
 * then moves the reader, so the order of those two calls matters.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { capitalised } from '../../lib/basics/wording';
import { osisKey, readOsisKey } from '../../lib/bible/osis';
import { html, nothing, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { emptyState, loadingState } from '../../lib/ui/states';
import { displayRef } from '../chapter/loaded-books';
import { type Position, positionName } from '../core/address';
import { reader } from '../page-names';
import { type CrossReference, crossReferencesOf } from './cross-reference-lists';
import { clearChain, currentChain, planNext, planReturn } from './reference-chain';
import { sendButton } from './sending';

/**
 * Kept outside the section, as each redraw sets the disclosure from it; a list that the user has
 * closed would otherwise open again.
 */
let isOpen = true;

/** The passages that belong with the selected verse, and the way the user has come along such passages. */
export function crossReferencesSection() {
  const chain = currentChain();
  const { bid, c, v } = reader.state;
  // With no verse selected, the list is that of the chapter's first verse: John 3 alone gives
  // John.3.1.
  const key = osisKey({ bid, c, v: v ?? 1 });
  // Other tools store the English names.
  const refs = chain.map((passage) => positionName(passage));
  const remember = ({ currentTarget }: Event) => {
    isOpen = (currentTarget as HTMLDetailsElement).open;
  };
  const title = t('reader.study.xrefTitle', 'Cross-references');
  const name = t('reader.study.chain', 'chain');
  const whole = `${name} ${chain.length}`;
  const isChain = chain.length > 1;
  return html`<details id="studyXref" class="hub-disclosure" ?open=${isOpen} @toggle=${remember}>
    <summary>${title}${isChain ? ` · ${whole}` : ''}</summary>
    ${isChain ? trail(chain) : nothing}
    ${keyed(key, html`<div id="studyXrefBody" data-key=${key}></div>`)}
    <div class="hub-actions">
      <b class="refchip">${isChain ? capitalised(whole) : displayRef(reader.state)}:</b>
      ${sendButton('Notebook', refs)} ${sendButton('Builder', refs)}
      <button type="button" class="hub-btn-text" @click=${startAgain}>✕ ${t('reader.range.clear', 'Clear')}</button>
    </div>
  </details>`;
}

function trail(chain: readonly Position[]) {
  const back = t('reader.action.back', 'Back');
  const entry = (passage: Position, index: number) => {
    const isCurrent = index === chain.length - 1;
    return html`${index > 0 ? html`<span aria-hidden="true">›</span>` : nothing}<button
      type="button"
      class="hub-btn-text ${isCurrent ? '' : 'hub-accent'}"
      aria-current=${isCurrent ? 'true' : nothing}
      @click=${() => goBackTo(index)}
    >${displayRef(passage)}</button>`;
  };
  return html`<nav class="xref-trail hub-chips" aria-label=${t('reader.study.chain', 'chain')}>
    <button type="button" class="hub-btn-text hub-accent" title=${back} aria-label=${back} @click=${() => goBackTo(chain.length - 2)}>◀</button>
    ${chain.map(entry)}
  </nav>`;
}

/** Fills the section's list. What was there for the same verse stays until there is something new to say. */
export async function fillCrossReferences(): Promise<void> {
  const body = document.getElementById('studyXrefBody');
  const key = body?.dataset.key;
  if (!body || !key) return;
  if (body.childElementCount === 0) {
    render(loadingState(t('reader.loading', 'Loading…'), { compact: true }), body);
  }
  const list = await crossReferencesOf(key);
  // By now the user may have gone to another verse. Its key has then put a new body in place of
  // this one, and the late list is dropped.
  if (body.isConnected) render(listView(list), body);
}

function listView(list: CrossReference[] | undefined) {
  if (list && list.length > 0) {
    return html`<p class="hub-hint">${t('reader.study.xrefHint', 'Tap a reference to jump there and extend the chain.')}</p>
      <div class="xref-list hub-chips">${list.map(passage)}</div>`;
  }
  // An undefined list means that loading failed, an empty one that the verse has no references.
  const message = list
    ? t('reader.study.xrefNone', 'No cross-references.')
    : navigator.onLine
      ? t('reader.study.xrefError', 'Cross-references unavailable right now.')
      : t('reader.study.xrefOffline', 'Cross-references unavailable offline.');
  return emptyState(message, { compact: true, mark: list ? undefined : icon(icons.info) });
}

function passage(reference: CrossReference) {
  const place = placeOf(reference);
  const label = place ? displayRef(place) : reference.ref;
  // A missing count gives no badge, while a count of 0 becomes the text "0" and is shown.
  const count = String(reference.votes ?? '');
  return html`<button
    type="button"
    class="hub-chip"
    title=${t('reader.study.xrefOpen', 'Open {ref}', { ref: label })}
    @click=${() => place && follow(place)}
  >${phrase(label)}${count && html` <small>${count}</small>`}</button>`;
}

/** The passage that a cross-reference names; nothing where that is no verse. */
function placeOf({ ref, end_verse: end = 0 }: CrossReference): Position | undefined {
  // An end that is missing or not beyond the first verse makes a single verse: John.3.16 with end
  // 18 gives 16 to 18, with end 16 just 16.
  const first = readOsisKey(ref);
  return first && { ...first, rangeEnd: end > first.v ? end : null };
}

function follow(place: Position): void {
  planNext(place);
  goTo(place);
}

/**
 * The index is looked up in the chain as it is at the moment of the press; an entry that is no
 * longer there does nothing.
 */
function goBackTo(index: number): void {
  const place = currentChain()[index];
  if (!place) return;
  planReturn(index);
  goTo(place);
}

function goTo({ bid, c, v, rangeEnd, others }: Position): void {
  reader.goToBook(bid, c, v, undefined, rangeEnd, others);
}

/**
 * The chain is emptied before the redraw, which reads it. The selection itself is not touched
 * here.
 */
function startAgain(): void {
  clearChain();
  reader.renderStudy();
}
