/** What a friend's share becomes. All of its snapshot is a stranger's data. */

import { readDoc } from '../../builder/core/normalise';
import type { Doc } from '../../builder/core/types';
import { asText } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { noteFrom } from '../../notebook/core/notes';
import type { NotebookNote } from '../../notebook/core/types';
import { cleanTags } from '../../research/core/text';
import type { InboxItem } from '../../shared/friends/types';

type Snapshot = Record<string, unknown>;

const UNNAMED = { title: 'Shared item', sourceTool: 'Shared' };

/** Never the sender's, which may name a record of the user's. It is the share's, so a second try makes no double. */
const idFor = (prefix: string, shareId: string) => `${prefix}_${shareId.replaceAll('-', '')}`;

/** The service takes no larger snapshot, in bytes. */
const MAX_SIZE = 256 * 1024;
/** Far more than any tool writes. */
const MAX_DEPTH = 40;

/**
 * Whether a record may join the user's own. Thousands of empty parts, once filled in, would take up page storage; and
 * what is nested without end would stop every comparison of the store, and with that its way to the account.
 */
export function isOfUsualShape(record: unknown): boolean {
  return isShallow(record, MAX_DEPTH) && JSON.stringify(record).length <= MAX_SIZE;
}

function isShallow(value: unknown, levels: number): boolean {
  if (typeof value !== 'object' || value === null) return true;
  return levels > 0 && Object.values(value).every((member) => isShallow(member, levels - 1));
}

export function titleOf({ doc_snapshot, doc_type }: Pick<InboxItem, 'doc_snapshot' | 'doc_type'>): string {
  const { title, word, number }: Snapshot = recordIn(doc_snapshot);
  return [title, word, number, doc_type].map(asText).find(Boolean) ?? UNNAMED.title;
}

/** It is unfiled, for the folders are the sender's. A locked one stays locked. */
export function receivedNote(shareId: string, snapshot: Snapshot): NotebookNote {
  const note = noteFrom(snapshot, UNNAMED);
  return {
    ...note,
    id: idFor('n', shareId),
    tags: cleanTags(snapshot.tags),
    encrypted: isEnvelope(note.body),
  };
}

/** A verse, a word, a message …: it is kept as a note, with its reference as a card. */
export function receivedResource(shareId: string, { type, id, title, ref, text }: Snapshot): NotebookNote {
  const isVerse = type === 'verse' && asText(ref) !== '';
  const lines = [type === 'word' ? id : '', text].map(asText).filter(Boolean);
  const refs = asText(ref) ? [{ ref, text: isVerse ? text : '' }] : [];
  return { ...noteFrom({ title, body: lines.join('\n\n'), refs }, UNNAMED), id: idFor('n', shareId) };
}

export function receivedDoc(shareId: string, snapshot: Snapshot, now = Date.now()): Doc {
  const tags = cleanTags(snapshot.tags);
  return readDoc({ ...snapshot, id: idFor('d', shareId), tags, created: now, updated: now });
}
