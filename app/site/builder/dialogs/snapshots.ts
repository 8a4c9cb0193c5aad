/*
 * Lists the snapshots of the document that is open at the call, and lets the writer add, name,
 * restore or delete them. The document's id is fixed at opening, so the actions stay with that
 * document even if another becomes the current one. Saving, naming and deleting first ask, then
 * change the store, then draw the body anew from it; a restore that succeeds closes the dialog
 * instead.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { countOf } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { tellStorageFull } from '../../lib/store/storage';
import { noneYet } from '../../lib/ui/none-yet';
import { focusInside } from '../../lib/ui/overlays/layers';
import { confirm, prompt } from '../../lib/ui/overlays/questions';
import { layoutOf, wordCount } from '../core/contents';
import { readDoc } from '../core/normalise';
import type { Doc, Snapshot } from '../core/types';
import { restore } from '../documents/restore';
import { saveAll } from '../documents/saving';
import { currentDoc, findDoc, toast } from '../documents/state';
import { snapshots } from '../documents/stores';
import { showDialog } from './modal';

const dateAndTime = (time: number) => new Date(time).toLocaleString();
/** How much a document says, in which parts. Those of a devotional are always the same. */
function factsOf(doc: Doc): string[] {
  const { sections, quickPoints, teachingOutline } = doc;
  const parts = {
    sections: [countOf(sections.length, 'section')],
    quickpoints: [countOf(quickPoints.length, 'point')],
    teaching: [countOf(teachingOutline.points.length, 'point')],
    devotional: [],
  };
  return [countOf(wordCount(doc), 'word'), ...parts[layoutOf(doc)]];
}

/**
 * A dismissed question gives undefined and mere spaces give an empty string; callers take both as
 * no name, and store nothing.
 */
const askName = async () => (await prompt({ message: 'Name this snapshot:', holdsText: 'name' }))?.trim();

export function openSnapshots(): void {
  const opened = currentDoc();
  if (!opened) {
    toast('Open a document first');
    return;
  }
  const docId = opened.id;
  // Taken once, so that restore gets the time of opening however long the dialog has been up.
  const openedAt = Date.now();

  function refresh(): void {
    dialog.update({ body: view() });
    // The focus may be outside by now, for instance because the button that had it went with its
    // deleted row. It is left alone where it is still inside.
    if (!dialog.element.contains(document.activeElement)) focusInside(dialog.element);
  }

  async function saveNamed(): Promise<void> {
    const name = await askName();
    saveAll();
    // Looked up only after the question, so that the snapshot holds the document as it is when the
    // name is given, and none is made if it is gone by then.
    const doc = findDoc(docId);
    // The order of the conditions matters: the storage message comes only after a push that was
    // tried and failed, not after a missing name.
    if (name && doc && !snapshots.push(docId, doc, name)) tellStorageFull();
    refresh();
  }

  async function keep({ id }: Snapshot): Promise<void> {
    const name = await askName();
    if (name) snapshots.rename(docId, id, name);
    refresh();
  }

  async function remove({ id }: Snapshot): Promise<void> {
    if (await confirm({ message: 'Delete this snapshot?', danger: true })) snapshots.remove(docId, id);
    refresh();
  }

  async function askToRestore({ id }: Snapshot): Promise<void> {
    if (!(await confirm('Restore this snapshot? Your current version will be saved as a snapshot first.')))
      return;
    // Where restore reports no success, the dialog stays, with the list read afresh.
    if (restore(docId, id, openedAt)) dialog.close();
    else refresh();
  }

  // The old title appears only where it differs from the document's present one, and only
  // automatic snapshots offer to be named.
  function row(snapshot: Snapshot) {
    const { auto, name, ts } = snapshot;
    const doc = readDoc(snapshot.doc);
    const button = (label: string, run: typeof keep) =>
      html`<button type="button" class="hub-btn-text" @click=${() => run(snapshot)}>${label}</button>`;
    return html`<li class="hub-row bx-snapshot">
      <div class="hub-row-main">
        <p>${auto ? html`<i>Auto · ${dateAndTime(ts)}</i>` : html`<strong>${name}</strong>`}</p>
        ${doc.title === findDoc(docId)?.title ? nothing : html`<small>“${doc.title}”</small>`}
        <small>${factsOf(doc).map(phrase).join(' · ')} · ${dateAndTime(ts)}</small>
      </div>
      <div class="hub-actions">
        ${button('Restore', askToRestore)} ${auto ? button('Name & keep', keep) : nothing} ${button('Delete', remove)}
      </div>
    </li>`;
  }

  function view() {
    const list = snapshots.forDoc(docId);
    return html`<p class="hub-hint">Snapshots are saved automatically about every 90 seconds while you edit. Name any
        snapshot to keep it permanently.</p>
      <button type="button" @click=${saveNamed}>✦ Save named snapshot…</button>
      <h3 class="hub-eyebrow">History</h3>
      ${
        list.length > 0
          ? html`<ul class="hub-list">${repeat(list, ({ id }) => id, row)}</ul>`
          : noneYet('No snapshots yet. One will be created shortly.', { compact: true })
      }`;
  }

  // The first view is made before dialog has a value, so view itself must not touch dialog. The
  // actions may, since they run at clicks.
  const dialog = showDialog({
    title: phrase`Snapshots — ${opened.title || phrase('Untitled')}`,
    body: view(),
    foot: [{ label: 'Close' }],
  });
  // The list is shown at once from what forDoc gives, and drawn again when whole has settled,
  // unless the dialog has been closed meanwhile.
  void snapshots.whole().then(() => dialog.element.open && dialog.update({ body: view() }));
}
