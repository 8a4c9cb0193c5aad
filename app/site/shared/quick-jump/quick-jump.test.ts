/*
 * Drives the palette in a browser page with keys and clicks, and reads the outcome from its rows,
 * the paragraphs of the AI's answer and the address that it leads to. Some tests open a whole page
 * with prepared storage; others load just the scripts, with globals and replies made by hand, so
 * that the test decides what arrives and when. Several turn on that order: Enter may come before
 * the answers or the user's own notes, and must then open the right row or none.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage, origin } from '../../../../tools/testing/page';
import { asStorage } from '../../../../tools/testing/storage';
import { streamed, streamingService } from '../../../../tools/testing/stream';
import { WEBSITE_URL } from '../../../settings';
import { aNote, aNotebook } from '../../notebook/core/test-notes';

/** The split page's hook, which notes where the palette leads. */
const SHELL = `<script>window.QV_DESKTOP = true; const went = []; window.QvQuickJumpNav = (to) => went.push(to);</script>`;
const SIGNED_IN = `<script>window.CloudAccount = { isSignedIn: () => true }</script>`;

/**
 * In the order on screen, so the first is the one that Enter opens as long as no arrow key has
 * moved the choice.
 */
const titles = (page: Page) => page.locator('.qjm-title').allTextContents();
const isOpen = (page: Page) => page.getByRole('dialog', { name: 'Search', exact: true }).isVisible();
/**
 * Gives back a function because `expect.poll` calls it anew until the paragraphs fit; for a single
 * reading it is called at once, as in `answer(page)()`.
 */
const answer = (page: Page) => () => page.locator('#qjmAnswer p').allInnerTexts();

/**
 * The palette must be closed before this, since the same keys would close an open one.
 */
async function openAskTab(page: Page): Promise<void> {
  await page.keyboard.press('Control+k');
  await page.getByRole('tab', { name: 'Ask' }).click();
}

async function ask(page: Page, question: string): Promise<void> {
  await page.locator('#qjmInput').fill(question);
  await page.keyboard.press('Enter');
}

test('a page without the library’s panel offers the verses that were opened last, too', async () => {
  const recent = [{ ref: 'Ruth 1:16', tool: 'reader', at: 1 }];
  const page = await openPage('/my-library/', {
    storage: asStorage({ zan_library_v1: { items: [], recent } }),
  });
  await page.keyboard.press('Control+k');
  // Without typed text the rows start with the stored recent verses, which the palette reads from
  // the library's storage key itself, so the panel's script isn't needed for them.
  expect((await titles(page))[0]).toBe('Ruth 1:16');
});

test('in the reader, Ctrl+K leads to a recent verse, a panel, a number and a verse', async () => {
  const recent = [{ ref: 'Ruth 1:16', tool: 'reader', at: 1 }];
  const page = await openPage('/read/', {
    storage: { zan_library_v1: JSON.stringify({ items: [], recent }) },
  });
  await page.keyboard.press('Control+k');
  // A second press of its own, not a key held down: the palette ignores repeated events, and would
  // stay open for those.
  await page.keyboard.press('Control+k');
  expect(await isOpen(page)).toBe(false);

  await page.locator('#btnQuickJump').click();
  expect(await titles(page)).toEqual(['Ruth 1:16', 'Explorer', 'Library', 'Notebook']);
  // The choice stops at both ends. ArrowUp leaves it at 0, five times ArrowDown take it over four
  // rows to 3 and no further, and ArrowUp brings it back to 2, the Library. If it went round
  // instead, Enter would open another row.
  for (const key of ['ArrowUp', ...Array(5).fill('ArrowDown'), 'ArrowUp', 'Enter'])
    await page.keyboard.press(key);
  await page.locator('.zan-lib-panel.open').waitFor();
  expect(await isOpen(page)).toBe(false);

  await page.keyboard.press('Control+k');
  // A space and leading zeros don't matter in a Strong's number: "g 0025" means G25.
  await page.keyboard.type('g 0025');
  expect((await titles(page))[0]).toBe("Strong's G25");
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+k');
  await page.keyboard.type('John 3:16');
  expect((await titles(page))[0]).toBe('Open John 3:16 in the Study Bible');
  await page.keyboard.press('Enter');
  await page.waitForURL(/John%203%3A16|JHN/);
  await page.locator('#v-16').filter({ hasText: 'For God so loved' }).waitFor();
  await page.keyboard.press('Control+k');
  await page.keyboard.type('phil 4 13');
  await page.keyboard.press('Enter');
  await page.locator('#v-13.sel').filter({ hasText: 'I can do all things' }).waitFor();
});

test('a link that somebody has copied in another copy of the application opens here', async () => {
  const page = await openPage('/strongs/');
  await page.keyboard.press('Control+k');
  // The link has the website's origin, not that of the page under test; the palette has to turn it
  // into an address of this copy, which the last line checks.
  await page.locator('#qjmInput').fill(`${WEBSITE_URL}/read/?ref=John%203%3A16`);
  expect(await titles(page)).toEqual(['Open this link']);
  expect(await page.locator('.qjm-answers').count(), 'nothing else is looked for').toBe(0);
  await page.keyboard.press('Enter');
  await page.locator('#v-16').filter({ hasText: 'For God so loved' }).waitFor();
  expect(new URL(page.url()).origin).toBe(origin);
});

test('Enter opens the verse that a sentence quotes, also when it comes before the answer; a topic opens beside the text', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.keyboard.press('Control+k');
  // The wording is that of another translation: the text here has "may endure for a night". So the
  // verse must be found by likeness, and Enter is pressed before that search can be expected to be
  // over.
  await page.keyboard.type('weeping may stay for the night');
  await page.keyboard.press('Enter');
  await page.locator('#v-5.sel').filter({ hasText: 'weeping may endure for a night' }).waitFor();

  await page.keyboard.press('Control+k');
  await page.keyboard.type('how do I forgive someone');
  await page.locator('.qjm-verse').filter({ hasText: 'be ye kind one to another' }).waitFor();
  expect((await titles(page))[0]).toBe('FORGIVENESS');
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name: 'FORGIVENESS' }).first().waitFor();
  // The address still names Psalm 30:5, where the first half of the test ended, so the topic has
  // opened over the reader and not in its place.
  expect(page.url()).toContain('#b=PSA&c=30&v=5');
});

test('on a Spanish page a word means what it says in Spanish', async () => {
  const page = await openPage('/read/', { storage: { zan_lang_v1: 'es' } });
  await page.keyboard.press('Control+k');
  await page.keyboard.type('ira');
  // The worker takes its language from the page, and "ira" is Spanish for anger. The row has to be
  // polled for, as the answers come after the typing.
  await expect.poll(async () => (await titles(page))[0]).toBe('ANGER');
});

test('answers that come late push nothing down, and Enter waits for them', async () => {
  let deliver = () => {};
  // Holds the request for the Bible's text until `deliver` is called, so that the search stays
  // under way for as long as the test needs.
  const wait = (route: Route) => {
    deliver = () => route.continue();
  };
  const page = await openPage('/read/#b=JHN&c=3', { replies: { '**/text.bin*': wait } });
  await page.keyboard.press('Control+k');
  await page.keyboard.type('I know the plans I have for you');
  await page.getByText('Looking for verses and topics…').waitFor();
  const search = page.locator('.qjm-row').filter({ hasText: 'Search the words of every verse' });
  const top = async () => (await search.boundingBox())?.y ?? 0;
  const before = await top();
  // Where the first row below the answers stands while their box is still empty; the loop at the
  // end compares with this.
  const place = (await page.locator('.qjm-answers + .qjm-row').boundingBox())?.y;
  // However often somebody presses it.
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  expect(await isOpen(page)).toBe(true);
  // Typing anything takes back the Enter that was waiting; otherwise the palette would open the
  // verse and close as soon as the text is delivered. The space changes nothing else, since the
  // text is trimmed before it is looked up, and the lookup under way still counts.
  await page.keyboard.type(' ');
  deliver();
  await page.locator('.qjm-verse').first().waitFor();
  expect(await top()).toBe(before);
  expect((await titles(page))[0]).toBe('Jeremiah 29:11');

  // Nor does anything move where fewer answers come, or none.
  for (const [typed, notice] of [
    ['zerubbabel', 'ZERUBBABEL'],
    ['qwxzv', 'No verse or topic found.'],
  ] as const) {
    await page.locator('#qjmInput').fill(typed);
    await page.locator('.qjm-answers').getByText(notice, { exact: true }).waitFor();
    const rows = page.locator('.qjm-answers + .qjm-row');
    // The box keeps its height for one topic or a mere notice, so what stands below is where it
    // was before the first answers came.
    expect((await rows.boundingBox())?.y).toBe(place);
  }
});

test('who presses Enter where nothing is found stays, and may still choose a search', async () => {
  const page = await openPage('/read/#b=JHN&c=3');
  await page.keyboard.press('Control+k');
  // For a chapter that doesn't exist the choice starts at -1, on no row, so Enter has nothing to
  // open although rows for searching may be there.
  await page.locator('#qjmInput').fill('psalm 151');
  await page.getByText('Psalms has 150 chapters.').waitFor();
  await page.keyboard.press('Enter');
  expect(await isOpen(page), 'what the Bible lacks opens nothing else').toBe(true);
  await page.locator('#qjmInput').fill('qwxzv');
  await page.keyboard.press('Enter');
  await page.getByText('No verse or topic found.').waitFor();
  // The choice goes from the first row to -1 only when both the answers and the user's own things
  // have been looked through, hence the polling. The Enter pressed before that must not open a
  // search, either.
  await expect.poll(() => page.locator('.qjm-row.selected').count()).toBe(0);
  await page.keyboard.press('Enter');
  expect(await isOpen(page)).toBe(true);
  // From -1 one step down leads to 0, the first of the searches, and from then on Enter works as
  // usual.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.waitForURL(/builder/);
});

test('what the user has kept joins after a pause, and only for the latest text', async () => {
  const requests: Route[] = [];
  const page = await openModule(['shared/links', 'shared/quick-jump'], {
    body: SHELL,
    replies: {
      '**/my-library-data.js': (route: Route) => requests.push(route),
      // The answers, which would move the rows, never come.
      '**/quick-answers.js*': () => {},
    },
  });
  await page.keyboard.press('Control+k');
  await page.keyboard.type('grace');
  await expect.poll(() => titles(page)).toEqual(['Search topic “grace”', 'Find “grace” in the Bible']);
  await page.locator('#qjmInput').fill('faith');
  await expect.poll(() => requests).toHaveLength(1);
  // The reply comes after "grace" has given way to "faith". Its titles repeat the query they were
  // found with, so a result for the older text would be seen at once; the `<b>` shows that titles
  // are drawn as text and not as markup.
  await requests[0]?.fulfill({
    contentType: 'text/javascript',
    body: `{
      let hasAll = false;
      const note = { source: 'notebook', url: '/notebook/?note=n1' };
      window.MyLibraryData = {
        search: (query) => [{ ...note, title: '<b>' + query }, ...(hasAll ? [{ source: 'verse-notes', title: 'John 3:16' }] : [])],
        onChange: (listener) => void setTimeout(() => { hasAll = true; listener(); }, 50),
        whole: async () => {},
      };
    }`,
  });
  // "John 3:16" is found only after the library has told its listener of a change, 50 ms later, so
  // the palette must search again by itself.
  await expect
    .poll(() => titles(page))
    .toEqual(['Search topic “faith”', 'Find “faith” in the Bible', '<b>faith', 'John 3:16']);
  expect(await page.locator('.qjm-group').allTextContents()).toEqual(['My Library', 'Verse notes']);

  // It closes when it has led somewhere, over the split page, too.
  await page.getByText('<b>faith').click();
  expect(await isOpen(page)).toBe(false);
  await page.evaluate(() => window.QuickJump?.open());
  await page.getByRole('button', { name: 'Atlas' }).click();
  expect(await isOpen(page)).toBe(false);
  // `went` is a constant of the page's own script, unknown to TypeScript here, and is therefore
  // read with a string of code.
  expect(await page.evaluate('went')).toEqual(['/notebook/?note=n1', '/atlas/']);
});

test.each([
  ['the very name', 'message number 1', 'Message number 1'],
  ['a name that begins so', 'message number 1: two', 'Message number 1: Two witnesses'],
])('what bears %s comes first, however late it arrives, and Enter waits for it', async (_, typed, name) => {
  // Four notes are there from the start, and the one that is meant is added at the end of the list
  // when `bringAll` is called. In the order of the list it would come fifth, so it must be ranked
  // by its name to be opened.
  const library = `<script>
    const numbers = [1200, 1199, 1198, 1197];
    let bringAll;
    const all = new Promise((resolve) => {
      bringAll = () => resolve(numbers.push(1));
    });
    const titleOf = (number) => (number === 1 ? '${name}' : 'Message number ' + number);
    window.MyLibraryData = {
      search: () => numbers.map((number) => ({ source: 'notebook', title: titleOf(number), url: '/' + number })),
      addressOf: ({ url }) => url,
      onChange: () => () => {},
      whole: () => all,
    };
  </script>`;
  const page = await openModule(['shared/links', 'shared/quick-jump'], { body: SHELL + library });
  await page.keyboard.press('Control+k');
  await page.keyboard.type(typed);
  await expect.poll(() => titles(page)).toContain('Message number 1200');
  // Once the answers are in, the rest of the library is all that Enter can still be waiting for.
  await page.getByText('Looking for verses and topics…').waitFor({ state: 'hidden' });
  await page.keyboard.press('Enter');
  expect(await isOpen(page)).toBe(true);
  await page.evaluate('bringAll()');
  // Enter was pressed just once, before the note was there; its arrival alone has to open it.
  await expect.poll(() => page.evaluate('went')).toEqual(['/1']);
});

test('one’s own note with the very word comes before what that may be a slip for, and in sight where it is none', async () => {
  const body = 'Doreen quiche, Wendy minibus, raffle with Nigel';
  const notebook = aNotebook([aNote('n_1', { title: 'House group rota', body })]);
  const page = await openPage('/read/', { storage: asStorage({ bible_study_notebook_v1: notebook }) });
  await page.keyboard.press('Control+k');
  // The number is the note's place among the titles in the answers' box. Where the answers only
  // guess at a slip, the note is first, at 0; at 4 it stands below four others and is still within
  // the box.
  for (const [word, place] of [
    ['Doreen', 0],
    ['Wendy', 0],
    ['raffle', 4],
  ] as const) {
    await page.locator('#qjmInput').fill(word);
    await expect
      .poll(() => page.locator('.qjm-answers .qjm-title').allTextContents())
      .toHaveProperty(`${place}`, 'House group rota');
  }
  await page.locator('#qjmInput').fill('quiche');
  await page.keyboard.press('Enter');
  await page.waitForURL('**/notebook/?note=n_1');
});

test('signed out nothing is sent, and signed in the host’s refusal is told', async () => {
  const page = await openModule('shared/quick-jump');
  const sent: string[] = [];
  // Notes just the requests that send something, since the lookup of verses may load files of its
  // own.
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()));
  await openAskTab(page);
  await page.keyboard.type('Who was Mel');
  await page.keyboard.press('Escape');
  await openAskTab(page);
  expect(await page.locator('#qjmInput').inputValue(), 'what was begun is there again').toBe('Who was Mel');
  // The restored text is selected, so typing replaces it. Without that the field would hold both:
  // "Who was MelWho was Melchizedek?".
  await page.keyboard.type('Who was Melchizedek?');
  expect(await page.locator('#qjmInput').inputValue()).toBe('Who was Melchizedek?');
  await page.keyboard.press('Enter');
  expect(await answer(page)()).toEqual(['Sign in to ask AI questions.']);

  // Whoever types a verse there may read it all the same.
  await page.evaluate('window.QvQuickJumpNav = (to) => { window.went = to }');
  await page.locator('#qjmInput').fill('jhon 14 6');
  await page.getByRole('link', { name: 'John 14:6' }).waitFor();
  await page.keyboard.press('Enter');
  // The address carries the reference as it was typed, slip included, while the link shows the
  // name that was understood.
  expect(await page.evaluate('went')).toBe('/read/?ref=jhon%2014%206');

  await openAskTab(page);
  // Membership is asked for anew with each question, so signing in takes effect without loading
  // the page again.
  await page.evaluate('window.CloudAccount = { isSignedIn: () => true }');
  await ask(page, 'Who was Melchizedek?');
  await expect.poll(answer(page)).toEqual(['Sorry — the AI service is unavailable (HTTP 405).']);
  // Exactly one request, the one after signing in: the same question asked while signed out never
  // left the page.
  expect(sent).toEqual([`${origin}/api/ask/`]);
  await page.keyboard.press('Escape');
  expect(await isOpen(page)).toBe(false);
});

test('what the AI leaves unanswered is answered as in the other tab', async () => {
  const page = await openPage('/read/');
  await openAskTab(page);
  await ask(page, 'how do i get saved');
  await page.getByText('Sign in to ask AI questions.').waitFor();
  // The AI's refusal sets off the same search that the Jump tab uses, and its results appear in
  // the Ask tab.
  await page.getByRole('link', { name: 'Acts 16:31' }).waitFor();
  await page.getByRole('link', { name: 'SALVATION' }).first().click();
  await page.getByRole('heading', { name: 'SALVATION', exact: true }).waitFor();
  expect(new URL(page.url()).pathname, 'a topic opens beside the text').toBe('/read/');
});

test('an answer streams in with its verses linked; one that was replaced or cancelled never draws', async () => {
  const service = await streamingService();
  const page = await openModule('shared/quick-jump', {
    body: SHELL + SIGNED_IN,
    permissions: ['local-network-access'],
    replies: { '**/api/ask/': service.reply },
  });
  await openAskTab(page);
  await ask(page, 'First?');
  const first = await service.nextCall();
  await ask(page, 'Second?');
  const second = await service.nextCall();
  // Waits for the connection to close, which shows that a new question aborts the earlier request
  // and doesn't merely hide its answer.
  await first.closed;
  expect(second.body).toEqual({ question: 'Second?', verses: [] });
  expect(second.headers.accept).toBe('text/event-stream');
  expect(await answer(page)()).toEqual(['Second?', 'Thinking…']);
  // While an answer is under way, Escape cancels it and leaves the palette open; it takes another
  // press to close that.
  await page.keyboard.press('Escape');
  await second.closed;
  expect(await answer(page)()).toEqual(['Cancelled. Press Esc again to close.']);

  await ask(page, 'Third?');
  const third = await service.nextCall();
  // The reference is broken off after "John 3", and the mark "[DONE]" comes early. The cursor must
  // stay, and what follows must still be read, until the connection ends.
  third.send({ delta: 'See <i>John 3' }, '[DONE]');
  await expect.poll(answer(page)).toEqual(['Third?', 'See <i>John 3']);
  expect(await page.locator('.qjm-cursor').count()).toBe(1);
  third.send({ delta: ':16.\n\nOne\nTwo' });
  third.end();
  await page.locator('.qjm-cursor').waitFor({ state: 'detached' });
  expect(await answer(page)()).toEqual(['Third?', 'See <i>John 3:16.', 'One\nTwo']);
  // The link covers the whole reference although it came in two parts, because references are
  // looked for in all the text so far and not in what has just arrived.
  await page.getByRole('link', { name: 'John 3:16' }).click();
  expect(await isOpen(page)).toBe(false);
  expect(await page.evaluate('went')).toEqual(['/read/?ref=John%203%3A16']);
  await openAskTab(page);
  // A question that got its answer isn't kept for the next time, unlike the one that was left
  // unasked in an earlier test.
  expect(await page.locator('#qjmInput').inputValue()).toBe('');
});

// What has arrived before a failure stays, with the failure below it: "For" is kept, and the "b"
// sent after the error is not added. Where nothing arrived, the failure stands alone, without the
// question.
test.each([
  [
    ['Why?', 'For', 'Rate limited — try later'],
    streamed({ delta: 'For' }, { error: 'Rate limited', detail: 'try later' }, { delta: 'b' }),
  ],
  [['Sorry — could not reach the AI service.'], (route: Route) => route.abort()],
  [['The AI gave no answer. Please try again.'], streamed('[DONE]')],
])('a reply without an end leaves %j', async (texts, reply) => {
  const page = await openModule('shared/quick-jump', { body: SIGNED_IN, replies: { '**/api/ask/': reply } });
  await openAskTab(page);
  await ask(page, 'Why?');
  await expect.poll(answer(page)).toEqual(texts);
});
