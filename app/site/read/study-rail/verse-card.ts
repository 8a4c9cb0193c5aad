/*
 * Builds the lit-html templates at the top of the study rail: the card of the selected verse and,
 * while a range is selected, the range's own card above it. The functions read the reader's state
 * and the selection when they are called and return a template; drawing it, and drawing it again
 * after a change, is up to the caller. Both cards share the link and share buttons, which act on
 * whatever `selectionResource` gives at the click. Each state leaves one place for the shared
 * action menu's button, which is put in by hand after the drawing.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { copyLink } from '../../lib/export/clipboard';
import { linkOf } from '../../lib/links/resource';
import { html, nothing } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { displayRef } from '../chapter/loaded-books';
import { clearVerseRange } from '../chapter/selection';
import { studyNoteFor } from '../chapter/study-texts';
import {
  canonicalKey,
  isRangeSelected,
  selectedRows,
  selectionResource,
  shownRef,
  versePlainText,
  verseRef,
} from '../chapter/verse-resource';
import { buildCopyStr, type Copied } from '../core/copied-forms';
import { userNoteBlock } from '../notes/note-editor';
import { reader } from '../page-names';
import { copyVerses } from './copy-formats';
import { isBookmarked, toggleBookmarkVerse } from './highlights';
import { sendButton } from './sending';
import { share } from './sharing';
import { highlightRow, strongsBreakdown } from './verse-details';

/** Where the button of the shared action menu goes. */
const actionsMount = html`<span class="qv-actions-mount" data-qv-mount="verse"></span>`;

/** The selected verse: its text, what is written about it, and what can be done with it. */
export function selectedVerseCard(verse: number) {
  const ref = verseRef(verse);
  const note = studyNoteFor(canonicalKey(verse));
  const isAlone = !isRangeSelected();
  // The actions are keyed by the verse and by whether it stands alone, so a change of either
  // builds them anew. The "⋯" button is appended outside lit-html and its mount is flagged as
  // done; a reused mount would keep a button labelled for the old verse. The note block stays
  // outside the key, so that a redraw doesn't rebuild a note being typed.
  return html`<section class="study-verse">
    <h3 class="study-ref hub-title refchip">${shownRef(verse)}</h3>
    <p class="study-verse-txt hub-quote" data-passage=${ref}>${versePlainText(verse)}</p>
    ${note ? html`<p class="study-note-card hub-edge">${note}</p>` : nothing}
    ${userNoteBlock(verse)}
    ${keyed(`${ref} ${isAlone}`, verseActions(verse))}
    <details class="study-more hub-disclosure">
      <summary>${t('reader.study.moreSection', "Highlight & Strong's")}</summary>
      ${highlightRow(verse)} ${strongsBreakdown(verse)}
    </details>
  </section>`;
}

/** What can be done with the verse; under a range, with all of that. */
function verseActions(verse: number) {
  const isSaved = isBookmarked(verse);
  // Under a range the mount is left out here, because the range card has one already and only the
  // first mount in the pane is looked up.
  return html`<div class="study-actions hub-actions">
    ${isRangeSelected() ? html`<b>${displayRef(reader.state)}:</b>` : nothing} ${sendAndCopy(selectionResource().ref ?? '', selectedVerses())} ${linkAndShare()}
    <button
      type="button"
      class="vbtn-bookmark hub-btn-text"
      title=${ofChosen('Bookmark this verse', 'Bookmark this range')}
      @click=${() => toggleBookmarkVerse(verse)}
    >${isSaved ? t('reader.study.saved_verse', '★ Saved') : t('reader.study.save_verse', '☆ Save')}</button>
    ${isRangeSelected() ? nothing : actionsMount}
  </div>`;
}

/**
 * Decides when the card is drawn, not at the click, so the wording changes with the next drawing.
 */
const ofChosen = (verse: string, range: string) => phrase(isRangeSelected() ? range : verse);

/**
 * What is copied bears the reference as it is displayed, while the send buttons get the one from
 * the resource.
 */
const selectedVerses = (): Copied => ({
  ref: displayRef(reader.state),
  text: selectionResource().text ?? '',
});

/** The buttons that send or copy a passage. */
export function sendAndCopy(ref: string, copied: Copied) {
  // `currentTarget` is the button itself, whatever inside it was hit. The browser clears it once
  // the event is over, so it is taken out at once.
  const copy = ({ currentTarget }: Event) => copyVerses(ref, copied, currentTarget as HTMLElement);
  return html`${sendButton('Builder', [ref])} ${sendButton('Notebook', [ref])}
    <button type="button" class="hub-btn-text" @click=${copy}>${t('reader.study.copy', 'Copy')}</button>`;
}

function linkAndShare() {
  return html`<button
      type="button" class="hub-btn-text"
      title=${ofChosen('Copy a shareable link to this verse', 'Copy a shareable link to this range')}
      @click=${() => copyLink(linkOf(selectionResource()))}
    >${t('reader.action.copyLink', '🔗 Copy link')}</button>
    <button type="button" class="hub-btn-text" title=${ofChosen('Share this verse', 'Share this range')} @click=${shareSelected}>
      ⬆ ${t('reader.action.share', 'Share')}
    </button>`;
}

/**
 * A single verse brings its plain text along, built at the click; a range gives the message alone.
 */
function shareSelected(): void {
  const copied = isRangeSelected()
    ? { message: 'Range copied' }
    : { text: buildCopyStr(selectedVerses(), 'plain'), message: 'Verse copied to clipboard' };
  share(selectionResource(), copied);
}

/** The selected range; the card of its first verse stands below it. */
export function selectedRangeCard() {
  const { ref = '' } = selectionResource();
  const count = `${selectedRows().length} ${t('reader.range.verses', 'verses')}`;
  // Keyed by the reference: a range that grows or shrinks gets a new section, and with it an empty
  // mount for a menu button with the right label.
  return keyed(
    ref,
    html`<section class="study-range">
      <h3 class="study-ref hub-title refchip">${displayRef(reader.state)}</h3>
      <p class="hub-hint">${t('reader.range.selected', 'Range selected')} · ${count}</p>
      <div class="study-actions hub-actions">
        ${linkAndShare()} ${sendButton('Notebook', [ref])} ${sendButton('Builder', [ref])}
        <button type="button" class="hub-btn-text" @click=${clearVerseRange}>✕ ${t('reader.range.clear', 'Clear')}</button>
        ${actionsMount}
      </div>
    </section>`,
  );
}
