import { readFileSync } from 'node:fs';
import type axe from 'axe-core';
import type { Frame } from 'playwright-core';
import { type Prints, takePrints } from './prints';

/** Controls whose name is not the text that they show, and is meant so: a verse is called by its reference, a bell not by its count. */
const NAMED_APART =
  '.verse, #fontDec, #fontInc, .zan-sage-size-btn, .zan-lib-fab, .hm-cell, .tp-row, .bn-fab, #qvNotifBtn, .jn-study, .sp-study, .pl-card, .pl-stop';

const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');

/** axe is dear, and most of a view is as in the view before: these are the prints of what it has passed. */
const passed = new Set<number>();

/** What keeps somebody from using the frame as it stands now: the serious findings of axe. */
export async function barriersIn(frame: Frame): Promise<string[]> {
  const prints = await frame.evaluateHandle(takePrints);
  // The prints come as a text, as which so many numbers travel much faster.
  const taken = await prints.evaluate(({ ofPage, ofElements }) => [ofPage, ...ofElements].join());
  const [ofPage = 0, ...ofElements] = taken.split(',').map(Number);
  if (passed.has(ofPage)) return [];

  if (!(await frame.evaluate(() => 'axe' in window))) {
    await frame.evaluate(AXE);
    await frame.evaluate(setUpAxe, NAMED_APART);
  }
  const known = ofElements.map((print) => Number(passed.has(print))).join('');
  const { findings, unsettled } = await prints.evaluate(judge, known);
  const open = new Set(unsettled.map((index) => ofElements[index]));
  for (const print of ofElements) if (!open.has(print)) passed.add(print);
  if (findings.length === 0) passed.add(ofPage);
  return findings;
}

interface Rule {
  id: string;
  impact: axe.ImpactValue;
  reviewOnFail?: boolean;
  matches(element: Element, ...rest: unknown[]): boolean;
}

type Checker = typeof axe & { _audit: { rules: Rule[] }; passed: Set<Element> };

/** Runs in the page. Leaves the rules that can find something serious, and keeps them off the `passed` elements. */
function setUpAxe(namedApart: string): void {
  const checker: Checker = Reflect.get(window, 'axe');
  checker.configure({ rules: [{ id: 'label-content-name-mismatch', selector: `:not(${namedApart})` }] });
  checker._audit.rules = checker._audit.rules.filter(
    ({ impact, reviewOnFail }) => (impact === 'serious' || impact === 'critical') && !reviewOnFail,
  );
  // The rule for access keys compares elements with each other, so it still needs them all.
  for (const rule of checker._audit.rules.filter(({ id }) => id !== 'accesskeys')) {
    const matches = rule.matches.bind(rule);
    rule.matches = (element, ...rest) => !checker.passed.has(element) && matches(element, ...rest);
  }
  // It would take the rim under a map's letters for their colour.
  const contrast = checker._audit.rules.find(({ id }) => id === 'color-contrast');
  if (!contrast) throw new Error('No rule for contrast');
  const isText = contrast.matches;
  contrast.matches = (element, ...rest) =>
    !getComputedStyle(element).paintOrder.startsWith('stroke') && isText(element, ...rest);
}

/** Runs in the page. Unsettled are the elements at fault, those that have gone, and texts that are covered or out of view for now. */
async function judge({ elements, texts }: Prints, known: string) {
  const checker: Checker = Reflect.get(window, 'axe');
  checker.passed = new Set(elements.filter((_, index) => known[index] === '1'));
  const { violations, passes } = await checker.run({
    resultTypes: ['violations', 'passes'],
    elementRef: true,
    selectors: false,
    preload: false,
    iframes: false,
  });
  const open = new Set([...texts, ...elements.filter(({ isConnected }) => !isConnected)]);
  for (const { element, any } of passes.find(({ id }) => id === 'color-contrast')?.nodes ?? []) {
    if (element && any[0]?.data.contrastRatio) open.delete(element);
  }
  const findings = violations.flatMap(({ id, nodes }) =>
    nodes.map(({ element, html, failureSummary }) => {
      if (element) open.add(element);
      return `${id} at ${html.slice(0, 200)}. ${failureSummary}`.replace(/\s+/g, ' ');
    }),
  );
  return { findings, unsettled: elements.flatMap((element, index) => (open.has(element) ? index : [])) };
}
