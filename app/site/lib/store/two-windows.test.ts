/*
 * Plays windows that write in the same notes, sermons and goals at nearly the same moment, on
 * simulated devices whose storage and network the tests can switch off. A case adds a record in
 * one window, waits until the others know it, then writes by turns with pauses shorter or longer
 * than the time a window needs to hear of a change. Where a text field is played, what stood in
 * the field is kept apart from what the page's store holds by now, and withOvertaking joins the
 * two before touch saves the result. Windows are compared after a last rest or meeting, since
 * until then they may still differ.
 */
import { expect, test, vi } from 'vitest';
import { randomNumbers } from '../../../../tools/testing/by-seed';
import { openWorks } from '../../../../tools/testing/every-work';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../tools/testing/two-devices';
import { plainText } from '../../builder/core/rich-text/plain';
import { openDocs } from '../../builder/core/store/docs';
import { freshNote } from '../../notebook/core/notes';
import { openNotebook } from '../../notebook/core/store';
import { handleOnline } from '../../shared/account/sync/page-events';
import { caretAt } from '../writing/caret';
import { createHistory } from '../writing/history';
import { withOvertaking } from './typing';

/** Each window hears some 15 ms late of what the other one has stored. */
const pauses = [0, 7, 16];

test.each(pauses)('what two windows write in one note stays, %i ms apart', async (apart) => {
  const { home, rest, meet, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}));
  const pages = [home, openWindow(home)];
  await meet();
  onPage(home, () => home.stores.add(freshNote({ id: 'n', body: 'First.' })));
  onPage(home, () => home.stores.touch('n', { body: 'First.\nSecond.' }));
  await rest();

  const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n'));
  // What each window's field showed last is kept per window, because the store behind it can
  // change while the field stands still. The difference between the two is what withOvertaking has
  // to join.
  const fields = pages.map((page) => ({ page, before: 'First.\nSecond.' }));
  const words = Array.from({ length: 12 }, (_, index) => `w${index}`);
  for (const [index, word] of words.entries()) {
    // Even words go to the first line in the home window, odd ones to the second line in the
    // other. The first step thus types "First. w0\nSecond.", the next adds w1 behind "Second.".
    const [line, field] = [index % 2, fields[index % 2]];
    if (!field) continue;
    const { page, before } = field;
    const typed = before.split('\n').map((text, place) => (place === line ? `${text} ${word}` : text));
    const saved = noteOn(page)?.body ?? '';
    const body = withOvertaking({ typed: typed.join('\n'), before }, saved);
    onPage(page, () => page.stores.touch('n', { body }));
    // The field goes on from the joined text. With its old text as the start, the next word would
    // be joined once more with what has already been taken in.
    field.before = noteOn(page)?.body ?? '';
    // A pair of words takes 60 ms in each case. With 0 or 7 ms the second window types before it
    // has heard of the first one's word, with 16 ms just after.
    await rest(line === 0 ? apart : 60 - apart);
  }
  await rest();
  const linesOf = (line: number) => words.filter((_, index) => index % 2 === line).join(' ');
  for (const page of pages) expect(noteOn(page)?.body).toBe(`First. ${linesOf(0)}\nSecond. ${linesOf(1)}`);
  // However often they meet so, the device has one name.
  expect(Object.keys(noteOn(home)?.writers ?? {})).toHaveLength(2);
});

// Both rows are overtaken texts: the saved one differs from the start and isn't contained in the
// typed one. If they were only put one below the other, the second row would show "Ruth gleans."
// twice, so the expected texts prove that the join was made within the line.
test.each([
  [
    'finishes a word behind which another one has begun a sentence',
    ['Naomi hou', 'Naomi house', 'Naomi hou Boaz comes.'],
    'Naomi house Boaz comes.',
  ],
  [
    'changes a word that another one has changed',
    ['Ruth gleans.\nBoaz sees her.', 'Ruth gleans.\nBoaz asks her.', 'Ruth gleans.\nBoaz meets her.'],
    'Ruth gleans.\nBoaz meets her. Boaz asks her.',
  ],
])('who %s has the rest of the text once', (_, [before = '', typed = '', saved = ''], joined) => {
  expect(withOvertaking({ typed, before }, saved)).toBe(joined);
});

/** On a busy machine they hear nothing of each other until one of them rests. */
const BUSY_MS = 500;
/**
 * Forty different characters in the order of their codes, so that sorting what was written gives
 * this very string again if none is lost or doubled.
 */
const LETTERS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcd';

// The last row has a lag of 500 ms, while a pair of letters takes 47 ms there. Many letters of
// both windows are therefore written before either hears of the other.
test.each([...pauses.map((apart) => [apart, 15] as const), [7, BUSY_MS] as const])(
  'letters that two windows write in one word each stand there once, %i ms apart, heard after %i',
  async (apart, lag) => {
    const { home, rest, meet, openWindow } = openTwoDevices(
      () => openNotebook(undefined, () => {}),
      undefined,
      lag,
    );
    const pages = [home, openWindow(home)];
    await meet();
    onPage(home, () => home.stores.add(freshNote({ id: 'n', body: 'Ruth gleans in the field of Boaz' })));
    await rest();
    const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body ?? '');
    const fields = pages.map((page) => ({ page, before: noteOn(page) }));
    for (const [index, letter] of [...LETTERS].entries()) {
      const field = fields[index % 2];
      if (!field) continue;
      // The letter goes behind the text the field last showed, not behind what the store holds
      // now. That makes both windows write at the same place from different texts.
      const typing = { typed: field.before + letter, before: field.before };
      const body = withOvertaking(typing, noteOn(field.page));
      onPage(field.page, () => field.page.stores.touch('n', { body }));
      field.before = noteOn(field.page);
      await rest(index % 2 === 0 ? apart : 40);
    }
    await rest();
    for (const page of pages) {
      expect(noteOn(page)).toMatch(/^Ruth gleans in the field of Boaz/);
      // The text at the beginning has 32 characters, and what follows must be the letters alone.
      // They are sorted first because two windows that write at one place may have their letters
      // in either order; only loss, doubling and added blanks count as wrong.
      expect([...noteOn(page).slice(32)].sort().join('')).toBe(LETTERS);
    }
  },
);

const BODY = 'Ruth gleans in the field.\nShe finds favour.';
const SENTENCES = [' Boaz showed her great kindness today.', ' Naomi waited at home for the barley.'];

// Four places with four seeds make 16 cases. The places are the start, before "the" (15), the end
// of the first line (25) and the end of the text (43), where both windows have their carets at the
// same spot.
test.each(
  [0, 15, BODY.indexOf('\n'), BODY.length].flatMap((place) =>
    [8, 24, 52, 53].map((seed) => [place, seed] as const),
  ),
)(
  'of two windows in one note, each has its sentence whole that is typed at once (at %i, %i)',
  async (place, seed) => {
    const random = randomNumbers(seed);
    // The first random number picks the lag, and the later ones the window and the pauses. Another
    // draw put in before or between them would change what each seed plays.
    const lag = [15, 40, 200, BUSY_MS][Math.floor(random() * 4)];
    const { home, rest, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}), [], lag);
    const fields = [home, openWindow(home)].map((page, index) => {
      const history = createHistory(BODY);
      // The home window begins at the place under test, the other one at the end of the text. From
      // here on each history keeps its own caret, which has to move along when text arrives from
      // the other window.
      history.write({ text: BODY, caret: caretAt(index === 0 ? place : BODY.length) });
      return { page, history, left: [...(SENTENCES[index] ?? '')] };
    });
    onPage(home, () => home.stores.add(freshNote({ id: 'n', body: BODY })));
    await rest();
    const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body ?? '');
    while (fields.some(({ left }) => left.length > 0)) {
      const field = fields[Math.floor(random() * 2)];
      const letter = field?.left.shift();
      // A window that has typed its whole sentence may still be drawn. The turn is then skipped
      // without a rest, and the loop ends when both have nothing left.
      if (!field || !letter) continue;
      const { page, history } = field;
      // The text of the store has to come in before the caret is read. An offset from before that
      // could point into the middle of the other window's sentence once letters have been put in
      // ahead of it.
      history.receive(noteOn(page));
      const { text: before, caret } = history.present();
      const typed = before.slice(0, caret.focus) + letter + before.slice(caret.focus);
      history.write({ text: typed, caret: caretAt(caret.focus + 1) }, undefined, true);
      onPage(page, () => page.stores.touch('n', { body: withOvertaking({ typed, before }, noteOn(page)) }));
      await rest(random() * 20);
    }
    await rest();
    const [one = '', other] = fields.map(({ page }) => noteOn(page));
    expect(other).toBe(one);
    // A sentence is taken out only if it stands there in one piece. One that is torn apart stays
    // in the text, and the comparison with BODY fails.
    const words = SENTENCES.reduce((text, sentence) => text.replace(sentence.trim(), ''), one);
    // Taking out a sentence leaves its blanks behind. At place 15, "in " and the sentence's own
    // leading blank give two before "the", which become one; at the end of a line or of the text
    // they go altogether.
    expect(
      words
        .replace(/ +(?=\n|$)/g, '')
        .replace(/ +/g, ' ')
        .trim(),
    ).toBe(BODY);
  },
);

test.each(['', ' barley'])(
  'what is typed too fast for another pane to follow stands there once (which has written “%s”)',
  async (own) => {
    const { home, rest, meet, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}));
    const pane = openWindow(home);
    await meet();
    onPage(home, () => home.stores.add(freshNote({ id: 'n', body: 'Ruth' })));
    await rest();
    const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body ?? '');
    const type = async (page: typeof home, text: string) => {
      // The letters follow each other without a rest, so that the other window gets no turn
      // between them. Each one is added to what the store holds after the letter before.
      for (const letter of text) onPage(page, () => page.stores.touch('n', { body: noteOn(page) + letter }));
      await rest(100);
    };
    await type(home, ' gleans');
    await type(pane, own);
    // The pane is too busy to hear of each letter.
    const busy = vi.spyOn(pane.window, 'dispatchEvent').mockReturnValue(true);
    await type(home, ' in the field of Boaz');
    busy.mockRestore();
    // The full stop is the first letter the pane can hear of again. With it must come the 21
    // letters it has missed, and its own word has to keep its place before them.
    await type(home, '.');
    await rest();
    for (const page of [home, pane]) expect(noteOn(page)).toBe(`Ruth gleans${own} in the field of Boaz.`);
  },
);

test.each([12, 13])(
  'letters that three windows write in turn each stand there once, while storage fills up and has room again (%i)',
  async (seed) => {
    const random = randomNumbers(seed + 1);
    const { home, rest, meet, openWindow } = openTwoDevices(() => openNotebook());
    const pages = [home, openWindow(home), openWindow(home)];
    await meet();
    onPage(home, () => home.stores.add(freshNote({ id: 'n', body: 'Ruth gleans in the field of Boaz' })));
    await rest();
    const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body ?? '');
    for (const letter of LETTERS) {
      // Before each letter there is a chance of one in five that storage changes from full to free
      // or back, so letters of one word are written in both states.
      if (random() < 0.2) Object.assign(home.device, { isFull: !home.device.isFull, freed: 0 });
      const page = pages[Math.floor(random() * pages.length)] ?? home;
      onPage(page, () => page.stores.touch('n', { body: noteOn(page) + letter }));
      // Even the shortest pause is well above the usual lag of some 15 ms. The windows write one
      // after the other and not at once, which is why the letters are expected in their exact
      // order below, without sorting.
      await rest([60, 100, 300][Math.floor(random() * 3)]);
    }
    // Storage has to have room before the last rest, or the end would depend on the state in which
    // the last random turn left it.
    home.device.isFull = false;
    await rest();
    for (const page of pages) expect(noteOn(page).slice(32)).toBe(LETTERS);
  },
);

test.each([30, 70])(
  'what is typed by turns in two windows stands there once, though a third looks on and one is closed in mid-word (%i ms a key)',
  async (key) => {
    const { home, rest, openWindow, closeWindow } = openTwoDevices(
      () => openNotebook(undefined, () => {}),
      [],
      BUSY_MS,
    );
    const [one, other] = [home, openWindow(home)];
    // The third window writes nothing and isn't kept in a variable. It is there because it holds
    // the same notes and may store them as well.
    openWindow(home);
    const ids = ['Ruth', 'Boaz'];
    onPage(home, () => ids.map((id) => home.stores.add(freshNote({ id, body: id }))));
    await rest();
    const bodyOn = (page: typeof home, id: string) => onPage(page, () => page.stores.find(id)?.body ?? '');
    // A letter goes into each given field before the pause, so two fields passed together are
    // typed in at the same moment, and one field alone makes the windows take turns.
    async function type(text: string, ...fields: (readonly [typeof home, string])[]): Promise<void> {
      for (const letter of text) {
        for (const [page, id] of fields)
          onPage(page, () => page.stores.touch(id, { body: bodyOn(page, id) + letter }));
        await rest(key);
      }
    }
    for (const word of [' gleans', ' in', ' the', ' field']) {
      await type(word, [one, 'Ruth']);
      await type(word, [other, 'Boaz']);
    }
    await type(' until even', [one, 'Ruth'], [other, 'Boaz']);
    // The last letter was typed only 30 or 70 ms ago, far less than the lag of 500 ms. The window
    // closes before the other can have heard of it, so the letter has to be found by the one that
    // stays.
    closeWindow(one);
    await rest(10_000);
    expect(ids.map((id) => bodyOn(other, id))).toEqual(
      ids.map((id) => `${id} gleans in the field until even`),
    );
  },
);

test.each(pauses)('what two windows change in one sermon stays, %i ms apart', async (apart) => {
  const { home, rest, meet, openWindow } = openTwoDevices(() => openDocs(undefined, () => {}));
  const other = openWindow(home);
  await meet();
  const written = (text: string) =>
    JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content: [{ type: 'text', text }] }] });
  onPage(home, () => home.stores.add({ title: 'Hope', mainText: written('We wait.') }));
  await rest();
  // Whole documents are saved, with the members that the window hasn't touched as it last knew
  // them. The title from one window and the speaker from the other can stay only if members are
  // compared one by one.
  const change = ({ stores }: typeof home, changes: object) =>
    stores.save(...stores.load().map((doc) => ({ ...doc, ...changes })));
  const textOn = (page: typeof home) => plainText(page.stores.load()[0]?.mainText ?? '');
  const add = (page: typeof home, word: string) => written(`${textOn(page)} ${word}`);
  onPage(home, () => change(home, { title: 'Hope and rest', mainText: add(home, 'Still.') }));
  await rest(apart);
  onPage(other, () => change(other, { speaker: 'Ruth', mainText: add(other, 'Gladly.') }));
  await rest();
  for (const page of [home, other]) {
    const [doc] = onPage(page, () => page.stores.load());
    expect(doc).toMatchObject({ title: 'Hope and rest', speaker: 'Ruth' });
    // With a short pause the second window adds its word to "We wait.", with a longer one perhaps
    // to "We wait. Still.". The words are sorted so that either order passes, but each must be
    // there once.
    expect(
      plainText(doc?.mainText ?? '')
        .split(' ')
        .sort(),
    ).toEqual(['Gladly.', 'Still.', 'We', 'wait.']);
  }
});

test('what was written for long on a full disk stays when a window opens that has never seen it, and writes there, too', async () => {
  const { home, rest, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}), []);
  const noteOn = (page: typeof home) => onPage(page, () => page.stores.find('n')?.body ?? '');
  // Besides the device's storage, writing to the database has to fail too, and that is set for
  // each page by itself. The window opened later needs its own call.
  const fillDatabase = (page: typeof home) =>
    vi.spyOn(page.sync.parts, 'write').mockRejectedValue(new Error('The disk is full.'));
  onPage(home, () => home.stores.add(freshNote({ id: 'n', body: 'First.\nSecond.' })));
  await rest();
  home.device.isFull = true;
  fillDatabase(home);
  for (let index = 0; index < 20; index++) {
    onPage(home, () => home.stores.touch('n', { body: `${noteOn(home)} w${index}` }));
    await rest(2000);
  }
  const written = noteOn(home);
  const other = openWindow(home);
  fillDatabase(other);
  // The new window sees only what was stored while there was room. The twenty words exist in the
  // first window alone, and what is written here starts from a text without them.
  expect(noteOn(other)).toBe('First.\nSecond.');
  onPage(other, () => other.stores.touch('n', { body: 'First. Gladly.\nSecond.' }));
  await rest();
  for (const page of [home, other]) expect(noteOn(page)).toBe(written.replace('First.', 'First. Gladly.'));
});

test('two windows don’t go on calling each other where storage has no room for what either knows', async () => {
  const { home, rest, meet, openWindow } = openTwoDevices(() => openNotebook(undefined, () => {}));
  const pages = [home, openWindow(home)];
  await meet();
  for (let index = 0; index < 20; index++)
    onPage(home, () => home.stores.add(freshNote({ body: 'There is room.' })));
  await rest();
  home.device.isFull = true;
  for (const page of pages) onPage(page, () => page.stores.add(freshNote({ body: 'No room.' })));
  await rest();
  let calls = 0;
  // Counting starts after the windows have had a rest to tell each other of the new notes. A few
  // calls may still come, but if each call were answered by another, the sum for both windows
  // would soon pass 20.
  for (const { window } of pages) window.addEventListener('storage', () => calls++);
  await rest();
  expect(calls).toBeLessThan(20);
});

test.each([
  ['', [false, true, true]],
  [' for a moment', [false, true, false]],
])(
  'what one window writes in the place of another’s words doesn’t join them where storage is full%s',
  async (_, isFull) => {
    const { home, rest, meet, openWindow } = openTwoDevices(() => openWorks(['goals']));
    const pages = [home, openWindow(home)];
    await meet();
    onPage(home, () => home.stores.goals?.write('g', 'Read Ruth'));
    await rest();
    for (const [index, note] of ['by May', 'by Jun', 'by Jul'].entries()) {
      const page = pages[index % 2] ?? home;
      home.device.isFull = isFull[index] === true;
      onPage(page, () => page.stores.goals?.set?.('g', 'note', note));
      // Each window hears of the last note before it writes its own. It replaces that note
      // knowingly, so "by Jul" must stand alone even if "by Jun" found no room in storage.
      await rest();
    }
    for (const page of pages)
      expect(onPage(page, () => page.stores.goals?.read().get('g')?.members?.note)).toBe('by Jul');
  },
);

test('a name given elsewhere outlasts what a window without room has changed before hearing of it', async () => {
  const { home, away, rest, meet, openWindow } = openTwoDevices(() => openWorks(['goals']));
  const other = openWindow(home);
  onPage(home, () => home.stores.goals?.write('g', 'Read Ruth '.repeat(20)));
  await meet();
  home.device.network = 'none';
  onPage(away, () => away.stores.goals?.write('g', 'Read Ruth'));
  await rest();
  Object.assign(home.device, { isFull: true, network: 'good' });
  // Only the note is changed here, while this window still has the long old text. That text must
  // not come back as if it were part of the change.
  onPage(home, () => home.stores.goals?.set?.('g', 'note', 'by May'));
  // The window that goes online is the one that hasn't written. What it fetches and what the first
  // window keeps without room have to find each other within the device.
  onPage(other, () => handleOnline(other.sync));
  await meet();
  for (const page of [home, other, away])
    expect(onPage(page, () => page.stores.goals?.read().get('g'))).toMatchObject({
      text: 'Read Ruth',
      members: { note: 'by May' },
    });
});
