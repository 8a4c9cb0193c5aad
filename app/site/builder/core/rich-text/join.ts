import { joinLines } from '../../../lib/store/join/lines';
import { wordEnds } from '../../../lib/store/join/lists';
import type { Three } from '../../../lib/store/join/places';
import type { Line, Rules } from '../../../lib/store/join/types';
import { sameJson } from '../../../lib/store/json';
import type { RichText } from '../types';
import { joinAddedLetters } from './added-letters';
import { withMarksOf, withoutSeams } from './marks';
import { isInline, isOfWords, parseInitialContent, type RichNode, withBreaks } from './tree';

/** What holds of texts or sentences that both have changed, where they can't be joined. */
export type Settle = <Part>(before: Part[], ours: Part[], others: Part[]) => Part[] | undefined;

/** How a line begins: its block without words, those around it, and how many of them the line before may be in, too. */
interface Beginning extends RichNode {
  around: RichNode[];
  shared: number;
  /** In a row of texts, for the first line of each. */
  beginsText?: boolean;
}

/**
 * Joins two versions of a rich text, sentence by sentence, and within a sentence by words. Where both have changed the same words,
 * `settle` tells which sentences hold; without it, there is no joined text.
 */
export function joinRichTexts(
  was: RichText,
  here: RichText,
  there: RichText,
  settle?: Settle,
): RichText | undefined {
  const versions: Three<RichText> = [was, here, there];
  const joined = join(versions.map((text) => linesOf(text)) as Three<Line<RichNode>[]>, settle);
  return joined && asStored(joined, versions);
}

/** Joins two versions of a row of short rich texts: what was moved from one to another stands there, too. */
export function joinRichTextLists(
  was: RichText[],
  here: RichText[],
  there: RichText[],
  settle?: Settle,
): RichText[] | undefined {
  const versions = [was, here, there].map((texts) =>
    texts.flatMap((text) =>
      linesOf(text).map((line, at) => (at > 0 ? line : withKind(line, { beginsText: true }))),
    ),
  );
  const rows: Line<RichNode>[][] = [];
  const joined = join(versions as Three<Line<RichNode>[]>, settle);
  for (const line of joined ?? []) {
    if ((line.kind as Beginning).beginsText || rows.length === 0) rows.push([]);
    rows.at(-1)?.push(withKind(line, { beginsText: undefined }));
  }
  return joined && rows.map((lines) => asStored(lines, [...here, ...there]));
}

const withKind = (line: Line<RichNode>, more: object): Line<RichNode> => ({
  ...line,
  kind: { ...(line.kind as Beginning), ...more },
});

/** A point begins in its list, and what goes on in it stands further in. */
const isPoint = ({ around, shared }: Beginning) =>
  around.at(-1)?.type === 'listItem' && shared < around.length;

function levelOf(beginning: Beginning): number {
  if (beginning.type === 'heading') return 0;
  const points = beginning.around.filter(({ type }) => type === 'listItem');
  return 1 + points.length + Number(points.length > 0 && !isPoint(beginning));
}

export const textOf = (words: RichNode[]) => words.map(({ text = '\n' }) => text).join('');

/** What a line is, and what belongs to it, in a rich text. */
export const RICH_LINES: Rules<RichNode> = {
  textOf,
  unmarked: textOf,
  withMarksOf,
  levelOf: ({ kind }) => levelOf(kind as Beginning),
  holdsOthers: ({ kind }) => (kind as Beginning).type === 'heading' || isPoint(kind as Beginning),
};

export const join = (versions: Three<Line<RichNode>[]>, settle?: Settle) =>
  joinAddedLetters(versions, RICH_LINES) ?? joinLines(versions, { ...RICH_LINES, settle });

/** A text as one of its versions is stored, if it says the same: to save it anew would be a change. */
export function asStored(lines: Line<RichNode>[], versions: RichText[]): RichText {
  const content = blocksOf(lines);
  const isSame = (text: RichText) => sameJson(blocksOf(linesOf(text)), content);
  return versions.findLast(isSame) ?? JSON.stringify({ type: 'doc', content });
}

export const linesOf = (text: RichText): Line<RichNode>[] => linesIn(parseInitialContent(text).content ?? []);

/** Every line's first word has a space before it, like the others. */
export function linesIn(blocks: RichNode[], around: RichNode[] = [], shared = 0): Line<RichNode>[] {
  return blocks.flatMap((block, index) => {
    const { content = [], ...kind } = block;
    const sharedHere = index === 0 ? shared : around.length;
    if (!isOfWords(block) && hasLines(block)) {
      // A list goes on with whatever comes to stand before it, unless it stood apart from another one.
      const isApart = block.type === 'listItem' || sameJson(kindOf(blocks[index - 1]), kindOf(block));
      return linesIn(content, [...around, kind], isApart ? sharedHere : around.length + 1);
    }
    // Other tools may have written anything else: that is there as it is, or not at all.
    const beginning: Beginning = { ...(isOfWords(block) ? kind : block), around, shared: sharedHere };
    const isEmpty = !isOfWords(block) || content.length === 0;
    const words = isEmpty ? [] : withoutSeams([{ type: 'text', text: ' ' }, ...content]);
    return [{ kind: beginning, sentences: sentencesOf(words).map((runs) => runs.flatMap(wordsOf)) }];
  });
}

/** Builds the blocks again. */
export function blocksOf(lines: Line<RichNode>[]): RichNode[] {
  const blocks: RichNode[] = [];
  let open: RichNode[] = [];
  const put = (block: RichNode) => {
    const holder = open.at(-1);
    if (holder) holder.content = [...(holder.content ?? []), block];
    else blocks.push(block);
  };
  for (const { kind, sentences } of lines) {
    const { around, shared, ...block } = kind as Beginning;
    const isOther = (holder: RichNode, depth: number) =>
      depth >= shared || !sameJson(kindOf(open[depth]), kindOf(holder));
    const from = around.findIndex(isOther);
    open = open.slice(0, from < 0 ? around.length : from);
    for (const holder of around.slice(open.length)) {
      const copy = { ...holder };
      put(copy);
      open.push(copy);
    }
    const [first, ...others] = withoutSeams(sentences.flat());
    const begun = first?.text?.startsWith(' ') ? { ...first, text: first.text.slice(1) } : first;
    const content = [...(begun && begun.text !== '' ? [begun] : []), ...others];
    put({ ...block, ...(content.length > 0 && { content }) });
  }
  return blocks;
}

const kindOf = (block?: RichNode) => ({ type: block?.type, attrs: block?.attrs });

const wordsOf = (run: RichNode): RichNode[] =>
  run.text?.split(wordEnds()).map((text) => ({ ...run, text })) ?? [run];

/** Whether a block is a line, or holds nothing but lines. */
const hasLines = (block: RichNode): boolean =>
  !isInline(block) && (isOfWords(block) || block.content?.every(hasLines) === true);

/** A line's sentences, each with the space before it. */
function sentencesOf(runs: RichNode[]): RichNode[][] {
  const sentences: RichNode[][] = [];
  let isEnded = true;
  for (const run of runs.flatMap(withBreaks)) {
    for (const text of run.text?.split(/(?<=[.!?…]["'”’)]*)(?=\s)/) ?? [undefined]) {
      const begins = text === undefined || (isEnded && (sentences.length === 0 || /^\s/.test(text)));
      if (begins) sentences.push([]);
      sentences.at(-1)?.push(text === undefined ? run : { ...run, text });
      isEnded = text !== undefined && /[.!?…]["'”’)]*$/.test(text);
    }
  }
  return sentences;
}
