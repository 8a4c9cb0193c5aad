/*
 * Two simulated devices write into the same record over a slow network, and in the end both must
 * have stored every word of both. Each device gets a small text field over a real tool's store:
 * typing changes the field, a save writes it to the store, and the store's news refreshes it. Home
 * adds its words to the first line and away to the second, in turns.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { everyStore } from '../../../../../tools/testing/every-store';
import { openWorks, type WorkStore } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../../tools/testing/two-devices';
import { createStore } from '../../../lib/store/synced-store';
import { withOvertaking } from '../../../lib/store/typing';

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

const ID = 'RUT.2.3';

/** Where people write at length, with the tool's name in the account. */
const tools = [
  ['notebook', 'notebook'],
  ['verseNotes', 'bible_notes'],
  ['wordStudy', 'zan_wordstudy_notes_v1'],
  ['strongs', 'zan_strongs_notes_v1'],
  ['messages', 'message_bank'],
] as const;

/** A text's field: it shows what the store tells of, and stores all that stands in it. */
function openField(store: WorkStore, tool: string, storesAfter: number) {
  const field = { text: '', before: '' };
  let pause: ReturnType<typeof setTimeout> | undefined;
  const stored = () => store.read().get(ID)?.text ?? '';
  function show(): void {
    // While a save is waiting, news leaves the field alone, so `before` still holds the text that
    // the typing began from.
    if (pause === undefined) field.text = field.before = stored();
  }
  function save(): void {
    // Has to come before `show`, which would otherwise take the save for a waiting one and skip
    // the refresh.
    pause = undefined;
    const { text: typed, before } = field;
    store.write(ID, storesAfter ? withOvertaking({ typed, before }, stored()) : typed);
    show();
  }
  createStore({ ...(everyStore.get(tool) ?? expect.unreachable(tool)), onNews: show });
  return {
    stored,
    type(change: (text: string) => string): void {
      field.text = change(field.text);
      clearTimeout(pause);
      if (storesAfter) pause = setTimeout(save, storesAfter);
      else save();
    },
  };
}

/**
 * Eight courses. Even the shortest pause, 700, is longer than 600, so a device's word is due for
 * storing before its next one.
 */
const courses = [700, 1100, 1900, 2500].flatMap((pause) =>
  [0, 600].map((storesAfter) => [pause, storesAfter]),
);

test.each(tools.flatMap((tool) => courses.map(([pause = 0, after = 0]) => [...tool, pause, after] as const)))(
  '%s (%s): nobody types over what another device has written, %i ms between words, each stored after %i',
  async (kind, tool, pause, storesAfter) => {
    const { home, away, meet, rest } = openTwoDevices(() =>
      openField(openWorks([kind])[kind] ?? expect.unreachable(), tool, storesAfter),
    );
    const type = (page: typeof home, change: (text: string) => string) =>
      onPage(page, () => page.stores.type(change));
    await meet();
    type(home, () => 'Ruth gleans.\nBoaz sees her.');
    await meet();
    for (const { device } of [home, away]) device.network = 'slow';
    const words = Array.from({ length: 12 }, (_, index) => `w${index}`);
    for (const word of words) {
      // Only the first line break is replaced: "Ruth gleans.\nBoaz" becomes "Ruth gleans.
      // w0\nBoaz".
      type(home, (text) => text.replace('\n', ` ${word}\n`));
      await rest(pause / 2);
      type(away, (text) => `${text} ${word}`);
      await rest(pause / 2);
    }
    await meet();
    const all = words.join(' ');
    for (const page of [home, away])
      expect(onPage(page, page.stores.stored)).toBe(`Ruth gleans. ${all}\nBoaz sees her. ${all}`);
  },
);
