/*
 * Tests the library reader at two levels: helpers for citations, place labels and word search are
 * called directly, the rest is driven through a browser page. Two of the browser tests use the
 * academy page with a newly signed-up user, the other two load one module and plant their own
 * library or book. The steps within a browser test build on each other, since a place, note or
 * borrow saved in one opening is what a later one expects to find.
 */
import type { View } from 'foliate-js/view.js';
import type { Locator, Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { expectText, openModule, openPage } from '../../../../tools/testing/page';
import { service, signedIn } from '../../../../tools/testing/service';
import { zipOf } from '../../lib/export/zip';
import { findWords } from '../core/marks';
import { shortened } from '../core/shortened';
import { citationsOf } from './citations';
import { locatorLabel, minutesAndSeconds, resumeLabel } from './wording';

test('an item is cited in four styles, with what it has', () => {
  // Every case gets the id 42, so that an item without a url still has something to be linked by,
  // as the second case shows.
  const cite = (item: object) =>
    Object.fromEntries(citationsOf({ item: { id: '42', ...item }, asset: { id: 'a' } }, 'http://here'));
  expect(cite({ author: 'Doe', title: 'Grace', publisher: 'Press', published_year: 1999, url: 'A' })).toEqual(
    {
      APA: 'Doe. (1999). Grace. Press. A',
      MLA: 'Doe. "Grace." Press. 1999.',
      Chicago: 'Doe. Grace. Press. 1999.',
      SBL: 'Doe. Grace. Press. 1999.',
    },
  );
  // A year of 0 counts as no year and gives n.d. Without a url, APA links to the item under the
  // given origin, and where both numbers exist the isbn is cited and not the doi.
  expect(cite({ title: 'Grace', published_year: 0, isbn: '978', doi: '10.1' })).toEqual({
    APA: '(n.d.). Grace. http://here/kelderwick/library/?item=42 978',
    MLA: '"Grace." n.d. 978',
    Chicago: 'Grace. n.d. 978',
    SBL: 'Grace. n.d. 978',
  });
});

test('places are told in the words of their format', () => {
  // One place, read by format: a PDF takes 83 as the page and rounds 35.4 to 35, audio takes it as
  // seconds, 60 + 23, hence 1:23. The other two tell only the percentage.
  const place = { locator: '83', percent: 35.4 };
  expect(['pdf', 'docx', 'epub', 'audio'].map((format) => resumeLabel(format, place))).toEqual([
    'You were on page 83 (35%).',
    'Resume at 35%.',
    'Resume where you left off (35%).',
    'Resume playback at 1:23.',
  ]);
  // As seconds, 65 is 60 + 5, and the 5 is padded to two digits. An image has no unit, so its
  // locator stands bare.
  expect(['pdf', 'docx', 'video', 'image'].map((format) => locatorLabel(format, '65'))).toEqual([
    'Page 65',
    'Para 65',
    '1:05',
    '65',
  ]);
  // 4505 seconds are 75 × 60 + 5, as minutes run on past the hour, and text that is no number
  // counts as 0. With 61 characters the text is one over its limit of 60, so 57 are kept and three
  // dots fill it up.
  expect([minutesAndSeconds(4505), minutesAndSeconds('x'), shortened('x'.repeat(61), 60)]).toEqual([
    '75:05',
    '0:00',
    `${'x'.repeat(57)}...`,
  ]);
});

// Spans count from 0 and end behind the last character: "by grace" fills 2 to 9, so its end is 10.
// White space is matched loosely, so the 13 characters with a line break and a double blank find
// the 12 from 5 to 16. Capitals matter, and a lone blank finds the first one in the text.
test.each([
  ['by grace', { start: 2, end: 10 }],
  ['grace\nare  ye', { start: 5, end: 17 }],
  ['Grace', undefined],
  [' ', { start: 1, end: 2 }],
])('"%s" is found at %o', (words, span) => expect(findWords('F by grace are ye saved', words)).toEqual(span));

/**
 * Waits for the content box only, not for the asset in it. A test that needs the asset has to wait
 * for it by itself.
 */
const read = async (page: Page, title: string) => {
  await page.locator('.hub-card', { hasText: title }).getByText('Read', { exact: true }).click();
  await page.locator('#jxlrContent').waitFor();
};
/** Waits for the last page, and says what stands there if it doesn't come. */
const expectDocument = (page: Page) =>
  expect
    .poll(
      () =>
        page
          .locator('#jxlrContent')
          .evaluate((box) => box.querySelector('[data-page="20"]')?.className ?? box.textContent),
      { timeout: 60_000 },
    )
    .toBe('dv-text-layer');
const close = (page: Page) => page.click('#jxlrClose');

/** Drags from the beginning of one piece of text to the end of another. */
async function select(page: Page, from: Locator, to: Locator): Promise<void> {
  // A piece that isn't visible has no box. Failing here tells more than a drag that selects
  // nothing.
  const [start, end] = [await from.boundingBox(), await to.boundingBox()];
  if (!start || !end) throw new Error('There is nothing to select.');
  // One pixel inside the outer edges and at half height, so that the drag takes in the first and
  // the last character of the pieces.
  await page.mouse.move(start.x + 1, start.y + start.height / 2);
  await page.mouse.down();
  await page.mouse.move(end.x + end.width - 1, end.y + end.height / 2, { steps: 4 });
  // Letting go is what the reader listens for: if words are selected by then, the note editor
  // opens with them.
  await page.mouse.up();
}

test('a reader finds their place and their notes again, and a note that goes leaves the text as it was', async () => {
  // A new user has neither progress nor notes, so the places and counts below come from this test
  // alone.
  const page = await openPage('/gallery/academy/', await signedIn(await signUp(service)));
  page.setDefaultTimeout(60_000);
  await page.locator('.hub-card').first().waitFor();
  await read(page, 'Romans');
  await expectDocument(page);
  await page.evaluate(() => document.querySelector('[data-page-num="7"]')?.scrollIntoView());
  // With 20 pages, page 7 stands at 7 / 20 = 35%.
  await expectText(page, '#jxlrPct').toBe('35%');
  // Closing saves the waiting place at once, so the test needn't sit out the pause of 1500 ms.
  await close(page);

  // Twice: looking in and closing again moves nothing.
  for (const _ of [1, 2]) {
    await read(page, 'Romans');
    await expectText(page, '#jxlrResume').toContain('You were on page 7 (35%).');
    await close(page);
  }
  await read(page, 'Romans');
  await page.click('#jxlrResumeGo');
  await expectText(page, '#jxlrPct').toBe('35%');
  // Both presses are sent within one call in the page, with no pause for the first turn to settle,
  // and still have to count as two. They must bubble, because the reader listens on the dialog
  // around the content.
  const pressTwice = (key: string) =>
    page.locator('#jxlrContent').evaluate((content, key) => {
      for (const _ of [1, 2]) content.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
    }, key);
  await pressTwice('ArrowLeft');
  // Two pages back from 7 is page 5, and 5 / 20 = 25%.
  await expectText(page, '#jxlrPct').toBe('25%');
  await pressTwice('ArrowRight');
  await expectText(page, '#jxlrPct').toBe('35%');

  const pieces = page.locator('[data-page="7"] span');
  const text = await page.locator('[data-page="7"]').textContent();
  // Counted from 0, the drag covers the pieces 4, 5 and 6. Each gets its own mark, so a single
  // note shows as three marks.
  await select(page, pieces.nth(4), pieces.nth(6));
  await page.fill('#jxlrNoteText', 'Three lines');
  await page.click('#jxlrNoteSave');
  const marks = page.locator('mark.jxlr-note');
  await expect.poll(() => marks.count()).toBe(3);
  await page.reload();
  await page.locator('.hub-card').first().waitFor();
  await read(page, 'Romans');
  await expect.poll(() => marks.count()).toBe(3);
  // The key raises the zoom from 1 to 1.1. The note must still open, and its marks must still be
  // there, at the new size.
  await page.keyboard.press('+');
  await page.click('.jxlr-note-open');
  await marks.first().locator('span').waitFor();
  await page.click('[data-resolve]');
  await expect.poll(() => page.locator('mark.resolved').count()).toBe(3);
  await page.click('[data-delete]');
  await expect.poll(() => marks.count()).toBe(0);
  // Marks are put into the page's own text, so deleting the note has to leave the same characters
  // in the same order.
  expect(await page.locator('[data-page="7"]').textContent()).toBe(text);
  await close(page);

  await read(page, 'Ruth');
  const verses = page.locator('#dvDocxContainer p');
  const ruth = await page.locator('#dvDocxContainer').innerHTML();
  // This selection runs over two paragraphs, so the note can't be marked within a single one.
  await select(page, verses.nth(2), verses.nth(3));
  await page.fill('#jxlrNoteText', 'A famine');
  await page.click('#jxlrNoteSave');
  await marks.first().waitFor();
  await close(page);
  await read(page, 'Ruth');
  await marks.first().waitFor();
  await page.click('[data-delete]');
  // Here the markup is compared, not just the text, so an element left behind by a mark would fail
  // the test.
  await expect.poll(() => page.locator('#dvDocxContainer').innerHTML()).toBe(ruth);
  await close(page);

  await read(page, 'Gospel of John');
  await page.click('#jxlrEpubToc');
  await page.getByRole('button', { name: 'Chapter 11' }).click();
  // Parsing drops the percent sign. Text without a number gives NaN, which isn't above 40, so the
  // poll goes on until the chapter is in view.
  await expect.poll(async () => Number.parseInt(await page.innerText('#jxlrPct'), 10)).toBeGreaterThan(40);
  // Nothing is selected this time, so the note belongs to the place in view, which in an EPUB is a
  // CFI.
  await page.click('#jxlrAddNote');
  await page.fill('#jxlrNoteText', 'Lazarus');
  await page.click('#jxlrNoteSave');
  await page.getByText('Note · Loc epubcfi').waitFor();
  // Once the note is saved no draft lies over the reader, so Escape closes the reader itself.
  await page.keyboard.press('Escape');
  // Twice: a look at the notes lays the pages out anew, and moves nothing.
  for (const _ of [1, 2]) {
    await read(page, 'Gospel of John');
    await expectText(page, '#jxlrResume').toMatch(/Resume where you left off \([45]\d%\)/);
    const inView = () => page.evaluate(() => document.querySelector<View>('foliate-view')?.lastLocation?.cfi);
    const before = await inView();
    await page.click('#jxlrNotesToggle');
    // The changed CFI shows that the pages have been laid out anew. Closing earlier could miss the
    // very report that must not be saved as a move.
    await expect.poll(inView).not.toBe(before);
    await close(page);
  }
  await read(page, 'Gospel of John');
  await page.click('#jxlrResumeGo');
  await expect.poll(async () => Number.parseInt(await page.innerText('#jxlrPct'), 10)).toBeGreaterThan(40);
});

test('a borrowed title is given back once, and a late answer of a closed reader touches nothing', async () => {
  const page = await openPage('/gallery/academy/', await signedIn(await signUp(service)));
  page.setDefaultTimeout(60_000);
  await page.locator('.hub-card').first().waitFor();
  await read(page, 'only copy');
  // The title has limited seats and no active borrow yet, so the reader stops at this message
  // instead of showing the asset.
  await page.getByText('Borrow this title to read it').waitFor();
  await page.click('#jxlrBorrowRequiredClose');
  await page.getByRole('button', { name: 'Borrow' }).click();
  await page.getByRole('button', { name: 'Return' }).waitFor();
  await read(page, 'only copy');
  await page.getByText('Borrowed · due').waitFor();

  const answers: (() => Promise<void>)[] = [];
  // Holds the request back: the handler only stores how to let it go on, and the test decides when
  // that happens.
  await page.route('**/rpc/jx_library_return', (route) => void answers.push(() => route.continue()));
  // Two clicks may send only one request. The count is checked again at the end, in case a second
  // one comes late.
  await page.locator('#jxlrReturnBorrow').dblclick();
  await expect.poll(() => answers.length).toBe(1);
  await close(page);
  await read(page, 'Ruth');
  // By now the first reader is closed and another item is open. Only here does the held request
  // reach the service.
  await answers[0]?.();
  // The page hears of it all the same.
  await page
    .locator('.hub-card', { hasText: 'only copy' })
    .getByText('Borrow', { exact: true })
    .waitFor({ state: 'attached' });
  // The reader on view belongs to an item that wasn't borrowed, so the late answer must not bring
  // a return button into it.
  expect(await page.locator('#jxlrReturnBorrow').count()).toBe(0);
  expect(answers).toHaveLength(1);
});

test('neither a press beside a note that can’t be saved nor a narrow window takes anything from the reader', async () => {
  const page = await openModule('shared/jx-library-reader');
  await page.evaluate(() => {
    const nothing = async () => ({ data: null, error: null });
    const refusal = { data: null, error: { message: 'planted' } };
    // The saving stays pending until the window gets a "refuse" event, which lets the test act
    // while it is under way.
    const create = () =>
      new Promise((resolve) => window.addEventListener('refuse', () => resolve(refusal), { once: true }));
    const library = { progress: { get: nothing }, notes: { list: nothing, create }, getSignedUrl: nothing };
    Object.assign(window, { JX: { getSession: () => ({ user: {} }) }, JXLibrary: library });
    // The item names no digital seats, so the reader opens without asking for a borrow.
    window.JXLibraryReader?.open({ item: { id: 'i' }, asset: { id: 'a', format: 'image' } });
  });
  await page.click('#jxlrAddNote');
  await page.fill('#jxlrNoteText', 'A thought');
  await page.click('#jxlrNoteSave');
  // What one types now wouldn't be saved.
  await page.locator('#jxlrNoteText').press('!');
  // A press beside the editor would end an idle draft. This one falls into the saving and has to
  // leave the draft alone.
  await page.click('.jxlr-title');
  await page.evaluate(() => window.dispatchEvent(new Event('refuse')));
  await expectText(page, '#jxlrNoteMsg').toBe('Could not save: planted');
  // The words come back without the exclamation mark that was typed during the saving.
  expect(await page.inputValue('#jxlrNoteText')).toBe('A thought');

  // In a narrow window the notes would lie over the book.
  const notes = page.locator('#jxlrSidebar');
  // The notes stand beside the asset only above 900px: 420 hides them, and 1280 brings back the
  // state they had in the wide window.
  await page.setViewportSize({ width: 420, height: 800 });
  await notes.waitFor({ state: 'hidden' });
  await page.setViewportSize({ width: 1280, height: 800 });
  await notes.waitFor();
});

test('a book runs no script and loads nothing from elsewhere', async () => {
  const xhtml = (body: string) =>
    `<html xmlns="http://www.w3.org/1999/xhtml"><head><title>x</title></head><body>${body}</body></html>`;
  // Each planted script and the failing image would rename the outermost page, so its title tells
  // at the end whether one of them ran.
  const hit = "top.document.title='hit'";
  // The book has two parts in reading order, a drawing as its cover and a chapter, because scripts
  // and outside images have to be held back in both kinds of document.
  const book = zipOf([
    ['mimetype', 'application/epub+zip'],
    [
      'META-INF/container.xml',
      '<container version="1.0" xmlns="urn:oasis:names:tc:opendocument:xmlns:container"><rootfiles><rootfile full-path="b.opf" media-type="application/oebps-package+xml"/></rootfiles></container>',
    ],
    [
      'b.opf',
      '<package version="3.0" unique-identifier="i" xmlns="http://www.idpf.org/2007/opf"><metadata xmlns:dc="http://purl.org/dc/elements/1.1/"><dc:identifier id="i">b</dc:identifier><dc:title>B</dc:title><dc:language>en</dc:language></metadata><manifest><item id="s" href="s.svg" media-type="image/svg+xml"/><item id="c" href="c.xhtml" media-type="application/xhtml+xml"/></manifest><spine><itemref idref="s"/><itemref idref="c"/></spine></package>',
    ],
    [
      's.svg',
      `<svg xmlns="http://www.w3.org/2000/svg"><text y="40">The cover</text><image href="http://127.0.0.1:9/spy.svg"/><script>${hit}</script></svg>`,
    ],
    [
      'c.xhtml',
      xhtml(
        `<p>Grace</p><script>${hit}</script><img src="x" onerror="${hit}"/><img src="http://127.0.0.1:9/spy.png"/><p style="background: url(http://127.0.0.1:9/spy.gif)">and peace</p><svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink"><a xlink:href="http://127.0.0.1:9/spy"><text y="40">A map</text></a></svg>`,
      ),
    ],
  ]);
  const reply = (route: Route) => route.fulfill({ body: Buffer.from(book) });
  const page = await openModule('shared/epub-reader', { replies: { '**/book': reply } });
  const asked: string[] = [];
  // The browser reports also what it has kept from leaving.
  page.on('requestfailed', (request) => asked.push(`${request.url()} ${request.failure()?.errorText}`));
  page.on('requestfinished', (request) => asked.push(request.url()));
  const places = await page.evaluate(async () => {
    const view = await window.EpubReader?.open('/book');
    if (!view) throw new Error('The book was not opened.');
    document.body.style.height = '600px';
    document.body.append(view.element);
    // The promise's resolve serves as the view's callback, so the call returns the first place
    // that the view reports.
    return new Promise((resolve) => void view.start(resolve));
  });
  expect(places).toMatchObject({ cfi: expect.stringContaining('epubcfi') });
  // The frame in which a page is drawn may give way to another while it loads.
  const covers = () => Promise.all(page.frames().map((frame) => frame.getByText('The cover').count()));
  await expect.poll(covers).toContain(1);
  // It may still be busy with its cover.
  const textsOfChapter = async () => {
    await page.evaluate(() => document.querySelector<View>('foliate-view')?.goTo('c.xhtml'));
    return Promise.all(page.frames().map((frame) => frame.locator('body').innerText()));
  };
  await expect.poll(textsOfChapter).toContainEqual(expect.stringContaining('and peace'));
  const bookFrame = page.frames().at(-1);
  // A drawing's link opens beside the book, like any other.
  await Promise.all([page.waitForEvent('popup'), bookFrame?.getByText('A map').click()]);
  // All three images were asked for and stopped by the content security policy, which the browser
  // names as csp. One that had loaded would stand here without a reason and fail the test. The
  // link's address is missing because the popup is a page of its own, whose requests aren't
  // recorded. Sorting makes the order of loading irrelevant.
  expect(asked.filter((address) => address.includes('spy')).sort()).toEqual([
    'http://127.0.0.1:9/spy.gif csp',
    'http://127.0.0.1:9/spy.png csp',
    'http://127.0.0.1:9/spy.svg csp',
  ]);
  expect(await page.title()).toBe('Empty');
});
