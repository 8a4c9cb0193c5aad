/*
 * Converts what was stored before the library existed into today's sessions and saved items. The
 * stored values are of unknown shape, so lists are reduced to records and fields are read through
 * helpers before anything is built. Both functions return new lists, and the caller supplies `now`
 * for whatever has no time of its own.
 */
import { isRecord, listIn, recordIn } from '../../lib/store/storage';
import { normalizeSaved, type SavedItem } from '../../topics/core/saved-items';
import { timeOf, turnId } from './parse';
import { freshSession } from './sessions';
import { textOf, truncateTitle } from './text';
import type { ChatSession } from './types';

const recordsIn = (found: unknown) => listIn(found).filter(isRecord);

/** The one conversation that the AI and Deep Research each kept before there was a library. */
export function legacySessions(ai: unknown, dr: unknown, now: number): ChatSession[] {
  const { convo, messages } = recordIn(ai);
  // These turns take `now` as their time, so the index in the id is what tells them apart.
  const asked = recordsIn(convo).map(({ q, a }, index) => ({
    id: turnId(index + 1, now),
    q: textOf(q),
    a: textOf(a),
    ts: now,
  }));
  const researched = recordsIn(isRecord(dr) && dr.turns).map(({ q, answer, sources, ts }, index) => ({
    id: turnId(index + 1, now),
    q: textOf(q),
    answer: textOf(answer),
    sources: listIn(sources),
    ts: timeOf(ts) ?? now,
  }));
  const sessions: ChatSession[] = [
    {
      ...freshSession('ai', now),
      title: truncateTitle(asked[0]?.q) || 'Untitled chat',
      turns: asked,
      messages: listIn(messages),
    },
    {
      ...freshSession('dr', now),
      title: truncateTitle(researched[0]?.q) || 'Deep Research chat',
      turns: researched,
    },
  ];
  // A conversation without turns makes no session, so a user who had used neither gets an empty
  // list.
  return sessions.filter(({ turns }) => turns.length > 0);
}

/** The saved items, with the topic bookmarks and history searches from before there was a library. */
export function withLegacySaved(
  saved: SavedItem[],
  topics: unknown,
  searches: unknown,
  now: number,
): SavedItem[] {
  // Copied so that the caller's list stays as it is. The checks below read the growing copy, so a
  // topic or search that is stored twice is added once.
  const list = [...saved];
  const times = (at: unknown) => ({ created: timeOf(at) ?? now, updated: timeOf(at) ?? now });
  for (const { n, q, at } of recordsIn(topics)) {
    if (typeof n !== 'string' || q !== undefined) continue;
    // Deleted items count too: an old bookmark does not bring back a topic that the user has since
    // deleted.
    if (list.some((item) => item.type === 'topic' && item.n === n)) continue;
    list.push(normalizeSaved({ type: 'topic', n, mode: 'standard', ...times(at) }));
  }
  for (const { q, at } of recordsIn(searches)) {
    if (typeof q !== 'string' || !q || list.some((item) => item.q === q)) continue;
    list.push(normalizeSaved({ type: 'search', q, cat: 'all', mode: 'history', ...times(at) }));
  }
  return list;
}
