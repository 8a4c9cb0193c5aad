import { withoutBrackets } from '../../app/site/lib/bible/lexicon';
import { isLight, stemOf, tellingWords } from './renderings';

/** "(foot-) stool" and "dark(-ness)": a word, and what brackets before it or after it add to it. */
const ADDED_BEFORE = /\(([^()]*-)\) ?([A-Za-z]+)/g;
const ADDED_AFTER = /([A-Za-z]+) ?\(((?:[^()]* )?-[^()]+)\)/g;

/** A rendering whose brackets hold the word that the text has, as whole words: "darkness" and "dark" for חֹשֶׁךְ. */
export function inWholeWords(term: string, counts = new Map<string, number>()): string[] {
  const timesIn = (word: string) => counts.get(stemOf(word)) ?? 0;
  for (const match of [...term.matchAll(ADDED_BEFORE), ...term.matchAll(ADDED_AFTER)]) {
    const [cut, first = '', last = ''] = match;
    const before = first.endsWith('-');
    const [added, bare] = before ? [first, last] : [last, first];
    const [left, right] = [term.slice(0, match.index), term.slice(match.index + cut.length)];
    const parts = added.split(', ').map((part) => {
      const word = before ? joined(part, bare, timesIn) : joined(bare, part, timesIn);
      return { part, word: timesIn(word) > timesIn(bare) ? word : '' };
    });
    const words = parts.flatMap(({ word }) => word || []);
    if (words.length === 0 || left.split('(').length > left.split(')').length) continue;
    const others = parts.flatMap(({ part, word }) => (word ? [] : part)).join(', ');
    const bracket = others && (others.startsWith('-') ? `(${others})` : ` (${others}) `);
    const rest = inOneLine(before ? `${left}${bracket}${bare}${right}` : `${left}${bare}${bracket}${right}`);
    return [
      ...words.map((word) => inOneLine(withoutBrackets(left) + word + withoutBrackets(right))),
      ...(rest.includes('(') || timesIn(bare) > 0 ? inWholeWords(rest, counts) : []),
    ];
  }
  return [term];
}

const inOneLine = (text: string) => text.replace(/ +(?=,)|(?<= ) +/g, '').trim();

/** Two parts of a word as one that the text has, or nothing: "captive" and "-ity" are "captivity". */
function joined(start: string, end: string, timesIn: (word: string) => number): string {
  const [first, last] = [start.replace(/-$/, ''), end.replace(/^-/, '')];
  if (first === start && last === end) return '';
  // Of "servant(-s)" nothing is cut: it would become "serves".
  const cuts = last === end || last === 's' ? [0] : [0, 1, 2, 3];
  const words = cuts.map((letters) => first.slice(0, first.length - letters) + last);
  return words.find((word) => stemOf(word) !== stemOf(start) && timesIn(word) > 0) ?? '';
}

/** "put (bring, take) away": a word, others that may stand in its place, and the rest. */
const INSTEAD = /^([a-z]+) \(([a-z]+(?:, [a-z]+)*)\) ([a-z].*)$/;

/** A rendering that begins with the word that the text has, where that is in its brackets: "pour (gush) out". */
export function withUsualWord(term: string, counts = new Map<string, number>()): string {
  const [, first = '', inside = '', rest = ''] = INSTEAD.exec(term) ?? [];
  const [usual = '', ...others] = mostFrequent(inside, counts);
  const times = timesOf(usual, counts);
  if (isLight(usual) || times <= timesOf(first, counts) || times <= timesOf(rest, counts)) return term;
  return `${usual} (${[first, ...others].join(', ')}) ${rest}`;
}

/** A word, and what may follow it. */
const FOLLOWED = /^([A-Za-z]+) \(([a-z]+(?: [a-z]+)*(?:, [a-z]+(?: [a-z]+)*)*)\)$/;

/** What says nothing of its own behind another word. */
const SMALL = new Set(
  'that then as so more also man men own another again same very god self be not'.split(' '),
);

/** A rendering with what the text has behind it at least as often as itself: "commit fornication", "fir tree". */
export function completed(term: string, counts = new Map<string, number>()): string {
  const [, first = '', inside = ''] = FOLLOWED.exec(term) ?? [];
  const [usual = '', ...others] = mostFrequent(inside, counts);
  const times = timesOf(usual, counts);
  if (times === 0 || times < timesOf(first, counts) || usual.split(' ').some((word) => SMALL.has(word)))
    return term;
  return `${first} ${usual}${others.length > 0 ? ` (${others.join(', ')})` : ''}`;
}

const mostFrequent = (inside: string, counts: Map<string, number>) =>
  inside.split(', ').toSorted((a, b) => timesOf(b, counts) - timesOf(a, counts));

const timesOf = (words: string, counts: Map<string, number>) =>
  Math.max(0, ...tellingWords(words).map((word) => counts.get(stemOf(word)) ?? 0));
