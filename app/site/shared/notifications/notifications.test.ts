/*
 * Tries the notifications client in a page under three conditions: signed in without a usable
 * answer from the website, signed in with one, and not signed in with a storage that takes
 * nothing. Each story runs inside the page and returns plain values, which are compared outside.
 * The expected numbers depend on the order of the calls, as each call works on what the one before
 * has left.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

/**
 * The least that the client needs to count as signed in: without a token no request is sent at
 * all.
 */
const SIGNED_IN = `<script>window.CloudAccount = { isSignedIn: () => true, getAccessToken: () => 'token' }</script>`;

test('where the website refuses, the newest hundred are kept on this device', async () => {
  // Dated "1900" to "1999" as text, so `n99` is the newest. None has a `read_at`, so all are
  // unread.
  const old = Array.from({ length: 100 }, (_, n) => ({
    id: `n${n}`,
    title: `No. ${n}`,
    created_at: `${1900 + n}`,
  }));
  // The leading null stands for a damaged entry, which reading has to skip.
  const page = await openModule('shared/notifications', {
    body: SIGNED_IN,
    storage: { qv_notifications_v1: JSON.stringify([null, ...old]) },
  });
  const story = await page.evaluate(async () => {
    const client = window.QvNotifications;
    if (!client) return undefined;
    let changes = 0;
    client.onChange(() => changes++);
    // The first lacks a title and is refused. The second is number 101, so `n0`, the oldest, falls
    // out of the queue.
    const added = [await client.enqueue({ body: 'No title' }), await client.enqueue({ title: 'New' })];
    // `n0` is gone by now, and `n99` can be marked only once, hence false, true, false.
    const marked = [await client.markRead('n0'), await client.markRead('n99'), await client.markRead('n99')];
    const titles = async (all: boolean) => (await client.list({ limit: 2, all })).map(({ title }) => title);
    // Left are `n1` to `n99` and "New", with `n99` read. The unread list therefore goes from "New"
    // to "No. 98", the full one from "New" to "No. 99", and 99 are unread.
    const listed = [await titles(false), await titles(true), await client.unreadCount()];
    const markedAll = [await client.markAllRead(), await client.markAllRead(), client.peekUnread()];
    return { added, marked, listed, markedAll, changes };
  });
  // The three changes are the added entry, `n99` marked, and all marked. Calls that changed
  // nothing told nobody.
  expect(story).toEqual({
    added: [false, true],
    marked: [false, true, false],
    listed: [['New', 'No. 98'], ['New', 'No. 99'], 99],
    markedAll: [true, false, 0],
    changes: 3,
  });
});

test('a website that answers is asked in the user’s name, and nothing is kept here', async () => {
  const requests: unknown[] = [];
  // One reply serves all three actions. It has no `unread` number, so the client counts for
  // itself: `a` is unread and `b` is read, which makes 1.
  const website = (route: Route) => {
    const request = route.request();
    requests.push([new URL(request.url()).search, request.headers().authorization, request.postDataJSON()]);
    return route.fulfill({ json: { ok: true, notifications: [{ id: 'a' }, { id: 'b', read_at: '2026' }] } });
  };
  const page = await openModule('shared/notifications', {
    body: SIGNED_IN,
    replies: { '**/api/qv-notifications*': website },
  });
  const story = await page.evaluate(async () => {
    const client = window.QvNotifications;
    let changes = 0;
    client?.onChange(() => changes++);
    await client?.list({ all: true });
    const answers = [
      client?.peekUnread(),
      await client?.markRead('a'),
      await client?.enqueue({ title: 'Hi' }),
    ];
    return { answers, changes, stored: localStorage.length };
  });
  // The one change comes from `enqueue`; a single mark that the website confirms tells no
  // listener.
  expect(story).toEqual({ answers: [1, true, true], changes: 1, stored: 0 });
  expect(requests).toEqual([
    ['?action=list&limit=30&all=1', 'Bearer token', null],
    ['?action=mark-read', 'Bearer token', { action: 'mark-read', id: 'a' }],
    [
      '?action=enqueue',
      'Bearer token',
      { action: 'enqueue', kind: 'info', title: 'Hi', body: '', url: null },
    ],
  ]);
});

test('a notification that a full storage did not take is not called added', async () => {
  const page = await openModule('shared/notifications', { storage: { qv_notifications_v1: '{broken' } });
  const answers = await page.evaluate(async () => {
    // From here on every write fails, while reading goes on as before.
    Storage.prototype.setItem = () => {
      throw new DOMException('Full', 'QuotaExceededError');
    };
    return [await window.QvNotifications?.enqueue({ title: 'Hi' }), await window.QvNotifications?.list()];
  });
  expect(answers).toEqual([false, []]);
});
