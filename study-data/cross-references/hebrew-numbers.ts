import type { Likeness } from './likeness';
import { createNearness } from './nearness';
import type { Passage } from './quotations';
import { type Links, neighboursOf } from './rank';
import { type Reading, readings } from './read-by-eye';

type Place = [verse: number, other: number];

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
    ...TITLED_AT_LENGTH.map((psalm) => `PSA ${psalm}:2 ${psalm}:1, ${psalm}:3 ${psalm}:1`),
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

/** How much nearer two verses must be than the two that are printed, to be the ones that are meant. */
const LEAST_GAIN = 1;
/** What it says for them that the Treasury has the reference there as well. */
const GIVEN = 3.5;
/** What it says against them that the next verse has the same reference: that one is then meant for this verse. */
const COPIED = 2.5;

/**
 * Puts each reference where it belongs. The Treasury's tables are two that were laid together. The one leads one way, or
 * to the New Testament, and its numbers are ours. The other relates verses of the Old Testament, always both ways, and
 * counts as the Hebrew Bible does, at both ends. But some references of the first go both ways too, and nothing marks
 * them: what a verse refers to else tells most, and the rest was read (`read-by-eye.ts`).
 */
export function inOurNumbers(links: Links, passages: Passage[], likeness: Likeness): Links {
  const ids = new Map(passages.map(({ ref }, id) => [ref, id]));
  const meant = passages.map(({ ref }, id) => ids.get(byHebrewNumber(ref)) ?? id);
  const counted = new Map(meant.map((id, printed) => [id, printed]));
  const given = links.map((list) => new Set(list));
  const goesBothWays = (verse: number, other: number) =>
    !!given[verse]?.has(other) && !!given[other]?.has(verse);
  const isInDoubt = (verse: number, other: number) =>
    (meant[verse] !== verse || meant[other] !== other) &&
    !passages[verse]?.isNew &&
    !passages[other]?.isNew &&
    goesBothWays(verse, other);

  const sure = links.map((list, verse) => new Set(list.filter((other) => !isInDoubt(verse, other))));
  const nearness = createNearness(neighboursOf(sure), likeness);
  const read = new Map<string, Reading['belongs']>();
  for (const { ref, other, belongs } of readings) {
    const [a = -1, b = -1] = [ids.get(ref), ids.get(other)].sort((a = -1, b = -1) => a - b);
    if (a < 0 || !isInDoubt(a, b)) throw new Error(`Nothing is in doubt between ${ref} and ${other}.`);
    read.set(`${a},${b}`, belongs);
  }

  /** The verses that a reference in doubt is meant for, if there are any. */
  function placeOf(verse: number, other: number): Place | undefined {
    const printed: Place = [verse, other];
    const byNumber: Place = [meant[verse] ?? verse, meant[other] ?? other];
    const reading = read.get(`${verse},${other}`);
    if (reading) return { printed, counted: byNumber, nowhere: undefined }[reading];
    const [a, b] = byNumber;
    if (a === b) return printed;
    const asked = [verse, other, a, b];
    const isGiven = given[a]?.has(b) || given[b]?.has(a);
    const copy: Place = [counted.get(verse) ?? verse, counted.get(other) ?? other];
    const isCopied = (copy[0] !== verse || copy[1] !== other) && goesBothWays(...copy);
    const gain = nearness(a, b, asked) - nearness(verse, other, asked);
    return gain + (isGiven ? GIVEN : 0) - (isCopied ? COPIED : 0) >= LEAST_GAIN ? byNumber : printed;
  }

  for (const [verse, list] of links.entries()) {
    for (const other of list) {
      if (other <= verse || !isInDoubt(verse, other)) continue;
      const [a, b] = placeOf(verse, other) ?? [];
      if (a === undefined || b === undefined) continue;
      sure[a]?.add(b);
      sure[b]?.add(a);
    }
  }
  return sure.map((list) => [...list]);
}
