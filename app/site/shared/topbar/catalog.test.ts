/*
 * Checks which tools each edition's catalog lists, and how a page's path or a link's address is
 * matched to a tool.
 */
import { expect, test } from 'vitest';
import { createCatalog, currentTool, toolKeyOfHref } from './catalog';

test('only the web edition has the group product and the academy, and no pane shows them', () => {
  const [desktop, web] = [createCatalog(true), createCatalog(false)];
  expect(desktop.kelderwick).toBeNull();
  expect(web.kelderwick?.href).toBe('/kelderwick/');
  const keys = (tools: readonly { key: string }[]) => tools.map(({ key }) => key);
  // Place 7 is the one right after "builder", where createCatalog inserts the groups.
  expect(keys(web.all)).toEqual(keys(desktop.all).toSpliced(7, 0, 'gatherwell'));
  expect(keys(web.split)).toEqual([...keys(desktop.all), 'wordstudy', 'timeline']);
});

// A folder must match as a whole, so "/reading/" is not "/read". An empty name from the body
// counts as none, and the path decides.
test.each([
  ['/READ/', undefined, 'reader'],
  ['/read', undefined, 'reader'],
  ['/reading/', undefined, ''],
  ['/my-library/landing.html', undefined, 'my-library'],
  ['/my-library', undefined, ''],
  ['/friends/', '', 'friends'],
  ['/library/', 'sermon', 'sermon'],
])('the page %s whose body says %s is the tool "%s"', (path, named, tool) => {
  expect(currentTool(path, named)).toBe(tool);
});

test.each([
  ['../Strongs/index.html', 'strongs'],
  ['/my-library/', 'my-library'],
  ['/account/', ''],
  ['/', ''],
  [null, ''],
])('the link %s leads to the tool "%s"', (address, tool) => {
  expect(toolKeyOfHref(address)).toBe(tool);
});
