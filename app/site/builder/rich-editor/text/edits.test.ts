import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { gapAt } from '../../../lib/writing/spaces';
import { withCitations } from '../../core/rich-text/citing';
import { blocksOf, lengthOfAll } from '../../core/rich-text/lines';
import { parseTree, textOf } from '../../core/rich-text/tree';
import * as edits from './edits';
import { pieceOf } from './piece';
import { COMMANDS, draw, read } from './sketch';
import { type Writing, withWhatLasts } from './writing';

function selectBack({ lines, caret, beside }: Writing, letters: number): Writing {
  const selected = { ...caret, focus: caret.focus - letters };
  return { lines, caret: selected, beside: gapAt(beside, caret, selected) };
}

/** A step is a command, or else what is typed; "<…>" is pasted from elsewhere, and "←4" selects letters before the caret. */
function play(before: string, steps: string[]): string {
  const run = (writing: Writing, step: string) => {
    const pasted = /^<(.*)>$/.exec(step)?.[1];
    if (pasted) return edits.insert(writing, { ...pieceOf(read(pasted).lines), was: 'words' });
    const back = /^←(\d+)$/.exec(step)?.[1];
    if (back) return selectBack(writing, Number(back));
    const command = COMMANDS[step];
    return command ? (command(writing) ?? writing) : withCitations(edits.type(writing, step), writing);
  };
  const after = steps.reduce((writing, step) => withWhatLasts(run(writing, step), writing), read(before));
  return draw(after);
}

test.each([
  // Enter and Backspace
  ['p(a|b)', ['Enter'], 'p(a) p(|b)'],
  ['h2(a|)', ['Enter', 'b'], 'h2(a) p(b|)'],
  ['h2(|a)', ['Enter'], 'p() h2(|a)'],
  ['ul(li(p(a|)))', ['Enter', 'b', 'Enter', 'Enter', 'c'], 'ul(li(p(a))li(p(b))) p(c|)'],
  ['ul(li(p(a|b)ul(li(p(c)))))', ['Enter'], 'ul(li(p(a))li(p(|b)ul(li(p(c)))))'],
  ['ul(li(p(a)ul(li(p(|)))))', ['Enter'], 'ul(li(p(a))li(p(|)))'],
  ['ul(li(p(a)p(|)p(b)))', ['Enter'], 'ul(li(p(a))li(p(|)p(b)))'],
  // two lists are still two without the paragraph between them, each with its numbers, and go on with them
  ['ol(li(p(a))) p(^so|) ol(li(p(b)))', ['Backspace', 'Backspace'], 'ol(li(p(a|))) ol1(li(p(b)))'],
  ['ol(li(p(a))) p(^so) ol4(li(p(|b)))', ['Cut, paste at the end'], 'ol(li(p(a))) ol4(li(p(b))) p(so|)'],
  ['ol(li(p(a))) p(^so) ol2(li(p(|b)))', ['Backspace'], 'ol(li(p(a))li(p(|b)))'],
  ['ol(li(p(a|))) ol1(li(p(b))li(p(c)))', ['Enter', 'x', 'Delete'], 'ol(li(p(a))li(p(x|b))) ol1(li(p(c)))'],
  ['ol(li(p(a))) p(^so) ol(ul(li(p(|b)))li(p(c)))', ['Backspace'], 'ol(li(p(a)ul(li(p(|b))))li(p(c)))'],
  [
    'ol(li(p(a))) ol1(ul(li(p(b))li(p(|c))))',
    ['<ol(li(p(x))) p(y)>'],
    'ol(li(p(a))) ol1(ul(li(p(b)))li(p(x)ul(li(p(y| c)))))',
  ],
  ['p(|)', ['<ol(li(p(a))) ol(li(p(b)))>'], 'ol(li(p(a))) ol1(li(p(b|)))'],
  // what is typed behind whole points is the next one, also where they come with words out of a sub-point
  [
    'ul(li(p(a)ul(li(p(b ^c))))li(p(d))li(p(|e))li(p(f)))',
    ['Cut, paste at the end', 'x'],
    'ul(li(p(a)ul(li(p(b e))))li(p(f c))li(p(d))li(p(x|)))',
  ],
  // its words join a paragraph that they come before, and a line among others stays one
  ['p(b) ul(li(p(^a|))li(p(c)))', ['Cut, paste at the start'], 'p(a| b) ul(li(p(c)))'],
  ['ul(li(p(b))) p(^a|)', ['Cut, paste at the start'], 'p(a|) ul(li(p(b)))'],
  // a line that was selected with the end above it is whole, too
  ['p(One.) p(Two.^) p(Three.|)', ['Cut, paste at the start'], 'p(Three.) p(|One.) p(Two.)'],
  [
    'p(One.) p(Two.^) p(Three.|) p(Four.)',
    ['Cut, paste at the start'],
    'p(Three.) p(|One.) p(Two.) p(Four.)',
  ],
  ['p(Two.^) p(Three.|) p(Four.)', ['Cut', ' ', 'x'], 'p(Two. x|) p(Four.)'],
  ['p(Two.^) p(Three.|) p(Four.)', ['Cut, paste'], 'p(Two.) p(Three.|) p(Four.)'],
  ['ul(li(p(a))li(p(b^))li(p(c|)))', ['Cut, paste at the start'], 'ul(li(p(c))li(p(|a))li(p(b)))'],
  ['ul(li(p(a^))li(p(b|)ul(li(p(x)))))', ['Cut'], 'ul(li(p(a|)ul(li(p(x)))))'],
  // nor does it leave its list with others than its own numbers, or take its sign to a paragraph that was begun for its words
  ['p() p(x) ol(li(p(a))li(p(^b|))li(p(c)))', ['Cut, paste at the start'], 'p(b|) p(x) ol(li(p(a))li(p(c)))'],
  [
    'p(x) ol(li(p(a))li(p(^b))li(p(|c))) p(y) p()',
    ['Cut, paste at the end'],
    'p(x) ol(li(p(a))li(p(c))) p(y) ol(li(p(b|)))',
  ],
  // sub-points that come with a point further out stay further in, also where none is above them
  ['p(|)', ['<ol(ol(li(p(a)))li(p(b)))>'], 'ol(ol(li(p(a)))li(p(b|)))'],
  [
    'ol(li(p(S)ol(li(p(^a))li(p(b))))li(p(c|))) p(T)',
    ['Cut, paste at the end'],
    'ol(li(p(S))) p(T) ol(ol(li(p(a))li(p(b)))li(p(c|)))',
  ],
  // half a point is only words, and what explained it explains the point to which they go, or none
  ['ol(li(p(a. ^It.)p(So.| d))li(p(c)))', ['Cut, paste at the end'], 'ol(li(p(a. d))li(p(c It.)p(So.|)))'],
  ['ol(li(p(a. ^It.)p(So.| d))) p(c)', ['Cut, paste at the end'], 'ol(li(p(a. d))) p(c It.) p(So.|)'],
  ['p(c) ol(li(p(a. ^It.)p(So.| d)))', ['Cut, paste at the start'], 'p(It.) p(So.| c) ol(li(p(a. d)))'],
  // also where all is pasted over itself, and a point ends with a verse
  ['h2(^a) ol(li(p(b)verse(v))) p(|)', ['Copy, paste'], 'h2(a) ol(li(p(b)verse(v|))) p()'],
  // whole lines leave the empty one below them, also to whoever goes on there
  ['p(x) p(^a) p(|) p(b)', ['Copy, paste', 'c'], 'p(x) p(a) p(c|) p() p(b)'],
  ['p(x) p(^a) p(|) p(b)', ['Enter', 'c'], 'p(x) p() p(c|) p(b)'],
  // a point has its own sign
  ['ol(li(p(a))li(p(|)))', ['<p(1. b)>', 'c'], 'ol(li(p(a))li(p(bc|)))'],
  ['ul(li(p(^a|)))', ['<p(- b) p(- c)>'], 'ul(li(p(b))li(p(c|)))'],
  // and needs no empty line to part it from the next one
  ['ul(li(p(a))li(p(|)))', ['<p(b) p() p(c)>'], 'ul(li(p(a))li(p(b))li(p(c|)))'],
  // a heading by itself gives its words to a point that waits for some
  ['h2(^a|) ul(li(p(b))li(p()))', ['Cut, paste at the end'], 'ul(li(p(b))li(p(a|)))'],
  ['ul(li(p(b))li(p(^x|))li(p(c)))', ['<h2(a)>'], 'ul(li(p(b))li(p(a|))li(p(c)))'],
  // what explains a point goes on, until an empty line begins the next one
  ['ol(li(p(a)p(b|c))li(p(d)))', ['Enter'], 'ol(li(p(a)p(b)p(|c))li(p(d)))'],
  ['ol(li(p(a)verse(b|)ol(li(p(c)))))', ['x', 'Enter', 'y'], 'ol(li(p(a)verse(b)p(x)p(y|)ol(li(p(c)))))'],
  ['ol(li(p(a)quote(p(b|)))li(p(c)))', ['Enter', 'x'], 'ol(li(p(a)quote(p(b)p(x|)))li(p(c)))'],
  ['ol(li(p(a)p(b|))li(p(c)))', ['Enter', 'Enter', 'x'], 'ol(li(p(a)p(b))li(p(x|))li(p(c)))'],
  ['ol(li(p(a)p(b|c)))', ['<ul(li(p(x)))>'], 'ol(li(p(a)p(b)ul(li(p(x|)))p(c)))'],
  ['quote(p(a)p(|)p(b))', ['Enter'], 'quote(p(a)) p(|) quote(p(b))'],
  ['p(a) ul(li(p(|b))li(p(c)))', ['Backspace'], 'p(a) p(|b) ul(li(p(c)))'],
  // a point loses its sign first, and explains the one above
  ['ul(li(p(a))li(p(|b))li(p(c)))', ['Backspace'], 'ul(li(p(a)p(|b))li(p(c)))'],
  // then it stands outside the list, and only then it joins that one
  ['ul(li(p(a))li(p(|b))li(p(c)))', ['Backspace', 'Backspace'], 'ul(li(p(a))) p(|b) ul(li(p(c)))'],
  ['ul(li(p(a))li(p(|b))li(p(c)))', ['Backspace', 'Backspace', 'Backspace'], 'ul(li(p(a|b))li(p(c)))'],
  ['ul(li(p(a)ul(li(p(|b))li(p(c)))))', ['Backspace'], 'ul(li(p(a)p(|b)ul(li(p(c)))))'],
  ['ul(li(p(a)ul(li(p(|b))li(p(c)))))', ['Backspace', 'Backspace'], 'ul(li(p(a))) p(|b) ul(ul(li(p(c))))'],
  [
    'ul(li(p(a)ul(li(p(|b))li(p(c)))))',
    ['Backspace', 'Backspace', 'Backspace'],
    'ul(li(p(a|b)ul(li(p(c)))))',
  ],
  // so does what explained a point before, and what explains that below it goes along
  ...['Backspace', 'Shift+Tab', 'Numbers'].flatMap((step): [string, string[], string][] => [
    ['ol(li(p(a)verse(v)p(|b)))', [step], 'ol(li(p(a)verse(v))) p(|b)'],
    [
      'ol(li(p(a)verse(v)p(|b)verse(w)ol(li(p(x))))li(p(c)))',
      [step],
      'ol(li(p(a)verse(v))) p(|b) verse(w) ol2(ol(li(p(x)))li(p(c)))',
    ],
  ]),
  ...['Backspace', 'Shift+Tab'].map((step): [string, string[], string] => [
    'ol(li(p(a)ol(li(p(x)p(|b))li(p(y)))))',
    [step],
    'ol(li(p(a)ol(li(p(x)))p(|b)ol2(li(p(y)))))',
  ]),
  ['ol(li(p(a)p(^b)p(c|)))', ['Shift+Tab'], 'ol(li(p(a))) p(^b) p(c|)'],
  ['ol(li(p(a)p(b|)p(c)))', ['Shift+Tab', 'x', 'Tab'], 'ol(li(p(a)p(bx|)p(c)))'],
  ['ol(li(p(a)p(b|)))', ['Tab', 'Shift+Tab'], 'ol(li(p(a)p(b|)))'],
  [
    'ol(li(p(a|))li(p(c)))',
    ['Enter', 'Backspace', 'why', 'Enter', 'Enter', 'b'],
    'ol(li(p(a)p(why))li(p(b|))li(p(c)))',
  ],
  // and Enter gives an empty one no other sign
  ['ol(li(p(a|)))', ['Enter', 'Backspace', 'Enter', 'so'], 'ol(li(p(a))) p() p(so|)'],
  [
    'ol(li(p(a)ol(li(p(x|))))li(p(b)))',
    ['Enter', 'Backspace', 'Enter', 'so'],
    'ol(li(p(a)ol(li(p(x))))) p() p(so|) ol2(li(p(b)))',
  ],
  // an empty one goes on outwards, and then back
  ...[
    'ol(li(p(a)ol(li(p(x)p(y|)))))',
    'ol(li(p(a)ol(li(p(x)))p(y|)))',
    'ol(li(p(a)ol(li(p(x))))) p(y|)',
    'ol(li(p(a)ol(li(p(xy|)))))',
  ].map((after, index): [string, string[], string] => [
    'ol(li(p(a)ol(li(p(x|)))))',
    ['Enter', ...Array.from({ length: index + 1 }, () => 'Backspace'), 'y'],
    after,
  ]),
  ['ol(li(p(a)p(b|)))', ['Enter', 'Backspace', 'c'], 'ol(li(p(a)p(bc|)))'],
  // joined sentences are parted by a space, which Enter takes back
  ['p(Here.) p(|There)', ['Backspace'], 'p(Here.| There)'],
  ['p(Here.”|) p(“There)', ['Delete', 'Enter'], 'p(Here.” ) p(|“There)'],
  ['p(Here.|) p(There)', ['Delete', ' ', 'So', ' '], 'p(Here. So |There)'],
  ['p(C. S.) p(|Lewis)', ['Backspace'], 'p(C. S.|Lewis)'],
  ['p(Here.) p(|so)', ['Backspace'], 'p(Here.|so)'],
  // an item that is joined to the one above keeps below it what it had
  [
    'ol(li(p(a))li(p(|b)ul(li(p(c))))li(p(d)))',
    ['Backspace', 'Backspace', 'Backspace'],
    'ol(li(p(a|b)ul(li(p(c))))li(p(d)))',
  ],
  ['ul(li(p(a))li(p(|)ul(li(p(b)))))', ['Enter', 'Backspace'], 'ul(li(p(a|)ul(li(p(b)))))'],
  ['ul(li(p(a))li(p(|b)ul(li(p(c)))))', ['Backspace', 'H2', 'Backspace'], 'ul(li(p(a|b)ul(li(p(c)))))'],
  ['verse(a) ul(li(p(|b)))', ['Backspace', 'Backspace'], 'verse(a) p(|b)'],
  ['p(a) ul(li(verse(|b)))', ['Backspace', 'Backspace'], 'p(a|) verse(b)'],
  ['p() h2(|a)', ['Backspace'], 'h2(|a)'],
  ['h2(|a)', ['Backspace'], 'p(|a)'],
  ['p(a^b) p(c|d)', ['Backspace'], 'p(a|d)'],
  ['p(a) hr() p(|b)', ['Backspace'], 'p(a) p(|b)'],
  ['p(a|b) hr() h2(^c)', ['x'], 'p(ax|) h2(c)'],
  ['p(a) hr(^) p(|b)', ['x'], 'p(a) p(x|) p(b)'],
  ['p(a|) hr(^) p(b)', ['x'], 'p(ax|) p(b)'],
  // what stood above a rule is written anew there
  ['p(a) p(^b) hr(|) p(c)', ['Delete', 'x'], 'p(a) p(x|) hr() p(c)'],
  ['p(a) p(^b) hr(|) p(c)', ['Delete', 'Backspace'], 'p(a|) hr() p(c)'],
  ['p(a) p(^b) hr(|) p(c)', ['Cut, paste'], 'p(a) p(b|) hr() p(c)'],
  ['p(a|b) hr() h2(^c)', ['Cut, paste'], 'p(ab) hr(|) h2(c)'],
  ['p( ^) p(a) hr(|) p(b)', ['Cut, paste'], 'p( ) p(a) hr(|) p(b)'],
  ['p(a|b) hr() p(^c)', ['Cut, paste at the start'], 'p(b) hr(|) p(a) p(c)'],
  ['quote(p(^a)) ul(li(p(b|)))', ['x'], 'p(x|)'],
  ['p(^a) p(|b)', ['x'], 'p(x|) p(b)'],
  ['p(^a) p(|)', ['x'], 'p(x|)'],
  ['verse(^a) p(|)', ['x'], 'p(x|)'],
  ['h2(^a) p(b) p(|)', ['<p(x)>'], 'p(x|)'],
  ['ul(li(p(^a))) p(|)', ['x'], 'p(x|)'],
  ['p(^a) p() p(|b)', ['Backspace'], 'p(|b)'],
  ['p(a) ul(li(p(^b))) p(c) p(|) p(d)', ['Delete'], 'p(a) p(|) p(d)'],
  // lines that go as a whole take their looks along
  ...['h2(^b) p(c|)', 'p(^b) h2(c|)', 'quote(p(^b)p(c|))', 'quote(p(^b)) p(c|)', 'ol(li(p(^b))) p(c|)'].map(
    (gone): [string, string[], string] => [`p(a) ${gone}`, ['Delete', 'x'], 'p(a) p(x|)'],
  ),
  ['ul(li(p(a))li(p(^b))li(p(c|)))', ['Delete', 'x'], 'ul(li(p(a))li(p(x|)))'],
  ['ul(li(p(^a)ul(li(p(b|))))li(p(c)))', ['Delete', 'x'], 'ul(li(p(x|))li(p(c)))'],
  ['ul(li(p(a)ul(li(p(^b))li(p(c|)))))', ['Delete', 'x'], 'ul(li(p(a)ul(li(p(x|)))))'],
  // two halves of a verse join again, but not two verses
  ['verse(V — He came.| But)', ['Enter', 'Backspace'], 'verse(V — He came.| But)'],
  ['verse(V — He came.|) verse( But)', ['Delete'], 'verse(V — He came.| But)'],
  ['verse(V — a) verse(|V — b)', ['Backspace'], 'verse(V — a) verse(|V — b)'],
  // whoever deletes everything, or a whole point, leaves none of its lines
  ['ol(li(p(^a))li(p(b)verse(v)p(|)))', ['Delete', 'x'], 'p(x|)'],
  ['ul(li(p(^a)ul(li(p(b))li(p(|)))))', ['Delete', 'x'], 'p(x|)'],
  ['ol(li(p(a))li(p(^b)verse(v)p(|)))', ['Delete', 'x'], 'ol(li(p(a))li(p(x|)))'],
  // a quotation cites the verses that it holds: where it is parted, and is whole again
  [
    'verse(Psalms 23:1-4 — The LORD. [2] He. |[3] He restoreth. [4] Yea.)',
    ['Enter', 'why'],
    'verse(Psalms 23:1-2 — The LORD. [2] He. ) p(why|) verse(Psalms 23:3-4 — He restoreth. [4] Yea.)',
  ],
  [
    'verse(John 11:35-36 — Jesus wept. |[36] Then said)',
    ['w', 'hy'],
    'verse(John 11:35 — Jesus wept. ) p(why|) verse(John 11:36 — Then said)',
  ],
  [
    'verse(John 11:35-36 — Jesus wept.| [36] Then said)',
    ['…'],
    'verse(John 11:35-36 — Jesus wept.…| [36] Then said)',
  ],
  [
    'verse(John 11:35-36 — Jesus wept. |[36] Then said)',
    ['w', 'Backspace'],
    'verse(John 11:35-36 — Jesus wept. |[36] Then said)',
  ],
  // one that is set in lines stays one, and words between these part it
  [
    'verse(John 3:36-4:2 — He that |believeth. [4:1] When [2] Though)',
    ['Enter'],
    'verse(John 3:36-4:2 — He that /|believeth. [4:1] When [2] Though)',
  ],
  [
    'verse(John 3:36-4:2 — He that |believeth. [4:1] When [2] Though)',
    ['Enter', 'w', 'hy'],
    'verse(John 3:36 — He that ) p(why|) verse(John 3:36-4:2 — believeth. [4:1] When [2] Though)',
  ],
  ['verse(John 3:16 — For God |so)', ['Enter', 'w', 'Backspace'], 'verse(John 3:16 — For God /|so)'],
  // where verses are taken out of it, in whatever language it cites them
  [
    'verse(Romans 8:28-30 — And we. [29] For whom.^ [30] Moreover.|)',
    ['Delete'],
    'verse(Romans 8:28-29 — And we. [29] For whom.|)',
  ],
  [
    'verse(Salmos 23:1-4 — ^The LORD. [2] He. |[3] He restoreth. [4] Yea.)',
    ['Delete'],
    'verse(Salmos 23:3-4 — |He restoreth. [4] Yea.)',
  ],
  [
    'verse(Psalms 23 — The LORD. ^[2] He. |[3] He restoreth. [4] Yea. [5] Thou. [6] Surely.)',
    ['Delete'],
    'verse(Psalms 23:1, 3-6 — The LORD. |[3] He restoreth. [4] Yea. [5] Thou. [6] Surely.)',
  ],
  // what is left of a verse keeps its number, also where others are gone before it
  [
    'verse(Isaiah 53:5-7 — He was wounded, ^he was bruised. [6] All we and |the LORD. [7] He.)',
    ['Delete'],
    'verse(Isaiah 53:5-7 — He was wounded, |[6] the LORD. [7] He.)',
  ],
  [
    'verse(Isaiah 53:5-7 — He was wounded, ^he was bruised. [6] All we and |the LORD. [7] He.)',
    ['Delete', 'Enter'],
    'verse(Isaiah 53:5-7 — He was wounded, /|[6] the LORD. [7] He.)',
  ],
  [
    'verse(John 3:36-4:3 — He that^ believeth. [4:1] When. [2] Though| Jesus. [3] He left)',
    ['…'],
    'verse(John 3:36; 4:2-3 — He that…| [4:2] Jesus. [3] He left)',
  ],
  [
    'verse(John 3:36-4:2 — He that. ^[4:1] When. |[2] Though)',
    ['Delete'],
    'verse(John 3:36; 4:2 — He that. |[4:2] Though)',
  ],
  // where a part of it goes elsewhere
  [
    'p(a) verse(Psalms 23:1-4 — The LORD. [2] He. ^[3] He restoreth. [4] Yea.|) p(b)',
    ['Cut, paste at the end'],
    'p(a) verse(Psalms 23:1-2 — The LORD. [2] He.) p(b) verse(Psalms 23:3-4 — He restoreth. [4] Yea.|) p()',
  ],
  [
    'verse(Psalms 23:1-4 — ^The LORD. [2] He. |[3] He restoreth. [4] Yea.) p(b)',
    ['Cut, paste at the end'],
    'verse(Psalms 23:3-4 — He restoreth. [4] Yea.) p(b) verse(Psalms 23:1-2 — The LORD. [2] He. |) p()',
  ],
  // also where the same verses are quoted elsewhere
  [
    'verse(John 11:35-36 — ^Jesus wept. |[36] Then) verse(John 11:35-36 — Jesus wept. [36] Then)',
    ['Delete'],
    'verse(John 11:36 — |Then) verse(John 11:35-36 — Jesus wept. [36] Then)',
  ],
  // but not for a number, other words or a reference that the writer has changed
  [
    'verse(John 11:35-36 — Jesus wept. ^[36] |Then said)',
    ['Delete'],
    'verse(John 11:35-36 — Jesus wept. |Then said)',
  ],
  // what is left of a reference goes with the first words, and one that the writer has taken out stays away
  ['verse(John ^11:35 — Jesus |wept.)', ['Delete', 'H'], 'verse(John 11:35 — H|wept.)'],
  ['verse(John 11:35^ — Jesus| wept.)', ['Cut'], 'verse(John 11:35 — |wept.)'],
  ['verse(John 11:35 — ^Jesus |wept.)', ['Delete'], 'verse(John 11:35 — |wept.)'],
  ['verse(^John 11:35 — |Jesus)', ['Delete', 'Into verse', 'Delete'], '<John 11:35>verse(|esus)'],
  [
    'verse(John 11:35-36 — ^Jesus wept.| [36] Then said)',
    ['He'],
    'verse(John 11:35-36 — He| [36] Then said)',
  ],
  [
    'verse(^John 11:35-36 — |Jesus wept. [36] Then)',
    ['Delete'],
    '<John 11:35-36>verse(|Jesus wept. [36] Then)',
  ],
  // who erases beyond a verse goes on among their own words
  ...['verse(V — a ^b) p(c| d)', 'verse(V — a |b) p(c^ d)', 'verse(V — a ^b) p(x) p(c| d)'].map(
    (text): [string, string[], string] => [text, ['Delete', 'y'], 'verse(V — a ) p(y| d)'],
  ),
  ['verse(V — a ^b) p(c|, d)', ['Backspace', 'y'], 'verse(V — a ) p(y|, d)'],
  // a verse is closed
  ['p(a|)', ['Verse', 'b'], 'p(a) verse(V — t) p(b|)'],
  ['p(a|b)', ['Verse'], 'p(a) verse(V — t|) p(b)'],
  // whoever asks for one elsewhere may no longer see what is selected
  ['p(a ^b| c)', ['Verse while writing'], 'p(a b c) verse(V — t) p(|)'],
  ['p(a. |b.^ c)', ['Verse while writing'], 'p(a. b. ) verse(V — t|) p(c)'],
  ['ul(li(p(^a))li(p(|b)))', ['Verse while writing'], 'ul(li(p(a)verse(V — t|))li(p(b)))'],
  ['p(a ^b| c)', ['Verse'], 'p(a ) verse(V — t|) p(c)'],
  ['p(a|)', ['Verse', ' ', 'b'], 'p(a) verse(V — t) p(b|)'],
  ['p(a) h2(|b)', ['Verse', 'c'], 'p(a) verse(V — t) p(c|) h2(b)'],
  ['p(a|) p() p(b)', ['Verse'], 'p(a) verse(V — t) p(|) p(b)'],
  ['h2(|a)', ['Verse while writing'], 'verse(V — t|) h2(a)'],
  ['p(a|) p(b)', ['Verse while writing', 'Bullets', 'c'], 'p(a) verse(V — t) ul(li(p(c|))) p(b)'],
  ['ul(li(p(a))li(p(|b)))', ['Verse while writing', 'c'], 'ul(li(p(a)verse(V — t)p(c|))li(p(b)))'],
  ['p(One two| three.)', ['Verse while writing'], 'p(One two three.) verse(V — t) p(|)'],
  ['p(One.| Two.)', ['Verse while writing'], 'p(One. ) verse(V — t|) p(Two.)'],
  // the line that a letter has begun beside it goes with that letter, and no other does
  ['p(a) verse(|V — t)', ['x', 'y', 'Backspace', 'Backspace'], 'p(a) verse(|V — t)'],
  ['ol(li(p(a)verse(V — t|))li(p(b)))', ['x', 'Backspace'], 'ol(li(p(a)verse(V — t|))li(p(b)))'],
  ['p(a|) verse(V — t)', ['Enter', 'x', 'Backspace'], 'p(a) p(|) verse(V — t)'],
  // one comes between a line's end and another verse, where both are selected
  ['p(b^) verse(|t)', ['Verse', 'x'], 'p(b) verse(V — t) p(x|) verse(t)'],
  // one that comes late leaves the writer among their words
  ['p(One. Two| three)', ['Late verse', ' and'], 'p(One. Two and| three) verse(V — t) p()'],
  ['ul(li(p(a|b))li(p(c)))', ['Late verse', 'Late verse'], 'ul(li(p(a|b)verse(V — t)verse(V — t))li(p(c)))'],
  ['p(|)', ['Verse', 'Verse'], 'verse(V — t) verse(V — t) p(|)'],
  ['ul(li(p(a|))li(p(b)))', ['Verse', 'c'], 'ul(li(p(a)verse(V — t)p(c|))li(p(b)))'],
  ['ol(li(p(a|)verse(b))li(p(c)))', ['Verse'], 'ol(li(p(a)verse(V — t|)verse(b))li(p(c)))'],
  // a new line above sub-points is for the verse, and begins no point
  [
    'ol(li(p(a|)ol(li(p(b))))li(p(c)))',
    ['Enter', 'Verse', 'd'],
    'ol(li(p(a)verse(V — t)p(d|)ol(li(p(b))))li(p(c)))',
  ],
  ['ol(li(p(a))li(p(|)verse(b))li(p(c)))', ['Verse'], 'ol(li(p(a)verse(V — t|)verse(b))li(p(c)))'],
  // what is below a point with verses begins behind them
  ['ol(li(p(a|)verse(b))li(p(c)))', ['Enter', 'd'], 'ol(li(p(a)verse(b))li(p(d|))li(p(c)))'],
  // the last point has its verse within it, like all others, and a line below that leads on and out
  ['ol(li(p(a))li(p(b|)))', ['Verse', 'c'], 'ol(li(p(a))li(p(b)verse(V — t)p(c|)))'],
  ['ol(li(p(a))li(p(b)p(|)))', ['Verse'], 'ol(li(p(a))li(p(b)verse(V — t)p(|)))'],
  ['ol(li(p(a|)))', ['Verse', 'Enter', 'b', 'Verse'], 'ol(li(p(a)verse(V — t))li(p(b)verse(V — t)p(|)))'],
  ['ol(li(p(a|))li(p(c)))', ['Verse', 'Enter', 'b'], 'ol(li(p(a)verse(V — t))li(p(b|))li(p(c)))'],
  ['ol(li(p(a|)))', ['Verse', 'Enter', 'Enter', 'b'], 'ol(li(p(a)verse(V — t))) p(b|)'],
  ['p(a|)', ['Verse', 'Enter', 'b'], 'p(a) verse(V — t) p(b|)'],
  ['p(a|)', ['Verse', 'Enter', 'Enter', 'b'], 'p(a) verse(V — t) p() p(b|)'],
  // Enter goes on as always once something else has been made of the line that came with a verse
  ['ol(li(p(a|)))', ['Verse', 'Enter', 'Enter', 'Enter', 'x'], 'ol(li(p(a)verse(V — t))) p() p(x|)'],
  ['ol(li(p(a|)))', ['Verse', 'Shift+Tab', 'Enter', 'x'], 'ol(li(p(a)verse(V — t))) p() p(x|)'],
  ['ol(li(p(a|)))', ['Verse', 'Backspace', 'b'], 'ol(li(p(a)verse(V — t))) p(b|)'],
  ['ol(li(p(a|)))', ['Verse', 'Backspace', 'Backspace'], 'ol(li(p(a)verse(V — t|)))'],
  // an empty point takes a verse as its words, and whatever comes behind that begins the next
  ['ul(li(p(a))li(p(|))) p()', ['Verse', 'c'], 'ul(li(p(a))li(verse(V — t))li(p(c|))) p()'],
  [
    'ul(li(p(a)ul(li(p(|))))) p(b)',
    ['Verse', 'Enter', 'c'],
    'ul(li(p(a)ul(li(verse(V — t))li(p(c|))))) p(b)',
  ],
  ['ol(li(p(|))li(p(b)))', ['Verse', 'Verse'], 'ol(li(verse(V — t))li(verse(V — t|))li(p(b)))'],
  ['p(a) ul(li(p(|)))', ['<verse(b) verse(c)>'], 'p(a) ul(li(verse(b))li(verse(c|)))'],
  ['verse(ab|)', ['c'], 'verse(ab) p(c|)'],
  ['verse(ab|) p() p(d)', ['c'], 'verse(ab) p(c|) p(d)'],
  ['verse(ab|)', [' ', 'c'], 'verse(ab) p(c|)'],
  ['verse(|ab)', ['c'], 'p(c|) verse(ab)'],
  ['verse(a|b)', ['c'], 'verse(ac|b)'],
  ['verse(a|b) p()', ['Verse'], 'verse(ab) verse(V — t) p(|)'],
  // a key from the line beside it takes nothing from it
  ['p(c) verse(a) p(|b)', ['Backspace', 'Backspace', 'd'], 'p(c) verse(a) p(d|b)'],
  ['p(a|) verse(b)', ['Delete', 'Delete', 'c'], 'p(ac|) verse(b)'],
  ['p(a) verse(|b)', ['Backspace'], 'p(a|) verse(b)'],
  // but leads into it from an empty one
  ['verse(a) p(|) p(b)', ['Backspace', ',', '”'], 'verse(a,”|) p(b)'],
  ['verse(a) p(|)', ['Backspace', 'Enter', 'b'], 'verse(a) p(b|)'],
  // where only a closing sign joins it, or who is changing it
  ['verse(a) p(|)', ['Backspace', ' ', 'b'], 'verse(a) p(b|)'],
  ['verse(a) p(|) p(b)', ['Backspace', '.', '”', 'c'], 'verse(a.”) p(c|) p(b)'],
  ['verse("a) p(|)', ['Backspace', '"', '"', 'b'], 'verse("a") p("b|)'],
  ['verse(a|) p(b)', ['.'], 'verse(a) p(.|) p(b)'],
  ['verse(a.|)', ['Into verse', 'Backspace', '.', 'b'], 'verse(a.) p(b|)'],
  ['verse(ab.|)', ['Into verse', 'Backspace', 'Backspace', 'n', 'd', '.'], 'verse(and.|)'],
  ['verse(a) p(|)', ['Backspace', '<p(b)>', 'c'], 'verse(a) p(bc|)'],
  ['verse(a) p(|)', ['Backspace', '<p(b) p(c)>', 'd'], 'verse(a) p(b) p(cd|)'],
  ['verse(a) p(|)', ['Backspace', 'Verse', 'b'], 'verse(a) verse(V — t) p(b|)'],
  ['verse(a) p(|) p(b)', ['Backspace', 'Delete', 'c'], 'verse(a) p(c|b)'],
  ['verse(a^b) p(c|d)', ['x'], 'verse(a) p(x|d)'],
  ['verse(a|b) p(cd^)', ['Delete', 'x'], 'verse(a) p(x|)'],
  ['verse(V — a|b) verse(W — c^d)', ['Delete', 'x'], 'verse(V — a) p(x|) <W>verse(d)'],
  ['verse(^a|)', ['x'], 'p(x|)'],
  ['verse(a|b)', ['<p(c) p(d)>'], 'verse(a) p(c) p(d|) verse(b)'],
  ['p(a|b)', ['Verse', 'Backspace', '!'], 'p(a) verse(V — t!|) p(b)'],
  ['p(a|b)', ['Verse', 'Delete', 'c'], 'p(a) verse(V — t) p(c|b)'],
  // a word that is deleted takes a space along, and another gets it back
  ['p(a ^big| dog)', ['Delete'], 'p(a |dog)'],
  ['p(a ^big| dog)', ['Delete', 'b', 'ad'], 'p(a bad| dog)'],
  ['p(a dog, ^too|.)', ['Backspace', 'also'], 'p(a dog, also|.)'],
  ['p(a dog ^too|)', ['Backspace', '.'], 'p(a dog.|)'],
  // whoever is at work within a verse goes on there, also before its first word, and finishes its last one
  ['verse(^a| dog)', ['Delete', 'b', 'c'], 'verse(bc| dog)'],
  ['verse(a ^big| dog)', ['Delete', 'b', 'a', 'd'], 'verse(a bad| dog)'],
  ['verse(a do^g|)', ['v', 'e', ' ', 'b'], 'verse(a dove) p(b|)'],
  // but behind what is left of it they write their own
  ...[['Delete', 'b'], ['Backspace', 'b'], ['b'], ['<p(b)>'], ['Delete', '<p(b)>']].map(
    (steps): [string, string[], string] => ['verse(a ^dog|) p(d)', steps, 'verse(a) p(b|) p(d)'],
  ),
  ['verse(a^, dog|)', ['Delete', 'b'], 'verse(a) p(b|)'],
  ['verse(a ^dog|)', ['…', '”', 'b'], 'verse(a…”) p(b|)'],
  [
    'verse(a dog|)',
    ['Into verse', 'Backspace', 'Backspace', 'Backspace', 'Backspace', 'b'],
    'verse(a) p(b|)',
  ],
  ['verse(John 1:1-2 — a ^dog [2] b|)', ['Delete', 'c'], 'verse(John 1:1 — a) p(c|)'],
  ['verse(a b|) p(c)', ['Into verse', 'Backspace', 'Backspace', '…', '”'], 'verse(a…”|) p(c)'],
  ['verse(a\t|) p(b)', ['Shift+Tab', 'c'], 'verse(a\t) p(c|) p(b)'],
  ['verse(a/|b)', ['\t', 'Shift+Tab'], 'verse(a/|b)'],
  // but not from a point
  ['verse(a/|b)', ['\t', 'Numbers', 'Shift+Tab'], 'verse(a) ol(li(p(\t|))) verse(b)'],
  // whom a key has led there, held too long, erases nothing of it
  ['verse(ab) p(x|)', ['Backspace', 'Held Backspace', 'Held Backspace', 'c'], 'verse(ab) p(c|)'],
  ['verse(ab) p(|) p(d)', ['Backspace', '.', 'Backspace', 'Held Backspace', 'c'], 'verse(ab) p(c|) p(d)'],
  ['p(^x|) verse(ab)', ['Delete', 'Held Delete', 'Held Delete', 'c'], 'p(c|) verse(ab)'],
  ['verse(a) p(|) verse(b)', ['Delete', 'Held Delete', 'c'], 'verse(a) p(c|) verse(b)'],
  [
    'verse(a|) verse(b)',
    ['x', 'Backspace', 'Held Backspace', 'Held Backspace', 'c'],
    'verse(a) p(c|) verse(b)',
  ],
  // but whoever presses it anew means the verse
  ['verse(abc) p(|)', ['Backspace', 'Held Backspace', 'Backspace', 'Backspace'], 'verse(a|)'],
  ['p(|) verse(abc)', ['Delete', 'Held Delete', 'Delete'], 'verse(|bc)'],
  // and a space that is typed goes over the one that has come back
  ...['Delete', 'Cut', 'Backspace'].map((step): [string, string[], string] => [
    'p(a ^big| dog)',
    [step, 'n', 'e', 'w', ' ', 'o', 'Backspace', 'o', 'x', ' '],
    'p(a new ox |dog)',
  ]),
  ['p(^A b.| C.)', ['Delete', 'D', '.', ' '], 'p(D. |C.)'],
  ['p(a ^big| dog)', ['b', 'ad', ' ', 'Backspace', ','], 'p(a bad,| dog)'],
  ['p(a ^big| dog)', ['Delete', 'Backspace', ' ', 'bad', ' '], 'p(a bad |dog)'],
  ['p(a| dog)', [' ', 'big'], 'p(a big| dog)'],
  // all words that are typed over others look as those did
  ['p(a [bold:^b c|] d)', ['x', ' ', 'y', ' ', 'z'], 'p(a [bold:x y z]| d)'],
  ['p([bold:a ]^b c|[bold: d])', ['x', ' ', 'y', ' ', 'z'], 'p([bold:a ]x y z| [bold:d])'],
  ['p([bold:a ^b c| d])', ['x', ' ', 'y'], 'p([bold:a x y| d])'],
  ['p([bold:a ^b c| d])', ['Delete', 'x', ' ', 'y'], 'p([bold:a x y| d])'],
  ['p([bold:a ^b|.])', ['Delete', 'x', ' ', 'y'], 'p([bold:a x y|.])'],
  // marks that wait for the next letter
  ['p(|)', ['Bold', 'Bullets', 'a'], 'ul(li(p([bold:a]|)))'],
  [
    'ul(li(p(x))li(p(|)))',
    ['Bold', 'a', 'Bold', 'Enter', 'Tab', 'b'],
    'ul(li(p(x))li(p([bold:a])ul(li(p(b|)))))',
  ],
  ['p(|)', ['Bold', '-', 'Space', 'a'], 'ul(li(p([bold:a]|)))'],
  ['p(a |b)', ['Bold', 'Delete', 'c'], 'p(a [bold:c]|)'],
  ['p(a|)', ['Bold', 'H2', 'Numbers', 'Shift+Tab', 'c'], 'ol(li(p(a[bold:c]|)))'],
  ['p([bold+#ff0:a]|)', ['Enter', 'b'], 'p([bold+#ff0:a]) p([bold:b]|)'],
  // what is erased, and typed anew, looks as if it were typed over
  ['p(a |)', ['Bold', 'x', 'Backspace', 'b', 'Bold', 'c'], 'p(a [bold:b]c|)'],
  ['p([bold:a]|)', ['Bold', 'x', 'Backspace', 'b'], 'p([bold:a]b|)'],
  ['p(a [bold:^b|])', ['Delete', 'c'], 'p(a [bold:c]|)'],
  ['p(a [bold:b]|)', ['Backspace', 'Backspace', 'c'], 'p(ac|)'],
  ['p(a [#ff0:b]|)', ['Backspace', 'Clear', 'c'], 'p(a c|)'],
  ['p([bold:a/|b])', ['Backspace', 'c'], 'p([bold:ac|b])'],
  ['p([bold:ab]|)', ['Bold', 'Backspace', 'c'], 'p([bold:ac]|)'],
  ['p(a  |)', ['Bold', 'Backspace', 'b'], 'p(a [bold:b]|)'],
  ['p([bold:^ab|])', ['Delete', 'c'], 'p(c|)'],
  ['p([bold:^ab|]c)', ['x'], 'p([bold:x]|c)'],
  ['p([bold:^ab|]c)', ['Bold'], 'p(^ab|c)'],
  ['p(by gr|ace alone)', ['Bold', 'x'], 'p(by [bold:grx|ace] alone)'],
  ['p(a |good day)', ['Bold', 'very', 'Bold', ' '], 'p(a [bold:very] |good day)'],
  ['p(a |good day)', ['Bold', 'Italic', 'very', 'Bold', 'Italic', ' '], 'p(a [bold+italic:very] |good day)'],
  ['p([bold:a |good day])', ['Bold', 'very', 'Bold', ' '], 'p([bold:a ]very[bold: |good day])'],
  // highlights
  ['p([#0f0:a|b]c)', ['Yellow'], 'p([#ff0:a|b]c)'],
  // one ends with its words, and another one waits for the next letters
  ['p([#0f0:ab]|c)', ['Clear', 'x'], 'p([#0f0:ab]x|c)'],
  ['p(a [#ff0:b]|)', [' ', 'c'], 'p(a [#ff0:b] c|)'],
  ['p(a/[#ff0:|b])', ['x'], 'p(a/x[#ff0:|b])'],
  ['p(a [#ff0:b]|)', ['c', 's', ','], 'p(a [#ff0:bcs],|)'],
  ['p(a |b)', ['Yellow', 'x', 'y', 'Yellow', 'z'], 'p(a [#ff0:xy]z|b)'],
  ['p([#0f0:a^b|c])', ['Clear'], 'p([#0f0:a]^b[#0f0:|c])'],
  ['p(a^b) ul(li(p(c|d)))', ['Yellow'], 'p(a[#ff0:^b]) ul(li(p([#ff0:c]|d)))'],
  // lists
  ['p(a^b) p(|c)', ['H2'], 'h2(a^b) p(|c)'],
  // an empty line only parts the others
  ['p(^a) p() p(b|)', ['H2'], 'h2(^a) p() h2(b|)'],
  ['p(^a) p() p(b|)', ['Numbers'], 'ol(li(p(^a))) p() ol2(li(p(b|)))'],
  ['p(^a) p() p(b|)', ['Numbers', 'Numbers'], 'p(^a) p() p(b|)'],
  ['ul(li(p(a))li(p(b|))li(p(c)))', ['H2'], 'ul(li(p(a))) h2(b|) ul(li(p(c)))'],
  ['p(^a) ul(li(p(b)ul(li(p(c|)))))', ['Numbers'], 'ol(li(p(^a))li(p(b)ol(li(p(c|)))))'],
  [
    'p(^a) ol(li(p(b)ol(li(p(x))))li(p(c))) p(d|)',
    ['Bullets'],
    'ul(li(p(^a))li(p(b)ul(li(p(x))))li(p(c))li(p(d|)))',
  ],
  ['ul(li(p(a)ul(li(p(b|))li(p(c)))))', ['Numbers'], 'ul(li(p(a)ol(li(p(b|))li(p(c)))))'],
  ['ul(li(p(a|)ul(li(p(b)))))', ['Numbers'], 'ol(li(p(a|)ul(li(p(b)))))'],
  ['ul(li(p(a))li(p(b|))li(p(c)))', ['Bullets'], 'ul(li(p(a))) p(b|) ul(li(p(c)))'],
  ['ul(li(p(a)ul(li(p(b|))li(p(c)))))', ['Bullets'], 'ul(li(p(a)p(b|)ul(li(p(c)))))'],
  // several leave with all their levels, and what explains the points around them goes along
  [
    'ul(li(p(a))li(p(^b)ul(li(p(c|))li(p(d))))li(p(e)))',
    ['Bullets'],
    'ul(li(p(a))) p(^b) p(c|) ul(ul(li(p(d)))li(p(e)))',
  ],
  ['ol(li(p(a)ul(li(p(^x))))) ul(li(p(y|)))', ['Bullets'], 'ol(li(p(a))) p(^x) p(y|)'],
  ['ol(li(p(a)ol(li(p(x))li(p(y|)))p(so)))', ['Numbers'], 'ol(li(p(a)ol(li(p(x))))) p(y|) p(so)'],
  // of a list in which something is selected, only that changes
  ['ol(li(p(^a))li(p(b|))li(p(c)))', ['Bullets'], 'ul(li(p(^a))li(p(b|))) ol(li(p(c)))'],
  // a last, empty one is meant where everything is
  ['ol(li(p(^a))li(p(|)))', ['Bullets'], 'ul(li(p(^a))li(p(|)))'],
  ['ol(li(p(a))li(p(^b|))li(p(c)))', ['Bullets'], 'ol(li(p(a))) ul(li(p(^b|))) ol2(li(p(c)))'],
  [
    'ol(li(p(^a|))li(p(b))) p(why) ol3(li(p(c)))',
    ['Bullets', 'Numbers'],
    'ol(li(p(^a|))li(p(b))) p(why) ol3(li(p(c)))',
  ],
  [
    'ul(li(p(a))li(p(^b|)ul(li(p(x))))li(p(c)))',
    ['Numbers'],
    'ul(li(p(a))) ol(li(p(^b|)ul(li(p(x))))) ul(li(p(c)))',
  ],
  ['p(^a) ul(li(p(b|))li(p(c)))', ['Numbers'], 'ol(li(p(^a))li(p(b|))) ul(li(p(c)))'],
  // a list that is explained is one, and has its numbers back
  ['ol(li(p(a))li(p(|b))) p(why) ol3(li(p(c)))', ['Bullets'], 'ul(li(p(a))li(p(|b))) p(why) ul(li(p(c)))'],
  [
    'ol(li(p(a))li(p(b))) p(why) ol3(li(p(|c)))',
    ['Bullets', 'Numbers'],
    'ol(li(p(a))li(p(b))) p(why) ol3(li(p(|c)))',
  ],
  ['ul(li(p(|a))li(p(b)))', ['Tab', 'Shift+Tab'], 'ul(li(p(|a))li(p(b)))'],
  // also where it has moved none of several
  ['ol(li(p(^a)ol(li(p(b))))li(p(c|)))', ['Tab', 'Shift+Tab'], 'ol(li(p(^a)ol(li(p(b))))li(p(c|)))'],
  // within a point, several lists with what stands between them are one
  [
    'ol(li(p(z)ol(li(p(a))li(p(|b)))p(so)ol(li(p(c)))p(d)ol2(li(p(e)))p(f)ol3(li(p(g^)))))',
    ['Tab'],
    'ol(li(p(z)ol(li(p(a)ol(li(p(|b)p(so))li(p(c)p(d))li(p(e)p(f))li(p(g^)))))))',
  ],
  // bullets below a numbered point can explain that
  ['ol(li(p(a))) ul(li(p(|x))li(p(y)))', ['Tab'], 'ol(li(p(a)ul(li(p(|x))))) ul(li(p(y)))'],
  ['ol(li(p(a)ul(li(p(x))))) ul(li(p(^y))li(p(z|)))', ['Tab'], 'ol(li(p(a)ul(li(p(x))li(p(^y))li(p(z|)))))'],
  [
    'ol(li(p(a))) ul(li(p(x))li(p(^y))li(p(z|)))',
    ['Tab', 'Shift+Tab'],
    'ol(li(p(a))) ul(li(p(x))li(p(^y))li(p(z|)))',
  ],
  [
    'ol(li(p(a)ul(li(p(b))))) ul(li(p(x|))li(p(y)))',
    ['Tab', 'Tab', 'Shift+Tab', 'Shift+Tab'],
    'ol(li(p(a)ul(li(p(b))))) ul(li(p(x|))li(p(y)))',
  ],
  // which is taken back, be it after some words
  ['ol(li(p(a))) ul(li(p(x|)))', ['Tab', 'b', 'Shift+Tab'], 'ol(li(p(a))) ul(li(p(xb|)))'],
  [
    'ol(li(p(a))) p(so) ol2(li(p(b|))) p(why)',
    ['Tab', 'x', 'Shift+Tab'],
    'ol(li(p(a))) p(so) ol2(li(p(bx|))) p(why)',
  ],
  ['ol(li(p(a)ol(li(p(x|))li(p(y)))))', ['Shift+Tab', 'b', 'Tab'], 'ol(li(p(a)ol(li(p(xb|))li(p(y)))))'],
  // a point that is begun above others, and goes in, is one of them
  ...[
    ['Tab', 'b'],
    ['b', 'Tab'],
  ].map((steps): [string, string[], string] => [
    'ol(li(p(a|)ol(li(p(x))li(p(y))))li(p(c)))',
    ['Enter', ...steps],
    'ol(li(p(a)ol(li(p(b|))li(p(x))li(p(y))))li(p(c)))',
  ]),
  [
    'ul(li(p(a)ul(li(p(b)ul(li(p(|x))li(p(y)))))))',
    ['Shift+Tab', 'Shift+Tab', 'Tab', 'Tab'],
    'ul(li(p(a)ul(li(p(b)ul(li(p(|x))li(p(y)))))))',
  ],
  // selected points move from whatever levels they are on, and what is below their list stays there
  ['ul(li(p(a)ul(li(p(^b))))li(p(c|)))', ['Shift+Tab'], 'ul(li(p(a))li(p(^b))li(p(c|)))'],
  [
    'ol(li(p(a)ul(li(p(b))li(p(^c)verse(v))))li(p(d))) p(so|)',
    ['Tab'],
    'ol(li(p(a)ul(li(p(b)ul(li(p(^c)verse(v))))li(p(d))))) p(so|)',
  ],
  ['ul(li(p(a))li(p(^b))) p(so) ul(li(p(c|)))', ['Tab'], 'ul(li(p(a)ul(li(p(^b))))) p(so) ul(li(p(c|)))'],
  ['p(^a) ul(li(p(b)ul(li(p(c|)))))', ['Shift+Tab', 'Tab'], 'p(^a) ul(li(p(b)ul(li(p(c|)))))'],
  // in what explains one it is a letter
  ['ol(li(p(a))li(p(b)p(|c)))', ['Tab'], 'ol(li(p(a))li(p(b)p(\t|c)))'],
  ['p(a|)', ['Tab', 'Shift+Tab', 'Shift+Tab', 'b'], 'p(ab|)'],
  // before a verse there is no letter, and it is moved itself
  ['ol(li(p(a)ol(li(p(b))))) verse(|x) p(c)', ['Tab'], 'ol(li(p(a)ol(li(p(b)verse(|x))))) p(c)'],
  ['ol(li(p(a)verse(|x))li(p(b)))', ['Shift+Tab'], 'ol(li(p(a))) verse(|x) ol2(li(p(b)))'],
  ['ol(li(p(a))) verse(|x) ol2(li(p(b)))', ['Tab'], 'ol(li(p(a)verse(|x))li(p(b)))'],
  ['ol(li(p(a)verse(|x)p(c)))', ['Shift+Tab'], 'ol(li(p(a))) verse(|x) p(c)'],
  ['p(a) verse(|x)', ['Tab', 'Shift+Tab'], 'p(a) verse(|x)'],
  ['p(^a) p([bold:b]) p(c|d)', ['Tab'], 'p(^\ta) p(\t[bold:b]) p(\tc|d)'],
  ['p(x^\ta) p(\tb) ul(li(p(c))) p(\td|)', ['Shift+Tab'], 'p(x^\ta) p(b) ul(li(p(c))) p(d|)'],
  ['p(a ^b| c)', ['Tab'], 'p(a ^b| c)'],
  ['p(^a b|) p(c)', ['Tab', 'Tab', 'Shift+Tab'], 'p(^\ta b|) p(c)'],
  ['p(\tab|c)', ['Shift+Tab'], 'p(ab|c)'],
  ['p(-|)', ['Space', 'a'], 'ul(li(p(a|)))'],
  ['ul(li(p(a))li(p(-|)))', ['Space', 'b'], 'ul(li(p(a))li(p(b|)))'],
  ['ol(li(p(a))li(p(2.|)))', ['Space', 'b'], 'ol(li(p(a))li(p(b|)))'],
  [
    'ol(li(p(a))li(p(12.|)))',
    ['Space', 'b', 'Enter', '20.', 'Space', 'c'],
    'ol(li(p(a))) p(12. b) p(20. c|)',
  ],
  ['ol(li(p(a))li(p(12.|))li(p(c)))', ['Space', 'b'], 'ol(li(p(a))li(p(12. b|))li(p(c)))'],
  ['ol(li(p(a))li(p(so.|)))', ['Space', 'b'], 'ol(li(p(a))li(p(so. b|)))'],
  ['ol(li(p(a))li(p(1.|)))', ['Space', 'b', 'Enter', 'c'], 'ol(li(p(a))li(p(b))li(p(c|)))'],
  ['p(2.|)', ['Space', 'b'], 'p(2. b|)'],
  [
    'ol(li(p(a)ol(li(p(A.|)))))',
    ['Space', 'b', 'Enter', 'B.', 'Space', 'c'],
    'ol(li(p(a)ol(li(p(b))li(p(c|)))))',
  ],
  // where letters are shown, a number means the main points, and where numbers are, a letter means those within
  [
    'ol(li(p(a)ol(li(p(x|)))))',
    [
      'Enter',
      '2.',
      'Space',
      'b',
      'Enter',
      'Tab',
      'A.',
      'Space',
      'y',
      'Enter',
      'z',
      'Enter',
      '3.',
      'Space',
      'c',
    ],
    'ol(li(p(a)ol(li(p(x))))li(p(b)ol(li(p(y))li(p(z))))li(p(c|)))',
  ],
  ['ol(li(p(a)ol(li(p(1.|)))))', ['Space', 'x'], 'ol(li(p(a)ol(li(p(x|)))))'],
  [
    'ol(li(p(a|)))',
    ['Enter', 'A.', 'Space', 'x', 'Enter', 'B.', 'Space', 'y', 'Enter', '2.', 'Space', 'b'],
    'ol(li(p(a)ol(li(p(x))li(p(y))))li(p(b|)))',
  ],
  // who counts their points by themselves goes on so below a list
  [
    'p(I. a) p(A. b) ol(li(p(x))li(p(y|)))',
    ['Enter', 'B.', 'Space', 'c', 'Enter', '1.', 'Space', 'z', 'Enter', 'II.', 'Space', 'd'],
    'p(I. a) p(A. b) ol(li(p(x))li(p(y))) p(B. c) ol(li(p(z))) p(II. d|)',
  ],
  // and somebody's initials are words
  ['ol(li(p(a))li(p(C.|)))', ['Space', 'S.', 'Space', 'Lewis'], 'ol(li(p(a))li(p(C. S. Lewis|)))'],
  ['p(I. a) p(\tA. b) p(\t\t1.|)', ['Space', 'x'], 'p(I. a) p(\tA. b) p(\t\t1. x|)'],
  ['ol(li(p(a|)))', ['Enter', 'A.', 'Space', 'W.', 'Space', 'Tozer'], 'ol(li(p(a))li(p(A. W. Tozer|)))'],
  ['ol(li(p(a))li(p(A.|)))', ['Space', 'B.', 'Space', 'C.', 'Space', 'D'], 'ol(li(p(a))li(p(A. B. C. D|)))'],
  ['p(A. x) p(B. y) ol(li(p(C.|)))', ['Space', 'S.', 'Space', 'z'], 'p(A. x) p(B. y) ol(li(p(C. S. z|)))'],
  [
    'ol(li(p(a)ol(li(p(x))li(p(y))li(p(C.|)))))',
    ['Space', 'S.', 'Space', 'Lewis', 'Enter', 'D.', 'Space', 'z'],
    'ol(li(p(a)ol(li(p(x))li(p(y))li(p(C. S. Lewis))li(p(z|)))))',
  ],
  ['ol(li(p(a)ol(li(p(x))li(p(I.|)))))', ['Space', 'Howard'], 'ol(li(p(a)ol(li(p(x))li(p(I. Howard|)))))'],
  // a sign that is set in by blanks means a point within another, and so do the next ones
  [
    'ul(li(p(a|)))',
    ['Enter', '  -', 'Space', 'x', 'Enter', '  -', 'Space', 'y'],
    'ul(li(p(a)ul(li(p(x))li(p(y|)))))',
  ],
  [
    'ol(li(p(a|)))',
    ['Enter', '  1.', 'Space', 'x', 'Enter', '  2.', 'Space', 'y'],
    'ol(li(p(a)ol(li(p(x))li(p(y|)))))',
  ],
  ['ol(li(p(a|)))', ['Enter', '   -', 'Space', 'x'], 'ol(li(p(a)ul(li(p(x|)))))'],
  [
    'ul(li(p(a|)))',
    [
      ...['Enter', '  -', 'Space', 'x', 'Enter', '    -', 'Space', 'y'],
      ...['Enter', '  -', 'Space', 'z', 'Enter', '-', 'Space', 'b'],
    ],
    'ul(li(p(a)ul(li(p(x)ul(li(p(y))))li(p(z))))li(p(b|)))',
  ],
  [
    'ul(li(p(a|)))',
    ['Enter', '    -', 'Space', 'x', 'Enter', '    -', 'Space', 'y', 'Enter', '-', 'Space', 'b'],
    'ul(li(p(a)ul(li(p(x))li(p(y))))li(p(b|)))',
  ],
  ['p(a) p(  -|)', ['Space', 'x'], 'p(a) ul(li(p(x|)))'],
  // so they do behind what explains a point
  [
    'ol(li(p(a)ol(li(p(x|)))))',
    [
      ...['Verse', 'B.', 'Space', 'y', 'Verse', '2.', 'Space', 'b'],
      ...['Verse', 'A.', 'Space', 'z', 'Verse', '3.', 'Space', 'c'],
    ],
    'ol(li(p(a)ol(li(p(x)verse(V — t))li(p(y)verse(V — t))))li(p(b)verse(V — t)ol(li(p(z)verse(V — t))))li(p(c|)))',
  ],
  ['ol(li(p(a)ul(li(p(x)p(2.|)))))', ['Space', 'b'], 'ol(li(p(a)ul(li(p(x))))li(p(b|)))'],
  ['p(A. a) ol(li(p(x)p(B.|)))', ['Space', 'b'], 'p(A. a) ol(li(p(x))) p(B. b|)'],
  // who types a 1 below a list begins another
  [
    'ol(li(p(a))li(p(|)))',
    ['Enter', '1.', 'Space', 'b', 'Enter', 'c'],
    'ol(li(p(a))) ol1(li(p(b))li(p(c|)))',
  ],
  ['ol(li(p(a|)))', ['Enter', 'Tab', '-', 'Space', 'b'], 'ol(li(p(a)ul(li(p(b|)))))'],
  ['ul(li(p(a))li(p(1.|))li(p(c)))', ['Space', 'b'], 'ul(li(p(a))) ol(li(p(b|))) ul(li(p(c)))'],
  // a number behind bullets goes on with those above them, however far in these are
  [
    'ol(li(p(a))) ul(li(p(x|)))',
    ['Enter', '2.', 'Space', 'b', 'Enter', '-', 'Space', 'y', 'Enter', '3.', 'Space', 'c'],
    'ol(li(p(a))) ul(li(p(x))) ol2(li(p(b))) ul(li(p(y))) ol3(li(p(c|)))',
  ],
  ['ol(li(p(a))) ul(li(p(x)ul(li(p(2.|)))))', ['Space'], 'ol(li(p(a))) ul(li(p(x))) ol2(li(p(|)))'],
  [
    'ol(li(p(a)ul(li(p(x|))li(p(y))))li(p(c)))',
    ['Enter', '2.', 'Space', 'b'],
    'ol(li(p(a)ul(li(p(x))))li(p(b|)ul(li(p(y))))li(p(c)))',
  ],
  ['ol(li(p(a)ul(li(p(x)ul(li(p(2.|)))))))', ['Space'], 'ol(li(p(a)ul(li(p(x))))li(p(|)))'],
  ['ol(li(p(a)ol(li(p(x)ul(li(p(b.|)))))))', ['Space'], 'ol(li(p(a)ol(li(p(x))li(p(|)))))'],
  ['ol(li(p(a)ol(li(p(x)ul(li(p(2.|)))))))', ['Space'], 'ol(li(p(a)ol(li(p(x))))li(p(|)))'],
  ['ol(li(p(a)ol(li(p(x))li(p(y))li(p(2.|)))))', ['Space'], 'ol(li(p(a)ol(li(p(x))li(p(y))))li(p(|)))'],
  ['ol(li(p(a)ul(li(p(2.|Samuel)))))', ['Space'], 'ol(li(p(a)ul(li(p(2. |Samuel)))))'],
  ['ol(li(p(a)ul(li(p(x))li(p(4.|)))))', ['Space'], 'ol(li(p(a)ul(li(p(x))li(p(4. |)))))'],
  ['ol(li(p(a)ul(li(p(x))li(p(1.|)))))', ['Space'], 'ol(li(p(a)ul(li(p(x)))ol(li(p(|)))))'],
  // and one that a verse has taken is the writer's, for whom that belongs to the point above
  [
    'ol(li(p(a|)))',
    ['Enter', 'Verse', '2.', 'Space', 'b', 'Enter', '3.', 'Space', 'c'],
    'ol(li(p(a)verse(V — t))li(p(b))li(p(c|)))',
  ],
  [
    'ol(li(p(a|)))',
    ['Enter', 'Verse', 'Verse', '2.', 'Space'],
    'ol(li(p(a)verse(V — t)verse(V — t))li(p(|)))',
  ],
  ['ol(li(verse(a))li(verse(b))li(p(2.|)))', ['Space'], 'ol(li(verse(a))li(verse(b))) p(2. |)'],
  ['ol(li(p(a|)))', ['Enter', 'Verse', '3.', 'Space'], 'ol(li(p(a))li(verse(V — t))li(p(|)))'],
  // where a break goes, two sentences are parted, as where lines join
  ['p(One./|Two.)', ['Backspace'], 'p(One.| Two.)'],
  ['p(One,|/two.)', ['Delete'], 'p(One,|two.)'],
  // what parts two thoughts is no list
  ['p(a) p(*|)', ['Space', '*', 'Space', '*', 'Enter', 'b'], 'p(a) p(* * *) p(b|)'],
  ['ul(li(p(a))) p(*|)', ['Space', '*', 'Space', '*', 'Enter', 'b'], 'ul(li(p(a))) p(* * *) p(b|)'],
  // points below a line that loses its sign stay further in than the next ones of their list
  ...['Backspace', 'Numbers'].map((step): [string, string[], string] => [
    'ol(li(p(a))li(p(|b)ol(li(p(x))li(p(y))))li(p(c)))',
    [step],
    'ol(li(p(a)p(|b)ol(li(p(x))li(p(y))))li(p(c)))',
  ]),
  [
    'ol(li(p(a))li(p(|b)ol(li(p(x))))li(p(c)))',
    ['Numbers', 'Numbers'],
    'ol(li(p(a))li(p(|b)ol(li(p(x))))li(p(c)))',
  ],
  ['ul(li(p(a)ul(li(p(|b))li(p(x))))li(p(c)))', ['Bullets'], 'ul(li(p(a)p(|b)ul(li(p(x))))li(p(c)))'],
  [
    'ol(li(p(a))) p(why) ol2(li(p(|b)ol(li(p(x))))li(p(c)))',
    ['Backspace'],
    'ol(li(p(a)p(why)p(|b)ol(li(p(x))))li(p(c)))',
  ],
  [
    'ol(li(p(a))) p(why) ol2(li(p(|b)ol(li(p(x))))li(p(c)))',
    ['Numbers', 'Numbers'],
    'ol(li(p(a))) p(why) ol2(li(p(|b)ol(li(p(x))))li(p(c)))',
  ],
  // a line that explains a point has no sign yet, though the button for its list is lit
  ['ol(li(p(a)p(|x)p(y))li(p(b)))', ['Numbers'], 'ol(li(p(a))) p(|x) p(y) ol2(li(p(b)))'],
  ['ol(li(p(a)p(^x)p(y|))li(p(b)))', ['Bullets'], 'ol(li(p(a)ul(li(p(^x))li(p(y|))))li(p(b)))'],
  ['ol(li(p(a)p(|x)p(y))li(p(b)))', ['Bullets', 'Bullets'], 'ol(li(p(a)p(|x)p(y))li(p(b)))'],
  ...Object.entries({
    '2.': 'ol(li(p(a)p(x))li(p(c|))li(p(b)))',
    '1.': 'ol(li(p(a)p(x)ol(li(p(c|))))li(p(b)))',
    '-': 'ol(li(p(a)p(x)ul(li(p(c|))))li(p(b)))',
  }).map(([sign, after]): [string, string[], string] => [
    'ol(li(p(a)p(x|))li(p(b)))',
    ['Enter', sign, 'Space', 'c'],
    after,
  ]),
  ['ul(li(p(a)p(x|)))', ['Enter', '-', 'Space', 'c'], 'ul(li(p(a)p(x))li(p(c|)))'],
  // and so they do where there is no point above
  ...['Backspace', 'Numbers'].map((step): [string, string[], string] => [
    'p(a) ol(li(p(|b)ol(li(p(x))li(p(y))))li(p(c)))',
    [step],
    'p(a) p(|b) ol(ol(li(p(x))li(p(y)))li(p(c)))',
  ]),
  ['p(a) ol(li(p(|b)ol(li(p(x))))li(p(c)))', ['Backspace', 'Backspace'], 'p(a|b) ol(ol(li(p(x)))li(p(c)))'],
  ['ul(ul(li(p(a)))ol(li(p(b|c))))', ['<p(x) hr()>'], 'ul(ul(li(p(a)))ol(li(p(bx)))) hr(|) ul(ol(li(p(c))))'],
  // nor is there one above those that have been left so
  ...Object.entries({
    Backspace: 'p(a) p(|x) ul(ul(li(p(y)))li(p(c)))',
    Bullets: 'p(a) p(|x) ul(ul(li(p(y)))li(p(c)))',
    'Shift+Tab': 'p(a) ul(li(p(|x)ul(li(p(y))))li(p(c)))',
    Enter: 'p(a) ul(ul(li(p())li(p(|x))li(p(y)))li(p(c)))',
  }).map(([step, after]): [string, string[], string] => [
    'p(a) ul(ul(li(p(|x))li(p(y)))li(p(c)))',
    [step],
    after,
  ]),
  ['p(a) ul(ul(li(p(^x))li(p(|y)))li(p(c)))', ['Delete'], 'p(a) ul(ul(li(p(|y)))li(p(c)))'],
  ['p(a) ul(ul(li(p(x)))li(p(|b)))', ['Tab'], 'p(a) ul(ul(li(p(x))li(p(|b))))'],
  ['p(|a) ul(ul(li(p(x)))li(p(b)))', ['Bullets'], 'ul(li(p(|a)ul(li(p(x))))li(p(b)))'],
  // and what explains it becomes no point
  ['ol(li(p(a))li(p(|b)verse(x))li(p(c)))', ['Numbers'], 'ol(li(p(a))) p(|b) verse(x) ol2(li(p(c)))'],
  ['ol(li(p(|b)quote(p(x)))li(p(c)))', ['Numbers'], 'p(|b) quote(p(x)) ol(li(p(c)))'],
  ['ol(li(p(|b)verse(x)p(y))li(p(c)))', ['H2'], 'h2(|b) verse(x) p(y) ol(li(p(c)))'],
  ['p(a|) ol(li(p(b)verse(x)p(y))li(p(c)))', ['Delete'], 'p(a|b) verse(x) p(y) ol(li(p(c)))'],
  ['ol(li(p(a|)ul(li(p(b)verse(x))li(p(c)))))', ['Delete'], 'ol(li(p(a|b)verse(x)ul(li(p(c)))))'],
  // numbers go on after an explanation
  [
    'ol(li(p(a))) p(why) p(2.|)',
    ['Space', 'b', 'Enter', '3.', 'Space', 'c'],
    'ol(li(p(a))) p(why) ol2(li(p(b))li(p(c|)))',
  ],
  ['ol(li(p(a|))) p(why) ol2(li(p(b)))', ['Enter', 'c'], 'ol(li(p(a))li(p(c|))) p(why) ol3(li(p(b)))'],
  ['ol(li(p(a))li(p(|b))li(p(c)))', ['Numbers'], 'ol(li(p(a))) p(|b) ol2(li(p(c)))'],
  ['ol(li(p(|a))) p(why) ol2(li(p(b)))', ['Numbers'], 'p(|a) p(why) ol(li(p(b)))'],
  ['p(|) ol5(li(p(b)))', ['x'], 'p(x|) ol5(li(p(b)))'],
  ...['ol(li(p(|a))) p(why) ol2(li(p(b)))', 'ol(li(p(a))) p(why) ol2(li(p(|b))) p(why) ol3(li(p(c)))'].map(
    (text): [string, string[], string] => [text, ['Numbers', 'Numbers'], text],
  ),
  ['ol(li(p(a))) p(|b) ol2(li(p(c)))', ['Bullets', 'Numbers'], 'ol(li(p(a))li(p(|b))li(p(c)))'],
  [
    'ol(li(p(a))) p(why) p(|b) p(so) ol2(li(p(c)))',
    ['Numbers'],
    'ol(li(p(a))) p(why) ol2(li(p(|b))) p(so) ol3(li(p(c)))',
  ],
  [
    'ul(li(p(a)ul(li(p(b|)))))',
    ['Enter', 'Enter', 'Enter', '-', 'Space', 'c'],
    'ul(li(p(a)ul(li(p(b))))li(p(c|)))',
  ],
  ['ol(li(p(a))) p(why) p(1.|) ol2(li(p(c)))', ['Space', 'b'], 'ol(li(p(a))) p(why) ol(li(p(b|))li(p(c)))'],
  ['verse(a^b) verse(|c)', ['Space'], 'verse(a) p(|) verse(c)'],
  // and wherever their points are moved
  [
    'ol(li(p(^a))) p(why) ol2(li(p(|b))) p(why)',
    ['Cut, paste at the end'],
    'ol(li(p(b))) p(why) ol2(li(p(a))) p(why|)',
  ],
  [
    'ol(li(p(a))) p(why) ol2(li(p(b))) p(why) ol3(li(p(^c))) p(so|)',
    ['Cut, paste at the start'],
    'ol(li(p(c))) p(so|) ol2(li(p(a))) p(why) ol3(li(p(b))) p(why)',
  ],
  [
    'ol(li(p(a))li(p(b))) h2(B) ol(li(p(^c))) p(why) ol2(li(p(|d))) p(why)',
    ['Cut, paste at the end'],
    'ol(li(p(a))li(p(b))) h2(B) ol(li(p(d))) p(why) ol2(li(p(c))) p(why|)',
  ],
  // with what explains them, which stays as it is
  [
    'ol(li(p(a))) p(why) ol2(li(p(^b))) p(so) ul(li(p(x))li(p(y)ul(li(p(z|))))) ol3(li(p(c)))',
    ['Cut, paste at the start'],
    'ol(li(p(b))) p(so) ul(li(p(x))li(p(y)ul(li(p(z|))))) ol2(li(p(a))) p(why) ol3(li(p(c)))',
  ],
  [
    'ol(li(p(a))li(p(^b))) quote(p(x)) p(|c)',
    ['Cut, paste at the start'],
    'ol(li(p(b))) quote(p(x)) ol2(li(p(|a))) p(c)',
  ],
  [
    'ol(li(p(a))li(p(^b))) ul(li(p(x)ul(li(p(y|z)))))',
    ['Cut, paste at the start'],
    'ol(li(p(b))) ul(li(p(x)ul(li(p(y|a))li(p(z)))))',
  ],
  // points whose own is moved elsewhere as a whole line stay as far in, without an empty one
  [
    'p(q) ol(li(p(^a)ul(li(p(|x))li(p(y))))li(p(b)))',
    ['Cut, paste at the end'],
    'p(q) ol(ul(li(p(x))li(p(y)))li(p(b))li(p(a|)))',
  ],
  // what is cut and put in
  [
    'ul(li(p(one))li(p(^two))li(p(|three)))',
    ['Cut, paste at the start'],
    'ul(li(p(two))li(p(|one))li(p(three)))',
  ],
  ['ul(li(p(o^ne))li(p(tw|o)))', ['Cut, paste'], 'ul(li(p(one))li(p(tw|o)))'],
  ['ul(li(p(one))li(p(^two))li(p(|three)))', ['Cut, paste'], 'ul(li(p(one))li(p(two))li(p(|three)))'],
  // a verse goes with the point behind which it is put
  [
    'verse(^a) ul(li(p(|b)ul(li(p(c)))))',
    ['Cut, paste at the end', 'd'],
    'ul(li(p(b)ul(li(p(c)verse(a)p(d|)))))',
  ],
  // right behind that, Tab means the points that have come, and not the one before which the caret stands
  [
    'ul(li(p(a)ul(li(p(b))li(p(^c))li(p(|d)))))',
    ['Cut, paste', 'Tab'],
    'ul(li(p(a)ul(li(p(b)ul(li(p(c))))li(p(|d)))))',
  ],
  [
    'ul(li(p(a)ul(li(p(b))li(p(^c))li(p(|d)))))',
    ['Cut, paste', 'Tab', 'Shift+Tab', 'Shift+Tab', 'x', 'Tab'],
    'ul(li(p(a)ul(li(p(b))))li(p(c)ul(li(p(x|d)))))',
  ],
  // what explains a point does so without its number
  ...['p(^b) p(|c)', 'quote(p(^b)) p(|c)'].map((own): [string, string[], string] => [
    `p(x) ol(li(p(a)${own.replace(' ', '')}))`,
    ['Cut, paste at the start'],
    `${own.replace('^', '').replace(' p(|c)', '')} p(|x) ol(li(p(a)p(c)))`,
  ]),
  [
    'p(x) ol(li(p(a)p(^b))li(p(c))li(p(|d)))',
    ['Cut, paste at the start'],
    'p(b) ol(li(p(c))) p(|x) ol(li(p(a))li(p(d)))',
  ],
  ['p(a) p(^b) p(|) p(c)', ['Cut, paste'], 'p(a) p(b) p(|) p(c)'],
  ...['p(^a) p(|)', 'p(a) p(^b) p(|)', 'p(^a) p(b|) p()', 'p(^a) p(b|) p() p(c)', 'p(a) p(^b|)'].map(
    (text): [string, string[], string] => [text, ['Cut, paste'], text.replace('^', '')],
  ),
  // what stands below a point takes no other's place where its title is taken out
  ...[['Delete', 'b'], ['Cut, paste']].map((steps): [string, string[], string] => [
    'ol(li(p(^b)ol(li(p(|x))li(p(y))))li(p(c)))',
    steps,
    'ol(li(p(b|)ol(li(p(x))li(p(y))))li(p(c)))',
  ]),
  ['ol(li(p(a))li(p(^b)ol(li(p(|x))))li(p(c)))', ['Delete'], 'ol(li(p(a)ol(li(p(|x))))li(p(c)))'],
  ['ol(li(p(a))li(p(^b)p(|x)))', ['Delete'], 'ol(li(p(a))li(p(|)p(x)))'],
  ['ol(li(p(^a))li(p(b)ol(li(p(|x))))li(p(c)))', ['Delete'], 'ol(li(p(|)ol(li(p(x))))li(p(c)))'],
  // and no number is left for what explains it where that title goes elsewhere
  ...Object.entries({
    'ol(li(p(a))li(p(^b)verse(|x)p(y))li(p(c)))': 'ol(li(p(a)verse(x)p(y))li(p(c))li(p(b|)))',
    'ol(li(p(a))li(p(^b)ul(li(p(d)verse(|x))li(p(y))))li(p(c)))':
      'ol(li(p(a)verse(x)ul(li(p(y))))li(p(c))li(p(b)ul(li(p(d|)))))',
    'ol(li(p(^b)verse(|x)p(y))li(p(c)))': 'verse(x) p(y) ol(li(p(c))li(p(b|)))',
    'ol(li(p(^b)p(|x)ol(li(p(y))))li(p(c)))': 'ol(li(p()p(x)ol(li(p(y))))li(p(c))li(p(b|)))',
  }).map(([text, after]): [string, string[], string] => [text, ['Cut, paste at the end'], after]),
  ['ol(li(p(a))li(p(^b)verse(|x))li(p(c)))', ['Cut, paste'], 'ol(li(p(a))li(p(b)verse(|x))li(p(c)))'],
  // an item that is back has below it what it had
  [
    'ul(li(p(a)ul(li(p(b))))li(p(^c)ul(li(p(|d)))))',
    ['Cut, paste'],
    'ul(li(p(a)ul(li(p(b))))li(p(c)ul(li(p(|d)))))',
  ],
  // also words out of a verse and a line beside it
  ['p(He runs ^to us.) verse(V — Jesus| wept.)', ['Cut, paste'], 'p(He runs to us.) verse(V — Jesus| wept.)'],
  [
    'verse(V — Jesus ^wept.) p(Own words| here.)',
    ['Cut, paste'],
    'verse(V — Jesus wept.) p(Own words| here.)',
  ],
  ['p(^a) p(|b)', ['Cut, paste at the start'], 'p(a) p(|b)'],
  ['p(a) p(^b|)', ['Cut, paste at the start', 'c'], 'p(bc|) p(a)'],
  ['ul(li(p(a))li(p(^b|)))', ['Cut, paste at the start', 'c'], 'ul(li(p(bc|))li(p(a)))'],
  ['p(a) p(^b) p(c|) p(d)', ['Cut, paste at the start', 'x'], 'p(b) p(cx|) p(a) p(d)'],
  // the end of a pasted line is there already for Enter, and for the next words where it was selected
  ['p(a) p(^b|)', ['Cut, paste at the start', 'Enter'], 'p(b) p(|a)'],
  ['p(a) p(^b|)', ['Cut, paste at the start', 'Enter', 'x'], 'p(b) p(x|) p(a)'],
  ['ul(li(p(a))li(p(^b|)))', ['Cut, paste at the start', 'Enter', 'x'], 'ul(li(p(b))li(p(x|))li(p(a)))'],
  ['ul(li(p(a))li(p(^b|)))', ['Cut, paste at the start', 'Enter', 'Backspace'], 'ul(li(p(b|))li(p(a)))'],
  [
    'ul(li(p(a))li(p(^b|)))',
    ['Cut, paste at the start', 'Enter', 'Enter', 'x'],
    'ul(li(p(b))) p(x|) ul(li(p(a)))',
  ],
  [
    'ul(li(p(a))li(p(^b|)))',
    ['Cut, paste at the start', 'Enter', 'Verse'],
    'ul(li(p(b))li(verse(V — t|))li(p(a)))',
  ],
  // be they typed, pasted, or given a sign first
  ...(
    [
      [['Enter', 'x'], 'p() p(x|)'],
      [['Enter', 'Backspace', 'x'], 'p(x|)'],
      [['<p(x)>', 'y'], 'p(xy|)'],
      [['Bullets', 'x'], 'ul(li(p(x|)))'],
      [['Tab', 'x'], 'p(\tx|)'],
      [['Verse', 'x'], 'verse(V — t) p(x|)'],
    ] as const
  ).map(([steps, begun]): [string, string[], string] => [
    'quote(p(a)) p(^b|)',
    ['Cut, paste at the start', 'Enter', ...steps],
    `p(b) ${begun} quote(p(a))`,
  ]),
  ['p(^a.) p(|b) p()', ['Cut, paste at the end', 'C'], 'p(b) p(a.) p(C|)'],
  // the caret is seen below it, and so every key works there
  ...(
    [
      [' ', 'p(a.) p(C|)'],
      ['.', 'p(a.) p(.C|)'],
      ['Tab', 'p(a.) p(\tC|)'],
      ['Enter', 'p(a.) p(C|)'],
      ['Break', 'p(a.) p(C|)'],
      ['H2', 'p(a.) h2(C|)'],
      ['Backspace', 'p(a.C|)'],
      ['Delete', 'p(a.) p(C|)'],
    ] as const
  ).map(([key, after]): [string, string[], string] => [
    'p(^a.) p(|b) p()',
    ['Cut, paste at the end', key, 'C'],
    `p(b) ${after}`,
  ]),
  ['p(a^b) ul(li(p(c))li(p(d|e)))', ['Cut, paste'], 'p(ab) ul(li(p(c))li(p(d|e)))'],
  ['p(one |two)', ['<p(b)>'], 'p(one b| two)'],
  ['p(one|)', ['<p(b )>', 'c'], 'p(one b c|)'],
  ['p(one|)', ['<p(b )>', ' ', 'c'], 'p(one b c|)'],
  ...['John 4:', '$', '7/'].map((text): [string, string[], string] => [
    `p(${text}|)`,
    ['<p(26)>'],
    `p(${text}26|)`,
  ]),
  // a second key erases the space that has gone already
  ['p(a ^big| dog)', ['Backspace', 'Backspace'], 'p(a| dog)'],
  ['p(a ^big| dog)', ['Backspace', 'Backspace', 'Backspace'], 'p(|dog)'],
  ['p(a ^big| dog)', ['Delete', 'Delete'], 'p(a |dog)'],
  ['p(a ^dog|.)', ['Backspace', 'Backspace'], 'p(a|.)'],
  // and it is known through all that is erased beside it
  ['p(It is ^for| us)', ['Backspace', '←3', 'was'], 'p(It was| us)'],
  ['p(It is ^for| us)', ['Backspace', '←3', 'Backspace', 'was'], 'p(It was| us)'],
  ['p(It is ^I| us)', ['Backspace', '←1', 'Backspace', 'x'], 'p(It is x| us)'],
  ['p(It [bold:is ]^for| us)', ['Backspace', '←3', 'was'], 'p(It [bold:was]| us)'],
  ['p(It is ^for| us)', ['Backspace', '←3', ','], 'p(It,| us)'],
  ['p(the ^organ|.)', ['Backspace', 'Delete', 'piano'], 'p(the piano|)'],
  ['p(a ^cake|, tea)', ['Backspace', 'Delete', 'pie', ','], 'p(a pie,| tea)'],
  ['p(a ^cake|, tea)', ['Backspace', 'Delete', 'Delete', 'pie'], 'p(a pie|tea)'],
  // and where something is typed by mistake
  ['p(It ^is| us)', ['Backspace', ' ', 'Backspace', 'was'], 'p(It was| us)'],
  ['p(It ^is| us)', ['Backspace', ',', 'Backspace', 'was'], 'p(It was| us)'],
  ['p(a ^cake|, tea)', ['Backspace', ',', 'Backspace', 'pie'], 'p(a pie|, tea)'],
  // and parts those between which nothing is left
  ['p(a ^cake|,tea)', ['Backspace', 'Delete'], 'p(a |tea)'],
  ['p(a ^cake|,tea)', ['Backspace', 'Delete', 'pie'], 'p(a pie| tea)'],
  ['p(a) p(^big| dog)', ['Backspace', 'Backspace'], 'p(a |dog)'],
  ['p(a ^dog|) p(ran)', ['Backspace', 'Delete'], 'p(a |ran)'],
  // Enter leaves one at the end of the line above, and what comes then is parted from the words behind it
  ['p(|One.)', ['<p(Two.)>', 'Enter'], 'p(Two. ) p(|One.)'],
  ['p(a ^big| dog)', ['x', 'Enter', 'Backspace'], 'p(a x |dog)'],
  ['p(a ^big| dog)', ['x', 'Enter', 'y', 'z'], 'p(a x ) p(yz| dog)'],
  ['p(a ^big| dog)', ['x', 'Break', 'y'], 'p(a x /y| dog)'],
  ['p(a ^big| dog)', ['Delete', 'Enter', 'Bullets', 'y'], 'p(a ) ul(li(p(y| dog)))'],
  ['p(a ^big| dog)', ['Delete', 'Enter', '-', 'Space', 'y'], 'p(a ) ul(li(p(y| dog)))'],
  ['p(a ^big| dog)', ['Delete', 'Enter', 'Backspace', 'y'], 'p(a y| dog)'],
  ['p(a ^dog|)', ['Delete', 'Enter', 'Backspace', 'y'], 'p(a y|)'],
  // a comma belongs to the word before it
  ['p(a ^big| dog)', ['Delete', ',', ' ', 'b', ','], 'p(a, b,| dog)'],
  // of the spaces on both sides of a word, one stays
  ['p(a^ big |dog)', ['Delete', 'b'], 'p(a b| dog)'],
  ['p(|One.)', ['<p(Two.)>', '!'], 'p(Two.!| One.)'],
  ['p(He said "|")', ['<p(b)>'], 'p(He said "b|")'],
  ['p(He says: |and so)', ['<p(b.) p(c.)>'], 'p(He says: b.) p(c.| and so)'],
  ['p(a|b)', ['<h2(c)>'], 'p(a) h2(c|) p(b)'],
  ['p(a| b)', ['<ul(li(p(c))li(p(d)))>'], 'p(a) ul(li(p(c))li(p(d|))) p(b)'],
  ['p(a|b)', ['<p(c) p(d)>'], 'p(ac) p(d|b)'],
  ['ul(li(p(a|b)))', ['<ul(li(p(c))) p(d)>'], 'ul(li(p(a))li(p(c))li(p(d|b)))'],
  ['h2(|a)', ['<p(c) p(d)>'], 'p(c) h2(d| a)'],
  ['h2(|)', ['<p(c) p(d)>'], 'h2(c) p(d|)'],
  ['ul(li(p(|a)))', ['<h2(c)>'], 'h2(c|) ul(li(p(a)))'],
  ['p(a) hr(|)', ['Enter', 'b'], 'p(a) hr() p(b|)'],
  ['hr(|) p(a)', ['Backspace'], 'p(|a)'],
  ['ul(li(p(a|)ul(li(p(b)))))', ['<p(c) p(d)>'], 'ul(li(p(a c))li(p(d|)ul(li(p(b)))))'],
  ['ol(li(p(a|b)))', ['<ul(li(p(c)ul(li(p(d)))))>'], 'ol(li(p(a))) ul(li(p(c)ul(li(p(d|))))) ol2(li(p(b)))'],
])('%s, %j', (before, steps, after) => {
  expect(play(before, steps)).toBe(after);
});

test.each([
  // what is quoted among one's own words explains the point above it, and keeps its looks
  ['p(^a) verse(v) p(b|)', ['Numbers'], 'ol(li(p(^a)verse(v))li(p(b|)))'],
  ['p(^a) verse(v) p(b|)', ['Numbers', 'Numbers'], 'p(^a) verse(v) p(b|)'],
  ['p(^a) quote(p(v)) p(b|)', ['Bullets', 'Bullets'], 'p(^a) quote(p(v)) p(b|)'],
  ['verse(^v) p(a|)', ['Bullets'], 'verse(^v) ul(li(p(a|)))'],
  ['ol(li(p(a))) verse(v) p(|b)', ['Numbers'], 'ol(li(p(a))) verse(v) ol2(li(p(|b)))'],
  // whoever is behind a verse doesn't mean that
  ['p(a) verse(v|) p(b)', ['Bullets', 'x'], 'p(a) verse(v) ul(li(p(x|))) p(b)'],
  ['p(a) verse(v|) p(b)', ['H2', 'x'], 'p(a) verse(v) h2(x|) p(b)'],
  ['p(a) verse(|v)', ['Bullets', 'x'], 'p(a) ul(li(p(x|))) verse(v)'],
  ['verse(|v)', ['H2', 'x'], 'h2(x|) verse(v)'],
  ['p() verse(|v)', ['H2', 'x'], 'p() h2(x|) verse(v)'],
  ['ol(li(p(a)verse(|v)))', ['Bullets', 'x'], 'ol(li(p(a)ul(li(p(x|)))verse(v)))'],
  ['ol(li(p(a)verse(|v)))', ['Numbers', 'x'], 'ol(li(p(a))) p(x|) verse(v)'],
  [
    'verse(Psalms 23:1-2 — The LORD. |[2] He.)',
    ['H2', 'x'],
    'verse(Psalms 23:1 — The LORD. ) h2(x|) verse(Psalms 23:2 — He.)',
  ],
  // a quotation is a text of its own, and its other lines stay as they are
  ['quote(p(a)p(^b)p(c|)p(d))', ['Bullets'], 'quote(p(a)ul(li(p(^b))li(p(c|)))p(d))'],
  ['quote(p(a)ol(li(p(b)))p(1. c|)p(d))', ['Numbers'], 'quote(p(a)ol(li(p(b))li(p(c|)))p(d))'],
  ['quote(p(a)p(^b)) quote(p(c|)p(d))', ['Bullets'], 'quote(p(a)ul(li(p(^b)))) quote(ul(li(p(c|)))p(d))'],
  ['quote(p(a)ul(li(p(b))li(p(|c)))p(d))', ['H2'], 'quote(p(a)ul(li(p(b)))h2(|c)p(d))'],
  ['ul(li(p(a)quote(ul(li(p(b))li(p(|))))p(c)))', ['Enter'], 'ul(li(p(a)quote(ul(li(p(b)))p(|))p(c)))'],
  ...[
    'quote(p(a)p(^b)p(c|)p(d))',
    'ul(li(p(a)quote(p(b)p(|c))))',
    'ul(li(quote(p(|a)p(b)))li(p(c)))',
    'quote(p(a)p(^b)) quote(p(c|)p(d))',
    'quote(p(a)p(^b)) p(c|)',
    'p(^a) quote(p(b)ol(li(p(c|))))',
  ].map((text): [string, string[], string] => [text, ['Bullets', 'Bullets'], text]),
  // signs of a plain text give way to those of the list
  ['p(• ^a) p(• b|)', ['Bullets'], 'ul(li(p(^a))li(p(b|)))'],
  ['p(- ^a) p(    - b) p(* c|)', ['Bullets'], 'ul(li(p(^a)ul(li(p(b))))li(p(c|)))'],
  ['p(1. ^a) p(\ta.\tb) p(\tb.\tc) p(2. d|)', ['Numbers'], 'ol(li(p(^a)ol(li(p(b))li(p(c))))li(p(d|)))'],
  ['p(^1. a) p(2. |b)', ['Numbers'], 'ol(li(p(^a))li(p(|b)))'],
  ['p(^I. a) p(\tA. x) p(\tB. y) p(II. |b)', ['Numbers'], 'ol(li(p(^a)ol(li(p(x))li(p(y))))li(p(|b)))'],
  ['p(^- a) p(  - x) p(- |b)', ['Numbers'], 'ol(li(p(^a)ol(li(p(x))))li(p(|b)))'],
  ['p(^1. Samuel) p(\ta. |x)', ['Bullets'], 'ul(li(p(^1. Samuel)ul(li(p(a. |x)))))'],
  ['p(^A. Tozer) p(C. S. |Lewis)', ['Numbers'], 'ol(li(p(^A. Tozer))li(p(C. S. |Lewis)))'],
  ['p(^2. a) p(4. b|)', ['Numbers'], 'ol(li(p(^2. a))li(p(4. b|)))'],
])('%s, %j: a list of what is there', (before, steps, after) => {
  expect(play(before, steps)).toBe(after);
});

test.each([
  ['p(a) p(^b|) p(c)', 'p(a) p(|) p(c)', 'p(b|) p(a) p(c)'],
  ['p(a) p(^b|) p() p(c)', 'p(a) p(|) p() p(c)', 'p(b|) p(a) p() p(c)'],
  ['h2(a) h2(^b|) p(c)', 'h2(a) h2(|) p(c)', 'h2(b|) h2(a) p(c)'],
  ['p(a) p(^b) p(c|) p(d)', 'p(a) p(|) p(d)', 'p(b) p(c|) p(a) p(d)'],
  [
    'ul(li(p(a))li(p(^b|)ul(li(p(c))))li(p(d)))',
    'ul(li(p(a))li(p(|)ul(li(p(c))))li(p(d)))',
    // a point stays for those below it
    'ul(li(p(b|))li(p(a))li(p()ul(li(p(c))))li(p(d)))',
  ],
  ['p(a) p(^b|)', 'p(a) p(|)', 'p(b|) p(a)'],
  ['ul(li(p(a))li(p(^b|)))', 'ul(li(p(a))li(p(|)))', 'ul(li(p(b|))li(p(a)))'],
  ['p(a) verse(^b|) p(c)', 'p(a) p(|) p(c)', 'verse(b|) p(a) p(c)'],
  ['quote(p(^a|)) p(c)', 'quote(p(|)) p(c)', 'quote(p(a|)) p(c)'],
  ['p(a) p(^b) p(|c)', 'p(a) p(|c)', 'p(b) p(|a) p(c)'],
])(
  '%s: who cuts lines by their words goes on in an empty one, until they are pasted elsewhere',
  (before, after, pasted) => {
    expect.soft(play(before, ['Cut'])).toBe(after);
    expect(play(before, ['Cut, paste'])).toBe(before.replace('^', ''));
    expect(play(before, ['Cut, paste at the start'])).toBe(pasted);
  },
);

test('whoever has typed nothing while a verse was on its way gets no line for it', () => {
  const made = COMMANDS['Verse while writing']?.(read('p(a|) p(b)'));
  const typed = (...lines: string[]) => made && draw(edits.typeOn(made, lines));
  expect(typed('')).toBe('p(a) verse(V — t|) p(b)');
  expect(typed('- c')).toBe('p(a) verse(V — t) ul(li(p(c|))) p(b)');
});

test('quotes and lists that are nested without end can be read when they are stored', () => {
  const deep = `${'quote(ul(li('.repeat(100)}p(a)${')))'.repeat(100)} p(b)`;
  const { lines } = edits.insert(read('p(|)'), { ...pieceOf(read(deep).lines), was: 'words' });
  const stored = parseTree(JSON.stringify({ type: 'doc', content: blocksOf(lines) }));
  expect(stored && textOf(stored)).toBe('ab');
});

test('Control and an arrow lead from line to line, whole ones first', () => {
  const ends = ['p(ab) p(c|d) p(e)', 'p(ab) p(|cd) p(e)', 'p(a|b)'].map((sketch) =>
    [false, true].map((isBelow) => edits.lineBeside(read(sketch), isBelow)),
  );
  expect(ends).toEqual([
    [3, 6],
    [0, 6],
    [0, 2],
  ]);
});

/** Drops the selected words at "*". */
function drag(sketch: string) {
  const { lines, caret } = read(sketch.replace('*', ''));
  const [from, to] = edits.endsToMove({ lines, caret });
  const at = read(sketch.replace(/[\^|]/g, '').replace('*', '|')).caret.focus;
  const dropped = edits.drop({ lines, caret }, edits.copyToMove({ lines, caret }), at, { from, to });
  return { lines, caret, from, to, at, dropped };
}

test.each([
  'code(a^b) hr() h2(|*c)',
  'p(a*) hr(^) p(b|c)',
  'hr(*) h2(^a|)',
  'p(a*) verse(^b) p(c|d)',
  'p(a^b) verse(c|) p(*d)',
])('%s: whoever drops words where they were tears no line', (sketch) => {
  expect(drag(sketch).dropped).toBeUndefined();
});

/** Cut and pasted where they are dropped, the words give the same, but for those of a verse. */
test.each([
  ['p(rot ^gelb| blau* gruen)', 'p(rot blau ^gelb| gruen)'],
  ['p(rot ^gelb |blau* gruen)', 'p(rot blau ^gelb| gruen)'],
  ['p(rot^ gelb |blau gruen*.)', 'p(rot blau gruen^ gelb|.)'],
  ['p(^He runs. |He calls.*)', 'p(He calls. ^He runs.|)'],
  ['p(^Rot,| gelb und blau*)', 'p(gelb und blau ^Rot,|)'],
  ['p(3:^16| and John 3:*)', 'p(3: and John 3:^16|)'],
  ['p(*one^ two| three)', 'p(^two| one three)'],
  ['p(Amen.) p(*Grace is free.^ It costs.|)', 'p(Amen.) p(^It costs.| Grace is free.)'],
  ['p(Wait —* he comes ^soon|.)', 'p(Wait — ^soon| he comes.)'],
  ['p(Wait *- he comes ^soon|.)', 'p(Wait ^soon| - he comes.)'],
  ['p(Wait—*he comes ^soon|.)', 'p(Wait—^soon| he comes.)'],
  ['p(un^do|ne and re*)', 'p(unne and re^do|)'],
  // a sign between words has spaces as they do, and one that ends them has none before it
  ['p(one ^—| two three* four)', 'p(one two three ^—| four)'],
  ['p(one ^-| two three *four)', 'p(one two three ^-| four)'],
  ['p(one^.| two three *four)', 'p(one two three^.| four)'],
  // a last line has no end of its own
  ['p(*Bea went.) p(^Cleo sat.|)', 'p(^Cleo sat.) p(|Bea went.)'],
  ['p(As she *said.) p(^Cleo sat.|)', 'p(As she ^Cleo sat.| said.)'],
  ['ul(li(p(*a))li(p())li(p(^b|)))', 'ul(li(p(^b))li(p(|a))li(p()))'],
  ['p(^Alpha eins.) p(|Beta zwei.*)', 'p(Beta zwei.) p(^Alpha eins.|)'],
  ['p(^Alpha eins.) p(|Beta zwei.*) p(Gamma)', 'p(Beta zwei.) p(^Alpha eins.|) p(Gamma)'],
  ['ul(li(p(*one))li(p(two))li(p(^three|)))', 'ul(li(p(^three))li(p(|one))li(p(two)))'],
  ['ul(li(p(^one))li(p(|two))li(p(three*)))', 'ul(li(p(two))li(p(three))li(p(^one|)))'],
  ['p(^Snow fell.) p(Rain came.|) p(Sun shone.*)', 'p(Sun shone.) p(^Snow fell.) p(Rain came.|)'],
  [
    'p(*Sun shone.) p(^Snow fell.) p(Rain came.|) p(End)',
    'p(^Snow fell.) p(Rain came.) p(|Sun shone.) p(End)',
  ],
  ['h2(*A) p(a) h2(^B) p(b|)', 'h2(^B) p(b) h2(|A) p(a)'],
  // lines keep their looks, and leave those to the line that they are put above
  ['p(^Why.) p(|One) h2(*Head)', 'p(One) p(^Why.) h2(|Head)'],
  ['h2(*Head) p(One) p(^Why.|)', 'p(^Why.) h2(|Head) p(One)'],
  ['p(^Why.) p(|One) ul(li(p(*a))li(p(b)))', 'p(One) p(^Why.) ul(li(p(|a))li(p(b)))'],
  ['p(^Why.) p(|One) ul(li(p(a))li(p(*b)))', 'p(One) ul(li(p(a))) p(^Why.) ul(li(p(|b)))'],
  // one whose words are selected is a line among lines, and words among words
  ['p(*One.) p(^Two.|) p(Three.)', 'p(^Two.) p(|One.) p(Three.)'],
  ['h2(^One|) p(Two.*) p(Three.)', 'p(Two. ^One|) p(Three.)'],
  ['h2(^One|) p(Two* three.) p(Four.)', 'p(Two ^One| three.) p(Four.)'],
  ['ol(li(p(a)ol(li(p(*b))li(p(^c|))))li(p(d)))', 'ol(li(p(a)ol(li(p(^c))li(p(|b))))li(p(d)))'],
  // so they finish a sentence, be it that of a point
  ['p(We eat and*) p(^drink wine|) p(End.)', 'p(We eat and ^drink wine|) p(End.)'],
  ['p(He said:*) p(^Come.|) p(End.)', 'p(He said: ^Come.|) p(End.)'],
  ['ul(li(p(We eat and*))li(p(^drink wine|))li(p(c)))', 'ul(li(p(We eat and ^drink wine|))li(p(c)))'],
  ['ul(li(p(lost sheep*))li(p(b))li(p(^lost coin|)))', 'ul(li(p(lost sheep))li(p(^lost coin|))li(p(b)))'],
  ['p(Milk*) p(Bread) p(^Eggs|) p(End.)', 'p(Milk ^Eggs|) p(Bread) p(End.)'],
  ['p(Milk*) p(Bread) p(^Eggs) p(|End.)', 'p(Milk) p(^Eggs|) p(Bread) p(End.)'],
  // those of a point are none behind a paragraph, be it right above the list
  [
    'ol(li(p(a)ol(li(p(x))li(p(^Not him.|))))) p(In this church?*) p(b)',
    'ol(li(p(a)ol(li(p(x))))) p(In this church? ^Not him.|) p(b)',
  ],
  ['p(Why.*) ul(li(p(a))li(p(^b|)))', 'p(Why. ^b|) ul(li(p(a)))'],
  ['p(Two things:*) ul(li(p(a))li(p(^b|)))', 'p(Two things: ^b|) ul(li(p(a)))'],
  // whole lines stand by themselves, whatever space is at the end of another
  ['p(^Faith.) p(|Grace. *) p(Law.)', 'p(Grace. ) p(^Faith.|) p(Law.)'],
  ['p(^Faith.) p(Hope.|) p(Grace. *) p(Law.)', 'p(Grace. ) p(^Faith.) p(Hope.|) p(Law.)'],
  // nobody sees the space at its end
  ['p(*One.) p(^Two.) p(Three.| ) p(Four.)', 'p(^Two.) p(Three. ) p(|One.) p(Four.)'],
  // an empty line is filled
  ['ul(li(p(^one))li(p(|two))li(p(*))li(p(four)))', 'ul(li(p(two))li(p(^one|))li(p(four)))'],
  ['p(^One.) p(|Two.) p(*) p(Four.)', 'p(Two.) p(^One.|) p(Four.)'],
  ['p(^Why.) p(|One) quote(p(*a))', 'p(One) p(^Why.) quote(p(|a))'],
  ['p(^Faith.) p(|Grace.* Law.)', 'p(Grace. ^Faith.) p(|Law.)'],
  ['h2(^Faith) p(|Grace.* Law.)', 'p(Grace.) h2(^Faith) p(|Law.)'],
  ['p(One ^two| three* four)', 'p(One three ^two| four)'],
  ['p(First, the ^quick fox| was low. *Then)', 'p(First, the was low. ^quick fox| Then)'],
  ['p(A ^long day|. He slept.*)', 'p(A. He slept. ^long day|)'],
  ['p(^Beta is.| Gamma is.) p(Delta is.* Eta)', 'p(Gamma is.) p(Delta is. ^Beta is.| Eta)'],
  ['p(a ^b| c wo*rd)', 'p(a c wo^b|rd)'],
  // a point with its explanation takes its number from those around it
  [
    'ol(li(p(a))) p(why*) ol2(li(p(b))) p(why) ol3(li(p(^c))) p(so|)',
    'ol(li(p(a))) p(why) ol2(li(p(^c))) p(so|) ol3(li(p(b))) p(why)',
  ],
  [
    'ol(li(p(a))) p(why) ol2(li(p(*b))) p(why) ol3(li(p(^c))) p(so|)',
    'ol(li(p(a))) p(why) ol2(li(p(^c))) p(so) ol3(li(p(|b))) p(why)',
  ],
  [
    'ol(li(p(*a))) p(why) ol2(li(p(b))) p(why) ol3(li(p(^c))) p(so|)',
    'ol(li(p(^c))) p(so) ol2(li(p(|a))) p(why) ol3(li(p(b))) p(why)',
  ],
  [
    'ol(li(p(a))li(p(*b))) p(why) ol3(li(p(^c))) p(so) p(|) p(d)',
    'ol(li(p(a))li(p(^c))) p(so) ol3(li(p(|b))) p(why) p() p(d)',
  ],
  [
    'ol(li(p(a*))li(p(b))) p(why) ol3(li(p(^c))) p(so) p(|d)',
    'ol(li(p(a))li(p(^c))) p(so|) ol3(li(p(b))) p(why) p(d)',
  ],
  // between two verses of a quotation, words begin a line, as at its end
  [
    'verse(John 11:35-36 — Jesus wept. *[36] Then) p(a ^so| b)',
    'verse(John 11:35 — Jesus wept. ) p(^so|) verse(John 11:36 — Then) p(a b)',
  ],
  // but the quotation's own words stay in it
  ['verse(V — a ^b| c/*d)', 'verse(V — a c/^b| d)'],
  ['verse(V — a ^b| c*) p(d)', 'verse(V — a c ^b|) p(d)', 'verse(V — a c) p(b) p(d)'],
  // a verse or a quotation is a whole line, also where only its words are selected
  ['p(*a) p(b) verse(^c|) p(d)', 'verse(^c) p(|a) p(b) p(d)'],
  ['p(a*) p(b) quote(p(^c|)) p(d)', 'p(a) quote(p(^c|)) p(b) p(d)'],
  // it cuts no sentence in two where it is dropped, and is woven into one where it is pasted
  [
    'p(One. Then *he called.) verse(^c|) p(d)',
    'p(One. Then he called.) verse(^c|) p(d)',
    'p(One. Then c he called.) p(d)',
  ],
  [
    'p(Then *he called.) verse(^John 11:35-36 — Jesus wept. [36] Then said the Jews:|) p(d)',
    'p(Then he called.) verse(^John 11:35-36 — Jesus wept. [36] Then said the Jews:|) p(d)',
    'p(Then Jesus wept. Then said the Jews (John 11:35-36) he called.) p(d)',
  ],
  ['p(One.* Then) quote(p(^c)) p(|d)', 'p(One.) quote(p(^c)) p(|Then) p(d)'],
  // points that are further in stay so
  [
    'ol(li(p(a)ul(li(p(^x))li(p(y))))li(p(|b*))li(p(c)))',
    'ol(li(p(a))li(p(b)ul(li(p(^x))li(p(y|))))li(p(c)))',
  ],
  ['ol(li(p(a)ol(li(p(^x))))li(p(|b))li(p(*c)))', 'ol(li(p(a))li(p(b)ol(li(p(^x))))li(p(|c)))'],
  // and what explains a point becomes none
  ['ol(li(p(a)p(*x))li(p(^b))li(p(|c)))', 'ol(li(p(a))li(p(^b)p(|x))li(p(c)))'],
  // a verse goes with the point behind which it is put
  ['verse(^a) ul(li(p(|b))li(p(c*)))', 'ul(li(p(b))li(p(c)verse(^a|)))'],
  // be it where it was, or beside another
  ['ol(li(p(a*)verse(^b)p(|c))li(p(d)))', 'ol(li(p(a)verse(^b|)p(c))li(p(d)))'],
  ['ol(li(p(a))li(p(b*)verse(c))) verse(^d) p(|e)', 'ol(li(p(a))li(p(b)verse(^d|)verse(c))) p(e)'],
  ['p(a*) p(b) verse(^c) p(|d)', 'p(a) verse(^c|) p(b) p(d)'],
  // a point that is dropped near its end begins with no space
  ['ol(li(p(a)verse(b*, c))li(p(^d|))li(p(e)))', 'ol(li(p(a)verse(b, c)p(^d|))li(p(e)))'],
  // which has the next one explained by what stands there
  [
    'ol(li(p(a)ol(li(p(b*)))verse(c))li(p(^d))li(p(|e)))',
    'ol(li(p(a)ol(li(p(b))))li(p(^d|)verse(c))li(p(e)))',
  ],
  ['verse(^a) ul(li(p(|b*))li(p(c)))', 'ul(li(p(b)verse(^a|))li(p(c)))'],
  ['ol(li(p(a))li(p(^b))li(p(|c))) p(why*)', 'ol(li(p(a))li(p(c))) p(why) ol(li(p(^b|)))'],
  ['p(*x) ol(li(p(^a))) p(so|) ol(li(p(b)))', 'ol(li(p(^a))) p(so) p(|x) ol(li(p(b)))'],
  ['ul(li(verse(V*W ^t)ul(li(p(a|)))))', 'ul(li(verse(V^t)ul(li(p(a|))))li(verse(W)))'],
  [
    'ul(li(p(*a))) quote(ul(li(p(^c)ul(li(p(d)))))) p(|e)',
    'quote(ul(li(p(^c)ul(li(p(d)))))) ul(li(p(|a))) p(e)',
  ],
])('%s', (sketch, after, whenPasted = after.replace(/[\^|]/g, '')) => {
  const { lines, caret, from, to, at, dropped } = drag(sketch);
  expect(dropped && draw(dropped)).toBe(after);
  const rest = edits.takeOut({ lines, caret }, from, to);
  const place = at > to ? at - lengthOfAll(lines) + lengthOfAll(rest.lines) : at;
  const pasted = edits.paste({ ...rest, caret: caretAt(place) }, edits.copyToMove({ lines, caret }));
  expect(draw({ lines: pasted.lines })).toBe(whenPasted);
});

test.each([
  ['ol(li(p(a))) p(so) ol(li(p(|b)ol(li(p(x)))))', '2.', 'ol(li(p(a))) p(so) ol2(li(p(|b)ol(li(p(x)))))'],
  [
    'ol(li(p(a))) p(so) ol2(li(p(|b))) p(so) ol3(li(p(c)))',
    '1.',
    'ol(li(p(a))) p(so) ol(li(p(|b))) p(so) ol2(li(p(c)))',
  ],
  ['ol(li(p(a))li(p(|b)))', '1.', 'ol(li(p(a))li(p(|b)))'],
])('%s: its sign is erased, and %s typed', (before, number, after) => {
  const erased = edits.eraseBeginning(read(before)) as Writing;
  const begun = edits.beginList({ ...edits.type(erased, `${number} `), left: erased.left });
  expect(begun && draw({ lines: begun.lines, caret: begun.caret })).toBe(after);
});

/** For whoever writes, an outline is one list, also where its points are explained: below 1. and 2., above 3., and within 2. */
test.each([
  // a point goes further in, alone or with others
  [
    'ol(li(p(a))) p(so) ol2(li(p(|b)ol(li(p(x))))) p(why) ol3(li(p(c)))',
    ['Tab'],
    'ol(li(p(a)p(so)ol(li(p(|b)ol(li(p(x))))))) p(why) ol2(li(p(c)))',
  ],
  [
    'ol(li(p(a))) p(so) ol2(li(p(b)ol(li(p(x))))) p(why) ol3(li(p(|c)))',
    ['Tab'],
    'ol(li(p(a))) p(so) ol2(li(p(b)ol(li(p(x)))p(why)ol2(li(p(|c)))))',
  ],
  [
    'ol(li(p(a))) p(so) ol2(li(p(^b))) p(why) ol3(li(p(c|)))',
    ['Tab'],
    'ol(li(p(a)p(so)ol(li(p(^b)p(why))li(p(c|)))))',
  ],
  ['ol(li(p(a)ol(li(p(^x)))p(so)ol2(li(p(y|)))))', ['Shift+Tab'], 'ol(li(p(a))li(p(^x)p(so))li(p(y|)))'],
  [
    'ol(li(p(a)ul(li(p(x)))p(so)p(why)ul(li(p(|y)))))',
    ['Tab'],
    'ol(li(p(a)ul(li(p(x)p(so)p(why)ul(li(p(|y)))))))',
  ],
  // also one that has been begun below the explanation
  [
    'ol(li(p(a))) p(so|)',
    ['Enter', '2.', 'Space', 'x', 'Tab', 'Enter', 'y'],
    'ol(li(p(a)p(so)ol(li(p(x))li(p(y|)))))',
  ],
  // what stands between two lists stays there, whatever becomes of the first point below it
  ...[
    ['ul', 'p(so)', 'ul'],
    ['ol', 'p(so)', 'ol'],
    ['ol', 'verse(so)', 'ul'],
    ['ul', 'p(so) p(why)', 'ul'],
    ['ul', 'p()', 'ul'],
    ['ul', 'h2(so)', 'ul'],
  ].flatMap(([above, between, list]): [string, string[], string][] => {
    const outline = (below: string) => `${above}(li(p(a))) ${between} ${below}`;
    const first = outline(`${list}(li(p(|b)${list}(li(p(x))))li(p(c)))`);
    const all = outline(`${list}(li(p(^b))li(p(c|)))`);
    return [
      [first, ['Tab'], first],
      [all, ['Tab'], all],
      [first, ['Backspace'], outline(`p(|b) ${list}(${list}(li(p(x)))li(p(c)))`)],
    ];
  }),
  // what is explained amid sub-points leaves those below it as they are, and so does the end of the list
  ...['', 'li(p(b))'].flatMap((next): [string, string[], string][] => [
    [
      `ol(li(p(a)ol(li(p(x|))li(p(y))))${next})`,
      ['Enter', 'Enter', 'Enter', 'Enter', 'so'],
      `ol(li(p(a)ol(li(p(x))))) p() p(so|) ol2(ol2(li(p(y)))${next})`,
    ],
    [
      `ol(li(p(a)ol(li(p(x|))li(p(y))))${next})`,
      ['Enter', 'Backspace', 'Backspace', 'so'],
      `ol(li(p(a)ol(li(p(x)))p(so|)ol2(li(p(y))))${next})`,
    ],
  ]),
  // and so does a point that goes
  ...Object.entries({
    Delete: 'ol(li(p(a)p(so)ol(li(p(|x))li(p(y))))) p(why) ol2(li(p(c)))',
    'Cut, paste at the end': 'ol(li(p(a)p(so)ol(li(p(x))li(p(y))))) p(why) ol2(li(p(c))li(p(b|)))',
    'Cut, paste': 'ol(li(p(a))) p(so) ol2(li(p(b)ol(li(p(|x))li(p(y))))) p(why) ol3(li(p(c)))',
  }).map(([step, after]): [string, string[], string] => [
    'ol(li(p(a))) p(so) ol2(li(p(^b)ol(li(p(|x))li(p(y))))) p(why) ol3(li(p(c)))',
    [step],
    after,
  ]),
  [
    'ol(li(p(a)ol(li(p(x))))) p(so) ol2(li(p(|b)ol(li(p(y)))))',
    ['Backspace', 'Backspace', 'Backspace'],
    'ol(li(p(a)ol(li(p(x)))p(so|b)ol2(li(p(y)))))',
  ],
  // bullets among the numbers explain the one above them, too
  [
    'ol(li(p(a))) ul(li(p(x))) ol2(li(p(^b)ol(li(p(|y)))))',
    ['Delete'],
    'ol(li(p(a)ul(li(p(x)))ol(li(p(|y)))))',
  ],
  [
    'ol(li(p(a))) ul(li(p(x))) ol2(li(p(|b)ol(li(p(y)))))',
    ['Backspace'],
    'ol(li(p(a)ul(li(p(x)))p(|b)ol(li(p(y)))))',
  ],
  // what is moved below a text leaves that where it stands, and so does whoever goes on there
  [
    'ol(li(p(a)ol(li(p(x))li(p(^y))))) p(|so) p(why)',
    ['Cut, paste at the end'],
    'ol(li(p(a)ol(li(p(x))))) p(so) p(why) ol2(ol2(li(p(y|))))',
  ],
  ...['Backspace', 'Numbers'].map((step): [string, string[], string] => [
    'ol(li(p(a)ol(li(p(x))))) p(so) ol2(ol2(li(p(|y))li(p(z))))',
    [step],
    'ol(li(p(a)ol(li(p(x))))) p(so) p(|y) ol2(ol2(li(p(z))))',
  ]),
  [
    'ol(li(p(a)ol(li(p(x))))) p(so) ol2(ol2(li(p(^y))li(p(|z))))',
    ['Delete'],
    'ol(li(p(a)ol(li(p(x))))) p(so) ol2(ol2(li(p(|z))))',
  ],
])('%s, %j, in an outline', (before, steps, after) => {
  expect(play(before, steps)).toBe(after);
});

/** Whole lines keep their kind, their sort of list, and how far in they stood; the numbers follow. */
test.each([
  // points that are further in
  [
    'ol(li(p(S)ul(li(p(^x))li(p(y))))li(p(|T)))',
    {
      'ol(li(p(a|))li(p(b)))': 'ol(li(p(a)ul(li(p(x))li(p(y|))))li(p(b)))',
      'ol(li(p(a))li(p(|b)))': 'ol(li(p(a)ul(li(p(x))li(p(y))))li(p(|b)))',
      'ol(li(p(a))li(p(|))li(p(b)))': 'ol(li(p(a)ul(li(p(x))li(p(y|))))li(p(b)))',
      'ol(li(p(a)ul(li(p(c|)))))': 'ol(li(p(a)ul(li(p(c))li(p(x))li(p(y|)))))',
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(ul(li(p(x))li(p(y|)))li(p(b)))',
      'ul(li(p(a))) p(why|) ul(li(p(b)))': 'ul(li(p(a))) p(why) ul(ul(li(p(x))li(p(y|)))li(p(b)))',
    },
  ],
  // be it below a point whose own line is gone
  [
    'h2(S) ul(ul(li(p(^x))li(p(|y)))li(p(T)))',
    {
      'ul(li(p(a)ul(li(p(b))li(p(|c)))))': 'ul(li(p(a)ul(li(p(b))li(p(x))li(p(|c)))))',
      'ul(li(p(a)ul(li(p(b))li(p(|)))))': 'ul(li(p(a)ul(li(p(b))li(p(x|)))))',
      'ul(li(p(a))li(p(|b)))': 'ul(li(p(a)ul(li(p(x))))li(p(|b)))',
    },
  ],
  [
    'p(S) ul(ul(ul(li(p(^x))))li(p(|T)))',
    {
      'ul(li(p(a)ul(li(p(b)ul(li(p(c))li(p(|d)))))))':
        'ul(li(p(a)ul(li(p(b)ul(li(p(c))li(p(x))li(p(|d)))))))',
    },
  ],
  // also those that have stood there without being so
  [
    'ol(li(p(S))) ul(li(p(^x))) ol2(li(p(|T)))',
    { 'ol(li(p(a|))li(p(b)))': 'ol(li(p(a))) ul(li(p(x|))) ol2(li(p(b)))' },
  ],
  // main points, which leave those alone that stand around them, have those below them that follow, and fill the place that was made for them
  [
    'ul(li(p(^x))li(p(y))) p(|T)',
    {
      'ul(li(p(a)ul(li(p(b|))li(p(c)))))': 'ul(li(p(a)ul(li(p(b))))li(p(x))li(p(y|)ul(li(p(c)))))',
      'ul(li(p(a|)ul(li(p(c)))))': 'ul(li(p(a))li(p(x))li(p(y|)ul(li(p(c)))))',
      'ul(li(p(a)ul(li(p(|c)))))': 'ul(li(p(a))li(p(x))li(p(y)ul(li(p(|c)))))',
      'ul(li(p(a)ul(li(p(b|))))li(p(c)))': 'ul(li(p(a)ul(li(p(b))))li(p(x))li(p(y|))li(p(c)))',
      'ul(li(p(a)ul(li(p(b))li(p(|))li(p(c)))))': 'ul(li(p(a)ul(li(p(b))li(p(x))li(p(y|))li(p(c)))))',
      'ul(li(p(a)ul(li(p(|))))li(p(d)))': 'ul(li(p(a)ul(li(p(x))li(p(y|))))li(p(d)))',
      // be it a number
      'ol(li(p(a)ol(li(p(|))))li(p(d)))': 'ol(li(p(a)ol(li(p(x))li(p(y|))))li(p(d)))',
      'ol(li(p(a)ul(li(p(b))))li(p(|c)))': 'ol(li(p(a)ul(li(p(b))))li(p(x))li(p(y))li(p(|c)))',
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(li(p(x))li(p(y|))li(p(b)))',
      'ul(li(p(a))li(p(|)ul(li(p(c)))))': 'ul(li(p(a))li(p(x))li(p(y|)ul(li(p(c)))))',
      // or the words of which they replace
      'ul(li(p(a)ul(li(p(^b|))))li(p(d)))': 'ul(li(p(a)ul(li(p(x))li(p(y|))))li(p(d)))',
    },
  ],
  // which would be main ones behind an explanation, if that didn't go with them
  [
    'ol(li(p(S)ol(li(p(^x))))li(p(|T)))',
    {
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(ol(li(p(x|)))li(p(b)))',
      'ol(li(p(a))) p(why|)': 'ol(li(p(a))) p(why) ol2(ol(li(p(x|))))',
      'ol(li(p(a))) p(why) p(|)': 'ol(li(p(a))) p(why) ol2(ol(li(p(x|))))',
      'ol(li(p(a)ol(li(p(c))))) p(why) ol2(li(p(|b)))':
        'ol(li(p(a)ol(li(p(c))))) p(why) ol2(ol2(li(p(x)))li(p(|b)))',
    },
  ],
  // a point with the verse below it
  [
    'ol(li(p(S))li(p(^x)verse(v))li(p(|T)))',
    {
      'ol(li(p(a))) p(why) p(|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(li(p(x)verse(v|))li(p(b)))',
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(li(p(x)verse(v|))li(p(b)))',
    },
  ],
  // a point, and the paragraph that explains it
  [
    'ol(li(p(S))li(p(^x))) p(y) ol3(li(p(|T)))',
    {
      'ol(li(p(a)ol(li(p(c|))))li(p(b)))': 'ol(li(p(a)ol(li(p(c))))li(p(x))) p(y|) ol3(li(p(b)))',
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(li(p(x))) p(y|) ol3(li(p(b)))',
      'ul(li(p(a|)))': 'ul(li(p(a))) ol(li(p(x))) p(y|)',
    },
  ],
  // also with a verse between them
  [
    'ol(li(p(S))li(p(^x))) verse(v) p(y) ol3(li(p(|T)))',
    {
      'ol(li(p(|a))li(p(b)))': 'ol(li(p(x))) verse(v) p(y) ol2(li(p(|a))li(p(b)))',
      'ol(li(p(a)ol(li(p(c|)))))': 'ol(li(p(a)ol(li(p(c))))li(p(x))) verse(v) p(y|)',
    },
  ],
  // of two lists, it counts with the one that it is put before
  [
    'ol(li(p(S))li(p(^x))) p(y) ol3(li(p(|T)))',
    {
      'ol(li(p(a))) p(so) p(then) ol(li(p(|b))li(p(c)))':
        'ol(li(p(a))) p(so) p(then) ol(li(p(x))) p(y) ol2(li(p(|b))li(p(c)))',
      'ol(li(p(a))) p(so) p(then|) ol(li(p(b))li(p(c)))':
        'ol(li(p(a))) p(so) p(then) ol(li(p(x))) p(y|) ol2(li(p(b))li(p(c)))',
      'ol(li(p(a))) p(so|) p(then) ol(li(p(b))li(p(c)))':
        'ol(li(p(a))) p(so) ol2(li(p(x))) p(y|) p(then) ol(li(p(b))li(p(c)))',
    },
  ],
  // a whole outline, whose numbers begin anew only where it stands by itself
  [
    'ol(li(p(^x))) p(y) ol2(li(p(z))) p(|T)',
    {
      'ol(li(p(a))) p(why|) ol2(li(p(b)))': 'ol(li(p(a))) p(why) ol2(li(p(x))) p(y) ol3(li(p(z|))li(p(b)))',
      'ol(li(p(|a)))': 'ol(li(p(x))) p(y) ol2(li(p(z))li(p(|a)))',
      'ol(li(p(a))) p(why|)': 'ol(li(p(a))) p(why) ol(li(p(x))) p(y) ol2(li(p(z|)))',
    },
  ],
  // lines that are none of a list
  [
    'h2(^x) p(y) ul(li(p(z))) p(|T)',
    {
      'ol(li(p(a|))li(p(b)))': 'ol(li(p(a))) h2(x) p(y) ul(li(p(z|))) ol2(li(p(b)))',
      'ol(li(p(a))li(p(|))li(p(b)))': 'ol(li(p(a))) h2(x) p(y) ul(li(p(z|))) ol2(li(p(b)))',
      'ul(li(p(a))) p(|b)': 'ul(li(p(a))) h2(x) p(y) ul(li(p(z))) p(|b)',
      // also above sub-points, which stay as far in
      'ol(li(p(a|)ol(li(p(c)))))': 'ol(li(p(a))) h2(x) p(y) ul(li(p(z|)ol(li(p(c)))))',
    },
  ],
  // what explains a point within it
  [
    'ol(li(p(S)verse(^x)p(y)p(z))li(p(|T)))',
    {
      'ol(li(p(a|))li(p(b)))': 'ol(li(p(a)verse(x)p(y)p(z|))li(p(b)))',
      'p(a|)': 'p(a) verse(x) p(y) p(z|)',
      // but not below its list
      'ol(li(p(a))) p(|)': 'ol(li(p(a))) verse(x) p(y) p(z|)',
      'ol(li(p(a))) p(|b)': 'ol(li(p(a))) verse(x) p(y) p(z) p(|b)',
    },
  ],
  // a paragraph with the verse below it
  [
    'p(S) p(^x) verse(v|)',
    {
      'h2(a|)': 'h2(a) p(x) verse(v|) p()',
      'ol(li(p(a|))li(p(b)))': 'ol(li(p(a))) p(x) verse(v|) ol2(li(p(b)))',
    },
  ],
  // a paragraph, which comes into no point but amid what explains that
  [
    'p(S) p(^x) p(|T)',
    {
      'ol(li(p(a)ol(li(p(b|))li(p(c)))))': 'ol(li(p(a)ol(li(p(b))))) p(x|) ol2(ol2(li(p(c))))',
      'ol(li(p(a)p(b|)p(c)))': 'ol(li(p(a)p(b)p(x|)p(c)))',
    },
  ],
  ['quote(p(S)p(^x)p(|T))', { 'p(a|)': 'p(a) quote(p(x|))', 'quote(p(a|)p(b))': 'quote(p(a)p(x|)p(b))' }],
  // only words take on the looks of the line that they join, or of an empty point
  ['p(S) p(^x|)', { 'ol(li(p(a))li(p(|)))': 'ol(li(p(a))li(p(x|)))', 'ol(li(p(a|)))': 'ol(li(p(a x|)))' }],
  // or that they replace
  [
    'h2(S) p(^x|) p(T)',
    {
      'h2(|) p(a)': 'h2(x|) p(a)',
      'h2(^b|) p(a)': 'h2(x|) p(a)',
      'h2(b|) p(a)': 'h2(b x|) p(a)',
      'p(a |) p(b)': 'p(a x|) p(b)',
    },
  ],
  // and so do paragraphs that are put into a point which has been made for them
  [
    'p(S) p(^x) p(y) p(|T)',
    {
      'ol(li(p(a))li(p(|))li(p(b)))': 'ol(li(p(a))li(p(x))li(p(y|))li(p(b)))',
      'ul(li(p(a)ul(li(p(b))li(p(|)))))': 'ul(li(p(a)ul(li(p(b))li(p(x))li(p(y|)))))',
    },
  ],
  [
    'p(S) p(^x) p(|T)',
    {
      'h2(|) p(a)': 'h2(x|) p(a)',
      'quote(p(a)p(|))': 'quote(p(a)p(x|))',
      'ol(li(p(a))li(p(|))li(p(b)))': 'ol(li(p(a))li(p(x|))li(p(b)))',
      'ol(li(p(a))li(p(^b|))li(p(c)))': 'ol(li(p(a))li(p(x|))li(p(c)))',
    },
  ],
  // or a single point, with what stands below it
  [
    'ol(li(p(S)ul(li(p(^x)ul(li(p(y))))))li(p(|T)))',
    {
      'ol(li(p(a))li(p(|))li(p(b)))': 'ol(li(p(a))li(p(x)ul(li(p(y|))))li(p(b)))',
      'ol(li(p(a))li(p(^b|))li(p(c)))': 'ol(li(p(a))li(p(x)ul(li(p(y|))))li(p(c)))',
    },
  ],
  // but a main one with others below it stays so behind another's last one, also where Enter has begun a line for it
  [
    'ol(li(p(^x)ol(li(p(y))))li(p(|T)))',
    {
      'ol(li(p(a)ol(li(p(b))li(p(|))))li(p(c)))': 'ol(li(p(a)ol(li(p(b))))li(p(x)ol(li(p(y|))))li(p(c)))',
      'ol(li(p(a)ol(li(p(b)verse(v))li(p(|)))))': 'ol(li(p(a)ol(li(p(b)verse(v))))li(p(x)ol(li(p(y|)))))',
      'ol(li(p(a)ol(li(p(b))li(p(|))li(p(c)))))': 'ol(li(p(a)ol(li(p(b))li(p(x)ol(li(p(y|))))li(p(c)))))',
      'ol(li(p(a)ol(li(p(|)))))': 'ol(li(p(a)ol(li(p(x)ol(li(p(y|)))))))',
    },
  ],
  // a number among bullets is one of them
  [
    'ol(li(p(S))li(p(^x))li(p(|T)))',
    {
      'ul(li(p(a|))li(p(b)))': 'ul(li(p(a))li(p(x|))li(p(b)))',
      'ul(li(p(a))li(p(|)))': 'ul(li(p(a))li(p(x|)))',
      'ol(li(p(a)ul(li(p(|b)))))': 'ol(li(p(a))li(p(x)ul(li(p(|b)))))',
      'ol(li(p(a)ul(li(p(b|)))))': 'ol(li(p(a)ul(li(p(b))))li(p(x|)))',
    },
  ],
  // a line takes the place of whole ones, also where only its words were copied
  ...['p(S) p(^x|)', 'ul(li(p(S))li(p(^x|)))'].map((copied): [string, Record<string, string>] => [
    copied,
    {
      'ul(li(p(^a))li(p(|b)))': 'ul(li(p(x|))li(p(b)))',
      'ul(li(p(^a))li(p(b))li(p(|c)))': 'ul(li(p(x|))li(p(c)))',
    },
  ]),
  // a quotation is woven into a sentence by its words
  ...['quote(p(^x|)) p(T)', 'verse(^x|) p(T)'].map((copied): [string, Record<string, string>] => [
    copied,
    { 'p(He said |and)': 'p(He said x| and)' },
  ]),
  // words beside a verse have a line of their own
  ['p(S ^x y| T)', { 'verse(v|) p(a)': 'verse(v) p(x y|) p(a)', 'p(a) verse(|v)': 'p(a) p(x y|) verse(v)' }],
  ['ol(li(p(S ^x)ul(li(p(y))))li(p(z| T)))', { 'p(a|b)': 'p(ax) ol(ul(li(p(y)))li(p(z|b)))' }],
])('%s is pasted as it is', (copied, places) => {
  const pasted = Object.keys(places).map((place) => {
    const made = edits.paste(read(place), edits.copyToMove(read(copied)));
    return [place, draw({ lines: made.lines, caret: made.caret })];
  });
  expect(Object.fromEntries(pasted)).toEqual(places);
});

test.each([
  // another was begun above it before
  ['verse(a) p(x|)', 'verse(|a)', 'verse(a) p(|)'],
  // there are two
  ['verse(a) p() p(|) verse(b)', 'verse(a|) verse(b)', 'verse(a) p(|) verse(b)'],
])('%s keeps an empty line for whoever erases there, though a line was begun in %s', (text, begun, after) => {
  const erased = COMMANDS.Backspace?.({ ...read(text), begun: read(begun) });
  expect(erased && draw(erased)).toBe(after);
});
