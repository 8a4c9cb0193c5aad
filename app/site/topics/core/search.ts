import { whenNeeded } from '../../lib/basics/when-needed';
import { absentBook } from '../../lib/bible/absent-books';
import { needIn } from '../../lib/bible/need';
import { withoutOpening } from '../../lib/bible/opening';
import { passagesSought, unknownBookIn } from '../../lib/bible/references';
import { writtenOut } from '../../lib/bible/short-words';
import { namesOf, spellingsOf } from '../../lib/bible/spellings';
import { stem } from '../../lib/bible/stem';
import { type Category, categoryOf } from './categories';
import { askingWho } from './doers';
import { lexiconOf } from './lexicon';
import { topicsForName } from './name-meant';
import { parseQuery } from './parse-query';
import { hasOperators, type ParsedQuery } from './query';
import { topicsAbout, writtenIn } from './question';
import { scoreTopicParsed } from './score';
import { inEnglish } from './spanish';
import type { TopicIndexEntry } from './topic-files';

export interface TopicMatch {
  name: string;
  /** How many references and sub-topics it has. */
  refs: number;
  entries: number;
  category: Category;
  score: number;
}

export interface TopicSearchResult {
  /** The best first. */
  matches: TopicMatch[];
  meta: { query: ParsedQuery };
}

export interface SearchFilters {
  category?: string | null;
  /** 60 unless given. */
  limit?: number;
  /** Whether the text is the name that another tool has for something, of which nothing is to be guessed. */
  isGivenName?: boolean;
}

export type TopicSearch = (text: string, filters?: SearchFilters) => Promise<TopicSearchResult>;

/**
 * Finds topics for keywords or a question. `headings` has what is searched of each topic's headings, in the order of the
 * index. Where no name has all the words joined by AND, one of them is enough.
 */
export function searchTopics(
  index: TopicIndexEntry[],
  text: string,
  { category, limit, isGivenName }: SearchFilters = {},
  headings?: string[],
  isWord?: (stem: string) => boolean,
): TopicSearchResult {
  const parse = whenNeeded(() => parseQuery(text, lexiconOf(index).respell));
  const search = () =>
    hasOperators(text) ? matchesOf(index, parse()) : answersTo(index, text, headings, isWord);
  const found = isGivenName ? inOrder(topicsForName(index, text)) : search();
  const matches = found.filter((match) => !category || category === 'all' || match.category === category);
  const meta = {
    // To look for what misspelt words are meant to be takes as long as the search itself.
    get query() {
      return parse();
    },
  };
  return { matches: matches.slice(0, limit || 60), meta };
}

type Known = [headings?: string[], isWord?: (stem: string) => boolean];

function answersTo(index: TopicIndexEntry[], asked: string, ...known: Known): TopicMatch[] {
  if (absentBook(asked)) return [];
  // "James 5:7" has nothing to do with seven, but with James.
  const titles = passagesSought(asked).map(({ book }) => book.name.replace(/^\d /, '').toUpperCase());
  if (titles.length > 0) return inOrder(index.filter(({ n }) => titles.includes(n)));
  const isWritten = writtenIn(...known);
  const isKnown = (word: string) => isWritten(stem(word));
  const said = inEnglish(asked, (word) => isKnown(word) || lexiconOf(index).words.has(word));
  const book = unknownBookIn(asked);
  if (book) return topicsCalled(index, [inEnglish(book, isKnown).toUpperCase()]);
  const { about } = withoutOpening(writtenOut(said), isKnown);
  const need = needIn(asked, about);
  if (need) return topicsCalled(index, [need.topic, 'LOVE', 'COMFORT', need.subject]);
  return topicsFor(index, about, ...known);
}

/** Who asks "what is Armageddon" or "what does Selah mean" wants what is called so. */
const ASKS_WHAT =
  /^(?:(?:what|who)(?:['’]?s| is| are| was| were) |what (?:does|do) (?=.* mean\b))?(?:(?:the|an?) )?/;

/** The topic of that very name, then what an English question is about. */
export function topicsFor(index: TopicIndexEntry[], asked: string, ...known: Known): TopicMatch[] {
  const lexicon = lexiconOf(index);
  const text = lexicon.inOne(askingWho(asked));
  const typed = text
    .trim()
    .toLowerCase()
    .replace(ASKS_WHAT, '')
    .replace(/(?: mean)?[?.!]*$/, '');
  const called = (name: string) =>
    [spellingsOf(name), namesOf(name)].flatMap((spellings) => {
      const names = spellings.map((one) => one.toUpperCase());
      return index.filter(({ n }) => names.includes(n));
    });
  const asTyped = called(typed);
  const isSlip = asTyped.length === 0 && !typed.includes(' ');
  const whole = isSlip ? called(lexicon.respell(typed, writtenIn(...known))) : asTyped;
  return inOrder([...new Set([...whole, ...topicsAbout(index, text, ...known)])]);
}

const topicsCalled = (index: TopicIndexEntry[], names: (string | undefined)[]) =>
  inOrder([...new Set(names)].flatMap((name) => index.find(({ n }) => n === name) ?? []));

/** The score only tells their order. */
const inOrder = (rows: TopicIndexEntry[]) => rows.map((row, place) => matchOf(row, 200 / (place + 1)));

function matchesOf(index: TopicIndexEntry[], query: ParsedQuery): TopicMatch[] {
  const matches = index.flatMap((row) => {
    const score = scoreTopicParsed(row.s, query);
    return score > 0 ? matchOf(row, score) : [];
  });
  if (matches.length === 0 && query.mode === 'AND' && query.must.length > 1) {
    return matchesOf(index, { ...query, must: [], should: query.must, mode: 'OR' });
  }
  return matches.sort((a, b) => b.score - a.score || b.refs - a.refs);
}

function matchOf(row: TopicIndexEntry, score: number): TopicMatch {
  return { name: row.n, refs: row.r, entries: row.e, category: categoryOf(row), score };
}
