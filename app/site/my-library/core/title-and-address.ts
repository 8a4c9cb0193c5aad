/** What each kind of kept thing is called, and where it opens: for all tools that show them side by side. */

import { primaryRef } from '../../atlas/core/ref-links';
import { UNTITLED_STUDY } from '../../journey/core/untitled';
import { asText } from '../../lib/basics/values';
import { linkOf, readerLink } from '../../lib/links/resource';
import { nameOr, phrase } from '../../lib/page/translate';
import { explorerUrl } from '../../research/core/address';

/** Who shows it: My Library, Quick Jump, or the journey. */
export type Place = 'library' | 'jump' | 'journey';

/** `own` gives the first of the thing's members that has a text. */
type Address = (own: (...members: string[]) => string) => string;

interface Kind extends Partial<Record<Place, Address>> {
  /** What one without a name is called. */
  unnamed?: string;
  /** Where it opens, unless it is another address from that place. */
  address?: Address;
}

const encoded = encodeURIComponent;
const verse: Kind = { address: (own) => readerLink(own('ref', 'title')) };

const KINDS: Record<string, Kind> = {
  sermon: {
    unnamed: 'Untitled sermon',
    address: (own) => linkOf({ type: 'doc', id: own('id') }),
    journey: (own) => `/builder/#doc=${encoded(own('id'))}`,
  },
  bible_study: { unnamed: 'Untitled Bible study' },
  note: { unnamed: 'Untitled note', address: (own) => linkOf({ type: 'note', id: own('id') }) },
  study: { unnamed: UNTITLED_STUDY, address: (own) => linkOf({ type: 'study', id: own('id') }) },
  goal: { unnamed: 'Untitled goal', address: (own) => `/journey/#goal=${encoded(own('id'))}` },
  verse,
  highlight: verse,
  bookmark: verse,
  verse_note: {
    address(own) {
      const [book, chapter, verse] = own('canonical').split('.').map(encoded);
      return `/read/#b=${book}&c=${chapter || 1}&v=${verse || 1}`;
    },
  },
  reading_plan: {
    unnamed: 'Custom plan',
    address: (own) => `/journey/?plan=${encoded(own('id'))}`,
  },
  passage_guide: {
    unnamed: 'Untitled guide',
    address: (own) => linkOf({ type: 'passage', ref: own('ref', 'title') }),
  },
  chat: {
    unnamed: 'Chat session',
    address: (own) => `/explorer/#${/^(dr|trace)$/.exec(own('mode'))?.[0] ?? 'chat'}=${encoded(own('id'))}`,
  },
  saved_topic: {
    unnamed: 'Saved topic',
    // The explorer finds a topic by its name, and anything else that was saved by its id. A search may bear its question
    // as a name, too.
    address: (own) =>
      own('n') && !own('q') ? `/explorer/#topic=${encoded(own('n'))}` : explorerUrl('', own('id')),
  },
  wordstudy: {
    address(own) {
      if (own('entry')) return `/wordstudy/#e=${encoded(own('entry'))}`;
      const [number, word] = [own('strongs'), own('lemma', 'word', 'title')];
      // Several entries may begin with one number.
      const headword = own('headword') && `&lemma=${encoded(own('headword'))}`;
      if (number) return `/wordstudy/#strongs=${encoded(number)}${headword}`;
      return word ? `/wordstudy/#lemma=${encoded(word)}` : '/wordstudy/';
    },
  },
  strongs: {
    address(own) {
      const word = linkOf({ type: 'word', id: own('number', 'strongs', 'title') });
      return own('verseId') ? `${word}&verse=${encoded(own('verseId'))}` : word;
    },
  },
  message: {
    unnamed: 'Untitled message',
    address: (own) => `/journey/message-bank.html?msg=${encoded(own('id'))}`,
  },
  journal: {
    unnamed: 'Journal note',
    address: (own) => `/progress/#journal=${encoded(own('noteId'))}`,
  },
  memory_verse: { address: (own) => `/progress/#mem=${encoded(own('ref'))}` },
  study_plan: { unnamed: 'Untitled plan', address: (own) => `/journey/#plan=${encoded(own('id'))}` },
  map_note: {
    unnamed: 'Map note',
    address: (own) => `/atlas/#place=${encoded(own('loc'))}&note=${encoded(own('noteId'))}`,
  },
  place: {
    address: (own) =>
      linkOf({
        ...{ type: 'place', id: own('name', 'title') },
        meta: { tool: own('tool'), visit: primaryRef(own('ref')) },
      }),
  },
  // Its address is `trainerLink`.
  apologetics: { unnamed: 'CAT item' },
};

const rowOf = (kind: string): Kind => (Object.hasOwn(KINDS, kind) && KINDS[kind]) || {};

/** The builder's documents are sermons, or Bible studies. */
export const kindOfDoc = (doc: object) => (Reflect.get(doc, 'type') === 'study' ? 'bible_study' : 'sermon');

/** Its name, or what one without is called in the page's language. */
export const titleOf = (kind: string, name: unknown): string =>
  nameOr(rowOf(kind).unnamed ?? '', asText(name).trim());

/** A title as it goes to others, whose pages may have another language: what nobody has named is called so in English. */
export const titleForOthers = (title: string): string =>
  Object.values(KINDS).find(({ unnamed }) => unnamed && phrase(unnamed) === title)?.unnamed ?? title;

/** The thing is a stored record, or what is known of one. Empty for a kind that opens nowhere. */
export function addressOf(kind: string, thing: object, place: Place): string {
  const row = rowOf(kind);
  const address = row[place] ?? row.address;
  // Half an emoji can't be put into an address.
  const textOf = (member: string) => asText(Reflect.get(thing, member)).replace(/\p{Surrogate}/gu, '');
  return address?.((...members) => members.map(textOf).find(Boolean) ?? '') ?? '';
}
