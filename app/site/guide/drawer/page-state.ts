import { oneLine } from '../../lib/basics/wording';
import { parseStrongsId } from '../../lib/bible/lexicon';

/** What the page shows at this moment, for the guide to know what "this verse" is. Nothing that the user keeps. */
export type GuidePageState =
  | { type: 'reader'; book: string; chapter: string; verse: string | null }
  | { type: 'strongs'; id: string; word: string | null }
  | { type: 'explorer'; query: string }
  // The split view's own account of its panes.
  | object
  | null;

export function collectLiveContext(): GuidePageState {
  try {
    const { pathname } = location;
    if (pathname.startsWith('/split/') && window.QvSplit) return window.QvSplit.getContext();
    if (pathname.startsWith('/read/')) return verseIn(location.hash);
    if (pathname.startsWith('/strongs/')) return shownEntry(location);
    if (pathname.startsWith('/explorer/')) return askedQuestion(location.search);
  } catch {
    // An address may be badly encoded.
  }
  return null;
}

function verseIn(fragment: string): GuidePageState {
  const pairs = fragment
    .replace(/^#/, '')
    .split('&')
    .map((piece) => piece.split('='))
    .filter(({ length }) => length === 2)
    .map(([key, value = '']) => [key, decodeURIComponent(value)] as const);
  const { b: book, c: chapter, v: verse } = Object.fromEntries(pairs);
  return book && chapter ? { type: 'reader', book, chapter, verse: verse || null } : null;
}

/** The entry on the page, which may be another by now than the one that the address has opened. */
function shownEntry({ pathname, search }: Location): GuidePageState {
  const [, , segment = ''] = pathname.split('/');
  const shown = textOf('.lex-num') ?? new URLSearchParams(search).get('s') ?? '';
  return {
    type: 'strongs',
    id: segment || parseStrongsId(shown)?.id || '',
    word: textOf('.lex-lemma') ?? textOf('h1'),
  };
}

function askedQuestion(search: string): GuidePageState {
  const params = new URLSearchParams(search);
  const field =
    document.querySelector<HTMLInputElement>('#expQ') ?? document.querySelector('input[name="q"]');
  const query = params.get('q') || params.get('query') || field?.value.trim();
  return query ? { type: 'explorer', query } : null;
}

function textOf(selector: string): string | null {
  return oneLine(document.querySelector(selector)?.textContent ?? '') || null;
}
