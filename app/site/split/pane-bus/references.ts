import { decoded } from '../../lib/links/resource';
import { parseRef } from '../../read/core/references';

/** What leads to a verse when it is clicked. */
export const REFERENCES =
  '[data-verse-ref], [data-canonical], .verse-ref, .qv-vref, .dr-verse-ref, .cite-verse, ' +
  'a[href*="/read/#b="], a[href*="/read/#ref="], a[href*="/read/?ref="], a[href*="/read/?b="]';

/** The verse to which an element leads; none for a link that this pane had better follow by itself. */
export function referenceOf(element: HTMLElement): { ref: string; canonical: string } | undefined {
  const { verseRef, canonical = '' } = element.dataset;
  if (verseRef || canonical) return { ref: verseRef || canonical, canonical };
  const address = element.getAttribute('href') ?? '';
  const verse = /\/read\/#(?:.*&)?b=([a-z\d]+)&c=(\d+)&v=(?:(\d+):)?(\d+)([-,][\d:,-]+)?/i.exec(address);
  if (verse) {
    // In the later chapter of a range, its verses say where it begins.
    const [, book = '', shown, chapter = shown, first, rest] = verse;
    const canonical = `${book.toUpperCase()}.${chapter}.${first}`;
    // The key names one verse.
    return { ref: rest ? canonical + rest : '', canonical };
  }
  const ref = /\/read\/#(?:.*&)?ref=([^&]+)/i.exec(address)?.[1];
  return ref === undefined ? queriedReference(address) : { ref: decoded(ref), canonical: '' };
}

/** Most tools link to the reader by its query. Such a link is followed as ever, unless a reader beside it takes it. */
function queriedReference(address: string): { ref: string; canonical: string } | undefined {
  if (!window.parent.QvSplit?.leadsReader(window)) return undefined;
  const [, verse, rest] = /\/read\/\?b=([A-Z\d]+&c=\d+&v=\d+)([-,][\d:,-]+)?/.exec(address) ?? [];
  if (verse) {
    const canonical = verse.replace(/&\w=/g, '.');
    return { ref: rest ? canonical + rest : '', canonical };
  }
  const ref = decoded(/\/read\/\?ref=([^&#]+)/.exec(address)?.[1] ?? '');
  if (!ref) return undefined;
  const place = parseRef(ref);
  return { ref, canonical: place?.v ? `${place.id}.${place.c}.${place.v}` : '' };
}
