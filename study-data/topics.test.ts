/*
 * Checks the built topic files against the Bible text built beside them, and the topic search
 * against questions that people type. The files are read once, as this module loads, and every
 * test shares the lists and lookups made from them, so a missing file fails them all. Tests that
 * hunt for faults gather the offenders and expect an empty list, so that a failure names them.
 * Some also demand a minimum count, because an empty list of offenders proves nothing if hardly
 * anything was read.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import { verseText } from '../app/site/lib/bible/verse-text';
import { categoryOf } from '../app/site/topics/core/categories';
import { searchTopics } from '../app/site/topics/core/search';
import { readSubjects } from '../app/site/topics/core/subjects';
import type { TopicEntry, TopicIndexEntry } from '../app/site/topics/core/topic-files';
import { SITE } from '../tools/testing/built';
import { readBook } from './bible';
import { KEY_VERSES } from './topics/key-verses';
import { TELLING } from './topics/telling';

const read = (name: string) => readFileSync(`${SITE}/sermon/${name}`, 'utf8');
const topics = parseDataFile<TopicEntry[]>(read('topics.js'), 'TOPICS');
const index = parseDataFile<TopicIndexEntry[]>(read('topics_index.js'), 'TOPIC_INDEX');
const headings = parseDataFile<string[]>(read('topics_headings.js'), 'TOPIC_HEADINGS');
/**
 * A name that came twice would keep only its last list here, so comparing the index with this map
 * also shows up doubled topics.
 */
const byName = new Map(topics.map(({ n, e }) => [n, e]));
const entries = topics.flatMap(({ n, e }) => e.map((entry) => ({ n, ...entry })));
/**
 * An unknown topic gives an empty list, not an error, so a test that wants a certain reference
 * fails on it in the normal way.
 */
const refsOf = (name: string) => byName.get(name)?.flatMap(({ r = [] }) => r) ?? [];

test('every reference names verses that exist', () => {
  const verses = new Set(
    books.flatMap((book) => readBook(`${SITE}/strongs/v`, book).map(([c, v]) => `${book.id}|${c}:${v}`)),
  );
  const exists = (ref: string) => {
    // "JHN|3:3-8" gives the chapter "JHN|3", first 3 and last 8. A single verse is its own last
    // one, and a whole chapter is tested by its verse 1. A reference of another shape leaves
    // `chapter` undefined, which matches no verse, so it is reported as well.
    const [, chapter, first = '1', last = first] = /^(\w{3}\|\d+)(?::(\d+)(?:-(\d+))?)?$/.exec(ref) ?? [];
    return (
      verses.has(`${chapter}:${first}`) && verses.has(`${chapter}:${last}`) && Number(first) <= Number(last)
    );
  };
  const refs = entries.flatMap(({ r = [] }) => r);
  expect(refs.filter((ref) => !exists(ref))).toEqual([]);
  expect(refs.length).toBeGreaterThan(78_000);
});

test('every see-also names another topic', () => {
  const links = entries.filter(({ x }) => x !== undefined);
  // A link has to be the exact name of a topic, and one that leads back to its own topic counts as
  // a fault.
  expect(links.filter(({ n, x = '' }) => x === n || !byName.has(x))).toEqual([]);
  expect(links.length).toBeGreaterThan(4300);
});

test('the index has each topic once, with its counts', () => {
  expect(byName.size).toBeGreaterThan(5300);
  // Topics without references are left out of the comparison of counts below, because the index
  // may give them another topic's count. ANXIETY is expected to show that of CARE.
  const treated = index.filter(({ n }) => refsOf(n).length > 0);
  expect(index.find(({ n }) => n === 'ANXIETY')?.r).toBe(refsOf('CARE').length);
  // Comparing whole lists tests the order too: the index must run in step with the topics file.
  expect(index.map(({ n, e }) => [n, e])).toEqual([...byName].map(([name, list]) => [name, list.length]));
  expect(treated.map(({ n, r }) => [n, r])).toEqual(treated.map(({ n }) => [n, refsOf(n).length]));
  expect(
    index.filter(({ n, s, e }) => /[a-z]/.test(n) || !/^[a-z']+( [a-z']+)*$/.test(s) || e === 0),
  ).toEqual([]);
});

test('every heading reads cleanly', () => {
  // Each pattern is one kind of fault: stray spaces, punctuation or a small first letter, leftover
  // markup, numbering, words in capitals, unread citations and unpaired brackets. The capitals
  // pattern lets "III" pass, since it begins with "II", but reports "LORD".
  const faults = [
    /^$|^[a-z]| $| {2}| [,.;)]|[,;:]$/,
    /[<>&=→]/,
    /(^|— )\d+\./, // numbering
    /\b(?!II|IV|YHWH)[A-Z]{2}/,
    /\d:\d+$/, // a citation that wasn't read
    /^[^(]*\)|\([^)]*$/,
  ];
  expect(
    entries.filter(({ t }) => faults.some((fault) => fault.test(t))).map(({ n, t }) => `${n}: ${t}`),
  ).toEqual([]);
});

test.each([
  ['SAMUEL', '1SA|13:11-15', /will not continue/],
  ['BETHLEHEM', '2CH|11:6', /^.*Rehoboam/],
  ['ESTHER', 'EST|2:7', /Cousin of Mordecai/],
  ['APOLLOS', '1CO|16:12', /to Corinth/],
  ['PHINEHAS', 'NUM|25:7-15', /the Midianitish woman/],
  ['ISRAEL, PROPHECIES CONCERNING', '1KI|15:16-24', /^History of the kings of Judah — Asa/],
  ['ANATHOTH', 'JOS|21:18', /^A Levitical city/],
  ['JERUSALEM', '2CH|27:3', /^Walls of, restored and fortified by — Jotham/],
])('%s says of %s what the text says', (name, ref, heading) => {
  // The reference must be written exactly as in the entry, range included. The entry of key verses
  // is passed over, because it may cite the same place under its general heading.
  expect(byName.get(name)?.find(({ t, r }) => t !== KEY_VERSES && r?.includes(ref))?.t).toMatch(heading);
});

const KIN =
  /(?:[Ss]on|[Ff]ather|[Mm]other|[Bb]rother|[Ss]ister|[Dd]aughter|[Ww]ife|uncle|[Nn]ephew|niece|[Cc]ousin) of ([A-Z][a-z]+)/g;

/** Kinships that stand in other chapters than the ones cited, or have the name in another form there. */
const KNOWN_KIN = new Set(
  `AHIAN Shemidah, AMMIEL Bathsheba, ANIAM Shemidah, ASAPH Berachiah, CHURCH Christ, ELISHAMA Joshua, HARAN Abraham,
  HEROD Aristobulus, HERODIAS Aristobulus, IMLA Michaiah, JEDIDAH Amon, JOTHAM Gideon, PASHUR Malchiah, SARAH Abraham,
  SHECHEM Shemidah, TERAH Abraham, ZARA Judah, ZECHARIAH (ZECHARIAS) Berechiah`.split(/,\s+/),
);

// A misprinted or mistaken name belongs in topics/misprints.ts or topics/slips.ts.
test('whose son or father somebody is called stands in the chapters cited for it', () => {
  // The text of each chapter is joined under a key such as "GEN|5", so that a name may stand in
  // any verse of a cited chapter, not just in the cited one.
  const chapters = new Map<string, string>();
  for (const book of books) {
    for (const [chapter, , tokens] of readBook(`${SITE}/strongs/v`, book)) {
      const place = `${book.id}|${chapter}`;
      chapters.set(place, `${chapters.get(place) ?? ''} ${verseText(tokens).toLowerCase()}`);
    }
  }
  // Only the part behind the last dash is searched for kinships, since the parts before it are the
  // headings above. One heading can yield several claims, and one without references has nothing
  // to be tested by.
  const claims = entries.flatMap(({ n, t, r = [] }) =>
    r.length === 0
      ? []
      : [...(t.split(' — ').at(-1) ?? '').matchAll(KIN)].map(([, kin = '']) => ({ n, kin, cited: r })),
  );
  // One cited chapter with the name is enough. Cutting from the colon turns "2CH|27:3" into
  // "2CH|27", the key of the chapter, and both sides are in lower case.
  const unfounded = claims.filter(
    ({ kin, cited }) =>
      !cited.some((ref) => chapters.get(ref.replace(/:.*/, ''))?.includes(kin.toLowerCase())),
  );
  expect(unfounded.map(({ n, kin }) => `${n} ${kin}`).filter((claim) => !KNOWN_KIN.has(claim))).toEqual([]);
  expect(claims.length).toBeGreaterThan(1200);
});

// What a descendant did belongs to the forefather only as his: "Grandfather of Meremoth, who repaired the walls".
test('nobody gets what the text tells of his descendant', () => {
  const text = new Map(
    books.flatMap((book) =>
      readBook(`${SITE}/strongs/v`, book).map(([c, v, tokens]) => [
        `${book.id}|${c}:${v}`,
        verseText(tokens),
      ]),
    ),
  );
  // A heading that says "father" or "descend" already gives the deed to somebody else, so it is no
  // claim about the person himself. "Grandfather of Meremoth, who repaired the walls" passes for
  // that reason.
  const isDeed = (heading: string) =>
    /repaired|sealed|returned|exile|captive|captain|chief|ruler/i.test(heading) &&
    !/father|ancestor|progenitor|descend|famil/i.test(heading);
  const wrong = topics.flatMap(({ n, c, e }) => {
    const name = n.charAt(0) + n.slice(1).toLowerCase();
    return e.flatMap(({ t, r = [] }) => {
      // The map has single verses only, so a range finds no text and drops out here. What remains
      // are the cited verses that have the name as the text writes it: "AARON" is sought as
      // "Aaron".
      const told = r.map((ref) => text.get(ref) ?? '').filter((verse) => verse.includes(name));
      // Holds when each mention of the name in the verse comes right after "son of", "sons of" or
      // "children of". "The sons of Parosh" fits, but "Parosh and the sons of Parosh" doesn't,
      // because its first mention stands alone.
      const isOnlyForefather = told.every((verse) =>
        new RegExp(`^(?:(?:(?!${name}).)*(?:sons?|children) of ${name}\\b)+(?!.*${name})`).test(verse),
      );
      // The length must be tested as well, because `every` is true of an empty list and would
      // accuse people whom no cited verse names.
      return c === 'people' && told.length > 0 && isDeed(t) && isOnlyForefather ? `${n}: ${t}` : [];
    });
  });
  expect(wrong).toEqual([]);
});

test.each([
  ['SPEAKING IN TONGUES', 'ACT|2:1-18'],
  ['BAPTISM OF THE HOLY GHOST', 'ACT|1:5'],
  ['WATER BAPTISM', 'ACT|2:38'],
  ['NAME OF JESUS', 'JHN|14:13'],
  ['NEW BIRTH', 'JHN|3:3-8'],
  ['HOLY GHOST', 'GEN|1:2'],
  ['SECOND COMING', 'ACT|1:11'],
  ['GRACE', 'EPH|2:8'],
  ['PLAN OF SALVATION', 'ROM|1:16'],
  ['FEAR', 'MAT|6:25-34'],
  ['FEAR OF GOD', 'PRO|1:7'],
  ['FORGIVENESS', 'PHM|1:10-18'],
  ['JESUS', 'JHN|1:14'],
  ['SIN', '1JN|1:9'],
  ['SIN', 'EZK|30:15'], // The city, which has an entry of its own in the module.
])('%s has %s', (name, ref) => {
  // The reference may stand in any entry of the topic, but it has to be written the same way:
  // "ACT|2:1-18" isn't found by a range with another end.
  expect(refsOf(name)).toContain(ref);
});

test.each([
  ['BEERSHEBA', 'beersheba'],
  ['SELF-CONTROL', 'selfcontrol self control'],
  ["LORD'S PRAYER", "lord's prayer"],
  ['ZEAL, RELIGIOUS', 'zeal religious'],
])('%s is searched as "%s"', (name, form) => {
  // A hyphen gives both the joined and the parted form, so that either way of typing can match.
  // Commas go, and apostrophes stay.
  expect(index.find(({ n }) => n === name)?.s).toBe(form);
});

test('each subject that people ask about has topics', () => {
  // Subjects refer to topics by name, so a topic that is renamed or dropped shows up here.
  const missing = readSubjects()
    .flatMap(({ topics }) => topics)
    .filter((name) => !byName.has(name));
  expect(missing).toEqual([]);
});

test.each([
  ['AARON', 'people'],
  ['BARTIMEUS (BARTIMAEUS)', 'people'],
  ['HITTITES', 'people'],
  ['MELCHESEDEC', 'people'],
  ['KIDRON', 'places'],
  ['SODOM', 'places'],
  ['CANA', 'places'],
  ['TROAS', 'places'],
  ['DEAD SEA', 'places'],
  ['OLIVES, MOUNT OF', 'places'],
  ['CAESAREA PHILIPPI', 'places'],
  ['OLIVET', 'places'],
  ['IDUMEA', 'places'],
  ['BRAZEN SEA', 'other'],
  ['STRAIT GATE', 'other'],
  ['GARDEN', 'other'],
  ['ABI-ALBON', 'people'],
  ['CALEB', 'people'],
  ['NEHUSHTAN', 'other'],
  ['TITHES', 'worship'],
  ['BRAVERY', 'virtues'],
  ['CHARIOT', 'other'],
  ['ANXIETY', 'other'],
  ['DIVORCE', 'other'],
  ['RAM', 'other'],
])('%s is listed under %s', (name, category) => {
  const topic = index.find(({ n }) => n === name);
  // A topic that isn't in the index gives undefined, which equals no category, so the test fails
  // on it too.
  expect(topic && categoryOf(topic)).toBe(category);
});

/** What people type, and what they mean by it. */
const QUESTIONS: [typed: string, topic: string][] = [
  // Questions, from old and young
  ['what happens when we die', 'DEATH'],
  ['how do I forgive someone who hurt me', 'FORGIVENESS'],
  ['why does god let bad things happen', 'AFFLICTIONS AND ADVERSITIES'],
  ['what does god say about hate', 'HATRED'],
  ['when you feel like giving up', 'DESPONDENCY'],
  ['how do i know god is real', 'GOD'],
  ['is it ok to have a boyfriend', 'COURTSHIP'],
  ['can christians listen to rap music', 'MUSIC'],
  ['my parents are getting divorced', 'DIVORCE'],
  ['are dinosaurs in the bible', 'CREATION'],
  ['should christians vote', 'GOVERNMENT'],
  ['can I lose my salvation', 'ASSURANCE'],
  ["God's will", 'WILL'],
  // Words of today
  ['loneliness', 'FRIENDSHIP'],
  ['bullying', 'OPPRESSION'],
  ['im depressed', 'DESPONDENCY'],
  ['peer pressure', 'BAD COMPANY'],
  ['racism', 'RESPECT OF PERSONS'],
  ['homosexuality', 'SODOMY'],
  ['halloween', 'SORCERY'],
  ['dementia', 'DISEASE'],
  ['amor', 'LOVE'],
  // Slips of the keys
  ['lonliness', 'FRIENDSHIP'],
  ['greatful', 'THANKFULNESS'],
  ['satin', 'SATAN'],
  ['angles', 'ANGEL'],
  ['holyness', 'HOLINESS'],
  ['baptisim', 'BAPTISM'],
  ['jelousy', 'JEALOUSY'],
  ['gealousy', 'JEALOUSY'],
  ['beleive', 'FAITH'],
  ['isreal', 'ISRAEL'],
  ['samson and delila', 'DELILAH'],
  // Other forms of a name
  ['shoes', 'SHOE'],
  ['wolves', 'WOLF'],
  ['mice', 'MOUSE'],
  ['widows', 'WIDOW'],
  ['armour of God', 'ARMOR'],
  ["noah's ark", 'ARK'],
  ['old age', 'OLD AGE'],
  ['kingdom of god', 'KINGDOM OF HEAVEN'],
  // What only the headings tell
  ["gideon's fleece", 'GIDEON'],
  ["paul's shipwreck", 'MELITA (MALTA)'],
  ['valley of dry bones', 'EZEKIEL'],
  // Several subjects
  ['faith and love', 'LOVE'],
  ['faith and love', 'FAITH'],
  ['love -enemy', 'LOVE'],
  ['baptism of the Holy Ghost', 'BAPTISM OF THE HOLY GHOST'],
];

// The place among the five doesn't matter. A question that means two topics has two rows, as
// "faith and love" has, and both must then be among the same five.
test.each(QUESTIONS)('"%s" finds %s among the first five', (question, name) => {
  const { matches } = searchTopics(index, question, { limit: 5 }, headings);
  expect(matches.map((match) => match.name)).toContain(name);
});

test.each([
  ['GRACE', 'EPH|2:8'],
  ['FAITH', 'HEB|11:1'],
  ['SIN', 'ROM|3:23'],
  ['PRAYER', 'PHP|4:6'],
  ['REPENTANCE', 'ACT|2:38'],
  ['WISDOM', 'JAS|1:5'],
  ['MARRIAGE', 'GEN|2:24'],
  ['FORGIVENESS', 'EPH|4:32'],
  ['CHILDREN', 'PRO|22:6'],
  ['FALL OF MAN', 'GEN|3:6'],
  ['FEASTS', 'LEV|23:4'],
  ['CONTRITION', 'PSA|51:17'],
  ['OPPORTUNITY', 'GAL|6:10'],
  ['PROMISES', '2CO|1:20'],
])('%s begins with verses that people mean by it, such as %s', (name, ref) => {
  const [first] = byName.get(name) ?? [];
  expect(first?.t).toBe(KEY_VERSES);
  // The end of a range is cut off, so "EPH|2:8-9" counts as "EPH|2:8". The verse in the table must
  // therefore be the one that the range begins with.
  expect(first?.r?.map((range) => range.replace(/-\d+$/, ''))).toContain(ref);
});

test.each([
  ['ELIJAH', 'EZR|10:21'],
  ['EZRA', 'NEH|12:1'],
  ['JEHOIADA', '1CH|12:27'],
  ['ZADOK', '1CH|12:28'],
])('%s does not begin with another one of that name', (name, ref) => {
  // Only the first entry is tested: the verse may well stand further down, under the namesake it
  // belongs to.
  expect(byName.get(name)?.[0]?.r).not.toContain(ref);
});

test('the verses chosen by hand are those of topics', () => {
  // A key that names no topic gives undefined here and is reported like a topic that begins with
  // other verses.
  expect([...TELLING.keys()].filter((name) => byName.get(name)?.[0]?.t !== KEY_VERSES)).toEqual([]);
});

/** They speak of the subject without its name. */
const UNNAMED = new Set([
  'AHAZIAH 2KI|3:1',
  'BETHNIMRAH NUM|32:3',
  'CAPERNAUM MRK|3:1-6',
  'CURTAINS EXO|27:9-18',
  'JORAM 2KI|8:4',
  'JORAM 2KI|8:5',
  'MIDIANITES JDG|8:24',
  'NOB 1SA|21:9',
  'RUTH RUT|4:21',
  'RUTH RUT|4:22',
  'UZZIAH 2KI|15:1',
  'UZZIAH 2KI|15:2',
  'UZZIAH 2KI|15:3',
  'WHIRLWIND ZEC|9:14',
]);

// Most slips of the source are a wrong digit. They belong in topics/slips.ts.
test('no reference misses the subject that a verse with one other digit names', () => {
  const verses = books.flatMap((book) =>
    readBook(`${SITE}/strongs/v`, book).map(([c, v, tokens]) => ({
      ref: `${book.id}|${c}:${v}`,
      words: new Set(
        verseText(tokens)
          .toLowerCase()
          .match(/[a-z]+/g),
      ),
    })),
  );
  // Numbers the verses in the order of the text, so that ranges and distances can be compared as
  // plain numbers, even across the end of a chapter.
  const places = new Map(verses.map(({ ref }, place) => [ref, place]));
  // For each word, the places of the verses that have it, in rising order. A verse is listed once
  // per word, however often the word comes in it.
  const byWord = new Map<string, number[]>();
  for (const [place, { words }] of verses.entries()) {
    for (const word of words) {
      const known = byWord.get(word);
      if (known) known.push(place);
      else byWord.set(word, [place]);
    }
  }
  const slips = topics.flatMap(({ n, e }) => {
    // The keys are single words of plain letters, so a topic such as DEAD SEA finds nothing here.
    // All its citations then count as away, and it is skipped below.
    const named = byWord.get(n.toLowerCase()) ?? [];
    const cited = e
      .filter(({ t }) => t !== KEY_VERSES)
      .flatMap(({ r = [] }) => r)
      .flatMap((ref) => {
        // Needs a verse number, so references to whole chapters drop out. The chapter keeps its
        // colon, ready for the verse to be put behind it.
        const [, chapter, first, last = first] = /^(.+:)(\d+)(?:-(\d+))?$/.exec(ref) ?? [];
        const [from, to] = [places.get(`${chapter}${first}`), places.get(`${chapter}${last}`)];
        return from === undefined || to === undefined ? [] : [{ ref, from, to }];
      });
    // The subject may be named up to six verses before or after the citation: for places 100 to
    // 104, anything from 94 to 110 will do.
    const isNear = ({ from, to }: { from: number; to: number }) =>
      named.some((place) => from - 6 <= place && place <= to + 6);
    const away = cited.filter((one) => !isNear(one));
    // Two kinds of topic can't be judged this way: a name in more than 30 verses, where some verse
    // is easily one digit away by chance, and a topic whose word is far from over half of its
    // citations.
    if (named.length > 30 || away.length > cited.length / 2) return [];
    // The verses that name the subject and that no citation covers. Only these can be what a wrong
    // digit was meant for.
    const missed = named
      .filter((place) => !cited.some(({ from, to }) => from <= place && place <= to))
      .map((place) => verses[place]?.ref ?? '');
    return away.flatMap(({ ref, from }) => {
      // A range is compared by its first verse, since `verses[from]` has the reference without an
      // end. The exceptions in `UNNAMED` are looked up with the range as cited.
      const other = missed.find((one) => differByDigit(one, verses[from]?.ref ?? ''));
      return other && !UNNAMED.has(`${n} ${ref}`) ? [`${n} ${ref}, for ${other}?`] : [];
    });
  });
  expect(slips).toEqual([]);
});

/** Whether a digit of one was changed, left out or added in the other. */
function differByDigit(one: string, other: string): boolean {
  // Finds the first place where the two part, and asks whether the rest agrees with that digit
  // changed or left out. "NUM|32:3" and "NUM|32:36" part at the end of the shorter, where the
  // longer has a 6 and then nothing, so they match. "2KI|3:1" and "2KI|8:1" match by the equal
  // rest ":1". Equal references have no digit at that place and give false. The number of a book
  // counts as well, as in "1SA" and "2SA".
  const [long, short] = one.length < other.length ? [other, one] : [one, other];
  const start = [...short].findIndex((character, index) => character !== long[index]);
  const at = start < 0 ? short.length : start;
  const rest = long.slice(at + 1);
  return /\d/.test(long[at] ?? '') && [short.slice(at), short.slice(at + 1)].includes(rest);
}

test.each([
  ['amor', 'AMORITES'],
  ['mark of the beast', 'MARK'],
  ['I am scared', 'I AM THAT I AM'],
  ['holy ghost', 'SORCERY'],
  ['depresion', 'DERISION'],
])('"%s" has nothing to do with %s', (question, name) => {
  // No limit is passed, unlike in the test of the questions above, so the topic must be absent
  // from whatever the search returns by default.
  const { matches } = searchTopics(index, question, {}, headings);
  expect(matches.map((match) => match.name)).not.toContain(name);
});

test.each(['xylophone', 'trombone', 'weird', 'velcro'])('no topic is better than a wrong one: %s', (word) => {
  expect(searchTopics(index, word, {}, headings).matches).toEqual([]);
});

/** Joshua 20:7-8, by the names that topics have. */
const REFUGES = ['KEDESH', 'SHECHEM', 'HEBRON', 'BEZER', 'RAMOTHGILEAD', 'GOLAN', 'GALILEE'];

test('only the six cities of refuge are called so', () => {
  const called = entries.filter(
    ({ t, r = [] }) => r.length > 0 && /(?:a|the) cit(?:y|ies) of refuge/i.test(t),
  );
  // These two may speak of the cities of refuge without being one. The list has seven names for
  // six cities because Galilee, the region of Kedesh, is among them. As the lists must be equal, a
  // city that has lost its heading fails the test just as a wrongly named place does.
  const others = ['JOSHUA', 'TYPES'];
  expect([...new Set(called.map(({ n }) => n))].filter((n) => !others.includes(n)).toSorted()).toEqual(
    REFUGES.toSorted(),
  );
});
