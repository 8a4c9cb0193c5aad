/** What a friend's share becomes. All of its snapshot is a stranger's data. */

import { layoutOf } from '../../builder/core/contents';
import { noteBelowTitle } from '../../builder/core/doc-text';
import { forOthers } from '../../builder/core/for-others';
import { readDoc } from '../../builder/core/normalise';
import { shownParts } from '../../builder/core/shown-parts';
import type { StoredDoc } from '../../builder/core/store/docs-form';
import type { Doc } from '../../builder/core/types';
import { plainTitle } from '../../collab/core/copy-title';
import { asText, isShallow } from '../../lib/basics/values';
import { linkOf, ownLink, parseLink } from '../../lib/links/resource';
import { isRecord, recordIn } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { noteForOthers, withCrossRefs } from '../../notebook/core/for-others';
import { isSameNote, noteFrom } from '../../notebook/core/notes';
import { wordCard } from '../../notebook/core/references/cards';
import type { NotebookNote } from '../../notebook/core/types';
import { answerInFull } from '../../research/core/in-full';
import { asTurns } from '../../research/core/parse';
import { cleanTags } from '../../research/core/text';
import { type Gift, withGift } from '../../shared/friends/core/gift';
import type { InboxItem, ShareDocType } from '../../shared/friends/types';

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

/**
 * Whether a received note is one that the user has: a friend may have sent it twice, or brought it to a session, too, or sent
 * back the user's own.
 */
export function isKnownNote(one: NotebookNote, received: NotebookNote): boolean {
  return plainTitle(one) === plainTitle(received) && isSameNote(noteForOthers(one), noteForOthers(received));
}

/** Of their parts, what isn't said by their writer. They have got new ids, and a section may be folded up. */
const OWN = ['id', 'uid', '_collapsed'];

/** The same for documents, by what they show. The service has put their members into another order. */
export function isKnownDoc(one: StoredDoc, received: Doc): boolean {
  const contentIn = (doc: Doc) => {
    const { title, sections } = doc;
    const shown = { ...shownParts(doc), title, sections: layoutOf(doc) === 'sections' ? sections : [] };
    return JSON.stringify(shown, (key, value) => {
      if (OWN.includes(key)) return undefined;
      return isRecord(value) ? Object.fromEntries(Object.entries(value).sort()) : value;
    });
  };
  if (!asText(Reflect.get(one, 'title')).startsWith(plainTitle(received))) return false;
  return contentIn(forOthers(readDoc(one))) === contentIn(forOthers(received));
}

type Gifted = Pick<InboxItem, 'doc_snapshot' | 'doc_type'>;

export function titleOf({ doc_snapshot, doc_type }: Gifted): string {
  const { title, word, number }: Snapshot = recordIn(doc_snapshot);
  return [title, word, number, doc_type].map(asText).find(Boolean) ?? UNNAMED.title;
}

/** What a gift is, and from which tool it comes, where it tells that: an event, of the Timeline. */
export function originOf({ doc_snapshot, doc_type }: Gifted): { kind: string; source: string } {
  const { type, kind, mode, source }: Snapshot = recordIn(doc_snapshot);
  if (doc_type === 'notebook_note') return { kind: 'note', source: '' };
  if (doc_type === 'builder_doc') return { kind: 'sermon', source: '' };
  if (doc_type === 'explorer_research' && mode === 'passage') return { kind: 'passage_guide', source: '' };
  if (doc_type === 'explorer_research') return { kind: asText(kind) || 'chat', source: '' };
  return { kind: type === 'passage' ? 'verse' : asText(type), source: asText(source) };
}

/** A gift as a note. It is unfiled, for the folders are the sender's; a locked one stays locked. */
export function receivedNote(gift: InboxItem): NotebookNote {
  const content = contentOf(gift);
  const note = {
    ...noteFrom(content, UNNAMED),
    id: idFor('n', gift.id),
    encrypted: isEnvelope(content.body),
    gift: withGift(gift),
  };
  return withCrossRefs(note, recordIn(gift.doc_snapshot));
}

/** What a gift says, in the form of a note: also for those who can't keep it in its own tool. */
export function contentOf({ doc_type, doc_snapshot }: Gifted) {
  const snapshot = recordIn(doc_snapshot);
  const { title, body, refs, tags } = noteFrom({ ...snapshot, ...textsOf(doc_type, snapshot) }, UNNAMED);
  return { title, body, refs, tags };
}

/** The text and the cards of what isn't a note already. */
function textsOf(docType: ShareDocType, snapshot: Snapshot): Partial<Record<'body' | 'refs', unknown>> {
  switch (docType) {
    case 'qv_resource':
      return cardOf(snapshot);
    case 'builder_doc':
      return { body: noteBelowTitle(readDoc(snapshot)) };
    case 'explorer_research':
      return {
        body: asTurns(snapshot.turns)
          .flatMap((turn) => [asText(turn.q), answerInFull(turn)])
          .filter(Boolean)
          .join('\n\n'),
      };
    default:
      return {};
  }
}

/** Whether a gift is a word of the concordance. Another dictionary's entry has its own text, and opens there. */
export const isLexiconWord = ({ type, url }: Snapshot): boolean =>
  type === 'word' && parseLink(asText(url)).tool !== 'wordstudy';

/** A verse, a word, an event and the like are their card, which leads back to them. `inFull` has put its passages into the text. */
function cardOf(snapshot: Snapshot) {
  const { type, id, title, ref, text, meta, url, source: sourceTool } = snapshot;
  if (type === 'verse' && asText(ref)) return { refs: [{ ref, text, sourceTool }] };
  if (isLexiconWord(snapshot)) {
    return { refs: [wordCard({ ...recordIn(meta), strong: asText(id), def: asText(text) })] };
  }
  return { refs: [{ ref: title, text, sourceTool, link: ownLink(url) || linkOf(snapshot) }] };
}

/** A friend's sermon. What they said to it stands beside its text, which may be meant for many. */
export function receivedDoc(gift: Gift, snapshot: Snapshot, now = Date.now()): Doc {
  const tags = cleanTags(snapshot.tags);
  const own = { id: idFor('d', gift.id), tags, created: now, updated: now, gift: withGift(gift) };
  // With whom its sender writes in it, or did, is nothing to this copy.
  const { live: _, liveText: __, copyOf: ___, writers: ____, ...text } = snapshot;
  return readDoc({ ...text, ...own });
}
