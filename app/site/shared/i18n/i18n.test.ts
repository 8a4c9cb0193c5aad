/*
 * Runs the i18n script in a browser page and follows a language from storage to the translated
 * page. Some tests supply the text files themselves, others rely on the real ones. Each waits
 * through onReady before it looks, since the texts are fetched only after the page has started.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

const SPANISH = { zan_lang_v1: 'es' };

/**
 * This may be called at any time: onReady calls back at once when the texts are there, and
 * otherwise after the page has been translated.
 */
function translated(page: Page): Promise<unknown> {
  return page.evaluate(() => new Promise<void>((resolve) => window.QvI18n?.onReady(resolve)));
}

test('a page in Spanish shows every kind of keyed text, and its own where Spanish has none', async () => {
  // "onlyEnglish" is in the English reply and not in the Spanish one, and the attribute list has
  // spaces around a colon and an entry, "lang", without a key.
  const page = await openModule('shared/i18n', {
    storage: SPANISH,
    replies: {
      '**/locales/en.json*': { greeting: 'Good morning', onlyEnglish: 'English' },
      '**/locales/es.json*': {
        greeting: 'Buenos <días>',
        rich: 'Lee <em>despacio</em>',
        find: 'Buscar',
      },
    },
    body: `<h1 data-i18n="greeting">Hello</h1>
      <p id="own" data-i18n="onlyEnglish">The page's own</p>
      <p id="rich" data-i18n-html="rich">Read <b>slowly</b></p>
      <button title="Find" data-i18n-attr="title:find, aria-label : find,lang"></button>
      <input placeholder="Find…" data-i18n-ph="find">
      <a class="qv-lang-item" data-lang-code="en" data-lang-name="English"></a>
      <a class="qv-lang-item" data-lang-code="es" data-lang-name="Español"></a>`,
  });
  await translated(page);

  expect(await page.locator('html').getAttribute('lang')).toBe('es');
  // A plain key is set as text, so the angle brackets stay characters and make no element.
  expect(await page.locator('h1').textContent()).toBe('Buenos <días>');
  // The page's own words come before the English file: a key is looked up in the page's language
  // only, and then the fallback is taken.
  expect(await page.locator('#own').textContent()).toBe("The page's own");
  expect(await page.locator('#rich').innerHTML()).toBe('Lee <em>despacio</em>');
  // The button is found by its aria-label, which shows that the spaces around name and key were
  // trimmed.
  const button = page.getByRole('button', { name: 'Buscar' });
  expect(await button.getAttribute('title')).toBe('Buscar');
  expect(await button.getAttribute('lang')).toBeNull();
  expect(await page.getByPlaceholder('Buscar', { exact: true }).count()).toBe(1);
  expect(await page.locator('.qv-lang-item').allTextContents()).toEqual(['English', '✓ Español']);
  expect(await page.locator('.qv-lang-item[aria-checked=true]').textContent()).toBe('✓ Español');
});

// The first "Reader" is the fallback, asked for before the texts have come. Then the waiting
// callback gets "Lector", and the event follows from a timeout, so it is last.
test('scripts hear once that the texts have come, after those that waited for them', async () => {
  const page = await openModule('shared/i18n', {
    storage: SPANISH,
    body: `<script>
      const heard = [];
      document.addEventListener('i18n:changed', (event) => heard.push(event.detail.lang));
      document.addEventListener('DOMContentLoaded', () => {
        heard.push(QvI18n.t('nav.reader', 'Reader'));
        QvI18n.onReady(() => heard.push(QvI18n.t('nav.reader', 'Reader')));
      });
    </script>`,
  });
  await translated(page);
  // Running the clock on lets the timeout of the event come due. A second event within that second
  // would show up in the list, too.
  await page.clock.runFor(1000);
  expect(await page.evaluate('heard')).toEqual(['Reader', 'Lector', 'es']);
});

// A reply of 404 doesn't make fetch fail. It is reading "Not found" as JSON that throws, after
// which the language gets an empty set of texts and each lookup ends at its fallback or its key.
test('a page whose texts cannot be loaded keeps its own', async () => {
  const page = await openModule('shared/i18n', {
    storage: SPANISH,
    replies: { '**/locales/**': (route: Route) => route.fulfill({ status: 404, body: 'Not found' }) },
    body: '<h1 data-i18n="nav.reader">Reader</h1>',
  });
  await translated(page);
  expect(await page.locator('h1').textContent()).toBe('Reader');
  expect(await page.evaluate(() => window.QvI18n?.t('nav.reader', 'The Reader'))).toBe('The Reader');
  expect(await page.evaluate(() => window.QvI18n?.t('nav.reader'))).toBe('nav.reader');
});

test('a chosen language is kept, and the page comes back in it', async () => {
  // The heading says "The Reader" where the English file has "Reader", so the check below shows
  // that English pages are translated from their file as well.
  const page = await openModule('shared/i18n', { body: '<h1 data-i18n="nav.reader">The Reader</h1>' });
  const choose = (code: string) => page.evaluate((chosen) => window.QvI18n?.setLang(chosen), code);
  const stored = () => page.evaluate(() => localStorage.getItem('zan_lang_v1'));
  await translated(page);
  expect(await page.locator('h1').textContent()).toBe('Reader');

  // Neither choice may store anything: "en" is already the page's language, and "fr" isn't among
  // the locales.
  await choose('en');
  await choose('fr');
  expect(await stored()).toBeNull();

  await choose('es');
  // setLang reloads the page, and waiting for the Spanish heading carries the test over to the new
  // one.
  await page.getByRole('heading', { name: 'Lector' }).waitFor();
  expect(await stored()).toBe('es');
});
