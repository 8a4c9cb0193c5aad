/*
 * Lays a document out as plain text, with or without its title. `toPlainText` puts the underlined
 * title above what `textBelowTitle` returns, so a change to the body reaches both.
 */
import { type Block, blocksOf, headerLines, titleOf } from './blocks';
import { layOut } from './rich-text/plain';
import type { Doc } from './types';

export function toPlainText(doc: Doc): string {
  const title = titleOf(doc);
  return `${title}\n${'='.repeat(title.length)}\n\n${textBelowTitle(doc)}`;
}

/** All of a document, for a text that bears its title already. */
export function textBelowTitle(doc: Doc): string {
  // A block without `named` has its heading underlined to the same length; "Prayer" gets six
  // dashes.
  const block = ({ heading, named, text, bullets = [], questions = [], verses = [] }: Block) => [
    `\n${heading.toUpperCase()}${named ?? `\n${'-'.repeat(heading.length)}`}\n\n`,
    text ? `${layOut(text)}\n` : '',
    ...bullets.map((bullet) => `  • ${layOut(bullet)}\n`),
    bullets.length > 0 ? '\n' : '',
    ...questions.map((question) => `${question.number}. ${layOut(question.text)}\n`),
    ...verses.map(({ ref, txt }) => `   ${ref} — ${txt}\n`),
  ];
  // Joined with nothing between, so each string ends its own line.
  return [
    ...headerLines(doc).map(([label, value]) => `${label} ${value}\n`),
    '\n',
    ...blocksOf(doc).flatMap(block),
  ].join('');
}
