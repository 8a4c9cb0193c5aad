import { grouped } from '../../basics/grouped';
import { cutWhereBegun, wholeSentences } from './begun-sentences';
import { cutAlike, type Row } from './cut-alike';
import type { Places, Three } from './places';
import { addedTo, namesOf, type Sentence } from './same-sentences';
import { type Line, levelIn, type Name, type Rules } from './types';
import { type NamedRow, withWrittenParts } from './written-parts';

/** A version of a text by the names of its lines and sentences, in their order. */
export interface Named<Word> {
  lines: Map<Name, Line<Word>>;
  sentences: Map<Name, Word[]>;
  lineOf: Places<Name>;
  /** To which heading or point each line belongs, of those that all versions have; `TOP` above all of them. */
  holderOf: Places<Name>;
  /** In which part of the text each of these headings stands. What begins a part is one, too. */
  partOf: Places<Name>;
}

/** Where no heading stands above a line, and no part has begun. */
const TOP: Name = -1;

/** Gives names to the lines and sentences of a text and of two versions of it. What one has cut in two is that in all of them. */
export function nameAll<Word>(all: Three<Line<Word>[]>, rules: Rules<Word>): Three<Named<Word>> {
  const versions = cutWhereBegun(all, rules);
  let next = 0;
  const newName = () => next++;
  const wholes = wholeSentences(all, versions, rules);
  const [was, own, theirs] = versions.map((lines) => sentencesOf(lines, rules, wholes)) as Three<
    Sentence<Word>[]
  >;
  const old = was.map(newName);
  const here = namesOf(own, was, old, newName);
  const there = namesOf(theirs, was, old, newName, addedTo(old, own, here));

  const rows: Three<Row<Word>[]> = [
    namedRows(versions[0], was, old),
    namedRows(versions[1], own, here),
    namedRows(versions[2], theirs, there),
  ];

  const lineOf = new Map<Name, Name>();
  let lines = new Map<Name, Line<Word>>();
  const namedLines = cutAlike(rows, rules).map((rows, version) => {
    const lineNames = nameLines(rows, lineOf, lines, newName);
    const named = rows.map((row, at) => ({ ...row, name: lineNames[at] as Name }));
    if (version === 0) lines = new Map(named.map(({ name, line }) => [name, line]));
    for (const { name, names } of named)
      for (const sentence of names) if (!lineOf.has(sentence)) lineOf.set(sentence, name);
    return named;
  });
  const whole = withWrittenParts(namedLines as Three<NamedRow<Word>[]>, rules).map((rows) => ({
    lines: new Map(rows.map(({ name, line }) => [name, line])),
    sentences: new Map(
      rows.flatMap(({ line, names }) => names.map((name, at) => [name, line.sentences[at] ?? []] as const)),
    ),
    lineOf: new Map(rows.flatMap(({ name, names }) => names.map((sentence) => [sentence, name]))),
  }));
  const holdsOthers = (line?: Line<Word>) =>
    line !== undefined && !line.beginsPart && (line.all !== undefined || rules.holdsOthers(line));
  // Where one has made a heading a point, what stood below it stands beside it.
  const isHolder = (name: Name) => {
    const found = whole.map(({ lines }) => lines.get(name));
    const areHeadings = new Set(found.map((line) => line && levelIn(line, rules) === 0));
    return areHeadings.size === 1 && found.every(holdsOthers);
  };
  const named = whole.map(
    (version): Named<Word> => ({ ...version, ...holdersIn(version.lines, isHolder, rules) }),
  );
  return named as Three<Named<Word>>;
}

function holdersIn<Word>(
  lines: Map<Name, Line<Word>>,
  isHolder: (name: Name) => boolean,
  rules: Rules<Word>,
): Pick<Named<Word>, 'holderOf' | 'partOf'> {
  let [part, heading] = [TOP, TOP];
  let points: { name: Name; level: number }[] = [];
  const holderOf = new Map([[TOP, TOP]]);
  const partOf = new Map([[TOP, TOP]]);
  for (const [name, line] of lines) {
    const level = levelIn(line, rules);
    if (line.beginsPart) part = name;
    if (line.beginsPart || (level === 0 && isHolder(name))) {
      heading = name;
      partOf.set(heading, part);
    }
    points = points.filter((point) => point.level < level);
    holderOf.set(name, points.at(-1)?.name ?? heading);
    if (level > 0 && isHolder(name)) points.push({ name, level });
  }
  return { holderOf, partOf };
}

function namedRows<Word>(lines: Line<Word>[], sentences: Sentence<Word>[], names: Name[]): Row<Word>[] {
  const inRow = grouped(sentences.keys(), (at) => sentences[at]?.row);
  return lines.map((line, row) => {
    const all = inRow.get(row) ?? [];
    const words = all.map((at) => sentences[at]?.words ?? []);
    return { line: { ...line, sentences: words }, names: all.map((at) => names[at] as Name) };
  });
}

/**
 * An empty line counts as a sentence, and so does the space behind the last one: the same only in its own part of the text. One that
 * has only begun is known by its whole text.
 */
function sentencesOf<Word>(
  lines: Line<Word>[],
  { textOf }: Rules<Word>,
  wholes: Map<string, string>,
): Sentence<Word>[] {
  return lines.flatMap(({ id, part, kind, sentences }, row) =>
    (sentences.length > 0 ? sentences : [[]]).map((words, at) => {
      const text = textOf(words).trim();
      const name = id ?? JSON.stringify([part, at > 0 || kind]);
      return { row, part, words, text: wholes.get(text) ?? (text || `\n${name}`), isWritten: text !== '' };
    }),
  );
}

/** Names lines like those before from which they have their sentences, or in whose places they stand. */
function nameLines<Word>(
  rows: Row<Word>[],
  lineOf: Places<Name>,
  before: Map<Name, Line<Word>>,
  newName: () => Name,
): Name[] {
  const sizes = grouped(
    rows.flatMap(({ names }) => names.map((name) => lineOf.get(name))),
    (line) => line,
  );
  const taken = new Set<Name>();
  const known = rows.map(({ names }) => {
    const from = grouped(names, (name) => lineOf.get(name));
    from.delete(undefined);
    // A line that was added to another one has become that, and one of whose sentences some have gone is still itself.
    const isWhole = ([line, all]: [Name | undefined, Name[]]) => all.length === sizes.get(line)?.length;
    const most = [...from].sort(([, one], [, other]) => other.length - one.length);
    const [name] = [...from].find(isWhole) ?? most[0] ?? [];
    if (name === undefined || taken.has(name)) return undefined;
    taken.add(name);
    return name;
  });

  // So many for so many between two that are known, in one part of the text: each was written anew in its own place.
  const old = [...before.keys()];
  const placesBefore = new Map(old.map((name, at) => [name, at]));
  const isNew = (row: number) =>
    known[row] === undefined &&
    rows[row]?.line.id === undefined &&
    rows[row]?.names.every((name) => !lineOf.has(name));
  // What is written in an empty line is new.
  const isGone = (name: Name) => {
    const { id, sentences = [] } = before.get(name) ?? {};
    return !taken.has(name) && id === undefined && sentences.some(({ length }) => length > 0);
  };
  let [from, begin] = [0, 0];
  for (let end = 0; end <= rows.length; end++) {
    const to = end === rows.length ? old.length : placesBefore.get(known[end] as Name);
    if (to === undefined) continue;
    const gone = old.slice(from, Math.max(from, to)).filter(isGone);
    const fresh = Array.from({ length: end - begin }, (_, index) => begin + index).filter(isNew);
    const areInPlace = gone.every((name, at) => before.get(name)?.part === rows[fresh[at] ?? -1]?.line.part);
    if (gone.length === fresh.length && areInPlace)
      for (const [index, row] of fresh.entries()) known[row] = gone[index];
    [from, begin] = [to + 1, end + 1];
  }
  return known.map((name) => name ?? newName());
}
