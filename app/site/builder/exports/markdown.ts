/*
 * Writes a document as one Markdown string. Each block yields an array of pieces that bring their
 * own line breaks; `flatMap` puts them in order between header and closing line, and `join('')`
 * adds nothing.
 */
import { phrase } from '../../lib/page/translate';
import { type Block, blocksOf, headerLines, titleOf } from '../core/blocks';
import { itemToMarkdown, jsonToMarkdown } from '../core/rich-text/markdown';
import { isRichJSON } from '../core/rich-text/tree';
import type { Doc } from '../core/types';
import { withBoldRefs } from './verses-in-text';

/**
 * A plain string passes unchanged. In a tree, `'> '` is the lead before each added verse's bold
 * reference, the form that listed verses get below.
 */
const markdownOf = (value: string) => (isRichJSON(value) ? jsonToMarkdown(withBoldRefs(value, '> ')) : value);

export function toMarkdown(doc: Doc): string {
  const block = ({ heading, named = '', text, bullets = [], questions = [], verses = [] }: Block) => [
    `## ${heading}${named}\n\n`,
    text ? `${markdownOf(text)}\n\n` : '',
    ...bullets.map((bullet) => itemToMarkdown('- ', markdownOf(bullet))),
    bullets.length > 0 ? '\n' : '',
    ...questions.map(({ number, text }) => itemToMarkdown(`${number}. `, markdownOf(text))),
    ...verses.map(({ ref, txt }) => `> **${ref}** — ${txt}\n\n`),
  ];
  return [
    `# ${titleOf(doc)}\n\n`,
    ...headerLines(doc).map(([label, value]) => `**${label}** ${value}\n\n`),
    '\n---\n\n',
    ...blocksOf(doc).flatMap(block),
    `\n---\n*${phrase('Prepared with the Builder — KJV Scripture (public domain).')}*\n`,
  ].join('');
}
