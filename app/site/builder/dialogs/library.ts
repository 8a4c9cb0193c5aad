/*
 * Lists the documents in a dialog, narrowed by filters and a search, and lets one open, duplicate
 * or delete them or begin a new one. The texts are prepared once when it opens and again when
 * documents change or arrive; a typed key or a chosen filter only draws anew from these entries.
 * The filters live in the module and the search in the dialog, so the former are still set next
 * time. Whatever changes a document here has to call refresh, or the list shows the old state.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { numericDate } from '../../lib/basics/dates';
import { asSearched } from '../../lib/basics/searched';
import { countOf, dotted } from '../../lib/basics/wording';
import { readAhead } from '../../lib/bible/own-texts';
import { partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { allArrived } from '../../lib/store/arrival';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import { confirm } from '../../lib/ui/overlays/questions';
import { hintAbove } from '../../lib/ui/states';
import { createMeaning } from '../../topics/core/own-work';
import { contentsOf, foundBy, wordCount } from '../core/contents';
import { BX_AUDIENCE_LABEL, BX_AUDIENCE_OPTIONS, STATUS_LABELS } from '../core/kinds';
import type { Doc, DocType } from '../core/types';
import { deleteDoc, duplicateDoc, newBlank, openDoc } from '../documents/list';
import { returnToText } from '../documents/return';
import { findDoc, state } from '../documents/state';
import { builderData } from '../documents/stores';
import { signButton } from '../writing/sign-button';
import { showDialog } from './modal';

/**
 * The keys are compared with the documents' own values, apart from "all", which lets any value
 * pass. The last entry sets the label for review, whatever STATUS_LABELS says.
 */
const CHOICES = {
  type: { all: 'All', sermon: 'Sermons', study: 'Bible studies' },
  audience: {
    all: 'All audiences',
    ...Object.fromEntries(BX_AUDIENCE_OPTIONS.map(({ id, label }) => [id, label])),
  },
  status: { all: 'All', ...STATUS_LABELS, review: 'Review' },
};

const OTHERS_KEEP_IT = 'Those who write in it with you keep it.';

/** The chosen filters, which outlive the dialog. */
const filter = { type: 'all', audience: 'all', status: 'all' };
/**
 * Each name is a key of the filter and of a document alike, which is what lets the check in body
 * compare the two directly.
 */
const FILTERS = ['type', 'audience', 'status'] as const;

/** All documents with their texts for searching, read once: a hundred sermons are too much for every key. */
function takeEntries() {
  // Sorts a copy, newest first, and leaves the order in the state alone. The main passage counts
  // among the references, so "lk 18:13" finds a document on Luke 18:9-14.
  return state.docs
    .toSorted((a, b) => b.updated - a.updated)
    .map((doc) => ({
      doc,
      words: wordCount(doc),
      refs: [doc.mainText, ...contentsOf(doc).verses.map(({ ref }) => ref)],
      text: asSearched(foundBy(doc)),
    }));
}

type Entry = ReturnType<typeof takeEntries>[number];
const wordsOf = ({ text }: Entry) => text;
const refsOf = ({ refs }: Entry) => refs;

/** Draws the open dialog again. */
let redrawOpen = () => {};
/**
 * Made once for the module, it goes through the variable so that it reaches whichever dialog is
 * open, and does nothing after closing.
 */
const meaningOf = createMeaning('.bx-library input', () => redrawOpen());

export function openLibrary(): void {
  let entries = takeEntries();
  let search = '';
  // Until all documents have arrived, a count in the title would be too low, so it is left out.
  let isWhole = false;
  // Remembered in order to tell at closing whether another document has become the current one.
  const openId = state.currentId;
  const title = () => (isWhole ? `Library — ${entries.length} documents` : 'Library');
  const redraw = () => dialog.update({ title: title(), body: body() });
  const refresh = () => {
    entries = takeEntries();
    redraw();
  };

  function choose(name: keyof typeof filter, value: string): void {
    filter[name] = value;
    // The audience can be chosen only while studies are shown. Left set, it would go on hiding
    // documents with no chip in sight to explain it.
    if (filter.type !== 'study') filter.audience = 'all';
    redraw();
  }

  async function remove(id: string): Promise<void> {
    // Looked up at the click, as the document may have gone since the row was drawn.
    const doc = findDoc(id);
    if (!doc) return;
    const question = phrase`Delete "${doc.title || phrase('Untitled')}"? This cannot be undone.`;
    const message = doc.liveText ? `${question} ${phrase(OTHERS_KEEP_IT)}` : question;
    // Nothing is deleted before the answer, and any answer but yes leaves the list as it is.
    if (!(await confirm({ message, ok: 'Delete', danger: true }))) return;
    deleteDoc(id);
    refresh();
  }

  function row({ doc, words }: (typeof entries)[number]) {
    const open = ({ target }: Event) => {
      // The buttons lie within the row, so their clicks reach it too. Without this check, deleting
      // would also open the document.
      if ((target as Element).closest('.bx-lib-actions')) return;
      dialog.close();
      openDoc(doc.id);
    };
    const duplicate = () => {
      duplicateDoc(doc.id);
      refresh();
    };
    return html`<li class="hub-row bx-lib-row" data-id=${doc.id} aria-current=${doc.id === state.currentId} @click=${open}>
      <span class="hub-dot bx-lib-${doc.type}"></span>
      <div class="hub-row-main">${rowText(doc, words)}</div>
      <span class="bx-lib-actions" @click=${ignoreSecondClick}>
        ${signButton('⎘', 'Duplicate', duplicate)}${signButton('✕', 'Delete', () => remove(doc.id))}
      </span>
    </li>`;
  }

  const chips = (
    name: keyof typeof filter,
  ) => html`<div class="hub-chips" role="group" aria-label="Filter by ${name}">
    ${Object.entries(CHOICES[name]).map(
      ([value, label]) => html`<button type="button" class="hub-chip" aria-pressed=${filter[name] === value}
        @click=${() => choose(name, value)}>${phrase(label)}</button>`,
    )}
  </div>`;

  function body() {
    // A document has to pass all three filters. With "study" and "all" twice, that is every Bible
    // study.
    const passes = (doc: Doc) =>
      FILTERS.every((name) => filter[name] === 'all' || filter[name] === doc[name]);
    const offered = entries.filter(({ doc }) => passes(doc));
    // The filters come first, so both the search and the hint about partial finds deal only with
    // documents that can be listed.
    const listed = searchWithPassages(offered, search, wordsOf, refsOf, meaningOf);
    const hint = partlyFound(listed, search, wordsOf, refsOf, meaningOf);
    // A set keeps the order of first appearance: documents from series A, B and A give the groups
    // A and B. The series of the first listed document therefore leads.
    const groups = [...new Set(listed.map(({ doc }) => doc.series))];
    const onInput = ({ target }: Event) => {
      search = (target as HTMLInputElement).value.trim();
      redraw();
    };
    // The search field has no bound value, so what is typed there survives each redraw. Rows are
    // keyed by id and keep their elements when the list changes.
    return html`<div class="hub-stack">
      <input type="search" placeholder="Search by title, theme, verse, tag…" aria-label="Search documents" autofocus @input=${onInput}>
      <div class="bx-lib-filters">${chips('type')} ${filter.type === 'study' ? chips('audience') : nothing} ${chips('status')}</div>
      ${hintAbove(hint)}
      ${groups.map(
        (series) => html`<section>
          <h3 class="hub-eyebrow">${asWritten(series) || '— No series —'}</h3>
          <ul class="hub-list">${repeat(
            listed.filter(({ doc }) => doc.series === series),
            ({ doc }) => doc.id,
            row,
          )}</ul>
        </section>`,
      )}
      ${listed.length > 0 ? nothing : noneYet('No documents match. Try a different search.')}
    </div>`;
  }

  // Takes the type first and returns the action for the button, which closes the library before
  // the new document is made.
  const begin = (type: DocType) => (close: () => void) => {
    close();
    newBlank(type);
  };
  const dialog = showDialog({
    title: title(),
    boxClass: 'wide bx-library',
    body: body(),
    foot: [
      { label: '+ New Sermon', primary: true, action: begin('sermon') },
      { label: '+ New Bible Study', action: begin('study') },
      { label: 'Close' },
    ],
    // The variable that stops the updates is set further down, after the dialog is shown, so this
    // must not run before openLibrary has finished.
    onClose() {
      redrawOpen = () => {};
      stopFollowing();
      // Whoever has copied or deleted a document has another before them.
      if (state.currentId !== openId) returnToText();
    },
  });
  redrawOpen = redraw;
  readAhead(entries, wordsOf, refsOf);
  // Older documents arrive a moment after the page.
  const stopFollowing = builderData.onRemoteDocsUpdate(refresh);
  // The wait may outlast the dialog, and a closed one is not drawn again.
  void allArrived().then(() => {
    isWhole = true;
    if (dialog.element.open) redraw();
  });
}

/**
 * Gives the inside of a row: title, status, facts and, if there is one, the gift line. A study
 * also names its audience, as in "Bible study · Personal · 3 words". Without a time of change it
 * says "just now", and without a title it is called untitled by its kind.
 */
function rowText({ type, title, status, audience, updated, mainText, gift }: Doc, words: number) {
  const isStudy = type === 'study';
  const kind = isStudy ? `Bible study · ${BX_AUDIENCE_LABEL(audience)}` : 'sermon';
  const facts = dotted(kind, countOf(words, 'word'), updated ? numericDate(updated) : 'just now');
  return html`<button type="button" class="bx-lib-title">${title || html`<i>Untitled ${phrase(isStudy ? 'Bible study' : 'sermon')}</i>`}</button>
    <span class="hub-badge bx-s-${status}">${STATUS_LABELS[status]}</span>
    <small>${dotted(phrase(facts), phrase(mainText))}</small>
    ${gift ? html`<p class="hub-hint hub-excerpt">${gift}</p>` : nothing}`;
}
