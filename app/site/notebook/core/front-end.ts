import { whenKept } from '../../lib/ui/overlays/storage-full';
import { createHistories, type Histories } from '../../lib/writing/history';
import type { Notebook, Saved } from './store';

/** The drawer or the notebook page, as the operations and views that they share see it. */
export interface FrontEnd {
  notebook: Notebook;
  toast(message: string): void;
  render(): void;
  /** The note in its editor. Another page may have another one, so this is not the store's active note. */
  shownId(): string | undefined;
  /** Fulfils when the editor has the note that it opened for, which may be an older one. */
  opened(): Promise<void>;
  /** Makes a note the active one, and draws it in the editor. Who only sends something to it hasn't chosen it. */
  selectNote(id: string, how?: { isSent?: boolean }): void;
  /** Whether the note that takes what is sent comes on show only with it, so that the user may have meant another. */
  isUnseen?: boolean;
  /** Shows what was sent last, and leads the sender into the note's text. */
  showSent?(): void;
  /** What can be undone in the texts of notes, by their ids, and in the titles. */
  histories: Histories;
}

/** The histories of a front end. Their names begin with a note's id, and of a locked note nothing is kept. */
export const historiesOf = (notebook: Notebook): Histories =>
  createHistories((name) => notebook.find(name.replace(/\/.*/, ''))?.encrypted === true);

/** Draws a change, and confirms it only where it was kept. */
export function report(front: FrontEnd, saved: Saved, news?: string | (() => void)): void {
  front.render();
  const confirm = typeof news === 'string' ? () => front.toast(news) : news;
  if (confirm && (saved === 'kept' || saved === 'noRoom'))
    whenKept(front.notebook, saved === 'kept', confirm);
  if (saved === 'outOfReach')
    front.toast(
      'Your older notes can’t be reached just now, so nothing was changed. Please reload the page.',
    );
}
