import { type RichNode, withBlocks, withLink } from '../../builder/core/rich-text/tree';
import type { Doc, SectionVerse } from '../../builder/core/types';
import { capitalised } from '../../lib/basics/wording';
import { numberedText, type VerseRow } from '../../lib/bible/verse-text';
import { randomTail } from '../../lib/store/record-id';
import { wordsOf } from '../core/references/cards';
import { cardLink, passagesOf } from '../core/references/parse';
import { inlineMarkdown, isRule, withoutBrackets } from '../core/text/markdown';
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
    title: capitalised(studyType) || 'Notes',
    notes: withBlocks(JSON.stringify(nbBodyToBuilderJSON(note.body)), thingsOf(note)),
    verses,
  };
  return {
    id: builderId('d'),
    ...(isSermon
      ? { type: 'sermon', writingStyle: 'standard' }
      : { type: 'study', writingStyle: 'soap', audience: 'personal' }),
    title: note.title || 'Untitled note',
    mainText: verses[0]?.ref ?? '',
    tags: [...(note.tags ?? [])],
    status: 'draft',
    sections: [section],
    created: now,
    updated: now,
  };
}

/** A note's words, events and the like as text, whose names lead back to them: a document has no cards for those. */
function thingsOf({ refs }: NotebookNote): RichNode[] {
  const things = refs.filter((card) => card.ref.trim() && !passagesOf(card));
  return things.flatMap((card) => {
    const { content = [] } = nbBodyToBuilderJSON(`**${card.ref}**\n${card.text}`);
    return withLink(content, card.ref, cardLink(card));
  });
}

/** The verses of a note's cards: each reference once, as it was first met. */
function versesOf({ refs, crossRefs = [] }: NotebookNote): SectionVerse[] {
  const verses = new Map<string, SectionVerse>();
  for (const card of [...refs, ...crossRefs]) {
    const ref = passagesOf(card);
    if (ref && !verses.has(ref))
      verses.set(ref, { uid: builderId('v'), ref, txt: quotationOf({ ...card, ref }) });
  }
  return [...verses.values()];
}

/** A card's verses, told apart as the builder does it. */
function quotationOf(card: Pick<NoteRef, 'ref' | 'text'>): string {
  const words = wordsOf(card);
  const rows = [...words.matchAll(/^(\d+):(\d+) (.*)$/gm)].map(
    ([, chapter, verse, text = '']): VerseRow => [Number(chapter), Number(verse), [text]],
  );
  return rows.length > 0 ? numberedText({ rows }) : words;
}

/** A note's text as the builder's editor holds it. That knows more headings and bullets than the preview does. */
export function nbBodyToBuilderJSON(body: string): RichNode {
  const blocks: RichNode[] = [];
  let previous: RichNode | undefined;
  for (const line of withoutBrackets(body).split('\n')) {
    const block = blockOf(line);
    if (block?.type === 'bulletList' && previous?.type === 'bulletList') {
      previous.content?.push(...(block.content ?? []));
      continue;
    }
    if (block) blocks.push(block);
    previous = block;
  }
  return { type: 'doc', content: blocks.length > 0 ? blocks : [paragraphOf('')] };
}

function blockOf(line: string): RichNode | undefined {
  const [marked = '', hashes, quote, bullet] = /^(?:(#{1,6})\s+|\s*(>)\s?|\s*([•*-])\s+)/.exec(line) ?? [];
  const rest = line.slice(marked.length);
  if (hashes) return { type: 'heading', attrs: { level: hashes.length }, content: textNodes(rest) };
  if (quote) return { type: 'blockquote', content: [paragraphOf(rest)] };
  if (bullet) return { type: 'bulletList', content: [{ type: 'listItem', content: [paragraphOf(rest)] }] };
  if (isRule(line)) return { type: 'horizontalRule' };
  return line.trim() ? paragraphOf(line) : undefined;
}

function paragraphOf(text: string): RichNode {
  return { type: 'paragraph', ...(text && { content: textNodes(text) }) };
}

function textNodes(line: string): RichNode[] {
  return inlineMarkdown(line).map(({ text, bold, italic }) => {
    const marks = [...(bold ? [{ type: 'bold' }] : []), ...(italic ? [{ type: 'italic' }] : [])];
    return { type: 'text', text, ...(marks.length > 0 && { marks }) };
  });
}
