/*
 * Checks the filters, the choices offered for them and the links to events and passages, working
 * from TIMELINE_EVENTS itself or from altered copies of its events. Most tests are tables: a query
 * or another filter goes in, and the ids that remain are compared with the row. What the top
 * search would find is never fetched; a case that needs it passes an answersFor with a fixed list.
 * The expectations therefore rest on the event data as much as on the code, and a changed event
 * can call for a changed row.
 */
import { expect, test } from 'vitest';
import { type BibleTimelineEvent, TIMELINE_EVENTS } from '../../bible/timeline-events';
import { bookName } from '../core/books';
import { hashEventId, refUrl } from '../links';
import { applyFilters, choicesOf, type Filters, NO_FILTERS } from './filters';

/**
 * Laid over NO_FILTERS, so a case names just the filters it is about. applyFilters keeps the order
 * of its events, so the ids come in the order of TIMELINE_EVENTS.
 */
const ids = (filters: Partial<Filters>) =>
  applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, ...filters }).shown.map(({ id }) => id);

// Each row asks whether one event is among those shown and says nothing of the others. The rows
// with false matter as much as those with true, for they keep the search from growing too loose:
// 'crucifiction' must still find crucifixion, but 'easter' must not be taken for a misspelt
// esther.
test.each<[Partial<Filters>, string, boolean]>([
  [{ query: 'GEN 3' }, 'fall', true],
  [{ query: 'GEN 3' }, 'joseph_egypt', true],
  [{ query: 'Genesis 3:' }, 'fall', true],
  [{ query: 'gn 3.6' }, 'fall', true],
  [{ query: 'Psalm 89' }, 'davidic_covenant', true],
  [{ query: 'Psalm 89' }, 'david_reign', false],
  [{ query: ' mORIAH ' }, 'isaac_offering', true],
  [{ query: '586 BC' }, 'fall_jerusalem', true],
  [{ query: 'noahs flood' }, 'flood', true],
  [{ query: 'pauls first journey' }, 'paul_first_journey', true],
  [{ query: 'damascus road', answersFor: () => [{ ref: 'Acts 9:1-19', text: '' }] }, 'paul_conversion', true],
  [{ query: 'crucifiction' }, 'crucifixion', true],
  [{ query: 'quien traiciono a jesus' }, 'gethsemane', true],
  [
    {
      query: 'who denied jesus',
      // An answer is either a topic with its number of references or a passage with its text, and
      // one list may mix the two.
      answersFor: () => [
        { topic: 'DENYING JESUS', references: 9 },
        { ref: 'Matthew 26:69-74', text: '' },
      ],
    },
    'gethsemane',
    true,
  ],
  [{ query: 'nebakanezer' }, 'first_exile', true],
  [{ query: 'david and goliaf' }, 'david_goliath', true],
  [{ query: 'return from exile' }, 'ezra_return', true],
  [{ query: 'captivity' }, 'first_exile', true],
  [{ query: 'babylonian captivity' }, 'first_exile', true],
  [{ query: 'egyptian plagues' }, 'ten_plagues', true],
  [
    {
      query: 'speaking in tongues',
      // The first answer is a topic and names no passage; pentecost has to be found all the same,
      // with Acts 2:4 in second place.
      answersFor: () => [
        { topic: 'TONGUES', references: 20 },
        { ref: 'Acts 2:4', text: 'and began to speak with other tongues' },
      ],
    },
    'pentecost',
    true,
  ],
  [
    {
      query: 'grace',
      // Matthew 5:3-11 belongs to the Sermon on the Mount, yet the event must stay out: for a word
      // as broad as this, a passage further down the answers isn't reason enough.
      answersFor: () => [
        { topic: 'GRACE', references: 90 },
        { ref: 'Ephesians 2:8', text: 'For by grace are ye saved' },
        { ref: 'Matthew 5:3-11', text: 'Blessed are the poor in spirit' },
      ],
    },
    'sermon_mount',
    false,
  ],
  [{ query: 'end times', answersFor: () => [{ topic: 'TIME', references: 9 }] }, 'judges_era', false],
  [{ query: 'easter', answersFor: () => [{ ref: 'John 20:1-18', text: '' }] }, 'esther', false],
  [{ query: 'xylophone' }, 'crucifixion', false],
  [{ query: 'shipwreck', answersFor: () => [{ ref: 'Acts 27:41', text: '' }] }, 'paul_rome', true],
  [
    {
      query: 'noahs ark how big',
      // Here the passage comes before the topic, the other way round from the rows above.
      answersFor: () => [
        { ref: 'Genesis 6:15-16', text: '' },
        { topic: 'FLOOD', references: 9 },
      ],
    },
    'flood',
    true,
  ],
  ...(['fall_jerusalem', 'temple_destroyed'] as const).map((id): [Partial<Filters>, string, boolean] => [
    {
      query: 'when was the temple destroyed',
      // Both ids get the same query and the same answers, and both must pass, since the question
      // fits two events.
      answersFor: () => [
        { topic: 'TEMPLE', references: 9 },
        { ref: '2 Kings 25:9-11', text: '' },
      ],
    },
    id,
    true,
  ]),
  [{ query: 'king david' }, 'david_reign', true],
  [{ query: 'king david' }, 'kingdom_divides', false],
  [{ query: 'Isaiah the prophet' }, 'isaiah_ministry', true],
  [{ query: 'moses born' }, 'moses_born', true],
  [{ query: 'rebuilding the temple' }, 'temple_rebuilt', true],
  [{ query: 'wandering in the desert' }, 'wilderness', true],
  ...(['nehemiah_walls', 'conquest'] as const).map((id): [Partial<Filters>, string, boolean] => [
    {
      query: 'rebuilding the wall',
      // Two passages about walls, but one tells of building and the other of Jericho's fall. The
      // comparison after the id turns this into true for nehemiah_walls and false for conquest.
      answersFor: () => [
        { topic: 'WALLS, OF THE CITIES', references: 9 },
        { ref: 'Nehemiah 4:6', text: '' },
        { ref: 'Joshua 6:20', text: '' },
      ],
    },
    id,
    id === 'nehemiah_walls',
  ]),
  [{ query: '1 Corinthians 13:4-7' }, 'paul_letters', true],
  [{ query: '1 Corinthians 13:4-7' }, 'ruth', false],
  [{ query: 'jhon 4 4' }, 'temptation', false],
  [{ query: 'John 1:1' }, 'john_letters', false],
  [{ query: 'Genesis 1' }, 'babel', false],
  ...['feeding of the 5000', 'feeding the five thousand', 'the feeding of 5,000'].map(
    (query): [Partial<Filters>, string, boolean] => [
      {
        query,
        // The number is written as 5000, as words and as 5,000. All three must lead to the same
        // event, although a second passage from another book is among the answers.
        answersFor: () => [
          { ref: 'Matthew 14:13-21', text: '' },
          { ref: 'Micah 5:2-5', text: '' },
        ],
      },
      'feeding_5000',
      true,
    ],
  ),
  [
    {
      query: 'when did the Israelites leave Egypt',
      // A topic as wide as a whole people stands before the passage that tells of the departure,
      // and must not keep the event from being found.
      answersFor: () => [
        { topic: 'ISRAELITES', references: 9 },
        { ref: 'Exodus 12:37-42', text: '' },
      ],
    },
    'exodus_egypt',
    true,
  ],
  [{ query: 'John 3:16, Mark 17:2, Acts 2' }, 'pentecost', true],
  [{ query: 'christmas', answersFor: () => [{ ref: 'Luke 2:1-20', text: '' }] }, 'jesus_birth', true],
  [
    { query: 'good samaritan', answersFor: () => [{ ref: 'Luke 10:30-37', text: '' }] },
    'fall_samaria',
    false,
  ],
  [{ query: 'good samaritan', answersFor: () => [{ ref: 'Luke 10:30-37', text: '' }] }, 'jesus_birth', false],
  [
    {
      query: 'the woman at the well',
      // Samaria is a topic of the answers because the story takes place there. Sharing the name of
      // a place must not bring in the event of its fall.
      answersFor: () => [
        { ref: 'John 4:1-42', text: '' },
        { topic: 'SAMARIA', references: 9 },
      ],
    },
    'fall_samaria',
    false,
  ],
  [{ query: 'when is jesus coming back' }, 'josiah_reform', false],
  [{ query: 'how do i know im saved' }, 'judges_era', false],
  [
    { query: 'good friday', answersFor: () => [{ topic: 'CRUCIFIXION', references: 9 }] },
    'crucifixion',
    true,
  ],
  [
    {
      query: 'who built the ark',
      // The topic with the most references, 120, is a word that also names the ark of the
      // covenant. The passage in Genesis 6 settles which ark is asked about.
      answersFor: () => [
        { ref: 'Genesis 6:13-22', text: '' },
        { topic: 'ARK', references: 120 },
        { topic: 'NOAH', references: 50 },
      ],
    },
    'flood',
    true,
  ],
  [
    { query: 'how did judas die', answersFor: () => [{ ref: 'Matthew 27:3-5', text: '' }] },
    'moses_death',
    false,
  ],
  [{ query: 'raising children', answersFor: () => [{ topic: 'RAISING', references: 42 }] }, 'lazarus', false],
  [{ query: 'all things work together for good' }, 'enoch', false],
  [{ query: 'be still and no that i am god' }, 'enoch', false],
  [{ query: 'burn out', answersFor: () => [{ topic: 'REST', references: 9 }] }, 'burning_bush', false],
  [{ query: 'self esteem', answersFor: () => [{ topic: 'MAN', references: 9 }] }, 'gethsemane', false],
  [
    { query: '"valley of the shadow of death"', answersFor: () => [{ ref: 'Psalms 23:4', text: '' }] },
    'moses_death',
    false,
  ],
  ...['resurrection', 'joseph_egypt'].map((id): [Partial<Filters>, string, boolean] => [
    { query: 'He is risen', answersFor: () => [{ ref: 'Matthew 28:6', text: '' }] },
    id,
    id === 'resurrection',
  ]),
  // Before its answer is known, nothing else is taken for it.
  [{ query: 'He is risen' }, 'joseph_egypt', false],
  [{ query: 'let my people go', answersFor: () => [{ ref: 'Exodus 5:1', text: '' }] }, 'ten_plagues', true],
  [{ query: 'is it a sin', answersFor: () => [{ topic: 'SIN', references: 900 }] }, 'red_sea', false],
  [{ query: 'is lying a sin', answersFor: () => [{ topic: 'LYING', references: 9 }] }, 'crucifixion', false],
  [{ query: '1. Mose 12,1-3' }, 'abraham_call', true],
  [{ query: 'when did Abraham live' }, 'abraham_call', true],
  [{ query: 'when did Abraham live' }, 'flood', false],
  [{ query: 'why did Cain kill Abel' }, 'cain_abel', true],
  [{ query: 'why did Jonah run away' }, 'jonah', true],
  ...(['flood', 'noahic_covenant'] as const).map((id): [Partial<Filters>, string, boolean] => [
    { query: 'why did God flood the earth', answersFor: () => [{ topic: 'FLOOD', references: 21 }] },
    id,
    id === 'flood',
  ]),
  ...(['john_baptist_birth', 'john_letters'] as const).map((id): [Partial<Filters>, string, boolean] => [
    {
      query: 'who was the mother of John the Baptist',
      // JOHN has the most references here, but it is a name of several people. The question is
      // about the Baptist, so the letters of another John must stay out.
      answersFor: () => [
        { topic: 'ELISABETH (ELIZABETH)', references: 9 },
        { topic: 'JOHN', references: 90 },
      ],
    },
    id,
    id === 'john_baptist_birth',
  ]),
  ...(['jerusalem_council', 'james_martyrdom'] as const).map((id): [Partial<Filters>, string, boolean] => [
    { query: 'who is Jesus brother', answersFor: () => [{ topic: 'JAMES', references: 20 }] },
    id,
    id === 'jerusalem_council',
  ]),
  [{ query: 'where was Joseph buried' }, 'joseph_egypt', true],
  [{ query: 'where was Joseph buried' }, 'jesus_birth', false],
  [{ query: 'how many people did Jesus feed with the loaves' }, 'feeding_5000', true],
  [{ query: 'how many people did Jesus feed with the loaves' }, 'jesus_birth', false],
  [{ query: 'what is love', answersFor: () => [{ topic: 'LOVE', references: 90 }] }, 'john_letters', false],
  ...['what happens after we die', 'afterlife'].map((query): [Partial<Filters>, string, boolean] => [
    { query, answersFor: () => [{ topic: 'DEATH', references: 90 }] },
    'moses_death',
    false,
  ]),
  [{ person: 'John the Baptist' }, 'john_ministry', true],
  [{ person: 'John' }, 'john_ministry', false],
  [{ book: 'MAT' }, 'jesus_birth', true],
  [{ book: 'MIC' }, 'jesus_birth', false],
  [{ era: 'gospels', type: 'covenant' }, 'last_supper', true],
  [{ era: 'gospels', type: 'covenant' }, 'passover', false],
])('%o lets %s pass: %s', (filters, id, passes) => {
  // An id that no event has also gives false, so the id in a row that expects false must be
  // spelled exactly as in the data.
  expect(ids(filters).includes(id)).toBe(passes);
});

// John 11:25 lies within the passage of lazarus, John 11:1–44, so its event is no mere neighbour.
// Moriah is a word and names no passage that could go uncited.
test.each([
  ['John 11:25', false],
  ['John 3:16', true],
  ['Luke 2:4', true],
  ['Romans 8:28', true],
  ['Jude 3', false],
  ['Moriah', false],
])('whether the events for %s are only the nearest: %s', (query, isNearest) => {
  // Only the presence of the field is checked, not its text. applyFilters also leaves it undefined
  // when nothing is shown, so false alone doesn't prove that an event cites the passage.
  expect(applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, query }).uncited !== undefined).toBe(isNearest);
});

// One event or two may count as nearest: Judges 10 falls between gideon and samson and gets both,
// while Acts 27 gets paul_rome alone.
test.each([
  ['matthew 8', ['sermon_mount']],
  ['acts 27', ['paul_rome']],
  ['john 3:16', ['jesus_baptism']],
  ['luke 15:11-32', ['triumphal_entry']],
  ['john 14:6', ['triumphal_entry', 'last_supper']],
  ['judges 10', ['gideon', 'samson']],
])('of its book, %s has only the nearest events: %j', (query, nearest) => {
  // The whole list is compared, so an additional event or another order fails too.
  expect(ids({ query })).toEqual(nearest);
});

// Whoever asks about a book as a written work gets the events tied to its writing or its time, and
// not each one that cites it. For Acts there is none, and the list must stay empty.
test.each([
  ['book of hebrews', ['hebrews_written']],
  ['who wrote the letter to the Hebrews', ['hebrews_written']],
  ['when was Isaiah written', ['isaiah_ministry', 'hezekiah']],
  ['book of Daniel', ['first_exile', 'daniel_babylon']],
  ['who wrote Acts', []],
])('%s has the events %j', (query, events) => {
  // Every row gets this same answer, though it suits only the last. There it offers a passage of
  // the very book, and still nothing may be shown; in the other rows it must add no event.
  const answersFor = () => [{ ref: 'Acts 1:1', text: '' }];
  expect(ids({ query, answersFor })).toEqual(events);
});

test('a story that is no event comes near those around it, and near none that its chapter only foretells', () => {
  // The answer is fixed, so that the words of the question need not resemble any event.
  const answersFor = () => [{ ref: 'Luke 19:1-10', text: '' }];
  // The question in words reaches the passage only by way of answersFor, while the second query
  // names it outright. Both must end at the same two neighbours.
  for (const query of ['the man who climbed a tree to see Jesus', 'Luke 19:1-10'])
    expect(ids({ query, answersFor })).toEqual(['triumphal_entry', 'last_supper']);
  // This verse is in the same chapter, but it is the one that foretells the destruction. Asked for
  // by itself it leads to that event, which verses 1 to 10 must not.
  expect(ids({ query: 'Luke 19:43' })).toEqual(['temple_destroyed']);
});

// The book exists but the chapter doesn't. A real passage beside such a one still counts, as the
// row with 'John 3:16, Mark 17:2, Acts 2' in the first table shows.
test.each([
  ['mark 17:2', 'Mark has 16 chapters.'],
  ['Genesis 51', 'Genesis has 50 chapters.'],
])('no event comes near %s: %s', (query, missing) => {
  // The empty array matches only an empty array, so this also proves that no neighbour from the
  // last chapter is offered instead.
  expect(applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, query })).toMatchObject({ shown: [], missing });
});

test('a question is understood by what the events say in English, whatever the page’s language', () => {
  // Every event gets the same name and description, so neither can tell one from another. The
  // remaining fields, the id among them, are kept.
  const translated = TIMELINE_EVENTS.map((event) => ({ ...event, name: 'Suceso', desc: 'En otro idioma' }));
  const { shown } = applyFilters(translated, { ...NO_FILTERS, query: 'quien traiciono a jesus' });
  // Stricter than the row with this query in the first table: here gethsemane must be the only
  // event left.
  expect(shown.map(({ id }) => id)).toEqual(['gethsemane']);
});

test('an era is counted under the other filters, whichever era is chosen', () => {
  // The chosen era and the counted one differ on purpose. If countIn looked at what is shown,
  // which holds only events of acts, it would give 0 for exodus.
  const { countIn } = applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, era: 'acts', type: 'covenant' });
  expect(countIn('exodus')).toBe(2);
});

test('two people whose names are one in the page’s language are chosen apart', () => {
  // Both are copies of the first event and share its id, so only englishFigures tells them apart.
  const [prophet, priest] = ['Zechariah', 'Zacharias'].map((name) => ({
    ...(TIMELINE_EVENTS[0] as BibleTimelineEvent),
    figures: ['Zacarías'],
    englishFigures: [name],
  }));
  const both = [prophet, priest] as BibleTimelineEvent[];
  // choicesOf keys the people by their English names. Keyed by the shown name, the two would fall
  // together into one entry.
  expect(choicesOf(both).people.map(([, shown]) => shown)).toEqual(['Zacarías', 'Zacarías']);
  // The filter is compared with englishFigures, so it takes the English name even where the page
  // shows another.
  expect(applyFilters(both, { ...NO_FILTERS, person: 'Zacharias' }).shown).toEqual([priest]);
});

test('books are offered in the order of their codes, and each by its name', () => {
  const { people, books } = choicesOf(TIMELINE_EVENTS);
  // Both numbers follow from the data: an event with a new figure or a new book changes them.
  expect([people.length, books.length]).toEqual([122, 60]);
  expect(books.slice(0, 3).map(bookName)).toEqual(['1 Chronicles', '1 Corinthians', '1 John']);
  // A code that bookName gives back unchanged has no name. Comparing the list with an empty one
  // lets a failure show which codes they are.
  expect(books.filter((code) => bookName(code) === code)).toEqual([]);
});

// The book may be in small letters and is turned into the code that the reader uses, as 1JO
// becomes 1JN. Without a chapter and verse the link leads to the reader's start.
test.each([
  ['1JO 4:8', '/read/?b=1JN&c=4&v=8'],
  ['gen 1:1-3', '/read/?b=GEN&c=1&v=1-3'],
  ['Genesis', '/read/'],
])('%s is read at %s', (ref, address) => {
  expect(refUrl(ref)).toBe(address);
});

// The name must stand at the start or after an ampersand, so 'prevent' doesn't count as 'event'. A
// plus is read as a space and %21 as an exclamation mark; %E0 can't be decoded and is kept as it
// stands; an empty value names nothing.
test.each([
  ['#event=ruth', 'ruth'],
  ['#a=1&event=a+b%21&c', 'a b!'],
  ['#event=%E0', '%E0'],
  ['#event=', undefined],
  ['#prevent=ruth', undefined],
])('%s names %s', (fragment, id) => {
  expect(hashEventId(fragment)).toBe(id);
});
