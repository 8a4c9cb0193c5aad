import type { Passage } from '../../lib/bible/passage';
import { type BookPassage, cutAtLists, passagesSought, writePassage } from '../../lib/bible/references';
import { html } from '../../lib/page/page';
import { askedBy, readerHash } from '../../read/core/address';

/** A typed reference as the page publishes it. */
export interface TypedRef extends Passage {
  /** The book's code. */
  id: string;
  name: string;
  /** "1 Corinthians 13:4-7" */
  ref: string;
}

const MAX_TYPED = 48;

/** The passages that a text in the place of a search is, if the whole of it is references: "John 3:16", "1Cor13". */
export function typedPassages(text: string): BookPassage[] {
  const typed = text.trim();
  return typed.length <= MAX_TYPED ? passagesSought(typed) : [];
}

export function resolveTypedRef(text: string): TypedRef | null {
  const [passage, another] = typedPassages(text);
  if (!passage || another) return null;
  const { book, ...numbers } = passage;
  return { id: book.id, name: book.name, ...numbers, ref: writePassage(passage) };
}

/** A text whose references are links. The verse panel takes their clicks. */
export function linkifyRefs(text: string) {
  return cutAtLists(text).map((piece) => {
    if (typeof piece === 'string') return piece;
    const place = askedBy(piece);
    return html`<a class="exp-ref" href="/read/${readerHash(place)}" data-book=${place.bid} data-ch=${place.c} data-v=${place.v ?? ''}>${piece.text}</a>`;
  });
}
