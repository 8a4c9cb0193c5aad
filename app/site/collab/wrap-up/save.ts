import { readDoc } from '../../builder/core/normalise';
import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import { replacing } from '../../journey/core/open-store';
import {
  itemMark,
  MAX_STUDIES,
  newStudy,
  type Study,
  studiesStore,
  withItem,
} from '../../journey/core/studies';
import { hash32 } from '../../lib/basics/hash';
import { asText } from '../../lib/basics/values';
import { randomTail } from '../../lib/store/record-id';
import { createStore } from '../../lib/store/synced-store';
import { addressOf } from '../../my-library/core/title-and-address';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import type { CollabResource, CollabSession, CollabTrayItem } from '../core/rows';
import type { DocSnapshot } from '../resources/snapshots';

/** Stands for a study that is made for the session's research. */
export const NEW_STUDY = '__new__';

const NO_ROOM = 'There is no room left on this device.';

/** A note that came from a session. The notebook carries the last two members along. */
interface SessionNote extends NotebookNote {
  source: 'collab';
  session_id: string;
}

/**
 * Puts a note into the notebook, and fails where page storage doesn't take it. Another of the user's pages may have saved
 * the same: then there is one.
 */
export function keepNote(prefix: 'cn' | 'cd', session: CollabSession, title: string, body: string): void {
  const notebook = openNotebook();
  const now = Date.now();
  const note: SessionNote = {
    id: `${prefix}_${now.toString(36)}_${randomTail(4)}`,
    title,
    body,
    refs: [],
    folder: '',
    source: 'collab',
    session_id: session.id,
    createdAt: now,
    updatedAt: now,
  };
  const isSame = (other: NotebookNote) =>
    other.id.startsWith(prefix) && Reflect.get(other, 'session_id') === session.id && other.body === body;
  const saved = notebook.save((db) => (db.notes.some(isSame) ? db : { ...db, notes: [note, ...db.notes] }));
  if (saved !== 'kept') throw new Error(NO_ROOM);
}

/** Files what was collected into a study, and gives the number of things. */
export function keepResearch(session: CollabSession, tray: CollabTrayItem[], choice: string): number {
  const store = createStore(studiesStore);
  const { studies } = store.read();
  const isOfSession = ({ tags, items }: Study) =>
    tags.includes('collab') && items.some(({ extra }) => extra?.session_id === session.id);
  const known = studies.find((study) => (choice === NEW_STUDY ? isOfSession(study) : study.id === choice));
  if (!known && choice !== NEW_STUDY) throw new Error('This study is no longer there.');
  if (!known && studies.length >= MAX_STUDIES) throw new Error('Could not create study folder.');

  let study = known ?? studyFor(session);
  const dropped: string[] = [];
  for (const item of tray) {
    const { kind, ref, label, source_tool, body } = item;
    const isShared = kind === 'shared_resource';
    const added = withItem(study, {
      kind: kind || 'verse',
      ref: ref || null,
      // What was shared has its own title as its reference.
      label: (isShared && ref) || label || ref || '',
      source: `collab:${source_tool || ''}`,
      note: body || '',
      extra: { session_id: session.id, ...(isShared && addressOfShared(session, item)) },
    });
    study = added.study;
    dropped.push(...added.dropped.map((item) => itemMark(study, item)));
  }
  const isKept = store.write({ studies: known ? replacing(studies, study) : [study, ...studies] }, dropped);
  if (!isKept) throw new Error(NO_ROOM);
  return tray.length;
}

/** Where the user finds a document that was shared: it is their own, or its copy is. */
function addressOfShared(session: CollabSession, { added_by, payload }: CollabTrayItem): { url?: string } {
  const { type, mode, resourceId } = payload;
  const isOwn = added_by === window.CloudAccount?.getUser()?.id;
  if (type !== 'builder' || !(isOwn || mode === 'collaborate')) return {};
  const id = isOwn ? asText(resourceId) : copyId(session, asText(resourceId));
  return { url: addressOf('sermon', { id }, 'journey') };
}

/** The same at every wrap-up: whoever leaves and comes back gets no second copy. */
const copyId = (session: CollabSession, docId: string) => `d_${hash32(`${session.id}/${docId}`)}_0`;

/** Puts what all have written into the user's own builder, as it is now. */
export function keepDocuments(session: CollabSession, common: CollabResource[]): void {
  const docs = openDocs();
  for (const { resource_id, title, snapshot } of common) {
    const written =
      window.QvCollabDocuments?.sections(resource_id) ?? (snapshot as unknown as DocSnapshot).sections;
    const sections = written.map(({ type, verses, ...section }) => ({
      ...section,
      kind: type,
      verses: verses.map(({ ref, text }) => ({ ref, txt: text })),
    }));
    const id = copyId(session, resource_id);
    const known = docs.load().find((doc) => doc.id === id);
    // The user may have gone on writing in the copy from the first time.
    if (known) openSnapshots().push(id, known, 'Before the session’s text');
    const doc = readDoc({ ...(known ?? { id, type: snapshot.type, title, created: Date.now() }), sections });
    if (!(known ? docs.save(doc) : docs.add(doc).isKept)) throw new Error(NO_ROOM);
  }
}

function studyFor({ title, passage_anchor: passage }: CollabSession): Study {
  const from = 'Saved from Collaborative Study Session';
  return newStudy({
    title: title || 'Study Session',
    description: passage ? `${from} — ${passage}` : from,
    color: 'burgundy',
    tags: ['collab', 'session'],
  });
}
