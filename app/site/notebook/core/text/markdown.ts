import { BOLD } from '../../../lib/basics/pieces';
import { depthOf, isItem, widthBefore } from './signs';

/** A stretch of a line that looks the same throughout. */
export interface Run {
  text: string;
  bold: boolean;
  italic: boolean;
}

export type Block =
  | { kind: 'heading'; level: 1 | 2; text: string }
  | { kind: 'quote'; runs: Run[] /** How many tabs it is in, within a point. */; depth: number }
  | { kind: 'paragraph'; runs: Run[] /** Whether it is an item right below another. */; isNext: boolean }
  | { kind: 'list'; items: { depth: number; runs: Run[] }[] }
  | { kind: 'rule' };

/** A note's text as the preview shows it: a block for each line that isn't blank, and one for each run of items. */
export function parseMarkdown(text: string): Block[] {
  const blocks: Block[] = [];
  let items: Extract<Block, { kind: 'list' }>['items'] | undefined;
  const lines = text.split('\n');
  for (const [index, line] of lines.entries()) {
    // Only within a list can an item be further in. A firm space tells that a sign is a word.
    const [marked = '', marker] =
      (items ? /^[ \t]*([•-])[^\S\u00a0]+/.exec(line) : null) ?? /^(##?|[>•-])[^\S\u00a0]+/.exec(line) ?? [];
    const rest = line.slice(marked.length);
    if (marker === '-' || marker === '•') {
      if (!items) {
        items = [];
        blocks.push({ kind: 'list', items });
      }
      items.push({ depth: depthOf(line), runs: inlineMarkdown(rest) });
      continue;
    }
    items = undefined;
    if (marker === '>')
      blocks.push({ kind: 'quote', runs: inlineMarkdown(rest), depth: widthBefore(line) / 4 });
    else if (marker) blocks.push({ kind: 'heading', level: marker === '#' ? 1 : 2, text: rest });
    else if (isRule(line)) blocks.push({ kind: 'rule' });
    else if (line.trim()) {
      const isNext = isItem(line) && isItem(lines[index - 1]);
      // Bullets below a number are lines as that one is.
      const words = line.replace(/^([ \t]+)-(?=[ \t])/, '$1•');
      blocks.push({ kind: 'paragraph', runs: inlineMarkdown(words), isNext });
    }
  }
  return blocks;
}

export function isRule(line: string): boolean {
  return /^[─—-]{4,}$/.test(line.trim());
}

/** A note's text for fields and programs that read none of its signs, but for those of lists. */
export const forOtherFields = (text: string): string =>
  withoutBrackets(text)
    .split('\n')
    .map((line) => {
      const runs = inlineMarkdown(line.replace(/^(?:##?|>)[ \t]+/, ''));
      return runs.map((run) => run.text).join('');
    })
    .join('\n');

/** A note's text where nobody reads its signs, as on paper: line by line, with a bullet before each item of a list. */
export const withoutSigns = (body: string): string =>
  forOtherFields(body).replace(/^([ \t]*)-[ \t]+/gm, '$1• ');

/** A text whose links to other notes are their titles. */
export const withoutBrackets = (text: string): string => text.replace(/\[\[(.*?)\]\]/g, '$1');

/** An address, or the name of a file. */
const ADDRESS = /:\/\/|www\.|\.[a-z]{2,}\/|\w@\w|\w\.[a-z][a-z\d]{1,3}\W*$/;

const ALONE = String.raw`(?<!\S)_(?![^\s,.;:!?])`;
/** Signs between which no word is marked: "My shepherd is _ and he _ me." */
const GAPS = new RegExp(`${ALONE}(?=[^_]*${ALONE})|(?<=${ALONE}[^_]*)${ALONE}`, 'g');

/** The outer ones where a word has two on each side, as some write bold ones. Two such words would mark what is between them. */
const DOUBLED = /(?<![\p{L}\p{N}_])_(?=_[^\s_])|(?<=[^\s_]_)_(?![\p{L}\p{N}_])/gu;

const LETTER = /[\p{L}\p{N}]/u;

/** A line without underscores that only join two words, and would mark all up to the next one: "file_a and file_b". */
function withoutJoints(line: string): string {
  const isJoint = (at: number) => LETTER.test(line[at - 1] ?? '') && LETTER.test(line[at + 1] ?? '');
  let left = line;
  for (let at = line.indexOf('_'); at >= 0; ) {
    const next = line.indexOf('_', at + 1);
    if (next < 0) break;
    const isMark =
      !isJoint(at) || !/\s/.test(line.slice(at, next)) || !(isJoint(next) || /\s/.test(line[next - 1] ?? ''));
    if (!isMark) left = `${left.slice(0, at)}-${left.slice(at + 1)}`;
    at = isMark ? line.indexOf('_', next + 1) : next;
  }
  return left;
}

/**
 * A line with others in the place of underscores that are no signs: those within an address, of a gap that is to be filled in, doubled ones, and
 * those that join two words.
 */
export const withSignsOnly = (line: string): string =>
  line.includes('_') ? withoutJoints(withoutAddresses(line.replace(GAPS, '-').replace(DOUBLED, '-'))) : line;

const withoutAddresses = (line: string): string =>
  line.replace(/\S+/g, (word) => {
    if (!word.includes('_')) return word;
    const start = word.search(/[\p{L}\p{N}]/u);
    if (start < 0) return word.includes('__') ? word.replaceAll('_', '-') : word;
    return ADDRESS.test(word) ? word.slice(0, start) + word.slice(start).replace(/_(?=[\w/])/g, '-') : word;
  });

/** A line's runs, wherever a note is read. Bold is read first, and italics may reach across it. */
export function inlineMarkdown(line: string): Run[] {
  // Splitting at a pattern with a group leaves what the group took at the odd places.
  const stretches = line.split(BOLD);
  const signs = withSignsOnly(line).split(BOLD).join('');
  const emphasised = [...signs.matchAll(/_[^_]+_/g)];
  const markers = new Set(emphasised.flatMap(({ index, 0: span }) => [index, index + span.length - 1]));
  const runs: Run[] = [];
  let position = 0;
  let italic = false;
  for (const [place, stretch] of stretches.entries()) {
    let run: Run | undefined;
    for (const piece of stretch.split(/(_)/).filter(Boolean)) {
      if (markers.has(position)) {
        italic = !italic;
        run = undefined;
      } else if (run) {
        run.text += piece;
      } else {
        run = { text: piece, bold: place % 2 === 1, italic };
        runs.push(run);
      }
      position += piece.length;
    }
  }
  return runs;
}

/** A stretch of a line in the signs of a note. They stand close to its words, or they would be none. */
export function writtenRun({ text, bold, italic }: Run): string {
  const [, before = '', words = '', after = ''] = /^(\s*)(.*?)(\s*)$/s.exec(text) ?? [];
  if (!words) return text;
  const slanted = italic ? `_${words}_` : words;
  return before + (bold ? `**${slanted}**` : slanted) + after;
}
