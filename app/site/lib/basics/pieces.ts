/** Markdown's bold text, on which all our readers of it agree. In headings, lists and italics they differ. */
export const BOLD = /\*\*([^*]+)\*\*/g;

/**
 * Cuts a text into what `read` makes of the matches of a global pattern, and the texts around them, which may be empty, as
 * no match may be. A match of which it makes nothing stays text.
 */
export function cutAtMatches<Piece>(
  text: string,
  pattern: RegExp,
  read: (match: RegExpExecArray) => Piece | null | undefined,
): (string | Piece)[] {
  const pieces: (string | Piece)[] = [];
  let end = 0;
  pattern.lastIndex = 0;
  // `matchAll` would copy the pattern for each text, which takes longer than to search a short one.
  for (let match = pattern.exec(text); match; match = pattern.exec(text)) {
    const piece = read(match);
    if (!piece) continue;
    pieces.push(text.slice(end, match.index), piece);
    end = match.index + match[0].length;
  }
  return [...pieces, text.slice(end)];
}
