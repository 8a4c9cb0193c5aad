/*
 * Takes entries out of the library, as links, shared items, copied text or files, and brings files
 * back in. A link is built in two steps: addressOf finds where the entry lives, and linkTo adds
 * the question for readers who don't have it. Exports gather plain data and go through saveFile,
 * which tells of success or failure. Both the full export and the import wait for preparation
 * first, since they depend on what the library already holds.
 */
import { counted } from '../../lib/basics/wording';
import { copyAndTell } from '../../lib/export/clipboard';
import { download } from '../../lib/export/download';
import { linkOf } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { allPrepared, prepareAll } from '../../lib/ui/prepared';
import { forFriends } from '../../my-library/core/for-friends';
import { explorerUrl } from '../core/address';
import { LIBRARY_SCHEMA } from '../core/backup';
import type { LibraryEntry } from '../core/types';
import { confirmChange, showToast } from './toast';

/** Every reader has a topic; all else is in this library alone. */
export function addressOf({ id, kind, n, saved }: LibraryEntry): string {
  const topic = kind === 'topic' && (n || saved?.n);
  return topic ? linkOf({ type: 'topic', id: topic }) : explorerUrl('', id);
}

/** The same for others, too: whoever hasn't got the research can ask its question. */
export function linkTo(entry: LibraryEntry): string {
  const { mode, q, turns, search } = entry;
  // The first question of a conversation goes before the text of a search, and that before the
  // entry's own question.
  const asked = turns?.[0]?.q || search?.q || q;
  const address = addressOf(entry);
  // An address that isn't this library's own leads to a topic, and needs no question. For a search
  // 'y' with the question 'Grace', the link becomes /explorer/?item=y&mode=ai&q=Grace.
  const isOwn = address === explorerUrl('', entry.id);
  return isOwn && asked
    ? `${address}&mode=${encodeURIComponent(mode)}&q=${encodeURIComponent(asked)}`
    : address;
}

export function openInNewTab(entry: LibraryEntry): void {
  try {
    window.open(addressOf(entry), '_blank', 'noopener');
  } catch {
    showToast('Pop-up blocked.');
  }
}

export function shareItem(entry: LibraryEntry): void {
  // A saved item is shared as it is. For a session the library's full record is preferred, and the
  // listed entry serves if there is none.
  const payload = entry.saved
    ? forFriends('saved', entry.saved)
    : forFriends('chat', window.ChatHistory?.getById(entry.id) ?? entry);
  try {
    // Thrown only to reach the catch below, so that a missing dialog and a failing one give the
    // same message.
    if (!window.QvShareWithFriend) throw new Error('This page has no friends.');
    window.QvShareWithFriend.open({ title: entry.customTitle || entry.title, ...payload });
  } catch {
    showToast('Sharing unavailable.');
  }
}

export async function copy(text: string): Promise<void> {
  if (text) await copyAndTell(text, 'Copied to clipboard.', 'Copy failed.');
}

function saveFile(name: string, content: unknown, confirmation: string): void {
  try {
    download(name, JSON.stringify(content, null, 2), 'application/json');
    showToast(confirmation);
  } catch {
    showToast('Export failed.');
  }
}

export async function exportAll(): Promise<void> {
  if (window.ChatHistory && (await allPrepared()))
    saveFile('research-library.json', window.ChatHistory.exportLibrary(), 'Library exported.');
}

export function exportRecords(entries: LibraryEntry[]): void {
  const library = window.ChatHistory;
  if (!library || entries.length === 0) return;
  // Saved items and sessions go into separate lists, and a session that the library no longer has
  // is left out. The folders are all of the library's, not just those of the chosen entries.
  const file = {
    schema: LIBRARY_SCHEMA,
    exportedAt: Date.now(),
    sessions: entries.flatMap(({ id, saved }) => (saved ? [] : (library.getById(id) ?? []))),
    folders: library.exportLibrary().folders,
    // What a friend said with it was meant for the user alone.
    savedItems: entries.flatMap(({ saved }) =>
      saved ? { ...saved, senderName: null, sharedMessage: null } : [],
    ),
  };
  if (entries.length === 1) saveFile('research-item.json', file, 'Item exported.');
  else saveFile('research-items.json', file, `${entries.length} items exported.`);
}

export async function importChosen(chooser: HTMLInputElement): Promise<void> {
  const file = chooser.files?.[0];
  if (!file) return;
  // A failed read becomes undefined, which keeps it apart from an empty file, whose text is ''.
  const text = await file.text().catch(() => undefined);
  // The same file may be chosen again.
  chooser.value = '';
  if (text === undefined) return showToast('Import failed.');
  // Only then is it known what of the file is new.
  await prepareAll();
  // No count and a count of 0 both end in 'Nothing to import.'
  const count = window.ChatHistory?.importLibrary(text);
  if (count) confirmChange(phrase`Imported ${phrase(counted(count, 'item'))}.`);
  else showToast('Nothing to import.');
}
