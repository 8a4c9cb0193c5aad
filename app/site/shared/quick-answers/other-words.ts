import { onceEach } from '../../lib/basics/once-each';
import { whenNeeded } from '../../lib/basics/when-needed';
import { tellingWords, wordsIn } from '../../lib/bible/filler';
import type { OtherWords } from '../../lib/bible/passage-search';
import { areAkin, stem } from '../../lib/bible/stem';
import { readSubjects, type Subject } from '../../topics/core/subjects';
import type { TopicEntry } from '../../topics/core/topic-files';
import type { AnswerSources } from './answers';
import { meantBy } from './question';

/** Other words for what a text asks about, which may stand in the user's own work. */
export function otherWordsFor(asked: string, topics: TopicEntry[], sources: AnswerSources): OtherWords {
  const { about } = meantBy(asked, sources);
  const typed = new Set(wordsIn(asked));
  const isMended = tellingWords(about).some((word) => !typed.has(word));
  return { spelt: isMended ? about : undefined, name: nameOf(about, topics) };
}

/**
 * What topics call a subject, if the text names nothing else, and has no form of that word; or else the topic that it belongs to, as
 * "bride" does to marriage. Of several, none is sure.
 */
function nameOf(about: string, topics: TopicEntry[]): string | undefined {
  const words = tellingWords(about);
  const isWhole = ({ names }: KnownSubject) =>
    names.has(phraseOf(about)) || words.every((word) => names.has(phraseOf(word)));
  const treating = subjectsIn(about).filter(isWhole);
  const called = treating.flatMap((subject) => subject.topics.slice(0, 1));
  const [name, ...others] = new Set(
    called.length > 0 ? called : referringTo(topics).get(about.toUpperCase()),
  );
  if (!name || others.length > 0) return undefined;
  // "MINISTER, CHRISTIAN" is written so nowhere else.
  const [plain = ''] = name.toLowerCase().split(/, | \(/);
  const isSaid = (one: string) => words.some((word) => areAkin(one, word));
  return tellingWords(plain).some(isSaid) ? undefined : plain;
}

/** By a topic's name, those that refer to it. */
const referringTo = onceEach((topics: TopicEntry[]) => {
  const referring = new Map<string, string[]>();
  for (const { n, e } of topics)
    for (const { x } of e) if (x) referring.set(x, [...(referring.get(x) ?? []), n]);
  return referring;
});

interface KnownSubject extends Subject {
  phrases: string[];
  /** Those phrases that are as good as its name. Of "not enough work", one word would be left, which says something else. */
  names: Set<string>;
}

const phraseOf = (text: string) => ` ${tellingWords(text).map(stem).join(' ')} `;

const subjects = whenNeeded(() =>
  readSubjects().map((subject): KnownSubject => {
    const phrases = subject.asked.map(phraseOf);
    const isName = (phrase: string, place: number) =>
      phrase.trim().includes(' ') || !subject.asked[place]?.includes(' ');
    return { ...subject, phrases, names: new Set(phrases.filter(isName)) };
  }),
);

/** The subjects that a text names, in any of their words. "Burning" of a "burning bush" says nothing of those who are burned out. */
export function subjectsIn(about: string): KnownSubject[] {
  const text = phraseOf(about);
  const named = subjects().flatMap(({ phrases }) => phrases.filter((phrase) => text.includes(phrase)));
  const isPart = (phrase: string) => named.some((one) => one !== phrase && one.includes(phrase));
  const whole = new Set(named.filter((phrase) => !isPart(phrase)));
  return subjects().filter(({ phrases }) => phrases.some((phrase) => whole.has(phrase)));
}
