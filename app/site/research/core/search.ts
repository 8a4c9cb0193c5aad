import { onceEach } from '../../lib/basics/once-each';
import { asSearched, patternOf, placeIn } from '../../lib/basics/searched';
import { oneLine } from '../../lib/basics/wording';
import { searchWithPassages } from '../../lib/bible/passage-search';
import { readPassages } from '../../lib/bible/references';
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

type Source = Record<string, unknown>;
const sourcesOf = ({ sources }: ChatTurn): Source[] => listIn(sources).filter(isRecord);
const titleOf = ({ title, name, doc_title }: Source) => textOf(title || name || doc_title);
/** The sources mark in their markup what they were found by. */
const quoteOf = ({ snippet, text }: Source) => textOf(snippet || text).replace(/<\/?b>/g, '');

/** A turn's answer, as it is written and as it is searched. There are thousands, and each key of a search asks them all. */
const answerIn = onceEach((turn: ChatTurn) => {
  const text = answerOf(turn);
  return { text, searched: asSearched(text) };
});

/** All that a turn says, as it is searched. */
const everythingIn = onceEach((turn: ChatTurn) => {
  const others = [textOf(turn.q), ...sourcesOf(turn).flatMap((source) => [titleOf(source), quoteOf(source)])];
  return `${asSearched(others.join('\n'))}\n${answerIn(turn).searched}`;
});

const resultsOf = ({ search }: LibraryEntry) =>
  (search?.matches ?? []).filter(isRecord).map(({ name }) => textOf(name));

/** All that an entry says, as it is searched. */
const wordsOf = onceEach((entry: LibraryEntry) => {
  const { title, tags, folderName, q, n, search, turns } = entry;
  const heads = [title, ...tags, folderName, q, n, search?.q, ...resultsOf(entry)];
  return [asSearched(heads.join('\n')), ...(turns ?? []).map(everythingIn)].join('\n');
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

/**
 * The entries that a query finds, in the order given, each with the fields that hold every word of it. There may be none: the
 * words may stand apart, or be misspelt.
 */
export function searchEntries(
  entries: LibraryEntry[],
  query: string,
  filters: LibraryFilters = {},
): LibraryHit[] {
  const tokens = tokenize(query);
  // Of a passage, the tokens have little more than its book.
  const isPassage = readPassages(query).length > 0;
  if (tokens.length === 0 && !isPassage) return [];
  const passing = entries.filter((item) => matchFilters(item, filters));
  const found = new Set(searchWithPassages(passing, query, wordsOf, () => []));
  return passing
    .map((item) => ({ item, matches: tokens.length > 0 ? matchesIn(item, tokens) : [] }))
    .filter(({ item, matches }) => found.has(item) || (!isPassage && matches.length > 0));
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
    const inSource = (source: Source) =>
      [
        ...test('source.title', titleOf(source), place),
        ...test('source.snippet', quoteOf(source), place),
      ].slice(0, 1);
    return [
      ...test('turn.q', turn.q, place),
      ...test('turn.a', answer.text, place, answer.searched),
      ...sourcesOf(turn).flatMap(inSource),
    ];
  }

  return [
    ...test('title', entry.title),
    ...test('customTitle', entry.customTitle),
    ...entry.tags.flatMap((tag) => test('tag', tag)),
    ...test('folder', entry.folderName),
    ...test('query', entry.q),
    ...test('topic', entry.n),
    ...test('search.q', entry.search?.q),
    ...resultsOf(entry).flatMap((name) => test('search.match', name, { resultName: name })),
    ...(entry.turns ?? []).flatMap(inTurn),
  ];
}
