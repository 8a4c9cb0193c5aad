import { stemOf, withoutBrackets } from './renderings';

/** "dark(-ness)" and "(foot-) stool": a word, and what brackets before it or after it add to it. */
const CUT = /\(([^()]*-)\) ?([A-Za-z]+)|([A-Za-z]+) ?\(((?:[^()]* )?-[^()]+)\)/g;

/** A rendering whose brackets hold the word that the text has, as whole words: "darkness" and "dark" for חֹשֶׁךְ. */
export function inWholeWords(term: string, counts = new Map<string, number>()): string[] {
  const timesIn = (word: string) => counts.get(stemOf(word)) ?? 0;
  for (const { 0: cut, 1: before, 2: end = '', 3: bare = end, 4: after = '', index } of term.matchAll(CUT)) {
    const [left, right] = [term.slice(0, index), term.slice(index + cut.length)];
    const parts = (before ?? after).split(', ').map((part) => {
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
  const words = (last === end ? [0] : [0, 1, 2, 3]).map((cut) => first.slice(0, first.length - cut) + last);
  return stemOf(words[0] ?? '') === stemOf(start) ? '' : (words.find((word) => timesIn(word) > 0) ?? '');
}
