/**
 * A verse as the verse files hold it: its tokens (words and punctuation), and by a token's place among them the
 * Strong's number it carries ("G26"). A first token "¶" opens a paragraph; from "+" on follow the margin notes.
 */
export type VerseRow = [chapter: number, verse: number, tokens: string[], strongs?: Record<string, string>];

/** The verse as a reader reads it. `write` turns each token into what the text shall hold, such as escaped markup. */
export function verseText(tokens: string[], write = (token: string) => token): string {
  let text = '';
  // Not the whole text: looking at its end would copy it for every word.
  let last = '';
  for (const token of tokens) {
    if (token === '¶') continue;
    if (token === '+') break;
    const written = write(token);
    text += standsApart(token, last) ? ` ${written}` : written;
    last = written || last;
  }
  return text;
}

/** Whether a space goes between a token and what stands before it. */
export function standsApart(token: string, before: string): boolean {
  return before !== '' && (token.startsWith('(') || (/[\p{L}\p{N}]/u.test(token) && !before.endsWith('(')));
}
