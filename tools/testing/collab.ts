import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { press } from './page';

/** Starts a session, and brings the others in by its code. */
export async function studyTogether(host: Page, ...others: Page[]): Promise<void> {
  const code = await host.evaluate(async () => (await window.QvCollab?.startSession())?.session.invite_code);
  for (const page of others) await page.evaluate((typed) => window.QvCollab?.joinSession(typed ?? ''), code);
}

/** Brings one document into the session when the page asks for that, and lets all write in it. */
export async function shareToWrite(page: Page, title: string): Promise<void> {
  await page.clock.runFor(2000);
  const dialog = page.getByRole('dialog', { name: 'Bring Your Study' });
  await dialog.getByLabel(`How “${title}”`).selectOption('Collaborate');
  await press(dialog, 'Share 1 item');
  // What is typed before it has closed goes nowhere.
  await dialog.waitFor({ state: 'detached' });
}

/** Keeps what a session leaves. The wrap-up tells of it for a moment, and closes; its text can be read all the same. */
export async function saveFound(page: Page, told: string): Promise<void> {
  const dialog = await page.getByRole('dialog', { name: 'Session Complete' }).elementHandle();
  await press(page, 'Save selected items');
  await expect.poll(() => dialog?.textContent()).toContain(told);
}
