import { sameJson } from '../json';
import type { Row } from './cut-alike';
import type { Three } from './places';
import { levelIn, type Name, type Rules } from './types';

/** A line with its name. */
export interface NamedRow<Word> extends Row<Word> {
  name: Name;
}

/**
 * The versions, with each part again that one has taken out while the other has written in it: below its heading or its point, or
 * in what begins a part of the text. Whoever has written there needs what stood around it.
 */
export function withWrittenParts<Word>(
  versions: Three<NamedRow<Word>[]>,
  rules: Rules<Word>,
): Three<NamedRow<Word>[]> {
  const [was, here, there] = versions;
  const known = new Set(was.map(({ name }) => name));
  const levelOf = ({ line }: NamedRow<Word>) => levelIn(line, rules);

  function endOf(rows: NamedRow<Word>[], from: number, level: number): number {
    const length = rows.slice(from).findIndex((row) => levelOf(row) <= level);
    return length < 0 ? rows.length : from + length;
  }

  function isWritten(head: NamedRow<Word>, rows: NamedRow<Word>[]): boolean {
    const at = rows.findIndex(({ name }) => name === head.name);
    if (at < 0) return false;
    const isChanged = head.line.beginsPart && !sameJson(rows[at]?.line.kind, head.line.kind);
    const below = rows.slice(at + 1, endOf(rows, at + 1, levelOf(head)));
    return isChanged || below.some(({ name }) => !known.has(name));
  }

  function withParts(version: NamedRow<Word>[], other: NamedRow<Word>[]): NamedRow<Word>[] {
    const present = new Set(version.flatMap(({ name, names }) => [name, ...names]));
    const isHere = ({ name, names }: NamedRow<Word>) =>
      present.has(name) || names.some((sentence) => present.has(sentence));
    const whole = [...version];
    for (const [from, head] of was.entries()) {
      if (isHere(head) || !(head.line.beginsPart || rules.holdsOthers(head.line))) continue;
      const part = was.slice(from, endOf(was, from + 1, levelOf(head)));
      // What stands elsewhere by now was taken over, not out.
      const gone = part.filter((row) => !isHere(row));
      if (2 * gone.length < part.length || !isWritten(head, other)) continue;
      const last = was.slice(0, from).findLast(({ name }) => present.has(name));
      const at = whole.findIndex(({ name }) => name === last?.name) + 1;
      whole.splice(endOf(whole, at, levelOf(head)), 0, ...gone);
      for (const { name } of gone) present.add(name);
    }
    return whole;
  }

  return [was, withParts(here, there), withParts(there, here)];
}
