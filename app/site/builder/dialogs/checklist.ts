/*
 * Shows a checklist for the open document and keeps its marks in the user's preferences, under the
 * document's id. A click runs through `toggle` to `keep`, which stores the marks and draws the
 * dialog again from them.
 */
import { live } from 'lit-html/directives/live.js';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import { confirm } from '../../lib/ui/overlays/questions';
import { changed } from '../documents/saving';
import { currentDoc, findDoc, toast } from '../documents/state';
import { builderData } from '../documents/stores';
import { showDialog } from './modal';

/**
 * The keys are what is stored. Renaming one loses the marks already set under it, while a label
 * can change freely.
 */
const SERMON_ITEMS = {
  title: 'Title set',
  mainText: 'Main scripture chosen',
  theme: 'Central theme written',
  intro: 'Introduction section complete',
  points: 'All main points have notes',
  verses: 'Key verses attached to each point',
  application: 'Application section complete',
  conclusion: 'Conclusion written',
  prayer: 'Opening/closing prayer noted',
  timed: 'Practiced & timed',
  published: 'Mark as Published',
};

const STUDY_ITEMS = {
  passage: 'Passage / scripture selected',
  scripture: 'Scripture section written',
  observation: 'Observation completed',
  crossref: 'Cross-references noted',
  application: 'Application written',
  prayer: 'Prayer section complete',
  date: 'Date recorded',
  published: 'Mark as Published',
};

/**
 * Read afresh at each call, so that saving one list carries along the latest lists of the other
 * documents.
 */
const storedLists = () => recordIn(builderData.getPrefs().checklists);

/** Opens the list of what makes a document ready. The user sets every mark; "published" is the document's status. */
export function openChecklist(): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Open a document first');
    return;
  }
  const docId = doc.id;
  const items = Object.entries(doc.type === 'study' ? STUDY_ITEMS : SERMON_ITEMS);
  // The status comes last, so it overrides a stored mark that has gone stale since.
  let marks: Record<string, unknown> = {
    ...recordIn(storedLists()[docId]),
    published: doc.status === 'published',
  };

  function keep(newMarks: typeof marks): void {
    marks = newMarks;
    builderData.setPrefs({
      ...builderData.getPrefs(),
      checklists: { ...storedLists(), [docId]: marks },
    });
    // `dialog` is assigned further down. That works because `keep` runs on clicks, when the dialog
    // already exists.
    dialog.update({ body: body() });
  }

  function toggle(id: string): void {
    const record = findDoc(docId);
    if (id === 'published' && record) {
      // Taking the mark away leads to “draft”, whatever the status was before publishing.
      record.status = marks.published ? 'draft' : 'published';
      changed(docId);
    }
    keep({ ...marks, [id]: !marks[id] });
  }

  async function reset(): Promise<void> {
    if (await confirm('Reset all checklist items?')) keep({});
  }

  function body() {
    // Ten of eleven sermon items give 91, seven of eight study items 88: rounding does not reach
    // 100 early.
    const percent = Math.round((items.filter(([id]) => marks[id]).length / items.length) * 100);
    // The browser flips the box before the handler runs; `live` compares with its actual state,
    // not with the value last drawn.
    const item = ([id, label]: [string, string]) => html`<label class="hub-check ${marks[id] ? 'done' : ''}">
      <input type="checkbox" .checked=${live(Boolean(marks[id]))} @change=${() => toggle(id)}> ${phrase(label)}
    </label>`;
    return html`<div class="hub-stack bx-checklist">
      <progress max="100" value=${percent} aria-label="Readiness"></progress>
      <p role="status">${percent}% ready${phrase(percent === 100 ? ' — ★ Ready to preach!' : '')}</p>
      <div>${items.map(item)}</div>
      <div><button type="button" class="hub-btn-small" @click=${reset}>Reset all</button></div>
    </div>`;
  }

  const dialog = showDialog({
    title: phrase`✓ Readiness Checklist — ${doc.title || phrase('Untitled')}`,
    body: body(),
    foot: [{ label: 'Close' }],
  });
}
