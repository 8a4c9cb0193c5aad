/*
 * Checks how undo, redo and the caret of a plain text hold up while its writer and others change
 * it by turns. The history tests build a fresh history, feed it the writer's changes through write
 * and those of others through receive, then travel and read the outcome from present. The order of
 * these calls is what is tested, since receive rewrites the steps that write has left. One test
 * runs thousands of made-up series against rules that must hold in each, and the last one leaves
 * histories aside and checks placeFor together with replaced.
 */
import { expect, test } from 'vitest';
import { caretAt } from './caret';
import { createHistory } from './history';
import { placeFor, replaced } from './written';

test('a stretch of typing is one step, and the caret is back where it was', () => {
  const history = createHistory('By grace');
  // The second argument is the selection before the change. Undo must give back its focus, 3, and
  // not the 8 at which createHistory put the caret.
  history.write({ text: 'By faith', caret: caretAt(8) }, { anchor: 8, focus: 3 });
  history.write({ text: 'By faith!', caret: caretAt(9) });
  // As this goes on with the last change, write pops that step, works out the text before it, 'By
  // faith', and keeps its caret, 8. The 9 given here therefore has no effect.
  history.write({ text: 'By faith!!', caret: caretAt(10) }, caretAt(9), true);
  const shown = () => [history.present().text, history.present().caret.focus];
  // Array elements are evaluated in order, so each travel has happened before shown reads the text
  // and the focus.
  const went = (['undo', 'undo', 'undo', 'redo'] as const).map((way) => [history.travel(way), ...shown()]);
  expect(went).toEqual([
    [true, 'By faith', 8],
    [true, 'By grace', 3],
    [false, 'By grace', 3],
    [true, 'By faith', 8],
  ]);
});

test('a letter that was half made when news came is one step with its whole', () => {
  const history = createHistory('');
  history.write({ text: 'caf´', caret: caretAt(4) });
  // The step for the four letters moves behind 'News. ' and stays open. The news lies outside what
  // it removes, so it gets no guest, which would keep it from going on.
  history.receive('News. caf´');
  history.write({ text: 'News. café', caret: caretAt(10) }, undefined, true);
  history.travel('undo');
  expect(history.present().text).toBe('News. ');
});

test.each([
  ['a word that is taken out again', ['Grace and great peace.', 'Grace and peace.'], ''],
  [
    'words that are put in from behind',
    ['Grace and (his) peace.', 'Grace (and truth) and (his) peace.'],
    ' (and truth) (his)',
  ],
])('undo among what others have written leaves %s as they left it', (_, received, left) => {
  const history = createHistory('');
  history.write({ text: 'Grace and peace.', caret: caretAt(16) });
  for (const text of received) history.receive(text);
  // The step removes the 16 letters of the writer. Whatever others put among them is a guest of
  // that step and stays, while a guest they have taken out themselves, like 'great ', must not
  // come back.
  history.travel('undo');
  expect(history.present().text).toBe(left);
  history.travel('redo');
  expect(history.present().text).toBe(received.at(-1));
});

test.each([
  [
    'in a paragraph that is moved up',
    'One.\nTwo.\nRuth gleans|.',
    ['Ruth gleans.\nOne.\nTwo.'],
    'Ruth gleans|.\nOne.\nTwo.',
  ],
  [
    'before one that is moved down',
    'One.\n|Ruth gleans.\nTwo.',
    ['One.\nTwo.\nRuth gleans.'],
    'One.\nTwo.\n|Ruth gleans.',
  ],
  ['behind its space', 'One.\nRuth gleans. |', ['Ruth gleans. \nOne.'], 'Ruth gleans. |\nOne.'],
  [
    'behind a space that is gone',
    'One.\nRuth gleans. |',
    ['Ruth gleans.\nOne.'],
    'Ruth gleans.|<gap before>\nOne.',
  ],
  [
    'in a sentence that is moved',
    'One is here. Ruth gl|eans.',
    ['Ruth gleans. One is here.'],
    'Ruth gl|eans. One is here.',
  ],
  [
    'in one that is cut in two',
    'Ruth gleans, and Boaz sees| her.',
    ['Ruth gleans. Boaz sees her.'],
    'Ruth gleans. Boaz sees| her.',
  ],
  [
    'behind one that others go on from',
    'Ruth gleans.|',
    ['Ruth gleans. Boaz sees her.'],
    'Ruth gleans.| Boaz sees her.',
  ],
  ['in one that others part by a line', 'And al|l so be it', ['And all \nso be it'], 'And al|l \nso be it'],
  ['in one that is taken out', 'One.\nRuth gl|eans.\nTwo.', ['One.\nTwo.'], 'One.|<own line>\nTwo.'],
  ['in the first, likewise', 'Ruth gl|eans.\nOne.', ['One.'], 'One.|<own line>'],
  ['in all that there was', 'Ruth gl|eans.', [''], '|'],
  [
    'in one that is cut and pasted',
    'One.\nRuth gl|eans.',
    ['One.', 'One. Two.', 'Ruth gleans.\nOne. Two.'],
    'Ruth gl|eans.\nOne. Two.',
  ],
  [
    'though others have written above it and behind it',
    'Ruth gleans. B|',
    ['In Bethlehem\nRuth gleans. B Naomi waits.'],
    'In Bethlehem\nRuth gleans. B| Naomi waits.',
  ],
])('the caret stays in its own sentence, %s', (_, before, received, after) => {
  const history = createHistory('');
  // The bar marks the caret. Only the first one is removed, so its index is also the caret's
  // position in the text without it.
  history.write({ text: before.replace('|', ''), caret: caretAt(before.indexOf('|')) });
  for (const text of received) history.receive(text);
  const { text, caret, gap } = history.present();
  expect(`${text.slice(0, caret.focus)}|${gap ? `<${gap}>` : ''}${text.slice(caret.focus)}`).toBe(after);
});

test.each([
  [
    'comes before what others have written in its place',
    'It brought quail. ',
    'The wind went forth. It brought quail. ',
  ],
  [
    'is there only once if they have brought it back',
    'The wind went forth. It brought quail. ',
    'The wind went forth. It brought quail. ',
  ],
])('what was taken out %s, after undo', (_, received, after) => {
  const history = createHistory('The wind went forth. ');
  history.write({ text: '', caret: caretAt(0) });
  history.receive(received);
  // In the first case the step puts its 21 letters back at 0, ahead of the new sentence. In the
  // second, stepsAfter finds these letters in what was received and drops the step, so there is
  // nothing left to undo.
  history.travel('undo');
  expect(history.present().text).toBe(after);
});

test.each([
  ['words', 'One. She comes home.\nThree.\nFour.', 'One. She comes home.\nTwo.\nThree.\nFour.'],
  ['words in the place of others', 'Won.\nThree.\nFour.', 'Won.\nTwo.\nThree.\nFour.'],
])('a line comes back after others have put %s above and below it', (_, received, after) => {
  const history = createHistory('One.\nTwo.\nThree.');
  history.write({ text: 'One.\nThree.', caret: caretAt(5) });
  // Both texts differ above and below the missing line. For the second, one edit over everything
  // would start at 0 and end behind the line's place; stepsAfter breaks off at such an overlap,
  // and the step would be lost.
  history.receive(received);
  history.travel('undo');
  expect(history.present().text).toBe(after);
});

test('undo and redo leave what others have written, and nothing that they have deleted', () => {
  for (let series = 1; series <= 2000; series++) {
    // The numbers follow from the series alone, so a failing series fails in the same way on every
    // run.
    let seed = series * 7919;
    const random = (below: number) => {
      seed = (seed * 48271) % 2147483647;
      return seed % below;
    };
    const history = createHistory('');
    const texts = [''];
    const theirs = new Set<string>();
    for (let step = 0; step < 12; step++) {
      const { text } = history.present();
      const place = random(text.length + 1);
      const ends = [place, place + random(text.length - place + 1)] as const;
      const chance = random(6);
      if (chance === 0) {
        // Each step has a letter of its own, which the writer never types, so whatever is left at
        // the end shows whose it is.
        const letter = String.fromCharCode(0x2460 + step);
        theirs.add(letter);
        history.receive(text.slice(0, place) + letter + text.slice(place));
      } else if (chance === 1) {
        // At the end of the text charAt gives an empty string and the text stays as it was, so
        // neither call changes anything.
        theirs.delete(text.charAt(place));
        history.receive(text.slice(0, place) + text.slice(place + 1));
      } else if (chance === 2) history.travel(random(2) ? 'undo' : 'redo');
      else history.write(replaced(text, [...ends], ['a', 'bc', '', 'd\n'][random(4)] ?? ''), caretAt(place));
      texts.push(history.present().text);
    }
    // Redo first, so that the text to compare with is the furthest one; otherwise the later redo
    // would run past it.
    while (history.travel('redo'));
    const { text } = history.present();
    while (history.travel('undo')) texts.push(history.present().text);
    const left = history.present().text;
    while (history.travel('redo'));
    const again = history.present().text;
    // Undoing everything must leave just the letters of others that they have not deleted, even
    // those the writer had removed. Sorting compares which letters are there, not their order.
    const expected = [...theirs].sort().join('');
    if ([...left].sort().join('') !== expected || again !== text)
      expect([left, again], texts.join(' > ')).toEqual([expected, text]);
  }
});

test.each([
  ['whole lines give way to words, but for their last end', 'one\ntwo\n', [0, 4], 'x', 'x\ntwo\n'],
  ['and altogether to whole lines', 'one\ntwo\n', [0, 4], 'x\n', 'x\ntwo\n'],
  ['and where no line follows', 'one\ntwo\n', [0, 8], 'x', 'x'],
  ['words give way as they are', 'one\ntwo', [1, 4], 'x', 'oxtwo'],
] as const)('%s', (_, text, [anchor, focus], words, expected) => {
  // For 'x' in place of 'one\n' the place must end at 3 instead of 4, so that the line end stays
  // and 'two' keeps its own line.
  const { anchor: from, focus: to } = placeFor({ text, caret: { anchor, focus } }, words);
  expect(replaced(text, [from, to], words).text).toBe(expected);
});
