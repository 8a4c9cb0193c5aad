import { type AtOnce, additionsTo, hasAllOf, textIn, weave } from './additions';
import { joinLines } from './lines';
import { goesOnFrom, type JoinBoth, joinLists, wordEnds } from './lists';
import { joinOrders } from './orders';
import { joinValues, type Three } from './places';
import type { Line } from './types';

/** What stands before a line: so many empty lines, unless it is the first, and the sign of a heading, a list or a quotation. */
interface Beginning {
  gap?: number | undefined;
  sign: string;
}

/**
 * Joins two versions of a plain text, sentence by sentence. What both have added in one place follows each other. Where both have
 * changed the same words, `settle` tells which sentences hold; without it, there is no joined text.
 */
export function joinPlainTexts(
  before: string,
  ours: string,
  others: string,
  settle?: JoinBoth<string>,
): string | undefined {
  const texts: Three<string> = [before, ours, others];
  const whole = joinAdditions(texts);
  if (whole !== undefined) return whole;
  const joined = joinLines(texts.map(linesOf) as Three<Line<string>[]>, {
    textOf: (words) => words.join(''),
    unmarked: (words) => words.join('').replace(/[*_]/g, ''),
    withMarksOf: (words, before, marked) => joinLists(before, marked, words) ?? words,
    levelOf: ({ kind }) => levelOf((kind as Beginning).sign),
    holdsOthers: ({ kind }) => /#|[*+•-]|\d/.test((kind as Beginning).sign),
    joinKinds: (...kinds) => joinBeginnings(...(kinds as Three<Beginning | undefined>)),
    settle:
      settle &&
      ((...versions) => {
        const sentences = versions.map((all) => all.map((words) => words.join('').trim())) as Three<string[]>;
        return settle(...sentences)?.map((sentence) => wordsOf(` ${sentence}`));
      }),
  });
  if (!joined) return undefined;
  const usualGap = /\n\n/.test(ours + others) ? 1 : 0;
  const lines = joined.map(({ kind, sentences }, at) => {
    const { gap = usualGap, sign } = kind as Beginning;
    return '\n'.repeat(at && gap + 1) + sign + sentences.flat().join('').slice(1);
  });
  return lines.join('') + joinValues(...(texts.map((text) => text.match(/\n*$/)?.[0]) as Three<string>));
}

/** The same for what is typed at this moment in two windows, be it in one word. One that lags behind has seen only a part of it. */
export function joinTyped(before: string, ours: string, others: string): string | undefined {
  const [less, more] = ours.length < others.length ? [ours, others] : [others, ours];
  if (additionsTo(before, less) && hasAllOf(more, less)) return more;
  return joinAdditions([before, ours, others], 'in windows') ?? joinPlainTexts(before, ours, others);
}

/** Joins what two have only put into a text, letter for letter. */
function joinAdditions(texts: Three<string>, atOnce?: AtOnce): string | undefined {
  const levelAt = (of: 0 | 1 | 2, place: number) => levelOf(signOf(texts[of].slice(place)));
  return weave(texts, levelAt, atOnce)
    ?.map((piece) => textIn(texts, piece))
    .join('');
}

/** The same with the sentences of both where they have changed the same words. Nothing where one of them has written another text. */
export function joinWithBoth(before: string, ours: string, others: string): string | undefined {
  const isSameText = [ours, others].every((text) => goesOnFrom([before], [text]));
  return isSameText ? joinPlainTexts(before, ours, others, (_, ...both) => both.flat()) : undefined;
}

function joinBeginnings(was?: Beginning, here?: Beginning, there?: Beginning): Beginning {
  return {
    gap: joinValues(was?.gap, here?.gap, there?.gap),
    sign: joinValues(was?.sign, here?.sign, there?.sign) ?? '',
  };
}

function levelOf(sign: string): number {
  if (sign.includes('#')) return 0;
  const [space = ''] = sign.match(/^\s*/) ?? [];
  return 1 + space.length + Number(/[*+•-]|\d/.test(sign));
}

/** The lines of a text. Every sentence has a space before it, or the first would be another one where it isn't the first any more. */
function linesOf(text: string): Line<string>[] {
  const lines: Line<string>[] = [];
  let gap = 0;
  for (const line of text.split('\n')) {
    const sign = signOf(line);
    const sentences = ` ${line.slice(sign.length)}`.split(/(?<=[.!?…]["'”’)]*)(?=\s)/).map(wordsOf);
    if (line.trim()) lines.push({ kind: { gap: lines.length > 0 ? gap : undefined, sign }, sentences });
    gap = line.trim() ? 0 : gap + 1;
  }
  return lines;
}

const signOf = (line: string) => line.match(/^\s*(?:(?:#{1,6}|[>*+•-]|\d+[.)])\s+)*/)?.[0] ?? '';

const wordsOf = (sentence: string) => sentence.split(wordEnds());

/** Joins two versions of a list of short entries. Of one that both have written anew, both stay. */
export function joinListed<Entry>(before: Entry[], ours: Entry[], others: Entry[]): Entry[] {
  const [was, here, there] = [before, ours, others].map(named) as Three<Map<string, Entry>>;
  const stays = (name: string) => !was.has(name) || (here.has(name) && there.has(name));
  const order = joinOrders([was, here, there].map((entries) => [...entries.keys()]) as Three<string[]>);
  return order.filter(stays).map((name) => (here.get(name) ?? there.get(name)) as Entry);
}

/** The entries of a list by their names. One that stands there several times has as many. */
function named<Entry>(entries: Entry[]): Map<string, Entry> {
  const counts = new Map<string, number>();
  return new Map(
    entries.map((entry) => {
      const name = JSON.stringify(entry);
      const count = counts.get(name) ?? 0;
      counts.set(name, count + 1);
      return [`${count} ${name}`, entry];
    }),
  );
}
