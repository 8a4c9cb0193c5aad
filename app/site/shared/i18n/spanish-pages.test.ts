/*
 * Opens the application's pages with Spanish stored as the language and reads what they show. One
 * test goes through the pages whose markup has keys and compares each keyed text with the Spanish
 * file. The others look at what scripts write: titles, notices, suggestions and templates. Several
 * also check the opposite, that names, stored data and the lexicon's words stay as they are.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openPage, press } from '../../../../tools/testing/page';
import { wellFilled } from '../../../../tools/testing/well-filled';
import { pages } from '../../pages';
import es from '../locales/es.json';

const markupOf = (body: string) => readFileSync(join(import.meta.dirname, '../..', body), 'utf8');
/**
 * The list comes from the markup files themselves, so a page is tested as soon as its markup has a
 * key. The search also finds the longer attributes such as data-i18n-html.
 */
const keyedPages = pages.filter(({ body }) => markupOf(body).includes('data-i18n')).map(({ path }) => path);

/** What scripts write. */
const drawn: Record<string, (page: Page) => Promise<void>> = {
  '/dashboard/': (page) => expectText(page, '#dbxHeatmapSummary').toContain('en los últimos 7 días'),
  // The panel's title is checked only once the panel has been opened.
  async '/read/'(page) {
    await page.evaluate(() => window.QvNotesPanel?.open());
    await expectText(page, '#qv-ntp-title').toBe('Notas y resaltados');
  },
  // focusPlace is called only after the atlas reports that it is ready, and the button to copy
  // coordinates is then looked for.
  async '/atlas/'(page) {
    await page.waitForFunction(() => window.AtlasCore?.isReady());
    await page.evaluate(() => window.AtlasCore?.focusPlace('Philippi'));
    await expectText(page, '.atlas-copy-coords').toBe('Copiar coordenadas');
  },
};

/**
 * Gives the keys whose element doesn't show exactly the Spanish text. A key that the Spanish file
 * lacks is among them, since no text equals undefined. The file is passed as an argument because
 * the function runs in the browser, where the test's own variables don't exist.
 */
function keysNotInSpanish(page: Page): Promise<string[]> {
  return page
    .locator('[data-i18n]')
    .evaluateAll(
      (keyed, texts: Record<string, unknown>) =>
        keyed.flatMap(({ dataset: { i18n = '' }, textContent }) => (textContent === texts[i18n] ? [] : i18n)),
      es,
    );
}

test.each(keyedPages)('%s is in Spanish', async (path) => {
  // The language stands after the filled storage, so it wins if that holds one too.
  const page = await openPage(path, { storage: { ...wellFilled(), zan_lang_v1: 'es' } });
  await drawn[path]?.(page);
  // Comparing with an empty list, and not with a count, makes a failure name the keys concerned.
  await expect.poll(() => keysNotInSpanish(page)).toEqual([]);
});

test('what has no key of its own is in Spanish too, and neither the Bible’s words nor the user’s are', async () => {
  const storage = { ...wellFilled(), zan_lang_v1: 'es' };
  const page = await openPage('/strongs/?q=G26', { storage });
  await expectText(page, '#wordFamily').toContain('Familia de la palabra');
  expect(await page.title()).toBe('Concordancia de Strong — Quorvel');
  // The glosses are content and not the application's words, so they are expected in English on a
  // page that is otherwise Spanish.
  await expectText(page, '.lex-gloss').toBe('love · charity · dear');

  await page.goto('/journey/');
  await page.click('#jnNewStudy');
  const dialog = page.getByRole('dialog');
  // The study gets an ordinary English word as its name, which a lookup could mistake for a label.
  // The heading must still say "Notes".
  await dialog.getByRole('textbox').first().fill('Notes');
  await press(dialog, 'Crear');
  await page.getByRole('heading', { name: 'Notes', exact: true }).first().waitFor();
});

// The Spanish name is made only for showing. The stored title stays the same in each language, so
// a later change of language can still translate it.
test('a study that nobody has named has a Spanish name, and stays English where it is stored', async () => {
  const page = await openPage('/journey/', { storage: { zan_lang_v1: 'es' } });
  await press(page, 'Continuar como invitado');
  await page.evaluate(() => window.JourneyStudies?.create({ title: '' }));
  await expectText(page, '#jnCardStudy .hub-title').toBe('Estudio sin título');
  expect(await page.evaluate(() => window.JourneyStudies?.list()[0]?.title)).toBe('Untitled study');
});

test('a streak of one day is told as one', async () => {
  const page = await openPage('/journey/', { storage: { zan_lang_v1: 'es' } });
  await press(page, 'Continuar como invitado');
  // A single chapter read makes a streak of one day, which needs the singular "día seguido". The
  // end of the pattern allows nothing after it.
  await page.evaluate(() => window.QvReadingProgress?.trackChapter('RUT', 1));
  await expectText(page, '#jnStats .streak').toMatch(/1\s+día seguido$/);
});

test('the timeline’s books have their Spanish names', async () => {
  const page = await openPage('/timeline/', { storage: { zan_lang_v1: 'es' } });
  await expectText(page, '#tlBook').toContain('Cantares');
});

test('a notice names its passage as the page does', async () => {
  const page = await openPage('/read/', { storage: { zan_lang_v1: 'es' } });
  // The same call sets the bookmark and takes it away again, so the two presses bring two
  // different notices.
  const toggle = () => page.evaluate(() => window.ZanLibrary?.toggleBookmark('John 3:16'));
  await toggle();
  await expectText(page, '.hub-toast').toBe('Marcado Juan 3:16');
  await toggle();
  await expectText(page, '.hub-toast').toMatch(/^Marcador quitado/);
  await page.evaluate(() => {
    // Two things are added one after the other, and one notice names both: the passage by its
    // Spanish book, the user's "Amor" as it was given.
    window.BuilderTray?.pushVerse('John 3:16');
    window.BuilderTray?.pushText('Amor', 'Dios es amor');
  });
  await expectText(page, '.hub-toast').toMatch(/^Juan 3:16; Amor añadido/);
});

test('what the explorer suggests to ask is in Spanish, and is asked so', async () => {
  const page = await openPage('/explorer/', { storage: { zan_lang_v1: 'es' } });
  await press(page, 'perdonar a los enemigos');
  // The field must hold the question in Spanish as well, and not only the button that was pressed.
  await expect.poll(() => page.inputValue('#qbox')).toBe('versículos sobre perdonar a los enemigos');
});

test('a template speaks Spanish, too, and so does the news of a copy', async () => {
  const page = await openPage('/builder/', { storage: { zan_lang_v1: 'es' } });
  // One typed character is enough for the builder to show its first section, whose title is a
  // field's value and so is read with inputValue.
  await page.locator('#docTitle').pressSequentially('G');
  await expect.poll(() => page.locator('.bx-sec-title').first().inputValue()).toBe('Introducción');

  await page.goto('/notebook/');
  await press(page, 'Plantilla');
  await page.getByText('Bosquejo de sermón').first().click();
  // The template's text ends up in the note's own field, so it has to be Spanish when it is
  // inserted; no later pass over the page's texts reaches a field's value.
  await expect.poll(() => page.inputValue('#nb-body')).toContain('─── PUNTO 1 ─');

  await page.locator('.nb-card').first().click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Duplicar' }).click();
  // Only the beginning is compared, since the rest of the notice depends on the note that was
  // copied.
  await expectText(page, '.hub-toast').toMatch(/^Duplicada: /);
});
