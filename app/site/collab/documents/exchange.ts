import { throttled } from '../../lib/basics/timing';
import { asText } from '../../lib/basics/values';
import type { QvCollab } from '../../shared/collab';
import type { ToolEvent } from '../core/events';
import type { CollabResource } from '../core/rows';
import { createStoring, refreshText, type Save } from './at-service';
import type { KeptText } from './keeping';
import type { LiveText } from './text/live-text';

/** While somebody types, their words leave as often as that. */
const SEND_MS = 1500;
/** So long the end of a word is awaited. */
const WORD_MS = 1000;
/** Whoever has written no letter for so long has ended their word. */
const LETTER_MS = 500;
/** How long words that have come without their beginning wait until it is asked for. */
const ASK_MS = 300;
/** Somebody may ask on and on, and whoever had to answer each time would have no room left to speak. */
const ANSWERS_EVERY_MS = 1000;
/** So many windows of one person are answered together. */
const MOST_WINDOWS = 3;
/** The service is asked for what has been written no more often than that. */
const REFRESH_MS = 3000;
const MOST_LOOKS = 5;
const STORE_ALL_MS = 20_000;
/** Where the owner's pages save what they know of the whole text. */
const ALL = 'all';

interface ExchangeParts {
  live: LiveText;
  resource: CollabResource;
  /** Several pages of one user write too, so they are told apart. */
  page: string;
  ownId: string | undefined;
  broadcast: QvCollab['broadcast'];
  /** The text with all that the user's windows have kept of it. */
  toKeep: KeptText;
  /** Takes in what others have written, when the page is ready for it. */
  take(work: () => void): void;
}

/** Exchanges a text with the others who write in it, and with the service, which keeps it for those who aren't there. */
export function createExchange({ live, resource, page, ownId, broadcast, toKeep, take }: ExchangeParts) {
  const { id: row, resource_id: docId, owner_id } = resource;
  const name = { docId, row, page };
  const isOwner = owner_id === ownId;
  /** What the user's other pages had saved when this one came. Those saves stay, so it needn't repeat them. */
  let savedBefore: string[] = [];
  const toldWords = () => ({ edits: live.unsavedIn(toKeep.all(), savedBefore), ...toldOutline() });
  const storing = createStoring(resource, page, toldWords, takeSaved);
  /**
   * The owner's pages also keep all that they have heard. Of somebody whose page closed or broke down in mid-word, nobody
   * else may have the last letters, on which others have built.
   */
  const storingAll = createStoring(resource, ALL, () => ({ edits: toKeep.all() }), takeSaved);
  const storeAllSoon = throttled(STORE_ALL_MS, storingAll.store);
  const changed = new Set<string>();
  let hasNewHeads = false;
  let sent = live.known();
  let sending: ReturnType<typeof setTimeout> | undefined;
  let asking: ReturnType<typeof setTimeout> | undefined;
  let isInWord = false;
  let writtenAt = 0;
  let isWordAwaited = false;
  let isOver = false;
  /** How far somebody else knows the text, and how often that is still looked for. */
  let [wanted, looks] = ['', 0];
  /** What others have said that they know, when they were last asked for it. */
  const askedFor = new Map<string, string>();
  /** Who has asked since the last answers, and how far they know the text. */
  let questions: { by: string; window: string; known: string }[] = [];
  const answerSoon = throttled(ANSWERS_EVERY_MS, () => {
    const due = questions;
    questions = [];
    for (const { by, known } of due) answer(known, by);
  });

  /** Which sections there are is the owner's to say. */
  function toldOutline() {
    return isOwner && live.outline().at > 0 ? { outline: live.outline() } : {};
  }

  /** Takes in what the service has. Answers with nothing where it can't be reached. */
  async function refresh(): Promise<Save[] | undefined> {
    try {
      return await refreshText(live, resource, take, ownId);
    } catch (error) {
      console.warn('[QvCollab] a text could not be read from the service:', error);
      return undefined;
    }
  }
  async function takeSaved(name: string): Promise<number> {
    const saves = await refresh();
    if (!saves) throw new Error('The service can’t be reached.');
    return Math.max(
      0,
      ...saves.filter(({ by, page }) => by === ownId && page === name).map(({ save }) => save),
    );
  }
  const refreshSoon = throttled(REFRESH_MS, async () => {
    await refresh();
    if (!isOver && live.lacks(wanted) && looks-- > 0) refreshSoon();
  });

  /** Reads what others have and this page lacks. They may still be saving it. */
  function refreshUpTo(known: string): void {
    if (!live.lacks(known)) return;
    [wanted, looks] = [known, MOST_LOOKS];
    refreshSoon();
  }

  function tellSoon(): void {
    const latest = Date.now() + SEND_MS + WORD_MS;
    sending ??= setTimeout(() => sendWords(latest), SEND_MS);
    storing.change();
  }

  /** A word leaves whole, or what others write after its first half would stand in its midst. */
  function sendWords(latest: number): void {
    const wait = Math.min(writtenAt + LETTER_MS, latest) - Date.now();
    isWordAwaited = isInWord && wait > 0;
    if (isWordAwaited) sending = setTimeout(() => sendWords(latest), wait);
    else send();
  }

  function send(): void {
    clearTimeout(sending);
    sending = undefined;
    isWordAwaited = false;
    void storing.store();
    broadcast('builder_draft_update', {
      ...name,
      sections: live
        .heads()
        .filter((head) => changed.has(head.id))
        .map((head) => ({ ...head, notes: live.notes(head.id) })),
      update: live.since(sent),
      reached: live.known(),
      ...(hasNewHeads && toldOutline()),
    });
    changed.clear();
    hasNewHeads = false;
    sent = live.known();
  }

  /** Tells how far the text is known here, so that others send the rest, and ask for what they lack. */
  function ask(): void {
    const known = live.known();
    // What was deleted during an outage is no part of that, and goes along.
    broadcast('mirror_content_request', { ...name, ...toldOutline(), known, update: live.since(known) });
  }

  function answer(known: string, by: string): void {
    let update: string;
    try {
      update = isOwner ? live.allSince(known) : live.since(known);
    } catch {
      // It can't be read.
      return;
    }
    broadcast('builder_draft_update', {
      ...name,
      ...toldOutline(),
      sections: [],
      update,
      reached: live.known(),
    });
    refreshUpTo(known);
    // Two who can't help each other would ask for ever.
    if (live.lacks(known, by) && askedFor.get(by) !== known) ask();
    askedFor.set(by, known);
  }

  function hearQuestion(by: string, window: string, known: string): void {
    const others = questions.filter((one) => one.by !== by);
    const own = questions.filter((one) => one.by === by && one.window !== window).slice(1 - MOST_WINDOWS);
    questions = [...others, ...own, { by, window, known }];
    answerSoon();
  }

  /** Every page would answer each question. */
  function askSoon(): void {
    asking ??= setTimeout(() => {
      asking = undefined;
      ask();
      refreshSoon();
    }, ASK_MS);
  }

  function takeNews({ outline, update }: ToolEvent['data'], by: string): void {
    if (by === owner_id) live.takeOutline(outline);
    // A text without its history can't be joined with what others have written since.
    if (typeof update === 'string' && !live.apply({ update, by })) askSoon();
  }

  return {
    ask,
    refresh,
    /** Begins with what the service has, and adds what was kept here of an earlier page's. */
    async begin(kept: string): Promise<boolean> {
      const saves = await refresh();
      const isOwn = ({ by, page }: Save) => by === ownId && page !== ALL;
      savedBefore = saves?.filter(isOwn).map(({ update }) => update) ?? [];
      // That page may have closed before anybody heard of it.
      if (kept && live.unsavedIn(kept, savedBefore)) storing.change();
      storing.begin();
      storingAll.begin();
      void storing.store();
      return saves !== undefined;
    },
    /** To be called when the user has written. */
    write(isInWordNow: boolean): void {
      isInWord = isInWordNow;
      writtenAt = Date.now();
      tellSoon();
      if (isWordAwaited && !isInWord) send();
    },
    /** To be called when the user has changed a section; without its id, which sections there are. */
    change(sectionId?: string): void {
      if (sectionId) changed.add(sectionId);
      else {
        hasNewHeads = true;
        tellSoon();
      }
    },
    /** To be called when others have changed a section. */
    follow(): void {
      if (!isOwner) return;
      storingAll.change();
      storeAllSoon();
    },
    hear({ data, from_uid, isVouchedFor }: ToolEvent): void {
      // Where nobody knows whose word it is, the service has it under its writer's name.
      if (isVouchedFor) take(() => takeNews(data, from_uid));
      else refreshUpTo(asText(data.reached));
      if (typeof data.known === 'string') hearQuestion(from_uid, asText(data.page), data.known);
    },
    /** Takes in what another of the user's windows has kept: it may have closed before anybody heard of it. */
    takeKept: () =>
      take(() => {
        const before = live.known();
        takeNews({ update: toKeep.own() }, ownId ?? '');
        if (live.known() !== before) tellSoon();
      }),
    /** To be called when the connection is there again. */
    greet(): void {
      ask();
      refreshSoon();
      void storing.store();
    },
    /** To be called when somebody has left: what they wrote last may have reached the service alone. */
    lookAgain: refreshSoon,
    /** Tells at once what would have waited. */
    sendNow(): void {
      if (sending) send();
    },
    /** Keeps the text at the service. */
    store: () => Promise.all([storing.store(), storingAll.store()]),
    /** Whether the others lack something that the user has written. */
    isAhead: storing.isDue,
    end(): void {
      isOver = true;
      clearTimeout(sending);
      clearTimeout(asking);
      refreshSoon.cancel();
      answerSoon.cancel();
      storeAllSoon.cancel();
      storing.end();
      storingAll.end();
    },
  };
}
