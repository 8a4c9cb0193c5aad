import { expect, test } from 'vitest';
import { openWorks } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';

const ID = 'RUT.2.3';

test.each(['notebook', 'sermons', 'verseNotes', 'strongs', 'messages'] as const)(
  '%s: whoever writes with full storage is told of it only where the account doesn’t get it either',
  async (tool) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks([tool]));
    let told = 0;
    home.window.addEventListener('qv:storage-full', () => told++);
    const write = (text: string) => onPage(home, () => home.stores[tool]?.write(ID, text));
    const found = () => onBoth([home, away], (stores) => stores[tool]?.read().get(ID)?.text);
    write('Ruth gleans.');
    await meet();

    home.device.isFull = true;
    const long = `Ruth gleans ${'and gleans '.repeat(50)}until even.`;
    expect(write(long)).toBe(false);
    await meet();
    expect([told, ...found()]).toEqual([0, long, long]);

    home.device.network = 'none';
    write(`${long} And she beat out that she had gleaned.`);
    await rest();
    expect(told).toBe(1);
  },
);
