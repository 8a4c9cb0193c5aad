import { isInCategory } from './categories';
import type { TopicEntry, TopicIndexEntry } from './topic-files';

export const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

export function topicsUnder(index: TopicIndexEntry[], letter: string, category: string): TopicIndexEntry[] {
  return index
    .filter((topic) => topic.n.startsWith(letter) && isInCategory(topic, category))
    .sort((a, b) => a.n.localeCompare(b.n));
}

/** The topic of the day: the same for everybody on one local date, and one with something to read. */
export function topicOfDay(index: TopicIndexEntry[], date = new Date()): TopicIndexEntry | null {
  const pool = index.filter(({ r, e }) => r >= 6 && e >= 3);
  const seed = date.getFullYear() * 1000 + date.getMonth() * 40 + date.getDate();
  return pool[seed % pool.length] ?? null;
}

/** The references of all a topic's sub-topics, in their order. */
export function refsOfTopic({ e }: TopicEntry): string[] {
  return e.flatMap(({ r = [] }) => r);
}

export function topicUrl(name: string): string {
  return `/explorer/?topic=${encodeURIComponent(name)}`;
}
