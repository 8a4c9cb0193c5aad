/** Markdown's bold text, on which all our readers of it agree. In headings, lists and italics they differ. */
export const BOLD = /\*\*([^*]+)\*\*/g;

/**
 * Cuts a text into what `read` makes of the matches of a global pattern, and the texts around them, which may be empty.
 * A match of which it makes nothing stays text.
 */
export function cutAtMatches<Piece>(
  text: string,
  pattern: RegExp,
  read: (match: RegExpExecArray) => Piece | null | undefined,
): (string | Piece)[] {
  const pieces: (string | Piece)[] = [];
  let end = 0;
  for (const match of text.matchAll(pattern)) {
    const piece = read(match);
    if (!piece) continue;
    pieces.push(text.slice(end, match.index), piece);
    end = match.index + match[0].length;
  }
  return [...pieces, text.slice(end)];
}
