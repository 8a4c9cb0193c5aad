import { after } from '../../../lib/basics/timing';
import { recordIn } from '../../../lib/store/storage';
import type { PlanOperations } from '../../core/plans/operations';
import { batchesOf, batchSizeFor, weekHasContent } from '../../core/plans/progress';
import type { WeekBatch } from '../../core/plans/records';
import { numbersFrom, toInt } from '../../core/plans/values';
import { type apiRequest, bodyWeeks, type PlanContext, PlannerError, WEEKS_TIMEOUT_MS } from './protocol';
import { normalizeWeek } from './shaping';

const RETRY_PAUSE_MS = 1500;
/** How far apart new tries may be spread: requests that failed together shall not come back together. */
const RETRY_SPREAD_MS = 500;

export type WeekStatus = 'pending' | 'generating' | 'ready' | 'failed';
export type BatchStatus = 'pending' | 'active' | 'done' | 'failed';

export interface Services {
  plans: PlanOperations;
  request: typeof apiRequest;
  /** Something that is shown of a build or a repair has changed. */
  onProgress(): void;
}

/** Weeks of a plan that are being fetched, by a build or a repair, and how far that has come. */
export interface Filling {
  planId: string;
  context: PlanContext;
  batches: (WeekBatch & { status: BatchStatus })[];
  weekStatus: Map<number, WeekStatus>;
  /** What was asked for last, until any batch ends. */
  activeBatch?: WeekBatch;
}

export function fillingOf(planId: string, context: PlanContext, weeks: number[]): Filling {
  return {
    planId,
    context,
    batches: batchesOf(weeks, context.config).map((batch) => ({ ...batch, status: 'pending' })),
    weekStatus: new Map(weeks.map((week) => [week, 'pending'])),
  };
}

export const readyWeeks = (filling?: Filling) =>
  [...(filling?.weekStatus.values() ?? [])].filter((status) => status === 'ready').length;

/** Fetches and stores the weeks, a few batches at a time. A batch that fails leaves its weeks empty, and that is all. */
export async function runBatches(
  { plans, request, onProgress }: Services,
  filling: Filling,
  cancel: AbortSignal,
): Promise<void> {
  const { planId, context, weekStatus } = filling;
  const isOver = () => cancel.aborted || !plans.get(planId);
  const hasContent = (week: number) => weekHasContent(plans.get(planId), week);

  function settleWeeks(weeks: number[]): void {
    for (const week of weeks) weekStatus.set(week, hasContent(week) ? 'ready' : 'failed');
  }

  function storeWeeks(received: unknown[], wanted: number[]): void {
    for (const [index, raw] of received.entries()) {
      const week = normalizeWeek(raw, toInt(recordIn(raw).week, wanted[index] ?? Math.min(...wanted)));
      // A week that is there stays: it may have reached the account, and a merge would unite it with a second version.
      if (!wanted.includes(week.week) || hasContent(week.week)) continue;
      weekStatus.set(week.week, 'ready');
      plans.replaceWeek(planId, week);
    }
    onProgress();
  }

  /** Fetches a batch, and answers with what went wrong, if anything did. */
  async function requestWeekBatch({ fromWeek, toWeek }: WeekBatch): Promise<PlannerError | undefined> {
    const wanted = numbersFrom(fromWeek, toWeek);
    try {
      const reply = await request(
        { action: 'weeks', ...context, fromWeek, toWeek },
        WEEKS_TIMEOUT_MS,
        cancel,
      );
      storeWeeks(bodyWeeks(reply), wanted);
    } catch (error) {
      if (error instanceof PlannerError) return error;
      console.error('planner', error);
    }
    if (wanted.every(hasContent)) return undefined;
    return new PlannerError('Some weeks in this batch were not returned.', true, 'incomplete');
  }

  async function requestSinglesAfterTruncation(weeks: number[]): Promise<void> {
    for (const week of weeks) {
      if (isOver()) return;
      filling.activeBatch = { fromWeek: week, toWeek: week };
      onProgress();
      await requestWeekBatch({ fromWeek: week, toWeek: week });
      settleWeeks([week]);
    }
  }

  async function processBatch(batch: Filling['batches'][number]): Promise<void> {
    const weeks = numbersFrom(batch.fromWeek, batch.toWeek);
    for (const week of weeks) weekStatus.set(week, 'generating');
    batch.status = 'active';
    filling.activeBatch = batch;
    onProgress();

    const failure = await requestWeekBatch(batch);
    if (failure?.retryWithSmallerBatch) {
      if (weeks.length > 1) await requestSinglesAfterTruncation(weeks);
    } else if (failure?.retryable && !isOver()) {
      const pause = RETRY_PAUSE_MS + Math.floor(Math.random() * RETRY_SPREAD_MS);
      await after(pause);
      if (!isOver()) await requestWeekBatch(batch);
    }

    settleWeeks(weeks);
    batch.status = weeks.every(hasContent) ? 'done' : 'failed';
    filling.activeBatch = undefined;
    onProgress();
  }

  const waiting = [...filling.batches];
  async function runner(): Promise<void> {
    for (let batch = waiting.shift(); batch && !isOver(); batch = waiting.shift()) await processBatch(batch);
  }
  await Promise.all(Array.from({ length: batchSizeFor(context.config) === 1 ? 3 : 2 }, runner));
}
