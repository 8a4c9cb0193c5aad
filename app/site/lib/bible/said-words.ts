import { isFiller, wordsIn } from './filler';
import { inFull, inOneSpelling } from './spellings';
import { stem } from './stem';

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
near, nearer, close, closer
destroy, destruction, demolish
`;
const families = new Map(
  EITHER.split('\n').flatMap((line) => {
    const [first = '', ...others] = line.split(', ').map((word) => stem(inOneSpelling(word)));
    return others.map((other) => [other, first] as const);
  }),
);

/** The words in which somebody tells of a passage, without their apostrophes: "day 4" as "fourth day". */
export const saidWords = (text: string): string[] =>
  wordsIn(text.replace(/(?<=\p{L})['’](?=\p{L})/gu, '').replace(/\bday (\d)\b/gi, '$1th day'));

/** The same with each word in full: among the few of a phrase, small ones count, and many write "do not" for "dont". */
export const saidInFull = (text: string): string[] =>
  saidWords(
    inFull(text)
      .replace(/\b(do|does|did)n['’]?t\b/gi, '$1 not')
      .replace(/\bcannot\b/gi, 'can not'),
  );

/** What all forms of a word have in common, and those that mean the same: "child" for "kids" and "babies". */
export function commonForm(word: string): string {
  if (isFiller(word)) return word;
  const own = stem(inOneSpelling(word));
  return families.get(own) ?? own;
}
