import type { RichNode } from '../../builder/core/rich-text/tree';
import type { Doc, SectionVerse } from '../../builder/core/types';
import { capitalised } from '../../lib/basics/wording';
import { randomTail } from '../../lib/store/record-id';
import { wordsOf } from '../core/references/cards';
import { inlinePieces, isRule } from '../core/text/markdown';
import type { NotebookNote } from '../core/types';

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
    notes: JSON.stringify(nbBodyToBuilderJSON(note.body)),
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

/** The verses of a note's cards: each reference once, as it was first met. */
function versesOf({ refs, crossRefs = [] }: NotebookNote): SectionVerse[] {
  const verses = new Map<string, SectionVerse>();
  for (const card of [...refs, ...crossRefs]) {
    const ref = card.ref.trim();
    if (!ref || verses.has(ref.toLowerCase())) continue;
    verses.set(ref.toLowerCase(), { uid: builderId('v'), ref, txt: wordsOf({ ...card, ref }) });
  }
  return [...verses.values()];
}

/** A note's text as the builder's editor holds it. That knows more headings and bullets than the preview does. */
export function nbBodyToBuilderJSON(body: string): RichNode {
  const blocks: RichNode[] = [];
  let previous: RichNode | undefined;
  for (const line of body.split('\n')) {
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
  return inlinePieces(line).map(({ text, bold, italic }) => ({
    type: 'text',
    text,
    ...((bold || italic) && { marks: [{ type: bold ? 'bold' : 'italic' }] }),
  }));
}
