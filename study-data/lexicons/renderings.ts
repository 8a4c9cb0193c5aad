import { textPlaces, type VerseRow } from '../../app/site/lib/bible/verse-text';

/** How often the text renders a Strong's number by a word. Its forms count as one: "love", "loved" and "loveth". */
export type RenderingCounts = Map<string, Map<string, number>>;

export function countRenderings(rows: VerseRow[]): RenderingCounts {
  const counts: RenderingCounts = new Map();
  for (const [, , tokens, strongs = {}] of rows) {
    for (const place of textPlaces(tokens)) {
      const number = strongs[place];
      if (!number) continue;
      const words = counts.get(number) ?? new Map<string, number>();
      const stem = stemOf(tokens[place] ?? '');
      counts.set(number, words.set(stem, (words.get(stem) ?? 0) + 1));
    }
  }
  return counts;
}

/**
 * Renderings by how often the text has them, and "sin" before "offer for sin"; those that it lacks stay in their order,
 * after the others.
 */
export function mostFrequentFirst(terms: string[], counts = new Map<string, number>()): string[] {
  const times = new Map(terms.map((term) => [term, timesOf(term, counts)]));
  return terms.toSorted((a, b) => (times.get(b) ?? 0) - (times.get(a) ?? 0));
}

/** Of "be able" and "come to pass", "able" and "pass" count: the other words are in many renderings. */
const LIGHT = new Set(
  'a an the be to of in on up down out at by for with from into unto upon over through about round one it self come go make have do again back away forth off together'.split(
    ' ',
  ),
);

function timesOf(term: string, counts: Map<string, number>): number {
  const words = withoutBrackets(term).match(/[A-Za-z]+/g) ?? [];
  const telling = words.filter((word) => !LIGHT.has(word.toLowerCase()));
  const times = (telling.length > 0 ? telling : words).map((word) => counts.get(stemOf(word)) ?? 0);
  const most = Math.max(0, ...times);
  return most && most - times.length / 100;
}

export function withoutBrackets(term: string): string {
  const bare = term.replace(/\([^()]*\)/g, '');
  return bare === term ? term : withoutBrackets(bare);
}

/** Verbs whose past has no common beginning with them, or would lose it. */
const IRREGULAR = new Map(
  `was be, were be, is be, are be, am be, art be, been be, wast be, had have, hath have, hast have, did do, doth do,
  went go, gone go, came come, said say, saith say, saidst say, spake speak, spoken speak, told tell, gave give,
  given give, took take, taken take, brought bring, thought think, thoughts think, sought seek, taught teach, caught catch,
  bought buy, sold sell, saw see, seen see, knew know, known know, made make, heard hear, kept keep, left leave,
  fell fall, fallen fall, stood stand, sat sit, slew slay, slain slay, ate eat, eaten eat, drank drink, drunk drink,
  wrote write, written write, bare bear, born bear, borne bear, began begin, begun begin, built build, chose choose,
  chosen choose, drew draw, drawn draw, fled flee, fought fight, found find, forgave forgive, forgiven forgive,
  forsook forsake, forsaken forsake, held hold, laid lie, lay lie, led lead, lost lose, met meet, rose rise,
  risen rise, arose arise, ran run, sent send, smote smite, smitten smite, sware swear, sworn swear, wept weep,
  won win, men man, women woman, children child, feet foot, teeth tooth, brethren brother, dwelt dwell, burnt burn,
  died die, dead die, lies lie, dying die, broke break, brake break, broken break, clave cleave, grew grow,
  hid hide, hidden hide, shewn shew, stolen steal, stole steal, strove strive, threw throw, wore wear, wist wit,
  begat beget, begotten beget, bound bind, rent rend, abode abide, spent spend, shorn shear, drave drive, drove drive,
  driven drive, swept sweep, wolves wolf, thieves thief, leaves leaf, staves staff,
  overthrew overthrow, overthrown overthrow,
  forbad forbid, forgotten forget, forgat forget, blew blow, blown blow, sprang spring, sprung spring, overcame overcome,
  became become, withdrew withdraw, thrown throw, dealt deal, drunken drink, sank sink, sunk sink, wrung wring, shone shine, shot shoot, fed feed,
  would will, got get, gat get, gotten get, wives wife, knives knife, calves calf, mice mouse,
  done do, wrought work, trodden tread, trode tread, torn tear, woven weave, slept sleep, rode ride, awoke awake,
  stank stink, felt feel, sung sing, sang sing, loaves loaf, oxen ox, rang ring, stuck stick, lives life,
  camest come, wentest go, gavest give, broughtest bring, sentest send, drewest draw`
    .split(/,\s*/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** What a word's forms have in common: "lov" of "love", "loved" and "loveth". */
export function stemOf(token: string): string {
  const word = token.toLowerCase().replace(/'s?$|[^a-z]/g, '');
  const base = IRREGULAR.get(word) ?? word.replace(/men$/, 'man');
  if (base.length < 3 || base === 'one') return base;
  return base
    .replace(/(?<=..)(?:(?<=[aeiouy].*)ings?|eth|edst|est|(?<!e)ed|es|s|e)$/, '')
    .replace(/([^aeiou])\1$/, '$1')
    .replace(/(?<=..)y$/, 'i');
}
