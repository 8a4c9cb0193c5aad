import { dateWriter } from '../../lib/basics/dates';
import { onceEach } from '../../lib/basics/once-each';
import { asSearched } from '../../lib/basics/searched';
import { dotted } from '../../lib/basics/wording';
import { type MeaningOf, searchWithPassages } from '../../lib/bible/passage-search';
import { asWritten } from '../../lib/page/translate';
import { hasTag, headingsOf, isInCollection, sortPlans } from '../core/plans/lists';
import {
  computeProgress,
  isAllDone,
  isCompleted,
  sessionsOf,
  settledStatus,
  tally,
} from '../core/plans/progress';
import {
  type PlanCollection,
  type PlanConfig,
  type PlanSession,
  type PlanWeek,
  type SessionType,
  type StudyPlan,
  TYPES,
  UNFILED,
} from '../core/plans/records';
import { lowered, numbersFrom, oneOf } from '../core/plans/values';

export const SESSION_TYPES = {
  read: { label: 'Read', icon: '⌂' },
  explorer: { label: 'Explore', icon: '✧' },
  note: { label: 'Notebook', icon: '✎' },
  builder: { label: 'Builder', icon: '⊞' },
};

export const STATUS_LABELS = {
  completed: 'Completed',
  generating: 'Building',
  partial: 'Needs retry',
  progress: 'In progress',
  new: 'Not started',
};

export const STYLE_LABELS = {
  devotional: 'Devotional',
  expository: 'Expository',
  topical: 'Topical',
  doctrinal: 'Doctrinal',
  character: 'Character',
};

export interface LibraryFilter {
  /** "all", "unfiled", or "c:" and a collection's id. */
  collectionId: string;
  tag: string;
  query: string;
  status: string;
  sort: string;
}

const LOOSELY: Intl.CollatorOptions = { sensitivity: 'base' };
const writeDay = dateWriter({ weekday: 'short', month: 'short', day: 'numeric' });

export const weekStats = (week: PlanWeek) => tally(sessionsOf(week));

/** The plan's weeks, with an empty one for each that it should have and hasn't. */
export function workspaceWeeks({ weeks, config }: StudyPlan): PlanWeek[] {
  const absent = numbersFrom(1, config.weeks).filter((number) => !weeks.some(({ week }) => week === number));
  return [...weeks, ...absent.map((week) => ({ week, theme: '', days: [] }))].sort((a, b) => a.week - b.week);
}

/** The first week with something left to do; 0 when there is none. */
export function currentWeekNumber(weeks: PlanWeek[]): number {
  return weeks.find((week) => !isAllDone(weekStats(week)))?.week ?? 0;
}

export function planStatus(plan: StudyPlan): keyof typeof STATUS_LABELS {
  if (isCompleted(plan)) return 'completed';
  if (plan.status === 'generating') return 'generating';
  if (settledStatus(plan) === 'partial') return 'partial';
  return computeProgress(plan).done > 0 ? 'progress' : 'new';
}

/** The date of a plan's day. A daily plan begins on its start date, any other on the Monday on or after it. */
export function dayDate({ startDate, daysPerWeek }: PlanConfig, week: number, day: number): Date | undefined {
  if (!startDate) return undefined;
  const [year = 0, month = 1, first = 1] = startDate.split('-').map(Number);
  const index = Math.max(day - 1, 0);
  const toMonday = daysPerWeek === 7 ? 0 : (8 - new Date(year, month - 1, first).getDay()) % 7;
  const offset = daysPerWeek === 3 && index < 3 ? index * 2 : index;
  return new Date(year, month - 1, first + toMonday + (week - 1) * 7 + offset);
}

export function dayDateLabel(plan: StudyPlan, week: number, day: number): string {
  const time = dayDate(plan.config, week, day)?.getTime() ?? Number.NaN;
  return Number.isNaN(time) ? '' : writeDay(time);
}

export function normalizeSessionType(value: unknown): SessionType {
  const name = lowered(value);
  return name === 'explore' ? 'explorer' : name === 'notebook' ? 'note' : (oneOf(TYPES, name) ?? 'read');
}

/** Where a session is read or explored. What is written for one has its own note or document. */
export function sessionOpenHref({ type, passage, query, title }: PlanSession): string | undefined {
  if (type === 'note' || type === 'builder') return undefined;
  // Half an emoji can't be written into an address.
  const encoded = (text: string) => encodeURIComponent(text.replace(/\p{Surrogate}/gu, ''));
  return type === 'explorer'
    ? `/explorer/?q=${encoded(passage || query || title)}`
    : `/read/#ref=${encoded(passage || title)}`;
}

export function sessionDetail({ instruction, prompt, query, passage }: PlanSession): string {
  return dotted(instruction || prompt || query, passage);
}

/** The plans that a query finds by what they and their sessions say. */
export function plansFound(plans: StudyPlan[], query: string, meaningOf?: MeaningOf): StudyPlan[] {
  const wanted = query.trim();
  return wanted ? searchWithPassages(plans, wanted, wordsOf, passagesOf, meaningOf) : plans;
}

const allSessions = ({ weeks }: StudyPlan) => weeks.flatMap(sessionsOf);
const passagesOf = (plan: StudyPlan) => allSessions(plan).map(({ passage }) => passage);
const wordsOf = onceEach((plan: StudyPlan) => {
  const details = allSessions(plan).flatMap((one) => [one.instruction, one.passage, one.query, one.prompt]);
  return asSearched([...headingsOf(plan), ...details].join('\n'));
});

function hasStatus(plan: StudyPlan, status: string): boolean {
  if (status === 'progress') return ['progress', 'partial', 'generating'].includes(planStatus(plan));
  if (status === 'completed') return isCompleted(plan);
  return status !== 'starred' || plan.pinned;
}

export function visiblePlans(
  plans: StudyPlan[],
  { collectionId, tag, query, status, sort }: LibraryFilter,
  meaningOf?: MeaningOf,
): StudyPlan[] {
  const passing = plans.filter(
    (plan) =>
      isInCollection(plan, collectionId.replace(/^c:/, '')) &&
      (!tag || hasTag(plan, tag)) &&
      hasStatus(plan, status),
  );
  return sortPlans(plansFound(passing, query, meaningOf), sort, LOOSELY);
}

export function allPlanTags(plans: StudyPlan[]): string[] {
  return [...new Set(plans.flatMap(({ tags }) => tags))].sort((a, b) =>
    a.localeCompare(b, undefined, LOOSELY),
  );
}

export function collectionOf(plan: StudyPlan, collections: PlanCollection[]): PlanCollection | undefined {
  return collections.find(({ id }) => id === plan.collectionId);
}

/** The collection that the library is narrowed to. */
export function activeCollection({ collectionId }: LibraryFilter, collections: PlanCollection[]) {
  return collections.find(({ id }) => collectionId === `c:${id}`);
}

/** What the library can be narrowed to, each with the number of its plans. */
export function collectionChoices(plans: StudyPlan[], collections: PlanCollection[]) {
  const count = (id: string | null) => plans.filter(({ collectionId }) => collectionId === id).length;
  return [
    ['all', `All plans (${plans.length})`] as const,
    [UNFILED, `Unfiled (${count(null)})`] as const,
    ...collections.map(({ id, name }) => [`c:${id}`, asWritten(`${name} (${count(id)})`)] as const),
  ];
}

/** The filter without a collection or a tag that is gone, which must narrow the library no longer. */
export function standingFilter(filter: LibraryFilter, plans: StudyPlan[], collections: PlanCollection[]) {
  const { collectionId, tag } = filter;
  return {
    collectionId: collectionId === UNFILED || activeCollection(filter, collections) ? collectionId : 'all',
    tag: allPlanTags(plans).includes(tag) ? tag : '',
  };
}
