import { tellOfPicture } from '../../lib/ui/pastes';
import { areLines } from '../../lib/writing/spaces';
import { asOneStep, surfaces } from '../documents/history';
import { selectionIn } from './caret';
import { pieceOfTransfer, writeTransfer } from './clipboard';
import type { Surface } from './surface';
import { copyToMove, drop, endsToMove, takeOut } from './text/edits';

/** What is being dragged out of an editor of this page. */
let dragged: { surface: Surface; from: number; to: number; areLines: boolean } | undefined;

/** Lets words be dragged within an editor, into another, and in from elsewhere. */
export function wireDragging(surface: Surface): void {
  const { el } = surface;
  el.addEventListener('dragstart', ({ dataTransfer }) => {
    const [from, to] = endsToMove(surface.writing());
    if (!dataTransfer || from === to || !selectionIn(el)) return;
    const piece = copyToMove(surface.writing());
    dragged = { surface, from, to, areLines: areLines(piece.was) };
    dataTransfer.effectAllowed = 'copyMove';
    writeTransfer(piece, dataTransfer);
    for (const type of ['dragover', 'drop'] as const)
      addEventListener(type, fallBelowText, { capture: true });
  });
  el.addEventListener('dragend', () => {
    dragged = undefined;
  });
  el.addEventListener('drop', (event) => {
    // A verse out of the tray has been taken already.
    if (event.defaultPrevented || !event.dataTransfer) return;
    event.preventDefault();
    const at = surface.positionAt(event.clientX, event.clientY);
    const piece = pieceOfTransfer(event.dataTransfer, []);
    if (!piece) return tellOfPicture(event.dataTransfer);
    const source = event.ctrlKey || event.altKey ? undefined : dragged;
    dragged = undefined;
    const isInside = source?.surface === surface;
    asOneStep(() => {
      if (source && !isInside) source.surface.change((writing) => takeOut(writing, source.from, source.to));
      surface.focus();
      surface.change((writing) => drop(writing, piece, at, isInside ? source : undefined));
    });
  });
}

/**
 * Has a text take what is dropped just below it, as its end. The field that follows there is meant only by words, such as a
 * reference: none holds a paragraph.
 */
function fallBelowText(event: DragEvent): void {
  const target = event.target as Element;
  const isForField = target.matches('input, textarea') && !dragged?.areLines;
  if (!dragged || isForField || target.closest('.bx-editor-content')) return;
  const text = surfaces().find((one) => isJustBelow(one, event));
  if (!text) return;
  event.preventDefault();
  event.stopPropagation();
  if (event.type === 'drop') text.dispatchEvent(new DragEvent('drop', event));
}

function isJustBelow(text: Element, { clientX, clientY }: DragEvent): boolean {
  const { left, right, bottom } = text.getBoundingClientRect();
  const lineHeight = Number.parseFloat(getComputedStyle(text).lineHeight);
  return clientX >= left && clientX <= right && clientY >= bottom && clientY < bottom + lineHeight;
}
