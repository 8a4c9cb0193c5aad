import { holdersAmong } from '../../../lib/store/holders';
import { lastingIn, lastingList } from '../../../lib/store/parts';
import type { StoreParts } from '../../../lib/store/synced-store';
import { joinTextsOf } from '../../../lib/store/versions';
import { mergePayload, renewPayload } from './merge';
import { migratePayload } from './normalize';
import type { StudyPlansPayload } from './records';
import { withTicks, withTicksOf } from './ticks';

const idOf = ({ id }: { id: string }) => id;

/** The name of a tag's mark. A merge unites the tags of two copies, so one that was taken away needs a mark. */
export const tagMark = (planId: string, tag: string) => `${planId}/${tag.toLowerCase()}`;

/**
 * What `createStore` and `createReader` need to know of the plans. The value has its own tombstones as well, for an older
 * Quorvel: they last only for a while.
 */
export const plansStore = {
  key: 'qv_study_plans_v1',
  tool: 'ai_study_plans_v1',
  empty: migratePayload(null),
  parse: (found) => migratePayload(found),
  // Only a store has the marks that tell a tick taken away from one not heard of, so only it unites the ticks.
  merge: (one, other) => mergePayload(withTicksOf(one, other), withTicksOf(other, one)),
  renew: renewPayload,
  holders: ({ plans, collections }) =>
    holdersAmong(
      collections.map(idOf),
      plans.map(({ collectionId }) => collectionId),
    ),
  unfiled: (payload, ids) => ({
    ...payload,
    plans: payload.plans.map((plan) =>
      ids.has(plan.collectionId ?? '') ? { ...plan, collectionId: null } : plan,
    ),
  }),
  joinRest: joinTextsOf({ titles: ['title', 'name'] }),
  // The merge knows which of two devices' versions of a week holds, and no session of the other comes into that.
  settled: ({ chosen }) => ('weeks' in chosen ? { weeks: chosen.weeks } : {}),
  lasting: lastingIn(
    'plans',
    lastingList(
      ({ id }) => id,
      ({ updatedAt }) => updatedAt,
    ),
  ),
  records: (payload, sieve) => ({
    ...payload,
    plans: sieve.list(payload.plans, idOf, 'updatedAt').map((plan) => ({
      ...withTicks(plan, (name, wasDone) => wasDone && sieve.keeps(name)),
      tags: sieve.list(plan.tags, (tag) => tagMark(plan.id, tag)),
    })),
    collections: sieve.list(payload.collections, idOf, 'updatedAt'),
  }),
} satisfies StoreParts<StudyPlansPayload>;
