import { tellAll } from '../../lib/basics/listeners';
import { debounced } from '../../lib/basics/timing';
import { asText, asTime, isShallow } from '../../lib/basics/values';
import { RESTS_MS } from '../../lib/live/keeper';
import { createPause } from '../../lib/live/pause';
import { randomTail } from '../../lib/store/record-id';
import { toast } from '../../lib/ui/overlays/notice';
import type { MoveCaret } from '../../lib/writing/caret';
import type { QvCollab } from '../../shared/collab';
import type { SectionLocks, ToolEvent } from '../core/events';
import { TEXTS_KEY } from '../core/kept-texts';
import { liveDocumentsIn } from '../core/kinds';
import type { Person } from '../core/person';
import type { CollabResource } from '../core/rows';
import { createSectionLock } from '../core/section-lock';
import type { SectionSnapshot } from '../resources/snapshots';
import { refreshText } from './at-service';
import { createExchange } from './exchange';
import { createKeeping } from './keeping';
import { createLiveText, type LiveText, type SectionHead } from './text/live-text';

/** Nothing that is shared is nested deeper. What is without end would keep the other documents from opening. */
const MAX_SNAPSHOT_DEPTH = 20;

/** So long after the user's other windows have kept something, they have told it, too, if they are still there. */
const KEPT_MS = 3000;

/** As much of a session as its documents need. */
export type DocumentsRoom = Pick<
  QvCollab,
  | 'participant'
  | 'session'
  | 'broadcast'
  | 'on'
  | 'onSectionLocks'
  | 'lockSection'
  | 'releaseSection'
  | 'getSharedResources'
  | 'onResourceShared'
>;

export interface LiveDocument
  extends Omit<
    LiveText,
    | 'listen'
    | 'restore'
    | 'apply'
    | 'applyLast'
    | 'since'
    | 'allSince'
    | 'unsavedIn'
    | 'known'
    | 'lacks'
    | 'edits'
    | 'editsWith'
    | 'outline'
    | 'setHeads'
    | 'takeOutline'
    | 'dispose'
    | 'notesIn'
    | 'keep'
    | 'isWaiting'
  > {
  /** The owner's own document. Somebody else may have one of the same id. */
  id: string;
  /** The row in which it was shared, by which the session knows it. */
  row: string;
  title: string;
  ownerId: string;
  /** When the user last entered the session by its code on this device; 0 where they did so on another. */
  enteredAt: number;
  /** Tells all which sections the document has now. Only its owner can. */
  setHeads(heads: SectionHead[]): void;
  /** Whether this page has read from the service what was written before it came. */
  isRead(): boolean;
  /** Takes in what the service has. Without an answer, gives the time from which the text is. */
  refresh(): Promise<number | undefined>;
  /** Takes in what the user's other windows have kept: they may have brought in something that hasn't come here yet. */
  takeKept(): void;
  /** Tells the others in which section the user is writing: with every key, and without an id when they have left it. */
  focus(sectionId?: string): void;
  /** Who else is writing, by the sections' ids. */
  writers(): Map<string, Person>;
}

/** Hears of a changed section, on another page where `move` leads what is selected there; without an id, of more than a text. */
export type DocumentsListener = (
  document: LiveDocument,
  sectionId?: string,
  move?: MoveCaret,
  isByOthers?: boolean,
) => void;

export type Documents = ReturnType<typeof createDocuments>;

/** The documents of a session in which all write. */
export function createDocuments(collab: DocumentsRoom, Y: typeof import('yjs'), enteredAt = 0) {
  /** Several pages of one user write too, so they are told apart. */
  const page = randomTail(8);
  const ownId = collab.participant()?.user_id;
  const held = new Map<
    string,
    {
      document: LiveDocument;
      exchange: ReturnType<typeof createExchange>;
      hear(event: ToolEvent): void;
      end(): void;
    }
  >();
  const listeners = new Set<DocumentsListener>();
  const preparations = new Set<() => void>();
  const lock = createSectionLock(collab);
  let locks: SectionLocks = {};
  const pause = createPause();
  const keeping = createKeeping(collab.session()?.id ?? '');

  const tell = (...news: Parameters<DocumentsListener>) => tellAll(listeners, ...news);

  const letter = new AbortController();
  const listen = (type: string, listener: (event: Event) => void) =>
    window.addEventListener(type, listener, { capture: true, signal: letter.signal });
  listen('compositionstart', pause.begin);
  // The owner's editor follows what others write, also during a drag.
  const beginDrag = (event: Event) => event.target instanceof HTMLTextAreaElement && pause.begin(event);
  for (const type of ['dragstart', 'drag']) listen(type, beginDrag);
  // The field takes the letter first, or the words.
  for (const type of ['compositionend', 'dragend']) listen(type, () => setTimeout(pause.end));

  /** Fulfils when the text is here as the service has it, or doesn't answer. */
  function open(resource: CollabResource): Promise<unknown> {
    const { id: row, resource_id: id, title, owner_id, snapshot } = resource;
    const live = createLiveText(Y, { id: row, sections: sectionsIn(snapshot) }, ownId, owner_id);
    const kept = keeping.read(row);
    if (kept) live.restore(kept);
    /** The user's other windows may have kept words that haven't come here, as in an outage. */
    function all(): string {
      const kept = keeping.read(row);
      return kept ? live.editsWith(kept) : live.edits();
    }
    const toKeep = { all, own: () => live.unsavedIn(all(), []) };
    keeping.follow(row, toKeep);
    const take = (work: () => void) =>
      pause.between(() => {
        tellAll(preparations);
        work();
        if (live.isWaiting()) keepSoon();
      });
    const keepSoon = debounced(RESTS_MS, () => take(live.keep));
    const exchange = createExchange({
      live,
      resource,
      page,
      ownId,
      broadcast: (type, data) => collab.broadcast(type, data),
      toKeep,
      take,
    });
    /** When this page, or the one before it, last heard of the text. */
    let heardAt = keeping.keptAt() || asTime(resource.shared_at);
    let isRead = false;
    function noteRead(): void {
      heardAt = Date.now();
      isRead = true;
    }

    async function refresh(): Promise<number | undefined> {
      if (!(await exchange.refresh())) return heardAt;
      noteRead();
      return undefined;
    }

    const document: LiveDocument = {
      id,
      title,
      ownerId: owner_id,
      enteredAt,
      row,
      addTo: live.addTo,
      isRead: () => isRead,
      refresh,
      state: live.state,
      hasReached: live.hasReached,
      heads: live.heads,
      setHeads(heads) {
        if (live.setHeads(heads)) exchange.change();
      },
      notes: live.notes,
      holds: live.holds,
      plain: live.plain,
      writeNotes: live.writeNotes,
      bringNotes(sectionId, notes) {
        live.bringNotes(sectionId, notes);
        keeping.keepNow(row);
        // The account tells the user's other devices that the text has these words: they mustn't wait for them in vain.
        exchange.sendNow();
      },
      bringCopy(sections, state) {
        live.bringCopy(sections, state);
        keeping.keepNow(row);
        exchange.sendNow();
      },
      takeKept: exchange.takeKept,
      restoreNotes: live.restoreNotes,
      writePlain: live.writePlain,
      quote: live.quote,
      ownEdits: live.ownEdits,
      focus: (sectionId) => (sectionId ? lock.take(row, sectionId) : lock.leave()),
      writers() {
        const others = Object.entries(locks).filter(
          ([key, { userId }]) => key.startsWith(`${row}/`) && userId !== ownId,
        );
        return new Map(others.map(([key, holder]) => [key.slice(row.length + 1), holder]));
      },
    };

    live.listen({
      onWritten(_, isInWord) {
        exchange.write(isInWord);
        keeping.keepSoon(row);
      },
      onChange(sectionId, move, isByOthers) {
        if (move) {
          keeping.keepSoon(row);
          exchange.follow();
        } else exchange.change(sectionId);
        tell(document, sectionId, move, isByOthers);
      },
      onHeads: () => tell(document),
    });

    held.set(row, {
      document,
      exchange,
      hear(event) {
        heardAt = Date.now();
        exchange.hear(event);
      },
      end() {
        exchange.end();
        keepSoon.cancel();
        // The owner's copy has their own words in any case.
        if (exchange.isAhead() && owner_id !== ownId)
          toast(`The session ended before your last words in “${title}” reached the others.`);
        live.dispose();
      },
    });
    exchange.ask();
    tell(document);
    return exchange.begin(kept).then((isAnswered) => {
      if (isAnswered) noteRead();
    });
  }

  function hear(event: ToolEvent): void {
    const { type, data } = event;
    if (data.page === page) return;
    if (type === 'builder_draft_update' || type === 'mirror_content_request')
      held.get(asText(data.row))?.hear(event);
  }

  const shared: CollabResource[] = [];
  async function openAll(rows: CollabResource[]): Promise<void> {
    shared.push(...rows);
    await Promise.all(
      liveDocumentsIn(shared)
        .filter(({ id }) => !held.has(id))
        .map(open),
    );
  }
  const hurry = () => {
    tellAll(preparations);
    for (const { exchange } of held.values()) exchange.sendNow();
  };
  const isAhead = () => [...held.values()].some(({ exchange }) => exchange.isAhead());
  const store = async () => {
    hurry();
    await Promise.all([...held.values()].map(({ exchange }) => exchange.store()));
  };
  const takeKept = debounced(KEPT_MS, () => {
    for (const { exchange } of held.values()) exchange.takeKept();
  });
  window.addEventListener('storage', ({ key }) => key === TEXTS_KEY && takeKept(), { signal: letter.signal });
  // Later than this, the way to the others is closed.
  window.addEventListener('beforeunload', hurry);

  const endings = [
    lock.release,
    collab.onSectionLocks((now) => {
      locks = now;
      for (const { document } of held.values()) tell(document);
    }),
    collab.on('broadcast', hear),
    collab.on('connected', () => {
      for (const { exchange } of held.values()) exchange.greet();
    }),
    collab.on('db:participants', ({ new: { left_at } }) => {
      if (left_at) for (const { exchange } of held.values()) exchange.lookAgain();
    }),
    collab.on('session_ended', () => void store()),
    // Of a document that was shared twice, the earlier row counts.
    collab.onResourceShared((row) => void opened.then(() => openAll([row]))),
    () => window.removeEventListener('beforeunload', hurry),
    () => keeping.end(isAhead()),
  ];
  const opened = collab.getSharedResources().then(openAll);

  return {
    /** Fulfils when all that had been shared before is there. */
    opened,
    all: () => [...held.values()].map(({ document }) => document),
    find: (row: string) => held.get(row)?.document,
    /** Keeps at the service what has been written here. */
    store,
    onChange(listener: DocumentsListener): () => void {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    /** Is called before what others have written comes in: what the user has typed has to be in the text by then. */
    beforeOthers(prepare: () => void): () => void {
      preparations.add(prepare);
      return () => void preparations.delete(prepare);
    },
    /** Whether the others lack something that the user has written. */
    isAhead,
    /** Has what the user has typed put into the text. */
    prepare: () => tellAll(preparations),
    end(): void {
      letter.abort();
      takeKept.cancel();
      for (const end of endings) end();
      for (const { end } of held.values()) end();
      held.clear();
    },
  };
}

/**
 * The text of a shared row as the service has it, for whoever isn't in its session any more. What its owner wrote last comes
 * to their document by the account, and by no other way.
 */
export async function readSharedText(
  Y: typeof import('yjs'),
  resource: CollabResource,
  readerId = '',
): Promise<LiveText> {
  const shared = { id: resource.id, sections: sectionsIn(resource.snapshot) };
  const text = createLiveText(Y, shared, readerId === resource.owner_id ? readerId : '', resource.owner_id);
  const saves = await refreshText(text, resource);
  text.applyLast(...saves.filter(({ isLast }) => isLast));
  return text;
}

function sectionsIn(snapshot: Record<string, unknown>): SectionSnapshot[] {
  const { sections } = isShallow(snapshot, MAX_SNAPSHOT_DEPTH) ? snapshot : {};
  return Array.isArray(sections) ? (sections as SectionSnapshot[]).filter((section) => section?.id) : [];
}
