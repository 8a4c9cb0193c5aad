import { broughtToRead } from '../../../collab/core/kinds';
import { isBeside, noteEntrances, noteStates, textSince } from '../../../collab/core/live-stamp';
import { after } from '../../../lib/basics/timing';
import { wordEnds } from '../../../lib/store/join/lists';
import { sameJson } from '../../../lib/store/json';
import { changeTime } from '../../../lib/store/latest';
import { timeIn } from '../../../lib/store/merge';
import { LONG_ABSENCE } from '../../../lib/store/removals';
import { readJson, readText, writeText } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import { haveSeenAll, lastWriting, writersAfter } from '../../../lib/store/writers';
import { type Fate, tellOfOtherVersion } from '../../../lib/ui/overlays/other-version';
import type { Divergence } from '../../../shared/account/types';
import { docText } from '../contents';
import { normDoc, readDoc, uid } from '../normalise';
import { joinMembers, reconcile } from '../reconcile';
import { joinRichTexts } from '../rich-text/join';
import { joinTyped } from '../rich-text/join-typed';
import type { Doc } from '../types';
import { asTaken, hasNotHeard, joinInText, joinOutsideText, noteBeside, notesOfText } from './beside-text';
import { DOCS_KEY, docsForm, fromOlderBuilder, type StoredDoc } from './docs-form';
import { asNewWriting, beforeRestore, openSnapshots } from './snapshots';

const OLDER_KEY = 'sermon_builder';
const MIGRATED_KEY = 'bx_migrated_from_sermon';
/** So long a window may take to join a session's text. */
const JOINS_WITHIN_MS = 10_000;
const LOOK_MS = 200;

/** The stored documents. Every change starts from what is stored then, and tells whether page storage has taken it. */
export interface Docs {
  /** All documents, filled in. They are the caller's own. */
  load(): Doc[];
  /** All documents as they are stored: never to be changed in place. */
  stored(): StoredDoc[];
  /** Fulfils when all documents are there, also the older ones and, on a new device, the account's. */
  whole(): Promise<boolean>;
  /** Whether all that was saved is kept, if only by the account: it takes a moment to know. */
  isKept(): Promise<boolean>;
  /** Whether they will be there when the browser has closed, also where its disk is full. */
  outlasts(): Promise<boolean>;
  /** A document that may still be on its way, as soon as it is there; nothing once it surely isn't. */
  find(id: string): Promise<StoredDoc | undefined>;
  /** Puts any record first, as a document, under another id if its own is taken. What isn't kept leaves no trace. */
  add(wanted: object): Promise<{ doc: Doc; isKept: boolean }>;
  /**
   * Stamps the documents and stores them in their places, new ones first. What isn't kept lives as long as the page,
   * and goes with the next write.
   */
  save(...docs: Doc[]): boolean;
  /** Saves the documents of a list that are new or changed, and not outdated. One that the list lacks stays. */
  saveChanged(docs: Doc[]): boolean;
  /** Takes in documents as they are, where they are later than those here. */
  merge(found: unknown): boolean;
  /**
   * Removes a document on all devices. Its snapshots stay until none can bring it back any more, as one does that has
   * written in it unseen.
   */
  remove(id: string): boolean;
}

/** What the older builder has stored, as long as none of it has been taken over: later, what is missing here was deleted. */
export const readOlder = () => (readText(MIGRATED_KEY) ? undefined : readJson(OLDER_KEY));

/**
 * `onNews` hears of what other scripts, pages and devices have changed; `onSetAside` of each document whose version
 * has become a snapshot, because the account had a later one.
 */
export function openDocs(onNews?: () => void, onSetAside = tellOfSnapshot): Docs {
  const store = createStore<StoredDoc[]>({
    ...docsForm,
    key: DOCS_KEY,
    tool: 'sermon_builder_docs',
    joinRest: ({ base, one, other }) => joinMembers(base, one, other, joinTyped),
    settled: notesOfText,
    refuses: wouldEmpty,
    renew: keepToday,
    // It is brought into a session's text there.
    waitsForPage: (docs) => docs.some((doc) => isBeside(readDoc(doc))),
    beforeMeeting: untilInText,
    onMet: joinAll,
    joinsWhenMet: true,
    sharedIn: [broughtToRead('builder')],
    onNews,
  });
  const snapshots = openSnapshots();
  const find = (id: string) => stored().find((doc) => doc.id === id);

  /**
   * What a device has written that hasn't heard of a session comes into its text by a window that has that. This one may be
   * about to.
   */
  async function untilInText(received: StoredDoc[]): Promise<void> {
    const isOutside = (own: StoredDoc) => {
      const theirs = 'live' in own && received.find(({ id }) => id === own.id);
      return theirs && hasNotHeard(readDoc(theirs), readDoc(own)) && !window.QvCollabDocuments?.has(own.id);
    };
    const deadline = Date.now() + JOINS_WITHIN_MS;
    while (Date.now() < deadline && stored().some(isOutside)) await after(LOOK_MS);
    const { QvCollabDocuments } = window;
    const inText = received.filter(({ id }) => QvCollabDocuments?.has(id));
    await Promise.all(inText.map((doc) => QvCollabDocuments?.reach(readDoc(doc))));
  }

  function joinAll(earlier: StoredDoc[], present: StoredDoc[], divergence?: Divergence<StoredDoc[]>): void {
    const [now, before, received] = [present, divergence?.base, divergence?.received].map(
      (docs = []) => new Map(docs.map((doc) => [doc.id, doc])),
    );
    let hasJoined = false;
    for (const own of earlier) {
      const later = now?.get(own.id);
      if (later && join(own, later, before?.get(own.id), received?.get(own.id))) hasJoined = true;
    }
    if (hasJoined) onNews?.();
  }

  /**
   * Of two versions of a document, the later one stands whole, and its writer may not have seen the other. That becomes a
   * snapshot. Where it is known what both began from, the other's words then join the later version, as a new change.
   */
  function join(own: StoredDoc, later: StoredDoc, known?: StoredDoc, received?: StoredDoc): boolean {
    const [was, theirs] = received ? [known, received] : [own, later];
    // A page that has just come into a text hasn't noted that in the document yet.
    const isInText = 'live' in own || 'live' in theirs || window.QvCollabDocuments?.has(own.id);
    if (was && isInText) return joinBeside(own, later, was, theirs);
    const base = known && received ? asTaken(known, own, received) : known;
    if (received && hasMet(own, received)) return false;
    const isReplaced = !isSame(own, later);
    const isChangedHere = base !== undefined && timeIn(base, 'updated') < timeIn(own, 'updated');
    const other = isReplaced ? own : isChangedHere && received;
    if (!other || isSame(other, later) || isSame(other, base)) return false;

    // What several people write in at once is joined word by word: nobody's sentence gives way to another's.
    const isLive = [later, other, received].some((version) => version && 'liveText' in version);
    const joinWith = (mine: StoredDoc, theirs: StoredDoc | undefined) =>
      isChangedHere && theirs
        ? reconcile(base, mine, theirs, isLive ? joinTyped : joinRichTexts)
        : { doc: mine, hasConflict: false };
    // Where both have changed one text, the later version has only one side's, whichever that is.
    const whole = joinWith(later, isReplaced ? received : undefined);
    if (whole.hasConflict && received) snapshots.setAside(own.id, readDoc(received), setAside());
    const { doc: both, hasConflict } = joinWith(whole.doc, other);
    const { updated, writers } = later;
    const hasMore = !sameJson({ ...both, updated, writers }, later);
    // The account's version may hold nothing that isn't here.
    if (!isReplaced && !hasMore && !hasConflict) return false;
    const [version, joined] = [readDoc(other), readDoc(both)];
    // Of what one has taken out and the other has gone on with, nothing is missing.
    const hasGivenWay = hasConflict && hasWordsBeside(version, joined);
    snapshots.setAside(own.id, version, hasGivenWay ? setAside() : '');
    noteEntrances(joined, version);
    noteStates(joined, [readDoc(later), version]);
    const isJoined = hasMore && save(joined);
    if (isJoined && !hasGivenWay) onSetAside(version, 'joined');
    else if (!isReplaced) onSetAside(version, 'joined in part');
    else onSetAside(version, hasWordsBeside(version, joined) ? 'taken out' : 'set aside');
    return isJoined;
  }

  /**
   * Of a document in which a session writes, its text has the say. Of the versions here and there, only what was written on
   * this device counts beside that, until its page has brought it into the text.
   */
  function joinBeside(...versions: [StoredDoc, StoredDoc, StoredDoc, StoredDoc]): boolean {
    const [own, later, was, theirs] = versions.map(readDoc) as [Doc, Doc, Doc, Doc];
    if (isSame(theirs, was)) return false;
    const isUnaware = hasNotHeard(theirs, own);
    // Another window has brought its words into the text already: here they would come once more.
    if (isUnaware && window.QvCollabDocuments?.has(own.id) && hasMet(own, theirs)) return false;
    const text = window.QvCollabDocuments?.meet(textSince(was, theirs), theirs, isUnaware);
    const doc = text ? joinInText(text, was, own, theirs) : joinOutsideText(was, own, theirs);
    const { updated, writers } = later;
    return !sameJson({ ...doc, updated, writers }, later) && save(doc);
  }

  /** Recovery takes earlier versions whole, so those that give way to them become snapshots. */
  function keepToday(earlier: StoredDoc[], present: StoredDoc[]): StoredDoc[] {
    const today = new Map(present.map((doc) => [doc.id, doc]));
    return earlier.map((next) => {
      const doc = today.get(next.id);
      const isReplaced = doc && timeIn(next, 'updated') > timeIn(doc, 'updated');
      // A document may come twice, among the recent ones and the older, and differ from itself in its time alone.
      if (!isReplaced || sameJson({ ...next, updated: doc.updated }, doc)) return next;
      snapshots.push(doc.id, readDoc(doc), beforeRestore());
      const restored = asNewWriting(next, doc);
      return 'live' in doc ? inText(restored, next, doc) : restored;
    });
  }

  /** What all write in is brought back by its session's text, as a snapshot is; or it stands beside that, until a page has it. */
  function inText(restored: StoredDoc, earlier: StoredDoc, present: StoredDoc): StoredDoc {
    const [doc, before] = [readDoc(restored), readDoc(present)];
    window.QvCollabDocuments?.restore(doc, Date.now(), readDoc(earlier));
    if (window.QvCollabDocuments?.beforeSave(doc, before) === undefined) noteBeside(doc, before);
    return doc;
  }

  function stored(): StoredDoc[] {
    const docs = store.read();
    if (docs.length > 0) return docs;
    const older = fromOlderBuilder(readOlder()).map(normDoc);
    if (older.length > 0 && store.write(older)) writeText(MIGRATED_KEY, '1');
    return store.read();
  }

  /** Writes the list. The work matters more than its history: where storage is full, old snapshots make room. */
  const write = (list: StoredDoc[]) => snapshots.makeRoomFor(() => store.write(list));

  const save = (...docs: Doc[]) => write(withStamped(docs));

  function withStamped(docs: Doc[]): StoredDoc[] {
    for (const doc of docs) {
      const present = find(doc.id);
      const { updated, writers } = present ?? {};
      const before = Number(updated) || 0;
      // What others write in it mustn't prevail over what the user has changed on another device.
      const isOwnChange = window.QvCollabDocuments?.beforeSave(doc, present && readDoc(present));
      if (isOwnChange === undefined && present && doc.live) noteBeside(doc, readDoc(present));
      doc.updated = isOwnChange === false ? before + 1 : changeTime(before);
      doc.writers = writersAfter({ writers, time: before }, isOwnChange !== false);
    }
    const copies = new Map(docs.map((doc) => [doc.id, JSON.parse(JSON.stringify(doc)) as StoredDoc]));
    const added = [...copies.values()].filter(({ id }) => !find(id));
    return [...added, ...stored().map((doc) => copies.get(doc.id) ?? doc)];
  }

  function isChanged(doc: Doc): boolean {
    const present = find(doc.id);
    if (!present) return true;
    if (timeIn(present, 'updated') > doc.updated) return false;
    return !sameJson(doc, present) && !sameJson(doc, readDoc(present));
  }

  async function forgetLongDeleted(): Promise<void> {
    if (!(await store.whole())) return;
    const present = new Set(stored().map(({ id }) => id));
    await snapshots.forget((id) => !present.has(id) && store.isRemoved(id, Date.now() - LONG_ABSENCE));
  }

  return {
    load: () => stored().map(readDoc),
    stored,
    whole: store.whole,
    isKept: store.isKept,
    outlasts: store.outlasts,
    find: (id) => store.find((docs) => docs.find((doc) => doc.id === id)),
    async add(wanted) {
      const doc = readDoc(wanted);
      if (find(doc.id)) doc.id = uid();
      const list = withStamped([doc]);
      // Snapshots go on all devices, so none is given up for a document that would find no room even then.
      const isStored = snapshots.spareRoom() >= JSON.stringify(doc).length ? write(list) : store.write(list);
      const isKept = isStored || (await store.isKept());
      if (!isKept) store.write(stored().filter(({ id }) => id !== doc.id));
      return { doc, isKept };
    },
    save,
    saveChanged: (docs) => save(...docs.filter(isChanged)),
    merge: (found) => write(docsForm.merge(stored(), docsForm.parse(found))),
    remove(id) {
      void forgetLongDeleted();
      return store.remove(id);
    },
  };
}

/** Whether two versions say the same. Of the same one, a device may know more writers than another. */
const isSame = (one: StoredDoc, other: StoredDoc | undefined) =>
  other !== undefined && sameJson({ ...one, writers: undefined }, { ...other, writers: undefined });

/** Whether a document's version goes on from all that is in another one. An older Quorvel doesn't note who wrote last. */
const hasMet = ({ updated = 0, writers = {} }: StoredDoc, other: StoredDoc) =>
  (other.updated ?? 0) <= updated &&
  lastWriting(other.writers ?? {}).ts >= (other.updated ?? 0) &&
  haveSeenAll(writers, other.writers ?? {});

/** Whether a version has words that a later one lacks. The last that was typed there may be whole by now. */
function hasWordsBeside(version: Doc, later: Doc): boolean {
  const [words, present] = [version, later].map((doc) => new Set(docText(doc).split(wordEnds())));
  return [...(words ?? [])].some(
    (word) => !present?.has(word) && ![...(present ?? [])].some((other) => other.startsWith(word)),
  );
}

/** Names a version that has given way. All devices show it, so no word of it may be true on one of them only. */
const setAside = () => `Changed on two devices · ${new Date().toLocaleString()}`;

/** Tells of a replaced version outside the builder, which will open with the later one and say nothing. */
const tellOfSnapshot = ({ title }: Doc, fate: Fate) =>
  tellOfOtherVersion(title || 'Untitled', fate, 'under Snapshots in the Builder');

/** An empty list from the account is a mistake: removals and a sign-out have emptied the one here before it comes. */
function wouldEmpty(received: StoredDoc[], present: StoredDoc[]): boolean {
  if (received.length > 0 || present.length === 0) return false;
  console.warn(
    '[BX_Data] setLocal skipped — refusing to overwrite',
    present.length,
    'local docs with empty cloud data.',
  );
  return true;
}
