/** One week of a preacher, by clicks and keys. Each step finds her desk's storage as the step before has left it. */
import type { Locator, Page } from 'playwright-core';
import { beforeAll, expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../backend/testing';
import { openPage } from '../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../tools/testing/service';
import { stored } from '../../../tools/testing/storage';

/** A step opens up to a dozen pages, each of which may take many seconds on a busy machine. */
const STEP = { timeout: 240_000 };
const viewport = { width: 1440, height: 900 };

/**
 * These sentences are typed in one step and searched for in later ones, on pages, in storage and
 * in print, so they must not occur in the site's own text.
 */
const VERSE_NOTE = 'The measure of the love is the gift.';
const WORD_NOTE = 'Love that chooses.';
const TITLE = 'A teacher by night';
const OPENING = 'He comes with a compliment.';
const ENDING = 'He leaves with a question.';
/** The last two are the word in her tray and her saved place, as they are stored. */
const HER_WORK = [VERSE_NOTE, WORD_NOTE, TITLE, OPENING, ENDING, '"G25"', 'Jerusalem (entry)'];

let miriam: TestUser;
/**
 * The state of her browser, handed from one test to the next. A step starts from the last snapshot
 * and replaces it at its end, so the tests depend on their order and can't be run singly.
 */
let desk: Record<string, string> = {};

beforeAll(async () => {
  miriam = await signUp(service);
});

test('Monday, offline: she reads John 3, and follows a word', STEP, async () => {
  const page = await openOffline();
  await follow(page, card(page, 'Reader'), '/read/');
  await page.getByRole('option', { name: 'John', exact: true }).click();
  await page.getByText('Chapters of John').waitFor();
  await page.getByRole('button', { name: 'Chapter 3', exact: true }).click();
  await page.getByRole('button', { name: 'John 3:16 For God so loved' }).click();
  await study(page).getByText('Add my study note').first().click();
  await study(page).locator('textarea').first().fill(VERSE_NOTE);
  await study(page).getByRole('button', { name: 'Save', exact: true }).click();
  await button(study(page), '＋ Builder').click();
  // The inner await yields the button's locator, as swatch may first have to unfold the list that
  // it is in.
  await (await swatch(page, 'yellow')).click();

  await follow(page, study(page).getByRole('link', { name: 'loved G25' }), '/strongs/');
  await page.locator('.lex-send', { hasText: 'Builder' }).click();
  await page.locator('#lexNoteBtn').click();
  await page.getByLabel('Note text').fill(WORD_NOTE);
  // The note is still unsaved here, and its text must survive until the save that follows.
  await page.mouse.click(5, 500); // A stray click costs nothing.
  await button(page, 'Save note').click();
  await page.locator('#tab-conc').click();
  await enter(page.locator('#search'), 'loved');
  await page.getByText('98 occurrences').waitFor();

  await page.getByRole('tab', { name: 'X-Refs' }).click();
  await enter(rail(page).getByLabel('Verse', { exact: true }), 'John 3:16');
  await page.getByRole('dialog').getByText('But God commendeth his love').waitFor();
  await button(page.getByRole('dialog'), 'To Builder').click();
  // The verse, the word and the cross-reference were each sent by a different control. Waiting for
  // all three also makes sure that the last is stored before the snapshot is taken.
  await expect.poll(() => stored(page, 'builder_tray')).toHaveLength(3);
  desk = await storageOf(page);
});

test('Tuesday, offline: the dictionary, a topic, the event and its place', STEP, async () => {
  const page = await openOffline();
  await follow(page, card(page, 'Word Study'), '/wordstudy/');
  await page.locator('#search').fill('loved');
  await page.getByText('Search: "loved"').last().waitFor();
  await page.getByRole('link', { name: 'Love / Charity' }).click();
  await page.getByText('Agape is not by itself a word for divine love.').waitFor();
  // These are the three things collected on Monday, so finding them shows that the snapshot
  // reached another tool.
  for (const collected of ['John 3:16', 'G25', '1 John 4:9']) await rail(page).getByText(collected).waitFor();
  await page.getByRole('tab', { name: 'Explore' }).click();
  await enter(rail(page).getByLabel('Topic', { exact: true }), 'love');
  await page.getByRole('dialog').getByText('Of man for God').waitFor();
  await page.keyboard.press('Escape');

  await follow(page, page.locator('.hub-brand'), '/');
  await follow(page, card(page, 'Timeline'), '/timeline/');
  await page.locator('.tl-marker[data-id=triumphal_entry]').press('Enter');
  await follow(page, page.locator('#dlAtlas'), '/atlas/');
  await button(page, 'Save this place: Jerusalem').click();
  // The button changes its name once the place is saved, which makes it the signal that the
  // snapshot may be taken.
  await button(page, 'Remove Jerusalem').waitFor();
  desk = await storageOf(page);
});

test(
  'Saturday, offline: a note becomes the sermon, finished beside the reader and printed',
  STEP,
  async () => {
    const page = await openOffline();
    await follow(page, card(page, 'Notebook'), '/notebook/');
    await button(page, 'New note').click();
    // The text goes to whatever has the focus, so this line also requires that a new note opens
    // with the cursor in its title.
    await page.keyboard.insertText(TITLE);
    await page.getByLabel('Note text').fill(OPENING);
    await page.getByLabel('Type', { exact: true }).selectOption('sermon');
    await enter(page.getByLabel('Add scripture'), 'John 3:3');
    await page.getByText('Except a man be born again').waitFor();
    await button(page, 'More actions').click();
    await page.getByRole('menuitem', { name: 'Send to Builder' }).click();

    await openTool(page, 'Builder', '/builder/');
    await expect.poll(() => page.locator('#docTitle').inputValue()).toBe(TITLE);
    await button(page, 'Add all verses to section').click();
    // The tray holds three things, but the word G25 is no verse, which leaves two.
    await page.getByText('Added 2 verses to').waitFor();
    await follow(page, button(page, 'Split view'), '/split/');
    await page.locator('#tool-R').click();
    await page.locator('.tp-row', { hasText: 'Reader' }).click();
    // The reader is where she left it on Monday.
    await page.frameLocator('#frame-R').getByText('There was a man of the Pharisees').first().waitFor();
    const builder = page.frameLocator('#frame-L');
    // The click puts the cursor into the paragraph inside the frame. The page's keyboard then
    // types into that frame, and End makes the new sentence follow the old one.
    await builder.getByText(OPENING).click();
    await page.keyboard.press('End');
    await page.keyboard.insertText(` ${ENDING}`);
    await builder.locator('#btnExport').click();
    // The printed text must hold both sentences of the note and both verses, the one attached to
    // the note and the one from the tray.
    const sheet = await printedBy(builder.getByRole('button', { name: 'Preaching notes' }));
    for (const part of [TITLE, OPENING, ENDING, 'Except a man be born again', 'For God so loved the world']) {
      expect(sheet).toContain(part);
    }

    await follow(page, page.locator('#split-exit'), '/builder/');
    await findInMyLibrary(page);
    desk = await storageOf(page);
  },
);

test('Sunday: she signs in, finds it all at the church, and leaves nothing there', STEP, async () => {
  const home = await openPage('/journey/', withAccount({ viewport, storage: desk }));
  await signIn(home, miriam);
  await findInJourney(home);
  // Taken again after signing in, so that her desk on the second Monday is one that already knows
  // the account.
  desk = await storageOf(home);

  // No storage is given, so whatever this browser shows of her work has come through the account.
  const church = await openPage('/journey/', withAccount({ viewport }));
  await signIn(church, miriam);
  await findInJourney(church);
  await findInMyLibrary(church);
  await saved(church);
  await openTool(church, 'Builder', '/builder/');
  await church.getByText(ENDING).waitFor();
  await church.locator('#docTheme').fill('Born again');
  // Proves that the browser's database does hold her text while she is signed in. Without this,
  // finding nothing there after the sign-out would mean little.
  await expect.poll(() => deviceCopies(church)).toContain('Born again');
  // With nothing left to send, the sign-out has no question to ask, however slow the service is.
  await expect.poll(() => stored(church, 'zan_offline_queue_v1')).toEqual({});
  // The counterpart of the empty results below: the same search must first find everything.
  expect(await herWorkOn(church)).toEqual(HER_WORK);

  await church.locator('#acctBtn').click();
  // The wait for the load is set up before the click, since a quick reload could otherwise be over
  // before anyone listened.
  await Promise.all([church.waitForEvent('load'), button(church, 'Sign Out').click()]);
  // Someone else now uses the same browser, and nothing of hers may turn up for the new account.
  await signIn(church, await signUp(service));
  expect(await herWorkOn(church)).toEqual([]);
  // Each page runs its own scripts, and any of them might bring back something that it had kept.
  for (const path of ['/journey/', '/my-library/', '/notebook/', '/dashboard/']) {
    await visit(church, path);
    expect(await herWorkOn(church), path).toEqual([]);
  }
});

/**
 * How to look for one thing and how to delete it. Here isThere gives the state of the moment and
 * remove may return before the page has changed, so callers go through expectKind, which asks
 * repeatedly.
 */
interface Kind {
  name: string;
  isThere(page: Page): Promise<boolean>;
  remove(page: Page): Promise<void>;
}

/** One thing of each kind that she has made, by the page that shows it. */
const KINDS: Record<string, Kind[]> = {
  '/read/#b=JHN&c=3&v=16': [
    {
      name: 'the highlight',
      // The outer await is for the attribute, the inner one for the locator. A swatch is marked as
      // pressed while its colour is on the verse.
      isThere: async (page) => (await (await swatch(page, 'yellow')).getAttribute('aria-pressed')) === 'true',
      remove: async (page) => (await swatch(page, 'Remove highlight')).click(),
    },
    {
      name: 'the note on the verse',
      isThere: (page) => holds(study(page), VERSE_NOTE),
      async remove(page) {
        await button(study(page), 'Delete').click();
        await study(page).locator('.hub-btn-danger').click();
      },
    },
  ],
  '/strongs/?s=G25': [
    {
      name: 'the note on the word',
      isThere: (page) => holds(page.locator('#lexNoteBlock'), WORD_NOTE),
      async remove(page) {
        await page.locator('#lexNoteBtn').click();
        await button(page.getByRole('dialog'), 'Delete').click();
      },
    },
    {
      name: 'the first verse in the tray',
      isThere: (page) => holds(rail(page), 'For God so loved'),
      // The button helper takes the first match, so this removes the top entry and leaves the
      // others in the tray. The last check of the week relies on 1 John 4:9 still being shown.
      remove: (page) => button(rail(page), 'Remove').click(),
    },
  ],
  '/atlas/#tool=jesus&place=Jerusalem (entry)': [
    {
      name: 'the place',
      isThere: (page) => holds(page.locator('.atlas-bookmark-btn'), '★'),
      remove: (page) => button(page, 'Remove Jerusalem').click(),
    },
  ],
  '/notebook/': [
    {
      name: 'the note',
      isThere: (page) => holds(page.locator('.hub-main'), TITLE),
      async remove(page) {
        await page.locator('.nb-card-title').click({ button: 'right' });
        await confirmed(page.getByRole('menuitem', { name: 'Delete note' }));
      },
    },
  ],
  '/builder/': [
    {
      name: 'the sermon',
      isThere: (page) => holds(page.locator('body'), ENDING),
      async remove(page) {
        await page.locator('#btnLibrary').click();
        await confirmed(page.locator('.bx-lib-row', { hasText: TITLE }).getByTitle('Delete'));
      },
    },
  ],
};

test(
  'Monday again: what she deletes on her laptop goes from the desk too, and stays away',
  STEP,
  async () => {
    // The laptop starts empty and gets everything from the account, while the desk brings its own
    // older copies of what is about to be deleted.
    const laptop = await openPage('/', await signedIn(miriam, { viewport }));
    const home = await openPage('/', await signedIn(miriam, { viewport, storage: desk }));
    for (const [address, kinds] of Object.entries(KINDS)) {
      await visit(laptop, address);
      for (const kind of kinds) {
        // It must be there first, or its absence after the removal would prove nothing.
        await expectKind(laptop, kind).toBe(true);
        await kind.remove(laptop);
        await expectKind(laptop, kind).toBe(false);
      }
      // The deletion has to reach the service before the desk opens the page, or the desk could
      // rightly still show the thing.
      await saved(laptop);

      await visit(home, address);
      for (const kind of kinds) await expectKind(home, kind).toBe(false);
      // Lets the desk finish its own saving before the next round, so that a copy it wrongly sent
      // back would be in the account by the final look.
      await saved(home);
    }

    await visit(laptop, '/journey/');
    await laptop.getByRole('tab', { name: 'Activity' }).click();
    // The activity list has to be drawn before the two absences are tested, because a page that is
    // still empty contains neither text.
    await laptop.getByText('1 John 4:9').first().waitFor();
    for (const gone of [TITLE, VERSE_NOTE])
      expect(await laptop.locator('body').innerText()).not.toContain(gone);
  },
);

const study = (page: Page) => page.locator('#studyPane');
const rail = (page: Page) => page.locator('.hub-rail.right');
/**
 * A name matches as part of a longer one and regardless of case, and the first match wins. Where
 * that is too loose, as with "Save", the tests ask for the exact name themselves.
 */
const button = (within: Page | Locator, name: string) => within.getByRole('button', { name }).first();
const card = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
/**
 * Waits for the element but not for the text, so an answer of false can be early. Poll it where
 * the text may still come.
 */
const holds = async (part: Locator, text: string) => (await part.innerText()).includes(text);
/**
 * The spread makes a plain object of the entries, which can leave the browser and serve as the
 * storage of a new page.
 */
const storageOf = (page: Page) => page.evaluate(() => ({ ...localStorage }) as Record<string, string>);
const saved = (page: Page) => button(page, 'Account. All changes saved').waitFor();

/**
 * Returns the poll itself, so the caller adds the expected value and must await it. The message
 * tells which kind of thing failed.
 */
function expectKind(page: Page, { name, isThere }: Kind) {
  return expect.poll(() => isThere(page), { message: name });
}

/** The launcher. Neither the website nor the account's service answers. */
function openOffline(): Promise<Page> {
  return openPage('/', { viewport, storage: desk, now: new Date().toISOString() });
}

async function follow(page: Page, link: Locator, path: string): Promise<void> {
  // Only the path is compared, because links carry a query or a hash: the link for G25 may lead to
  // /strongs/ with the word behind it.
  await link.click();
  await page.waitForURL(({ pathname }) => pathname === path);
}

async function openTool(page: Page, name: string, path: string): Promise<void> {
  await page.locator('.hub-tools-btn').click();
  await follow(page, page.getByRole('menuitem', { name }), path);
}

async function visit(page: Page, address: string): Promise<void> {
  await page.goto(address);
  // The label is that of a signed-in account, so this helper is of no use on the offline days.
  await saved(page);
}

async function enter(field: Locator, text: string): Promise<void> {
  await field.fill(text);
  await field.press('Enter');
}

async function confirmed(control: Locator): Promise<void> {
  await control.click();
  // The dialog lies outside the control, often a button in one row, so it is looked up from the
  // page.
  await button(control.page().getByRole('alertdialog'), 'Delete').click();
}

async function swatch(page: Page, name: string): Promise<Locator> {
  const more = study(page).locator('details', { hasText: 'More — highlight' }).first();
  // A closed details element has no open attribute and gives null, and an open one gives an empty
  // string. Clicking without this test would close a list that is already open and hide its
  // buttons.
  if ((await more.getAttribute('open')) === null) await more.locator('summary').click();
  return button(more, name);
}

async function signIn(page: Page, { email, password }: TestUser): Promise<void> {
  // Waits until the account code has settled before its form is used. A page without CloudAccount
  // goes on at once.
  await page.evaluate(() => window.CloudAccount?.ready);
  await page.locator('#acctBtn').click();
  await page.locator('#acctEmail').fill(email);
  await enter(page.locator('#acctPassword'), password);
  await saved(page);
}

async function findInMyLibrary(page: Page): Promise<void> {
  await openTool(page, 'My Library', '/my-library/');
  const titles = async () =>
    (await page.locator('.ml-card .hub-title').allTextContents()).map((one) => one.trim());
  // Sorted, so the page may order its cards as it likes, but the count matters: the title is there
  // once for the note and once for the sermon.
  await expect
    .poll(async () => (await titles()).sort())
    .toEqual([TITLE, TITLE, 'G25', 'Jerusalem (entry)', 'John 3:16', 'John 3:16']);
}

async function findInJourney(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Activity' }).click();
  for (const text of [VERSE_NOTE, OPENING, 'Sermon Builder', 'G25', '1 John 4:9']) {
    // The same text may also stand in hidden parts of the page, and waiting for a hidden first
    // match would never end.
    await page.getByText(text).filter({ visible: true }).first().waitFor();
  }
}

/** The text that the print dialog is given. The frame's load reaches the document before the frame's own listener. */
async function printedBy(control: Locator): Promise<string> {
  // The promise is wrapped in an object on purpose. Returned bare, it would be awaited right here,
  // before the click that leads to its answer.
  const job = await control.evaluateHandle(() => ({
    text: new Promise<string>((resolve) => {
      const standIn = ({ target }: Event) => {
        // Images and scripts fire load as well, but they have no contentWindow and are passed
        // over.
        const view = (target as HTMLIFrameElement).contentWindow;
        if (view) view.print = () => resolve(view.document.body.textContent);
      };
      // A load event doesn't bubble, so the document hears of a frame's load only in the capture
      // phase.
      document.addEventListener('load', standIn, true);
    }),
  }));
  await control.click();
  // Now the inner promise is awaited, and it resolves when the frame calls the replaced print.
  return job.evaluate(({ text }) => text);
}

/** What the account keeps in the browser's database. */
function deviceCopies(page: Page): Promise<string> {
  return page.evaluate(async () => {
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => request.addEventListener('success', () => resolve(request.result)));
    // Opened without a version, the database keeps the one it has. The saves store must already
    // exist, as starting a transaction on an absent store throws.
    const vault = await answer(indexedDB.open('qv-vault-v1'));
    return JSON.stringify(await answer(vault.transaction('saves').objectStore('saves').getAll()));
  });
}

/** In what the page shows, and in all that any page could find. */
async function herWorkOn(page: Page): Promise<string[]> {
  // Takes the values of both storages and not their keys, since her texts are looked for in what
  // was stored.
  const values = await page.evaluate(() => [localStorage, sessionStorage].flatMap(Object.values));
  const all = [await page.locator('body').innerText(), ...values, await deviceCopies(page)].join();
  // The result keeps the order of HER_WORK, which is why it can be compared with the full list as
  // it stands.
  return HER_WORK.filter((text) => all.includes(text));
}
