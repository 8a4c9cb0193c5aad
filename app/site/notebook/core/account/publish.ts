import { messageOf } from '../../../lib/basics/errors';
import { copyAndTell } from '../../../lib/export/clipboard';
import { confirm } from '../../../lib/ui/overlays/questions';
import type { FrontEnd } from '../front-end';
import type { NotebookNote } from '../types';

/** What others get of a note, by a link or as friends. Of an encrypted one it is the envelope. */
export type NoteShareSnapshot = Pick<
  NotebookNote,
  'id' | 'title' | 'body' | 'refs' | 'tags' | 'folder' | 'color'
>;

export function shareSnapshot({
  id,
  title,
  body,
  refs,
  tags = [],
  folder,
  color = '',
}: NotebookNote): NoteShareSnapshot {
  return { id, title, body, refs, tags, folder, color };
}

const ENCRYPTED_WARNING = 'Warning: this note is encrypted — share link will display cipher text';

/** Publishes a note as it is now, and copies the link. Published again, it keeps its link. */
export async function shareNote({ notebook, toast }: FrontEnd, noteId: string | undefined): Promise<void> {
  const isLocked = notebook.find(noteId)?.encrypted;
  if (isLocked && !(await confirm({ message: ENCRYPTED_WARNING, ok: 'Publish', focus: 'cancel' }))) return;
  const note = notebook.find(noteId);
  const client = window.CloudAccount?.getSupabaseClient();
  const user = window.CloudAccount?.getUser();
  if (!note) return toast('No note to share');
  if (!client || !user) return toast('Sign in to share notes');

  toast('Publishing…');
  const { id: note_id, ...content } = shareSnapshot(note);
  const row = { user_id: user.id, note_id, ...content, updated_at: new Date().toISOString() };
  try {
    const { data, error } = await client
      .from('shared_notes')
      .upsert(row, { onConflict: 'user_id,note_id' })
      .select('id')
      .single();
    if (error) return toast(`Share failed: ${error.message || 'unknown error'}`);
    if (!data?.id) return toast('Share failed');
    const link = `${location.origin}/notebook/?share=${data.id}`;
    await copyAndTell(link, `Link copied: ${link}`, `Shared! Link: ${link}`);
  } catch (error) {
    toast(`Share failed: ${messageOf(error, 'unknown')}`);
  }
}
