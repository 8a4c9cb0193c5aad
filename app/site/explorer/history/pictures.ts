import { safeLink } from '../../lib/safe-link';
import type { VisualRef } from './sections';

/** As much of the media commons' answers as is read. */
interface Found {
  pages?: Record<string, { imageinfo?: { thumburl?: string; url?: string }[] }>;
  search?: { title?: string }[];
}

const THUMB_WIDTH = 480;
const MAX_TERM = 80;

/** The address of a picture: that of the named file, or else the first that a search for its caption finds. */
export async function fetchWikimediaThumb({ file = '', caption }: VisualRef): Promise<string | undefined> {
  const name = /^File:(.*)/i.exec(file)?.[1];
  if (name === undefined) return search(caption || file);
  return (
    (await byTitle(`File:${name.replaceAll('_', ' ')}`)) ?? search(caption || name.replace(/[_.-]/g, ' '))
  );
}

async function byTitle(titles: string): Promise<string | undefined> {
  const { pages } = await query({ titles, prop: 'imageinfo', iiprop: 'url', iiurlwidth: THUMB_WIDTH });
  const info = Object.values(pages ?? {})[0]?.imageinfo?.[0];
  return safeLink(info?.thumburl || info?.url);
}

async function search(term: string): Promise<string | undefined> {
  const found = await query({
    list: 'search',
    srnamespace: 6,
    srsearch: term.slice(0, MAX_TERM),
    srlimit: 1,
  });
  const title = found.search?.[0]?.title;
  return title ? byTitle(title) : undefined;
}

/** Without the network a card keeps its placeholder, and nothing is said. */
async function query(parameters: Record<string, string | number>): Promise<Found> {
  const pairs = Object.entries({ action: 'query', ...parameters, format: 'json', origin: '*' });
  const text = pairs.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&');
  try {
    return (await (await fetch(`${MEDIA_COMMONS_URL}/w/api.php?${text}`)).json()).query ?? {};
  } catch {
    return {};
  }
}
