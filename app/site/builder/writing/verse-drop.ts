import { holdsRef } from '../../lib/bible/references';
import { finishBeforeLeaving } from '../../lib/page/leaving';
import { phrase } from '../../lib/page/translate';
import { readVerse, VERSE_TYPE, verseOfTransfer } from '../../lib/writing/clipboard';
import type { VerseQuote } from '../core/types';
import { changed } from '../documents/saving';
import { findDoc, state, toast } from '../documents/state';
import { holderOf, listVerse } from './verses';

const ACTIVE = 'bx-drop-active';

export function wireDropTarget(surface: HTMLElement, target: { id: string; verses: VerseQuote[] }): void {
  const container = surface.parentElement;

  surface.addEventListener('dragover', (event) => {
    const data = event.dataTransfer;
    // Other words are the editor's.
    if (!data || !(window._bxDragVerse || data.types.includes(VERSE_TYPE))) return;
    event.preventDefault();
    data.dropEffect = 'copy';
    surface.classList.add(ACTIVE);
    // Only there the caret is seen.
    surface.focus({ preventScroll: true });
    moveCaretTo(surface, event);
  });

  surface.addEventListener('dragleave', ({ relatedTarget }) => {
    if (!surface.contains(relatedTarget as Node | null)) surface.classList.remove(ACTIVE);
  });

  const onDrop = async (event: DragEvent) => {
    surface.classList.remove(ACTIVE);
    const verse = verseOfTransfer(event.dataTransfer) ?? readVerse(window._bxDragVerse);
    const docId = state.currentId;
    if (!verse) return;
    event.preventDefault();
    // The press on the verse has taken the focus, and a caret that is here already doesn't bring it back.
    surface.focus({ preventScroll: true });
    moveCaretTo(surface, event);
    if (!verse.txt) verse.txt = await finishBeforeLeaving(textOfVerse(verse.ref));
    const doc = findDoc(docId);
    if (!doc) return;
    listVerse(doc, target.id, verse);
    if (!holderOf(doc, target.id) && !holdsRef(target.verses, verse.ref)) target.verses.push(verse);
    // Who drags a verse to a place wants it there, be it a second time.
    window.BX_RichEditor?.insertVerseChip(container?._editor, verse.ref, verse.txt);
    changed(docId);
    toast(phrase`${verse.ref} inserted`);
  };
  // Before the editor takes the verse's plain text.
  surface.addEventListener('drop', onDrop, { capture: true });
}

/** A verse's text; empty where it can't be had. */
export async function textOfVerse(ref: string): Promise<string> {
  const found = await window.BX_Verse?.fetchQuotes(ref);
  return found && 'quotes' in found ? found.asOne.txt : '';
}

/** Moves the caret to where a dragged verse will land: never within a word, and rather before a line than after one. */
function moveCaretTo(surface: HTMLElement, { clientX, clientY }: DragEvent): void {
  const range = document.caretRangeFromPoint(clientX, clientY);
  if (!range || !surface.contains(range.startContainer)) return;
  const { startContainer: node, startOffset: offset } = range;
  const text = node instanceof Text && offset > 0 ? node.data.slice(offset - 1) : '';
  const restOfWord = /^\S(\S* ?)/.exec(text)?.[1] ?? '';
  const line = node.parentElement?.closest('p');
  const next = line?.nextElementSibling;
  if (line) range.setEnd(line, line.childNodes.length);
  const isLineEnd = String(range).length === restOfWord.length;
  if (isLineEnd && next?.matches('p') && next.textContent) getSelection()?.collapse(next, 0);
  else getSelection()?.collapse(node, offset + restOfWord.length);
}
