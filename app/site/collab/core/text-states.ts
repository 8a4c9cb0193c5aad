import { fromBase64 } from '../../lib/basics/base64';

// A state of a text names what it had then, as the library that joins it writes that: which letters were deleted, in rows for
// each writer, and how many there were of each. Most pages read it without the library.

/** Stands between the states of a text that two versions of a document had met when they were joined. */
export const STATES = '.';

/** How many letters a text had of each writer, and how many were deleted. */
interface Extent {
  letters: Map<number, number>;
  deleted: number;
}

/** Of several states, all that the text had in any. */
function extentOf(states: string): Extent {
  const all = states.split(STATES).map(extentIn);
  const letters = new Map<number, number>();
  for (const [writer, count] of all.flatMap((one) => [...one.letters]))
    letters.set(writer, Math.max(count, letters.get(writer) ?? 0));
  return { letters, deleted: Math.max(...all.map(({ deleted }) => deleted)) };
}

function extentIn(state: string): Extent {
  const bytes = fromBase64(state);
  let at = 0;
  function next(): number {
    let [number, place, byte] = [0, 1, 0x80];
    for (; byte >= 0x80; place *= 0x80) {
      byte = bytes[at++] ?? 0;
      number += (byte % 0x80) * place;
    }
    return number;
  }
  let deleted = 0;
  for (let writers = next(); writers > 0; writers--) {
    next();
    for (let rows = next(); rows > 0; rows--) {
      next();
      deleted += next();
    }
  }
  const letters = new Map<number, number>();
  for (let writers = next(); writers > 0; writers--) letters.set(next(), next());
  return { letters, deleted };
}

/** Whether a text had in one state all that it had in another. Every text begins from the state without a name. */
export function goesOnFrom(state: string, earlier: string): boolean {
  if (state === earlier || earlier === '') return true;
  try {
    const [now, then] = [state, earlier].map(extentOf) as [Extent, Extent];
    return (
      now.deleted >= then.deleted &&
      [...then.letters].every(([writer, count]) => count <= (now.letters.get(writer) ?? 0))
    );
  } catch {
    return false;
  }
}
