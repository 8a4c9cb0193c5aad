/*
 * Checks that what two devices have made of the same earlier text or list comes together without
 * loss. The first tests hand `joinPlainTexts` and `joinListed` the earlier version, then this
 * side's, then the other's. The later ones send one pair of corrections through `mergeSince` for
 * five stores, each with its own shape of record, and the last joins a very long text.
 */
import { expect, test } from 'vitest';
import { messagesStore } from '../../journey/core/messages';
import { userNotesStore } from '../../read/core/user-notes';
import { readingPlansStore } from '../../reading-plans/core/form';
import { notesForm as strongsNotes } from '../../strongs/core/notes-form';
import { notesForm as wordNotes } from '../../wordstudy/core/notes-form';
import { joinListed, joinPlainTexts } from './join-lists';
import type { StoreForm } from './synced-store';
import { mergeSince } from './versions';

// Each row has the earlier text, both later ones and the result. `undefined` stands where no join
// is possible: both put another word in place of "love", or one emptied a text that the other went
// on with.
test.each([
  [
    'A man went out to sow.',
    'One man went out to sow.',
    'A man went out to reap.',
    'One man went out to reap.',
  ],
  ['One. Two.', 'One. Two. Three.', 'One. Two. Four.', 'One. Two. Three. Four.'],
  ['One.\n\nTwo.', 'One!\n\nTwo.', 'One.\n\nTwo.\n\nThree.', 'One!\n\nTwo.\n\nThree.'],
  ['One two three.', 'One three.', 'One two four.', 'One four.'],
  ['God is love.', 'God is light.', 'God is spirit.', undefined],
  ['God is love.', 'God is great love.', 'God is true love.', 'God is great true love.'],
  ['One.', 'Zero.\nOne. Two.', 'One. Three.', 'Zero.\nOne. Two. Three.'],
  ['One. Two.', 'One.\n\nTwo!', 'One. Two. Three.', 'One.\n\nTwo! Three.'],
  ['Milk, eggs', 'Milk, eggs, bread', 'Milk, eggs, wine', 'Milk, eggs, bread, wine'],
  ['', 'Begun here.', 'And there.', 'Begun here.\nAnd there.'],
  ['List:\n', 'List:\nbread\n', 'List:\nwine\n', 'List:\nbread\nwine\n'],
  ['He came', 'He came late', 'Four days', undefined],
  ['God is love. He is light.', '', 'God is love. He is spirit.', undefined],
])('"%s" becomes "%s" here and "%s" there', (was, here, there, both) => {
  expect(joinPlainTexts(was, here, there)).toBe(both);
});

test('where one word was changed by both, what either has added stays', () => {
  const versions = ['God is love. End.', 'God is light. End. Mine.', 'God is spirit. End. Theirs.'] as const;
  // The callback settles only the place where both differ: "light" wins over "spirit", while
  // "Mine." and "Theirs." both stay. Without it, such a clash gives `undefined`, as in the table
  // above.
  expect(joinPlainTexts(...versions, (_, ours) => ours)).toBe('God is light. End. Mine. Theirs.');
});

test('of a list, what was taken out stays out, and what was changed on both sides is there twice', () => {
  // That `b` and `c` still stand on one side doesn't bring them back, since the earlier list had
  // them, too; `e` is new and stays.
  const joined = joinListed(['a', 'b', 'c', 'd'], ['a', 'b', 'c', 'd', 'e'], ['a', 'd']);
  expect(joined).toEqual(['a', 'd', 'e']);
  expect(joinListed(['a', 'b'], ['a', 'x'], ['a', 'y'])).toEqual(['a', 'x', 'y']);
});

const [was, here, there, both] = [
  'A man went out.',
  'One man went out.',
  'A man went in.',
  'One man went in.',
];
type Written = { text: string; at: number; writers: Record<string, number> };
type Case = [name: string, form: unknown, make: (note: Written) => unknown];
/**
 * The reading plan has its text as a list of days, one word each, so the joined words needn't
 * stand in one string.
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
    // Still has `home: 1`, so neither version knows of the other's correction.
    const train = versionOf(there, 2, { home: 1, train: 2 });
    const joined = mergeSince(form, base, home, train);
    // Both devices must come to the same value, whichever side each takes for its own.
    expect(mergeSince(form, base, train, home)).toEqual(joined);
    const text = JSON.stringify(joined);
    // Takes the expected words as this store spells them in JSON. Without a match, the empty
    // string would split the text into single letters, and the count below would fail.
    const words = JSON.stringify(versionOf(both, 0, {})).match(/(One.*?in\.)/)?.[0] ?? '';
    // Two pieces mean that the words occur exactly once.
    expect(text.split(words).length).toBe(2);
    expect(text).not.toContain('out.');
    // Neither of the two comes back, wherever it still lies.
    for (const old of [home, train]) expect(form.merge(old, joined)).toEqual(form.merge(joined, joined));
  },
);

test('a text of millions of letters is joined like any other', () => {
  const lines = Array.from({ length: 200_000 }, (_, index) => `Line ${index} of a text that was pasted.`);
  const [ours, others] = [
    ['Mine.', ...lines],
    [...lines, 'Theirs.'],
  ];
  const both = ['Mine.', ...lines, 'Theirs.'].join('\n');
  // Compared outside of `toBe`, so that a failure doesn't print millions of letters.
  expect(joinPlainTexts(lines.join('\n'), ours.join('\n'), others.join('\n')) === both).toBe(true);
});
