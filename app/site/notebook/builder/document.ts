import { receiveNotes } from '../../builder/core/listed';
import { areWithVerse, isQuotedIn } from '../../builder/core/quoted';
import { linesOfNote, runsOfNote, withWholePoints } from '../../builder/core/rich-text/from-note';
import { nodeToHTML } from '../../builder/core/rich-text/html';
import { blocksOf, isList, linesOf } from '../../builder/core/rich-text/lines';
import {
  isEmptyParagraph,
  isOfWords,
  type RichNode,
  textOf,
  verseParagraph,
  withHeadingsBelow,
  withLink,
} from '../../builder/core/rich-text/tree';
import type { Doc, DocSection, SectionVerse } from '../../builder/core/types';
import { capitalised } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { randomTail } from '../../lib/store/record-id';
import { shownTitle, UNNAMED } from '../core/notes';
import { cardsBeside, insertedText } from '../core/references/cards';
import { crossRefSection } from '../core/references/cross-references';
import { cardLink, passagesOf } from '../core/references/parse';
import { passageCards, type Quoted, quotationOf, withQuotations } from '../core/references/quotations';
import { withoutBrackets } from '../core/text/markdown';
import { withVerseNumbers } from '../core/text/numbers';
import { withOurBullets } from '../core/text/signs';
import type { NotebookNote, NoteRef } from '../core/types';

function builderId(prefix: 'd' | 's' | 'v'): string {
  return `${prefix}_${Date.now().toString(36)}${randomTail(6)}`;
}

/** A note as a sermon or a study of one section. The builder fills in what it lacks. */
export function documentOf(note: NotebookNote, now = Date.now()): Partial<Doc> {
  const { studyType = '' } = note;
  const isSermon = studyType === 'sermon';
  const verses = versesOf(note);
  const mainText = phrase(verses[0]?.ref ?? '');
  const section: DocSection = {
    id: builderId('s'),
    kind: isSermon ? 'point' : 'observation',
    title: phrase(capitalised(studyType) || 'Notes'),
    notes: '',
    verses,
  };
  receiveNotes(section, JSON.stringify(textOfNote(note)));
  return {
    id: builderId('d'),
    ...(isSermon
      ? { type: 'sermon', writingStyle: 'standard' }
      : { type: 'study', writingStyle: 'soap', audience: 'personal' }),
    title: shownTitle(note, phrase(UNNAMED)),
    mainText,
    tags: [...(note.tags ?? [])],
    status: 'draft',
    sections: [section],
    created: now,
    updated: now,
  };
}

/** What a note says, with its cards down to the last word, event or the like. The passages behind that have a place of their own. */
function textOfNote(note: NotebookNote, toBlocks?: ToBlocks): RichNode {
  const isThing = (card: NoteRef) => !passagesOf(card);
  const written = withQuotations(note.body, passageCards(note));
  const isMissing = (card: NoteRef) => card.text && !areWithVerse(written, passagesOf(card));
  const cards = note.refs.filter((card) => (isThing(card) ? card.ref.trim() : isMissing(card)));
  const beside = cardsBeside(note.body, cards);
  const inText = beside.slice(0, beside.findLastIndex(isThing) + 1);
  const texts = [note.body, ...inText.map((card) => `\n${textInFull(card)}`)];
  // The passages are among the verses, which have no place for a reason.
  if (note.crossRefs?.some(({ reason }) => reason)) texts.push(crossRefSection(note));
  const text = nbBodyToBuilderJSON(texts.join('\n'), passageCards(note), toBlocks);
  const { content = [], ...doc } = withLinkedNames(text, cards.filter(isThing));
  return { ...doc, content: blocksOf(withWholePoints(linesOf(content))) };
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
    content: runsOfNote(shownTitle(note)),
  };
  const { content = [] } = withHeadingsBelow(text);
  const blocks = [title, ...content, ...beside.map(({ ref, txt }) => verseParagraph(ref, txt))];
  return blocks.map((block) => nodeToHTML(block)).join('');
}

/** What a card says. A word keeps its number, which a note's text leaves out. */
function textInFull(card: NoteRef): string {
  const text = insertedText(card);
  const [name = ''] = text.split('\n', 1);
  return card.ref.endsWith(` · ${name}`) ? card.ref + text.slice(name.length) : text;
}

/** Where a word, an event or the like begins, its name stands out and leads back to it: a document has no cards for those. */
function withLinkedNames({ content = [], ...holder }: RichNode, things: NoteRef[]): RichNode {
  const linked = content.flatMap((block, index) => {
    if (!isOfWords(block)) return withLinkedNames(block, things);
    // A point's own words are the writer's.
    return holder.type === 'listItem' && index === 0 ? block : withLinkedName(block, things);
  });
  return { ...holder, content: linked };
}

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

/** The lines of a note as blocks of a document. */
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
  const blocks = toBlocks(withQuotations(withoutBrackets(body), cards).split('\n'));
  return { type: 'doc', content: blocks.length > 0 ? blocks : [paragraphOf('')] };
}

/**
 * With lists as where such a text is pasted. A document has headings for which a note has no sign, and no empty paragraphs.
 */
function blocksToSend(lines: string[]): RichNode[] {
  const text = withOurBullets(withVerseNumbers(lines.join('\n').replace(/^[ \t]*>[ \t]?/gm, '> ')));
  return text.split(/^(#{1,6}[ \t].*)$/m).flatMap((part) => {
    const [, hashes, words = ''] = /^(#{1,6})[ \t]+(.*)$/.exec(part) ?? [];
    if (!hashes) return blocksBetweenHeadings(part);
    return { type: 'heading', attrs: { level: hashes.length }, content: runsOfNote(words) };
  });
}

function blocksBetweenHeadings(text: string): RichNode[] {
  const blocks = blocksOf(linesOfNote(text));
  return blocks.flatMap((block, index) => {
    const { type } = block;
    const partsLists = isList(blocks[index - 1]) && isList(blocks[index + 1]);
    return type !== 'paragraph' || textOf(block).trim() || partsLists ? block : [];
  });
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

function paragraphOf(text: string): RichNode {
  return { type: 'paragraph', ...(text && { content: runsOfNote(text) }) };
}
