import { messageOf } from '../../../lib/basics/errors';
import { copyLink } from '../../../lib/export/clipboard';
import { publicLink } from '../../../lib/links/resource';
import { phrase } from '../../../lib/page/translate';
import { noteForOthers } from '../for-others';
import type { FrontEnd } from '../front-end';
import type { NotebookNote } from '../types';

/** What others get of a note, by a link or as friends. */
export type NoteShareSnapshot = Pick<
  NotebookNote,
  'id' | 'title' | 'body' | 'refs' | 'tags' | 'folder' | 'color'
>;

export const LOCKED_STAYS = 'An encrypted note can’t be shared.';

/** Nothing of an encrypted note: others could make nothing of its envelope, and its text is to lie nowhere else. */
export function shareSnapshot(note: NotebookNote): NoteShareSnapshot | undefined {
  const { id, title, body, refs, tags = [], folder, color = '' } = noteForOthers(note);
  return note.encrypted ? undefined : { id, title, body, refs, tags, folder, color };
}

/** Publishes a note as it is now, and copies the link. Published again, it keeps its link. */
export async function shareNote({ notebook, toast }: FrontEnd, noteId: string | undefined): Promise<void> {
  const note = notebook.find(noteId);
  const snapshot = note && shareSnapshot(note);
  const client = window.CloudAccount?.getSupabaseClient();
  const user = window.CloudAccount?.getUser();
  if (!snapshot) return toast(note ? LOCKED_STAYS : 'No note to share');
  if (!client || !user) return toast('Sign in to share notes');

  toast('Publishing…');
  const { id: note_id, ...content } = snapshot;
  const row = { user_id: user.id, note_id, ...content, updated_at: new Date().toISOString() };
  try {
    const { data, error } = await client
      .from('shared_notes')
      .upsert(row, { onConflict: 'user_id,note_id' })
      .select('id')
      .single();
    if (error) return toast(phrase`Share failed: ${error.message || phrase('unknown error')}`);
    if (!data?.id) return toast('Share failed');
    const address = `/notebook/?share=${data.id}`;
    const link = publicLink(address);
    await copyLink(address, phrase`Link copied: ${link}`, phrase`Shared! Link: ${link}`);
  } catch (error) {
    toast(phrase`Share failed: ${messageOf(error, phrase('unknown'))}`);
  }
}
