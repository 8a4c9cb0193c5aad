import { parseTopicRef } from '../../app/site/topics/core/citations';
import {
  type TopicEntry,
  type TopicRef,
  type TopicSubEntry,
  topicRef,
} from '../../app/site/topics/core/topic-files';
import { isOfChrist } from '../../app/site/verses/core/words-of-christ';
import type { Passage } from '../cross-references/quotations';
import type { Links } from '../cross-references/rank';
import { TELLING } from './telling';
import { GENERAL } from './wording';

/** Heads the verses that people mean by a topic, above all its sub-topics. */
export const KEY_VERSES = 'Key verses';

const MAX_KEY_VERSES = 5;
const MOST_OF_JESUS = 4;
/** A topic with fewer references shows them all at once, and has only key verses chosen by hand. */
const MIN_REFERENCES = 12;
/** A longer passage tells a story, or treats of more than the topic. */
const MAX_LENGTH = 6;
/** Verses so near each other are one passage. */
const NEAR = 4;

/** What speaks for a verse, and how much. */
const WEIGHTS = {
  /** The topic's other verses refer to it: the logarithm of their number. */
  referredToHere: 1,
  /** So does the whole Bible. */
  referredTo: 0.6,
  hasName: 2.6,
  beginsWithName: 1,
  /** It belongs to the topic as a whole, not to a detail of it. */
  isGeneral: 1.1,
  isKnown: 1.2,
  /** For each thirty words, which say more than one thing. */
  length: -1.2,
};

interface Passages {
  ref: TopicRef;
  /** Their ids. */
  verses: number[];
}

interface Candidate extends Passages {
  isGeneral: boolean;
}

export interface Sources {
  verses: Passage[];
  links: Links;
  /** Verses that are known by heart. */
  known: Set<TopicRef>;
}

/** Of the verses that a topic cites, those come first which people mean by it. */
export interface KeyVerseFinder {
  /** What it cites for namesakes is none of them, unless it is chosen by hand. */
  findKeyVerses(topic: TopicEntry, ofNamesakes?: Set<TopicRef>): TopicSubEntry[];
  /** The first few that Jesus says, and the first of each other book: who asks what somebody says of it means theirs. */
  findSayings(topic: TopicEntry): TopicRef[];
}

export function createKeyVerseFinder({ verses, links, known }: Sources): KeyVerseFinder {
  const ids = new Map(verses.map(({ ref }, id) => [ref, id]));
  const words = verses.map(({ text }) => text.toLowerCase().match(/[a-z]+/g) ?? []);
  const timesReferredTo = new Map<number, number>();
  for (const target of links.flat()) timesReferredTo.set(target, (timesReferredTo.get(target) ?? 0) + 1);

  function versesOf(ref: TopicRef): number[] {
    const cited = parseTopicRef(ref);
    if (!cited?.v) return [];
    const first = ids.get(topicRef(cited.book.id, cited.c, cited.v));
    const count = (cited.v2 ?? cited.v) - cited.v + 1;
    return first === undefined ? [] : Array.from({ length: count }, (_, index) => first + index);
  }

  /** Each passage once, by its first verse: the shortest of those that begin with it. */
  function candidatesOf({ e }: TopicEntry): Candidate[] {
    const byFirst = new Map<number, Candidate>();
    for (const { t, r = [] } of e) {
      for (const ref of r) {
        const own = { ref, verses: versesOf(ref), isGeneral: t === GENERAL };
        const [first] = own.verses;
        if (first === undefined || own.verses.length > MAX_LENGTH) continue;
        const other = byFirst.get(first);
        const shorter = other && other.verses.length <= own.verses.length ? other : own;
        byFirst.set(first, { ...shorter, isGeneral: own.isGeneral || (other?.isGeneral ?? false) });
      }
    }
    return [...byFirst.values()];
  }

  function ranked(topic: TopicEntry): Candidate[] {
    const candidates = candidatesOf(topic);
    const own = new Set(candidates.flatMap((candidate) => candidate.verses));
    const timesHere = new Map<number, number>();
    for (const verse of own) {
      for (const target of links[verse] ?? []) timesHere.set(target, (timesHere.get(target) ?? 0) + 1);
    }
    const isName = nameMatcher(topic.n);
    const scoreOf = (verse: number) => {
      const text = words[verse] ?? [];
      const place = text.findIndex(isName);
      return (
        WEIGHTS.referredToHere * Math.log1p(timesHere.get(verse) ?? 0) +
        WEIGHTS.referredTo * Math.log1p(timesReferredTo.get(verse) ?? 0) +
        (place >= 0 ? WEIGHTS.hasName : 0) +
        (place >= 0 && place < 7 ? WEIGHTS.beginsWithName : 0) +
        (known.has(verses[verse]?.ref ?? '') ? WEIGHTS.isKnown : 0) +
        (WEIGHTS.length * text.length) / 30
      );
    };
    const scores = new Map(
      candidates.map((candidate) => [
        candidate,
        Math.max(...candidate.verses.map(scoreOf)) + (candidate.isGeneral ? WEIGHTS.isGeneral : 0),
      ]),
    );
    return candidates.sort((a, b) => (scores.get(b) ?? 0) - (scores.get(a) ?? 0));
  }

  /** The first passages of all that are wanted: those chosen by hand, then the ranked ones, none near another. */
  function firstOf(candidates: Passages[], isWanted: (next: Passages, chosen: Passages[]) => boolean) {
    const chosen: Passages[] = [];
    for (const candidate of candidates) {
      const isNear = (verse: number) =>
        chosen.some((other) => other.verses.some((one) => Math.abs(one - verse) < NEAR));
      if (!candidate.verses.some(isNear) && isWanted(candidate, chosen)) chosen.push(candidate);
    }
    return chosen.map(({ ref }) => ref);
  }

  const tellingOf = ({ n }: TopicEntry) =>
    (TELLING.get(n) ?? []).map((ref) => ({ ref, verses: versesOf(ref) }));

  return {
    findKeyVerses(topic, ofNamesakes) {
      const isRanked = topic.e.flatMap(({ r = [] }) => r).length >= MIN_REFERENCES;
      const others = isRanked ? ranked(topic).filter(({ ref }) => !ofNamesakes?.has(ref)) : [];
      const r = firstOf([...tellingOf(topic), ...others], (_, chosen) => chosen.length < MAX_KEY_VERSES);
      return r.length > 0 ? [{ t: KEY_VERSES, r }] : [];
    },
    findSayings(topic) {
      const isSaidByJesus = (id: number) => {
        const { book, c, v } = parseTopicRef(verses[id]?.ref ?? '') ?? {};
        return book && c && v ? isOfChrist(book.id, c, v) : false;
      };
      const speakerOf = ({ ref, verses }: Passages) =>
        verses.some(isSaidByJesus) ? 'JESUS' : ref.slice(0, 3);
      return firstOf([...tellingOf(topic), ...ranked(topic)], (next, chosen) => {
        const speaker = speakerOf(next);
        const most = speaker === 'JESUS' ? MOST_OF_JESUS : 1;
        return chosen.filter((one) => speakerOf(one) === speaker).length < most;
      });
    },
  };
}

/** Tells whether a word is one of the topic's name, in any of its forms: "forgave" isn't, "forgiven" is. */
function nameMatcher(name: string): (word: string) => boolean {
  const stems = (name.toLowerCase().match(/[a-z]{3,}/g) ?? [])
    .filter((word) => !['and', 'the'].includes(word))
    .map((word) =>
      word.replace(/(ness|ings?|eth|est|ers?|ies|ied|ed|es|s|y|e|ance|ence|ion|ment|ity|ly)$/, ''),
    );
  return (word) => stems.some((stem) => (stem.length > 3 ? word.startsWith(stem) : word === stem));
}
