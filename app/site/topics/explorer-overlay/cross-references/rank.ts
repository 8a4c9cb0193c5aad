import type { BookPassage } from '../../../lib/bible/references';
import { citationsOf, codesOf, parseTopicRef, xrefsOf } from '../../core/citations';
import { type CrossReferences, type TopicEntry, type TopicRef, topicRef } from '../../core/topic-files';

export interface RelatedVerse {
  /** Always a single verse. */
  citation: BookPassage;
  /** How often it stands in a sub-topic with the verse; nothing for a curated cross-reference. */
  shared?: number;
}

export interface Related {
  verses: RelatedVerse[];
  /** The sub-topics that cite the verse. */
  subTopics: { topic: string; heading: string }[];
}

const MAX_VERSES = 25;

/** What belongs with a verse: its curated cross-references, then the verses that share most sub-topics with it. */
export function rankRelated(verse: BookPassage, topics: TopicEntry[], xrefs: CrossReferences): Related {
  const holdsVerse = matcherOf(verse);
  const subTopics: Related['subTopics'] = [];
  const neighbours = new Map<string, Required<RelatedVerse>>();
  for (const { n, e } of topics) {
    for (const { t, r } of e.filter((subTopic) => subTopic.r?.some(holdsVerse))) {
      subTopics.push({ topic: n, heading: t });
      for (const citation of citationsOf(r)) {
        const shared = (neighbours.get(keyOf(citation))?.shared ?? 0) + 1;
        neighbours.set(keyOf(citation), { citation: firstVerseOf(citation), shared });
      }
    }
  }

  const curated = xrefsOf(xrefs, verse).map((citation) => ({ citation: firstVerseOf(citation) }));
  const ranked = [...curated, ...[...neighbours.values()].sort((a, b) => b.shared - a.shared)];
  const met = new Set([keyOf(verse)]);
  const verses = ranked.filter(({ citation }) => !met.has(keyOf(citation)) && met.add(keyOf(citation)));
  return { verses: verses.slice(0, MAX_VERSES), subTopics };
}

export function firstVerseOf({ book, c, v }: BookPassage): BookPassage {
  return { book, c, v: v || 1, v2: null };
}

const keyOf = ({ book, c, v }: BookPassage) => topicRef(book.id, c, v || 1);

/** Tells whether a reference holds the verse. Of some 78,000, only those of its chapter have to be read. */
function matcherOf({ book, c, v }: BookPassage): (ref: TopicRef) => boolean {
  const verse = v || 1;
  const inChapter = new RegExp(String.raw`^(?:${codesOf(book.id).join('|')})\|${c}\b`);
  return (ref) => {
    const cited = inChapter.test(ref) && parseTopicRef(ref);
    return !!cited && (cited.v ?? 1) <= verse && verse <= (cited.v2 ?? cited.v ?? 1);
  };
}
