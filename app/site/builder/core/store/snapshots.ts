import { MINUTE } from '../../../lib/basics/dates';
import { hash32 } from '../../../lib/basics/hash';
import { sameJson } from '../../../lib/store/json';
import { changeTime } from '../../../lib/store/latest';
import { takesLess } from '../../../lib/store/room-for-marks';
import { readJson, recordIn } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { isDocEmpty } from '../contents';
import { uid } from '../normalise';
import type { Doc, Snapshot, SnapshotMap } from '../types';
import { automaticOnes, listOf, markId, SNAPSHOTS_KEY, snapshotsForm, trimmed } from './snapshots-form';

/** How far apart automatic snapshots are while somebody writes. */
export const SNAPSHOT_EVERY_MS = 90_000;

/** The earlier versions of all documents. */
export interface Snapshots {
  /** A document's snapshots, newest first. */
  forDoc(docId: string): Snapshot[];
  /**
   * Takes a snapshot. One without a name is automatic, and makes way in time. Nothing where it couldn't be kept. By an id,
   * several pages and devices that take the same one keep it once.
   */
  push(docId: string, doc: Doc, name?: string, id?: string): Snapshot | undefined;
  /**
   * Takes a snapshot of what gives way to another version, also where page storage has no room: the account then has it, or
   * the user is told.
   */
  setAside(docId: string, doc: Doc, name?: string): void;
  /**
   * Keeps a document as it was opened, unless the latest snapshot says the same. Several windows and devices that have opened
   * the same version keep it once.
   */
  keepOpened(doc: Doc): void;
  remove(docId: string, id: string): void;
  /** Names a snapshot, which then stays for good. False where that couldn't be kept. */
  rename(docId: string, id: string, name: string): boolean;
  /** Removes all snapshots of the documents that are gone for good. */
  forget(isGone: (docId: string) => boolean): Promise<void>;
  /** Fulfils when the older ones are there, too. */
  whole(): Promise<boolean>;
  /**
   * Keeps something else that page storage may have no room for: the oldest automatic snapshots make way for it. False where
   * that can't help.
   */
  makeRoomFor(keep: () => boolean): boolean;
  /** How many characters of room all automatic snapshots would make. */
  spareRoom(): number;
}

/** Names the version that an earlier one is about to replace, so that it stays for good. */
export const beforeRestore = () => `Before restore · ${new Date().toLocaleString()}`;

/**
 * An earlier version that takes the present one's place. It is a new writing: what sessions have brought so far counts as
 * met by the present version, or the next words from there would undo it. What friends have said with the document is as it is now.
 */
export function asNewWriting<Version extends object>(
  earlier: Version,
  { liveText, live, copyOf, gift }: Partial<Doc>,
) {
  const { liveText: _, live: __, copyOf: ___, gift: ____, ...written } = earlier as Version & Partial<Doc>;
  return {
    ...written,
    ...(gift !== undefined && { gift }),
    ...(liveText && { liveText }),
    ...(live && { live }),
    ...(copyOf && { copyOf: { ...copyOf, kept: '' } }),
  };
}

/** All that a version says, without the times and names of its writers. */
const saidIn = (doc: unknown) => ({ ...recordIn(doc), updated: 0, writers: undefined });

const wordsOf = (doc: unknown) => JSON.stringify(saidIn(doc)).match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];

/** Whether a version has all words of another one, in their order. The last that was typed there may be whole by now. */
function holds(words: string[], others: string[]): boolean {
  let at = 0;
  return others.every((word) => {
    while (at < words.length && !words[at]?.startsWith(word)) at++;
    return at++ < words.length;
  });
}

export function openSnapshots(): Snapshots {
  const store = createStore<SnapshotMap>({
    ...snapshotsForm,
    key: SNAPSHOTS_KEY,
    tool: 'sermon_builder_snapshots',
  });
  const forDoc = (docId: string) => [...listOf(store.read(), docId)];
  const write = (docId: string, list: Snapshot[]) => store.write(trimmed({ ...store.read(), [docId]: list }));

  /** Those that take room in page storage, for the older ones lie elsewhere. */
  const spareOnes = () => automaticOnes(snapshotsForm.parse(readJson(SNAPSHOTS_KEY)));

  function makeRoomFor(keep: () => boolean): boolean {
    for (let count = 1; !keep(); count *= 2) if (!dropOldest(count)) return false;
    return true;
  }

  /** False where that makes no room. */
  function dropOldest(count: number): boolean {
    const oldest = takesLess() ? spareOnes().slice(0, count) : [];
    // Removals leave marks, or the account would bring the snapshots back into the room that was made.
    return (
      oldest.length > 0 && store.remove(...oldest.map(({ docId, snapshot }) => markId(docId, snapshot.id)))
    );
  }

  function removeWhere(docId: string, goes: (snapshot: Snapshot) => boolean): void {
    const ids = forDoc(docId)
      .filter(goes)
      .map(({ id }) => markId(docId, id));
    if (ids.length > 0) store.remove(...ids);
  }

  const add = (docId: string, snapshot: Snapshot, outdated?: Snapshot) =>
    write(docId, [snapshot, ...forDoc(docId).filter(({ id }) => id !== snapshot.id && id !== outdated?.id)]);

  /** What has no room leaves no trace. */
  function addWithRoom(docId: string, snapshot: Snapshot, outdated?: Snapshot): boolean {
    return makeRoomFor(() => {
      const before = store.read();
      const isKept = add(docId, snapshot, outdated);
      if (!isKept) store.write(before);
      return isKept;
    });
  }

  const snapshotOf = (docId: string, doc: Doc, name: string, id = uid('s')): Snapshot => ({
    id,
    ts: changeTime(forDoc(docId)[0]?.ts),
    name,
    auto: !name,
    doc: JSON.parse(JSON.stringify(doc)),
  });

  return {
    forDoc,
    push(docId, doc, name = '', id) {
      if (!docId || !doc) return undefined;
      const snapshot = snapshotOf(docId, doc, name, id);
      if (!addWithRoom(docId, snapshot)) return undefined;
      return forDoc(docId).find((other) => other.id === snapshot.id);
    },
    setAside(docId, doc, name = '') {
      // Each word that two devices write at once may set a version aside.
      const recent = forDoc(docId).filter(({ auto, ts }) => !name && auto && Date.now() - ts < MINUTE);
      const words = wordsOf(doc);
      if (recent.some((other) => holds(wordsOf(other.doc), words))) return;
      const [outdated, ...others] = recent.filter((other) => holds(words, wordsOf(other.doc)));
      removeWhere(docId, (other) => others.includes(other));
      const snapshot = snapshotOf(docId, doc, name, outdated?.id);
      if (!addWithRoom(docId, snapshot)) add(docId, snapshot);
    },
    keepOpened(doc) {
      const [latest, before] = forDoc(doc.id);
      if (isDocEmpty(doc) || (latest && sameJson(saidIn(latest.doc), saidIn(doc)))) return;
      // Hundreds of short visits mustn't push out what was deleted at one of them.
      const isOutdated =
        latest?.auto &&
        doc.updated - latest.ts <= SNAPSHOT_EVERY_MS &&
        [doc, before?.doc].some((other) => other && holds(wordsOf(other), wordsOf(latest.doc)));
      const id = `s_${hash32(JSON.stringify({ ...doc, writers: undefined }))}`;
      addWithRoom(doc.id, snapshotOf(doc.id, doc, '', id), isOutdated ? latest : undefined);
    },
    remove: (docId, id) => removeWhere(docId, (snapshot) => snapshot.id === id),
    rename(docId, id, name) {
      const list = forDoc(docId);
      const named = (snapshot: Snapshot) => ({
        ...snapshot,
        name,
        auto: false,
        namedAt: changeTime(snapshot.namedAt),
      });
      return (
        list.some((one) => one.id === id) &&
        write(
          docId,
          list.map((one) => (one.id === id ? named(one) : one)),
        )
      );
    },
    async forget(isGone) {
      await store.whole();
      for (const docId of Object.keys(store.read()).filter(isGone)) removeWhere(docId, () => true);
    },
    whole: store.whole,
    makeRoomFor,
    spareRoom: () => spareOnes().reduce((sum, { snapshot }) => sum + JSON.stringify(snapshot).length, 0),
  };
}
