/*
 * Ties the fields around the text, such as title, tags, audience and status, to the open document
 * in both directions. Typing goes through onEdit into the document and marks it dirty; showFields
 * goes the other way and fills the fields from the document. Writing into a field that is in use
 * could disturb its caret, so put and the tags' test leave alone what already agrees. With no
 * document open, the first input creates a sermon. wireFields is meant to run once, since it adds
 * listeners.
 */
import { oneLine } from '../../lib/basics/wording';
import { missingIn } from '../../lib/bible/absent-books';
import { readPassages, writePassages } from '../../lib/bible/references';
import { elementById, html, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { createMenu } from '../../lib/ui/overlays/menu';
import { partWords } from '../../lib/writing/moved-words';
import { type Field, showText } from '../../lib/writing/written-field';
import { layoutOf } from '../core/contents';
import { asStatus, STATUS_LABELS } from '../core/kinds';
import { newDoc } from '../core/new-doc';
import type { Doc } from '../core/types';
import { CHOICES, endPhrase, settle } from '../documents/history';
import { changed, markDirty } from '../documents/saving';
import { currentDoc, makeCurrent, redraw, state, toast } from '../documents/state';
import { endOwnPhrase, noteCaret } from '../writing/controls';
import { goOnFromTitle } from '../writing/rich-field';

/** The members of a document that are typed as they are, by the id of their field. */
const TEXT_FIELDS = {
  docTitle: 'title',
  docTheme: 'theme',
  docMainText: 'mainText',
  docSpeaker: 'speaker',
  docDate: 'date',
  docSeries: 'series',
} as const;

const input = (id: string) => elementById(id) as HTMLInputElement;
/**
 * Empty entries fall away, so "grace, , hope," gives the two tags "grace" and "hope".
 */
const tagsOf = (text: string) =>
  text
    .split(',')
    .map((tag) => tag.trim())
    .filter(Boolean);

export function wireFields(): void {
  input('docTitle').addEventListener('keydown', goOnFromTitle);
  input('docTitle').addEventListener('beforeinput', writeInOneLine);
  for (const field of document.querySelectorAll('#docTitle, .bx-meta :is(input, select)')) {
    // A field of choices has no typing to group: entering it ends the phrase before it, and the
    // caret and word handling below is passed over.
    if (field.matches(CHOICES)) {
      field.addEventListener('focus', endPhrase);
      continue;
    }
    field.addEventListener('beforeinput', noteCaret);
    field.addEventListener('input', (event) => endOwnPhrase(event as InputEvent));
    if (field.matches('[data-takes]')) continue;
    partWords(field as Field);
  }
  for (const [id, member] of Object.entries(TEXT_FIELDS))
    onEdit(id, (doc, value) => Object.assign(doc, { [member]: value }));
  onEdit('docTags', (doc, value) => Object.assign(doc, { tags: tagsOf(value) }));
  // In a document that isn't a study the write returns false, so onEdit doesn't mark it dirty. An
  // empty choice is stored as 'personal', the same default that showFields displays.
  onEdit(
    'docAudience',
    (doc, value) => doc.type === 'study' && Object.assign(doc, { audience: value || 'personal' }),
  );
  // Waits for change, not input, so that a reference isn't rewritten while it is half typed.
  input('docMainText').addEventListener('change', readMainText);
  input('docSeries').addEventListener('input', refreshSeriesList);
  wireStatusMenu();
  window.QvI18n?.onReady(showFields);
}

/** The title wraps where it is long, but has no breaks of its own, also from a paste. */
function writeInOneLine(event: InputEvent): void {
  const { inputType, data } = event;
  // Catches the Enter key as well as text that brings a line break with it; other input takes its
  // normal course.
  if (inputType !== 'insertLineBreak' && !data?.includes('\n')) return;
  event.preventDefault();
  // A bare line break carries no data, so it is simply dropped.
  if (!data) return;
  endPhrase();
  // Inserting by command puts the text at the caret and fires an input event, through which onEdit
  // stores the new title. Setting the value directly would fire none.
  document.execCommand('insertText', false, oneLine(data));
}

/** Where no document is open, whatever is written first begins a sermon. */
function onEdit(id: string, write: (doc: Doc, value: string) => unknown): void {
  input(id).addEventListener('input', () => {
    // Remembered before a sermon is begun, because afterwards there is an open document in either
    // case, and the redraw below is needed only for a new one.
    const open = currentDoc();
    const doc = open ?? beginSermon();
    if (write(doc, input(id).value)) markDirty();
    // Comes after the write, so that what is drawn already holds the typed text.
    if (!open) redraw();
  });
}

/** A main text may be any words. Where it is a passage, it is named as everywhere, or the writer hears that there is none. */
function readMainText(): void {
  const doc = currentDoc();
  if (!doc) return;
  const passages = readPassages(doc.mainText);
  const missing = missingIn(doc.mainText, passages);
  if (missing) toast(missing);
  // Words that are no passage, and passages that aren't there, stay as they were typed.
  if (missing || passages.length === 0) return;
  doc.mainText = phrase(writePassages(passages));
  changed();
}

function beginSermon(): Doc {
  const doc = newDoc('sermon', 'blank-sermon');
  // The document must be in the list before it is made current, because currentDoc looks it up
  // there by id.
  state.docs.unshift(doc);
  makeCurrent(doc);
  // What is written now is its first step.
  settle();
  return doc;
}

/** Writes only what differs: a field keeps its caret, and the page isn't laid out again for nothing. */
function put(element: HTMLElement, members: Partial<HTMLInputElement>): void {
  // Values are compared strictly, so callers must pass the type that the property itself returns.
  const different = Object.entries(members).filter(([name, value]) => Reflect.get(element, name) !== value);
  Object.assign(element, Object.fromEntries(different));
}

/** Brings the fields of the header and of the left rail up to the open document. */
export function showFields(): void {
  const doc = currentDoc();
  const isStudy = doc?.type === 'study';
  for (const [id, member] of Object.entries(TEXT_FIELDS)) {
    const [field, value] = [input(id), doc?.[member] ?? ''];
    if (field.type === 'date') put(field, { value });
    else showText(field, value);
  }
  // Typing "grace, hope," stores two tags, which join to "grace, hope". The field's text parses to
  // the same, so the test below leaves it alone. When the field isn't focused, it is put into this
  // tidy form.
  const tags = doc?.tags.join(', ') ?? '';
  // While tags are typed, the last comma stays.
  if (document.activeElement !== input('docTags') || tagsOf(input('docTags').value).join(', ') !== tags)
    put(input('docTags'), { value: tags });
  put(input('docAudience'), { value: doc?.audience || 'personal' });
  put(elementById('rowAudience'), { hidden: !isStudy });
  // Without a document the button stays visible; the devotional layout hides it.
  put(elementById('btnAddSection'), { hidden: !!doc && layoutOf(doc) === 'devotional' });
  put(elementById('lblSpeaker'), {
    textContent: isStudy
      ? t('builder.meta.teacher', 'Teacher / Journaler')
      : t('builder.meta.speaker', 'Speaker'),
  });
  put(input('docTitle'), {
    placeholder: isStudy
      ? t('builder.title.placeholderStudy', 'Untitled Bible study')
      : t('builder.title.placeholder', 'Untitled sermon'),
  });
  renderStatusPill(doc);
  refreshSeriesList();
}

function refreshSeriesList(): void {
  // The set offers a series once, however many documents belong to it, and documents without a
  // series add nothing.
  const series = new Set(state.docs.map((doc) => doc.series).filter(Boolean));
  render(
    [...series].map((name) => html`<option value=${name}></option>`),
    elementById('seriesList'),
  );
}

const statusOptions = () => elementById('bxStatusMenu').querySelectorAll<HTMLElement>('[data-status]');

export function renderStatusPill(doc: Doc | null): void {
  const status = asStatus(doc?.status);
  put(elementById('bxStatusWrap'), { hidden: !doc });
  const pill = html`<span class="hub-dot bx-status-dot bx-s-${status}"></span>${phrase(STATUS_LABELS[status])}
    <span class="bx-caret" aria-hidden="true">▾</span>`;
  render(pill, elementById('bxStatusPill'));
  for (const option of statusOptions())
    put(option, { ariaChecked: String(option.dataset.status === status) });
}

function wireStatusMenu(): void {
  const [pill, panel] = [elementById('bxStatusPill'), elementById('bxStatusMenu')];
  // onClose hides the panel again, which the click below shows before it toggles the menu.
  const menu = createMenu(
    { inPlace: true, align: 'end', onClose: () => panel.toggleAttribute('hidden', true) },
    panel,
  );
  pill.addEventListener('click', () => {
    panel.hidden = false;
    menu.toggle(pill);
  });
  // The options are looked up once here, so they must already be in the page when the fields are
  // wired.
  for (const option of statusOptions()) {
    option.addEventListener('click', () => {
      const doc = currentDoc();
      if (!doc) return;
      doc.status = asStatus(option.dataset.status);
      changed();
    });
  }
}
