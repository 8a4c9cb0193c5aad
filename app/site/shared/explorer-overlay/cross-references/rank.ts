import type { CrossReferences, TopicEntry, TopicRef } from '../../../lib/bible/topic-files';
import { type Citation, citationsOf, parseTopicRef, refString, xrefsOf } from '../../../lib/topics/citations';

export interface RelatedVerse {
  /** Always a single verse. */
  citation: Citation;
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
export function rankRelated(verse: Citation, topics: TopicEntry[], xrefs: CrossReferences): Related {
  const subTopics: Related['subTopics'] = [];
  const neighbours = new Map<string, Required<RelatedVerse>>();
  for (const { n, e } of topics) {
    for (const { t, r = [] } of e) {
      if (!cites(r, verse)) continue;
      subTopics.push({ topic: n, heading: t });
      for (const citation of citationsOf(r)) {
        const ref = refString(citation);
        neighbours.set(ref, {
          citation: firstVerseOf(citation),
          shared: (neighbours.get(ref)?.shared ?? 0) + 1,
        });
      }
    }
  }

  const curated = xrefsOf(xrefs, verse).map((citation) => ({ citation: firstVerseOf(citation) }));
  const ranked = [...curated, ...[...neighbours.values()].sort((a, b) => b.shared - a.shared)];
  const met = new Set([refString(verse)]);
  const verses = ranked.filter(
    ({ citation }) => !met.has(refString(citation)) && met.add(refString(citation)),
  );
  return { verses: verses.slice(0, MAX_VERSES), subTopics };
}

export function firstVerseOf({ id, c, v }: Citation): Citation {
  return { id, c, v, v2: null };
}

function cites(refs: TopicRef[], { id, c, v }: Citation): boolean {
  const chapter = `|${c}`;
  return refs.some((ref) => {
    // Most of some 78,000 references needn't be read to be ruled out.
    const cited = ref.includes(chapter) ? parseTopicRef(ref) : null;
    return cited?.id === id && cited.c === c && cited.v <= v && v <= Math.max(cited.v, cited.v2 ?? 0);
  });
}
