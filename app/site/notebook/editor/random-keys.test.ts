/*
 * Plays random steps in the real notebook page and compares the text area after each with what the
 * commands make of the same text. A Step pairs `run`, which acts in the browser, with an optional
 * `makes`, which gives the expected text and caret. The loop carries `written` from step to step,
 * with state that the field can't show, such as waiting marks or a missing space. Now and then a
 * second page changes the note as well. At the end the whole history is undone to nothing and done
 * again.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { keys } from '../../../../tools/testing/builder';
import { act, another, KEY, openNotebookPage } from '../../../../tools/testing/notebook-page';
import { sameJson } from '../../lib/store/json';
import { caretAt, endsOf } from '../../lib/writing/caret';
import { gapAt } from '../../lib/writing/spaces';
import { replaced, stillWithin, type Written } from '../../lib/writing/written';
import { isBehindCard, withCard } from '../core/references/inserting';
import { aNote } from '../core/test-notes';
import { breakLine, enter, erase, eraseBeside, typeOver } from '../core/text/commands';
import { beginList, eraseSign, FORMATS, type Format, tab } from '../core/text/formats';
import { besideMarks } from '../core/text/marks';
import { move } from '../core/text/moving';

const STEPS = 100;
/** Whoever has changed much plays more of them: `SERIES=50 ./test notebook/editor/random`. */
const SERIES = Number(process.env.SERIES ?? 2);
/** The first series: later ones press other keys. */
const FIRST = Number(process.env.FIRST ?? 1);
const CARD = { ref: 'John 11:35', text: '11:35 Jesus wept.', sourceTool: '', addedAt: 1 };
const PASTED = ['word', 'two lines\nof words', 'whole lines\n• with an item\n', 'שלום', '**bold** _italic_'];

/**
 * A step with neither `makes` nor `isFree` must leave the text as it is. One with `isFree` is held
 * to looser checks whenever `makes` gives no result.
 */
interface Step {
  name: string;
  run(page: Page, written: Written): Promise<unknown>;
  /** What the step makes of the text. Without it, at most the caret moves. Undefined where only the browser knows. */
  makes?(written: Written): Written | undefined;
  /** The letters, between which an undo may lead back. */
  typed?: string;
  /** Goes through the history, or does what only the browser knows. */
  isFree?: 'undo' | 'redo' | 'erase';
}

/** What the browser makes of a text. The space behind the caret stays known, for as long as one writes before it. */
function byBrowser(written: Written, ends: [number, number], text: string): Written {
  const made = replaced(written.text, ends, text);
  // Delete replaces a range that ends one behind the focus, so it may have taken that very space;
  // the gap is then dropped.
  const isBeforeSpace = written.gap === 'space behind' && ends[1] === written.caret.focus;
  return isBeforeSpace ? { ...made, gap: written.gap } : made;
}

/**
 * A command that gives nothing leaves the key to the browser, whose plain replacement of the
 * selection is then expected. The helpers below fall back in the same way.
 */
const put = (written: Written, text: string) =>
  typeOver(written, text) ?? byBrowser(written, endsOf(written.caret), text);

/**
 * The space is put in first, because `beginList` looks at the text that already has it. Where it
 * makes no list, the typed text stands.
 */
function typeKey(written: Written, letter: string): Written {
  const typed = put(written, letter);
  return (letter === ' ' && beginList(typed)) || typed;
}

/** Takes away what is selected, or else so many letters on a side of the caret. */
function erased(written: Written, before: number, after: number): Written {
  const [from, to] = endsOf(written.caret);
  const ends: [number, number] = from < to ? [from, to] : [Math.max(0, from - before), to + after];
  // Backspace at the start of the text gives the range [0, 0], and Delete at its end an empty
  // slice. Both return `written` itself, so its marks and gap remain.
  return written.text.slice(...ends) ? byBrowser(written, ends, '') : written;
}

const lineBroken = (written: Written) =>
  breakLine(written) ?? byBrowser(written, endsOf(written.caret), '\n');

/**
 * With Control, the browser decides how far a word reaches. Without a selection there is thus no
 * expectation, and the loop only checks that the text has not grown.
 */
const erasedSelection = (written: Written) =>
  written.caret.anchor === written.caret.focus ? undefined : (erase(written) ?? erased(written, 0, 0));

/**
 * The order is one of precedence: the first command that answers wins, and only if none does is
 * one letter taken. `erasedBehind` works alike for Delete, but without `eraseSign`.
 */
function erasedBefore(pressed: Written): Written {
  const written = besideMarks(pressed, true);
  return eraseSign(written) ?? erase(written) ?? eraseBeside(written, true) ?? erased(written, 1, 0);
}

function erasedBehind(pressed: Written): Written {
  const written = besideMarks(pressed, false);
  return erase(written) ?? eraseBeside(written, false) ?? erased(written, 0, 1);
}

const pressing = (script: string, makes?: Step['makes'], isFree?: Step['isFree']): Step => ({
  name: script,
  run: (page) => keys(page, script),
  ...(makes && { makes }),
  ...(isFree && { isFree }),
});

const button = (format: Format): Step => ({
  name: format,
  // A dispatched click comes without a mousedown, so focus and selection stay in the field, and it
  // reaches a button that is out of sight too.
  run: (page) => page.locator(`#nb-main [data-fmt="${format}"]`).dispatchEvent('click'),
  makes: FORMATS[format],
});

/**
 * A point in the viewport, as both the mouse and `caretPositionFromPoint` count it, with the
 * offset in the text that was found there.
 */
interface Place {
  x: number;
  y: number;
  offset: number;
}

/** A letter amid the selected ones and one elsewhere, as far as they are in sight. */
function wayToDrag(field: HTMLTextAreaElement): { from?: Place; to?: Place } {
  // This runs inside the page through `evaluate`, so it can use nothing from the scope of this
  // module.
  const { left, top, right, bottom } = field.getBoundingClientRect();
  const { selectionStart: start, selectionEnd: end } = field;
  const places: Place[] = [];
  // A grid of points is probed, as a text area does not tell where its letters stand. Points below
  // the window would find nothing.
  for (let y = top + 10; y < Math.min(bottom, innerHeight); y += 9) {
    for (let x = left + 2; x < right; x += 5) {
      const found = document.caretPositionFromPoint(x, y);
      if (found?.offsetNode === field) places.push({ x, y, offset: found.offset });
    }
  }
  // `from` lies strictly inside the selection, so a single selected letter, say from 4 to 5,
  // offers none. `to` is the first place outside it, or the last one if the text's length is
  // divisible by 3, so that drags go both ways.
  return {
    from: places.find(({ offset }) => offset > start && offset < end),
    to: places.filter(({ offset }) => offset < start || offset > end).at(field.value.length % 3 ? 0 : -1),
  };
}

/**
 * Only the page knows the target, so `run` leaves it in `to` for `makes`, which must be called
 * afterwards. Where nothing can be dragged, `to` is undefined and the text is expected unchanged.
 */
function dragging(): Step {
  let to: Place | undefined;
  return {
    name: 'drag',
    async run(page) {
      const way = await page.locator('#nb-body').evaluate(wayToDrag);
      to = way.from && way.to;
      if (!way.from || !to) return;
      await page.mouse.move(way.from.x, way.from.y);
      await page.mouse.down();
      // The mouse moves in several steps, since a drag begins only when it moves with the button
      // down.
      await page.mouse.move(to.x, to.y, { steps: 3 });
      await page.mouse.up();
    },
    makes: (written) => (to ? move(written, to.offset) : written),
  };
}

/**
 * A step that stands here twice is drawn twice as often. Steps are drawn by index, so adding,
 * removing or moving one changes what a given series plays.
 */
const STEPS_TO_CHOOSE: Step[] = [
  dragging(),
  dragging(),
  pressing('{Control+k}word{Escape}'),
  ...['a', 'word ', 'é. ', '• ', '1. ', '> ', '* x', 'ב'].map((text) => ({
    ...pressing(text, (written) => [...text].reduce(typeKey, written)),
    typed: text,
  })),
  pressing('{Enter}', (written) => enter(written) ?? lineBroken(written)),
  pressing('{Enter}', (written) => enter(written) ?? lineBroken(written)),
  pressing('{Shift+Enter}', lineBroken),
  pressing('{Backspace}', erasedBefore),
  pressing('{Backspace}', erasedBefore),
  pressing('{Delete}', erasedBehind),
  pressing('{Control+Backspace}', erasedSelection, 'erase'),
  pressing('{Control+Delete}', erasedSelection, 'erase'),
  ...['Tab', 'Shift+Tab'].map((key) => ({
    name: key,
    async run(page: Page) {
      // After an Escape the key is the text's again only once somebody has written or clicked there.
      await page.locator('#nb-body').dispatchEvent('pointerdown');
      await page.keyboard.press(key);
    },
    makes: (written: Written) => tab(written, key !== 'Tab'),
  })),
  pressing('{Control+b}', FORMATS.bold),
  pressing('{Control+i}', FORMATS.italic),
  ...(Object.keys(FORMATS) as Format[]).map(button),
  ...[
    '{ArrowLeft*2}',
    '{ArrowRight}',
    '{Control+ArrowLeft}',
    '{ArrowUp}',
    '{ArrowDown}',
    '{Home}',
    '{End}',
    '{Control+Home}',
  ].map((script) => pressing(script)),
  ...['{Shift+ArrowLeft*4}', '{Shift+ArrowUp}', '{Shift+ArrowDown}', '{Shift+End}', '{Control+a}'].map(
    (script) => pressing(script),
  ),
  pressing('{Control+z}', undefined, 'undo'),
  pressing('{Control+z}', undefined, 'undo'),
  pressing('{Control+y}', undefined, 'redo'),
  ...PASTED.map((text) => ({
    name: `paste ${text}`,
    // This puts the whole text in at once without pressing keys, so the model also uses `put` once
    // instead of `typeKey` for each letter, and no list begins.
    run: (page: Page) => page.keyboard.insertText(text),
    makes: (written: Written) => put(written, text),
  })),
  {
    name: 'Insert',
    run: (page) => page.locator('[data-nb="insert"]').dispatchEvent('click'),
    makes: (written) => (isBehindCard(written, CARD) ? written : withCard(written, CARD)),
  },
  {
    name: 'preview, and back',
    async run(page) {
      await act(page, 'prevtab');
      await act(page, 'writetab');
    },
  },
];

const read = (page: Page) =>
  page.locator('#nb-body').evaluate((field: HTMLTextAreaElement, key) => {
    const { value: text, selectionStart, selectionEnd, selectionDirection } = field;
    // The field gives its ends in order, and only the direction tells which one moves. A selection
    // made backward from 7 to 3 has start 3 and end 7, so its anchor is 7 and its focus 3.
    const isBackward = selectionDirection === 'backward';
    const caret = isBackward
      ? { anchor: selectionEnd, focus: selectionStart }
      : { anchor: selectionStart, focus: selectionEnd };
    // The test opens a single note, hence the first. If nothing is stored, parsing the empty
    // string throws and the test fails.
    const stored: string = JSON.parse(localStorage.getItem(key) ?? '').notes[0].body;
    return { text, caret, stored };
  }, KEY);

/** Whoever goes through the history gets back the marks that waited there, which no model knows. So the caret is somewhere else for a moment. */
const forgetMarks = (page: Page) =>
  page.locator('#nb-body').evaluate((field: HTMLTextAreaElement) => {
    const { value, selectionStart, selectionEnd, selectionDirection } = field;
    // Setting `value` fires no input event but moves the caret, which the dispatched
    // selectionchange announces. The selection must be put back by hand afterwards.
    field.value += ' ';
    field.dispatchEvent(new Event('selectionchange'));
    field.value = value;
    field.setSelectionRange(selectionStart, selectionEnd, selectionDirection);
  });

/** What others write, and no undo takes back. */
const NEWS = '✎';
/**
 * An undone text may hold a sign that was not there when it was first seen, so such comparisons
 * leave it out on both sides.
 */
const own = (text: string) => text.replaceAll(NEWS, '');

// FIRST=5 with SERIES=3 plays the series 5, 6 and 7, so a series that failed can be played alone
// by its number.
test.each(Array.from({ length: SERIES }, (_, index) => FIRST + index))(
  'whatever is pressed, put in and undone, a note is what the commands make of it (series %i)',
  async (series) => {
    const page = await openNotebookPage([aNote('a', { refs: [CARD] })]);
    const elsewhere = await another(page);
    let seed = series * 7919;
    const random = (below: number) => {
      // The same series draws the same numbers each time. Series 1 starts from 7919, which makes
      // the seed 382258049, and random(25) then gives 24: no news at its first step. The products
      // stay far below 2^53, so they are exact.
      seed = (seed * 48271) % 2147483647;
      return seed % below;
    };
    const done: string[] = [];
    // The empty text counts as seen from the start, for an undo may lead back to it.
    const seen = new Set(['']);
    let written: Written = { text: '', caret: caretAt(0) };
    /** Where a space was missing last. Before the words behind it, it still is for whoever comes back. */
    let missing: Written | undefined;
    await page.locator('#nb-body').focus();

    for (let count = 0; count < STEPS; count++) {
      const isNews = random(25) === 0;
      const step = STEPS_TO_CHOOSE[random(STEPS_TO_CHOOSE.length)] as Step;
      if (isNews) {
        // Before a list's first number it would count the others anew.
        const isAbove = random(2) === 1 && !/^\s*\d/.test(written.text);
        const text = isAbove ? NEWS + written.text : written.text + NEWS;
        await elsewhere.locator('#nb-body').fill(text);
        // The next step must not start before the news has arrived, or it would be compared with
        // an outdated text.
        await expect.poll(async () => (await read(page)).text).toBe(text);
        await forgetMarks(page);
        // Where the caret stands after news is read from the page, not predicted, and marks and
        // gap start afresh. `seen` needs no entry, as `own` gives the same text as before.
        written = { text, caret: (await read(page)).caret };
        missing = undefined;
        done.push('news');
        continue;
      }
      await step.run(page, written);
      done.push(step.name);
      const where = `step ${count}, ${JSON.stringify(written)}, after ${done.slice(-6).join(' > ')}`;
      const { stored, ...now } = await read(page);
      expect(stored, where).toBe(now.text);
      const made = step.makes?.(written);
      // Each letter adds two texts, the one with the letter just put in and, as the next round's
      // `before`, the one in which a list may have begun. An undo may stop at either.
      [...(step.typed ?? '')].reduce((before, letter) => {
        seen.add(own(before.text)).add(own(put(before, letter).text));
        return typeKey(before, letter);
      }, written);
      // The field can't show waiting marks, so only anchor and focus are compared.
      const { marks, ...place } = made?.caret ?? {};
      // A known result must match in text and caret. After a word erased by the browser the text
      // may not be longer, undo and redo must land on a text seen before, and any other step must
      // leave the text alone.
      if (made) expect(now, where).toEqual({ text: made.text, caret: place });
      else if (step.isFree === 'erase')
        expect(own(written.text).length, where).toBeGreaterThanOrEqual(own(now.text).length);
      else if (step.isFree) expect([...seen], where).toContain(own(now.text));
      else expect(now.text, where).toBe(written.text);
      // A redo must restore the text, and a second undo must give the same text, caret and stored
      // body as the first. The page thus ends where the step left it, and `now` still holds below.
      if (step.isFree === 'undo' && now.text !== written.text) {
        await keys(page, '{Control+y}');
        expect((await read(page)).text, `done again at ${where}`).toBe(written.text);
        await keys(page, '{Control+z}');
        expect(await read(page), `undone again at ${where}`).toEqual({ stored, ...now });
      }
      seen.add(own(now.text));
      const isUnknown = step.isFree && !made;
      if (isUnknown) await forgetMarks(page);
      const { anchor, focus, marks: waiting } = written.caret;
      // Marks, gap and `whole` outlast a step without a result only if neither text nor caret has
      // changed.
      const isSame = !isUnknown && sameJson(now, { text: written.text, caret: { anchor, focus } });
      const { gap: given, whole } = made ?? (isSame ? written : {});
      const left = made ? marks : isSame ? waiting : undefined;
      // The remembered place survives only steps that move the caret: any known result, unknown
      // step or change of text ends it.
      if (made || isUnknown || missing?.text !== now.text) missing = undefined;
      const gap = given ?? (missing && gapAt(missing.gap, missing.caret, now.caret));
      // When the caret leaves a "gap before", `gap` is undefined and overwrites the remembered
      // one. Another kind of gap stays remembered at its place until the text changes.
      if (gap || missing?.gap === 'gap before') missing = { text: now.text, caret: now.caret, gap };
      const next = {
        text: now.text,
        caret: { ...now.caret, ...(left && { marks: left }) },
        gap,
        whole,
      };
      // After an unknown step nothing from before can be relied on. Otherwise `next` is held
      // against the step's own result if that sets `above`, and against the text before the step
      // if not.
      written = isUnknown ? next : stillWithin(next, made?.above === undefined ? written : made);
    }

    // The last steps may have been undone.
    await keys(page, `{Control+y*${STEPS}}`);
    const { text } = await read(page);
    // Twice as many presses as steps leave room for steps that made more than one entry in the
    // history.
    await keys(page, `{Control+z*${STEPS * 2}}`);
    expect(own((await read(page)).text), `all undone, after ${done.join(' > ')}`).toBe('');
    await keys(page, `{Control+y*${STEPS * 2}}`);
    expect((await read(page)).text, 'all done again').toBe(text);
  },
);
