import { grouped } from '../../basics/grouped';
import { sameJson } from '../json';
import { isBegunIn } from './begun-sentences';
import { commonParts, goesOnFrom, joinLists } from './lists';
import { joinPlaces, joinValues, type Places, rowsOf, type Three } from './places';
import { type Named, nameAll } from './same-lines';
import { type Line, levelIn, type Name, type Rules } from './types';

/**
 * Joins two versions of a text. What a sentence says, in which line it stands, and behind which other one: each is as whoever has
 * changed that has left it. So it is with the lines. Nothing where both have changed the same words, and nobody tells which of
 * them hold.
 */
export function joinLines<Word>(versions: Three<Line<Word>[]>, rules: Rules<Word>): Line<Word>[] | undefined {
  const named = nameAll(withoutUnchanged(versions, rules), rules);
  const sentences = joinSentences(named, rules);
  if (!sentences) return undefined;
  const rows = joinPlaces(named.map(({ lineOf }) => lineOf) as Three<Places<Name>>);
  return linesInOrder(named, rules).flatMap(lineOf);

  function versionsOf(name: Name) {
    return named.map(({ lines }) => lines.get(name)) as Three<Line<Word> | undefined>;
  }

  function lineOf(name: Name): Line<Word>[] {
    const all = (rows.get(name) ?? []).flatMap((sentence) => sentences?.get(sentence) ?? []);
    const [was, here, there] = versionsOf(name);
    const line = here ?? there ?? was;
    // A part that one has taken out may have got something from the other.
    if (line?.beginsPart) return [line];
    if (!line || all.length === 0) return [];
    if (line.all) return line.all;
    const kind = (rules.joinKinds ?? joinValues)(was?.kind, here?.kind, there?.kind);
    // From the space behind the last sentence, its writer goes on.
    const stays = (words: Word[], at: number) => at === all.length - 1 || rules.textOf(words).trim();
    return [{ ...line, kind, sentences: all.filter(stays) }];
  }
}

/** A text with each of its lines where another version has it now, and nothing else of what that has changed. */
export function withMovesOf<Word>(
  version: Line<Word>[],
  before: Line<Word>[],
  rules: Rules<Word>,
): Line<Word>[] {
  const named = nameAll(withoutUnchanged([before, version, version], rules), rules);
  const lines = linesInOrder(named, rules).flatMap((name) => listed(named[0].lines.get(name)));
  return lines.flatMap((line) => line.all ?? line);
}

/** The lines, each below its heading or point, and the headings in the parts of the text. */
function linesInOrder<Word>(named: Three<Named<Word>>, rules: Rules<Word>): Name[] {
  function levelOf(name: Name): number {
    const levels = named.flatMap(({ lines }) => listed(lines.get(name)).map((line) => levelIn(line, rules)));
    return Math.min(...levels);
  }
  const headings = joinPlaces(named.map(({ partOf }) => partOf) as Three<Places<Name>>);
  const lines = joinPlaces(named.map(({ holderOf }) => holderOf) as Three<Places<Name>>, levelOf);
  const withAll = (name: Name): Name[] => [
    name,
    ...(lines.get(name) ?? []).filter((other) => other !== name).flatMap(withAll),
  ];
  return [...headings]
    .flatMap(([part, all]) => [part, ...all.filter((name) => name !== part)])
    .flatMap(withAll);
}

/** Versions in which one line stands for many that follow each other in all of them, as long as none stands further out. */
function withoutUnchanged<Word>(versions: Three<Line<Word>[]>, rules: Rules<Word>): typeof versions {
  const [was, here, there] = versions.map((lines) => lines.map((line) => JSON.stringify(line))) as Three<
    string[]
  >;
  const [ours, others] = [here, there].map((lines) => new Map(commonParts(was, lines)));
  const levels = versions[0].map((line) => levelIn(line, rules));
  const goesOn = (at: number, from: number) => {
    const [last, line] = [versions[0][at - 1], versions[0][at]];
    const isNext = (places?: Map<number, number>) =>
      places?.get(at) === (places?.get(at - 1) ?? Number.NaN) + 1;
    const isFurtherOut = (levels[at] ?? 0) < (levels[from] ?? 0);
    return (
      line && last && !line.id && !last.id && levels[at] && !isFurtherOut && isNext(ours) && isNext(others)
    );
  };
  const rows: { from: number; to: number }[] = [];
  for (let from = 0, to = 0; from < was.length; from = to) {
    to = from + 1;
    while (goesOn(to, from)) to++;
    if (to > from + 1) rows.push({ from, to });
  }
  const places = [new Map(was.map((_, at) => [at, at])), ours, others];
  return versions.map((lines, version) => {
    const short: Line<Word>[] = [];
    let next = 0;
    for (const [row, { from, to }] of rows.entries()) {
      const at = places[version]?.get(from) ?? 0;
      const all = lines.slice(at, at + to - from);
      const kind = all[0]?.kind;
      short.push(...lines.slice(next, at), { id: `row ${row}`, kind, sentences: [], all });
      next = at + to - from;
    }
    return [...short, ...lines.slice(next)];
  }) as typeof versions;
}

/** What has become of each sentence: none, where one has taken it out. */
function joinSentences<Word>(named: Three<Named<Word>>, rules: Rules<Word>): Map<Name, Word[][]> | undefined {
  const joined = stillNeeded(named, rules);
  if (!joined) return undefined;
  for (const name of new Set(named.flatMap(({ sentences }) => [...sentences.keys()]))) {
    if (joined.has(name)) continue;
    const versions = named.map(({ sentences }) => listed(sentences.get(name))) as Three<Word[][]>;
    const both = joinSentence(versions, rules);
    if (!both) return undefined;
    joined.set(name, both);
  }
  return joined;
}

/**
 * Where one has taken out a whole line in which the other has written: all that stands there now, if that is settled so. Whoever
 * has written there needs what stood around it.
 */
function stillNeeded<Word>(
  named: Three<Named<Word>>,
  { settle, unmarked }: Rules<Word>,
): Map<Name, Word[][]> | undefined {
  const needed = new Map<Name, Word[][]>();
  const [was, here, there] = named;
  for (const [version, other] of [
    [here, there],
    [there, here],
  ] as const) {
    const rows = rowsOf(version.lineOf);
    for (const [line, names] of rowsOf(was.lineOf)) {
      const present = rows.get(line) ?? [];
      const isGone = !other.lines.has(line) && !names.some((name) => other.sentences.has(name));
      const isAsBefore = (name: Name) => {
        const [old, words] = [was, version].map(({ sentences }) => sentences.get(name));
        return old !== undefined && unmarked(old) === unmarked(words ?? []);
      };
      if (!isGone || present.every(isAsBefore)) continue;
      const all = [...new Set([...names, ...present])];
      const versions = named.map(({ sentences }) => all.flatMap((name) => listed(sentences.get(name))));
      const settled = settle?.(...(versions as Three<Word[][]>));
      if (!settled) return undefined;
      for (const name of present)
        needed.set(name, settled.length > 0 ? listed(version.sentences.get(name)) : []);
    }
  }
  return needed;
}

/** Joins what two versions have made of one sentence: each has it, or none. */
function joinSentence<Word>(versions: Three<Word[][]>, rules: Rules<Word>): Word[][] | undefined {
  const { textOf, settle } = rules;
  const [old, own, others] = versions;
  if (sameJson(own, old)) return others;
  if (sameJson(others, old) || sameJson(own, others)) return own;
  const [[before], [mine], [theirs]] = versions;
  // Marking isn't writing.
  if (before && mine && isMarked(before, mine, rules)) return marked(others, before, mine, rules);
  if (before && theirs && isMarked(before, theirs, rules)) return marked(own, before, theirs, rules);
  // One has finished what the other has only begun.
  const isBegun = (less: Word[][], more: Word[][]) => isBegunIn(textOf(less.flat()), textOf(more.flat()));
  if (isBegun(old, own) && isBegun(own, others)) return others;
  if (isBegun(old, others) && isBegun(others, own)) return own;
  const both = before && mine && theirs && joinWords([before, mine, theirs], textOf);
  if (both) return [both];
  // Whoever begins another sentence before it has typed a space there first.
  const [was, here, there] = versions.map((all) => all.flat().filter((word) => textOf([word]).trim()));
  if (sameJson(here, was)) return others;
  if (sameJson(there, was)) return own;
  // Who has written another sentence in its place has taken out the old one.
  const [isMineNew, isTheirsNew] = [mine, theirs].map((words = []) =>
    isAnother(textOf(before ?? []), textOf(words)),
  );
  if (isMineNew === isTheirsNew) return settle?.(...versions);
  const settled = isMineNew ? settle?.(old, [], others) : settle?.(old, own, []);
  return settled && [...(isMineNew ? own : others), ...settled];
}

const isMarked = <Word>(before: Word[], words: Word[], { unmarked }: Rules<Word>) =>
  unmarked(before) === unmarked(words);

/** What one has made of a sentence in which the other has only changed marks. One that was written anew has none of these. */
const marked = <Word>(written: Word[][], before: Word[], marked: Word[], rules: Rules<Word>): Word[][] =>
  written.map((words) =>
    goesOnFrom([rules.textOf(before)], [rules.textOf(words)])
      ? rules.withMarksOf(words, before, marked)
      : words,
  );

const END = /^[.!?…]+$/;
const ENDED = /[.!?…]["'”’)]*\s*$/;

const isAnother = (before: string, after: string) =>
  ENDED.test(after) && !goesOnFrom([before], [after]) && !goesOnFrom([after], [before]);

/** What both have made of one sentence. One that was written anew takes no words from the other's. */
function joinWords<Word>(versions: Three<Word[]>, textOf: Rules<Word>['textOf']): Word[] | undefined {
  const [old, here, there] = versions;
  // The space behind the last word belongs to the next one, which each has written since.
  const was = withoutSpaceBehind(old, textOf);
  if (![here, there].every((words) => goesOnFrom([textOf(was)], [textOf(words)]))) return undefined;
  const joined = joinLists(was, here, there, undefined, (...both) => goOn(both, textOf));
  // A word that both have moved stands there twice.
  const [before, own, others, both] = [was, here, there, joined ?? []].map(countsOf);
  const isTwice = [...(both ?? [])].some(([word, count]) => {
    const [old = 0, mine = 0, theirs = 0] = [before, own, others].map((counts) => counts?.get(word));
    return count > Math.max(mine, theirs, mine + theirs - old);
  });
  return isTwice ? undefined : joined;
}

/**
 * What two have written behind half a sentence. Whoever has finished it comes first: its last word, or else the rest of it, and not
 * another sentence. It has one full stop.
 */
function goOn<Word>([ours, others]: [Word[], Word[]], textOf: Rules<Word>['textOf']): Word[] {
  const isTheirsFirst = partedBy(textOf(others)) < partedBy(textOf(ours));
  const [first, last] = isTheirsFirst ? [others, ours] : [ours, others];
  if (END.test(textOf(last)) && ENDED.test(textOf(first))) return first;
  return [...(/^\s/.test(textOf(last)) ? withoutSpaceBehind(first, textOf) : first), ...last];
}

const withoutSpaceBehind = <Word>(words: Word[], textOf: Rules<Word>['textOf']): Word[] =>
  textOf(words.slice(-1)).trim() ? words : words.slice(0, -1);

/** How far some words are from those before them: whoever has gone on closer comes first. */
export function partedBy(text: string): number {
  if (/^\s+\P{L}*\p{Lu}/u.test(text)) return 3;
  return END.test(text) ? 2 : Number(/^\s/.test(text));
}

function countsOf(words: unknown[]): Map<string, number> {
  const names = grouped(words, (word) => JSON.stringify(word));
  return new Map([...names].map(([name, { length }]) => [name, length]));
}

const listed = <Item>(item: Item | undefined): Item[] => (item === undefined ? [] : [item]);
