import { readerLink } from '../../lib/links/resource';
import { html } from '../../lib/page/page';

export interface RefPiece {
  /** As it was written. */
  text: string;
  /** What the reader is asked for. A piece that is no reference has none. */
  target?: string;
}

const BOOK_AND_CHAPTER = /^([123]?\s*[A-Za-z]+(?: of [A-Za-z]+)?)\s*\.?\s*\d/;

/** "Ezra 6:2 (Achmetha)" without its remark. */
export function withoutRemark(piece: string): string {
  return piece.replace(/\s*\([^)]*\)\s*$/, '').trim();
}

/** The pieces of "Gen. 11:28,31; 15:7". One that names no book goes on with the last. */
export function refPieces(ref: string): RefPiece[] {
  let book = '';
  const pieces = ref.split(';').flatMap((piece) => piece.trim() || []);
  return pieces.map((text) => {
    const clean = withoutRemark(text) || text;
    const named = BOOK_AND_CHAPTER.exec(text)?.[1];
    if (named) {
      book = named.trim();
      return { text, target: clean };
    }
    return book && /^\d/.test(text) ? { text, target: `${book} ${clean}` } : { text };
  });
}

/** The one reference that stands for a place in other tools. */
export function primaryRef(ref = ''): string {
  return withoutRemark(ref.split(';')[0] ?? '') || ref.trim();
}

/** A reference as links to the reader. On the atlas page, a click on one opens the verse pop-out. */
export function refLinksView(ref: string) {
  return refPieces(ref).map(({ text, target }, index) => [
    index > 0 ? '; ' : '',
    target ? link(text, target) : text,
  ]);
}

function link(text: string, target: string) {
  return html`<a class="popup-ref-link" href=${readerLink(target)} target="_blank" rel="noopener"
    title="Open ${target} in the Reader">${text}</a>`;
}
