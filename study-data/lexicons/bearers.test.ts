/*
 * Holds what the lexicon says of the bearers of names against the verses and the topics. The loop
 * over the books runs first and fills verses and peoples by Strong's number; names then keeps the
 * entries that look like names and occur in the text. The tests compare these with the number of
 * verses, the peoples told beside a name, the text of its chapters and the headings of its topics,
 * and expect no entry that disagrees.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { versePlaces } from '../../app/site/lib/bible/verse-text';
import { parseTopicRef } from '../../app/site/topics/core/citations';
import { type TopicEntry, topicRef } from '../../app/site/topics/core/topic-files';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';

/** The verses of each name, by its number. */
const verses = new Map<string, Set<string>>();
/** The peoples that the text counts its bearers among: "Jaziz the Hagerite". */
const peoples = new Map<string, Set<string>>();
const FOREIGNER =
  /^(?:the|an) ((?:Ammon|Moab|Edom|Hager|Gitt|Hitt|Syria|Egypt|Ethiop|Ishm|Jebus|Philis|Arab|Midian)\w+)/;
for (const book of books) {
  for (const [chapter, verse, tokens, strongs = {}] of readBook(`${SITE}/strongs/v`, book)) {
    for (const place of versePlaces(tokens)) {
      const id = strongs[place] ?? '';
      verses.set(id, (verses.get(id) ?? new Set()).add(topicRef(book.id, chapter, verse)));
      // Looks at the two tokens behind the name: "the Hagerite" gives "Hagerite".
      const [, people] = FOREIGNER.exec(tokens.slice(place + 1, place + 3).join(' ')) ?? [];
      if (people) peoples.set(id, (peoples.get(id) ?? new Set()).add(people));
    }
  }
}

/**
 * A definition counts as a name's if it, or a part of it behind "; ", begins with a capital.
 */
const names = ['G', 'H'].flatMap((language) => {
  const text = readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8');
  return Object.entries(parseDataFile<Lexicon>(text, `LEX_${language}`))
    .map(([number, { def = '', kjv = '' }]) => ({ id: language + number, def, kjv }))
    .filter(({ id, def }) => /(?:^|; )[A-Z]/.test(def) && verses.has(id));
});

/**
 * A word's value is its place plus one. A word that is not in the list has place -1 and so gives
 * 0, which can exceed no count of verses.
 */
const NUMBERS =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen'.split(' ');

test('no name is said to have more bearers than its verses can tell of', () => {
  // These have a verse with two of them.
  const checked = names.filter(({ id }) => !['H1495', 'H3107'].includes(id));
  const wrong = checked.filter(({ id, def }) => {
    // Of "two or three Israelites" the smaller number is taken, so two verses are enough and one
    // is not.
    const [, least = ''] = /the name of (\w+)(?: or \w+)? (?:Israelite|Christian|place)s/.exec(def) ?? [];
    return NUMBERS.indexOf(least) + 1 > (verses.get(id)?.size ?? 0);
  });
  expect(wrong.map(({ id, def }) => `${id} ${def}: ${[...(verses.get(id) ?? [])]}`)).toEqual([]);
});

test('no name of Israelites alone has a bearer whom the text calls a foreigner', () => {
  const ofIsraelites = names.filter(({ def }) => /(?:an|\w+) Israelites?$/.test(def) && !/ and /.test(def));
  const wrong = ofIsraelites.filter(({ id }) => peoples.has(id));
  expect(wrong.map(({ id, def }) => `${id} ${def}: ${[...(peoples.get(id) ?? [])]}`)).toEqual([]);
  // Shows that peoples was filled at all; were it empty, the check above would pass without
  // testing anything.
  expect(peoples.get('H3151')).toEqual(new Set(['Hagerite']));
});

/** Israel's neighbours, by how their names begin in the lexicon and in the text. */
const NEIGHBOUR = /, an? (Ammon|Amor|Edom|Egypt|Hitt|Ishm|Jebus|Midian|Moab|Philist)\w+/;

test("a foreigner's people stands in a chapter that names him", () => {
  const chapters = new Map<string, string>();
  for (const book of books) {
    for (const [chapter, , tokens] of readBook(`${SITE}/strongs/v`, book)) {
      const place = `${book.id}|${chapter}`;
      chapters.set(place, `${chapters.get(place) ?? ''} ${tokens.join(' ')}`);
    }
  }
  const wrong = names.filter(({ id, def }) => {
    // Just the beginning of the people's name is caught, so "Ammon" is also found in "Ammonites".
    const [, people] = NEIGHBOUR.exec(def) ?? [];
    // A reference without its colon and verse has to equal a key of chapters, so the form of those
    // keys must stay in step with topicRef.
    const named = [...(verses.get(id) ?? [])].map((ref) => chapters.get(ref.replace(/:.*/, '')) ?? '');
    return people && id.startsWith('H') && !named.some((text) => text.includes(people));
  });
  // A daughter of Pharaoh, and a tribe.
  expect(
    wrong.filter(({ id }) => !['H1332', 'H5320'].includes(id)).map(({ id, def }) => `${id} ${def}`),
  ).toEqual([]);
});

/**
 * Keyed by capitals alone, as bearersOf looks them up: hyphens and spaces in a name do not matter.
 */
const topics = new Map(
  parseDataFile<TopicEntry[]>(readFileSync(`${SITE}/sermon/topics.js`, 'utf8'), 'TOPICS').map((topic) => [
    topic.n.replace(/[^A-Z]/g, ''),
    topic,
  ]),
);

/** The heading of a topic's part that treats of one of several namesakes. */
const BEARER =
  /^(?:Also called [^—]*— )?(?:An? |(?:Son|Father|Daughter|Wife|Ancestor|Chief|King) of |Grand)(?!.*—)/;
/** Famous names have parts for what befell them. */
const FEW_VERSES = 8;

/** Whoever a topic lists under a name, by the verses that have its number: nobody twice. */
function bearersOf({ id, kjv }: { id: string; kjv: string }): string[] {
  // Shared by all spellings and headings of the name, so a verse can make somebody new once at
  // most.
  const told = new Set<string>();
  const spellings = new Set(kjv.replace(/\. Compare.*/, '').split(', '));
  return [...spellings].flatMap((name) =>
    (topics.get(name.replace(/[^A-Za-z]/g, '').toUpperCase())?.e ?? []).flatMap(({ t, r = [] }) => {
      const own = r.flatMap((ref) => {
        const cited = parseTopicRef(ref);
        if (!cited?.v) return [];
        const { book, c, v, v2 } = cited;
        // From 5 to 7 the length is 3, and the steps 0, 1 and 2 give 5, 6 and 7. Without an end
        // the length is 1.
        const refs = Array.from({ length: (v2 ?? v) - v + 1 }, (_, step) => topicRef(book.id, c, v + step));
        return refs.filter((one) => verses.get(id)?.has(one));
      });
      // After a part with verses 1 and 2, one with 2 alone is nobody new, but one with 2 and 3 is.
      // Verses are noted even where the heading is not a bearer's.
      const isNew = BEARER.test(t) && own.some((ref) => !told.has(ref));
      for (const ref of own) told.add(ref);
      return isNew ? `${t} (${own})` : [];
    }),
  );
}

test("a name's entry that knows one bearer leaves out nobody whom the topics list", () => {
  // One man, or one place, of whom the topics tell in two parts.
  const ofOne = new Set(
    `G3066 G3138 H28 H286 H780 H1179 H1662 H2575 H3633 H3672 H4024 H4149 H4311 H5434 H5755 H5883 H6649 H6787 H8197 H8485
    H8620`.split(/\s+/),
  );
  const wrong = names.flatMap((name) => {
    const { id, def } = name;
    const tellsOfMore = /name of|names of|also|and one in|title|two|three/.test(def);
    // Passes over entries that hint at more than one bearer, names known to have one, and those
    // with more than eight verses.
    if (tellsOfMore || ofOne.has(id) || (verses.get(id)?.size ?? 0) > FEW_VERSES) return [];
    const bearers = bearersOf(name);
    return bearers.length > 1 ? `${id} ${def}, but the topics have ${bearers.join('; ')}` : [];
  });
  expect(wrong).toEqual([]);
});
