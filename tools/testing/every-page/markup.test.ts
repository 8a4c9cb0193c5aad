import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../backend/testing';
import { askReply, historyReply, submit, suggestionsReply } from '../explorer';
import { researchReplies } from '../research';
import { service, signedIn } from '../service';
import { splitAddress } from '../split';
import { streamed } from '../stream';
import { filledStores } from '../well-filled';
import { markupFrom, markupIn, replyWithMarkup, withMarkup } from './markup';
import { empty, filled } from './storages';
import { type Visit, visit } from './visit';

// The user's own texts are seen to by the walks of `measure.ts`. Here are those that others supply.

const viewport = { width: 1440, height: 900 };

const chunks = (text: string) => streamed({ type: 'chunk', text }, { type: 'done' });
const CHAIN = 'THESIS: Love is\n---LINK---\nREF: John 15:13\nROLE: Foundation\nCOMMENTARY: None greater';

const services = {
  ...researchReplies,
  '**/api/ask/': askReply,
  '**/api/history-search': historyReply,
  '**/api/dr-suggest?*': suggestionsReply,
  '**/api/compare-verse?*': { results: [{ version: 'web', text: 'For God so loved' }] },
  '**/api/morph-search?*': { results: [{ ref: 'John 3:16', text: 'so loved', matchedWords: ['loved'] }] },
  '**/api/strongs-study': chunks('**Roots**\nFrom G25, like H157.'),
  '**/api/strongs-witness': chunks(CHAIN),
  '**/api/builder-ai': streamed({ choices: [{ delta: { content: 'Of water.' } }] }),
};

/** Each service's markup goes by its name: "dr-ask". */
const replies = Object.fromEntries(
  Object.entries(services).map(([pattern, reply]) => [
    pattern,
    replyWithMarkup(reply, /api\/([\w-]+)/.exec(pattern)?.[1] ?? ''),
  ]),
);

const press = (page: Page, name: string) => page.getByRole('button', { name }).last().click();

const inMode = (tab: string, question: string) => async (page: Page) => {
  await page.click(`#expTab${tab}`);
  await submit(page, question);
};

/** By page, how each service is made to answer. Every step begins where the one before has ended. */
const answers: Record<string, Record<string, (page: Page) => Promise<unknown>>> = {
  '/explorer/': {
    ask: inMode('Standard', 'What is grace?'),
    'dr-ask': inMode('Deep', 'What is grace?'),
    async 'dr-ask-evidence'(page) {
      await page.getByRole('button', { name: 'Evidence', exact: true }).click();
      await submit(page, 'Is grace free?');
    },
    'dr-passage-guide': inMode('Passage', 'Acts 2:37-39'),
    'dr-doctrine-trace': inMode('Trace', 'baptism'),
    'history-search': inMode('History', 'The Dead Sea Scrolls'),
  },
  '/read/#b=JHN&c=3&v=16': {
    'dr-lemma': (page) => page.locator('.dr-panel').waitFor(),
    'dr-verse': (page) => page.locator('.dr-excerpt').waitFor(),
    async 'dr-ask'(page) {
      await page.fill('.dr-panel input', 'Why?');
      await page.press('.dr-panel input', 'Enter');
    },
    'compare-verse': (page) => page.getByText('Compare Translations').click(),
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

async function expectAsText({ page, inspect }: Visit, source: string): Promise<void> {
  const sources = async () => (await markupIn(page.mainFrame())).sources;
  await expect.poll(sources, { timeout: 30_000 }).toContain(source);
  await inspect(source);
}

test.each(Object.entries(answers))(
  'on %s, markup in what services answer is text',
  async (address, steps) => {
    const visited = await visit(filled, { viewport, replies });
    await visited.go(address);
    for (const [source, ask] of Object.entries(steps)) {
      await ask(visited.page);
      await expectAsText(visited, source);
    }
    expect(visited.faults()).toEqual([]);
  },
);

test("markup in a friend's name, in what she sends and in the notice of it is text", async () => {
  const [user, friend] = [await signUp(service), await signUp(service)];
  await friend.client.auth.updateUser({ data: { full_name: `Naomi ${markupFrom('name')}` } });
  const tables = newClient(service, service.serviceKey);
  await tables
    .from('friendships')
    .insert({ requester_id: friend.id, addressee_id: user.id, status: 'accepted' });
  await tables.from('jx_notifications').insert({ user_id: user.id, title: markupFrom('notice') });
  const work = filledStores() as { bible_study_notebook_v1: { notes: object[] }; bx_docs_v1: object[] };
  for (const [doc_type, snapshot] of Object.entries({
    notebook_note: work.bible_study_notebook_v1.notes[0],
    builder_doc: work.bx_docs_v1[0],
    explorer_research: { title: 'What is grace?', turns: [{ id: 't1', q: 'Grace?', a: 'A gift.' }] },
    qv_resource: { schema: 'qv_resource_v1', type: 'verse', ref: 'Ruth 1:16', title: 'Whither thou goest' },
  })) {
    await friend.client
      .from('document_shares')
      .insert({
        sender_id: friend.id,
        recipient_id: user.id,
        doc_type,
        doc_snapshot: withMarkup(snapshot, doc_type),
        message: markupFrom('message'),
      })
      .throwOnError();
  }

  const visited = await visit(empty, await signedIn(user, { viewport }));
  const { page } = visited;
  await visited.go(splitAddress());
  await page.click('#qvNotif button');
  await expectAsText(visited, 'notice');
  await page.keyboard.press('Escape');
  await page.click('#split-costudy-btn');
  await page.click('#csm-start-btn');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  for (const source of ['name', 'message', 'notebook_note', 'builder_doc'])
    await expectAsText(visited, source);
  await page.locator('.csi-card', { hasText: 'Nicodemus' }).getByText('Add to Co-Study').click();
  await page.getByRole('tab', { name: 'Docs' }).click();
  await page
    .getByLabel('Document body')
    .or(page.getByRole('button', { name: 'Open', exact: true }))
    .first()
    .click();
  await visited.inspect('her note as a document');
  expect(visited.faults()).toEqual([]);
});

test('markup in a link that somebody has sent is no more than text', async () => {
  const { go, inspect, faults } = await visit(filled, { viewport });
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
  ]) {
    await go(link.replaceAll('*', encodeURIComponent(markupFrom('link'))));
    await inspect(link);
  }
  expect(faults()).toEqual([]);
});
