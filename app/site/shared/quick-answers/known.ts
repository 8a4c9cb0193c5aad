import { nearestWord } from '../../lib/basics/misspelt';
import { isFiller, wordsIn } from '../../lib/bible/filler';
import { type BookPassage, readPassages, writePassage } from '../../lib/bible/references';
import { inOneSpelling } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { placeOfVerse, type WordsOfVerses } from '../../lib/bible/told-passage';
import { storyNames } from '../../topics/core/named-passages';
import { KNOWN_VERSES } from './known-verses';

/** What somebody may say to ask for a passage. */
interface Phrase {
  ref: string;
  /** Whether it is a story's name, which only means that story as a whole: the "red sea" isn't the dead one. */
  isName: boolean;
  words: Set<string>;
  /** The sum of what its words weigh. */
  weight: number;
}

/** How much a small word counts beside one that tells something. */
const SMALL = 0.12;
/** So much of a text and of a phrase has to be the same. */
const ALIKE = 0.72;
/** Or so much of the phrase, and this much of the text: "can god forgive me if i keep messing up". */
const NEARLY_ALL = 0.9;
const HALF = 0.42;
/** Who asks whether or when Jesus did or felt something means the verse that tells so, though it may tell more. */
const DEED_OF_JESUS = /^\s*(?:(?:when|where|why|how) )?(?:did|was|has) jesus\s/i;
const TOLD = 0.65;

/** What people call a verse without telling anything of it: "what's the part where …", "who was the guy …". */
const CALLED =
  /^(?:part|bit|story|quote|line|guy|man|woman|lady|boy|girl|person|place|time|chapter|thing|question|answer|christians?)$/;
const isSmall = (word: string) => isFiller(word) || CALLED.test(word);

/** What people call by either word. */
const EITHER = `
child, kid, toddler, baby, infant
mother, mum, mom, mummy, mommy, mam
father, dad, daddy
grandmother, grandma, granny, gran, nan
anger, mad, furious
happy, glad, joyful
scared, afraid, frightened, terrified
cry, weep, sob
throw, toss, chuck, fling
cut, chop, slice
flip, overturn, tip
kill, murder, slay
boat, ship
sick, ill, unwell
create, make, invent
heal, cure
money, cash
large, big, huge, giant, massive
wise, clever, smart
bad, naughty, wicked, evil
tired, exhausted, worn
remarry, rewed
coat, robe, cloak, jacket
shout, yell, scream
church, congregation
pastor, minister, preacher, vicar
baptize, christen
quarrel, argue, row
`;
const families = new Map(
  EITHER.split('\n').flatMap((line) => {
    const [first = '', ...others] = line.split(', ').map((word) => stem(inOneSpelling(word)));
    return others.map((other) => [other, first] as const);
  }),
);

const bare = (text: string) =>
  wordsIn(text.replace(/(?<=\p{L})['’](?=\p{L})/gu, '').replace(/\bday (\d)\b/gi, '$1th day'));
const stemOf = (word: string) => {
  if (isFiller(word)) return word;
  const own = stem(inOneSpelling(word));
  return families.get(own) ?? own;
};

const said = KNOWN_VERSES.split('\n').flatMap((line) => {
  const [, ref = '', phrases = ''] = /^(.+?\d): (.+)$/.exec(line) ?? [];
  return phrases ? phrases.split(', ').map((phrase) => ({ ref, words: bare(phrase) })) : [];
});
/** The words that such phrases have, for those that are misspelt. */
export const spellings = new Map(said.flatMap(({ words }) => words).map((word) => [word, 0]));
const names = storyNames().map(({ ref, name }) => ({ ref, words: bare(name), isName: true }));
const phrases: Phrase[] = [...said.map((one) => ({ ...one, isName: false })), ...names].map((one) => ({
  ...one,
  words: new Set(one.words.map(stemOf)),
  weight: 0,
}));
const times = new Map<string, number>();
for (const { words } of phrases) for (const word of words) times.set(word, (times.get(word) ?? 0) + 1);

/** The rarer a word is, the more it tells. */
const weightOf = (word: string) =>
  Math.log(phrases.length / (times.get(word) ?? 1)) * (isSmall(word) ? SMALL : 1);
const weigh = (words: Iterable<string>) => [...words].reduce((sum, word) => sum + weightOf(word), 0);
for (const phrase of phrases) phrase.weight = weigh(phrase.words);

/**
 * The passages that people ask for in such words, the likeliest first. What `isWord` doesn't know by its stem is taken for
 * a slip of the keys.
 */
export function passagesAskedFor(text: string, isWord: (stem: string) => boolean): BookPassage[] {
  const meant = (word: string) =>
    word.length < 5 || spellings.has(word) || isWord(stemOf(word))
      ? word
      : (nearestWord(word, spellings) ?? word);
  const words = new Set(bare(text).map(meant).map(stemOf));
  const weight = weigh(words);
  const likeness = new Map<string, number>();
  for (const phrase of phrases) {
    const common = weigh([...phrase.words].filter((word) => words.has(word)));
    const alike = (2 * common) / (phrase.weight + weight);
    const isWithin = common > phrase.weight * NEARLY_ALL && common > weight * HALF;
    const isWhole = !phrase.isName || [...phrase.words].every((word) => isFiller(word) || words.has(word));
    if (isWhole && (alike > ALIKE || isWithin) && alike > (likeness.get(phrase.ref) ?? 0))
      likeness.set(phrase.ref, alike);
  }
  return [...likeness].sort(([, a], [, b]) => b - a).flatMap(([ref]) => readPassages(ref).slice(0, 1));
}

/** The whole story, where a single verse is found that begins it. */
export function storyFrom(passage: BookPassage): BookPassage {
  if (passage.v2 !== null || passage.c2) return passage;
  const start = writePassage(passage);
  const story = phrases.find(({ ref, isName }) => isName && ref.startsWith(`${start}-`));
  return readPassages(story?.ref ?? '')[0] ?? passage;
}

/** The words of all these phrases, by the verse that they tell of. */
export const toldOfVerses = (): WordsOfVerses => (toldOf ??= wordsByVerse());
let toldOf: WordsOfVerses | undefined;

function wordsByVerse(): WordsOfVerses {
  const byVerse: WordsOfVerses = new Map();
  for (const { ref, words } of phrases) {
    // A single verse is read much faster than a range.
    const [passage] = readPassages(ref.replace(/-.*/, ''));
    const place = passage ? placeOfVerse(passage) : -1;
    byVerse.set(place, new Set([...(byVerse.get(place) ?? []), ...words]));
  }
  return byVerse;
}

/** The passage that tells what is asked of Jesus: "did jesus ever get angry". */
export function passageToldOfJesus(text: string): BookPassage | undefined {
  const words = new Set(bare(text).map(stemOf));
  const telling = [...words].filter((word) => !isSmall(word));
  if (!DEED_OF_JESUS.test(text) || telling.length < 2) return undefined;
  const weight = weigh(words);
  const [best] = phrases
    .filter((phrase) => telling.every((word) => phrase.words.has(word)))
    .map((phrase) => {
      const common = weigh([...phrase.words].filter((word) => words.has(word)));
      return { ref: phrase.ref, alike: (2 * common) / (phrase.weight + weight) };
    })
    .sort((a, b) => b.alike - a.alike);
  return best && best.alike > TOLD ? readPassages(best.ref)[0] : undefined;
}
