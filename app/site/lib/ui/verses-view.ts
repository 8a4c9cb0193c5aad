import { inOneParagraph, type NumberedVerse } from '../bible/verse-text';
import { versesOfText } from '../bible/written-verses';
import { html, nothing } from '../page/page';

/** Verses as one text, in which each is known to whoever copies it. The first one's reference stands above. */
export const versesView = (verses: NumberedVerse[]) =>
  verses.map(
    ({ ref, number, text }, index) =>
      html`${index > 0 ? ` [${number}] ` : nothing}<span data-passage=${ref}>${text}</span>`,
  );

/** The same for a text that `numberedText` has written. */
export const quotationView = (ref: string, text: string) => versesView(versesOfText(ref, text));

/** The same for one that has a line for each verse: "12. And the younger …". */
export function linesView(ref: string, lines: string) {
  const verses = versesOfText(ref, inOneParagraph(lines));
  return lines.split(/(?<=\n)/).map((line, index) => {
    const { ref: place = ref, text = line } = verses[index] ?? {};
    const start = line.indexOf(text);
    return html`${line.slice(0, start)}<span data-passage=${place}>${text}</span>${line.slice(start + text.length)}`;
  });
}
