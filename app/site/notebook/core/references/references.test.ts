/*
 * Follows a typed reference through reading, naming and resolving to verses, then checks how cards
 * are matched, worded, stripped of notes and inserted into a text. The reference cases go through
 * one helper, which takes the first reference read and picks its verses from the book's JSON in
 * the built site, so they need that build on disk. The cases for matching, stripping, word cards
 * and insertion work on literals alone.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../../tools/testing/built';
import { readReferences } from '../../../lib/bible/references';
import { type Card, stripMarginalia, wordCard } from './cards';
import { withCard } from './inserting';
import { attachedBy, cardName, cardText, resolveVerses } from './parse';

/**
 * Gives undefined before any file is opened when nothing can be read from the typed text, so the
 * cases that are no reference never reach the disk.
 */
function look(typed: string) {
  const [reference] = readReferences(typed);
  if (!reference) return undefined;
  const rows = JSON.parse(readFileSync(`${SITE}/strongs/${reference.book.vfile}`, 'utf8'));
  return { name: cardName(reference), verses: resolveVerses(rows, reference.spec) };
}

// The name keeps the typed order, while the verses come sorted and keep duplicates:
// "jn.3:20,16-17,16" gives 3:16 twice, before 3:17 and 3:20. A bare number after a verse stays in
// that verse's chapter, so the 4 in "4:1-2,3:16,4" is 3:4.
test.each([
  ['John 3:16, 18', 'John 3:16,18', '3:16 3:18'],
  ['jn.3:20,16-17,16', 'John 3:20,16-17,16', '3:16 3:16 3:17 3:20'],
  ['John 4:1-2,3:16,4', 'John 4:1-2,3:16,4', '3:4 3:16 4:1 4:2'],
  ['Ps 117,134', 'Psalms Chapter 117,134', '117:1 117:2 134:1 134:2 134:3'],
  [' 1  Cor 13:4', '1 Corinthians 13:4', '13:4'],
  ['Song of Songs 2:1', 'Song of Solomon 2:1', '2:1'],
  ['gen1:1', 'Genesis 1:1', '1:1'],
  ['Jude 3', 'Jude 1:3', '1:3'],
  ['1Cor 13:4', '1 Corinthians 13:4', '13:4'],
  ['I Samuel 3:1', '1 Samuel 3:1', '3:1'],
  ['Song Of Solomon 2:1', 'Song of Solomon 2:1', '2:1'],
  ['Psalm 133-134', 'Psalms Chapter 133-134', '133:1 133:2 133:3 134:1 134:2 134:3'],
  ['John 3:35-4:2', 'John 3:35-4:2', '3:35 3:36 4:1 4:2'],
  ['John 3:16a,17–18', 'John 3:16a,17-18', '3:16 3:17 3:18'],
])('%s is %s', (typed, name, numbers) => {
  const found = look(typed);
  expect([found?.name, found?.verses.map(([chapter, verse]) => `${chapter}:${verse}`).join(' ')]).toEqual([
    name,
    numbers,
  ]);
});

// A range without its end is refused as a whole, not read as its first verse.
test.each(['John', 'Hezekiah 1', 'John 3:19-', ''])('"%s" is no reference', (typed) => {
  expect(look(typed)).toBeUndefined();
});

// The card has to cover all of the reference: 3:16 lies within 3:16-18, but one verse doesn't
// cover Psalm 23. The last two rows rule out comparing names as mere text, where "John 3:1" would
// be found in "John 3:16", and "John 3:16" in "1 John 3:16".
test.each([
  ['Jn 3:16', 'John 3:16-18', true],
  ['John 3:16, 18', 'John 3:16,18', true],
  ['Ps 23', 'Psalms Chapter 23', true],
  ['Psalm 23', 'Psalms 23:1', false],
  ['John 3:1', 'John 3:16', false],
  ['John 3:16', '1 John 3:16', false],
])('%s is attached by %s: %s', (ref, card, is) => {
  expect(attachedBy([{ ref: card }])(ref)).toBe(is);
});

test('a card has a paragraph for each verse', () => {
  // [^\n]+ keeps verse 16 within one paragraph, and 3:18 must follow right after the empty line,
  // so a stray verse 17 would fail here.
  expect(cardText(look('John 3:16,18')?.verses ?? [])).toMatch(
    /^3:16 For God so loved the world, [^\n]+life\.\n\n3:18 He that/,
  );
});

// A number with a dot, such as 3.3, starts the notes, with or without a plus before it. A plus
// alone cuts nothing, nor does 3:16 with its colon.
test.each([
  ['born again + 3.3 again: or, from above\n\n3:4 Nicodemus', 'born again'],
  ['born again 3.3 again: or', 'born again'],
  ['3:16 one + one', '3:16 one + one'],
])('the notes after %j are cut', (text, verse) => {
  expect(stripMarginalia(text)).toBe(verse);
});

test('a word becomes a card of what is known of it', () => {
  expect(
    wordCard({
      strong: 'G26',
      lemma: 'ἀγάπη',
      translit: 'agápē',
      gloss: 'love',
      def: 'affection',
      lang: 'G',
    }),
  ).toEqual({
    ref: 'G26 · ἀγάπη (agápē) — love',
    text: 'Greek lexicon entry · G26\nLemma: ἀγάπη\nTransliteration: agápē\nEnglish gloss: love\nDefinition: affection',
    sourceTool: "Strong's",
    insertOverride: 'ἀγάπη (agápē) — love\naffection',
  });
  // Without a lang, H1 still makes a Hebrew entry, and unknown fields leave no empty label behind.
  expect(wordCard({ strong: 'H1', def: 'father' })).toMatchObject({
    ref: 'H1',
    text: 'Hebrew lexicon entry · H1\nDefinition: father',
    insertOverride: 'father',
  });
  expect(wordCard({ strong: 'H1' })).not.toHaveProperty('insertOverride');
});

// Brackets mark the selection, empty ones a bare caret, and the bar shows where the caret ends up.
// Selected words stay, with the card below them. Plain text is split at the caret, but a list item
// stays whole with the card after its line; an empty item gives way to the card, and an indent is
// carried over to the card's lines.
test.each([
  ['[]', 'Ref\nText\n|'],
  ['one [] two', 'one  two\nRef\nText\n|'],
  ['One. [] Two.', 'One.\nRef\nText\n|\nTwo.'],
  ['- One. []Two.\nthree', '- One. Two.\nRef\nText\n|\nthree'],
  ['one\n\n[kept]\n', 'one\n\nkept\nRef\nText\n|'],
  // an empty line that was typed above stays
  ['one\n\n[]', 'one\n\nRef\nText\n|'],
  ['one\n[]', 'one\nRef\nText\n|'],
  ['one[]\ntwo', 'one\nRef\nText\n|\ntwo'],
  ['[]two', 'Ref\nText\n|\ntwo'],
  ['- one[]\n\t- two', '- one\nRef\nText\n|\n\t- two'],
  ['- one\n- []', '- one\nRef\nText\n|'],
  ['- one\n\t[]why', '- one\n\tRef\n\tText\n\t|\n\twhy'],
  ['one\n\t[]two', 'one\n\tRef\n\tText\n\t|\n\ttwo'],
  ['one\n\ttwo[]\n\tthree', 'one\n\ttwo\n\tRef\n\tText\n\t|\n\tthree'],
])('inserted into %j, a card has lines of its own, and so have the next words', (marked, result) => {
  // The note at the end of this text is missing from all results, so inserting has to strip it.
  const card: Card = { ref: 'Ref', text: 'Text + 1.1 note', sourceTool: '' };
  const body = marked.replace(/[[\]]/g, '');
  // The closing bracket stands one place too far, since the opening one before it is gone from the
  // body: in "one\n\n[kept]\n" they are at 5 and 10, which selects 5 to 9.
  const selected = { anchor: marked.indexOf('['), focus: marked.indexOf(']') - 1 };
  const { text, caret } = withCard({ text: body, caret: selected }, card);
  expect(`${text.slice(0, caret.focus)}|${text.slice(caret.focus)}`).toBe(result);
});
