import type { Divergence } from '../../shared/account/types';
import { breathe } from '../basics/timing';
import { isWithoutAccount } from './account';
import { createContents } from './archive/contents';
import { exchangeParts } from './archive/exchange';
import { createMeetings } from './archive/meetings';
import { createRenewal } from './archive/renewal';
import { createShelf } from './archive/shelf';
import { tidy, update } from './archive/tidy';
import { createView, type View } from './archive/view';
import { type ById, type Lasting, partOf, recordsOfIds } from './parts';
import { partsDatabase } from './parts-database';

/** What an archive needs of its store. */
export interface ArchiveParts<T> {
  tool: string;
  /** The store's key in page storage; null while it has none. */
  key(): string | null;
  empty: T;
  lasting: Lasting<T>;
  parse(found: unknown): T;
  /** Without what the user has removed. The base is what both began from, where it is known. */
  merge(one: T, other: T, base?: T): T;
  /** What tells of removals: by other marks, `merge` may give another value. */
  marks(): unknown;
  /** The value in page storage, which holds the recent records. */
  recent(): T;
  keepRecent(value: T): void;
  /** What page storage has of them, which may have refused the last. */
  stored(): T;
  /** Whether page storage has refused the recent records. */
  isRefused(): boolean;
  /** Whether page storage needs room that the account can't spare it: then all but the newest records leave. */
  isCrowded(): boolean;
  /** What the account had of the recent records when this device last met it, as far as that is known. */
  met(): Promise<unknown>;
  /** The parts read otherwise now. */
  onNews(): void;
  /**
   * Records have met the account's later ones, and `present` holds what came of them. The base lacks those of which it isn't
   * known.
   */
  onMet?(earlier: T, present: T, divergence: Divergence<T>): void;
}

/** The account's side of a store's parts: each is a row, under the part's name. Everything rejects when it fails. */
export interface PartsAccount {
  /** The times of all rows, by name. */
  times(): Promise<Map<string, string>>;
  read(names: string[]): Promise<Map<string, PartRow>>;
  /** The new row's time; nothing where another device has saved since the row that the part follows on. */
  save(name: string, data: unknown, seen: string | null): Promise<string | undefined>;
}

export interface PartRow {
  data: unknown;
  updated_at?: string | null;
}

/** A store's older records: in parts in the device's database, and all of them in the page's memory. */
export interface Archive<T>
  extends Pick<View<T>, 'whole' | 'recentOf' | 'updated' | 'withRivalsOf' | 'divide'> {
  /** False while another page has written parts that this one has yet to read. */
  isCurrent(): boolean;
  /** Reads the parts, and moves into them what has grown old. */
  settle(): Promise<void>;
  /** Takes out of page storage what is too much there, and safe elsewhere. */
  tidy(): void;
  /** Whether a part still has what was locked or deleted since, as it was before. */
  isAnyLeftOpen(): boolean;
  /** Whether any part holds what the account lacks, or may do so. */
  areUnsaved(): boolean;
  /** Brings the parts here and in the account together. */
  exchange(account: PartsAccount): Promise<void>;
  /**
   * A row of recent records, with what the parts in the account had of the others when they were changed in the row received
   * now. On a page that has just opened, it waits for them.
   */
  inAccount(row: T, received: T): Promise<T>;
  /** A later row, with the records that it no longer has: they have moved into parts since. */
  withEarlier(row: T, later: T): T;
  /** A value without the records that are as they were before, and that others have no more. */
  withoutGone(value: T, before: T, others: T): T;
  /** Makes one value of the older records' parts and the recent ones, whose versions are the later. */
  join(older: unknown[], recent: unknown): Promise<T>;
}

/** Other pages may come between so often. */
const MAX_TRIES = 8;

export function createArchive<T>(store: ArchiveParts<T>): Archive<T> {
  const contents = createContents(store);
  const { changedAt } = contents;
  const shelf = createShelf(store, contents, {
    onWiped: () => view.clear(),
    onTakenOver: () => view.takeOver(),
  });
  const view = createView(store, contents, shelf.parts);
  const renew = createRenewal(store, contents, shelf, show, createMeetings(store, contents));
  /** Without its database a device has the recent records alone, which go on following the account. */
  const isWithinReach = partsDatabase()
    .read('', new Map())
    .then(
      () => true,
      () => false,
    );
  let work: Promise<unknown> = Promise.resolve();
  let next: Promise<void> | undefined;

  const inBoth = (row: T, later: T) => new Map([...contents.recordsIn(row), ...contents.recordsIn(later)]);
  const tidyUp = () => tidy(store, contents, shelf, view);

  /**
   * Shows the parts as they are to be, and gives page storage what they know of its records before they are written: a window
   * that opens goes on from there, and would take back what another device has changed.
   */
  function show(parts: Map<string, ById>): void {
    if (!view.publish(parts.values(), contents.recordsIn(store.recent()))) return;
    store.onNews();
    update(store, view);
  }

  async function settle(
    rows = new Map<string, PartRow>(),
    isAwaited = (_name: string) => true,
  ): Promise<void> {
    for (let tries = 0; tries < MAX_TRIES; tries++) {
      await shelf.load();
      const met = store.parse(isWithoutAccount() ? undefined : await store.met());
      const news = new Map([...rows].filter(([name]) => isAwaited(name)));
      if (await renew(news, shelf.inAccount, contents.recordsIn(met))) return;
    }
    throw new Error('Other pages went on writing parts.');
  }

  function isAnyLeftOpen(): boolean {
    const { isClosed } = store.lasting;
    const inPart = (id: string) => shelf.parts().get(partOf(store.tool, id))?.records.get(id);
    return (
      isClosed !== undefined &&
      [...contents.recordsIn(store.recent())].some(
        ([id, record]) => isClosed(record) && inPart(id) !== undefined && !isClosed(inPart(id)),
      )
    );
  }

  /** One thing after the other, and then the page sees what came of it. */
  function inTurn(run: () => Promise<void>): Promise<void> {
    const done = work.then(async () => {
      if (store.key() === null || !(await isWithinReach)) return;
      try {
        await run();
      } finally {
        // The older records are there to be read, also where nothing can be written.
        await shelf.load();
        const isNews = view.publish([...shelf.parts().values()].map(({ records }) => records));
        // What page storage has refused may be in a part by now.
        if (isNews || store.isRefused()) store.onNews();
        tidyUp();
      }
    });
    work = done.catch(() => {});
    return done;
  }

  /** One that has yet to begin does for all who ask meanwhile. */
  function settleNext(): Promise<void> {
    next ??= inTurn(() => {
      next = undefined;
      return settle();
    });
    return next;
  }

  return {
    ...view,
    isCurrent: shelf.isCurrent,
    settle: settleNext,
    tidy: tidyUp,
    isAnyLeftOpen,
    // Of what another page has written, nothing is known yet. And a locked text goes at once, or a sign-out would leave it in the
    // account.
    areUnsaved: () =>
      !shelf.isCurrent() || [...shelf.parts().values()].some(({ isChanged }) => isChanged) || isAnyLeftOpen(),
    exchange: (account) => inTurn(() => exchangeParts(account, shelf, contents, settle)),
    async inAccount(row, received) {
      await work;
      if (!shelf.isCurrent()) await settleNext();
      const [known, changed] = [row, received].map(contents.recordsIn) as [ById, ById];
      // A record may have changed in its part since it left the row.
      const met = recordsOfIds(changed.keys(), (id) => {
        const [inRow, inPart] = [known.get(id), shelf.inAccount(id, changed.get(id))];
        return inRow === undefined || (inPart !== undefined && changedAt(inPart) > changedAt(inRow))
          ? inPart
          : inRow;
      });
      return store.lasting.with(row, new Map([...known, ...met]));
    },
    withEarlier: (row, later) => store.lasting.with(later, inBoth(row, later)),
    withoutGone(value, before, others) {
      const [all, was, there] = [value, before, others].map(contents.recordsIn) as [ById, ById, ById];
      const stays = ([id, record]: [string, unknown]) =>
        there.has(id) || !contents.isSame(record, was.get(id));
      return store.lasting.with(value, new Map([...all].filter(stays)));
    },
    async join(older, recent) {
      const records: ById = new Map();
      const last = store.parse(recent);
      for (const value of [...older, last]) {
        // Years of work at a stretch would hold up the page.
        await breathe();
        store.lasting.each(store.parse(value), (id, record) => records.set(id, record));
      }
      return store.lasting.with(last, records);
    },
  };
}
