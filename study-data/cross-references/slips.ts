import { books } from '../../app/site/lib/bible/books';
import type { Likeness } from './likeness';
import { misprints } from './misprints';
import { createNearness } from './nearness';
import type { Passage } from './quotations';
import { type Links, neighboursOf } from './rank';

/** Up to this nearness, two verses have next to nothing to do with each other. */
const FAR = 2.6;
/** How much nearer the verse must be that somebody may have meant who slipped. */
const LEAST_GAIN = 4.5;
/** Verses as close to each other as this are in sight together, whichever is named. */
const IN_SIGHT = 3;

/**
 * Corrects the misprints of the Treasury: "Luke 4:17" for 7:17, "Exodus 40:3" for "Ezekiel". Where two verses have
 * nothing in common, but another reference that is as quickly written is near, that one is meant.
 */
export function withoutSlips(links: Links, passages: Passage[], likeness: Likeness): Links {
  const ids = new Map(passages.map(({ ref }, id) => [ref, id]));
  const given = withoutMisprints(links, ids);
  const neighbours = neighboursOf(given);
  const nearness = createNearness(neighbours, likeness);
  const sets = neighbours.map((list) => new Set(list));

  const versesLike = passages.map(({ ref }, verse) =>
    refsLike(ref)
      .flatMap((like) => ids.get(like) ?? [])
      .filter((id) => Math.abs(id - verse) > IN_SIGHT),
  );
  const countShared = (verse: number, other: number) =>
    neighbours[verse]?.reduce((count, id) => count + (sets[other]?.has(id) ? 1 : 0), 0) ?? 0;

  function meantBy(verse: number, other: number): number {
    if (given[other]?.has(verse) || countShared(verse, other) > 0) return other;
    const alike = (versesLike[other] ?? []).filter(
      (id) => id !== verse && (given[verse]?.has(id) || countShared(verse, id) > 1),
    );
    if (alike.length === 0) return other;
    const near = nearness(verse, other, [verse, other]);
    let [meant, most] = [other, near + LEAST_GAIN];
    for (const id of near > FAR ? [] : alike) {
      const gain = nearness(verse, id, [verse, other, id]);
      if (gain > most) [meant, most] = [id, gain];
    }
    return meant;
  }

  return given.map((list, verse) => [...new Set([...list].map((other) => meantBy(verse, other)))]);
}

/** Corrects the misprints that were read, at both ends. */
function withoutMisprints(links: Links, ids: Map<string, number>): Set<number>[] {
  const mended = links.map((list) => new Set(list));
  for (const { printed, meant } of misprints) {
    const [a = -1, b = -1] = printed.map((ref) => ids.get(ref));
    const isThere = [mended[a]?.delete(b), mended[b]?.delete(a)].includes(true);
    if (!isThere) throw new Error(`The Treasury has no reference between ${printed.join(' and ')}.`);
    const [c = -1, d = -1] = meant?.map((ref) => ids.get(ref)) ?? [];
    mended[c]?.add(d);
    mended[d]?.add(c);
  }
  return mended;
}

/** The references that one slip makes of one: another digit, one too many or too few, two exchanged, another book. */
function refsLike(ref: string): string[] {
  const [book = '', chapter = '', verse = ''] = ref.split(/[|:]/);
  return [
    ...numbersLike(chapter).map((number) => `${book}|${number}:${verse}`),
    ...numbersLike(verse).map((number) => `${book}|${chapter}:${number}`),
    ...books.filter(({ id }) => isLike(id, book)).map(({ id }) => `${id}|${chapter}:${verse}`),
  ];
}

function numbersLike(number: string): string[] {
  const places = [...number].map((_, at) => at);
  const written = places.flatMap((at) => [
    number.slice(0, at) + number.slice(at + 1),
    number.slice(0, at) + (number[at + 1] ?? '') + number[at] + number.slice(at + 2),
    ...[...'0123456789'].flatMap((digit) => [
      number.slice(0, at) + digit + number.slice(at),
      number.slice(0, at) + digit + number.slice(at + 1),
    ]),
  ]);
  const longer = [...'0123456789'].map((digit) => number + digit);
  return [...new Set([...written, ...longer])].filter((like) => like !== number && /^[1-9]/.test(like));
}

/** "1KI" is like "2KI", and "EZK" like "EXO". */
function isLike(book: string, other: string): boolean {
  return book !== other && (book[0] === other[0] || book.slice(1) === other.slice(1));
}
