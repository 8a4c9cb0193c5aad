import { onceEach } from '../../lib/basics/once-each';
import { asSearched, patternOf } from '../../lib/basics/searched';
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

/**
 * What finds each word of a query in texts that are as they are searched. Quotes and a leading minus mean nothing here,
 * unlike in a search of the Bible.
 */
export function tokenize(query: string): RegExp[] {
  const words = asSearched(query).match(/[\p{L}\p{N}]+/gu) ?? [];
  return [...new Set(words)].filter((word) => word.length >= MIN_TOKEN).map(patternOf);
}

const holdsAll = (searched: string, tokens: RegExp[]) => tokens.every((token) => token.test(searched));

/** Where in a text the letter stands that has this place in it as it is searched, without accents and vowel points. */
function placeIn(text: string, searched: string, index: number): number {
  if (searched.length === text.length) return index;
  let [place, passed] = [0, 0];
  for (const letter of text) {
    passed += asSearched(letter).length;
    if (passed > index) break;
    place += letter.length;
  }
  return place;
}

/** A text cut at the words of a query: every second part, from the second on, is one of them as it is written there. */
export function cutAtTokens(tokens: RegExp[], text: string): string[] {
  const searched = asSearched(text);
  const longestFirst = tokens.map(({ source }) => source).sort((a, b) => b.length - a.length);
  let [passed, start] = [0, 0];
  return searched.split(new RegExp(`(${longestFirst.join('|')})`)).map((part) => {
    passed += part.length;
    const end = placeIn(text, searched, passed);
    const written = text.slice(start, end);
    start = end;
    return written;
  });
}

/** The sources mark in their markup what they were found by. */
const withoutBold = (text: string) => text.replace(/<\/?b>/g, '');

/** A turn's answer, as it is written and as it is searched. There are thousands, and each key of a search asks them all. */
const answerIn = onceEach((turn: ChatTurn) => {
  const text = answerOf(turn);
  return { text, searched: asSearched(text) };
});

/** All that a turn says, as it is searched. */
const everythingIn = onceEach((turn: ChatTurn) => {
  const others = `${textOf(turn.q)}\n${withoutBold(JSON.stringify(turn.sources) ?? '')}`;
  return `${asSearched(others)}\n${answerIn(turn).searched}`;
});

/** The part of a text around the first token that it holds. */
export function snippet(text: string, tokens: RegExp[]): string {
  const line = oneLine(text);
  const searched = line.length > SHORT_TEXT ? asSearched(line) : '';
  const token = tokens.find((one) => one.test(searched));
  if (!token) return line.slice(0, EXCERPT_MAX);
  const place = placeIn(line, searched, searched.search(token));
  const start = Math.max(0, place - BEFORE_HIT);
  const end = place + AFTER_HIT;
  return `${start > 0 ? '…' : ''}${line.slice(start, end)}${end < line.length ? '…' : ''}`;
}

export function searchSavedItems(items: SavedItem[], query: string): SavedItem[] {
  const tokens = tokenize(query);
  return items.filter(({ title, q, n, cat, tags }) =>
    holdsAll(asSearched([title, q, n, cat, ...tags].join(' ')), tokens),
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

function matchesIn(entry: LibraryEntry, tokens: RegExp[]): LibraryMatch[] {
  type Place = Pick<LibraryMatch, 'turnId' | 'resultName'>;
  function test(field: MatchField, found: unknown, place?: Place, searched = asSearched(textOf(found))) {
    if (!holdsAll(searched, tokens)) return [];
    const text = textOf(found);
    // The marks go before the excerpt is cut, which may begin or end in the middle of bold text.
    const shown = field === 'turn.a' ? withoutMarkdown(text) : text;
    return [{ field, snippet: snippet(shown, tokens), ...place }];
  }

  function inTurn(turn: ChatTurn): LibraryMatch[] {
    if (!holdsAll(everythingIn(turn), tokens)) return [];
    const place = { turnId: turn.id };
    const answer = answerIn(turn);
    const inSource = (source: Record<string, unknown>) =>
      [
        ...test('source.title', source.title || source.name || source.doc_title, place),
        ...test('source.snippet', withoutBold(textOf(source.snippet || source.text)), place),
      ].slice(0, 1);
    return [
      ...test('turn.q', turn.q, place),
      ...test('turn.a', answer.text, place, answer.searched),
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
