import { linesOfNote } from '../../builder/core/rich-text/from-note';
import { nodeToHTML } from '../../builder/core/rich-text/html';
import { blocksOf } from '../../builder/core/rich-text/lines';
import { withLink } from '../../builder/core/rich-text/tree';
import { escapeRegExp } from '../../lib/basics/markup';
import { cutAtMatches } from '../../lib/basics/pieces';
import { contains } from '../../lib/bible/passage';
import { type BookPassage, cutAtLists, readPassages } from '../../lib/bible/references';
import { withFirmNumbers } from '../../lib/bible/verse-text';
import { withName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import { asQuotation } from '../../notebook/core/references/quotations';
import { signOf } from '../../notebook/core/text/signs';
import { type Message, refsOf, VERSE_LENGTH, type VerseAnchor } from './messages';

/** How a passage goes on in a message, of which the bank knows the beginning alone: the rest of that line, and further verses. */
const REST = String.raw`[^\n]*(?:\n(?:\d+:)?\d+\.\u00a0[^\n]*)*`;

/** Whether a text was cut, perhaps before a number that would have been torn. */
const isBeginning = (text: string) => text.length > VERSE_LENGTH - 15;

/** A message's words, with the verses that it was made from apart from what its writer has added. */
export const piecesOf = ({ body, verseRefs }: Message): (string | VerseAnchor)[] =>
  verseRefs.reduce<(string | VerseAnchor)[]>(
    (pieces, { ref, text }) => {
      const lines = withFirmNumbers(text).trim();
      const pattern = new RegExp(`^${escapeRegExp(lines)}${isBeginning(text) ? REST : ''}$`, 'gm');
      const cut = (piece: string) => cutAtMatches(piece, pattern, ([text]) => ({ ref, text }));
      return lines ? pieces.flatMap((piece) => (typeof piece === 'string' ? cut(piece) : piece)) : pieces;
    },
    [body],
  );

/** Verses as they are pasted into a field for plain text, on lines of their own: "Jesus wept.  — John 11:35". */
const PASTED = /^((?:(?:[^\n—.]+ )?[\d:]+\.\u00a0[^\n—]*\n)*.*\S) {2}— (.+)$/gm;

const withQuotations = (text: string): string =>
  text.replace(PASTED, (pasted, words: string, ref: string) =>
    readPassages(ref).length > 0 && !signOf(pasted) ? asQuotation(ref, words) : pasted,
  );

/** A message as a note or a sermon takes it: what has been written, without what the bank knows of it. */
export function asNote(message: Message): string {
  const { title, body } = message;
  const pieces = piecesOf(message);
  const quoted = pieces.map((piece) =>
    typeof piece === 'string' ? withQuotations(piece) : asQuotation(piece.ref, piece.text),
  );
  const words = wordsWithRefs({ ...message, body: quoted.join('') });
  const isNamed =
    body.startsWith(title) || pieces.some((piece) => typeof piece !== 'string' && piece.ref === title);
  return isNamed ? words : withName(title, words, (title, words) => `## ${title}\n${words}`);
}

/** The same for a sermon, where the name of what a message was made from leads back to that. */
export function asMarkup(message: Message): string {
  const { title, link = '' } = message;
  return withLink(blocksOf(linesOfNote(asNote(message))), title, link)
    .map((block) => nodeToHTML(block))
    .join('');
}

/** What a message says, and the passages that it doesn't name itself. */
function wordsWithRefs(message: Message): string {
  const named = cutAtLists(message.body).flatMap((piece) =>
    typeof piece === 'string' ? [] : readPassages(piece.text),
  );
  const isMissing = (passage: BookPassage) =>
    !named.some((one) => one.book === passage.book && contains(one, passage));
  const others = refsOf(message).filter((ref) => {
    const passages = readPassages(ref);
    return passages.length === 0 || passages.some(isMissing);
  });
  return [message.body, others.map((ref) => phrase(ref)).join('; ')].filter(Boolean).join('\n');
}
