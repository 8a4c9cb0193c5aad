/*
 * Feeds markup to the pages from outside and checks that it ends up as text. It comes in four
 * ways: in what services answer, in the words with which they refuse, in imported files and in
 * links. The steps in `answers` make a page ask its services; the first test runs them against
 * `replies`, the second runs some of them again against `refuse`. The key of a step is also the
 * source named in the markup, by which `expectAsText` knows whose text to look for. Steps of an
 * address share one page and build on what earlier ones have opened, so their order counts.
 */
import { buffer } from 'node:stream/consumers';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { outlineOfPaul, weekOfPaul } from '../../../app/site/journey/core/plans/test-plans';
import { aNote } from '../../../app/site/notebook/core/test-notes';
import { libraryExport } from '../../../app/site/research/core/backup';
import { GRACE_ANSWER, SCROLLS_ANSWER, submit, websiteReplies } from '../explorer';
import { fromMoreMenu } from '../notebook-page';
import { libraryInUse, researchReplies } from '../research';
import { streamed } from '../stream';
import { markupFrom, replyWithMarkup, withMarkup } from './markup';
import { empty, filled } from './storages';
import { visit } from './visit';

// The user's own texts are seen to by the walks of `measure.ts`. Here are those of services, files and links.

const chunks = (text: string) => streamed({ type: 'chunk', text }, { type: 'done' });
/**
 * The labels have to stay at the beginning of their lines. `withMarkup` puts markup behind the
 * first word of a line, so "REF: John 15:13" keeps its "REF:" and gets the markup before "John".
 */
const CHAIN = 'THESIS: Love is\n---LINK---\nREF: John 15:13\nROLE: Foundation\nCOMMENTARY: None greater';

/** Answers a question. At first the model also consults the page's Bible, where the page lets it. */
function askReply(route: Route): Promise<void> {
  // A single message, or no list at all, counts as the first request. Once the page comes back
  // with a longer list, the calls are left out, or the model would ask to consult the Bible again
  // and again.
  const isFirst = (route.request().postDataJSON().messages?.length ?? 1) === 1;
  // `withMarkup` passes over the member `tool_call`, so the markup is written in by hand: in the
  // arguments and, for the third call, in the tool's id and name too.
  const calls = ['search_kjv', 'get_passage', markupFrom('tool')].map((name) => ({
    tool_call: { id: name, name, args: { query: markupFrom('tool'), reference: markupFrom('tool') } },
  }));
  return streamed(...(isFirst ? calls : []), { delta: GRACE_ANSWER }, '[DONE]')(route);
}

/**
 * Answers with a historical study. Its headings and the beginnings of its lines tell what is a timeline or a picture,
 * so the markup stands last.
 */
function historyReply(route: Route): Promise<void> {
  // Empty lines and those that begin with "#" are passed over. For the others `$&` puts the line
  // back, with the markup behind it.
  const text = SCROLLS_ANSWER.replace(/^[^#\n].*/gm, `$& ${markupFrom('history-search')}`);
  return route.fulfill({ body: `${JSON.stringify({ type: 'delta', text })}\n` });
}

const services = {
  ...researchReplies,
  ...websiteReplies,
  '**/api/ask/': askReply,
  '**/api/compare-verse?*': { results: [{ version: 'web', text: 'For God so loved' }] },
  '**/api/morph-search?*': { results: [{ ref: 'John 3:16', text: 'so loved', matchedWords: ['loved'] }] },
  '**/api/strongs-study': chunks('**Roots**\nFrom G25, like H157.'),
  '**/api/strongs-witness': chunks(CHAIN),
  '**/api/builder-ai': streamed({ choices: [{ delta: { content: 'Of water.' } }] }),
  '**/api/qv-ai-study-planner/': { plan: outlineOfPaul, weeks: [1, 2, 3, 4].map(weekOfPaul) },
};

/** The name of a service, by which its markup is known: "dr-ask". */
const sourceOf = (address: string) => /api\/([\w-]+)/.exec(address)?.[1] ?? 'media-commons';

/**
 * The source is taken from the pattern: "api/compare-verse?" gives "compare-verse", and a pattern
 * without "api/" gives "media-commons".
 */
const replies = Object.fromEntries(
  Object.entries(services).map(([pattern, reply]) => [pattern, replyWithMarkup(reply, sourceOf(pattern))]),
);
// Set after the wrapping, so that this reply stays unwrapped. `replyWithMarkup` would put markup
// right behind the "##" of a heading.
replies['**/api/history-search'] = historyReply;

const press = (page: Page, name: string) => page.getByRole('button', { name }).last().click();

/**
 * The step opens its tab itself, so it works from whichever tab is open. That lets the test of
 * refusals use it without the steps before it.
 */
const inMode = (tab: string, question: string) => async (page: Page) => {
  await page.click(`#expTab${tab}`);
  await submit(page, question);
};

/** By page, how each service is made to answer. Every step begins where the one before has ended. */
const answers: Record<string, Record<string, (page: Page) => Promise<unknown>>> = {
  '/explorer/': {
    'dr-suggest': (page) => page.click('#expTabDeep'),
    ask: inMode('Standard', 'What is grace?'),
    'dr-ask': inMode('Deep', 'What is grace?'),
    async 'dr-ask-evidence'(page) {
      await page.getByRole('button', { name: 'Evidence', exact: true }).click();
      await submit(page, 'Is grace free?');
    },
    'dr-passage-guide': inMode('Passage', 'Acts 2:37-39'),
    'dr-doctrine-trace': inMode('Trace', 'baptism'),
    'history-search': inMode('History', 'The Dead Sea Scrolls'),
    'media-commons': (page) => page.getByText('Visual References').last().scrollIntoViewIfNeeded(),
  },
  '/read/#b=JHN&c=3&v=16': {
    'dr-lemma': (page) => page.locator('.dr-panel').waitFor(),
    'dr-verse': (page) => page.locator('.dr-excerpt').waitFor(),
    async 'dr-ask'(page) {
      await page.fill('.dr-panel input', 'Why?');
      await page.press('.dr-panel input', 'Enter');
    },
    'compare-verse': (page) => page.getByText('Compare Translations').click(),
    // An input of type search has the role searchbox and not textbox, so the field is looked for
    // under both.
    async 'morph-search'(page) {
      await page.evaluate(() => window.QvMorphSearch?.open());
      await page
        .getByRole('dialog')
        .getByRole('textbox')
        .or(page.getByRole('dialog').getByRole('searchbox'))
        .fill('G26');
    },
  },
  '/strongs/?s=G26': {
    async 'strongs-study'(page) {
      await page.click('#deepStudyWrap .st-fold');
      await page.click('#deepStudyWrap .ai-actions button');
    },
    async 'strongs-witness'(page) {
      await page.click('#witnessChainWrap .st-fold');
      await press(page, 'Generate Witness Chain for G26');
    },
    async ask(page) {
      await page.evaluate(() => window.ZanExplorerOverlay?.open());
      await page.fill('#eqbox', 'What is grace?');
      await page.click('#eqAskBtn');
    },
  },
  '/builder/': {
    async 'builder-ai'(page) {
      await page.click('.bx-tab[data-tab=ai]');
      await press(page, 'Suggest next paragraph');
    },
    async ask(page) {
      await page.evaluate(() => window.QuickJump?.open());
      await page.getByRole('dialog').getByRole('tab', { name: 'Ask' }).click();
      await page.fill('#qjmInput', 'What is grace?');
      await page.keyboard.press('Enter');
    },
  },
  '/notebook/': {
    async ask(page) {
      await page.click('[data-nb="aitoggle"]');
      await press(page, 'Summarise');
    },
  },
  '/journey/': {
    async 'qv-ai-study-planner'(page) {
      await page.getByRole('tab', { name: 'Planner' }).click();
      await page.getByRole('button', { name: 'Life of Paul', exact: true }).click();
      await press(page, 'Build study plan');
    },
  },
  '/library/': {
    'dr-doc': (page) => page.selectOption('#lib-work-type', 'tract'),
    'dr-topics': (page) => page.locator('#lib-topics').waitFor(),
    'dr-search': async (page) => {
      await page.fill('#lib-search', 'grace');
      await page.keyboard.press('Enter');
    },
  },
};

test.each(Object.entries(answers))(
  'on %s, markup in what services answer is text',
  async (address, steps) => {
    const { page, go, expectAsText, measure, faults } = await visit(filled, { replies });
    await go(address);
    for (const [source, ask] of Object.entries(steps)) {
      await ask(page);
      // The key of the step has to be what `sourceOf` makes of the service's pattern. Under
      // another key, this would look for markup that no reply contains.
      await expectAsText(source);
      await measure(source);
    }
    expect(faults()).toEqual([]);
  },
);

/** By page, the services whose own words are shown when they refuse. */
const refusals = {
  '/explorer/': ['ask', 'dr-passage-guide', 'dr-doctrine-trace', 'history-search'],
  '/strongs/?s=G26': ['strongs-study', 'strongs-witness', 'ask'],
  '/builder/': ['builder-ai', 'ask'],
  '/notebook/': ['ask'],
  '/journey/': ['qv-ai-study-planner'],
};

function refuse(route: Route): Promise<void> {
  const source = sourceOf(route.request().url());
  const error = markupFrom(source);
  // The same words stand under three names, so a page that reads any one of them finds the markup.
  const record = { type: 'error', error, message: error, detail: error, retryable: false };
  const isStreamed = /^(ask|strongs-.*|builder-ai)$/.test(source);
  if (isStreamed) return streamed(record)(route);
  // The history search refuses within a reply that succeeds: status 200, and a line with a record
  // of the type "error". The others that aren't streamed refuse with status 400.
  return route.fulfill({
    status: source === 'history-search' ? 200 : 400,
    body: `${JSON.stringify(record)}\n`,
  });
}

test('markup in the words with which a service refuses is text', async () => {
  const { page, go, expectAsText, faults } = await visit(filled, { replies: { '**/api/**': refuse } });
  for (const [address, sources] of Object.entries(refusals)) {
    await go(address);
    for (const source of sources) {
      // The steps are those of `answers`, but the ones for services not listed in `refusals` are
      // left out. So a listed step must not depend on one that is missing from the list.
      await answers[address]?.[source]?.(page);
      await expectAsText(source);
    }
  }
  expect(faults()).toEqual([]);
});

test('markup in an imported file is text', async () => {
  const { page, go, expectAsText, faults } = await visit(empty);
  async function choose(content: Buffer, ask: () => Promise<void>): Promise<void> {
    // The wait for the file chooser begins before the button is pressed; begun afterwards, it
    // could miss the event.
    const [chooser] = await Promise.all([page.waitForEvent('filechooser'), ask()]);
    await chooser.setFiles({
      name: markupFrom('file-name'),
      mimeType: 'application/octet-stream',
      buffer: content,
    });
  }

  await go('/explorer/');
  await page.click('#expLibBtn');
  // Members such as `schema`, `version` and `kind` are on the list that `withMarkup` leaves alone,
  // so the file keeps its form while its prose is marked.
  const research = withMarkup(libraryExport(libraryInUse(), 0), 'research-file');
  await choose(Buffer.from(JSON.stringify(research)), () => press(page, 'Import'));
  await expectAsText('research-file');

  await go('/notebook/');
  await page.locator('[data-nb="new"]').first().click();
  // The page makes the PDF itself from a marked note. The same file is then imported, so the
  // markup has to pass through the PDF and back.
  const [pdf] = await Promise.all([
    page.waitForEvent('download'),
    page.evaluate((note) => window.BiblePDF?.note(note), withMarkup(aNote('n', { body: 'Grace' }), 'pdf')),
  ]);
  await choose(await buffer(await pdf.createReadStream()), () => fromMoreMenu(page, 'import'));
  await expectAsText('pdf');
  expect(faults()).toEqual([]);
});

test('markup in a link that somebody has sent is no more than text', async () => {
  const { go, inspect, faults } = await visit(filled);
  for (const link of [
    '/read/?ref=*',
    '/strongs/?s=*',
    '/explorer/?q=*',
    '/explorer/?topic=*',
    '/explorer/?mode=history&hq=*',
    '/wordstudy/?e=*#lemma=*',
    '/atlas/?place=*&ref=*',
    '/split/?costudy=*#L=/&R=/',
    '/sermon/?sermon=*',
    '/library/#/*/3',
    '/strongs/?adv=*',
    '/explorer/?mode=passage#pg=*',
    '/builder/#topic=*',
    '/notebook/?note=*',
    '/journey/?study=*#plan=*',
    '/timeline/#event=*',
  ]) {
    // Each star is replaced, so "place=*&ref=*" carries the markup twice. Encoded, its quotes and
    // angle brackets can't end the address early, and the page gets them back when it decodes the
    // link.
    await go(link.replaceAll('*', encodeURIComponent(markupFrom('link'))));
    // Here `expectAsText` is not called: a page may ignore what a link says, as long as the markup
    // causes no fault.
    await inspect(link);
  }
  expect(faults()).toEqual([]);
});
