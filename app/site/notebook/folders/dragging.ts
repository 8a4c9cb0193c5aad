import { phrase } from '../../lib/page/translate';
import { moveNotes } from '../actions/folder-dialogs';
import type { NotebookPage } from '../shell/state';
import { targetLabel } from '../shell/wording';

/** Tells a card from a text that is being dragged. */
const CARD_TYPE = 'application/x-quorvel-note';

export function startDrag({ dataTransfer, currentTarget }: DragEvent, noteId: string): void {
  if (!dataTransfer) return;
  dataTransfer.setData('text/plain', noteId);
  dataTransfer.setData(CARD_TYPE, noteId);
  dataTransfer.effectAllowed = 'move';
  (currentTarget as HTMLElement).classList.add('dragging');
}

export function endDrag({ currentTarget }: DragEvent): void {
  (currentTarget as HTMLElement).classList.remove('dragging');
}

/** Makes the listener for all drag events of a row that takes notes. */
export function dropListener(page: NotebookPage, view: string) {
  return (event: DragEvent) => {
    const isOver = event.type === 'dragenter' || event.type === 'dragover';
    (event.currentTarget as HTMLElement).classList.toggle('drop-target', isOver);
    event.preventDefault();
    const noteId = event.type === 'drop' && event.dataTransfer?.getData('text/plain');
    if (noteId) moveNotes(page, [noteId], view, (folder) => phrase`Moved to ${targetLabel(folder)}`);
  };
}

/** Keeps a card out of a text field, where it would write its id. */
export function refuseCard(event: DragEvent): void {
  if (event.dataTransfer?.types.includes(CARD_TYPE)) event.preventDefault();
}
