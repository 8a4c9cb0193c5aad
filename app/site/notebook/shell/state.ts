import type { MeaningOf } from '../../lib/bible/passage-search';
import type { FrontEnd } from '../core/front-end';
import type { NotebookNote, NoteSnapshot } from '../core/types';
import type { AIAction } from '../panel/assistant';

export type DetailTab = 'ai' | 'xrefs' | 'history';

export interface PageState {
  /** A folder's name, or one of the views that are no folders. */
  view: string;
  /** As it stands in the search field. */
  search: string;
  /** The note in the editor. */
  noteId?: string;
  /** The one that came there by itself, as another was put away. Until its user turns to it, it takes nothing that is sent. */
  unaskedId?: string;
  /** The one that was filed while it was open. It stays in the editor until another one or another view is chosen. */
  filedId?: string;
  /**
   * The note that the page was opened for is still on its way, or isn't there, or the one in the editor was deleted elsewhere.
   * Until another is chosen, none takes its place.
   */
  awaited?: 'coming' | 'missing' | 'deleted';
  selectMode: boolean;
  /** In the order in which they were ticked. The list need not show them any more. */
  selectedIds: string[];
  previewMode: boolean;
  /** The note for which a tag is being typed. */
  taggingId?: string;
  detailPanel?: DetailTab;
  /** What the detail panel shows. It stands still while the user types. */
  viewed?: { note: NotebookNote; version?: NoteSnapshot };
  /** What the assistant was asked: all that runs, and the answers that are kept nowhere else. */
  requests: AssistantRequest[];
  unlocked?: UnlockedCopy;
  focus?: FocusedNote;
}

export interface AssistantRequest {
  noteId: string;
  action: AIAction;
  /** The question, or what the action's result is called. */
  subject: string;
  phase: 'thinking' | 'answered' | 'failed';
  /** The answer, or why there is none. */
  text: string;
}

/** The text of an encrypted note. It lives in this page's memory, and nowhere else. */
export interface UnlockedCopy {
  id: string;
  body: string;
  /** What a friend said with it. */
  gift: string | undefined;
  /** What it was read from, and how it read then. */
  envelope: string;
  original: string;
  /** The note as it was last seen: another device may delete it. */
  note: NotebookNote;
}

export interface FocusedNote {
  id: string;
  title: string;
  text: string;
  /** What was stored when the text was last the same. */
  before: string;
  /** The note has gone elsewhere, and the text was written on. */
  isAlone?: boolean;
  /** The pause before the text is stored. It runs while there is something that isn't stored yet, for so long. */
  pause?: { timer: ReturnType<typeof setTimeout>; since: number };
}

/** The page as its features see it. They change `state`, and then draw by `render` or `repaint`. */
export interface NotebookPage extends FrontEnd {
  state: PageState;
  /** The line that says whether the last change was kept. */
  saveState: HTMLElement;
  /** Whether storage has refused the last change. */
  isUnsaved(): boolean;
  /** Draws after an action of the user's: the editor takes a note that the list shows, which becomes the active one. */
  render(): void;
  /** Only draws. The editor keeps its note, whatever is typed into it. */
  repaint(): void;
  /** Draws what a key has changed of the note in the editor. The list of all notes follows in a moment. */
  repaintTyped(): void;
  setView(view: string): void;
  visibleNotes(): NotebookNote[];
  /** Of what is searched. */
  meaningOf: MeaningOf;
}

export const queryOf = ({ search }: PageState): string => search.trim();

export function endSelection(state: PageState): void {
  state.selectMode = false;
  state.selectedIds = [];
}
