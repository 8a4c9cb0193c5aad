import { byName } from '../../../lib/basics/by-name';
import { onceEach } from '../../../lib/basics/once-each';
import { asText } from '../../../lib/basics/values';
import { changeTime } from '../../../lib/store/latest';
import { allOf, namesakesIn, shownOf } from '../../../lib/store/namesakes';
import { recordId } from '../../../lib/store/record-id';
import { isRecord, listIn, recordIn } from '../../../lib/store/storage';
import { hasTag, newestFirst } from './lists';
import {
  normalizeCollectionId,
  normalizeConfig,
  normalizeTag,
  normalizeTags,
  normalizeTitle,
  normalizeWeeks,
  planFrom,
} from './normalize';
import { sessionsOf, settledStatus } from './progress';
import {
  COLORS,
  MAX_COLLECTION_NAME,
  MAX_TAGS,
  type PlanCollection,
  STATUSES,
  type StudyPlan,
  type StudyPlansPayload,
  UNFILED,
} from './records';
import { tagMark } from './store';
import { ticksOf } from './ticks';
import { collapse, lowered, oneOf, sameText, toInt } from './values';

/** Where the payload is kept. What `read` gives is never changed in place. */
export interface Shelf {
  read(): StudyPlansPayload;
  save(payload: StudyPlansPayload, removed?: string[]): void;
}

export type PlanPatch = Partial<
  Record<'title' | 'overview' | 'collectionId' | 'tags' | 'pinned' | 'config' | 'status', unknown>
>;
type Refusal = { ok: false; error: string };
export type CollectionResult = { ok: true; collection: PlanCollection } | Refusal;

const shownIds = onceEach(({ collections }: StudyPlansPayload) =>
  namesakesIn(collections, ({ createdAt }) => createdAt),
);

const refusal = (error: string): Refusal => ({ ok: false, error });

/** The names of a plan's tags and ticks. A merge would bring them back, unless they are marked as taken away. */
const marksOf = (plan: StudyPlan) => [...plan.tags.map((tag) => tagMark(plan.id, tag)), ...ticksOf(plan)];

/** Everything that is done with plans. What they hand out are copies, and null where nothing could be done. */
export function planOperations({ read, save }: Shelf) {
  /** The plans that this page is building. To every other page they are "partial". */
  const sessionGenerating = new Set<string>();

  function copyOf(plan: StudyPlan): StudyPlan {
    const isBuilding = plan.status !== 'complete' && sessionGenerating.has(plan.id);
    return {
      ...structuredClone(plan),
      status: isBuilding ? 'generating' : plan.status,
      // Another device may have deleted the collection while the plan was moved there.
      collectionId: shownIds(read()).get(plan.collectionId ?? '') ?? null,
    };
  }

  function get(id: string): StudyPlan | null {
    const plan = read().plans.find((one) => one.id === String(id));
    return plan ? copyOf(plan) : null;
  }

  /**
   * Stores what a build has come to: `edit` changes a copy in place, or answers false to leave all as it is. The plan keeps its time,
   * or what no user has changed would come back where another device has deleted it.
   */
  function build(id: string, edit: (plan: StudyPlan) => unknown): StudyPlan | null {
    const plan = get(id);
    if (!plan) return null;
    const [before, { collectionId }] = [marksOf(plan), plan];
    if (edit(plan) === false) return null;
    const after = new Set(marksOf(plan));
    if (plan.status === 'generating') sessionGenerating.add(plan.id);
    else sessionGenerating.delete(plan.id);
    const { plans, collections } = read();
    const isMoved = plan.collectionId !== collectionId;
    const isFilled = ({ id }: PlanCollection) => isMoved && id === plan.collectionId;
    save(
      {
        ...read(),
        plans: plans.map((one) => {
          if (one.id !== plan.id) return one;
          return isMoved ? plan : { ...plan, collectionId: one.collectionId };
        }),
        // Another device may delete a collection without knowing what it holds by now: a later one stays.
        collections: collections.map((one) =>
          isFilled(one) ? { ...one, updatedAt: changeTime(one.updatedAt) } : one,
        ),
      },
      before.filter((mark) => !after.has(mark)),
    );
    return get(id);
  }

  /** Stores what the user changes. */
  function change(id: string, edit: (plan: StudyPlan) => unknown): StudyPlan | null {
    return build(id, (plan) => {
      plan.updatedAt = changeTime(plan.updatedAt);
      return edit(plan);
    });
  }

  function settle(plan: StudyPlan, { preserveGenerating = false } = {}): void {
    const status = settledStatus(plan);
    if (!preserveGenerating || plan.status !== 'generating' || status === 'complete') plan.status = status;
  }

  function createFromOutline(outline: unknown, config: unknown): StudyPlan {
    const { title, overview, goal, weeks } = recordIn(outline);
    const now = Date.now();
    const plan = planFrom({
      id: recordId('pln'),
      title,
      overview,
      goal: goal || recordIn(config).goal,
      config,
      weeks: listIn(weeks)
        .map(recordIn)
        .map(({ week, theme }) => ({ week, theme })),
      status: 'generating',
      createdAt: now,
    });
    sessionGenerating.add(plan.id);
    save({ ...read(), plans: [...read().plans, plan] });
    return copyOf(plan);
  }

  function replaceWeek(id: string, raw: unknown): StudyPlan | null {
    if (!isRecord(raw)) return null;
    const number = toInt(raw.week, 0) || 1;
    return build(id, (plan) => {
      const others = plan.weeks.filter(({ week }) => week !== number);
      const earlier = plan.weeks.filter(({ week }) => week === number).flatMap(sessionsOf);
      // The new week is the last in the list, so that no session of another one loses its id to it.
      plan.weeks = normalizeWeeks([...others, { ...raw, week: number }]);
      for (const session of plan.weeks.filter(({ week }) => week === number).flatMap(sessionsOf)) {
        session.done = earlier.find((one) => one.id === session.id)?.done ?? session.done;
      }
      settle(plan, { preserveGenerating: true });
    });
  }

  function update(id: string, patch: PlanPatch): StudyPlan | null {
    if (!isRecord(patch)) return null;
    const store = Object.keys(patch).every((name) => name === 'status') ? build : change;
    return store(id, (plan) => {
      if ('title' in patch) plan.title = normalizeTitle(patch.title);
      if ('overview' in patch) plan.overview = asText(patch.overview);
      if ('collectionId' in patch) plan.collectionId = normalizeCollectionId(patch.collectionId);
      if ('tags' in patch) plan.tags = normalizeTags(patch.tags);
      if ('pinned' in patch) plan.pinned = patch.pinned === true;
      if ('config' in patch) plan.config = normalizeConfig(patch.config, plan.config.weeks);
      const status = oneOf(STATUSES, patch.status);
      if (status) plan.status = status;
      else settle(plan, { preserveGenerating: true });
    });
  }

  function remove(id: string): boolean {
    const plan = get(id);
    if (!plan) return false;
    const { plans, deleted } = read();
    sessionGenerating.delete(plan.id);
    save(
      {
        ...read(),
        plans: plans.filter((one) => one.id !== plan.id),
        deleted: { ...deleted, plans: { ...deleted.plans, [plan.id]: plan.updatedAt } },
      },
      [plan.id],
    );
    return true;
  }

  return {
    /** The last changed first. */
    list: () => read().plans.map(copyOf).sort(newestFirst),
    get,
    /** Files a plan whose weeks are still to be built. */
    createFromOutline,
    /** Puts a week in the place of the one with its number. Ticks stay with the sessions of the same id. */
    replaceWeek,
    update,
    remove,
    /** Flips the tick, unless told what it is to be. */
    toggleSession: (id: string, sessionId: string, done?: boolean) =>
      change(id, (plan) => {
        const session = plan.weeks.flatMap(sessionsOf).find((one) => one.id === String(sessionId));
        if (!session) return false;
        session.done = done === undefined ? !session.done : Boolean(done);
        return settle(plan);
      }),
    setAllSessions: (id: string, done: boolean) =>
      change(id, (plan) => {
        for (const session of plan.weeks.flatMap(sessionsOf)) session.done = Boolean(done);
        settle(plan);
      }),
    moveToCollection(id: string, collectionId?: string | null) {
      const target = !collectionId || sameText(collectionId, UNFILED) ? null : collectionId;
      if (target && !read().collections.some((one) => one.id === target)) return null;
      return change(id, (plan) => Object.assign(plan, { collectionId: target }));
    },
    addTag(id: string, text: string) {
      const [plan, tag] = [get(id), normalizeTag(text)];
      if (!plan || !tag) return null;
      if (hasTag(plan, tag)) return plan;
      return plan.tags.length < MAX_TAGS ? change(id, ({ tags }) => tags.push(tag)) : null;
    },
    removeTag(id: string, text: string) {
      const [plan, tag] = [get(id), collapse(text)];
      if (!plan || !hasTag(plan, tag)) return plan;
      return change(id, (own) => Object.assign(own, { tags: own.tags.filter((one) => !sameText(one, tag)) }));
    },
    togglePinned: (id: string) => change(id, (plan) => Object.assign(plan, { pinned: !plan.pinned })),
  };
}

/** Everything that is done with collections. The refusals are written to be shown. */
export function collectionOperations({ read, save }: Shelf) {
  const find = (id: string) => read().collections.find((one) => one.id === String(id));
  const allNamed = (id: string) => allOf(shownIds(read()), id);
  const allBut = (ids: string[]) => read().collections.filter(({ id }) => !ids.includes(id));

  function refusalOf(name: string, ownIds: string[] = []): Refusal | undefined {
    if (!name) return refusal('Collection name is required');
    if (name.length > MAX_COLLECTION_NAME) return refusal('Collection name must be 60 characters or fewer');
    const isTaken = allBut(ownIds).some((one) => sameText(one.name, name));
    return isTaken ? refusal('A collection with that name already exists') : undefined;
  }

  return {
    /** Sorted by name. */
    collections: () =>
      structuredClone(shownOf(read().collections, shownIds(read()))).sort((a, b) => byName(a.name, b.name)),
    createCollection(text: string, colorName?: string): CollectionResult {
      const [name, color, now] = [
        collapse(text),
        oneOf(COLORS, lowered(colorName || 'burgundy')),
        Date.now(),
      ];
      const refused = refusalOf(name);
      if (refused || !color) return refused ?? refusal('Unknown collection color');
      const collection = { id: recordId('col'), name, color, createdAt: now, updatedAt: now };
      save({ ...read(), collections: [...read().collections, collection] });
      return { ok: true, collection: { ...collection } };
    },
    renameCollection(id: string, text: string): CollectionResult {
      const [own, name] = [find(id), collapse(text)];
      if (!own) return refusal('Collection not found');
      const same = allNamed(own.id);
      const refused = refusalOf(name, same);
      if (refused) return refused;
      const renamed = (one: PlanCollection) => ({ ...one, name, updatedAt: changeTime(one.updatedAt) });
      save({
        ...read(),
        collections: read().collections.map((one) => (same.includes(one.id) ? renamed(one) : one)),
      });
      return { ok: true, collection: renamed(own) };
    },
    /**
     * Deletes a collection. Its plans become unfiled, but go on naming it: where another device has filed one there meanwhile, it
     * stays with all that it held.
     */
    removeCollection(id: string): { ok: true; moved: number } | Refusal {
      const own = find(id);
      if (!own) return refusal('Collection not found');
      const { plans, collections, deleted } = read();
      const same = allNamed(own.id);
      const isInside = ({ collectionId }: StudyPlan) => same.includes(collectionId ?? '');
      const buried = collections
        .filter(({ id }) => same.includes(id))
        .map(({ id, updatedAt }) => [id, updatedAt]);
      save(
        {
          version: 2,
          plans: plans.map((plan) =>
            isInside(plan) ? { ...plan, updatedAt: changeTime(plan.updatedAt) } : plan,
          ),
          collections: allBut(same),
          deleted: { ...deleted, collections: { ...deleted.collections, ...Object.fromEntries(buried) } },
        },
        same,
      );
      return { ok: true, moved: plans.filter(isInside).length };
    },
  };
}

export type PlanOperations = ReturnType<typeof planOperations>;
