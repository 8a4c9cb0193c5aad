import { plainText } from '../core/rich-text/plain';
import type { Doc } from '../core/types';
import { type Block, blocksOf, headerLines, titleOf } from './blocks';

export function toPlainText(doc: Doc): string {
  const block = ({ heading, named, text, bullets = [], questions = [], verses = [] }: Block) => [
    `\n${heading.toUpperCase()}${named ?? `\n${'-'.repeat(heading.length)}`}\n\n`,
    text ? `${plainText(text)}\n` : '',
    ...bullets.map((bullet) => `  • ${plainText(bullet)}\n`),
    bullets.length > 0 ? '\n' : '',
    ...questions.map((question) => `${question.number}. ${plainText(question.text)}\n`),
    ...verses.map(({ ref, txt }) => `   ${ref} — ${txt}\n`),
  ];
  const title = titleOf(doc);
  return [
    `${title}\n${'='.repeat(title.length)}\n\n`,
    ...headerLines(doc).map(([label, value]) => `${label} ${value}\n`),
    '\n',
    ...blocksOf(doc).flatMap(block),
  ].join('');
}
