/*
 * Checks the search from its parts up to its order: how a text is made plain, what a typed pattern
 * matches in it, which texts a query finds, and which of them come first. Texts have to go through
 * `asSearched` before a pattern meets them, while queries are given as typed, since their
 * quotation marks decide how strictly they are meant.
 */
import { expect, test } from 'vitest';
import { asSearched, namedFirst, partFound, patternOf, searchIn } from './searched';

test.each([
  ['ελεος', 'Ἔλεος θέλω'],
  ['λογοσ', 'ὁ λόγος'],
  ['חסד', 'כִּי חֶסֶד חָפַצְתִּי'],
  ['חֶסֶד', 'חסד'],
  ['hesed', 'Ḥesed'],
  ["lord's", 'the LORD’s'],
])('"%s" is found in "%s"', (typed, text) => {
  expect(asSearched(text)).toContain(asSearched(typed));
});

// Quoted words may have other signs between them, so "Still, for ever: know!" matches across a
// dash and an asterisk. The optional space in `for ?ever` stays as it is, which lets "forever"
// match too.
test.each([
  ['savior', 'My Saviour'],
  ['favourite', 'A favorite verse'],
  ['forever', 'His mercy endureth for ever'],
  ['baptise', 'to baptize'],
  ['“of the Lord”', 'the day of the Lord'],
  ['"be still and know that i am god"', 'Be still, and know that I am God'],
  ['"Still, for ever: know!"', 'still forever — *know*'],
  ['counseled', 'We counselled him'],
  ['counselor', 'Wonderful, Counsellor'],
  ['counsellor', 'My counselor'],
  ['worshipping', 'Worshiping the Lord'],
  ['judgment', 'The last judgement'],
  ['fulfill', 'to fulfil all righteousness'],
  ['center', 'The centre of it'],
  ['defence', 'In defense of the faith'],
  ['dialog', 'A dialogue with Trypho'],
  ['grey', 'Gray hair'],
  ['dont be afraid', 'Don’t be afraid'],
  ['im weak', 'When I’m weak'],
  ['Gods will', 'On God’s will'],
  ['God’s will', 'gods will for me'],
  ['lovingkindness', 'Love, loving kindness'],
  ['loving-kindness', 'Thy lovingkindness is better than life'],
  ['loving kindness', 'His loving-kindness'],
  ['Beth-el', 'Jacob at Bethel'],
])('%s finds %s', (typed, text) => {
  expect(asSearched(text)).toMatch(patternOf(typed));
});

const textOf = ({ text }: { text: string }) => asSearched(text);
const sentences = ['Kindness is the harvest of patience', 'Patience first, then harvest', 'Harvest home'].map(
  (text) => ({ text }),
);

// Each stage is asked only if the one before finds nothing. "harvest of" stands in the first
// sentence as typed; "patience harvest" stands nowhere, so both words are sought apart. "home "
// fails as typed for its last space, and as a single word goes straight on to `nearlyIn`. A query
// wholly in quotation marks stops after the first stage.
test.each([
  ['harvest of', [0]],
  ['patience harvest', [0, 1]],
  ['Harvest pat', [0, 1]],
  ['harvest nothing', []],
  ['home ', [2]],
  ['a harvest of patient kindness today', [0]],
  ['verses about home', [2]],
  ['hravest', [0, 1, 2]],
  ['patiense frist', [1]],
  ['hoem', [2]],
  ['verses abuot harvest', [0, 1, 2]],
  ['three harvest', []],
  ['"hravest"', []],
  ['"of patience"', [0]],
  ['"patience harvest"', []],
  ['"of patience" harvest', [0]],
])('a search for "%s" finds what holds it, or else what holds its words', (typed, places) => {
  expect(searchIn(sentences, typed, textOf)).toEqual(places.map((place) => sentences[place]));
});

test('what has the words beside each other comes first', () => {
  const texts = ['God knew that he was there', 'Be still, and know that I am God'].map((text) => ({ text }));
  // The better text is given last, so the list's own order would fail here. It has "be still",
  // "still, and" and "and know" side by side.
  expect(searchIn(texts, 'be still and know im god', textOf)).toEqual(texts.toReversed());
});

// "logos" is found through its Greek letters: it becomes `λ[οω]γ[οω]σ`, which matches "λογοσ", as
// "λόγος" is searched.
test.each([
  ['forgiveness', 'To forgive is hard'],
  ['tithing', 'On tithes'],
  ['logos', 'ὁ λόγος'],
  ['anxiety', 'Be anxious for nothing'],
  ['anxious', 'My anxieties'],
  ['running', 'Run with patience'],
  ['prayed', 'When ye pray'],
  ['praying', 'On prayer'],
  ['obedient', 'Obedience'],
  ['courageous', 'Be of good courage'],
  ['loving', 'Love one another'],
  ['taught', 'What to teach'],
  ['happiness', 'Happy is the man'],
  ['shepard', 'The good shepherd'],
  ['nebakanezer', 'King Nebuchadnezzar’s dream'],
  ['farisees', 'The Pharisee and the publican'],
  ['neighbors', 'Love thy neighbour'],
  ['love your neighbor as yourself', 'Thou shalt love thy neighbour as thyself'],
  ['his mercy endures for ever', 'For his mercy endureth for ever'],
  ['neighbours', 'My neighbor'],
  ['baptised', 'To baptize'],
  ['centres', 'The center of it'],
  ['favorites', 'My favourite psalm'],
  ['Isaiah', 'As Esaias said'],
  ['travelling', 'Paul traveled'],
  ['catalogues', 'A catalog'],
  ['fulfilled', 'To fulfil the law'],
  ['mefiboshet', 'Mephibosheth ate at the king’s table'],
  ['cherubims', 'Two cherubim of gold'],
  ['shepard', 'The LORD is my shepherd, and he shared it'],
])('"%s" finds its other form in "%s"', (typed, text) => {
  // The second text has to stay out: with only one text in the list, a pattern that matches too
  // much would go unnoticed.
  expect(searchIn([{ text }, { text: 'Hats, cares and a letter' }], typed, textOf)).toEqual([{ text }]);
});

test.each([
  ['armor of god', 'god'],
  ['faithful god', undefined],
  ['gods faithfullness', undefined],
  ['abraham', undefined],
])('of "%s", what is found has only %s', (typed, part) => {
  const notes = ['God is faithful', 'To Abraham a son was promised', 'Rent'].map((text) => ({ text }));
  const found = searchIn(notes, typed, textOf);
  // `partFound` gives undefined for an empty list as well, so without this a search that finds
  // nothing would pass three of the rows.
  expect(found).not.toEqual([]);
  expect(partFound(found, typed, textOf)).toBe(part);
});

test('what is called so comes before what only holds the words', () => {
  const names = [
    'John 3:16',
    'On the Saviours of Israel',
    'Savior and Lord',
    'Notes',
    'The saviour',
    'Saviour',
  ];
  // By distance: 0 for the whole name, 1 for its beginning, 2 for the word further on, 3 for none.
  // Two names share 2 and two share 3, and these keep the order they were given in.
  const inOrder = [
    'Saviour',
    'Savior and Lord',
    'On the Saviours of Israel',
    'The saviour',
    'John 3:16',
    'Notes',
  ];
  expect(namedFirst(names, ' "savior"', (name) => name)).toEqual(inOrder);
});
