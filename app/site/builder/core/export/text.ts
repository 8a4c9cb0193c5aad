/*
 * Writes a document as Markdown or as plain text. Both functions turn each block into a flat list
 * of strings, and join these with nothing between them. Every string therefore brings its own line
 * breaks, and an absent part is an empty string or no string at all.
 */
import { jsonToMarkdown } from '../rich/markdown';
import { plainText } from '../rich/plain';
import { isRichJSON } from '../rich/tree';
import type { Doc } from '../types';
import { type Block, blocksOf, headerLines, titleOf } from './model';

const markdownOf = (value: string) => (isRichJSON(value) ? jsonToMarkdown(value) : value);
/**
 * The list adds one line break after each item, so those at the item's end go first; otherwise
 * blank lines would part the items.
 */
const markdownItem = (value: string) => markdownOf(value).replace(/\n+$/, '');

export function toMarkdown(doc: Doc): string {
  const block = ({ heading, named = '', text, bullets = [], questions = [], verses = [] }: Block) => [
    `## ${heading}${named}\n\n`,
    text ? `${markdownOf(text)}\n\n` : '',
    ...bullets.map((bullet) => `- ${markdownItem(bullet)}\n`),
    bullets.length > 0 ? '\n' : '',
    ...questions.map((question) => `${question.number}. ${markdownItem(question.text)}\n`),
    ...verses.map(({ ref, txt }) => `> **${ref}** — ${txt}\n\n`),
  ];
  return [
    `# ${titleOf(doc)}\n\n`,
    ...headerLines(doc).map(([label, value]) => `**${label}** ${value}\n\n`),
    '\n---\n\n',
    ...blocksOf(doc).flatMap(block),
    '\n---\n*Prepared with the Builder — KJV Scripture (public domain).*\n',
  ].join('');
}

export function toPlainText(doc: Doc): string {
  // A `named` that is present follows the heading directly, even when empty; only without it is
  // the heading underlined. "Prayer" gets six dashes.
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
