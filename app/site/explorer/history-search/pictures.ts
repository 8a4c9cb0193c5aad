import { asText } from '../../lib/basics/values';
import { safeLink } from '../../lib/links/safe-link';
import type { VisualRef } from './sections';

/** As much of the media commons' answers as is read. */
interface Found {
  pages?: Record<string, { imageinfo?: ImageInfo[] }>;
  search?: { title?: string }[];
}

interface ImageInfo {
  thumburl?: string;
  url?: string;
  extmetadata?: { LicenseShortName?: { value?: unknown } };
}

export interface Picture {
  src: string;
  license: string;
}

const THUMB_WIDTH = 480;
const MAX_TERM = 80;

/** The picture that an answer names: its file, or else the first that a search for its caption finds. */
export async function fetchWikimediaThumb({
  file = '',
  caption,
  license,
}: VisualRef): Promise<Picture | undefined> {
  const name = /^File:(.*)/i.exec(file)?.[1];
  if (name === undefined) return search(caption || file);
  const src = await addressOf(`File:${name.replaceAll('_', ' ')}`);
  return src ? { src, license } : search(caption || name.replace(/[_.-]/g, ' '));
}

/**
 * The first picture that a search finds. It may be any, so its licence is asked for: the answer's says nothing of it.
 */
async function search(term: string): Promise<Picture | undefined> {
  const found = await query({
    list: 'search',
    srnamespace: 6,
    srsearch: term.slice(0, MAX_TERM),
    srlimit: 1,
  });
  const title = found.search?.[0]?.title;
  if (!title) return undefined;
  const [src, license] = await Promise.all([addressOf(title), licenseOf(title)]);
  return src ? { src, license } : undefined;
}

async function addressOf(title: string): Promise<string | undefined> {
  const info = await infoOf(title, { iiprop: 'url', iiurlwidth: THUMB_WIDTH });
  return safeLink(info?.thumburl || info?.url);
}

async function licenseOf(title: string): Promise<string> {
  const info = await infoOf(title, { iiprop: 'extmetadata', iiextmetadatafilter: 'LicenseShortName' });
  return asText(info?.extmetadata?.LicenseShortName?.value) || 'Licence unknown';
}

async function infoOf(
  titles: string,
  wanted: Record<string, string | number>,
): Promise<ImageInfo | undefined> {
  const { pages } = await query({ titles, prop: 'imageinfo', ...wanted });
  return Object.values(pages ?? {})[0]?.imageinfo?.[0];
}

/** Asks the media commons. Without the network a card keeps its placeholder, and nothing is said. */
async function query(parameters: Record<string, string | number>): Promise<Found> {
  const pairs = Object.entries({ action: 'query', ...parameters, format: 'json', origin: '*' });
  const text = pairs.map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&');
  try {
    return (await (await fetch(`${MEDIA_COMMONS_URL}/w/api.php?${text}`)).json()).query ?? {};
  } catch {
    return {};
  }
}
