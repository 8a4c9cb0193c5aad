/*
 * Turns a note into Markdown, plain text or the paragraphs of a Word document. Each form puts the
 * title and details first, then the body, then the scripture cards that the body doesn't already
 * hold, and last the cross-references. Parts without content are left out together with their
 * headings. Markdown and Word also link words and places to their addresses and rework the body's
 * signs, whereas plain text keeps the body exactly as written.
 */
import { isoDate, numericDate } from '../../../lib/basics/dates';
import { fileStemAsTyped } from '../../../lib/export/file-names';
import { phrase } from '../../../lib/page/translate';
import { shownTitle } from '../notes';
import {
  addressesIn,
  addressOf,
  cardsBeside,
  shownName,
  stripMarginalia,
  textOfCard,
} from '../references/cards';
import { crossRefLines, crossRefSection } from '../references/cross-references';
import { citedIn, passageCards, withQuotations } from '../references/quotations';
import { type Course, coursesIn } from '../text/courses';
import { inlineMarkdown, isRule, withoutBrackets } from '../text/markdown';
import { LETTER, spansIn, takesMarks } from '../text/marks';
import { depthOf, indentOf, isItem, numberOf, signOf } from '../text/signs';
import type { NotebookNote, NoteRef } from '../types';
import { wListPara, wPara } from './word-file';

/** The name of a note's file, without its ending: "Psalm 23: Notes!" is Psalm_23_Notes. */
export function fileNameOf(note: NotebookNote): string {
  return fileStemAsTyped(shownTitle(note, ''), 'note', { space: '_', most: Infinity });
}

/**
 * Gives the paragraphs as XML strings in reading order. The body goes line by line, and a blank
 * line becomes an empty paragraph, so the spacing of the note survives.
 */
export function wordParagraphs(note: NotebookNote): string[] {
  const { folder, tags = [], createdAt, body } = note;
  const refs = cardsBeside(body, note.refs);
  const crossRefs = crossRefLines(note).map((line) => wPara(line, 'Bold'));
  const about = [
    folder && `${phrase('Folder')}: ${folder}`,
    tags.length > 0 && `${phrase('Tags')}: ${tags.join(', ')}`,
    createdAt && `${phrase('Created')}: ${numericDate(createdAt)}`,
  ].filter(Boolean);
  const paragraphs = [wPara(shownTitle(note), 'Heading1')];
  if (about.length > 0) paragraphs.push(wPara(about.join('   ·   '), 'metadata'));
  const links = addressesIn(note);
  const written = withoutBrackets(body);
  // One iterator serves the whole body, and only lines with text take from it. Lines must
  // therefore be handled once each, from top to bottom: a blank line that took a course would
  // shift the direction of all lines after it.
  const courses = coursesIn(written).values();
  const paragraphOf = (line: string) =>
    line.trim() ? lineParagraph(line, links(line), courses.next().value) : wPara();
  paragraphs.push(wPara(), ...written.split('\n').map(paragraphOf));
  if (refs.length > 0)
    paragraphs.push(wPara(), wPara(phrase('Scriptures'), 'Heading2'), ...refs.flatMap(cardParagraphs));
  if (crossRefs.length > 0)
    paragraphs.push(wPara(phrase('Cross-References'), 'Heading2'), ...crossRefs, wPara());
  return paragraphs;
}

/**
 * A line's first signs choose its style. Only list items use the side, which falls back to the
 * line's own direction where the course names none, and only ordinary lines carry the link.
 */
function lineParagraph(line: string, link = '', { direction, side = direction }: Course = {}): string {
  if (line.startsWith('## ')) return wPara(line.slice(3), 'Heading2');
  if (line.startsWith('# ')) return wPara(line.slice(2), 'Heading1');
  if (line.startsWith('> ')) return wPara(inlineMarkdown(line.slice(2)), 'Quote');
  if (isItem(line)) {
    // The sign is cut off the words and handed over separately. "\t2) c" gives the sign "2)" and
    // the words "c", while an item without a number gets a bullet whatever its own sign was.
    const sign = signOf(line);
    const words = inlineMarkdown(line.slice(sign.length));
    return wListPara(words, depthOf(line), numberOf(line) ? sign.trim() : '•', side);
  }
  // The indent is a run of its own, so that a link covers the words and not the space before them.
  const words = inlineMarkdown(line.trimStart()).map((run) => ({ ...run, link }));
  return wPara([{ text: indentOf(line) }, ...words]);
}

/**
 * Empty lines between verses are dropped, as each verse is a paragraph already. The empty
 * paragraph at the end parts the card from the next one or from the heading that follows.
 */
function cardParagraphs(card: NoteRef): string[] {
  const verses = stripMarginalia(card.text)
    .split('\n')
    .filter((line) => line.trim());
  const name = [{ text: shownName(card), link: addressOf(card) }];
  return [wPara(name, 'Bold'), ...verses.map((line) => wPara(line, 'Scripture')), wPara()];
}

/**
 * Drops everything falsy, so callers can write a condition in place of a line. An empty string
 * vanishes too, which means that this can't produce an empty line.
 */
const lines = (...all: unknown[]) => all.filter(Boolean).join('\n');

function frontMatter(note: NotebookNote): string {
  const { tags = [], folder, color, createdAt, updatedAt } = note;
  const quoted = (text: string) => `"${text.replaceAll('"', '\\"')}"`;
  return lines(
    '---',
    `title: ${quoted(shownTitle(note))}`,
    tags.length > 0 && `tags: [${tags.join(', ')}]`,
    folder && `folder: ${quoted(folder)}`,
    color && `color: ${color}`,
    createdAt && `created: ${isoDate(createdAt)}`,
    updatedAt && `updated: ${isoDate(updatedAt)}`,
    '---',
  );
}

/** A line whose italics within words have asterisks around them: only here is an underscore a sign there. */
function withStarsInWords(line: string): string {
  // A span starts at its first letter and ends at its closing sign. In "_gra_ce" these are 1 and
  // 4; the "c" at 5 is a letter, so the signs at 0 and 4 become asterisks. One character replaces
  // another, which keeps the positions of later spans valid.
  const letters = line.split('');
  for (const { start, end } of takesMarks(line) ? spansIn(line, 'italic') : [])
    if (LETTER.test(line[start - 2] ?? '') || LETTER.test(line[end + 1] ?? ''))
      letters[start - 1] = letters[end] = '*';
  return letters.join('');
}

/** Quotations of which each passage is a paragraph. */
const withVersesApart = (text: string): string =>
  text.replace(/^>.*\n(?=(>.*))/gm, (line, next: string) => (citedIn(next) ? `${line}\n` : line));

/**
 * A note's text for readers of Markdown. They know neither our bullets nor our rules, and have a quotation's tabs before its sign where it
 * explains a point. Below a verse is an empty line: the writer's next words would else be the Bible's.
 */
const withTheirSigns = (note: NotebookNote): string =>
  withVersesApart(withQuotations(note.body, passageCards(note)))
    .replace(/^> ([ \t]+)/gm, '$1> ')
    .replace(/^([ \t]*)•(?=[ \t])/gm, '$1-')
    .replace(/^.*$/gm, (line) => (isRule(line) ? '***' : line))
    .replace(/^([ \t]*>.*\n)(?=[ \t]*[^>\s])/gm, '$1\n');

const linked = (name: string, address = '') => (address ? `[${name}](${address})` : name);

/**
 * Signs are changed over the whole text first, since quotations depend on the lines around them.
 * Then each line gets its asterisks and, last, its link, so that underscores in an address stay
 * untouched. The match begins at the first visible character and leaves the indent outside the
 * link.
 */
export function markdownOf(note: NotebookNote): string {
  const entryOf = (card: NoteRef) =>
    lines(
      `**${linked(shownName(card), addressOf(card))}**`,
      stripMarginalia(card.text),
      card.sourceTool && `_${phrase('Source')}: ${phrase(card.sourceTool)}_`,
    );
  const links = addressesIn(note);
  const scriptures = cardsBeside(note.body, note.refs).map(entryOf);
  const crossRefs = crossRefSection(note);
  // Nothing is filtered here: an empty body still counts as a part, so a bare note ends with an
  // empty line after its front matter.
  return [
    frontMatter(note),
    withTheirSigns(note).replace(/\S.*/g, (line) => linked(withStarsInWords(line), links(line))),
    ...(scriptures.length > 0 ? [`## ${phrase('Scriptures')}`, ...scriptures] : []),
    ...(crossRefs ? [crossRefs] : []),
  ].join('\n\n');
}

/** Several notes in one file, without colours and sources. */
export function markdownOfAll(notes: NotebookNote[]): string {
  // Works on copies with an empty colour and empty sources, whose lines then drop out by
  // themselves. The notes passed in stay as they are.
  const block = (note: NotebookNote) =>
    markdownOf({ ...note, color: '', refs: note.refs.map((card) => ({ ...card, sourceTool: '' })) });
  return notes.map(block).join('\n\n---\n\n');
}

export function plainTextOf(note: NotebookNote): string {
  const { tags = [], body, refs } = note;
  // Gives false for a section without entries, which the filter below removes before the parts are
  // joined. An untitled, empty note thus comes out as the single word "Untitled".
  const part = (heading: string, entries: string[]) =>
    entries.length > 0 && lines(`--- ${phrase(heading)} ---`, ...entries);
  return [
    shownTitle(note),
    tags.length > 0 && `${phrase('Tags')}: ${tags.join(', ')}`,
    body,
    part('Scriptures', cardsBeside(body, refs).map(textOfCard)),
    part('Cross-References', crossRefLines(note)),
  ]
    .filter(Boolean)
    .join('\n\n');
}
