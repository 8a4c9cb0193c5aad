import { broughtToRead } from '../../collab/core/kinds';
import { hash32 } from '../../lib/basics/hash';
import { asText, asTime, textAfter } from '../../lib/basics/values';
import { linkOf, parseLink } from '../../lib/links/resource';
import { changeTime } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { lastingIn, lastingList } from '../../lib/store/parts';
import { idIn, recordId } from '../../lib/store/record-id';
import { parseList } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';
import { UNTITLED_STUDY } from './untitled';

/** A folder that the user fills from any tool. */
export interface Study {
  id: string;
  title: string;
  description: string;
  color: string;
  tags: string[];
  /** Newest first. */
  items: StudyItem[];
  created: number;
  /** The last change of the study or of any of its items. */
  updated: number;
}

/** Points back to a thing in its own tool; the study holds no copy of it. */
export interface StudyItem {
  id: string;
  /** The caller's word for what it is: "verse", "chat", "place" … */
  kind: string;
  /** "John 3:16", or the thing's id. */
  ref: string | null;
  /** "JHN.3.16" */
  canonical: string | null;
  label: string | null;
  source: string | null;
  note: string;
  /** The caller's own. A `url` in it is where the item opens. */
  extra: Record<string, unknown> | null;
  /** When it was last added. */
  ts: number;
}

export interface StudiesState {
  studies: Study[];
}

export type StudyFields = Partial<Pick<Study, 'title' | 'description' | 'color' | 'tags'>>;
export type ItemDraft = Pick<StudyItem, 'kind'> & Partial<Omit<StudyItem, 'id' | 'ts'>>;

export const MAX_STUDY_TITLE = 200;
export const MAX_DESCRIPTION = 2000;
const USUAL_COLOR = 'burgundy';

const idOf = ({ id }: { id: string }) => id;

/** The name under which an item's removal is marked. */
export const itemMark = (study: Study, item: StudyItem) => `${study.id}/${item.id}`;

export const studiesStore: StoreParts<StudiesState> = {
  key: 'qv_journey_studies_v1',
  tool: 'study_journeys',
  empty: { studies: [] },
  parse: (found) => ({ studies: parseList(isRecord(found) && found.studies, asStudy) }),
  merge: mergeStudies,
  sharedIn: [broughtToRead('journey')],
  joinRest: joinTextsOf({ texts: ['description', 'note'], titles: ['title'] }),
  lasting: lastingIn(
    'studies',
    lastingList(
      ({ id }) => id,
      ({ updated }) => updated,
    ),
  ),
  records: ({ studies }, sieve) => ({
    studies: sieve.list(studies, idOf, 'updated').map((study) => ({
      ...study,
      items: sieve.list(study.items, (item) => itemMark(study, item), 'ts'),
    })),
  }),
};

/** Merges two devices' studies: each in its later version, with the items of both. */
export function mergeStudies(one: StudiesState, other: StudiesState): StudiesState {
  const both = [...one.studies, ...other.studies];
  const itemsOf = (id: string) => both.flatMap((study) => (study.id === id ? study.items : []));
  // The studies without their items, which must not decide between two versions of the same age.
  const covers = both.map((study): Study => ({ ...study, items: [] }));
  const studies = mergeLists<Study>(covers, [], { id: idOf, time: 'updated' }).map((study) => ({
    ...study,
    items: mergeLists<StudyItem>(itemsOf(study.id), [], { id: idOf, time: 'ts' }),
  }));
  return { studies };
}

function asStudy(found: Record<string, unknown>): Study {
  return {
    ...found,
    id: idIn(found),
    // Older records have a name.
    title: asText(found.title ?? found.name),
    description: asText(found.description),
    color: asText(found.color ?? USUAL_COLOR),
    tags: Array.isArray(found.tags) ? found.tags.map(asText) : [],
    items: parseList(found.items, (item) => asItem({ ...item, id: idIn(item) })),
    created: asTime(found.created),
    updated: asTime(found.updated),
  };
}

function asItem({
  id,
  kind,
  ref,
  canonical,
  label,
  source,
  note,
  extra,
  ts,
}: Record<string, unknown>): StudyItem {
  return {
    id: asText(id),
    kind: asText(kind) || 'link',
    ref: asText(ref) || null,
    canonical: asText(canonical) || null,
    label: asText(label) || null,
    // An older Quorvel gave the reader a name that nobody knows.
    source: asText(source).replace(/^VED Ivizid$/, 'Study Bible') || null,
    note: asText(note),
    extra: isRecord(extra) ? extra : null,
    ts: asTime(ts),
  };
}

/** What a study says and holds, beside its title. */
export const wordsIn = ({ description, items }: Study): string =>
  [description, ...items.flatMap(({ label, ref, note }) => [label, ref, note].filter(Boolean))].join('\n');

/** The studies as they are listed: the most recently changed first. */
export function inOrder(studies: Study[]): Study[] {
  return studies.toSorted((a, b) => b.updated - a.updated);
}

export function newStudy({ title, color, ...fields }: StudyFields, now = Date.now()): Study {
  const blank = { id: recordId('sty'), title: '', description: '', color: '', tags: [], items: [] };
  const study = { ...blank, created: now, updated: 0 };
  return withFields(study, { ...fields, title: title || UNTITLED_STUDY, color: color || USUAL_COLOR }, now);
}

/** The study with these fields. What isn't given stays. */
export function withFields(
  study: Study,
  { title, description, color, tags }: StudyFields,
  now = Date.now(),
): Study {
  return {
    ...study,
    title: textAfter(title, study.title, MAX_STUDY_TITLE).trim(),
    description: textAfter(description, study.description, MAX_DESCRIPTION),
    color: asText(color ?? study.color),
    tags: Array.isArray(tags) ? tags.map(asText) : study.tags,
    updated: changeTime(study.updated, now),
  };
}

/** Several pieces of one guide, or of one answer, lead to the whole of it. */
const HAVE_PIECES = ['passage', 'chat'];

/**
 * What an item is, whichever tool has filed it, and whatever that calls it. Two notes may have one title, and a place has one
 * name, however often a journey comes there: their addresses tell them apart.
 */
function identityOf({ kind, ref, canonical, label, extra }: StudyItem): string {
  const url = asText(extra?.url);
  const { resource } = parseLink(url);
  // Two members of a session may have shared their answers to one question.
  if (kind === 'ai_result' && url) return url;
  // A part of a topic has a name of its own, "GRACE · Key verses", and the topic's address.
  if (resource.type === 'topic') return `${linkOf(resource)}|${label}`;
  if (resource.id && !HAVE_PIECES.includes(resource.type)) return linkOf(resource);
  // Older versions called a verse from the tray by that name, and some gave it its words as a label.
  if (ref && (kind === 'verse' || kind === 'tray')) return `verse|${ref}`;
  // Only some tools give a passage's key along with it.
  return [kind, ref || canonical || extra?.url, label].join('|');
}

/** The study with an item that it had before, in the place that it had there. */
export function withItemBack(
  study: Study,
  { items: former }: Study,
  item: StudyItem,
  now = Date.now(),
): Study {
  const later = former.slice(former.findIndex(({ id }) => id === item.id) + 1).map(idOf);
  const others = study.items.filter(({ id }) => id !== item.id);
  const next = others.findIndex(({ id }) => later.includes(id));
  return { ...withFields(study, {}, now), items: others.toSpliced(next < 0 ? others.length : next, 0, item) };
}

/** The study with the item first; one that it has already only gets a new time. */
export function withItem(study: Study, draft: ItemDraft, now = Date.now()) {
  // The item as it will be stored, and out of the caller's reach.
  const copy = asItem(JSON.parse(JSON.stringify(draft)));
  const identity = identityOf(copy);
  // Two devices may add it before they meet: by this id, it is one.
  const fresh = { ...copy, id: `itm_${hash32(identity)}` };
  const find = (wanted: string) => study.items.find((item) => identityOf(item) === wanted);
  // Older versions didn't say which visit to a place was meant. It is the one that is added next.
  const known =
    find(identity) ??
    find(identity.replace(/&visit=.*/, '')) ??
    study.items.find(({ id }) => id === fresh.id);
  const url = fresh.extra?.url;
  const item = {
    ...(known ?? fresh),
    ...(known && url ? { extra: { ...known.extra, url } } : {}),
    // Items that come in one go keep their order when a merge sorts them by time.
    ts: changeTime((known ?? study.items[0])?.ts, now),
  };
  const items = known ? study.items.map((other) => (other === known ? item : other)) : [item, ...study.items];
  return { study: { ...withFields(study, {}, now), items }, item };
}
