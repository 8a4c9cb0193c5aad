/*
 * Builds the topical concordance from the module, the Bible text and the treasury, and returns it
 * as five data files. The entries pass through stages: names are settled and links resolved,
 * outlines become lists of sub-topics gathered by name, the composed topics are added, withParts
 * goes over the lists, and last come categories and key verses. The stages share one map from name
 * to list, and each needs it as the stage before left it. The index, leads and sayings are then
 * drawn from the finished topics by way of referredTo.
 */
import { asHeard, isWithin } from '../app/site/lib/basics/misspelt';
import { books } from '../app/site/lib/bible/books';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { type VerseRow, verseText } from '../app/site/lib/bible/verse-text';
import { refsOfTopic } from '../app/site/topics/core/browse';
import { categoryOf } from '../app/site/topics/core/categories';
import {
  MOST_LEADING,
  type TopicEntry,
  type TopicIndexEntry,
  type TopicLead,
  type TopicRef,
  type TopicSubEntry,
  topicRef,
} from '../app/site/topics/core/topic-files';
import { readBook, verseFiles } from './bible';
import { swordModule, treasury } from './sources';
import type { Step } from './step';
import type { VerseCount } from './topics/citations';
import { COMPOSED_NAMES, compose } from './topics/composed';
import { searchedHeadings } from './topics/headings';
import type { KeyVerseFinder } from './topics/key-verses';
import { kindOf, properNamesIn } from './topics/kind';
import { readEntries, type SourceEntry } from './topics/module';
import { createTopicFinder, searchForm, topicName } from './topics/names';
import { citedForNamesakes, readOutline } from './topics/outline';
import { withParts } from './topics/parts';
import { learnSpelling } from './topics/spelling';
import { subTopics } from './topics/sub-topics';

/** The topical concordance, and what searches read of it: an index of the names, and the headings. */
export const topics: Step<'module' | 'text' | 'treasury'> = {
  name: 'topics',
  title: 'the topics',
  sources: {
    text: verseFiles,
    treasury,
    module: swordModule('sword-dict-naves', 'modules/lexdict/zld/nave'),
  },
  credits: [
    {
      work: "Nave's Topical Bible, by Orville J. Nave",
      licence: 'Public domain',
      note: 'From the module Nave of the CrossWire Bible Society. Headings are reworded, wrong references corrected, and some topics put together from others. The key verses are chosen by us.',
    },
  ],
  async make({ module, text }) {
    const { referredTo } = await import('../app/site/topics/core/find-topic');
    const { readTreasury } = await import('./cross-references/treasury');
    const { createKeyVerseFinder } = await import('./topics/key-verses');
    const { withoutSlips } = await import('./topics/slips');
    const bible = new Map(books.map((book) => [book.id, readBook(text, book)]));
    // One finder serves twice: readTopics takes the key verses from it, and the sayings below need
    // the finished topics. The links hold positions in the list of verses, so both must come from
    // the same reading of the treasury.
    const finder = createKeyVerseFinder({ ...(await readTreasury(text)), known: await knownVerses() });
    const all = readTopics(withoutSlips(readEntries(module)), bible, finder);
    // Each list has one item for each topic, in the order of `all`. Headings and sayings carry no
    // name, so their position alone ties them to a topic: filtering or sorting one list by itself
    // would shift its items to other topics.
    return new Map([
      ['sermon/topics.js', dataFileText('TOPICS', all)],
      [
        'sermon/topics_index.js',
        dataFileText(
          'TOPIC_INDEX',
          all.map((topic) => indexEntry(topic, referredTo(all, topic))),
        ),
      ],
      ['sermon/topics_headings.js', dataFileText('TOPIC_HEADINGS', all.map(searchedHeadings))],
      [
        'sermon/topics_leads.js',
        dataFileText(
          'TOPIC_LEADS',
          all.map((topic) => leadOf(referredTo(all, topic))),
        ),
      ],
      [
        'sermon/topics_sayings.js',
        dataFileText(
          'TOPIC_SAYINGS',
          all.map((topic) => finder.findSayings(referredTo(all, topic))),
        ),
      ],
    ]);
  },
};

/** The topics in the order of their names. Entries of one name become one topic. */
function readTopics(
  entries: SourceEntry[],
  bible: Map<string, VerseRow[]>,
  { findKeyVerses }: KeyVerseFinder,
): TopicEntry[] {
  const verses = [...bible.values()].flat().map(([, , tokens]) => verseText(tokens));
  // Of each line of markup, what follows the first "<ref" is dropped, so that citations don't
  // count as words.
  const spelling = learnSpelling([...verses, ...entries.map(({ markup }) => markup.replace(/<ref.*/g, ''))]);
  const properNames = properNamesIn(verses);
  const verseCount = verseCountOf(bible);
  const named = entries.map((entry) => ({ ...entry, name: topicName(entry.name, spelling) }));
  // The composed names are among those a link can find, though their topics are made only after
  // the loop below.
  const find = createTopicFinder([...named.map(({ name }) => name), ...COMPOSED_NAMES]);

  const byName = new Map<string, TopicSubEntry[]>();
  const ofNamesakes = new Map<string, Set<TopicRef>>();
  for (const { name, markup } of named) {
    // A link that leads back to the entry's own name counts as not found, so a topic never points
    // to itself.
    const findTopic = (link: string) => (find(link) === name ? undefined : find(link));
    const outline = readOutline(markup, verseCount);
    // Kept aside for the key verses: a passage cited for a namesake isn't ranked there, but one
    // chosen by hand still counts.
    ofNamesakes.set(name, citedForNamesakes(outline));
    const list = subTopics(outline, { spelling, findTopic });
    // A few entries are nothing but a link to one that the module lacks.
    if (list.length > 0) byName.set(name, [...(byName.get(name) ?? []), ...list]);
  }
  // This waits until all entries are read, since compose throws when a heading it draws on isn't
  // there yet.
  for (const name of COMPOSED_NAMES) byName.set(name, compose(name, byName, spelling));
  // All the new lists are made before any is stored. Storing each at once would let a later topic
  // draw on a list that was already extended.
  const whole = [...byName].map(([name, list]) => [name, withParts(list, byName)] as const);
  for (const [name, list] of whole) byName.set(name, list);
  const categoryFor = (name: string, entries: TopicSubEntry[]) => {
    // A topic may only refer to another, and then it is the same under another name.
    const isReference = entries.every(({ x, r = [] }) => x || r.length === 0);
    // Links to A alone give A and no `another`. Links to A and B set `another` to B, and then
    // neither stands for the topic.
    const [other = '', another] = new Set(entries.flatMap(({ x }) => x ?? []));
    const same = isReference && !another ? other : '';
    const described = byName.get(same);
    const referred = described && categoryOf({ n: same, c: kindOf(same, described, properNames) });
    // A topic that merely refers to another is judged under its own name, but by the other's
    // entries and with the other's category as a hint.
    const own = kindOf(name, described ?? entries, properNames, referred);
    // The Bible may have the other's spelling alone: "MELCHESEDEC".
    const [heard, otherHeard] = [name, same].map((one) => asHeard(one.toLowerCase()));
    const isSpelling = described !== undefined && isWithin(1, heard ?? '', otherHeard ?? '');
    return own ?? (isSpelling ? kindOf(same, described, properNames) : undefined);
  };
  // Categories look up other topics, so the map must be complete by now. Key verses are found from
  // the list before they are put at its head. Names are the keys of a map, so no two are equal and
  // the sort needs no case for a tie.
  return [...byName]
    .map(([n, e]) => ({
      n,
      c: categoryFor(n, e),
      e: [...findKeyVerses({ n, e }, ofNamesakes.get(n)), ...e],
    }))
    .sort((a, b) => (a.n < b.n ? -1 : 1));
}

/** The verses of the day: they are chosen as those that people know, or should. */
async function knownVerses(): Promise<Set<TopicRef>> {
  const { verses } = await import('../app/site/verses/core/votd-verses');
  const ids = new Map(books.map(({ name, id }) => [name, id]));
  // The verses name their book in full, while references use its id, as in "JHN|16:13". The key
  // verse finder looks them up by that exact form.
  return new Set(verses.map(({ book, ch, vs }) => topicRef(ids.get(book) ?? '', ch, vs)));
}

function verseCountOf(bible: Map<string, VerseRow[]>): VerseCount {
  const counts = new Map<string, number>();
  // Each verse overwrites the count of its chapter, so the last row wins: rows 1 to 31 leave 31.
  // This needs the rows in ascending order.
  for (const [book, rows] of bible)
    for (const [chapter, verse] of rows) counts.set(`${book} ${chapter}`, verse);
  // With a count of 0 even a whole chapter, tested as verse 1, fails the check in readCitations
  // and is left out.
  return (book, chapter) => counts.get(`${book} ${chapter}`) ?? 0;
}

/** The topic that has the passages, and the first of them. */
const leadOf = (treated: TopicEntry): TopicLead => [
  treated.n,
  ...refsOfTopic(treated).slice(0, MOST_LEADING),
];

/** What only refers to another topic has as many references as that, since it opens there. */
function indexEntry({ n, c, e }: TopicEntry, treated: TopicEntry): TopicIndexEntry {
  // The references are counted in the topic that is opened, the entries in this one. A passage
  // under two headings counts twice, and so does a key verse that is also cited below.
  return { n, s: searchForm(n), r: treated.e.flatMap(({ r = [] }) => r).length, e: e.length, c };
}
