import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { isRecord } from '../../lib/store/storage';
import { openNotebook } from '../../notebook/core/store';
import type { NotebookNote } from '../../notebook/core/types';
import { openResearch } from '../../research/core/store';
import type { InboxItem } from '../../shared/friends/types';
import { isOfUsualShape, isSameDoc, isSameNote, receivedDoc, receivedNote } from '../core/received';

/** What became of a share: it is kept now, or the user has had the very same already. */
type Import = 'kept' | 'known' | 'failed';

/** Puts a share into the store of its tool, once however often it is tried or sent. */
export function importShare(share: InboxItem): Import {
  try {
    return keep(share);
  } catch (error) {
    console.error('A share could not be imported:', error);
    return 'failed';
  }
}

const keptIf = (isKept: boolean): Import => (isKept ? 'kept' : 'failed');

function keep(share: InboxItem): Import {
  const { doc_type, doc_snapshot: snapshot } = share;
  if (!isRecord(snapshot) || !isOfUsualShape(snapshot)) return 'failed';
  switch (doc_type) {
    case 'notebook_note':
    case 'qv_resource':
      return keepNote(receivedNote(share));
    case 'builder_doc':
      return keepDoc(receivedDoc(share, snapshot));
    case 'explorer_research':
      return keepResearch(share);
    default:
      return 'failed';
  }
}

/** Keeps a note. One that an earlier try has left may be known to this page alone, so it is written again. */
function keepNote(note: NotebookNote): Import {
  if (!isOfUsualShape(note)) return 'failed';
  const notebook = openNotebook();
  if (notebook.find(note.id)) return keptIf(notebook.save((db) => db) === 'kept');
  if (notebook.load().notes.some((other) => isSameNote(other, note))) return 'known';
  return keptIf(notebook.add(note).saved === 'kept');
}

function keepDoc(doc: Doc): Import {
  if (!isOfUsualShape(doc)) return 'failed';
  const docs = openDocs();
  if (docs.stored().some(({ id }) => id === doc.id)) return 'kept';
  if (docs.stored().some((other) => isSameDoc(other, doc))) return 'known';
  return keptIf(docs.add(doc).isKept);
}

function keepResearch({ doc_snapshot, sender_name, message, created_at }: InboxItem): Import {
  const research = openResearch();
  const taken = research.importShared(doc_snapshot, {
    senderName: sender_name,
    message,
    sharedAt: created_at,
  });
  if (!taken) return 'failed';
  if (taken.isNew) return keptIf(taken.isKept);
  return research.write({ saved: research.saved() }) ? 'known' : 'failed';
}
