import { commonParts, goesOnFrom, type JoinBoth, joinLists } from '../../../lib/store/join/lists';
import type { Three } from '../../../lib/store/join/places';
import type { Line } from '../../../lib/store/join/types';
import { sameJson } from '../../../lib/store/json';
import { compareTexts } from '../../../lib/store/latest';
import type { RichText } from '../types';
import { joinAddedLetters } from './added-letters';
import { blocksOf, linesIn, RICH_LINES, type Settle, textOf } from './join';
import { withMarksOf, withoutSeams } from './marks';
import { isInline, paragraph, parseInitialContent, type RichNode } from './tree';

/** A word with the space before it, as also the first of a line has here, a line break, or a line's beginning or end. */
type Part = RichNode | 'end';

/**
 * Joins what one writer has typed into the same text in two windows. All words of both stay: where both have written at
 * one place, they follow each other.
 */
export function joinTyped(was: RichText, here: RichText, there: RichText): RichText {
  // Both windows find the same order, or the words would change places while they are typed.
  const [first = '', second = ''] = [here, there].sort(compareTexts);
  const versions: Three<RichText> = [was, first, second];
  const lines = joinAddedLetters(
    versions.map((text) => linesIn(parseInitialContent(text).content ?? [])) as Three<Line<RichNode>[]>,
    RICH_LINES,
    true,
  );
  if (lines) return JSON.stringify({ type: 'doc', content: blocksOf(lines) });
  return join(versions, (_, ...both) => withMore(both) ?? inOrder(both).flat());
}

/** Joins each text of a row. Nothing where one would have to move: it may be the one that is being typed. */
export function joinTypedLists(
  was: RichText[],
  here: RichText[],
  there: RichText[],
  join: (was: RichText, here: RichText, there: RichText) => RichText | undefined,
  settle?: Settle,
): RichText[] | undefined {
  const both = joinLists(was, here, there, (before, ours, others) => {
    const [[text], [mine], [theirs]] = [before, ours, others];
    const areSingle = before.length === 1 && ours.length === 1 && others.length === 1;
    const joined = areSingle && join(text ?? '', mine ?? '', theirs ?? '');
    if (joined) return [joined];
    return before.length > 0 ? settle?.(before, ours, others) : undefined;
  });
  return both?.length === here.length ? both : undefined;
}

/** Of words that one of both has gone on with, those. The last may have been half typed. */
function withMore(both: Part[][]): Part[] | undefined {
  const [less = [], more = []] = both.toSorted((one, other) => one.length - other.length);
  const begun = isSpace(less.at(-1)) ? less.slice(0, -1) : less;
  const isThere = (part: Part, at: number) =>
    sameJson(part, more[at]) || (at === begun.length - 1 && isHalfOf(part, more[at]));
  return begun.length > 0 && begun.every(isThere) ? more : undefined;
}

const isHalfOf = (part: Part, word: Part | undefined) =>
  part !== 'end' &&
  word !== 'end' &&
  /[\p{L}\p{M}\p{N}]$/u.test(part.text ?? '') &&
  word?.text?.startsWith(part.text ?? '') === true &&
  sameJson({ ...part, text: '' }, { ...word, text: '' });

const isSpace = (part: Part | undefined) => part !== 'end' && part?.text === ' ';

/**
 * Adds to a text what was written in an earlier version of it. Of the words that both versions had, the text has the say.
 * The new ones stand before what else is new there, for somebody may be going on with that.
 */
export const addTyped = (was: RichText, here: RichText, text: RichText): RichText =>
  join([was, here, text], (before, own, others) => {
    const known = new Set(commonParts(before, own).map(([, at]) => at));
    return inOrder([own.filter((_, at) => !known.has(at)), others]).flat();
  });

/**
 * Makes a change of one writer's in a text with which others have gone on. What it takes out goes, whatever they have written
 * in its midst. All of theirs stays, also where they have written anew what it would change.
 */
export const changeTyped = (was: RichText, here: RichText, text: RichText): RichText =>
  join(
    [was, here, text],
    changing((own, others) => inOrder([own, others]).flat()),
  );

/**
 * The same for a version of which the writer may have brought some into the text already, from another device: of the sentences
 * `brought` none comes twice, and one that had only begun there is gone on with.
 */
export const changeOnce = (was: RichText, here: RichText, text: RichText, brought: string[]): RichText =>
  join(
    [was, here, text],
    changing((own, others) => withMissing(own, others, brought)),
  );

/** Makes of what others have at a place what one writer has changed there. `putNew` tells where their new words go. */
const changing =
  (putNew: (own: Part[], others: Part[]) => Part[]): JoinBoth<Part> =>
  (before, own, others) => {
    const kept = new Map(commonParts(before, own));
    const known = new Set(kept.values());
    const isTheirs = !goesOnFrom(wordsIn(before), wordsIn(others));
    const out = commonParts(before, others).flatMap(([at, there]) => (isTheirs || kept.has(at) ? [] : there));
    const gone = new Set(out);
    return putNew(
      own.filter((_, at) => !known.has(at)),
      others.filter((_, at) => !gone.has(at)),
    );
  };

/** Adds to what others have at a place the sentences that it lacks, each behind the one before it. */
function withMissing(own: Part[], others: Part[], brought: string[]): Part[] {
  const sentences = sentencesIn(others);
  /** Those of them that have been found in `own`, or come from there. */
  const met = new Set<Part[]>();
  // What goes on with the words before this place stays beside them.
  let next = sentences[0] && goesOn(sentences[0]) && !goesOn(own) ? 1 : 0;
  for (const sentence of sentencesIn(own)) {
    const letters = lettersOf(sentence);
    const isThere = (found: Part[], place: number) => {
      const known = lettersOf(found);
      // An empty line is the same only in the same place.
      if (!letters || !known) return letters === known && place === next;
      return isSameSentence(known, letters) && brought.some((text) => text.includes(known));
    };
    const place = sentences.findIndex((found, place) => !met.has(found) && isThere(found, place));
    const there = sentences[place];
    const longer = there && lettersOf(there).length >= letters.length ? there : sentence;
    if (there) sentences[place] = longer;
    else sentences.splice(next, 0, sentence);
    met.add(longer);
    next = (there ? place : next) + 1;
  }
  return sentences.flat();
}

/** Whether two are one sentence, of which a device may have had only the better part. */
function isSameSentence(one: string, other: string): boolean {
  const [less = '', more = ''] = [one, other].toSorted((a, b) => a.length - b.length);
  return less === more || (less.includes(' ') && more.startsWith(less) && 2 * less.length > more.length);
}

const lettersOf = (parts: Part[]) => wordsIn(parts).join('').trim();

/** One that begins a line does so with what parts that from the line before. */
function sentencesIn(parts: Part[]): Part[][] {
  const sentences: Part[][] = [];
  const textOf = (part?: Part) => (part === 'end' ? '' : (part?.text ?? ''));
  for (const [at, part] of parts.entries()) {
    const before = textOf(parts[at - 1]);
    const begins = at === 0 || /[.!?…]["'”’)]*$/.test(before) || (before && !textOf(part));
    if (begins) sentences.push([part]);
    else sentences.at(-1)?.push(part);
  }
  const last = sentences.length > 1 && !lettersOf(sentences.at(-1) ?? []) ? sentences.pop() : undefined;
  sentences.at(-1)?.push(...(last ?? []));
  return sentences;
}

const wordsIn = (parts: Part[]) => parts.map((part) => (part === 'end' ? ' ' : (part.text ?? ' ')));

function join(versions: Three<RichText>, joinBoth: JoinBoth<Part>): RichText {
  const [before = [], one = [], other = []] = versions.map((text) => parseInitialContent(text).content);
  return JSON.stringify({ type: 'doc', content: joinLists(before, one, other, joinBlocks) });

  /** Line by line, whatever the lines stand in: one may have put a list where the other goes on with a paragraph. */
  function joinBlocks(...versions: Three<RichNode[]>): RichNode[] {
    const [was, here, there] = versions.map((blocks) => linesIn(blocks)) as Three<Line<RichNode>[]>;
    return blocksOf(joinLists(was, here, there, joinWords) ?? []);
  }

  function joinWords(...versions: Three<Line<RichNode>[]>): Line<RichNode>[] {
    const [was, here, there] = versions;
    const marked = withMarksOfLines(there, was, here) ?? withMarksOfLines(here, was, there);
    if (marked) return marked;
    const [before, words, others] = versions.map(partsIn) as Three<Part[]>;
    // Where both have gone on from a space, it is no part of what they had in common: one behind other words would pass for it.
    const isLeftBehind = (word: Part | undefined) =>
      [words, others].some((parts) =>
        parts.some((part, at) => isSpace(part) && sameJson(parts[at - 1], word)),
      );
    const common = before.filter((part, at) => !isSpace(part) || isLeftBehind(before[at - 1]));
    return linesOf(joinLists(common, words, others, joinBoth) ?? []);
  }
}

/** Lines with the marks of another version, where that has changed nothing else. */
function withMarksOfLines(
  lines: Line<RichNode>[],
  was: Line<RichNode>[],
  marked: Line<RichNode>[],
): Line<RichNode>[] | undefined {
  const said = (all: Line<RichNode>[]) => all.map(({ kind, sentences }) => [kind, textOf(sentences.flat())]);
  if (!sameJson(said(marked), said(was))) return undefined;
  const [before, after] = [was, marked].map((all) => all.flatMap(({ sentences }) => sentences.flat())) as [
    RichNode[],
    RichNode[],
  ];
  return lines.map((line) => ({ ...line, sentences: [withMarksOf(line.sentences.flat(), before, after)] }));
}

/** What goes on with a sentence, or ends it, stays beside its beginning. */
const inOrder = (both: Part[][]) =>
  both.toSorted((one, other) => Number(goesOn(other)) - Number(goesOn(one)));

const goesOn = ([first]: Part[]) =>
  first !== 'end' && /^(\s?\p{Ll}|[^\s\p{L}\p{M}\p{N}])/u.test(first?.text ?? '');

/** What ends a word is a part of its own: who writes on before a full stop doesn't change the word there. */
const WORDS = /\s?\S*[\p{L}\p{M}\p{N}]|\s?\S+|\s/gu;

function partsIn(lines: Line<RichNode>[]): Part[] {
  return lines.flatMap(({ kind, sentences }): Part[] => {
    const words = withoutSeams(sentences.flat()).flatMap(
      (run) => run.text?.match(WORDS)?.map((text) => ({ ...run, text })) ?? [run],
    );
    return [kind as RichNode, ...words, 'end'];
  });
}

/** Builds lines again. Where both have changed the lines themselves, a part may lack its beginning or its end. */
function linesOf(parts: Part[]): Line<RichNode>[] {
  const lines: Line<RichNode>[] = [];
  let isOpen = false;
  for (const part of parts) {
    const isRun = part !== 'end' && isInline(part);
    if (isRun && !isOpen) lines.push({ kind: { ...paragraph(), around: [], shared: 0 }, sentences: [] });
    if (isRun) lines.at(-1)?.sentences.push([part]);
    else if (part !== 'end') lines.push({ kind: part, sentences: [] });
    isOpen = part !== 'end';
  }
  return lines;
}
