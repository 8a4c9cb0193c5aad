import { missingWeekNumbers, settledStatus } from '../../core/plans/progress';
import type { PlanConfig } from '../../core/plans/records';
import { numbersFrom } from '../../core/plans/values';
import { type Filling, fillingOf, runBatches, type Services } from './filling';
import { errorMessage, OUTLINE_TIMEOUT_MS, PlannerError } from './protocol';
import { contextOf, normalizeOutline } from './shaping';

/** The building of a new plan. */
export interface GenerationRun {
  goal: string;
  config: PlanConfig;
  /** In "error" it is over, and nothing was stored. */
  phase: 'outline' | 'weeks' | 'error';
  /** From the moment at which the plan is stored. */
  filling?: Filling;
  error: string;
  cancelled: boolean;
}

export interface FormStatus {
  message: string;
  kind: 'error' | 'muted' | 'warn' | 'ok';
}

/** How a build has ended, and the plan that has come of it. */
export interface Outcome extends FormStatus {
  planId?: string;
}

const NO_PLAN: Outcome = { message: 'Generation cancelled. No plan was created.', kind: 'muted' };
export const PLAN_GONE: Outcome = { message: 'The plan is no longer available.', kind: 'error' };

/** Builds new plans and repairs those with empty weeks: one of the two at a time. */
export function createPipeline(services: Services, onEnd: (outcome: Outcome) => void) {
  const { plans, request, onProgress } = services;
  let gen: GenerationRun | undefined;
  let repair: Filling | undefined;
  /** There while a build or a repair runs. */
  let running: AbortController | undefined;

  async function fileOutline({ goal, config }: GenerationRun, cancel: AbortSignal): Promise<Filling> {
    const reply = await request({ action: 'outline', goal, config }, OUTLINE_TIMEOUT_MS, cancel);
    cancel.throwIfAborted();
    if (!reply.plan) throw new PlannerError('The outline came back empty.', true, 'empty');
    const outline = normalizeOutline(reply.plan, config.weeks, goal);
    const { id } = plans.createFromOutline({ ...outline, goal }, config);
    return fillingOf(id, { goal, config, outline }, numbersFrom(1, config.weeks));
  }

  function settlePlan(planId: string) {
    const plan = plans.get(planId);
    return plan && plans.update(planId, { status: settledStatus(plan) });
  }

  function finalizePlan(planId: string, wasCancelled: boolean): Outcome {
    const plan = settlePlan(planId);
    if (!plan) return PLAN_GONE;
    const isWhole = plan.status === 'complete';
    const result = isWhole ? 'Study plan ready.' : 'Plan saved. Some weeks still need to be built.';
    const message = wasCancelled ? 'Generation cancelled. Completed weeks are saved.' : result;
    return { message, kind: isWhole ? 'ok' : 'warn', planId };
  }

  async function beginGeneration(goal: string, config: PlanConfig): Promise<void> {
    if (running) return;
    const run: GenerationRun = { goal, config, phase: 'outline', error: '', cancelled: false };
    gen = run;
    running = new AbortController();
    onProgress();
    try {
      run.filling = await fileOutline(run, running.signal);
      run.phase = 'weeks';
      await runBatches(services, run.filling, running.signal);
    } catch (error) {
      run.error = errorMessage(error);
    }
    running = undefined;
    if (run.filling || run.cancelled) {
      gen = undefined;
      onEnd(run.filling ? finalizePlan(run.filling.planId, run.cancelled) : NO_PLAN);
    } else {
      run.phase = 'error';
      onProgress();
    }
  }

  async function retryMissingWeeks(planId: string, weeks: number[]): Promise<void> {
    const plan = plans.get(planId);
    const missing = plan ? missingWeekNumbers(plan).filter((week) => weeks.includes(week)) : [];
    if (running || !plan || missing.length === 0) return;
    repair = fillingOf(planId, contextOf(plan), missing);
    running = new AbortController();
    try {
      await runBatches(services, repair, running.signal);
    } finally {
      repair = undefined;
      running = undefined;
      settlePlan(planId);
      onProgress();
    }
  }

  return {
    gen: () => gen,
    repair: () => repair,
    isBusy: () => running !== undefined,
    /** Does nothing while it is busy, and neither does a repair. */
    beginGeneration,
    retryMissingWeeks,
    /** The weeks that have come are kept. */
    cancelGeneration(): void {
      if (gen && gen.phase !== 'error') gen.cancelled = true;
      running?.abort();
      onProgress();
    },
    /** Forgets a build that has failed. */
    dismiss(): void {
      if (gen?.phase === 'error') gen = undefined;
    },
  };
}

export type Pipeline = ReturnType<typeof createPipeline>;
