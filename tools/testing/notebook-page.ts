/*
 * Opens the notebook page with given notes and works it as a user would, through its buttons and
 * menus. Some helpers read what the page shows, others what it has put in `localStorage`, so a
 * test can compare the two.
 */
import type { Page } from 'playwright-core';
import type { NotebookNote } from '../../app/site/notebook/core/types';
import { KEY, stored } from './notebook-drawer';
import { openPage, type PageOptions } from './page';

export { expectToast, KEY, press, stored } from './notebook-drawer';

/** Options of a page on a device that has these notes. */
export function withNotes(notes: NotebookNote[], options: PageOptions = {}): PageOptions {
  // `options.storage` is spread last, so an entry of its own under `KEY` replaces `notes`.
  return { ...options, storage: { [KEY]: JSON.stringify({ notes }), ...options.storage } };
}

export function openNotebookPage(notes: NotebookNote[] = [], options: PageOptions = {}): Promise<Page> {
  return openPage('/notebook/', withNotes(notes, options));
}

/** Presses the first control of an action's name. */
export const act = (page: Page, action: string) => page.locator(`[data-nb="${action}"]`).first().click();

export async function fromMoreMenu(page: Page, action: string): Promise<void> {
  // The menu has to be opened first, so that the action's control can be clicked.
  await act(page, 'moremenu');
  await act(page, action);
}

export const card = (page: Page, id: string) => page.locator(`.nb-card[data-id="${id}"]`);

export async function fromCardMenu(page: Page, id: string, name: string): Promise<void> {
  await card(page, id).click({ button: 'right' });
  await page.getByRole('menuitem', { name }).click();
}

export const folderRow = (page: Page, view: string) => page.locator(`[data-view="${view}"]`);
export const listed = (page: Page) => page.locator('.nb-card-title').allTextContents();
export const shownTitle = (page: Page) => page.locator('#nb-title').inputValue();
export const storedNote = async (page: Page, id: string) =>
  (await stored(page)).notes.find((note) => note.id === id);
/**
 * Gives the raw string, or null where the key is absent.
 */
export const storedText = (page: Page, key: string) =>
  page.evaluate((name) => localStorage.getItem(name), key);

/** A second window of the same user. */
export async function another(page: Page, address = '/notebook/'): Promise<Page> {
  // Pages of one context share `localStorage`, so the second window sees the first one's notes.
  const second = await page.context().newPage();
  await second.goto(address);
  return second;
}
