/*
 * Turns a one-line notation into a writing and back, and gives keys and buttons names under which
 * tests can run them. A sketch goes through read, then through one of COMMANDS, and draw makes the
 * result a string again. Reading and drawing have to count positions alike: one for each unit of
 * text, one for a break, and one more behind each line, but none for lists, items or quotations.
 * What a command returns also goes through shown, so that the result is what the page would draw
 * and read anew.
 */
import { caretAt } from '../../../lib/writing/caret';
import { withCitations } from '../../core/rich-text/citing';
import { blocksOf, inOrder, lengthOfAll, linesOf, wordsOf } from '../../core/rich-text/lines';
import {
  isVerse,
  paragraph,
  type RichMark,
  type RichNode,
  VERSE_CLASS,
  verseParagraph,
} from '../../core/rich-text/tree';
import { blocksToShow } from '../draw';
import { toggleHeading, toggleList } from './blocks';
import * as edits from './edits';
import { highlight, toggleMark } from './marks';
import { inOwnLine, insertLate, insertVerses } from './verses';
import { backToWords, endsOf, pressedAnew, type Writing, withWhatLasts } from './writing';

// A text in one line, for tests: "h2(Grace) p([bold:and] truth|) ul(li(p(one)))". A break is "/", the caret "|", and "^"
// the other end of a selection. A verse has the reference with which it begins, if any: "verse(John 11:35-36 — Jesus wept. [36] Then)".

const NAMES = new Map([
  ['ul', 'bulletList'],
  ['ol', 'orderedList'],
  ['li', 'listItem'],
  ['quote', 'blockquote'],
]);
/**
 * These nodes are shared by all reads, so read copies one before it fills it. The sign 'V' stays
 * on a verse until its own words give a reference.
 */
const LINES: Record<string, RichNode> = {
  p: paragraph(),
  verse: { type: 'paragraph', attrs: { class: VERSE_CLASS, 'data-ref': 'V' } },
  code: { type: 'codeBlock' },
  hr: { type: 'horizontalRule' },
};

/**
 * Keeps the open blocks on a stack: a name with "(" pushes one, ")" pops it, and everything else
 * goes to the innermost. In "p(ab/c) p(d)" the break is at 2, the first line ends at 4, and "d"
 * begins at 5.
 */
export function read(sketch: string): Writing {
  const blocks: RichNode[] = [];
  const open: RichNode[] = [{ type: 'doc', content: blocks }];
  let marks: RichMark[] = [];
  // The anchor begins at -1 since 0 is a real place: below zero means that the sketch has no "^".
  let [at, focus, anchor] = [0, 0, -1];
  // The order of the alternatives matters. A verse number such as "[36]" or "[2:1]" has to match
  // first, or its bracket would open marks. The space behind ")" goes with it, and so never
  // becomes text between blocks.
  for (const [token, name, marked] of sketch.matchAll(
    /\[\d[\d:]*\]|(\w+)\(|\[([^:]+):|\) ?|[\]|^/]|[^()[\]|^/]+/g,
  )) {
    const around = open.at(-1) as RichNode;
    const isBetween = around.type === 'doc' || /List|Item|quote/.test(around.type);
    if (name) {
      const level = /^h(\d)$/.exec(name)?.[1];
      const kind = level ? { type: 'heading', attrs: { level: Number(level) } } : LINES[name];
      const start = /^ol(\d+)$/.exec(name)?.[1];
      const list = start && { type: 'orderedList', attrs: { start: Number(start) } };
      // The content is a new array each time, or children would be pushed into the nodes that
      // LINES shares. A name that is in neither table becomes the type itself.
      const node = { ...(kind ?? (list || { type: NAMES.get(name) ?? name })), content: [] };
      around.content?.push(node);
      open.push(node);
    } else if (marked) {
      marks = marked
        .split('+')
        .map((type) => (type.startsWith('#') ? { type: 'highlight', attrs: { color: type } } : { type }));
    } else if (token === ']') marks = [];
    else if (token.startsWith(')')) {
      const closed = open.pop() as RichNode;
      // For "John 11:35-36 — Jesus wept." this gives "John 11:35-36". Without the dash nothing
      // matches, and the sign stays as it was.
      const ref = isVerse(closed) && /^(.+) — /.exec(wordsOf(closed.content ?? []))?.[1];
      // The attributes are replaced, not changed in place, since they are still the ones that
      // LINES holds.
      if (ref) closed.attrs = { ...closed.attrs, 'data-ref': ref };
      // This was determined before the pop, so it tells of the block that closes: a line takes up
      // one position for its end, a list or quotation none.
      if (!isBetween) at += 1;
    } else if (token === '|') focus = at;
    else if (token === '^') anchor = at;
    else if (!isBetween) {
      around.content?.push(
        token === '/'
          ? { type: 'hardBreak' }
          : { type: 'text', text: token, ...(marks.length > 0 && { marks }) },
      );
      at += token.length;
    }
  }
  return { lines: linesOf(blocks), caret: anchor < 0 ? caretAt(focus) : { anchor, focus } };
}

/** Only a verse that begins otherwise has its reference before it. */
const verseName = (text: string, ref: string) =>
  ref === 'V' || text.startsWith(`${ref} — `) ? 'verse' : `<${ref}>verse`;

/** Without positions no caret is drawn. */
export function draw({ lines, caret, marks }: Omit<Writing, 'caret'> & Partial<Writing>): string {
  let at = 0;
  // Puts the signs before the letters at whose places they are, and moves the position on by the
  // text. The place behind a run is left to whatever comes next, or the caret would be drawn
  // twice. An empty text does draw its place, which is how a line shows a caret at its end.
  const signs = (text: string) => {
    const signed = [...text, ''].map((letter, index) => {
      const place = at + index;
      // A place at the end of a run is drawn with what comes next.
      if (!caret || (index === text.length && text)) return letter;
      const other = caret.anchor === place && caret.anchor !== caret.focus ? '^' : '';
      return (caret.focus === place ? `|${other}` : other) + letter;
    });
    at += text.length;
    return signed.join('');
  };
  const drawNode = ({ type, attrs, content = [], text = '', marks: own = [] }: RichNode): string => {
    if (type === 'text') {
      // A highlight is drawn by its colour, the form in which read takes it: "[bold+#ff0:word]".
      const names = inOrder(own).map((mark) => mark.attrs?.color ?? mark.type);
      return names.length > 0 ? `[${names.join('+')}:${signs(text)}]` : signs(text);
    }
    if (type === 'hardBreak') return signs('/');
    const isBlock = /List|Item|quote/.test(type);
    const known = `${[...NAMES].find(([, name]) => name === type)?.[0]}${attrs?.start ?? ''}`;
    const line = {
      paragraph: attrs ? verseName(wordsOf(content), `${attrs['data-ref']}`) : 'p',
      heading: `h${attrs?.level}`,
      codeBlock: 'code',
      horizontalRule: 'hr',
    };
    const inner = content.map(drawNode).join('');
    if (isBlock) return `${known}(${inner})`;
    // The end is drawn before the position moves on. In "p(ab|)" the run leaves place 2 undrawn,
    // and this draws it. One step later the place would belong to the next line.
    const end = signs('');
    at += 1;
    return `${line[type as keyof typeof line] ?? type}(${inner}${end})`;
  };
  // An empty list of marks still draws " +", so it can be told from no list at all.
  const waiting = marks ? ` +${marks.map(({ type }) => type).join('+')}` : '';
  return blocksOf(lines).map(drawNode).join(' ') + waiting;
}

type Command = (writing: Writing) => Writing | undefined;

/** Cuts what is selected, and pastes it at one end of the text. */
function moveTo(end: 'start' | 'end', writing: Writing): Writing {
  const { lines, cut } = edits.cut(writing);
  const caret = caretAt(end === 'start' ? 0 : lengthOfAll(lines));
  const rest = cut?.left ? edits.withoutLineLeft({ lines, caret }, cut.left) : { lines, caret };
  // What is pasted is copied from the writing before the cut, where the selection still stands,
  // while the caret is a place in the text after it.
  return edits.paste(rest, edits.copyToMove(writing));
}

/** A quotation that can be parted, and cites its verses. */
export const VERSES = verseParagraph('John 1:50-2:2', 'one two [51] three [2:1] four [2] five');

/**
 * What a key does while it is held down. KEYS has the same for a first press, but passes the
 * writing through pressedAnew before.
 */
const HELD: Record<string, Command> = {
  Backspace(writing) {
    const [from, to] = endsOf(writing);
    if (from < to) return edits.eraseWords(writing, from, to);
    // Here nothing is selected. The position before the caret is erased only where eraseBeginning
    // returns nothing.
    return edits.eraseBeginning(writing) ?? edits.erase(writing, from - 1, to);
  },
  Delete(writing) {
    const [from, to] = endsOf(writing);
    if (from < to) return edits.eraseWords(writing, from, to);
    // Behind the last position the range stays empty instead of reaching past the text: with a
    // length of 5 and the caret at 5, it is 5 to 5.
    return edits.erase(writing, from, Math.min(to + 1, lengthOfAll(writing.lines)));
  },
};

const KEYS: Record<string, Command> = {
  Enter: edits.enter,
  Break: edits.breakLine,
  Backspace: (writing) => HELD.Backspace?.(pressedAnew(writing)),
  Delete: (writing) => HELD.Delete?.(pressedAnew(writing)),
  'Held Backspace': HELD.Backspace as Command,
  'Held Delete': HELD.Delete as Command,
  'Into verse': backToWords,
  H2: (writing) => toggleHeading(inOwnLine(writing), 2),
  Bullets: (writing) => toggleList(inOwnLine(writing), 'bulletList'),
  Numbers: (writing) => toggleList(inOwnLine(writing), 'orderedList'),
  Tab: (writing) => edits.tab(writing, false),
  'Shift+Tab': (writing) => edits.tab(writing, true),
  Bold: (writing) => toggleMark(writing, 'bold'),
  Italic: (writing) => toggleMark(writing, 'italic'),
  Yellow: (writing) => highlight(writing, '#ff0'),
  Clear: (writing) => highlight(writing),
  Verse: (writing) => insertVerses(writing, [verseParagraph('V', 't')]),
  Verses: (writing) => insertVerses(writing, [VERSES]),
  'Verse while writing': (writing) => insertVerses(writing, [verseParagraph('V', 't')], true),
  'Late verse': (writing) => insertLate(writing, [verseParagraph('V', 't')], writing.caret.focus),
  Space(writing) {
    const typed = withWhatLasts(edits.type(writing, ' '), writing);
    // The list is begun from the text that has the space already. Where none begins, the typed
    // space is the result.
    const begun = edits.beginList(typed);
    return begun ? withWhatLasts(begun, typed) : typed;
  },
  Cut: edits.cut,
  'Copy, paste': (writing) => edits.paste(writing, edits.copyToMove(writing)),
  'Cut, paste': (writing) => edits.paste(edits.cut(writing), edits.copyToMove(writing)),
  'Cut, paste at the end': (writing) => moveTo('end', writing),
  'Cut, paste at the start': (writing) => moveTo('start', writing),
};

/** What a command has made of a text, as the page draws it, and reads it anew. */
export function shown(done: Writing, before: Writing): Writing {
  const made = withCitations(done, before);
  // Only the lines are read anew. The caret isn't counted again, so drawing has to leave the
  // positions as they are.
  const lines = linesOf(blocksToShow({ type: 'doc', content: blocksOf(made.lines) }));
  return { ...withWhatLasts(made, before), lines };
}

/** What keys and buttons do. */
export const COMMANDS: Record<string, Command> = Object.fromEntries(
  Object.entries(KEYS).map(([name, command]) => [
    name,
    (writing) => {
      // A command that returns undefined is passed on as such, without being drawn.
      const done = command(writing);
      return done && shown(done, writing);
    },
  ]),
);
