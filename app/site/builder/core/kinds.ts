/*
 * Holds the ids of section kinds, audiences and statuses with the labels that users read, and the
 * sections that a new document starts with. Ids that have no label fare differently: a kind is
 * shown as its id, an audience reads as "Personal", and a status is replaced by `draft`.
 */
import type { DocSection, DocStatus } from './types';

export const BX_KIND_LABEL: Record<string, string> = {
  intro: 'Intro',
  point: 'Point',
  application: 'Application',
  illustration: 'Illustration',
  conclusion: 'Conclusion',
  prayer: 'Prayer',
  text: 'Text',
  icebreaker: 'Icebreaker',
  teaching: 'Teaching',
  scripture: 'Scripture',
  observation: 'Observation',
  interpretation: 'Interpretation',
  discussion: 'Discussion',
  memory: 'Memory',
  crossref: 'Cross-Refs',
  leader: 'Leader',
};

/** A kind as users read it. A section may be of any kind: one that has no label goes by its id. */
export function kindLabel(kind: string): string {
  // `hasOwn` keeps a kind such as "constructor" from finding what every object inherits.
  return (Object.hasOwn(BX_KIND_LABEL, kind) && BX_KIND_LABEL[kind]) || kind;
}

/**
 * This list and the next share `application`, `prayer` and `conclusion`. Neither limits what a
 * section may hold: `normSection` keeps any kind that isn't empty.
 */
export const BX_KIND_LIST_SERMON = [
  'intro',
  'point',
  'application',
  'illustration',
  'prayer',
  'conclusion',
  'text',
];

export const BX_KIND_LIST_STUDY = [
  'scripture',
  'observation',
  'interpretation',
  'application',
  'prayer',
  'crossref',
  'memory',
  'teaching',
  'discussion',
  'icebreaker',
  'leader',
  'conclusion',
];

/**
 * Any type but `study`, a missing one included, gets the six sections of a sermon. The objects are
 * made anew on each call, which matters because `normDoc` fills in sections in place.
 */
export function BX_DEFAULT_SECTIONS(type?: string): Pick<DocSection, 'kind' | 'title'>[] {
  if (type === 'study') {
    return ['scripture', 'observation', 'application', 'prayer'].map((kind) => ({
      kind,
      title: kindLabel(kind),
    }));
  }
  return [
    { kind: 'intro', title: 'Introduction' },
    { kind: 'point', title: 'Point I' },
    { kind: 'point', title: 'Point II' },
    { kind: 'point', title: 'Point III' },
    { kind: 'application', title: 'Application' },
    { kind: 'conclusion', title: 'Conclusion' },
  ];
}

/** The parts of a devotional, in the order in which it is written and read. */
export const DEVOTIONAL_PARTS = {
  openingThought: 'Opening Thought',
  keyVerse: 'Key Verse',
  deeperLook: 'Deeper Look',
  personalChallenge: 'Personal Challenge',
  prayer: 'Prayer',
};

export const BX_AUDIENCE_OPTIONS = [
  { id: 'personal', label: 'Personal' },
  { id: 'women', label: 'Women' },
  { id: 'men', label: 'Men' },
  { id: 'youth', label: 'Youth' },
  { id: 'group', label: 'Group / Small Group' },
];

/**
 * An unknown id such as "elders" is only shown as "Personal"; `normDoc` leaves it in the document.
 */
export function BX_AUDIENCE_LABEL(audience?: string): string {
  return BX_AUDIENCE_OPTIONS.find(({ id }) => id === audience)?.label ?? 'Personal';
}

export const STATUS_LABELS: Record<DocStatus, string> = {
  draft: 'Draft',
  review: 'In Review',
  published: 'Published',
  archived: 'Archived',
};

/**
 * The keys of `STATUS_LABELS` are the valid statuses, so one that is added there is accepted here
 * as well. Case counts: "Published" becomes `draft`.
 */
export function asStatus(found: unknown): DocStatus {
  return typeof found === 'string' && Object.hasOwn(STATUS_LABELS, found) ? (found as DocStatus) : 'draft';
}
