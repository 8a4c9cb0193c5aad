/*
 * Plays random stories of several windows typing at once and checks that no text is lost, doubled
 * or left different between pages. Each page gets a field from `openField`, which ties a notebook
 * store to a writing history as an editor would. A seed drives the random choices of a story.
 * Writers wait on timers that move only while a test calls `rest`, so they are started first, then
 * time is advanced, and the pages are compared after everyone has met.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { playBySeed } from '../../../../../tools/testing/by-seed';
import { createWorld, onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { caretAt } from '../../../lib/writing/caret';
import { createHistory } from '../../../lib/writing/history';
import { freshNote, withTyped } from '../../../notebook/core/notes';
import { openNotebook } from '../../../notebook/core/store';
import { handleOnline } from './page-events';
import { createAccount } from './test-device';

// What they have heard would pile up over thousands of stories.
afterEach(() => vi.clearAllMocks().restoreAllMocks());

/** More stories find rarer faults: STORIES=5000 ./test written-at-once */
const first = Number(process.env.FIRST_STORY) || 1;
/**
 * By default stories 1 to 20; FIRST_STORY=41 gives 41 to 60. Zero or a word that is no number
 * falls back to the default.
 */
const stories = Array.from({ length: Number(process.env.STORIES) || 20 }, (_, index) => first + index);

/**
 * Serves as the user of the account and as the id of the shared note.
 */
const ID = 'ruth';
const TEXT = 'Ruth gleans here. Naomi waits there.\nBoaz comes.\n\nThe harvest ends.';
const WORDS = 'grace mercy barley vineyard covenant lantern threshing kinsman gate elder sandal'.split(' ');

/** A page with a note in a field, as its user sees it. */
function openField(id = ID) {
  // `show` uses `history`, which is set further down, so the store must not call it before
  // `openNotebook` has returned.
  const notebook = openNotebook(show);
  const text = () => notebook.find(id)?.body ?? '';
  const history = createHistory(text());
  let shown = text();
  function show(): void {
    history.receive(text());
    shown = text();
  }
  return {
    notebook,
    text,
    /** Puts the caret at the end of a line, as it is broken on the screen. */
    click(share: number): void {
      // Goes from the given share of the text to the end of the word there and past one space. In
      // 'Ruth gleans here.' a share of 0.3 falls on 5, the match is 'gleans ' and the caret lands
      // on 12. At a line break the match is empty, so the caret stays before it.
      const { text } = history.present();
      const [end = ''] = text.slice(Math.floor(share * text.length)).match(/^\S*( |$)?/) ?? [];
      const at = share === 1 ? text.length : Math.floor(share * text.length) + end.length;
      history.write({ text, caret: caretAt(at) });
    },
    // `before` is the text last shown, not the stored one, so the store can tell the typed letter
    // from what arrived meanwhile. `show` then takes in the stored result, which the next letter
    // starts from.
    type(letter: string): void {
      const { text, caret } = history.present();
      const typed = text.slice(0, caret.focus) + letter + text.slice(caret.focus);
      history.write({ text: typed, caret: caretAt(caret.focus + letter.length) }, caret, true);
      notebook.touch(id, withTyped({ typed, before: shown }));
      show();
    },
  };
}

type Field = ReturnType<typeof openField>;

test.each(stories)(
  'whatever two devices write in one note at once stands there once: story %i',
  async (seed) => {
    // Every choice draws from this one sequence, so an added or moved draw turns the same seed
    // into another story.
    const random = playBySeed(seed);
    const pick = <Item>(list: Item[]) => list[Math.floor(random() * list.length)] as Item;
    const storageLag = pick([5, 15, 60]);
    const account = createAccount();
    const world = createWorld({
      accounts: new Map([[ID, account]]),
      random,
      createStores: openField,
      storageLag,
    });
    const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);
    const openDevice = (clock: number) => Object.assign(world.createDevice(clock), { user: ID });
    const [home, away] = [openDevice(0), openDevice(pick([0, 3000, -60_000]))];

    world.openPage(home);
    await rest(500);
    onPage(home.pages[0] as Page<Field>, () => {
      home.pages[0]?.stores.notebook.add(freshNote({ id: ID, body: TEXT }));
    });
    await rest(5000);
    // Home gets a second window here and away its first, after the note has had five seconds to
    // reach the account.
    for (const device of [home, away]) world.openPage(device);
    await rest(5000);

    const typed: string[] = [TEXT];
    const end = Date.now() + 30_000;
    async function write(device: typeof home): Promise<void> {
      const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
      while (Date.now() < end) {
        const page = pick(device.pages);
        // Of the turns, 80% type a sentence, 8% reopen a page and 12% change the network.
        const chance = random();
        if (chance < 0.8) {
          const words = `${pick(['', '\n'])} ${pick(WORDS)} ${pick(WORDS)} ${pick(WORDS)}.`;
          // Noted before it is typed: `end` is checked between turns only, so a sentence once
          // begun is finished.
          typed.push(words);
          onPage(page, () => page.stores.click(pick([1, random()])));
          const pace = pick([5, 20, 60, 200]);
          for (const letter of words) {
            onPage(page, () => page.stores.type(letter));
            await wait(pace);
          }
          await wait(pick([100, 700]));
        } else if (chance < 0.88) {
          world.reopen(page);
          await wait(2 * storageLag + 500);
        } else {
          device.network = pick(['good', 'slow', 'bad', 'none']);
          for (const page of device.pages) onPage(page, () => handleOnline(page.sync));
        }
      }
    }
    const written = Promise.all([home, away].map(write));
    // The longest sentence has 32 letters, at 200 ms each 6.4 s, and a pause of up to 0.7 s
    // follows. Writers that stop at 30 s are thus done by about 37 s. Awaiting them before this
    // line would hang, as no time would pass.
    await rest(60_000);
    await written;

    const pages = () => [...home.pages, ...away.pages];
    for (const device of [home, away]) device.network = 'good';
    // One round may send a page's words after the others have looked, so later rounds carry them
    // back.
    for (let round = 0; round < 3; round++)
      for (const page of pages()) {
        onPage(page, () => handleOnline(page.sync));
        await rest(5000);
      }
    const texts = pages().map((page) => onPage(page, page.stores.text));
    // Compares words with their counts but not their places, since two writers at one spot may be
    // merged in either order.
    const wordsIn = (text: string) => text.match(/\w+/g)?.sort();
    expect(wordsIn(texts[0] ?? ''), texts[0]).toEqual(wordsIn(typed.join(' ')));
    expect(new Set(texts).size).toBe(1);
  },
);

test.each(stories)(
  'whoever writes by turns in several windows, with outages, finds each note as it was typed: story %i',
  async (seed) => {
    const random = playBySeed(seed);
    const pick = <Item>(list: Item[]) => list[Math.floor(random() * list.length)] as Item;
    const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);
    const notes = ['a', 'b', 'c', 'd', 'e', 'f'].map((id) => freshNote({ id, body: `Note ${id}` }));
    // Hands one note to each page in the order of opening, so page and note share an index, on
    // which `typed[pages.indexOf(page)]` relies.
    const opened = notes.values();
    const world = createWorld({
      accounts: new Map([[ID, createAccount()]]),
      random,
      createStores: () => openField(opened.next().value?.id),
      storageLag: pick([5, 15, 60, 150, 400]),
    });
    const devices = [0, pick([0, 2000, -2000])].map((clock) =>
      Object.assign(world.createDevice(clock), { user: ID }),
    );
    const pages = devices.flatMap((device) => [1, 2, 3].map(() => world.openPage(device)));
    await rest(500);
    const [first] = pages as [Page<Field>];
    onPage(first, () => notes.forEach((note) => void first.stores.notebook.add(note)));
    async function meet(): Promise<void> {
      for (const page of pages) onPage(page, () => handleOnline(page.sync));
      await rest(8000);
    }
    for (let round = 0; round < 3; round++) await meet();

    // Each note is typed in one window alone, so its full text is known and can be compared letter
    // by letter.
    const typed = notes.map(({ body }) => body);
    const end = Date.now() + 30_000;
    const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
    async function write(device: Page<Field>['device']): Promise<void> {
      while (Date.now() < end) {
        const page = pick(device.pages);
        const words = ` ${pick(WORDS)} ${pick(WORDS)}`;
        typed[pages.indexOf(page)] += words;
        onPage(page, () => page.stores.click(1));
        const pace = pick([15, 30, 60]);
        for (const letter of words) {
          onPage(page, () => page.stores.type(letter));
          await wait(pace);
        }
        await wait(pick([150, 300, 800]));
      }
    }
    // Switches between an outage and a working line every 1.5 to 4.5 s, independently of the
    // typing.
    async function fail(device: Page<Field>['device']): Promise<void> {
      while (Date.now() < end) {
        await wait(1500 + random() * 3000);
        device.network = device.network === 'none' ? pick(['good', 'slow']) : 'none';
        for (const page of device.pages) onPage(page, () => handleOnline(page.sync));
      }
    }
    const written = Promise.all(devices.flatMap((device) => [write(device), fail(device)]));
    await rest(40_000);
    await written;
    for (const device of devices) device.network = 'good';
    for (let round = 0; round < 5; round++) await meet();
    for (const page of pages)
      expect(onPage(page, () => notes.map(({ id }) => page.stores.notebook.find(id)?.body))).toEqual(typed);
  },
);

test.each(stories)(
  'six windows that are typed into at once, each note in two of them, let no text multiply: story %i',
  async (seed) => {
    const random = playBySeed(seed);
    const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);
    const ids = ['a', 'b', 'c'];
    // Pages 0 to 2 take a, b and c, and pages 3 to 5 take them again.
    const opened = [...ids, ...ids].values();
    // The lag follows from the seed without a draw: story 7 leaves 2, which picks 150.
    const world = createWorld({
      accounts: new Map([[ID, createAccount()]]),
      random,
      createStores: () => openField(opened.next().value),
      storageLag: [15, 60, 150, 400, 1000][seed % 5] ?? 15,
    });
    const device = world.createDevice(0);
    const first = world.openPage(device);
    await rest(500);
    onPage(first, () => ids.forEach((id) => void first.stores.notebook.add(freshNote({ id, body: TEXT }))));
    await rest(3000);
    while (device.pages.length < 6) world.openPage(device);
    await rest(3000);

    const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
    const sentences = [' She beat out what she had gleaned.', 'And it was an ephah of barley. '];
    async function write(page: Page<Field>, place: number): Promise<void> {
      // The second window of a note types near its start, the first at its end. A share of 0 puts
      // the caret after 'Ruth ', at 5.
      const isAbove = place >= ids.length;
      onPage(page, () => page.stores.click(isAbove ? 0 : 1));
      for (const letter of sentences[Number(isAbove)] ?? '') {
        onPage(page, () => page.stores.type(letter));
        await wait(20 + random() * 60);
      }
    }
    // The longer sentence takes 35 letters at under 80 ms, below 2.8 s, well within the 300 steps
    // of 20 ms.
    for (const [place, page] of device.pages.entries()) void write(page, place);
    // A note with both sentences has 67 + 66 = 133 characters, so the limit is 266: reaching it
    // means that text has multiplied.
    const most = 2 * (TEXT.length + sentences.join('').length);
    const longest = () => Math.max(...device.pages.map((page) => onPage(page, page.stores.text).length));
    // Such texts would keep the test from ever coming to an end.
    for (let step = 0; step < 300 && longest() < most; step++) await rest(20);
    expect(longest()).toBeLessThan(most);
  },
);
