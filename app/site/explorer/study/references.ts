import type { Passage } from '../../lib/bible/passage';
import { cutAtRefs, readBookPassage } from '../../lib/bible/references';
import { html } from '../../lib/page/page';
import { readerHash } from '../../read/core/address';
import { placeOf } from '../../read/core/references';

/** A reference that was typed in the place of a search. */
export interface TypedRef extends Passage {
  /** The book's code. */
  id: string;
  name: string;
  /** "1 Corinthians 13:4-7" */
  ref: string;
}

const MAX_TYPED = 48;

/** The reference that a text is; null unless the whole text is one: "John 3:16", "1Cor13", "Romans 8.28". */
export function resolveTypedRef(text: string): TypedRef | null {
  const typed = text.trim();
  const passage = typed.length <= MAX_TYPED && readBookPassage(typed);
  if (!passage) return null;
  const { id, name } = passage.book;
  const [c, v, v2] = [passage.c || 1, passage.v || null, passage.v2 || null];
  const verses = v ? `:${v}${v2 ? `-${v2}` : ''}` : '';
  return { id, name, c, v, v2, ref: `${name} ${c}${verses}` };
}

/** A text whose references are links. The verse panel takes their clicks. */
export function linkifyRefs(text: string) {
  return cutAtRefs(text).map((piece) => {
    if (typeof piece === 'string') return piece;
    const { id, c, v } = placeOf(piece);
    return html`<a class="exp-ref" href="/read/${readerHash({ bid: id, c, v })}" data-book=${id} data-ch=${c} data-v=${v ?? ''}>${piece.text}</a>`;
  });
}
