/*
 * Draws cards for the verses of the open chapter, other than the selected one, that have a study
 * note or a note of the user's. Chapter, verse and rows are read from `reader` at each drawing.
 * Only the first few cards are shown until the user asks for the rest; that wish is remembered for
 * one chapter and outlasts new drawings. From a card the user can go to its verse, which then
 * drops out of these cards.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { nounFor } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { closeRails } from '../../lib/ui/rails';
import { studyNoteFor } from '../chapter/study-texts';
import { canonicalKey, shownRef, versePlainText, verseRef } from '../chapter/verse-resource';
import { reader } from '../page-names';
import { sendAndCopy } from '../study-rail/verse-card';
import { savedNote } from './note-editor';
import { getUserNote } from './notes-store';

/**
 * With 5 verses that have notes, 3 are shown and the button offers the 2 others.
 */
const SHOWN_AT_FIRST = 3;

/** The chapter whose notes the user wanted to see all of. */
let unfolded = '';

/** What is written about the chapter's other verses. */
export function chapterNoteCards() {
  const { bid, c, v } = reader.state;
  const verses = reader.curRows
    .map(([, verse]) => verse)
    .filter(
      (verse) => verse !== v && (studyNoteFor(canonicalKey(verse)) || getUserNote(canonicalKey(verse))),
    );
  if (verses.length === 0) return nothing;

  // Such as "JHN.3". As one chapter is remembered, unfolding another folds this one again.
  const chapter = `${bid}.${c}`;
  const shown = unfolded === chapter ? verses : verses.slice(0, SHOWN_AT_FIRST);
  const hidden = verses.length - shown.length;
  const unfold = () => {
    // Must be set before the drawing, which reads it.
    unfolded = chapter;
    reader.renderStudy();
  };
  return html`<section class="hub-disclosure">
    <h3>${t('reader.study.moreNotes', 'More notes in this chapter')}</h3>
    ${shown.map((verse) => keyed(verseRef(verse), noteCard(verse)))}
    ${
      hidden > 0
        ? html`<button type="button" @click=${unfold}>Show ${hidden} more ${phrase(nounFor(hidden, 'note'))}</button>`
        : nothing
    }
  </section>`;
}

/**
 * Either note may be missing, but not both: `chapterNoteCards` passes on only verses that have at
 * least one.
 */
function noteCard(verse: number) {
  const key = canonicalKey(verse);
  const note = studyNoteFor(key);
  return html`<article class="study-card" id="sn-${verse}">
    <header class="hub-head">
      <h4 class="hub-title">${shownRef(verse)}</h4>
      <button
        type="button"
        class="hub-icon-btn hub-btn-small"
        title="Show this verse"
        aria-label="Show this verse"
        @click=${() => show(verse)}
      >↑</button>
    </header>
    ${note ? html`<p class="study-note-card hub-edge">${note}</p>` : nothing}
    ${getUserNote(key) ? html`<div class="unote hub-card">${savedNote(key)}</div>` : nothing}
    <div class="study-actions hub-actions">
      <button type="button" class="hub-btn-text" title="Select this verse" @click=${() => show(verse)}>
        ${t('reader.study.selectVerse', '↑ Select')}
      </button>
      ${sendAndCopy(verseRef(verse), { ref: shownRef(verse), text: versePlainText(verse) })}
    </div>
  </article>`;
}

/**
 * Both the arrow and "Select" on a card lead here.
 */
function show(verse: number): void {
  closeRails();
  reader.selectVerse(verse, true, true);
}
