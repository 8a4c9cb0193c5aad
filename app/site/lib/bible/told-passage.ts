import type { BookPassage } from './references';
import type { MemoryAids, WordSearch } from './remembered';

/** The places of the verses of which people tell in a word, by its stem. */
export type PlacesToldBy = (word: string) => number[];

export interface ToldPassage {
  passage: BookPassage;
  /** How little it can be by chance that the words stand together there. */
  sureness: number;
}

/** A story is told in so many verses. */
const SPAN = 7;
/** So much of the words has to stand there. */
const ENOUGH = 0.5;
/** What a word counts that the text hasn't, beside one that stands in two hundred verses. */
const UNKNOWN = 5;
/** One rare word is no story. */
const MOST = 8;
const PER_DIGIT = 0.08;
/** Two bits for each fit into a number. */
const MOST_WORDS = 14;
const NOTHING = { own: 0, meant: 0, most: 0, isThere: false };

/**
 * The passage that tells what a question or a memory does, though no verse has all of it: "the widow who borrowed her
 * neighbours' jars for the oil".
 */
export function toldPassage(
  { verses, wanted, weights }: WordSearch,
  { renown }: MemoryAids,
  placesToldBy: PlacesToldBy,
): ToldPassage | undefined {
  const telling = wanted
    .flatMap(({ isSmall, stems }, place) => {
      const { own, meant, most, isThere } = weights[place] ?? NOTHING;
      return isSmall ? [] : { stems, bit: 1 << place, own, meant, worth: isThere ? most : UNKNOWN };
    })
    .sort((a, b) => b.worth - a.worth)
    .slice(0, MOST_WORDS);
  if (telling.length < 2) return undefined;
  const whole = telling.reduce((sum, { worth }) => sum + worth, 0);

  /** How little it is by chance that so many verses have these words, which many of them do alike. */
  const known = new Map<number, number>();
  function surenessOf(own: number, meant: number, length: number): number {
    const key = ((own << MOST_WORDS) | meant) * SPAN + length - 1;
    const before = known.get(key);
    if (before !== undefined) return before;
    // In more verses, a word stands sooner by chance.
    const chance = Math.log(length);
    let [sum, there, count] = [0, 0, 0];
    for (const [at, word] of telling.entries()) {
      const isOwn = (own >> at) & 1;
      if (!isOwn && !((meant >> at) & 1)) continue;
      there += word.worth;
      sum += Math.max(0, Math.min(isOwn ? word.own : word.meant, MOST) - chance);
      count++;
    }
    const share = there / whole;
    const sureness = count > 1 && share > ENOUGH ? sum * share : 0;
    known.set(key, sureness);
    return sureness;
  }

  const count = verses.length;
  const told = toldWords(telling, verses, placesToldBy);
  const [ids, owns, meants] = [new Int32Array(count), new Int32Array(count), new Int32Array(count)];
  const masks = Int32Array.from(telling, ({ bit }) => bit);
  for (let place = 0; place < count; place++) {
    const verse = verses[place];
    if (!verse) break;
    const id = verse.book.offset + verse.index;
    let [own, meant] = [told[id] ?? 0, 0];
    for (let at = 0; at < masks.length; at++) {
      const mask = masks[at] ?? 0;
      if (verse.own & mask) own |= 1 << at;
      if (verse.meant & mask) meant |= 1 << at;
    }
    ids[place] = id;
    owns[place] = own;
    meants[place] = own | meant;
  }
  let best = { sureness: 0, from: 0, to: 0 };
  for (let from = 0; from < count; from++) {
    let [own, meant, digit] = [0, 0, 0];
    for (let to = from; to < count; to++) {
      const id = ids[to] ?? 0;
      const length = id - (ids[from] ?? 0) + 1;
      if (length > SPAN || verses[to]?.book !== verses[from]?.book) break;
      const [nextOwn, nextMeant] = [own | (owns[to] ?? 0), meant | (meants[to] ?? 0)];
      if (to > from && nextOwn === own && nextMeant === meant) continue;
      own = nextOwn;
      meant = nextMeant;
      digit = Math.max(digit, Number(renown[id]) || 0);
      const sureness = surenessOf(own, meant, length) * (1 + PER_DIGIT * digit);
      if (sureness > best.sureness) best = { sureness, from, to };
    }
  }
  const [first, last] = [verses[best.from], verses[best.to]];
  if (!first || !last || best.sureness === 0) return undefined;
  const [[c, v], [c2, v2]] = [first.row, last.row];
  const end = c2 === c ? { v2: v2 > v ? v2 : null } : { c2, v2 };
  return { passage: { book: first.book, c, v, ...end }, sureness: best.sureness };
}

/** Which of the words people use when they tell of a verse, as bits, by the verse's place. */
function toldWords(
  telling: { stems: string[] }[],
  verses: WordSearch['verses'],
  placesToldBy: PlacesToldBy,
): Int32Array {
  const last = verses.at(-1);
  const told = new Int32Array(last ? last.book.offset + last.index + 1 : 0);
  for (const [at, { stems }] of telling.entries()) {
    for (const place of stems.flatMap((one) => placesToldBy(one)))
      if (place < told.length) told[place] = (told[place] ?? 0) | (1 << at);
  }
  return told;
}
