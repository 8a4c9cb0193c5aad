import { asSearched } from '../../lib/basics/searched';
import { absentBook } from '../../lib/bible/absent-books';
import { bookBegunBy, isEverydayWord } from '../../lib/bible/book-names';
import { type Book, chapterCount } from '../../lib/bible/books';
import { strongsMeant } from '../../lib/bible/lexicon';
import {
  type BookPassage,
  beginningOf,
  byChapter,
  missingOf,
  passagesSought,
  readReference,
  writePassages,
} from '../../lib/bible/references';
import { bookName } from '../../lib/bible/shown-name';
import { mayQuote, NOT_WORD_FOR_WORD, unquoted } from '../../lib/bible/text-search';
import { addressHere, readerLink } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { shownAnswer } from '../../topics/core/views';
import type { Answer } from '../quick-answers/answers';
import { EVERY_TOOL, TOOLS, type Tool, type ToolKey, toolAt } from '../tools/core/tools';

/** What opens over the page, or has a page of its own. */
export type Panel = 'explorer' | 'library' | 'notebook' | 'morph' | 'plans' | 'start' | 'join';

export type Destination = { address: string } | { panel: Panel } | { topic: string };

export interface Tile {
  /** One sign. */
  icon: string;
  title: string;
  to: Destination;
}

export interface PaletteRow extends Tile {
  sub: string;
  /** What stands above it: where the user has kept it, or a remark. */
  group?: string;
  /** Whether the text names something that the user has kept: it stands above all answers. */
  isMeant?: boolean;
  /** Whether the text is its very name: then it comes first. */
  isNamed?: boolean;
  /** Whether it has all words of the text: then it may stand below the answers, in sight. */
  isNear?: boolean;
  /** Whether they stand together there: then only the first answer comes before it. */
  isClose?: boolean;
  /** Whether `sub` has the words of the Bible. */
  isScripture?: true;
  /** Whether other rows may take its place, when what answers the text has arrived. */
  givesWay?: true;
}

const MOST_ROWS = 8;
/** So many may stand in the answers' place, what the user has kept under the name among them. */
export const MOST_ANSWERS = 5;
const MOST_RECENT = 3;
const MOST_REFERENCES = 5;

/** Those at hand before anything is typed. All others are found by name. */
const AT_HAND: ToolKey[] = ['reader', 'builder', 'strongs', 'notebook', 'atlas'];
const TOOL_ITEMS = AT_HAND.map((key) => tileOf(TOOLS[key]));
const MORE_TOOLS = EVERY_TOOL.filter(({ key, quickJump }) => quickJump && !AT_HAND.includes(key)).map(tileOf);
/** So much of a name must be typed for those. */
const ENOUGH_OF_NAME = 3;
const GATHERWELL: Tile = { icon: '◉', title: 'Gatherwell', to: { address: '/gatherwell/index.html' } };

const STATIC_ITEMS: PaletteRow[] = [
  { icon: '⌕', title: 'Explorer', sub: 'Open overlay', to: { panel: 'explorer' } },
  { icon: '★', title: 'Library', sub: 'Highlights & bookmarks', to: { panel: 'library' } },
  { icon: '▢', title: 'Notebook', sub: 'Cross-tool notes', to: { panel: 'notebook' } },
];
const MORPH_SEARCH: PaletteRow = {
  icon: '§',
  title: 'Morph Search — find a Strong’s word',
  sub: 'Open the concordance search panel',
  to: { panel: 'morph' },
};

/** Who asks for the words themselves. A tower is strong, and neither Jew nor Greek means a lexicon. */
const ASKS_FOR_WORDS =
  /\bmorph|concordance|^(greek|hebrew|strong['’]?s?)$|\b(greek|hebrew|strong['’]?s) (words?|lexicon|dictionary|numbers?|search)\b/;
/** Who only has such a word among others may still ask for them, but more likely for what answers the text. */
const MAY_ASK_FOR_WORDS = /greek|hebrew|strong/;

/** A plan for reading, by what it is or by one of those that are there: "read the New Testament in 90 days". God's plans are others. */
const ASKS_FOR_PLAN =
  /\b(reading|bible) (plan|schedule|calendar)s?\b|\b(bible|testament|gospels|psalms)\b.* in (a|one|\d+) (year|month|week|day)s?\b|\bone year bible\b|\bplan(es)? de lectura\b|\bbiblia en un año\b/;
const READING_PLANS: PaletteRow = {
  icon: '⌂',
  title: 'Reading Plans',
  sub: 'Read the whole Bible, a little each day',
  to: { panel: 'plans' },
};

/** Only as a whole: all things work together in a verse, too. */
const TOGETHER = /^((study|read) )?together$|^(home )?group$|^(join|join session|session|invite|collab\w*)$/;
const STUDY_TOGETHER: PaletteRow[] = [
  {
    icon: '○',
    title: 'Start Collaboration',
    sub: 'Study a passage together with others',
    to: { panel: 'start' },
  },
  {
    icon: '→',
    title: 'Join Session…',
    sub: 'Enter the six digits of a study session',
    to: { panel: 'join' },
  },
];

function tileOf({ name, sign, folder, quickJump }: Tool): Tile {
  return { icon: quickJump?.sign ?? sign, title: name, to: { address: `/${folder}/` } };
}

/** What the application names itself. Other titles are the user's, or the Bible's. */
const inPageLanguage = <Row extends Tile>(row: Row): Row => ({ ...row, title: phrase(row.title) });

export function tiles(isDesktop: boolean): Tile[] {
  return isDesktop ? TOOL_ITEMS : [...TOOL_ITEMS, GATHERWELL];
}

/** What the rows follow from, beside the typed text. */
export interface RowSources {
  recent: string[];
  isDesktop: boolean;
  /** The page here that the text is a link to. */
  linked?: string;
  /** Without accounts, nobody can study with others. */
  hasAccounts?: boolean;
  /** What the user has kept under the typed name. It arrives a moment later, as the answers do. */
  own?: PaletteRow[];
  answers?: Answer[];
}

/** Their order is fixed, so that hands can learn it: what the text names, then what answers it, then the searches. */
export function baseRows(
  typed: string,
  { recent, isDesktop, linked, hasAccounts = true, own = [], answers = [] }: RowSources,
): [named: PaletteRow[], answers: PaletteRow[], searches: PaletteRow[]] {
  const query = typed.trim();
  if (!query)
    return [[...recent.slice(0, MOST_RECENT).map(recentRow), ...STATIC_ITEMS.map(inPageLanguage)], [], []];
  if (linked) return [[linkRow(linked)], [], []];
  const [lower, letters] = [query.toLowerCase(), asSearched(query)];
  const namesOf = ({ title }: Tile) => [title, phrase(title)].map((name) => ` ${asSearched(name)}`);
  const isNamed = (tile: Tile) => namesOf(tile).some((name) => name.includes(letters));
  // The sea is no "Deep Research".
  const isBegun = (tile: Tile) => namesOf(tile).some((name) => name.includes(` ${letters}`));
  const wantsGroup = /^(group|church|congregation|chat|announce|community|fellowship)/.test(lower);
  const references = referenceRows(query);
  const begun = references.length === 0 ? bookBegunBy(query, ({ id }) => bookName(id)) : undefined;
  const begunRows = begun ? [bookRow(begun.book)] : [];
  const named = [
    ...strongsRows(query),
    ...lexiconRows(query),
    ...(begun?.isWord ? references : [...references, ...begunRows]),
  ];
  const asksForWords = ASKS_FOR_WORDS.test(lower);
  const mayAskForWords = !asksForWords && MAY_ASK_FOR_WORDS.test(lower);
  const searches = named.length > 0 ? [topicRow(query)] : searchRows(query);
  if (mayAskForWords) searches.splice(1, 0, inPageLanguage(MORPH_SEARCH));
  if (begun?.isWord) searches.push(...begunRows);
  const before = [
    ...named,
    ...STATIC_ITEMS.filter(isNamed).map(inPageLanguage),
    ...[
      ...tiles(isDesktop).filter(isNamed),
      ...(query.length < ENOUGH_OF_NAME ? [] : MORE_TOOLS).filter(isBegun),
    ].map((tile) => ({ ...inPageLanguage(tile), sub: phrase`Open the ${phrase(tile.title)} tool` })),
    ...(wantsGroup && !isDesktop ? [{ ...GATHERWELL, sub: 'Find or create a group' }] : []),
    ...(asksForWords ? [inPageLanguage(MORPH_SEARCH)] : []),
    ...(ASKS_FOR_PLAN.test(lower) ? [inPageLanguage(READING_PLANS)] : []),
    ...(hasAccounts && TOGETHER.test(lower) ? STUDY_TOGETHER.map(inPageLanguage) : []),
  ];
  const meant = own.filter(({ isMeant }) => isMeant);
  const near = own.filter(({ isMeant }) => !isMeant);
  const answering = [...meant, ...answers.map(answerRow)];
  // The last answer leaves its place to one of the user's own things, where they would see none otherwise.
  const room = MOST_ANSWERS - (meant.length === 0 && near.length > 0 ? 1 : 0);
  // What stands above the verses takes up as much as a row.
  const most = MOST_ANSWERS - (answers[0]?.isNearest ? 1 : 0);
  const close = meant.length === 0 ? near.filter(({ isClose }) => isClose).slice(0, 1) : [];
  const others = near.filter((row) => !close.includes(row));
  return [
    before.slice(0, MOST_ROWS - searches.length),
    [...answering.slice(0, room).toSpliced(1, 0, ...close), ...others].slice(0, most),
    searches,
  ];
}

function linkRow(address: string): PaletteRow {
  const key = toolAt(address);
  return {
    icon: '→',
    title: phrase('Open this link'),
    sub: key ? phrase(TOOLS[key].name) : address,
    to: { address },
  };
}

function answerRow(answer: Answer): PaletteRow {
  const [address, title, sub] = shownAnswer(answer);
  if ('topic' in answer) return { icon: '❖', title, sub, givesWay: true, to: { topic: answer.topic } };
  const group = answer.isNearest && NOT_WORD_FOR_WORD;
  const row = { title, sub, group, givesWay: true, to: { address } } as const;
  return 'ref' in answer ? { icon: '⌂', isScripture: true, ...row } : { icon: '§', ...row };
}

/** Whether verses and topics may answer a text. A reference, a Strong's number or a link says itself what it means. */
export function mayBeAnswered(typed: string): boolean {
  const query = typed.trim();
  const saysItself = strongsRows(query).length > 0 || passagesSought(query).length > 0 || absentBook(query);
  return query.length > 2 && !saysItself && !addressHere(query);
}

function recentRow(ref: string): PaletteRow {
  return { icon: '◷', title: ref, sub: 'Recently opened', to: { address: readerLink(ref) } };
}

function strongsRows(query: string): PaletteRow[] {
  return strongsMeant(query).map(({ id }) => ({
    icon: '§',
    title: phrase`Strong's ${id}`,
    sub: 'Open in the Greek & Hebrew lexicon',
    to: { address: `/strongs/index.html?s=${id}` },
  }));
}

/** Greek and Hebrew letters are those of a word to look up. */
function lexiconRows(query: string): PaletteRow[] {
  if (!/[\p{Script=Greek}\p{Script=Hebrew}]/u.test(query)) return [];
  const to = { address: `/strongs/index.html?q=${encodeURIComponent(query)}` };
  return [{ icon: '§', title: phrase`Look up “${query}”`, sub: 'Find it in the Greek & Hebrew lexicon', to }];
}

/**
 * What the reader shows at once is one row, as it was typed. Without numbers, an everyday word is meant as a topic. Where the
 * book ends before what is asked for, the nearest chapter that it has is offered, as in the reader.
 */
export function referenceRows(query: string): PaletteRow[] {
  const reference = readReference(query);
  const sought = passagesSought(query);
  const passages = sought.length === 0 && reference?.spec ? [beginningOf(reference)] : sought;
  const several = byChapter(passages.map(nearestThere)).map((together) => writePassages(together));
  // A list may name its book again: "John 3:16, John 3:18".
  if (several.length > 1 || !reference || missingOf(passages))
    return several.slice(0, MOST_REFERENCES).map((ref) => referenceRow(ref, ref));
  const { book, spec } = reference;
  if (!spec && isEverydayWord(query)) return [];
  return [
    referenceRow(query, several[0] ?? (spec ? bookName(book.id) : phrase`${bookName(book.id)} (chapter 1)`)),
  ];
}

/** A book as it is offered to whoever hasn't named a chapter. */
function bookRow({ id }: Book): PaletteRow {
  return referenceRow(bookName(id), phrase`${bookName(id)} (chapter 1)`);
}

function nearestThere(passage: BookPassage): BookPassage {
  if (!missingOf([passage])) return passage;
  const { book, c } = passage;
  return { book, c: Math.max(1, Math.min(c, chapterCount(book))), v: null, v2: null };
}

function referenceRow(ref: string, sub: string): PaletteRow {
  return { icon: '⌂', title: phrase`Open ${ref} in the Study Bible`, sub, to: { address: readerLink(ref) } };
}

/** One who types a sentence looks for its verse; one who types a question, or a word, more often for a topic. */
function searchRows(query: string): PaletteRow[] {
  const rows = mayQuote(query) ? [textRow(query), topicRow(query)] : [topicRow(query), textRow(query)];
  return rows.map((row) => ({ ...row, givesWay: true }));
}

function textRow(query: string): PaletteRow {
  return {
    icon: '⌕',
    title: phrase`Find “${unquoted(query)}” in the Bible`,
    sub: 'Search the words of every verse',
    to: { address: `/explorer/index.html?mode=search&q=${encodeURIComponent(query)}` },
  };
}

function topicRow(query: string): PaletteRow {
  return {
    icon: '✎',
    title: phrase`Search topic “${unquoted(query)}”`,
    sub: "Search Nave's Topical Bible in the Builder",
    to: { address: `/builder/index.html#topic=${encodeURIComponent(query)}` },
  };
}
