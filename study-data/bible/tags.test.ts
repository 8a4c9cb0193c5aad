/*
 * Searches the built verse files for Strong's numbers that stand on the wrong word, by holding
 * each verse against the rest of the Bible. On loading, it reads every book, reduces the words to
 * stems, and counts how often stems, neighbours and numbers occur, alone and together. The tests
 * only read these counts: they weigh what moving or exchanging numbers would gain, or look for a
 * better word nearby. All but one of them have a list of verses where such a finding is right.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { versePlaces } from '../../app/site/lib/bible/verse-text';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';

/**
 * One number of a verse. `place` is an index into the verse's tokens, while `word` is the stem, so
 * messages take the spelling from `tokens[place]`.
 */
interface Tagged {
  place: number;
  word: string;
  number: string;
  /** The words before and after it: "<the", ">of". */
  beside: string[];
}

const verses = books.flatMap((book) =>
  readBook(`${SITE}/strongs/v`, book).map(([chapter, verse, tokens, strongs = {}]) => {
    // Tokens without a letter are dropped before neighbours are looked up, so two words with a
    // comma between them still count as neighbours. `index` therefore counts words, and `place`
    // counts tokens.
    const places = versePlaces(tokens).filter((place) => /[a-z]/i.test(tokens[place] ?? ''));
    const words = places.map((place) => stemOf(tokens[place]));
    // Words without a number yield nothing here, but remain neighbours of those that have one.
    // Beyond the first and last word the neighbour reads `undefined`, which serves as a key for
    // the verse's edge.
    const tagged = places.flatMap((place, index): Tagged[] => {
      const [number, word = ''] = [strongs[place], words[index]];
      return number
        ? [{ place, word, number, beside: [`<${words[index - 1]}`, `>${words[index + 1]}`] }]
        : [];
    });
    return { name: `${book.id} ${chapter}:${verse}`, tokens, tagged };
  }),
);

/** "begetteth" and "begat's" aren't worth a grammar: what counts is that most forms of a word come out as one. */
function stemOf(token = ''): string {
  const word = token.toLowerCase().replace(/^[^a-z]+|('s)?[^a-z]*$/g, '');
  // "receive", "received" and "receiveth" all come out as "receiv": the ending goes first, then a
  // last "e" or "i". Words of up to four letters stay whole, since little would be left of them.
  return word.length > 4 ? word.replace(/(eth|est|ed|ings?|es|s|e[nr]|ly)$/, '').replace(/[ei]$/, '') : word;
}

/**
 * One map holds all the counts. The keys can't collide: stems are in small letters, numbers begin
 * with a capital, neighbours with "<" or ">", and pairs have a blank inside. Only words with a
 * number are counted under their stem.
 */
const count = new Map<string, number>();
const countOf = (key: string) => count.get(key) ?? 0;
for (const { word, number, beside } of verses.flatMap(({ tagged }) => tagged)) {
  const keys = [word, ...beside].flatMap((key) => [key, `${key} ${number}`]);
  for (const key of [number, ...keys]) count.set(key, countOf(key) + 1);
}
const total = verses.reduce((sum, { tagged }) => sum + tagged.length, 0);

/** How much more often than by chance the other verses have a word with a number, as a logarithm. */
function closeness({ word }: Tagged, { number }: Tagged, here: 0 | 1): number {
  // `here` is 1 where the word bears this number in the verse itself, so that a tag can't speak
  // for itself. Say a pair occurs 21 times, the word 101, the number 51, of 400,000 in all: 20 are
  // left against 0.0125 by chance, and log(20.05 / 0.0625) is about 5.8. The 0.05 keeps the
  // logarithm finite where a pair is found nowhere else.
  const together = Math.max(0, countOf(`${word} ${number}`) - here);
  const byChance = ((countOf(word) - here) * (countOf(number) - here)) / total;
  return Math.log((together + 0.05) / (byChance + 0.05));
}

/** By how much a verse's numbers would fit better if some words in a row had their neighbours'. */
function gainOfMoving(tagged: Tagged[]): number {
  const gain = (word: Tagged, other: Tagged) =>
    other.number === word.number ? 0 : closeness(word, other, 0) - closeness(word, word, 1);
  // For each direction this finds the run of words with the highest sum, starting afresh once the
  // sum is no longer positive. Gains of 3, -4, 5 and 4 give 9, from the last two. A run of one
  // word doesn't count, as a single number may fit its neighbour by accident.
  let most = 0;
  for (const step of [1, -1]) {
    let run = 0;
    let length = 0;
    for (const [index, word] of tagged.entries()) {
      const other = tagged[index + step];
      if (run <= 0) [run, length] = [0, 0];
      run += other ? gain(word, other) : 0;
      if (++length > 1) most = Math.max(most, run);
    }
  }
  // Two neighbours may also have exchanged numbers, which a move in one direction doesn't show.
  // Equal stems are passed over, because `closeness` knows only the stem and can't tell them
  // apart.
  for (const [index, word] of tagged.entries()) {
    const next = tagged[index + 1];
    if (next && next.word !== word.word) most = Math.max(most, gain(word, next) + gain(next, word));
  }
  return most;
}

test('no numbers have slipped to the words beside theirs', () => {
  // The gain is a sum of natural logarithms, so 7 means about 1,100 times likelier. The list must
  // match exactly: the test also fails when a verse in it is no longer found.
  const slipped = verses.filter(({ tagged }) => gainOfMoving(tagged) > 7).map(({ name }) => name);
  // These are right: the English has two words in the other's place, or the verse is alone with one.
  expect(slipped).toEqual([
    'EXO 34:23',
    'LEV 25:47',
    '2KI 10:12',
    '1CH 11:9',
    '2CH 4:5',
    'JOB 36:28',
    'ISA 16:14',
    'LAM 5:3',
    'EZK 23:24',
    'HAB 3:19',
    'JHN 10:24',
    '1CO 9:5',
    '1CO 15:15',
  ]);
});

const SMALL_WORDS = new Set(
  `i me my mine thou thee thy thine he him his she her it its we us our ye you your they them their the a an o of one
  there that this these those which who whom what when while if as so than but and or nor neither not no to unto into in
  for with by at on upon from out be am art is are was wast were about abroad after again against aside asunder back before
  hither near nigh over round through together man men woman women thing things ones`.split(/\s+/),
);

/** Words that help others, and such as are seldom all that a number means. */
const HELPERS = new Set(
  `another any all more much very many every each even own such also yet now then let up down off away forth
  have hast hath having had do dost doth did didst been being wert shall shalt will wilt should would may might can could
  good well here how too once like whatsoever whosoever god manner`.split(/\s+/),
);

/**
 * The whole token is looked up, not its stem, so each form needs its own entry: "thing" and
 * "things".
 */
const isLight = (token = '') => SMALL_WORDS.has(token.toLowerCase()) || HELPERS.has(token.toLowerCase());

test("no two numbers of a verse stand on each other's word", () => {
  const isSmall = (tokens: string[], { place }: Tagged) =>
    SMALL_WORDS.has((tokens[place] ?? '').toLowerCase());
  const exchanged = verses.flatMap(({ name, tokens, tagged }) => {
    // Small words are left out because they occur beside so many numbers that an exchange with one
    // proves little. The rest are compared in all pairs, however far apart in the verse.
    const telling = tagged.filter((word) => !isSmall(tokens, word));
    return telling.flatMap((first, index) =>
      telling.slice(index + 1).flatMap((second) => {
        if (first.number === second.number || first.word === second.word) return [];
        const gains = [
          closeness(first, second, 0) - closeness(first, first, 1),
          closeness(second, first, 0) - closeness(second, second, 1),
        ];
        // Both words must gain, and one of them clearly. Gains of 1.2 and 3.6 are reported; 0.5
        // and 6 are not, nor are 2 and 3.
        if (Math.min(...gains) < 1 || Math.max(...gains) < 3.5) return [];
        return `${name}: ${first.number} on "${tokens[first.place]}", ${second.number} on "${tokens[second.place]}"`;
      }),
    );
  });
  // Here the translators themselves chose the less usual word, twice.
  const trulySo = new Set(
    `EXO 10:2, EXO 32:13, LEV 25:47, DEU 21:10, JOS 7:19, 1SA 24:15, 2KI 10:12, 2CH 4:5, EZR 4:22, JOB 7:13, JOB 10:8,
    JOB 36:28, PSA 68:30, ISA 16:14, ISA 28:25, ISA 38:15, HAB 3:19, LUK 12:48, JHN 8:25, JHN 10:24, JHN 16:2`.split(
      /,\s+/,
    ),
  );
  // Cutting at the colon with a blank after it leaves "EXO 10:2", as the colon inside the
  // reference has none. An entry thus covers all findings of its verse.
  expect(exchanged.filter((found) => !trulySo.has(found.replace(/: .*/, '')))).toEqual([]);
});

/** The same for the words beside a place, where the word itself says nothing. */
function closenessBeside({ beside }: Tagged, { number, beside: own }: Tagged): number {
  return beside.reduce((sum, key) => {
    // The number's own tag was counted under its own neighbours, so it is taken off only where the
    // key is one of them. That also keeps `together` from falling below zero.
    const together = countOf(`${key} ${number}`) - Number(own.includes(key));
    const byChance = ((countOf(key) - 1) * (countOf(number) - 1)) / total;
    return sum + Math.log((together + 0.5) / (byChance + 0.5));
  }, 0);
}

test('no two numbers that one English word stands for have changed places', () => {
  const exchanged = verses.flatMap(({ name, tokens, tagged }) => {
    const telling = tagged.filter(({ place }) => !isLight(tokens[place]));
    return telling.flatMap((first, index) =>
      telling.slice(index + 1).flatMap((second) => {
        if (first.number === second.number || first.word !== second.word) return [];
        // With one stem for both, the words themselves favour neither order, so only their
        // neighbours decide. The sum is what both gain by exchanging; 2.24 is a factor of about
        // nine.
        const gain =
          closenessBeside(first, second) -
          closenessBeside(first, first) +
          closenessBeside(second, first) -
          closenessBeside(second, second);
        return gain < 2.24 ? [] : `${name}: ${first.number} and ${second.number} on "${tokens[first.place]}"`;
      }),
    );
  });
  // The original has them in this order.
  const trulySo = new Set(
    `EXO 12:7, NUM 6:2, NUM 33:54, DEU 11:17, DEU 19:15, DEU 21:15, JOS 3:13, JDG 13:6, JDG 20:23, 1SA 7:6,
    1SA 20:36, 2SA 18:20, 1KI 2:14, 1KI 2:30, 2KI 10:20, NEH 10:38, PSA 18:31, PSA 66:15, PSA 68:17, PSA 111:8,
    PSA 117:1, PSA 148:6, PRO 6:15, PRO 8:18, PRO 18:24, ISA 25:2, ISA 30:8, ISA 44:16, JER 2:26, JER 41:1,
    JER 51:36, EZK 12:23, EZK 17:22, EZK 26:20, EZK 31:15, MIC 3:3, MIC 6:7, ZEC 11:6, ZEC 12:3, MAL 1:2, LUK 4:42,
    LUK 11:8, JHN 10:6, 1CO 10:6, 1CO 14:22, EPH 1:19, REV 21:5`.split(/,\s+/),
  );
  expect(exchanged.filter((found) => !trulySo.has(found.replace(/: .*/, '')))).toEqual([]);
});

test('no number stands on a small word beside the one that usually bears it', () => {
  const misplaced = verses.flatMap(({ name, tokens, tagged }) => {
    const taken = new Set(tagged.map(({ place }) => place));
    // The search below stops at punctuation and at a word that has a number of its own, since a
    // number is unlikely to belong beyond either.
    const isFree = (place: number) => /[a-z]/i.test(tokens[place] ?? '') && !taken.has(place);
    return tagged
      .filter(({ place }) => SMALL_WORDS.has((tokens[place] ?? '').toLowerCase()))
      .flatMap(({ place, word, number }) => {
        const beside: number[] = [];
        for (const step of [-1, 1]) {
          for (let at = place + step; Math.abs(at - place) <= 3 && isFree(at); at += step) beside.push(at);
        }
        // The nearest words come first, those on the left before those on the right. One is taken
        // less for the tag under test: if the small word has the number 3 times, the other must
        // have it more than 10 times; if only once, at least twice.
        const usual = beside
          .map((at) => tokens[at] ?? '')
          .filter((other) => !SMALL_WORDS.has(other.toLowerCase()))
          .find(
            (other) =>
              countOf(`${stemOf(other)} ${number}`) > Math.max(1, 5 * (countOf(`${word} ${number}`) - 1)),
          );
        return usual ? `${name}: ${number} on "${tokens[place]}" instead of "${usual}"` : [];
      });
  });
  expect(misplaced).toEqual([]);
});

test('no number stands on a small word beside one of its renderings', () => {
  const renderings = new Map(
    ['G', 'H'].flatMap((language) => {
      const text = readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8');
      const lexicon = parseDataFile<Lexicon>(text, `LEX_${language}`);
      // The letter goes before the lexicon's key to give the form that the verses use, such as
      // "H430". An entry without `kjv` gets an empty set and so never leads to a finding.
      return Object.entries(lexicon).map(([number, { kjv = '' }]): [string, Set<string>] => [
        language + number,
        new Set(kjv.match(/[A-Za-z]+/g)?.map(stemOf)),
      ]);
    }),
  );
  // How many of a number's tags stand on light words. Of 10 tags, 6 such make it a small word's
  // number, 5 don't; with 6 tags or fewer it never counts as one.
  const onLight = new Map<string, number>();
  for (const { tokens, tagged } of verses) {
    for (const { place, number } of tagged) {
      if (isLight(tokens[place])) onLight.set(number, (onLight.get(number) ?? 0) + 1);
    }
  }
  /** Whether small words are what a number means. */
  const isSmall = (number: string) => countOf(number) > 6 && (onLight.get(number) ?? 0) > countOf(number) / 2;
  const misplaced = verses.flatMap(({ name, tokens, tagged }) => {
    const taken = new Set(tagged.map(({ place }) => place));
    const isFree = (place: number) => /[a-z]/i.test(tokens[place] ?? '') && !taken.has(place);
    return tagged.flatMap(({ place, word, number }) => {
      // A light word that has the number more than three times is taken as a real rendering of it,
      // and left alone.
      if (!isLight(tokens[place]) || isSmall(number) || countOf(`${word} ${number}`) > 3) return [];
      const beside: number[] = [];
      for (const step of [-1, 1]) {
        for (let at = place + step; Math.abs(at - place) <= 3 && isFree(at); at += step) beside.push(at);
      }
      const rendering = beside
        .map((at) => tokens[at] ?? '')
        .find((other) => !isLight(other) && renderings.get(number)?.has(stemOf(other)));
      return rendering ? `${name}: ${number} on "${tokens[place]}" instead of "${rendering}"` : [];
    });
  });
  // The English has a phrase for these, or another word beside it happens to be a rendering.
  const trulySo = new Set(
    `NUM 3:49, DEU 7:7, DEU 28:43, JDG 9:38, 2SA 10:12, 1KI 13:21, 1KI 14:7, 1CH 29:3, EZR 7:18, JOB 18:20, PRO 11:10,
    PRO 17:12, ISA 46:8, JER 26:19, EZK 7:11, NAM 3:15, LUK 24:1, JHN 5:30, JHN 17:5, ROM 1:23, 1CO 11:25, 1CO 16:13,
    HEB 7:15`.split(/,\s+/),
  );
  expect(misplaced.filter((found) => !trulySo.has(found.replace(/: .*/, '')))).toEqual([]);
});

test('no word of the original is counted twice where the English has it in two places', () => {
  const isPunctuation = (token: string) => !/[a-z]/i.test(token);
  const doubled = verses.flatMap(({ name, tokens, tagged }) =>
    tagged.flatMap((first, index) => {
      // Only the next tag with the same number is looked at; a third is compared when the second
      // takes its turn as `first`.
      const second = tagged.slice(index + 1).find(({ number }) => number === first.number);
      // Beside each other stand true doubles, such as "surely die".
      if (!second || second === tagged[index + 1] || second.word === first.word) return [];
      const pair = [first, second];
      // Above 1 means that the word has this number elsewhere too. If both words do, each is a
      // rendering in its own right, and the pair isn't reported.
      const isWhole = ({ word, number }: Tagged) => countOf(`${word} ${number}`) > 1;
      const isSmall = ({ place }: Tagged) => SMALL_WORDS.has((tokens[place] ?? '').toLowerCase());
      if (tokens.slice(first.place, second.place).some(isPunctuation)) return [];
      if (pair.every(isWhole) || pair.some(isSmall)) return [];
      return `${name}: ${first.number} on "${tokens[first.place]}" and "${tokens[second.place]}"`;
    }),
  );
  // The original has the word twice in these, too.
  const trulyDoubled = new Set(
    `GEN 33:14, EXO 21:7, EXO 22:26, EXO 36:7, LEV 25:16, NUM 8:19, NUM 16:13, DEU 16:9, JDG 12:14, RUT 2:16, 1SA 29:3,
    2SA 12:14, 1KI 2:44, 1KI 6:24, 1KI 15:15, 1CH 13:14, 1CH 27:24, EST 1:7, PSA 39:5, PSA 145:4, ISA 10:1, ISA 21:7, ISA 25:11,
    JER 22:4, JER 23:32, JER 49:12, JER 51:31, EZK 2:3, EZK 46:12, DAN 3:20, MAT 24:31, JHN 7:26, ROM 14:5, 2CO 3:10,
    GAL 6:6, PHP 1:4, PHP 2:13, COL 3:25, 1TI 5:16, 1PE 2:24, 1JN 3:4`.split(/,\s+/),
  );
  expect(doubled.filter((found) => !trulyDoubled.has(found.replace(/:[^:]*$/, '')))).toEqual([]);
});
