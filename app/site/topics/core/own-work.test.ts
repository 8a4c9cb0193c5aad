/*
 * Checks what a search of somebody's own texts finds once it knows what the query means. Each test
 * makes up the answers of the top search, turns them into a meaning with `meantBy`, and hands that
 * to `searchWithPassages` as a callback, so the two are tried together without the top search
 * running. Some give `partlyFound` the same callback, for the line that tells of a partial result.
 * Expected lists are compared in order, so they fix the ranking as well.
 */
import { expect, test } from 'vitest';
import { asSearched } from '../../lib/basics/searched';
import { type OtherWords, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { readPassages } from '../../lib/bible/references';
import { placesOf, VERSES } from '../../lib/bible/verse-places';
import type { Answer, Found } from '../../shared/quick-answers/answers';
import { meantBy } from './own-work';

/**
 * The table below names these by their places, counted from 0, so a new one belongs at the end.
 */
const notes = [
  'Funeral: Psalm 23 and John 14:1-3 at the graveside',
  'Budget: $10 a week for flowers',
  'The lawyer’s question (Luke 10:25)',
  'By heart, with the children: Exodus 20:1-17',
  'Perdón',
  'Week 3: some were divorced, and a question on Matthew 19',
  'The Lord’s shepherd boy: my first sermon on what David is',
  'Honour thy father, Ephesians 6:2',
  'Logos and rhema',
  'Methuselah\nHe lived 969 years',
  'Judas\nThirty pieces of silver, and a kiss. John 13:27',
  'A box for Noah’s animals\nWood, glue',
].map((text) => ({ text }));

const wordsOf = ({ text }: { text: string }) => asSearched(text);
const verse = (ref: string, text = ''): Answer => ({ ref, text });
const topic = (name: string): Answer => ({ topic: name, references: 9 });
const person = (name: string): Answer => ({ topic: name, references: 9, isPerson: true });
/** As they come for a field: all verses that aren't guessed answer the text. */
function foundIn(answers: Answer[]): Found {
  const relevance = new Float32Array(VERSES);
  for (const passage of answers.flatMap((answer) =>
    'ref' in answer && !answer.isGuess ? readPassages(answer.ref) : [],
  )) {
    const [first, last] = placesOf(passage);
    // `fill` stops before its end, so `last + 1` takes in the last verse of the passage.
    relevance.fill(2, first, last + 1);
  }
  return { answers, relevance };
}
const guess = (answer: Answer): Answer => ({ ...answer, isGuess: true });

// “Exodus 20:1-17” has more than one verse and counts as a story, so its reference is searched for
// whether or not the query is a sentence; a guessed single verse, as for “king david and
// bathsheeba”, adds nothing. In the question about the ark, “Noah's” loses its ending and finds
// place 11, which cites no verse. John finds nothing, as `peopleIn` drops a name with which the
// name of a book ends. Greek letters make `meantBy` search for the transliteration, hence place 8.
test.each<[string, Answer[], number[]]>([
  ['ten commandments', [], []],
  ['ten commandments', [verse('Exodus 20:1-17'), topic('LAW')], [3]],
  ['"ten commandments"', [], []],
  ['person', [topic('RESPECT OF PERSONS')], []],
  ['pardon', [topic('PARDON')], [4]],
  ['budgte', [guess(topic('MONEY'))], [1]],
  ['can a divorced person remarry', [topic('DIVORCE'), verse('Luke 10:25')], [5, 2]],
  ['king david and bathsheeba', [guess(verse('Exodus 20:3'))], []],
  ['the lord is my shepherd', [verse('Psalms 23:1', 'The LORD is my shepherd'), topic('LORD')], [0, 6]],
  ['honor your father and mother', [verse('Ephesians 6:2', 'Honour thy father and mother')], [7]],
  ['λόγος', [{ word: 'G3056', translit: 'lógos', gloss: 'word' }], [8]],
  ['how old was Methuselah when he died', [verse('Genesis 5:27')], [9]],
  ['who betrayed Jesus for thirty pieces of silver', [verse('Matthew 26:14-16')], [10]],
  ["how long was Noah's family in the ark", [verse('Genesis 8:13-19'), person('NOAH')], [11]],
  ['who wrote what John saw on Patmos', [verse('Revelation 1:9'), person('JOHN')], []],
])('"%s" finds in somebody’s own work what is meant by it, or nothing', (query, answers, places) => {
  const found = searchWithPassages(
    notes,
    query,
    wordsOf,
    () => [],
    () => meantBy(query, foundIn(answers)),
  );
  expect(found).toEqual(places.map((place) => notes[place]));
});

/**
 * The first text has words for several of the queries, but far apart: 30 times 26 characters stand
 * between its “drunken” and “life” and its “sins” and “death”.
 */
const kept = [
  `Pentecost\nThese are not drunken, but full of life. ${'And they heard him speak. '.repeat(30)}The remission of sins after his death.`,
  'Shipwreck\nThe soldiers swim ashore, Acts 27:42-44',
  'Wine and drunkenness\nIs any drink wrong?',
  'After death\nPresent with the Lord',
  'The Comforter\nThe Holy Ghost, whom the Father will send',
  'Caught up together\n1 Thessalonians 4:16',
  'Take no thought for the morrow\nI worry at night',
  'Scribes\nThey teach in the temple',
  'Jerusalem falls\nTitus destroyed the temple',
].map((text) => ({ text }));

// “Row” stands in “morrow” only by chance, so the shipwreck comes first, which has no such letters
// and is found by its citation of Acts 27:42-44.
test.each<[string, Answer[], string[]]>([
  ['is it a sin to get drunk', [topic('DRINK')], ['Wine and drunkenness', 'Pentecost']],
  ['life after death', [topic('DEATH')], ['After death', 'Pentecost']],
  ['what happens when we die', [topic('DEATH')], ['After death', 'Pentecost']],
  ['holy spirit', [topic('HOLY SPIRIT')], ['The Comforter']],
  ['when was the temple destroyed', [topic('TEMPLE')], ['Jerusalem falls', 'Scribes']],
  ['sermon about worry', [topic('SERMON')], ['Take no thought for the morrow']],
  ['row', [verse('Acts 27:42-44')], ['Shipwreck', 'Take no thought for the morrow']],
  ['rapture', [topic('SECOND COMING'), verse('1 Thessalonians 4:16-17')], ['Caught up together']],
  [
    'you shall rise to the clouds',
    [verse('1 Corinthians 15:52'), verse('1 Thessalonians 4:16'), topic('CLOUD')],
    ['Caught up together'],
  ],
])('"%s" finds what is meant before what a long text has by chance', (query, answers, names) => {
  const found = searchWithPassages(
    kept,
    query,
    wordsOf,
    () => [],
    () => meantBy(query, foundIn(answers)),
  );
  expect(found.map(({ text }) => text.split('\n')[0])).toEqual(names);
});

test('what is somebody’s is found before a word that others only happen to have', () => {
  const texts = [
    'All the days of my life',
    'Finding God’s will\nAsk him',
    'Knowing the will of God',
    'God will provide',
    'I will praise God',
    'God is love',
    'God so loved the world',
    'God sees me',
  ].map((text) => ({ text }));
  const meaningOf = () => meantBy('', foundIn([topic('GUIDANCE')]));
  // Places 1 and 2 speak of “God’s will” and “the will of God”; in “God will provide” the same
  // word is a mere helping verb.
  for (const query of ["how do i know god's will for my life", "god's will for my life"])
    expect(searchWithPassages(texts, query, wordsOf, () => [], meaningOf)).toEqual(texts.slice(1, 3));
});

test.each<[string, Answer[], string | undefined]>([
  ['can a divorced person remarry', [topic('DIVORCE')], 'divorced'],
  ['the lord is my shepherd', [verse('Psalms 23:1')], undefined],
  ['flowers for a week in June', [topic('FLOWERS')], 'flowers week'],
])('for "%s", the field says if it has found only a part', (query, answers, part) => {
  const meaningOf = () => meantBy(query, foundIn(answers));
  const found = searchWithPassages(notes, query, wordsOf, () => [], meaningOf);
  // Without this, a missing remark could also come of finding nothing.
  expect(found).not.toEqual([]);
  expect(partlyFound(found, query, wordsOf, () => [], meaningOf)).toEqual(
    part && `Nothing has all these words. Shown is what has “${part}”.`,
  );
});

test('a slip for another form of a word finds what is meant, and so does what the topics call otherwise', () => {
  const texts = [
    'Good news for shepherds\nMary keeps it in her heart',
    'For Ruth and Daniel\nA marriage is no race',
    'With hope\nWe grieve otherwise',
    'A letter from Greifswald',
  ].map((text) => ({ text }));
  const found = (query: string, otherWords: OtherWords) => {
    const meaningOf = () => meantBy(query, { answers: [topic('LOVE')], otherWords });
    const ones = searchWithPassages(texts, query, wordsOf, () => [], meaningOf);
    return [ones[0], partlyFound(ones, query, wordsOf, () => [], meaningOf)];
  };
  expect(found('maried', { spelt: 'married' })).toEqual([texts[1], undefined]);
  expect(found('wedding', { name: 'marriage' })).toEqual([texts[1], undefined]);
  expect(found('greiving', { spelt: 'grieving' })).toEqual([texts[2], undefined]);
  // “Greif” begins “Greifswald”, so the text with the letters as typed still comes first, whatever
  // the other spelling finds.
  expect(found('greif', { spelt: 'grief' })).toEqual([texts[3], undefined]);
});

test('a list of chapters is found for what they are about, and not for what stands in one of their verses', () => {
  const texts = ['Job 38; Psalm 104; Genesis 1', 'Genesis 1'].map((text) => ({ text }));
  const found = ([ref, weight]: [ref: string, weight: number]) => {
    const relevance = new Float32Array(VERSES);
    for (const [first, last] of readPassages(ref).map(placesOf)) relevance.fill(weight, first, last + 1);
    const meaningOf = () => meantBy('', { answers: [topic('DIVORCE')], relevance });
    return searchWithPassages(texts, 'divorce', wordsOf, () => [], meaningOf);
  };
  // With all of Genesis 1 on the subject, both are found, but the text with that chapter alone
  // comes before the one that lists three.
  expect(found(['Genesis 1:1-31', 2])).toEqual(texts.toReversed());
  // One verse at 0.8 is enough for the single chapter, but not for the list; at 0.4 it is enough
  // for neither.
  expect(found(['Genesis 1:27', 0.8])).toEqual(texts.slice(1));
  expect(found(['Genesis 1:27', 0.4]), 'where a verse merely touches it').toEqual([]);
});

test('behind what has the very word comes what cites a verse on it, and not one that merely touches it', () => {
  const texts = ['Tom’s marriage', 'For our wedding: Ruth 1:16', 'Ruth 2:4'].map((text) => ({ text }));
  const relevance = new Float32Array(VERSES);
  // Without `as const`, each pair would be an array of `string | number`, and neither
  // `readPassages` nor `fill` could take its part of it.
  for (const [ref, weight] of [['Ruth 1:16', 0.6] as const, ['Ruth 2:4', 0.5] as const])
    for (const [first, last] of readPassages(ref).map(placesOf)) relevance.fill(weight, first, last + 1);
  const meaningOf = () => meantBy('', { answers: [topic('MARRIAGE')], relevance });
  // The first has the word itself. Of the two that only cite a verse, Ruth 1:16 with 0.6 is found
  // and Ruth 2:4 with 0.5 is left out, so the limit lies between them.
  expect(searchWithPassages(texts, 'marriage', wordsOf, () => [], meaningOf)).toEqual(texts.slice(0, 2));
});
