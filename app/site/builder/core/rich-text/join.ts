import { goesOnFrom, type JoinBoth, joinLists, orSettled, wordEnds } from '../../../lib/store/join-lists';
import { sameJson } from '../../../lib/store/json';
import type { RichText } from '../types';
import { parseInitialContent, type RichNode, withBreaks } from './tree';

/** What holds of parts that both have changed, where they can't be joined. */
export type Settle = <Part>(before: Part[], ours: Part[], others: Part[]) => Part[] | undefined;
const unsettled: Settle = () => undefined;

/**
 * Joins two versions of a rich text: by paragraphs, within a paragraph by sentences, and within a sentence by words. Where
 * both have changed the same words, `settle` tells which sentence holds; without it, there is no joined text.
 */
export function joinRichTexts(
  was: RichText,
  here: RichText,
  there: RichText,
  settle = unsettled,
): RichText | undefined {
  const [before, ours, others] = [was, here, there].map(
    (text) => parseInitialContent(text).content ?? [],
  ) as [RichNode[], RichNode[], RichNode[]];
  const joinParagraphs: JoinBoth<RichNode> = (...versions) => joinSentences(versions, settle);
  const content = joinLists(before, ours, others, orSettled(joinParagraphs, settle));
  return content && JSON.stringify({ type: 'doc', content });
}

/** Joins two versions of a list of rich texts, and by `join` those that both have changed. */
export function joinRichTextLists(
  was: RichText[],
  here: RichText[],
  there: RichText[],
  join: typeof joinRichTexts,
  settle = unsettled,
): RichText[] | undefined {
  const joinEach: JoinBoth<RichText> = (before, ours, others) => {
    const [[text], [mine], [theirs]] = [before, ours, others];
    const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
    const both = areSingle && join(text ?? '', mine ?? '', theirs ?? '', settle);
    return both ? [both] : undefined;
  };
  return joinLists(was, here, there, orSettled(joinEach, settle));
}

function joinSentences(paragraphs: Parameters<JoinBoth<RichNode>>, settle: Settle): RichNode[] | undefined {
  const [[was], [here], [there]] = paragraphs;
  const areSingle = paragraphs.every(({ length }) => length === 1);
  if (!areSingle || !was || !here || !there || !isOfWords(was) || !isOfWords(here) || !isOfWords(there))
    return undefined;
  const kind = ({ type, attrs }: RichNode) => ({ type, attrs });
  if (!sameJson(kind(was), kind(here)) || !sameJson(kind(was), kind(there))) return undefined;
  const versions = [was, here, there].map(sentencesOf) as Parameters<JoinBoth<RichNode[]>>;
  const sentences = joinLists(...versions, orSettled(joinWords, settle));
  return sentences && [{ ...here, content: withoutSeams(sentences.flat()) }];
}

/** What both have made of one sentence. One that was written anew takes no words from the other's. */
const joinWords: JoinBoth<RichNode[]> = (...sentences) => {
  const [was, here, there] = sentences.map((runs) => runs.flat().flatMap(wordsOf)) as Parameters<
    JoinBoth<RichNode>
  >;
  const textsOf = (words: RichNode[]) => words.map(({ text = ' ' }) => text);
  const goesOn = [here, there].every((words) => goesOnFrom(textsOf(was), textsOf(words)));
  const isGone = sentences.some(({ length }) => length === 0);
  const words =
    isGone || !goesOn ? undefined : joinLists(was, here, there, undefined, (...both) => both.flat());
  return words && [words];
};

const wordsOf = (run: RichNode): RichNode[] =>
  run.text?.split(wordEnds()).map((text) => ({ ...run, text })) ?? [run];

const isOfWords = ({ content = [] }: RichNode) =>
  content.every(({ type }) => type === 'text' || type === 'hardBreak');

/** Runs that look the same are one run again, as the editor writes them. */
export function withoutSeams(runs: RichNode[]): RichNode[] {
  const whole: RichNode[] = [];
  for (const run of runs) {
    const last = whole.at(-1);
    const goesOn = last?.text !== undefined && run.text !== undefined && sameJson(last.marks, run.marks);
    if (goesOn) whole[whole.length - 1] = { ...last, text: `${last.text}${run.text}` };
    else whole.push(run);
  }
  return whole;
}

/** A paragraph's sentences, each with the space before it. Each line begins one, however the last one ends. */
function sentencesOf({ content = [] }: RichNode): RichNode[][] {
  const sentences: RichNode[][] = [];
  let isEnded = true;
  for (const run of content.flatMap(withBreaks)) {
    for (const text of run.text?.split(/(?<=[.!?…]["'”’)]*)(?=\s)/) ?? [undefined]) {
      const begins = text === undefined || (isEnded && (sentences.length === 0 || /^\s/.test(text)));
      if (begins) sentences.push([]);
      sentences.at(-1)?.push(text === undefined ? run : { ...run, text });
      isEnded = text !== undefined && /[.!?…]["'”’)]*$/.test(text);
    }
  }
  return sentences;
}
