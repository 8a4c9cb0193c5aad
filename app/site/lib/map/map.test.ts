/*
 * Opens the gallery page in a browser and judges its map by what is painted there: pixels read
 * from the ground's canvases, the class that a finished canvas carries, and text that shows or
 * hides. Replies given to the page stand in for the ground's data and for a tile service. Painting
 * takes its time, so each test first waits for a sign of it and then checks the rest once.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

/** The ground's colour at a place of the gallery's map, which shows 31.5° north, 35.2° east at zoom 7. */
function colourAt(page: Page, lat: number, lng: number): Promise<string> {
  // Web Mercator as a share of the world's height, counted from the equator: north is negative, as
  // y grows downwards on the screen.
  const down = (degrees: number) => -Math.asinh(Math.tan((degrees * Math.PI) / 180)) / (2 * Math.PI);
  const world = 256 * 2 ** 7;
  // Pixels from the map's centre. For 31.25, 34.8 that is about 36 to the left and 27 down, in a
  // world 32768 wide.
  const offset = { x: ((lng - 35.2) / 360) * world, y: (down(lat) - down(31.5)) * world };
  return page.locator('#galleryMap').evaluate((frame, offset) => {
    const box = frame.getBoundingClientRect();
    const [x, y] = [box.x + box.width / 2 + offset.x, box.y + box.height / 2 + offset.y];
    for (const tile of frame.querySelectorAll('canvas')) {
      const { left, top, right, bottom } = tile.getBoundingClientRect();
      // Right and bottom edges are left out, so a point on a seam belongs to one tile.
      if (x < left || x >= right || y < top || y >= bottom) continue;
      const colour = tile.getContext('2d')?.getImageData(x - left, y - top, 1, 1).data ?? [];
      return [...colour].slice(0, 3).join(' ');
    }
    return 'no tile';
  }, offset);
}

test('without a network a map has land and sea where they belong, and follows the theme', async () => {
  const page = await openPage('/gallery/', { colorScheme: 'light' });
  const beersheba = () => colourAt(page, 31.25, 34.8);
  const offJoppa = () => colourAt(page, 32.3, 34.2);
  await expect.poll(beersheba).toBe('243 239 228');
  expect(await offJoppa()).toBe('207 221 228');

  await page.click('#btnTheme');
  await expect.poll(beersheba).toBe('34 33 30');
  expect(await offJoppa()).toBe('13 23 30');
});

test('a map that opens while its ground is in the making says so, and has it as soon as it is there', async () => {
  let isMade = false;
  const reply = (route: Route) => (isMade ? route.fallback() : route.fulfill({ status: 503 }));
  const page = await openPage('/gallery/', { replies: { '**/atlas/ground.json': reply } });
  const note = page.getByText('Land and sea are on their way');
  // The note has to be seen before the ground is made, or its absence at the end would prove
  // nothing.
  await note.waitFor();
  isMade = true;
  await page.clock.runFor(30_000);
  await page.locator('#galleryMap .painted').first().waitFor();
  expect(await note.isVisible()).toBe(false);
});

test('a zoom ends with all its tiles painted, and those of the zoom before gone', async () => {
  const page = await openPage('/gallery/');
  await page.locator('#galleryMap .painted').first().waitFor();
  // A handle stays with this very element, whereas a locator would look again and find the new
  // zoom's.
  const before = await page.locator('#galleryMap .qv-map-ground > div').elementHandle();
  await page.click('#galleryMap .leaflet-control-zoom-in');
  await expect.poll(() => before?.evaluate((level) => level.childElementCount)).toBe(0);
  expect(await page.locator('#galleryMap canvas:not(.painted)').count()).toBe(0);
  // Without any canvas the count above would be 0 too.
  expect(await page.locator('#galleryMap canvas').first().isVisible()).toBe(true);
});

test('a service is named where its tiles show, and only there', async () => {
  const tile = '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"/>';
  const reply = (route: Route) => route.fulfill({ contentType: 'image/svg+xml', body: tile });
  const page = await openPage('/gallery/', { replies: { '**/World_Imagery/**': reply } });
  await page.locator('#galleryMap .painted').first().waitFor();
  const credit = page.locator('#galleryMap .leaflet-control-attribution');
  expect(await credit.isVisible()).toBe(false);
  await page.locator('#galleryMap .leaflet-control-layers').hover();
  await page.getByText('Satellite').click();
  await credit.waitFor();
  expect(await credit.textContent()).toBe('© Esri');
});
