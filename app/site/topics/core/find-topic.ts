import type { TopicMatch } from './search';
import type { TopicEntry } from './topic-files';

/** The topic of that name, however it is cased or punctuated; failing that, the best that a search for the name finds. */
export async function findTopic(
  topics: TopicEntry[],
  name: string,
  search?: (name: string) => Promise<{ matches: TopicMatch[] }>,
): Promise<TopicEntry | undefined> {
  const topic = [name, ...namesWithin(name)].map((one) => topicNamed(topics, one)).find(Boolean);
  if (topic || !search) return topic && referredTo(topics, topic);
  const [best] = (await search(name)).matches;
  const found = best && topicNamed(topics, best.name);
  return found && referredTo(topics, found);
}

/**
 * What a tool calls something, without its remark: the atlas's "Ephesus (tradition)" is Ephesus, and not the topic of tradition. Nor is a
 * sub-topic part of it, "JOY · Key verses", and each of "Gadara / Gergesenes" is a name.
 */
export const namesWithin = (name: string): string[] => name.replace(/ \(.*\)$| [—·] .*/, '').split(/ [/&] /);

/** Whether a text is such a name. What people type begins small, and a topic's own name has nothing but capitals. */
export const isGivenName = (text: string): boolean => /^\P{L}*\p{Lu}.*\p{Ll}/u.test(text);

/** A topic without passages of its own is but a way to others: "THANKSGIVING" to "THANKFULNESS". */
export function referredTo(topics: TopicEntry[], topic: TopicEntry): TopicEntry {
  if (topic.e.some(({ r = [] }) => r.length > 0)) return topic;
  const others = topic.e.flatMap(({ x }) => (x && x !== topic.n ? (topicNamed(topics, x) ?? []) : []));
  const stem = topic.n.slice(0, 5);
  return others.find(({ n }) => n.startsWith(stem)) ?? others[0] ?? topic;
}

function topicNamed(topics: TopicEntry[], name: string): TopicEntry | undefined {
  const lettersOf = (text: string) => text.toLowerCase().replace(/[\s,.'()-]/g, '');
  const [lower, letters] = [name.toLowerCase(), lettersOf(name)];
  return (
    topics.find(({ n }) => n === name) ??
    topics.find(({ n }) => n.toLowerCase() === lower) ??
    topics.find(({ n }) => lettersOf(n) === letters)
  );
}
