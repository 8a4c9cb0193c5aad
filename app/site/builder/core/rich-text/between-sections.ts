import { withMovesOf } from '../../../lib/store/join/lines';
import { commonParts } from '../../../lib/store/join/lists';
import type { Three } from '../../../lib/store/join/places';
import type { Line } from '../../../lib/store/join/types';
import { sameJson } from '../../../lib/store/json';
import { recordsOf } from '../normalise';
import type { RichText } from '../types';
import { asStored, join, linesOf, RICH_LINES, type Settle } from './join';
import { parseInitialContent, type RichNode } from './tree';

type Sections = ReturnType<typeof recordsOf>;

/**
 * Joins the notes of all sections as one text: what one has moved to another section takes along what the other one has made of it.
 * Gives the versions with these notes in all of them, so that nothing but their other members is left to join; nothing where both
 * have changed the same words, and nobody tells which of them hold.
 */
export function withJoinedNotes<Version>(
  versions: Three<Version>,
  settle?: Settle,
): Three<Version> | undefined {
  const all = versions.map((version) =>
    recordsOf((version as { sections?: unknown }).sections),
  ) as Three<Sections>;
  const [was, here, there] = all;
  if (sameJson(here, was) || sameJson(there, was) || sameJson(here, there)) return versions;
  const joined = join(all.map((sections) => sections.flatMap(linesIn)) as Three<Line<RichNode>[]>, settle);
  if (!joined) return undefined;

  const [rows, notes] = notesIn(joined, all.flat());
  // One that is left with something in it, though only one has it yet, would pass for taken out.
  const stays = (section: Sections[number], index: number) =>
    index > 0 || all.every((sections) => isIn(sections, section)) || !rows.get(String(section.id))?.length;
  return versions.map((version, index) => ({
    ...version,
    sections: all[index]
      ?.filter((section) => stays(section, index))
      .map((section) => ({ ...section, notes: notes.get(String(section.id)) ?? '' })),
  })) as Three<Version>;
}

/** By the ids of sections, the lines that stand in each, and its notes: as one of these has them, if they say the same. */
function notesIn(
  joined: Line<RichNode>[],
  known: Sections,
): [rows: Map<string, Line<RichNode>[]>, notes: Map<string, RichText>] {
  const rows = new Map<string, Line<RichNode>[]>();
  let row: Line<RichNode>[] = [];
  for (const line of joined) {
    if (!line.beginsPart) row.push(line);
    else {
      row = [];
      rows.set(line.id ?? '', row);
    }
  }
  const versionsOf = (id: string) => known.filter((section) => String(section.id) === id).map(textIn);
  return [rows, new Map([...rows].map(([id, lines]) => [id, asStored(lines, versionsOf(id))]))];
}

/** A document in which each line of the notes stands where another version of it has moved that. */
export function withMovedNotes<Version>(known: Version, version: Version): Version {
  const [was, is] = [known, version].map((doc) => recordsOf((doc as { sections?: unknown }).sections)) as [
    Sections,
    Sections,
  ];
  const [ids, idsNow] = [was, is].map((sections) => sections.map(({ id }) => id));
  if (!sameJson(ids, idsNow) || !mayHaveMoved(was, is)) return known;
  const lines = was.flatMap(linesIn);
  const moved = withMovesOf(is.flatMap(linesIn), lines, RICH_LINES);
  if (sameJson(moved, lines)) return known;
  const [, notes] = notesIn(moved, was);
  return { ...known, sections: was.map((section) => ({ ...section, notes: notes.get(String(section.id)) })) };
}

/** Whether blocks have changed in several places, and not each in its own. While somebody types, it is nearly always no. */
function mayHaveMoved(...versions: [Sections, Sections]): boolean {
  const [was, is] = versions.map((sections) =>
    sections.flatMap((section) => [section.id, ...(parseInitialContent(textIn(section)).content ?? [])]),
  ) as [unknown[], unknown[]];
  const kept = [...commonParts(was, is), [was.length, is.length] as const];
  const changes = kept.flatMap(([to, end], index) => {
    const [from, begin] = kept[index - 1] ?? [-1, -1];
    const [gone, fresh] = [to - from - 1, end - begin - 1];
    return gone + fresh > 0 ? [{ gone, fresh }] : [];
  });
  return changes.length > 1 && changes.some(({ gone, fresh }) => gone !== fresh);
}

const textIn = ({ notes }: Record<string, unknown>): RichText => (typeof notes === 'string' ? notes : '');

const linesIn = ({ notes, ...section }: Record<string, unknown>): Line<RichNode>[] => [
  { id: String(section.id), beginsPart: true, kind: section, sentences: [] },
  ...linesOf(textIn({ notes })).map((line) => ({ ...line, part: String(section.id) })),
];

const isIn = (sections: Sections, { id }: Sections[number]) => sections.some((section) => section.id === id);
