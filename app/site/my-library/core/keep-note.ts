import { openNotebook, type Saved } from '../../notebook/core/store';
import { withFurtherGift } from '../../shared/friends/core/gift';
import type { InboxItem } from '../../shared/friends/types';
import { inFull } from './in-full';
import { isKnownNote, isOfUsualShape, receivedNote } from './received';

/** What became of a share: it is kept now, or the user has had it already, and only what is new was added to that. */
export type Import = 'kept' | 'known' | 'renewed' | 'failed';

export const keptIf = (isKept: boolean): Import => (isKept ? 'kept' : 'failed');

/** Keeps a gift as a note. One that an earlier try has left may be known to this page alone, so it is written again. */
export async function keepNote(share: InboxItem): Promise<Import> {
  const note = receivedNote(await inFull(share));
  if (!isOfUsualShape(note)) return 'failed';
  const notebook = openNotebook();
  // What page storage refuses may find room a moment later.
  const isKept = async (saved: Saved) => saved === 'kept' || notebook.isKept();
  if (notebook.find(note.id)) return keptIf(await isKept(notebook.save((db) => db)));
  const known = notebook.load().notes.find((other) => isKnownNote(other, note));
  if (!known) return keptIf(await isKept(notebook.add(note, { isSent: true }).saved));
  const { gift = '' } = known;
  const said = share.message ? withFurtherGift(gift, note.gift) : gift;
  if (said === gift) return 'known';
  return (await isKept(notebook.touch(known.id, { gift: said }))) ? 'renewed' : 'failed';
}
