import { commonParts } from '../../lib/store/join-lists';
import type { PlanProgress } from './types';

/** A day from 0, and whether it is done from now on. */
type Mark = [day: number, isDone: boolean];

/**
 * The marks that change where a plan's readings have other days than before: each reading takes its own along. One that was
 * written anew keeps its day's.
 */
export function movedMarks(done: PlanProgress['done'], before: string[], after: string[]): Mark[] {
  const marked = new Set<number>();
  let [from, to] = [0, 0];
  for (const [end, newEnd] of [...commonParts(before, after), [before.length, after.length] as const]) {
    const isSameCount = end - from === newEnd - to;
    for (let day = from; day < end && isSameCount; day++) if (done[day]) marked.add(day - from + to);
    if (done[end] && end < before.length) marked.add(newEnd);
    [from, to] = [end + 1, newEnd + 1];
  }
  const days = new Set([...Object.keys(done).map(Number), ...marked]);
  return [...days]
    .filter((day) => marked.has(day) !== Boolean(done[day]))
    .map((day) => [day, marked.has(day)]);
}
