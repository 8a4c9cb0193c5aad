import { isQuotedIn } from '../../builder/core/quoted';
import { linesOfNote, runsOfNote } from '../../builder/core/rich-text/from-note';
import { nodeToHTML } from '../../builder/core/rich-text/html';
import { blocksOf } from '../../builder/core/rich-text/lines';
import {
  isEmptyParagraph,
  type RichNode,
  textOf,
  verseParagraph,
  withLink,
} from '../../builder/core/rich-text/tree';
import type { Doc, SectionVerse } from '../../builder/core/types';
import { capitalised } from '../../lib/basics/wording';
import { contains } from '../../lib/bible/passage';
import { readPassages, writePassages } from '../../lib/bible/references';
import { numberedText, type VerseRow } from '../../lib/bible/verse-text';
import { phrase } from '../../lib/page/translate';
import { randomTail } from '../../lib/store/record-id';
import { cardsBeside, insertedText, stripMarginalia, wordsOf } from '../core/references/cards';
import { crossRefSection } from '../core/references/cross-references';
import { cardLink, passagesOf } from '../core/references/parse';
import { isRule, withoutBrackets } from '../core/text/markdown';
import type { NotebookNote, NoteRef } from '../core/types';

function builderId(prefix: 'd' | 's' | 'v'): string {
  return `${prefix}_${Date.now().toString(36)}${randomTail(6)}`;
}

/** A note as a sermon or a study of one section. The builder fills in what it lacks. */
export function documentOf(note: NotebookNote, now = Date.now()): Partial<Doc> {
  const { studyType = '' } = note;
  const isSermon = studyType === 'sermon';
  const verses = versesOf(note);
  const section = {
    id: builderId('s'),
    kind: isSermon ? 'point' : 'observation',
    title: phrase(capitalised(studyType) || 'Notes'),
    notes: JSON.stringify(textOfNote(note)),
    verses,
  };
  return {
    id: builderId('d'),
    ...(isSermon
      ? { type: 'sermon', writingStyle: 'standard' }
      : { type: 'study', writingStyle: 'soap', audience: 'personal' }),
    title: note.title || 'Untitled note',
    mainText: phrase(verses[0]?.ref ?? ''),
    tags: [...(note.tags ?? [])],
    status: 'draft',
    sections: [section],
    created: now,
    updated: now,
  };
}

/** What a note says, but for the passages beside its text. */
function textOfNote(note: NotebookNote, toBlocks?: ToBlocks): RichNode {
  const things = note.refs.filter((card) => card.ref.trim() && !passagesOf(card));
  const texts = [note.body, ...cardsBeside(note.body, things).map((card) => `\n${textInFull(card)}`)];
  // The passages are among the verses, which have no place for a reason.
  if (note.crossRefs?.some(({ reason }) => reason)) texts.push(crossRefSection(note));
  const { content = [] } = nbBodyToBuilderJSON(texts.join('\n'), passageCards(note), toBlocks);
  return { type: 'doc', content: content.flatMap((block) => withLinkedName(block, things)) };
}

/** A whole note as a sermon or a letter takes it from the clipboard: the passages beside its text are quotations below it. */
export function markupOfNote(note: NotebookNote): string {
  const text = textOfNote(note, blocksToCopy);
  const beside = versesOf(note).filter(
    ({ ref, txt }) => txt && !isQuotedIn(JSON.stringify(text), { ref, txt }),
  );
  const title = {
    type: 'heading',
    attrs: { level: 2 },
    content: runsOfNote(note.title || phrase('Untitled')),
  };
  const blocks = [title, ...(text.content ?? []), ...beside.map(({ ref, txt }) => verseParagraph(ref, txt))];
  return blocks.map((block) => nodeToHTML(block)).join('');
}

/** What a card says. A word keeps its number, which a note's text leaves out. */
function textInFull(card: NoteRef): string {
  const text = insertedText(card);
  const [name = ''] = text.split('\n', 1);
  return card.ref.endsWith(` · ${name}`) ? card.ref + text.slice(name.length) : text;
}

/** Where a word, an event or the like begins, its name stands out and leads back to it: a document has no cards for those. */
function withLinkedName(block: RichNode, things: NoteRef[]): RichNode[] {
  const name = textOf(block).trim();
  const thing = things.find((card) =>
    [insertedText, textInFull].some((textOf) => textOf(card).split('\n', 1)[0] === name),
  );
  if (!thing || block.type !== 'paragraph') return [block];
  return withLink([{ ...block, content: runsOfNote(`**${name}**`) }], name, cardLink(thing));
}

/** The verses of a note's cards: each reference once, as it was first met. */
function versesOf(note: NotebookNote): SectionVerse[] {
  const verses = new Map<string, SectionVerse>();
  for (const card of passageCards(note)) {
    const { ref } = card;
    if (!verses.has(ref)) verses.set(ref, { uid: builderId('v'), ref, txt: quotationOf(card) });
  }
  return [...verses.values()];
}

type Quoted = Pick<NoteRef, 'ref' | 'text'>;

const passageCards = ({ refs, crossRefs = [] }: NotebookNote): Quoted[] =>
  [...refs, ...crossRefs]
    .map((card) => ({ ref: passagesOf(card), text: card.text }))
    .filter(({ ref }) => ref);

/** A card's verses, told apart as the builder does it. The notebook has "3:16 For God", and what a friend sent "16. For God". */
function quotationOf(card: Quoted): string {
  const words = wordsOf(card);
  let [chapter] = readPassages(card.ref).map(({ c }) => c);
  const rows = [...words.matchAll(/^(?:(\d+):(\d+)\.?|(\d+)\.) (.*)$/gm)].map(
    ([, c, verse, verseAlone, text = '']): VerseRow => {
      chapter = Number(c) || chapter;
      return [chapter ?? 1, Number(verse ?? verseAlone), [text]];
    },
  );
  return rows.length > 0 ? numberedText({ rows }) : words;
}

/** What stands between the passages in a note's text, as blocks of a document. */
type ToBlocks = (lines: string[]) => RichNode[];

/**
 * A note's text as the builder's editor holds it. That knows more headings and bullets than the preview does. `cards` are the
 * passages that may have been put into it.
 */
export function nbBodyToBuilderJSON(
  body: string,
  cards: Quoted[] = [],
  toBlocks: ToBlocks = blocksToSend,
): RichNode {
  const blocks: RichNode[] = [];
  const lines = withoutBrackets(body).split('\n');
  const spaced = lines.map(withUsualSpaces);
  let next = 0;
  for (let at = 0; at < lines.length; at++) {
    const quoted = passageAt(spaced, at, cards);
    if (!quoted) continue;
    blocks.push(...toBlocks(lines.slice(next, at)), quoted.block);
    at = quoted.last;
    next = at + 1;
  }
  blocks.push(...toBlocks(lines.slice(next)));
  return { type: 'doc', content: blocks.length > 0 ? blocks : [paragraphOf('')] };
}

const withUsualSpaces = (line: string) => line.replaceAll('\u00a0', ' ');

/** Each line by itself, but for points that follow each other. */
function blocksToSend(lines: string[]): RichNode[] {
  const blocks: RichNode[] = [];
  let previous: RichNode | undefined;
  for (const line of lines) {
    const block = blockOf(withUsualSpaces(line));
    if (block?.type === 'bulletList' && previous?.type === 'bulletList') {
      previous.content?.push(...(block.content ?? []));
      continue;
    }
    if (block) blocks.push(block);
    previous = block;
  }
  return blocks;
}

/** With the outline that the same lines have where they are selected and copied. */
function blocksToCopy(lines: string[]): RichNode[] {
  const text = lines.join('\n').replace(/^\s*\n|\s+$/g, '');
  const blocks = text ? blocksOf(linesOfNote(text)) : [];
  // Markup shows no line in which nothing stands.
  return blocks.map((block) =>
    isEmptyParagraph(block) ? { ...block, content: [{ type: 'hardBreak' }] } : block,
  );
}

/**
 * A passage that was put into a note: its reference, and below that what its card says or, where that is gone, its verses with
 * their numbers.
 */
function passageAt(
  lines: string[],
  at: number,
  cards: Quoted[],
): { block: RichNode; last: number } | undefined {
  const isVerse = (line = '') => /^\d+:\d+ /.test(line);
  for (const card of cards) {
    if (!card.text || ![card.ref, phrase(card.ref)].includes(lines[at] ?? '')) continue;
    const said = stripMarginalia(card.text).split('\n');
    if (said.every((line, index) => line === lines[at + 1 + index]))
      return { block: verseParagraph(card.ref, quotationOf(card)), last: at + said.length };
  }
  if (!isVerse(lines[at + 1])) return undefined;
  const passages = readPassages(lines[at] ?? '');
  const isOfPassage = (line = '') => {
    const [c = 0, v = 0] = line.split(/[: ]/, 2).map(Number);
    return isVerse(line) && passages.some((passage) => contains(passage, { c, v, v2: null }));
  };
  let last = at;
  while (isOfPassage(lines[last + 1]) || (!lines[last + 1]?.trim() && isOfPassage(lines[last + 2])))
    last += isOfPassage(lines[last + 1]) ? 1 : 2;
  if (last === at) return undefined;
  const [ref, text] = [writePassages(passages), lines.slice(at + 1, last + 1).join('\n')];
  return { block: verseParagraph(ref, quotationOf({ ref, text })), last };
}

function blockOf(line: string): RichNode | undefined {
  const [marked = '', hashes, quote, bullet] = /^(?:(#{1,6})\s+|\s*(>)\s?|\s*([•*-])\s+)/.exec(line) ?? [];
  const rest = line.slice(marked.length);
  if (hashes) return { type: 'heading', attrs: { level: hashes.length }, content: runsOfNote(rest) };
  if (quote) return { type: 'blockquote', content: [paragraphOf(rest)] };
  if (bullet) return { type: 'bulletList', content: [{ type: 'listItem', content: [paragraphOf(rest)] }] };
  if (isRule(line)) return { type: 'horizontalRule' };
  return line.trim() ? paragraphOf(line) : undefined;
}

function paragraphOf(text: string): RichNode {
  return { type: 'paragraph', ...(text && { content: runsOfNote(text) }) };
}
