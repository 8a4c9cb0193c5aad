/*
 * Plays through the ways in which words written outside a session's text come into it, and checks
 * that they are neither lost nor doubled. `share` opens a sermon in Ruth's first window and holds
 * a session from it; `enter` brings one of her pages in, while Ben writes from a page of his own.
 * Ruth's pages open on one device, so words can pass between them through its storage without a
 * session. The pauses of `rest` decide what a page has stored, sent or heard when the next step
 * comes.
 */
import { expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { createWorld, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { createSession } from '../../../../tools/testing/simulated-session';
import { normDoc } from '../../builder/core/normalise';
import { DOCS_KEY } from '../../builder/core/store/docs-form';
import type { EditorHandle } from '../../builder/page-names';
import { readText } from '../../lib/store/storage';
import { createAccount } from '../../shared/account/sync/test-device';
import { closeTexts } from '../beside/watch';
import type { CollabResource } from '../core/rows';
import { createDocuments } from './documents';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
// Nothing is loaded, and the answer is still that it worked; `openReader` puts Yjs on its page
// itself.
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/documents/word-count', () => ({ updateWordCount() {} }));

const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Ruth's sermon is open in a window, and shared in a session that no page of hers has entered yet. */
async function share() {
  const account = createAccount();
  // The long section alone has twice the 1500 that the storage test gives as `freed`.
  const sections = [
    { id: 's', notes: 'Abide.' },
    { id: 'long', notes: 'x'.repeat(3000) },
  ];
  const sermon = normDoc({ id: 'd', created: 1, updated: 1, sections });
  account.rows.set('sermon_builder_docs', { data: [sermon], updated_at: new Date(1).toISOString() });
  const world = createWorld({
    accounts: new Map([['ruth', account]]),
    random: () => 0.5,
    createStores: () => ({}),
  });
  // The callback comes last, whether or not options stand before it. It gets an empty object as
  // its lock, and nobody queues: two requests for one name both go ahead.
  const holdAlone = (...given: unknown[]) =>
    Promise.resolve({}).then(given.at(-1) as (lock: object) => unknown);
  vi.stubGlobal('navigator', { locks: { request: holdAlone } });
  const device = Object.assign(world.createDevice(0), { user: 'ruth' });
  const openWindow = async () => {
    const page = world.openPage(device);
    await rest(100);
    const builder = await openBuilder(page, 'd', 'Abide.');
    await rest(3000);
    return { page, builder };
  };

  // The first window must be open before `hold` runs, which takes its snapshot from this builder.
  const first = await openWindow();
  /** Shares the sermon in a session, and gives what leads into that. */
  function hold(id: string) {
    // This is what the first window holds at the moment of the call. A session held later begins
    // from later text: `other` starts with “Abide. In me.” rather than “Abide.”
    const snapshot = { sections: first.builder.share(id).sections.map(({ id, notes }) => ({ id, notes })) };
    const row = { id, session_id: id, owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
    const shared = { ...row, share_mode: 'collaborate', snapshot } as unknown as CollabResource;
    const session = createSession(shared, () => 20);
    function roomFor(page: Page<unknown>, user: string) {
      const client = session.client(page, user);
      // Each entry points the page's account at the client of this session, so a page that goes
      // from one session to another uses the later one.
      Object.assign(windowOf(page).CloudAccount ?? {}, { getSupabaseClient: () => client });
      return session.roomFor(page, user);
    }
    return {
      /** Gives what leaves the session again. */
      enter(page: Page<unknown>, enteredAt?: number) {
        const leave = onPage(page, () =>
          windowOf(page).QvCollabDocuments?.enter(roomFor(page, 'ruth'), enteredAt),
        );
        return () => onPage(page, () => leave?.());
      },
      /** Ben comes to the session, and can write at the end of the text. */
      async inviteBen() {
        const page = world.openPage(world.createDevice(0));
        // Ben has no builder: he writes straight to the documents, and a device of his own keeps
        // him apart from Ruth's storage.
        const documents = onPage(page, () => createDocuments(roomFor(page, 'ben'), Yjs));
        await rest(1000);
        const text = () => documents.find(id)?.plain('s') ?? '';
        // The whole field is written, old words and new, with the caret behind them: for “Abide.”
        // and “ Ben adds.” at 6 + 10 = 16. The text is read at each call, so his words follow
        // whatever has reached him by then.
        const write = (words: string) =>
          onPage(page, () => documents.find(id)?.writePlain('s', text() + words, (text() + words).length));
        return { text, write };
      },
    };
  }

  return {
    ...hold('row'),
    hold,
    device,
    first,
    openWindow,
    /** Opens a page that isn't the builder. */
    async openReader() {
      const page = world.openPage(device);
      await rest(100);
      // Fresh modules keep this page from sharing module state with pages opened before. The timer
      // and Yjs are put on the window ahead of the import, in case a module reaches for them as it
      // loads.
      vi.resetModules();
      Object.assign(page.window, { setTimeout: globalThis.setTimeout, Y: Yjs });
      await onPage(page, () => import('../../shared/collab-documents'));
      const { openDocs } = await onPage(page, () => import('../../builder/core/store/docs'));
      const docs = onPage(page, openDocs);
      return { page, docs };
    },
    close({ page, builder }: Awaited<ReturnType<typeof openWindow>>) {
      // `leave` comes first, while the page still runs and can put away what it has. Its answer
      // isn't looked at here.
      builder.leave();
      world.crash(page);
    },
    async type({ builder }: Awaited<ReturnType<typeof openWindow>>, words: string) {
      // “ In me.” takes 700 ms this way, and timers can fire between the letters, as they do when
      // somebody really types.
      for (const letter of words) {
        builder.type(letter);
        await rest(100);
      }
    },
  };
}

test('what was written in a window that closes before it has the session’s text comes into that by the other one', async () => {
  const { first, openWindow, enter, close, type } = await share();
  enter(first.page);
  await rest(3000);

  const second = await openWindow();
  await type(second, ' In me.');
  await type(first, ' And I');
  close(second);
  await type(first, ' in you.');
  await rest(5000);
  expect(first.builder.text()).toBe('Abide. In me. And I in you.');

  // What was left is brought in once.
  const third = await openWindow();
  enter(third.page);
  await rest(5000);
  expect(third.builder.text()).toBe('Abide. In me. And I in you.');
});

test('what a window leaves finds a place in storage that is nearly full, or the window asks before it closes', async () => {
  const { device, first, openWindow, enter, close, type } = await share();
  enter(first.page);
  await rest(3000);
  const second = await openWindow();
  await type(second, ' In me.');
  await rest(3000);
  // Storage is full just while the window closes, and what it leaves has to find a place all the
  // same. Afterwards there is room again, so that the first window can go on.
  Object.assign(device, { isFull: true, freed: 1500 });
  close(second);
  device.isFull = false;
  await type(first, ' And I.');
  await rest(5000);
  expect(first.builder.text()).toBe('Abide. In me. And I.');

  const third = await openWindow();
  await type(third, ' In you.');
  await rest(3000);
  // With `freed` far below zero nothing finds a place, and the test calls `leave` itself because
  // its answer is what counts.
  Object.assign(device, { isFull: true, freed: -1e6 });
  expect(third.builder.leave()).toBe(false);
});

test('what was written before a window had the session’s text comes into that once by a page without a builder', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  await evening.type(evening.first, ' In me.');
  await rest(1000);
  evening.close(evening.first);
  evening.enter((await evening.openReader()).page);
  await rest(3000);
  // Two separate arrivals: if her words were brought in anew with each change, the second would
  // show them doubled.
  for (const words of [' Ben adds.', ' And more.']) {
    ben.write(words);
    await rest(3000);
  }
  expect(ben.text()).toBe('Abide. In me. Ben adds. And more.');
});

test('another page brings in what a window writes that is about to have the session’s text, and the window doesn’t', async () => {
  const evening = await share();
  const { first } = evening;
  const ben = await evening.inviteBen();
  evening.enter((await evening.openReader()).page);
  await rest(3000);
  await evening.type(first, ' In me.');
  await rest(1000);
  ben.write(' Ben adds.');
  await rest(3000);
  // The first window hasn't entered yet, so Ben's words can reach it only by way of the reader on
  // the same device.
  expect(first.builder.text()).toBe('Abide. In me. Ben adds.');
  await evening.type(first, ' And I.');
  await rest(1000);
  ben.write(' And more.');
  await rest(3000);
  evening.enter(first.page);
  await rest(5000);
  expect(first.builder.text()).toBe(ben.text());
  // Splitting at words that occur once gives two parts, so a length of 2 means neither lost nor
  // doubled. Their order is left open.
  for (const words of ['In me.', 'Ben adds.', 'And I.', 'And more.'])
    expect(ben.text().split(words), words).toHaveLength(2);
});

test('a page that saves the document before it has the session’s text takes nothing from what was written there', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  await evening.type(evening.first, ' In me.');
  await rest(1000);
  evening.close(evening.first);
  const { page, docs } = await evening.openReader();
  evening.enter(page);
  await rest(300);
  // Only the title changes, but the notes are saved along with it as they were loaded, and that
  // mustn't pass for an edit of the text.
  onPage(page, () => docs.save(...docs.load().map((doc) => ({ ...doc, title: 'The vine' }))));
  await rest(3000);
  ben.write(' Ben adds.');
  await rest(3000);
  expect(ben.text()).toBe('Abide. In me. Ben adds.');
});

test('whoever leaves a session just when others’ words have come, and comes back, doubles none of them', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  evening.close(evening.first);
  const { page } = await evening.openReader();
  const leave = evening.enter(page);
  await rest(3000);
  ben.write(' Ben adds.');
  // Ben's words get 1800 ms rather than the usual 3000, so that she leaves when they have only
  // just come.
  await rest(1800);
  leave();
  await rest(2000);
  ben.write(' And more.');
  evening.enter(page);
  await rest(5000);
  expect(ben.text()).toBe('Abide. Ben adds. And more.');
});

test('others’ words that an editor hasn’t got yet don’t pass for deleted by its writer', async () => {
  const evening = await share();
  const { page, builder } = evening.first;
  const ben = await evening.inviteBen();
  evening.enter(page);
  await rest(3000);
  const editor = windowOf(page).document.getElementById('rich_s')?._editor as EditorHandle;
  // The editor drops what it is told, though the shared text has Ben's words. What she types next
  // then comes from notes that lack them, which mustn't count as deleting them.
  const receive = vi.spyOn(editor, 'receive').mockImplementation(() => {});
  ben.write(' Ben adds.');
  await rest(3000);
  receive.mockRestore();
  await evening.type(evening.first, ' In me.');
  await rest(3000);
  // Both wrote after “Abide.” without seeing the other's words in the editor, so either order will
  // do, as long as both pages agree.
  expect(ben.text()).toMatch(/^Abide\.( In me\.| Ben adds\.){2}$/);
  expect(builder.text()).toBe(ben.text());
});

test('a window that hears late what another has stored takes nothing of that for deleted as it comes into the text', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  const second = await evening.openWindow();
  // With its events swallowed, the second window isn't told that the stored document has changed,
  // and enters with older notes than storage holds.
  const news = vi.spyOn(second.page.window, 'dispatchEvent').mockImplementation(() => true);
  evening.enter(evening.first.page);
  await rest(3000);
  ben.write(' Ben adds.');
  await rest(3000);
  evening.enter(second.page);
  await rest(500);
  news.mockRestore();
  onPage(second.page, () => {
    // The value is read now, not when Ben's words were stored, so the late event tells of the
    // present state.
    const newValue = readText(DOCS_KEY);
    second.page.window.dispatchEvent(Object.assign(new Event('storage'), { key: DOCS_KEY, newValue }));
  });
  await rest(5000);
  expect(ben.text()).toBe('Abide. Ben adds.');
  expect(second.builder.text()).toBe(ben.text());
});

/** Lets a page hear of what others store only when the given function is called. */
function holdNews(page: Page<unknown>): () => void {
  const { hear } = page;
  const held: Parameters<typeof hear>[] = [];
  // News with a third argument goes through at once; the rest waits in the order in which it came.
  page.hear = (...news) => (news[2] ? hear(...news) : void held.push(news));
  return () => {
    // The real `hear` is back before the held news is told, so whatever comes meanwhile isn't held
    // any more.
    page.hear = hear;
    for (const news of held) hear(...news);
  };
}

test.each(['before', 'after'])(
  'what a window saves right %s another one that is back in the text, and hasn’t heard of that, comes into it',
  async (order) => {
    const evening = await share();
    const ben = await evening.inviteBen();
    const { first } = evening;
    const second = await evening.openWindow();
    const windows = [second, first];
    const leaving = windows.map(({ page }) => evening.enter(page, 1));
    await rest(3000);
    for (const leave of leaving) leave();
    for (const { page } of windows) onPage(page, () => closeTexts(['row']));
    await rest(3000);

    const tellNews = windows.map(({ page }) => holdNews(page));
    evening.enter(first.page, 2);
    await rest(3000);
    const writing = [() => evening.type(second, ' In me.'), () => evening.type(first, ' And I.')];
    // With “before”, the second window, which is still out, writes ahead of the first, which is
    // back in the text. With “after”, the two are turned round.
    for (const write of order === 'before' ? writing : writing.reverse()) await write();
    await rest(600);
    // Both windows have written by now, so neither could take the other's words into account while
    // typing.
    for (const tell of tellNews) tell();
    await rest(3000);
    evening.enter(second.page, 2);
    await rest(5000);
    expect(ben.text()).toMatch(/^Abide\.( In me\.| And I\.){2}$/);
    for (const { builder } of windows) expect(builder.text()).toBe(ben.text());
  },
);

test('what was written while the user had left the session comes into its text once, from whichever windows', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  const second = await evening.openWindow();
  const windows = [evening.first, second];
  let leaving = windows.map(({ page }) => evening.enter(page, 1));
  const leave = async () => {
    await rest(3000);
    for (const leave of leaving) leave();
    for (const { page } of windows) {
      onPage(page, () => closeTexts(['row']));
      await rest(100);
    }
    await rest(3000);
  };
  await evening.type(second, ' In me.');
  await leave();
  // The caret goes behind “In me.”, where Ben will also go on writing, so those two may end up in
  // either order.
  evening.first.builder.click('In me.');
  await evening.type(evening.first, ' And I.');
  await rest(3000);
  ben.write(' Ben adds.');
  await rest(3000);
  leaving = windows.map(({ page }) => evening.enter(page, 2));
  await rest(5000);
  expect(ben.text()).toMatch(/^Abide\. In me\.( And I\.| Ben adds\.){2}$/);
  for (const { builder } of windows) expect(builder.text()).toBe(ben.text());

  // She comes back on a page without a builder.
  await leave();
  // The second window's caret still stands behind its own “In me.”, so “Amen.” comes ahead of what
  // was added there since.
  await evening.type(second, ' Amen.');
  await rest(1000);
  // With both windows closed before the reader enters, it has to find “Amen.” in what they left.
  for (const window of windows) evening.close(window);
  ben.write(' More.');
  evening.enter((await evening.openReader()).page, 3);
  await rest(5000);
  expect(ben.text()).toMatch(/^Abide\. In me\. Amen\.( And I\.| Ben adds\.){2} More\.$/);
});

test('what a window left comes into the text once by one that was open already, and has the text only later', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  const leave = evening.enter(evening.first.page);
  await rest(3000);
  ben.write(' Ben begins.');
  await rest(3000);
  // As where the line is cut before the page is opened anew.
  leave();
  const second = await evening.openWindow();
  second.builder.click('begins.');
  await evening.type(second, ' In me.');
  await rest(1000);
  evening.close(second);
  ben.write(' Ben adds.');
  await rest(1000);
  // The first window was open, but out of the text, when the second closed. It has to look for
  // what was left as it comes back, not just when a page opens.
  evening.enter(evening.first.page);
  await rest(5000);
  expect(ben.text()).toBe('Abide. Ben begins. In me. Ben adds.');
});

test.each(['builder', 'reader'])(
  'what was written in another session comes along into one that goes on, by a %s',
  async (tool) => {
    const evening = await share();
    const { first, type } = evening;
    const ben = await evening.inviteBen();
    let leave = evening.enter(first.page, 1);
    await rest(3000);
    await type(first, ' In me.');
    await rest(3000);
    leave();
    // She has left already, so the first window goes to the other session without these words, and
    // the check of its text below lacks them.
    ben.write(' Ben adds.');
    await rest(1000);

    const other = evening.hold('other');
    // Dan comes by the same helper, but to the other session. Ben gets his words only when a page
    // of Ruth's brings them along.
    const dan = await other.inviteBen();
    leave = other.enter(first.page, 2);
    await rest(3000);
    dan.write(' Dan aside.');
    await rest(3000);
    leave();
    await rest(3000);
    first.builder.click('aside.');
    await type(first, ' Alone.');
    await rest(3000);
    expect(first.builder.text()).toBe('Abide. In me. Dan aside. Alone.');

    const { page } = tool === 'builder' ? first : await evening.openReader();
    // The reader is open before the window closes, and then has to bring everything in alone.
    if (tool === 'reader') evening.close(first);
    evening.enter(page, 3);
    await rest(15_000);
    ben.write(' More.');
    await rest(3000);
    // “Dan aside. Alone.” must stand in one piece. “Alone.” is counted by itself too, since a
    // second copy elsewhere wouldn't show in the longer words.
    for (const words of ['In me.', 'Ben adds.', 'Dan aside. Alone.', 'Alone.', 'More.'])
      expect(ben.text().split(words), ben.text()).toHaveLength(2);
    if (tool === 'builder') expect(first.builder.text()).toBe(ben.text());
  },
);
