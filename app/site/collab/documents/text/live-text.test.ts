/*
 * Puts copies of one shared text, each made by `createLiveText` over the same sections, through
 * edits that cross each other on the way. A test writes with `writePlain` (the text as lines) or
 * `writeNotes` (the JSON tree), takes the change out as a string from `since()` or the `onWritten`
 * listener, and hands it to another copy with `apply`, usually through `hear`. The copies share
 * nothing but what is handed over, so the order of the `hear` calls is the scenario: whatever is
 * written before such a call was written without knowing the other's words. The expectations then
 * read `plain` or `notes`, often of each copy, since it matters as much that they agree as what
 * they say. Other tests cover undo, the return of an earlier version, and words that come after
 * the end.
 */
import { expect, test, vi } from 'vitest';
import * as Y from 'yjs';
import { withoutLetters } from '../../../../../tools/testing/forgetting';
import { plainText } from '../../../builder/core/rich-text/plain';
import { verseParagraph } from '../../../builder/core/rich-text/tree';
import { fromBase64, toBase64 } from '../../../lib/basics/base64';
import { newWriterNumber } from '../../../lib/live/writers';
import { caretAt } from '../../../lib/writing/caret';
import { joinNotes } from './late-words';
import { createLiveText, type LiveText } from './live-text';

/** All have one user here, so that each passes on what every other has written. */
const hear = (live: LiveText, update: string, by = '') => live.apply({ update, by });

/**
 * Gives notes as a JSON string, because that is what sections hold and what `notes()` gives back.
 * Some tests compare these strings or look for a piece in them, so the order of the keys here and
 * in the helpers below has to stay that of the notes themselves: `type` before `content`.
 */
const rich = (...content: object[]) => JSON.stringify({ type: 'doc', content });
/**
 * One paragraph with one run of text. Spreading `false` adds nothing, so without marks there is no
 * `marks` key at all, not an empty list.
 */
const line = (text: string, ...marks: string[]) => ({
  type: 'paragraph',
  content: [{ type: 'text', ...(marks.length > 0 && { marks: marks.map((type) => ({ type })) }), text }],
});
const item = (text: string) => ({ type: 'listItem', content: [line(text)] });
const list = (...texts: string[]) => ({ type: 'bulletList', content: texts.map(item) });

/**
 * Both sections begin with the same words. So a change that slips from `s1` into `s2` shows, and a
 * count over both expects two of each word, as the test with three random writers does with
 * "Grace".
 */
const SHARED = {
  id: 'row',
  sections: ['s1', 's2'].map((id) => ({
    id,
    type: 'point',
    title: '',
    notes: rich(line('Grace', 'bold'), list('first', 'second'), line('end')),
    verses: [],
  })),
};

test('what is typed in a plain field changes that alone: marks, lists and the other blocks stay', () => {
  const live = createLiveText(Y, SHARED);
  // The plain field has one line for each block that holds text. A point of the list is a line
  // like any other, without a sign for the point or for the bold word.
  expect(live.plain('s1')).toBe('Grace\nfirst\nsecond\nend');
  // Each round reads the text anew, since the round before has changed it. The three cases differ
  // in what the typed words should become: more of a bold run, a further point because the break
  // falls inside the list, and a paragraph because it falls behind one.
  for (const [before, after] of [
    ['Grace', 'Grace abounds'],
    ['first', 'first\nnew'],
    ['end', 'end\nand more'],
  ] as const)
    live.writePlain('s1', live.plain('s1').replace(before, after));
  expect(JSON.parse(live.notes('s1'))).toEqual(
    JSON.parse(
      rich(line('Grace abounds', 'bold'), list('first', 'new', 'second'), line('end'), line('and more')),
    ),
  );
  // Emptying the field and then typing may leave nothing of the old blocks in the text. The other
  // section is compared with that of a fresh copy, so it has to be the same down to the last mark.
  live.writePlain('s1', '');
  live.writePlain('s1', 'a');
  expect(plainText(live.notes('s1'))).toBe('a');
  expect(live.notes('s2')).toBe(createLiveText(Y, SHARED).notes('s2'));
});

// Each row cuts words out of the lines "Head", "one", "two", "end" and an empty last one, and puts
// them in at the very end. Whether the line break is cut along decides the result: with it the
// whole heading goes, while "Head" alone leaves an empty heading where it stood. "en" takes a part
// of a bold word, so "d" and "en" both have to stay bold.
test.each<[string, (heading: object, end: object) => object[]]>([
  ['Head\n', (heading, end) => [list('one', 'two'), end, heading]],
  ['Head', (heading, end) => [{ type: 'heading', attrs: { level: 3 } }, list('one', 'two'), end, heading]],
  ['two\n', (heading, end) => [heading, list('one'), end, list('two')]],
  ['en', (heading) => [heading, list('one', 'two'), line('d', 'bold'), line('en', 'bold')]],
])('%j keeps its looks where it is cut in a plain field, and put in below all', (words, expected) => {
  const heading = { ...line('Head'), type: 'heading', attrs: { level: 3 } };
  const notes = rich(heading, list('one', 'two'), line('end', 'bold'), { type: 'paragraph' });
  const sections = [{ id: 's', type: 'point', title: '', notes, verses: [] }];
  const live = createLiveText(Y, { id: 'row', sections });
  const text = live.plain('s');
  // The third argument is the place of the caret after the change. For a cut that is where the
  // words stood, and for the insertion below it is the place behind them.
  live.writePlain('s', text.replace(words, ''), text.indexOf(words));
  const rest = live.plain('s');
  live.writePlain('s', rest + words, rest.length + words.length);
  const blocks = expected(heading, line('end', 'bold'));
  // The comparison covers as many blocks as the row names. A break that was pasted along can leave
  // one more, empty block at the end, and that one is not what the test is about.
  expect(JSON.parse(live.notes('s')).content.slice(0, blocks.length)).toEqual(blocks);
});

test('a line that is typed as a point is one from its first letter on, also as the last', () => {
  const live = createLiveText(Y, SHARED);
  live.writePlain('s2', 'Bring:');
  // The text is read anew for each letter, because it can differ from what was typed: once "- "
  // has made a point of the line, those two characters are no longer part of the plain text.
  for (const letter of '\n- bread\n- wine') live.writePlain('s2', live.plain('s2') + letter);
  expect(JSON.parse(live.notes('s2')).content.at(-1)).toEqual(list('bread', 'wine'));
});

test('who has emptied a plain field begins anew, whatever its last line was', () => {
  const notes = rich(list('first', 'second'));
  const live = createLiveText(Y, {
    id: 'row',
    sections: [{ id: 's1', type: 'point', title: '', notes, verses: [] }],
  });
  // The line that is left after emptying was a point of a list. "Milk" has to come out as a
  // paragraph all the same, and "- bread" as a new list and not as the rest of the old one.
  live.writePlain('s1', '');
  for (const letter of 'Milk\n- bread') live.writePlain('s1', live.plain('s1') + letter);
  expect(JSON.parse(live.notes('s1')).content).toEqual([line('Milk'), list('bread')]);
});

test('two sentences whose lines are joined in a plain field have a space between them', () => {
  const live = createLiveText(Y, SHARED);
  live.writePlain('s1', 'God is good.\nSing.');
  // `writePlain` returns where the caret belongs afterwards. The text went in with the caret at
  // 12, behind "God is good.", and a space was put in before it, so the answer is 13.
  expect(live.writePlain('s1', 'God is good.Sing.', 'God is good.'.length)).toBe('God is good. '.length);
  expect(live.plain('s1')).toBe('God is good. Sing.');
});

test('who goes on below a heading in a plain field writes a paragraph', () => {
  const heading = { ...line('The father runs'), type: 'heading', attrs: { level: 3 } };
  const live = createLiveText(Y, {
    id: 'row',
    sections: [{ id: 's1', type: 'point', title: '', notes: rich(heading), verses: [] }],
  });
  live.writePlain('s1', 'The father runs\nHe had seen him.');
  expect(JSON.parse(live.notes('s1')).content).toEqual([heading, line('He had seen him.')]);
});

test('what is typed between two verses of a quotation is a line of its own, letter by letter', () => {
  const notes = rich(verseParagraph('John 11:35-36', 'Jesus wept. [36] Then said the Jews'));
  const live = createLiveText(Y, {
    id: 'row',
    sections: [{ id: 's1', type: 'point', title: '', notes, verses: [] }],
  });
  // The caret begins before the number of the second verse, which the plain field shows as "[36]".
  let caret = live.plain('s1').indexOf('[36]');
  for (const letter of '\nWhy?\n') {
    const text = live.plain('s1');
    const typed = `${text.slice(0, caret)}${letter}${text.slice(caret)}`;
    // The returned caret has to be carried on, since a break inside the quotation turns it into
    // two with references of their own, and places in the text shift by more than the letter
    // typed. `writePlain` can also return false, which `|| 0` turns into a number.
    caret = live.writePlain('s1', typed, caret + 1) || 0;
  }
  expect(JSON.parse(live.notes('s1')).content).toEqual([
    verseParagraph('John 11:35', 'Jesus wept. '),
    line('Why?'),
    { type: 'paragraph' },
    verseParagraph('John 11:36', 'Then said the Jews'),
  ]);
});

test('undo takes back what was written here, and leaves what others have written meanwhile', () => {
  const [ann, ben] = [createLiveText(Y, SHARED), createLiveText(Y, SHARED)];
  // Ben's words reach Ann, but nothing goes the other way. So Ben's copy is what Ann's should be
  // after her undo: the starting text with his change and without hers.
  ben.listen({ onWritten: (update) => void hear(ann, update), onChange() {}, onHeads() {} });
  ann.writePlain('s1', ann.plain('s1').replace('Grace', 'Grace abounds'));
  ben.writePlain('s1', ben.plain('s1').replace('end', 'the end'));
  ann.ownEdits('s1').undo();
  expect(ann.notes('s1')).toBe(ben.notes('s1'));
  ann.ownEdits('s1').redo();
  expect(ann.plain('s1')).toBe('Grace abounds\nfirst\nsecond\nthe end');
});

test('what is typed before somebody else’s word stays whole, though both begin with a space', () => {
  const [ann, ben] = [createLiveText(Y, SHARED), createLiveText(Y, SHARED)];
  ben.writePlain('s1', `${ben.plain('s1')} The word`);
  hear(ann, ben.since());
  // Letters alone can't tell what was put in here. From "end The" to "end who The" either " who"
  // or "who " may be the addition. The second reading would give Ann a space that Ben wrote, and
  // his undo would then take the wrong one out. The caret behind "who" settles it, and the last
  // expectation shows it: no space is left at the end.
  for (const typed of ['end who', 'end who are']) {
    const notes = ann.notes('s1').replace(/end.*?(?= The)/, typed);
    ann.writeNotes('s1', notes, `Grace\nfirst\nsecond\n${typed}`.length);
  }
  hear(ben, ann.since());
  ben.ownEdits('s1').undo();
  expect(ben.plain('s1')).toBe('Grace\nfirst\nsecond\nend who are');
});

test('who goes on with a word isn’t parted from it by others who begin behind it in the same moment', () => {
  // Two letters put in at the same place at the same moment are ordered by who wrote them. The
  // pairs are therefore run both ways round, and with another name, so that the result doesn't
  // rest on one lucky order.
  for (const [writer, other] of [
    ['Ann', 'Ben'],
    ['Ben', 'Ann'],
    ['Mal', 'Ben'],
    ['Ben', 'Mal'],
  ] as const) {
    const [first, second] = [
      createLiveText(Y, SHARED, writer, 'Ann'),
      createLiveText(Y, SHARED, other, 'Ann'),
    ];
    const add = (live: LiveText, words: string) => live.writePlain('s1', live.plain('s1') + words);
    // The first half is sent in the middle of a word, so the other copy ends in "garde". From
    // there both write at the same place without hearing each other: the one "ner comes back.",
    // the other " So it is.".
    add(first, ' is patient, and the garde');
    second.apply({ update: first.since(), by: writer });
    add(first, 'ner comes back.');
    add(second, ' So it is.');
    second.apply({ update: first.since(), by: writer });
    first.apply({ update: second.since(), by: other });
    const whole = 'end is patient, and the gardener comes back. So it is.';
    expect([first, second].map((live) => live.plain('s1').split('\n').at(-1))).toEqual([whole, whole]);
  }
});

test('three write at random over a bad line; in the end all have the same text, with every word once', () => {
  let seed = 5;
  // A generator with a fixed seed, so that a run that fails can be run again step for step. The
  // first draw makes the seed 5 * 48271 = 241355, and `random(3)` gives 2. The products stay below
  // 2 ** 53, where numbers are still exact. One more call of `random` anywhere changes all that
  // follows.
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % below;
  };
  const peers = [0, 1, 2].map(() => ({ live: createLiveText(Y, SHARED), waiting: [] as string[] }));
  for (const peer of peers) {
    peer.live.listen({
      onWritten(update) {
        // A third of it is lost on the way.
        for (const other of peers) if (other !== peer && random(3) > 0) other.waiting.push(update);
      },
      onChange() {},
      onHeads() {},
    });
  }
  const words: string[] = [];
  for (let step = 0; step < 600; step++) {
    const { live, waiting } = peers[random(3)] as (typeof peers)[0];
    const id = `s${random(2) + 1}`;
    // The full stop belongs to the word. Without it "w1" would also be found in "w11" when the
    // words are counted at the end.
    const word = `w${step}.`;
    if (random(3) === 0) {
      // What is waiting is taken in with the latest first, so that updates also come before those
      // they build on.
      for (const update of waiting.splice(0).reverse()) hear(live, update);
    } else if (random(2) === 0) {
      const text = live.plain(id);
      // The word goes behind the first space from a random place on. Where none follows, `indexOf`
      // gives -1, the sum is 0, and the end of the text is taken. So no word is put into the
      // middle of another, which would spoil the count.
      const at = text.indexOf(' ', random(text.length + 1)) + 1 || text.length;
      live.writePlain(id, `${text.slice(0, at)}${word}${random(4) ? ' ' : '\n'}${text.slice(at)}`);
      words.push(word);
    } else {
      const tree = JSON.parse(live.notes(id));
      // The place may also be the one behind the last block. Half of the time it is an italic
      // paragraph, otherwise a list with a single point, so that marks and kinds of blocks cross
      // as well.
      tree.content.splice(random(tree.content.length + 1), 0, random(2) ? line(word, 'italic') : list(word));
      live.writeNotes(id, JSON.stringify(tree));
      words.push(word);
    }
  }
  // This makes up for what was lost: each asks every other for what it lacks, measured by
  // `known()`. One pass is enough, because each hears from all the others directly.
  for (const one of peers) for (const other of peers) hear(one.live, other.live.since(one.live.known()));
  for (const id of ['s1', 's2']) {
    expect(new Set(peers.map(({ live }) => live.notes(id))).size).toBe(1);
  }
  const all = ['s1', 's2'].map((id) => peers[0]?.live.plain(id)).join('\n');
  // Splitting at a word gives one piece more than there are places where it stands. A count of 0
  // is a lost word and 2 a doubled one, and the failing list shows which numbers came out.
  const counts = words.map((word) => all.split(word).length - 1);
  expect(counts.filter((count) => count !== 1)).toEqual([]);
  // There is one "Grace" for each section. Three copies that each began with the same text must
  // not bring it in three times when they meet.
  expect(all.match(/Grace/g)).toHaveLength(2);
});

test('what two windows keep without a connection stands in one state, and a damaged one costs nothing', () => {
  const [one, other, next] = [
    createLiveText(Y, SHARED),
    createLiveText(Y, SHARED),
    createLiveText(Y, SHARED),
  ];
  one.writePlain('s1', `One. ${one.plain('s1')}`);
  other.writePlain('s1', `${other.plain('s1')} of the other`);
  // Each window adds its own edits to the state it is given, so one string ends up with both. The
  // first is given a string that can't be read, and it has to pass on its own words nonetheless.
  next.restore(other.editsWith(one.editsWith('damaged')));
  expect(next.plain('s1')).toBe('One. Grace\nfirst\nsecond\nend of the other');
});

test('words that began with some that nobody has are asked for once, and come with those', () => {
  const [ann, ben] = [createLiveText(Y, SHARED), createLiveText(Y, SHARED)];
  const sent: string[] = [];
  ben.listen({ onWritten: (update) => sent.push(update), onChange() {}, onHeads() {} });
  for (const word of ['one ', 'two ', 'three ']) ben.writePlain('s1', word + ben.plain('s1'));
  // The first update is held back. The other two build on it, since a writer's letters are taken
  // in in the order in which they were numbered.
  const [lost = '', ...others] = sent;
  // `apply` returns false when something has to be asked for. The second word reports the gap,
  // while the third finds it reported already and returns true although it has to wait too.
  // Otherwise each letter during a gap would ask again.
  expect(others.map((update) => hear(ann, update))).toEqual([false, true]);
  expect(hear(ann, ann.since())).toBe(true);
  // With the held-back update all three come in at once, so the two that waited were kept and need
  // not be sent again.
  expect(hear(ann, lost)).toBe(true);
  expect(ann.plain('s1')).toMatch(/^three two one Grace/);
});

test.each<[string, (text: string) => string, string]>([
  ['an emptied text', () => '', 'Grace\nfirst\nsecond\nend and'],
  [
    'a half word that was finished',
    (text) => text.replace('and', 'andante, Ben'),
    'Grace\nfirst\nsecond\nend andante, Ben',
  ],
  [
    'a sentence written anew',
    (text) => text.replace('end and', 'close'),
    'Grace\nfirst\nsecond\nend and close',
  ],
  [
    'words added here and there',
    (text) => text.replace('first', 'the first').replace('end', 'an end'),
    'Grace\nthe first\nsecond\nan end and',
  ],
])('last words only add to a document: %s', (_, change, expected) => {
  const text = createLiveText(Y, SHARED);
  text.writePlain('s1', `${text.plain('s1')} and`);
  // The state and the notes are taken at the same moment. The state marks where the last words
  // begin, and the notes are what a document held then.
  const [state, notes] = [text.state(), text.notes('s1')];
  // The owner has gone on with the document by hand. So the last words have to find their places
  // in a text that is no longer the one they were written in, and the owner's own changes have to
  // stay.
  const owners = notes.replace('Grace', 'Sheer Grace').replace('second', '2nd');
  text.writePlain('s1', change(text.plain('s1')));
  // Runs of line breaks are made one, so that the expected texts need not say how far apart blocks
  // stand.
  const read = (notes: string) => plainText(notes).replace(/\n+/g, '\n');
  const [copy] = text.addTo([{ id: 's1', notes }], state);
  const [own] = text.addTo([{ id: 's1', notes: owners }], state);
  expect(read(copy?.notes ?? '')).toBe(expected);
  expect(read(own?.notes ?? '')).toBe(expected.replace('Grace', 'Sheer Grace').replace('second', '2nd'));
  // Measured from the present state there is nothing new, so a document that its owner has emptied
  // stays empty.
  expect(text.addTo([{ id: 's1', notes: '' }], text.state())[0]?.notes, 'what is known already').toBe('');
});

test.each(['Abide in me, an', 'Abide in'])(
  'the rest of “%s” goes to it, before what was written behind it, and stays away where it was deleted',
  (begun) => {
    const text = createLiveText(Y, {
      id: 'row',
      sections: [{ id: 's1', type: 'point', title: '', notes: 'Grace.', verses: [] }],
    });
    text.writePlain('s1', `Grace. ${begun}`);
    const state = text.state();
    text.writePlain('s1', 'Grace. Abide in me, and I in you.');
    const withRest = (notes: string) => plainText(text.addTo([{ id: 's1', notes }], state)[0]?.notes ?? '');
    expect(withRest(`Grace. ${begun} For me.`)).toBe('Grace. Abide in me, and I in you. For me.');
    expect(withRest('Grace. For me.')).toBe('Grace. For me.');
  },
);

test('after the end a correction is one, but nobody takes out what stood there, however often they try', () => {
  const [ann, ben, mal] = [createLiveText(Y, SHARED), createLiveText(Y, SHARED), createLiveText(Y, SHARED)];
  const says = 'He fell into step, which is a different kind of kindness. Nobody sang. It was late.';
  ann.writePlain('s1', says);
  for (const late of [ben, mal]) hear(late, ann.since());
  const owner = [{ id: 's1', notes: ann.notes('s1') }];
  let from = ann.state();
  // One round after the end. A new text is built from Ann's words and the late ones, what is new
  // since `from` goes into the owner's document, and `from` moves on. The document is replaced
  // inside the same array, so the next round goes on from the result of this one, as repeated
  // tries would.
  const look = (...late: LiveText[]) => {
    const text = createLiveText(Y, SHARED);
    hear(text, ann.since());
    text.applyLast(...late.map((one) => ({ update: one.since(), by: '' })));
    owner.splice(0, 1, ...text.addTo(owner, from));
    from = text.state();
    return plainText(owner[0]?.notes ?? '');
  };
  // Ben does two things at once: he changes a word, and takes a sentence out to put it in again at
  // the end. Both have to come through, the second as a move, so that "Nobody sang." stands once.
  ben.writePlain(
    's1',
    says.replace('kindness', 'patience').replace(' Nobody sang.', '').replace('late.', 'late. Nobody sang.'),
  );
  const corrected = 'He fell into step, which is a different kind of patience. It was late. Nobody sang.';
  expect(look(ben)).toBe(corrected);
  mal.writePlain('s1', '');
  const all = look(ben, mal);
  // The first sentence is left out of this check because Ben has corrected a word in it. The two
  // others have to be there although the late words of `mal` delete everything.
  for (const sentence of says.split(/(?<=\.) /).slice(1)) expect(all).toContain(sentence);
  expect(all).toContain('patience');
  mal.writePlain('s1', 'Ha.');
  // The same late words are brought in twice. The second round may change nothing, or each further
  // try would add to the document.
  const [before, after] = [look(ben, mal), look(ben, mal)];
  expect(after).toBe(before);
  expect(after).toContain('patience');
});

test('what came after the end is taken out by its writer, and by nobody else', () => {
  const [ann, cara, mal] = ['ann', 'cara', 'mal'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
    LiveText,
  ];
  const write = (live: LiveText, words: string) => live.writePlain('s1', words);
  // The text at the end breaks off inside a word. What Cara adds later begins with "cks", so it
  // has to be joined to "sti" without a space.
  const atEnd = 'Grace abounds. Mend the latch of every door that sti';
  write(cara, atEnd);
  const inTime = { update: cara.since(), by: 'cara' };
  ann.apply(inTime);
  const owner = [{ id: 's1', notes: ann.notes('s1') }];
  let from = ann.state();
  /** What the owner's document says with the last words, and what the text does. */
  function look(...late: LiveText[]): string[] {
    const text = createLiveText(Y, SHARED, '', 'ann');
    text.apply(inTime);
    // Each update goes in with the id of the one who sent it. Who may take words out is judged by
    // that, and not by what the update itself contains.
    text.applyLast(...late.map((live) => ({ update: live.since(), by: live === mal ? 'mal' : 'cara' })));
    owner.splice(0, 1, ...text.addTo(owner, from));
    from = text.state();
    return [owner[0]?.notes ?? '', text.notes('s1')].map(plainText);
  }
  const whole = `${atEnd}cks in wet weather.`;
  write(cara, whole);
  expect(look(cara)).toEqual([whole, whole]);
  hear(mal, cara.since(), 'cara');
  // First a part of Cara's late words is taken out, then all of them. Both orders of arrival are
  // tried, because the result must not hang on whose last words come first. The four values are
  // the document and the text for each of the two orders.
  for (const left of [whole.replace(' in wet weather', ''), '']) {
    write(mal, left);
    expect([look(mal, cara), look(cara, mal)].flat()).toEqual([whole, whole, whole, whole]);
  }
  const corrected = whole.replace('wet', 'damp');
  write(cara, corrected);
  // The writer of the late words does get a change to them. What is checked here is the text
  // itself, the second of the two values, and not the owner's document.
  expect(look(mal, cara)[1]).toBe(corrected);
});

test('who writes a sentence anew after the end has it whole behind the old one, also while others go on with theirs', () => {
  const [ann, ben, cara] = ['ann', 'ben', 'cara'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
    LiveText,
  ];
  const [old, begun] = ['The old man sat by the fire.', 'He was reading and'];
  ann.writePlain('s1', `${old} ${begun}`);
  const inTime = { update: ann.since(), by: 'ann' };
  // Both begin from the same words that came in time, and neither hears the other after that. Ben
  // replaces the first sentence while Cara finishes the second.
  for (const live of [ben, cara]) live.apply(inTime);
  const anew = 'A young woman stood by the door.';
  ben.writePlain('s1', `${anew} ${begun}`);
  cara.writePlain('s1', `${old} ${begun} listening.`);
  const text = createLiveText(Y, SHARED, '', 'ann');
  text.apply(inTime);
  text.applyLast({ update: ben.since(), by: 'ben' }, { update: cara.since(), by: 'cara' });
  // The old sentence stays, since it stood there at the end. The new one comes behind it in one
  // piece: letters that both sentences share must not be used to weave the one into the other.
  expect(plainText(text.notes('s1'))).toBe(`${old} ${anew} ${begun} listening.`);
});

test('last words that claim to delete without end keep none from coming', () => {
  const cara = createLiveText(Y, SHARED, 'cara', 'ann');
  cara.writePlain('s1', 'Grace abounds.');
  // Writes a number the way Yjs updates hold it: seven bits to a byte, the lowest first, with 128
  // added where more follow. 300 becomes 172 and 2. It divides and doesn't shift, because shifts
  // work on 32 bits and 2 ** 40 needs more. That number takes six bytes.
  const number = (value: number): number[] =>
    value < 128 ? [value] : [128 + (value % 128), ...number(Math.floor(value / 128))];
  // No words, and of one writer one stretch that is gone.
  const endless = Uint8Array.from([0, 1, ...number(newWriterNumber('mal')), 1, 0, ...number(2 ** 40)]);
  const text = createLiveText(Y, SHARED, '', 'ann');
  // The claim goes in first and in the same call as the honest words. Going through a stretch of
  // that length number by number would not come to an end in useful time.
  text.applyLast({ update: toBase64(endless), by: 'mal' }, { update: cara.since(), by: 'cara' });
  expect(plainText(text.notes('s1'))).toContain('Grace abounds.');
});

test.each([
  ['Abide. In him.', 'Abide. Much fruit.'],
  [null, 'Abide. In him. Much fruit.'],
])('a suggestion joins what its owner has written since; it began from %j', (before, expected) => {
  const [suggested, now] = ['Abide. Much fruit.', 'Ann: Abide. In him. We sing.'];
  const joined = plainText(joinNotes(Y, before, suggested, now));
  // Where the suggestion and the later words stand to each other is left open, so only the words
  // and how often each occurs are compared.
  const words = (text: string) => text.split(/\s+/).sort();
  // In the first row the suggestion began from a text with "In him." and no longer has it, so that
  // counts as deleted and is gone. In the second it isn't known what it began from, so nothing
  // counts as deleted and "In him." stays.
  expect(words(joined)).toEqual(words(`Ann: We sing. ${expected}`));
  // A suggestion that is joined once more to its own result must add nothing. The right side joins
  // the result with itself, so that both sides have gone through the same steps and can be
  // compared as strings.
  expect(joinNotes(Y, before, suggested, joined), 'accepted twice').toBe(joinNotes(Y, null, joined, joined));
});

test.each([
  // Before a changed word, behind one, and between two.
  ['Abide. Pray on. His vicar sang.', 'Abide. Our vicar sang.', 'Abide. Pray on. Our vicar sang.'],
  ['Abide. His vicar sang. Pray on.', 'Abide. His vicar spoke.', 'Abide. His vicar spoke. Pray on.'],
  ['Abide. Pray on. His vicar sang.', 'Rejoice. Our vicar sang.', 'Rejoice. Pray on. Our vicar sang.'],
  // Beside a sentence that is gone.
  ['Abide. Pray on. His vicar sang.', 'Abide.', 'Abide. Pray on.'],
  ['Pray on. Abide. His vicar sang.', 'His vicar sang.', 'Pray on. His vicar sang.'],
])('a sentence that is added in %j stays whole in %j', (added, changed, expected) => {
  // The added sentence and the changed word touch at the same point: "Pray on." stands right
  // before "His", which the other one replaces. Without care it could land between "Our" and
  // "vicar". Each pair is joined both ways round, since either may be the one who added.
  const join = (one: string, other: string) => plainText(joinNotes(Y, 'Abide. His vicar sang.', one, other));
  expect([join(added, changed), join(changed, added)]).toEqual([expected, expected]);
});

test.each([
  ['Abide. Pray on. My vicar sang.', 'Abide. Our vicar sang.'],
  ['Abide. Pray on. My vicar sang.', 'Abide. Rejoice. Our vicar sang.'],
  ['Abide.\nPray on\nMy vicar sang.', 'Abide. Our vicar sang.'],
])('an added sentence stays whole where both have changed the same word: %j', (one, other) => {
  const join = (...both: [string, string]) => plainText(joinNotes(Y, 'Abide. His vicar sang.', ...both));
  // Takes the sentences between the first and the last, which are the added ones: of "Abide. Pray
  // on. My vicar sang." that is "Pray on.". A text of two sentences gives none.
  const added = [one, other].flatMap((text) => text.split(/(?<=\.) |\n/).slice(1, -1));
  for (const joined of [join(one, other), join(other, one)]) {
    // Each added sentence is taken out of the result, which works only where it stands in one
    // piece. What remains must be the first sentence and the last with both new words, in either
    // order.
    const rest = added.reduce((left, sentence) => left.replace(sentence, ''), joined);
    expect(rest, joined).toMatch(/^Abide\.\s+(My Our|Our My) vicar sang\.$/);
  }
});

test('who writes behind a line stays there, though the next one was gone and comes back', () => {
  const sections = [{ ...SHARED.sections[0], notes: 'Abide.\nPray on.' }];
  const open = (id: string) => createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann');
  const [ann, ben] = [open('ann'), open('ben')];
  const [earlier, state] = [ann.notes('s1'), ann.state()];
  ann.writePlain('s1', 'Abide.');
  hear(ben, ann.since(), 'ann');
  // Ben has heard that the second line is gone, so he writes at the end of the text. When the line
  // comes back, the place where he wrote is between the two, and his words have to stay on the
  // first line.
  ben.writePlain('s1', 'Abide. Rejoice.');
  hear(ann, ben.since(), 'ben');
  ann.restoreNotes('s1', earlier, Date.now(), state);
  expect(ann.plain('s1')).toBe('Abide. Rejoice.\nPray on.');
});

/** A text with what a strange page has in its hands. */
function withDoc(userId = ''): { live: LiveText; doc: Y.Doc } {
  // `createLiveText` makes its document with the `Doc` of the library it is handed. A subclass
  // that notes down each one made gives the test the inner document, so it can write past the
  // rules of `LiveText`. The first one made has to be the one that holds the sections.
  const docs: Y.Doc[] = [];
  class Doc extends Y.Doc {
    constructor(options?: object) {
      super(options);
      docs.push(this);
    }
  }
  const live = createLiveText({ ...Y, Doc }, SHARED, userId);
  return { live, doc: docs[0] as Y.Doc };
}

test('nobody writes under another’s number, or deletes what they will write', () => {
  const [ann, late] = [createLiveText(Y, SHARED, 'ann'), createLiveText(Y, SHARED, 'late')];
  const [ben, mal] = [withDoc('ben'), withDoc('mal')];
  const write = (text: string) => ben.live.writePlain('s1', `${ben.live.plain('s1')}${text}`);
  write(' of Ben');
  for (const live of [ann, mal.live]) hear(live, ben.live.since(), 'ben');

  // Mal goes on where Ben has stopped.
  mal.doc.clientID = ben.doc.clientID;
  const text = mal.doc.getText('section:s1');
  // The first puts 400 letters under Ben's number, at the places his next letters would have. The
  // second deletes them. A deletion names a writer and a stretch of places, so it would also
  // strike what Ben writes there later.
  const attacks = [() => text.insert(0, 'x'.repeat(400)), () => text.delete(0, 400)];
  for (const attack of attacks) {
    attack();
    // The whole state goes out and not just the change, so it also carries words that Ben did
    // write. `late`, who has heard nothing from Ben yet, meets those first in this form.
    const forged = toBase64(Y.encodeStateAsUpdate(mal.doc));
    for (const live of [ann, ben.live, late]) hear(live, forged, 'mal');
  }
  write(', who goes on');
  for (const live of [ann, late]) hear(live, ben.live.since(), 'ben');
  for (const live of [ann, late, ben.live])
    expect(live.plain('s1')).toBe('Grace\nfirst\nsecond\nend of Ben, who goes on');
});

test('who says that their own letters were forgotten takes nobody’s words along', () => {
  const [ben, ann] = [createLiveText(Y, SHARED, 'ben'), createLiveText(Y, SHARED, 'ann')];
  const mal = withDoc('mal');
  // Taken before anything is written, so that what `since(known)` gives below is the new words
  // alone.
  const known = mal.live.known();
  mal.live.writePlain('s1', `${mal.live.plain('s1')} Amen.`);
  hear(ben, mal.live.since(), 'mal');
  // Ben's sentence is typed directly behind the word of `mal`, so in the shared text its place
  // hangs on letters that are then said to be forgotten.
  ben.writePlain('s1', ben.plain('s1').replace(' Amen.', ' Amen. We sing.'));
  const forgotten = withoutLetters(Y, fromBase64(mal.live.since(known)));
  const honest = { update: ben.since(), by: 'ben' };
  // Both arrive in one call, the one without letters first. Ben's words have to find their place
  // although what they lean on has no text, and they have to stay when the full update comes
  // afterwards.
  ann.apply({ update: toBase64(forgotten), by: 'mal' }, honest);
  ann.apply({ update: mal.live.since(), by: 'mal' });
  expect(ann.plain('s1')).toContain('We sing.');
});

test('what somebody passes on of another’s words counts from the document’s owner alone', () => {
  // The fourth argument names the owner of the document, and the third the user of this copy. All
  // three have to agree on the owner, since that decides whose account of other people's words is
  // believed.
  const [ann, cara, ben] = ['ann', 'cara', 'ben'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
    LiveText,
  ];
  ben.writePlain('s1', `${ben.plain('s1')} of Ben`);
  for (const live of [ann, cara]) hear(live, ben.since(), 'ben');
  for (const [by, text] of [
    ['cara', 'end'],
    ['ann', 'end of Ben'],
  ] as const) {
    const late = createLiveText(Y, SHARED, 'late', 'ann');
    // `allSince` also carries what others wrote. Cara and Ann both have Ben's words, and pass them
    // on to one who hasn't met Ben. From Cara they are left out, and from Ann, the owner, they
    // come in.
    hear(late, (by === 'ann' ? ann : cara).allSince(late.known()), by);
    expect(late.plain('s1')).toBe(`Grace\nfirst\nsecond\n${text}`);
  }
});

test('a page keeps at the service what its user’s other pages have not', () => {
  const [first, next] = [createLiveText(Y, SHARED, 'ben'), createLiveText(Y, SHARED, 'ben')];
  const write = (live: LiveText, text: string) => live.writePlain('s1', `${live.plain('s1')}${text}`);
  write(first, ' one');
  const saved = [first.unsavedIn(first.edits(), [])];
  next.restore(first.edits());
  // The second page holds just what it took over from the first, and that is saved already. An
  // empty string means that there is nothing to keep.
  expect(next.unsavedIn(next.edits(), saved)).toBe('');
  write(next, ' two');
  next.writePlain('s1', next.plain('s1').replace('Grace', ''));
  const save = next.unsavedIn(next.edits(), saved);
  const late = createLiveText(Y, SHARED, 'late');
  // The saves are given with the later one first, and together they have to make up the whole
  // text: the words of both pages and the deletion of "Grace".
  late.apply(...[save, ...saved].map((update) => ({ update, by: 'ben' })));
  expect(late.plain('s1')).toBe('\nfirst\nsecond\nend one two');
  next.writePlain('s1', next.plain('s1').replace('first', ''));
  // Taking words out adds no letter, so a test for new letters alone would find nothing to save,
  // and the words would be back when the page is opened again.
  expect(next.unsavedIn(next.edits(), [save, ...saved]), 'a deletion').not.toBe('');
});

/**
 * Lists within lists: `deep(3)` is [[[]]]. Code that goes down into such a value by calling itself
 * can run out of stack.
 */
const deep = (levels: number) => JSON.parse('['.repeat(levels) + ']'.repeat(levels));

// Each row writes something into the inner text that the editor's own code would not. Place 5 is
// the break behind the five letters of "Grace", and what kind of block a line is stands there as a
// look named `block`: a JSON list with a number first and the block types after it.
test.each<[string, (text: Y.Text) => void]>([
  ['a look that is nested without end', (text) => text.format(0, 1, { bold: deep(1000) })],
  ['an object that is nested without end', (text) => text.insertEmbed(0, { image: deep(1000) })],
  [
    'a block whose attributes are nested without end',
    (text) =>
      text.format(5, 1, {
        block: `[0,{"type":"paragraph","attrs":${'['.repeat(30_000)}${']'.repeat(30_000)}}]`,
      }),
  ],
  ['an object', (text) => text.insertEmbed(0, { image: 'x' })],
  ['a type of its own', (text) => text.insertEmbed(2, new Y.Map())],
  [
    'a block whose place is no number',
    (text) => text.format(5, 1, { block: JSON.stringify([{ toString: 1 }, { type: 'paragraph' }]) }),
  ],
  [
    'a block without end',
    (text) => text.format(5, 1, { block: JSON.stringify([0, ...Array(200).fill({ type: 'blockquote' })]) }),
  ],
])('%s that a strange page puts into a text does no harm to the words', (_, disturb) => {
  const [ann, { live: strange, doc }] = [createLiveText(Y, SHARED), withDoc()];
  disturb(doc.getText('section:s1'));
  hear(ann, strange.since());
  // It isn't enough that the update is survived. The copy that took it in has to accept further
  // writing, and both the plain text and the tree have to be readable afterwards.
  ann.writePlain('s1', ann.plain('s1').replace('Grace', 'Grace abounds'));
  expect(ann.plain('s1')).toBe('Grace abounds\nfirst\nsecond\nend');
  expect(plainText(ann.notes('s1')).split(/\s+/)).toEqual(['Grace', 'abounds', 'first', 'second', 'end']);
});

test('whatever a member floods a text with, the others write on, and their words are kept', () => {
  const [ann, ben] = [createLiveText(Y, SHARED, 'ann', 'ann'), createLiveText(Y, SHARED, 'ben', 'ann')];
  const flood = 'x'.repeat(90_000);
  // The length of the string that would be kept. It stands for what a flood costs everybody who
  // opens the document.
  const size = () => ann.edits().length;
  const before = size();
  // Four ways to make a document large without a word that a reader would see as too long: a text
  // and a map that no section uses, one huge insertion, and a look whose very name is huge.
  const attacks: ((doc: Y.Doc) => void)[] = [
    (doc) => doc.getText('hidden').insert(0, flood),
    (doc) => doc.getMap('hidden').set(flood, 1),
    (doc) => doc.getText('section:s1').insert(0, flood.repeat(10)),
    (doc) => doc.getText('section:s1').format(0, 1, { [flood.repeat(10)]: 'x' }),
  ];
  for (const attack of attacks) {
    const { live, doc } = withDoc('mal');
    attack(doc);
    hear(ann, live.since(), 'mal');
  }
  // Exactly the same size means that nothing of the four was taken in, not even a part.
  expect(size()).toBe(before);

  // Letter by letter, under ever new numbers, and words that wait for some that never come.
  for (let round = 0; round < 20; round++) {
    const { live, doc } = withDoc('mal');
    // In every second round something is written before `known` is taken, so the update sent
    // afterwards builds on letters that Ann doesn't get. Such updates have to wait, and what waits
    // takes room as well.
    if (round % 2) doc.getText('section:s2').insert(0, 'never told');
    const known = live.known();
    doc.getText('section:s1').insert(0, flood);
    hear(ann, live.since(known), 'mal');
  }
  // Twenty rounds of 90,000 letters offer 1,800,000 in all. Less than a sixth of that may end up
  // in what is kept, waiting updates included.
  expect(size()).toBeLessThan(300_000);

  ben.writePlain('s1', `${ben.plain('s1')} of Ben`);
  hear(ann, ben.since(), 'ben');
  expect(ann.plain('s1')).toContain('end of Ben');
  // The limit holds for the writer's own copy too. `writePlain` returns false and leaves the text
  // as it was, so nobody sees words on their page that the others would turn away.
  expect(ben.writePlain('s1', flood.repeat(3)), 'nobody would get it').toBe(false);
  expect(ben.plain('s1')).toContain('end of Ben');
});

test('words for a section that is new come in as soon as its owner has told of it', () => {
  const [ann, ben, cara] = ['ann', 'ben', 'cara'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
    LiveText,
  ];
  ann.writeNotes('new', '');
  hear(ben, ann.since(), 'ann');
  ben.writePlain('new', 'Ben');
  // Cara doesn't know the section yet, so Ben's words can't be placed. They aren't lost for good:
  // the same update comes in once the owner's has made the section known.
  expect(hear(cara, ben.since(), 'ben'), 'she asks for the rest').toBe(false);
  hear(cara, ann.since(), 'ann');
  hear(cara, ben.since(), 'ben');
  expect(cara.plain('new')).toBe('Ben');
});

test.each([0, 5000, 40_000])(
  'an earlier version that comes back %s ms after its owner has looked keeps what others are writing',
  (later) => {
    // The clock stands still from here on and moves only when told to, so the time between the
    // owner's look and the return of the version is exactly `later`.
    vi.useFakeTimers({ now: 1e12 });
    const line = (text: string) => rich({ type: 'paragraph', content: [{ type: 'text', text }] });
    const shared = {
      ...SHARED,
      sections: [
        { id: 's', type: '', title: '', notes: line('Jam tarts were thrown. An old end.'), verses: [] },
      ],
    };
    const [ann, cara] = [createLiveText(Y, shared, 'ann', 'ann'), createLiveText(Y, shared, 'cara', 'ann')];
    const earlier = ann.notes('s');
    ann.writeNotes('s', line('Jam tarts were thrown at the mayor. A new end. '));
    hear(cara, ann.since(), 'ann');
    let [typed, heard] = ['', cara.known()];
    /** She writes behind what stands there; the words come to Ann when they are sent. */
    function write(words: string, isSent = true): void {
      for (const letter of words) {
        const text = cara.plain('s');
        // She goes on behind what she has typed so far. Before her first letter that is the end of
        // the text.
        const at = typed ? text.indexOf(typed) + typed.length : text.length;
        typed += letter;
        cara.writePlain('s', text.slice(0, at) + letter + text.slice(at), at + 1);
      }
      // Unsent letters stay in her copy, and `heard` isn't moved on, so they go out with the next
      // words that are sent. " in th" is thus written before the earlier version comes back, but
      // reaches Ann after it.
      if (!isSent) return;
      hear(ann, cara.since(heard), 'cara');
      heard = cara.known();
    }
    write('Zinc baths served');
    // The moment at which the owner looked at the text. `restoreNotes` gets this and not the time
    // of the call, so it can tell what was already there to be seen from what came later.
    const seenAt = Date.now();
    vi.advanceTimersByTime(later);
    if (later > 0) write(' as dinghies');
    write(' in th', false);
    ann.restoreNotes('s', earlier, seenAt);
    write('e flood.');
    hear(cara, ann.since(), 'ann');
    // The real clock is put back before the expectations, so that one that fails doesn't leave a
    // stopped clock to the tests after it.
    vi.useRealTimers();
    expect(ann.plain('s')).toBe(cara.plain('s'));
    // Two pieces mean that her words stand there once and unbroken. The next line takes them out,
    // and what is left has to be the earlier version.
    expect(ann.plain('s').split(typed), ann.plain('s')).toHaveLength(2);
    expect(ann.plain('s').replace(typed, '').trim()).toBe('Jam tarts were thrown. An old end.');
  },
);

const TEXT = 'I am the vine. Ye are the branches. Abide in me, and I in you. Without me ye can do nothing.';
// Each row lists the texts that the other member's field went through, one after the other. What
// was just deleted comes back, and new words stay behind it. The last two rows are the exceptions:
// a corrected word doesn't come back beside its correction, and a moved sentence doesn't come back
// at its old place.
test.each<[string, string[], string]>([
  ['emptied the text', [''], TEXT],
  ['emptied it, and begun to type', ['', 'Ha'], `${TEXT} Ha`],
  ['typed over it', ['x'], `${TEXT} x`],
  ['taken out a sentence', [TEXT.replace(' Abide in me, and I in you.', '')], TEXT],
  [
    'corrected a word',
    [TEXT.replace('nothing', ''), TEXT.replace('nothing', 'no thing')],
    TEXT.replace('nothing', 'no thing'),
  ],
  [
    'moved a sentence',
    [TEXT.replace('I am the vine. ', ''), `${TEXT.replace('I am the vine. ', '')} I am the vine.`],
    `${TEXT.replace('I am the vine. ', '')} I am the vine.`,
  ],
])('an earlier version brings back what others have just deleted: they have %s', (_, steps, expected) => {
  const sections = [{ ...SHARED.sections[0], id: 's', notes: rich(line(TEXT)) }];
  const open = (id: string) => createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann');
  const [ann, dan] = [open('ann'), open('dan')];
  // The notes say what the version contains. The state, taken at the same moment, says which
  // changes came after it.
  const [earlier, state] = [ann.notes('s'), ann.state()];
  for (const text of steps) {
    dan.writePlain('s', text);
    hear(ann, dan.since(), 'dan');
  }
  ann.restoreNotes('s', earlier, Date.now(), state);
  hear(dan, ann.since(), 'ann');
  for (const live of [ann, dan]) expect(live.plain('s')).toBe(expected);
});

test('an earlier version leaves a sentence as it stands in which others are writing, and words were replaced', () => {
  const lines = (text: string) => rich(line('He came.'), line(text));
  const sections = [
    { ...SHARED.sections[0], id: 's', notes: lines('The king sent for the old man. He went.') },
  ];
  const open = (id: string) => createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann');
  const [ann, ben] = [open('ann'), open('ben')];
  const [earlier, state] = [ann.notes('s'), ann.state()];
  ben.writePlain('s', ben.plain('s').replace('old', 'old and tired'));
  hear(ann, ben.since(), 'ben');
  // Two of these words are in the sentence in which Ben is writing, the third is in the next one.
  // Going back word by word in the first would mix old and new around his addition, so it stays as
  // it is, while "stayed" becomes "went" again.
  for (const [word, other] of [
    ['The king', 'This ruler'],
    ['sent', 'asked'],
    ['went', 'stayed'],
  ] as const)
    ann.writeNotes('s', ann.notes('s').replace(word, other));
  ann.restoreNotes('s', earlier, Date.now(), state);
  hear(ben, ann.since(), 'ann');
  for (const live of [ann, ben])
    expect(live.plain('s')).toBe('He came.\nThis ruler asked for the old and tired man. He went.');
});

test.each(['ann', 'cara'])(
  'an earlier version that comes and goes again leaves whole what %s writes on another page, and all that was there comes back',
  (writer) => {
    const lines = (...texts: string[]) => rich(...texts.map((text) => line(text)));
    const shared = {
      ...SHARED,
      sections: [
        { ...SHARED.sections[0], id: 's', notes: lines('The sign is new.', 'It hangs by the door.') },
      ],
    };
    const open = (id: string) => createLiveText(Y, shared as typeof SHARED, id, 'ann');
    const [desk, other] = [open('ann'), open(writer)];
    desk.writeNotes('s', lines('The sign is in my hall.', 'It hangs by the door.'));
    hear(other, desk.since(), 'ann');
    let typed = '';
    function write(words: string): void {
      const text = other.plain('s');
      // The first words go behind "hall.", all later ones behind everything typed so far. Each
      // call relies on the typed words still standing together, so a version that tore them apart
      // would already show in the next step.
      const at = text.indexOf(typed || 'hall.') + (typed || 'hall.').length;
      other.writePlain('s', text.slice(0, at) + words + text.slice(at), at + words.length);
      typed += words;
      hear(desk, other.since(), writer);
    }
    const restore = (notes: string, state?: string) => {
      desk.restoreNotes('s', notes, Date.now(), state);
      hear(other, desk.since(), 'ann');
    };
    write(' Is there a psalm that mentio');
    const [before, state] = [desk.notes('s'), desk.state()];
    restore(lines('An old beginning.'));
    // No state is given with this version. The line that she was writing in is gone, but her
    // unfinished sentence stays and stands behind the new beginning.
    expect(desk.plain('s')).toMatch(/^An old beginning\. +Is there a psalm that mentio$/);
    write('ns buckets');
    // The version taken before comes with its state. It holds the sentence only as far as
    // "mentio", and must neither cut off "ns buckets" nor put the beginning in a second time.
    restore(before, state);
    write(' at all?');
    for (const live of [desk, other])
      expect(live.plain('s')).toBe(
        'The sign is in my hall. Is there a psalm that mentions buckets at all?\nIt hangs by the door.',
      );
  },
);

test('two paragraphs of somebody else can be joined', () => {
  const [ann, ben] = ['ann', 'ben'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [LiveText, LiveText];
  ann.writePlain('s1', 'Whoever\nabides');
  hear(ben, ann.since(), 'ann');
  // A space takes the place of the break that Ann wrote. After the update has gone there and back,
  // neither copy may have made two paragraphs of it again.
  ben.writePlain('s1', 'Whoever abides');
  hear(ann, ben.since(), 'ben');
  hear(ben, ann.since(), 'ann');
  for (const live of [ann, ben]) expect(live.plain('s1')).toBe('Whoever abides');
});

test('what is being added to a paragraph that its owner cuts stands in one of its own', () => {
  const shared = {
    ...SHARED,
    sections: [{ ...SHARED.sections[0], id: 's', notes: rich(line('One.'), line('Two.'), line('Three.')) }],
  };
  const [ann, ben, cara] = ['ann', 'ben', 'cara'].map((id) =>
    createLiveText(Y, shared as typeof SHARED, id, 'ann'),
  ) as [LiveText, LiveText, LiveText];
  ben.writePlain('s', ben.plain('s').replace('Two.', 'Two. Ben'));
  // Ann cuts the paragraph without having heard that Ben has begun to write in it. Her words go,
  // his stay. They need a line of their own, or they would run into "One." or "Three.".
  ann.writeNotes('s', rich(line('One.'), line('Three.')), 'One.\n'.length);
  for (const live of [ben, cara]) hear(live, ann.since(), 'ann');
  for (const live of [ann, cara]) hear(live, ben.since(), 'ben');
  ben.writePlain('s', ben.plain('s').replace('Ben', 'Ben adds.'));
  for (const live of [ann, cara]) hear(live, ben.since(), 'ben');
  for (const live of [ann, ben, cara]) expect(live.plain('s')).toBe('One.\nBen adds.\nThree.');
});

test.each([
  ['nobody', 'there'],
  ['ann', 'there'],
  ['both', 'there'],
  ['nobody', 'elsewhere'],
  ['ann', 'elsewhere'],
  ['both', 'elsewhere'],
])(
  'a paragraph that its owner cuts has at its end what Ben adds meanwhile; %s has heard of it when she puts it in again %s',
  (heard, place) => {
    const [before, cut, after] = [line('One.'), line('God is good', 'bold'), line('Three.')];
    const section = { ...SHARED.sections[0], id: 's', notes: rich(before, cut, after) };
    const [ann, ben] = ['ann', 'ben'].map((id) =>
      createLiveText(Y, { ...SHARED, sections: [section] } as typeof SHARED, id, 'ann'),
    ) as [LiveText, LiveText];
    const write = (words: string, behind: string) =>
      ben.writePlain('s', ben.plain('s').replace(behind, behind + words));
    // Says who hears of the other: `ann` lets her alone hear Ben, `both` lets each hear the other,
    // and `nobody` lets no update through.
    const meet = (who = 'both') => {
      if (who === 'both') hear(ben, ann.since(), 'ann');
      if (who !== 'nobody') hear(ann, ben.since(), 'ben');
    };
    ann.writeNotes('s', rich(before, after), 'One.\n'.length);
    write(' to all, and', 'good');
    meet(heard);
    // Read again after the meeting, because what is left of the cut paragraph depends on it: if
    // Ann has heard of Ben's addition, it may stand among the other blocks, and it has to stay
    // there when she puts hers back.
    const [first, ...others] = JSON.parse(ann.notes('s')).content;
    const isBack = place === 'there';
    const now = isBack ? [first, cut, ...others] : [first, ...others, cut];
    ann.writeNotes('s', rich(...now), isBack ? 'One.\nGod is good'.length : undefined);
    meet();
    // He goes on behind "and", which he finds in his own copy. The two halves of his addition are
    // written before and after the paragraph has come back, and still have to make one sentence.
    write(' his mercy', 'and');
    meet();
    for (const live of [ann, ben]) {
      const whole = 'God is good to all, and his mercy';
      expect(live.plain('s')).toBe(isBack ? `One.\n${whole}\nThree.` : `One.\nThree.\n${whole}`);
      expect(live.notes('s')).toContain('bold');
    }
  },
);

// The number is the caret that comes with each text. In the lines "One." and "Three." 5 is the
// start of the second, where the cut was made, and 11 is the end, which says nothing of the cut.
// 16 is the end of all three lines.
test.each<[string, [string, number][]]>([
  [
    'cuts and puts elsewhere',
    [
      ['One. Three.', 5],
      ['One. Three. Two.', 16],
    ],
  ],
  // The page looks a moment later.
  [
    'cuts with quick keys',
    [
      ['One. Three.', 11],
      ['One. Three. Two.', 16],
    ],
  ],
  ['moves at once', [['One. Three. Two.', 16]]],
])('a paragraph that its owner %s, while another adds to it, takes the addition along', (_, steps) => {
  const lines = (text: string) => rich(...text.split(' ').map((words) => line(words)));
  const shared = {
    ...SHARED,
    sections: [{ ...SHARED.sections[0], id: 's', notes: lines('One. Two. Three.') }],
  };
  const [ann, ben] = ['ann', 'ben'].map((id) => createLiveText(Y, shared as typeof SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
  ];
  ben.writePlain('s', ben.plain('s').replace('Two.', 'Two. Ben'));
  // Both steps are done before Ann hears of the addition. So it has to follow a paragraph that, as
  // far as the letters go, was deleted in one place and typed anew in another.
  for (const [text, caret] of steps) ann.writeNotes('s', lines(text), caret);
  hear(ben, ann.since(), 'ann');
  hear(ann, ben.since(), 'ben');
  ben.writePlain('s', ben.plain('s').replace('Ben', 'Ben adds.'));
  hear(ann, ben.since(), 'ben');
  for (const live of [ann, ben]) expect(live.plain('s')).toBe('One.\nThree.\nTwo. Ben adds.');
});

test('who goes on behind words that were cut has them before, also where the space behind these is lost', () => {
  const lines = (text: string) => rich(...text.split('|').map((words) => line(words)));
  const sections = [{ ...SHARED.sections[0], id: 's', notes: lines('The law came.|The Son.') }];
  const [ann, ben] = ['ann', 'ben'].map((id) =>
    createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann'),
  ) as [LiveText, LiveText];
  const write = (words: string, behind: string) => {
    ben.writePlain('s', ben.plain('s').replace(behind, behind + words));
    hear(ann, ben.since(), 'ben');
  };
  write(' It came while we', 'came.');
  // The cut takes all before Ben's last word, with the space between, so "we" alone is left at the
  // head of the line.
  ann.writeNotes('s', lines('we|The Son.'), 0);
  hear(ben, ann.since(), 'ann');
  hear(ann, ben.since(), 'ben');
  // The cut words are put in at the end without the space that stood behind "while". "we" has to
  // move there and get a space, or the next `write` would not find "while we" in Ben's copy and
  // would add nothing.
  ann.writeNotes('s', lines(`${ann.plain('s').replace('\n', '|')}|The law came. It came while`));
  hear(ben, ann.since(), 'ann');
  write(' were far', 'while we');
  for (const live of [ann, ben])
    expect(live.plain('s')).toBe('\nThe Son.\nThe law came. It came while we were far');
});

/** Two who have the same lines, each with what moves a sentence behind a line, and what tells the other of it. */
function twoWith(...lines: string[]) {
  const notes = rich(...lines.map((text) => line(text)));
  const sections = [{ ...SHARED.sections[0], id: 's', notes }];
  const [ann, ben] = ['ann', 'ben'].map((id) => {
    const live = createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann');
    /** Puts words in the place of others, and leaves the caret there. */
    function replace(words: string, others: string): void {
      // The first place where the words stand is taken. If they aren't there, the text stays as it
      // is, so a wrong guess shows only in the expectation.
      const text = live.plain('s');
      const at = text.indexOf(words);
      live.writePlain('s', text.replace(words, others), at + others.length);
    }
    // Two writes, as with cutting and pasting by hand: for a moment the sentence stands nowhere.
    function move(sentence: string, behind: string): void {
      replace(sentence, '');
      replace(behind, behind + sentence);
    }
    return { id, live, replace, move };
  }) as [Writer, Writer];
  interface Writer {
    id: string;
    live: LiveText;
    replace(words: string, others: string): void;
    move(sentence: string, behind: string): void;
  }
  function meet(): void {
    for (let round = 0; round < 3; round++) {
      // Both updates are taken before either is heard, so the two really cross. The further rounds
      // carry over what a copy changes by itself on hearing the other, such as words that it moves
      // along.
      const told = [ann, ben].map(({ live }) => live.since());
      hear(ben.live, told[0] ?? '', 'ann');
      hear(ann.live, told[1] ?? '', 'ben');
    }
  }
  return { ann, ben, meet, texts: () => [ann, ben].map(({ live }) => live.plain('s')) };
}

test('a sentence stays where it was when each of two moves one of those before it in the same moment', () => {
  const { ann, ben, meet, texts } = twoWith('One.', 'Two.', 'Three.');
  ann.replace('Two.', 'Two. Ann came.');
  meet();
  ben.replace('Ann came.', 'Ann came. Ben ran. Ben sat down.');
  meet();
  // Sets only the date forward, by four seconds, so that the moves are no longer made in the same
  // breath as the typing before them.
  vi.setSystemTime(Date.now() + 4000);
  ben.move(' Ben ran.', 'Three.');
  ann.move(' Ann came.', 'One.');
  meet();
  vi.useRealTimers();
  // "Ben sat down." was typed behind the two sentences that now go up and down. It has lost both
  // neighbours and has to stay behind "Two.", following neither.
  expect(texts()).toEqual(Array(2).fill('One. Ann came.\nTwo. Ben sat down.\nThree. Ben ran.'));
});

test('a word that is put in the place of the first one goes along with its sentence, though others have cut that with the old one', () => {
  const { ann, ben, meet, texts } = twoWith('One. Two came. Three.', 'Four.');
  // Ben's "She" is put where "Two" stood. Ann, who doesn't know of it, cuts the sentence with the
  // old word and puts it in below. His word has to go there and replace hers, not stay behind
  // alone in the first line.
  ben.replace('Two', 'She');
  ann.replace('Two came. ', '');
  ann.replace('Four.', 'Four. Two came.');
  meet();
  expect(texts()).toEqual(Array(2).fill('One. Three.\nFour. She came.'));
});

test('what somebody begins behind a half sentence that they have moved stands behind all of it', () => {
  const { ann, ben, meet, texts } = twoWith('One.', 'Two.', 'Three.');
  ben.replace('Two.', 'Two. Ben saw ');
  meet();
  ben.replace('Ben saw ', 'Ben saw the lamp.');
  ann.replace('Two. Ben saw \n', '');
  ann.replace('Three.', 'Two. Ben saw \nThree.');
  hearOnly();
  function hearOnly(): void {
    hear(ben.live, ann.live.since(), 'ann');
  }
  // Ann hasn't heard "the lamp." yet, so in her copy she writes directly behind "Ben saw ". Once
  // all is known, Ben's ending has to come before her sentence, because it completes the one she
  // moved.
  ann.replace('Ben saw ', 'Ben saw  Ann sang.');
  meet();
  expect(texts()).toEqual(Array(2).fill('One.\nTwo. Ben saw the lamp. Ann sang.\nThree.'));
});

test.each([true, false])(
  'a sentence that two have moved during an outage stands once, corrected or taken out as its writer has it: %s',
  (isCorrected) => {
    const { ann, ben, meet, texts } = twoWith('One.', 'Two.', 'Three.');
    ann.replace('Two.', 'Two. Ann came late. She sat.');
    meet();
    ann.move(' Ann came late. She sat.', 'One.');
    if (isCorrected) ann.replace('Ann came', 'She was');
    else ann.replace(' Ann came late.', '');
    // Ben moves the sentence as it was, without knowing of Ann's move or of her change. The result
    // has one copy, in Ann's place and with her change. Where she took a sentence out, his pasting
    // must not bring it back.
    ben.move(' Ann came late. She sat.', 'Three.');
    meet();
    const words = isCorrected ? ' She was late. She sat.' : ' She sat.';
    expect(texts()).toEqual(Array(2).fill(`One.${words}\nTwo.\nThree.`));
  },
);

test.each([true, false])(
  'a sentence that two have cut stands where the last of them puts it in, corrected as it was meanwhile: %s',
  async (isCorrected) => {
    const { ann, ben, meet, texts } = twoWith('One.', 'Two.', 'Three.');
    ann.replace('Two.', 'Two. Ann came late.');
    meet();
    // Both cut the same words without hearing each other. Ann puts them in again under "One.", and
    // Ben does so later under "Three.", so the last place counts.
    for (const one of [ann, ben]) one.replace(' Ann came late.', '');
    ann.replace('One.', 'One. Ann came late.');
    if (isCorrected) ann.replace('Ann came', 'She was');
    meet();
    ben.replace('Three.', 'Three. Ann came late.');
    // Waiting for a resolved promise lets work run that was put off to the end of the current
    // turn, before the two exchange updates again.
    await Promise.resolve();
    meet();
    const words = isCorrected ? 'She was' : 'Ann came';
    expect(texts()).toEqual(Array(2).fill(`One.\nTwo.\nThree. ${words} late.`));
  },
);

test('who corrects the beginning of their sentence while others have its line in hand has it so in its place', () => {
  const { ann, ben, meet, texts } = twoWith('One.', 'Two.', 'Three.');
  ben.replace('Two.', 'Two. Ben saw the');
  meet();
  ben.replace('saw the', 'saw the lamp.');
  ann.replace('Two. Ben saw the', '');
  meet();
  // At this moment the line is cut and not yet put in anywhere. Ben's correction has to be
  // remembered until Ann puts in the old words, and then take the place of "Ben saw" there.
  ben.replace('Ben saw', 'He held');
  ann.replace('Three.', 'Three. Two. Ben saw the');
  meet();
  expect(texts()).toEqual(Array(2).fill('One.\n\nThree. Two. He held the lamp.'));
});

test('what somebody is adding to a paragraph that goes to another section follows when they have written it', () => {
  vi.useFakeTimers();
  const sections = ['One.', 'Two.'].map((text, index) => ({
    ...SHARED.sections[0],
    id: `s${index}`,
    notes: rich(line(text)),
  }));
  const [ann, ben] = ['ann', 'ben'].map((id) =>
    createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann'),
  ) as [LiveText, LiveText];
  function meet(): void {
    hear(ann, ben.since(), 'ben');
    hear(ben, ann.since(), 'ann');
  }
  // `plain` is handed to `map` by itself, so it has to work without its object, and must not mind
  // the index that comes as a second argument.
  const texts = () => [ann, ben].map((live) => ['s0', 's1'].map(live.plain));
  ben.writePlain('s0', 'One. It was deep,');
  meet();
  ben.writePlain('s0', 'One. It was deep, and he');
  ann.writePlain('s0', '');
  ann.writePlain('s1', 'Two. One. It was deep,');
  meet();
  // Ben still writes in the section that Ann has emptied, because what he was adding there has
  // stayed behind. It shall go over to the other section once he has finished.
  ben.writePlain('s0', `${ben.plain('s0')} had none.`);
  // Five seconds in which nobody writes. After that a copy may move words by itself, so two more
  // meetings are needed to tell the other of it.
  vi.advanceTimersByTime(5000);
  for (let round = 0; round < 2; round++) meet();
  vi.useRealTimers();
  expect(texts()).toEqual(Array(2).fill(['', 'Two. One. It was deep, and he had none.']));
});

test('what is just being begun behind a line that its owner drags comes to no other one', () => {
  // The three lines are alike but for their last word. A comparison by letters could take the
  // moved line for a changed one, and Ben's beginning would then land behind the sheep or the son.
  const [sheep, coin, son] = [line('This is a sheep.'), line('This is a coin.'), line('This is a son.')];
  const shared = {
    ...SHARED,
    sections: [{ ...SHARED.sections[0], id: 's', notes: rich(sheep, coin, son) }],
  };
  const [ann, ben] = ['ann', 'ben'].map((id) => createLiveText(Y, shared as typeof SHARED, id, 'ann')) as [
    LiveText,
    LiveText,
  ];
  ben.writePlain('s', ben.plain('s').replace('coin.', 'coin. She swept'));
  ann.writeNotes('s', rich(coin, sheep, son), 0);
  hear(ben, ann.since(), 'ann');
  hear(ann, ben.since(), 'ben');
  for (const live of [ann, ben])
    expect(live.plain('s')).toBe('This is a coin. She swept\nThis is a sheep.\nThis is a son.');
});

test('a word stays corrected with which somebody is just beginning a sentence', () => {
  const [ann, ben] = ['ann', 'ben'].map((id) => createLiveText(Y, SHARED, id, 'ann')) as [LiveText, LiveText];
  for (const letter of '\nTeh Lord is') ben.writePlain('s1', ben.plain('s1') + letter);
  hear(ann, ben.since(), 'ben');
  // The correction is made in two steps that are sent one by one: first the word goes, then the
  // right one is typed. In between, Ben's sentence has lost its beginning, and the new word has to
  // be taken as that and not as something before it.
  ann.writePlain('s1', ann.plain('s1').replace('Teh', ''));
  hear(ben, ann.since(), 'ann');
  ann.writePlain('s1', ann.plain('s1').replace(' Lord', 'The Lord'));
  hear(ben, ann.since(), 'ann');
  expect(ben.plain('s1')).toBe('Grace\nfirst\nsecond\nend\nThe Lord is');
});

test('who writes in a point whose words are cut goes on with them where they are put in', () => {
  const sections = [{ ...SHARED.sections[0], id: 's', notes: rich(list('One.', 'God is', 'Three.')) }];
  const [ann, ben] = ['ann', 'ben'].map((id) =>
    createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann'),
  ) as [LiveText, LiveText];
  const write = (words: string, behind: string) =>
    ben.writePlain('s', ben.plain('s').replace(behind, behind + words));
  write(' g', 'God is');
  hear(ann, ben.since(), 'ben');
  // The words go but their point stays, so there is an empty line in the middle. Ann hasn't heard
  // the last letter typed, and cuts only "God is g".
  ann.writePlain('s', 'One.\n\nThree.', 'One.\n'.length);
  write('o', 'God is g');
  vi.setSystemTime(Date.now() + 4000);
  hear(ben, ann.since(), 'ann');
  vi.useRealTimers();
  // Each of these writes looks in Ben's own copy for all that he has typed. If his words were torn
  // apart by the cut or by the pasting, nothing would be found and letters would be lacking at the
  // end.
  write('o', 'God is go');
  ann.writePlain('s', 'One.\n\nThree.\nGod is g');
  hear(ben, ann.since(), 'ann');
  write('d', 'God is goo');
  hear(ann, ben.since(), 'ben');
  for (const live of [ann, ben]) expect(live.plain('s')).toBe('One.\n\nThree.\nGod is good');
});

// Each row has the two copies and then the text that should come of them. What both contain stands
// once, and what only one contains is kept. "Grace" as a line of its own stays beside "Grace and
// truth.", while "One. Two went o" is the beginning of the same sentence and is not kept a second
// time.
test.each<[string, string, string, string]>([
  ['the same', 'One. Two. Three.', 'One. Two. Three.', 'One. Two. Three.'],
  ['more', 'One. Two.', 'One. Two. Three.', 'One. Two. Three.'],
  ['less', 'One. Two. Three.', 'One. Two.', 'One. Two. Three.'],
  ['a beginning', 'One. Two went on.', 'One. Two went o', 'One. Two went on.'],
  ['a short line', 'One.\nGrace and truth.', 'One.\nGrace', 'One.\nGrace\nGrace and truth.'],
  ['something else', 'One. Two.', 'One. Three.', 'One. Two. Three.'],
  ['a new line', 'One.\nTwo.', 'One.\nTwo.\nThree.', 'One.\nTwo.\nThree.'],
  [
    'a paragraph behind an open sentence',
    'One. Grace is free',
    'One. Grace is free\nIt is for all.',
    'One. Grace is free\nIt is for all.',
  ],
  ['a new paragraph', 'One. Two.', 'One. Two.\nThree.', 'One. Two.\nThree.'],
  [
    'an end and a new paragraph',
    'One. Grace is free',
    'One. Grace is free.\nIt is for all.',
    'One. Grace is free.\nIt is for all.',
  ],
  ['a correction', 'One great. Amen.', 'One great. Amen. So be it.', 'One great. Amen. So be it.'],
])(
  'of two copies that the user has written on alone, of which the other has %s, all stands once',
  (_, first, second, expected) => {
    const shared = {
      id: 'row',
      sections: [{ id: 's', type: 'point', title: '', notes: 'One.', verses: [] }],
    };
    const live = createLiveText(Y, shared, 'ann', 'ann');
    const state = live.state();
    // Both copies are measured from the same state, taken before the first comes in. The second
    // thus doesn't count as having deleted what the first has just added.
    for (const notes of [first, second]) live.bringCopy([{ id: 's', notes }], state);
    expect(live.plain('s')).toBe(expected);
  },
);

test('what another member has written is no reason to leave out the same words of the user’s own', () => {
  const shared = { id: 'row', sections: [{ id: 's', type: 'point', title: '', notes: 'One.', verses: [] }] };
  const [ann, ben] = [createLiveText(Y, shared, 'ann', 'ann'), createLiveText(Y, shared, 'ben', 'ann')];
  const state = ann.state();
  ben.writePlain('s', 'One. Amen.');
  hear(ann, ben.since(), 'ben');
  ann.bringCopy([{ id: 's', notes: 'One. Amen.' }], state);
  // The words stand twice here, unlike in the test above: the first "Amen." is Ben's, the second
  // is Ann's own, and equal letters don't make them the same words.
  expect(ann.plain('s')).toBe('One. Amen. Amen.');
});

test.each(['Ann', 'Mal'])(
  'a subpoint that %s begins stays whole where somebody else adds a point meanwhile',
  (name) => {
    const [ann, ben] = [createLiveText(Y, SHARED, name), createLiveText(Y, SHARED, 'Ben')];
    const write = (live: LiveText, ...points: object[]) =>
      live.writeNotes(
        's1',
        rich(line('Grace', 'bold'), { type: 'bulletList', content: points }, line('end')),
      );
    // The point "second" with a list below it. The later `content` replaces the one that `item`
    // gives.
    const withBelow = (text: string) => ({ ...item('second'), content: [line('second'), list(text)] });
    // Ann begins with an empty third point and then moves it below the second, as an editor does
    // when a point is indented. Ben makes an empty third point of his own at the same place, so
    // the two must not be taken for one.
    write(ann, item('first'), item('second'), item(''));
    for (const text of ['', 'for', 'for the lamps']) write(ann, item('first'), withBelow(text));
    for (const text of ['', 'Salt']) write(ben, item('first'), item('second'), item(text));
    hear(ann, ben.since(), 'Ben');
    // Where "Salt" stands to the subpoint is left open, so the lines are sorted. That each is
    // whole and there once is what counts, and the next expectation checks that the subpoint is
    // still a list below.
    expect(ann.plain('s1').split('\n').sort()).toEqual([
      'Grace',
      'Salt',
      'end',
      'first',
      'for the lamps',
      'second',
    ]);
    expect(ann.notes('s1')).toContain(JSON.stringify(list('for the lamps')));
  },
);

test('a word that somebody has put in the place of another goes along with its line, which others have moved during an outage', () => {
  const notes = (...lines: string[]) => rich(...lines.map((text) => line(text)));
  const poor = 'He knows the poor ones.';
  const shared = {
    id: 'row',
    sections: [
      { id: 's1', type: 'point', title: '', notes: notes(poor, 'He waits.', 'He stays.'), verses: [] },
    ],
  };
  const [ann, ben] = [createLiveText(Y, shared, 'Ann'), createLiveText(Y, shared, 'Ben')];
  ben.writePlain('s1', 'He waits.\nHe stays.', 0);
  // The line is put in again below "He waits.". The caret is 34: ten for that line with its break,
  // and twenty-four for the moved one with its break.
  ben.writePlain('s1', `He waits.\n${poor}\nHe stays.`, `He waits.\n${poor}\n`.length);
  const late = 'He knows the late ones.';
  // Ann types the new word letter by letter in the place of the old one. In her copy the line
  // hasn't moved, so her letters belong to a line that Ben has deleted and written again.
  for (const text of ['l', 'la', 'lat', 'late'])
    ann.writeNotes('s1', notes(poor.replace('poor', text), 'He waits.', 'He stays.'));
  // What is gone comes with the first message, whatever that brings.
  hear(ann, ben.since(ben.known()), 'Ben');
  hear(ann, ben.since(ann.known()), 'Ben');
  hear(ben, ann.since(ben.known()), 'Ann');
  expect([ann.plain('s1'), ben.plain('s1')]).toEqual(Array(2).fill(`He waits.\n${late}\nHe stays.`));
});

test('a sentence that somebody has written anew stays whole where others move it, and take that back', () => {
  const old = 'So we hold on in the dark, too. That is the whole sermon.';
  const anew = 'We hold on in the dark as well. And that is the whole sermon for tonight.';
  const notes = (words: string) => rich(line('Grace is here.'), line(words), line('Let us pray.'));
  const shared = {
    id: 'row',
    sections: [{ id: 's1', type: 'point', title: '', notes: notes(old), verses: [] }],
  };
  const [ann, ben] = [createLiveText(Y, shared, 'Ann'), createLiveText(Y, shared, 'Ben')];
  const said: [LiveText, string, string][] = [];
  ann.listen({ onWritten: (update) => said.push([ben, update, 'Ann']), onChange() {}, onHeads() {} });
  ben.listen({ onWritten: (update) => said.push([ann, update, 'Ben']), onChange() {}, onHeads() {} });
  const exchange = () => {
    // Hearing an update can make a copy write something itself, which joins the end of this queue.
    // The loop therefore runs until nothing is left, and not just over what was there at the
    // start.
    for (let next = said.shift(); next; next = said.shift()) hear(...next);
  };
  // A quick writer's letters come several at once.
  for (let end = 0; end < anew.length + 5; end += 5) ann.writeNotes('s1', notes(anew.slice(0, end)));
  exchange();
  const edits = ben.ownEdits('s1');
  const rest = 'Grace is here.\nLet us pray.';
  for (const text of [rest, `${rest}\n${anew}`]) {
    // Edits that follow quickly on each other would be gathered into one step of undo. This ends
    // the step, so that the cut and the pasting can be taken back one by one.
    edits.stopCapturing();
    ben.writePlain('s1', text, text.length);
    exchange();
  }
  // Back twice, forward twice and back twice again, which ends before Ben's cut. The functions are
  // called without their object, so `undo` and `redo` must not need it. Ann's sentence has to
  // survive each way and stand in its old place at the end.
  for (const travel of [edits.undo, edits.undo, edits.redo, edits.redo, edits.undo, edits.undo]) {
    travel();
    exchange();
  }
  expect([ann.plain('s1'), ben.plain('s1')]).toEqual(Array(2).fill(`Grace is here.\n${anew}\nLet us pray.`));
});

test('points that somebody adds behind another stay in the list when the one above that goes meanwhile', () => {
  const [ann, ben] = [createLiveText(Y, SHARED), createLiveText(Y, SHARED)];
  // The break before "end" is the place right behind "second", the last point of the list. What is
  // typed there with a break first becomes a further point.
  let at = ben.plain('s1').indexOf('\nend');
  for (const letter of '\nthird\nfourth') {
    const text = ben.plain('s1');
    at = ben.writePlain('s1', text.slice(0, at) + letter + text.slice(at), at + 1) || 0;
  }
  // Ann removes the first point without having heard of the new ones. They hang on the list
  // through the point above them, and must not end up as paragraphs or in a list of their own.
  ann.writeNotes('s1', rich(line('Grace', 'bold'), list('second'), line('end')));
  hear(ann, ben.since());
  expect(JSON.parse(ann.notes('s1'))).toEqual(
    JSON.parse(rich(line('Grace', 'bold'), list('second', 'third', 'fourth'), line('end'))),
  );
});

test.each([
  ['', 0],
  ['', 2],
  ['One.\n\nTwo.', 0],
  ['One.\n\nTwo.', 2],
])('two who begin in one empty line of %j have a line each, the one %i letters later', (text, later) => {
  const notes = rich(...text.split('\n').map((words) => (words ? line(words) : { type: 'paragraph' })));
  const sections = [{ ...SHARED.sections[0], id: 's', notes }];
  // The start of the empty line. In "One.\n\nTwo." the two breaks stand at 4, so this gives 5. An
  // empty text has none, and -1 + 1 gives 0, which is right there too.
  const begin = text.indexOf('\n\n') + 1;
  const writers = ['ann', 'ben'].map((id) => {
    const live = createLiveText(Y, { ...SHARED, sections } as typeof SHARED, id, 'ann');
    // `heard` gathers what this writer has written and the other hasn't been given yet.
    const writer = { live, id, caret: begin, words: `${id} came here.`, heard: [] as string[] };
    live.listen({
      onWritten: (update) => void writer.heard.push(update),
      onChange(_, move) {
        // A change that comes from the other can shift the text, so the caret has to be moved
        // along. Otherwise the next letter would go into the other's words.
        if (move) writer.caret = move(caretAt(writer.caret)).focus;
      },
      onHeads() {},
    });
    return writer;
  });
  const [ann, ben] = writers as [(typeof writers)[0], (typeof writers)[0]];
  // Twenty steps are enough: each has fourteen letters, and the one who begins two steps later is
  // done by the sixteenth. The remaining steps only send and hear.
  for (let step = 0; step < 20; step++) {
    for (const writer of step < later ? [ann] : writers) {
      const { live, caret, words } = writer;
      const [letter = '', ...rest] = words;
      const now = live.plain('s');
      if (letter) live.writePlain('s', now.slice(0, caret) + letter + now.slice(caret), caret + 1);
      writer.words = rest.join('');
      writer.caret = caret + letter.length;
    }
    // What is typed goes out by the word.
    const isSent = step % 6 === 5 || step > 15 || later > 0;
    for (const [one, other] of isSent
      ? ([
          [ann, ben],
          [ben, ann],
        ] as const)
      : [])
      for (const update of one.heard.splice(0)) other.live.apply({ update, by: one.id });
  }
  const lines = ['ann came here.', 'ben came here.'];
  const whole = (own: string[]) => text.replace(/^$/m, own.join('\n'));
  // Who comes first is left open, but each line has to be whole and both have to stand where the
  // empty one was. The last expectation then asks that both copies have chosen the same order.
  expect([whole(lines), whole(lines.toReversed())]).toContain(ann.live.plain('s'));
  expect(ben.live.plain('s')).toBe(ann.live.plain('s'));
});

test('the lines of two who begin in one empty section at once stay together, each below the other’s', () => {
  const shared = { id: 'row', sections: [{ id: 's1', type: 'point', title: '', notes: '', verses: [] }] };
  const [ann, ben] = [createLiveText(Y, shared), createLiveText(Y, shared)];
  const [annsWords, bensWords]: [string[], string[]] = [[], []];
  ann.listen({ onWritten: (update) => annsWords.push(update), onChange() {}, onHeads() {} });
  ben.listen({ onWritten: (update) => bensWords.push(update), onChange() {}, onHeads() {} });
  for (const [live, words] of [
    [ann, 'Abide.\nStay.'],
    [ben, 'Bear fruit.\nGive it.'],
  ] as const)
    for (let end = 1; end <= words.length; end++) live.writePlain('s1', words.slice(0, end), end);
  // Each writes all of it before anything is exchanged. What the hearing causes to be written is
  // added to the same lists, so the loop ends only when both are empty.
  while (annsWords.length + bensWords.length > 0) {
    for (const update of annsWords.splice(0)) hear(ben, update);
    for (const update of bensWords.splice(0)) hear(ann, update);
  }
  const lines = ['Abide.\nStay.', 'Bear fruit.\nGive it.'];
  // Either order will do, as long as the two lines of one writer aren't parted by a line of the
  // other.
  expect([lines.join('\n'), lines.toReversed().join('\n')]).toContain(ann.plain('s1'));
  expect(ben.plain('s1')).toBe(ann.plain('s1'));
});
