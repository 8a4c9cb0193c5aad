import type { Mode } from '../frame/mode-table';

interface PendingRun {
  mode: Mode;
  q: string;
}

const MAX_PENDING = 10;

/** The modules that two of the modes wait for, by the names under which they report that they are there. */
const AWAITED: Partial<Record<Mode, string>> = {
  'mode:passage': 'PassageGuide',
  'mode:trace': 'DoctrineTrace',
};

/** The queries that were run before their mode's module had come. */
export function createPendingRuns() {
  let pending: PendingRun[] = [];
  return {
    add(run: PendingRun): void {
      pending = [...pending, run].slice(-MAX_PENDING);
    },
    /**
     * Takes out the queries of this mode, oldest first, and drops those of the others. Where it is one module that has
     * come, the queries that wait for another stay. Nothing is given twice, also if running one leads back here.
     */
    take(mode: Mode, arrived?: string): string[] {
      const own = pending.filter((run) => run.mode === mode);
      const mustWait = arrived !== undefined && (AWAITED[mode] ?? arrived) !== arrived;
      pending = mustWait ? own : [];
      return mustWait ? [] : own.map(({ q }) => q);
    },
  };
}
