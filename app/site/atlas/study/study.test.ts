/*
 * Drives the atlas in a browser and checks its study tools by what a reader sees, what is stored
 * and what the address says. Tests open a page of their own, mostly through openAtlas, and may
 * fill its storage beforehand. Within a test the steps build on each other: a panel left open, a
 * path or a note from one step is what the next works with, so steps can't be reordered freely.
 * Where the page answers late, a check polls or waits; plain counts and texts are for states that
 * have settled.
 */
import { buffer } from 'node:stream/consumers';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { keys } from '../../../../tools/testing/builder';
import { asksBeforeLeaving, openPage, type PageOptions, press } from '../../../../tools/testing/page';
import { asStorage, stored } from '../../../../tools/testing/storage';
import { at } from '../core/sites';
import { type MapNote, noteId } from '../core/study/stores';

/**
 * The address is what follows /atlas/, here mostly a hash. Options are spread last, so a test can
 * replace the window's size. The mouse positions in the tests below rely on 1440 by 900. Waiting
 * for the active button keeps a test from acting before a map set is chosen.
 */
async function openAtlas(address: string, options: PageOptions = {}): Promise<Page> {
  const page = await openPage(`/atlas/${address}`, { viewport: { width: 1440, height: 900 }, ...options });
  await page.locator('.tool-btn.active').waitFor();
  return page;
}

/**
 * The sheet has to be opened first, since the buttons of the tools are in it.
 */
async function useTool(page: Page, key: string): Promise<void> {
  await page.locator('#btnAtlasToolSheet').click();
  await page.locator(`[data-tool-key="${key}"]`).click();
}

const choose = (page: Page, set: string) => page.locator(`.tool-btn[data-id="${set}"]`).click();
/**
 * Takes the last match: while Leaflet fades an old popup out, the new one stands after it in the
 * page. innerText waits for an element to appear.
 */
const text = (page: Page, selector: string) => page.locator(selector).last().innerText();
/**
 * Counts at once and doesn't wait, so a change that takes time needs a poll around it.
 */
const count = (page: Page, selector: string) => page.locator(selector).count();
/**
 * Compares the notice's whole text, which includes the labels of buttons inside it.
 */
const toasted = (page: Page, message: string) =>
  expect.poll(() => page.textContent('.hub-toast')).toBe(message);

test('a starred place stays on every map until it is removed', async () => {
  const page = await openAtlas('#tool=ane&place=Jerusalem');
  // The double click must leave one saved place: the second click may neither add it twice nor
  // take it away again.
  await page.getByRole('button', { name: 'Save this place: Jerusalem' }).dblclick();
  await toasted(page, 'Place saved: Jerusalem');
  // The pattern for ref wants two numbers with a semicolon between them, so the saved place keeps
  // a list of passages and not just one.
  expect(await stored(page, 'qv_atlas_bookmarks_v1')).toEqual([
    {
      name: 'Jerusalem',
      tool: 'ane',
      c: [31.78, 35.22],
      ref: expect.stringMatching(/\d.*;.*\d/),
      ts: expect.any(Number),
    },
  ]);
  expect(await text(page, '.atlas-bookmark-btn')).toBe('★');

  // The place was saved on another set, and its badge must show here as well.
  await choose(page, 'paul');
  expect(await count(page, '.atlas-bm-badge')).toBe(1);
  await useTool(page, 'saved');
  // Showing the place has to bring back the set on which it was saved.
  await page.locator('.atlas-bm-show').click();
  expect(await page.locator('.tool-btn.active').getAttribute('data-id')).toBe('ane');
  await page.locator('.atlas-bm-del').click();
  await toasted(page, 'Remove: Jerusalem');
  expect(await stored(page, 'qv_atlas_bookmarks_v1')).toEqual([]);
  // Besides leaving the list, a removed place is recorded under the list's key, the set and the
  // name in lower case.
  expect(Object.keys(await stored(page, 'qv_removed_v1'))).toEqual(['qv_atlas_bookmarks_v1/ane/jerusalem']);
  expect(await text(page, '#atlasBookmarksPanel .hub-state')).toBe(
    'No saved places yet. Star a place to keep it here.',
  );
  expect([await count(page, '.atlas-bm-badge'), await text(page, '.atlas-bookmark-btn')]).toEqual([0, '☆']);
});

test('a saved place opens at the visit that was saved', async () => {
  const bethany = { name: 'Bethany', tool: 'jesus', c: at.bethany, ref: 'John 12:1–8', ts: 1 };
  const page = await openAtlas('', { storage: asStorage({ qv_atlas_bookmarks_v1: [bethany] }) });
  await useTool(page, 'saved');
  await page.locator('.atlas-bm-show').click();
  // The name alone would be satisfied by another card of Bethany, so the check is on the passage
  // that was stored.
  expect(await page.locator('.leaflet-popup [data-qv-id]').first().getAttribute('data-qv-ref')).toBe(
    'John 12:1–8',
  );
});

test('one note after the other is written by keys alone', async () => {
  const page = await openAtlas('');
  await page.evaluate(() => window.AtlasNotes?.open());
  await page.locator('#notesLoc').focus();
  // Enter goes from the place to the text, and so does Tab. Control+Enter adds the note and must
  // put the focus back on the place, because Hebron is typed without a click in between.
  await keys(page, 'Bethel{Enter}Jacob slept here.{Control+Enter}Hebron{Tab}Abraham{Control+Enter}');
  expect(await page.evaluate(() => window.AtlasNotes?.list())).toMatchObject([
    { loc: 'Bethel', text: 'Jacob slept here.' },
    { loc: 'Hebron', text: 'Abraham' },
  ]);
});

test('the note to which a link has led stays in sight while older ones arrive above it', async () => {
  const notes = Array.from({ length: 60 }, (_, index) => ({
    loc: 'Haran',
    text: `Note ${index}`,
    ts: index + 1,
  }));
  // The page starts with notes 40 to 59, and the link leads to the oldest of them. The 40 older
  // ones come later and push it down.
  const linked = notes[40] as MapNote;
  const page = await openAtlas(`#note=${noteId(linked)}`, {
    storage: asStorage({ qv_atlas_notes_v1: notes.slice(40) }),
  });
  const seen = () =>
    page.locator('.atlas-note-item[aria-current]').evaluate((note) => {
      // Looks up what is drawn at a point just inside the note's corner. A note that is scrolled
      // away or covered gives another element, so this tests real visibility.
      const { x, y } = note.getBoundingClientRect();
      return note.contains(document.elementFromPoint(x + 20, y + 10));
    });
  await expect.poll(seen).toBe(true);
  // Browsers send the storage event to the other pages of an origin, not to the one that writes.
  // So a second page does the writing, and an image's address gives it the origin without the
  // atlas.
  const other = await page.context().newPage();
  await other.goto('/favicon.svg');
  await other.evaluate((all) => Object.assign(localStorage, all), asStorage({ qv_atlas_notes_v1: notes }));
  // Once the oldest note is there, the list has been drawn again. Without this wait the check
  // below could pass on the old list.
  await page.getByText('Note 0', { exact: true }).waitFor();
  await expect.poll(seen).toBe(true);
});

test('a note on a place stays text, survives news from another page, and goes to the notebook', async () => {
  // Read as markup this would make an image element, and its & would be an entity. The test looks
  // for it as plain text in the list and in the popup.
  const hostile = '<img src=x onerror=alert(1)> & more';
  const page = await openAtlas('#tool=ane&place=Jerusalem');
  await page.locator('.atlas-note-place-btn').click();
  expect(await page.locator('#notesLoc').inputValue()).toBe('Jerusalem');
  // There is no text yet, so instead of a note comes the request for one.
  await press(page, '+ Add Note');
  await page
    .getByRole('alertdialog', { name: 'Enter a location and note text.' })
    .getByRole('button')
    .click();

  await page.locator('#notesText').fill(hostile);
  // Leaving needs no question because the draft is kept: after the reload, opening the form for
  // Babylon finds the begun note on Jerusalem.
  expect(await asksBeforeLeaving(page)).toBe(false);
  await page.reload();
  await page.locator('.tool-btn.active').waitFor();
  await page.evaluate(() => window.AtlasNotes?.open('Babylon'));
  const question = page.getByRole('alertdialog', { name: 'You have begun a note on Jerusalem' });
  await question.getByRole('button', { name: 'Show it' }).click();
  expect(await page.locator('#notesLoc').inputValue()).toBe('Jerusalem');
  const other = await page.context().newPage();
  await other.goto('/favicon.svg');
  // This arrives while the draft is still unsaved. The list has to take it in without touching
  // what is being written.
  await other.evaluate(() =>
    localStorage.setItem('qv_atlas_notes_v1', '[{"loc":"nine","text":"Jonah","ts":1}]'),
  );
  await page.locator('.atlas-note-item').waitFor();
  await page.evaluate(() => window.AtlasNotes?.open('Babylon'));
  // This answer saves the Jerusalem draft and then opens the form for Babylon, with the focus in
  // the text, as the typing in the next step shows.
  await question.getByRole('button', { name: 'Add note' }).click();
  await page.keyboard.type('By the rivers');
  expect(await page.locator('#notesLoc').inputValue()).toBe('Babylon');
  expect(await page.locator('#notesText').inputValue()).toBe('By the rivers');
  // Emptying the text gives the Babylon draft up, so it can't raise the question again further
  // down.
  await page.locator('#notesText').fill('');
  // Both notes are there: saving the draft has not overwritten the one that the other page stored.
  expect(await page.locator('.atlas-note-text').allInnerTexts()).toEqual(['Jonah', hostile]);
  expect(await asksBeforeLeaving(page)).toBe(false);

  await page.getByLabel('Place pins').check();
  // Opened by key, since a pin must be usable without a mouse.
  await page.locator('.atlas-note-pin[title="Jerusalem"]').press('Enter');
  expect(await text(page, '.popup-note')).toBe(hostile);
  expect(await count(page, 'img[src="x"]')).toBe(0);
  await choose(page, 'paul');
  // Two notes, two pins: "nine" is enough to find a place for Jonah's note, and the pins stay when
  // the set changes.
  expect(await count(page, '.atlas-note-pin')).toBe(2);

  await page.evaluate(() => window.AtlasNotes?.open('Zoan'));
  await page.locator('#notesText').fill('Num. 13:22');
  await press(page, '+ Add Note');
  // The maps have no place of this name, so the press can only give a notice.
  await page.locator('.atlas-note-item [data-loc="Zoan"]').click();
  await toasted(page, 'No place named “Zoan” on the maps');
  await page.getByRole('button', { name: 'Delete note' }).last().click();
  await press(page, 'Undo');
  // Undo must put the note back where it was, at the end of the list.
  expect(await text(page, '.atlas-note-item:last-child .atlas-note-text')).toBe('Num. 13:22');
  await page.getByRole('button', { name: 'Delete note' }).last().click();

  // Only Jonah's note may go. The second click lands where the next note moves up, and that one is
  // needed for the notebook.
  await page.getByRole('button', { name: 'Delete note' }).first().dblclick();
  await press(page, '＋ Notebook');
  // The "Undo" at the end is the label of the notice's button, which follows the text without a
  // space.
  await toasted(page, 'Added Atlas note — Jerusalem to a new noteUndo');
  expect((await stored(page, 'bible_study_notebook_v1')).notes[0]).toMatchObject({
    title: 'Atlas note — Jerusalem',
    refs: [{ link: '/atlas/#tool=ane&place=Jerusalem' }],
  });
  await press(page, 'Undo');
  expect((await stored(page, 'bible_study_notebook_v1')).notes).toEqual([]);
});

test('a passage in the address lists its places, and marks those of the map', async () => {
  const page = await openAtlas('#ref=Acts%2013%3A1');
  expect(await page.locator('#atlasRevSearchInput').inputValue()).toBe('Acts 13:1');
  expect(await text(page, '.atlas-revsearch-head')).toMatch(/^\d+ places for “Acts 13:1”$/);
  // Only places of the loaded set are ringed by a search, and this passage has none on the map
  // that opens first.
  expect(await count(page, '.atlas-revsearch-hit')).toBe(0);
  await press(page, 'Show all on one map');
  // Now the places of other sets are drawn as well, and ringed with the rest.
  expect(await count(page, '.atlas-revsearch-hit')).toBeGreaterThan(3);
  expect(await count(page, '.leaflet-popup'), 'which would move the first places out of sight').toBe(0);
  // Three journeys begin at Antioch.
  await press(page, 'Find places');
  expect(await text(page, '.leaflet-popup :is(.popup-ref, .city-ref)')).toBe('Acts 13:1–3');
  await press(page, 'Find places');
  expect(await count(page, '.atlas-bookmark-btn'), 'also where the same popup is filled again').toBe(1);

  await page.locator('#atlasRevSearchClose').click();
  expect(await count(page, '.atlas-revsearch-hit')).toBe(0);
  await useTool(page, 'where');
  // The input has a number but can't be read as a passage, which is what brings up the notice. The
  // markup in it must be shown as typed.
  await page.locator('#atlasRevSearchInput').fill('<b>3:16');
  await page.keyboard.press('Enter');
  expect(await text(page, '.atlas-revsearch-empty')).toBe('No places found for <b>3:16.');
  expect(await text(page, '.atlas-revsearch-why')).toBe('This is no passage of the Bible.');
  // The misspelt name is completed to Hebrews. As the passage can be read, an empty result needs
  // no explanation.
  await page.locator('#atlasRevSearchInput').fill('hebrws 11');
  await page.keyboard.press('Enter');
  expect(await text(page, '.atlas-revsearch-empty')).toBe('No places found for Hebrews 11.');
  expect(await count(page, '.atlas-revsearch-why')).toBe(0);
  await page.locator('#atlasRevSearchInput').fill('Genesis 2:8');
  await page.keyboard.press('Enter');
  expect(await text(page, '.atlas-revsearch-why')).toBe(
    'No place cites Genesis 2:8 itself. These come nearest.',
  );
  // Without a number this is taken as a name or a question, not as a passage.
  await page.locator('#atlasRevSearchInput').fill('garden of eden');
  await page.keyboard.press('Enter');
  expect(await text(page, '.atlas-revsearch-empty')).toBe('No places found for garden of eden.');
  await page.locator('#atlasRevSearchInput').fill('Philippians 5:1');
  await page.keyboard.press('Enter');
  expect(await text(page, '.atlas-revsearch-why')).toBe('Philippians has 4 chapters.');
  await page.locator('#atlasRevSearchInput').fill('Philippians 5:1, Joshua 6:20');
  await page.keyboard.press('Enter');
  // The notice already stood there after the search before. Waiting for Jericho makes sure that
  // the new result is the one being read.
  await page.locator('.atlas-revsearch-name', { hasText: 'Jericho' }).first().waitFor();
  expect(await text(page, '.atlas-revsearch-why')).toBe('Philippians has 4 chapters.');
});

test.each([
  ['nineveh', 'Nineveh'],
  ['who killed goliath', 'Valley of Elah'],
  ['10 commandments', 'Sinai / Horeb'],
  ['where was jesus born', 'Bethlehem'],
])('both fields find the place for %j: %s', async (asked, place) => {
  const page = await openAtlas('');
  await page.locator('#btnAtlasTools').click();
  await page.locator('#atlasPlaceSearch').fill(asked);
  // The list must hold this place and no other. This field answers while one types, whereas the
  // one in the panel waits for Enter.
  await expect.poll(() => page.locator('.apr-name').allInnerTexts()).toEqual([place]);
  await page.locator('.atlas-maps-close').click();
  await useTool(page, 'where');
  await page.locator('#atlasRevSearchInput').fill(asked);
  await page.keyboard.press('Enter');
  await expect.poll(() => page.locator('.atlas-revsearch-name').allInnerTexts()).toEqual([place]);
});

test('after a reload the places of the passage are listed again, and the map is where it was', async () => {
  const page = await openAtlas('#ref=Acts%2013%3A1');
  const address = () => new URL(page.url()).hash;
  await page.locator('.atlas-revsearch-go').first().click();
  await page.locator('.leaflet-popup').waitFor();
  // Leaflet keeps this class on the map while it pans. The address contains the view, so it is
  // compared only after the map has come to rest.
  await page.locator('.leaflet-pan-anim').waitFor({ state: 'detached' });
  await expect.poll(address).toMatch(/^#tool=\w+&ref=Acts%2013%3A1&place=.*&view=/);
  const before = address();
  await page.reload();
  await page.locator('.atlas-revsearch-head', { hasText: 'Acts 13:1' }).waitFor();
  await page.locator('.leaflet-popup').waitFor();
  // The reload has to restore the set, the passage, the place and the view, or the addresses would
  // differ.
  await expect.poll(address).toBe(before);
  await page.locator('#atlasRevSearchClose').click();
  expect(address()).not.toContain('ref=');
});

test("a passage's places are all on one map, also those of others, and stay there to be handed out", async () => {
  const page = await openAtlas('#ref=1%20Kings%2017-19');
  await press(page, 'Show all on one map');
  const ringed = page.locator('.atlas-revsearch-hit');
  // A mark's title is read as its name. The comparison below allows further names, so more places
  // may cite these chapters.
  const names = await ringed.evaluateAll((marks) => marks.map((one) => one.getAttribute('title')));
  expect(names).toEqual(
    expect.arrayContaining(["Carmel — Elijah's Contest", 'Elijah', 'Beersheba', 'Sinai / Horeb']),
  );
  expect(await count(page, '.atlas-revsearch-hit.atlas-covered'), 'none lies under another').toBe(0);
  const map = await page.locator('#map').boundingBox();
  for (const mark of await ringed.all()) {
    const box = await mark.boundingBox();
    // A mark that isn't visible has no box, and so fails here just as one outside the map does.
    expect(box && map && box.x > map.x && box.y > map.y && box.y < map.y + map.height).toBe(true);
  }
  await page.locator('#atlasRevSearchClose').click();
  // Closing the panel takes the rings away, but Elijah, drawn from another set, stays on the map.
  expect([await ringed.count(), await count(page, '#map [title="Elijah"]')]).toEqual([0, 1]);
  const explained = () => count(page, '[data-layer="passage_places"]');
  expect(await explained()).toBe(1);
  await useTool(page, 'where');
  // A new search removes the added places, and their entry in the legend has to go with them.
  await press(page, 'Find places');
  expect(await explained(), 'the legend tells of no marks that have left').toBe(0);
});

test('a panel that a later one would cover waits, and comes back as it was', async () => {
  const page = await openAtlas('#tool=paul');
  // The ids come in the order of the document, not in the order in which the panels were opened.
  const inSight = () => page.locator('[data-corner]:visible').evaluateAll((all) => all.map(({ id }) => id));
  await useTool(page, 'tour');
  await press(page, 'Next ›');
  await useTool(page, 'notes');
  await page.locator('#notesText').fill('Half a thought');
  await useTool(page, 'saved');
  // The third panel has made the tour wait. When the tour returns it is the notes' turn to wait,
  // and Escape brings them back.
  expect(await inSight()).toEqual(['atlasNotesPanel', 'atlasBookmarksPanel']);

  await useTool(page, 'tour');
  expect(await inSight()).toEqual(['atlasBookmarksPanel', 'atlasTourPanel']);
  // The tour was moved on once before it was covered, so it has to return at its second stop.
  expect(await page.textContent('.atlas-tour-narration')).toContain('Stop 2 of 10');
  await page.keyboard.press('Escape');
  expect(await inSight()).toEqual(['atlasNotesPanel', 'atlasBookmarksPanel']);
  expect(await page.inputValue('#notesText')).toBe('Half a thought');
});

test('a path is measured, profiled and saved', async () => {
  // The requests are collected and left open, so the test decides when an answer comes, and which.
  const requests: Route[] = [];
  const page = await openAtlas('', {
    replies: { '**/v1/elevation?*': (route: Route) => requests.push(route) },
  });
  const buttons = () => page.locator('.amp-actions button:visible').allInnerTexts();
  await useTool(page, 'measure');
  await toasted(page, 'Measure: click the map to add points');
  await page.locator('.leaflet-marker-icon[aria-label="Babylon"]').click();
  // While measuring, a click on a marker adds a point and opens no popup. With a single point
  // there is nothing to offer but Clear.
  expect([await buttons(), await count(page, '.leaflet-popup')]).toEqual([['Clear'], 0]);
  await page.mouse.click(900, 150);
  await page.keyboard.press('Enter');
  await toasted(page, 'Measurement finished');
  await expect.poll(() => requests.length).toBe(1);
  // The request has Babylon's own coordinates to six decimals, so the point is the marker's and
  // not the pixel that was clicked.
  expect(requests[0]?.request().url()).toMatch(/\?latitude=32\.540000,.*&longitude=44\.420000,/);
  await requests[0]?.fulfill({ status: 500 });
  await page.getByText('Elevation unavailable').waitFor();

  await press(page, 'Save measurement');
  // The spaces around the label must not be stored.
  await page.getByRole('textbox', { name: 'Optional label for this measurement:' }).fill(' Test ');
  await page.keyboard.press('Enter');
  await toasted(page, 'Measurement saved');
  const [saved] = await stored(page, 'qv_atlas_measurements_v1');
  expect(saved).toMatchObject({
    id: expect.stringMatching(/^m_/),
    notes: 'Test',
    tool: 'ane',
    points: { length: 2 },
  });
  await press(page, '+ Notebook');
  const link = `/atlas/#tool=ane&measurement=${saved.id}`;
  const notes = () => page.evaluate(() => window.BibleNotebook?.list());
  expect(await notes()).toMatchObject([{ title: 'Test', refs: [{ ref: 'Test', link }] }]);

  // The second press comes while the heights are still awaited, and the panel must go on saying
  // so.
  await press(page, 'Profile');
  await press(page, 'Profile');
  await expect.poll(() => requests.length).toBeGreaterThan(1);
  expect(await text(page, '.amp-note')).toBe('Sampling elevation…');
  await page.keyboard.press('Escape');
  await toasted(page, 'Measurement cleared');

  await useTool(page, 'measure');
  await page.mouse.click(800, 150);
  // Escape belongs to the notes that were opened last. The measurement has to survive it with its
  // one point.
  await page.evaluate(() => window.AtlasNotes?.open('Ur'));
  await page.keyboard.press('Escape');
  await page.mouse.dblclick(1000, 150);
  await toasted(page, 'Measurement finished');
  // One click and one double click make two points: the double click adds its point once and
  // finishes the path.
  expect(await count(page, '.amp-dot')).toBe(2);

  // The path is finished, so the marker opens its popup again. The first Escape closes the popup
  // alone, and the next one clears the path.
  await page.locator('.leaflet-marker-icon[aria-label="Babylon"]').click();
  await page.locator('.leaflet-popup').waitFor();
  await page.keyboard.press('Escape');
  await page.locator('.leaflet-popup').waitFor({ state: 'detached' });
  expect(await count(page, '.amp-dot')).toBe(2);
  await page.keyboard.press('Escape');
  await page.locator('.amp-dot').first().waitFor({ state: 'detached' });
  await press(page, 'Undo');
  expect(await count(page, '.amp-dot')).toBe(2);

  await page.keyboard.press('Escape');
  await useTool(page, 'measure');
  await page.mouse.click(800, 150);
  // A double click on a marker has to finish the path as one on the open map does, without a third
  // point.
  await page.locator('.leaflet-marker-icon[aria-label="Babylon"]').dblclick();
  await toasted(page, 'Measurement finished');
  expect(await count(page, '.amp-dot')).toBe(2);

  // Starting anew clears the finished path, and Undo must bring it back.
  await page.evaluate(() => window.AtlasMeasure?.start());
  await press(page, 'Undo');
  expect(await count(page, '.amp-dot')).toBe(2);
});

test('the panel for measuring stands where no place is, and is dragged to another corner', async () => {
  const page = await openAtlas('#tool=exile_return');
  await useTool(page, 'measure');
  const panel = page.locator('#atlasMeasurePanel');
  await panel.waitFor();
  const covered = await panel.evaluate((element) => {
    const own = element.getBoundingClientRect();
    return [...document.querySelectorAll('#map :is(.place-dot, .stop-marker)')].filter((mark) => {
      const { left, right, top, bottom } = mark.getBoundingClientRect();
      // Two boxes overlap when each begins before the other ends, both across and down. A box from
      // 0 to 10 and one from 10 to 20 only touch, and don't count.
      return left < own.right && right > own.left && top < own.bottom && bottom > own.top;
    }).length;
  });
  expect(covered).toBe(0);

  await panel.locator('h2').hover();
  await page.mouse.down();
  // The move is made in four steps, so the page sees a drag and not a single jump. The point lies
  // in the lower right quarter of the window.
  await page.mouse.move(1300, 700, { steps: 4 });
  await page.mouse.up();
  expect(await panel.getAttribute('data-corner')).toBe('bottom right');
});

test('a saved measurement is found again, in My Library and on the map', async () => {
  const path = { id: 'm_1', ts: 1, tool: 'paul', points: [at.philippi, at.corinth], notes: 'By the sea' };
  // The two measurements differ in id and label, and only m_1 has a label.
  const storage = asStorage({ qv_atlas_measurements_v1: [path, { ...path, id: 'm_2', notes: '' }] });
  const page = await openPage('/my-library/', { viewport: { width: 1440, height: 900 }, storage });
  await page.getByText('By the sea').click();
  await page.waitForURL('**/atlas/#tool=paul**');
  await expect.poll(() => count(page, '.amp-dot')).toBe(2);
  expect(await text(page, '.amp-hint')).toBe('By the sea');

  await page.keyboard.press('Escape');
  await useTool(page, 'measure');
  // This takes m_2, the one without a label. The labelled one must stay stored and can still be
  // drawn.
  await page.getByRole('button', { name: 'Delete measurement' }).click();
  await press(page, 'By the sea');
  expect(await count(page, '.amp-dot')).toBe(2);
  expect(await stored(page, 'qv_atlas_measurements_v1')).toMatchObject([{ id: 'm_1' }]);
});

test('heights go with their path, and a closed area is saved as one', async () => {
  const requests: Route[] = [];
  const page = await openAtlas('', {
    replies: { '**/v1/elevation?*': (route: Route) => requests.push(route) },
  });
  const chart = () => page.locator('.amp-chart').isVisible();
  // Requests are counted from 1. The poll wants exactly this many, so a request too many fails the
  // test as well as one that is missing.
  const answer = async (request: number) => {
    await expect.poll(() => requests.length).toBe(request);
    await requests[request - 1]?.fulfill({ json: { elevation: [5, 800] } });
    await expect.poll(chart).toBe(true);
  };
  await useTool(page, 'measure');
  await page.mouse.click(800, 150);
  await page.mouse.click(1000, 150);
  await press(page, 'Profile');
  await answer(1);
  // A third point makes another path, so the heights that were shown no longer belong to it.
  await page.mouse.click(1000, 300);
  expect(await chart()).toBe(false);

  await press(page, 'Profile');
  await expect.poll(() => requests.length).toBe(2);
  // The second request is still open here. The new point must abort it, or its heights would
  // arrive for a path that has changed.
  await page.mouse.click(900, 350);
  await expect.poll(() => requests[1]?.request().failure()?.errorText).toBe('net::ERR_ABORTED');
  expect(await page.locator('.amp-note').isVisible()).toBe(false);

  await press(page, 'Finish');
  await answer(3);
  await press(page, 'Close / Area');
  await answer(4);
  const latitudes = /latitude=([^&]+)/.exec(requests[3]?.request().url() ?? '')?.[1]?.split(',') ?? [];
  // A closed path returns to its start, so the heights are asked for the last side too.
  expect(latitudes.at(-1), 'the way back to the start').toBe(latitudes[0]);

  const figures = await text(page, '.amp-totals');
  expect(figures).toMatch(/Perimeter.+Area/s);
  await press(page, 'Save measurement');
  await page.keyboard.type('Field');
  await page.keyboard.press('Enter');
  await toasted(page, 'Measurement saved');
  await page.goto(new URL('/my-library/', page.url()).href);
  await page.getByText(/^[\d.]+ km² · [\d.]+ mi²$/).waitFor();
  await page.getByText('Field', { exact: true }).click();
  await page.waitForURL('**/atlas/#**');
  // An open path has no perimeter and no area, so equal figures show that the library has kept the
  // path closed.
  await expect.poll(() => text(page, '.amp-totals')).toBe(figures);
});

test('a link starts a tour, and a map without routes says so', async () => {
  const page = await openAtlas('#tool=exodus&tour=1');
  // Paused, so that the tour doesn't move on by itself while its stops are checked.
  await press(page, '❚❚ Pause');
  await press(page, 'Jump to stop 1: Rameses / Goshen');
  expect(await page.locator('.atlas-tour-narration').textContent()).toMatch(
    /Stop 1 of 14\s+Rameses \/ Goshen/,
  );
  // The lookahead refuses "tour" after the place: the address now names the stop and no longer
  // starts the tour.
  expect(new URL(page.url()).hash).toMatch(/^#tool=exodus&place=(?!.*tour)/);
  await press(page, 'Next ›');
  expect(await page.locator('.leaflet-popup [data-qv-id]').last().getAttribute('data-qv-id')).toBe('Succoth');
  // The tour goes on over another map. What is sent to the Builder must still name the Exodus
  // route and link to its set.
  await choose(page, 'ane');
  await press(page, 'Send tour to Builder');
  await toasted(page, 'Added Atlas tour — Exodus Route to Builder Tray');
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    { meta: { link: expect.stringMatching(/^\/atlas\/#tool=exodus&place=Rameses/) } },
  ]);
  await press(page, 'Close tour panel');
  expect(await count(page, '.atlas-tour-marker')).toBe(0);

  // An unknown set has no routes, so no panel may open.
  await page.evaluate(() => window.AtlasPlayback?.start('nowhere'));
  expect(await count(page, '#atlasTourPanel.open')).toBe(0);
  await useTool(page, 'tour');
  expect(await text(page, '.atlas-tour-stops')).toBe(
    'This map has no guided tour routes yet. Try Paul, Jesus, Apostles, Exodus, Abraham, or Pentecost.',
  );
});

/** Gives the label of an order question, which it always gets wrong. */
async function answerQuestion(page: Page, isRight: boolean): Promise<string | undefined> {
  if ((await count(page, '.as-order')) > 0) {
    // If the right first stop happens to stand on top, it is moved down, which makes the order
    // wrong. Any other first stop is wrong already.
    if (/Antioch \(Syria\)|1\. Caesarea/.test(await page.locator('.as-order li').first().innerText())) {
      await page.getByRole('button', { name: 'Move down' }).first().click();
    }
    await press(page, 'Check order');
    return text(page, '.as-prompt b');
  }
  // Several places can share one reference, so each place that has it counts as right. Otherwise
  // an option meant to be wrong could score.
  const names = await page.evaluate(
    (ref) =>
      window.AtlasCore?.getPlaceIndex().flatMap((place) => (place.ref === ref ? place.name : [])) ?? [],
    await text(page, '.as-prompt'),
  );
  const options = await page.locator('.as-option').allInnerTexts();
  await page
    .locator('.as-option')
    .nth(options.findIndex((name) => names.includes(name) === isRight))
    .click();
  return undefined;
}

test('a quiz is scored for the map on which it began, printed, and added to a study', async () => {
  const earlier = { ane: { best: 7, attempts: 1, last: 7, label: 'Ancient Near East', total: 8, at: 1 } };
  const page = await openAtlas('#tool=paul', { storage: asStorage({ qv_atlas_study_v1: earlier }) });
  await useTool(page, 'study');
  expect(await text(page, '.as-progress :first-child')).toBe('Question 1 / 8');
  // The quiz began on Paul's map and must go on with its questions and be scored for it, whatever
  // map is shown.
  await choose(page, 'ane');
  const routes: string[] = [];
  for (let asked = 0; asked < 8; asked++) {
    // Order questions don't count towards the five right answers. Two of them and six others make
    // eight, of which five are right: 5 / 8 is 62.5, shown as 63%.
    const route = await answerQuestion(page, asked - routes.length < 5);
    if (route) routes.push(route);
    // The second click lands on what the next question has put there.
    await page.getByRole('button', { name: asked < 7 ? 'Next question' : 'See results' }).dblclick();
    expect(await count(page, '.as-feedback')).toBe(0);
  }
  // The two order questions may come in either turn, hence the sorting.
  expect(routes.sort()).toEqual(['3rd Journey', 'Voyage to Rome']);
  expect(await text(page, '.as-score')).toBe('5 / 8 (63%)');

  await page.evaluate(() => window.JourneyStudies?.create({ title: 'Acts' }));
  await press(page, 'Add to Journey');
  await press(page, 'Add to: Acts');
  // Puts the item back with another score, as if it came from an earlier attempt. Adding the
  // result again must then put the new score above the old note, not replace it or make a second
  // item.
  await page.evaluate(() => {
    const { JourneyStudies: studies } = window;
    const study = studies?.getActive();
    for (const item of study?.items ?? []) {
      studies?.removeItem(study?.id ?? '', item.id);
      studies?.addItem(study?.id ?? '', { ...item, note: 'Score: 1 / 8 (13%)' });
    }
  });
  await press(page, 'Add to Journey');
  await toasted(page, 'Added to “Acts”');
  // Nothing has changed since, so this time there is only the notice.
  await press(page, 'Add to Journey');
  await toasted(page, "Atlas study — Paul's Journeys is already in Acts");
  expect(await page.evaluate(() => window.JourneyStudies?.getActive()?.items)).toMatchObject([
    {
      kind: 'study',
      label: "Atlas study — Paul's Journeys",
      extra: { url: '/atlas/#tool=paul&quiz=1' },
      note: expect.stringMatching(/^Score: 5 \/ 8 \(63%\)\n\nMissed:.*\n\nScore: 1/s),
    },
  ]);

  await page.evaluate(() => window.AtlasStudyMode?.showRecord());
  expect(await text(page, '.as-score'), 'the result of the map that is shown').toBe('7 / 8');
  await press(page, 'Retry');
  // The class alone hides nothing on the screen that this test relies on; together with the print
  // medium it leaves the worksheet and takes the map away.
  await page.evaluate(() => document.body.classList.add('atlas-printing'));
  await page.emulateMedia({ media: 'print' });
  expect([await page.isVisible('#atlasWorksheet'), await page.isVisible('#map')]).toEqual([true, false]);
  await page.keyboard.press('Escape');
  // There is still one attempt, as the quiz begun by Retry was not finished.
  expect(await stored(page, 'qv_atlas_study_v1')).toMatchObject({ paul: { best: 5, attempts: 1, last: 5 } });
});

test('the link of somebody else’s result begins the quiz', async () => {
  const page = await openAtlas('#tool=paul&quiz=1');
  expect(await text(page, '.as-progress :first-child')).toBe('Question 1 / 8');
});

test('Escape closes the verse that a question has opened, and then the quiz', async () => {
  const page = await openAtlas('#tool=paul');
  await useTool(page, 'study');
  const link = page.locator('#atlasStudyPanel a[href*="/read/"]').first();
  await link.press('Enter');
  // Waits until the verse has the focus, so that Escape is pressed on it and not on the link.
  await page.locator('.verse-popout.open:focus').waitFor();
  await page.keyboard.press('Escape');
  expect([await count(page, '.verse-popout.open'), await count(page, '#atlasStudyPanel.open')]).toEqual([
    0, 1,
  ]);
  // The focus must return to the link, or someone using keys would lose their place in the quiz.
  expect(await link.evaluate((one) => one === document.activeElement)).toBe(true);
  await page.keyboard.press('Escape');
  expect(await count(page, '#atlasStudyPanel.open')).toBe(0);
});

test('a place without a reference is found by a click on its marker', async () => {
  const page = await openAtlas('');
  // The set "few" draws the markers of another set but has one registered place, without a
  // reference. So the question can only be about Babylon, and has no passage to show.
  await page.evaluate(() => {
    window.AtlasCore?.registerTool({ id: 'few', load: window.AtlasCore.MAPS.ane as () => void });
    window.AtlasCore?.registerPlace({ name: 'Babylon', c: [32.54, 44.42], tool: 'few' });
    window.loadTool?.('few');
    window.AtlasStudyMode?.open();
  });
  await page.locator('.leaflet-marker-icon[aria-label="Babylon"]').click();
  expect(await text(page, '.as-feedback')).toMatch(/Correct\s+Yes — Babylon is here\./);
});

test('events are focused by a link, chosen by era, and swept through', async () => {
  const page = await openAtlas('#event=creation');
  expect(await text(page, '.popup-note')).toMatch(/ \(Location is representative\.\)$/);
  expect(await count(page, '[data-layer="era_events"]')).toBe(1);
  expect(await page.evaluate(() => window.AtlasEventFocus?.focused()), 'no other event is shown').toBe(
    'creation',
  );
  await useTool(page, 'era');
  expect(await text(page, '#atlasEraLabel')).toBe('4004 BC – AD 96');
  expect(await text(page, '#atlasEraCount')).toBe('Events in range: 105');
  await page.locator('[data-era="acts"]').click();
  expect(await text(page, '#atlasEraLabel')).toBe('AD 30 – AD 57');
  // The year lies above the upper bound of 57, which has to move along to 70.
  await page.locator('#atlasEraMin').fill('70');
  expect(await text(page, '#atlasEraLabel')).toBe('AD 70 – AD 70');

  await press(page, '▶ Play through history');
  // The page's clock is moved by hand. From 70 to 96 are 26 years, which still make 24 steps of 80
  // ms, so this is exactly one whole sweep.
  await page.clock.runFor(24 * 80);
  expect([await text(page, '#atlasEraLabel'), await text(page, '#atlasEraPlay')]).toEqual([
    'AD 70 – AD 96',
    '▶ Play through history',
  ]);

  await press(page, '▶ Play through history');
  await page.locator('[data-era="acts"]').click();
  // Time for two more steps, which would have changed the label had the playing gone on.
  await page.clock.runFor(200);
  expect(await text(page, '#atlasEraLabel'), 'what the user chooses ends the playing').toBe('AD 30 – AD 57');
  await choose(page, 'paul');
  expect(await count(page, '[data-layer="era_events"]'), 'events come along to another map').toBe(1);

  await press(page, '▶ Play through history');
  await page.evaluate(() => window.AtlasEventFocus?.focus('john_revelation'));
  // A sweep that went on would set its own range again in this time. The popup has to outlast it
  // for its button to be pressed.
  await page.clock.runFor(200);
  await page.locator('[data-event-id="john_revelation"]').click();
  await page.waitForURL('**/timeline/#event=john_revelation');
});

test('without a network the map is exported once, and printed alone', async () => {
  const page = await openAtlas('#tool=paul');
  const downloads: unknown[] = [];
  page.on('download', (download) => downloads.push(download));
  // Both calls are made in one go, so the second comes while the first is at work. It must not
  // lead to a second file.
  const [file] = await Promise.all([
    page.waitForEvent('download'),
    page.evaluate(() => [1, 2].map(() => window.AtlasExport?.exportPNG())),
  ]);
  await toasted(page, 'Image exported');
  expect([file.suggestedFilename(), downloads.length]).toEqual(['atlas-paul.png', 1]);
  const picture = await buffer(await file.createReadStream());
  // A PNG has its width as four bytes, the highest first, from byte 16 on.
  expect(picture.readUInt32BE(16), 'its width').toBe(2 * 1160);
  expect(picture.length, 'more than an empty sheet').toBeGreaterThan(200_000);

  // Whoever has just written a note prints the map, too.
  await page.evaluate(() => window.AtlasNotes?.open('Malta'));
  await page.emulateMedia({ media: 'print' });
  // Emulating the print medium changes the styles but sends no event, so the test sends it itself.
  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')));
  expect(await page.isVisible('#map')).toBe(true);
  await page.evaluate(() => window.dispatchEvent(new Event('afterprint')));
  await page.emulateMedia({ media: 'screen' });
  await page.keyboard.press('Escape');

  await page.locator('#btnAtlasToolSheet').click();
  await press(page, 'Print current map');
  await page.emulateMedia({ media: 'print' });
  expect(await page.locator('.atlas-map-wrap').getAttribute('data-print-title')).toBe(
    "Quorvel Atlas — Paul's Journeys",
  );
  expect([await page.isVisible('#map'), await page.isVisible('#railLeft')]).toEqual([true, false]);
});

test('every stop has its name and number, on the map or in the key under a printed one', async () => {
  const page = await openAtlas('#tool=jesus');
  // Text changes its width when a web font arrives, so the printing begins after the fonts are
  // there.
  await page.evaluate(() => document.fonts.ready);
  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')));
  const untold = await page.evaluate(() => {
    const textOf = (selector: string) =>
      [...document.querySelectorAll(selector)].map((one) => one.textContent.trim());
    const key = textOf('.atlas-print-key-mark').map((text) => text.replace(/\s+/g, ' '));
    return [...document.querySelectorAll<HTMLElement>('#map .atlas-covered')].filter((icon) => {
      // A covered stop labelled "3 Cana of Galilee" is told if some line of the key begins with "3
      // " and its second word, such as "Cana", is in the name. Those left over have neither a
      // visible label nor a line.
      const [number, ...name] = (icon.ariaLabel ?? '').split(' ');
      const isTold = (text: string) =>
        text.startsWith(`${number} `) && name.join(' ').includes(text.split(' ')[1] ?? '');
      return !key.some(isTold);
    }).length;
  });
  expect(untold).toBe(0);
  // Without covered stops the check above would pass on nothing.
  expect(await count(page, '#map .atlas-covered')).toBeGreaterThan(5);
  expect(await count(page, '.atlas-print-key-mark')).toBeGreaterThan(3);
});

test('a printed map explains what is on it, and nothing else', async () => {
  const page = await openAtlas('#tool=paul');
  // Has the key made anew at each call, and picks from it the names of routes that are followed by
  // a bracket.
  const printed = async () => {
    await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')));
    return (await page.locator('.atlas-print-key').innerText()).match(/(\w+ Journey|Voyage to Rome) \(/g);
  };
  expect(await printed()).toEqual(['1st Journey (', '2nd Journey (', '3rd Journey (', 'Voyage to Rome (']);
  await page.getByLabel('2nd Journey').uncheck();
  expect(await printed()).toEqual(['1st Journey (', '3rd Journey (', 'Voyage to Rome (']);
  // Now only part of the map is in view, and just one of the routes passes through it.
  await page.evaluate(() => window._atlasMap?.setView([37.5, 15.2], 8, { animate: false }));
  expect(await printed(), 'around Syracuse').toEqual(['Voyage to Rome (']);
});

test('the card of a tour is about its stop, or there is none', async () => {
  const page = await openAtlas('#tool=exile_return&tour=1');
  await press(page, '❚❚ Pause');
  expect(await page.locator('.atlas-tour-narration').textContent()).toMatch(/Stop 1 of 7\s+Babylon/);
  // This stop has no card of its own on the map, so none may be open, not even that of a
  // neighbour.
  expect(await count(page, '.leaflet-popup')).toBe(0);
});

test("on a narrow window a tool's sheet leaves its buttons free of notices, and a place's card in sight", async () => {
  const page = await openPage('/atlas/#tool=paul', { viewport: { width: 420, height: 800 } });
  await page.locator('.stop-marker').first().waitFor();
  const edge = (selector: string, side: 'top' | 'bottom') =>
    page.locator(selector).evaluate((one, side) => one.getBoundingClientRect()[side], side);
  await page.evaluate(() => window.AtlasMeasure?.start());
  await toasted(page, 'Measure: click the map to add points');
  // Positions grow downwards, so the notice must end before the panel begins.
  expect(await edge('.hub-toast', 'bottom')).toBeLessThan(await edge('#atlasMeasurePanel', 'top'));

  // The measuring is stopped first, so that the quiz's sheet is the one that the place's card has
  // to clear.
  await page.evaluate(() => {
    window.AtlasMeasure?.stop();
    window.AtlasStudyMode?.open();
    window.AtlasCore?.focusPlace('Miletus');
  });
  // Polled, because the map may still be moving. A positive difference means that the card ends
  // above the sheet.
  await expect
    .poll(async () => (await edge('#atlasStudyPanel', 'top')) - (await edge('.leaflet-popup', 'bottom')))
    .toBeGreaterThan(0);
});
