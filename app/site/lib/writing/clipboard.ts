// What our own texts say of themselves on the clipboard, besides their words.

/** What a copied text was: a `Was`. */
export const WAS_TYPE = 'application/x-qv-was';
/** A passage, as `{ ref, text }`: a sermon quotes it, in whatever form it was copied. */
export const VERSE_TYPE = 'application/x-bx-verse';
/** A text with formatting, in the signs of a note. */
export const NOTE_TYPE = 'application/x-qv-note';
