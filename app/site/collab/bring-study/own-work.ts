import { layoutOf } from '../../builder/core/contents';
import { readDoc } from '../../builder/core/normalise';
import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc } from '../../builder/core/types';
import { inOrder } from '../../journey/core/studies';
import { dateWriter } from '../../lib/basics/dates';
import { grouped } from '../../lib/basics/grouped';
import { asText, asTime } from '../../lib/basics/values';
import { phrase } from '../../lib/page/translate';
import { openNotes, openSermons, openStudies } from '../../my-library/core/kept';
import type { ShareType } from '../core/kinds';
import { noteShared } from '../core/live-stamp';
import { snapshotOfNote } from '../core/notes-to-read';
import type { CollabResource } from '../core/rows';
import { type Snapshot, snapshotOfDoc, snapshotOfStudy } from '../resources/snapshots';

const savedAt = dateWriter({ dateStyle: 'medium', timeStyle: 'short' });

export type ShareMode = CollabResource['share_mode'];

/** Something of the user's that they can bring into a session. */
export interface OwnWork {
  type: ShareType;
  id: string;
  title: string;
  updated: number;
  /** What tells it from others of that title. */
  origin?: string;
  /** A locked note says nothing to others. */
  isLocked?: boolean;
  /** Whether all can write in it: a document's sections are what a session shares live. */
  isWritable?: boolean;
  snapshot(mode: ShareMode): Snapshot;
  /** Keeps it as it is, for others may write in it from now on, and take away what they like. */
  setAside?(): void;
  /** Notes that all write in it, by the row in which it was shared: what the user writes from now on is added to theirs. */
  noteSharing?(row: string): void;
}

/** Opens the user's stores; what it gives reads them as they are then. Older work arrives a moment later. */
export function openOwnWork(onNews: () => void): () => OwnWork[] {
  const [sermons, studies, notes] = [openSermons(onNews), openStudies(onNews), openNotes(onNews)];
  const all = (): OwnWork[] => [
    ...sermons().map(
      (doc): OwnWork => ({
        type: 'builder',
        id: doc.id,
        title: asText(Reflect.get(doc, 'title')) || 'Untitled Document',
        updated: asTime(Reflect.get(doc, 'updated')),
        ...(Reflect.get(doc, 'copyOf') && {
          origin: phrase`Copy saved ${savedAt(asTime(Reflect.get(doc, 'created')))}`,
        }),
        isWritable: layoutOf({ writingStyle: asText(Reflect.get(doc, 'writingStyle')) }) === 'sections',
        snapshot: (mode) => snapshotOfDoc(doc, mode),
        setAside() {
          (window.BX_Snapshots ?? openSnapshots()).push(doc.id, readDoc(doc), 'Before the session');
        },
        noteSharing: (row) => noteSharing(row, readDoc(doc)),
      }),
    ),
    ...inOrder(studies()).map(
      (study): OwnWork => ({
        type: 'journey',
        id: study.id,
        title: study.title || 'Untitled Study',
        updated: study.updated,
        snapshot: () => snapshotOfStudy(study),
      }),
    ),
    ...notes().map(
      (note, index): OwnWork => ({
        type: 'notebook',
        id: note.id,
        title: note.title || `Note ${index + 1}`,
        updated: note.updatedAt ?? 0,
        isLocked: note.encrypted,
        snapshot: () => snapshotOfNote(note),
      }),
    ),
  ];
  return () => toldApart(all());
}

/** Works of one title, each with the time of its last change. */
export function toldApart(works: OwnWork[]): OwnWork[] {
  const nameOf = ({ type, title }: OwnWork) => `${type} ${title}`;
  const namesakes = grouped(works, nameOf);
  return works.map((work) => {
    const isAlone = namesakes.get(nameOf(work))?.length === 1;
    return isAlone || work.origin || !work.updated
      ? work
      : { ...work, origin: phrase`Updated ${savedAt(work.updated)}` };
  });
}

/** Changes a document where it is open, or else as it is stored. */
function change(docId: string, write: (doc: Doc) => void): void {
  const isThis = ({ id }: Doc) => id === docId;
  const docs = openDocs();
  const doc = window.BX_App?.docs().find(isThis) ?? docs.load().find(isThis);
  if (!doc) return;
  write(doc);
  // At once: another device's version may come at any moment.
  docs.save(doc);
}

const noteSharing = (row: string, shared: Doc) =>
  change(shared.id, (doc) =>
    noteShared(doc, row, shared, asTime(window.QvCollab?.participant()?.entered_at)),
  );
