import { expect, test } from 'vitest';
import { openWorks } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';

const tools = ['notebook', 'verseNotes', 'wordStudy', 'strongs', 'messages'] as const;
const ID = 'RUT.2.3';
const AHEAD = 5 * 60_000;

/** Who writes last, and whose clock is ahead. */
const days = [
  ['the train last', false, 0],
  ['home last', true, 0],
  ['home last, by a clock that is behind the train’s', true, AHEAD],
] as const;

test.each(tools.flatMap((tool) => days.map((day) => [tool, ...day] as const)))(
  '%s: two devices write in one text, %s, and no word is lost, nor by a deletion that knew nothing of it',
  async (tool, _, isHomeLast, ahead) => {
    const { home, away: train, meet, rest } = openTwoDevices(() => openWorks([tool]));
    const write = (page: typeof home, text: string) => onPage(page, () => page.stores[tool]?.write(ID, text));
    const found = () => onBoth([home, train], (stores) => stores[tool]?.read().get(ID)?.all);
    const both = (...texts: string[]) =>
      Array(2).fill(expect.toSatisfy((all) => texts.every((text) => all?.includes(text))));
    train.device.clock = ahead;
    await meet();
    write(home, 'Ruth gleans.');
    await meet();

    train.device.network = 'none';
    const pages = isHomeLast ? ([train, home] as const) : ([home, train] as const);
    for (const page of pages) {
      write(page, page === home ? 'Written at home.' : 'Written on the train.');
      await rest(60_000);
    }
    await meet();
    expect(found()).toEqual(both('Written at home.', 'Written on the train.'));

    train.device.network = 'none';
    write(train, 'What Boaz said.');
    await rest(60_000);
    onPage(home, () => home.stores[tool]?.remove(ID));
    await meet();
    expect(found()).toEqual(both('What Boaz said.'));

    onPage(home, () => home.stores[tool]?.remove(ID));
    await meet();
    expect(found()).toEqual([undefined, undefined]);
  },
);

/** Notes that two people would write in the same place. */
const places = ['verseNotes', 'wordStudy', 'strongs'] as const;

test.each(places.flatMap((tool) => [true, false].map((isGuestLast) => [tool, isGuestLast] as const)))(
  '%s: whoever signs in keeps what they wrote before, beside what the account has there (written last: %s)',
  async (tool, isGuestLast) => {
    const {
      home,
      away: guest,
      meet,
      rest,
      signIn,
    } = openTwoDevices(() => openWorks([tool]), ['ruth', undefined]);
    const pages = isGuestLast ? ([home, guest] as const) : ([guest, home] as const);
    for (const page of pages) {
      onPage(page, () => page.stores[tool]?.write(ID, page === home ? 'Of the account.' : 'Of the guest.'));
      await rest(60_000);
    }
    signIn(guest);
    await meet();
    const both = expect.toSatisfy((all) =>
      ['Of the account.', 'Of the guest.'].every((text) => all?.includes(text)),
    );
    expect(onBoth([home, guest], (stores) => stores[tool]?.read().get(ID)?.all)).toEqual([both, both]);
  },
);
