import { afterEach, expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { beginEvening } from '../../../../tools/testing/simulated-evening';
import { createSession } from '../../../../tools/testing/simulated-session';
import { after } from '../../lib/basics/timing';
import { caretAt } from '../../lib/writing/caret';
import { handleOnline } from '../../shared/account/sync/page-events';
import { closeTexts } from '../beside/watch';
import { rowIn } from '../core/live-stamp';
import type { CollabResource } from '../core/rows';
import { createDocuments } from './documents';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/documents/word-count', () => ({ updateWordCount() {} }));
afterEach(() => void vi.clearAllMocks().restoreAllMocks());

type Name = 'desk' | 'laptop' | 'window';
const PLACE = 'The storm came down upon the lake.';

/** More evenings find rarer faults: EVENINGS=1000 ./test coming-back, or KIND=everywhere for those of a kind. */
const first = Number(process.env.FIRST_EVENING) || 1;
const evenings = Array.from({ length: Number(process.env.EVENINGS) || 7 }, (_, index) => first + index);
// On these, a device took what was written alone for deleted, or another's version of the same millisecond for its own; it
// brought in what another one had brought already, or what had come from the text itself; and one that had just come into the
// text missed what the account told in that moment, or went back to an earlier one for that.
if (!process.env.EVENINGS) evenings.push(11, 15, 27, 73, 110, 8, 39, 94, 112, 136, 221, 230, 262, 3003);

const kinds = process.env.KIND?.split(',') ?? ['alone', 'in another session', 'in two windows', 'everywhere'];
const plans = kinds.flatMap((kind) => evenings.map((seed) => ({ kind, seed })));
// On these, one window brought in half a sentence of the other one's.
if (!process.env.EVENINGS)
  plans.push(...[30127, 30128].map((seed) => ({ kind: 'everywhere, slowly', seed })));

/**
 * Ruth leaves a session at her desk, writes on alone, and comes back by its code, there or at her laptop, which is only signed
 * in. Their clocks differ. Ben stays, and writes all the time. Or she doesn't write on alone, but with Dan, in a session of her
 * own; or in two windows at her desk, both of which come back a moment after her last words; or there and at the laptop, and then
 * she also takes something back, perhaps with slow storage. In the end each sentence stands once, whole, wherever the sermon is.
 */
test.each(plans)('evening $seed, $kind', async ({ seed, kind }) => {
  const random = playBySeed(seed);

  const { world, rest, open } = beginEvening(random, PLACE, () => (kind.endsWith('slowly') ? 60 : 15));
  const clock = (random() - 0.5) * 80_000;
  const desk = open(0, 'ruth');
  const isEverywhere = kind.startsWith('everywhere');
  const isInWindows = kind === 'in two windows' || isEverywhere;
  const hasLaptop = !isInWindows || isEverywhere;
  const pages = {
    desk,
    ...(isInWindows && { window: world.openPage(desk.device) }),
    ...(hasLaptop && { laptop: open(clock, 'ruth') }),
  } as Record<Name, Page<unknown>>;
  const names = Object.keys(pages) as Name[];
  const ben = open();
  await rest(3000);
  const builders = {} as Record<Name, Awaited<ReturnType<typeof openBuilder>>>;
  for (const name of names) builders[name] = await openBuilder(pages[name], 'd', PLACE);
  await rest(10_000);

  const diary: string[] = [`the laptop's clock: ${Math.round(clock / 1000)}`];
  const t0 = Date.now();
  const note = (what: string) => diary.push(`${((Date.now() - t0) / 1000).toFixed(1)} ${what}`);

  function hold(id: string, enteredAt?: number) {
    const sections = builders.desk.share(id, enteredAt).sections.map(({ id, notes }) => ({ id, notes }));
    const row = { id, owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
    const shared = { ...row, share_mode: 'collaborate', snapshot: { sections }, shared_at: '2026' };
    const session = createSession(shared as unknown as CollabResource, () => 20 + random() ** 3 * 800);
    const roomFor = (page: Page<unknown>, user: string) => {
      const getSupabaseClient = () => session.client(page, user);
      Object.assign(windowOf(page).CloudAccount ?? {}, { getSupabaseClient });
      return session.roomFor(page, user);
    };
    return { ...session, id, roomFor };
  }
  const session = hold('row');

  const typing = new Set<string>();
  /** Where she is in the session by its code; the other device joins the text by itself, and leaves it so. */
  let place: Name | undefined;
  let seat: typeof session | undefined;
  const leaving: Partial<Record<Name, () => void>> = {};
  const joined: Partial<Record<Name, typeof session>> = {};
  function enter(name: Name, into: typeof session, enteredAt?: number): void {
    leaving[name]?.();
    joined[name] = into;
    note(`${name} enters ${into.id} ${enteredAt ? 'by the code' : 'by itself'}`);
    const leave = onPage(pages[name], () =>
      windowOf(pages[name]).QvCollabDocuments?.enter(into.roomFor(pages[name], 'ruth'), enteredAt),
    );
    leaving[name] = () => {
      delete leaving[name];
      note(`${name} leaves`);
      onPage(pages[name], () => leave?.());
    };
  }
  function comeIn(name: Name, into = session, enteredAt = Date.now()): void {
    seat = into;
    place = name;
    enter(name, into, enteredAt);
  }
  function leave(...names: Name[]): void {
    const left = seat;
    seat = undefined;
    place = undefined;
    for (const name of names) leaving[name]?.();
    left?.leave('ruth');
  }
  const isAt = (name: Name) => place === name || (place !== undefined && isInWindows && name !== 'laptop');
  let isOver = false;
  async function watch(name: Name): Promise<void> {
    while (!isOver) {
      await after(random() * 8000);
      if (isAt(name)) continue;
      if (leaving[name]) {
        if (seat && seat === joined[name]) continue;
        // The others would get half a sentence.
        do {
          while (typing.has(name)) await after(3000);
          await onPage(pages[name], () => windowOf(pages[name]).QvCollabDocuments?.settled());
        } while (typing.has(name));
        if (!isAt(name)) leaving[name]?.();
      }
      const doc = windowOf(pages[name]).BX_App?.docs()[0];
      const row = doc?.live && rowIn(doc);
      const found = seat?.id === row ? seat : undefined;
      await after(20 + random() ** 3 * 800);
      if (!row || isAt(name) || leaving[name]) continue;
      if (found) enter(name, found);
      else {
        note(`${name} closes ${row}`);
        onPage(pages[name], () => closeTexts([row]));
      }
    }
  }
  const watched = names.filter((name) => !isInWindows || name === 'laptop');
  for (const name of watched) void onPage(pages[name], () => watch(name));

  /** Somebody else writes in a session's text, after its beginning. */
  function invite(page: Page<unknown>, { id, roomFor }: typeof session, user: string) {
    const documents = onPage(page, () => createDocuments(roomFor(page, user), Yjs));
    const text = () => documents.find(id)?.plain('s') ?? '';
    let caret = -1;
    documents.onChange((_document, _section, move) => {
      if (caret >= 0 && move) caret = move(caretAt(caret)).focus;
    });
    const type = (letter: string) =>
      onPage(page, () => {
        const before = text();
        if (caret < 0) caret = before.indexOf(PLACE) + PLACE.length;
        documents.find(id)?.writePlain('s', before.slice(0, caret) + letter + before.slice(caret), ++caret);
      });
    return { text, type };
  }
  const atBen = invite(ben, session, 'ben');
  const writers: Record<string, { type(letter: string): void }> = { ...builders, ben: atBen };
  const all: string[] = [PLACE];
  async function write(who: string, sentence: string): Promise<void> {
    all.push(sentence);
    await after(random() * 4000);
    note(`${who} writes ${sentence}`);
    typing.add(who);
    for (const letter of ` ${sentence}`) {
      writers[who]?.type(letter);
      await after(random() * 200);
    }
    typing.delete(who);
  }

  /** She writes something, and thinks better of it. */
  async function takeBack(name: Name): Promise<void> {
    await after(random() * 3000);
    builders[name].beginStep();
    note(`${name} writes what won’t do`);
    typing.add(name);
    for (const letter of ' That won’t do.') {
      builders[name].type(letter);
      await after(random() * 200);
    }
    typing.delete(name);
    await after(random() * 2000);
    note(`${name} takes it back`);
    builders[name].undo();
  }

  async function writeWithDan(round: string): Promise<void> {
    await rest(random() * 8000);
    const enteredAt = Date.now();
    const aside = hold(`aside-${round}`, enteredAt);
    comeIn('desk', aside, enteredAt);
    writers.dan = invite(open(), aside, 'dan');
    await rest(2000);
    const aloud = [write('dan', `Dan dreamt ${round}.`), write('desk', `Walnuts fell ${round}.`)];
    if (random() < 0.5) aloud.push(write('ben', `Lanterns swung ${round}.`));
    await rest(20_000);
    await Promise.all(aloud);
    leave('desk');
    await rest(random() * 10_000);
  }

  /** The windows of one browser are in a session together. */
  function comeInAtBoth(...[first, other]: [Name, Name]): void {
    const enteredAt = Date.now();
    comeIn(first, session, enteredAt);
    void after(20 + random() ** 3 * 800).then(() => enter(other, session, enteredAt));
  }
  async function writeInWindows(round: string): Promise<void> {
    leave('desk', 'window');
    await rest(random() * 10_000);
    let isWritten = false;
    const alone = write('desk', `Kettles sing ${round}.`)
      .then(() => write('window', `Walnuts fell ${round}.`))
      .then(() => {
        isWritten = true;
      });
    const atBens = write('ben', `Pilgrims slept ${round}.`).then(() =>
      write('ben', `Goats grazed ${round}.`),
    );
    const atLaptop =
      isEverywhere && random() < 0.7
        ? write('laptop', round === 'first' ? 'Spiders left the belfry.' : 'Owls moved into the barn.')
        : undefined;
    while (!isWritten) await rest(50);
    await rest(random() * 2000);
    if (random() < 0.5) comeInAtBoth('desk', 'window');
    else comeInAtBoth('window', 'desk');
    const again = write('window', `Umbrellas hung ${round}.`).then(() =>
      isEverywhere ? takeBack('window') : undefined,
    );
    await rest(40_000);
    await Promise.all([alone, atBens, again, atLaptop]);
  }

  if (isInWindows) comeInAtBoth('desk', 'window');
  else comeIn('desk');
  const begun = [write('desk', 'Jam tarts flew.'), write('ben', 'Apricots came by caravan.')];
  if (hasLaptop && random() < 0.7) begun.push(write('laptop', 'Zinc baths served as dinghies.'));
  await rest(random() * 25_000 + 5000);
  await rest(20_000);
  await Promise.all(begun);

  for (const round of ['first', 'second']) {
    if (isInWindows) {
      await writeInWindows(round);
      continue;
    }
    if (round === 'second') leave('desk', 'laptop');
    else leave('desk');
    if (kind !== 'alone') await writeWithDan(round);
    const alone = [write('desk', `Kettles sing ${round}.`)];
    if (random() < 0.5) alone.push(write('ben', `Pilgrims slept ${round}.`));
    await rest(12_000);
    if (random() < 0.3) alone.push(write('laptop', `Spiders left the belfry ${round}.`));
    await rest(12_000 + random() * 10_000);
    await Promise.all(alone);
    const next = random() < 0.7 ? 'desk' : 'laptop';
    if (kind !== 'alone') {
      // Whoever comes back to a page has there what the account has.
      onPage(pages[next], () => handleOnline(pages[next].sync));
      await rest(3000);
    }
    comeIn(next);
    const again = [write('ben', `Goats grazed ${round}.`)];
    if (random() < 0.5) again.push(write('desk', `Umbrellas hung ${round}.`));
    if (random() < 0.5) again.push(write('laptop', `Candles burned ${round}.`));
    await rest(30_000);
    await Promise.all(again);
  }
  for (const name of [...names, ...names].reverse()) {
    onPage(pages[name], () => handleOnline(pages[name].sync));
    await rest(8000);
  }
  await rest(20_000);
  isOver = true;
  const own = Object.entries(builders).map(([name, { text }]) => [name, text()]);
  const texts: Record<string, string> = { ben: atBen.text(), ...Object.fromEntries(own) };
  const faults = Object.entries(texts).filter(
    ([, text]) =>
      all.reduce((left, sentence) => left.replace(sentence, ''), text).trim() ||
      all.some((sentence) => !text.includes(sentence)),
  );
  expect(faults, diary.join('\n')).toEqual([]);
  expect(new Set(Object.values(texts)).size).toBe(1);
});
