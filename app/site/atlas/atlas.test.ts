/*
 * Drives the atlas page in a browser and checks what a user meets there: maps, address, history,
 * cards, menus and panels. A test opens the page with a chosen address, acts by click, key or a
 * function the page puts on window, and compares the fragment, the history state and the elements
 * shown. The short readers below ask the live page at each call, so they also serve inside a poll.
 * Steps that start a move, a navigation or a toast are followed by a wait or a poll where the next
 * check depends on their end.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { focusedText, openPage, type PageOptions } from '../../../tools/testing/page';
import { addressIn, openSplit, paneOf } from '../../../tools/testing/split';

const WIDE = { width: 1440, height: 900 };

/**
 * Opens the atlas and returns once a tool button is marked active, which is how these tests know
 * that a set is loaded. The button need only be attached, so the helper also works on a narrow
 * screen where the list may be out of sight. The options are spread last, so a test can replace
 * the wide viewport.
 */
async function openAtlas(address = '', options: PageOptions = {}): Promise<Page> {
  const page = await openPage(`/atlas/${address}`, { viewport: WIDE, ...options });
  await page.locator('.tool-btn.active').waitFor({ state: 'attached' });
  return page;
}

/**
 * Reads the set from the marked button and not from the address, so a test can tell whether the
 * map really followed the history.
 */
const loadedSet = (page: Page) => page.locator('.tool-btn.active').getAttribute('data-id');
const fragment = (page: Page) => page.evaluate(() => location.hash);
/**
 * The history state holds the set's id and a depth, which counts the atlas's own steps from 0 at
 * the entry where the user came in.
 */
const entry = (page: Page) => page.evaluate(() => history.state);
const toast = (page: Page) => page.locator('.hub-toast').textContent();
/**
 * Leaflet fades a closed popup out before it removes it, so two can be in the document for a
 * moment. The last is the one added latest.
 */
const openPlace = (page: Page) =>
  page.locator('.leaflet-popup [data-qv-id]').last().getAttribute('data-qv-id');
const choose = (page: Page, label: string) => page.locator('.tool-btn', { hasText: label }).click();

/**
 * Changes the fragment as a followed link would and waits for the event. The listener is added
 * before the hash is set, and after the page's own listeners, so those have been called when the
 * promise resolves. An address equal to the present one fires no event, and the call would then
 * hang.
 */
async function goTo(page: Page, address: string): Promise<void> {
  await page.evaluate(
    (hash) =>
      new Promise((changed) => {
        window.addEventListener('hashchange', changed, { once: true });
        location.hash = hash;
      }),
    address,
  );
}

/**
 * Opens a place by name and then runs the page's controlled clock on by 300 ms, so that timers
 * started by the move fire without a real wait.
 */
async function focusPlace(page: Page, name: string): Promise<void> {
  await page.evaluate((name) => window.AtlasCore?.focusPlace(name), name);
  await page.clock.runFor(300);
}

// The walk over the maps runs inside the page in one call and gathers its findings as strings, so
// a single failure names each set and label concerned instead of stopping at the first.
test('the atlas starts on its first map, and each of the eighteen comes whole, with no label on another', async () => {
  const page = await openAtlas();
  expect([await fragment(page), await entry(page)]).toEqual([
    '#tool=ane',
    { tool: 'atlas', depth: 0, id: 'ane' },
  ]);
  // Index 13 is the fourteenth label. Its ampersand reads back as a plain character, which it
  // would not do had the label been escaped twice.
  const labels = await page.locator('.tool-btn .tname').allTextContents();
  expect([labels.length, labels[13]]).toEqual([18, 'The Spies & the Conquest']);
  // The label boxes are measured below. Before the fonts are ready they would have the widths of a
  // fallback font.
  await page.evaluate(() => document.fonts.ready);

  const faults = await page.evaluate(async () => {
    const found: string[] = [];
    for (const { id, desc } of window.TOOLS ?? []) {
      window.loadTool?.(id);
      if (document.querySelector('#dynamicPanel .desc')?.textContent !== desc)
        found.push(`${id} has no panel`);
      // The index covers the places of all sets, so it is narrowed to the set just loaded. A name
      // in it that leads to no layer means that the set was drawn incompletely.
      const own = window.AtlasCore?.getPlaceIndex().filter(({ tool }) => tool === id) ?? [];
      for (const { name } of own) if (!window.atlasFindLayerByName?.(name)) found.push(`${id} lacks ${name}`);
      // Fewer marks than places are allowed, since a place may be drawn in another way. More marks
      // than places can only be left over from the set before.
      const marks = document.querySelectorAll('#map :is(.stop-marker, .place-dot)').length;
      if (marks > own.length) found.push(`${id} has marks of another set`);

      // Microtasks run in the order they were queued, so one that the load queued to arrange the
      // labels has run before they are measured.
      await new Promise<void>(queueMicrotask);
      const lettering = [...document.querySelectorAll('.map-label, .tribe-label')];
      // The option makes a label with visibility hidden count as not shown. Without it such a
      // label would pass as visible and be compared with the others.
      const shown = lettering.filter((label) => label.checkVisibility({ visibilityProperty: true }));
      // These three sets must show every label. Elsewhere a label may be hidden to make room, and
      // only the shown ones are compared.
      if (['ane', 'tribes', 'geography'].includes(id) && shown.length < lettering.length)
        found.push(`${id} hides names`);
      shown.forEach((label, index) => {
        // Each label is compared with those before it in the list, so a pair is measured once and
        // no label is compared with itself.
        const a = label.getBoundingClientRect();
        for (const other of shown.slice(0, index)) {
          const b = other.getBoundingClientRect();
          // The smallest of the four distances is how deep two boxes overlap, and it is negative
          // when they are apart. Boxes from 0 to 60 and from 50 to 110 on one line, 14 high, give
          // min(10, 110, 14, 14) = 10, which is reported. Up to 2 pixels are let pass.
          const shared = Math.min(a.right - b.left, b.right - a.left, a.bottom - b.top, b.bottom - a.top);
          if (shared > 2) found.push(`${id}: ${label.textContent} lies on ${other.textContent}`);
        }
      });
    }
    return found;
  });
  expect(faults).toEqual([]);

  // Unticking the route takes away the drawn paths and leaves the fourteen stops.
  await choose(page, 'Exodus Route');
  await page.getByLabel('Show route line').uncheck();
  expect([await page.locator('#map path').count(), await page.locator('.stop-marker').count()]).toEqual([
    0, 14,
  ]);
  // Choosing the set that is already shown draws it anew, with the box ticked and the route back.
  await choose(page, 'Exodus Route');
  // The line, and the rim under it.
  expect([
    await page.locator('#map path').count(),
    await page.getByLabel('Show route line').isChecked(),
  ]).toEqual([2, true]);
  expect(await page.locator('.toggle-row .zan-vref').count(), 'no link in a check box').toBe(0);
});

// At 420 pixels wide the marks lie over one another, so a stop can be reached in two ways: by a
// click on its own mark, or through the pile that the popup of the mark above it lists. Both ways
// feed one set, which must come to 42.
test('on a narrow map a click leads to every one of the forty-two stops of Jesus', async () => {
  const page = await openAtlas('#tool=jesus', { viewport: { width: 420, height: 900 } });
  await page.evaluate(() => document.fonts.ready);
  const reached = await page.evaluate(() => {
    const map = window._atlasMap;
    // The view is kept from before the first click, because each mark is tried from this same
    // position.
    const [middle, zoom] = [map?.getCenter() ?? { lat: 0, lng: 0 }, map?.getZoom()];
    const found = new Set<string | undefined>();
    for (const mark of document.querySelectorAll<HTMLElement>('#map .leaflet-marker-icon')) {
      // The popup before has moved the map.
      map?.closePopup().stop().setView(middle, zoom, { animate: false });
      const { x, y, width, height } = (mark.firstElementChild as Element).getBoundingClientRect();
      // This gives the topmost element at the middle of the mark, or null when the point lies
      // outside the viewport. A mark that is covered there is passed over, and has to turn up in
      // another mark's pile.
      const hit = document.elementFromPoint(x + width / 2, y + height / 2);
      if (!hit || !mark.contains(hit)) continue;
      hit.dispatchEvent(new MouseEvent('click', { bubbles: true }));
      const popup = [...document.querySelectorAll('.leaflet-popup')].at(-1);
      const others = [...(popup?.querySelectorAll('.popup-pile .stop-marker') ?? [])];
      // Stops are told apart by the markup of their sign. One that is both clicked and listed in a
      // pile counts once.
      for (const sign of [mark.firstElementChild, ...others]) found.add(sign?.outerHTML);
    }
    return found.size;
  });
  expect(reached).toBe(42);

  // The pile's buttons work as links between cards: the press opens the other stop's card, and the
  // keyboard focus moves into it.
  await page.evaluate(() => window.atlasFindLayerByName?.('Bethlehem')?.openPopup());
  await page.locator('.popup-pile').last().getByRole('button', { name: 'Jerusalem (entry)' }).click();
  await expect.poll(() => openPlace(page)).toBe('Jerusalem (entry)');
  expect(await focusedText(page)).toContain('Jerusalem (entry)');
});

// One card is followed through its buttons: copying the coordinates, adding to the builder and
// going on to a study. Clipboard permission is granted at the start because the test reads back
// what was copied.
test("a link to a place opens its card, and the card's buttons hand the place on", async () => {
  const page = await openAtlas('#tool=galilee&place=Capernaum', {
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  await page.locator('.city-popup').waitFor();
  expect(await openPlace(page)).toBe('Capernaum');
  // The blurb on the card must also be in the text that the builder button carries.
  const said = (await page.locator('.city-blurb').textContent()) ?? '?';
  expect(await page.locator('.popup-builder-btn').getAttribute('data-text')).toContain(said);
  await page.getByRole('button', { name: 'Copy coords' }).click();
  // Coordinates are copied with five decimals, latitude first, and trailing zeros are kept.
  await expect.poll(() => toast(page)).toBe('32.88000, 35.57000');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('32.88000, 35.57000');
  // The view is written behind the place, so the link also holds the position of the map.
  expect(await fragment(page)).toMatch(/^#tool=galilee&place=Capernaum&view=/);

  await focusPlace(page, 'Tabgha (loaves & fishes)');
  // The double click must leave one item: an array in toMatchObject has to match in length too, so
  // a second copy would fail the check.
  await page.getByRole('button', { name: '＋ Builder' }).dblclick();
  expect(await page.evaluate(() => window.BuilderTray?.items())).toMatchObject([
    {
      label: 'Atlas: Tabgha (loaves & fishes)',
      text: expect.stringMatching(/shore\.\nReference: Mark 6:30–44; .*John 6:1–14; 21:1–14$/),
      source: 'Atlas',
    },
  ]);

  // Choosing another set drops the place and the view from the address, since both belonged to the
  // map before.
  await choose(page, 'Tribal Allotments');
  expect(await fragment(page)).toBe('#tool=tribes');
  await focusPlace(page, 'Dan');
  expect(await page.locator('.popup-note em').textContent()).toContain('Laish');
  // A tribe's area has a card but no single point to copy, and the button says so in the toast.
  await page.getByRole('button', { name: 'Copy coords' }).click();
  expect(await toast(page)).toBe('Coordinates unavailable');

  // The same text goes in for all four arguments. Written raw, it would close an attribute and
  // begin an image. Escaped, it creates no image and reads back unchanged, both as the text of the
  // note and from the button's data attribute.
  const hostile = await page.evaluate(() => {
    const text = '"><img src=x onerror=alert(1)><!-- & -->';
    const box = Object.assign(document.createElement('div'), {
      innerHTML: window.AtlasCore?.popupHtml(text, text, text, text),
    });
    const texts = [box.querySelector('.popup-note')?.textContent, box.querySelector('button')?.dataset.qvId];
    return [box.querySelector('img'), ...texts.map((shown) => shown === text)];
  });
  expect(hostile).toEqual([null, true, true]);

  await page.getByRole('button', { name: 'Study this place' }).click();
  // Waiting for the commit is enough, because only the address of the new page is checked and not
  // its content.
  await page.waitForURL(/\/explorer\/\?topic=Dan/, { waitUntil: 'commit' });
});

// The home page is opened first so that the history holds an entry outside the atlas for the last
// Back to return to. The depth in the state tells which steps are the atlas's own.
test('Back goes through the maps that were chosen, and then to where the user came from', async () => {
  const page = await openPage('/', { viewport: WIDE });
  // The id is in capitals here, yet the entry is later found under paul, so case does not matter
  // in the address.
  await page.goto('/atlas/#tool=PAUL');
  await choose(page, 'Exodus Route');
  expect(await entry(page)).toEqual({ tool: 'atlas', depth: 1, id: 'exodus' });

  // A place of another set takes its address along, and is one step.
  await goTo(page, '#place=Bethel');
  // The short name Bethel finds the place listed as Bethel / Ai, and the address is rewritten with
  // the set and the full name.
  expect([await fragment(page), await openPlace(page)]).toEqual([
    expect.stringMatching(/^#tool=abraham&place=Bethel%20%2F%20Ai&/),
    'Bethel / Ai',
  ]);
  // Another name for a set is replaced in the address by the set's own id, and the change still
  // counts as one step.
  await goTo(page, '#tool=holy-land');
  expect([await fragment(page), await entry(page)]).toEqual([
    '#tool=geography',
    { tool: 'atlas', depth: 3, id: 'geography' },
  ]);

  // Going back must walk along the existing entries. If the button loaded the older map as a new
  // step, the length would grow.
  const length = await page.evaluate(() => history.length);
  // The position in the list is the depth, and reversing gives the order of the walk: abraham at
  // 2, exodus at 1, paul at 0.
  for (const [depth, id] of [...['paul', 'exodus', 'abraham'].entries()].reverse()) {
    await page.click('#btnBackTool');
    await expect.poll(() => entry(page)).toMatchObject({ depth, id });
    expect(await loadedSet(page)).toBe(id);
  }
  expect(await page.evaluate(() => history.length)).toBe(length);
  // At depth 0 no step of the atlas is left, so the same button now leaves for the home page.
  await page.click('#btnBackTool');
  await page.waitForURL((url) => url.pathname === '/');

  // A map note has no map of its own.
  await page.goto('/atlas/#place=Corinth');
  // Opening straight at a place does not count as a step: the set is found for it and the depth
  // stays 0.
  await expect.poll(() => openPlace(page)).toBe('Corinth');
  expect(await entry(page)).toEqual({ tool: 'atlas', depth: 0, id: 'paul' });
  // Nor has a word that names a place, whose link says the first one. The map may still be moving when it is followed.
  await page.evaluate(() => {
    // The browser delivers hashchange in a later task. The moveend fired on the next line is
    // therefore handled while the address already names the new place and the old map still
    // stands, and it must not overwrite that address.
    location.hash = '#tool=ancient-near-east&place=Nazareth';
    window._atlasMap?.fire('moveend');
  });
  await expect.poll(() => openPlace(page)).toContain('Nazareth');
  // Settling on the first matching place rewrites the entry that the link made and adds no second
  // one.
  expect((await entry(page))?.depth).toBe(1);
});

// Sets up a view that differs from the default in three ways, namely hidden journeys, one open
// card and a fractional zoom, and expects the same after a reload and after Back.
test('what one sees of a map is there again after a reload, and on the way back', async () => {
  const page = await openAtlas('#tool=paul');
  const marks = () => page.locator('#map .stop-marker').count();
  await page.getByLabel('1st Journey').uncheck();
  await page.getByLabel('Voyage to Rome').uncheck();
  // Three journeys begin at Antioch.
  await page.evaluate(() => {
    // The visits share a name, so the reference picks the one wanted. Looking it up by name alone
    // could open another visit's card.
    const visits = window.AtlasCore?.getPlaceIndex().filter(({ name }) => name === 'Antioch (Syria)');
    window.AtlasCore?.jumpToPlace(visits?.find(({ ref }) => ref === 'Acts 18:23'));
    // Without animation the zoom is final at once, so the values read next do not belong to a map
    // still moving.
    window._atlasMap?.setZoom(7.5, { animate: false });
  });
  // The number of marks stands for the hidden journeys, the reference for the open visit, and the
  // zoom for the position.
  const seen = async () => [
    await marks(),
    await page.locator('.leaflet-popup .city-ref').innerText(),
    await page.evaluate(() => window._atlasMap?.getZoom()),
  ];
  const before = await seen();
  // The count of marks has no fixed value here and is only compared with itself later. The other
  // two are checked now, so that a failed setup cannot match a failed return.
  expect(before.slice(1)).toEqual(['Acts 18:23', 7.5]);
  await page.reload();
  await page.locator('.tool-btn.active').waitFor();
  expect(await seen()).toEqual(before);
  expect(await page.getByLabel('1st Journey').isChecked()).toBe(false);

  // The detour leaves the old address without a trace of the first map, so what Back restores has
  // to come from the history entry.
  await choose(page, 'Exodus Route');
  expect(await fragment(page)).toBe('#tool=exodus');
  await page.click('#btnBackTool');
  await expect.poll(() => loadedSet(page)).toBe('paul');
  expect(await seen()).toEqual(before);
});

// The index gives the visits in order, so the first one belongs to the first journey. Asking for
// it has to tick that journey's box again and leave the second alone, although the second has a
// visit to the same town.
test('a place that is hidden with its journey comes back when it is asked for, and no other visit', async () => {
  const page = await openAtlas('#tool=paul');
  const boxes = [page.getByLabel('1st Journey'), page.getByLabel('2nd Journey')];
  for (const box of boxes) await box.uncheck();
  await page.evaluate(() => {
    const visits = window.AtlasCore?.getPlaceIndex().filter(({ name }) => name === 'Antioch (Syria)');
    window.AtlasCore?.jumpToPlace(visits?.[0]);
  });
  expect(await page.locator('.leaflet-popup .city-ref').innerText()).toBe('Acts 13:1–3');
  expect(await Promise.all(boxes.map((box) => box.isChecked()))).toEqual([true, false]);
});

test('each visit to a place goes into the tray, the notes and a study', async () => {
  const page = await openAtlas('#tool=jesus');
  await page.evaluate(() => window.JourneyStudies?.create({ title: 'Sunday' }));
  // The last visit is repeated on purpose. Two visits with one name are two entries, but the same
  // visit sent twice must be kept once in each of the three stores.
  for (const visit of ['John 11:1–44', 'John 12:1–8', 'John 12:1–8']) {
    await goTo(page, `#tool=jesus&place=Bethany&visit=${encodeURIComponent(visit)}`);
    // The wait looks for the visit's own reference, because the popups of the three rounds share
    // the name Bethany.
    await page.locator('.leaflet-popup', { hasText: visit }).waitFor();
    await page.getByRole('button', { name: '＋ Builder' }).click();
    await page.getByRole('button', { name: 'Actions for Bethany' }).click();
    await page.getByRole('menuitem', { name: 'Add to Journey study' }).click();
    // Either message will do, as the third round meets an item that is already there.
    await expect.poll(() => toast(page)).toMatch(/^(Added to|Bethany is already in) Sunday$/);
    await page.getByRole('button', { name: 'Actions for Bethany' }).click();
    await page.getByRole('menuitem', { name: 'Send to Notebook' }).click();
    await expect.poll(() => toast(page)).toMatch(/^(Added Bethany to|Bethany is already in) /);
    // The notebook has opened over the map.
    await page.keyboard.press('Escape');
    // The next round clicks on the map, which it could not do while the notebook is still closing
    // above it.
    await page.locator('.bn-root.open').waitFor({ state: 'hidden' });
  }
  // The three stores keep the link under different names, so each is reduced to a plain list of
  // links. The study hands out its latest item first and is turned round to match the others.
  const links = await page.evaluate(() => [
    window.BuilderTray?.items().map(({ meta }) => meta?.link),
    window.BibleNotebook?.list().flatMap(({ refs }) => refs.map(({ link }) => link)),
    window.JourneyStudies?.list()[0]
      ?.items.map(({ extra }) => extra?.url)
      .reverse(),
  ]);
  // The dash of a range is encoded as %E2%80%93, so the 44 after it in the first link is the last
  // verse.
  const visits = ['John%2011%3A1%E2%80%9344', 'John%2012%3A1%E2%80%938'];
  const expected = visits.map((visit) => `/atlas/#tool=jesus&place=Bethany&visit=${visit}`);
  expect(links).toEqual([expected, expected, expected]);
});

// In a window of its own the button leaves the atlas at depth 0. In a pane it is disabled there
// instead, and becomes usable once a set has been chosen in the pane.
test("in a pane, Back goes through the atlas's own steps and no further", async () => {
  const page = await openSplit('/', '/atlas/#tool=paul', { viewport: WIDE });
  const pane = await paneOf(page, 'R');
  await pane.locator('.tool-btn.active').waitFor({ state: 'attached' });
  expect(await pane.isDisabled('#btnBackTool')).toBe(true);
  await pane.click('#btnAtlasTools');
  await pane.getByRole('menuitem', { name: 'Exodus Route' }).click();
  await pane.click('#btnBackTool');
  await expect.poll(addressIn(page, 'R')).toMatch(/#tool=paul$/);
  await expect.poll(() => pane.isDisabled('#btnBackTool')).toBe(true);
});

test('an address starts the study tools once, and an unknown set starts no tour', async () => {
  // The reference in the query is moved into the fragment, with its plus sign read as a space, and
  // the unknown set gives way to the first map.
  const page = await openAtlas('?q=John+3:16#tool=nothing');
  expect(page.url()).toMatch(/\/atlas\/#tool=ane&ref=John%203%3A16/);
  // The handle keeps the list alive in the page, so calls made by the later addresses are still
  // added to it. The study tools are replaced by recorders that note what they were started with.
  const calls = await page.evaluateHandle(() => {
    const heard: string[] = [];
    const hear = (what: string) => heard.push(what);
    Object.assign(window, {
      AtlasReverseSearch: { run: hear, asked: () => '' },
      AtlasEventFocus: { focus: hear, focused: () => '' },
      AtlasPlayback: { start: hear },
    });
    return heard;
  });
  // Four addresses lead to three calls: the unknown set starts no tour, and spies is another name
  // for conquest, which is the id that the tour receives.
  for (const address of ['#ref=Acts%202', '#event=ruth', '#tool=nothing&tour=1', '#tool=spies&tour=1'])
    await goTo(page, address);
  expect([await calls.jsonValue(), await fragment(page)]).toEqual([
    ['Acts 2', 'ruth', 'conquest'],
    '#tool=conquest',
  ]);
});

test('a reference opens beside the map, with the book that the list left out', async () => {
  const page = await openAtlas('#tool=abraham');
  await page.getByRole('button', { name: '1 Ur of the Chaldees' }).click();
  const links = page.locator('.city-ref a');
  // The second reference stands in the list without its book, and its link must still name
  // Genesis. The first keeps the full stop of the abbreviation as it was written.
  expect(await links.evaluateAll((all) => all.map((link) => link.getAttribute('href')))).toEqual([
    '/read/?ref=Gen.%2011%3A28%2C31',
    '/read/?ref=Gen%2015%3A7',
  ]);
  await links.last().click();
  const buttons = page.locator('.verse-popout.open .atlas-qv-btn');
  // Opened from a place's card, the verse window offers actions for the verse and for the place.
  // Opened from the legend further down, it has no place and offers the verse alone.
  expect([await page.textContent('#vpTitle'), ...(await buttons.allTextContents())]).toEqual([
    'Gen 15:7',
    '⋯ Verse',
    '⋯ Place',
  ]);
  await page.locator('.verse-popout').getByText('I am the LORD that brought thee out of Ur').waitFor();
  await buttons.last().click();
  await page.getByRole('menuitem', { name: 'Show on Atlas' }).waitFor();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await choose(page, "Paul's Journeys");
  await page.locator('.legend-row a').first().click();
  expect([await page.textContent('#vpTitle'), ...(await buttons.allTextContents())]).toEqual([
    'Acts 13–14',
    '⋯ Verse',
  ]);
  await page.click('#vpClose');
  expect(await buttons.count()).toBe(0);
  // Following the references has neither left the atlas nor opened another tab.
  expect([new URL(page.url()).pathname, page.context().pages().length]).toEqual(['/atlas/', 1]);
});

test('the Maps menu finds a place on any map, and lists a set that came late', async () => {
  const page = await openAtlas('#tool=paul', { viewport: { width: 420, height: 800 } });
  await page.evaluate(() => {
    // This set is registered after the page has started, and its label holds tags that must be
    // shown as letters wherever the menu prints it.
    window.AtlasCore?.registerTool({ id: 'late', label: '<b>Late</b>', load() {} });
    window.AtlasCore?.registerPlace({ name: 'Zoar', c: [31.04, 35.48], tool: 'late' });
    const { loadTool } = window;
    // Wraps the function on window. The title later shows that the menu calls the name found there
    // at that time, and so respects a wrapper.
    window.loadTool = (id) => {
      document.title = `wrapped ${id}`;
      loadTool?.(id);
    };
  });
  await page.click('#btnAtlasTools');
  expect(await page.textContent('.atlas-maps-item.active .num')).toBe('7');
  expect(await page.locator('.lbl-name').last().textContent()).toBe('<b>Late</b>');
  // No field is clicked first, so this works only if opening the menu puts the focus in the search
  // field.
  await page.keyboard.type('zoar');
  expect(await page.locator('.apr-tool').allTextContents()).toEqual(['<b>Late</b>']);
  // The letters are added to the field, which now holds zoarxyz. Nothing matches, Enter leaves the
  // menu open, and the text is offered as a word search instead.
  await page.keyboard.type('xyz');
  await page.keyboard.press('Enter');
  expect(await page.innerText('.atlas-place-none')).toBe('No places found');
  expect(await page.getAttribute('#atlasPlaceResults a', 'href')).toBe('/strongs/?q=zoarxyz');
  await page.fill('#atlasPlaceSearch', 'mark 17:2');
  expect(await page.innerText('#atlasPlaceResults')).toBe('Mark has 16 chapters.');
  // A wrong reference does not spoil a right one beside it: Jericho is listed and the remark on
  // Mark stays.
  await page.fill('#atlasPlaceSearch', 'mark 17:2, joshua 6:20');
  expect(await page.locator('.apr-name').first().textContent()).toBe('Jericho');
  expect(await page.innerText('.atlas-place-none')).toBe('Mark has 16 chapters.');
  await page.fill('#atlasPlaceSearch', 'what is the armageddon');
  expect(await page.locator('.apr-name').first().textContent()).toBe('Megiddo');
  // Escape with text in the field empties it and keeps both the menu and the focus, as the next
  // keys start a new search.
  await page.keyboard.press('Escape');
  await page.keyboard.type('je');
  expect(await page.locator('.atlas-place-result').count()).toBe(12);
  await page.keyboard.press('Enter');
  // Enter takes the first result and loads its set through the wrapper.
  expect([await page.title(), await openPlace(page)]).toEqual(['wrapped prophets', 'Jeremiah']);

  await page.click('#btnAtlasTools');
  await page.keyboard.type('mediterranean');
  await page.keyboard.press('Enter');
  // The point is given as latitude and longitude and lies in the open sea, so the map has moved to
  // the water that was asked for.
  expect(await page.evaluate(() => window._atlasMap?.getBounds().contains([33.7, 21.5]))).toBe(true);

  await page.click('#btnAtlasTools');
  expect(await page.inputValue('#atlasPlaceSearch')).toBe('');
  await page.getByRole('menuitem', { name: 'Seven Churches The' }).click();
  expect([await fragment(page), await page.getAttribute('#btnAtlasTools', 'aria-expanded')]).toEqual([
    '#tool=churches',
    'false',
  ]);
});

test('the Tools sheet presses the tools, among them the index of the map', async () => {
  const page = await openAtlas('#tool=paul');
  // Names the focused element by its id, or by its text if it has none, as with the buttons inside
  // the sheet.
  const focused = () =>
    page.evaluate(() => document.activeElement?.id || document.activeElement?.textContent?.trim());
  await page.click('#btnAtlasToolSheet');
  expect([await page.locator('.atlas-tool-row').count(), await focused()]).toEqual([9, 'atlasToolsClose']);
  // Going back from the first control leads to the last one, so the focus stays inside the sheet
  // while it is open.
  await page.keyboard.press('Shift+Tab');
  expect(await focused()).toBe('⎙ Print');
  await page.keyboard.press('Escape');
  expect(await focused()).toBe('btnAtlasToolSheet');

  // A state can be set for a key before its button exists. The button is then mounted and taken
  // off the page at once: its row remains and shows as pressed, but there is nothing left to
  // press.
  await page.evaluate(() => {
    window.AtlasTools?.setActive('late', true);
    window.AtlasTools?.mount('btnLate', { key: 'late' }).remove();
  });
  await page.click('#btnAtlasToolSheet');
  await page.getByRole('button', { name: 'btnLate', pressed: true }).click();
  expect(await toast(page)).toBe('Tool unavailable');

  await page.click('#btnAtlasToolSheet');
  await page.click('[data-tool-key="index"]');
  expect([await focused(), await page.locator('.atlas-index-show').count()]).toEqual(['atlasIndexPanel', 36]);
  await page.getByRole('button', { name: 'Show Berea on map' }).click();
  // On a wide screen the index stays open beside the map while the card is shown.
  expect([await openPlace(page), await page.isVisible('#atlasIndexPanel')]).toEqual(['Berea', true]);
  const rightEdge = (selector: string) =>
    page.locator(selector).evaluate((one) => one.getBoundingClientRect().right);
  // The map glides, so the edge is polled. The card must end more than 440 pixels left of the
  // panel's right edge: with the panel ending at 1440, left of 1000.
  await expect
    .poll(() => rightEdge('.leaflet-popup'))
    .toBeLessThan((await rightEdge('#atlasIndexPanel')) - 440);
  // At this width the card and the index do not fit side by side, so showing a place closes the
  // index.
  await page.setViewportSize({ width: 840, height: 800 });
  await page.getByRole('button', { name: 'Show Athens on map' }).click();
  expect(await page.isVisible('#atlasIndexPanel')).toBe(false);
});

test('the Tab key leads from an open card’s mark to the card, and the map follows', async () => {
  const page = await openAtlas('#tool=paul&place=Corinth');
  await page.locator('.leaflet-popup').waitFor();
  await page.focus('#map');
  // The first Tab into the map goes to the mark of the open card, not to the first mark in the
  // document.
  await page.keyboard.press('Tab');
  const focusedMark = () => page.locator('.leaflet-marker-pane :focus').getAttribute('title');
  expect(await focusedMark()).toBe('Corinth');
  // The arrow keys carry the focus from mark to mark, away from the one whose card is open.
  for (let step = 0; step < 8; step++) await page.keyboard.press('ArrowRight');
  expect(await focusedMark()).not.toBe('Corinth');
  await page.keyboard.press('Tab');
  const card = page.locator('.leaflet-popup:focus-within');
  // The card may have been moved out of sight by then, and the map has to bring it back. Escape
  // afterwards returns the focus to the mark that the card belongs to.
  await expect.poll(async () => (await card.boundingBox())?.x).toBeGreaterThan(0);
  await page.keyboard.press('Escape');
  expect(await focusedMark()).toBe('Corinth');
});

test('the tiles are chosen by key alone, and the choice closes behind the user', async () => {
  const page = await openAtlas();
  const box = page.locator('.leaflet-control-layers');
  const isOpen = () => box.evaluate((one) => one.classList.contains('leaflet-control-layers-expanded'));
  await box.locator('a').press('Enter');
  // For a moment the library takes no choice, lest the touch that opens it made one.
  await page.clock.runFor(10);
  // The arrow moves within the group of radio buttons and chooses at the same time, as browsers
  // do, so no Enter is needed.
  await page.keyboard.press('ArrowDown');
  expect(await box.getByLabel('Parchment').isChecked()).toBe(true);
  await page.keyboard.press('Escape');
  expect([await isOpen(), await box.locator('a').evaluate((one) => one === document.activeElement)]).toEqual([
    false,
    true,
  ]);
  // The focus went back to the button on Escape, so Enter opens the choice again. Tab then closes
  // it by moving the focus out.
  await page.keyboard.press('Enter');
  expect(await isOpen()).toBe(true);
  await page.keyboard.press('Tab');
  expect(await isOpen()).toBe(false);
});

test('a card plays its video, lives without it, and keeps still for those who ask', async () => {
  // Media requests are answered with 404, except for jerusalem.mp4, which this handler leaves
  // unanswered.
  const page = await openAtlas('', {
    replies: {
      '**/media/*': (route: Route) =>
        route.request().url().endsWith('jerusalem.mp4') || route.fulfill({ status: 404 }),
    },
  });
  await focusPlace(page, 'Jerusalem');
  // The handle holds on to this strip after its card is gone, so the test can see below that the
  // old card lost its live state and its additional elements.
  const strip = await page.locator('.city-media.als-has-live').elementHandle();
  expect(await page.getAttribute('.city-still + video source', 'src')).toBe('media/jerusalem.mp4');

  await focusPlace(page, 'Marah');
  expect(await strip?.evaluate((one) => [one.className, one.childElementCount])).toEqual(['city-media', 1]);
  // The picture of this place is not to be had, so drawn layers take its place, and neither a
  // video nor a loaded still remains.
  await expect.poll(() => page.locator('.als-sway .als-layer > *').count()).toBe(11);
  expect(await page.locator('video, .city-still.loaded').count()).toBe(0);

  // The wish for less motion takes effect on the card that is already open. A card opened
  // afterwards gets the plain decoration from the start.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await expect.poll(() => page.locator('.als-layer').count()).toBe(0);
  await focusPlace(page, 'Elim');
  expect(await page.getAttribute('.city-media', 'class')).toBe('city-media als-decorated');
});
