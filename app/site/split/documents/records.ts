import { asText, asTime, cut } from '../../lib/basics/values';
import { randomTail } from '../../lib/store/record-id';
import { isRecord, listIn } from '../../lib/store/storage';
import type { CostudyDoc, CostudyDocSnapshot, DocRef } from './types';

export const UNTITLED = 'Untitled note';
const MAX_TITLE_LENGTH = 300;
/** Of whose a document is: a user's id, and their name. */
const MAX_OWNER_LENGTH = 254;

export function newDocId(): string {
  return `csd_${Date.now().toString(36)}${randomTail(5)}`;
}

/** Reads a document that a peer has announced, a friend has sent, or storage has kept. */
export function docFrom(found: Record<string, unknown>): CostudyDoc {
  const createdAt = asTime(found.createdAt) || Date.now();
  return {
    id: asText(found.id),
    title: titleFrom(found.title) || UNTITLED,
    body: bodyFrom(found.body),
    refs: refsFrom(found.refs),
    tags: Array.isArray(found.tags) ? found.tags.map(asText).filter(Boolean) : [],
    createdAt,
    updatedAt: asTime(found.updatedAt) || createdAt,
    ownerId: cut(asText(found.ownerId), MAX_OWNER_LENGTH),
    ownerName: cut(asText(found.ownerName), MAX_OWNER_LENGTH),
  };
}

export function titleFrom(found: unknown): string {
  return cut(asText(found), MAX_TITLE_LENGTH);
}

/** Reads a document's text, with the line ends of a text field: any other would be rewritten by the first key. */
export function bodyFrom(found: unknown): string {
  return typeof found === 'string' ? found.replace(/\r\n?/g, '\n') : '';
}

export function refsFrom(found: unknown): DocRef[] {
  const isPlain = (value: unknown) => typeof value === 'string' || Number.isFinite(value);
  return listIn(found).flatMap<DocRef>((entry: unknown) => {
    if (!isRecord(entry)) return typeof entry === 'string' ? entry : [];
    return Object.fromEntries(Object.entries(entry).filter(([, value]) => isPlain(value))) as DocRef;
  });
}

/**
 * Joins two lists of references. Nobody can take one away, so one that a list lacks has only not reached its writer.
 */
export function joinRefs(list: DocRef[], more: DocRef[]): DocRef[] {
  // Strangers may have brought thousands.
  const known = new Set(list.map(nameOfRef));
  return [...list, ...more.filter((ref) => !known.has(nameOfRef(ref)))];
}

/** The same for all that say the same, in whatever order their members stand. */
const nameOfRef = (ref: DocRef) => JSON.stringify(typeof ref === 'string' ? ref : Object.entries(ref).sort());

export function snapshotOf({
  id,
  title,
  body,
  refs,
  tags,
  createdAt,
  updatedAt,
}: CostudyDoc): CostudyDocSnapshot {
  return structuredClone({ id, title, body, refs, tags, createdAt, updatedAt, type: 'notebook_note' });
}
