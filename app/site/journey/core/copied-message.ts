import { blocksOfProse } from '../../builder/core/rich-text/from-prose';
import { nodeToHTML } from '../../builder/core/rich-text/html';
import { paragraph, withLink } from '../../builder/core/rich-text/tree';
import { contains } from '../../lib/bible/passage';
import { type BookPassage, cutAtLists, readPassages } from '../../lib/bible/references';
import { type Message, refsOf } from './messages';

/** A message as a note or a sermon takes it: what has been written, without what the bank knows of it. */
export function asNote(message: Message): string {
  const { title } = message;
  return [title && `## ${title}`, wordsWithRefs(message)].filter(Boolean).join('\n');
}

/** The same for a sermon, where the name of what a message was made from leads back to that. */
export function asMarkup(message: Message): string {
  const { title, link = '' } = message;
  const heading = { ...paragraph(title), type: 'heading', attrs: { level: 2 } };
  const name = title ? withLink([heading], title, link) : [];
  const blocks = [...name, ...blocksOfProse(wordsWithRefs(message))];
  return blocks.map((block) => nodeToHTML(block)).join('');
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
  return [message.body, others.join('; ')].filter(Boolean).join('\n');
}
