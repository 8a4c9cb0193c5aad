/*
 * Checks that a selection keeps to its words while somebody else changes the text around them.
 * Ann's document is edited and its state passed to Ben's, where the keeper notes each event and
 * then moves the selection for changes that aren't his own. What is selected in the end is
 * compared with the words expected.
 */
import { expect, test } from 'vitest';
import * as Y from 'yjs';
import type { Caret } from '../writing/caret';
import { createKeeper } from './keeper';
import { newWriterNumber } from './writers';

/** A page on which somebody writes in a text, with what is selected there. */
function createPage(name: string, begun?: Uint8Array) {
  const doc = new Y.Doc({ gc: false });
  doc.clientID = newWriterNumber(name);
  const text = doc.getText();
  const keeper = createKeeper(Y, text, 'own line');
  const page = { doc, text, keeper, selected: { anchor: 0, focus: 0 } as Caret };
  text.observe((event) => {
    keeper.note(event);
    const isTheirs = !event.transaction.local || event.transaction.origin === 'own line';
    if (isTheirs) page.selected = keeper.follow(event)(page.selected);
  });
  if (begun) Y.applyUpdate(doc, begun);
  return page;
}

const BEGUN = 'One.\nRuth came. She gleans.\nThree.';

// A pair replaces its first words by its second in Ann's text. Ben hears of that only at `tells`,
// so pairs without one between them reach him together, as when a line is moved.
test.each<[string, string, ...([string, string] | 'tells')[]]>([
  ['others write right before it', ' She gleans.', [' She', ' Boaz asks. She']],
  ['others write right behind it', ' She gleans.', ['gleans.', 'gleans. Naomi waits.']],
  ['others write in it', 'She [often ]gleans.', ['gleans', 'often gleans']],
  [
    'others move its line',
    'She gleans.',
    ['Ruth came. She gleans.\n', ''],
    ['One.', 'Ruth came. She gleans.\nOne.'],
  ],
  [
    'others cut its line, and put it in again later',
    'She gleans.',
    ['Ruth came. She gleans.\n', ''],
    'tells',
    ['Three.', 'Three.\nRuth came. She gleans.'],
  ],
  ['others delete it', '', [' She gleans.', '']],
])('what is selected stays so when %s', (_, expected, ...steps) => {
  const ann = createPage('ann');
  ann.text.insert(0, BEGUN);
  const ben = createPage('ben', Y.encodeStateAsUpdate(ann.doc));
  // What stands in brackets is written later, so Ben first selects `She gleans.` without `often `.
  // Where nothing is to be left, he selects `gleans`.
  const words = expected.replace(/\[.*\]/, '') || 'gleans';
  const at = BEGUN.indexOf(words);
  ben.selected = { anchor: at, focus: at + words.length };
  for (const step of [...steps, 'tells'] as const) {
    if (step === 'tells') Y.applyUpdate(ben.doc, Y.encodeStateAsUpdate(ann.doc));
    if (step === 'tells') continue;
    const [old, now] = step;
    const from = ann.text.toString().indexOf(old);
    const kept = now.indexOf(old);
    ann.doc.transact(() => {
      // Old words that are also in the new ones stay as they are, and only what is added goes in:
      // for `often gleans`, `kept` is 6 and `often ` is put before. Writing them all anew would
      // delete the letters that Ben has selected.
      if (kept < 0) ann.text.delete(from, old.length);
      if (kept < 0 && now) ann.text.insert(from, now);
      if (kept > 0) ann.text.insert(from, now.slice(0, kept));
      if (kept === 0) ann.text.insert(from + old.length, now.slice(old.length));
    });
  }
  const { anchor, focus } = ben.selected;
  expect(ben.text.toString().slice(anchor, focus)).toBe(expected.replace(/[[\]]/g, ''));
});
