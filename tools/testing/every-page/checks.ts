import { readFileSync } from 'node:fs';
import type axe from 'axe-core';
import type { Frame } from 'playwright-core';

/** Controls whose name is not the text that they show, and is meant so: a verse is called by its reference. */
const NAMED_APART =
  '.verse, #fontDec, #fontInc, .zan-lib-fab, .hm-cell, .tp-row, .bn-fab, .jn-study, .sp-study, .pl-card, .pl-stop';

/** What is meant to be wider than its window, and is moved about in it. */
const PANNED = '.leaflet-container, #tlScrollWrap';

const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');

/** What keeps somebody from using the frame as it stands now. Landmarks are slow to judge, and never serious. */
export const barriersIn = (frame: Frame) => runAxe(frame, { rules: { region: { enabled: false } } });

/** Those of them that differ from theme to theme, in a third of the time. */
export const faintColoursIn = (frame: Frame) =>
  runAxe(frame, { runOnly: ['color-contrast', 'link-in-text-block'] });

async function runAxe(frame: Frame, rules: axe.RunOptions): Promise<string[]> {
  if (!(await frame.evaluate(() => 'axe' in window))) await frame.evaluate(AXE);
  return frame.evaluate(
    async ({ namedApart, options }) => {
      await document.fonts.ready;
      // Half-way through a fade, any text is faint.
      for (const animation of document.getAnimations()) animation.cancel();
      const checker: typeof axe = Reflect.get(window, 'axe');
      const selector = `:not(${namedApart})`;
      checker.configure({ rules: [{ id: 'label-content-name-mismatch', selector }] });
      const { violations } = await checker.run({
        ...options,
        resultTypes: ['violations'],
        preload: false,
        iframes: false,
      });
      return violations
        .filter(({ impact }) => impact === 'serious' || impact === 'critical')
        .flatMap(({ id, nodes }) =>
          nodes.map((node) => `${id} at ${node.target}. ${node.failureSummary?.replace(/\s+/g, ' ')}`),
        );
    },
    { namedApart: NAMED_APART, options: rules },
  );
}

/** What the window's edge cuts through. A strip of tabs or a table may scroll sideways; the page itself may not. */
export function overhangsIn(frame: Frame): Promise<string[]> {
  return frame.evaluate(async (panned) => {
    await document.fonts.ready;
    // A drawer on its way out crosses the edge.
    for (const animation of document.getAnimations()) animation.cancel();
    function search(element: Element): string[] {
      const { display, visibility, overflowX } = getComputedStyle(element);
      if (display === 'none' || visibility === 'hidden') return [];
      const { left, right, height } = element.getBoundingClientRect();
      const name = element.cloneNode() as Element;
      const crosses = (edge: number) => height > 1 && left < edge - 1 && right > edge + 1;
      if (crosses(0) || crosses(innerWidth)) {
        return [`${name.outerHTML.slice(0, 120)} reaches from ${Math.round(left)} to ${Math.round(right)}`];
      }
      const isPage = height > innerHeight / 2 || element.matches('html, body');
      if (element.matches(panned) || (overflowX !== 'visible' && !isPage)) return [];
      const within = [...element.children].flatMap(search);
      const scrolls = overflowX === 'auto' || element.matches('html');
      if (within.length > 0 || !scrolls || element.scrollWidth <= element.clientWidth + 1) return within;
      return [`${name.outerHTML.slice(0, 120)} scrolls sideways, to ${element.scrollWidth}`];
    }
    return search(document.documentElement);
  }, PANNED);
}
