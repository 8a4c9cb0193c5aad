/*
 * Turns an entry of the activity log into a timeline event, or into nothing if its kind isn't
 * handled here. The kind selects which payload fields become title, subtitle, address and
 * resource, and the shared step then adds id, time and meta before `eventOf` settles the optional
 * fields. Payload values are treated as unknown, so they pass through text helpers with fallbacks.
 */
import { asText, asTime, firstText } from '../../lib/basics/values';
import { englishName } from '../../lib/bible/books';
import { type Resource, readerLink } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { addressOf } from '../../my-library/core/title-and-address';
import type { ActivityEvent } from '../core/activity';
import { eventOf } from './event';
import type { TimelineEvent } from './types';

type Payload = ActivityEvent['payload'];
type Details = Pick<TimelineEvent, 'kind' | 'source' | 'title' | 'subtitle'> & {
  ref?: unknown;
  canonical?: unknown;
  url: string | undefined;
  meta?: Payload;
  resource?: Resource;
};

/** What the activity log holds of actions that leave no record of their own. */
export function loggedEvent(activity: ActivityEvent): TimelineEvent | undefined {
  // A payload that isn't a record counts as empty, so the event still appears, under fallback
  // titles such as "Atlas place".
  const details = detailsOf(activity.kind, isRecord(activity.payload) ? activity.payload : {});
  if (!details) return undefined;
  // The whole log entry travels along in `meta`, also for kinds that add no details of their own.
  const meta = { activity, ...details.meta };
  // The prefix marks the id as one from the log: entry 7 becomes "act:7". These fields follow the
  // spread so that the combined `meta` replaces that of the details.
  return eventOf({ ...details, id: `act:${asText(activity.id)}`, ts: asTime(activity.ts), meta });
}

function detailsOf(kind: string, payload: Payload): Details | undefined {
  const { strongs, lemma, gloss, translit, entry, ref, book_name, name, slug, region } = payload;
  switch (kind) {
    case 'reader_open':
      return chapterOpened(payload);
    case 'wordstudy_lookup': {
      const link = addressOf('wordstudy', { entry, strongs, lemma, headword: lemma }, 'journey');
      return {
        kind: 'wordstudy',
        source: 'Word Study',
        title: firstText(lemma, strongs, 'Word study'),
        subtitle: firstText(gloss, translit),
        url: link,
        meta: { strongs, lemma },
        // The number is that of the entry's first word only.
        resource: { type: 'wordstudy', id: asText(entry), title: asText(lemma), link },
      };
    }
    case 'strongs_lookup':
      return {
        kind: 'strongs',
        source: "Strong's",
        title: firstText(strongs, "Strong's entry"),
        subtitle: firstText(gloss, lemma),
        url: addressOf('strongs', { strongs }, 'journey'),
        meta: { strongs },
        resource: { type: 'word', id: asText(strongs), meta: { lemma, translit, gloss } },
      };
    case 'passage_guide':
      return {
        kind: 'passage_guide',
        source: 'Passage Guide',
        title: firstText(ref, 'Passage Guide'),
        subtitle: asText(book_name) && phrase`Book: ${asText(book_name)}`,
        ref,
        url: addressOf('passage_guide', { ref }, 'journey'),
      };
    // Without a slug the address is that of the atlas as a whole.
    case 'atlas_open':
      return {
        kind: 'atlas_open',
        source: 'Atlas',
        title: firstText(name, slug, 'Atlas place'),
        subtitle: asText(region),
        url: slug ? `/atlas/#place=${encodeURIComponent(asText(slug))}` : '/atlas/',
      };
    default:
      return undefined;
  }
}

/** An opened chapter. Some logs call it "undefined 1", from a reader that didn't know its book's name yet. */
function chapterOpened(payload: Payload): Details {
  // Removes the word only where it is the entire name. The subtitle uses this result, so it stays
  // empty even if the title finds a name through the book code.
  const book = asText(payload.book).replace(/^undefined$/i, '');
  const verse = payload.verse ? `:${asText(payload.verse)}` : '';
  // With book "undefined", code "JHN", chapter 3 and verse 16, this gives "John 3:16", if
  // `englishName` knows the code as John. A missing chapter counts as 1.
  const rebuilt = `${firstText(book, englishName(asText(payload.book_code)), 'Passage')} ${firstText(payload.chapter, 1)}${verse}`;
  const logged = asText(payload.ref);
  const ref = !logged || /^undefined\b/i.test(logged) ? rebuilt : logged;
  // The logged address goes first; one built from the repaired reference steps in where `safeLink`
  // yields none.
  const url = safeLink(payload.url) ?? readerLink(ref);
  return {
    kind: 'reader_open',
    source: 'Reader',
    title: ref,
    subtitle: book,
    ref,
    canonical: payload.canonical,
    url,
    resource: { type: 'verse', ref, meta: { canonical: payload.canonical } },
  };
}
