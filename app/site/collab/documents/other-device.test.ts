import { afterEach, expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { createWorld, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { createSession } from '../../../../tools/testing/simulated-session';
import { normDoc, recordsOf } from '../../builder/core/normalise';
import { plainText } from '../../builder/core/rich-text/plain';
import type { Doc } from '../../builder/core/types';
import { after } from '../../lib/basics/timing';
import { caretAt } from '../../lib/writing/caret';
import { handleOnline } from '../../shared/account/sync/page-events';
import { createAccount } from '../../shared/account/sync/test-device';
import { closeTexts } from '../beside/watch';
import { rowIn } from '../core/live-stamp';
import type { CollabResource } from '../core/rows';
import { createDocuments, readSharedText } from './documents';
import { bringLastWords } from './last-words';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/documents/word-count', () => ({ updateWordCount() {} }));
// So the sermon is among the older documents until somebody writes in it.
vi.mock('../../lib/store/sizes', () => ({ MOST_RECENT: 4000, LEAST_RECENT: 2000, LONGEST_RECENT: 50_000 }));
afterEach(() => void vi.restoreAllMocks());

const PLACE = 'The storm came down upon the lake.';
const SENTENCES = {
  desk: ['Jam tarts were thrown at the mayor once.', 'Kettles sing lower when the wind is east.'],
  window: ['Umbrellas hung in the vestry all winter.', 'Goats grazed beside the railway line.'],
  laptop: ['Zinc baths served as dinghies in the flood.', 'Spiders abandoned the belfry last spring.'],
  ben: ['Apricots came from Damascus by caravan.', 'Pilgrims slept on straw beside the forge.'],
};
const LINES = ['They were weary.', PLACE, 'The other side was near.'];

/** More evenings find rarer faults: EVENINGS=1000 ./test other-device */
const first = Number(process.env.FIRST_EVENING) || 1;
const evenings = Array.from({ length: Number(process.env.EVENINGS) || 12 }, (_, index) => first + index);
// On these, the account's older documents brought an earlier version of the sermon after a later one, a device that hadn't
// heard of the session saved before the other one had joined what it had saved last, two saved in the same millisecond, a
// line was taken back beside which somebody had begun to write, and one was cut while the text was awaited. A second window
// was sent into the midst of a sentence, took the laptop's words for its own, joined them at the same moment as the first, and brought them once more. On the
// seventh, it saved the sermon without them, and the laptop took its own sentence for deleted.
if (!process.env.EVENINGS) evenings.push(48, 107, 32747, 60015, 60290, 60293, 91366, 91354, 92068, 300103);

/**
 * Ruth writes on two devices, of which only one is in the session, and Ben writes with her: all at one place, letter by
 * letter, over lines that fail. On every third evening she opens a second window at her desk meanwhile, and writes in both at
 * once. In the end each sentence stands once, whole, wherever the sermon is.
 */
test.each(evenings)('evening %i', async (seed) => {
  const random = playBySeed(seed);

  const account = createAccount();
  const sermon = normDoc({
    id: 'd',
    created: 1,
    updated: 1,
    sections: [{ id: 's', notes: LINES.join('\n') }],
  });
  const others = [2, 3, 4, 5].map((updated) =>
    normDoc({
      id: `d${updated}`,
      created: 1,
      updated,
      sections: [{ id: `s${updated}`, notes: 'x'.repeat(900) }],
    }),
  );
  account.rows.set('sermon_builder_docs', {
    data: [...others, sermon],
    updated_at: new Date(1).toISOString(),
  });
  const world = createWorld({ accounts: new Map([['ruth', account]]), random, createStores: () => ({}) });
  const holdAlone = (...given: unknown[]) => (given.at(-1) as (lock: object) => unknown)({});
  vi.stubGlobal('navigator', { locks: { request: holdAlone } });
  const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  const open = (user?: string) => world.openPage(Object.assign(world.createDevice(0), { user }));
  const pages = { desk: open('ruth'), laptop: open('ruth'), ben: open() };
  const { desk, laptop, ben } = pages;
  await rest(3000);
  const atDesk = await openBuilder(desk, 'd', PLACE);
  const atLaptop = await openBuilder(laptop, 'd', PLACE);
  await rest(10_000);
  for (const page of [desk, laptop]) {
    onPage(page, () => handleOnline(page.sync));
    await rest(8000);
  }

  const hasWindow = seed % 3 === 1;
  let atWindow: typeof atDesk | undefined;
  let endAtWindow: (() => Promise<void>) | undefined;
  const { window: inWindow, ...elsewhere } = SENTENCES;
  const all = [...LINES, ...Object.values(elsewhere).flat(), ...(hasWindow ? inWindow : [])];
  const diary: string[] = [];
  const note = (what: string) => diary.push(`${((Date.now() / 1000) % 1000).toFixed(1)} ${what}`);
  const writing: Promise<void>[] = [];
  let isShared = false;
  /** At her desk Ruth restores an earlier version while the others write, and thinks better of it. */
  async function restore(): Promise<void> {
    const look = async (name: string) => {
      const seenAt = Date.now();
      await after(random() * 3000);
      note(`the desk restores “${name}”`);
      expect(atDesk.restore(name, seenAt)).toBe(true);
      note(atDesk.text());
    };
    while (!isShared) await after(500);
    await look('Kept');
    await after(random() * 10_000);
    await look('Before restore');
    atDesk.click(SENTENCES.desk[0] ?? '');
  }
  async function write(name: keyof typeof SENTENCES, { type }: Pick<typeof atDesk, 'type'>): Promise<void> {
    await after(random() * 4000);
    const pause = 80 + random() * 240;
    for (const sentence of SENTENCES[name]) {
      for (const letter of ` ${sentence}`) {
        type(letter);
        await after(random() * pause);
      }
      await after(random() * 3000);
      if (name === 'desk' && sentence === SENTENCES.desk[0] && restores) await restore();
    }
    note(`${name} is done`);
  }

  const restores = random() < 0.5;
  atDesk.keep(`They were tired.\n${PLACE} The boat was old`);
  // On one of her devices she may be writing before the sermon is shared.
  const early = random() * 3;
  const begin = (isBefore: boolean) => {
    if (early < 1 === isBefore) writing.push(write('laptop', atLaptop));
    if (early > 2 === isBefore) writing.push(write('desk', atDesk));
  };
  begin(true);
  await rest(random() * 6000);
  note('shared');
  const sections = atDesk.share('row').sections.map(({ id, notes }) => ({ id, notes }));
  const resource = { id: 'row', owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
  const shared = {
    ...resource,
    share_mode: 'collaborate',
    snapshot: { sections },
    shared_at: '2026',
  } as unknown as CollabResource;
  const session = createSession(shared, () => 20 + random() ** 3 * 1500);
  const roomFor = (page: Page<unknown>, user: string) => {
    Object.assign(windowOf(page).CloudAccount ?? {}, { getSupabaseClient: () => session.client(page, user) });
    return session.roomFor(page, user);
  };
  const enter = (page: Page<unknown>) =>
    onPage(page, () => windowOf(page).QvCollabDocuments?.enter(roomFor(page, 'ruth')));
  const leaveAtDesk = enter(desk);
  void after(1000).then(() => {
    isShared = true;
  });

  const documents = onPage(ben, () => createDocuments(roomFor(ben, 'ben'), Yjs));
  const textAtBen = () => documents.find('row')?.plain('s') ?? '';
  let caret = -1;
  documents.onChange((_document, _section, move) => {
    if (caret >= 0 && move) caret = move(caretAt(caret)).focus;
  });
  const atBen = {
    type: (letter: string) =>
      onPage(ben, () => {
        const text = textAtBen();
        if (caret < 0) caret = text.indexOf(PLACE) + PLACE.length;
        const typed = text.slice(0, caret) + letter + text.slice(caret);
        documents.find('row')?.writePlain('s', typed, ++caret);
      }),
  };
  begin(false);
  writing.push(write('ben', atBen));

  // The laptop joins the text by itself, some time after it has heard of it.
  let isOver = false;
  let leaveAtLaptop: (() => void) | undefined;
  async function watch(): Promise<void> {
    const isClear = () => laptop.device.network !== 'none';
    const hasHeard = () =>
      windowOf(laptop)
        .BX_App?.docs()
        .some((doc) => rowIn(doc) && doc.live);
    while (!isOver && !(isClear() && hasHeard())) await after(500);
    note('the laptop has heard of the text');
    await after(random() ** 2 * 20_000);
    if (isOver) return;
    note('the laptop joins');
    leaveAtLaptop = enter(laptop);
  }
  void onPage(laptop, watch);

  if (hasWindow) {
    await rest(random() * 12_000);
    const second = world.openPage(desk.device);
    await rest(100);
    atWindow = await openBuilder(second, 'd', PLACE);
    note('a second window opens');
    writing.push(write('window', atWindow));
    // It may take a while until it is in the session.
    void after(random() ** 2 * 5000).then(() => {
      note('the second window joins');
      const leave = enter(second);
      endAtWindow = () => end(second, leave);
    });
  }

  async function fail(name: keyof typeof pages): Promise<void> {
    const page = pages[name];
    if (random() < 0.5) return;
    await after(random() * 12_000);
    note(`${name} is cut off`);
    page.device.network = 'none';
    await after(1000 + random() * 15_000);
    note(`${name} is back`);
    page.device.network = 'good';
    for (const each of name === 'ben' ? [page] : page.device.pages) {
      if (name !== 'ben') onPage(each, () => handleOnline(each.sync));
      session.connect(each);
    }
  }
  for (const name of ['laptop', 'desk', 'ben'] as const) void fail(name);

  const meet = async () => {
    for (const page of [laptop, desk, laptop, desk]) {
      onPage(page, () => handleOnline(page.sync));
      await rest(8000);
    }
  };
  await rest(90_000);
  await Promise.all(writing);
  await meet();
  const wordsOf = (doc: unknown) => plainText(normDoc(doc).sections[0]?.notes ?? '');
  const texts = () => ({
    desk: atDesk.text(),
    laptop: atLaptop.text(),
    ...(atWindow && { window: atWindow.text() }),
    account: wordsOf(recordsOf(account.rows.get('sermon_builder_docs')?.data).find(({ id }) => id === 'd')),
  });
  const story = () => diary.join('\n');
  const faultsIn = (found: object, sentences: string[]) =>
    Object.entries(found).filter(
      ([, text]) =>
        sentences.reduce((left, sentence) => left.replace(sentence, ''), text).trim() ||
        sentences.some((sentence) => !text.includes(sentence)),
    );
  expect(faultsIn({ ...texts(), ben: textAtBen() }, all), story()).toEqual([]);
  expect(textAtBen(), story()).not.toMatch(/\.\w/);

  // Perhaps the laptop has no line at the end. Ruth goes on writing there, and then at her desk.
  const isAway = random() < 0.5;
  const late = isAway ? ['Late words.', 'Later ones.'] : [];
  // Its page may be opened anew before one of these sentences, and then has the stored copy alone.
  const anewAt = Math.floor(random() * (late.length + 1));
  const common = leaveAtLaptop ? late.slice(0, anewAt) : [];
  if (isAway) laptop.device.network = 'none';
  for (const [index, sentence] of late.entries()) {
    if (index === anewAt) {
      onPage(laptop, () => {
        leaveAtLaptop?.();
        const { BX_App, BX_Data } = windowOf(laptop);
        if (BX_App && BX_Data) BX_App._state.docs = BX_Data.loadDocs();
      });
      leaveAtLaptop = undefined;
    }
    for (const letter of ` ${sentence}`) {
      atLaptop.type(letter);
      await rest(random() * 300);
    }
    await rest(1000 + random() * 5000);
  }
  isOver = true;
  session.end();
  async function end(page: Page<unknown>, leave: (() => void) | undefined): Promise<void> {
    session.tellEnd(page);
    await rest(5000);
    const settling = onPage(page, () => windowOf(page).QvCollabDocuments?.settled());
    await rest(5000);
    await settling;
    onPage(page, () => {
      leave?.();
      closeTexts(['row']);
    });
  }
  await end(desk, leaveAtDesk);
  await endAtWindow?.();
  atDesk.awaitLastWords('row');
  for (const letter of ' Ben was late.') {
    atBen.type(letter);
    await rest(random() * 300);
  }
  if (isAway) {
    await rest(2000);
    atDesk.type(' An afterthought.');
    await rest(random() * 20_000);
    laptop.device.network = 'good';
    note('the laptop is back after the end');
    onPage(laptop, () => handleOnline(laptop.sync));
    session.connect(laptop);
    await rest(random() * 8000);
    if (!leaveAtLaptop) {
      const room = roomFor(laptop, 'ruth');
      const telling = onPage(laptop, () => windowOf(laptop).QvCollabDocuments?.tellLast(room));
      await rest(20_000);
      await telling;
    }
  }
  await end(laptop, leaveAtLaptop);
  // Both of her devices look for last words.
  atLaptop.awaitLastWords('row');

  // Afterwards it is a sermon like any other.
  await meet();
  atLaptop.type(' Amen.');
  await meet();
  atDesk.type(' Selah.');
  await meet();
  const alone = isAway ? ['An afterthought.'] : [];
  expect(faultsIn(texts(), [...all, ...late, ...alone, 'Ben was late.', 'Amen.', 'Selah.']), story()).toEqual(
    [],
  );
  expect(new Set(Object.values(texts())).size).toBe(1);

  // The members' copies get the last words of a page that was in the text, and nothing that was written for herself.
  const reading = onPage(ben, () => readSharedText(Yjs, shared));
  await rest(10_000);
  const text = await reading;
  expect(faultsIn({ ben: text.plain('s') }, [...all, 'Ben was late.', ...common]), story()).toEqual([]);
  // Her own document has them already. What she wrote herself comes to it by the account alone.
  const readingOwn = onPage(desk, () => readSharedText(Yjs, shared, 'ruth'));
  await rest(10_000);
  const own = onPage(desk, () => structuredClone(windowOf(desk).BX_App?.doc())) as Doc;
  bringLastWords({ ...(await readingOwn), row: 'row' }, own);
  expect(
    faultsIn({ desk: wordsOf(own) }, [...all, ...late, ...alone, 'Ben was late.', 'Amen.', 'Selah.']),
    story(),
  ).toEqual([]);
});
