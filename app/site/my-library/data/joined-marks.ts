import { allArrived } from '../../lib/store/arrival';
import { openMarks } from '../core/kept';
import { textsOf } from './items';
import type { Collections } from './types';

/**
 * Puts a mark that has taken up others into the collections of those, too. They leave these, so that it is taken out of one by
 * the user alone.
 */
export function followJoinedMarks({
  getMemberships,
  setMemberships,
}: Pick<Collections, 'getMemberships' | 'setMemberships'>): void {
  const marks = openMarks(() => void file());

  async function file(): Promise<void> {
    if (!(await allArrived())) return;
    for (const { id, joined } of marks()) {
      const pieces = textsOf(joined).filter((piece) => getMemberships(piece).length > 0);
      if (pieces.length === 0) continue;
      const more = pieces.flatMap(getMemberships);
      setMemberships(id, (present) => [...new Set([...present, ...more])]);
      setMemberships(pieces, []);
    }
  }

  void file();
}
