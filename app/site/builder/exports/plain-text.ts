/*
 * Lays a document out as plain text, with rows of signs for underlines. Every piece ends its own
 * lines, so they are joined without a separator.
 */
import { type Block, blocksOf, headerLines, titleOf } from '../core/blocks';
import { layOut } from '../core/rich-text/plain';
import type { Doc } from '../core/types';

export function toPlainText(doc: Doc): string {
  const title = titleOf(doc);
  // `named` has no default here, as its absence draws the underline: "Notes" becomes "NOTES" over
  // five dashes, while an empty string draws none.
  const block = ({ heading, named, text, bullets = [], questions = [], verses = [] }: Block) => [
    `\n${heading.toUpperCase()}${named ?? `\n${'-'.repeat(heading.length)}`}\n\n`,
    text ? `${layOut(text)}\n` : '',
    ...bullets.map((bullet) => `  • ${layOut(bullet)}\n`),
    bullets.length > 0 ? '\n' : '',
    ...questions.map((question) => `${question.number}. ${layOut(question.text)}\n`),
    ...verses.map(({ ref, txt }) => `   ${ref} — ${txt}\n`),
  ];
  return [
    `${title}\n${'='.repeat(title.length)}\n\n`,
    ...headerLines(doc).map(([label, value]) => `${label} ${value}\n`),
    '\n',
    ...blocksOf(doc).flatMap(block),
  ].join('');
}
