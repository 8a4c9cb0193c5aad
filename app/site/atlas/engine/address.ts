import { decoded } from '../../lib/links/resource';

/** What an address asks of the atlas. Whatever it doesn't name is empty; ids are as they were written. */
export interface Asked {
  tool: string;
  place: string;
  passage: string;
  event: string;
  /** The id of a saved measurement. */
  measurement: string;
  /** The id of a map note. */
  note: string;
  /** How the quizzes on the map went. */
  quiz: boolean;
  tour: boolean;
}

export function readAddress({ hash, search }: Pick<Location, 'hash' | 'search'>): Asked {
  const find = (pattern: RegExp, text = hash) => pattern.exec(text)?.[1];
  const both = `${hash}&${search}`;
  return {
    tool: find(/#tool=([\w-]+)/i) ?? '',
    place: decoded(find(/[#&]place=([^&]*)/) ?? ''),
    passage: decoded(find(/[#&?]ref=([^&]*)/, both) ?? find(/[#&?]q=([^&]*)/, both) ?? ''),
    event: decoded(find(/[#&]event=([^&]*)/) ?? ''),
    measurement: decoded(find(/[#&]measurement=([^&]*)/) ?? ''),
    note: decoded(find(/[#&]note=([^&]*)/) ?? ''),
    quiz: /[#&]quiz=1(&|$)/.test(hash),
    tour: /[#&]tour=1(&|$)/.test(hash),
  };
}

/** The address of a set and a place. A passage that was searched for is gone; the rest of the query stays. */
export function addressOf(
  { pathname, search }: Pick<Location, 'pathname' | 'search'>,
  tool: string,
  place = '',
) {
  const query = search
    .slice(1)
    .split('&')
    .filter((pair) => pair && !/^(ref|q)=/.test(pair))
    .join('&');
  return `${pathname}${query && `?${query}`}#tool=${tool}${place && `&place=${encodeURIComponent(place)}`}`;
}
