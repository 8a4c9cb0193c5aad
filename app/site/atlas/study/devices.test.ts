/*
 * Tests the study tools across devices and across a slow service, in real pages with a signed-in
 * user. The first test lets two devices start with different notes and measurements, brings them
 * together, then deletes on each what came from the other. The second holds back the service's
 * replies to see that a link to a note survives in the address until the note has arrived.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openPage } from '../../../../tools/testing/page';
import { lateSaves, lookAgain, service, signedIn } from '../../../../tools/testing/service';
import { stored } from '../../../../tools/testing/storage';
import { noteId } from '../core/study/stores';

const texts = (page: Page, selector: string) => page.locator(selector).allTextContents();

test('places, notes and measurements reach the other device, and the last one removed stays removed', async () => {
  const user = await signUp(service);
  async function openDevice(place: string): Promise<Page> {
    const storage = {
      qv_atlas_notes_v1: JSON.stringify([{ loc: place, text: `On ${place}`, ts: 1 }]),
      qv_atlas_measurements_v1: JSON.stringify([{ id: `m_${place}`, ts: 1, points: [], notes: place }]),
    };
    const page = await openPage('/atlas/', await signedIn(user, { storage }));
    await page.evaluate(() => [window.AtlasBookmarks?.open(), window.AtlasNotes?.open()]);
    return page;
  }
  const [home, office] = [await openDevice('Haran'), await openDevice('Susa')];
  async function meet(): Promise<void> {
    // Home looks twice, because what the office sends on its turn can only reach home on a later
    // look.
    for (const device of [home, office, home]) await lookAgain(device);
  }

  await home.evaluate(() => window.AtlasBookmarks?.toggle('Tyre'));
  await meet();
  expect(await texts(office, '.atlas-bm-name')).toEqual(['Tyre']);
  for (const device of [home, office]) {
    // Sorted, since the test is about which notes arrive and not about their order.
    expect((await texts(device, '.atlas-note-text')).sort()).toEqual(['On Haran', 'On Susa']);
    expect(await stored(device, 'qv_atlas_measurements_v1')).toHaveLength(2);
  }

  await office.locator('.atlas-bm-del').click();
  await home.locator('.atlas-note-item', { hasText: 'Susa' }).getByLabel('Delete note').click();
  await meet();
  for (const device of [home, office]) {
    // One selector covers badges and notes, so this single text also proves that Tyre's badge has
    // gone from the map.
    expect(await texts(device, '.atlas-bm-badge, .atlas-note-text')).toEqual(['On Haran']);
  }
});

test('a linked note stays in the address while it is on its way, for whoever loads the page again', async () => {
  const user = await signUp(service);
  const note = { loc: 'Haran', text: 'Abram stayed here', ts: 1 };
  const row = { user_id: user.id, tool: 'qv_atlas_notes_v1', data: [note] };
  // Written straight to the service and not to the page's storage, so the page can learn of the
  // note only through the delayed replies.
  expect((await user.client.from('user_saves').insert(row)).error).toBeNull();
  const { replies, letThrough } = lateSaves();
  const link = `#tool=paul&note=${noteId(note)}`;
  const page = await openPage(`/atlas/${link}`, await signedIn(user, { replies }));
  const fragment = () => page.evaluate(() => location.hash);
  await page.locator('.tool-btn.active').waitFor();
  expect(await fragment()).toBe(link);
  letThrough();
  await page.locator('.atlas-note-item[aria-current]').waitFor();
  // Polled, as the address may change a moment after the note is marked.
  await expect.poll(fragment).toBe('#tool=paul');
});
