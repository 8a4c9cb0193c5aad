import { holdersAmong } from '../../../lib/store/holders';
import { sameJson } from '../../../lib/store/json';
import { changeTime, compareTexts, latest } from '../../../lib/store/latest';
import { mergeLists, mergeMaps } from '../../../lib/store/merge';
import { lastingIn, lastingList } from '../../../lib/store/parts';
import type { Sieve } from '../../../lib/store/records';
import type { StoreForm } from '../../../lib/store/synced-store';
import type { Versions } from '../../../lib/store/versions';
import {
  type Authored,
  haveSeenAll,
  joinWriters,
  lastWriting,
  mergeTexts,
  RECOVERY,
  type Writing,
  writersAt,
} from '../../../lib/store/writers';
import { besideLocked, sealed } from '../envelope';
import { ensure, placeAnew, spelledAs } from '../folders';
import { givenWay, historyOf, joinVersions, ownVersions } from '../history';
import { findNote } from '../notes';
import { countNoteWords } from '../text/word-count';
import type { NotebookDb, NotebookNote, NoteSnapshot } from '../types';
import { mergeMembers, settledMembers, withoutMembers, withRenewedMembers } from './members';
import { asNotebook, emptyDb } from './parse';

/** How the notebook is read and merged. Changes go through `openNotebook`. */
export const notebookForm: StoreForm<NotebookDb> = {
  empty: emptyDb(),
  parse: (found) => ensure(asNotebook(found)),
  merge: mergeLocal,
  records,
  renew,
  holders: ({ folders, notes }) =>
    holdersAmong(
      folders.map(folderId),
      notes.map(({ folder }) => folderId(folder)),
    ),
  spelledAs,
  written: 'body',
  historyWithout: (isInText, note: NotebookNote) =>
    historyOf(
      ownVersions(note),
      givenWay(note).filter(({ by = '', ts }) => !isInText({ by, ts })),
    ),
  settled: (versions, joined) => settledMembers(versions as Versions<NotebookNote>, joined as NotebookNote),
  lasting: lastingIn(
    'notes',
    lastingList(
      ({ id }) => id,
      ({ updatedAt }) => updatedAt,
      ({ encrypted }) => encrypted,
      [...Object.keys(sealed('')), 'writers'],
    ),
  ),
  deviceOnly: ['activeNoteId'],
};

export function mergeLocal(one: NotebookDb, other: NotebookDb): NotebookDb {
  const byId = new Map<string, NotebookNote>();
  function take(note: NotebookNote): void {
    const rival = byId.get(note.id);
    byId.set(note.id, rival ? mergeNote(rival, note) : note);
    const own = (rival?.encrypted || note.encrypted) && rival && beside(rival, note);
    if (own) take(own);
  }
  for (const note of [...one.notes, ...other.notes]) take(note);
  const notes = [...byId.values()].sort(
    (a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0) || compareTexts(a.id, b.id),
  );
  const overruled = overruledNames(one, other);
  const renamed = {
    ...mergeMaps(one.renamed ?? {}, other.renamed ?? {}, { time: 'at' }),
    ...overruled,
  };
  const respelledAt = (name: string, to: string) => (renamed[name]?.to === to ? renamed[name].at : 0);
  const folders = mergeLists(one.folders, other.folders, {
    id: (name) => name.toLowerCase(),
    join: (name, rival) => (respelledAt(name, rival) > respelledAt(rival, name) ? rival : name),
  }).filter((name) => !Object.hasOwn(overruled, name));
  const filled = mergeMaps(one.filled ?? {}, other.filled ?? {}, { join: joinWriters });
  return ensure({
    version: 1,
    activeNoteId: one.activeNoteId,
    folders,
    ...((one.renamed || other.renamed) && { renamed }),
    ...((one.filled || other.filled) && { filled }),
    notes,
  });
}

/**
 * What one device calls folders to which another has given a later name, however often either has renamed them: no folders of
 * their own, unless a note is there.
 */
function overruledNames(one: NotebookDb, other: NotebookDb): NonNullable<NotebookDb['renamed']> {
  const both = Object.keys(one.renamed ?? {}).filter((name) => Object.hasOwn(other.renamed ?? {}, name));
  const overruled = both.flatMap((name) => {
    const [own, others] = [lastNameOf(name, one), lastNameOf(name, other)];
    if (!own.to || !others.to || own.to === others.to) return [];
    const later = latest(own, others, ({ at }) => at);
    const [{ to }, { folders }] = later === own ? [others, one] : [own, other];
    return folders.includes(to) ? [] : [[to, later] as const];
  });
  return Object.fromEntries(overruled);
}

/** What a device calls a folder by now that once had this name, and since when. */
function lastNameOf(name: string, db: NotebookDb): { to: string; at: number } {
  const to = placeAnew(db, { formerFolder: name });
  const times = Object.values(db.renamed ?? {}).map((each) => (each.to === to ? each.at : 0));
  return { to, at: Math.max(0, ...times) };
}

/** Merges two copies of a note: one device may write, another move it, and a third give it a title. */
function mergeNote(one: NotebookNote, other: NotebookNote): NotebookNote {
  if (sameJson(one, other)) return one;
  const others = ({ body, writers, history, ...rest }: NotebookNote) => withoutMembers(rest);
  const note = latest(others(one), others(other), ({ updatedAt = 0 }) => updatedAt);
  return { ...note, ...mergeMembers(one, other), ...mergeText(one, other) };
}

/** The later text. What gives way to it, though its writer never saw it, stays as a version. */
function mergeText(
  one: NotebookNote,
  other: NotebookNote,
): Pick<NotebookNote, 'body' | 'writers' | 'history'> {
  // Only the passphrase opens a locked note: no text that was written elsewhere takes its place.
  const locked = [one, other].filter(({ encrypted }) => encrypted);
  const [first = one, last = other] = [locked[0], locked.at(-1)];
  // An older Quorvel changes a text, but not who wrote it.
  const { texts } = sameJson(writersOf(first), writersOf(last))
    ? authored(latest(first, last, ({ updatedAt = 0 }) => updatedAt))
    : mergeTexts(authored(first), authored(last));
  const [{ body } = { body: '' }, ...gaveWay] = texts;
  const writers = (first.writers || last.writers) && joinWriters(writersOf(first), writersOf(last));
  if (locked.length > 0) {
    // Only that passphrase opens what a friend said with it, too.
    const [same, again = same] = locked.filter((note) => note.body === body);
    const source = same && again && latest(same, again, ({ updatedAt = 0 }) => updatedAt);
    return { ...sealed(body, source?.gift), writers };
  }

  const own = mergeVersions(one, other);
  const versions = asVersions(gaveWay.filter((text) => text.body.trim()));
  return { body, writers, history: historyOf(own, versions) };
}

const asVersions = (texts: Writing[]): NoteSnapshot[] =>
  texts.map((text) => ({ ...text, wc: countNoteWords(text.body) }));

/**
 * The versions of the text that has seen the other one: those that it has dropped to make room don't come back. Two that were
 * written apart each have some that the other lacks.
 */
function mergeVersions(one: NotebookNote, other: NotebookNote): NoteSnapshot[] {
  const [ours, others] = [one, other].map(ownVersions) as [NoteSnapshot[], NoteSnapshot[]];
  const [isSeen, hasSeen] = [
    haveSeenAll(writersOf(other), writersOf(one)),
    haveSeenAll(writersOf(one), writersOf(other)),
  ];
  if (!isSeen && !hasSeen) return joinVersions(ours, others);
  if (isSeen && hasSeen) return latest(ours, others, (versions) => versions.at(-1)?.ts ?? 0);
  return hasSeen ? ours : others;
}

/**
 * Nobody can join a locked text with another, or show the two as versions. So what was written on a device that didn't
 * know of the lock becomes a note of its own: locked, if it was locked there.
 */
function beside(one: NotebookNote, other: NotebookNote): NotebookNote | undefined {
  if (one.body === other.body || sameJson(writersOf(one), writersOf(other))) return undefined;
  const { body } = mergeText(one, other);
  const note = latest(one, other, ({ updatedAt = 0 }) => updatedAt);
  const [text, ...gaveWay] = mergeTexts(authored(one), authored(other)).texts.filter(
    (text) => text.body !== body && text.body.trim(),
  );
  if (!text) return undefined;
  const whole = [one, other].find((version) => version.body === text.body);
  return {
    ...besideLocked(note, text),
    // What comes of it from another device may be an earlier state, which its writer had seen.
    ...(whole && { writers: writersOf(whole) }),
    history: asVersions(gaveWay),
  };
}

export const writersOf = ({ writers, updatedAt }: NotebookNote) => writers ?? writersAt(updatedAt);

/** A note's text with those that gave way to it. */
function authored(note: NotebookNote): Authored {
  const writers = writersOf(note);
  const gaveWay = givenWay(note).map(({ by = '', ts, body }) => ({ by, ts, body }));
  return { writers, texts: [{ ...lastWriting(writers), body: note.body }, ...gaveWay] };
}

/**
 * An earlier notebook's notes for recovery, each with its text and its folder as new changes. The text is nobody's who
 * knew of today's, so that one becomes a version.
 */
function renew(earlier: NotebookDb, present: NotebookDb, until: number): NotebookDb {
  const notes = earlier.notes.map((note) => {
    const today = findNote(present, note.id);
    if (!today) return note;
    const isMovedBack = today.folder !== note.folder && (today.filedAt ?? 0) <= until;
    const place = isMovedBack && { filedAt: changeTime(today.filedAt) };
    // A move leaves a note its time, and so does the way back.
    if (sameJson(withoutPlace(note), withoutPlace(today)))
      return { ...note, updatedAt: today.updatedAt, ...place };
    const { ts } = lastWriting(writersOf(today));
    const isRewritten = today.body !== note.body && ts <= until;
    // Its new time tells that the whole note is to be as it was.
    const isRenewed = (note.updatedAt ?? 0) > (today.updatedAt ?? 0);
    return {
      ...(isRenewed ? withRenewedMembers(note, today) : note),
      ...place,
      ...(isRewritten && { writers: { ...note.writers, [RECOVERY]: changeTime(ts) } }),
      // Its new time says nothing of the same text, which would seem to be written since.
      ...(today.body === note.body && !note.writers && { writers: writersAt() }),
      // What has been locked since stays so.
      ...(today.encrypted &&
        !note.encrypted && { ...sealed(today.body, today.gift), writers: writersOf(today) }),
    };
  });
  return { ...earlier, notes };
}

const withoutPlace = ({ folder, formerFolder, staysOut, filedAt, updatedAt, ...rest }: NotebookNote) => rest;

/** A folder's id among the marks. It holds the very spelling, so that a change of case alone reaches other devices. */
export const folderId = (name: string) => `folder/${name}`;

/** The same for the former name of a folder: its mark holds only where the new one is known, which may arrive later. */
export const formerId = (name: string) => `former/${name}`;

/**
 * Whoever removes a text has seen its writers, and whoever deletes a folder those who had filed something there. But what was
 * filed in a folder that has another name by now follows it.
 */
function siftFolders(db: NotebookDb, names: string[], sieve: Sieve): Set<string> {
  const hasNewName = (name: string) => !['', name].includes(placeAnew(db, { formerFolder: name }));
  const all = names.map((name) => {
    const writers = hasNewName(name) ? {} : (db.filled?.[name] ?? {});
    return [name, { writers, filledAt: Math.max(0, ...Object.values(writers)) }] as const;
  });
  const held = sieve.map(Object.fromEntries(all), folderId);
  const isRenamed = (name: string) => Object.hasOwn(db.renamed ?? {}, name);
  const renamed = Object.entries(held).filter(([name]) => isRenamed(name));
  const left = sieve.map(Object.fromEntries(renamed), formerId, 'filledAt');
  return new Set(Object.keys(held).filter((name) => !isRenamed(name) || Object.hasOwn(left, name)));
}

/** Notes that are kept apart from the rest still name their folders, which only that knows. */
function records(db: NotebookDb, sieve: Sieve): NotebookDb {
  const notes = sieve.list(db.notes, (note) => note.id, 'updatedAt');
  const names = new Set([...db.folders, ...notes.map(({ folder }) => folder)]);
  const held = siftFolders(db, [...names].filter(Boolean), sieve);
  const isFiled = ({ folder }: NotebookNote) => !folder || held.has(folder);
  const folders = db.folders.filter((name) => held.has(name));
  // A note that still named a folder that is gone would register it anew.
  const unfiled = (note: NotebookNote) => ({ ...note, folder: '', formerFolder: note.folder });
  const left = notes.every(isFiled) ? notes : notes.map((note) => (isFiled(note) ? note : unfiled(note)));
  return folders.length === db.folders.length
    ? { ...db, notes: left }
    : ensure({ ...db, folders, notes: left });
}
