import { asText } from '../../lib/basics/values';
import { readPassages } from '../../lib/bible/references';
import { answerLink, linkOf, parseLink, type Resource, readerLink } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { thingOf } from '../../lib/links/thing';
import { addressOf } from '../../my-library/core/title-and-address';
import { positionAt, readerHash } from '../../read/core/address';
import { itemOfThing } from './item-of-thing';
import type { ItemDraft, StudyItem } from './studies';

/** Something that happened in a tool, as far as a study needs it: usually an event of the timeline. */
export interface FiledEvent {
  title?: string;
  kind?: string;
  ref?: string | null;
  canonical?: string | null;
  source?: string | null;
  /** Where it opens. */
  url?: string | null;
  meta?: Record<string, unknown> | null;
  /** What it came to. */
  note?: string;
  /** The word or the passage that it is about. */
  resource?: Resource;
}

const ITEM_KINDS = new Map([
  ['chat', 'chat'],
  ['note', 'note'],
  ['reader_open', 'verse'],
  ['tray_add', 'tray'],
  ['wordstudy', 'wordstudy'],
  ['strongs', 'strongs'],
  ['reading_plan', 'reading_plan'],
  ['sermon_edit', 'sermon'],
  ['passage_guide', 'passage_guide'],
  ...['study', 'verse', 'word', 'place', 'event', 'topic', 'doc'].map((kind): [string, string] => [
    kind,
    kind,
  ]),
]);

const KIND_LABELS = new Map([
  ['verse', 'Verse'],
  ['note', 'Reader note'],
  ['notebook_note', 'Note'],
  ['msg', 'Message'],
  ['study', 'Study'],
  ['chat', 'Chat'],
  ['tray', 'Tray'],
  ['sermon', 'Sermon'],
  ['wordstudy', 'Word'],
  ['word', 'Word'],
  ['place', 'Place'],
  ['event', 'Event'],
  ['topic', 'Topic'],
  ['doc', 'Document'],
  ['strongs', "Strong's"],
  ['reading_plan', 'Plan'],
  ['plan', 'Plan'],
  ['passage_guide', 'Passage guide'],
  ['passage', 'Passage guide'],
  ['link', 'Link'],
  ['text', 'Text'],
  // What was pinned in a session.
  ['atlas_tool', 'Map'],
  ['ai_result', 'Research'],
  ['strongs_entry', 'Word'],
  ['word_study', 'Word'],
  ['shared_resource', 'Shared'],
]);

export function itemOf(event: FiledEvent): ItemDraft {
  const { title, kind = '', ref, canonical, source, url, meta, note, resource } = event;
  // A study has it as its own tool's menu files it there.
  if (resource) {
    const item = itemOfThing(thingOf(resource));
    return { ...item, label: item.label || title, source };
  }
  const extra = url ? { ...meta, url } : meta;
  return { kind: ITEM_KINDS.get(kind) ?? 'link', ref, canonical, label: title, source, extra, note };
}

/** What an item is. Of what the activity calls a link, and whether a note is the reader's, its address tells. */
export function kindOfItem(item: StudyItem): string {
  const { tool, resource } = parseLink(linkFor(item) ?? '');
  if (tool === 'notebook') return 'notebook_note';
  return (item.kind === 'link' && resource.type) || item.kind;
}

export function labelForKind(kind: string): string {
  return KIND_LABELS.get(kind) ?? kind;
}

/** An item's `ref` is a passage, "John 3:16", or the thing's id: "G26", "corinth". */
export function isPassage(ref: string): boolean {
  return /\s\d/.test(ref);
}

/** The address that opens an item in its tool; none where nothing leads back. */
export function linkFor({ kind, ref, canonical, extra, source }: StudyItem): string | undefined {
  const own = safeLink(extra?.url);
  if (own) return own;
  // What others have shared to be read stayed with them.
  if (kind === 'shared_resource') return undefined;
  // Older versions filed a session's answers without their address.
  if (kind === 'ai_result' && ref) return answerLink(source?.replace(/^collab:/, '') ?? '', ref);
  if (canonical?.split('.').length === 3) {
    // The key names the first verse only.
    const [passage, another] = readPassages(ref ?? '');
    if (another) return readerLink(ref ?? '');
    return passage
      ? `/read/${readerHash(positionAt(passage))}`
      : addressOf('verse_note', { canonical }, 'journey');
  }

  const { sessionId, docId, strongs, noteId, planId } = extra ?? {};
  // What was filed from the activity without its address.
  if (kind === 'link' && noteId) return addressOf('note', { id: noteId }, 'journey');
  const ids: Record<string, unknown> = {
    chat: sessionId,
    reading_plan: planId,
    passage_guide: ref,
    sermon: docId,
    wordstudy: strongs,
    strongs,
  };
  const id = asText(ids[kind]);
  if (id) return addressOf(kind, { id, ref, strongs }, 'journey');
  // The reader could make nothing of an id.
  const byId = ref && kind !== 'verse' && !isPassage(ref) && linkOf({ type: kind, id: ref });
  return (
    byId || (ref && readPassages(ref).length > 0 && `/read/#ref=${encodeURIComponent(ref)}`) || undefined
  );
}
