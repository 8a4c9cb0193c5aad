/*
 * Draws a found verse as a card with its buttons, words, doctrine chips and note, and reads the
 * cards back from the page for copying. verseCardView writes into data attributes what later code
 * needs: shownVerses learns from data-ref which passage a card holds, and focusOccurrence finds a
 * card by data-occ. No state is kept here, so the result of shownVerses depends on the cards that
 * stand in the document at that moment.
 */
import { readPassages } from '../../lib/bible/references';
import { verseText } from '../../lib/bible/verse-text';
import { html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import type { ShownVerse } from '../../lib/writing/copied-verses';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { type LoadedVerse, referenceOf } from '../data/verses';
import { doctrineChips, doctrineTagsOf } from '../doctrine/corpus';
import { openStrongsNote } from '../notes/editor';
import { getOccNote } from '../notes/store';
import { actionMenu } from './action-menu';
import { copyOccurrenceLink } from './links';
import { referenceView } from './reference';
import { verseWordsView } from './verse-words';

const SOURCE = "Strong's";

/**
 * A verse that the query has found. Its note and its link belong to that query. One that comes again, for its next word, is
 * printed only once.
 */
export function verseCardView(verse: LoadedVerse, ordinal: number, query: string, { isAgain = false } = {}) {
  const ref = referenceOf(verse);
  // The note hangs on the query and the verse id, not on the ordinal, so two cards of one verse
  // under the same query show the same note.
  const note = getOccNote(query, verse.vid);
  const tags = doctrineTagsOf(verse);

  return html`<div class="vcard ${tags.length > 0 ? 'doctrine-sig' : ''} ${isAgain ? 'again' : ''}" data-vid=${verse.vid} data-occ=${ordinal} data-ref=${ref}>
    <div class="ref" @click=${ignoreSecondClick}>
      ${referenceView(verse, ref, 'bk')}
      <button type="button" class="nb-link" title="Collect to Builder Tray"
        @click=${() => window.BuilderTray?.pushVerse(ref, SOURCE)}>＋ Builder</button>
      <button type="button" class="nb-link" title="Send to Notebook"
        @click=${() => window.BibleNotebook?.pushRef(ref, SOURCE)}>＋ Notebook</button>
      <button type="button" class="nb-link" title="Private note on this occurrence" aria-label="Private note on this occurrence"
        @click=${() => openStrongsNote('occ', query, verse.vid, ref)}>📝${note && ' ●'}</button>
      <button type="button" class="nb-link" title="Copy a deep link to this occurrence" aria-label="Copy a deep link to this occurrence"
        @click=${() => copyOccurrenceLink(query, verse, ordinal)}>🔗</button>
      <span class="vcard-qva">${actionMenu(() => ({ type: 'verse', ref, text: verseText(verse.words), meta: { source: SOURCE } }))}</span>
    </div>
    ${verseWordsView(verse)}
    ${
      tags.length > 0
        ? html`<div class="doctrine-badges hub-chips"><span aria-hidden="true">⬥</span>${doctrineChips(tags)}</div>`
        : nothing
    }
    <p class="stnote-inline st-note hub-typed" dir=${typedDirection(note)} ?hidden=${!note}>${note && typedView(`📝 ${note}`)}</p>
  </div>`;
}

/** The verses on the page, for whoever selects some of them. An entry or a heading above them is copied as it stands. */
export function shownVerses(): ShownVerse[] {
  const start = getSelection()?.getRangeAt(0).startContainer;
  // A selection may start in a text node, which has no closest(), hence the step to its parent.
  // Only the start counts: a selection from a heading down into the verses gives an empty list.
  const isAmongVerses = (start instanceof Element ? start : start?.parentElement)?.closest('.vcard');
  return [...document.querySelectorAll<HTMLElement>('.vcard')].flatMap((card) => {
    // The reference that verseCardView wrote is read back, and its first passage stands for the
    // card. A card without a readable reference or without its text drops out through the empty
    // array.
    const [passage] = isAmongVerses ? readPassages(card.dataset.ref ?? '') : [];
    const element = card.querySelector('.txt');
    return passage && element ? { ...passage, element } : [];
  });
}
