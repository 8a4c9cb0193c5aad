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
import { cutAtQuotations, isVerseOf } from '../../notebook/core/references/written-quotations';
import { signOf } from '../../notebook/core/text/signs';
import { type Message, refsOf, VERSE_LENGTH, type VerseAnchor } from './messages';

/** Whether a text was cut, perhaps before a number that would have been torn. */
const isBeginning = (text: string) => text.length > VERSE_LENGTH - 15;

/** A passage as it stands in a message, where the bank knows only its beginning: with the rest of that line, and further verses. */
function wholeIn(body: string, beginning: string, ref: string): string {
  const at = body.indexOf(beginning);
  if (at < 0) return beginning;
  const [line = '', ...below] = body.slice(at + beginning.length).split('\n');
  const passages = readPassages(ref);
  const end = below.findIndex((line) => signOf(line) || !isVerseOf(passages, line));
  return [beginning + line, ...below.slice(0, end < 0 ? undefined : end)].join('\n');
}

/** A message's words, with the verses that it was made from apart from what its writer has added. */
export const piecesOf = ({ body, verseRefs }: Message): (string | VerseAnchor)[] =>
  verseRefs.reduce<(string | VerseAnchor)[]>(
    (pieces, { ref, text }) => {
      const known = withFirmNumbers(text).trim();
      const lines = isBeginning(text) ? wholeIn(body, known, ref) : known;
      const pattern = new RegExp(`^${escapeRegExp(lines)}$`, 'gm');
      const cut = (piece: string) => cutAtMatches(piece, pattern, ([text]) => ({ ref, text }));
      return lines ? pieces.flatMap((piece) => (typeof piece === 'string' ? cut(piece) : piece)) : pieces;
    },
    [body],
  );

/** A text whose pasted verses are marked as quotations, as in a note. */
const withQuotations = (text: string): string =>
  cutAtQuotations(text)
    .map((piece) => {
      if (typeof piece === 'string') return piece;
      const { sign, ref, text, isNamedFirst, written } = piece;
      if (sign) return written;
      return isNamedFirst ? `> ${ref} — ${text}` : asQuotation(ref, text);
    })
    .join('\n');

/** A message as a note or a sermon takes it: what has been written, without what the bank knows of it. */
export function asNote(message: Message): string {
  const { title, body } = message;
  const pieces = piecesOf(message);
  const quoted = pieces.map((piece) =>
    typeof piece === 'string' ? withQuotations(piece) : asQuotation(piece.ref, piece.text),
  );
  const words = wordsWithRefs({ ...message, body: quoted.join('') });
  const isNamed =
    body.slice(signOf(body).length).startsWith(title) ||
    pieces.some((piece) => typeof piece !== 'string' && piece.ref === title);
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
