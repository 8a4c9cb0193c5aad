import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { copy, firstNotes, keys, openBuilder, paste, savedDocs } from '../../../../tools/testing/builder';
import type { RichNode } from '../core/rich-text/tree';

const STEPS = 150;

const MARKUP = [
  '<div><p>one</p><p>two <b>bold</b></p></div>',
  '<table><tr><td>cell</td><td><a href="/x">link</a></td></tr></table>',
  '<span style="font-style:italic;color:red">red</span> <strike>gone</strike>',
  '<ol><li>first<ul><li>inner</li></ul></li><li><u>second</u></li></ol>',
  '<h3>head</h3><blockquote>quoted<br>twice</blockquote>',
  '<pre>let\nthere</pre><hr>',
];

interface Step {
  name: string;
  run(): Promise<unknown>;
  /** How many letters the step may take away beside the selected ones. Without a number it changes no letter at all. */
  takes?: number;
}

function stepsOf(page: Page): Step[] {
  const pressing = (scripts: string, takes?: number) =>
    scripts.split('|').map((name) => ({ name, takes, run: () => keys(page, name) }));
  const container = page.locator('.bx-notes-rich');
  return [
    ...pressing('in |the|Word| |é|{Enter}|{Enter}|{Enter*2}|{Shift+Enter}', 0),
    ...pressing('{Backspace}|{Delete}|{Home}{Backspace}|{End}{Delete}', 1),
    ...pressing('{Control+Backspace}|{Control+z}|{Control+z*2}|{Control+y}', Number.POSITIVE_INFINITY),
    ...pressing('{ArrowLeft*2}|{ArrowRight}|{ArrowUp}|{ArrowDown}|{Home}|{End}|{Control+Home}'),
    ...pressing('{Shift+ArrowLeft*4}|{Shift+ArrowUp}|{Shift+ArrowDown}|{Shift+End}'),
    ...pressing('{Control+b}|{Control+i}|{Control+u}|{Control+Shift+h}|{Control+a}{Control+b}{ArrowRight}'),
    ...['Heading 2', 'Heading 3', 'Bullet list', 'Ordered list'].map((name) => ({
      name,
      run: () => page.getByTitle(name).dispatchEvent('mousedown'),
    })),
    // A real key would leave the editor where there is no list.
    ...[false, true].map((shiftKey) => ({
      name: shiftKey ? 'Shift+Tab' : 'Tab',
      run: () => firstNotes(page).dispatchEvent('keydown', { key: 'Tab', shiftKey }),
    })),
    ...MARKUP.map((name) => ({ name, takes: 0, run: () => paste(page, name) })),
    { name: 'cut and paste', run: async () => paste(page, await copy(page, 'cut')) },
    {
      name: 'strike',
      run: () => container.evaluate(({ _editor }: HTMLElement) => _editor?.toggleMark('strike')),
    },
    {
      name: 'no highlight',
      run: () => container.evaluate(({ _editor }: HTMLElement) => _editor?.removeHighlight()),
    },
    {
      name: 'verse',
      takes: 0,
      run: () =>
        container.evaluate(({ _editor }: HTMLElement) =>
          window.BX_RichEditor?.insertVerseChip(_editor, 'John 11:35', 'Jesus wept.'),
        ),
    },
  ];
}

/** A letter as it looks: in which kinds of block it stands, and with which marks. A line's first letter has "¶". */
type Letters = string[];

/** The letters by the browser's computed styles and the lines that it has laid out, not by the editor's reading. */
function lettersOnScreen(surface: Element): Letters {
  const letters: Letters = [];
  const walker = document.createTreeWalker(surface, NodeFilter.SHOW_TEXT);
  let lastLine: Element | undefined;
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    const around: Element[] = [];
    for (let one = node.parentElement; one && one !== surface; one = one.parentElement) around.push(one);
    const styles = around.map((one) => getComputedStyle(one));
    const blocks = around.filter((_, index) => styles[index]?.display !== 'inline');
    const lines = styles.map((style) => style.textDecorationLine).join();
    const colour = styles.map((style) => style.backgroundColor).find((one) => one !== 'rgba(0, 0, 0, 0)');
    const isCode = blocks[0]?.localName === 'pre';
    const marks = [
      Number(styles[0]?.fontWeight) >= 600 && 'bold',
      colour && !isCode && 'highlight',
      styles[0]?.fontStyle === 'italic' && 'italic',
      lines.includes('line-through') && 'strike',
      lines.includes('underline') && 'underline',
    ];
    const place = blocks.map((block) => (block.className ? 'verse' : block.localName)).reverse();
    for (const letter of (node.textContent ?? '').replaceAll('\n', '')) {
      letters.push([blocks[0] !== lastLine && '¶', ...place, ...marks, letter].filter(Boolean).join(' '));
      lastLine = blocks[0];
    }
  }
  return letters;
}

function lettersStored(json: string): Letters {
  const tags: Record<string, string> = {
    paragraph: 'p',
    bulletList: 'ul',
    orderedList: 'ol',
    listItem: 'li',
    codeBlock: 'pre',
  };
  const lettersOf = ({ type, attrs, content = [], text = '', marks = [] }: RichNode): Letters => {
    const names = marks
      .map((mark) => mark.type)
      .filter((name) => name !== 'code')
      .sort();
    if (type === 'text') return [...text.replaceAll('\n', '')].map((letter) => [...names, letter].join(' '));
    const tag = type === 'heading' ? `h${attrs?.level}` : attrs?.class ? 'verse' : (tags[type] ?? type);
    return content.flatMap(lettersOf).map((letter, index) => {
      const isFirst = letter.startsWith('¶ ') || index === 0;
      return `${isFirst ? '¶ ' : ''}${tag} ${letter.replace('¶ ', '')}`;
    });
  };
  return json ? ((JSON.parse(json) as RichNode).content?.flatMap(lettersOf) ?? []) : [];
}

const wordsOf = (letters: Letters) => letters.map((letter) => letter.at(-1)).join('');

/** By how many pixels an editor's height would differ if it were drawn anew from what is stored. */
function shiftByRedraw(surface: Element): number {
  const twin = surface.parentElement?.cloneNode() as HTMLElement;
  surface.parentElement?.after(twin);
  const notes = window.BX_App?.doc()?.sections[0]?.notes ?? '';
  const height = window.BX_RichEditor?.create(twin, { notes }).el.clientHeight ?? 0;
  twin.remove();
  return Math.abs(height - surface.clientHeight);
}

test.each([1, 2, 3])(
  'after any keys, shortcuts, pastes and undos, what is on screen is what is stored (series %i)',
  async (series) => {
    const page = await openBuilder([{ sections: [{}] }]);
    const [surface, steps] = [firstNotes(page), stepsOf(page)];
    const stored = async () =>
      lettersStored(await page.evaluate(() => window.BX_App?.doc()?.sections[0]?.notes ?? ''));
    const done: string[] = [];
    let seed = series * 7919;
    let before: Letters = [];
    await surface.click();

    for (let count = 0; count < STEPS; count++) {
      seed = (seed * 48271) % 2147483647;
      const step = steps[seed % steps.length];
      if (!step) continue;
      const selected = await page.evaluate(() => getSelection()?.getRangeAt(0).toString().length ?? 0);
      await step.run();
      done.push(step.name);
      const where = `step ${count}, after ${done.slice(-5).join(' | ')}`;
      const [shown, kept, shift] = await Promise.all([
        surface.evaluate(lettersOnScreen),
        stored(),
        surface.evaluate(shiftByRedraw),
      ]);
      expect(shown, where).toEqual(kept);
      expect(shift, `lines that a redraw adds or takes, at ${where}`).toBeLessThan(3);
      if (step.takes === undefined) expect(wordsOf(kept), where).toBe(wordsOf(before));
      else expect(before.length - kept.length, where).toBeLessThanOrEqual(selected + step.takes);
      before = kept;
    }

    expect(lettersStored((await savedDocs(page))[0]?.sections[0]?.notes ?? '')).toEqual(before);
    await keys(page, `{Control+z*${STEPS * 2}}`);
    expect(await stored(), 'all undone').toEqual([]);
    await keys(page, `{Control+y*${STEPS * 2}}`);
    await savedDocs(page);
    const last = await stored();
    await page.reload();
    expect(await surface.evaluate(lettersOnScreen)).toEqual(last);
  },
);
