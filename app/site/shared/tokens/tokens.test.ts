import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

const tokens = '<link rel="stylesheet" href="/shared/tokens.css">';

test('text can be read on every ground, in both themes and with any accent', async () => {
  const page = await openModule([], { body: tokens });
  const faint = await page.evaluate(() => {
    const probe = document.body.appendChild(document.createElement('i'));
    const canvas = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true });

    function luminance(token: string): number {
      probe.style.color = `var(${token})`;
      if (!canvas) return 0;
      canvas.fillStyle = getComputedStyle(probe).color;
      canvas.fillRect(0, 0, 1, 1);
      const [r = 0, g = 0, b = 0] = [...canvas.getImageData(0, 0, 1, 1).data].map((part) => {
        const value = part / 255;
        return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
      });
      return 0.2126 * r + 0.7152 * g + 0.0722 * b;
    }

    function contrast(text: string, ground: string): number {
      const [darker = 0, lighter = 0] = [luminance(text), luminance(ground)].sort((a, b) => a - b);
      return (lighter + 0.05) / (darker + 0.05);
    }

    const texts = ['--ink', '--ink-2', '--ink-3', '--accent-ink', '--ok', '--danger'];
    const pairs = texts.flatMap((text) =>
      ['--bg', '--surface', '--surface-2'].map((ground) => [text, ground]),
    );
    pairs.push(['--on-accent', '--accent']);
    const found: string[] = [];
    for (const theme of ['light', 'dark']) {
      document.documentElement.dataset.themeEarly = theme;
      for (const accent of ['', '#ffffff', '#000000', '#ffd400', '#1a4fa3', '#2e9e5b']) {
        document.documentElement.style.setProperty('--accent', accent);
        for (const [text = '', ground = ''] of pairs) {
          const ratio = contrast(text, ground);
          if (ratio < 4.5)
            found.push(
              `${theme}, accent ${accent || 'as shipped'}: ${text} on ${ground} ${ratio.toFixed(2)}`,
            );
        }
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
  expect(await facesOf(page, '#book')).toEqual(['Cardo', 'EB Garamond']);
  expect(await facesOf(page, '#plain')).toEqual(['Cardo', 'Source Sans 3 ExtraLight']);
});

async function facesOf(page: Page, selector: string): Promise<string[]> {
  await page.evaluate(() => document.fonts.ready);
  const devtools = await page.context().newCDPSession(page);
  const { root } = await devtools.send('DOM.getDocument');
  await devtools.send('CSS.enable');
  const { nodeId } = await devtools.send('DOM.querySelector', { nodeId: root.nodeId, selector });
  const { fonts } = await devtools.send('CSS.getPlatformFontsForNode', { nodeId });
  return [...new Set(fonts.map((font) => font.familyName))].sort();
}
