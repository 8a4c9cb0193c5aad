/**
 * What came from a friend used to begin with what they had said to its owner: From Anna Berg: “…”. The stores put those words
 * beside the text when they read such a record, and then it says by whom it came. On every device that gives the same, and the
 * record is none the newer for it.
 */

/** Whether a record came from a friend before any of them said so itself: its id is the share's. */
export const isReceivedBefore = ({ id, gift }: { id?: unknown; gift?: unknown }): boolean =>
  gift === undefined && typeof id === 'string' && /^[nd]_[0-9a-f]{32}(_|$)/.test(id);

/** What a text begins with as it came is its sender's, whatever they are called. */
const FIRST = /^(?:From|De) [^\n“”]+: “.*/s;
const WORD = String.raw`[^\p{Ll}\d\s“”:][^\s“”:]*`;
/** Anywhere else, only a name tells it from a sentence like this: From the cross he says: “It is finished.” */
const NAMED = new RegExp(
  String.raw`(?<!\p{L})(?:From|De) (?:a friend|un amigo|${WORD}(?: (?:\p{Ll}{1,3} ){0,2}${WORD}){0,4}): “.*`,
  'su',
);

/**
 * The heading with a friend's words in a text that came with it. They may have quotations and several paragraphs, and its owner may
 * have written before and behind them, but for a text `asItCame`.
 */
export function headingIn(text: string, asItCame = false): string {
  // Whoever said nothing is only named, and whatever is quoted below belongs to the text.
  if (/^(?:From|De) [^\n“”]*[^\n“”.,:;!?](?:\n\n|$)/.test(text)) return '';
  const [words = ''] = (asItCame && FIRST.exec(text)) || NAMED.exec(text) || [];
  // A ” behind a number stands for inches, where another one closes the words.
  const end = asItCame ? /”(?=\n\n|$)/g : /(?<!\d)”|”(?=\n|$)|”(?![^“”]*”)/g;
  const ends = [...words.matchAll(end)].map(({ index }) => words.slice(0, index + 1));
  const count = (part: string, signs: RegExp) => part.split(signs).length;
  return ends.find((part) => count(part, /[“„]/) <= count(part, /”/)) ?? ends[0] ?? '';
}
