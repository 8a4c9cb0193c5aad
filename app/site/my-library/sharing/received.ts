/** What a friend's share becomes. All of its snapshot is a stranger's data. */

import { readDoc } from '../../builder/core/normalise';
import type { Doc } from '../../builder/core/types';
import { asText, isShallow } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { noteFrom } from '../../notebook/core/notes';
import type { NotebookNote } from '../../notebook/core/types';
import { cleanTags } from '../../research/core/text';
import type { InboxItem } from '../../shared/friends/types';

type Snapshot = Record<string, unknown>;

const UNNAMED = { title: 'Shared item', sourceTool: 'Shared' };

/** A received record's id. The sender's may name one of the user's; the share's makes no double at a second try. */
const idFor = (prefix: string, shareId: string) => `${prefix}_${shareId.replaceAll('-', '')}`;

/** The largest record, in bytes: the service takes no larger snapshot. */
const MAX_SIZE = 256 * 1024;
/** How deep a record may be nested: far deeper than any tool writes it. */
const MAX_DEPTH = 40;

/**
 * Whether a record may join the user's own. Thousands of empty parts, once filled in, would take up page storage; and
 * what is nested without end would stop every comparison of the store, and with that its way to the account.
 */
export function isOfUsualShape(record: unknown): boolean {
  return isShallow(record, MAX_DEPTH) && JSON.stringify(record).length <= MAX_SIZE;
}

export function titleOf({ doc_snapshot, doc_type }: Pick<InboxItem, 'doc_snapshot' | 'doc_type'>): string {
  const { title, word, number }: Snapshot = recordIn(doc_snapshot);
  return [title, word, number, doc_type].map(asText).find(Boolean) ?? UNNAMED.title;
}

/** A friend's note. It is unfiled, for the folders are the sender's; a locked one stays locked. */
export function receivedNote(shareId: string, snapshot: Snapshot): NotebookNote {
  const note = noteFrom(snapshot, UNNAMED);
  return {
    ...note,
    id: idFor('n', shareId),
    tags: cleanTags(snapshot.tags),
    encrypted: isEnvelope(note.body),
  };
}

/** A friend's verse, word, message and the like. It is kept as a note, with its reference as a card. */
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
