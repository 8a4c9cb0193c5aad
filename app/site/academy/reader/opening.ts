import type { AssetFormat, Borrow, CatalogAsset, CatalogItem, ReaderNote } from '../core/records';

export interface ReaderConfig {
  item: Partial<CatalogItem> & Pick<CatalogItem, 'id'>;
  asset: Partial<CatalogAsset> & Pick<CatalogAsset, 'id'>;
  /** Under which academy progress and notes are kept; the one in use unless given. */
  kelderhallId?: string | null;
  /** For public viewing: nothing is recorded. */
  readOnly?: boolean;
  /** The user's borrow of the item. Only an active one counts. */
  borrow?: Partial<Borrow> | null;
  onProgress?(saved: { assetId: string; locator: string | null; percent: number }): void;
  onNoteSaved?(note: ReaderNote): void;
  /** Called for a completed return, also when the reader has been closed meanwhile. */
  onReturned?(answer: unknown): void;
  onClose?(): void;
}

/** A place in the asset, in the form of its format: a page, a paragraph, a second, an EPUB's CFI. */
export interface Place {
  locator: string | null;
  /** Of the whole, from 0 to 100. */
  percent: number;
}

/** What shows the asset, as far as its format can do these things. */
export interface Viewer {
  /** To the next page, or the one before. */
  turn?(by: 1 | -1): void;
  goTo?(place: Place): void;
  zoom?(factor: number): void;
  destroy?(): void;
}

/** The words to which a new note belongs, and where its editor stands. */
export interface NoteDraft {
  words: string;
  locator: string | null;
  left: number;
  top: number;
  isSaving: boolean;
  message: string;
}

/** All that the reader holds from one opening to its closing. */
export interface Opening extends Omit<ReaderConfig, 'readOnly' | 'borrow'> {
  format: AssetFormat | (string & {});
  isReadOnly: boolean;
  borrow: Partial<Borrow> | undefined;
  returning: 'no' | 'asked' | 'done';
  /** Aborted at closing: whoever waits for an answer then drops it. */
  signal: AbortSignal;
  element: HTMLDialogElement;
  notes: ReaderNote[];
  /** The place in view. */
  place: Place;
  /** The place of an earlier reading, which is offered once the asset shows. */
  earlier: Place | undefined;
  offersResume: boolean;
  zoom: number;
  viewer: Viewer | undefined;
  notesShown: boolean;
  activeNote: string | undefined;
  draft: NoteDraft | undefined;
  isCiting: boolean;
  draw(): void;
}

export function contentOf({ element }: Opening): HTMLElement {
  return element.querySelector('#jxlrContent') as HTMLElement;
}

export function mayDownload({ item, asset }: Opening): boolean {
  return asset.allow_download ?? item.allow_download ?? false;
}

/** A callback's failure is its own. */
export function tell<Arguments extends unknown[]>(
  listener: ((...args: Arguments) => void) | undefined,
  ...args: Arguments
): void {
  try {
    if (typeof listener === 'function') listener(...args);
  } catch (error) {
    console.error('A listener of the library reader failed:', error);
  }
}
