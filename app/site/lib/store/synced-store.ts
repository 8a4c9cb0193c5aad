import type { Divergence } from '../../shared/account/types';
import { tellAll } from '../basics/listeners';
import { debounced, waitAtMost } from '../basics/timing';
import { askBeforeLeaving } from '../page/leaving';
import { type AccountLink, followAccount, holderId, isStorageCleared, isWithoutAccount } from './account';
import { createArchive } from './archive';
import { leftByGuest } from './guest';
import { asFiledThen, emptiedFolders } from './holders';
import { sameJson } from './json';
import { withLaterChanges } from './later-changes';
import { trackRemovals } from './own-removals';
import { createPageCopy, type PageCopy } from './page-copy';
import { type Lasting, recordsOf } from './parts';
import type { Records } from './records';
import { marksStore, REMOVALS } from './removals';
import { keepInTheirRoom, keepRoomForMarks } from './room-for-marks';
import { isForgetful, tellStorageFull, tellStorageTaken } from './storage';
import { type JoinRest, mergeSince, type Versions } from './versions';
import { otherWindows } from './windows';
import {
  createFollowing,
  createWithdrawal,
  type FollowingRows,
  type Settled,
  type SharedRows,
} from './withdrawal';
import { keepNameToPage, type Writing } from './writers';

/** What a store's value is like. `listOf` and `mapOf` give it for the two plainest kinds. */
export interface StoreForm<T> {
  empty: T;
  /** Makes a value of whatever was stored or received. */
  parse(found: unknown): T;
  /**
   * Brings two versions together: to the same value on every device, whichever comes first. Every change meets the
   * value before it here, so it must carry a later time (`changeTime`) or be a removal.
   */
  merge(one: T, other: T): T;
  /** How its records are found, so that `remove` lasts. Left out where the value holds its own marks of removal. */
  records?: Records<T>;
  /** Given where records are never changed: a removal then goes for all that were added before it, on any device. */
  onlyAdded?: boolean;
  /**
   * For recovery, where the value holds marks or times that `records` doesn't show: an earlier value, made so that its
   * records prevail in a merge with the present one. Only what has changed after `until` stays as it is.
   */
  renew?(earlier: T, present: T, until: number): T;
  /**
   * What is only there to hold others, as a folder does: by its id, whether it holds any. Recovery takes away what it leaves
   * empty, unless it stood in the earlier value. Where another store's records lie there, too, `held` has what that held then.
   */
  holders?(value: T, held?: Map<string, unknown>): Map<string, boolean>;
  /** Given where records go on naming a deleted folder: the value in which none names these. */
  unfiled?(value: T, folders: Set<string>): T;
  /**
   * Names this device as the writer of texts that name nobody. A guest's meet those of the account so, and neither is
   * taken for an earlier version of the other.
   */
  signed?(value: T): T;
  /** Where a name is all that a thing is: a guest's value, with the names as the account writes them. */
  spelledAs?(value: T, account: T): T;
  /** Where the value is one record, the member that tells when it last changed. */
  time?: keyof T;
  /**
   * The member of its records that holds a text, or a list of short ones. What two devices have changed in it is joined by
   * words and entries, where it is known what both began from.
   */
  written?: string;
  /** Joins any other member that two windows have changed at once. Left out where they are names, or a whole each. */
  joinRest?: JoinRest;
  /** A record's `history`, where texts that gave way stand in one: without those that are in its text after all. */
  historyWithout?(isInText: (writing: Omit<Writing, 'body'>) => boolean, record: object): unknown[];
  /** What follows rules of its own in a record that was changed at two places, given what else was joined. */
  settled?(versions: Versions<object>, joined: object): object | undefined;
  /** Given where there may be thousands of records: the older ones then lie apart, and arrive a moment later. */
  lasting?: Lasting<T>;
  /** Members that belong to one device, such as the open note: no merge touches them, and they are never sent. */
  deviceOnly?: (keyof T)[];
}

export interface StoreParts<T> extends StoreForm<T> {
  /** Its key in page storage. */
  key: string;
  /** The user's id follows the key. Where there is no account the store is empty, and keeps nothing. */
  perUser?: true;
  /** Its name in the account. */
  tool: string;
  /** Somebody else has changed the value: another script, page or device. */
  onNews?(): void;
  /** A last guard against what the account hands over in the place of the present value. */
  refuses?(received: T, present: T): boolean;
  /** Runs before the value meets the account's. */
  beforeMeeting?(received: T): Promise<void>;
  /**
   * The value has met the account's, and `present` is what came of the two. With `divergence`, `earlier` had changes that
   * the account lacked: only then is this also told where all stayed as it was.
   */
  onMet?(earlier: T, present: T, divergence?: Divergence<T>): void;
  /** It joins the versions itself when it hears of that, by rules of its own. */
  joinsWhenMet?: true;
  /** Whether some of what was restored holds only once the tool's own page has opened. */
  waitsForPage?(value: T): boolean;
  /** Where others read what its records say. What the user removes is taken back there. */
  sharedIn?: SharedRows[];
  /** Where others read its records as they are now. */
  followedIn?: FollowingRows;
}

export interface SyncedStore<T> {
  /** The value as it stands now, whoever wrote it last. Never to be changed in place. */
  read(): T;
  /**
   * Takes a change of what `read` has just given, and the ids of the records that the user removed by it: what is
   * merely missing comes back. A removed record that it holds is given back. False when page storage took no more:
   * the value then lives as long as the page, and goes with the next write. The user is told of that, so the caller
   * only sees to it that nobody says "Saved".
   */
  write(value: T, removed?: string[]): boolean;
  /** Removes records on all devices, by the ids that `records` gives them. Answers as `write` does. */
  remove(...ids: string[]): boolean;
  /** Whether the user has removed a record, here or elsewhere, and before a time. One that went with a sign-out wasn't removed. */
  isRemoved(id: string, before?: number): boolean;
  /**
   * Whether all that was written is kept. What is too much for page storage may go to where the older records lie, or to
   * the account: so this answers when it is certain. The window asks before it closes earlier.
   */
  isKept(): Promise<boolean>;
  /**
   * The same for a line that goes on saying "Saved": a browser whose disk is full forgets what it has taken, and then only the
   * account keeps it.
   */
  outlasts(): Promise<boolean>;
  /** Fulfils when the account's value has come, or has been waited for long enough. */
  ready(): Promise<void>;
  /**
   * Fulfils when all that the device has is there, the older records too; on one that is new to the account, also what
   * that has. Until then `read` gives the recent ones: whoever changes, counts, exports or orders all of them waits for
   * this. False where some are out of reach, which a change of all would miss.
   */
  whole(): Promise<boolean>;
  /** Whether the account may hold something of which nothing has ever come to this device. */
  isAwaited(): boolean;
  /**
   * A record that may be old, or still on its way from the account: whatever opens one by an address asks for it here.
   * Answers as soon as `pick` finds it in the value, and with nothing once it surely isn't there.
   */
  find<R>(pick: (value: T) => R | undefined): Promise<R | undefined>;
  /** Takes back what others can read of records that are removed or locked by now. A removal does so by itself. */
  withdraw(): Promise<void>;
}

/** The one store of a key on a page, whichever scripts ask for it. */
interface PageStore<T> {
  read(): T;
  write(value: T, removed: string[], writer?: () => void): boolean;
  isRemoved(id: string, before?: number): boolean;
  isKept(): Promise<boolean>;
  outlasts(): Promise<boolean>;
  ready(): Promise<void>;
  whole(): Promise<boolean>;
  isAwaited(): boolean;
  /** Whether older records may still be on their way, from the account or on this device. */
  isComing(): boolean;
  /** Fulfils when no record is on its way here any more. */
  settled(): Promise<unknown>;
  withdraw(): Promise<void>;
  /** Moves what it can from page storage into the device's database. */
  makeRoom(): Promise<void>;
  listeners: Set<() => void>;
}

declare global {
  interface Window {
    /** The page's stores, by key. Each script carries its own copy of this code, and they must not each have a value. */
    __qvStores?: Map<string, PageStore<unknown>>;
  }
}

/**
 * A value in page storage that all open pages share, and that follows the account from device to device. Scripts of
 * one page that name the same key share one store, made of the first one's parts.
 */
export function createStore<T>(parts: StoreParts<T>): SyncedStore<T> {
  window.__qvStores ??= new Map();
  const store = (window.__qvStores.get(parts.key) as PageStore<T> | undefined) ?? createPageStore(parts);
  window.__qvStores.set(parts.key, store);
  const listener = () => parts.onNews?.();
  store.listeners.add(listener);
  return {
    read: store.read,
    write: (value, removed = []) => store.write(value, removed, listener),
    remove: (...ids) => store.write(store.read(), ids, listener),
    isRemoved: store.isRemoved,
    isKept: store.isKept,
    outlasts: store.outlasts,
    ready: store.ready,
    whole: store.whole,
    isAwaited: store.isAwaited,
    find: (pick) => findIn(store, pick),
    withdraw: store.withdraw,
  };
}

function findIn<T, R>(store: PageStore<T>, pick: (value: T) => R | undefined): Promise<R | undefined> {
  return new Promise((resolve) => {
    const answer = (found: R | undefined) => {
      store.listeners.delete(look);
      resolve(found);
    };
    const look = () => {
      const found = pick(store.read());
      if (found !== undefined) answer(found);
    };
    store.listeners.add(look);
    look();
    void store.settled().then(() => answer(pick(store.read())));
  });
}

/** After a change, older records move into parts when the user rests for so long. */
const REST_MS = 20_000;
/** So long the windows of a busy device may take to hear of each other. */
const CALM_MS = 3000;
/** A slow account isn't waited for longer where it had nothing of the tool at the last visit. */
const ANSWER_MS = 5000;

function createPageStore<T>(parts: StoreParts<T>): PageStore<T> {
  const { tool, empty, parse, records, onlyAdded, lasting } = parts;
  const listeners = new Set<() => void>();
  const removals =
    records && trackRemovals({ tool, records, onlyAdded }, createStore({ ...marksStore, onNews: refresh }));
  const sift = (value: T) => removals?.sift(value) ?? value;
  const shared = (value: T) => withDeviceMembers(parts, value, empty);
  const mergeBy = (one: T, other: T, base?: T) =>
    base === undefined || parts.joinsWhenMet ? parts.merge(one, other) : mergeSince(parts, base, one, other);
  const merge = (local: T, other: T, base?: T) =>
    withDeviceMembers(parts, mergeBy(sift(local), sift(other), base), local);
  /** Another page has written over a change of this one's. */
  let isOvertaken = false;
  const copy: PageCopy<T> = createPageCopy({
    key: () => keyOf(parts),
    empty,
    parse,
    leftByGuest: (value) => leftByGuest(value, parts),
    joinKnown: (one, other, base) =>
      base === undefined ? parts.merge(one, other) : mergeSince(parts, base, one, other, true),
    join(stored, last, base) {
      const areApart = base !== undefined && base !== last;
      const all = areApart ? mergeSince(parts, base, sift(stored), sift(last), true) : merge(stored, last);
      const both = recentOf(withDeviceMembers(parts, all, stored), stored);
      // A merge may sort anew, which alone is no reason to write again.
      if (sameJson(both, merge(stored, stored))) return stored;
      isOvertaken = true;
      return both;
    },
  });
  const archive =
    lasting &&
    createArchive({
      tool,
      key: () => keyOf(parts),
      empty,
      lasting,
      parse,
      merge,
      marks: () => removals?.marks(),
      recent: copy.read,
      keepRecent: (value) => keepHere(value, true),
      stored: copy.stored,
      isRefused: copy.isAhead,
      isCrowded: () => waitingForRoom > 0,
      met: () => account.met(),
      onNews: refresh,
      onMet: parts.onMet,
    });
  const recentOf = (value: T, stored: T): T => archive?.recentOf(value, stored) ?? value;
  const updated = (recent: T): T => archive?.updated(recent) ?? recent;
  const whole = () => archive?.whole(copy.read()) ?? copy.read();
  const read = () => removals?.siftAgain(whole()) ?? whole();
  keepRoomForMarks();
  const lengthLeft = (value: T) => JSON.stringify(leftByGuest(value, parts)).length;
  /** Where the value itself tells what was removed, it may be longer by that. */
  const isRemoval = (value: T) => tool === REMOVALS || lengthLeft(value) < lengthLeft(copy.stored());
  /** Its new records have gone to their parts: what else is new takes some letters at most. */
  function isBare(value: T): boolean {
    if (!lasting || waitingForRoom === 0) return false;
    const stored = recordsOf(lasting, copy.stored());
    return [...recordsOf(lasting, value)].every(([id, record]) => sameJson(record, stored.get(id)));
  }
  function keepHere(recent: T, isTidy?: boolean): boolean {
    const store = () => copy.keep(recent, isTidy);
    return store() || ((isRemoval(recent) || isBare(recent)) && keepInTheirRoom(store));
  }
  const keep = (value: T) => keepHere(archive?.divide(value, copy.stored()) ?? value);
  /** A value is on its way into the parts, and page storage is spared it until then. */
  let isHeld = false;
  const hold = (value: T) => {
    copy.hold(archive?.divide(value, copy.stored()) ?? value);
    isHeld = true;
    return true;
  };
  /** What the account holds under the tool's own name. */
  const getLocal = () => shared(sift(copy.read()));
  let shown = read();
  /** Of this page's own changes. */
  let hasRefused = false;
  let refusals = 0;
  /** The user has been told so, and still believes it. */
  let isTold = false;
  /** For so many, recent records are on their way out of page storage, to make room there. */
  let waitingForRoom = 0;
  // Other tools read the key itself, and marks may have come since it was written.
  if (shown !== copy.read()) copy.keep(shown);

  const settle = async () => {
    await archive?.settle();
    if (archive?.areUnsaved()) account.changed();
  };
  /** Reads what has been written in parts since this page did, or before it opened. */
  async function readParts(): Promise<void> {
    if (archive?.isCurrent() === false) await archive.settle().catch(reportUnsettled);
  }
  const settleSoon = debounced(REST_MS, () => void settle().catch(reportUnsettled));

  /**
   * Another window may have put back what a guest has removed, before it heard of the mark. Their sign-in takes the marks away,
   * and what those hide would be there again.
   */
  function dropHidden(): void {
    if (!isWithoutAccount()) return;
    const left = sift(copy.read());
    if (left !== copy.read()) copy.keep(left);
  }

  /** The value is just joined with another: until that is done, nobody may see it. */
  let isMeeting = false;

  function settleMet(earlier: T, divergence?: Divergence<T>): void {
    isMeeting = true;
    try {
      parts.onMet?.(earlier, read(), divergence);
    } finally {
      isMeeting = false;
    }
  }

  /** Whoever writes in another window puts back by then what was written over there. */
  const takeUpSoon = debounced(CALM_MS, () => {
    copy.takeUp();
    refresh();
  });

  function refresh(): void {
    if (isMeeting) return;
    const value = read();
    const isAhead = copy.isAhead() && !isHeld;
    if (archive?.isCurrent() === false) {
      // What seems to be missing may have moved into a part. But the page may close before it has read that.
      if (isAhead) keep(value);
      void archive.settle().catch(reportUnsettled);
    } else if (isAhead && keep(value)) tellStorageTaken();
    else if (isAhead && isOvertaken) refuse();
    isOvertaken = false;
    if (isTold) void takeBack();
    dropHidden();
    const last = shown;
    shown = read();
    if (shown !== last) tellAll(listeners);
    if (copy.hasOvertaken()) takeUpSoon();
  }

  function write(value: T, removed: string[], writer?: () => void, store = keep): boolean {
    const before = getLocal();
    // The marks go first: another page must not see the value without them.
    const areMarksKept = removals?.mark(read(), value, removed) ?? true;
    const hasRoom = store(removals?.siftAgain(value) ?? value);
    if (!hasRoom) refuse();
    shown = read();
    // What is removed may have stood in a part alone, and is the user's change all the same: a recovery under way has to know of it.
    if (removed.length > 0 || !sameJson(before, getLocal())) {
      account.changed();
      tellReaders?.();
    }
    tellAll([...listeners].filter((listener) => listener !== writer));
    // What was removed leaves its part at once. A guest's sign-in takes away what notes that, and it would come back from there.
    const isLeaving = removed.length > 0 || (isWithoutAccount() && archive?.isAnyLeftOpen());
    if (archive && isLeaving) void settle().catch(reportUnsettled);
    else if (archive) settleSoon();
    if (removed.length > 0) void withdraw?.();
    // The removal itself may have made room for its mark.
    return (areMarksKept || removals?.keepAgain() === true) && hasRoom;
  }

  function refuse(): void {
    hasRefused = true;
    keepNameToPage();
    void tellIfRefused();
  }

  /**
   * The one place where a refused write becomes known. The task ends first: its writer may make room, or take the
   * change back, and another tool's "Sent" mustn't cover the news. Whoever knows more says it by `toastFailure`.
   */
  async function tellIfRefused(): Promise<void> {
    const refusal = ++refusals;
    const isSafe = await isValueKept();
    // What was written meanwhile has no room yet, and tells of itself.
    if (refusal !== refusals) return;
    isTold = !isSafe;
    if (isTold) tellStorageFull();
    else tellStorageTaken();
  }

  /** What the user was told of may have found room since, or reached the account. */
  async function takeBack(): Promise<void> {
    const hasRoom = !copy.isAhead() || (await account.saved());
    if (!hasRoom || !isTold) return;
    isTold = hasRefused = false;
    tellStorageTaken();
  }

  async function isValueKept(): Promise<boolean> {
    // A change of hundreds of older records finds its room in their parts.
    if (copy.isAhead()) await archive?.settle().catch(reportUnsettled);
    if (!copy.isAhead()) return true;
    const isSafe = (await account.saved()) || (await findRoom()) || (await account.keepsUnstored());
    if (isSafe) hasRefused = false;
    return isSafe;
  }

  /** What was removed is gone for good only with its mark. */
  const isKept = async () => (await isValueKept()) && (await removals?.areKept()) !== false;

  const outlasts = () => (isForgetful() ? account.saved() : isKept());

  /** The device's database has room where page storage has none: what can go there makes way, of this store first. */
  async function findRoom(): Promise<boolean> {
    // Where not even an owner's name has room, whoever signs in next would find there what was another's.
    if (isStorageCleared()) return false;
    const others = [...(window.__qvStores?.values() ?? [])].filter((store) => store.makeRoom !== makeRoom);
    waitingForRoom++;
    try {
      for (const make of [makeRoom, ...others.map((store) => store.makeRoom)]) {
        await make();
        if (!copy.isAhead() || keep(read())) return true;
      }
      return false;
    } finally {
      waitingForRoom--;
    }
  }

  async function makeRoom(): Promise<void> {
    waitingForRoom++;
    await archive?.settle().catch(reportUnsettled);
    waitingForRoom--;
  }

  const account: AccountLink = followAccount<T>(tool, {
    getLocal,
    setLocal(value, divergence) {
      const next = updated(withDeviceMembers(parts, sift(parse(value)), copy.read()));
      const earlier = read();
      const isSame = sameJson(next, copy.read());
      if (isSame ? !divergence : parts.refuses?.(archive?.whole(next) ?? next, earlier)) return;
      if (!isSame) copy.prepare(next);
      const { base, received } = divergence ?? {};
      settleMet(earlier, divergence && { base: parse(base), received: parse(received) });
      if (!isSame && copy.isAhead()) copy.keep(copy.read());
      // At once: whoever types on in a field that lacks this would write over it.
      refresh();
    },
    mergeLocal(local, remote, base) {
      const [own, others] = [parse(local), parse(remote)];
      // What was changed here may have left the recent records since.
      const all = base === undefined ? own : (archive?.withRivalsOf(others, own) ?? own);
      return recentOf(updated(merge(all, others, base === undefined ? base : parse(base))), own);
    },
    emptyValue: empty,
    onRemoteUpdate: refresh,
    isStored: () => !copy.isAhead(),
    line: copy.line,
    follow(value, line, base) {
      const [earlier, received] = [read(), parse(value)];
      copy.follow(withDeviceMembers(parts, sift(received), copy.read()), line);
      settleMet(earlier, { base: parse(base), received });
      refresh();
    },
    alwaysMerges: true,
    async beforeFirstMeeting(received) {
      const { signed, spelledAs } = parts;
      if (!signed && !spelledAs) return;
      await archive?.settle().catch(reportUnsettled);
      const own = signed?.(read()) ?? read();
      const next = spelledAs?.(own, parse(received)) ?? own;
      if (next !== read()) keep(next);
    },
    beforeMeeting: async (received) => parts.beforeMeeting?.(parse(received)),
    ...(removals && { holdsRemoved: (value) => removals.hidesAny(parse(value)) }),
    ...(archive && {
      parts: {
        read: readParts,
        exchange: archive.exchange,
        inAccount: (row, received) => archive.inAccount(parse(row), parse(received)),
        withEarlier: (row, later) => archive.withEarlier(parse(row), parse(later)),
        withoutGone: (value, before, others) =>
          archive.withoutGone(parse(value), parse(before), parse(others)),
        areUnsaved: archive.areUnsaved,
        tidy: archive.tidy,
        join: archive.join,
        // Each device decides by itself which of the records in parts are among the recent ones, too.
        isSame: (one, other) => sameJson(recentOf(parse(one), empty), recentOf(parse(other), empty)),
      },
    }),
    waitsForPage: () => parts.waitsForPage?.(read()) === true,
    getAll: (recent) => sift(archive?.whole(recent) ?? recent),
    async restore(value, until, recovery) {
      const base = recovery?.held.get(tool) as T | undefined;
      const then = asFiledThen(parts, parse(value), read(), recovery?.laterFolders);
      const wanted = base === undefined ? then : withLaterChanges(parts, then, { base, present: read() });
      const earlier = removals?.renew(wanted, read(), until) ?? wanted;
      const restored = parts.merge(read(), parts.renew?.(earlier, read(), until) ?? earlier);
      const next = withDeviceMembers(parts, restored, read());
      const emptied = emptiedFolders(parts, { before: read(), restored: next, earlier }, recovery?.held);
      if (!archive) return void write(next, emptied);
      // Years of work have no room in page storage: what is older goes into its part first.
      write(next, emptied, undefined, hold);
      await archive.settle().catch(reportUnsettled);
      isHeld = false;
      if (copy.isAhead() && !keep(read())) refuse();
    },
  });
  // Of any key, not its own alone: that of a user's store changes, and so may the owner of all.
  window.addEventListener('storage', (event) => {
    copy.overhear(event);
    refresh();
  });
  otherWindows().addEventListener('message', ({ data }) => {
    copy.hear(data);
    refresh();
  });
  askBeforeLeaving(() => {
    hasRefused &&= copy.isAhead();
    return hasRefused;
  });
  const opening = archive && settle().catch(reportUnsettled);

  /** Where the account had nothing, another device may have begun since. */
  let answer: Promise<unknown> | undefined;

  async function haveAll(): Promise<boolean> {
    if (!account.hasMet()) {
      answer ??= waitAtMost(ANSWER_MS, account.pulled());
      await answer;
    }
    await opening;
    if (!account.hasArrived()) await account.pulled();
    await readParts();
    return archive?.isCurrent() !== false && !account.isMissing();
  }

  async function settledRecords(): Promise<Settled> {
    // What this device has removed comes back where another one has written in it since.
    await account.saved();
    await haveAll();
    const present = lasting ? recordsOf(lasting, read()) : new Map<string, unknown>();
    return {
      fateOf(id) {
        if (!present.has(id)) return removals?.isRemoved(id) ? 'deleted' : undefined;
        return lasting?.isClosed?.(present.get(id)) ? 'locked' : undefined;
      },
      find: (id) => present.get(id),
    };
  }

  const withdraw = parts.sharedIn && createWithdrawal(tool, parts.sharedIn, settledRecords);
  const tellReaders = parts.followedIn && createFollowing(tool, parts.followedIn, settledRecords);

  const isAwaited = () => !isWithoutAccount() && !account.hasMet() && !account.hasArrived();

  return {
    read,
    write,
    isRemoved: (id, before) => removals?.isRemoved(id, before) === true,
    isKept,
    outlasts,
    ready: account.ready,
    whole: haveAll,
    isAwaited,
    isComing: () => isAwaited() || archive?.isCurrent() === false,
    settled: () => Promise.all([account.pulled(), haveAll()]),
    withdraw: async () => withdraw?.(),
    makeRoom,
    listeners,
  };
}

/** Without its database a page has the recent records, and keeps all new ones among them. */
function reportUnsettled(error: unknown): void {
  console.warn('[Store] older records are out of reach:', error);
}

function keyOf<T>({ key, perUser }: StoreParts<T>): string | null {
  if (!perUser) return key;
  const holder = holderId();
  return holder === null ? null : key + holder;
}

function withDeviceMembers<T>({ deviceOnly }: StoreForm<T>, value: T, source: T): T {
  if (!deviceOnly) return value;
  return { ...value, ...Object.fromEntries(deviceOnly.map((name) => [name, source[name]])) };
}
