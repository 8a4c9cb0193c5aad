import { cut } from '../../lib/basics/values';
import { withEllipsis } from '../../lib/basics/wording';
import { isEverybodys, linkForOthers } from '../../lib/links/resource';
import { type Thing, withName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';

/** A longer address doesn't reach every mail program whole. */
const MAX_ADDRESS = 2000;
const MAX_SUBJECT = 117;
/** What is longer has no spaces between its words, as in Chinese. */
const MAX_WORD = 40;

/** A thing as text, for people: a passage with its reference behind it, anything else below its name. */
export function quotation(thing: Thing): string {
  const { type, name, text } = thing;
  if (type !== 'verse') return withName(name, wordsOfThing(thing));
  return joined(text, text ? `— ${phrase(name)}` : phrase(name));
}

/** What a thing says to people, with its passages below. A document names them itself. */
export const wordsOfThing = ({ type, text, passages }: Thing): string =>
  joined(text, type === 'doc' && text ? '' : phrase(passages));

const joined = (...lines: string[]) => lines.filter(Boolean).join('\n');

/** The address that opens a mail with a thing and its link, and whether there is room for all of it. */
export function letterAbout(thing: Thing): { address: string; isWhole: boolean } {
  const { type, name, text } = thing;
  // Nobody else can open what lies in the writer's own tools.
  const link = isEverybodys({ type }) ? linkForOthers(thing.link) : '';
  const subject = encodeURIComponent(withEllipsis(phrase(name), MAX_SUBJECT));
  const addressWith = (words: string) => {
    const body = [words, link].filter(Boolean).join('\n\n');
    return `mailto:?subject=${subject}&body=${encodeURIComponent(body)}`;
  };
  const fits = (words: string) => addressWith(words).length <= MAX_ADDRESS;
  const whole = quotation(thing);
  if (fits(whole)) return { address: addressWith(whole), isWhole: true };
  // Each verse has a line of its own.
  const verses = type === 'verse' ? beginningsOf(text, linesOf) : [];
  const shorter = [
    ...verses.map((some) => quotation({ ...thing, text: some })),
    ...beginningsOf(whole, wordsOf),
  ];
  return { address: addressWith(shorter.find(fits) ?? ''), isWhole: false };
}

/** Each with the sign that ends it. */
const linesOf = (text: string) => text.split(/(?<=\n)/);
const wordsOf = (text: string) =>
  text.split(/(?<= )/).flatMap((word) => (word.length > MAX_WORD ? [...word] : word));

/** What a text is without its last lines or words, the longest first. */
function beginningsOf(text: string, partsOf: (text: string) => string[]): string[] {
  const parts = partsOf(cut(text, MAX_ADDRESS)).slice(0, -1);
  return parts.map((_, index) => `${parts.slice(0, parts.length - index).join('')}…`);
}
