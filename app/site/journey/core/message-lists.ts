import { numericDate } from '../../lib/basics/dates';
import { onceEach } from '../../lib/basics/once-each';
import { asSearched, namedFirst } from '../../lib/basics/searched';
import { cut } from '../../lib/basics/values';
import { inWholeWords } from '../../lib/basics/wording';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { phrase } from '../../lib/page/translate';
import { streakDays } from './dates';
import { CATEGORIES, type Message, refsOf } from './messages';

/** Which messages to list. They must meet all that is given. */
export interface ListOptions {
  /** Archived messages are left out, unless this asks for them as well, or for them alone. */
  archived?: boolean | 'only';
  category?: string;
  tag?: string;
  starred?: boolean;
  pinned?: boolean;
  linkedStudyId?: string;
}

/** Figures about the messages that aren't archived. */
export interface MessageStats {
  total: number;
  byCategory: Record<string, number>;
  topTags: string[];
  /** The days in a row on which the user has written. */
  streakDays: number;
  starredCount: number;
  pinnedCount: number;
}

/** The messages to show: pinned ones first, then starred ones, then the most recently changed. */
export function listed(messages: Message[], options: ListOptions = {}): Message[] {
  const { archived, category, starred, pinned, linkedStudyId } = options;
  const tag = options.tag?.toLowerCase().trim();
  const wanted = (message: Message) =>
    (archived === 'only' ? message.archived : archived || !message.archived) &&
    (!category || message.category === category) &&
    (!tag || message.tags.includes(tag)) &&
    (!starred || message.starred) &&
    (!pinned || message.pinned) &&
    (!linkedStudyId || message.linkedStudyId === linkedStudyId);
  const rank = (message: Message) => Number(message.pinned) * 2 + Number(message.starred);
  return messages.filter(wanted).sort((a, b) => rank(b) - rank(a) || b.updatedAt - a.updatedAt);
}

/** The messages that a query finds by their titles, bodies, tags or references. Those that are called so come first. */
export function matching(messages: Message[], query: string, meaningOf?: MeaningOf): Message[] {
  const found = searchWithPassages(messages, query.trim(), wordsOf, refsOf, meaningOf);
  return namedFirst(found, query, ({ title }) => title);
}

/** What is said above those found, where they have only a part of the query. */
export const hintFor = (found: Message[], query: string, meaningOf: MeaningOf) =>
  partlyFound(found, query, wordsOf, refsOf, meaningOf);

/** All that a message says, as it is searched: there are thousands, and each key asks them all. */
const wordsOf = onceEach((message: Message) =>
  asSearched([message.title, message.body, ...message.tags, ...refsOf(message)].join('\n')),
);

export function statsOf(all: Message[], now = Date.now()): MessageStats {
  const messages = all.filter(({ archived }) => !archived);
  const count = (wanted: (message: Message) => boolean) => messages.filter(wanted).length;
  const carriers = new Map<string, number>();
  for (const { tags } of messages)
    for (const tag of new Set(tags)) carriers.set(tag, (carriers.get(tag) ?? 0) + 1);
  return {
    total: messages.length,
    byCategory: Object.fromEntries(
      CATEGORIES.map((name) => [name, count(({ category }) => category === name)]),
    ),
    topTags: [...carriers]
      .sort(([, a], [, b]) => b - a)
      .slice(0, 10)
      .map(([tag]) => tag),
    streakDays: streakDays(
      messages.map(({ createdAt }) => createdAt),
      now,
    ),
    starredCount: count(({ starred }) => starred),
    pinnedCount: count(({ pinned }) => pinned),
  };
}

/** The passages that a message names, as people read them. */
const shownRefs = (message: Message): string[] => refsOf(message).map((ref) => phrase(ref));

export function asPlainText(messages: Message[]): string {
  const linesOf = (message: Message) => {
    const { title, category, tags, body, createdAt } = message;
    const refs = shownRefs(message);
    return [
      `# ${title || phrase('Untitled')}`,
      `${phrase('Category')}: ${phrase(category)}`,
      ...(refs.length > 0 ? [`${phrase('Verses')}: ${refs.join(', ')}`] : []),
      ...(tags.length > 0 ? [`${phrase('Tags')}: ${tags.join(', ')}`] : []),
      '',
      ...(body ? [body] : []),
      '',
      `— ${numericDate(createdAt)}`,
    ];
  };
  return messages.map((message) => linesOf(message).join('\n')).join('\n\n---\n\n');
}

/** A message as it is sent to a friend. */
export function asResource(message: Message) {
  return {
    type: 'msg',
    id: message.id,
    ref: '',
    title: cut(message.title || 'Message', 160),
    text: inWholeWords([message.body, shownRefs(message).join(', ')].filter(Boolean).join('\n\n'), 8000),
    meta: { source: 'Message Bank', canonical: refsOf(message).join(', ') },
  };
}
