import { type AkinWords, DIRECTIONS } from '../../app/site/lib/bible/akin-words';

/** How often a text has each word. */
export type Told = Map<string, number>;

/** After so many turns the directions hardly change. */
const TURNS = 12;

/** A word of a text, by its place among all words, and how much of the text it is. */
interface Part {
  word: number;
  weight: number;
}

/**
 * In which directions texts differ most, and how far each of their words lies in these. Words that never stand together, but beside
 * the same others, lie near each other: "wages" and "salary".
 */
export function directionsOf(texts: Told[]): AkinWords {
  const timesTold: Told = new Map();
  for (const word of texts.flatMap((told) => [...told.keys()]))
    timesTold.set(word, (timesTold.get(word) ?? 0) + 1);
  const shared = [...timesTold].filter(([, times]) => times > 1);
  const rarity = shared.map(([, times]) => Math.log(texts.length / times));
  const places = new Map(shared.map(([word], place) => [word, place]));
  const parts = texts.map((told) => partsOf(told, places, rarity));
  let ofTexts = Float64Array.from({ length: texts.length * DIRECTIONS }, (_, at) => Math.sin(at * at));
  let ofWords = new Float64Array();
  // Each turn draws them nearer to where the most texts lie.
  for (let turn = 0; turn < TURNS; turn++) {
    setApart(ofTexts);
    ofWords = new Float64Array(shared.length * DIRECTIONS);
    eachPart(parts, (text, word, weight) => add(ofWords, word, ofTexts, text, weight));
    ofTexts = new Float64Array(ofTexts.length);
    eachPart(parts, (text, word, weight) => add(ofTexts, text, ofWords, word, weight));
  }
  return { words: shared.map(([word]) => word), directions: inBytes(ofWords, rarity) };
}

/** Longer texts count no more than others, and the rarer a word is, the more it tells. */
function partsOf(told: Told, places: Map<string, number>, rarity: number[]): Part[] {
  const parts = [...told].flatMap(([one, times]) => {
    const word = places.get(one);
    return word === undefined ? [] : [{ word, weight: Math.log1p(times) * (rarity[word] ?? 0) }];
  });
  const whole = Math.hypot(...parts.map(({ weight }) => weight)) || 1;
  return parts.map(({ word, weight }) => ({ word, weight: weight / whole }));
}

function eachPart(texts: Part[][], use: (text: number, word: number, weight: number) => void): void {
  for (const [text, parts] of texts.entries()) for (const { word, weight } of parts) use(text, word, weight);
}

/** Adds to a row of one table so much of another's. */
function add(to: Float64Array, row: number, from: Float64Array, other: number, weight: number): void {
  for (let at = 0; at < DIRECTIONS; at++) {
    const place = row * DIRECTIONS + at;
    to[place] = (to[place] ?? 0) + weight * (from[other * DIRECTIONS + at] ?? 0);
  }
}

/** Makes the columns of a table as long as each other, and takes out of each what those before it have. */
function setApart(table: Float64Array): void {
  const rows = Array.from({ length: table.length / DIRECTIONS }, (_, row) => row * DIRECTIONS);
  const common = (one: number, other: number) =>
    rows.reduce((sum, row) => sum + (table[row + one] ?? 0) * (table[row + other] ?? 0), 0);
  for (let column = 0; column < DIRECTIONS; column++) {
    for (let before = 0; before < column; before++) {
      const part = common(column, before);
      for (const row of rows)
        table[row + column] = (table[row + column] ?? 0) - part * (table[row + before] ?? 0);
    }
    const length = Math.sqrt(common(column, column)) || 1;
    for (const row of rows) table[row + column] = (table[row + column] ?? 0) / length;
  }
}

/** Each word's direction as long as the word is rare, which is what it tells, and then all in bytes. */
function inBytes(ofWords: Float64Array, rarity: number[]): string {
  const sized = new Float64Array(ofWords.length);
  for (const [word, rare] of rarity.entries()) {
    const start = word * DIRECTIONS;
    const length = Math.hypot(...ofWords.subarray(start, start + DIRECTIONS)) || 1;
    add(sized, word, ofWords, word, rare / length);
  }
  const most = sized.reduce((most, one) => Math.max(most, Math.abs(one)), 0);
  return Buffer.from(Int8Array.from(sized, (one) => Math.round((one / most) * 127)).buffer).toString(
    'base64',
  );
}
