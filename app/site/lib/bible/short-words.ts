import { isFiller } from './filler';

/** Words as people write them in messages, which nothing else is called. */
const SHORT = new Map(
  `ppl people, cuz because, bcuz because, becuz because, urself yourself, urs yours, 2day today, 2morrow tomorrow,
  2nite tonight, b4 before, 4ever forever, luv love, plz please, pls please`
    .split(/,\s+/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** Letters that stand for a word within a sentence only: "plan b" has none. */
const LETTERS = new Map([
  ['n', 'and'],
  ['w', 'with'],
  ['r', 'are'],
  ['b', 'be'],
]);

/** Who names these means the city of Ur: "Abraham left Ur", "where was Ur". */
const OF_UR =
  /\b(?:abra(?:ha)?m|terah|haran|chald\w+|babylon\w*|mesopotamia|city|cities)\b|^\s*wh\w+(?:['’]?s| is| was) ur\b/i;

/** "A lot of money", while Lot is Abraham's nephew, and lots are cast. */
const A_LOT = /\ba (?:whole )?lot(?: of)?\b|\blots(?: of\b|(?= more\b))/gi;

/** What may follow "bc" where it means "because", and no year. */
const AFTER_BECAUSE = /^(?:i|im|u|ur|you|your|he|she|it|its|we|they|god|jesus|the|my|of)$/i;

/**
 * A sentence with the short words of messages written out: "cast ur cares on him" with "your". A single word stays, and so
 * does what may be a name or belong to a number.
 */
export function writtenOut(text: string): string {
  const words = text.replace(A_LOT, 'much').split(/(?<=\s)(?=\S)/);
  if (words.length < 2) return text;
  const mayBeCity = OF_UR.test(text);
  return words
    .map((word, at) => {
      const [before = '', next = ''] = [words[at - 1]?.trim(), words[at + 1]?.trim()];
      return word.replace(/^[a-z\d]+(?=[,;!?.]*\s*$)/i, (typed) => {
        const short = typed.toLowerCase();
        const follows = /^[\p{L}\d]/u.test(next) && !/\d$/.test(before);
        if (short === 'u') return 'you';
        if (short === 'ur') return mayBeCity || !follows || isFiller(next.toLowerCase()) ? typed : 'your';
        if (short === 'bc') return follows && AFTER_BECAUSE.test(next) ? 'because' : typed;
        return SHORT.get(short) ?? ((follows && LETTERS.get(short)) || typed);
      });
    })
    .join('');
}
