import {
  besideText,
  isBehind,
  isBeside,
  liveIn,
  noteEntrances,
  noteStates,
  rowIn,
  stampIn,
  textIn,
  textSince,
  withNotes,
} from '../../../collab/core/live-stamp';
import { after } from '../../../lib/basics/timing';
import { phrase } from '../../../lib/page/translate';
import { commonParts, goesOnFrom } from '../../../lib/store/join-lists';
import { sameJson } from '../../../lib/store/json';
import { changeTime } from '../../../lib/store/latest';
import { timeIn } from '../../../lib/store/merge';
import { readJson, readText, writeText } from '../../../lib/store/storage';
import { createStore } from '../../../lib/store/synced-store';
import type { Versions } from '../../../lib/store/versions';
import { lastWriting, writersAfter } from '../../../lib/store/writers';
import { showNotice } from '../../../lib/ui/overlays/notice';
import type { Divergence } from '../../../shared/account/types';
import { normDoc, readDoc, uid } from '../normalise';
import { joinMembers, reconcile } from '../reconcile';
import { joinRichTexts } from '../rich-text/join';
import { addTyped, joinTyped } from '../rich-text/join-typed';
import { plainText } from '../rich-text/plain';
import type { Doc, RichText } from '../types';
import { DOCS_KEY, docsForm, fromOlderBuilder, type StoredDoc } from './docs-form';
import { asNewWriting, beforeRestore, openSnapshots } from './snapshots';

const OLDER_KEY = 'sermon_builder';
const MIGRATED_KEY = 'bx_migrated_from_sermon';
const LONG_NOTICE_MS = 8000;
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
  /** A document that may still be on its way, as soon as it is there; nothing once it surely isn't. */
  find(id: string): Promise<StoredDoc | undefined>;
  /** Puts any record first, as a document, under another id if its own is taken. What isn't kept leaves no trace. */
  add(wanted: object): { doc: Doc; isKept: boolean };
  /**
   * Stamps the documents and stores them in their places, new ones first. What isn't kept lives as long as the page,
   * and goes with the next write.
   */
  save(...docs: Doc[]): boolean;
  /** Saves the documents of a list that are new or changed, and not outdated. One that the list lacks stays. */
  saveChanged(docs: Doc[]): boolean;
  /** Takes in documents as they are, where they are later than those here. */
  merge(found: unknown): boolean;
  /** Removes a document and its snapshots, on all devices. */
  remove(id: string): boolean;
}

/** What the older builder has stored, as long as none of it has been taken over: later, what is missing here was deleted. */
export const readOlder = () => (readText(MIGRATED_KEY) ? undefined : readJson(OLDER_KEY));

/** What became of a document's earlier version: it is a snapshot, and has been joined with the later one where it could be. */
export type Fate = 'set aside' | 'joined' | 'joined in part';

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
    keptWhole: notesOfText,
    refuses: wouldEmpty,
    renew: keepToday,
    beforeMeeting: untilInText,
    onMet: joinAll,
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
    if (whole.hasConflict && received)
      snapshots.push(own.id, readDoc(received), setAsideAs('Changed elsewhere'));
    const { doc: both, hasConflict } = joinWith(whole.doc, other);
    const { updated, writers } = later;
    const hasMore = !sameJson({ ...both, updated, writers }, later);
    // The account's version may hold nothing that isn't here.
    if (!isReplaced && !hasMore && !hasConflict) return false;
    const version = readDoc(other);
    const name = hasConflict ? setAsideAs(isReplaced ? 'Written here' : 'Changed elsewhere') : '';
    const isKept = snapshots.push(own.id, version, name) !== undefined;
    const joined = readDoc(both);
    noteEntrances(joined, version);
    noteStates(joined, [readDoc(later), version]);
    const isJoined = hasMore && save(joined);
    if (isKept) onSetAside(version, isJoined ? (hasConflict ? 'joined in part' : 'joined') : 'set aside');
    return isJoined;
  }

  /**
   * Of a document in which a session writes, its text has the say. Of the versions here and there, only what was written on
   * this device counts beside that, until its page has brought it into the text.
   */
  function joinBeside(...versions: [StoredDoc, StoredDoc, StoredDoc, StoredDoc]): boolean {
    const [own, later, was, theirs] = versions.map(readDoc) as [Doc, Doc, Doc, Doc];
    if (isSame(theirs, was)) return false;
    // Its words come by no other way.
    const isUnaware = hasNotHeard(theirs, own);
    // There the session is over, and nothing has come by its text since the two versions met last.
    const isApart = !theirs.live && theirs.liveText === was.liveText;
    // What this device had from the text comes by that again.
    const isOfText = own.live !== undefined && !isUnaware && !isApart;
    const here = window.QvCollabDocuments?.meet(textSince(was, theirs), theirs, isUnaware);
    const [before, mine, text] = here
      ? ([was, own, theirs].map((doc) => withNotes(doc, here.notes)) as [Doc, Doc, Doc])
      : [isOfText ? textIn(own) : asTaken(was, own, theirs), own, latestText(own, theirs)];
    const { doc } = reconcile(before, mine, text, addTyped);
    // A device that was away may not know yet that the session is over, and this one not that the user is in it again.
    const isOn = isUnaware || (theirs.live && (own.live || isBehind(own, theirs)));
    doc.live = isOn ? besideText(doc, isUnaware ? textIn(own) : text) : undefined;
    noteEntrances(doc, theirs);
    if (here) here.stamp?.(doc);
    else noteStates(doc, [own, theirs], doc.live || isOfText ? rowIn(doc) : '');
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
      return asNewWriting(next, doc);
    });
  }

  function stored(): StoredDoc[] {
    const docs = store.read();
    if (docs.length > 0) return docs;
    const older = fromOlderBuilder(readOlder()).map(normDoc);
    if (older.length > 0 && store.write(older)) writeText(MIGRATED_KEY, '1');
    return store.read();
  }

  /** Writes the list. The work matters more than its history: where storage is full, old snapshots make room. */
  function write(list: StoredDoc[]): boolean {
    for (let count = 1; !store.write(list); count *= 2) {
      if (!snapshots.dropOldest(count)) return false;
    }
    return true;
  }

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

  return {
    load: () => stored().map(readDoc),
    stored,
    whole: store.whole,
    isKept: store.isKept,
    find: (id) => store.find((docs) => docs.find((doc) => doc.id === id)),
    add(wanted) {
      const before = stored();
      const doc = readDoc(wanted);
      if (find(doc.id)) doc.id = uid();
      const list = withStamped([doc]);
      // Snapshots go on all devices, so none is given up for a document that would find no room even then.
      const isKept = snapshots.spareRoom() >= JSON.stringify(doc).length ? write(list) : store.write(list);
      if (!isKept) store.write(before);
      return { doc, isKept };
    },
    save,
    saveChanged: (docs) => save(...docs.filter(isChanged)),
    merge: (found) => write(docsForm.merge(stored(), docsForm.parse(found))),
    remove(id) {
      snapshots.removeAll(id);
      return store.remove(id);
    },
  };
}

/**
 * A version as two devices have taken it, to tell what they have changed since. What stood beside a session's text in it comes to
 * the other one later, or not at all: that it is missing there is no deletion, whichever of both that is.
 */
function asTaken<Version extends StoredDoc>(known: Version, ...since: StoredDoc[]): Version | Doc {
  const copy = readDoc(known);
  const { live } = copy;
  if (!live) return known;
  const [written, ...notes] = [copy, ...since.map(readDoc)].map(
    ({ sections }) => new Map(sections.map(({ id, notes }) => [id, notes])),
  );
  const isTaken = (id: string) =>
    notes.every((version) => hasWordsBeside(version.get(id), live[id], written?.get(id)));
  return withNotes(copy, (id) => (id in live && !isTaken(id) ? live[id] : undefined));
}

/** Whether notes have what somebody had written beside a text: perhaps they have been gone on with, or the text has. */
function hasWordsBeside(notes: RichText = '', text: RichText = '', written: RichText = ''): boolean {
  if (notes === text) return false;
  const wordsIn = (one: RichText): string[] => plainText(one).match(/\S+/g) ?? [];
  const known = wordsIn(text);
  // The text may well have the same words elsewhere.
  const wordsBeside = (one: RichText) => {
    const words = wordsIn(one);
    const common = new Set(commonParts(known, words).map(([, at]) => at));
    return [words.filter((_, at) => !common.has(at)).join(' ')];
  };
  return goesOnFrom(wordsBeside(written), wordsBeside(notes));
}

/**
 * Where a window that has a session's text was one of two to save at once, the later version says alone what the text says:
 * what the other one had beside that, or in it, comes into the text by itself. That window may just have brought in what the
 * later version had written by then.
 */
function notesOfText(
  { base, one, other, chosen }: Versions<object>,
  joined: object,
): Partial<Doc> | undefined {
  const inText = [one, other].find((version) => 'live' in version && sameJson(version.live, {}));
  if (!inText) return undefined;
  const later = readDoc(chosen as StoredDoc);
  const notes = new Map(later.sections.map((section) => [section.id, section.notes]));
  // What came by the text since both began from one version isn't written beside it.
  const known = readDoc(base).liveText === later.liveText ? readDoc(base) : later;
  return {
    ...withNotes(readDoc(joined as StoredDoc), (id) => notes.get(id)),
    live: isBeside(later) ? besideText(later, textSince(known, readDoc(inText))) : later.live,
    liveText: later.liveText,
  };
}

/** Whether a version comes from a device that hasn't heard yet of the session in which all write in the document. */
const hasNotHeard = (theirs: Doc, own: Doc) =>
  own.live !== undefined && !liveIn(theirs, rowIn(own)) && isBehind(theirs, own);

/**
 * Another device's version as the session's text had it. Where that is from before the user last came to the session here, this
 * device's own one knows better what the text says.
 */
function latestText(own: Doc, theirs: Doc): Doc {
  if (!own.live || !liveIn(theirs, rowIn(own)) || !isBehind(theirs, own)) return textIn(theirs);
  const notes = new Map(textIn(own).sections.map((section) => [section.id, section.notes]));
  return { ...withNotes(theirs, (id) => notes.get(id)), liveText: own.liveText };
}

/** Notes what is written in a document without its session's text. */
function noteBeside(doc: Doc, present: Doc): void {
  const [state, stored] = [doc, present].map((copy) => stampIn(copy, rowIn(doc))?.state);
  if (rowIn(doc) === rowIn(present) && state === stored) doc.live = besideText(doc, textIn(present));
}

/** Whether two versions say the same. Of the same one, a device may know more writers than another. */
const isSame = (one: StoredDoc, other: StoredDoc | undefined) =>
  other !== undefined && sameJson({ ...one, writers: undefined }, { ...other, writers: undefined });

/** Whether a document's version goes on from all that is in another one. An older Quorvel doesn't note who wrote last. */
const hasMet = ({ updated = 0, writers = {} }: StoredDoc, other: StoredDoc) =>
  (other.updated ?? 0) <= updated &&
  lastWriting(other.writers ?? {}).ts >= (other.updated ?? 0) &&
  Object.entries(other.writers ?? {}).every(([by, ts]) => (writers[by] ?? -1) >= ts);

const setAsideAs = (origin: string) => `${origin} · ${new Date().toLocaleString()}`;

/** Tells of a replaced version outside the builder, which will open with the later one and say nothing. */
function tellOfSnapshot({ title }: Doc, fate: Fate): void {
  const name = title ? `“${title}”` : 'A document';
  const rest = {
    'set aside': '. The earlier version is under Snapshots in the Builder.',
    joined: ', and keeps what you wrote here.',
    'joined in part':
      '. One text was changed in both places: the earlier version is under Snapshots in the Builder.',
  }[fate];
  showNotice(phrase`${name} was updated from another device${rest}`, LONG_NOTICE_MS);
}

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
