import { openDocs } from '../builder/core/store/docs';
import type { Doc, RichText } from '../builder/core/types';
import { whileInSession } from '../collab/core/hook';
import { liveIn, stampIn } from '../collab/core/live-stamp';
import type { CollabResource } from '../collab/core/rows';
import { goesOnFrom } from '../collab/core/text-states';
import {
  createDocuments,
  type Documents,
  type DocumentsRoom,
  type LiveDocument,
  readSharedText,
} from '../collab/documents/documents';
import { bringChanges, SEEN_MS } from '../collab/documents/joining';
import { bringLastWords } from '../collab/documents/last-words';
import { followOwnCopies, type OwnCopy } from '../collab/documents/own-copy';
import { hasComeSoFar, hasMet, isClosed, stampClosed, wholeOf } from '../collab/documents/stamp';
import { createSurface, type Surface } from '../collab/documents/surface';
import { type Piece, piecesOf } from '../collab/documents/text/compare';
import { joinNotes } from '../collab/documents/text/late-words';
import type { LiveText } from '../collab/documents/text/live-text';
import { runsOf } from '../collab/documents/text/runs';
import type { SectionSnapshot } from '../collab/resources/snapshots';
import { tellAll } from '../lib/basics/listeners';
import { after } from '../lib/basics/timing';
import { asTime } from '../lib/basics/values';
import { loadScript } from '../lib/page/load-script';

/** The documents of a session in which all write at once. Loaded when one is shared so. */
export interface QvCollabDocuments {
  /** A place to write in the document of a shared row, to be put on the page; nothing where it isn't one of the session's. */
  open(row: string): Surface | undefined;
  /** Fulfils when the documents of the session that is on are there, and kept at the service. */
  settled(): Promise<void>;
  /**
   * Fulfils when nobody has written for a moment, or the user hasn't, on whatever device; or when somebody goes on and on.
   * `onWait` is called where it takes a while.
   */
  quiet(who: 'everybody' | 'user', onWait: () => void): Promise<void>;
  /**
   * What the text of a shared row says now, also after its session. Where the service doesn't answer, it is as it was
   * here at the time `asOf`; and where this page never had it, this fails.
   */
  read(resource: CollabResource): Promise<TextAtService>;
  /** What a section of a shared row's text said in a state. */
  notesIn(resource: CollabResource, sectionId: string, state: string): Promise<RichText>;
  /** Gives what joins two versions of one text; without what it was before, all words of both stay. */
  joining(): Promise<(before: RichText | null, one: RichText, other: RichText) => RichText>;
  /** What one version of a text changes in another, piece by piece. */
  compare(before: RichText, after: RichText): Piece[];
  /** Hears when a document has come. */
  onNew(listener: () => void): () => void;
  /** Whether this page keeps an own document in step with its session's text. */
  has(docId: string): boolean;
  /**
   * Is told that a document will be stored in the place of `present`. False where only others have changed it, and nothing
   * where this page doesn't have its session's text.
   */
  beforeSave(doc: Doc, present?: Doc): boolean | undefined;
  /**
   * Gives a version of an own document, which another page has stored, what the session's text says. False where this page
   * doesn't have that.
   */
  joinCopy(theirs: Doc): boolean;
  /**
   * Puts an earlier version of an own document into the session's text. What others have written since that time stays.
   * `told` is what that version said of the text.
   */
  restore(earlier: Doc, since: number, told: Pick<Doc, 'liveText'>): void;
  /**
   * Fulfils when the session's text has come here as far as an own document's version from another device, or doesn't come. It
   * has the say of what that version says: what it lacks would pass for deleted.
   */
  reach(theirs: Doc): Promise<void>;
  /**
   * An own document has come from another device, where it was changed; `isBehind` says that this may not have heard yet that
   * the user is in the session. Gives what the session's text has for it; nothing where this page doesn't have that.
   */
  meet(before: Doc, after: Doc, isBehind: boolean): MetText | undefined;
  /**
   * Tells the others what earlier pages of this device wrote in the texts of a session that is over by now, and nothing that
   * the user has written since. It comes into the user's own documents, too.
   */
  tellLast(room: DocumentsRoom): Promise<void>;
  /**
   * Opens the texts of a session: without a time, of one that this device isn't in itself. Answers with what ends that.
   */
  enter(room: DocumentsRoom, enteredAt?: number): () => void;
}

export interface MetText {
  notes(sectionId: string): RichText | undefined;
  /** Where the session is over: notes in a document which has these notes that it has all of the text. */
  stamp?(doc: Doc): void;
}

export interface TextAtService {
  sections: SectionSnapshot[];
  /** Where the rest can't be had yet: from when the text is. */
  asOf?: number | undefined;
  /** Names the state in which the text is, for `addTo`. */
  state: string;
  /** Adds to sections that have met the text in a state what was written in it since. */
  addTo: LiveText['addTo'];
  /** Brings what was written last into the owner's document, and tells whether that has changed. During a session that happens by itself. */
  bringInto?(doc: Doc): boolean;
}

declare global {
  interface Window {
    QvCollabDocuments?: QvCollabDocuments;
  }
}

/** So long another device may take to tell the service what it has written in a text, after the account has its copy. */
const REACHES_WITHIN_MS = 6000;
const LOOK_MS = 1500;

const OPENS_AGAIN_MS = 3000;

/** Somebody who pauses so long has come to the end of a sentence. While they write, their words come twice in that time. */
const PAUSE_MS = 3000;
const QUIET_WITHIN_MS = 15_000;

let documents: Documents | undefined;
const writtenAt = { everybody: 0, user: 0 };
let opened = Promise.resolve();
const copies = new Map<string, OwnCopy>();
/** The latest versions of devices that didn't know of the session, whose words are in its text. */
const brought = new Map<string, Doc>();
const listeners = new Set<() => void>();

async function library(): Promise<typeof import('yjs')> {
  await loadScript('/split/costudy-yjs.js');
  if (!window.Y) throw new Error('What joins the words of all could not be loaded.');
  return window.Y;
}

/**
 * Another window may just have saved a document without the words that have come into its text here. The device that they are
 * from would hear by the account that they were deleted, in the midst of a sentence.
 */
async function storeAgain({ id, row, state }: LiveDocument): Promise<void> {
  const met = state();
  await after(SEEN_MS);
  const docs = openDocs();
  const doc = docs.load().find((doc) => doc.id === id);
  if (!doc || !copies.has(id) || !liveIn(doc, row)) return;
  if (!goesOnFrom(stampIn(doc, row)?.state ?? '', met)) docs.save(doc);
}

function enter(room: DocumentsRoom, enteredAt?: number): () => void {
  let isOver = false;
  let stopFollowing = () => {};
  async function begin(): Promise<void> {
    const Y = await library();
    if (isOver) return;
    documents = createDocuments(room, Y, enteredAt);
    stopFollowing = followOwnCopies(documents, room.participant()?.user_id ?? '', copies);
    const known = new Set<string>();
    documents.onChange(({ row }, _, edits, isByOthers) => {
      writtenAt.everybody = Date.now();
      if (!edits || !isByOthers) writtenAt.user = Date.now();
      if (known.has(row)) return;
      known.add(row);
      tellAll(listeners);
    });
    await documents.opened;
  }
  function open(): void {
    opened = begin();
    // What it takes may only be out of reach for a moment, and the session goes on.
    opened.catch(() => {
      if (!isOver && !documents) setTimeout(open, OPENS_AGAIN_MS);
    });
  }
  open();
  return () => {
    isOver = true;
    stopFollowing();
    copies.clear();
    brought.clear();
    documents?.end();
    documents = undefined;
  };
}

window.QvCollabDocuments ??= {
  open(row) {
    const document = documents?.find(row);
    return documents && document && createSurface(documents, document);
  },
  async settled() {
    await opened;
    await documents?.store();
  },
  async quiet(who, onWait) {
    const deadline = Date.now() + QUIET_WITHIN_MS;
    const isWriting = () => documents !== undefined && Date.now() - writtenAt[who] < PAUSE_MS;
    if (isWriting()) onWait();
    while (isWriting() && Date.now() < deadline) await after(200);
  },
  async read(resource) {
    const here = documents?.find(resource.id);
    const asOf = await here?.refresh();
    // The session may be over, and then a page that was in it lacks what was saved last.
    const readerId = window.CloudAccount?.getUser()?.id;
    const atService =
      asOf === undefined ? await readSharedText(await library(), resource, readerId) : undefined;
    const text = atService ?? (here as LiveDocument);
    return {
      asOf,
      sections: text.heads().map((head) => ({ ...head, notes: text.notes(head.id) })),
      state: text.state(),
      addTo: text.addTo,
      ...(!here &&
        atService && { bringInto: (doc) => bringLastWords({ ...atService, row: resource.id }, doc) }),
    };
  },
  notesIn: async (resource, sectionId, state) =>
    (await readSharedText(await library(), resource)).notesIn(sectionId, state),
  async joining() {
    const Y = await library();
    return (...versions) => joinNotes(Y, ...versions);
  },
  compare: (before, after) => piecesOf(runsOf(before), runsOf(after)),
  onNew(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  has: (docId) => copies.has(docId),
  beforeSave: (doc, present) => copies.get(doc.id)?.beforeSave(doc, present),
  joinCopy(theirs) {
    const copy = copies.get(theirs.id);
    copy?.join?.(theirs);
    return copy !== undefined;
  },
  restore(earlier, since, told) {
    const document = copies.get(earlier.id)?.document;
    if (!document) return;
    const state = stampIn(told, document.row)?.state;
    for (const section of earlier.sections)
      section.notes = document.restoreNotes(section.id, section.notes, since, state);
  },
  async reach(theirs) {
    const document = copies.get(theirs.id)?.document;
    const deadline = Date.now() + REACHES_WITHIN_MS;
    while (document && hasMet(document, theirs) && !hasComeSoFar(document, theirs)) {
      if (Date.now() > deadline) return;
      await after(LOOK_MS);
      // Over a bad line an answer may take long.
      await Promise.race([document.refresh(), after(deadline - Date.now())]);
    }
  },
  meet(before, after, isBehind) {
    const copy = copies.get(after.id);
    if (!copy) return undefined;
    const { document } = copy;
    documents?.prepare();
    // A device that knows of the text brings its words by itself.
    if (!liveIn(after, document.row)) {
      const stamp = stampIn(after, document.row);
      if (!isBehind && isClosed(document, after)) {
        copy.end();
        const whole = wholeOf(document, after);
        return {
          notes: (sectionId) => whole.find(({ id }) => id === sectionId)?.notes,
          stamp: (doc) => stampClosed(document, doc, after),
        };
      }
      document.takeKept();
      // The account may hand over the same version again, before it is known that it has come.
      const last = brought.get(after.id);
      // What was joined from it here is later than that device's next version may be.
      const known = last && (liveIn(before, document.row) || last.updated > before.updated) ? last : before;
      const met = stampIn(known, document.row);
      // That device may have been in the text since, and what it has from there is no news.
      const isSameState = met && met.enteredAt >= (stamp?.enteredAt ?? 0) && met.state === stamp?.state;
      if (stamp && !isSameState) document.bringCopy(after.sections, stamp.state);
      // Where its clock is behind, its version may have the same time.
      else if (known.updated <= after.updated) bringChanges(document, known, after);
      brought.set(after.id, after);
      void storeAgain(document);
    }
    return { notes: (sectionId) => document.notes(sectionId) || undefined };
  },
  async tellLast(room) {
    const last = createDocuments(room, await library());
    await last.opened;
    await last.store();
    const docs = openDocs();
    for (const document of last.all()) {
      // The account may have brought it without them.
      const doc = docs.load().find(({ id }) => id === document.id);
      const isOwn = document.ownerId === room.participant()?.user_id;
      if (isOwn && doc && bringLastWords(document, doc)) docs.save(doc);
    }
    last.end();
  },
  enter,
};

whileInSession((collab) => enter(collab, asTime(collab.participant()?.entered_at)));
