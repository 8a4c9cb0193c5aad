/*
 * Plants faults in small pages and expects the two checks to report them, and to keep quiet about
 * what is sound. The first test changes a page that axe has just passed, which tries the memory of
 * passed prints in barriersIn. The second tries overhangsIn with content wider than its window or
 * its box.
 */
import { expect, test } from 'vitest';
import { openModule } from '../page';
import { barriersIn } from './barriers';
import { overhangsIn } from './overhangs';

// A check that has gone blind would pass every page. Here each has to find what is planted.

const SOUND = `<style>.faint p { color: #ccc } #away { position: fixed; top: 0; left: -900px }</style>
  <main><p>Grace</p><ul><li>Faith</li></ul><button>Save</button><label for="who">Name</label><input id="who"></main>`;

/**
 * Gives source text and not an element, because the changes are put together here but run in the
 * page.
 */
const only = (selector: string) => `document.querySelector('${selector}')`;

/**
 * Changes that axe has to notice: what stands on the page, which axe passes; what then happens to it; and the rule that
 * it breaks.
 */
const CHANGES = [
  ['', `${only('main')}.className = 'faint'`, 'color-contrast'],
  ['', `${only('main')}.style.background = '#333'`, 'color-contrast'],
  ['', `${only('button')}.firstChild.data = ''`, 'button-name'],
  ['', `${only('label')}.remove()`, 'label'],
  ['', `${only('ul')}.append(document.createElement('p'))`, 'list'],
  ['<div hidden><button></button></div>', `${only('div')}.hidden = false`, 'button-name'],
  ['<div inert><button></button></div>', `${only('div')}.inert = false`, 'button-name'],
  ['<dialog><button></button></dialog>', `${only('dialog')}.showModal()`, 'button-name'],
  ['<div id="away" class="faint"><p>Hope</p></div>', `${only('#away')}.style.left = 0`, 'color-contrast'],
  ['<b id="name">Go</b><button aria-labelledby="name"></button>', `${only('b')}.remove()`, 'button-name'],
] as const;

test('what axe has passed is judged again when it changes, and a finding is not forgotten', async () => {
  const page = await openModule([]);
  // A finding starts with its rule, so "button-name at <button>" is cut down to "button-name".
  const rulesBroken = async () => (await barriersIn(page.mainFrame())).map((found) => found.split(' ')[0]);
  for (const [more, change, rule] of CHANGES) {
    await page.evaluate((body) => {
      // axe counts a page without a language as a serious finding, and the sound page must have
      // none.
      document.documentElement.lang = 'en';
      document.body.innerHTML = body;
    }, SOUND + more);
    expect(await rulesBroken(), `before ${change}`).toEqual([]);
    // The void drops the value of the change, so nothing has to be sent back from the page.
    await page.evaluate(`void (${change})`);
    // The second round catches a fault that was reported once and then remembered as passed.
    for (const time of ['after', 'long after'])
      expect(await rulesBroken(), `${time} ${change}`).toContain(rule);
  }
});

test('what is too wide is found in a page, a dialog and a menu, but a strip may scroll', async () => {
  // The paragraph of 500 pixels is wider than this window of 420, and than the boxes of 300 that
  // would fit into it.
  const page = await openModule([], { viewport: { width: 420, height: 800 } });
  const wide = '<p style="width: 500px">Grace</p>';
  for (const [body, count] of [
    [wide, 1],
    [`<dialog open style="width: 300px"><div style="overflow: auto">${wide}</div></dialog>`, 1],
    [`<div popover style="width: 300px">${wide}</div>`, 1],
    [`<div style="overflow: auto">${wide}</div>`, 0],
  ] as const) {
    await page.evaluate((markup) => {
      document.body.innerHTML = markup;
      // A popover is not displayed until it is shown, and what is not displayed cannot be too
      // wide.
      document.querySelector<HTMLElement>('[popover]')?.showPopover();
    }, body);
    expect(await overhangsIn(page.mainFrame()), body).toHaveLength(count);
  }
});
