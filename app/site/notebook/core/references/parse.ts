import { onceEach } from '../../../lib/basics/once-each';
import { contains, readNumbers, versesOf } from '../../../lib/bible/passage';
import {
  type BookPassage,
  holdsRef,
  type Reference,
  readPassages,
  readReferences,
  writePassages,
} from '../../../lib/bible/references';
import { type VerseRow, verseText } from '../../../lib/bible/verse-text';
import { rowsOfText } from '../../../lib/bible/written-verses';
import { linkOf, ownLink } from '../../../lib/links/resource';
import type { NoteRef } from '../types';

/** The verses that the numbers name, in the order of the book; one that is named twice comes twice. */
export function resolveVerses(rows: VerseRow[], spec: string): VerseRow[] {
  return (readNumbers(spec) ?? [])
    .flatMap((passage) => versesOf(rows, passage))
    .sort(([chapterA, verseA], [chapterB, verseB]) => chapterA - chapterB || verseA - verseB);
}

/** What a card is stored under, as every Quorvel knows it: "John 3:16,18", "Psalms Chapter 23". It is shown by `nameOfCard`. */
export function cardName({ book, spec }: Reference): string {
  return `${book.name} ${spec.includes(':') ? '' : 'Chapter '}${spec}`;
}

export function cardText(verses: VerseRow[]): string {
  return verses.map(([chapter, verse, tokens]) => `${chapter}:${verse} ${verseText(tokens)}`).join('\n\n');
}

/** More would outgrow what the account keeps of a notebook, if a few cards hold a dozen chapters each. */
export const MOST_VERSES = 200;

/** What stands below the verses of a card where its passage goes on. */
export const GOES_ON = '\n\n…';

/** The text of a card with these verses, and "…" where they go on; empty where the numbers name none. */
export function quote(rows: VerseRow[], spec: string): string {
  const verses = resolveVerses(rows, spec);
  const text = cardText(verses.slice(0, MOST_VERSES));
  return verses.length > MOST_VERSES ? text + GOES_ON : text;
}

type CardName = Pick<NoteRef, 'ref' | 'link'>;

/** The number of the word that a card is about. */
const numberOf = ({ ref }: CardName) => /^[GH]\d+/.exec(ref)?.[0];

/** The passages that a card quotes, as every tool writes them; none of a word's, an event's or a place's. */
export const passagesOf = onceEach((card: CardName): string =>
  card.link || numberOf(card) ? '' : writePassages(readPassages(card.ref)),
);

/**
 * What a card becomes in the notebook, whichever tool has sent it: its verses are told apart as the notebook does it, and those of
 * each book have a card of their own. In one together, only the first would be quoted, and the others pass for the user's words.
 */
export function keptCards<Kept extends CardName & Pick<NoteRef, 'text'>>(card: Kept): Kept[] {
  const verses = rowsOfText(passagesOf(card), card.text);
  if (verses.length < 2) return [card];
  const rowsIn = (name?: string) => verses.flatMap(({ book, rows }) => (book === name ? rows : []));
  const references = readReferences(passagesOf(card));
  if (references.length < 2) return [{ ...card, text: cardText(rowsIn(verses[0]?.book)) }];
  const cards = references.map((reference) => ({
    ...card,
    ref: cardName(reference),
    text: cardText(resolveVerses(rowsIn(reference.book.name), reference.spec)),
  }));
  return cards.every(({ text }) => text) ? cards : [card];
}

/** What a card is called wherever it is shown: its passages have one form in all tools. */
export const nameOfCard = (card: CardName): string => passagesOf(card) || card.ref;

/** Whether two cards are about the same, however it is written. A place has one name, however often a journey comes there. */
export const isSameThing = (one: CardName, other: CardName): boolean =>
  (one.link || '') === (other.link || '') && holdsRef([{ ref: nameOfCard(one) }], nameOfCard(other));

/** Makes the test whether cards have a reference: "John 3:16-18" has "Jn 3:16" as well. */
export function attachedBy(cards: CardName[]): (ref: string) => boolean {
  const attached = cards.flatMap((card) => readPassages(passagesOf(card)));
  const isThere = (wanted: BookPassage) =>
    attached.some((passage) => passage.book === wanted.book && contains(passage, wanted));
  return (ref) => {
    const passages = readPassages(ref);
    return passages.length > 0 && passages.every(isThere);
  };
}

/** Where that opens which a card names; empty for a name that leads nowhere. */
export function cardLink(card: CardName): string {
  if (card.link) return ownLink(card.link);
  const [number, passages] = [numberOf(card), passagesOf(card)];
  if (number) return linkOf({ type: 'word', id: number });
  return passages && linkOf({ type: 'verse', ref: passages });
}

/** Where the reader shows what a card names. */
export const readerLink = (card: CardName): string => `/bible/?ref=${encodeURIComponent(nameOfCard(card))}`;
