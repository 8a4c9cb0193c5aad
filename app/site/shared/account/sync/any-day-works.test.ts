import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  kinds,
  openWorks,
  type Work,
  type WorkStore,
  type Works,
} from '../../../../../tools/testing/every-work';
import {
  type Day,
  inAccounts,
  isDoubtful,
  isGuest,
  type Keeping,
  noteKept,
  playDay,
  restAsGuest,
} from '../../../../../tools/testing/random-day';
import { type Device, onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { restoreTools } from './restore';
import { sendEverything, unsavedTools } from './session';

/** Four notes are too many to be recent, and a long one is so by itself. */
vi.mock('../../../lib/store/sizes', () => ({
  MOST_RECENT: 1600,
  LEAST_RECENT: 800,
  LONGEST_RECENT: 500_000,
}));

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
// What they have heard would pile up over thousands of days.
afterEach(() => vi.clearAllMocks().restoreAllMocks());

/** More days find rarer faults: DAYS=5000 ./test any-day */
const first = Number(process.env.FIRST_DAY) || 1;
const days = Array.from({ length: Number(process.env.DAYS) || 25 }, (_, index) => first + index);

type Kind = (typeof kinds)[number];

/** What people have done to one record. */
interface History extends Keeping {
  kind: Kind;
  /** The device, while nobody has signed in there. */
  owner: string | Device<Works>;
  /** The latest version, with its text and the time of that. */
  newest: Pick<Work, 'ts' | 'text'> & { writtenAt: number };
  /** All texts that nobody has written over. */
  standing: Set<string>;
  /** The same of its other members. */
  members: Map<string, Set<string | undefined>>;
  /** Where it was pinned, tagged or moved: whoever removes it elsewhere may not have seen that. */
  touchedOn: Set<Device<Works>>;
  /** The time of the latest version that anybody has removed. */
  removed?: number;
  removedOn?: Device<Works>;
  isLocked?: boolean;
  /** Each text that the record has had, with the time of its latest version: the rest may have been changed after the text. */
  versions: Map<string, number>;
  /** Recovery may have brought back an earlier text, or the record itself. */
  isRestored?: boolean;
}

interface Place {
  kind: Kind;
  store: WorkStore;
}

interface RecordThere extends Place {
  id: string;
}

/** What somebody may come upon: any record of the page, and a tool to write something new in. */
interface Choice {
  record: RecordThere | undefined;
  place: Place | undefined;
}

/** Where a removal is known by its mark. */
const hasMarks = new Set<Kind>([
  'notebook',
  'sermons',
  'wordStudy',
  'strongs',
  'messages',
  'goals',
  'studyPlans',
  'collections',
]);

/** Where the texts of all devices stay. */
const keepsTexts = new Set<Kind>(['notebook', 'verseNotes', 'wordStudy', 'strongs', 'messages']);

/**
 * In the end each account, and each device, must have what its user left standing in any tool; nothing that they removed,
 * nothing of the other's, and nowhere the text of a locked note.
 */
test.each(days)('day %i of work in all tools', async (seed) => {
  const histories = new Map<string, History>();
  const points = new Map<string, Record<string, unknown>>();
  let lastSet: RecordThere | undefined;

  /** Nobody changes one record in two windows within the same moment. */
  async function note(
    page: Page<Works>,
    { owners }: Day<Works>,
    record: RecordThere,
    change: (record: RecordThere) => boolean,
  ): Promise<string> {
    const { device } = page;
    await vi.advanceTimersByTimeAsync(50);
    if (!page.isOpen) return 'the window has closed';
    const { kind, store, id } = record;
    const before = store.read().get(id);
    if (!before && histories.has(id)) return `${id} has just gone`;
    const isKept = change(record);
    const after = store.read().get(id);
    const owner = owners.get(device) ?? device;
    // What stands beside a locked note was there before anybody has changed it, and may be older here than elsewhere.
    const isNew = !histories.has(id);
    const beside = histories.get(id.replace(/_open$/, ''))?.members;
    const history: History = histories.get(id) ?? {
      kind,
      owner,
      newest: { ts: 0, text: '', writtenAt: 0 },
      versions: new Map(),
      standing: new Set(),
      members: structuredClone(beside ?? new Map()),
      touchedOn: new Set(),
    };
    histories.set(id, history);
    // Some tools take back at once what finds no room.
    if (after) noteKept(page, history, isKept);
    else history.isUncertain = true;
    // Where a lock hasn't been heard of yet, each text may stand beside it elsewhere by now, as a note of its own.
    const isBesideLock = history.isLocked === true && before?.isLocked !== true;
    if (after && after.text !== before?.text) {
      for (const text of history.standing)
        if (before?.text.includes(text) && !isBesideLock) history.standing.delete(text);
      history.standing.add(after.text);
    }
    for (const [name, value] of Object.entries(after?.members ?? {})) {
      const values = history.members.get(name) ?? new Set();
      history.members.set(name, values);
      if (value === before?.members?.[name] && !isNew) continue;
      values.delete(before?.members?.[name]);
      values.add(value);
    }
    // Of two versions that are as old, either may last.
    const { newest } = history;
    const isTied = after?.ts === newest.writtenAt && after.text !== newest.text;
    if (isTied && !keepsTexts.has(kind) && kind !== 'plans') history.isUncertain = true;
    if (after) history.versions.set(after.text, Math.max(after.ts, history.versions.get(after.text) ?? 0));
    // A text outlasts what is done later with the rest.
    if (after && after.text !== before?.text && after.ts >= newest.writtenAt)
      Object.assign(newest, { text: after.text, writtenAt: after.ts });
    newest.ts = Math.max(newest.ts, after?.ts ?? 0);
    return `${id}${isKept ? '' : ', without room'}`;
  }

  const day = await playDay<Works, Choice>({
    seed,
    createStores: (random, isEvening) => openWorks(kinds.filter(() => isEvening || random() < 0.8)),
    choose({ stores }, { pick }) {
      const opened = Object.entries(stores) as [Kind, WorkStore][];
      const all = opened.flatMap(([kind, store]) =>
        [...store.read().keys()].map((id) => ({ kind, store, id })),
      );
      const [kind, store] = pick(opened) ?? [];
      return { record: pick(all), place: kind && store && { kind, store } };
    },
    onOwner(device, user) {
      for (const history of histories.values()) if (history.owner === device) history.owner = user;
    },
    often: [
      'write',
      'write',
      'write',
      'change',
      'change',
      'touch',
      'set',
      'set',
      'set',
      'remove',
      'passBy',
      'passBy',
      'restore',
    ],
    actions: (day) => ({
      write(page, { place }) {
        if (!place) return;
        const [id, length] = [`${place.kind}${day.diary.length}`, day.pick([1, 1, 10, 100, 400])];
        const text = `<${id}> ${'word '.repeat(length)}`.trim();
        return note(page, day, { ...place, id }, ({ store }) => store.write(id, text));
      },
      change: (page, { record }) =>
        record &&
        note(page, day, record, ({ store, id }) => store.write(id, `<${id} as of ${day.diary.length}>`)),
      bring: (page, { place }) =>
        place?.store.bring &&
        note(
          page,
          day,
          { ...place, id: `${place.kind}${day.diary.length}` },
          ({ store, id }) => store.bring?.(id, `<${id}>`) === true,
        ),
      /** One member; mostly of the record of which another was changed last, perhaps elsewhere. */
      set(page, choice) {
        const last = day.random() < 0.8 ? page.stores[lastSet?.kind ?? 'notebook'] : undefined;
        const isHere = lastSet !== undefined && last?.read().has(lastSet.id) === true;
        const record = isHere && lastSet && last ? { ...lastSet, store: last } : choice.record;
        const members = Object.keys(record?.store.read().get(record.id)?.members ?? {});
        const [member, value] = [day.pick(members), `as of ${day.diary.length}`];
        if (!record || !member) return;
        lastSet = record;
        // A sermon notes who has changed anything in it.
        if (record.kind === 'sermons') histories.get(record.id)?.touchedOn.add(page.device);
        return note(page, day, record, ({ store, id }) => store.set?.(id, member, value) === true);
      },
      async touch(page, { record }) {
        if (!record?.store.touch) return;
        const done = await note(page, day, record, ({ store, id }) => store.touch?.(id) === true);
        histories.get(record.id)?.touchedOn.add(page.device);
        return done;
      },
      async lock(page, { record }) {
        if (!record?.store.lock) return;
        const { kind, id } = record;
        let locked: string | undefined;
        const done = await note(page, day, record, ({ store }) => {
          locked = store.read().get(id)?.all ?? '';
          return store.lock?.(id) === true;
        });
        const history = histories.get(id);
        if (!history) return done;
        history.isLocked = true;
        // What another device still shows may come to stand beside it, though a third has just written over that.
        for (const other of day.devices.flatMap(({ pages }) => pages)) {
          const text = onPage(other, () => other.stores[kind]?.read().get(id)?.text);
          if (text && locked?.includes(text) === false) history.standing.add(text);
        }
        return done;
      },
      async remove(page, { record }) {
        const { device } = page;
        // Nobody changes a record and removes it in another window within the same moment.
        await vi.advanceTimersByTimeAsync(50);
        const history = histories.get(record?.id ?? '');
        const work = record?.store.read().get(record.id);
        if (!record || !history || !work || !page.isOpen) return;
        const { store, id } = record;
        history.removed = Math.max(history.removed ?? 0, work.ts);
        history.removedOn = device;
        for (const text of history.standing) if (work.text.includes(text)) history.standing.delete(text);
        for (const [name, value] of Object.entries(work.members ?? {}))
          history.members.get(name)?.delete(value);
        noteKept(page, history, store.remove(id));
        await restAsGuest(day, device);
        return id;
      },
      async passBy({ device, stores }) {
        const id = inAccounts(histories, day) ?? '';
        const store = stores[histories.get(id)?.kind ?? 'notebook'];
        if (!store || !id || !isGuest(day, device) || device.isFull) return;
        store.write(id, 'in passing');
        await vi.advanceTimersByTimeAsync(50);
        store.remove(id);
        await restAsGuest(day, device);
        return id;
      },
      savePoint({ device }) {
        const rows = day.accounts.get(device.user ?? '')?.rows;
        if (!rows || !device.user) return;
        const point = Object.fromEntries([...rows].map(([tool, { data }]) => [tool, data]));
        points.set(device.user, structuredClone(point));
        return device.user;
      },
      restore({ device, sync, stores }) {
        const point = points.get(device.user ?? '');
        if (!point || day.random() < 0.5) return;
        const held = JSON.stringify(point);
        for (const [id, history] of histories) {
          if (history.owner !== device.user) continue;
          history.isRestored = true;
          // Whoever locks the note without having seen what came back doesn't lock that.
          for (const text of history.versions.keys()) if (held.includes(text)) history.standing.add(text);
          // What comes back on a device that hasn't heard of the lock stands beside it.
          const isUnaware = stores[history.kind]?.read().get(id)?.isLocked !== true;
          history.isUncertain ||= history.isLocked === true && isUnaware;
        }
        void restoreTools(sync, point);
        return device.user;
      },
    }),
  });

  const story = day.diary.join('\n');
  const everywhere = JSON.stringify([
    ...[...day.accounts.values()].map(({ rows }) => [...rows]),
    ...day.devices.map(({ storage, parts }) => [[...storage.values()], [...parts.values()]]),
    ...(await Promise.all(
      day.devices.flatMap(({ vault }) => [vault.read('notebook'), vault.readSent('notebook')]),
    )),
  ]);
  for (const user of day.accounts.keys()) {
    const opened = new Set<string>();
    const fresh = await day.openElsewhere(user, ({ stores }) => {
      for (const [id, { kind }] of histories)
        void stores[kind]?.opens?.(id).then((isThere) => isThere && opened.add(id));
    });
    const found = worksOf(fresh);
    const linked = [...histories].filter(
      ([id, { kind }]) => fresh.stores[kind]?.opens && found[kind]?.has(id),
    );
    expect(
      linked.filter(([id]) => !opened.has(id)).map(([id]) => id),
      `links that open nothing:\n${story}`,
    ).toEqual([]);
    expect(faultsOf(found, user, histories, everywhere), story).toEqual([]);
    for (const page of day.devices.filter((each) => each.user === user).flatMap(({ pages }) => pages)) {
      // As before a sign-out: a page may lack the tool of which another one has left a change.
      void onPage(page, () => sendEverything(page.sync, 3000));
      await vi.advanceTimersByTimeAsync(3000);
      const state = [page.sync.status.state, ...onPage(page, () => unsavedTools(page.sync))];
      expect(state, story).toEqual(['synced']);
      const own = worksOf(page);
      for (const kind of Object.keys(own) as Kind[]) expect(own[kind], story).toEqual(found[kind]);
    }
  }
});

function worksOf(page: Page<Works>): Partial<Record<Kind, Map<string, Work>>> {
  const entries = Object.entries(page.stores) as [Kind, WorkStore][];
  return onPage(page, () => Object.fromEntries(entries.map(([kind, store]) => [kind, store.read()])));
}

function faultsOf(
  found: ReturnType<typeof worksOf>,
  user: string,
  histories: Map<string, History>,
  everywhere: string,
): string[] {
  return [...histories].flatMap(([id, history]) => {
    const { kind, owner, newest, versions, standing, members, removed, isLocked, isRestored } = history;
    const work = found[kind]?.get(id);
    if (owner !== user) return work ? `${id} has leaked to ${user}` : [];
    if (isDoubtful(history)) return [];
    // No removal takes along what was written unseen, however early. Some tools have tombstones that do.
    if (!work)
      return removed === undefined || (removed < newest.ts && hasMarks.has(kind)) ? `${id} is lost` : [];
    // A version that nobody knew to be locked may be later than the locked one's removal.
    if (isLocked && removed === undefined) {
      const texts = new Set(everywhere.match(new RegExp(`<${id}( as of \\d+)?>`, 'g')));
      // What was written on a device that didn't know of the lock stands beside it.
      const isUnseen = (text: string) => [...standing].some((other) => other.includes(text));
      return [...texts]
        .filter((text) => !isUnseen(text))
        .map((text) => `"${text}" has outlasted the lock of ${id}`);
    }
    if (isLocked || isRestored || kind === 'plans') return [];
    // What was written unseen by whoever removed the record is no less there for a clock that is behind.
    const values = Object.entries(work.members ?? {});
    // A note that two devices have written has the lines of both, and a title both names.
    const partsOf = (value: string | undefined) => value?.split(/\n+| \/ /) ?? [value];
    const isSet = (name: string) => (value: string | undefined) => members.get(name)?.has(value) === true;
    const stands = ([name, value]: [string, string | undefined]) =>
      isSet(name)(value) || partsOf(value).every(isSet(name));
    const isUnseen =
      [...history.touchedOn].some((device) => device !== history.removedOn) ||
      // A sermon's text that gave way is among its snapshots.
      [...standing].some((text) => kind === 'sermons' || work.all.includes(text)) ||
      // Of a title with two names, they may have known but one.
      values.some(([name, value]) => [value, ...partsOf(value)].some(isSet(name)));
    if (removed === newest.ts && !isUnseen) return `${id} has come back`;
    const lost = values.filter((member) => !stands(member));
    if (lost.length > 0 && removed === undefined)
      return lost.map(
        ([name, value]) => `${name} of ${id} is "${value}", not "${[...(members.get(name) ?? [])]}"`,
      );
    if (!keepsTexts.has(kind)) {
      // Where the newest text was unknown, something else was changed later: then a text that stood beside it may last.
      const isOvertaken = [...versions].some(([text, ts]) => text !== newest.text && ts > newest.writtenAt);
      const names = work.text.split(' / ');
      const hasNewest =
        names.includes(newest.text) && names.every((name) => name === newest.text || standing.has(name));
      const mayLast = hasNewest || (isOvertaken && standing.has(work.text));
      return removed !== undefined || mayLast ? [] : `${id} is "${work.text}", not "${newest.text}"`;
    }
    // A removal takes the texts along that it knew of.
    const missing = removed === undefined ? [...standing].filter((text) => !work.all.includes(text)) : [];
    return missing.map((text) => `${id} lacks "${text}"`);
  });
}
