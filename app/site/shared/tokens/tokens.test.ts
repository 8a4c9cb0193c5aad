/*
 * Checks the shared stylesheet of colours and fonts by what the browser really draws. Contrast is
 * measured from painted pixels, and the faces of a text are asked of the browser's devtools
 * through facesOf(). Some tests load the stylesheet alone into an empty page, others open real
 * pages to see print colours, signs and which font files were fetched.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';

const tokens = '<link rel="stylesheet" href="/shared/tokens.css">';

test('text can be read on every ground, in both themes and with any accent', async () => {
  const page = await openModule([], { body: tokens });
  const faint = await page.evaluate(() => {
    const probe = document.body.appendChild(document.createElement('i'));
    // A painted pixel gives plain red, green and blue from 0 to 255, whatever notation the
    // stylesheet uses for the colour.
    const canvas = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true });

    /** Of one colour, or of several over each other: '--bg --selected'. */
    function luminance(tokens: string): number {
      // Without a canvas every luminance is 0 and every contrast 0.05 / 0.05 = 1, so the test
      // fails rather than passing unmeasured.
      if (!canvas) return 0;
      for (const token of tokens.split(' ')) {
        probe.style.color = `var(${token})`;
        canvas.fillStyle = getComputedStyle(probe).color;
        canvas.fillRect(0, 0, 1, 1);
      }
      // Undoes the sRGB curve, since luminance is a sum of linear light. The fourth value, alpha,
      // is dropped.
      const [r = 0, g = 0, b = 0] = [...canvas.getImageData(0, 0, 1, 1).data].map((part) => {
        const value = part / 255;
        return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
      });
      return 0.2126 * r + 0.7152 * g + 0.0722 * b;
    }

    // The contrast ratio of WCAG, from 1 for equal colours to 21 for black and white: (1 + 0.05) /
    // (0 + 0.05). Sorting makes the order of the two arguments irrelevant.
    function contrast(text: string, ground: string): number {
      const [darker = 0, lighter = 0] = [luminance(text), luminance(ground)].sort((a, b) => a - b);
      return (lighter + 0.05) / (darker + 0.05);
    }

    const categories = [1, 2, 3, 4, 5, 6, 7, 8].map((number) => `--cat-${number}`);
    const texts = [
      '--ink',
      '--ink-2',
      '--ink-3',
      '--accent-ink',
      '--ok',
      '--warn',
      '--danger',
      ...categories,
    ];
    // The 15 texts on 3 grounds give 45 pairs. With the 8 added below there are 53, each measured
    // in 2 themes with 6 accents.
    const pairs = texts.flatMap((text) =>
      ['--bg', '--surface', '--surface-2'].map((ground) => [text, ground]),
    );
    pairs.push(['--on-accent', '--accent'], ['--ink', '--found']);
    for (const text of ['--ink-2', '--accent-ink', '--red-letter']) {
      pairs.push([text, '--bg --selected'], [text, '--surface --selected']);
    }
    const found: string[] = [];
    for (const theme of ['light', 'dark']) {
      document.documentElement.dataset.themeEarly = theme;
      for (const accent of ['', '#ffffff', '#000000', '#ffd400', '#1a4fa3', '#2e9e5b']) {
        // An empty value removes the property from the root, which brings back the stylesheet's
        // own accent. The others include white and black, the hardest for a text that must stand
        // on the accent or be drawn in it.
        document.documentElement.style.setProperty('--accent', accent);
        for (const [text = '', ground = ''] of pairs) {
          const ratio = contrast(text, ground);
          // WCAG asks for at least 4.5 for text of normal size. Failures are gathered instead of
          // thrown, so one run names every bad pair.
          if (ratio < 4.5)
            found.push(
              `${theme}, accent ${accent || 'as shipped'}: ${text} on ${ground} ${ratio.toFixed(2)}`,
            );
        }
        if (contrast('--bg --selected', '--bg') < 1.12)
          found.push(`${theme}, accent ${accent}: no selection to see`);
      }
    }
    return found;
  });
  expect(faint).toEqual([]);
});

test('each script is drawn by the face chosen for it, with all its marks', async () => {
  const page = await openModule([], {
    body: `${tokens}
      <p id="book" style="font-family: var(--font-scripture)">
        In the beginning God created the heaven — bᵉrêʼshîyth, ʼĕlôhîym, ʻôlâm, archḗ, ḥesed
        <i>was</i> Ἐν ἀρχῇ ἦν ὁ Λόγος, ᾧ ᾗ ὦ ῥῆμα ᾄδω ΐ ΰ
        בְּרֵאשִׁ֖ית בָּרָ֣א אֱלֹהִ֑ים אֵ֥ת הַשָּׁמַ֖יִם וְאֵ֥ת הָאָֽרֶץ׃</p>
      <p id="plain" style="font-family: var(--font-sans)">
        G0025 agapáō ἀγαπάω, H7225 rêʼshîyth רֵאשִׁית</p>`,
  });
  // The names come sorted and without repeats, so this tells which faces were used, not which
  // letters each one drew. A system font stepping in for a single mark would add a name.
  expect(await facesOf(page, '#book')).toEqual(['Cardo', 'EB Garamond']);
  expect(await facesOf(page, '#plain')).toEqual(['Cardo', 'Source Sans 3 ExtraLight']);
});

test('Hebrew has no italics, which would lean it against the next word', async () => {
  const page = await openModule([], { body: `${tokens}<p style="font-family: var(--font-serif)">רֹעִי</p>` });
  const draw = async (style: string) => {
    await page.locator('p').evaluate((line, fontStyle) => Object.assign(line.style, { fontStyle }), style);
    // The change of style may call for another font file, and a picture taken before it came would
    // show a substitute.
    await page.evaluate(() => document.fonts.ready);
    return page.locator('p').screenshot();
  };
  expect((await draw('italic')).equals(await draw('normal'))).toBe(true);
});

test('paper is white and its text dark, though the screen is dark', async () => {
  const page = await openPage('/read/?ref=John+3:1', { colorScheme: 'dark' });
  await page.locator('body.theme-dark #v-1').waitFor();
  // Only the medium changes: the page keeps its dark class, so the print styles have to override
  // it.
  await page.emulateMedia({ media: 'print' });
  const printed = () =>
    page.locator('#v-1').evaluate((verse) => {
      const { colorScheme, backgroundColor } = getComputedStyle(document.documentElement);
      return [colorScheme, backgroundColor, getComputedStyle(verse).color];
    });
  // The page may be drawing its verses anew.
  await expect.poll(printed).toEqual(['light', 'rgba(0, 0, 0, 0)', 'rgb(27, 26, 29)']);
});

test("no sign is left to the system's fonts, which may have a box or a coloured picture for it", async () => {
  const page = await openPage('/gallery/');
  // A box counts as the face of the text.
  const ours = /^(Quorvel Signs|Noto Sans (Math|Symbols)|Noto Emoji)/;
  await page.locator('#gallerySigns', { hasText: '＋' }).waitFor();
  // A face is asked for only when the one before it turns out to lack the sign.
  const others = async () => (await facesOf(page, '#gallerySigns')).filter((face) => !ours.test(face));
  // Polled, because each fallback that arrives may still lack a sign and lead to the next one
  // being fetched.
  await expect.poll(others).toEqual([]);
});

test('the reader shows a chapter and a verse without the large files of signs', async () => {
  const page = await openPage('/read/?ref=John+3:16');
  await page.locator('#studyPane', { hasText: 'Notebook' }).waitFor();
  const asked = await page.evaluate(
    async () =>
      [...(await document.fonts.ready)].filter(
        ({ family, status }) => family === 'Signs' && status !== 'unloaded',
      ).length,
  );
  // Several font faces share this family name, and the browser fetches one only when a character
  // needs it. Anything but unloaded counts as asked for, even a load that failed.
  expect(asked).toBe(1);
});

/**
 * Returns the families the browser really used for an element, which the computed style can't
 * tell, as that only repeats the list of wishes. It works through the devtools protocol, so it
 * needs Chromium. The document must be asked for first: this turns on the DOM domain, which the
 * CSS domain relies on, and gives the root in which the selector is looked up.
 */
async function facesOf(page: Page, selector: string): Promise<string[]> {
  await page.evaluate(() => document.fonts.ready);
  const devtools = await page.context().newCDPSession(page);
  const { root } = await devtools.send('DOM.getDocument');
  await devtools.send('CSS.enable');
  const { nodeId } = await devtools.send('DOM.querySelector', { nodeId: root.nodeId, selector });
  const { fonts } = await devtools.send('CSS.getPlatformFontsForNode', { nodeId });
  return [...new Set(fonts.map((font) => font.familyName))].sort();
}
