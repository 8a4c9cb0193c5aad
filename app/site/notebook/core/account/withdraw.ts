import { OWNER_KEY } from '../../../lib/store/account';
import { randomTail } from '../../../lib/store/record-id';
import { asMarks, REMOVALS, removedAt } from '../../../lib/store/removals';
import { readJson, readText, removeKey, writeText } from '../../../lib/store/storage';
import type { Notebook } from '../store';

/** There while a page may still be public whose note has gone: the service was out of reach. */
const DUE_KEY = 'qv_withdrawal_due_v1';

/** Takes back the public pages of all notes that are deleted or locked by now, on whichever device that was done. */
export async function withdrawPages(notebook: Pick<Notebook, 'find' | 'whole'>): Promise<void> {
  if (readText(OWNER_KEY) === null) return;
  const attempt = randomTail(8);
  writeText(DUE_KEY, attempt);
  const [client, user] = [window.CloudAccount?.getSupabaseClient(), window.CloudAccount?.getUser()];
  if (!client || !user) return;
  await notebook.whole();
  const { data } = await client.from('shared_notes').select('note_id').eq('user_id', user.id);
  if (!data) return;

  const marks = asMarks(readJson(REMOVALS));
  const isRemoved = (id: string) =>
    removedAt(marks, 'notebook', id, { record: undefined, changedAt: undefined }) !== undefined;
  // A note that is merely missing may still be on its way to this device.
  const over = data
    .map(({ note_id }) => note_id)
    .filter((id) => notebook.find(id)?.encrypted ?? isRemoved(id));
  const { error } =
    over.length > 0
      ? await client.from('shared_notes').delete().eq('user_id', user.id).in('note_id', over)
      : { error: null };
  // Another note may have gone meanwhile.
  if (!error && readText(DUE_KEY) === attempt) removeKey(DUE_KEY);
}

/** Takes back as soon as it can what couldn't be taken back at once. */
export function withdrawWhatIsDue(notebook: Notebook): void {
  const retry = () => readText(DUE_KEY) !== null && void withdrawPages(notebook);
  window.addEventListener('online', retry);
  window.CloudAccount?.onAuthChange(retry);
  void window.CloudAccount?.ready.then(retry);
}
