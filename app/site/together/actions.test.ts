/*
 * Runs the actions that `window.QvActions` offers for a resource inside a browser page, and checks
 * where they lead or what they store. `run` looks an action up by id among those offered for that
 * resource, so an action that is not offered becomes a rejection that the tests can expect. The
 * first test holds navigation back and compares addresses with a table. The second fills the
 * notebook, the tray and the library of one page step by step, so its later counts and positions
 * rest on the earlier sends.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../tools/testing/page';
import type { Resource } from '../lib/links/resource';

/** As the tools make them, each in its own spelling. */
const verse = { type: 'verse', ref: '1SA 3:10', text: 'Speak; for thy servant heareth' };
const word = { type: 'word', id: 'G26', text: 'Love', meta: { lang: 'greek' } };
/**
 * Differs from `word` in having `isPlace`: the atlas is offered for this one and refused for the
 * other.
 */
const babel = { type: 'word', id: 'H894', text: 'Babylon', meta: { isPlace: true } };
/**
 * The abbreviation and the en dash do not survive: this ref is expected as 1 Kings 5:1-12 in
 * addresses and stores.
 */
const place = { type: 'place', id: 'Tyre', text: 'Tyre', ref: '1 Kgs. 5:1–12', meta: { tool: 'ane' } };
/**
 * Has words instead of a passage in `ref`, so the reader opens without an address and neither
 * notebook nor library is offered.
 */
const remarked = { type: 'place', id: 'Edessa', text: 'Edessa', ref: '(church tradition)' };
const event = { type: 'event', id: 'exodus_egypt', text: 'The Exodus', ref: 'EXO 12:41' };
const doc = { type: 'doc', id: 'doc_vine', text: 'The True Vine', ref: 'John 15:1-8' };
const topic = { type: 'topic', id: 'HOPE' };

/**
 * The resource is serialised on its way into the page, so it has to be plain data. An error thrown
 * in there rejects the promise here.
 */
function run(page: Page, id: string, resource: Resource): Promise<unknown> {
  return page.evaluate(
    (call) => {
      const action = window.QvActions?.actionsFor(call.resource).find((offered) => offered.id === call.id);
      if (!action) throw new Error(`${call.id} is not offered`);
      return action.run(call.resource);
    },
    { id, resource },
  );
}

/**
 * Action id, resource and the decoded address after the origin. Neighbouring rows need different
 * addresses, or the title left by one row would satisfy the next.
 */
const DESTINATIONS: [string, Resource, string][] = [
  ['open-reader', verse, '/read/?ref=1 Samuel 3:10'],
  ['open-reader', place, '/read/?ref=1 Kings 5:1-12'],
  ['open-reader', remarked, '/read/'],
  ['open-strongs', word, '/strongs/?s=G26'],
  ['search-explorer', word, '/explorer/?q=Love'],
  ['search-explorer', { type: 'word', id: 'G26', meta: { gloss: 'love' } }, '/explorer/?q=love'],
  ['search-explorer', topic, '/explorer/?topic=HOPE'],
  ['show-atlas', verse, '/atlas/#ref=1 Samuel 3:10'],
  ['show-atlas', doc, '/atlas/#ref=John 15:1-8'],
  ['show-atlas', place, '/atlas/#tool=ane&place=Tyre'],
  ['show-atlas', babel, '/atlas/#tool=ancient-near-east&place=Babylon'],
  ['show-timeline', event, '/timeline/#event=exodus_egypt'],
  ['show-timeline', place, '/timeline/'],
  ['open-split', doc, '/split/#L=/empty/&R=/builder/?doc=doc_vine'],
  ['open-builder', doc, '/builder/?doc=doc_vine'],
  ['open-builder', topic, '/builder/#topic=HOPE'],
  ['open-builder', verse, '/builder/'],
];

test('each action that leaves the page names its resource as the other tool expects it', async () => {
  // Cancelling the navigation keeps the page and its actions alive for the next row, and the title
  // carries the address out. `decodeURIComponent` leaves a plus sign alone, so a space has to be
  // sent as %20 to match the table.
  const body = `<script>
    navigation.addEventListener('navigate', (event) => {
      event.preventDefault();
      document.title = decodeURIComponent(event.destination.url.slice(location.origin.length));
    });
  </script>`;
  const page = await openModule('shared/actions', { body });
  for (const [id, resource, address] of DESTINATIONS) {
    await run(page, id, resource);
    await expect.poll(() => page.title(), { message: `${id} of a ${resource.type}` }).toBe(address);
  }
  for (const id of ['open-reader', 'show-atlas', 'show-timeline'])
    await expect(run(page, id, word), 'a word leads to none of these').rejects.toThrow('is not offered');
});

test('notebook, tray and library keep what the atlas, the timeline and the dictionary hand them', async () => {
  const page = await openPage('/atlas/#tool=ane&place=Love');
  await page.getByText('No place named “Love” on the maps').waitFor({ state: 'attached' });
  const cards = () => page.evaluate(() => window.BibleNotebook?.list().flatMap(({ refs }) => refs) ?? []);

  for (const [index, resource] of [verse, place, event, word].entries()) {
    for (const id of ['send-notebook', 'send-builder-tray']) await run(page, id, resource);
    // Waiting for the card before the next resource is sent keeps the cards in the order of the
    // loop, which the comparison below relies on.
    await expect.poll(cards).toHaveLength(index + 1);
  }
  // Becomes the fifth item of the tray, while the notebook stays at four cards.
  await run(page, 'send-builder-tray', remarked);
  for (const resource of [verse, place, event]) await run(page, 'save-library', resource);
  for (const resource of [word, remarked])
    await expect(run(page, 'save-library', resource)).rejects.toThrow('is not offered');
  await expect(run(page, 'send-notebook', remarked), 'no passage to quote').rejects.toThrow('is not offered');

  const passages = ['1 Samuel 3:10', '1 Kings 5:1-12', 'Exodus 12:41'];
  // `toMatchObject` compares the length of arrays too, so a surplus card would fail here.
  expect(await cards()).toMatchObject([
    ...passages.map((ref) => ({ ref })),
    { text: expect.stringContaining('Greek lexicon entry · G26') },
  ]);
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    ...passages.map((ref) => ({ kind: 'verse', ref })),
    { kind: 'word', payload: { strong: 'G26', lang: 'G' } },
    { kind: 'text', label: 'Edessa' },
  ]);
  const bookmarks = await page.evaluate(() => window.ZanLibrary?.list('bookmark').map(({ ref }) => ref));
  expect(bookmarks?.toSorted()).toEqual(passages.toSorted());

  // A range of chapters is quoted from its first verse to its last. It becomes the fifth card,
  // hence index 4, and the `s` flag lets the pattern run across the lines from 3:1 to 6:27.
  const jericho = { ...place, ref: 'Josh. 3–6' };
  await run(page, 'send-notebook', jericho);
  await expect
    .poll(async () => (await cards())[4]?.text)
    .toMatch(/^3:1 And Joshua rose.*\n\n6:27 So the LORD was/s);
  for (const resource of [jericho, { ...place, ref: 'Gen. 11:28,31' }])
    await run(page, 'send-builder-tray', resource);
  // Five items are in the tray already, so the slice leaves the two just sent.
  expect(await page.evaluate(() => window.BuilderTray?.items().slice(5))).toMatchObject([
    { ref: 'Joshua 3-6', source: 'Quorvel' },
    { ref: 'Genesis 11:28,31' },
  ]);
});
