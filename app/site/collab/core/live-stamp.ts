import type { Doc, DocSection, RichText } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { goesOnFrom, STATES } from './text-states';

// What a document that all write in says of that, to the owner's other pages and devices. Each text that it has met has a
// line: the row in which it was shared, a short name of each section's notes, and the state of the text in which they were
// the same as there; then the names of notes that stood beside the text and have been brought into it from there; and when
// the user last entered the session by its code. The latest text comes first, also where the user has come back to it from
// another one: what is noted beside a text speaks of that. Last words may still come to the others.

const MOST_TEXTS = 4;
/** So long after a session's end, last words may still reach the service from somebody who had no connection. */
export const LATE_WORDS_MS = 2 * 24 * 60 * 60_000;

const linesIn = ({ liveText = '' }: Pick<Doc, 'liveText'>) => liveText.split('\n').filter(Boolean);
const rowOf = (line: string) => line.split(' ', 1)[0] ?? '';

/** The row of the text that a document was last a copy of. */
export const rowIn = (doc: Pick<Doc, 'liveText'>) => rowOf(linesIn(doc)[0] ?? '');

/** What a document says while the text of a row is its latest. To any other text, it is a usual document. */
export const liveIn = (doc: Pick<Doc, 'live' | 'liveText'>, row: string) =>
  rowIn(doc) === row ? doc.live : undefined;

/** What a document says of the text of a row; nothing where it has never met that. */
export function stampIn(doc: Pick<Doc, 'liveText'>, row: string) {
  const [, names = '', state = '', brought = '', enteredAt = ''] =
    linesIn(doc)
      .find((line) => rowOf(line) === row)
      ?.split(' ') ?? [];
  return names || state
    ? { names: names.split(','), state, brought, enteredAt: Number(enteredAt) || 0 }
    : undefined;
}

/**
 * Whether a copy hasn't heard yet that the user has entered the session of another copy's text, or has come back to it. In one
 * that was left, a document is a usual one; and of two devices, the one that knows the later entrance knows which it is.
 */
export function isBehind(copy: Doc, other: Doc): boolean {
  const [known, latest] = [copy, other].map((doc) => stampIn(doc, rowIn(other))?.enteredAt ?? -1);
  return (known as number) < (latest as number);
}

/**
 * Notes in a copy when the user last entered the sessions of its texts, where another copy that has come into it knows of a
 * later time. To a text that isn't its latest, the copy has then met what that one had.
 */
export function noteEntrances(doc: Doc, other: Doc): void {
  const latest = rowIn(doc);
  for (const row of linesIn(other).map(rowOf).reverse()) {
    const [own, theirs] = [doc, other].map((copy) => stampIn(copy, row));
    // A text that only the other copy has met since is the latest of both.
    const known = own ?? stampIn(doc, rowIn(doc));
    if (!theirs || (known?.enteredAt ?? 0) >= theirs.enteredAt) continue;
    const { state, names } = own && row === latest ? own : theirs;
    doc.liveText = stampFor(row, doc, state, { names, enteredAt: theirs.enteredAt });
  }
}

/**
 * Notes in a document that was joined of several versions what each of them had from its texts: their states. Of its latest
 * text it may have what a single one says, `text`, and no more.
 */
export function noteStates(doc: Doc, versions: Doc[], text?: Doc): void {
  for (const row of linesIn(doc).map(rowOf)) {
    const one = row === rowIn(doc) ? text : undefined;
    const met = (one ? [one] : [doc, ...versions]).flatMap((copy) => stampIn(copy, row) ?? []);
    const states = met.flatMap(({ state }) => state.split(STATES)).filter(Boolean);
    const all = [...new Set(states)].sort().join(STATES);
    if (met[0] && all !== stampIn(doc, row)?.state)
      doc.liveText = stampFor(row, doc, all, { names: met[0].names });
  }
}

/**
 * What a version of a document says once it has met another one, where it has nothing but what their session's text said by then:
 * the other one's notes. Joined like what two people have written, half a sentence would stand beside the whole one.
 */
export function caughtUp<Version extends Partial<Doc>>(version: Version, other: Partial<Doc>): Version {
  const row = rowIn(version);
  const [met, latest] = [version, other].map((copy) =>
    rowIn(copy) === row ? stampIn(copy, row) : undefined,
  );
  const { sections } = version;
  if (!sections || !met || !latest || !goesOnFrom(latest.state, met.state)) return version;
  if (!sections.every((section) => met.names.includes(nameOf(section)))) return version;
  const notes = new Map(other.sections?.map((section) => [section.id, section.notes]));
  const liveText = stampFor(row, { ...version, sections }, latest.state, { names: latest.names });
  return { ...withNotes({ ...version, sections }, (id) => notes.get(id)), liveText };
}

/** What a document says when it is the same as a text in a state; without one, as it was shared. */
export function stampFor(
  row: string,
  doc: Pick<Doc, 'sections' | 'liveText'>,
  state = '',
  news: { names?: string[] | undefined; brought?: string; enteredAt?: number } = {},
): string {
  const { brought = '', enteredAt = 0 } = { ...stampIn(doc, row), ...news };
  const { names = doc.sections.map(nameOf) } = news;
  const line = [row, names.join(), state, brought, enteredAt || []].flat().join(' ');
  const lines = linesIn(doc);
  const isKnown = lines.some((other) => rowOf(other) === row);
  const latestAt = stampIn(doc, rowIn(doc))?.enteredAt ?? 0;
  // Of what was shared twice in one session, only one row's text is stamped.
  const isLatest = !isKnown || (enteredAt > 0 && enteredAt >= latestAt);
  const all = isLatest
    ? [line, ...lines.filter((other) => rowOf(other) !== row)]
    : lines.map((other) => (rowOf(other) === row ? line : other));
  return all.slice(0, MOST_TEXTS).join('\n');
}

export const nameOf = ({ id, notes }: DocSection) => hash32(`${id} ${notes}`);

type Copy = Pick<Doc, 'sections' | 'live'>;

/** A copy as the session's text had it. What was written beside that comes to the text by whoever wrote it, and no other way. */
export const textIn = <Found extends Copy>(copy: Found): Found => withNotes(copy, (id) => copy.live?.[id]);

/** A copy with other notes, where there are any. */
export const withNotes = <Found extends Copy>(
  copy: Found,
  notesOf: (id: string) => RichText | undefined,
) => ({
  ...copy,
  sections: copy.sections.map((section) => ({ ...section, notes: notesOf(section.id) ?? section.notes })),
});

/**
 * Notes that what stands beside the text in a copy has come into that, and in the stored one: the window in which it was written
 * may not know.
 */
export function noteBrought(doc: Doc, row: string, stored = doc): void {
  const beside = new Set(
    [doc, stored].flatMap((copy) =>
      copy.sections.filter(({ id }) => copy.live?.[id] !== undefined).map(nameOf),
    ),
  );
  const { state, names } = { ...stampIn(doc, row) };
  if (beside.size > 0) doc.liveText = stampFor(row, doc, state, { names, brought: [...beside].join() });
}

/** A copy as the text had it, with what a later version says has been brought in from there. */
export function textSince(copy: Doc, later: Doc): Doc {
  const brought = stampIn(later, rowIn(copy))?.brought.split(',') ?? [];
  return withNamed(textIn(copy), copy, brought);
}

/**
 * A version with the sections of a copy that was closed, as far as they still say what the text of a row did then: nobody has
 * written that in the copy.
 */
export function withTextOf(version: Doc, copy: Doc, row: string): Doc {
  return withNamed(version, copy, stampIn(copy, row)?.names ?? []);
}

/** A version with those of a copy's notes that are named. */
function withNamed(version: Doc, copy: Doc, names: string[]): Doc {
  const named = copy.sections.filter((section) => names.includes(nameOf(section)));
  const notes = new Map(named.map((section) => [section.id, section.notes]));
  return withNotes(version, (id) => notes.get(id));
}

/** Whether something in a copy isn't in its session's text yet. */
export const isBeside = ({ live = {} }: Pick<Doc, 'live'>) => Object.keys(live).length > 0;

/** What the text says in the sections in which a copy has something else. */
export function besideText({ sections }: Copy, text: Copy): Record<string, RichText> {
  const notes = new Map(sections.map((section) => [section.id, section.notes]));
  const differs = ({ id, notes: said }: DocSection) => notes.has(id) && notes.get(id) !== said;
  return Object.fromEntries(text.sections.filter(differs).map(({ id, notes }) => [id, notes]));
}

/** Notes that all write in a document from now on, beginning with what it said when it was shared. */
export function noteShared(doc: Doc, row: string, shared: Doc, enteredAt = 0): void {
  doc.liveText = stampFor(row, shared, '', { enteredAt });
  doc.live = Object.fromEntries(shared.sections.map(({ id, notes }) => [id, notes]));
}

/** Held by the pages that keep the owner's document in step with the text of a row. */
export const lockOf = (row: string) => `qv-collab-copy:${row}`;
