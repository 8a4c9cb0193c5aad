/*
 * Turns whatever was stored or received into plans and collections with a full set of fields.
 * migratePayload leads each raw plan through planFrom, which builds the weeks first, as the
 * configured length and the status may depend on them. Unknown values fall back on defaults, and
 * entries that can't be used, such as a collection without a name, are dropped. The smaller
 * helpers also serve single changes to a plan, so stored and entered values follow the same rules.
 */
import { asText, clamp, cut } from '../../../lib/basics/values';
import { randomTail } from '../../../lib/store/record-id';
import { isRecord, listIn, recordIn } from '../../../lib/store/storage';
import { sessionsOf } from './progress';
import {
  AUDIENCES,
  COLORS,
  DAYS_PER_WEEK,
  DEPTHS,
  MAX_COLLECTION_NAME,
  MAX_TAG_LENGTH,
  MAX_TAGS,
  MAX_WEEKS,
  MINUTES_PER_DAY,
  type PlanCollection,
  type PlanConfig,
  type PlanSession,
  type PlanWeek,
  type SessionType,
  STATUSES,
  STYLES,
  type StudyPlan,
  type StudyPlansPayload,
  TOMBSTONE_MAX_AGE,
  type Tombstones,
  TYPES,
  UNFILED,
} from './records';
import { collapse, lowered, oneOf, sameText, toInt, toTs } from './values';

type Fields = Record<string, unknown>;

/**
 * "read" needs no names, as whatever isn't listed here becomes it.
 */
const TYPE_NAMES: Record<SessionType, string[]> = {
  read: [],
  explorer: ['explore', 'explorer', 'exploration'],
  note: ['note', 'notes', 'notebook', 'write', 'writing', 'journal'],
  builder: ['build', 'builder', 'project', 'application', 'apply'],
};

function normalizeType(value: unknown): SessionType {
  const name = lowered(value);
  return TYPES.find((type) => TYPE_NAMES[type].includes(name)) ?? 'read';
}

/**
 * Trimmed once more after the cut, which may end on a space.
 */
export const normalizeTag = (value: unknown) => cut(collapse(value), MAX_TAG_LENGTH).trim();
export const normalizeTitle = (value: unknown) => asText(value).trim() || 'Untitled plan';
export const normalizeCollectionId = (value: unknown) => (value === UNFILED ? null : asText(value) || null);
/**
 * A blank id counts as none, so that the caller makes one; any other is kept untrimmed, since ids
 * are compared exactly.
 */
const givenId = (value: unknown) => (asText(value).trim() ? asText(value) : undefined);
const firstTime = (...values: unknown[]) => values.map(toTs).find(Boolean);

export function normalizeTags(value: unknown): string[] {
  const tags = listIn(value).map(normalizeTag).filter(Boolean);
  // The first spelling of a tag stays, and the limit comes after the doubles are gone, so they
  // take up no room. In a merge the winner's tags stand first, so the loser's are the first to be
  // cut.
  return tags
    .filter((tag, index) => tags.findIndex((one) => sameText(one, tag)) === index)
    .slice(0, MAX_TAGS);
}

export function normalizeStartDate(value: unknown): string | null {
  return typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) ? value : null;
}

export function normalizeConfig(value: unknown, fallbackWeeks = 1): PlanConfig {
  const raw = recordIn(value);
  // No list means all types, and an empty one means only "read", which is put in front wherever it
  // is missing: "note" alone becomes "read", "note".
  const types = Array.isArray(raw.sessionTypes)
    ? [...new Set(raw.sessionTypes.map(normalizeType))]
    : [...TYPES];
  // A plan without weeks passes 0 as the fallback, which the clamp raises to 1.
  return {
    weeks: clamp(toInt(raw.weeks, fallbackWeeks), 1, MAX_WEEKS),
    daysPerWeek: oneOf(DAYS_PER_WEEK, toInt(raw.daysPerWeek, 0)) ?? 5,
    startDate: normalizeStartDate(raw.startDate),
    minutesPerDay: oneOf(MINUTES_PER_DAY, toInt(raw.minutesPerDay, 0)) ?? 30,
    audience: oneOf(AUDIENCES, lowered(raw.audience)) ?? 'general',
    depth: oneOf(DEPTHS, lowered(raw.depth)) ?? 'standard',
    style: oneOf(STYLES, lowered(raw.style)) ?? 'expository',
    sessionTypes: types.includes('read') ? types : ['read', ...types],
  };
}

function normalizeSession(raw: Fields, week: number, day: number, seen: Set<string>): PlanSession {
  const type = normalizeType(raw.type ?? raw.action);
  const wanted = givenId(raw.id) ?? `s_w${week}_d${day}_${type}`;
  let id = wanted;
  // A taken id gets a number: a second s_w1_d2_read becomes s_w1_d2_read_2, a third
  // s_w1_d2_read_3.
  for (let count = 2; seen.has(id); count++) id = `${wanted}_${count}`;
  seen.add(id);
  return {
    id,
    type,
    title: asText(raw.title),
    instruction: asText(raw.instruction),
    passage: asText(raw.passage),
    query: asText(raw.query),
    prompt: asText(raw.prompt),
    done: raw.done === true || raw.done === 1 || raw.done === 'true',
  };
}

/** The records of a list, each with the number that it states, or else its position. */
function numbered(list: unknown, member: 'week' | 'day'): [number, Fields][] {
  // An entry that isn't a record is skipped but still counts as a position, so an unnumbered one
  // after it at index 1 is number 2.
  return listIn(list).flatMap((raw, index): [number, Fields][] =>
    isRecord(raw) ? [[toInt(raw[member], 0) || index + 1, raw]] : [],
  );
}

export function normalizeWeeks(rawWeeks: unknown): PlanWeek[] {
  // Shared by all weeks, so that ids are unique in the whole plan. They are given out in the order
  // of the list, before the sorting; replaceWeek relies on that when it puts its new week last.
  const seen = new Set<string>();
  const weeks = numbered(rawWeeks, 'week').map(([week, raw]) => {
    const days = numbered(raw.days, 'day').map(([day, { theme, sessions }]) => ({
      day,
      theme: asText(theme),
      sessions: listIn(sessions)
        .filter(isRecord)
        .map((one) => normalizeSession(one, week, day, seen)),
    }));
    return { week, theme: asText(raw.theme), days: days.sort((a, b) => a.day - b.day) };
  });
  return weeks.sort((a, b) => a.week - b.week);
}

/** The weeks of a plan in the first stored form, which had one flat list of sessions, each with its day. */
function legacyWeeks(list: unknown): unknown[] {
  const sessions = listIn(list).filter(isRecord);
  const dayOf = (session: Fields) => toInt(session.day, 0) || 1;
  // Sessions of days 3, 1 and 3 give day 1 with one session and day 3 with two.
  const days = [...new Set(sessions.map(dayOf))]
    .sort((a, b) => a - b)
    .map((day) => ({ day, sessions: sessions.filter((one) => dayOf(one) === day) }));
  return days.length > 0 ? [{ week: 1, days }] : [];
}

export function planFrom(raw: Fields, index = 0): StudyPlan {
  const weeks = normalizeWeeks(listIn(raw.weeks).length > 0 ? raw.weeks : legacyWeeks(raw.sessions));
  const createdAt = firstTime(raw.createdAt, raw.created, raw.updatedAt, raw.updated, raw.ts) ?? Date.now();
  // An id made from the position comes out the same whenever the same list is read. Without a
  // known status, a single session is enough for "complete".
  return {
    id: givenId(raw.id) ?? `pln_legacy_${index}`,
    version: 2,
    title: normalizeTitle(raw.title),
    overview: asText(raw.overview),
    goal: asText(raw.goal),
    config: normalizeConfig(raw.config, weeks.length),
    weeks,
    status: oneOf(STATUSES, raw.status) ?? (weeks.flatMap(sessionsOf).length > 0 ? 'complete' : 'partial'),
    collectionId: normalizeCollectionId(raw.collectionId),
    tags: normalizeTags(raw.tags),
    pinned: raw.pinned === true,
    createdAt,
    updatedAt: firstTime(raw.updatedAt, raw.updated) ?? createdAt,
  };
}

/**
 * The parameters fit map, which passes the position that a missing id is made from.
 */
export function normalizePlan(raw: unknown, index = 0): StudyPlan | null {
  return isRecord(raw) ? planFrom(raw, index) : null;
}

function normalizeCollection(value: unknown, index: number): PlanCollection | null {
  const raw = recordIn(value);
  // One that two devices have given may be longer.
  const name = cut(collapse(raw.name), 3 * MAX_COLLECTION_NAME).trim();
  if (!name) return null;
  const createdAt = firstTime(raw.createdAt, raw.created) ?? Date.now();
  return {
    id: givenId(raw.id) ?? `col_legacy_${index}`,
    name,
    color: oneOf(COLORS, lowered(raw.color)) ?? 'burgundy',
    createdAt,
    updatedAt: firstTime(raw.updatedAt, raw.updated) ?? createdAt,
  };
}

function normalizeTombstones(value: unknown): Tombstones {
  const times = Object.entries(recordIn(value)).map(([id, time]) => [id, toTs(time)] as const);
  // Once dropped for its age, a tombstone no longer holds back an old copy that another device
  // still has.
  return Object.fromEntries(times.filter(([, time]) => time >= Date.now() - TOMBSTONE_MAX_AGE));
}

/** Makes a payload of anything stored or received. Unless `fresh` is cleared, no plan of it is being built. */
export function migratePayload(value: unknown, { fresh = true } = {}): StudyPlansPayload {
  const raw: Fields = Array.isArray(value) ? { plans: value } : recordIn(value);
  const plans = new Map<string, StudyPlan>();
  for (const [index, plan] of listIn(raw.plans).map(normalizePlan).entries()) {
    if (!plan) continue;
    // Both plans of one id stay: the first keeps it, and the later one gets random tails until its
    // id is free.
    while (plans.has(plan.id)) plan.id = `pln_legacy_${index}_${randomTail(6)}`;
    if (fresh && plan.status === 'generating') plan.status = 'partial';
    plans.set(plan.id, plan);
  }
  const collections = new Map<string, PlanCollection>();
  for (const one of listIn(raw.collections).map(normalizeCollection)) {
    // Of collections with one id, by contrast, only the last changed stays; at equal times it is
    // the later in the list.
    if (one && one.updatedAt >= (collections.get(one.id) ?? one).updatedAt) collections.set(one.id, one);
  }
  const deleted = recordIn(raw.deleted);
  return {
    version: 2,
    plans: [...plans.values()],
    collections: [...collections.values()],
    deleted: {
      plans: normalizeTombstones(deleted.plans),
      collections: normalizeTombstones(deleted.collections),
    },
  };
}
