import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import { namesOf } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { categoryOf } from './categories';
import { namesWithin } from './find-topic';
import { lexiconOf } from './lexicon';
import type { TopicIndexEntry } from './topic-files';

/**
 * The topics for the name that a tool gives to something: what is called so, in any spelling and by the words of today, or else the
 * person, place or event that it tells of: ISAAC for "Birth of Isaac". Nothing is guessed by a common word: the "King's Highway" is no
 * king.
 */
export function topicsForName(index: TopicIndexEntry[], name: string): TopicIndexEntry[] {
  const lexicon = lexiconOf(index);
  const called = (words: string[]) => {
    const names = [words.join(' '), ...namesOf(words.join(' '))].map((one) => one.toUpperCase());
    const own = names.flatMap((one) => index.filter(({ n }) => n.replace(/ \(.*/, '') === one));
    return own.length > 0 ? own : (lexicon.topicsFor(words.map(stem).join(' '), words.join(' ')) ?? []);
  };

  function calledAsWhole(text: string): TopicIndexEntry[] {
    const words = wordsIn(text);
    const telling = tellingWords(text);
    // "Way of the Patriarchs" has one, which doesn't say all.
    const ways = [
      words,
      words.filter((word) => !ARTICLE.test(word)),
      ...(telling.length > 1 ? [telling] : []),
    ];
    return ways.map(called).find(({ length }) => length > 0) ?? [];
  }

  /** The topics of the first person, place or event among the words of a name that begin with a capital. */
  function namedIn(text: string): TopicIndexEntry[] {
    for (const run of text.match(CAPITALISED) ?? []) {
      const words = wordsIn(run.replace(/['’]s(?!\p{L})/gu, ''));
      for (const at of words.keys()) {
        for (let end = words.length; end > at; end--) {
          const phrase = words.slice(at, end);
          const [first] = phrase.every(isFiller) ? [] : called(phrase);
          if (first && isOwnName(first)) return [first];
        }
      }
    }
    return [];
  }

  const [, remark = ''] = /\((.*)\)$/.exec(name) ?? [];
  for (const one of namesWithin(name).map(lexicon.inOne)) {
    const found = [calledAsWhole, namedIn].map((find) => find(one)).find(({ length }) => length > 0);
    if (found) return found;
  }
  return namedIn(remark);
}

const ARTICLE = /^(?:the|an?)$/;
const CAPITALISED = /(?<!\p{L})\p{Lu}[\p{L}'’-]*(?:[ -]\p{Lu}[\p{L}'’-]*)*/gu;

const isOwnName = (topic: TopicIndexEntry) =>
  topic.n === 'JESUS' || ['people', 'places', 'events'].includes(categoryOf(topic));
