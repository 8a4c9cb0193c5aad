/*
 * Checks how two versions that went their own ways from one earlier text are joined again. Two
 * tables run `joinPlainTexts` on whole texts, and later tests give it a resolver for words changed
 * on both sides, or go through `joinListed` and `joinTyped`. The store tests take another path:
 * one neutral note is turned into the shape of each store, read by its `parse`, and joined by
 * `mergeSince`. They share the table `cases`, whose order counts, since the second of them runs on
 * its first four entries. No test leaves anything behind for the next.
 */
import { expect, test } from 'vitest';
import { messagesStore } from '../../../journey/core/messages';
import { userNotesStore } from '../../../read/core/user-notes';
import { readingPlansStore } from '../../../reading-plans/core/form';
import { notesForm as strongsNotes } from '../../../strongs/core/notes-form';
import { notesForm as wordNotes } from '../../../wordstudy/core/notes-form';
import type { StoreForm } from '../synced-store';
import { mergeSince } from '../versions';
import { joinListed, joinPlainTexts, joinTyped } from './texts';

// Each row has the earlier text, ours, the others' and what is expected of both. `undefined` means
// that there is no joined text: from “God is love.” one made “light” and the other “spirit”, and
// no resolver is given here to choose. Where both add something at the same place, ours comes
// first, as in “One. Two. Three. Four.” So these rows run in one direction only: with the sides
// exchanged, such additions may change places.
test.each([
  [
    'A man went out to sow.',
    'One man went out to sow.',
    'A man went out to reap.',
    'One man went out to reap.',
  ],
  ['One. Two.', 'One. Two. Three.', 'One. Two. Four.', 'One. Two. Three. Four.'],
  ['One.', 'One. Two. ', 'Zero. One.', 'Zero. One. Two. '],
  ['One.\n\nTwo.', 'One!\n\nTwo.', 'One.\n\nTwo.\n\nThree.', 'One!\n\nTwo.\n\nThree.'],
  ['One two three.', 'One three.', 'One two four.', 'One four.'],
  ['God is love.', 'God is light.', 'God is spirit.', undefined],
  ['God is love.', 'God is great love.', 'God is true love.', 'God is great true love.'],
  ['One.', 'Zero.\nOne. Two.', 'One. Three.', 'Zero.\nOne. Two. Three.'],
  ['One. Two.', 'One.\n\nTwo!', 'One. Two. Three.', 'One.\n\nTwo! Three.'],
  ['Milk, eggs', 'Milk, eggs, bread', 'Milk, eggs, wine', 'Milk, eggs, bread, wine'],
  ['Ruth came,', 'Ruth came, and stayed', 'Ruth came, as promised', 'Ruth came, and stayed as promised'],
  ['“Come:”', '“Come:” he said', '“Come:” she said', '“Come:” he said she said'],
  // Both go on from half a sentence, which was left with a space behind it.
  ['Ruth walked ', 'Ruth walked.', 'Ruth walked on, alone.', 'Ruth walked on, alone.'],
  ['We come with ', 'We come with songs.', 'We come with gifts.', 'We come with songs. gifts.'],
  ['He knows her ', 'He knows her\n\nNew.', 'He knows her name.', 'He knows her name.\n\nNew.'],
  [
    'We know that road (',
    'We know that road ( He gives her water.',
    'We know that road (desk 45).',
    'We know that road (desk 45). He gives her water.',
  ],
  ['', 'Begun here.', 'And there.', 'Begun here.\nAnd there.'],
  ['List:\n', 'List:\nbread\n', 'List:\nwine\n', 'List:\nbread\nwine\n'],
  ['He came', 'He came late', 'Four days', undefined],
  ['God is love. He is light.', '', 'God is love. He is spirit.', undefined],
  // What both still have stands there once, wherever they have put it.
  ['One. Two.', 'One. Two!', 'Two. Three.', 'Two! Three.'],
  ['One. Two. Three.', 'Two. One. Three.', 'Two. Three. One.', 'Two. One. Three.'],
  ['One. Two. Three.', 'Two. Three. One.', 'Two. Three.', 'Two. Three.'],
  ['One. Two. Three.', 'Two. Three. One.', 'One more. Two. Three.', 'Two. Three. One more.'],
  ['One\nTwo\nThree', 'Three\nOne\nTwo', 'One\nThree\nTwo', 'Three\nOne\nTwo'],
  ['One.\n\nTwo.\n\nThree.', 'Three.\n\nOne.\n\nTwo.', 'One.\n\nTwo.', 'One.\n\nTwo.'],
  ['One two three.', 'Two one three.', 'Two three one.', undefined],
  // One makes one sentence of two, or two of one.
  [
    'He rose early. And he went out to pray.',
    'He rose early, and he went out to pray.',
    'He rose very early. And he went out to pray.',
    'He rose very early, and he went out to pray.',
  ],
  [
    'He rose early and he went out to pray.',
    'He rose early. And he went out to pray.',
    'He rose very early and he went out to pray alone.',
    'He rose very early. And he went out to pray alone.',
  ],
  [
    'He rose. He prayed. He left.',
    'He rose, he prayed. He left.',
    'He rose. He prayed, he left.',
    'He rose, he prayed, he left.',
  ],
  // Unfinished words in the midst of a line are no part of the sentence behind them.
  [
    'She stood. The captain was clean. He ran.',
    'She stood. Elisha beli The captain was clean. He ran.',
    'She stood. He went home. He ran.',
    'She stood. Elisha beli He went home. He ran.',
  ],
  [
    'She stood. The captain was clean.',
    'She stood. (Luke 4:27) The captain was clean.',
    'She stood.',
    'She stood. (Luke 4:27)',
  ],
  [
    'Elisha believed in The captain was clean. He ran.',
    'Elisha believed in the Jordan. The captain was clean. He ran.',
    'Elisha believed in The captain was healed. He ran.',
    'Elisha believed in the Jordan. The captain was healed. He ran.',
  ],
  [
    'He went into Gehazi ran.',
    'He went into the water without a word. Gehazi ran.',
    'He went into The captain came back to Gehazi ran.',
    'He went into the water without a word. The captain came back to Gehazi ran.',
  ],
  ['We pray. Amen.', 'We pray.', 'We pray. And all said Amen.', undefined],
  // Marking isn't writing.
  ['She stood. He tore it.', 'She stood. He **tore** it.', 'She stood. All wept.', 'She stood. All wept.'],
  ['She stood.\n\nHe tore it.', 'She stood.\n\nHe **tore** it.', 'She stood.', 'She stood.'],
  ['Christ is rissen.', '**Christ is rissen.**', 'Christ is risen.', '**Christ is risen.**'],
  // A sentence that was broken off on one device, and finished on the other.
  [
    'They wait.',
    'They wait. Five have thought of',
    'They wait. Five have thought of oil.',
    'They wait. Five have thought of oil.',
  ],
  ['Five have', 'Five have thought o', 'Five have thought of oil.', 'Five have thought of oil.'],
  [
    'They came.',
    'They came. God is love.',
    'They came. John says God is love and light.',
    'They came. God is love. John says God is love and light.',
  ],
  ['Read:', 'Read:\nthe psalm 1', 'Read:\nthe psalm 12', 'Read:\nthe psalm 1\nthe psalm 12'],
  // One has taken out a text and brought it back, while the other went on in it.
  ['', 'He knows the name.', 'He knows the name already.', 'He knows the name already.'],
  [
    '',
    'She stood. The captain was clean.',
    'She stood. Elisha beli The captain was clean.',
    'She stood. Elisha beli The captain was clean.',
  ],
  // A sentence takes along what the other has made of it, and what stood there alone stays.
  [
    'He saw him far off.\n\nA ring was given.\n\nThe end.',
    'A ring was given.\n\nThe end.\n\nHe saw him coming far off.',
    'He saw him far off, and ran.\n\nA ring was given.\n\nThe end.',
    'A ring was given.\n\nThe end.\n\nHe saw him coming far off, and ran.',
  ],
  [
    '# One\n\nA.\n\nB.\n\n# Two\n\nC.',
    '# Two\n\nC.\n\n# One\n\nA.\n\nB.',
    '# One\n\nA.\n\nB.\n\nNew.\n\n# Two\n\nC.',
    '# Two\n\nC.\n\n# One\n\nA.\n\nB.\n\nNew.',
  ],
  // One rearranges what stands below a heading, and the other moves that with all below it.
  [
    '# One\n\nA.\n\nB.\n\n# Two\n\nC.',
    '# One\n\nB.\n\nA.\n\n# Two\n\nC.',
    '# Two\n\nC.\n\n# One\n\nA.\n\nB.',
    '# Two\n\nC.\n\n# One\n\nB.\n\nA.',
  ],
  [
    '# One\n\nA.\n\nB.\n\n# Two\n\nC.',
    '# Two\n\nC.\n\n# One\n\nA.\n\nB.',
    '# One\n\nB.\n\n# Two\n\nC.\n\nA.',
    '# Two\n\nC.\n\nA.\n\n# One\n\nB.',
  ],
])('"%s" becomes "%s" here and "%s" there', (was, here, there, both) => {
  // The texts are compared to the letter, so spaces and empty lines count, too: “Zero. One. Two. ”
  // has to keep the space at its end.
  expect(joinPlainTexts(was, here, there)).toBe(both);
});

// The first string of a row is only its title; the four behind it are the earlier text, ours, the
// others' and the expected one. These rows run in both directions, so a new one belongs here only
// if its result doesn't depend on whose version comes first.
test.each([
  [
    'a heading begun at the end stays there, though another line is moved',
    '# A|1|2|3',
    '# A|1|2|3|# B|4',
    '# A|3|1|2',
    '# A|3|1|2|# B|4',
  ],
  [
    'what goes on with a part comes before what begins the next',
    '# A|1',
    '# A|1|2',
    '# A|1|# B|3',
    '# A|1|2|# B|3',
  ],
  [
    'a point goes on before the next, and the list before what stands below it',
    '- read|- pray',
    '- read|  - daily|- pray|- sing',
    '- read|- give|- pray|The end',
    '- read|  - daily|- give|- pray|- sing|The end',
  ],
  [
    'what comes from another part stays above a heading that is begun there',
    '# A|1|# B|2|3',
    '# A|1|3|# B|2',
    '# A|1|# C|4|# B|2|3',
    '# A|1|3|# C|4|# B|2',
  ],
  [
    'what is written below a point follows it',
    '- A|- B|- C',
    '- B|- C|- A',
    '- A|  - new|- B|- C',
    '- B|- C|- A|  - new',
  ],
  [
    'two points that are put below each other',
    '- A|- B|- C',
    '- B|  - A|- C',
    '- A|  - B|- C',
    '  - A|  - B|- C',
  ],
  [
    'a heading is made a point, and stands there once',
    '# A|1|# B|2',
    '- A|1|# B|2',
    '# A|1|3|# B|2',
    '- A|1|3|# B|2',
  ],
  [
    'a part stays in which somebody has written while another took it out',
    '# A|1|# B|2|# C|3',
    '# A|1|# C|3',
    '# A|1|# B|2|4|# C|3',
    '# A|1|# B|2|4|# C|3',
  ],
])('%s', (_, ...lines) => {
  // A bar stands for a line break, so “# A|1|2” is a text of three lines, and no text in this
  // table can have a bar of its own. If a row leaves out a text, the default makes it an empty
  // one, and the row is tested with that.
  const [was = '', here = '', there = '', both = ''] = lines.map((line) => line.replaceAll('|', '\n'));
  expect(joinPlainTexts(was, here, there)).toBe(both);
  // Both directions expect the same text, so the message is needed to tell which of them failed.
  expect(joinPlainTexts(was, there, here), 'the other way round').toBe(both);
});

// The resolver gets the words as they were, ours and the others', and here it takes ours. It
// decides between “light” and “spirit” only: “Theirs.” stays, although it comes from the side that
// gave way.
test('where one word was changed by both, what either has added stays', () => {
  const versions = ['God is love. End.', 'God is light. End. Mine.', 'God is spirit. End. Theirs.'] as const;
  expect(joinPlainTexts(...versions, (_, ours) => ours)).toBe('God is light. End. Mine. Theirs.');
});

test('where one word was changed by both, or taken out by one, only that sentence gives way', () => {
  // An empty list means that our side has taken the words out. Then the others' words are taken,
  // so that leaving something out never wins over what was written.
  const keepWritten = (_: string[], ours: string[], others: string[]) => (ours.length > 0 ? ours : others);
  // Our side moves the first sentence below the second and drops the heading, while the other side
  // only adds “at home” to that heading. The move has to stay, and the heading comes back with the
  // words added to it.
  const was = 'He wept for joy.\n\nA ring was given.\n\n# The feast';
  const moved = 'A ring was given.\n\nHe wept for joy.';
  const named = 'He wept for joy.\n\nA ring was given.\n\n# The feast at home';
  expect(joinPlainTexts(was, moved, named, keepWritten)).toBe(
    'A ring was given.\n\nHe wept for joy.\n\n# The feast at home',
  );
  // Each side has changed another sentence, and ours has also dropped the second one. “Read
  // aloud.” stands because the others left that sentence as it was; “Pray daily.” comes back
  // because they went on writing in it.
  expect(joinPlainTexts('Read.\n\nPray.', 'Read aloud.', 'Read.\n\nPray daily.', keepWritten)).toBe(
    'Read aloud.\n\nPray daily.',
  );
  // “Sing.” has no word in common with the sentence in whose place it stands. So it doesn't push
  // out what the other side made of that sentence: both stay, ours first, in one line.
  const written = joinPlainTexts(
    'Read Mark.\n\nPray.',
    'Sing.\n\nPray.',
    'Read Mark aloud.\n\nPray.',
    keepWritten,
  );
  expect(written).toBe('Sing. Read Mark aloud.\n\nPray.');
  const [long, longer] = ['He wept for joy over his son.', 'He wept long for joy over his son.'];
  // Here ours is the same sentence made shorter. It stands alone, and the “long” that the other
  // side put into it is gone with the rest.
  expect(joinPlainTexts(long, 'He wept.', longer, keepWritten)).toBe('He wept.');
});

test('of a list, what was taken out stays out, and what was changed on both sides is there twice', () => {
  // The others took out “b” and “c”, and ours added “e”. Neither side undoes what the other did:
  // “a” and “d” are left, and “e” follows.
  const joined = joinListed(['a', 'b', 'c', 'd'], ['a', 'b', 'c', 'd', 'e'], ['a', 'd']);
  expect(joined).toEqual(['a', 'd', 'e']);
  // An entry counts as a whole. To change “b” is to take it out and put in another, so “x” and “y”
  // both stay, with ours first.
  expect(joinListed(['a', 'b'], ['a', 'x'], ['a', 'y'])).toEqual(['a', 'x', 'y']);
  // Only ours has changed the order, so its order holds, and “a”, which was moved, is there once.
  expect(joinListed(['a', 'b', 'c'], ['x', 'c', 'a'], ['a', 'c'])).toEqual(['x', 'c', 'a']);
});

/**
 * One side changes the first word and the other the last, so the join needs both. The reading plan
 * makes a day of each word, which is why all four texts have four words. The test below looks for
 * “One”, “in.” and “out.” by themselves, so other texts here need other patterns there.
 */
const [was, here, there, both] = [
  'A man went out.',
  'One man went out.',
  'A man went in.',
  'One man went in.',
];
/**
 * What all the stores have in common: a text, the time of its last change, and for each device the
 * time up to which its writing is in it. Each `make` puts these under the names of its own store.
 */
type Written = { text: string; at: number; writers: Record<string, number> };
type Case = [name: string, form: unknown, make: (note: Written) => unknown];
/**
 * The reading plan has to stay last, because a later test leaves it out by taking the first four.
 * The forms are `unknown` as their stores hold values of different types.
 */
const cases: Case[] = [
  ['a verse', userNotesStore, ({ text, at, writers }) => ({ 'JHN.3.16': { t: text, m: at, writers } })],
  [
    'a lemma',
    strongsNotes,
    ({ text, at, writers }) => ({ lemmas: { G1: { text, updatedAt: at, writers } } }),
  ],
  ['a word', wordNotes, ({ text, at, writers }) => ({ G1: { text, updated: at, writers } })],
  ['a message', messagesStore, ({ text, at, writers }) => [{ id: 'm', body: text, updatedAt: at, writers }]],
  [
    'a reading plan',
    readingPlansStore,
    ({ text, at, writers }) => ({
      custom_plans: [{ id: 'custom_1', name: 'Mark', days: text.split(' '), updatedAt: at, writers }],
    }),
  ],
];

test.each(cases)(
  'two corrections of one text on %s are in it once, on whichever device they meet',
  (_, anyForm, make) => {
    const form = anyForm as StoreForm<unknown>;
    const versionOf = (text: string, at: number, writers: Record<string, number>) =>
      form.parse(make({ text, at, writers }));
    const base = versionOf(was, 1, { home: 1 });
    const home = versionOf(here, 3, { home: 3 });
    // This device knows the writing of `home` only up to 1, and `home` at 3 knows nothing of
    // `train`. So neither version contains the other, and the later time of `home` must not let
    // its whole text win.
    const train = versionOf(there, 2, { home: 1, train: 2 });
    const joined = mergeSince(form, base, home, train);
    // Two devices may meet in either order and have to arrive at the same value, or they would go
    // on differing.
    expect(mergeSince(form, base, train, home)).toEqual(joined);
    const text = JSON.stringify(joined);
    // The words are cut out of a value made in the same way, so they look as they do in that
    // store: a plan has quotes and commas between its days.
    const words = JSON.stringify(versionOf(both, 0, {})).match(/(One.*?in\.)/)?.[0] ?? '';
    // Splitting gives one piece more than there are matches, so two pieces mean that the text is
    // there exactly once.
    expect(text.split(words).length).toBe(2);
    expect(text).not.toContain('out.');
    // Neither of the two comes back, wherever it still lies.
    for (const old of [home, train]) expect(form.merge(old, joined)).toEqual(form.merge(joined, joined));
  },
);

test.each(cases.slice(0, 4))(
  'of %s on which two devices give one word apart, that sentence alone stands there twice',
  (_, anyForm, make) => {
    const form = anyForm as StoreForm<unknown>;
    const versionOf = (text: string, at: number, writers: Record<string, number>) =>
      form.parse(make({ text, at, writers }));
    // Only the first sentence is changed, by both sides and in different words. The other two are
    // the same everywhere and so must not be doubled with it.
    const base = versionOf('The earth waits. Seed falls into it. It rains.', 1, { home: 1 });
    const home = versionOf('The earth is asleep. Seed falls into it. It rains.', 3, { home: 3 });
    const train = versionOf('The earth lies dark. Seed falls into it. It rains.', 2, { home: 1, train: 2 });
    const joined = mergeSince(form, base, home, train);
    expect(mergeSince(form, base, train, home)).toEqual(joined);
    // “asleep” stands only in the one version and “dark” only in the other, so finding each once
    // shows that both were kept. “Seed” and “rains” are in both versions, and once means that they
    // were joined.
    for (const words of ['asleep', 'dark', 'Seed', 'rains'])
      expect(JSON.stringify(joined).split(words), words).toHaveLength(2);
  },
);

test('a text of millions of letters is joined like any other', () => {
  // The number makes each line different from all others. To compare every line with every other
  // would take 40 billion steps, so the join has to do without that.
  const lines = Array.from({ length: 200_000 }, (_, index) => `Line ${index} of a text that was pasted.`);
  const [ours, others] = [
    ['Mine.', ...lines],
    [...lines, 'Theirs.'],
  ];
  const both = ['Mine.', ...lines, 'Theirs.'].join('\n');
  // Compared before `expect` sees them, so that a failure reports `false` instead of two texts of
  // millions of letters.
  expect(joinPlainTexts(lines.join('\n'), ours.join('\n'), others.join('\n')) === both).toBe(true);
});

test.each([
  { was: 'Ruth sees threshing', lagging: 'Ruth sees threshing 2', typed: 'Ruth sees threshing 29' },
  {
    was: 'The bar',
    lagging: 'The barley and the bar',
    typed: 'The barley and the barn',
  },
])(
  'a window that lags behind another one adds nothing to what is typed there: $typed',
  ({ was, lagging, typed }) => {
    // `joinTyped` isn't told which window lags, so the texts alone must show it, whichever comes
    // first. “threshing 2” is a stage on the way to “threshing 29” and must not be kept beside it,
    // whereas `joinPlainTexts` keeps both “the psalm 1” and “the psalm 12” in the table above.
    expect(joinTyped(was, lagging, typed)).toBe(typed);
    expect(joinTyped(was, typed, lagging)).toBe(typed);
  },
);

// The second text differs from the added lines only in its number. It must still be known as the
// old line, and not be taken for one that either side has changed.
test.each(['Ruth gleans.', 'Paid 17 for the hall.'])('what two put above “%s” is lines of each', (was) => {
  const [one, other] = ['Paid 23 for the hall.\n\n', 'Paid 21 for the hall.\n\n'];
  // Ours comes first, then the others', and the old line once below them. The two additions differ
  // only in 23 and 21, and still they are two lines and not two versions of one.
  expect(joinPlainTexts(was, one + was, other + was)).toBe(one + other + was);
});
