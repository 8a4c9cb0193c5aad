import { followMarks } from '../../highlights/core/follow-marks';
import { bookName } from '../../lib/bible/shown-name';
import { html, nothing, render, whenParsed } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { onSignOut } from '../../lib/store/account';
import { introductionTo } from '../chapter/study-texts';
import { applyAllHighlights, markUserNotes } from '../chapter/verse-marks';
import { isRangeSelected, selectionResource } from '../chapter/verse-resource';
import { element } from '../elements';
import { chapterNoteCards } from '../notes/chapter-notes';
import { followDrafts, forgetDrafts } from '../notes/note-drafts';
import { focusNewEditor, noteFromElsewhere } from '../notes/note-editor';
import { reader } from '../page-names';
import { crossReferencesSection, fillCrossReferences } from './cross-references';
import { syncChain } from './reference-chain';
import { selectedRangeCard, selectedVerseCard } from './verse-card';

/** What the reader itself shows in the rail; add-ons append their boxes after it. */
const cards = document.createElement('div');
/** The place that the rail was last drawn for. */
let shownPlace = '';

/** Keeps the rail and the marks in the text in step with the stores and the network. */
export function initStudyRail(): void {
  const refill = () => {
    if (reader.state.v) reader.renderStudy();
  };
  document.addEventListener('qv:notes-changed', () => {
    markUserNotes();
    refill();
  });
  followDrafts();
  window.addEventListener('online', refill);
  window.addEventListener('offline', refill);
  // The action menu and the library come later than the page's own script, but before the page is parsed.
  whenParsed(() => {
    mountVerseAction();
    followMarks(() => {
      applyAllHighlights();
      refill();
    });
    onSignOut(forgetDrafts);
  });
}

/** Draws the study rail for what is selected. What stays on screen keeps its state: a note being typed above all. */
export function renderStudy(): void {
  const { view, bid, c, v, rangeStart, rangeEnd, others } = reader.state;
  const pane = element('studyPane');
  const place = `${view} ${bid}.${c}.${v}`;
  const focused = document.activeElement;
  // The card of a newly selected verse stands at the top. Before it is drawn, this costs no layout.
  if (place !== shownPlace) element('railRight').scrollTop = 0;
  if (!cards.isConnected) pane.prepend(cards);
  if (view !== 'read') {
    render([noteFromElsewhere(), articleView()], cards);
  } else {
    // Without its text a verse isn't there: its book is still to come, or can't be had.
    const isHere = v !== null && reader.curRows.some(([, number]) => number === v);
    syncChain(isHere ? { bid, c, v, rangeStart, rangeEnd, others } : null);
    render([noteFromElsewhere(isHere ? v : null), isHere ? verseView(v) : emptyView()], cards);
  }
  callAddOns(pane, place);
  const verseOfDay = document.getElementById('studyVotd');
  if (verseOfDay) window.ZanVOTD?.render(verseOfDay);
  mountVerseAction();
  fillCrossReferences();
  focusNewEditor(focused);
}

/**
 * Makes add-ons bring their boxes. They watch the pane's children, and add a box that is missing. So a new place takes
 * the boxes of the old one away; and the comment that comes and goes reaches an add-on that has no box yet.
 */
function callAddOns(pane: HTMLElement, place: string): void {
  if (place !== shownPlace) while (cards.nextSibling) cards.nextSibling.remove();
  shownPlace = place;
  pane.appendChild(document.createComment('')).remove();
}

function articleView() {
  const hint = 'Reading a study article. Use the sidebar to return to a book or open another article.';
  return html`<p class="study-panel-empty">${t('reader.study.articleHint', hint)}</p>`;
}

function emptyView() {
  const hint =
    'Tap any verse to open its study note, add your own note, highlight it, bookmark it, or send it to your Builder Tray / Notebook.';
  return html`<p class="study-panel-empty">${t('reader.study.tapHint', hint)}</p>
    <button type="button" class="study-manage hub-btn-text hub-accent" aria-haspopup="dialog" @click=${() => window.QvNotesPanel?.open()}>
      ✎ ${t('reader.rail.notesPanel', 'Notes & Highlights — Manage & Export')}
    </button>
    <div id="studyVotd"></div>`;
}

function verseView(verse: number) {
  const hint = 'Verses marked † have an Apostolic study note. Verses in red are the words of Jesus Christ.';
  return html`${isRangeSelected() ? selectedRangeCard() : nothing} ${selectedVerseCard(verse)} ${crossReferencesSection()}
    ${introduction()} ${chapterNoteCards()}
    <p class="study-hint hub-hint">${t('reader.study.daggerHint', hint)}</p>`;
}

function introduction() {
  const { bid } = reader.state;
  const intro = introductionTo(bid);
  if (!intro) return nothing;
  return html`<details class="hub-disclosure">
    <summary>${t('reader.introTo', 'Introduction to {book}', { book: bookName(bid) })}</summary>
    <p class="intro-t">${intro.t}</p>
    <p>${intro.n}</p>
  </details>`;
}

/** The "⋯" button of the shared action menu, which asks for the selection when it is opened. */
function mountVerseAction(): void {
  const mount = document.querySelector<HTMLElement>('#studyPane [data-qv-mount="verse"]');
  if (!mount || mount.dataset.mounted || !window.QvActions) return;
  const button = window.QvActions.trigger(selectionResource, {
    className: 'qv-verse-action',
    glyph: '⋯',
    label: 'More actions',
    ariaLabel: phrase`More actions for ${selectionResource().ref}`,
    title: 'More actions',
  });
  mount.append(button);
  mount.dataset.mounted = '1';
}
