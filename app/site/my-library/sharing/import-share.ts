import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { isRecord } from '../../lib/store/storage';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { openResearch } from '../../research/core/store';
import type { InboxItem } from '../../shared/friends/types';
import { isOfUsualShape, receivedDoc, receivedNote } from '../core/received';

/** Puts a share into the store of its tool, once however often it is tried. False where it isn't kept there. */
export function importShare(share: InboxItem): boolean {
  try {
    return keep(share);
  } catch (error) {
    console.error('A share could not be imported:', error);
    return false;
  }
}

function keep(share: InboxItem): boolean {
  const { doc_type, doc_snapshot: snapshot } = share;
  if (!isRecord(snapshot) || !isOfUsualShape(snapshot)) return false;
  switch (doc_type) {
    case 'notebook_note':
    case 'qv_resource':
      return keepNote(receivedNote(share));
    case 'builder_doc':
      return keepDoc(receivedDoc(share, snapshot));
    case 'explorer_research':
      return keepResearch(share);
    default:
      return false;
  }
}

/** Keeps a note. One that an earlier try has left may be known to this page alone, so it is written again. */
function keepNote(note: NotebookNote): boolean {
  if (!isOfUsualShape(note)) return false;
  const notebook = openNotebook();
  return (notebook.find(note.id) ? notebook.save((db) => db) : notebook.add(note).saved) === 'kept';
}

function keepDoc(doc: Doc): boolean {
  if (!isOfUsualShape(doc)) return false;
  const docs = openDocs();
  return docs.stored().some(({ id }) => id === doc.id) || docs.add(doc).isKept;
}

function keepResearch({ doc_snapshot, sender_name, message, created_at }: InboxItem): boolean {
  const research = openResearch();
  const taken = research.importShared(doc_snapshot, {
    senderName: sender_name,
    message,
    sharedAt: created_at,
  });
  if (!taken) return false;
  return taken.isNew ? taken.isKept : research.write({ saved: research.saved() });
}
