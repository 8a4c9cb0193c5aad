import { guard } from 'lit-html/directives/guard.js';
import { normWord } from '../../lib/bible/concordance';
import { html } from '../../lib/page/page';
import { openOverText } from '../../lib/ui/double-click';
import { idsOfLabel } from '../advanced/rows';
import { type LoadedVerse, type ShownToken, shownTokens, titleTokens } from '../data/verses';
import { openMorphSheet } from '../morphology/sheet';
import { strongs } from '../page-names';
import { arrowKeysAmong } from '../pieces';
import { state } from '../state';

const moveAmongWords = arrowKeysAmong('.tagged, .st-id');

/** A verse with the found words marked. A tagged word opens its sheet, and the number after it its entry. */
export function verseWordsView(verse: LoadedVerse) {
  function open(event: Event): void {
    const { classList, dataset } = event.target as HTMLElement;
    const ti = Number(dataset.ti);
    const tag = verse.strongs[ti];
    if (!tag) return;
    if (classList.contains('st-id')) strongs.doSearch(tag);
    else openOverText(event, () => openMorphSheet(tag, { ...verse, ti }));
  }

  function onKey(event: KeyboardEvent): void {
    moveAmongWords(event);
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    open(event);
  }

  return html`<p class="txt" @click=${open} @keydown=${onKey}>${guard([verse], () => wordsOf(verse))}</p>`;
}

/**
 * A verse's words as plain nodes, made once: a template for each of a page's two thousand words would make turning it
 * slow.
 */
function wordsOf(verse: LoadedVerse): DocumentFragment {
  const words = new DocumentFragment();
  const title = titleTokens(verse.words);
  const text = shownTokens(verse.words);
  // The verse is one stop for the Tab key: the word that was found, where that can be opened.
  const stop = verse.strongs[verse.ti] ? verse.ti : text.find(({ index }) => verse.strongs[index])?.index;
  if (title.length > 0) {
    const above = document.createElement('em');
    addWords(above, title, verse, stop);
    words.append(above, ' ');
  }
  addWords(words, text, verse, stop);
  return words;
}

function addWords(to: ParentNode, tokens: ShownToken[], verse: LoadedVerse, stop: number | undefined): void {
  const { mode, query } = state;
  const wanted = state.wordTokens.flat();
  const ids = idsOfLabel(query ?? '') ?? [];
  /** The text that has come since the last element. */
  let plain = '';

  for (const { token, index, space } of tokens) {
    const tag = verse.strongs[index];
    const isHit =
      ids.includes(tag ?? '') || (mode === 'strong' ? index === verse.ti : wanted.includes(normWord(token)));
    if (!tag && !isHit) {
      plain += space + token;
      continue;
    }
    const className = isHit ? 'tagged hit' : 'tagged';
    to.append(plain + space, tag ? control(token, className, index, index === stop) : span(token, 'hit'));
    if (tag && isHit && mode === 'word') to.append(control(tag, 'st-id', index, false));
    plain = '';
  }
  to.append(plain);
}

function control(text: string, className: string, index: number, isTabStop: boolean): HTMLElement {
  const element = span(text, className);
  element.role = 'button';
  element.tabIndex = isTabStop ? 0 : -1;
  element.dataset.ti = String(index);
  return element;
}

function span(textContent: string, className: string): HTMLElement {
  return Object.assign(document.createElement('span'), { textContent, className });
}
