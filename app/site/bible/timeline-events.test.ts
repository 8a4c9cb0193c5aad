/*
 * Holds the event table to facts written down a second time here, and to the Bible text. The lists
 * of ids, the years of the eras and the totals are fixed on purpose: whoever adds, moves or
 * redates an event has to change them too. The helpers at the end read the short tables above and
 * find the chapters around a reference.
 */
import { expect, test } from 'vitest';
import { verses } from '../../../tools/testing/bible';
import { BOOK_EVENTS, TIMELINE_EVENTS as events } from './timeline-events';

/** The ids of all events in their order, by era. */
const idsByEra = `
patriarchs: creation fall cain_abel enoch flood noahic_covenant babel abraham_call abrahamic_covenant sodom_gomorrah
  isaac_birth isaac_offering jacob_israel joseph_egypt jacob_egypt
exodus: israel_enslaved moses_born burning_bush ten_plagues passover exodus_egypt red_sea sinai_law tabernacle
  golden_calf wilderness bronze_serpent
judges: moses_death conquest judges_era deborah gideon samson ruth samuel
monarchy: saul_reign david_anointed david_goliath david_reign davidic_covenant solomon_reign temple_built
  kingdom_divides elijah elijah_taken elisha jonah amos_prophecy hosea_prophecy isaiah_ministry micah_prophecy
exile: fall_samaria
monarchy: hezekiah nahum josiah_reform zephaniah
exile: habakkuk jeremiah_ministry first_exile daniel_babylon ezekiel_ministry fall_jerusalem obadiah
return: cyrus_decree temple_rebuilt haggai zechariah esther ezra_return nehemiah_walls ezra_law malachi
intertestamental: inter_period
gospels: john_baptist_birth jesus_birth flight_egypt jesus_temple_12 john_ministry jesus_baptism temptation
  disciples_called sermon_mount feeding_5000 transfiguration lazarus triumphal_entry last_supper gethsemane
  crucifixion resurrection great_commission ascension
acts: pentecost stephen_martyrdom paul_conversion peter_cornelius james_martyrdom paul_first_journey
  jerusalem_council paul_missionary
epistles: paul_letters paul_rome hebrews_written temple_destroyed john_letters
revelation: john_revelation`;

/** The ids of events that have a type of their own; all others are plain events. */
const idsByType = `
person: enoch
reign: saul_reign david_reign solomon_reign hezekiah
covenant: noahic_covenant abraham_call abrahamic_covenant jacob_israel passover sinai_law davidic_covenant last_supper
  great_commission
prophecy: bronze_serpent amos_prophecy hosea_prophecy isaiah_ministry micah_prophecy nahum zephaniah habakkuk
  jeremiah_ministry ezekiel_ministry obadiah haggai zechariah malachi john_revelation
fulfillment: jesus_birth john_ministry triumphal_entry crucifixion resurrection pentecost temple_destroyed`;

test('links and places on the map find every event, in its era and of its type', () => {
  const types = new Map(pairs(idsByType).map(([type, id]) => [id, type]));
  // The triples are compared in order, so an event that is missing, added, moved or put in another
  // era fails here.
  expect(events.map(({ era, id, type }) => [era, id, type])).toEqual(
    pairs(idsByEra).map(([era, id]) => [era, id, types.get(id) ?? 'event']),
  );
});

test('the date that users read is the one the chart draws', () => {
  // A single year must lie within the event's span: 3017 BC fits -3382 to -3017. Two years must be
  // its exact ends, the earlier first: ‘~5–4 BC’ needs -5 and -4. A date without digits gives NaN,
  // which fails the comparisons.
  const drawn = ({ dateApprox, dateStart, dateEnd }: (typeof events)[number]) => {
    const years = (dateApprox.match(/\d+/g) ?? []).map((year) => (dateApprox.endsWith('BC') ? -year : +year));
    const [first = Number.NaN, last] = years;
    return last === undefined
      ? dateStart <= first && first <= dateEnd
      : first === dateStart && last === dateEnd && first < last;
  };
  expect(events.filter((event) => !drawn(event))).toEqual([]);
  expect(events.filter(({ dateApprox }) => !/^~?(\d+(–\d+)? BC|AD \d+(–\d+)?)$/.test(dateApprox))).toEqual(
    [],
  );
});

test('the events run in order, but for four that are told after what came of them', () => {
  // Compares with the event just before, not with the latest year so far; equal years pass. The
  // first event has none before it and is measured against -4004.
  const earlier = events.filter(
    ({ dateStart }, index) => dateStart < (events[index - 1]?.dateStart ?? -4004),
  );
  expect(earlier.map(({ id }) => id)).toEqual([
    'golden_calf',
    'zephaniah',
    'jeremiah_ministry',
    'paul_letters',
  ]);
});

test('every era has its years on the map', () => {
  const years: Record<string, [first: number, last: number]> = {};
  for (const { era, dateStart, dateEnd } of events) {
    const [first, last] = years[era] ?? [dateStart, dateEnd];
    years[era] = [Math.min(first, dateStart), Math.max(last, dateEnd)];
  }
  // Eras may overlap: the exile starts with Samaria in -722, while the monarchy runs on to -621.
  expect(years).toEqual({
    patriarchs: [-4004, -1860],
    exodus: [-1580, -1406],
    judges: [-1406, -1020],
    monarchy: [-1050, -621],
    exile: [-722, -535],
    return: [-538, -430],
    intertestamental: [-430, -5],
    gospels: [-5, 30],
    acts: [30, 57],
    epistles: [48, 95],
    revelation: [95, 96],
  });
});

test('every reference leads to a verse', () => {
  const refs = events.flatMap((event) => event.refs);
  // Without a fixed total, an empty list of references would pass the next line.
  expect(refs.length).toBe(220);
  expect(refs.filter((ref) => !verses.has(currentRef(ref)))).toEqual([]);
});

test('the people of an event are named around its verses, or where its books begin', () => {
  const otherNames: Record<string, string> = {
    Abraham: 'Abram',
    Sarah: 'Sarai',
    Elijah: 'Elias',
    'John the Baptist': 'John',
    Paul: 'Saul',
    Timothy: 'Timotheus',
  };
  const strangers = events
    .filter(({ refs }) => refs.length > 0)
    .flatMap(({ id, refs, figures, booksActive }) => {
      const text = [...refs, ...booksActive.map((book) => `${book} 1:1`)].map(textAround).join(' ');
      // A figure without another name arrives as undefined and becomes ''. The check for '' comes
      // first, because an empty pattern would match almost any text.
      const isNamed = (name = '') => name !== '' && new RegExp(`\\b${name}\\b`, 'i').test(text);
      return figures
        .map((figure) => figure.replace(/ \(.*\)$/, ''))
        .filter((name) => !isNamed(name) && !isNamed(otherNames[name]))
        .map((name) => `${id}: ${name}`);
    });
  expect(strangers).toEqual(['john_letters: John']); // He calls himself "the elder".
  // Counted with what stands in brackets, so the two men called James are two figures.
  expect(new Set(events.flatMap(({ figures }) => figures)).size).toBe(122);
});

test('names and descriptions fit where they are shown', () => {
  expect(events.filter(({ name }) => name.length > 36)).toEqual([]);
  // One sentence: a capital, 36 to 114 characters without a full stop, then the full stop.
  expect(events.filter(({ desc }) => !/^[A-Z][^.]{36,114}\.$/.test(desc))).toEqual([]);
});

test('a book has its events under its present code', () => {
  expect(BOOK_EVENTS).toMatchObject({ NAM: ['nahum'], '1JN': ['john_letters'], PHM: ['paul_letters'] });
  expect(Object.keys(BOOK_EVENTS).length).toBe(60);
  const absent = ['JOB', 'JOL', 'JAS', '1PE', '2PE', 'JUD', 'NAH', '1JO'];
  // NAH and 1JO are the older codes; their events must have moved to NAM and 1JN.
  expect(absent.filter((book) => book in BOOK_EVENTS)).toEqual([]);
});

const chapters = new Map<string, string>();
// Gathers verses by chapter: ‘JHN 3:16’ adds its text to ‘JHN 3’. The loop runs while the module
// loads, before the tests call textAround.
for (const [name, text] of verses) {
  const [chapter = ''] = name.split(':');
  chapters.set(chapter, `${chapters.get(chapter) ?? ''} ${text}`);
}

/** 'a: b c' as [a, b], [a, c] */
function pairs(table: string): [group: string, id: string][] {
  // A group runs over line ends up to the line before the next ‘name:’. A name may come twice, as
  // monarchy does, because pairs keep their order and aren't merged.
  return [...table.matchAll(/^(\w+):([^:]+)$/gm)].flatMap(([, group = '', ids = '']) =>
    ids
      .trim()
      .split(/\s+/)
      .map((id): [string, string] => [group, id]),
  );
}

function currentRef(ref: string): string {
  // The digit in the second pattern keeps JOS and JOB out of it.
  return ref.replace(/^NAH/, 'NAM').replace(/^(\d)JO /, '$1JN ');
}

/** The text of a verse's chapter and of those beside it. */
function textAround(ref: string): string {
  const [, book, chapter] = /^(\w+) (\d+)/.exec(currentRef(ref)) ?? [];
  // Before chapter 1 and after the last there is no entry, and '' stands in.
  return [-1, 0, 1].map((step) => chapters.get(`${book} ${Number(chapter) + step}`) ?? '').join(' ');
}
