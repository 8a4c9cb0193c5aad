import type { Likeness } from './likeness';
import type { Links } from './rank';

/**
 * Where the Hebrew Bible numbers its verses in another way: the first of such a run by its Hebrew number, and the verse
 * that is meant. A run goes on to the next one, or to the end of the chapter.
 */
const RUNS = `
  GEN 32:1 31:55, 32:2 32:1; EXO 8:1 8:5, 22:1 22:2; LEV 6:1 6:8; NUM 17:1 16:36, 30:1 29:40, 30:2 30:1;
  DEU 13:1 12:32, 13:2 13:1, 23:1 22:30, 23:2 23:1, 29:1 29:2; 1SA 21:1 20:42, 21:2 21:1, 24:1 23:29, 24:2 24:1;
  2SA 19:1 18:33, 19:2 19:1; 1KI 5:1 4:21, 5:15 5:1, 22:44 22:43; 2KI 12:1 11:21, 12:2 12:1; 1CH 6:1 6:16, 12:5 12:4;
  2CH 2:1 2:2, 14:1 14:2; NEH 4:1 4:7, 10:1 9:38, 10:2 10:1; JOB 41:1 41:9; ECC 5:1 5:2; SNG 7:1 6:13, 7:2 7:1;
  ISA 9:1 9:2, 64:1 64:2; JER 9:1 9:2; EZK 21:1 20:45, 21:6 21:1; DAN 4:1 4:4, 6:1 5:31, 6:2 6:1;
  HOS 2:1 1:10, 2:3 2:1, 12:1 11:12, 12:2 12:1, 14:1 13:16, 14:2 14:1; JOL 3:1 2:28, 3:6 3:6; JON 2:1 1:17, 2:2 2:1;
  MIC 5:1 5:2; NAM 2:1 1:15, 2:2 2:1; ZEC 2:1 1:18, 2:5 2:1`;

/** The psalms whose titles are counted as a verse, and as two. */
const TITLED =
  `3 4 5 6 7 8 9 12 13 18 19 20 21 22 30 31 34 36 38 39 40 41 42 44 45 46 47 48 49 53 55 56 57 58 59 61 62 63
  64 65 67 68 69 70 75 76 77 80 81 83 84 85 88 89 92 102 108 140 142`.split(/\s+/);
const TITLED_AT_LENGTH = ['51', '52', '54', '60'];

interface Run {
  /** The Hebrew number of its first verse. */
  from: number;
  /** What that number means: "GEN|31" and 55. */
  chapter: string;
  verse: number;
}

/** By the chapter in which they begin, "GEN|32". */
const runs = readRuns(
  [
    RUNS,
    ...TITLED.map((psalm) => `PSA ${psalm}:2 ${psalm}:1`),
    ...TITLED_AT_LENGTH.map((psalm) => `PSA ${psalm}:3 ${psalm}:1`),
  ].join(';'),
);

function readRuns(table: string): Map<string, Run[]> {
  const byChapter = new Map<string, Run[]>();
  let book = '';
  for (const item of table.matchAll(/(?:(\w{3}) )?(\d+):(\d+) (\d+):(\d+)/g)) {
    const [, named = book, chapter, from, meantChapter, verse] = item;
    book = named;
    const run = { from: Number(from), chapter: `${book}|${meantChapter}`, verse: Number(verse) };
    byChapter.set(`${book}|${chapter}`, [...(byChapter.get(`${book}|${chapter}`) ?? []), run]);
  }
  return byChapter;
}

/** The verse that a reference means if it counts as the Hebrew Bible does: "EXO|8:8" for "EXO|8:4". */
function byHebrewNumber(ref: string): string {
  const [chapter = '', verse] = ref.split(':');
  const run = runs.get(chapter)?.findLast(({ from }) => from <= Number(verse));
  return run ? `${run.chapter}:${run.verse + Number(verse) - run.from}` : ref;
}

/** How much more two verses must have in common than the two that are printed, to be the ones that are meant. */
const LEAST_GAIN = {
  /** The reference stands there too. */
  given: -3,
  /** The one that it leads to there points back. */
  pointedBack: 0,
  otherwise: 5,
};

/**
 * Puts each reference where it belongs. Part of the Treasury's tables counts as the Hebrew Bible does, at both ends, and
 * nothing marks that part. But what it refers to mostly stands at the right verse as well, or is nearer to it in words.
 */
export function inOurNumbers(links: Links, refs: string[], likeness: Likeness): Links {
  const ids = new Map(refs.map((ref, id) => [ref, id]));
  const meant = refs.map((ref, id) => ids.get(byHebrewNumber(ref)) ?? id);
  const given = links.map((list) => new Set(list));
  const isMeant = (verse: number, target: number) => {
    const [other = verse, otherTarget = target] = [meant[verse], meant[target]];
    if (other === verse && otherTarget === target) return false;
    const sign = given[other]?.has(otherTarget)
      ? 'given'
      : given[otherTarget]?.has(other)
        ? 'pointedBack'
        : 'otherwise';
    return likeness(other, otherTarget) - likeness(verse, target) >= LEAST_GAIN[sign];
  };
  const sorted = links.map(() => new Set<number>());
  for (const [verse, list] of links.entries()) {
    for (const target of list) {
      if (isMeant(verse, target)) sorted[meant[verse] ?? verse]?.add(meant[target] ?? target);
      else sorted[verse]?.add(target);
    }
  }
  return sorted.map((list) => [...list]);
}
