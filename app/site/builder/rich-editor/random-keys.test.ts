import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { copy, firstNotes, keys, openBuilder, paste, savedDocs } from '../../../../tools/testing/builder';
import { sameJson } from '../../lib/store/json';
import { type Caret, caretAt } from '../../lib/writing/caret';
import { besideWord, type Gap, gapAt } from '../../lib/writing/spaces';
import { withCitations } from '../core/rich-text/citing';
import { blocksOf, isRule, type Line, linesOf, textIn } from '../core/rich-text/lines';
import { isVerse, parseInitialContent, type RichNode, verseParagraph } from '../core/rich-text/tree';
import * as edits from './text/edits';
import { highlight } from './text/marks';
import { type Piece, pieceOf, pieceOfLines } from './text/piece';
import { COMMANDS, draw, read, shown, VERSES } from './text/sketch';
import { backInVerse, backToWords, type ForNextLetter, type Writing, withWhatLasts } from './text/writing';

const STEPS = 100;
/** Whoever has changed much plays more of them: `SERIES=50 ./test rich-editor/random`. */
const SERIES = Number(process.env.SERIES ?? 3);
/** The first series: later ones press other keys. */
const FIRST = Number(process.env.FIRST ?? 1);

/** What is pasted, and what it is as a text. */
const PASTED = [
  ['<div><p>one</p><p>two <b>bold</b></p></div>', 'p(one) p(two [bold:bold])'],
  ['<table><tr><td>cell</td></tr><tr><td><a href="/x">link</a></td></tr></table>', 'p(cell) p(link)'],
  [
    '<span style="font-style:italic;color:red">red</span> <strike>gone</strike>',
    'p([italic:red] [strike:gone])',
  ],
  [
    '<ol><li>first<ul><li>inner</li></ul></li><li><u>second</u></li></ol>',
    'ol(li(p(first)ul(li(p(inner))))li(p([underline:second])))',
  ],
  ['<h3>head</h3><blockquote>quoted<br>twice</blockquote>', 'h3(head) quote(p(quoted/twice))'],
  ['<pre>let\nthere</pre><hr>', 'code(let/there) hr() p()'],
] as const;

/** Several paragraphs are whole ones. A rule is none. */
const pasted = (lines: Line[]): Piece =>
  lines.length > 1 && !lines.some(isRule) ? pieceOfLines(lines) : { ...pieceOf(lines), was: 'words' };

interface Step {
  name: string;
  run(): Promise<unknown>;
  /** What the step makes of the text. Without it only the caret moves, and `anchor` tells where its other end stays. */
  makes?(writing: Writing): Writing | undefined;
  anchor?(writing: Writing, focus: number): number;
  /** Goes through the history. Its run tells where each key has led. */
  travels?: boolean;
}

/** What an undo has shown. */
interface Shown {
  json: string;
  focus: number;
  isSelected: boolean;
}

/** What has waited wherever the writer was, one after the other, and at which of these places they are. */
const left: { place: string; waiting: ForNextLetter }[] = [];
let now = -1;
const placeOf = ({ lines, caret }: Writing) => draw({ lines, caret });
function noting(writing: Writing): Writing {
  const { marks, looks, beside } = writing;
  left.splice(++now, 0, { place: placeOf(writing), waiting: { marks, looks, beside } });
  return writing;
}

/** What waits where the history leads: it did when the writer was there last or, for a redo, when they came there next. */
function waitingIn(place: string, isRedo: boolean): ForNextLetter | undefined {
  const isThere = (one: { place: string }) => one.place === place;
  const next = left.findIndex((one, index) => index > now && isThere(one));
  const found = isRedo ? next : left.slice(0, now).findLastIndex(isThere);
  if (found >= 0) now = found;
  return left[found]?.waiting;
}

/**
 * What is known of the writer where the history has led them. Where it has selected something, the page then puts a caret there: the writer
 * hasn't gone into a verse.
 */
function travelled(before: Writing, states: Shown[], isRedo: boolean): Writing {
  return states.reduce((writing, { json, focus, isSelected }) => {
    const lines = linesIn(json);
    const isStill = sameJson(blocksOf(lines), blocksOf(writing.lines)) && focus === writing.caret.focus;
    if (isStill && !isSelected) return writing;
    const there = { lines, caret: caretAt(focus) };
    const made = { ...there, ...(!isSelected && waitingIn(placeOf(there), isRedo)) };
    const back = backInVerse(writing, lines);
    return !isSelected && back?.caret.focus === focus ? { ...made, ...back } : made;
  }, before);
}

/** Where a caret has been, one place after the other. */
type Places = number[];

/** Where a key has led the writer. Into a verse they go by themselves, but not on the way to the end of all. */
function moved(writing: Writing, caret: Caret, key: string): Writing {
  const isStill = sameJson(caret, writing.caret);
  if (isStill && key !== '{ArrowUp}') return writing;
  const made = isStill ? writing : { lines: writing.lines, caret, beside: undefined };
  return /Control.*(End|ArrowDown)/.test(key) ? made : (backToWords(made) ?? made);
}

const stored = (page: Page) => page.evaluate(() => window.BX_App?.doc()?.sections[0]?.notes ?? '');
const caretIn = (page: Page) =>
  page.evaluate(() => document.querySelector<HTMLElement>('.bx-notes-rich')?._editor?.caret());
const linesIn = (json: string) => linesOf(parseInitialContent(json).content ?? []);

const typed = (text: string) => (writing: Writing) =>
  [...text].reduce((before, letter) => {
    const after = noting(withWhatLasts(withCitations(edits.type(before, letter), before), before));
    const begun = letter === ' ' && edits.beginList(after);
    return begun ? withWhatLasts(begun, after) : after;
  }, writing);

/** Does commands one after the other: "Enter|Enter". */
const played = (names: string) => (writing: Writing) =>
  names.split('|').reduce((before, name) => noting(COMMANDS[name]?.(before) ?? before), writing);

/** What a command makes of a text, as the page shows it. */
const doing = (command: (writing: Writing) => Writing) => (writing: Writing) =>
  shown(command(writing), writing);

/** Where to take hold of the selected words, where to drop them, and where that is in the text. Not all is in sight. */
function wayToDrag(surface: Element, turn: number): { from: Place; to: Place; at: number } | undefined {
  const selection = getSelection();
  const { anchorNode, anchorOffset = 0, focusNode, focusOffset = 0 } = selection ?? {};
  const texts: Text[] = [];
  const walker = document.createTreeWalker(surface, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  const text = texts[turn % texts.length];
  if (!text || !selection || selection.isCollapsed || !anchorNode || !focusNode) return undefined;
  const target = new Range();
  target.setStart(text, turn % text.length);
  target.setEnd(text, (turn % text.length) + 1);
  const middles = (range: Range) =>
    [...range.getClientRects()].flatMap(({ x, y, width, height }) => {
      const middle = { x: x + width / 2, y: y + height / 2 };
      const isSeen = width > 4 && surface.contains(document.elementFromPoint(middle.x, middle.y));
      return isSeen ? [middle] : [];
    });
  const [[from], [to]] = [middles(selection.getRangeAt(0)), middles(target)];
  const place = to && document.caretRangeFromPoint(to.x, to.y);
  // At its upper edge, the text would scroll away from under the mouse.
  const sheet = surface.closest('#editor');
  const edge = sheet
    ? sheet.getBoundingClientRect().top + Number.parseFloat(getComputedStyle(sheet).scrollPaddingTop)
    : 0;
  // Without a way it would be a click.
  if (!from || !to || !place || to.y < edge || Math.hypot(to.x - from.x, to.y - from.y) < 5) return undefined;
  selection.collapse(place.startContainer, place.startOffset);
  const at = surface.parentElement?._editor?.caret() ?? 0;
  selection.setBaseAndExtent(anchorNode, anchorOffset, focusNode, focusOffset);
  return { from, to, at };
}
interface Place {
  x: number;
  y: number;
}

function dragging(page: Page): Step {
  let turn = 0;
  let at: number | undefined;
  return {
    name: 'drag',
    async run() {
      turn += 7;
      const way = await firstNotes(page).evaluate(wayToDrag, turn);
      at = way?.at;
      if (!way) return;
      await page.mouse.move(way.from.x, way.from.y);
      await page.mouse.down();
      await page.mouse.move(way.to.x, way.to.y, { steps: 3 });
      await page.mouse.up();
    },
    makes: doing((writing) => {
      const [from, to] = edits.endsToMove(writing);
      if (at === undefined) return writing;
      const piece = edits.copyToMove(writing);
      // Only letters come into a word.
      const place = piece.was === 'letters' ? at : besideWord(textIn(writing.lines), at);
      return edits.drop(writing, piece, place, { from, to }) ?? writing;
    }),
  };
}

const SOUGHT = /o/gi;
const isSoughtIn = ({ lines }: Writing) =>
  lines.some(({ runs }) => runs.some(({ text }) => text?.match(SOUGHT)));

/** Verses are left alone. Where something has been replaced, nothing is selected any more, but a caret is as it was. */
function replaced(writing: Writing): Writing {
  const inRun = (run: RichNode) => (run.text ? { ...run, text: run.text.replace(SOUGHT, 'u') } : run);
  const lines = writing.lines.map((line) =>
    isVerse(line.kind) ? line : { ...line, runs: line.runs.map(inRun) },
  );
  const { caret, marks, looks, beside } = writing;
  const { anchor, focus } = caret;
  if (sameJson(lines, writing.lines)) return writing;
  return anchor === focus
    ? { lines, caret, marks, looks, beside }
    : { lines, caret: caretAt(Math.max(anchor, focus)) };
}

/** Between a rule and the line below it nothing is selected, and a caret there would be behind the rule. */
function isSelecting(): boolean {
  const selection = getSelection();
  const isRuleSelected = selection?.isCollapsed === false && selection.focusNode instanceof Text;
  return isRuleSelected || String(selection) !== '';
}

function stepsOf(page: Page): Step[] {
  const pressing = (scripts: string, more: (name: string) => Partial<Step>) =>
    scripts.split('|').map((name) => ({ name, run: () => keys(page, name), ...more(name) }));
  /** Presses a key that only moves the caret several times, and tells where it has been: beside Hebrew words it may go to and fro. */
  async function going(key: string, times: number): Promise<Places> {
    const places: Places = [];
    for (let count = 0; count < times; count++) {
      await page.keyboard.press(key);
      places.push((await caretIn(page)) ?? 0);
    }
    return places;
  }
  const button = (title: string, command: string) => ({
    name: title,
    run: () => page.getByTitle(title).first().dispatchEvent('mousedown'),
    makes: played(command),
  });
  return [
    ...pressing('in |the|Word| |é|a. B|חן|חן, 2', (name) => ({ makes: typed(name) })),
    ...[
      ['{Enter}', 'Enter'],
      ['{Enter*2}', 'Enter|Enter'],
      ['{Shift+Enter}', 'Break'],
      ['{Control+b}', 'Bold'],
      ['{Control+i}', 'Italic'],
    ].map(([script = '', command = '']) => ({
      name: script,
      run: () => keys(page, script),
      makes: played(command),
    })),
    ...[
      ['Backspace', 'Backspace'],
      ['Backspace', 'Backspace|Held Backspace|Held Backspace'],
      ['Delete', 'Delete'],
    ].map(([key = '', commands = '']) => ({
      name: commands,
      async run() {
        // Without a pause, it would go on from the step before.
        await page.waitForTimeout(500);
        for (const _ of commands.split('|')) await page.keyboard.down(key);
        await page.keyboard.up(key);
      },
      makes: played(commands),
    })),
    ...['Tab', 'Shift+Tab'].map((key) => ({
      name: key,
      async run() {
        // After an Escape the key is the text's again only once somebody has written or clicked there.
        await firstNotes(page).dispatchEvent('pointerdown');
        await page.keyboard.press(key);
      },
      makes: played(key),
    })),
    ...['{Control+z}', '{Control+z}|{Control+z}', '{Control+y}'].map((name) => ({
      name,
      travels: true,
      async run() {
        const states: Shown[] = [];
        for (const key of name.split('|')) {
          await keys(page, key);
          const [json, focus = 0, isSelected] = await Promise.all([
            stored(page),
            caretIn(page),
            page.evaluate(isSelecting),
          ]);
          states.push({ json, focus, isSelected });
        }
        // The last caret is put there anew.
        if (states.at(-1)?.isSelected)
          await page.evaluate(() => {
            const editor = document.querySelector<HTMLElement>('.bx-notes-rich')?._editor;
            const { focus = 0 } = editor?.selected() ?? {};
            editor?.focus({ anchor: focus, focus });
          });
        return states;
      },
    })),
    ...pressing(
      '{ArrowDown}|{Control+ArrowUp}|{Control+ArrowDown}|{Home}|{End}|{Control+Home}|{Control+End}',
      () => ({}),
    ),
    ...pressing('{Shift+ArrowUp}|{Control+Shift+ArrowUp}', () => ({ anchor: ({ caret }) => caret.anchor })),
    {
      name: '{Shift+ArrowLeft*4}',
      run: () => going('Shift+ArrowLeft', 4),
      anchor: ({ caret }) => caret.anchor,
    },
    ...pressing('{Shift+ArrowDown}|{Shift+End}', () => ({
      anchor: (writing) => edits.belowGap(writing) ?? writing.caret.anchor,
    })),
    ...['ArrowUp', 'ArrowLeft', 'ArrowRight'].map((key) => ({
      name: `{${key}}`,
      async run() {
        const places = await going(key, key === 'ArrowLeft' ? 2 : 1);
        // Above the text is the title. In a Hebrew line, Right leads there, too.
        await firstNotes(page).focus();
        return places;
      },
    })),
    ...pressing('{Control+a}', () => ({ anchor: () => 0 })),
    button('Heading 2', 'H2'),
    button('Bullet list', 'Bullets'),
    button('Bullet list', 'Bullets'),
    button('Ordered list', 'Numbers'),
    ...PASTED.map(([markup, sketch]) => ({
      name: markup,
      run: () => paste(page, markup),
      makes: doing((writing) => edits.paste(writing, pasted(read(sketch).lines))),
    })),
    dragging(page),
    dragging(page),
    {
      name: 'palette',
      run: () => keys(page, '{Control+k}word{Escape}'),
      anchor: ({ caret }) => caret.anchor,
    },
    {
      name: 'find',
      run: () => keys(page, '{Control+f}o{Enter}{Escape}'),
      anchor: (writing, focus) => (isSoughtIn(writing) ? focus - 1 : writing.caret.anchor),
    },
    {
      name: 'replace all',
      run: () => keys(page, '{Control+f}o{Tab}u{Enter}{Escape}'),
      makes: doing(replaced),
    },
    {
      name: 'highlight',
      async run() {
        await page.getByTitle('Highlight text').first().dispatchEvent('mousedown');
        await page.getByRole('menuitem', { name: 'Yellow' }).click();
      },
      makes: doing((writing) => highlight(writing, '#FFF176')),
    },
    {
      name: 'cut and paste',
      run: async () => paste(page, await copy(page, 'cut')),
      makes(writing) {
        if (writing.caret.anchor === writing.caret.focus) return writing;
        // An undo leads to the text between the two.
        noting(doing(edits.cut)(writing));
        return COMMANDS['Cut, paste']?.(writing);
      },
    },
    {
      name: 'cut',
      run: () => copy(page, 'cut'),
      makes: doing((writing) =>
        writing.caret.anchor === writing.caret.focus ? writing : edits.cut(writing),
      ),
    },
    ...['Verse', 'Verses', 'Late verse'].map((name) => ({
      name,
      run: () =>
        page.evaluate(
          ([verse, isLate]) => {
            const editor = document.querySelector<HTMLElement>('.bx-notes-rich')?._editor;
            editor?.insertBlocks([verse], isLate ? { whileWriting: true, asked: editor.place() } : {});
          },
          [name === 'Verses' ? VERSES : verseParagraph('V', 't'), name === 'Late verse'] as const,
        ),
      makes: played(name),
    })),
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

/** By how many pixels an editor's height would differ if it were drawn anew from what is stored. */
function shiftByRedraw(surface: Element): number {
  const twin = surface.parentElement?.cloneNode() as HTMLElement;
  surface.parentElement?.after(twin);
  const notes = window.BX_App?.doc()?.sections[0]?.notes ?? '';
  const height = window.BX_RichEditor?.create(twin, { notes }).el.clientHeight ?? 0;
  twin.remove();
  return Math.abs(height - surface.clientHeight);
}

test.each(Array.from({ length: SERIES }, (_, index) => FIRST + index))(
  'whatever is pressed, pasted and undone, the text is what the commands make of it, as stored and on screen (series %i)',
  async (series) => {
    const page = await openBuilder([{ sections: [{}] }]);
    const [surface, steps] = [firstNotes(page), stepsOf(page)];
    const done: string[] = [];
    let seed = series * 7919;
    let writing = read('p(|)');
    /** Where a space was missing last. Before the words behind it, it still is for whoever comes back. */
    let missing: { text: string; caret: Caret; gap: Gap | undefined } | undefined;
    // An earlier series was another writer's.
    left.length = 0;
    now = -1;
    await surface.click();

    for (let count = 0; count < STEPS; count++) {
      seed = (seed * 48271) % 2147483647;
      const step = steps[seed % steps.length];
      if (!step) continue;
      const before = draw(writing);
      const result = await step.run();
      done.push(step.name);
      const where = `step ${count}, ${before}, after ${done.slice(-9).join(' > ')}`;
      const [seen, json, shift, focus = 0] = await Promise.all([
        surface.evaluate(lettersOnScreen),
        stored(page),
        surface.evaluate(shiftByRedraw),
        caretIn(page),
      ]);
      expect(seen, where).toEqual(lettersStored(json));
      expect(shift, `lines that a redraw adds or takes, at ${where}`).toBeLessThan(3);
      const made = step.makes?.(writing);
      const wanted = made ?? (step.travels ? undefined : writing);
      if (wanted) expect([draw({ lines: linesIn(json) })], where).toEqual([draw({ lines: wanted.lines })]);
      if (made) expect(focus, `the caret at ${where}`).toBe(made.caret.focus);
      const anchor = step.anchor?.(writing, focus) ?? focus;
      const after =
        made ??
        (step.travels
          ? travelled(writing, result as Shown[], step.name === '{Control+y}')
          : ((result ?? [focus]) as Places).reduce(
              (now, place) => withWhatLasts(moved(now, { anchor, focus: place }, step.name), now),
              writing,
            ));
      if (made || step.travels) missing = undefined;
      const text = draw({ lines: linesIn(json) });
      const gap = missing?.text === text ? gapAt(missing.gap, missing.caret, after.caret) : undefined;
      const own: Writing = gap ? { ...after, beside: gap } : after;
      writing = noting({ ...withWhatLasts(own, writing), lines: linesIn(json) });
      const { beside, caret } = writing;
      if (beside || missing?.gap === 'gap before') missing = { text, caret, gap: beside };
    }

    // The last steps may have been undone.
    await keys(page, `{Control+y*${STEPS}}`);
    const last = await stored(page);
    await keys(page, `{Control+z*${STEPS * 3}}`);
    expect(lettersStored(await stored(page)), 'all undone').toEqual([]);
    await keys(page, `{Control+y*${STEPS * 3}}`);
    expect(await stored(page), 'all done again').toBe(last);
    await savedDocs(page);
    await page.reload();
    expect(await surface.evaluate(lettersOnScreen)).toEqual(lettersStored(last));
  },
);
