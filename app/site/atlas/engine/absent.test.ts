/*
 * Looks up the Bible's places, as the topic index lists them, in an index built from the sets and
 * the names on the ground. The first hit has to bear the name that was sought, and finding nothing
 * is fine too. The topics are read from the built site, so that has to exist before the test runs.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { parseDataFile } from '../../lib/bible/data-file';
import type { TopicIndexEntry } from '../../topics/core/topic-files';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { THEMATIC } from '../thematic/thematic';
import { groundEntries } from './ground-entries';
import { indexEntry, searchPlaces, titlesOf, wordsOf } from './places';

const thematic = THEMATIC.flatMap(({ set }) => set.places.map((place) => ({ ...place, tool: set.id })));
const places = [...BUILT_IN_PLACES, ...thematic].flatMap((place) => indexEntry(place) ?? []);
/**
 * The ground names come last because they are checked against the places, and those already found
 * there are left out.
 */
const index = [...places, ...groundEntries(places)];
const topics = parseDataFile<TopicIndexEntry[]>(
  readFileSync(`${SITE}/sermon/topics_index.js`, 'utf8'),
  'TOPIC_INDEX',
);

/** Other spellings of places that the maps have, and beginnings of their names. */
const SPELLINGS = new Set(
  'AR,ASKELON,CESAREA,CESAREA PHILIPPI,CHANAAN,CHINNEROTH,ELOTH,HEMATH,MEDITERRANEAN SEA,NAZARENE,RABBATH,SENIR,TEKOAH'.split(
    ',',
  ),
);

// A place that no map has belongs in ABSENT.
test('a search for a place of the Bible finds that place, or none', () => {
  const named = topics.filter(({ n, c }) => c === 'places' && !SPELLINGS.has(n));
  const others = named.flatMap(({ n }) => {
    const name = n.replace(/ \(.*/, '');
    const [first] = searchPlaces(index, name, 'ane');
    const bare = wordsOf(name).join('');
    // The name may begin at any word of a title: "galilee" fits "sea of galilee" from its third
    // word. Joining the words makes spaces irrelevant.
    const isMeant =
      !first ||
      titlesOf(first).some((title) => title.some((_, at) => title.slice(at).join('').startsWith(bare)));
    return isMeant ? [] : `${n}: ${first?.name}`;
  });
  expect(others).toEqual([]);
  // An empty topic list would pass the check above without testing anything.
  expect(named.length).toBeGreaterThan(500);
});
