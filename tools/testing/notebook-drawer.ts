import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import type { NotebookDb } from '../../app/site/notebook/core/types';
import { button, openModule, type PageOptions } from './page';

export const KEY = 'bible_study_notebook_v1';
export const SCRIPTS = [
  'shared/safe-storage',
  'shared/notebook-folders',
  'shared/notebook-drawer',
  'shared/hub-chrome',
];
export const STYLES =
  '<link rel="stylesheet" href="/shared/tokens.css"><link rel="stylesheet" href="/shared/hub-chrome.css">';

/** A page with nothing but the drawer, which is open. */
export async function openDrawer(
  db?: object,
  { scripts = SCRIPTS, ...options }: PageOptions & { scripts?: string[] } = {},
): Promise<Page> {
  const storage = { ...(db && { [KEY]: JSON.stringify(db) }), ...options.storage };
  const page = await openModule(scripts, { ...options, body: STYLES, storage });
  await press(page, 'Open notebook');
  return page;
}

export const press = (page: Page, name: string) => button(page, name).last().click();

/** Chooses from the menu of the note in the editor, or of the first note in the list. */
export async function choose(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: 'Note actions' }).first().click();
  await page.getByRole('menuitem', { name }).click();
}

export const stored = (page: Page): Promise<NotebookDb> =>
  page.evaluate((key) => JSON.parse(localStorage.getItem(key) ?? 'null'), KEY);

export const expectToast = (page: Page, message: string | RegExp) =>
  expect.poll(() => page.locator('.hub-toast').textContent()).toMatch(message);

/**
 * The titles of the cards. They are read without the layout, which a card that has just been drawn doesn't have yet.
 */
export const titles = async (page: Page) =>
  (await page.locator('.bn-card-title').allTextContents()).map((title) => title.trim());
