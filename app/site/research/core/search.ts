import { onceEach } from '../../lib/basics/once-each';
import { oneLine } from '../../lib/basics/wording';
import { isRecord, listIn } from '../../lib/store/storage';
import type { SavedItem } from '../../topics/core/saved-items';
import { answerOf } from './answer-text';
import { matchFilters } from './entries';
import { textOf, withoutMarkdown } from './text';
import type { ChatTurn, LibraryEntry, LibraryFilters, LibraryHit, LibraryMatch, MatchField } from './types';

const MIN_TOKEN = 3;
const SHORT_TEXT = 200;
const EXCERPT_MAX = 240;
const BEFORE_HIT = 60;
const AFTER_HIT = 140;

/** The words to look for. Quotes and a leading minus mean nothing here, unlike in a search of the Bible. */
export function tokenize(query: string): string[] {
  const words = query.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
  return [...new Set(words)].filter((word) => word.length >= MIN_TOKEN);
}

function holdsAll(text: string, tokens: string[]): boolean {
  return includesAll(text.toLowerCase(), tokens);
}

const includesAll = (lower: string, tokens: string[]) => tokens.every((token) => lower.includes(token));

/** The sources mark in their markup what they were found by. */
const withoutBold = (text: string) => text.replace(/<\/?b>/g, '');

/** All that a turn says, in lower case. There are thousands, and each key of a search asks them all. */
const everythingIn = onceEach((turn: ChatTurn) =>
  withoutBold([textOf(turn.q), answerOf(turn), JSON.stringify(turn.sources)].join('\n')).toLowerCase(),
);

/** The part of a text around the first token that it holds. */
export function snippet(text: string, tokens: string[]): string {
  const line = oneLine(text);
  const lower = line.toLowerCase();
  const token = line.length > SHORT_TEXT ? tokens.find((one) => lower.includes(one)) : undefined;
  if (!token) return line.slice(0, EXCERPT_MAX);
  const start = Math.max(0, lower.indexOf(token) - BEFORE_HIT);
  const end = lower.indexOf(token) + AFTER_HIT;
  return `${start > 0 ? '…' : ''}${line.slice(start, end)}${end < line.length ? '…' : ''}`;
}

export function searchSavedItems(items: SavedItem[], query: string): SavedItem[] {
  const tokens = tokenize(query);
  return items.filter(({ title, q, n, cat, tags }) =>
    holdsAll([title, q, n, cat, ...tags].join(' '), tokens),
  );
}

/** The entries of which some one field holds every word of the query, in the order given. */
export function searchEntries(
  entries: LibraryEntry[],
  query: string,
  filters: LibraryFilters = {},
): LibraryHit[] {
  const tokens = tokenize(query);
  if (tokens.length === 0) return [];
  return entries
    .filter((item) => matchFilters(item, filters))
    .map((item) => ({ item, matches: matchesIn(item, tokens) }))
    .filter(({ matches }) => matches.length > 0);
}

function matchesIn(entry: LibraryEntry, tokens: string[]): LibraryMatch[] {
  function test(field: MatchField, found: unknown, place?: Pick<LibraryMatch, 'turnId' | 'resultName'>) {
    const text = textOf(found);
    if (!holdsAll(text, tokens)) return [];
    // The marks go before the excerpt is cut, which may begin or end in the middle of bold text.
    const shown = field === 'turn.a' ? withoutMarkdown(text) : text;
    return [{ field, snippet: snippet(shown, tokens), ...place }];
  }

  function inTurn(turn: ChatTurn): LibraryMatch[] {
    if (!includesAll(everythingIn(turn), tokens)) return [];
    const place = { turnId: turn.id };
    const inSource = (source: Record<string, unknown>) =>
      [
        ...test('source.title', source.title || source.name || source.doc_title, place),
        ...test('source.snippet', withoutBold(textOf(source.snippet || source.text)), place),
      ].slice(0, 1);
    return [
      ...test('turn.q', turn.q, place),
      ...test('turn.a', answerOf(turn), place),
      ...listIn(turn.sources).filter(isRecord).flatMap(inSource),
    ];
  }

  const results = entry.search?.matches.filter(isRecord) ?? [];
  return [
    ...test('title', entry.title),
    ...test('customTitle', entry.customTitle),
    ...entry.tags.flatMap((tag) => test('tag', tag)),
    ...test('folder', entry.folderName),
    ...test('query', entry.q),
    ...test('topic', entry.n),
    ...test('search.q', entry.search?.q),
    ...results.flatMap(({ name }) => test('search.match', name, { resultName: textOf(name) })),
    ...(entry.turns ?? []).flatMap(inTurn),
  ];
}
