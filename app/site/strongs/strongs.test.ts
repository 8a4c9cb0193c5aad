/*
 * Drives the Strong's page in a browser as a user would, and reads back what it shows, its address
 * and its history. Each test opens a page of its own through openPage, which also takes
 * permissions and replies for chosen data files. Steps within a test build on one another:
 * filters, history entries and the open tab carry over, so a step that is moved or dropped can
 * change what is expected further down. heldBack and outage decide when a file arrives or fails,
 * which makes late and broken loads repeatable. Counts such as 89 verses come from the text and
 * its index, and change with that data.
 */
import { text } from 'node:stream/consumers';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openPage, origin, outage } from '../../../tools/testing/page';
import { WEBSITE_URL } from '../../settings';

/**
 * The fields of history.state are spread beside the length, so that one comparison covers both. A
 * state of null adds no fields.
 */
const historyOf = (page: Page) => page.evaluate(() => ({ length: history.length, ...history.state }));
/**
 * The text must match in full, and hidden buttons don't count. Of several matches the first is
 * pressed. The name stands between double quotes in the selector, so it can't contain one.
 */
const press = (page: Page, name: string) =>
  page.locator(`:is(.hub-main, dialog) button:visible:text-is("${name}")`).first().click();
const CLIPBOARD = { permissions: ['clipboard-read', 'clipboard-write'] };

/**
 * fill replaces what the field holds and leaves the focus there, which is why Enter reaches the
 * field's own key handler.
 */
async function search(page: Page, query: string): Promise<void> {
  await page.locator('#search').fill(query);
  await page.keyboard.press('Enter');
}

async function copiedLink(page: Page, button: string): Promise<string> {
  // Emptied first, so that the poll below can't be satisfied by a link that was copied earlier.
  // The page needs the CLIPBOARD permissions for this.
  await page.evaluate(() => navigator.clipboard.writeText(''));
  await page.locator(button).click();
  const read = () => page.evaluate(() => navigator.clipboard.readText());
  await expect.poll(read).toContain(WEBSITE_URL);
  // Cuts off the site's origin and returns the rest, which can be compared with a path or opened
  // by page.goto.
  return (await read()).slice(WEBSITE_URL.length);
}

/** A reply that waits until it is let go. */
function heldBack() {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    // The executor of a promise runs at once, so release is already the real resolve when the
    // object below is built. Requests that come after the release go through without waiting.
    release = resolve;
  });
  return { release, reply: (route: Route) => released.then(() => route.continue()) };
}

test('a link opens an entry, in the place of the first history entry, and is logged', async () => {
  // The number is in lower case and padded with zeros, and an advanced search stands beside it.
  // The entry wins, and the history holds the plain form G26.
  const page = await openPage('/strongs/?s=g0026&adv=G25');
  await expectText(page, '.lex-num').toBe('G26');
  await expectText(page, '.st-tabs .active').toBe('Greek Lexicon');
  await expectText(page, '.lex-gloss').toBe('love · charity · dear');
  // The other entry is the blank page that a test begins with.
  expect(await historyOf(page)).toEqual({
    length: 2,
    tool: 'strongs',
    depth: 0,
    state: { view: 'strong', query: 'G26' },
  });
  // Polled, because the log may be written after the entry is on screen. Until the key exists, the
  // empty object yields undefined instead of an error.
  await expect
    .poll(() => page.evaluate(() => JSON.parse(localStorage.qv_activity_log_v1 ?? '{}').events?.[0]))
    .toMatchObject({ kind: 'strongs_lookup', payload: { strongs: 'G26', lang: 'Greek' } });

  await page.locator('#lexQvaSlot .qva-trigger').first().click();
  await page.getByRole('menu').waitFor();
  await page.keyboard.press('Escape');

  // What was counted after the first paint is still there after the next.
  await page.locator('#wordFamily .st-fold').click();
  await expectText(page, '.wf-root').toMatch(/G25.*14\d occ\./s);
  await press(page, 'Next ›');
  // A page holds 60 occurrences, so the second begins with 61.
  await expectText(page, '.st-pager span').toMatch(/^Page 2 of 2 · 61–11\d of 11\d$/);
  await expectText(page, '.wf-root').toMatch(/14\d occ\./);
  // The two counts are equal only if the cards of the second page have been given their triggers
  // too.
  expect(await page.locator('.vcard .qva-trigger').count()).toBe(await page.locator('.vcard').count());

  await page.locator('.lf .st-id').click();
  await expectText(page, '.lex-num').toBe('G25');
  await page.evaluate(() => window.loadStrong?.('G3'));
  await page.locator('#wordFamily .st-fold').click();
  await expectText(page, '.wf-root').toMatch(/^H11 \p{Script=Hebrew}/u);
  await page.evaluate(() => window.loadStrong?.('G99999'));
  await expectText(page, '.lex-card').toContain('No lexicon entry for G99999.');
  // Three numbers have been looked up since depth 0, yet the depth is 2 and the length has gone
  // from 2 to 4: one of the lookups has left no entry in the history.
  expect(await historyOf(page)).toMatchObject({ length: 4, depth: 2 });

  // The numbers have gaps.
  await page.locator('#lexPrev').click();
  // From G99999 the step back lands on 5624, the last entry there is, whose next button shows a
  // dash.
  await expectText(page, '.lnav').toMatch(/^‹ G5623.*entry 5624\s+— ›$/s);
  await page.evaluate(() => window.loadStrong?.('G3300'));
  await expectText(page, '.lnav').toMatch(/^‹ G3202.*entry 3300\s+G3303 ›$/s);
});

test('a late result paints over neither a later search, nor the page about the sources', async () => {
  // These files hold the words with l and m. The one for "grace" isn't held back, so that search
  // overtakes "love".
  const [love, mercy] = [heldBack(), heldBack()];
  const page = await openPage('/strongs/', {
    replies: { '**/idx/w_l.json': love.reply, '**/idx/w_m.json': mercy.reply },
  });
  const before = await historyOf(page);
  const arrival = async (file: string, release: () => void) => {
    // The wait for the response has to begin before the release, or a quick reply could be missed.
    const reply = page.waitForResponse(`**/${file}`);
    release();
    await (await reply).finished();
    // What is expected after an arrival is already true before it, so a check made too early would
    // prove nothing. One more round trip gives the page time to handle the late file, and a wrong
    // paint time to show.
    await page.evaluate(() => fetch('doctrine-corpus.json').then((other) => other.text()));
  };

  await search(page, 'love');
  await expectText(page, '#content').toBe('Searching the KJV for "love"…');
  await search(page, 'grace');
  await page.locator('.vcard').first().waitFor();
  await arrival('w_l.json', love.release);
  await expectText(page, '.st-head h2').toBe('"grace"');

  await search(page, 'mercy');
  await page.locator('#tab-about').click();
  await arrival('w_m.json', mercy.release);
  await expectText(page, '#content h2').toBe('About & Sources');
  // Four things were asked for, but only "grace" and the page about the sources have made an
  // entry. runWordSearch records a query at its end, which "love" and "mercy" never reached.
  expect(await historyOf(page)).toMatchObject({ length: before.length + 2, state: { view: 'about' } });
});

test('heatmap and arc show the whole Bible under any scope, and filter by mouse and keys', async () => {
  const page = await openPage('/strongs/?s=H430');
  await page.locator('.vcard').first().waitFor();
  await press(page, 'NT');
  await page.getByText('No occurrences found of H430').waitFor();
  // One card of the entry and one cell for each of the 66 books, though a Hebrew number has no
  // occurrence in the chosen scope.
  expect(await page.locator('.lex-card, .hm-cell').count()).toBe(1 + 66);

  await page.locator('[data-book=GEN]').click();
  await expectText(page, '.st-head p').toMatch(/^2\d\d occurrences · Genesis$/);
  await expectText(page, '#hmTooltip').toMatch(/^Genesis: 2\d\d occurrences$/);
  expect(await page.locator('#booksel').inputValue()).toBe('GEN');
  // A second click on the same book lifts its filter, and the total is that of the whole Bible,
  // not of the NT that was chosen before.
  await page.locator('[data-book=GEN]').click();
  await expectText(page, '.st-head p').toMatch(/^2,\d{3} occurrences$/);

  // The focus is still on the cell of Genesis, so one step to the right leads to Exodus.
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Enter');
  await expectText(page, '.bk').toBe('Exodus 1:17');
  // data-occ counts through the whole result and not through the filtered list: the 200 and more
  // places in Genesis come before the first one in Exodus.
  expect(Number(await page.locator('.vcard').first().getAttribute('data-occ'))).toBeGreaterThan(200);

  await page.locator('#narrativeArc .st-fold').click();
  await expectText(page, '#narcRend_Law').toBe('god');
  await expectText(page, '#narcVerse_Law').toBe('In the beginning God created the heaven and the earth.…');
  await page.locator('.narc-node', { hasText: 'Wisdom' }).click();
  await expectText(page, '.st-head p').toContain(' · Job');
  expect(await page.locator('.narc-node:disabled').count()).toBe(4);
});

test('words are suggested, searched together, and never taken for markup', async () => {
  const page = await openPage('/strongs/');
  await page.locator('#search').pressSequentially('lov');
  await expectText(page, '#suggest [role=option]').toMatch(/^love\s+3\d\d$/);
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  // Enter has gone to the marked suggestion, not to the "lov" that was typed: pickSuggest writes
  // the word into the field and searches for it.
  await expectText(page, '.st-head h2').toBe('"loved"');
  expect(await page.locator('#suggest').isVisible()).toBe(false);

  await search(page, 'holy ghost');
  await expectText(page, '.st-head p').toBe('89 verses in the KJV');
  await expectText(page, '.bk').toBe('Matthew 1:18');
  expect(await page.locator('.vcard').first().locator('.hit').allInnerTexts()).toEqual(['Holy', 'Ghost']);
  await page.locator('.txt .st-id').first().press('Enter');
  await expectText(page, '.lex-num').toBe('G40');
  await page.goBack();
  await search(page, 'holy ghost -fire');
  // Two of the 89 verses also contain "fire", which leaves 87.
  await expectText(page, '.st-head p').toBe('87 verses in the KJV');
  await search(page, 'holy xyzzy');
  await page.getByText('No verses found containing all those words.').waitFor();
  await search(page, 'how do i get saved');
  // No verse has all these words, so the nearest are shown, and the heading must call them that
  // instead of giving their number as a count of the text.
  await expectText(page, '.st-head p').toMatch(/^\d+ nearest verses$/);

  // The first two are names that plain objects inherit, so a careless lookup in an index would
  // find a function where there is no word. The others would break out of markup or of an
  // attribute if they were inserted unescaped.
  for (const query of ['constructor', 'hasOwnProperty', '"><b>', "'"]) {
    await search(page, query);
    await expectText(page, '.st-head h2').toBe(`"${query}"`);
    await expectText(page, '.hub-state').toMatch(/^No occurrences found\./);
  }

  await search(page, 'la gracia');
  await expectText(page, '.st-head h2').toBe('"la gracia"');
  // The search runs on the English word, while the heading and the address keep the query as it
  // was typed.
  await expectText(page, '.hit').toMatch(/^grace$/i);
  expect(page.url()).toMatch(/q=la\+gracia$/);

  await search(page, 'agape');
  await page.getByRole('button', { name: /^G26 ἀγάπη/ }).click();
  await expectText(page, '.lex-num').toBe('G26');
});

test('tabs lead to the lexicons and back, and so does the history', async () => {
  const page = await openPage('/strongs/?q=grace');
  await expectText(page, '.st-head h2').toBe('"grace"');
  await page.locator('#tab-gk').click();
  await expectText(page, '.lex-num').toBe('G1');
  await expectText(page, '.lnav :disabled').toBe('‹ —');

  await search(page, 'agape');
  await expectText(page, '.st-head p').toMatch(/^\d Greek lexicon entries$/);
  await page.locator('#search').fill('h430');
  await page.locator('#suggest [role=option]', { hasText: 'H430' }).hover();
  // The mouse button is still down when the entry is expected, because a suggestion is taken at
  // the press and not at the release.
  await page.mouse.down();
  await expectText(page, '.lex-num').toBe('H430');
  await page.mouse.up();
  expect(await page.locator('.lex-lemma').getAttribute('dir')).toBe('rtl');

  await page.locator('#tab-hb').click();
  await expectText(page, '#content h2').toBe('KJV Exhaustive Concordance');
  // On the home view there is no query to narrow, so choosing a scope must leave the view as it
  // is.
  await press(page, 'OT');
  await expectText(page, '#content h2').toBe('KJV Exhaustive Concordance');
  const { length } = await historyOf(page);

  await page.goBack();
  await expectText(page, '.lex-num').toBe('H430');
  // From H430 three steps lead back over the list for "agape" and G1 to "grace", the entry with
  // depth 0. Moving through the history adds nothing to it, so the length stays what it was
  // before.
  await page.evaluate(() => history.go(-3));
  await expectText(page, '.st-head h2').toBe('"grace"');
  await expectText(page, '.st-tabs .active').toBe('Concordance');
  expect(await historyOf(page)).toMatchObject({ length, depth: 0 });

  await page.goForward();
  await expectText(page, '.lex-num').toBe('G1');
  await page.goto('/read/');
  await page.goBack();
  await expectText(page, '.lex-num').toBe('G1');
});

test('Back finds the list of a lexicon’s search where it was left, and so does its address', async () => {
  const page = await openPage('/strongs/?tab=gk');
  await expectText(page, '.lex-num').toBe('G1');
  await search(page, 'love');
  await page.locator('.lex-matches').waitFor();
  // The last card lies far down the list, so returning to the top would not pass for returning to
  // the same place.
  const entry = page.locator('.lex-matches .hub-card').last();
  await entry.scrollIntoViewIfNeeded();
  const top = () => entry.evaluate((card) => Math.round(card.getBoundingClientRect().top));
  const left = await top();
  await entry.getByRole('button').click();
  await page.locator('.lex-num').waitFor();
  await page.goBack();
  // Polled, because the list has to be drawn again before it can be scrolled.
  await expect.poll(top).toBe(left);
  expect(await page.inputValue('#search')).toBe('love');

  await page.locator('#tab-about').click();
  // The second click on the open tab must add no entry, or the single step back below would still
  // show the page about the sources.
  await page.locator('#tab-about').click();
  await expectText(page, '#content h2').toBe('About & Sources');
  await page.goBack();
  await expectText(page, '.st-head p').toMatch(/ Greek lexicon entries$/);
  // Loads the address afresh, so that the list has to come from the address and not from what the
  // page still remembers.
  await page.goto(page.url());
  await expectText(page, '.st-head p').toMatch(/ Greek lexicon entries$/);

  await page.locator('#tab-conc').click();
  await search(page, 'grace');
  await page.locator('#tab-about').click();
  // The tab returns to the last search instead of the home view.
  await page.locator('#tab-conc').click();
  await expectText(page, '.st-head h2').toBe('"grace"');
  await page.locator('.txt .st-id').first().click();
  await page.locator('.lex-num').waitFor();
  await page.goBack();
  await expectText(page, '.st-head h2').toBe('"grace"');
});

test('a search that was left while it ran is there when its user comes back', async () => {
  const page = await openPage('/strongs/');
  let answer = () => {};
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Set after the page has opened and before the search, so that it catches the index files that
  // the search asks for.
  await page.route('**/strongs/idx/w*', async (route) => {
    await late;
    await route.continue();
  });
  await search(page, 'grace');
  await page.getByText('Searching the KJV for "grace"…').waitFor();
  await page.locator('#tab-about').click();
  await expectText(page, '#content h2').toBe('About & Sources');
  await page.locator('#tab-conc').click();
  // Let go only after the return to the tab. While the other page is open the result may not be
  // painted, but here it has to appear without a new search.
  answer();
  await expectText(page, '.st-head h2').toBe('"grace"');
});

test('references are the verses that they name', async () => {
  const page = await openPage('/strongs/');
  const names = () => page.locator('.vcard .bk').allInnerTexts();
  await search(page, 'phillipians 4:6-7; Jn 3:16');
  // A misspelt and a shortened name are both understood, and the verses keep the order of the
  // query rather than that of the Bible.
  await expect.poll(names).toEqual(['Philippians 4:6', 'Philippians 4:7', 'John 3:16']);
  await expectText(page, '.st-head p').toBe('3 verses in the KJV');
  // The chapter exists but the verse doesn't. showPassages then loads nothing and still records
  // the query, so that one step back leads to the verses before.
  await search(page, 'john 3:40');
  await page.getByText('John 3 has 36 verses.').waitFor();
  await page.goBack();
  await expect.poll(names).toContain('John 3:16');

  // Also from an entry of the lexicons.
  await search(page, 'G26');
  await page.locator('.lex-num').waitFor();
  // Spaces alone separate the book, the chapter and the verse here.
  await search(page, 'rom 8 28');
  await expect.poll(names).toEqual(['Romans 8:28']);
});

test('Back finds a long list where it was left', async () => {
  const page = await openPage('/strongs/?q=love');
  await press(page, 'Next ›');
  // Number 100 is on the second page, which has 61 to 120. After the reload it can be found only
  // if the page number has been kept.
  await page.reload();
  const verse = page.locator('[data-occ="100"]');
  await verse.scrollIntoViewIfNeeded();
  // The driver may scroll once more before it presses.
  const left = verse.evaluate(
    (card) =>
      new Promise<number>((resolve) => {
        // A capturing listener on the window runs before the handlers of the button, so the place
        // is measured before the click changes the view. The promise is left pending here and
        // awaited in the last line.
        addEventListener('click', () => resolve(card.getBoundingClientRect().top), { capture: true });
      }),
  );
  await verse.locator('.st-id').first().click();
  await page.locator('.lex-num').waitFor();
  await page.goBack();
  const top = () => verse.evaluate((card) => card.getBoundingClientRect().top);
  await expect.poll(async () => Math.abs((await top()) - (await left))).toBeLessThan(5);
});

test('the places of one book lead to the reader, and Back to the very place', async () => {
  const page = await openPage('/strongs/?s=H2617');
  await page.locator('[data-book=HOS]').click();
  await expectText(page, '.st-head p').toBe('6 occurrences · Hosea');
  const mercy = page.locator('.vcard .bk', { hasText: 'Hosea 6:6' });
  await mercy.scrollIntoViewIfNeeded();
  const top = () => mercy.evaluate((reference) => Math.round(reference.getBoundingClientRect().top));
  const left = await top();
  await mercy.click();
  await expectText(page, '.study-ref').toBe('Hosea 6:6');

  // The reader is a page of its own, so the book filter and the scroll position have to survive
  // leaving this one.
  await page.goBack();
  await expectText(page, '.st-head p').toBe('6 occurrences · Hosea');
  expect(await page.locator('#booksel').inputValue()).toBe('HOS');
  await expect.poll(async () => Math.abs((await top()) - left)).toBeLessThan(20);
});

test('several numbers find the verses that have them all, and Greek letters the Greek lexicon', async () => {
  const page = await openPage('/strongs/?tab=hb');
  await expectText(page, '.lex-num').toBe('H1');
  await search(page, 'H2617 H571');
  // The numbers are searched for in the text although the Hebrew lexicon is open: only verses that
  // have both count.
  await expectText(page, '.st-head h2').toBe('"H2617 + H571"');
  await expectText(page, '.bk').toBe('Genesis 24:27');
  await page.goBack();
  await expectText(page, '.lex-num').toBe('H1');
  // Greek letters outweigh the open tab, which is still the Hebrew one.
  await search(page, 'ελεος');
  await expectText(page, '.st-tabs .active').toBe('Greek Lexicon');
  await expectText(page, '.lex-matches h3').toContain('G1656');

  // What the open lexicon lacks is found in the other, or in the text.
  await search(page, 'ruach');
  // The Greek lexicon is open now, and offers the Hebrew entry for what it lacks.
  await page.getByRole('button', { name: 'H7307' }).click();
  await expectText(page, '.lex-num').toBe('H7307');
  await search(page, 'fruit of the spirit');
  await page.getByRole('button', { name: "Search the Bible's text for it" }).click();
  await expectText(page, '.bk').toBe('Galatians 5:22');
  // The way back passes through the lexicon's failed search, which has an entry of its own in the
  // history, and then reaches H7307, with the field set to match.
  await page.goBack();
  await page.getByText('No Hebrew lexicon entries match "fruit of the spirit".').waitFor();
  await page.goBack();
  await expectText(page, '.lex-num').toBe('H7307');
  expect(await page.inputValue('#search')).toBe('H7307');
  await search(page, '&');
  // The exact match would fail if the sign were escaped twice and appeared as an entity.
  await page.getByText('No Hebrew lexicon entries match "&".', { exact: true }).waitFor();
  // A sentence is more than the one word of it that has entries.
  await search(page, 'for i know the plans i have for you');
  await expectText(page, '.lex-matches').toContain('H4284');
  await page.getByRole('navigation', { name: 'Topics and passages' }).getByText('Jeremiah 29:11').waitFor();
});

test('beside the verses that comfort somebody stands the subject of what they suffer', async () => {
  const page = await openPage('/strongs/');
  // The query doesn't contain the word "adultery", so the topic has to be found by what is
  // described.
  await search(page, 'my husband cheated on me');
  await page.getByRole('navigation', { name: 'Topics and passages' }).getByText('ADULTERY').waitFor();
});

test('the advanced search has an address, and returns with its rows', async () => {
  const page = await openPage('/strongs/?adv=g02424:V,2424,G5547,G1');
  const rows = () =>
    page.locator('#advRows input').evaluateAll((all) => all.map((one) => (one as HTMLInputElement).value));
  await expectText(page, '.st-head h2').toBe('"G2424 + G5547"');
  await expectText(page, '.bk').toBe('Matthew 1:1');
  expect(await page.locator('.vcard').first().locator('.hit, .st-id').allTextContents()).toEqual([
    'Jesus',
    'G2424',
    'Christ',
    'G5547',
  ]);
  // The first number keeps its zero in the field and loses it in the heading. The one without a
  // letter leaves its row empty, and the fourth gets no row.
  expect(await rows()).toEqual(['G02424', '', 'G5547']);

  await press(page, 'Clear');
  await press(page, 'Search');
  await page.getByText("Enter at least one Strong's number to search.").waitFor();
  await press(page, '+ Add another word');
  // Typed without a click, because the new row must have taken the focus.
  await page.keyboard.type('h7307');
  await page.getByLabel('POS').selectOption('Proper Noun');
  await page.locator('#advSearchBody [data-scope=NT]').click();
  await press(page, 'Search');
  await expectText(page, '.st-head p').toBe('0 occurrences in the KJV · NT');
  // The address has the number in upper case, then an encoded colon with the part of speech, and
  // the scope beside it.
  expect(page.url()).toBe(`${origin}/strongs/?adv=H7307%3An&scope=NT`);
  await page.locator('#scope [data-scope=all]').click();
  await expectText(page, '.st-head p').toMatch(/^3\d\d occurrences in the KJV$/);
  await page.evaluate(() => window.loadStrong?.('G1'));
  await page.goBack();
  // The scope was widened after the search had been recorded, and the step back must bring the
  // widened one.
  await expectText(page, '.st-head p').toMatch(/^3\d\d occurrences in the KJV$/);

  await page.goBack();
  await expectText(page, '.st-head h2').toBe('"G2424 + G5547"');
  // These rows come from the query as it was recorded, not as it was first written: no padding
  // zero, and no empty row between the two.
  expect(await rows()).toEqual(['G2424', 'G5547']);
  await expectText(page, '#advSearchBody .active').toBe('All');
  await expectText(page, '.st-head p').not.toContain('· NT');
});

test('the words of a search are exported, and a link leads back to one of them', async () => {
  const page = await openPage('/strongs/?q=love', CLIPBOARD);
  // Listening starts before the press, or the download could begin unnoticed. It is awaited only
  // afterwards.
  const download = page.waitForEvent('download');
  await press(page, '⤓ CSV');
  expect((await download).suggestedFilename()).toBe('strongs-love-occurrences.csv');
  expect(await text(await (await download).createReadStream())).toMatch(
    /^Reference,Word,Strongs,Text\n"Genesis 27:4","love","H157","And make me savoury meat, such as I love, and bring it to me/,
  );
  await expectText(page, '.hub-toast').toBe('Exported strongs-love-occurrences.csv');

  await press(page, 'Next ›');
  const reference = await page.locator('[data-occ="75"] .bk').textContent();
  const link = await copiedLink(page, '[data-occ="75"] [title^="Copy a deep link"]');
  // The place counts through the whole result, so number 75 leads to the second page without
  // naming it.
  expect(link).toBe('/strongs/?s=love&occ=75');
  await page.goto(link);
  await expectText(page, '[data-revealed] .bk').toBe(reference);
  const distanceFromMiddle = () =>
    page
      .locator('[data-occ="75"]')
      .evaluate((card) => Math.abs(card.getBoundingClientRect().top - innerHeight / 2));
  await expect.poll(distanceFromMiddle).toBeLessThan(120);
  // Moves the page's clock on by 3.6 seconds instead of waiting. The mark on the card must be gone
  // by then.
  await page.clock.runFor(3600);
  expect(await page.locator('[data-revealed]').count()).toBe(0);
});

test('a word opens its sheet: the lexicon while offline, its form where the service answers', async () => {
  const page = await openPage('/strongs/?s=G25', CLIPBOARD);
  await page.locator('#booksel').selectOption('JHN');
  await page.locator('.vcard', { hasText: 'John 3:16' }).getByRole('button', { name: 'loved' }).click();
  await expectText(page, '#morphBody').toContain(
    'Morphology data not available in this edition. Showing lexicon entry:',
  );
  await expectText(page, '#morphBody button').toBe('Open full lexicon entry for G25');
  const link = await copiedLink(page, '#morphCopyLink');
  // The last parameter makes the link open the sheet as well as the entry.
  expect(link).toMatch(/^\/strongs\/\?s=G25&occ=\d+&morph=1$/);

  const words = [
    { strongs: 'G3779' },
    { strongs_base: 'G25', original: '<b>ἠγάπησεν', morph: 'V-A-A-I-3-S' },
  ];
  await page.route('**/api/dr-lemma?ref=John.3.16&defs=1', (route) => route.fulfill({ json: { words } }));
  await page.goto(link);
  await expectText(page, '.morph-word').toBe('<b>ἠγάπησεν');
  // The code V-A-A-I-3-S is spelled out part by part, from the verb to the singular.
  await expectText(page, '.morph-fields').toMatch(/Verb.*Aorist.*Active.*Indicative.*3rd Person.*Singular/s);
  await press(page, 'Open full lexicon entry for G25');
  expect(await page.locator('#morphSheet').isVisible()).toBe(false);
});

test('what could not be loaded is said to be so, and is tried again', async () => {
  // The files fail together and are mended one at a time, so each step shows what the page can
  // still do without the rest.
  const [lexicon, chunk, words, book, corpus] = [outage(), outage(), outage(), outage(), outage()];
  const page = await openPage('/strongs/?s=G3341', {
    replies: {
      '**/lexicon_G.js': lexicon.reply,
      '**/idx/s_G_3001_4000.json': chunk.reply,
      '**/idx/w_g.json': words.reply,
      '**/v/*-ACT.json': book.reply,
      '**/doctrine-corpus.json': corpus.reply,
    },
  });
  const retry = (file: { end(): void }) => {
    // The outage has to end before the press, or the new attempt would fail like the first.
    file.end();
    return press(page, 'Retry');
  };
  await expectText(page, '#content').toMatch(
    /Could not load lexicon data\..*HTTP 503 loading lexicon_G\.js/s,
  );
  await retry(lexicon);
  await page.getByText('Could not load index for "G3341".').waitFor();
  // The entry stays on screen when only the index of its occurrences is lacking.
  await expectText(page, '.lex-num').toBe('G3341');
  await retry(chunk);
  await page.getByText('6 verses of this page could not be loaded.').waitFor();
  await expectText(page, '#doctrineTrace small').toBe('Not loaded');
  await press(page, '⤓ Markdown');
  await expectText(page, '.hub-toast').toBe(
    'Exported strongs-G3341-occurrences.md without 6 verses that could not be loaded',
  );
  await page.locator('#booksel').selectOption('ACT');
  await press(page, '⤓ CSV');
  // The list is now narrowed to Acts, whose file is the one that fails, so no verse is left to
  // export. Before, the others could be exported, with a word about the six.
  await expectText(page, '.hub-toast').toBe('Export failed');
  await retry(book);
  await expectText(page, '.bk').toBe('Acts 5:31');

  await page.locator('#doctrineTrace .st-fold').click();
  await retry(corpus);
  await expectText(page, '.doctrine-hit').toMatch(/^LUK 24:47\s+And that repentance.* at…\s+Repentance/s);
  // A card that is off screen isn't laid out, and has no visible text yet.
  await page.locator('.doctrine-sig').first().scrollIntoViewIfNeeded();
  await expectText(page, '.doctrine-sig .doctrine-chip').toBe('Repentance');

  await page.locator('#tab-conc').click();
  await search(page, 'holy Ghost!');
  // Only the term that failed is named, in lower case and without its punctuation.
  await page.getByText('Could not load index for "ghost".').waitFor();
  await retry(words);
  // The filter for Acts was set while the entry was open. startQuery leaves the scope and the book
  // alone, so it narrows this search too.
  await expectText(page, '.st-head p').toBe('41 verses in the KJV · Acts');

  await page.goto('/strongs/?adv=G26,G99999');
  // A number without an entry gives an empty result and not a failure to load.
  await page.getByText('No occurrences found.').waitFor();
});

test('verses that are selected in the results go elsewhere with their references, and without what stands around them', async () => {
  const page = await openPage('/strongs/?q=shepherd');
  const copied = (refs: string[]) =>
    page.evaluate((refs) => {
      const cards = refs.map((ref) => document.querySelector(`[data-ref="${ref}"]`));
      const [start, end] = [cards[0]?.querySelector('.txt'), cards.at(-1)];
      // The selection ends behind the last child of the last card, so it takes in the controls
      // around the verse. The copied text must be free of them.
      if (start && end) getSelection()?.setBaseAndExtent(start, 0, end, end.childNodes.length);
      const clipboardData = new DataTransfer();
      // The event carries its own DataTransfer, which the page's handler fills before
      // dispatchEvent returns. The real clipboard, and a permission for it, isn't needed.
      document.body.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true }));
      return JSON.parse(clipboardData.getData('application/x-bx-verse'));
    }, refs);
  await page.locator('[data-ref="Psalms 23:1"]').waitFor();
  expect(await copied(['Psalms 23:1'])).toEqual({
    ref: 'Psalms 23:1',
    text: 'The LORD is my shepherd; I shall not want.',
  });
  expect(await copied(['Psalms 23:1', 'Psalms 80:1'])).toEqual({
    ref: 'Psalms 23:1; 80:1',
    text: expect.stringMatching(/^23:1\. The LORD .* want\.\n80:1\. Give ear/),
  });
});

test('a wrapper of applyScope sees every search, and what it adds to a card stays with that card', async () => {
  const page = await openPage('/strongs/');
  await page.evaluate(async () => {
    // The earlier function is taken out first, or the wrapper would call itself without end.
    const { applyScope } = window;
    window.applyScope = async () => {
      await applyScope?.();
      for (const row of document.querySelectorAll('.ref, .lex-actions'))
        row.append(document.createElement('hr'));
    };
    await window.loadStrong?.('G26');
    await window.loadStrong?.('G25');
  });
  // The 60 cards of the page and the one of the entry. Nothing is left of G26, which was shown
  // before.
  expect(await page.locator('#content hr').count()).toBe(61);
  await press(page, 'Next ›');
  await page.locator('[data-occ="61"]').waitFor();
  // The new cards of the second page have no line, while the card of the entry stays in place and
  // keeps the one it had.
  expect(await page.locator('#content hr').count()).toBe(1);
});

test('the doctrine trace says how far it has looked, and goes on when asked; a double click collects once', async () => {
  const page = await openPage('/strongs/?s=H430');
  await expectText(page, '#doctrineTrace small').toBe('0 matches in the first 200 occurrences');
  await page.locator('#doctrineTrace .st-fold').click();
  await page.getByText(/^Trace all 2,\d{3} occurrences$/).click();
  // Genesis alone has more than 200 occurrences, so this verse is beyond the first stretch and
  // appears only after the whole has been traced.
  await page.locator('.doctrine-hit', { hasText: 'DEU 6:4' }).waitFor();
  await expectText(page, '#doctrineTrace small').toMatch(/^\d\d matches$/);

  await page.locator('.lex-card').getByText('＋ Builder').dblclick();
  await page.locator('.vcard').getByText('＋ Builder').first().dblclick();
  // One for the entry and one for the verse. Counting each click would make four.
  expect(await page.evaluate(() => window.BuilderTray?.count())).toBe(2);
});

test('paper has the whole list, and then the screen its page again', async () => {
  const page = await openPage('/strongs/?s=G26');
  await press(page, 'Next ›');
  const cards = page.locator('.vcard');
  await expect.poll(() => cards.first().getAttribute('data-occ')).toBe('61');
  const onPaper = () =>
    page.evaluate(async () => {
      const counts: number[] = [];
      const count = () => counts.push(document.querySelectorAll('.vcard').length);
      // Listeners of one target run in the order in which they were added, so this one counts
      // after the page's own has filled the list. It removes itself, so that the second print
      // isn't counted twice.
      addEventListener('beforeprint', count, { once: true });
      await window.print();
      return counts;
    });
  expect(await onPaper()).toEqual([116]);
  // The second page again: 116 less the 60 of the first.
  await expect.poll(() => cards.count()).toBe(56);

  await page.goto('/strongs/?q=the');
  await expect.poll(() => cards.count()).toBe(60);
  // A list of 64,016 is too long to be laid out in full, so paper gets the page that is on screen.
  expect(await onPaper(), 'of what would fill thousands of sheets').toEqual([60]);
  await page.emulateMedia({ media: 'print' });
  // The pager stays visible in print here, so that the sheet says it holds only a part.
  expect(await page.locator('.st-pager:visible').allInnerTexts()).toEqual([
    expect.stringContaining('1–60 of 64,016'),
  ]);
});
