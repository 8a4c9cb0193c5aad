import type { Likeness } from './likeness';
import type { Links } from './rank';

/**
 * Chapters that the Treasury refers to as a whole: the courses of the Levites, the feasts and their offerings, the
 * building of the temple, the fall of Tyre. Its tables make a verse of each, by the chapter's own number: 1 Chronicles
 * 25:25, "The eighteenth to Hanani".
 */
const WHOLE = ['LEV|23', 'NUM|28', 'NUM|29', '1KI|6', '1CH|23', '1CH|24', '1CH|25', '1CH|26', 'EZK|27'];

/** From this likeness on, the verse itself is meant. */
const LIKE = 5;

/** Leads to the beginning of a chapter, and from there, where the whole chapter is meant. */
export function byFirstVerse(links: Links, refs: string[], likeness: Likeness): Links {
  const ids = new Map(refs.map((ref, id) => [ref, id]));
  const firstVerses = new Map(
    WHOLE.map((chapter) => [ids.get(`${chapter}:${chapter.replace(/.*\|/, '')}`), ids.get(`${chapter}:1`)]),
  );
  const mended = links.map((list) => new Set(list));
  for (const [verse, first] of firstVerses) {
    if (verse === undefined || first === undefined) continue;
    for (const other of links[verse] ?? []) {
      if (!links[other]?.includes(verse) || likeness(verse, other) >= LIKE) continue;
      mended[verse]?.delete(other);
      mended[other]?.delete(verse);
      mended[first]?.add(other);
      mended[other]?.add(first);
    }
  }
  return mended.map((list) => [...list]);
}
