import { decoded } from '../../lib/links/resource';

/** What one sees of the atlas, as the address keeps it. Whatever it doesn't name is empty. */
export interface Shown {
  /** The map set, as it was written. */
  tool: string;
  /** The keys of the layers that are unticked. */
  hidden: string[];
  /** Where the map has been moved, and its zoom. */
  view?: [lat: number, lng: number, zoom: number];
  /** The place whose popup is open. */
  place: string;
  /** The passage of the visit that is meant, where a journey comes to the place more than once. */
  visit: string;
  /** The event of the timeline that is marked by itself. */
  event: string;
  /** The passage whose places are listed. */
  passage: string;
  /** The id of a saved measurement that is about to be shown. */
  measurement: string;
  /** The id of a map note that is about to be shown. */
  note: string;
}

/** What an address asks of the atlas: to show something, or to start one of the tools. */
export interface Asked extends Shown {
  /** How the quizzes on the map went. */
  quiz: boolean;
  tour: boolean;
}

const NUMBER = String.raw`(-?\d+(?:\.\d+)?)`;
const VIEW = new RegExp(`[#&]view=${NUMBER},${NUMBER},${NUMBER}(?:&|$)`);

export function readAddress({ hash, search }: Pick<Location, 'hash' | 'search'>): Asked {
  const find = (pattern: RegExp, text = hash) => pattern.exec(text)?.[1];
  const both = `${hash}&${search}`;
  const [, lat, lng, zoom] = VIEW.exec(hash) ?? [];
  return {
    tool: find(/#tool=([\w-]+)/i) ?? '',
    hidden: find(/[#&]hidden=([\w,-]+)/)?.split(',') ?? [],
    ...(zoom && { view: [Number(lat), Number(lng), Number(zoom)] }),
    place: decoded(find(/[#&]place=([^&]*)/) ?? ''),
    visit: decoded(find(/[#&]visit=([^&]*)/) ?? ''),
    passage: decoded(find(/[#&?]ref=([^&]*)/, both) ?? find(/[#&?]q=([^&]*)/, both) ?? ''),
    event: decoded(find(/[#&]event=([^&]*)/) ?? ''),
    measurement: decoded(find(/[#&]measurement=([^&]*)/) ?? ''),
    note: decoded(find(/[#&]note=([^&]*)/) ?? ''),
    quiz: /[#&]quiz=1(&|$)/.test(hash),
    tour: /[#&]tour=1(&|$)/.test(hash),
  };
}

/** The address of what is shown. The query stays, but for a passage: it stands in the fragment as long as its places do. */
export function addressOf(
  { pathname, search }: Pick<Location, 'pathname' | 'search'>,
  { tool, hidden, event, passage, place, visit, view, measurement, note }: Partial<Shown>,
): string {
  const query = search
    .slice(1)
    .split('&')
    .filter((pair) => pair && !/^(ref|q)=/.test(pair))
    .join('&');
  const shown = {
    tool,
    hidden: hidden?.join(),
    event,
    ref: passage,
    place,
    visit,
    view: view?.join(),
    measurement,
    note,
  };
  const fragment = Object.entries(shown)
    .flatMap(([key, value]) => (value ? `${key}=${encodeURIComponent(value).replaceAll('%2C', ',')}` : []))
    .join('&');
  return `${pathname}${query && `?${query}`}#${fragment}`;
}
