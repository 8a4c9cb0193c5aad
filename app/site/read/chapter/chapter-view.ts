/*
 * Builds the template of the chapter pane from reader.state and the loaded rows of its book. The
 * chapter number is corrected and the chapter's rows are stored in reader.curRows before the
 * heading, verses and pager are built, since these read the corrected state. Each verse carries
 * its number in its id and data-v, by which other code finds it again, while clicks and keys are
 * handled once, on the container.
 */
import { clamp } from '../../lib/basics/values';
import { chapterName } from '../../lib/bible/books';
import { bookName } from '../../lib/bible/shown-name';
import { stanzaText, titleText, type VerseRow, verseText } from '../../lib/bible/verse-text';
import { html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { neighbours } from '../navigation/adjacent-books';
import { isWrittenAbout } from '../notes/note-drafts';
import { reader } from '../page-names';
import { interlinearRow } from './interlinear';
import { displayRef, loadedRows, maxChapter } from './loaded-books';
import { introductionTo, studyNoteFor } from './study-texts';
import { clickVerse, pressVerse } from './verse-events';
import { verseOfDayBanner } from './verse-of-day-banner';

/** The current chapter with its heading, introduction and pager. Keeps the chapter within the book. */
export function buildReadHtml() {
  const { state } = reader;
  const rows = loadedRows(state.bid);
  const last = maxChapter(rows);
  // Without loaded rows last is 1, and this would throw the reader back to chapter 1; renderRead
  // therefore draws nothing until the book is there.
  state.c = clamp(state.c, 1, last);
  reader.curRows = rows?.filter(([chapter]) => chapter === state.c) ?? [];
  const book = bookName(state.bid);
  return html`
    ${verseOfDayBanner()}
    ${state.c === 1 ? introduction(state.bid, book) : nothing}
    <h1 id="chapterTitle" class="ch-title refchip">${displayRef({ bid: state.bid, c: state.c })}</h1>
    <p class="ch-sub hub-hint">${t('reader.kjv', 'King James Version')}</p>
    <div id="verses" class="hub-scripture" @click=${clickVerse} @keydown=${pressVerse}>
      ${
        reader.curRows.length > 0
          ? [psalmTitle(reader.curRows[0]), reader.curRows.map(verse)]
          : html`<p class="rp-empty">${t('reader.noVerses', 'No verses found.')}</p>`
      }
    </div>
    ${pager(book, last)}
  `;
}

function introduction(bid: string, book: string) {
  const intro = introductionTo(bid);
  if (!intro) return nothing;
  return html`<details class="read-intro" open>
    <summary>${t('reader.introTo', 'Introduction to {book}', { book })}</summary>
    <div class="intro-t">${intro.t}</div>
    <p>${intro.n}</p>
  </details>`;
}

function psalmTitle([, , tokens]: VerseRow = [0, 0, []]) {
  const title = titleText(tokens);
  return title ? html`<p class="psalm-title">${title}</p>` : nothing;
}

function verse(row: VerseRow) {
  const [chapter, number, tokens] = row;
  const { bid } = reader.state;
  // One key, book id, chapter and verse joined by dots, serves for the study note, the user's note
  // and the words of Christ.
  const canonical = `${bid}.${chapter}.${number}`;
  const hasStudyNote = studyNoteFor(canonical) !== undefined;
  const hasUserNote = isWrittenAbout(canonical);
  const classes = [
    'verse',
    tokens[0] === '¶' && 'para-break',
    hasStudyNote && 'has-note',
    hasUserNote && 'has-unote',
    window.WORDS_OF_CHRIST?.[canonical] && 'woc',
  ];
  const stanza = stanzaText(tokens);
  // The line breaks lie inside tags and placeholders, so that none becomes white space between the
  // number, the text and the marks. The paragraph names itself in aria-labelledby, which brings in
  // its own aria-label: its accessible name is the reference followed by the verse's text.
  return html`${stanza ? html`<h2 class="psalm-stanza">${stanza}</h2>` : nothing}<p
      class=${classes.filter(Boolean).join(' ')}
      id="v-${number}"
      data-v=${number}
      tabindex="-1"
      role="button"
      aria-label="${bookName(bid)} ${chapter}:${number}"
      aria-labelledby="v-${number} vt-${number}"
    ><sup class="vn vnum">${number}</sup><span class="vtxt" id="vt-${number}">${withDivineName(verseText(tokens))}</span>${
      hasStudyNote ? html`<sup class="dagger">†</sup>` : nothing
    }${hasUserNote ? html`<sup class="unote-mark">✎</sup>` : nothing}</p> ${interlinearRow(row)}`;
}

/** LORD and GOD stand for the name of God, and are set in small capitals. */
function withDivineName(text: string) {
  // The capturing group keeps the names in the result, at the odd indexes: "the LORD said" gives
  // "the ", "LORD" and " said". The first letter of a name stays outside the span.
  const parts = text.split(/\b(LORD|GOD)\b/);
  if (parts.length === 1) return text;
  return parts.map((part, index) =>
    index % 2 === 0 ? part : html`${part[0]}<span class="divine-name">${part.slice(1)}</span>`,
  );
}

function pager(book: string, last: number) {
  const { bid, c } = reader.state;
  const { previous, next } = neighbours(bid);
  // The last chapter of the book before can be named only when its rows are loaded; maxChapter
  // would otherwise answer 1. Until then the general label is shown.
  const previousRows = previous && loadedRows(previous.id);
  const back =
    c === 1 && previous && previousRows
      ? chapterName(previous.id, maxChapter(previousRows), bookName(previous.id))
      : t('reader.prevChapter', 'Previous Chapter');
  // The next book is entered at chapter 1, so its label needs no loaded rows.
  const forward =
    c === last && next ? chapterName(next.id, 1, bookName(next.id)) : t('reader.nextChapter', 'Next Chapter');
  return html`<nav class="ch-pager" aria-label=${book}>
    <button type="button" ?disabled=${c === 1 && !previous} @click=${() => reader.prevChap()}>‹ ${back}</button>
    <span>${t('reader.chapterOf', 'Chapter {c} of {mc} · {book}', { c, mc: last, book })}</span>
    <button type="button" ?disabled=${c === last && !next} @click=${() => reader.nextChap()}>${forward} ›</button>
  </nav>`;
}
