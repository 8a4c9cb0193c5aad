/*
 * Runs builds and repairs against a stubbed service, with the plan operations working on a test
 * shelf. `setUp` parks every request under a name; a test answers it with a reply or a
 * `PlannerError` and gets back the names that are open afterwards. Timers are faked, so the pause
 * before a second attempt passes only when a test moves the clock with `open`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { normalizeConfig } from '../../core/plans/normalize';
import { planOperations } from '../../core/plans/operations';
import { missingWeekNumbers } from '../../core/plans/progress';
import { outlineOfPaul, shelfWith, weekOfPaul } from '../../core/plans/test-plans';
import { createPipeline, type Outcome } from './pipeline';
import { PlannerError, type PlannerRequest } from './protocol';

type Reply = Record<string, unknown> | PlannerError;

/**
 * Three kinds of failure that the pipeline treats differently: `BUSY` leads to a second attempt
 * after a pause, `REFUSED` to none, and `TOO_LONG` splits a batch of several weeks without a
 * pause.
 */
const BUSY = new PlannerError('Busy', true, 'http');
const REFUSED = new PlannerError('Refused', false, 'http');
const TOO_LONG = new PlannerError('Cut off', true, 'http', true);
const weeks = (...numbers: number[]) => ({ weeks: numbers.map(weekOfPaul) });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** A pipeline whose requests wait until the test answers them by name: "outline", "1-2". */
function setUp(stored?: unknown) {
  const plans = planOperations(shelfWith(stored));
  // Keeps the order of sending, and a name that is asked for again goes to the end. The expected
  // lists depend on that order.
  const waiting = new Map<string, (reply: Reply) => void>();
  const sent: PlannerRequest[] = [];
  const outcomes: Outcome[] = [];
  const request = (payload: PlannerRequest, _: number, cancel: AbortSignal) =>
    new Promise<Record<string, unknown>>((resolve, reject) => {
      const name = payload.action === 'weeks' ? `${payload.fromWeek}-${payload.toWeek}` : 'outline';
      const end = (reply: Reply) => {
        // Removed before the promise settles, so that a later attempt can enter under the same
        // name.
        waiting.delete(name);
        return reply instanceof PlannerError ? reject(reply) : resolve(reply);
      };
      sent.push(payload);
      waiting.set(name, end);
      // For a request that was answered before, this changes nothing: a settled promise ignores
      // the later reject.
      cancel.addEventListener('abort', () => end(new PlannerError('Cancelled', false, 'cancelled')));
    });
  const pipeline = createPipeline({ plans, request, onProgress() {} }, (outcome) => outcomes.push(outcome));

  /** The requests that are open after so long. */
  async function open(ms = 0): Promise<string[]> {
    // The async variant also lets pending promises run, so even 0 ms is enough for the pipeline to
    // send its next request.
    await vi.advanceTimersByTimeAsync(ms);
    return [...waiting.keys()];
  }
  function answer(name: string, reply: Reply): Promise<string[]> {
    // Without this check a wrong name would pass unnoticed, because the optional call below would
    // do nothing.
    expect([...waiting.keys()]).toContain(name);
    waiting.get(name)?.(reply);
    return open();
  }
  function build(config: object, plan: unknown = outlineOfPaul): Promise<string[]> {
    // Not awaited, since it ends only when all batches have. The outline request is sent before
    // its first await, so `answer` finds it at once.
    void pipeline.beginGeneration('Paul', normalizeConfig(config));
    return answer('outline', { plan });
  }
  const missing = () => plans.list().flatMap(missingWeekNumbers);
  return { plans, pipeline, sent, outcomes, open, answer, build, missing };
}

// Five weeks make batches of two for two runners, so 5-5 has to wait. Seven days a week or a deep
// plan make batches of one for three runners; in the last case only two batches exist, and the
// third runner finds none.
test.each([
  [{ weeks: 5 }, ['1-2', '3-4'], ['3-4', '5-5']],
  [{ weeks: 4, daysPerWeek: 7 }, ['1-1', '2-2', '3-3'], ['2-2', '3-3', '4-4']],
  [{ weeks: 2, depth: 'deep' }, ['1-1', '2-2'], ['2-2']],
])('%j begins with %j, and a runner that is free takes the next', async (config, first, next) => {
  const { build, answer } = setUp();
  expect(await build(config)).toEqual(first);
  expect(await answer(first[0] ?? '', REFUSED)).toEqual(next);
});

test('a short outline is filled up; a week without a number takes its place, and a stray one is dropped', async () => {
  const { build, answer, plans, outcomes } = setUp();
  await build({ weeks: 2 }, { weeks: [{ theme: 'Tarsus' }] });
  expect(plans.list()).toMatchObject([
    { title: 'Paul', status: 'generating', weeks: [{ theme: 'Tarsus' }, { theme: 'Week 2' }] },
  ]);
  // The second entry has no number and takes the wanted week at its index, which is 2. Week 5 is
  // not among the wanted 1 and 2, so it is skipped.
  await answer('1-2', {
    weeks: [weekOfPaul(1), { days: [{ sessions: [{ action: 'Explore' }] }] }, weekOfPaul(5)],
  });
  const sessions = [{ type: 'explorer', title: 'Explore' }];
  expect(plans.list()).toMatchObject([
    { status: 'complete', weeks: [{ week: 1 }, { days: [{ sessions }] }] },
  ]);
  expect(outcomes).toMatchObject([{ message: 'Study plan ready.', kind: 'ok' }]);
});

test('a batch is asked for once more after a pause, and the week that has come stays as it is', async () => {
  const { build, answer, open, missing, outcomes, plans } = setUp();
  await build({ weeks: 2 });
  // Answers with a single `week` instead of a list. Week 2 is lacking, which counts as an
  // incomplete batch that may be tried again.
  await answer('1-2', { week: weekOfPaul(1) });
  // The pause is 1500 ms plus up to 499 at random: nothing may be open after 1499 ms, and the
  // request must be there after 1999.
  expect([await open(1499), await open(500)]).toEqual([[], ['1-2']]);
  const [first] = plans.list();
  // The second attempt brings another version of week 1 and still no week 2. The stored week wins,
  // and no third attempt follows.
  await answer('1-2', { weeks: [{ week: 1, days: [{ sessions: [{ type: 'builder' }] }] }] });
  expect(plans.list()[0]?.weeks).toEqual(first?.weeks);
  expect([await open(5000), missing()]).toEqual([[], [2]]);
  expect(outcomes).toMatchObject([
    { message: 'Plan saved. Some weeks still need to be built.', kind: 'warn' },
  ]);
});

test('only a first attempt at several weeks is split, and each of them is asked for once', async () => {
  const { build, answer, open, missing, outcomes } = setUp();
  await build({ weeks: 5 });
  await answer('3-4', BUSY);
  await open(2000);
  // This is already the second attempt at 3-4, so it is not split; the runner moves on to 5-5, a
  // single week that cannot be split either.
  expect(await answer('3-4', TOO_LONG)).toEqual(['1-2', '5-5']);
  expect(await answer('5-5', TOO_LONG)).toEqual(['1-2']);
  // A first attempt at two weeks: 1-1 and 2-2 are asked for one after the other, and `BUSY` on 1-1
  // brings no further try.
  expect(await answer('1-2', TOO_LONG)).toEqual(['1-1']);
  expect(await answer('1-1', BUSY)).toEqual(['2-2']);
  await answer('2-2', weeks(2));
  expect([await open(5000), missing(), outcomes.length]).toEqual([[], [1, 3, 4, 5], 1]);
});

test('a cancel keeps the weeks that have come, also in the pause before a second attempt', async () => {
  const { build, answer, open, pipeline, plans, missing, sent, outcomes } = setUp();
  await build({ weeks: 8 });
  await answer('1-2', weeks(1, 2));
  await answer('3-4', BUSY);
  pipeline.cancelGeneration();
  await open(2000);
  // The four requests are the outline, 1-2, 3-4 and 5-6. The cancel ends 5-6, and when the pause
  // of 3-4 runs out nothing is sent; 7-8 never starts.
  expect([sent.length, plans.list()[0]?.status, missing()]).toEqual([4, 'partial', [3, 4, 5, 6, 7, 8]]);
  expect(outcomes).toMatchObject([{ message: 'Generation cancelled. Completed weeks are saved.' }]);
});

test('an outline that is empty, or comes together with a cancel, leaves no plan', async () => {
  const { build, open, pipeline, plans, outcomes } = setUp();
  await build({}, null);
  expect(pipeline.gen()).toMatchObject({ phase: 'error', error: 'The outline came back empty.' });
  // Not awaited, so the reply and the cancel fall into the same turn. The outline has arrived, but
  // the abort is noticed before a plan is created from it. The failed build above adds no outcome;
  // it shows only in `gen()`.
  void build({});
  pipeline.cancelGeneration();
  await open();
  expect([plans.list(), pipeline.gen()]).toEqual([[], undefined]);
  expect(outcomes).toEqual([{ message: 'Generation cancelled. No plan was created.', kind: 'muted' }]);
});

test('nothing more is asked for a plan that was deleted meanwhile', async () => {
  const { build, answer, plans, outcomes } = setUp();
  await build({ weeks: 5 });
  plans.remove(plans.list()[0]?.id ?? '');
  // With the plan gone, the reply leaves nothing behind, 5-5 is not sent, and `BUSY` on 3-4 is not
  // followed by a pause.
  await answer('1-2', weeks(1, 2));
  expect([await answer('3-4', BUSY), plans.list()]).toEqual([[], []]);
  expect(outcomes).toEqual([{ message: 'The plan is no longer available.', kind: 'error' }]);
});

test('a repair asks only for what is empty, and no build begins beside it', async () => {
  const { pipeline, open, answer, plans, sent, outcomes } = setUp([
    { id: 'p', title: 'Paul', status: 'partial', config: { weeks: 5 }, ...weeks(1, 4) },
  ]);
  // Of the weeks asked for, 1 and 4 have content and 9 lies outside the plan, which leaves 2, 3
  // and 5. The build started next returns at once, because the repair is running.
  void pipeline.retryMissingWeeks('p', [1, 2, 3, 5, 9]);
  void pipeline.beginGeneration('Ruth', normalizeConfig({}));
  expect(await open()).toEqual(['2-3', '5-5']);
  expect(sent[0]).toMatchObject({ goal: 'Paul', outline: { overview: 'A study of Paul.' } });
  await answer('2-3', weeks(2, 3));
  await answer('5-5', weeks(5));
  // A repair settles the plan's status but reports no outcome; that is for builds.
  expect([plans.get('p')?.status, pipeline.isBusy(), outcomes]).toEqual(['complete', false, []]);
});
