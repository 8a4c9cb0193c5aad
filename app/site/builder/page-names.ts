import type { DialogParts } from '../lib/ui/overlays/dialog';
import type { Caret, MoveCaret } from '../lib/writing/caret';
import type { CoverageSummary } from './core/coverage';
import type { RichNode } from './core/rich-text/tree';
import type { Snapshots } from './core/store/snapshots';
import type { Doc, DocSection, DocType, RichText, VerseQuote } from './core/types';
import type { Exports } from './exports/exports';
import type { BuilderAi } from './rail/ai-client';
import type { LegacyTray } from './rail/tray-entries';
import type { ForNextLetter } from './rich-editor/text/writing';
import type { Autocomplete } from './verses/autocomplete';
import type { VerseService } from './verses/verse-service';

/**
 * The builder's shell: the documents in memory, the one that is open, and the only place that saves.
 *
 * A record is changed in place, followed by `markDirty`. A restore, or news from elsewhere, puts new records in the
 * place of the old: after any wait, find yours again by its id.
 */
export interface BuilderApp {
  doc(): Doc | null;
  /** All documents: a new array of the records themselves. */
  docs(): Doc[];
  _renderStatusPill(doc: Doc | null): void;
  activeSectionId(): string;
  /** Makes a section the active one, and scrolls to it. */
  setActiveSection(id: string): void;
  /**
   * Says that the writer has changed words of the open document, or that those of the one with this id have changed without
   * their doing, which no undo takes back. It is saved after a pause.
   */
  markDirty(docId?: string): void;
  refreshOutline(): void;
  /**
   * `redraw` for whoever puts something into the document from beside the centre. Others replace this member to hear of
   * that, so it is always called through the page. The shell's own redraws pass it by.
   */
  rerenderEditor(scroll?: boolean): void;
  addSection(kind?: string): void;
  deleteSection(id: string): void;
  moveSection(id: string, direction: -1 | 1): void;
  duplicateSection(id: string): void;
  sendSectionToNewDoc(id: string): void;
  toggleFocusMode(sectionId: string): void;
  exitFocusMode(): void;
  openShortcutsModal(): void;
  newFromTemplate(): void;
  newBlank(type: DocType): void;
  openDoc(id: string): void;
  duplicateDoc(id: string): void;
  /** Deletes a document without asking. */
  deleteDoc(id: string): void;
  openSnapshots(): void;
  openLibrary(): void;
  openExport(): void;
  openTemplatePicker(): void;
  toast(message: string): void;
  _state: ShellState;
}

export interface ShellState {
  docs: Doc[];
  currentId: string;
  /** Whether the document that is to open is still on its way. None is open then, and none is written in. */
  isOpening: boolean;
  /** Whether the document of a link isn't here. Until another is chosen, none takes its place. */
  isMissing: boolean;
  activeSectionId: string;
  /** The point or the part of a devotional in which the writer is, or was last, where the document shows no sections. */
  activePartId: string;
  /** Whether there is a change that storage hasn't taken yet. */
  dirty: boolean;
  saveTimer: number;
  _outlineRefreshTimer: number;
  /** When this page last took an automatic snapshot. */
  _lastSnap: number;
  _focusSectionId: string;
}

export interface BuilderUi {
  /** Shows a dialog in the place of the open one, and gives the function that closes it. A text as body stays a text. */
  openModal(parts: DialogParts & { onClose?(): void }): () => void;
}

export interface BuilderData {
  uid(): string;
  normDoc(found?: unknown): Doc;
  normSection(found?: unknown, type?: DocType): DocSection;
  newDoc(type?: DocType, templateId?: string): Doc;
  loadDocs(): Doc[];
  /** Stores the documents that are new or changed; one that the list lacks stays. False when storage is full. */
  saveDocs(docs: Doc[]): boolean;
  getCurrentId(): string;
  setCurrentId(id?: string): void;
  getPrefs(): Record<string, unknown>;
  /** Stores the preferences of this device. False when storage is full. */
  setPrefs(prefs?: Record<string, unknown>): boolean;
  /** Calls back at every change of the list that isn't the shell's own; the returned function ends that. */
  onRemoteDocsUpdate(listener: () => void): () => void;
  /** For the console: fetches the documents from the account, and tells what it finds. */
  debugRecovery(): void;
}

export type MarkType = 'bold' | 'italic' | 'underline' | 'strike' | 'highlight';
export type BlockType = 'heading' | 'bulletList' | 'orderedList';

export interface PlaceInText {
  text: string;
  at: number;
}

/** A live editor, found as `_editor` of its container. Every change through it is stored, and can be undone. */
export interface EditorHandle {
  el: HTMLElement;
  /** Puts the caret somewhere: else where it last was, else at the end. `waits` says what a command has left there. */
  focus(caret?: Caret, waits?: ForNextLetter): void;
  isActive(type: MarkType | BlockType | 'code', attrs?: { level?: number }): boolean;
  toggleMark(type: MarkType, attrs?: { color?: string }): void;
  applyHighlight(colour?: string): void;
  removeHighlight(): void;
  setHighlight(colour?: string): void;
  clearHighlight(): void;
  toggleBlock(type: BlockType, attrs?: { level?: number }): void;
  /** Goes on with lines that the writer has begun elsewhere. */
  type(lines: string[]): void;
  /** Has the next letter, which is still being composed, be one step with what has made room for it. */
  awaitLetter(): void;
  /** Puts markup in at the caret, reduced to what the tree knows. */
  insertHTML(html: string): void;
  /**
   * Puts blocks in at the caret, each on lines of its own. The focus stays where it is. `whileWriting` keeps the sentence
   * whole that the caret is in, and what is selected, and has the writer go on behind them. Whoever has gone on already, since they were `asked` for,
   * does so undisturbed.
   */
  insertBlocks(blocks: RichNode[], options?: { whileWriting?: boolean; asked?: PlaceInText }): void;
  /** Puts blocks in the place of the line that is nothing but their reference. */
  quoteLine(reference: string, blocks: RichNode[]): void;
  /** Puts blocks at the end, likewise. */
  append(blocks: RichNode[]): void;
  /** Where the caret stands, or last stood, as `receive` counts positions. */
  caret(): number;
  /** What is selected there. */
  selected(): Caret;
  /** What waits there, for `focus`. The looks are those with which an empty line below would begin. */
  waits(): ForNextLetter;
  /** Where a place of the page is in the text. */
  positionOf(point: [node: Node, offset: number]): number;
  /** The same as a place that is found again when others have been written since. */
  place(): PlaceInText;
  /** Shows another text, which the document has by now. The caret stays among its words. */
  show(value: RichText): void;
  /**
   * Puts a whole text, made elsewhere, in the place of this one. `move` tells where what is selected in the old text has gone,
   * so that the caret stays with its words. No undo takes that back.
   */
  receive(value: RichText, move: MoveCaret): void;
  getJSON(): RichNode;
  _refreshToolbar(): void;
}

/** Takes an editor's text after each change, and whether that was made by others who write in it too. */
type OnWritten = (json: RichText, isOthers?: boolean) => void;

export interface RichEditor {
  create(container: HTMLElement, section: Pick<DocSection, 'notes'>, onChange?: OnWritten): EditorHandle;
  createMini(container: HTMLElement, value?: RichText, onUpdate?: OnWritten): EditorHandle;
  /** Puts in a verse as a paragraph of its own: where the editor's caret last was, else at its end. */
  insertVerseChip(editor: EditorHandle | null | undefined, ref: string, text: string): void;
  getHTML(editor?: EditorHandle | null): string;
  getPlainText(editor?: EditorHandle | null): string;
  getMarkdown(editor?: EditorHandle | null): string;
  jsonToHTML(json: string): string;
  jsonToPlain(json: string): string;
  jsonToMarkdown(json: string): string;
}

/** Fills the centre. An editor whose field has changed behind its back is built anew; the others go on as they are. */
export interface SectionEditor {
  render(doc: Doc | null, activeSectionId?: string): void;
  /** Lets an editing surface take dragged verses, which also join the target's list. */
  wireDropTarget(surface: HTMLElement, target: { id: string; verses: VerseQuote[] }): void;
}

export interface WritingMode {
  render(doc: Doc): void;
}

interface Opens {
  open(): void;
}

declare global {
  interface Window {
    BX_App?: BuilderApp;
    BX_UI?: BuilderUi;
    BX_Data?: BuilderData;
    BX_DebugRecovery?(): void;
    BX_Snapshots?: Snapshots;
    BX_RichEditor?: RichEditor;
    BX_Editor?: SectionEditor;
    BX_QuickPoints?: WritingMode;
    BX_Devotional?: WritingMode;
    BX_Teaching?: WritingMode;

    BX_Verse?: VerseService;
    BX_Autocomplete?: Autocomplete;
    BX_Rail?: {
      /** Starts the rail. Called once, a frame after the first drawing. */
      init(): void;
      /** Shows a tab; without an id, brings the one that the user chose up to the documents. */
      render(tab?: string): void;
      openResearch(ref: string): void;
      openTray(): void;
    };
    BX_Tray?: LegacyTray;
    BX_AI?: BuilderAi;
    BX_Library?: Opens;
    BX_Exports?: Exports;
    BX_Checklist?: Opens;
    BX_FindReplace?: Opens;
    BX_Coverage?: Opens & { collect(doc?: Doc | null): CoverageSummary };
    /** The verse that is being dragged from the tray. */
    _bxDragVerse?: { ref: string; text: string } | null;
  }

  interface HTMLElement {
    _editor?: EditorHandle;
  }
}
