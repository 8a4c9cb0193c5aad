/** What a friend's share becomes. All of its snapshot is a stranger's data. */

import { layoutOf } from '../../builder/core/contents';
import { normQuickPoint, normSection, normTeachingPoint, readDoc } from '../../builder/core/normalise';
import { paragraph, parseInitialContent, withBlocks } from '../../builder/core/rich-text/tree';
import type { Doc } from '../../builder/core/types';
import { asText, isShallow } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { noteFrom } from '../../notebook/core/notes';
import { wordCard } from '../../notebook/core/references/cards';
import type { NotebookNote } from '../../notebook/core/types';
import { cleanTags } from '../../research/core/text';
import { type Gift, senderOf, withGift } from '../../shared/friends/core/gift';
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
export function receivedNote(gift: Gift, snapshot: Snapshot): NotebookNote {
  const note = noteFrom(snapshot, UNNAMED);
  const encrypted = isEnvelope(note.body);
  return {
    ...note,
    id: idFor('n', gift.id),
    body: encrypted ? note.body : withGift(gift, note.body),
    tags: cleanTags(snapshot.tags),
    encrypted,
  };
}

/** A friend's verse, word, event and the like. It is kept as a note; a verse and a word are its card. */
export function receivedResource(gift: Gift, snapshot: Snapshot): NotebookNote {
  const { type, id, title, ref, text, meta } = snapshot;
  const isVerse = type === 'verse' && asText(ref) !== '';
  const word = type === 'word' && wordCard({ ...recordIn(meta), strong: asText(id), def: asText(text) });
  const body = withGift(gift, !isVerse && text, !isVerse && !word && ref);
  const refs = isVerse ? [{ ref, text }] : word ? [word] : [];
  return { ...noteFrom({ title, body, refs }, UNNAMED), id: idFor('n', gift.id) };
}

/** A friend's sermon. What they said to it stands where its writing style begins. */
export function receivedDoc(gift: Gift, snapshot: Snapshot, now = Date.now()): Doc {
  const tags = cleanTags(snapshot.tags);
  const doc = readDoc({ ...snapshot, id: idFor('d', gift.id), tags, created: now, updated: now });
  const [title, words] = [senderOf(gift), asText(gift.message)];
  const { quickPoints, teachingOutline: outline, devotional, sections } = doc;
  switch (layoutOf(doc)) {
    case 'quickpoints':
      return { ...doc, quickPoints: [normQuickPoint({ title, bullets: [words] }), ...quickPoints] };
    case 'teaching': {
      const points = [normTeachingPoint({ title, body: words }), ...outline.points];
      return { ...doc, teachingOutline: { ...outline, points } };
    }
    case 'devotional': {
      const { content = [] } = parseInitialContent(devotional.openingThought);
      const openingThought = withBlocks('', [paragraph(withGift(gift)), ...content]);
      return { ...doc, devotional: { ...devotional, openingThought } };
    }
    case 'sections':
      return { ...doc, sections: [normSection({ kind: 'text', title, notes: words }), ...sections] };
  }
}
