import { grouped } from '../../lib/basics/grouped';
import { escapeRegExp } from '../../lib/basics/markup';
import { whenNeeded } from '../../lib/basics/when-needed';
import { withoutSeams } from './rich-text/marks';
import { isInline, isRichJSON, isVerse, parseTree, type RichNode, textOf } from './rich-text/tree';
import type { RichText } from './types';

export interface Query {
  /** The searched text, taken literally. */
  find: string;
  caseSensitive?: boolean;
  /** Whether a letter without accents is only that, as for whoever corrects them. */
  accentSensitive?: boolean;
}

/** What a keyboard has one sign for, and word processors write with another. Whoever looks for no words means the very sign. */
const SAME_SIGNS = [/['‘’ʼ]/g, /["“”„]/g];

/** The Latin and Greek letters that have accents, by those without. */
const accented = whenNeeded(() =>
  grouped(
    [0xc0, 0x370, 0x1e00].flatMap((first) =>
      Array.from({ length: 512 }, (_, index) => String.fromCodePoint(first + index)),
    ),
    (letter) => letter.normalize('NFD').replace(/\p{Mn}/gu, ''),
  ),
);

const withAnyAccents = (letter: string) => `[${letter}${accented().get(letter)?.join('') ?? ''}]\\p{Mn}*`;

/** A letter that is typed without accents or vowel points is found with them, too, and one with them only so. */
export function patternOf({ find, caseSensitive, accentSensitive }: Query): RegExp {
  const letters = escapeRegExp(find);
  const words = accentSensitive ? letters : letters.replace(/\p{L}(?!\p{Mn})/gu, withAnyAccents);
  const signs = /[\p{L}\p{N}]/u.test(find) ? SAME_SIGNS : [];
  const source = signs.reduce((made, sign) => made.replace(sign, sign.source), words);
  return new RegExp(source, caseSensitive ? 'gu' : 'giu');
}

/** A text behind which a sentence begins. An initial ends none. */
const SENTENCE_START = /(^|\n|(?<!(^|\P{L})\p{Lu})[.!?…]["'”’)]*\s)[\s"'“‘(¿¡]*$/u;

/**
 * A replacement stands as it was typed. Only where what it replaces begins a sentence with a capital it does so, too, and in a line of
 * capitals it has no others. Not where nothing but those was to change.
 */
function fitted(
  replacement: string,
  { 0: found, index, input: line }: RegExpExecArray,
  find: string,
): string {
  const [first = ''] = found;
  const isSmall = replacement === replacement.toLowerCase() && replacement !== found.toLowerCase();
  const isSameStart = replacement !== find && replacement.charAt(0) === find.charAt(0);
  if (!(isSmall || isSameStart) || first === first.toLowerCase()) return replacement;
  const areCapitals = /\p{Lu}.*\p{Lu}/u.test(found) && line === line.toUpperCase();
  if (isSmall && areCapitals) return replacement.toUpperCase();
  return SENTENCE_START.test(line.slice(0, index))
    ? replacement.replace(/^./u, (one) => one.toUpperCase())
    : replacement;
}

/** What is found in a line, from one of its letters to another, and the words for its place. */
interface Found {
  from: number;
  to: number;
  words: string;
}

const wordsAndSpaces = (text: string) => text.match(/\s+|\S+/g) ?? [text];

/** A replacement word by word: each looks like the one whose place it takes, and those with which both end stay as they are. */
function byWords({ from, words }: Pick<Found, 'from' | 'words'>, old: string): Found[] {
  const [before, after] = [wordsAndSpaces(old), wordsAndSpaces(words)];
  const most = Math.min(before.length - Number(after.length > before.length), after.length);
  let same = 0;
  while (same < most && before.at(-1 - same) === after.at(-1 - same)) same++;
  const [gone, next] = [before.slice(0, before.length - same), after.slice(0, after.length - same)];
  let end = from;
  return gone.flatMap((word, index) => {
    const start = end;
    end += word.length;
    const own = next.slice(index, index === gone.length - 1 ? undefined : index + 1).join('');
    return own === word ? [] : { from: start, to: end, words: own };
  });
}

/** Puts words into a line, whatever looks it has. They look like the first letter that they replace. */
function putInto(runs: RichNode[], found: Found[]): RichNode[] {
  let end = 0;
  const made = runs.map((run) => {
    const { text } = run;
    const start = end;
    end += text?.length ?? 1;
    if (text === undefined) return run;
    let [own, at] = ['', start];
    for (const { from, to, words } of found) {
      if (to <= start || from >= end) continue;
      own += text.slice(at - start, Math.max(from - start, 0)) + (from >= start ? words : '');
      at = to;
    }
    return { ...run, text: own + text.slice(at - start) };
  });
  return withoutSeams(made.filter(({ text }) => text !== ''));
}

/**
 * Replaces in the writer's words, line by line. Those of the Bible aren't the writer's. In the replacement "$&" stands for what was found,
 * and "$$" for a dollar sign. A field without changes comes back as it is.
 */
export function replaceIn(
  value: RichText,
  query: Query,
  replacement: string,
): { value: RichText; matches: number } {
  const pattern = patternOf(query);
  let matches = 0;
  let isChanged = false;
  function inLine(runs: RichNode[]): RichNode[] {
    const line = runs.map(({ text }) => text ?? '\n').join('');
    const places = [...line.matchAll(pattern)];
    const found = places.flatMap((place) => {
      const { index, 0: old } = place;
      const own = old.replace(old, replacement);
      const words = query.caseSensitive ? own : fitted(own, place, query.find);
      return words === old ? [] : byWords({ from: index, words }, old);
    });
    matches += places.length;
    isChanged ||= found.length > 0;
    return found.length > 0 ? putInto(runs, found) : runs;
  }
  function inNode(node: RichNode): RichNode {
    if (isVerse(node) || !node.content) return node;
    const content = node.content.map(inNode);
    return { ...node, content: content.some(isInline) ? inLine(content) : content };
  }

  const tree = isRichJSON(value) && parseTree(value);
  const replaced = tree
    ? JSON.stringify(inNode(tree))
    : textOf({ type: 'doc', content: inLine([{ type: 'text', text: value }]) });
  return { value: isChanged ? replaced : value, matches };
}
