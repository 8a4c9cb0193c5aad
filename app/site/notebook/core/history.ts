import { MINUTE } from '../../lib/basics/dates';
import { editBetween } from '../../lib/live/text-edit';
import { sameJson } from '../../lib/store/json';
import { changeTime, compareTexts } from '../../lib/store/latest';
import { RECOVERY } from '../../lib/store/writers';
import { countNoteWords } from './text/word-count';
import type { NotebookNote, NoteSnapshot } from './types';

const MAX_VERSIONS = 20;
/** How many characters the versions of one note may have together. */
const MAX_LENGTH = 51_200;
/** Who pauses for longer begins a new version. */
const PAUSE_MS = 5 * MINUTE;
/** Up to so many words may change without leaving a version: slips of the pen. */
const SLIPS = 5;

const hasGivenWay = ({ by }: NoteSnapshot) => by !== undefined;

/** A note's own earlier texts, without those that gave way to it. */
export function ownVersions({ history = [] }: NotebookNote): NoteSnapshot[] {
  return history.filter((version) => !hasGivenWay(version));
}

/** The versions that gave way to the note's text. Nobody has taken their words out of it, so they stay for good. */
export function givenWay({ history = [] }: NotebookNote): NoteSnapshot[] {
  return history.filter(hasGivenWay);
}

export function historyOf(own: NoteSnapshot[], gaveWay: NoteSnapshot[]): NoteSnapshot[] {
  return gaveWay.length > 0 ? [...gaveWay, ...own].toSorted((a, b) => a.ts - b.ts) : own;
}

/** The note with its present text as the newest version; the very same note where that needs none. */
export function saveHistory(note: NotebookNote, now = Date.now()): NotebookNote {
  const { body, encrypted } = note;
  const earlier = ownVersions(note);
  if (encrypted || earlier.at(-1)?.body === body || (earlier.length === 0 && !body.trim())) return note;
  const present = { ts: changeTime(earlier.at(-1)?.ts, now), body, wc: countNoteWords(body) };
  const versions = withinLimits([...outlasting(earlier, present), present]);
  return { ...note, history: historyOf(versions, givenWay(note)) };
}

/** The newest versions, as many as a note may have. */
function withinLimits(all: NoteSnapshot[]): NoteSnapshot[] {
  const versions = all.slice(-MAX_VERSIONS);
  let length = versions.reduce((sum, version) => sum + version.body.length, 0);
  while (length > MAX_LENGTH && versions.length > 1) length -= versions.shift()?.body.length ?? 0;
  return versions;
}

const isAmong = (versions: NoteSnapshot[], { ts, body }: NoteSnapshot) =>
  versions.some((other) => other.ts === ts && other.body === body);

/** The versions of a note that was written in at two places, each without the other's. */
export function joinVersions(one: NoteSnapshot[], other: NoteSnapshot[]): NoteSnapshot[] {
  const all = [...one, ...other.filter((version) => !isAmong(one, version))];
  return withinLimits(all.toSorted((a, b) => a.ts - b.ts || compareTexts(a.body, b.body)));
}

/**
 * The versions that stay beside the next one. While somebody goes on typing, it takes the newest one's place, unless a
 * text would be lost with that: a hundred keys must not push a deleted paragraph out.
 */
function outlasting(versions: NoteSnapshot[], next: NoteSnapshot): NoteSnapshot[] {
  const [before, newest] = [versions.at(-2), versions.at(-1)];
  if (!newest || next.ts - newest.ts > PAUSE_MS) return versions;
  if (holds(next.body, newest.body) || (before && holds(before.body, newest.body)))
    return versions.slice(0, -1);
  const isCorrected = before && next.ts - before.ts <= PAUSE_MS && differsBySlips(before, newest);
  return isCorrected ? [...versions.slice(0, -2), newest] : versions;
}

/** Whether a text is the other one, with something put in at one place. */
const holds = (text: string, other: string): boolean => editBetween(other, text).removed === 0;

function differsBySlips({ body, wc }: NoteSnapshot, later: NoteSnapshot): boolean {
  const left = new Map<string, number>();
  for (const word of later.body.split(/\s+/)) left.set(word, (left.get(word) ?? 0) + 1);
  let missing = 0;
  for (const word of body.trim().split(/\s+/)) {
    const count = left.get(word) ?? 0;
    if (count === 0) missing++;
    else left.set(word, count - 1);
  }
  return missing <= Math.min(SLIPS, wc / 4);
}

/**
 * The versions that may be looked at and restored, newest first. A text that gave way is often a version of its own as well,
 * and stands here once. A title that did so is a version with the present text.
 */
export function versionsOf(note: NotebookNote): NoteSnapshot[] {
  const { encrypted, title, formerTitles = [], body, history = [] } = note;
  const gaveWay = givenWay(note);
  const isRepeated = (version: NoteSnapshot) => !hasGivenWay(version) && isAmong(gaveWay, version);
  const texts = history.filter((version) => !isRepeated(version));
  const titles = formerTitles
    .filter((former) => former.title !== title)
    .map((former) => ({ ...former, body, wc: countNoteWords(body) }));
  return encrypted ? [] : historyOf(texts, titles).toReversed();
}

/** The notes in whose History there is more by now that had to give way to another text or title. */
export function withMoreSetAside(earlier: NotebookNote[], present: NotebookNote[]): NotebookNote[] {
  const known = new Map(earlier.map((note) => [note.id, note]));
  return present.filter((note) => {
    const before = known.get(note.id);
    if (!before || before === note) return false;
    const all = setAside(before);
    return setAside(note).some(
      ({ ts, by, title }) => !all.some((one) => sameJson([ts, by, title], [one.ts, one.by, one.title])),
    );
  });
}

/** Whether the last text that gave way did so to an earlier one that was brought back: nobody has written beside it. */
export const hasGivenWayToRecovery = (note: NotebookNote): boolean =>
  (note.writers?.[RECOVERY] ?? 0) > (givenWay(note).at(-1)?.ts ?? 0);

const setAside = (note: NotebookNote) =>
  versionsOf(note).filter(({ by, title }) => by !== undefined || title !== undefined);

/** The change of a note by an earlier title. The present one takes its place in the History. */
export function withFormerTitle(
  { title: present, titledAt, updatedAt = 0, formerTitles = [] }: NotebookNote,
  title: string,
): Pick<NotebookNote, 'title' | 'formerTitles'> {
  const others = formerTitles.filter((former) => former.title !== present);
  return { title, formerTitles: [{ title: present, ts: titledAt ?? updatedAt }, ...others] };
}
