import { joinLists } from '../../../lib/store/join-lists';
import { sameJson } from '../../../lib/store/json';
import type { RichText } from '../types';
import { parseInitialContent, type RichNode, withBreaks } from './tree';

/**
 * Joins two versions of a rich text: by paragraphs, and within a paragraph by sentences. Nothing where both have changed
 * one sentence, which then would be one that nobody has written.
 */
export function joinRichTexts(was: RichText, here: RichText, there: RichText): RichText | undefined {
  const [before, ours, others] = [was, here, there].map(
    (text) => parseInitialContent(text).content ?? [],
  ) as [RichNode[], RichNode[], RichNode[]];
  const content = joinLists(before, ours, others, joinParagraphs);
  return content && JSON.stringify({ type: 'doc', content });
}

/** Joins two versions of a list of rich texts, and by `join` those that both have changed. */
export function joinRichTextLists(
  was: RichText[],
  here: RichText[],
  there: RichText[],
  join: typeof joinRichTexts,
): RichText[] | undefined {
  return joinLists(was, here, there, (before, ours, others) => {
    const [[text], [mine], [theirs]] = [before, ours, others];
    const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
    const both = areSingle && join(text ?? '', mine ?? '', theirs ?? '');
    return both ? [both] : undefined;
  });
}

function joinParagraphs(before: RichNode[], ours: RichNode[], others: RichNode[]): RichNode[] | undefined {
  const [was, here, there] = [before[0], ours[0], others[0]];
  const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
  if (!areSingle || !was || !here || !there || !isOfWords(was) || !isOfWords(here) || !isOfWords(there))
    return undefined;
  const kind = ({ type, attrs }: RichNode) => ({ type, attrs });
  if (!sameJson(kind(was), kind(here)) || !sameJson(kind(was), kind(there))) return undefined;
  const sentences = joinLists(sentencesOf(was), sentencesOf(here), sentencesOf(there));
  return sentences && [{ ...here, content: withoutSeams(sentences.flat()) }];
}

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
