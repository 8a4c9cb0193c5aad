import { openNotebook } from '../../notebook/core/store';
import { withFurtherGift } from '../../shared/friends/core/gift';
import type { InboxItem } from '../../shared/friends/types';
import { inFull } from './in-full';
import { isKnownNote, isOfUsualShape, receivedNote } from './received';

/** What became of a share: it is kept now, or the user has had the very same already. */
export type Import = 'kept' | 'known' | 'failed';

export const keptIf = (isKept: boolean): Import => (isKept ? 'kept' : 'failed');

/** Keeps a gift as a note. One that an earlier try has left may be known to this page alone, so it is written again. */
export async function keepNote(share: InboxItem): Promise<Import> {
  const note = receivedNote(await inFull(share));
  if (!isOfUsualShape(note)) return 'failed';
  const notebook = openNotebook();
  if (notebook.find(note.id)) return keptIf(notebook.save((db) => db) === 'kept');
  const known = notebook.load().notes.find((other) => isKnownNote(other, note));
  if (!known) return keptIf(notebook.add(note, { isSent: true }).saved === 'kept');
  const { gift = '' } = known;
  const said = share.message ? withFurtherGift(gift, note.gift) : gift;
  return said === gift || notebook.touch(known.id, { gift: said }) === 'kept' ? 'known' : 'failed';
}
