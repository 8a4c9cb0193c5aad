import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { exhaustDevice } from '../../../../tools/testing/storage';
import type { ChatHistory } from './types';

const SCRIPTS = ['shared/safe-storage', 'shared/account', 'shared/chat-history', 'shared/hub-chrome'];

async function using<Result>(page: Page, work: (library: ChatHistory) => Result): Promise<Result> {
  const library = await page.evaluateHandle(() => window.ChatHistory as ChatHistory);
  return library.evaluate(work as (library: unknown) => Result);
}

test('a mode’s work is kept as it expects', async () => {
  const page = await openModule('shared/chat-history', { storage: { qv_chat_sessions_v1: '{broken' } });
  const seen = await using(page, (library) => {
    const stored = () => JSON.parse(localStorage.getItem('qv_chat_sessions_v1') ?? '');
    const atFirst = Object.keys(stored());
    const heard: unknown[] = [];
    library.onChange(() => {
      throw new Error('A listener fails');
    });
    const stop = library.onChange(() => heard.push(library.getCurrent('history')?.turns.length));
    const first = library.startNew('history');
    const isReused = library.startNew('history') === first;
    const session = library.saveTurn('history', { q: 'The\nscrolls' });
    stop();
    session.filters = { era: 'roman' };
    library.setMeta(session.id, { pinned: 1, title: 'Ignored' });
    const next = library.startNew('history');
    library.remove(next.id);

    library.saveItem({ n: 'FAITH' })?.tags.push('not stored');
    return {
      atFirst,
      heard,
      isReused,
      current: library.getCurrent('history'),
      kept: stored().sessions[0],
      saved: library.listSavedItems(),
    };
  });
  expect(seen).toMatchObject({
    atFirst: ['version', 'sessions', 'folders', 'tombstones', 'currentByMode', 'currentId'],
    heard: [0, 0, 1],
    isReused: true,
    current: seen.kept,
    kept: {
      title: 'The scrolls',
      pinned: true,
      filters: { era: 'roman' },
      turns: [{ id: expect.stringMatching(/^t1_/) }],
    },
    saved: [{ id: 'topic_faith', tags: [] }],
  });
});

test('with full storage the answer stays on the page, and the user is told', async () => {
  const page = await openModule(SCRIPTS);
  await exhaustDevice(page);
  const kept = await using(page, async (library) => {
    library.saveTurn('ai', { q: 'Why?' });
    return [await library.isKept(), library.listAll().length];
  });
  expect(kept).toEqual([false, 1]);
  expect(await page.textContent('.hub-toast')).toMatch(/^Storage is full/);
});

test('what is filed, cleared and deleted on one device is so on the other', async () => {
  const user = await signUp(service);
  const [desk, laptop] = [
    await openModule(SCRIPTS, await signedIn(user)),
    await openModule(SCRIPTS, await signedIn(user)),
  ];
  const onLaptop = async () => {
    await settle(desk);
    await lookAgain(laptop);
    return using(laptop, (library) =>
      library.listItems().map(({ title, tags, folderName }) => [title, tags, folderName]),
    );
  };
  await using(desk, (library) => {
    const { id } = library.saveTurn('dr', { q: 'What is grace?' });
    library.setMeta(id, {
      customTitle: 'Mine',
      tags: 'grace, law',
      folderId: library.createFolder('Romans')?.id,
    });
    library.saveItem({ n: 'FAITH' });
  });
  await expect.poll(onLaptop).toEqual([
    ['Mine', ['grace', 'law'], 'Romans'],
    ['FAITH', [], null],
  ]);

  await using(desk, (library) => {
    library.setMeta(library.getCurrent('dr')?.id ?? '', { customTitle: null, folderId: null, tags: 'Grace' });
    library.remove('topic_faith');
  });
  await expect.poll(onLaptop).toEqual([['What is grace?', ['Grace'], null]]);
});
