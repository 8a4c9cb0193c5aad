/*
 * Checks how handouts fall into columns and sheets, which only a real browser can show. The
 * builder page makes the markup, and the call to print is caught before a print dialog opens. That
 * markup is then loaded into a second page, where the tests read the printed sheets or measure the
 * boxes of the texts. The documents are made of numbered words, so that a lost, doubled or
 * misplaced one can be recognised.
 */
import { expect, test } from 'vitest';
import { openBuilder } from '../../../../tools/testing/builder';
import { openModule } from '../../../../tools/testing/page';
import { printedSheets } from '../../../../tools/testing/paper';
import { normDoc } from '../core/normalise';
import { paragraph, withBlocks } from '../core/rich-text/tree';
import type { Doc } from '../core/types';

/** A sermon of six sections, in which no word stands twice. */
function sermon(paragraphs: number) {
  // One count runs through all sections of a document, so a word found twice on paper was printed
  // twice.
  let count = 0;
  const text = () => Array.from({ length: 25 }, () => `word${++count}.`).join(' ');
  const notes = () =>
    withBlocks(
      '',
      Array.from({ length: paragraphs }, () => paragraph(text())),
    );
  return normDoc({ sections: Array.from({ length: 6 }, () => ({ title: 'Part', notes: notes() })) });
}

/** The markup that the browser is given to print, for each document. */
async function handoutsOf(docs: Doc[]): Promise<string[]> {
  const page = await openBuilder();
  // This function runs inside the page: it can use its argument and the page's globals, but
  // nothing from this module.
  return page.evaluate(async (all) => {
    const markup: string[] = [];
    for (const doc of all) {
      // The documents go one by one. The next waits until print has been called for this one,
      // which keeps the results in the order of the documents.
      await new Promise<void>((resolve) => {
        const keep = ({ target }: Event) => {
          const view = (target as HTMLIFrameElement).contentWindow;
          // Other elements load too. Without a window of its own the target is no frame, and the
          // listener stays for the next one.
          if (!view) return;
          document.removeEventListener('load', keep, true);
          view.print = () => {
            // outerHTML leaves out the doctype, without which the second page would be laid out in
            // quirks mode.
            markup.push(`<!doctype html>${view.document.documentElement.outerHTML}`);
            resolve();
          };
        };
        // Load events don't bubble, so the document hears them only while capturing. That also
        // comes before a listener on the frame itself, in time to replace print.
        document.addEventListener('load', keep, true);
        window.BX_Exports?.pdf(doc, 'handout');
      });
    }
    return markup;
  }, docs);
}

test('a handout of any length has each word on paper once, in its order', async () => {
  // Six sections of 25 words a paragraph give handouts from 150 words up to 1200.
  const sheets = await handoutsOf([1, 3, 4, 5, 6, 8].map(sermon));
  const words = (text: string) => text.match(/word\d+/g);
  const paper = await openModule([]);
  for (const sheet of sheets) {
    await paper.setContent(sheet);
    // The page's own text gives the order to expect, so the comparison finds gaps, repeats and
    // swaps alike.
    const written = words(await paper.locator('body').innerText());
    expect(words((await printedSheets(paper)).join(' '))).toEqual(written);
  }
});

test('a long passage begins below its heading, and fills the sheet', async () => {
  const txt = Array.from({ length: 420 }, (_, index) => `word${index + 1}`).join(' ');
  const passage = { ref: 'Matthew 18:21-35', txt };
  const points = ['Point I', 'Point II'].map((title) => ({ title, verses: [passage] }));
  const [markup = ''] = await handoutsOf([normDoc({ sections: [{ title: 'Opening' }, ...points] })]);
  const paper = await openModule([]);
  await paper.setContent(markup);
  const [first] = await printedSheets(paper);
  // Had the passage moved on as a whole, its heading would be left without these words on the
  // first sheet.
  expect(first).toMatch(/Point I Matthew 18:21-35 — word1 .* word200 /);
});

test('no line of a handout stands alone in its column', async () => {
  const words = (count: number) => Array.from({ length: count }, (_, index) => `word${index}`).join(' ');
  // The lengths differ from section to section, so that the columns break at many different places
  // in a text.
  const sections = Array.from({ length: 8 }, (_, index) => ({
    notes: withBlocks('', [
      paragraph(words(30 + (index % 4) * 3)),
      paragraph(words(10 + ((index * 5) % 19))),
    ]),
    verses: [14 + index, 9 + ((index * 3) % 14)].map((count) => ({ ref: 'John 10:11', txt: words(count) })),
  }));
  const [markup = ''] = await handoutsOf([normDoc({ sections })]);
  const paper = await openModule([]);
  await paper.setContent(markup);
  // A text has a box in each of its columns.
  const alone = await paper.locator('p, .verse').evaluateAll((texts) =>
    texts.flatMap((text) => {
      // The styles must give a line height in pixels. "normal" would become NaN here, and then no
      // box would count as too short.
      const line = Number.parseFloat(getComputedStyle(text).lineHeight);
      const boxes = [...text.getClientRects()];
      // A text in one box isn't split and may be a single line. With lines of 20 pixels the limit
      // is 38: a box of one line is caught, and one of two lines passes with room for rounding.
      return boxes.length > 1 && boxes.some(({ height }) => height < 1.9 * line) ? text.textContent : [];
    }),
  );
  expect(alone).toEqual([]);
});

test('the few lines of a short section stay together', async () => {
  const prayer = withBlocks('', [
    paragraph('Teach me to look for your mercies before I count my troubles, also tomorrow.'),
    paragraph('Amen.'),
  ]);
  const txt = "It is of the LORD's mercies that we are not consumed, because his compassions fail not.";
  const devotional = { keyVerse: { ref: 'Lamentations 3:22', txt }, prayer };
  const [markup = ''] = await handoutsOf([normDoc({ writingStyle: 'devotional', devotional })]);
  const paper = await openModule([]);
  await paper.setContent(markup);
  const places = await paper
    .locator('p, .verse')
    .evaluateAll((texts) => texts.flatMap((text) => [...text.getClientRects()].map(({ left }) => left)));
  // Two paragraphs and a verse make three boxes with one left edge. A split text would add a box,
  // and a text in the other column a second edge.
  expect([places.length, new Set(places).size]).toEqual([3, 1]);
});
