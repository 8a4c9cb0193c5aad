import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { TestUser } from '../../../backend/testing';
import { openModule, openPage, press } from '../../../tools/testing/page';
import { settle, signedIn, signUpAs } from '../../../tools/testing/service';
import { exhaustStorage } from '../../../tools/testing/storage';

const PAGE = `<link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar"></header>`;
const SCRIPTS = [
  'shared/safe-storage',
  'shared/account',
  'shared/collab',
  'shared/collab-modals',
  'shared/collab-panel',
  'shared/collab-wrapup',
  'shared/collab-bringyourstudy',
  'shared/hub-chrome',
];

/** A page with nothing but the session on it. */
async function openAs(user: TestUser, storage: Record<string, object> = {}): Promise<Page> {
  const entries = Object.entries(storage).map(([key, value]) => [key, JSON.stringify(value)]);
  const options = await signedIn(user, { storage: Object.fromEntries(entries) });
  const page = await openModule(SCRIPTS, { body: PAGE, ...options });
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/** Two people in a session that the first has started. */
async function openTwo(ann: Page, ben: Page): Promise<void> {
  const code = await ann.evaluate(async () => {
    const started = await window.QvCollab?.startSession({ title: 'Romans 8 Deep Study' });
    return started?.session.invite_code ?? '';
  });
  await ben.evaluate((code) => window.QvCollab?.joinSession(code), code);
}

const notice = (page: Page) => page.locator('.hub-toast').textContent();
const panelOf = (page: Page) => page.getByRole('dialog', { name: 'Collaborative Study Panel' });
const feedOf = (page: Page) => () => page.locator('.qv-collab-feed .hub-typed').allTextContents();
const showTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
const openPanel = (page: Page) => press(page, 'Open collab panel');

function paste(page: Page, label: string, text: string): Promise<void> {
  return page.getByLabel(label).evaluate((field, text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text', text);
    field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, text);
}

test('Ann starts a session from the reader, and Ben joins it from the concordance by pasting the code', async () => {
  const ann = await openPage('/read/#b=ROM&c=8', await signedIn(await signUpAs('Ann Lee')));
  const menu = async (page: Page, row: string) => {
    await page.locator('.hub-tools-btn').click();
    await page.getByRole('menuitem', { name: row }).click();
  };
  await menu(ann, 'Start Collaboration');
  const dialog = ann.getByRole('dialog');
  await dialog.getByLabel('Session Title').press('Enter');
  await dialog.getByText('Please enter a session title.').waitFor();
  await ann.keyboard.type('  Romans 8 Deep Study ');
  await dialog.getByLabel('Max Participants').press('Enter');
  await dialog.getByText('Session Started!').waitFor();
  const first = await ann.locator('.qv-collab-code').innerText();
  await press(ann, 'Regenerate code');
  await expect.poll(() => ann.locator('.qv-collab-code').innerText()).not.toBe(first);
  const code = await ann.locator('.qv-collab-code').innerText();
  expect(code).toMatch(/^\d{3}–\d{3}$/);
  await press(ann, 'Begin Studying');

  const ben = await openPage('/strongs/', await signedIn(await signUpAs('Ben')));
  await menu(ben, 'Join Session…');
  await ben.keyboard.type(first.replace('–', ''));
  await ben.clock.runFor(100);
  await ben.getByText('No session has this code. Check the six digits.').waitFor();
  const digits = () => ben.locator('.qv-collab-digit').evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value).join(''));
  expect(await digits()).toBe(first.replace('–', ''));
  expect(await ben.evaluate(() => document.activeElement?.ariaLabel)).toBe('Digit 1 of 6');

  await paste(ben, 'Digit 5 of 6', code.replace('–', '-'));
  await ben.clock.runFor(120);
  await expect.poll(() => notice(ben)).toBe('✓ Joined “Romans 8 Deep Study”');
  for (const page of [ann, ben]) {
    await expect.poll(async () => (await page.locator('.qv-collab-avatar').allTextContents()).sort()).toEqual(['AL', 'B']);
  }
});

test('a code is typed digit by digit, and mended', async () => {
  const page = await openAs(await signUpAs('Ann'));
  await page.evaluate(() => window.QvCollabModals?.showJoin());
  const join = page.getByRole('button', { name: 'Join →' });
  await join.waitFor();
  const digits = () => page.locator('.qv-collab-digit').evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value || '_').join(''));
  await page.keyboard.type('1a23');
  await page.keyboard.press('Backspace');
  expect(await digits()).toBe('12____');
  await paste(page, 'Digit 5 of 6', '9 8-7');
  expect(await digits()).toBe('12____');
  await paste(page, 'Digit 5 of 6', '98 76');
  expect([await digits(), await join.isEnabled()]).toEqual(['9876__', false]);
  await page.keyboard.type('5');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.type('4');
  expect([await digits(), await join.isEnabled()]).toEqual(['98764_', false]);
});
