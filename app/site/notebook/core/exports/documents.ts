import { isoDate, numericDate } from '../../../lib/basics/dates';
import { fileStemAsTyped } from '../../../lib/export/file-names';
import { phrase } from '../../../lib/page/translate';
import { cardsBeside, shownName, stripMarginalia, textOfCard } from '../references/cards';
import { crossRefLines, crossRefSection } from '../references/cross-references';
import { inlineMarkdown, withoutBrackets } from '../text/markdown';
import { depthOf } from '../text/signs';
import type { NotebookNote, NoteRef } from '../types';
import { wListPara, wPara } from './word-file';

/** The name of a note's file, without its ending: "Psalm 23: Notes!" is Psalm_23_Notes. */
export function fileNameOf({ title }: NotebookNote): string {
  return fileStemAsTyped(title, 'note', { space: '_', most: Infinity });
}

export function wordParagraphs(note: NotebookNote): string[] {
  const { title, folder, tags = [], createdAt, body } = note;
  const refs = cardsBeside(body, note.refs);
  const crossRefs = crossRefLines(note).map((line) => wPara(line, 'Bold'));
  const about = [
    folder && `${phrase('Folder')}: ${folder}`,
    tags.length > 0 && `${phrase('Tags')}: ${tags.join(', ')}`,
    createdAt && `${phrase('Created')}: ${numericDate(createdAt)}`,
  ].filter(Boolean);
  const paragraphs = [wPara(title || phrase('Untitled'), 'Heading1')];
  if (about.length > 0) paragraphs.push(wPara(about.join('   ·   '), 'metadata'));
  paragraphs.push(wPara(), withoutBrackets(body).split('\n').map(lineParagraph).join(''));
  if (refs.length > 0)
    paragraphs.push(wPara(), wPara(phrase('Scriptures'), 'Heading2'), ...refs.flatMap(cardParagraphs));
  if (crossRefs.length > 0)
    paragraphs.push(wPara(phrase('Cross-References'), 'Heading2'), ...crossRefs, wPara());
  return paragraphs;
}

function lineParagraph(line: string): string {
  if (line.startsWith('## ')) return wPara(line.slice(3), 'Heading2');
  if (line.startsWith('# ')) return wPara(line.slice(2), 'Heading1');
  if (line.startsWith('> ')) return wPara(inlineMarkdown(line.slice(2)), 'Quote');
  const [item] = /^[ \t]*[•-] /.exec(line) ?? [];
  if (item) return wListPara(inlineMarkdown(line.slice(item.length)), depthOf(line));
  return line.trim() ? wPara(inlineMarkdown(line)) : wPara();
}

function cardParagraphs(card: NoteRef): string[] {
  const verses = stripMarginalia(card.text)
    .split('\n')
    .filter((line) => line.trim());
  return [wPara(shownName(card), 'Bold'), ...verses.map((line) => wPara(line, 'Scripture')), wPara()];
}

const lines = (...all: unknown[]) => all.filter(Boolean).join('\n');

function frontMatter({ title, tags = [], folder, color, createdAt, updatedAt }: NotebookNote): string {
  const quoted = (text: string) => `"${text.replaceAll('"', '\\"')}"`;
  return lines(
    '---',
    `title: ${quoted(title || phrase('Untitled'))}`,
    tags.length > 0 && `tags: [${tags.join(', ')}]`,
    folder && `folder: ${quoted(folder)}`,
    color && `color: ${color}`,
    createdAt && `created: ${isoDate(createdAt)}`,
    updatedAt && `updated: ${isoDate(updatedAt)}`,
    '---',
  );
}

export function markdownOf(note: NotebookNote): string {
  const entryOf = (card: NoteRef) =>
    lines(
      `**${shownName(card)}**`,
      stripMarginalia(card.text),
      card.sourceTool && `_${phrase('Source')}: ${phrase(card.sourceTool)}_`,
    );
  const scriptures = cardsBeside(note.body, note.refs).map(entryOf);
  const crossRefs = crossRefSection(note);
  return [
    frontMatter(note),
    note.body,
    ...(scriptures.length > 0 ? [`## ${phrase('Scriptures')}`, ...scriptures] : []),
    ...(crossRefs ? [crossRefs] : []),
  ].join('\n\n');
}

/** Several notes in one file, without colours and sources. */
export function markdownOfAll(notes: NotebookNote[]): string {
  const block = (note: NotebookNote) =>
    markdownOf({ ...note, color: '', refs: note.refs.map((card) => ({ ...card, sourceTool: '' })) });
  return notes.map(block).join('\n\n---\n\n');
}

export function plainTextOf(note: NotebookNote): string {
  const { title, tags = [], body, refs } = note;
  const part = (heading: string, entries: string[]) =>
    entries.length > 0 && lines(`--- ${phrase(heading)} ---`, ...entries);
  return [
    title || phrase('Untitled'),
    tags.length > 0 && `${phrase('Tags')}: ${tags.join(', ')}`,
    body,
    part('Scriptures', cardsBeside(body, refs).map(textOfCard)),
    part('Cross-References', crossRefLines(note)),
  ]
    .filter(Boolean)
    .join('\n\n');
}
