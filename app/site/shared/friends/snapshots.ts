/*
 * Makes and checks the snapshots that go to friends, and reads those that arrive. On the way out
 * `buildResourceSnapshot` cuts a loosely formed resource down to known types, known meta keys and
 * bounded lengths, and `faultOf` judges the kind and size of any snapshot. On the way in
 * `resourceFromShare` takes no member's type for granted, so an odd value ends as empty text and
 * not as an error.
 */
import { firstText } from '../../lib/basics/values';
import { inWholePassages, inWholeWords, oneLine } from '../../lib/basics/wording';
import type { Resource } from '../../lib/links/resource';
import { isTooLargeToShare, MAX_REF_LENGTH } from './core/share-limit';
import type { ResourceSnapshot, ShareDocType } from './types';

export const RESOURCE_SCHEMA = 'qv_resource_v1';
const SHARE_DOC_TYPES: ShareDocType[] = ['notebook_note', 'builder_doc', 'explorer_research', 'qv_resource'];
const SHARE_RESOURCE_TYPES =
  'verse word wordstudy place event note doc topic study sermon msg plan item chat passage case'.split(' ');
/**
 * Keys have to be in lower case, as a type is lowercased and trimmed before it's looked up: `
 * BUILDER_DOC ` becomes `builder_doc` and then `doc`.
 */
const RESOURCE_TYPE_ALIASES = new Map([
  ['sermons', 'sermon'],
  ['builder', 'doc'],
  ['builder_doc', 'doc'],
  ['notebook_note', 'note'],
  ['research', 'doc'],
  ['explorer_research', 'doc'],
  ['apologetics', 'case'],
  ['apologetics_case', 'case'],
  ['cat', 'case'],
]);
/**
 * Only these keys travel with a resource, in both directions; a key that isn't listed is dropped
 * without a word.
 */
const RESOURCE_META_KEYS = 'occ lemma translit gloss def lang tool mode canonical source'.split(' ');

/** Whether a value is a plain object: no list, date or element. One that was made in another frame counts. */
export function isPlainObject(value: unknown): value is Record<string, unknown> {
  // An instance of a class counts as well, unless it sets a tag of its own.
  return Object.prototype.toString.call(value) === '[object Object]';
}

export function membersOf(value: unknown): Record<string, unknown> {
  // Lets members be read from any value: null, a list or a string gives an empty object, whose
  // members are undefined.
  return isPlainObject(value) ? value : {};
}

export function isDocType(value: unknown): value is ShareDocType {
  return SHARE_DOC_TYPES.includes(value as ShareDocType);
}

/** Why a snapshot can't be sent; nothing where it can. */
export function faultOf(snapshot: unknown): 'invalid_snapshot' | 'snapshot_too_large' | undefined {
  // The kind comes first, so the size is measured for plain objects only.
  if (!isPlainObject(snapshot)) return 'invalid_snapshot';
  return isTooLargeToShare(snapshot) ? 'snapshot_too_large' : undefined;
}

export function buildResourceSnapshot(resource: unknown, link?: unknown): ResourceSnapshot | null {
  const given = membersOf(resource);
  const named = firstText(given.type).toLowerCase().trim();
  const type = RESOURCE_TYPE_ALIASES.get(named) ?? named;
  const id = firstText(given.id).slice(0, 200);
  const ref = inWholePassages(firstText(given.ref), MAX_REF_LENGTH);
  const text = inWholeWords(firstText(given.text, given.body), 8000);
  const url = firstText(link, given.url).slice(0, 2000);
  // Besides a known type it takes an id, a reference, a text or a link; a title alone points to
  // nothing and gives null.
  if (!SHARE_RESOURCE_TYPES.includes(type) || !firstText(id, ref, text, url)) return null;

  const name = firstText(given.title, given.label, given.name, ref, text, id);
  // A name of nothing but spaces is empty once it's put on one line, and the general title steps
  // in.
  const title = inWholeWords(oneLine(name), 160) || 'Shared item';
  const meta = cleanMeta(given.meta);
  // Taken from the cleaned meta, so a source that was an object has dropped out already and the
  // default applies.
  const source = firstText(meta.source, 'Quorvel').slice(0, 80);
  return { schema: RESOURCE_SCHEMA, type, id, ref, title, text, url, source, meta };
}

/** The resource that a received snapshot stands for. */
export function resourceFromShare(snapshot: unknown): Resource {
  const { type, id, ref, text, source, meta } = membersOf(snapshot);
  // The snapshot's `source` goes into the meta first, so one in its own `meta` takes precedence.
  return {
    type: plainText(type),
    id: plainText(id),
    ref: plainText(ref),
    text: plainText(text),
    meta: { source: plainText(source), ...cleanMeta(meta) },
  };
}

function cleanMeta(meta: unknown): Record<string, string> {
  const given = membersOf(meta);
  // `typeof null` is `'object'` too, so null goes out together with objects and lists. What is
  // left can be turned into text: `occ: 3` becomes `'3'`.
  const kept = RESOURCE_META_KEYS.filter((key) => given[key] !== undefined && typeof given[key] !== 'object');
  return Object.fromEntries(kept.map((key) => [key, String(given[key]).slice(0, 200)]));
}

/** A received value as text; none for an object, which may be such that it can't be turned into one. */
export function plainText(value: unknown): string {
  return typeof value === 'object' ? '' : firstText(value);
}
