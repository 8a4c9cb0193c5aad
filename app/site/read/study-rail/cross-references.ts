import { keyed } from 'lit-html/directives/keyed.js';
import { readOsisKey } from '../../lib/bible/osis';
import { html, nothing, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { emptyState, loadingState } from '../../lib/ui/states';
import { displayRef } from '../chapter/loaded-books';
import { positionName } from '../core/address';
import { reader } from '../page-names';
import { type CrossReference, crossReferencesOf } from './cross-reference-lists';
import { clearChain, currentChain, planNext, planReturn } from './reference-chain';
import { sendButton } from './sending';

let isOpen = true;

/** The passages that belong with the selected verse, and the way the user has come along such passages. */
export function crossReferencesSection() {
  const chain = currentChain();
  const [key = ''] = chain.slice(-1);
  // Other tools store the English names.
  const refs = chain.flatMap((one) => {
    const place = readOsisKey(one);
    return place ? positionName(place) : [];
  });
  const remember = ({ currentTarget }: Event) => {
    isOpen = (currentTarget as HTMLDetailsElement).open;
  };
  const title = t('reader.study.xrefTitle', 'Cross-references');
  const name = t('reader.study.chain', 'chain');
  const length = chain.length > 1 ? ` · ${name} ${chain.length}` : '';
  const whole = `${name} (${refs.length})`;
  return html`<details id="studyXref" class="hub-disclosure" ?open=${isOpen} @toggle=${remember}>
    <summary>${title}${length}</summary>
    ${chain.length > 1 ? trail(chain) : nothing}
    ${keyed(key, html`<div id="studyXrefBody" data-key=${key}></div>`)}
    <div class="hub-actions">
      ${sendButton('Notebook', refs, whole)} ${sendButton('Builder', refs, whole)}
      <button type="button" class="hub-btn-text" @click=${startAgain}>✕ ${t('reader.range.clear', 'Clear')}</button>
    </div>
  </details>`;
}

function trail(chain: readonly string[]) {
  const back = t('reader.action.back', 'Back');
  const entry = (key: string, index: number) => {
    const isCurrent = index === chain.length - 1;
    return html`${index > 0 ? html`<span aria-hidden="true">›</span>` : nothing}<button
      type="button"
      class="hub-btn-text ${isCurrent ? '' : 'hub-accent'}"
      aria-current=${isCurrent ? 'true' : nothing}
      @click=${() => goBackTo(index)}
    >${refOf(key)}</button>`;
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
  if (body.isConnected) render(listView(list), body);
}

function listView(list: CrossReference[] | undefined) {
  if (list && list.length > 0) {
    return html`<p class="hub-hint">${t('reader.study.xrefHint', 'Tap a reference to jump there and extend the chain.')}</p>
      <div class="xref-list hub-chips">${list.map(passage)}</div>`;
  }
  const message = list
    ? t('reader.study.xrefNone', 'No cross-references.')
    : navigator.onLine
      ? t('reader.study.xrefError', 'Cross-references unavailable right now.')
      : t('reader.study.xrefOffline', 'Cross-references unavailable offline.');
  return emptyState(message, { compact: true, mark: list ? undefined : icon(icons.info) });
}

function passage({ ref, end_verse: end, votes }: CrossReference) {
  const first = readOsisKey(ref);
  const label = first && end && end > first.v ? `${refOf(ref)}-${end}` : refOf(ref);
  const count = String(votes ?? '');
  return html`<button
    type="button"
    class="hub-chip"
    title=${t('reader.study.xrefOpen', 'Open {ref}', { ref: label })}
    @click=${() => follow(ref, end)}
  >${phrase(label)}${count && html` <small>${count}</small>`}</button>`;
}

/** A key as people read it, "John 3:16"; the key itself when it names no verse. */
function refOf(key: string): string {
  const place = readOsisKey(key);
  return place ? displayRef(place) : key;
}

function follow(key: string, end?: number): void {
  if (!readOsisKey(key)) return;
  planNext(key);
  goTo(key, end);
}

function goBackTo(index: number): void {
  const key = currentChain()[index];
  if (!key) return;
  planReturn(index);
  goTo(key);
}

function goTo(key: string, end?: number): void {
  const place = readOsisKey(key);
  if (place) reader.goToBook(place.bid, place.c, place.v, undefined, end);
}

function startAgain(): void {
  clearChain();
  reader.renderStudy();
}
