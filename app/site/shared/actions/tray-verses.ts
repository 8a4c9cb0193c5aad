import { listedPassages, parseRef } from '../../read/core/references';

const SEVERAL_CHAPTERS = /\s\d+(-\d+|:\d+-\d+:\d+)$/;

/**
 * A reference as the builder can quote it, which takes verses of one chapter. A list goes piece by piece. What runs over
 * several chapters goes with the key of its first verse, as a single chapter is quoted by that.
 */
export function trayVerses(reference: string): { ref: string; canonical?: string }[] {
  return listedPassages(reference).map((ref) => {
    const first = SEVERAL_CHAPTERS.test(ref) && parseRef(ref);
    return first ? { ref, canonical: `${first.id}.${first.c}.${first.v ?? 1}` } : { ref };
  });
}
