import { tellingWords } from '../../app/site/lib/bible/filler';
import { stem } from '../../app/site/lib/bible/stem';
import type { TopicSubEntry } from '../../app/site/topics/core/topic-files';
import { THEN } from './sub-topics';

/**
 * A topic may be no more than a way to a part of another: REJECTION says "See God, rejected". GOD as a whole isn't what
 * somebody is looking for there, so the passages of that part stand beside the link.
 */
export function withParts(entries: TopicSubEntry[], byName: Map<string, TopicSubEntry[]>): TopicSubEntry[] {
  if (entries.some(({ r }) => r)) return entries;
  return entries.map((entry) => {
    const [, part] = /\bSee [^,]+, (.+)$/.exec(entry.t) ?? [];
    const wanted = part ? stemsOf(part) : [];
    const passages = (byName.get(entry.x ?? '') ?? []).flatMap(({ t, r = [] }) => {
      const heading = stemsOf(t.split(THEN)[0] ?? '');
      return wanted.length > 0 && wanted.every((one) => heading.includes(one)) ? r : [];
    });
    return passages.length > 0 ? { ...entry, r: [...new Set(passages)] } : entry;
  });
}

const stemsOf = (text: string) => tellingWords(text).map(stem);
