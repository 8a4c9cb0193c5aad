import { tellOfPicture } from '../../lib/ui/pastes';
import { asOneStep } from '../documents/history';
import { selectionIn } from './caret';
import { pieceOfTransfer, writeTransfer } from './clipboard';
import type { Surface } from './surface';
import { drop, endsToMove, takeOut } from './text/edits';
import { copyOut } from './text/piece';

/** What is being dragged out of an editor of this page. */
let dragged: { surface: Surface; from: number; to: number } | undefined;

/** Lets words be dragged within an editor, into another, and in from elsewhere. */
export function wireDragging(surface: Surface): void {
  const { el } = surface;
  el.addEventListener('dragstart', ({ dataTransfer }) => {
    const [from, to] = endsToMove(surface.writing());
    if (!dataTransfer || from === to || !selectionIn(el)) return;
    dragged = { surface, from, to };
    dataTransfer.effectAllowed = 'copyMove';
    writeTransfer(copyOut(surface.writing().lines, from, to), dataTransfer);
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
