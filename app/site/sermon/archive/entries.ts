import { contentsOf } from '../../builder/core/contents';
import { readDoc, recordsOf, textOf } from '../../builder/core/normalise';
import { plainText } from '../../builder/core/rich-text/plain';
import { docsForm, type StoredDoc } from '../../builder/core/store/docs-form';
import type { DocType } from '../../builder/core/types';
import { byName } from '../../lib/basics/by-name';
import { monthDayAndYear } from '../../lib/basics/dates';
import { asSearched, namedFirst, patternOf } from '../../lib/basics/searched';
import { asText, asTime } from '../../lib/basics/values';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { sameJson } from '../../lib/store/json';
import { isRecord } from '../../lib/store/storage';

/** A document as the archive lists it. All that a filter needs is worked out once. */
export interface ArchiveEntry {
  id: string;
  /** The document as it is stored. */
  _doc: Record<string, unknown>;
  type: DocType;
  title: string;
  mainText: string;
  series: string;
  speaker: string;
  /** Who has sent it, with their words. */
  gift: string;
  _refs: string[];
  _topics: string[];
  _typeLabel: string;
  _sort: number;
  _dateLabel: string;
  /** What the search looks through, in lower case. */
  _hay: string;
  /** The written words, as they stand there. */
  _words: string;
  /** Where they begin in `_hay`, which they end. */
  _wordsAt: number;
}

export interface Filters {
  q: string;
  topic: string;
  /** Empty for all. */
  type: string;
  sort: string;
}

const STYLE_LABELS = new Map([
  ['quickpoints', 'Quick Points'],
  ['soap', 'SOAP Study'],
  ['devotional', 'Devotional'],
  ['teaching', 'Teaching Outline'],
]);

/** The documents of a stored value; one without an id could not be opened. */
export function docsIn(stored: unknown): StoredDoc[] {
  return docsForm.parse(recordsOf(isRecord(stored) ? stored.docs : stored).filter(({ id }) => textOf(id)));
}

/**
 * The archive's entries. The older builder's documents count only while the store has none. Each pause of whoever writes in the
 * other pane asks for them again, so those of unchanged documents are the last ones.
 */
export function entriesOf(docs: StoredDoc[], older?: unknown, last: ArchiveEntry[] = []): ArchiveEntry[] {
  const known = new Map(last.map((entry) => [entry._doc.id, entry]));
  return recordsOf(docs.length > 0 ? docs : docsIn(older)).map((record) => {
    const entry = known.get(record.id);
    return entry && sameJson(entry._doc, record) ? entry : entryOf(record);
  });
}

function entryOf(record: Record<string, unknown>): ArchiveEntry {
  const doc = readDoc(record);
  // `readDoc` gives sections to a document without a list of them, and those don't count here.
  if (recordsOf(record.sections).length === 0) doc.sections = [];
  const parts = (['sections', 'quickpoints', 'devotional', 'teaching'] as const).map((layout) =>
    contentsOf(doc, layout),
  );
  const refs = distinct([doc.mainText, ...parts.flatMap(({ verses }) => verses.map(({ ref }) => ref))]);
  const topics = distinct([...doc.tags, doc.theme, doc.series]);
  const texts = parts.flatMap(({ titles, fields }) => [
    ...titles,
    ...fields.map(({ value }) => plainText(value)),
  ]);
  const words = texts.filter(Boolean).join(' ');
  const gift = asText(doc.gift);
  const about = asSearched(
    `${doc.title}\n${[doc.speaker, gift, ...refs, ...topics].filter(Boolean).join(' ')} `,
  );
  const [date, changed] = [doc.date.trim(), asTime(record.updated) || asTime(record.created)];
  return {
    id: doc.id,
    _doc: record,
    type: doc.type,
    title: doc.title.trim(),
    mainText: doc.mainText.trim(),
    series: doc.series.trim(),
    speaker: doc.speaker.trim(),
    gift,
    _refs: refs,
    _topics: topics,
    _typeLabel: STYLE_LABELS.get(doc.writingStyle) ?? (doc.type === 'study' ? 'Bible Study' : 'Sermon'),
    _sort: Date.parse(date) || changed,
    _dateLabel: date || (changed ? monthDayAndYear(changed) : ''),
    _hay: about + asSearched(words),
    _words: words,
    _wordsAt: about.length,
  };
}

/** The values without repeats. Of those that differ only in case, the first stays. */
function distinct(values: string[]): string[] {
  const found = new Map<string, string>();
  for (const value of values.map((each) => each.trim())) {
    if (value && !found.has(value.toLowerCase())) found.set(value.toLowerCase(), value);
  }
  return [...found.values()];
}

const wordsOf = ({ _hay }: ArchiveEntry) => _hay;
const refsOf = ({ _refs }: ArchiveEntry) => _refs;

/** What is said above the entries that a search has found, where they have only a part of it. */
export const hintFor = (found: ArchiveEntry[], q: string, meaningOf: MeaningOf) =>
  partlyFound(found, q, wordsOf, refsOf, meaningOf);

export function shownOf(
  entries: ArchiveEntry[],
  { q, topic, type, sort }: Filters,
  meaningOf?: MeaningOf,
): ArchiveEntry[] {
  const hasTopic = (name: string) => asSearched(name).includes(asSearched(topic));
  const offered = entries
    .filter((entry) => (!type || entry.type === type) && (!topic || entry._topics.some(hasTopic)))
    .sort((a, b) => {
      if (sort === 'az') return byName(a.title, b.title);
      return sort === 'oldest' ? a._sort - b._sort : b._sort - a._sort;
    });
  // What holds only a part of the search comes in an order of its own.
  const found = searchWithPassages(offered, q, wordsOf, refsOf, meaningOf);
  return namedFirst(found, q, ({ title }) => title);
}

const EXCERPT = 90;

/** The first place in the written words that holds the search, or else its longest word, with what is around it. */
export function foundIn(
  { _hay, _words, _wordsAt }: ArchiveEntry,
  q: string,
): [before: string, found: string, after: string] | undefined {
  const written = _hay.slice(_wordsAt);
  const parts = [q, ...q.split(/\s+/).sort((a, b) => b.length - a.length)].filter(Boolean);
  const match = parts.map((part) => patternOf(part).exec(written)).find(Boolean);
  if (!match) return undefined;
  const at = match.index;
  // Vowel points count in one and not in the other.
  const text = written.length === _words.length ? _words : written;
  const end = at + match[0].length;
  const before = text.slice(Math.max(0, at - EXCERPT), at);
  const after = text.slice(end, end + EXCERPT);
  return [
    at > EXCERPT ? `… ${before.replace(/^\S*\s/, '')}` : before,
    text.slice(at, end),
    end + EXCERPT < text.length ? `${after.replace(/\s\S*$/, '')} …` : after,
  ];
}

export function topicCounts(entries: ArchiveEntry[]): { label: string; count: number }[] {
  const counts = new Map<string, { label: string; count: number }>();
  for (const topic of entries.flatMap(({ _topics }) => _topics)) {
    const { label = topic, count = 0 } = counts.get(topic.toLowerCase()) ?? {};
    counts.set(topic.toLowerCase(), { label, count: count + 1 });
  }
  return [...counts].sort(([a], [b]) => (a < b ? -1 : 1)).map(([, topic]) => topic);
}
