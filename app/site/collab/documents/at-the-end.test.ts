import { afterEach, expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { beginEvening } from '../../../../tools/testing/simulated-evening';
import { createSession, SHARED } from '../../../../tools/testing/simulated-session';
import { normDoc, recordsOf } from '../../builder/core/normalise';
import { plainText } from '../../builder/core/rich-text/plain';
import { after } from '../../lib/basics/timing';
import { caretAt } from '../../lib/writing/caret';
import { handleOnline } from '../../shared/account/sync/page-events';
import { closeTexts } from '../beside/watch';
import { rowIn } from '../core/live-stamp';
import type { CollabResource } from '../core/rows';
import { createDocuments, readSharedText } from './documents';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/documents/word-count', () => ({ updateWordCount() {} }));
afterEach(() => void vi.restoreAllMocks());

type Name = 'desk' | 'window' | 'laptop';
const PLACE = 'The storm came down upon the lake.';
const HEARTBEAT_MS = 8000;
const LAST_WORDS_MS = 5000;

/** A page's way into a session, and to its service. */
function roomIn(session: ReturnType<typeof createSession>, page: Page<unknown>, user: string) {
  Object.assign(windowOf(page).CloudAccount ?? {}, { getSupabaseClient: () => session.client(page, user) });
  return session.roomFor(page, user);
}

const PARAGRAPH =
  'Pilgrims slept on straw beside the forge. Their mules were fed on barley and old bread. A lamp burned in the yard until the last of them had come. Nobody asked for a coin before the morning.';
const LAST_WORDS = {
  'a sentence': 'Pilgrims slept on straw beside the forge.',
  // The session is over before Ruth's laptop has its text.
  'a late sentence': 'Pilgrims slept on straw beside the forge.',
  'a paragraph': PARAGRAPH,
  // While Ben writes it, Ruth closes the wrap-up.
  'a page': `${PARAGRAPH} Two brothers quarrelled softly over a blanket. Somebody hummed a psalm that none of the others knew. Frost drew ferns upon the only window. By cockcrow half the party had already left.`,
};

/** More evenings find rarer faults: EVENINGS=1000 ./test at-the-end */
const first = Number(process.env.FIRST_EVENING) || 1;
const count = Number(process.env.EVENINGS);
const many = count ? Array.from({ length: count }, (_, index) => first + index) : undefined;
const evenings = {
  // On these, a window took what had come from the text for words that it was to bring in, a page that had no line any more wrote
  // over what another device had written last, and the copies had whole sentences twice, since one had been gone on with.
  'a sentence': many ?? [7, 15, 17, 20, 25, 32, 34, 38],
  'a late sentence': many ?? [4],
  // On these, what one of her devices had of a sentence from the text came to stand beside what another one had, a window said
  // that it had less of the text than it had taken from another one, and a wrong letter was taken back just after the end.
  'a paragraph': many ?? [6, 36, 44, 287, 298],
  // On these, each device took in another half of what was being written after the end, and the sermon had both.
  'a page': many ?? [4, 9, 16],
};
const plans = (['a sentence', 'a late sentence', 'a paragraph', 'a page'] as const).flatMap((length) =>
  evenings[length].map((seed) => ({ seed, length })),
);

/**
 * Ruth writes in two windows at her desk, and on a laptop that is only signed in; Ben writes with her, all at one place. In the
 * midst of their sentences she ends the session for everybody. Each writes on to their full stop. In the end each sentence
 * stands once, whole, in her sermon and in what the members keep.
 */
test.each(plans)('evening $seed, $length', async ({ seed, length }) => {
  const random = playBySeed(seed);

  const { account, world, rest, open } = beginEvening(random, PLACE, () => 15 + random() ** 3 * 200);
  const desk = open(0, 'ruth');
  const pages = { desk, laptop: open((random() - 0.5) * 4000, 'ruth') } as Record<Name, Page<unknown>>;
  if (random() < 0.7) pages.window = world.openPage(desk.device);
  const names = Object.keys(pages) as Name[];
  const ben = open();
  await rest(3000);
  const builders = {} as Record<Name, Awaited<ReturnType<typeof openBuilder>>>;
  for (const name of names) builders[name] = await openBuilder(pages[name], 'd', PLACE);
  await rest(10_000);

  const diary: string[] = [];
  const t0 = Date.now();
  const note = (what: string) => diary.push(`${((Date.now() - t0) / 1000).toFixed(1)} ${what}`);

  const slowness = random() ** 2 * 6000;
  note(`the line takes up to ${Math.round(slowness)} ms`);
  const sections = builders.desk.share('row', Date.now()).sections.map(({ id, notes }) => ({ id, notes }));
  const row = { id: 'row', owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
  const shared = {
    ...row,
    share_mode: 'collaborate',
    snapshot: { sections },
    shared_at: '2026',
  } as unknown as CollabResource;
  const delay = () => 20 + random() ** 3 * slowness;
  const session = createSession(shared, delay);
  const roomFor = (page: Page<unknown>, user: string) => roomIn(session, page, user);
  const leaving: Partial<Record<Name, () => void>> = {};
  const enteredAt = Date.now();
  function enter(name: Name, at?: number): void {
    note(`${name} enters`);
    const leave = onPage(pages[name], () =>
      windowOf(pages[name]).QvCollabDocuments?.enter(roomFor(pages[name], 'ruth'), at),
    );
    leaving[name] = () => {
      delete leaving[name];
      note(`${name} leaves`);
      onPage(pages[name], () => leave?.());
      session.hangUp(pages[name]);
    };
  }
  enter('desk', enteredAt);
  if (pages.window) enter('window', enteredAt);

  const documents = onPage(ben, () => createDocuments(roomFor(ben, 'ben'), Yjs));
  const textAtBen = () => documents.find('row')?.plain('s') ?? '';
  let caret = -1;
  documents.onChange((_document, _section, move) => {
    if (caret >= 0 && move) caret = move(caretAt(caret)).focus;
  });
  /** Ben's field: what stands before the caret goes, and a letter comes. */
  const edit = (removed: number, letter: string) =>
    onPage(ben, () => {
      const text = textAtBen();
      if (caret < 0) caret = text.indexOf(PLACE) + PLACE.length;
      const before = text.slice(0, caret - removed) + letter;
      const after = text.slice(caret);
      caret = before.length;
      documents.find('row')?.writePlain('s', before + after, caret);
    });
  const writers: Record<string, { type(letter: string): void }> = {
    ...builders,
    ben: { type: (letter) => edit(0, letter) },
  };

  const all = [PLACE];
  const typedAt: Record<string, number> = {};
  const pauseAt = async (name: string) => {
    while (Date.now() - (typedAt[name] ?? 0) < 3000) await after(500);
  };
  async function write(who: string, sentence: string, wait: number): Promise<void> {
    all.push(sentence);
    await after(wait);
    note(`${who} writes ${sentence}`);
    const pace = 50 + random() * 250;
    for (const letter of ` ${sentence}`) {
      writers[who]?.type(letter);
      typedAt[who] = Date.now();
      await after(random() * pace);
      // Some letters are wrong, and are taken back.
      if (who !== 'ben' || random() > 0.1) continue;
      edit(0, 'x');
      await after(random() * pace);
      edit(1, '');
    }
    note(`${who} is done`);
  }

  /** The laptop joins the text by itself. */
  let hasEnded = false;
  async function watch(): Promise<void> {
    const page = pages.laptop;
    const hasHeard = () =>
      windowOf(page)
        .BX_App?.docs()
        .some((doc) => doc.live);
    while (!hasHeard() || (length === 'a late sentence' && !hasEnded)) await after(500);
    await after(delay());
    enter('laptop');
  }
  void onPage(pages.laptop, watch);

  await rest(25_000);
  const begun = [
    write('ben', 'Apricots came by caravan.', 0),
    write('laptop', 'Zinc baths served as dinghies.', random() * 4000),
  ];
  await rest(30_000);
  await Promise.all(begun);

  const sentences = {
    ben: LAST_WORDS[length],
    laptop: 'Spiders abandoned the belfry last spring.',
    desk: 'Kettles sing lower when the wind is east.',
    window: 'Goats grazed beside the railway line.',
  };
  const last = (Object.keys(sentences) as (keyof typeof sentences)[])
    .filter((name) => writers[name] && (name === 'ben' || name === 'laptop' || random() < 0.3))
    .map((name) => write(name, sentences[name], random() * 4000));
  const [, ...ownLast] = last;
  await rest(1000 + random() * 8000);

  /** Ruth's desk: the wrap-up opens when nobody types there, and when it is closed, her windows leave. */
  session.end();
  note('the session ends');
  const atDesk = names.filter((name) => name !== 'laptop');
  function endAt(page: Page<unknown>): void {
    session.tellEnd(page);
    void after(LAST_WORDS_MS).then(() => session.hangUp(page));
  }
  const hear = async () => {
    await after(100 + delay() * 2);
    // The announcement may be lost.
    if (random() < 0.2) await after(random() * HEARTBEAT_MS);
  };
  async function close(name: Name): Promise<void> {
    const page = pages[name];
    await after(random() * 5000 + delay());
    // The next “synced”.
    while (!isClosed) {
      const rows =
        windowOf(page)
          .BX_App?.docs()
          .flatMap((doc) => (doc.live ? rowIn(doc) : [])) ?? [];
      await after(delay());
      if (rows.length > 0) {
        note(`${name} closes the text`);
        onPage(page, () => closeTexts(rows));
        void builders[name].bringLastWords('row');
      }
      await after(random() * 10_000);
    }
  }
  let isClosed = false;
  async function wrapUp(): Promise<void> {
    await onPage(desk, () => windowOf(desk).QvCollabDocuments?.settled());
    builders.desk.awaitLastWords('row');
    await Promise.all(length === 'a page' ? ownLast : last);
    for (const name of atDesk) await pauseAt(name);
    await after(random() ** 2 * 90_000);
    note('the wrap-up is done');
    for (const name of atDesk) leaving[name]?.();
    for (const name of atDesk) void onPage(pages[name], () => close(name));
  }
  void onPage(desk, async () => {
    endAt(desk);
    await wrapUp();
  });
  if (pages.window)
    void onPage(pages.window, async () => {
      await hear();
      endAt(pages.window);
    });
  void onPage(ben, async () => {
    await hear();
    endAt(ben);
  });
  void onPage(pages.laptop, async () => {
    await hear();
    hasEnded = true;
    note('the laptop hears of the end');
    session.tellEnd(pages.laptop);
    await after(LAST_WORDS_MS);
    await pauseAt('laptop');
    while (!windowOf(pages.laptop).QvCollabDocuments?.has('d')) await after(200);
    await windowOf(pages.laptop).QvCollabDocuments?.settled();
    leaving.laptop?.();
    closeTexts(['row']);
    void builders.laptop.bringLastWords('row');
    await close('laptop');
  });

  let isWriting = true;
  void Promise.all(last).then(() => {
    isWriting = false;
  });
  await rest(60_000);
  while (isWriting) await rest(1000);
  for (let round = 0; round < 3; round++)
    for (const name of names) {
      onPage(pages[name], () => handleOnline(pages[name].sync));
      await rest(20_000);
    }
  isClosed = true;
  await rest(30_000);

  const settling = onPage(ben, () => documents.store());
  await rest(20_000);
  await settling;
  const reading = onPage(ben, () => readSharedText(Yjs, shared));
  await rest(20_000);
  const wordsOf = (doc: unknown) => plainText(normDoc(doc).sections[0]?.notes ?? '');
  const texts: Record<string, string> = {
    copies: plainText((await reading).notes('s')),
    account: wordsOf(recordsOf(account.rows.get('sermon_builder_docs')?.data).find(({ id }) => id === 'd')),
    ...Object.fromEntries(names.map((name) => [name, builders[name].text()])),
  };
  const faults = Object.entries(texts).filter(
    ([, text]) =>
      all.reduce((left, sentence) => left.replace(sentence, ''), text).trim() ||
      all.some((sentence) => !text.includes(sentence)),
  );
  expect(faults, diary.join('\n')).toEqual([]);
});

test('what Ben writes on after the end comes to Ruth’s laptop, though nobody touches it', async () => {
  const { rest, open } = beginEvening(playBySeed(1), PLACE);
  const [laptop, ben] = [open(0, 'ruth'), open()];
  await rest(3000);
  const builder = await openBuilder(laptop, 'd', PLACE);
  await rest(10_000);
  const { sections } = builder.share('row');
  const row = { ...SHARED, owner_id: 'ruth', resource_id: 'd', snapshot: { sections } } as never;
  const session = createSession(row, () => 50);
  roomIn(session, laptop, 'ruth');
  const room = roomIn(session, ben, 'ben');
  const documents = onPage(ben, () => createDocuments(room, Yjs));
  await rest(1000);
  session.end();
  onPage(laptop, () => closeTexts(['row']));
  void builder.bringLastWords('row');
  const said = `${PLACE} Ben is late.`;
  const heard = new Set<string>();
  for (let end = PLACE.length; end <= said.length; end++) {
    onPage(ben, () => documents.find('row')?.writePlain('s', said.slice(0, end)));
    await rest(2000);
    heard.add(builder.text());
  }
  await rest(25_000);
  // Another device would have another half of his sentence.
  expect([...heard, builder.text()]).toEqual([PLACE, said]);
});
