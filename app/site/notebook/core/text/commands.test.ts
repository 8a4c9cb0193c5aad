/*
 * Plays the notebook's writing commands on short sketches, in which the caret and a selection are
 * drawn as signs, and compares the outcome as a sketch, too. read makes a Written of a sketch and
 * draw makes a sketch of a Written, so one comparison covers the text, the caret and the direction
 * of a selection. play runs a row of steps, handing the result of each to the next, together with
 * the gap that no sketch can show. Other tables call move, cut, copy or putIn themselves, and some
 * of these go on with play.
 */
import { expect, test } from 'vitest';
import { endsOf } from '../../../lib/writing/caret';
import { gapAt } from '../../../lib/writing/spaces';
import { replaced, stillWithin, type Written } from '../../../lib/writing/written';
import { breakLine, enter, erase, eraseBeside, eraseWord, typeOver } from './commands';
import { copy, copyOut, toMove } from './copying';
import { beginList, eraseSign, FORMATS, type Format, tab } from './formats';
import { isLineStart } from './lines';
import { besideMarks, besideSign } from './marks';
import { cut, move, paste, putIn, takeOut, withoutLineLeft } from './moving';

/** The caret stands at "|", and "^" is the other end of a selection. */
function read(sketch: string): Written {
  // The other sign is taken out before the search, so that the place counts letters of the text
  // alone. In 'rot ^gelb| blau', '|' is found at 8 once '^' is gone, and '^' at 4, which gives
  // anchor 4 and focus 8. A sign that isn't there gives -1, so a sketch needs its '|', while '^'
  // may be missing.
  const at = (sign: string) => sketch.replace(sign === '|' ? '^' : '|', '').indexOf(sign);
  const focus = at('|');
  // Without '^' the anchor falls on the focus, which is a mere caret. No gap is set, so a state
  // that comes from a sketch knows nothing of what was erased before it.
  return { text: sketch.replace(/[|^]/g, ''), caret: { anchor: at('^') < 0 ? focus : at('^'), focus } };
}

function draw({ text, caret: { anchor, focus } }: Written): string {
  // Text is drawn from left to right, so a selection made backwards swaps its signs: anchor 8 and
  // focus 4 give 'rot |gelb^ blau'. A test therefore fails even if only the direction is wrong.
  const [first, last] = focus < anchor ? ['|', '^'] : ['^', '|'];
  const [from, to] = [Math.min(anchor, focus), Math.max(anchor, focus)];
  // Where both ends meet, only '|' is drawn, as read expects of a caret. The gap is left out: two
  // states that draw alike can still go on differently.
  return (
    text.slice(0, from) +
    (from === to ? '' : first) +
    text.slice(from, to) +
    (from === to ? '|' : last) +
    text.slice(to)
  );
}

/**
 * Commands by the names that steps use. undefined says that a command has nothing to do here, and
 * the next one after ?? is asked, or in the end play, which then types something or leaves all as
 * it is. 'Cut' only erases, whereas 'Control+X' runs the command that also reports, in left, the
 * line it has emptied.
 */
const KEYS: Record<string, (written: Written) => Written | undefined> = {
  // enter is asked first, and breakLine is for where it returns nothing. 'Shift+Enter' goes to
  // breakLine at once and so begins no new item: from '- a|' a typed b comes to '- a\n\tb', while
  // Enter behind '• a' begins another bullet.
  Enter: (written) => enter(written) ?? breakLine(written),
  'Shift+Enter': breakLine,
  // The order decides. Behind a sign, that sign goes first: '• |a' becomes '|a'. Next a selection
  // is erased, and only then what is beside the caret. The true there means backwards; Delete
  // passes false.
  Backspace: (written) => eraseSign(written) ?? erase(written) ?? eraseBeside(written, true),
  Delete: (written) => eraseBeside(written, false),
  Tab: (written) => tab(written, false),
  'Shift+Tab': (written) => tab(written, true),
  Cut: erase,
  'Control+X': cut,
  'Control+Backspace': (written) => {
    const { focus } = written.caret;
    // Finds where the last word before the caret begins, along with any spaces or signs behind it:
    // in 'a big|' that is 2, and in 'It is |' it is 3, so that a second press takes a word and its
    // space at once. \w knows only ASCII letters, digits and the underscore, and search gives -1
    // without a word, so the sketches for this key need such a word before the caret.
    const place = written.text.slice(0, focus).search(/\w+\W*$/);
    // Taking 2 to 5 out of 'a big dog' would leave two spaces, but a row expects 'a |dog'. So
    // eraseWord is asked first, and the plain replacement is for where it returns nothing.
    return eraseWord(written, place) ?? replaced(written.text, [place, focus], '');
  },
  ' ': (written) => {
    const made = typeOver(written, ' ') ?? replaced(written.text, endsOf(written.caret), ' ');
    // play calls stillWithin only on what the whole step returns, but beginList has to see the
    // typed space before that, so it is called here as well.
    const typed = stillWithin(made, written);
    // A sign becomes one of a list only with its space: '\t*|b' turns into '\t• |b'. In 'a *|' the
    // star stands amid a line, and the space stays what was typed.
    return beginList(typed) ?? typed;
  },
};

/**
 * Moves the focus and leaves the anchor, as Shift with an arrow key does: with the caret at 6,
 * '←3' gives anchor 6 and focus 3, a selection that was made backwards.
 */
function selectBack({ text, caret, gap }: Written, letters: number): Written {
  const selected = { ...caret, focus: caret.focus - letters };
  // gapAt gets both the old caret and the new selection, to settle which gap goes on with it. The
  // rows need this: once 'for' is erased from 'It is for us', '←3' and 'was in' have to come to
  // 'It was in| us', with the space that had gone along with 'for'.
  return { text, caret: selected, gap: gapAt(gap, caret, selected) };
}

/** A step is a key, a button, or what is typed; "<…>" is pasted, and "←4" selects letters before the caret. */
function play(begun: string | Written, steps: string[]): string {
  // What a text field does by itself: the typed letters replace the selection, and the caret
  // stands behind them. It is used where no command claims the step.
  const type = ({ text, caret, gap }: Written, typed: string): Written => {
    const [from, to] = [Math.min(caret.anchor, caret.focus), Math.max(caret.anchor, caret.focus)];
    const focus = from + typed.length;
    // Of the gaps, only 'space behind' is handed on; plain typing ends any other.
    const left = gap === 'space behind' ? gap : undefined;
    return { text: text.slice(0, from) + typed + text.slice(to), caret: { anchor: focus, focus }, gap: left };
  };
  // Reads a step in a fixed order: pasted text, a selection, the name of a key or format, and last
  // of all letters to type. So a row can't type a word such as 'bold' or 'quote' in one step, as
  // that runs the format.
  const run = (written: Written, step: string): Written => {
    // The group is greedy and the s flag lets it cross line ends, so only the last '>' closes it:
    // '<x:\n> y>' pastes 'x:\n> y', with its quotation sign. An empty '<>' counts as no paste and
    // goes on to be typed as it stands.
    const pasted = /^<(.*)>$/s.exec(step)?.[1];
    if (pasted) return paste(written, pasted) ?? type(written, pasted);
    const back = /^←(\d+)$/.exec(step)?.[1];
    if (back) return selectBack(written, Number(back));
    const command = KEYS[step] ?? FORMATS[step as Format];
    // The letter that a key leaves behind if its command returns nothing: a line break or a space.
    // Tab has an empty one and keys like Backspace have none, so the text then stays as it was.
    const plain = { Enter: '\n', Tab: '', ' ': ' ' }[step];
    // The whole step is typed in one go, so a space within it does not reach KEYS: '-' and ' '
    // must be two steps for beginList to be asked, while '- ' is handed on as mere letters.
    if (!command) return typeOver(written, step) ?? type(written, step);
    return command(written) ?? (plain ? type(written, plain) : written);
  };
  // Steps run on each other's results, and stillWithin sees each result together with the state
  // before it. A begun Written is taken as it is, gap and all, which lets a test go on from what
  // putIn has returned; a sketch would lose that.
  const after = steps.reduce(
    (written, step) => stillWithin(run(written, step), written),
    typeof begun === 'string' ? read(begun) : begun,
  );
  // Only the last state is drawn. To check one in between, a row has to end there.
  return draw(after);
}

/** The selected words are dropped at "*". Cut and pasted there, they give the same, but for letters. */
test.each([
  ['rot ^gelb| blau* gruen', 'rot blau ^gelb| gruen'],
  ['rot ^gelb |blau* gruen', 'rot blau ^gelb| gruen'],
  ['rot^ gelb |blau gruen*.', 'rot blau gruen ^gelb|.'],
  ['3:^16| and John 3:*', '3: and John 3:^16|'],
  // a quotation mark belongs to its words, whatever a language begins and ends with
  ['"Who?" he said. ^"God does."| The boy slept.*', '"Who?" he said. The boy slept. ^"God does."|'],
  ['"Who?" he said. *"God does." ^The boy slept.|', '"Who?" he said. ^The boy slept.| "God does."'],
  ["'God does.'* So. ^Amen.|", "'God does.' ^Amen.| So."],
  ["a 'good'* dog and ^big|.", "a 'good' ^big| dog and."],
  ['_One_ is _^the keeper|_ of _us_, as promised*.', '_One_ is of _us_, as promised ^_the keeper_|.'],
  ['_Grace._* So. ^Amen.|', '_Grace._ ^Amen.| So.'],
  ['¿*Quién ^nos| guarda?', '¿^nos| Quién guarda?'],
  ['«*Dios te ^guarda| siempre»', '«^guarda| Dios te siempre»'],
  ['«Dios ^te| guarda siempre*»', '«Dios guarda siempre ^te|»'],
  ['„Gott ist treu.“* So. ^Amen.|', '„Gott ist treu.“ ^Amen.| So.'],
  ['„*Gott ^ist| treu.“', '„^ist| Gott treu.“'],
  ["C'est l'^homme| de Dieu, l'*", "C'est l' de Dieu, l'^homme|"],
  ['*Bea went.\n^Cleo sat.|', '^Cleo sat.|\nBea went.'],
  // lines that were selected with the end above them are whole, too
  ['*Amy ran.\nBea went.^\nCleo sat.|', '^Cleo sat.|\nAmy ran.\nBea went.'],
  ['*Amy ran.\nBea went.^\nCleo sat.|\nDan fell.', '^Cleo sat.|\nAmy ran.\nBea went.\nDan fell.'],
  ['Amy ran.^\nBea went.|\nCleo sat.*', 'Amy ran.\nCleo sat.\n^Bea went.|'],
  ['As she *said.\n^Cleo sat.|', 'As she ^Cleo sat.| said.'],
  ['^Alpha eins.\n|Beta zwei.*', 'Beta zwei.\n^Alpha eins.|'],
  ['^Snow fell.\nRain came.|\nSun shone.*', 'Sun shone.\n^Snow fell.\nRain came.|'],
  ['*- one\n- two\n^- three|', '^- three|\n- one\n- two'],
  // numbers of the writer's own stay with their words
  ['8. a\n^9. b\n|10. c\n11. d*', '8. a\n10. c\n11. d\n^9. b|'],
  ['First*\nPsalm\n\n123. Grace\n^87. Vision\n|', 'First\n^87. Vision|\nPsalm\n\n123. Grace\n'],
  ['*1. light\n^5. birds\n|3. plants', '^5. birds|\n1. light\n3. plants'],
  ['*1. Mose 1\n^5. Mose 6\n|3. Mose 19', '^5. Mose 6|\n1. Mose 1\n3. Mose 19'],
  ['First the ^quick fox| was low. *Then more.', 'First the was low. ^quick fox| Then more.'],
  ['*First the ^quick| fox', '^quick| First the fox'],
  ['One ^two|, three*', 'One, three ^two|'],
  ['*one^ two| three', '^two| one three'],
  ['Amen.\n*Grace is free.^ It costs.|', 'Amen.\n^It costs.| Grace is free.'],
  // Nobody means to part a word by another one, but for letters.
  ['I ^good| s*hall', 'I ^good| shall', 'I sgoodhall'],
  ['I ^good| shall wan*t', 'I shall want ^good|', 'I shall wangoodt'],
  ['wo^rd| s*hall', 'wo s^rd|hall'],
  ['God _is ^near_ to| us all. Amen.*', 'God _is_ us all. Amen. ^_near_ to|'],
  ['1. a\n^2. b\n|3. c\n4. d*e', '1. a\n2. c\n3. de\n^4. b|'],
  ['1. a*\n2. b\n\n- c\n^- d|', '1. a\n^2. d|\n3. b\n\n- c'],
  ['*1. a\n^2. b\n|3. c', '^1. b|\n2. a\n3. c'],
  // a line whose words are selected is one among lines, and words among words
  ['• *a\n• ^b|\n• c', '^• b|\n• a\n• c'],
  ['^One.|\nTwo.*\nThree.', 'Two. ^One.|\nThree.'],
  ['• ^One|\nTwo* three.\nFour.', 'Two ^One| three.\nFour.'],
  // so they finish a sentence, be it that of an item
  ['We eat and*\n^drink wine|\nEnd.', 'We eat and ^drink wine|\nEnd.'],
  ['He said:*\n^Come.|\nEnd.', 'He said: ^Come.|\nEnd.'],
  ['He said:*\n> ^Come.|\nEnd.', 'He said:\n^> Come.|\nEnd.'],
  ['- We eat and*\n- ^drink wine|\n- c', '- We eat and ^drink wine|\n- c'],
  ['- lost sheep*\n- b\n- ^lost coin|', '- lost sheep\n^- lost coin|\n- b'],
  ['Milk*\nBread\n^Eggs|\nEnd.', 'Milk ^Eggs|\nBread\nEnd.'],
  ['Milk*\nBread\n^Eggs\n|End.', 'Milk\n^Eggs|\nBread\nEnd.'],
  ['*So we go.\n- a\n- ^Grace.|', '^Grace.| So we go.\n- a'],
  // those of one are none behind a paragraph, be it right above the list
  ['- a\n\t- x\n\t- ^Not him.|\nIn this church?*\nb', '- a\n\t- x\nIn this church? ^Not him.|\nb'],
  ['Why.*\n- a\n- ^b|', 'Why. ^b|\n- a'],
  ['Two things:*\n- a\n- ^b|', 'Two things: ^b|\n- a'],
  // whole lines stand by themselves, whatever space is at the end of another
  ['^Faith.\n|Grace. *\nLaw.', 'Grace. \n^Faith.|\nLaw.'],
  // several items are whole without the first one's sign
  ['• ^a\n• b|\n• c\n• d*', '• c\n• d\n^• a\n• b|'],
  ['*• a\n^• b\n• c|', '^• b\n• c|\n• a'],
  ['• *a\n• ^b\n• c|\n• d', '^• b\n• c|\n• a\n• d'],
  ['*1. a\n2. ^b\n3. c|', '^1. b\n2. c|\n3. a'],
  // the list that a point has left keeps its own numbers, and the point has its place among those around it, or begins anew
  ['1. a\n^2. b\n|3. c\n\nEnd*', '1. a\n2. c\n\nEnd\n^1. b|'],
  ['Why.*\n1. a\n^2. b\n|3. c', 'Why.\n^1. b|\n2. a\n3. c'],
  // or is a bullet among others
  ['- a\n*- b\n\n1. c\n^2. d\n|3. e', '- a\n^- d|\n- b\n\n1. c\n2. e'],
  ['1. a\n2. b\n^1. c\n|2. d\n\nEnd*', '1. a\n2. b\n1. d\n\nEnd\n^1. c|'],
  ['Why.*\n8. a\n^9. b\n|', 'Why.\n^9. b|\n8. a\n'],
  ['a\n*So.\n1. b\n^2. c\n|3. d', 'a\n^1. c|\nSo.\n1. b\n2. d'],
  ['^1. a\nx\n|2. b\ny\n3. c\nz*', '1. b\ny\n2. c\nz\n^3. a\nx|'],
  ['*1. a\nwhy\n2. b\nso\n^3. c\nx|\n4. d', '^1. c\nx|\n2. a\nwhy\n3. b\nso\n4. d'],
  // so are those that are selected up to the next one's words
  ['- ^a\n- |b\n- c*', '- b\n- c\n^- a|'],
  ['1. ^a\n2.| b\n\n*End.', '1. b\n\n^1. a|\nEnd.'],
  ['A one.\n^B two.\nC three.|\nD four.*\n\nE five.', 'A one.\nD four.\n^B two.\nC three.|\n\nE five.'],
])('%j', (sketch, after, whenPasted = after.replace(/[\^|]/g, '')) => {
  // The star marks where to drop, and is no part of the text. Only the first one is taken out, so
  // a row can hold no '**': the marks in this table are underscores.
  const written = read(sketch.replace('*', ''));
  // Counted without the signs of the selection, so that it fits written.text: 'rot ^gelb| blau*
  // gruen' drops 4 to 8 at 13.
  const at = sketch.replace(/[\^|]/g, '').indexOf('*');
  // A move also counts lists anew: '*1. a\n^2. b\n|3. c' comes out as '1. b', '2. a' and '3. c',
  // with the moved line selected.
  expect(draw(move(written, at))).toBe(after);
  // Hides the imported cut within this test: here it is the state that toMove gives, from which
  // takeOut removes the words.
  const cut = toMove(written);
  // Copied from written and not from cut, whose text can differ from it by now. was tells putIn
  // what sort of thing the words are, such as 'lines' or 'letters'. Where a row has no third
  // value, the dropped text has to come out of cutting and pasting, too. 'I ^good| s*hall' has
  // one, as a paste may part a word where a drop does not: 'I sgoodhall'.
  const { words, was } = copyOut(written, true);
  // Signs that are parted there make the text before this place longer.
  const pasted = putIn(takeOut(cut, at + cut.text.length - written.text.length), words, was);
  // Only dropped lines fall below the one that they come to.
  if (was !== 'lines' || sketch.endsWith('*')) expect(pasted.text).toBe(whenPasted);
});

// Each number is a place within a sign. In 'a **b** c d' the opening stars are at 2 and 3 and the
// closing ones at 5 and 6, so 3 and 6 lie between two stars: the words go before the first pair,
// and behind the second. In '- a b', 1 lies between the dash and its space, and the words land
// behind both.
test.each([
  ['a **b** c ^d|', 3, 'a ^d| **b** c'],
  ['a **b** c ^d|', 6, 'a **b** ^d| c'],
  ['- a ^b|', 1, '- ^b| a'],
])('%j: what is dropped amid a sign, at %i, lands beside it', (sketch, at, after) => {
  expect(draw(move(read(sketch), at))).toBe(after);
});

// With isCopied the words also stay where they were, and the selection goes to the copy. In the
// last row the copied item gets a number of its own: '2. b' stays, and its copy behind '3. c' is
// '4. b'. The row with 'grace' shows that a copy brings its marks, though only the word within
// them was selected.
test.each([
  ['^Grace| costs nothing *to us.', 'Grace costs nothing ^Grace| to us.'],
  ['Free _^grace|_ for *all', 'Free _grace_ for ^_grace_| all'],
  ['A one.\n^B two.\nC three.|\nD four.*', 'A one.\nB two.\nC three.\nD four.\n^B two.\nC three.|'],
  ['^A one.|*\nD four.', 'A one. ^A one.|\nD four.'],
  ['1. a\n^2. b|\n3. c*', '1. a\n2. b\n3. c\n^4. b|'],
])('%j: what is dragged as a copy comes to %j', (sketch, after) => {
  const at = sketch.replace(/[\^|]/g, '').indexOf('*');
  expect(draw(move(read(sketch.replace('*', '')), at, { isCopied: true }))).toBe(after);
});

// Place 6 is the end of 'A one.', where loose words would join the sentence: in the first table,
// '^One.|' dropped behind 'Two.' gives 'Two. One.'. A selection can't hold a line end that the
// text doesn't have, so isLine has to say that a whole line is meant, and that line then gets its
// own place below.
test('a last line that was chosen by three clicks is dragged as a line, though it has no end', () => {
  expect(draw(move(read('A one.\nB two.\n^C three.|'), 6, { isLine: true }))).toBe(
    'A one.\n^C three.|\nB two.',
  );
});

// The result of putIn goes into play as it is, not as a sketch. Drawn, its caret stands right
// behind 'quoted line', and nothing in a sketch would tell that these words were just pasted. The
// typed 'x' must not join the quotation, but begin a line below it.
test('who writes on behind a quotation that is pasted over other words has a line of their own', () => {
  const { words, was } = copy(read('^> quoted line|'));
  expect(play(putIn(read('> a\n\n^So on.|\n- b'), words, was), ['x'])).toBe('> a\n\n> quoted line\nx|\n- b');
});

// Where the selection ended decides where the caret comes to stand. '^b|' stops at its words, and
// pasted on top it gives 'b|\na'; '^b\n|' takes the line end along, and the caret begins the next
// line: 'b\n|a\nc'. A third value is a place in the text that is left: in 'Grace. Law.', 6 is
// right behind 'Grace.'. Without it, the words go to the very top.
test.each([
  ['a\n^b|', 'b|\na'],
  ['- a\n^- b|', '- b|\n- a'],
  ['a\n^b\nc|\nd', 'b\nc|\na\nd'],
  ['a\n^b\n|c', 'b\n|a\nc'],
  ['^Faith.\n|Grace. Law.', 'Grace. Faith.\n|Law.', 6],
  ['^- Faith.\n|Grace. Law.', 'Grace.\n- Faith.\n|Law.', 6],
])(
  '%j is cut, and pasted, on top or amid a line: one goes on where the selection ended',
  (sketch, after, at = 0) => {
    const written = read(sketch);
    const { words, was } = copyOut(written, true);
    // Only the text is kept: the caret is set below to the place where the words are pasted.
    const { text } = takeOut(toMove(written));
    expect(draw(putIn({ text, caret: { anchor: at, focus: at } }, words, was))).toBe(after);
  },
);

// Each row gives the text once it is cut, and once the words have been pasted on top. '1. a\n2.
// ^b|\n3. c' first keeps an empty '2. ' for the caret. Pasting elsewhere drops that item, and the
// list is counted anew: '1. b', '2. a', '3. c'.
test.each([
  ['a\n^b|\nc', 'a\n|\nc', 'b\na\nc'],
  ['1. a\n2. ^b|\n3. c', '1. a\n2. |\n3. c', '1. b\n2. a\n3. c'],
  ['a\n^b\nc|\nd', 'a\n|\nd', 'b\nc\na\nd'],
  ['a\n> ^b|', 'a\n> |', '> b\na'],
  ['a\n^b\n|c', 'a\n|c', 'b\na\nc'],
  // but an item stays for those below it
  ['- a\n- ^b|\n\t- c', '- a\n- |\n\t- c', '- b\n- a\n- \n\t- c'],
])(
  '%j: who cuts lines by their words goes on in an empty one, until they are pasted elsewhere',
  (sketch, after, pasted) => {
    const written = read(sketch);
    const { words, was } = copyOut(written, true);
    // left tells withoutLineLeft which line the cut has emptied. It is taken apart from the state,
    // so that it can be used on a later text, and it can be missing, so it is asked for below.
    const { left, ...made } = cut(written);
    expect(draw(made)).toBe(after);
    // On top and so out of the emptied line, since this table is about words that are pasted at
    // another place.
    const rest = { text: made.text, caret: { anchor: 0, focus: 0 } };
    expect(putIn(left ? withoutLineLeft(rest, left) : rest, words, was).text).toBe(pasted);
  },
);

// Once b is cut, five empty lines stand between a and c, and the text alone no longer tells which
// of them was b's. Pasted back as 'one line', b has to stand third again, with two empty lines
// above it and two below.
test('a line that is pasted where it was cut takes none of the empty ones beside it', () => {
  const written = read('a\n\n\n^b|\n\n\nc');
  const { left = {}, ...made } = cut(written);
  expect(putIn(withoutLineLeft(made, left), 'b', 'one line').text).toBe(written.text);
});

// left has to find its line though the text has changed since. The cut leaves an empty item with
// the caret at 6. In the first sketch a new empty one stands there, and the old one comes behind
// it. In the second, an item on top and words added to the next one have moved the old one to 17.
// In both, one empty item goes, and the caret stays in the new one.
test('the empty line that a cut has left also goes where a new one was begun above it', () => {
  const { left = {} } = cut(read('- a\n- ^b|\n- c'));
  expect(draw(withoutLineLeft(read('- a\n- |\n- \n- c'), left))).toBe('- a\n- |\n- c');
  expect(draw(withoutLineLeft(read('- |\n- a goes on\n- \n- c'), left)), 'others write').toBe(
    '- |\n- a goes on\n- c',
  );
});

// Each row pastes words as the given sort and then plays its steps on the state that putIn
// returns. A 'one line' that comes before the words of another already stands in a line of its
// own, so a single Enter only steps on: 'c' before '|a\nb' comes to 'c\n|a\nb', without an empty
// line. Letters typed next get a new line: '- c', '- d', '- a', '- b'. After 'lines', typed
// letters come below the last of them, even where the caret is drawn behind its words.
test.each([
  ['|a\nb', 'c', 'one line', ['Enter'], 'c\n|a\nb'],
  ['- |a\n- b', '- c', 'one line', ['Enter', 'd'], '- c\n- d|\n- a\n- b'],
  ['- |a', '- c', 'one line', ['Enter', 'Backspace'], '- c|\n- a'],
  ['|> a', 'c', 'one line', ['Enter', 'Enter', 'd'], 'c\n\nd|\n> a'],
  ['- |a', '- c', 'one line', ['Enter', 'Enter', 'd'], '- c\nd|\n- a'],
  ['|> a', 'c', 'one line', ['Enter', '<d>', 'e'], 'c\nde|\n> a'],
  ['|> a', 'c', 'one line', ['Enter', 'bullet', 'd'], 'c\n• d|\n> a'],
  ['|> a', 'c', 'one line', ['Enter', 'bold', 'd'], 'c\n**d|**\n> a'],
  ['- |a', '- c', 'one line', ['Enter', 'Tab', 'd'], '- c\n\t- d|\n- a'],
  ['- |a', '- c', 'one line', ['Enter', 'hr'], `- c\n\n${'─'.repeat(32)}\n\n|\n- a`],
  ['> a\n> |', 'b\n', 'lines', ['c'], '> a\n> b\n> c|'],
  // a list has one kind of bullets for each level
  ['- a|\n- c', '• b\n', 'lines', ['x'], '- a\n- b\n- x|\n- c'],
  ['- |a', '• b', 'one line', [], '- b|\n- a'],
  ['- a\n\t• x\n- b|', '\t• y\n', 'lines', [], '- a\n\t• x\n- b\n\t• y|'],
  ['a\n|', 'b.\n', 'lines', ['C'], 'a\nb.\nC|'],
  // the caret is seen below them, and so the keys work there
  ['a\n|', 'b.\n', 'lines', [' ', 'C'], 'a\nb.\nC|'],
  ['a\n|', 'b.\n', 'lines', ['Backspace', 'C'], 'a\nb.C|'],
  ['a|\nc', 'b.\n', 'lines', ['Delete', 'C'], 'a\nb.\nC|c'],
  ['- a|\n- c', '- b\n', 'lines', ['Tab', 'x'], '- a\n- b\n\t- x|\n- c'],
  ['- a|\n- c', '- b\n', 'lines', ['bullet', 'x'], '- a\n- b\n- x|\n- c'],
  ['a|\nc', 'b\n', 'lines', ['Tab', 'x'], 'a\nb\n\tx|\nc'],
  ['a|\nc', 'b\n', 'lines', ['h1', 'x'], 'a\nb\n# x|\nc'],
  ['a|\nc', 'b\n', 'lines', ['<b\n>', 'x'], 'a\nb\nb\nx|\nc'],
  // a point is its words where a line was begun for them
  ['a\n|\nb\n1. c', '2. d', 'one line', ['e'], 'a\nde|\nb\n1. c'],
  ['- a\n- |\n- c', '2. d', 'one line', ['e'], '- a\n- de|\n- c'],
  ['- a\n- |\n- c', '2. d\n', 'lines', [], '- a\n- d|\n- c'],
  ['- a\n- |\n- c', '# d', 'one line', [], '- a\n- d|\n- c'],
  ['- a\n- ^b|\n- c', '# d\n', 'lines', [], '- a\n- d|\n- c'],
  ['a\n|\nb', 'c\nd', 'open lines', [], 'a\nc\nd|\nb'],
  ['a\n|\nb', 'c\nd\n', 'lines', ['e'], 'a\nc\nd\ne|\nb'],
  ['a: |', '> b\nc', 'letters', ['d'], 'a: \n> b\ncd|'],
  // whatever ends with a quotation is closed
  ['|', 'a\n> b', 'open lines', ['c'], 'a\n> b\nc|'],
  ['|', 'a\n> b\n', 'lines', [' ', 'c'], 'a\n> b\nc|'],
  ['|c', 'a\n> b', 'open lines', ['Enter', 'd'], 'a\n> b\nd|\nc'],
  ['|', 'John 11:35\n11:35 Jesus wept.', 'open lines', ['c'], 'John 11:35\n11:35 Jesus wept.\nc|'],
  ['- |', 'Jesus wept.  — John 11:35', 'words', ['Enter', 'c'], '- Jesus wept.  — John 11:35\n- c|'],
  ['> |', 'a\n> b', 'open lines', ['c'], '> a\n> bc|'],
  // a line that was begun for what is typed there goes with that
  ['a|\nc', 'b\n', 'lines', ['x', 'Backspace'], 'a\nb|\nc'],
  ['- a|\n- c', '- b\n', 'lines', ['x', 'y', 'Control+Backspace', 'z'], '- a\n- b\n- z|\n- c'],
] as const)('%j: %j is pasted as %s, with its end, before %j', (sketch, words, was, steps, after) => {
  // The table is const, so that was keeps its literal type. The steps are then a readonly tuple,
  // which play's string[] doesn't accept, hence the copy.
  expect(play(putIn(read(sketch), words, was), [...steps])).toBe(after);
});

// Levels are kept in relation to each other and fitted to the place. '\t- x' and '\t- y' stay set
// in below '- a', but lose their tab behind a plain 'a'. In an empty text, '\t\t- x' and '\t- y'
// lose one tab each, and x stays a level deeper. Items that come among numbers take part in the
// count: x, y and z behind '1. a' make '2. x', '\t- y' and '3. z', and the old '2. b' becomes '4.
// b'.
test.each([
  ['- a|', '\t- x\n\t- y', '- a\n\t- x\n\t- y|'],
  ['a|', '\t- x\n\t- y', 'a\n- x\n- y|'],
  ['|', '\t\t- x\n\t- y', '\t- x\n- y|'],
  ['- a\n\t- b|\n\t- c', '- x\n\t- y', '- a\n\t- b\n\t- x\n\t\t- y|\n\t- c'],
  ['1. a\n\t- b|\n2. c', '- x\n- y', '1. a\n\t- b\n\t- x\n\t- y|\n2. c'],
  ['- a\n\t- b|\n- c', '- x\n- y', '- a\n\t- b\n- x\n- y|\n- c'],
  ['- a|\n\twhy', '1. x\n2. y', '- a\n\t1. x\n\t2. y|\n\twhy'],
  // those that come among numbers are numbered, but for what explains one
  ['1. a|\n2. b', '- x\n\t- y\n- z', '1. a\n2. x\n\t- y\n3. z|\n4. b'],
  ['1. a\nwhy|\n2. b', '- x\n- y', '1. a\nwhy\n2. x\n3. y|\n4. b'],
  ['1. a\n2. |\n3. b', '- x\n- y', '1. a\n2. x\n3. y|\n4. b'],
  ['1. a|\n2. b', '\t- x\n\t- y', '1. a\n\t- x\n\t- y|\n2. b'],
  // several keep their levels in a line that was begun for them
  ['- a\n- |\n- b', '\t- x\n\t- y', '- a\n\t- x\n\t- y|\n- b'],
  ['1. a\n2. |', '\t\t1. x\n\t\t2. y', '1. a\n\t1. x\n\t2. y|'],
  ['- a\n\t- b\n\t- |', '- x\n- y', '- a\n\t- b\n\t- x\n\t- y|'],
  ['- a\n- |', '\t- x\n\t\t- y', '- a\n- x\n\t- y|'],
  ['1. a\n\t1. b\n\t2. |\n2. c', '1. x\n\t1. y', '1. a\n\t1. b\n2. x\n\t1. y|\n3. c'],
  ['1. a\n- b|\n2. c', '- x\n- y', '1. a\n- b\n- x\n- y|\n2. c'],
  ['1. a\n2. b|', '- x\n- y', '1. a\n2. b\n- x\n- y|'],
  ['1. a\nwhy\n2. b\n\nso\n|', '1. x\n2. y', '1. a\nwhy\n2. b\n\nso\n1. x\n2. y|'],
])('in %j, the copied points %j join the lists that are there', (sketch, words, after) => {
  // 'open lines' fits each row, as none of these texts ends with a line break; those given as
  // 'lines' in the table above do.
  expect(draw(putIn(read(sketch), words, 'open lines'))).toBe(after);
});

// The copied words meet what is around the place. 'free' over 'full' is bold, because the sentence
// there is. A single word put over the whole line '- b' takes on its sign and leaves the line end:
// '- word'. In the first row both numbers come along, though the selection began behind the '1. '.
test.each([
  ['1. ^first\n2. second|', '- ^one\n- two|\n- three', '1. first\n2. second|\n- three'],
  ['^free|', '**Grace is ^full| and free.** Then', '**Grace is free| and free.** Then'],
  ['^first\n|', 'a\n\n^b\n|\nc', 'a\n\nfirst|\n\nc'],
  ['^a\n|', '- ^b|\n- c', '- a|\n- c'],
  ['a ^word| b', '- a\n^- b\n|- c', '- a\n- word|\n- c'],
  ['He saw ^and ran.\n|He fell.', 'They watched|', 'They watched and ran.\n|'],
  // nobody's own words join a quotation
  ['^> quoted line|', '> a\n\n^So on.|\n- b', '> a\n\n> quoted line|\n- b'],
  ['^> quoted| line', '> a\n\n^So| on.', '> a\n\n> quoted|\non.'],
  ['^> quoted| line', '> a ^b| c', '> a quoted| c'],
])('%j is copied, and pasted over %j', (from, to, after) => {
  const { words, was } = copy(read(from));
  expect(draw(putIn(read(to), words, was))).toBe(after);
});

// Tries all selections between two allowed places instead of a few chosen ones. The first text
// mixes two levels of numbers with plain lines, an empty one and a heading; the second sets marks,
// bullets, a quotation and a number side by side. Each row is a list of lines, which the rest
// parameter gathers again.
test.each([
  ['Why', '1. a', 'so', '2. b', '\t1. x', '\t2. y', '', '3. c', '# B', '1. d', 'so', '2. e'],
  ['A **big** _old_ dog.', '- **one** two', '- **three** or', '> a', '1. b'],
])('whatever is cut and put back at once leaves the text as it was (%j, …)', (...lines) => {
  const text = lines.join('\n');
  // There is one place more than there are letters, as a caret can also stand behind the last.
  // Places that besideSign would move are left out, unless a line begins there.
  const places = Array.from({ length: text.length + 1 }, (_, at) => at).filter(
    (at) => besideSign(text, at) === at || isLineStart(text, at),
  );
  // Each pair is taken once, with the later place as the focus, so the text is selected forwards
  // only and no selection is empty.
  for (const from of places)
    for (const to of places.filter((end) => end > from)) {
      const written = { text, caret: { anchor: from, focus: to } };
      const { words, was } = copyOut(written, true);
      // The words come back while the caret is still where the cut has left it, so text and caret
      // must be exactly those at the end of the selection. toEqual passes over members that are
      // undefined, but not over others, so putIn may leave no gap set here. The drawn selection is
      // the message that names a failing pair.
      expect(putIn(cut(written), words, was), draw(written)).toEqual({
        text,
        caret: { anchor: to, focus: to },
      });
    }
});

// Each row is a sketch, its steps, and the sketch at the end. Signs are typed apart from their
// space, since only a ' ' that is a step by itself reaches beginList. In '1. a\n\t- b|' the first
// Enter begins another '\t- ', the second one, in that empty item, goes out to the list around it,
// and 'c' ends up in '2. c'. Numbers close up when an item goes: Backspace in the empty '2. '
// before '3. c' leaves an empty line and '2. c'.
test.each([
  // Enter goes on with what the line is
  ['• a|', ['Enter', 'b', 'Enter', 'Enter', 'c'], '• a\n• b\n\nc|'],
  ['• a\n• |\n• b', ['Enter'], '• a\n|\n• b'],
  ['• a|b', ['Enter'], '• a\n• |b'],
  ['- a|', ['Enter', '-', ' ', 'b'], '- a\n- b|'],
  ['> a|', ['Enter', '>', ' ', 'b'], '> a\n> b|'],
  ['a\n*|', [' ', '*', ' ', '*', 'Enter', 'b'], 'a\n* * *\nb|'],
  ['a\n\t*|b', [' '], 'a\n\t• |b'],
  ['1. a\n2. |\n3. c', ['Backspace'], '1. a\n|\n2. c'],
  ['1. a\n|\n5. c', ['Backspace'], '1. a|\n2. c'],
  // an empty line that goes leaves a list below it as it was
  ['a\n\n|\nb\n1. c\n2. d', ['Backspace'], 'a\n|\nb\n1. c\n2. d'],
  ['a\n|\n\n1. c\n2. d', ['Delete'], 'a\n|\n1. c\n2. d'],
  ['a\n|\n1. c\n2. d', ['Delete'], 'a\n1. |c\n2. d'],
  ['a *|', [' '], 'a * |'],
  // a number sign before what it counts begins no heading
  ['# of|', [' ', 'chairs'], '#\u00a0of chairs|'],
  ['1. a|', ['Enter', '2.', ' ', 'b'], '1. a\n2. b|'],
  // also a list that is set in as a whole
  ['  1. a|', ['Enter', 'b', 'Enter', 'Enter', 'c'], '  1. a\n  2. b\n\nc|'],
  ['- a\n\nb\n\t- c|', ['Enter', 'Enter', 'd'], '- a\n\nb\n\t- c\n\nd|'],
  ['1. a\n\n      - b|', ['Enter', 'Enter', 'c'], '1. a\n\n      - b\n2. c|'],
  ['> a|', ['Enter', 'b', 'Enter', 'Enter'], '> a\n> b\n\n|'],
  ['# a|', ['Enter', 'b'], '# a\nb|'],
  ['# |a', ['Enter'], '\n# |a'],
  ['# |a', ['b', 'Enter'], '# b\n# |a'],
  ['# a|b', ['Enter', 'Backspace'], '# a|b'],
  // the other sort of sign takes the place of the one that has come by itself
  ['1. a|', ['Enter', 'Tab', '-', ' ', 'b', 'Enter', 'c'], '1. a\n\t- b\n\t- c|'],
  ['• a|', ['Enter', '1.', ' ', 'b'], '• a\n1. b|'],
  // who leaves a list within another goes on with that one's
  ['1. a\n\t- b|', ['Enter', 'Enter', 'c'], '1. a\n\t- b\n2. c|'],
  ['- a\n\t1. b\n- c|\n- d', ['Tab'], '- a\n\t1. b\n\t2. c|\n- d'],
  ['- a\n\t1. b\n\t2. |c', ['Backspace'], '- a\n\t1. b\n- |c'],
  ['1. a\n2. |b\n3. c', ['Backspace', '2.', ' '], '1. a\n2. |b\n3. c'],
  ['|• a', ['Enter'], '\n|• a'],
  ['|• a', ['b'], '• b|a'],
  ['|# a', ['#'], '#|# a'],
  ['• a^b|c', ['Enter'], '• a\n• |c'],
  ['1. a|\n2. b\n3. c', ['Enter', 'x'], '1. a\n2. x|\n3. b\n4. c'],
  // dates and verses are no list, and keep their numbers
  ['1. Januar: Schnee|\n2. Januar: frei', ['Enter', 'x'], '1. Januar: Schnee\nx|\n2. Januar: frei'],
  ['^1. Advent: Ina\n|2. Advent: Tom', ['Control+X'], '|2. Advent: Tom'],
  ['16. For God|\n17. For God\n18. He', ['Enter', 'x'], '16. For God\nx|\n17. For God\n18. He'],
  ['16. For God\n^17. For God\n|18. He', ['Control+X'], '16. For God\n|18. He'],
  ['1. John 3:16|\n2. Peter', ['Enter'], '1. John 3:16\n2. |\n3. Peter'],
  // and so do songs, wherever they come
  ['123. Grace\n87. Vision|', ['Enter', '<245. Holy>'], '123. Grace\n87. Vision\n245. Holy|'],
  ['123. Grace\n^87. Vision|', ['<245. Holy>'], '123. Grace\n245. Holy|'],
  // a list that begins anew right below another one is one of its own
  ['|', ['<1. a\n2. b\n1. c\n2. d>'], '1. a\n2. b\n1. c\n2. d|'],
  ['1. a|\n2. b\n1. c\n2. d', ['Enter'], '1. a\n2. |\n3. b\n1. c\n2. d'],
  ['1. a\n2. b|\n1. c\n2. d', ['Enter'], '1. a\n2. b\n3. |\n1. c\n2. d'],
  ['1. a\n2. b\n1. c|\n2. d', ['Enter'], '1. a\n2. b\n1. c\n2. |\n3. d'],
  ['1. a|\n1. b', ['Enter'], '1. a\n1. |\n1. b'],
  // Several have written in it at once.
  ['1. a\n2. b\n2. c\n3. d\n4. e\n4. f|', ['Enter'], '1. a\n2. b\n3. c\n4. d\n5. e\n6. f\n7. |'],
  ['1. a\n\t1. b\n\t2. c\n\t2. d\n2. e\n43. f|', ['Enter'], '1. a\n\t1. b\n\t2. c\n\t3. d\n2. e\n3. f\n4. |'],
  // what explains a point goes on as far in, up to an empty line
  ['1. a\n\twhy|', ['Enter', 'b', 'Enter', 'Enter', '2.', ' ', 'c'], '1. a\n\twhy\n\tb\n2. c|'],
  ['- a\n\t- b\n\t\twh|y', ['Enter'], '- a\n\t- b\n\t\twh\n\t\t|y'],
  ['- a\n\t- b\n\t\t|', ['Enter', 'Enter', 'c'], '- a\n\t- b\nc|'],
  ['- a\n> \tJesus wept. — John 11:35|', ['Enter', 'b'], '- a\n> \tJesus wept. — John 11:35\n\tb|'],
  ['- a\n> \twhy|', ['Enter', 'Enter', 'b'], '- a\n> \twhy\n\tb|'],
  ['- a\n\twhy|\n\tso', ['Delete'], '- a\n\twhy|so'],
  // and lines that are pasted there stay in the point
  ['a |c', ['<b\n>'], 'a b| c'],
  ['- a\n- |\n- c', ['<b\n>', 'd'], '- a\n- b\n- d|\n- c'],
  ['1. a\n2. |\n3. c', ['<b\nx\n>', 'd'], '1. a\n2. b\n3. x\n4. d|\n5. c'],
  ['a\n|\nc', ['<b\n>', 'd'], 'a\nb\nd|\nc'],
  ['a|\nc', ['<- b\n>', 'd'], 'a\n- b\n- d|\nc'],
  ['a\n|c', ['<b\n>', 'd'], 'a\nb\nd|c'],
  ['- a\n- |c', ['<b\n>', 'd'], '- a\n- b\n- d|c'],
  ['1. a\n2. |c', ['<b\n>', 'd'], '1. a\n2. b\n3. d|c'],
  ['- a\n- |c', ['<b\nx\n>', 'd'], '- a\n- b\n- x\n- d|c'],
  ['> a\n> |c', ['<b\n>', 'd'], '> a\n> b\n> d|c'],
  ['# |c', ['<b\n>', 'd'], 'b\n# d|c'],
  ['1. a\n\t|\n2. b', ['<• x\n\t• y\n• z>'], '1. a\n\t• x\n\t\t• y\n\t• z|\n2. b'],
  ['1. a\n\twhy|\n2. b', ['<1. x\n2. y>'], '1. a\n\twhy\n\t1. x\n\t2. y|\n2. b'],
  ['1. a\n\tw |', ['<One.\n\nBring:\n• x\n> q>'], '1. a\n\tw One.\n\n\tBring:\n\t• x\n> \tq|'],
  // also before its words, and a line that is set in keeps its tabs there
  ['1. a\n\t|why\n2. b', ['<- x\n- y>'], '1. a\n\t- x\n\t- y|\n\twhy\n2. b'],
  ['- a\n> \tw|hy', ['<- x\n- y>'], '- a\n> \tw\n\t- x\n\t- y|\n> \thy'],
  ['a\n\t|b', ['<- x\n- y>'], 'a\n\t- x\n\t- y|\n\tb'],
  ['a\n\tb|', ['Enter', 'c'], 'a\n\tb\nc|'],
  // a line can be cut within its point, and then comes the next one
  ['- a|', ['Shift+Enter', 'b', 'Enter', 'c'], '- a\n\tb\n- c|'],
  ['1. a |b\n2. c', ['Shift+Enter', 'x', ' ', 'Enter', 'y'], '1. a \n\tx \n2. y|b\n3. c'],
  ['- a\n\t1. b|', ['Shift+Enter', 'c', 'Shift+Enter', 'Enter', 'd'], '- a\n\t1. b\n\t\tc\n\t2. d|'],
  ['- a|', ['Shift+Enter', 'b', 'Enter', 'Tab', 'c'], '- a\n\tb\n\t- c|'],
  ['- a|', ['Shift+Enter', 'Backspace', 'b'], '- ab|'],
  ['- a|', ['Shift+Enter', 'b c', 'Shift+Enter', 'd'], '- a\n\tb c\n\td|'],
  ['- a\n\twhy|', ['Shift+Enter', 'b', 'Enter', 'c'], '- a\n\twhy\n\tb\n\tc|'],
  // but nothing explains a point behind the empty line that has ended its list
  ['- a|', ['Enter', 'Enter', '   b', 'Enter', 'Enter', 'c'], '- a\n\n   b\n\nc|'],
  // numbers go on behind that
  ['1. a|\nwhy\n2. b\nso\n3. c', ['Enter'], '1. a\n2. |\nwhy\n3. b\nso\n4. c'],
  ['1. a\n\t1. x\nwhy\n\t2. y|\n\t3. z', ['Enter'], '1. a\n\t1. x\nwhy\n\t2. y\n\t3. |\n\t4. z'],
  [
    '1. a\n\t1. x|\n\t2. y\n2. b\n\t1. z',
    ['Enter', 'Backspace', 'Backspace', 'why'],
    '1. a\n\t1. x\nwhy|\n\t2. y\n2. b\n\t1. z',
  ],
  ['1. a\n\t1. x\nwhy\n2. b|', ['Tab'], '1. a\n\t1. x\nwhy\n\t2. b|'],
  ['1. a\nwhy\n^2. b\nso\n|3. c\nx\n4. d', ['Cut'], '1. a\nwhy\n2. |c\nx\n3. d'],
  ['^1. a\nwhy\n|2. b\nso\n3. c', ['Cut'], '1. |b\nso\n2. c'],
  ['1. a\nwhy|\n2. b', ['<1. x\ny\n2. z\n>'], '1. a\nwhy\n2. x\ny\n3. z|\n4. b'],
  // but not with those of a list that explains one, or of another
  ['1. a\n\n1. x|\n\n2. b', ['Enter'], '1. a\n\n1. x\n2. |\n\n2. b'],
  ['1. a\n^why\n|so\n1. b', ['x'], '1. a\nx|\nso\n1. b'],
  // Backspace
  ['• |a', ['Backspace'], '|a'],
  ['• a\n\t• |b', ['Backspace'], '• a\n• |b'],
  ['## |a', ['Backspace'], '|a'],
  ['• a|', ['Backspace'], '• a|'],
  ['• a\n|• b', ['Delete'], '• a\n|b'],
  ['# a\n|**b** c', ['Backspace'], '# a|b c'],
  // Tab
  ['• a\n• b|', ['Tab'], '• a\n\t• b|'],
  ['• a|', ['Tab'], '• a|'],
  ['• a\n^• b\n• c|', ['Tab', 'Shift+Tab'], '• a\n^• b\n• c|'],
  ['• a\n\t• ^b\n• c|', ['Tab'], '• a\n\t• ^b\n\t• c|'],
  ['• ^a\n\t• b|\n\t\t• c', ['Shift+Tab'], '• ^a\n• b|\n\t• c'],
  ['1. a\n2. b|\n3. c', ['Tab'], '1. a\n\t1. b|\n2. c'],
  ['• a\n• |b\n\t• c', ['Tab'], '• a\n\t• |b\n\t\t• c'],
  // also behind a line that explains the one above, and back
  ['1. a\n2. b\nwhy\n3. c|\n4. d', ['Tab'], '1. a\n2. b\nwhy\n\t1. c|\n3. d'],
  ['1. a\n\t- x\nwhy\n2. b|', ['Tab'], '1. a\n\t- x\nwhy\n\t- b|'],
  ['1. a\nwhy\n2. ^b\n\t- x\n3. c|', ['Tab', 'Shift+Tab'], '1. a\nwhy\n2. ^b\n\t- x\n3. c|'],
  ['1. ^a\nwhy\n2. b|', ['Tab'], '1. ^a\nwhy\n2. b|'],
  ['^1. a\n\t1. b\n2. c|', ['Tab', 'Shift+Tab'], '^1. a\n\t1. b\n2. c|'],
  ['^why\n1. a\n\t1. b|', ['Tab', 'Shift+Tab'], '^why\n1. a\n\t1. b|'],
  ['1. a\n\t1. b|\n\t2. c', ['Shift+Tab', 'Tab'], '1. a\n\t1. b|\n\t2. c'],
  ['- a\n\n- b|', ['Tab'], '- a\n\n- b|'],
  ['a|', ['Tab'], 'a\t|'],
  ['^a\n\nb|c', ['Tab'], '^\ta\n\n\tb|c'],
  ['^\ta\nb|', ['Shift+Tab'], '^a\nb|'],
  ['a ^b|', ['Tab'], 'a ^b|'],
  ['^a b|\nc', ['Tab', 'Tab', 'Shift+Tab'], '^\ta b|\nc'],
  ['a|', ['Tab', 'Shift+Tab', 'Shift+Tab', 'b'], 'ab|'],
  ['\tab|c', ['Shift+Tab'], 'ab|c'],
  ['1. a|\n2. b\n3. c', ['Delete'], '1. a|b\n2. c'],
  ['• a\n|\t• b', ['Backspace'], '• a|b'],
  ['One is here.|\nThree follows.', ['Delete'], 'One is here.| Three follows.'],
  ['_One is here._|\n**Three:** it', ['Delete'], '_One is here._| **Three:** it'],
  ['• One is here.\n|Three follows.', ['Backspace', 'Enter'], '• One is here. \n• |Three follows.'],
  ['J.\n|Smith', ['Backspace'], 'J.|Smith'],
  ['a ^big| dog', ['Cut', 'Backspace'], 'a| dog'],
  ['a ^big| dog', ['Cut', 'Delete'], 'a |dog'],
  ['a **b**|', ['Delete'], 'a **b**|'],
  // cut and paste
  ['- a\n- c|', ['Enter', '<- b\n>'], '- a\n- c\n- b|'],
  ['- a\n\t- |', ['<- b\n\t- c\n>'], '- a\n\t- b\n\t\t- c|'],
  ['1. a\n^2. b\n|3. c', ['Cut'], '1. a\n2. |c'],
  ['^1. a\n|2. b\n3. c', ['Cut'], '1. |b\n2. c'],
  // whole lines go with their signs, and leave the next one its own
  ['1. a\n\t1. b\n\t2. ^c\n2. |d', ['Cut'], '1. a\n\t1. b\n2. |d'],
  ['1. a\n2. ^b\n\n|c', ['Cut'], '1. a\n|c'],
  ['1. a\n2. ^b\n|\nc', ['Cut'], '1. a\n|\nc'],
  ['# ^a\n|b', ['Cut'], '|b'],
  ['a ^big| dog', ['Cut', 'bad'], 'a bad| dog'],
  ['a dog, ^too|.', ['Cut', 'also'], 'a dog, also|.'],
  ['a ^big| dog', ['Cut', 'n', 'ew', ' ', 'o', 'Backspace', 'ox', ' '], 'a new ox |dog'],
  ['a **_^big|_** dog', ['Cut', 'bad'], 'a **_bad|_** dog'],
  ['a **_^big|_** dog', ['bad'], 'a **_bad|_** dog'],
  ['"^And| God was there" again', ['Cut'], '"|God was there" again'],
  ['"And God was ^there|" again', ['Cut'], '"And God was|" again'],
  ['a dog (^as| we do)', ['Cut'], 'a dog (|we do)'],
  ['«^Dios| te guarda»', ['Cut', 'Él'], '«Él| te guarda»'],
  ['a dog ^too|', ['Cut', '.'], 'a dog.|'],
  ['a dog ^too|', ['Cut', ' ', 'x'], 'a dog x|'],
  ['- ^a|\n- b', ['Cut', 'c'], '- c|\n- b'],
  ['1. a\n2. c|', ['Enter', '<2. b\n>'], '1. a\n2. c\n3. b|'],
  ['a|\nb', ['<- c\n- d>'], 'a\n- c\n- d|\nb'],
  // a list has one kind of bullets
  ['- a|', ['<• b\n\t• c\n1. d>'], '- a\n- b\n\t- c\n1. d|'],
  ['• a\n• |', ['<- b>'], '• a\n• b|'],
  ['a\n|\nb', ['<- c\n- d>'], 'a\n- c\n- d|\nb'],
  ['> |', ['<a\n\nb>'], '> a\n\n> b|'],
  ['1. |\n2. d', ['<a\nb>'], '1. a\n2. b|\n3. d'],
  ['a|b', ['<# c\nd>'], 'a\n# c\nd|\nb'],
  // what ends with a sign's line ends there
  ['|a b', ['<x:\n> y>'], 'x:\n> y|\na b'],
  ['|a b', ['<x\n## y>'], 'x\n## y|\na b'],
  ['|a b', ['<> y>'], '> y|\na b'],
  ['a |b', ['<x\n• y>'], 'a x\n• y|\nb'],
  ['a| b', ['<x\n• y>'], 'a x\n• y|\nb'],
  ['**a |b**', ['<x\n• y>'], '**a** x\n• y|\n**b**'],
  ['1. a |b\n2. c', ['<x\n> y>'], '1. a x\n> y|\n2. b\n3. c'],
  ['- a| b', ['<- x\n- y>'], '- a\n- x\n- y|\n- b'],
  ['on^e\n- |two', ['<x\n- y>'], 'on x\n- y|\n- two'],
  ['^a\n|b', ['<x\n- y>'], 'x\n- y|\nb'],
  ['a |b', ['<- 3>'], 'a - 3| b'],
  ['1. a\n|2. c', ['<3. b\n>', 'x'], '1. a\n2. b\n3. x|c'],
  ['- |', ['<a>'], '- a|'],
  ['1. a\n2. |', ['<16.\u00a0For\n17.\u00a0For>', 'Enter'], '1. a\n2. 16.\u00a0For\n17.\u00a0For\n|'],
  ['- ^a|\n- c', ['<- b\n>'], '- b|\n- c'],
  ['one |two', ['<b c>'], 'one b c| two'],
  // Enter leaves the space at the end of the line above, and what comes then is parted from the words behind it
  ['|One.', ['<Two.>', 'Enter'], 'Two. \n|One.'],
  ['a ^big| dog', ['Backspace', 'x', 'Enter', 'Backspace'], 'a x |dog'],
  ['a ^big| dog', ['Backspace', 'x', 'Enter', 'y', 'z'], 'a x \nyz| dog'],
  ['a ^big| dog', ['Backspace', 'x', 'Shift+Enter', 'y'], 'a x \ny| dog'],
  ['- a ^big| dog', ['Backspace', 'Enter', 'Tab', 'y'], '- a \n\t- y| dog'],
  ['- a| dog', ['Enter', 'b', 'i', 'g'], '- a \n- big| dog'],
  ['- a ^big| dog', ['Enter', 'x'], '- a \n- x| dog'],
  ['> b^ig|  dog', ['Enter', 'x'], '> b  \n> x| dog'],
  ['a| dog', ['Shift+Enter', 'Backspace'], 'a |dog'],
  ['a| dog', ['Enter', '-', ' ', 'x'], 'a \n- x| dog'],
  ['a| dog', ['Enter', '1', '.', ' ', 'x'], 'a \n1. x| dog'],
  ['- a| dog', ['Enter', ' ', 'x'], '- a \n- x| dog'],
  ['a ^big| dog', ['Backspace', 'Enter', 'Backspace', 'y'], 'a y| dog'],
  ['a ^dog|', ['Backspace', 'Enter', 'Backspace', 'y'], 'a y|'],
  // no sign is left around nothing
  ['a **👨‍👩‍👧|** b', ['Backspace'], 'a | b'],
  ['a **|😀** b', ['Delete'], 'a | b'],
  ['sh|p', ['<_ee_>'], 'sh_ee_|p'],
  ['**one sh|p**', ['<_ee_>'], '**one sh_ee_|p**'],
  // a comma belongs to the word before it
  ['a ^big| dog', ['Backspace', ',', ' ', 'b', ','], 'a, b,| dog'],
  ['|', ['<  b>'], '  b|'],
  ['|', ['< b\n c>'], ' b\n c|'],
  ['**|**', ['<a>'], '**a|**'],
  ['**^a|** b', ['<**c**>'], '**c|** b'],
  ['**_a|_** b', ['<**_c_**>'], '**_a c|_** b'],
  ['_a |b_', ['<**c**>'], '_a **c**| b_'],
  ['**|b**', ['< a >'], '**a |b**'],
  ['**on^e** c|d', ['<x y>'], '**on**x y|d'],
  ['**a|** c', ['<b >'], '**a b|** c'],
  ['**a |d**', ['<b\nc>'], '**a** b\nc| **d**'],
  ['1. a\n^2. b\n3. c\n|4. d', ['x'], '1. a\n2. x|\n3. d'],
  ['1. a^\n2. b|\n3. c', ['x'], '1. ax|\n2. c'],
  // a line that is selected up to its words keeps its sign, unless it joins the one above
  ['on^e\n- |two', ['x'], 'onx|two'],
  ['on^e\n# |two', ['Enter'], 'on\n# |two'],
  ['- on^e\n|two', ['Enter'], '- on\n|two'],
  ['^a\n• |b', ['Shift+Enter'], '\n• |b'],
  ['^a **b| c**', ['Shift+Enter'], '\n|**c**'],
  ['1. on^e\n2. a\n3. |two', ['Enter'], '1. on\n2. |two'],
  ['1. a^b\n\t1. c|d\n\t2. e\n2. f', ['Enter'], '1. a\n\t1. |d\n\t2. e\n2. f'],
  ['1. a^b\n\t1. c| d\n\t2. e\n2. f', ['Enter'], '1. a\n\t1. |d\n\t2. e\n2. f'],
  ['1. a\n\t1. b^c\n\t2. d\n2. e|f\n3. g', ['Enter'], '1. a\n\t1. b\n2. |f\n3. g'],
  ['1. a^b\n\t1. cd|\n\t2. e\n2. f', ['Enter'], '1. a\n2. |\n\t1. e\n3. f'],
  ['  1. ^a\n|  2. b', ['Enter'], '\n  1. |b'],
  ['on^e\n- |two', ['<- b\n- c>'], 'on\n- b\n- c|\n- two'],
  ['on^e\n- |two', ['<b\n>'], 'on b\n- |two'],
  ['one ^big\n|> two', ['<b c>'], 'one b c| two'],
  // words for whole lines leave the last one's end, and only that
  ['^a\n|b', ['x'], 'x|\nb'],
  ['^a\n\n|\nb', ['x'], 'x|\n\nb'],
  ['^- a|', ['x'], 'x|'],
  ['^- a\n- b|', ['x'], 'x|'],
  ['- a\n^- b\n|- c', ['x'], '- a\n- x|\n- c'],
  ['1. a\n^2. b\n|3. c', ['x'], '1. a\n2. x|\n3. c'],
  ['- a\n^\t- b|', ['x'], '- a\n\t- x|'],
  ['^# a\n|b', ['x'], '# x|\nb'],
  ['a\n\n^> b\n|\nc', ['x'], 'a\n\n> x|\n\nc'],
  ['a\n^- |b', ['x'], 'a\nx|b'],
  ['- ^a\n- |b', ['x'], '- x|\n- b'],
  // bold and italic
  ['a |', ['bold', 'b', 'bold', ' c'], 'a **b** c|'],
  ['|', ['bold', 'bold'], '|'],
  // one mark within the other ends by itself
  ['|', ['italic', 'a ', 'bold', 'b', 'bold', 'italic', ' c'], '_a **b**_ c|'],
  ['|', ['bold', 'a ', 'italic', 'b', 'italic', ' c', 'bold', ' d'], '**a _b_ c** d|'],
  ['|', ['bold', 'italic', 'a', 'bold', ' b', 'italic', ' c'], '_**a** b_ c|'],
  ['**a _b|_**', ['bold', 'c'], '**a _b_**_c|_'],
  ['**a|**', ['bold', 'bold', 'b'], '**ab|**'],
  ['by ^grace| alone', ['bold', 'italic'], 'by **_^grace|_** alone'],
  ['^Nothing _can| separate_ us', ['bold'], '**^Nothing _can|_** _separate_ us'],
  ['by gra|ce alone', ['bold'], 'by **gra|ce** alone'],
  ['by **gra|ce** alone', ['bold'], 'by gra|ce alone'],
  ['by ^grace| alone', ['bold', 'bold'], 'by ^grace| alone'],
  ['by |grace ^alone', ['bold'], 'by **|grace^** alone'],
  ['a **b** ^c|', ['bold'], 'a **b** **^c|**'],
  // a sign touches its word, wherever the selection has begun
  ['_a_ ^ b|', ['italic'], '_a_  _^b|_'],
  ['^a **b** c|', ['bold'], '**^a b c|**'],
  ['**a ^b| c**', ['bold'], '**a** ^b| **c**'],
  ['^• a\n\n# b\nc\n|d', ['bold'], '• **^a**\n\n# b\n**c|**\nd'],
  ['**a|**', ['Enter', 'b'], '**a**\n**b|**'],
  // what is switched on waits for the next letter, whatever comes before that
  ['**a|**', ['Enter', 'Enter', ' ', 'b'], '**a**\n\n **b|**'],
  ['• **_a|_**', ['Enter', 'Tab', 'Enter', 'b'], '• **_a_**\n• **_b|_**'],
  ['**a|**', ['Shift+Enter', 'Backspace', 'b'], '**ab|**'],
  ['|', ['bold', 'Enter', 'b'], '\n**b|**'],
  ['|', ['bold', 'b', 'Backspace', 'c'], '**c|**'],
  ['|', ['bold', '-', ' ', 'a', 'Enter', '1', '.', ' ', 'b'], '- **a**\n1. **b|**'],
  ['|', ['bold', '*', ' ', 'a', 'Enter', 'bold', 'b'], '• **a**\n• b|'],
  ['**a|**', ['Enter', 'quote', 'b'], '**a**\n> **b|**'],
  ['**a|**', ['Enter', '<b>', 'c'], '**a**\n**bc|**'],
  ['**a|**', ['hr', 'b'], `**a**\n\n${'─'.repeat(32)}\n\n**b|**`],
  ['**a**\n|**b**', ['Backspace', 'c'], '**ac|b**'],
  ['• **a|b**', ['Enter'], '• **a**\n• **|b**'],
  ['gra^ce|', ['italic'], 'gra_^ce|_'],
  ['the|', ['italic', ' ', 'x', 'italic', ' ', 'y'], 'the _x_ y|'],
  ['the|', ['bold', 'italic', ' ', 'x'], 'the **_x|_**'],
  ['the|', ['bold', 'x'], 'the**x|**'],
  ['the |one', ['italic', 'x', 'italic', ' '], 'the _x_ |one'],
  // underscores amid two words would only join these
  ['s^ee al|so', ['italic'], 's_^ee_ _al|_so'],
  ['s_e|e_n', [' '], 's_e_ _|e_n'],
  ['s_ee|_', [' ', 'x'], 's_ee x|_'],
  ['s_ee|_', [' ', 'italic', 'x'], 's_ee_ x|'],
  ['s_ee|_n', ['bold', ' ', 'x'], 's_ee_ **_x|_**n'],
  ['**s_ee|_**', ['bold', ' ', 'x'], '**s_ee_** _x|_'],
  ['**|a**', ['Enter'], '\n**|a**'],
  ['• **one |two**', ['Enter', 'Backspace'], '• **one |two**'],
  ['God **is ^near** to |us all', ['Cut'], 'God **is** |us all'],
  ['God ^**is| near** to us all', ['Cut'], 'God **|near** to us all'],
  ['God **is ^near** to |us', ['x'], 'God **is x|**us'],
  ['a **^big|** dog', ['Control+X', 'b'], 'a **b|** dog'],
  ['a b **c|**', ['Control+Backspace', 'Control+Backspace'], 'a |'],
  ['a big| dog', ['Control+Backspace'], 'a |dog'],
  ['a big| dog', ['Control+Backspace', 'old'], 'a old| dog'],
  ['a dog|.', ['Control+Backspace'], 'a|.'],
  // the space that has gone with it is known through all that is erased beside it
  ['It is for| us', ['Control+Backspace', 'Control+Backspace', 'was in'], 'It was in| us'],
  ['It is for| us', ['Control+Backspace', '←3', 'was in'], 'It was in| us'],
  ['It is for| us', ['Control+Backspace', '←3', 'Backspace', 'was in'], 'It was in| us'],
  ['It _is for|_ us', ['Control+Backspace', '←3', 'was in'], 'It _was in|_ us'],
  ['It is for| us', ['Control+Backspace', '←3', ','], 'It,| us'],
  ['It is for| us', ['Control+Backspace', '←3', '<was>'], 'It was| us'],
  ['the organ|.', ['Control+Backspace', 'Delete', 'piano.'], 'the piano.|'],
  ['the organ|.', ['Control+Backspace', 'Control+Backspace', 'Piano'], 'Piano|.'],
  ['a cake|, tea', ['Control+Backspace', 'Delete', 'pie,'], 'a pie,| tea'],
  ['a cake|, tea', ['Control+Backspace', 'Delete', 'Delete', 'pie'], 'a pie|tea'],
  ['- a| **b** c', ['Enter', 'x'], '- a \n- x| **b** c'],
  ['- a| **b** c', ['Enter', 'x', 'y'], '- a \n- xy| **b** c'],
  ['- **a**| b', ['Enter', 'x', 'y'], '- **a** \n- xy| b'],
  ['- **a|** b', ['Enter', 'x', 'y'], '- **a** \n- **xy|** b'],
  ['**a|** b', ['Enter', 'x', 'y'], '**a** \n**xy|** b'],
  // and where something is typed by mistake
  ['It is| us', ['Control+Backspace', ' ', 'Backspace', 'was'], 'It was| us'],
  ['It is| us', ['Control+Backspace', ',', 'Backspace', 'was'], 'It was| us'],
  ['It is| us', ['Control+Backspace', 'was', ' ', 'Control+Backspace', 'is'], 'It is| us'],
  ['a cake|, tea', ['Control+Backspace', ',', 'Backspace', 'pie'], 'a pie|, tea'],
  // and parts those between which nothing is left
  ['a cake|,tea', ['Control+Backspace', 'Delete'], 'a |tea'],
  ['a cake|,tea', ['Control+Backspace', 'Delete', 'pie'], 'a pie| tea'],
  ['a\nbig| dog', ['Control+Backspace', 'Backspace'], 'a |dog'],
  ['a dog|\nran', ['Control+Backspace', 'Delete'], 'a |ran'],
  ['by _gra^ce_ al|one', ['x', 'y'], 'by _graxy|_one'],
  ['b^y _gra|ce alone_', ['Cut'], 'b|_ce alone_'],
  ['b^y _gra|ce alone_', ['Control+X'], 'b|_ce alone_'],
  ['God **is ^near** to |us', ['Enter'], 'God **is** \n|us'],
  // what looks like a sign only where a line begins
  ['He runs |- and falls', ['Enter', 'Backspace'], 'He runs |- and falls'],
  ['- He runs |- and falls', ['Enter', 'Backspace'], '- He runs |- and falls'],
  ['on |24. December', ['Enter', 'Backspace'], 'on |24. December'],
  ['(Luke 15:1-|7) at home', ['Enter', 'Backspace'], '(Luke 15:1-|7) at home'],
  // own numbers
  ['11. sons|', ['Enter', '13.', ' ', 'far', 'Enter', '17.', ' ', 'he'], '11. sons\n13. far\n17. he|'],
  ['1. a|', ['Enter', '12.', ' ', 'b'], '1. a\n12. b|'],
  ['1. a\n2. b\n4. c|', ['Enter', 'd', 'Enter', 'e'], '1. a\n2. b\n4. c\n5. d\n6. e|'],
  ['1. light|', ['Enter', '2.', ' ', 'day', 'Enter', 'x'], '1. light\n2. day\n3. x|'],
  // one behind bullets goes on with those above them, however far in these are
  [
    '1. a\n- x|',
    ['Enter', '2.', ' ', 'b', 'Enter', '-', ' ', 'y', 'Enter', '3.', ' ', 'c', 'Enter'],
    '1. a\n- x\n2. b\n- y\n3. c\n4. |',
  ],
  ['1. a\n\t- x|', ['Enter', '2.', ' ', 'b', 'Enter'], '1. a\n\t- x\n2. b\n3. |'],
  ['1. a\n\t- x|\n2. c', ['Enter', '2.', ' ', 'b'], '1. a\n\t- x\n2. b|\n3. c'],
  ['1. a\n- x|\n2. c', ['Enter', '2.', ' ', 'b'], '1. a\n- x\n2. b|\n3. c'],
  ['- a\n\t1. x\n\t\t- y|', ['Enter', '2.', ' ', 'b'], '- a\n\t1. x\n\t\t- y\n\t2. b|'],
  ['1. a\n\t1. x\n\t- y|', ['Enter', '2.', ' ', 'b'], '1. a\n\t1. x\n\t- y\n\t2. b|'],
  ['1. a\n\t1. x\n\t2. y|', ['Enter', '2.', ' ', 'b'], '1. a\n\t1. x\n\t2. y\n2. b|'],
  // a tab behind a sign is its space
  ['|', ['1.', 'Tab', 'a', 'Enter', '2.', 'Tab', 'b', 'Enter', 'Tab', 'x'], '1. a\n2. b\n\t1. x|'],
  ['- a|', ['Enter', '-', 'Tab', 'b'], '- a\n- b|'],
  // letters are signs of the writer's own
  [
    '1. a|',
    ['Enter', 'A.', ' ', 'x', 'Enter', 'B.', ' ', 'y', 'Enter', '2.', ' ', 'b', 'Enter', 'c'],
    '1. a\nA. x\nB. y\n2. b\n3. c|',
  ],
  [
    '1. a|',
    ['Enter', 'Tab', 'A.', ' ', 'x', 'Enter', 'B.', ' ', 'y', 'Enter', '2.', ' ', 'b'],
    '1. a\n\tA. x\n\tB. y\n2. b|',
  ],
  [
    'I. a\nA. b\n1. x|',
    ['Enter', 'y', 'Enter', 'B.', ' ', 'c', 'Enter', '1.', ' ', 'z', 'Enter', 'II.', ' ', 'd'],
    'I. a\nA. b\n1. x\n2. y\nB. c\n1. z\nII. d|',
  ],
  // but for somebody's initials
  ['1. a|', ['Enter', 'C.', ' ', 'S.', ' ', 'Lewis'], '1. a\n2. C. S. Lewis|'],
  ['1. a|', ['Enter', 'A.', ' ', 'W', '.', ' ', 'Tozer'], '1. a\n2. A. W. Tozer|'],
  ['1. a|', ['Enter', 'I.', ' ', 'Howard'], '1. a\n2. I. Howard|'],
  ['1. a\nA. x\n|', ['A.', ' ', 'W', '.', ' ', 'Tozer'], '1. a\nA. x\nA. W. Tozer|'],
  // a sign that is set in by blanks stands there as it was typed, and so do the next ones
  [
    '- a|',
    ['Enter', '  -', ' ', 'x', 'Enter', '  -', ' ', 'y', 'Enter', 'z', 'Enter', '-', ' ', 'b', 'Enter', 'c'],
    '- a\n  - x\n  - y\n  - z\n- b\n- c|',
  ],
  ['1. a|', ['Enter', '   -', ' ', 'x', 'Enter', '2.', ' ', 'b'], '1. a\n   - x\n2. b|'],
  ['1. a|', ['Enter', '  a.', ' ', 'x', 'Enter', '  b.', ' ', 'y'], '1. a\n  a. x\n  b. y|'],
  ['1. a|', ['Enter', '  a.', ' ', 'x', 'Enter', '    -', ' ', 'y', ' ', 'z'], '1. a\n  a. x\n    - y z|'],
  ['1. a\n- |Samuel', ['2.', ' '], '1. a\n- 2. |Samuel'],
  ['1. a\n- x|', ['Enter', '4.', ' ', 'b'], '1. a\n- x\n- 4. b|'],
  ['- x|', ['Enter', '2.', ' ', 'b'], '- x\n- 2. b|'],
  // a line that no mark reaches across is as it was typed
  ['**a**|_ b _', ['Enter'], '**a**\n|_ b _'],
  ['__a__: __b__|', ['Enter'], '__a__: __b__\n|'],
  ['- x ** y **|', ['Enter'], '- x ** y **\n- |'],
  ['_a **b|** c_', ['Enter'], '_a **b**_ \n_|c_'],
  // headings, quotations, lists
  ['a\nSu|b\nc', ['h1'], 'a\n# Su|b\nc'],
  ['# Su|b', ['h2'], '## Su|b'],
  ['# Su|b', ['h1'], 'Su|b'],
  ['|', ['h1', 'a'], '# a|'],
  ['^a\n\nb\n|c', ['quote'], '^> a\n\n> b\n|c'],
  ['^a\n- b|', ['bullet'], '^• a\n• b|'],
  ['^1. a\n2. |', ['bullet'], '^• a\n• |'],
  ['- a\nb|', ['bullet'], '- a\n- b|'],
  ['> - a|', ['bullet'], '• a|'],
  // levels and quotations stay
  ['^• a\n\t• b\n> c\n• d|', ['bullet'], '^a\n\tb\n> c\nd|'],
  ['^• a\n\t• b\n> c\n• d|', ['bullet', 'bullet'], '^• a\n\t• b\n> c\n• d|'],
  ['• a\n\t• b|', ['bullet', 'bullet'], '• a\n\t• b|'],
  ['\ta|', ['bullet'], '• a|'],
  ['* a|', ['bullet'], '• a|'],
  ['\t1. a|', ['bullet', 'bullet'], 'a|'],
  ['1. a\n2. b|\n3. c', ['bullet'], '1. a\n• b|\n2. c'],
  ['1. a\n2. ^b\n3. |c', ['Tab'], '1. a\n\t1. ^b\n2. |c'],
  ['- ^a\n- |b', ['quote'], '> ^a\n- |b'],
  ['a^b|c', ['hr'], `a\n\n${'─'.repeat(32)}\n\n|c`],
  ['# |', ['hr'], `${'─'.repeat(32)}\n\n|`],
  ['a\n# |b', ['hr'], `a\n\n${'─'.repeat(32)}\n\n|# b`],
  ['> a|', ['Enter', 'Enter', 'hr'], `> a\n\n${'─'.repeat(32)}\n\n|`],
])('%j, %j', (before, steps, after) => {
  // Some rows can't be split in two, because the state in between holds more than its sketch
  // shows. 'Control+Backspace' turns 'a big| dog' into 'a |dog', with one space, and 'old' typed
  // next still gives 'a old| dog' with both. A row that began with the sketch 'a |dog' would have
  // no gap to go by.
  expect(play(before, steps)).toBe(after);
});

// A caret can stand on either side of a mark, and which side is right depends on the key. From
// '**a**|' Backspace has to reach the a, so the caret comes to stand within the closing stars,
// while for Delete it stays. '**a** **|**' has nothing between its last stars, so for both keys
// that empty pair is selected as a whole. The underscores in '___' or in '# a_b_' count as no
// marks, and the caret stays.
test.each([
  ['**a**|', '**a|**', '**a**|'],
  ['_a **b**_| c', '_a **b|**_ c', '_a **b**_| c'],
  ['a **|b**', 'a |**b**', 'a **|b**'],
  ['a |**b**', 'a |**b**', 'a **|b**'],
  ['_**a|**_', '_**a|**_', '_**a**_|'],
  ['**a** **|**', '**a** ^****|', '**a** ^****|'],
  ['**a**|**b**', '**a|****b**', '**a****|b**'],
  ['**a*|*', '**a|**', '**a**|'],
  ['God is ___ and ___|', 'God is ___ and ___|', 'God is ___ and ___|'],
  ['see a.org/b_c_|', 'see a.org/b_c_|', 'see a.org/b_c_|'],
  ['# a_b_|', '# a_b_|', '# a_b_|'],
  ['a_b **c**|', 'a_b **c|**', 'a_b **c**|'],
  ['_a b_|c', '_a b|_c', '_a b_|c'],
  ['a|_b c_', 'a|_b c_', 'a_|b c_'],
])('from %j, Backspace erases before %j, and Delete behind %j', (sketch, before, behind) => {
  // true stands for Backspace and false for Delete, in the order of the two expected columns.
  expect([true, false].map((isBackward) => draw(besideMarks(read(sketch), isBackward)))).toEqual([
    before,
    behind,
  ]);
});
