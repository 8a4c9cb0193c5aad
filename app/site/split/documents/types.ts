import type { TextField } from '../../lib/live/bound-field';
import type { KeptSession } from '../session/types';

/**
 * The documents that the people of a co-study session write together. Each peer holds all of them, and keeps them on
 * its device under the session's code.
 */
export interface CostudyDocs {
  /** Begins to follow the session. */
  init(): void;
  onSessionStart(code?: string | null): void;
  /** The documents stay, and can be edited alone until the next session. */
  onSessionEnd(): void;
  /** Whether the others lack something that the user has written, since there is no connection. */
  isAhead(): boolean;
  /** The returned function unregisters. */
  on<Name extends keyof DocsEvents>(name: Name, listener: (news: DocsEvents[Name]) => void): () => void;

  /** The sessions of which the device has documents. */
  kept(): KeptSession[];
  /** Brings back the documents that the device has kept of a session that is over, to be read and edited alone. */
  openKept(code: string): void;

  /** Gives its id. */
  createDoc(content?: Partial<Pick<CostudyDoc, 'title' | 'body' | 'refs' | 'tags'>>): string;
  /** Makes a document of anything shaped like a note, and gives its id; null, with a notice, for a locked note. */
  importDoc(note: unknown): string | null;
  /** Removes the document for everybody. */
  removeDoc(id: string): void;
  /** Changes what a friend has said to the user with the document, which nobody else gets. */
  setGift(id: string, gift: string): void;
  openDoc(id: string): void;
  closeDoc(): void;
  /** The last changed first. */
  list(): CostudyDocMeta[];
  snapshot(id: string): CostudyDocSnapshot | null;

  /** This and the next change the open document. */
  setTitle(title: string | null): void;
  /** Adds a passage, with its words where they are known. Null while no document is open. */
  addRef(ref: string | null, text?: string): CostudyDocRef | null;

  /** From now on the field shows whichever document is open, and what is typed there changes it. */
  bindTextarea(field?: TextField | null): void;
  /** Without a field, whichever is bound. */
  unbindTextarea(field?: TextField | null): void;
  bindTitleInput(field?: TextField | null): void;
  unbindTitleInput(field?: TextField | null): void;
}

declare global {
  interface Window {
    CostudyDocs?: CostudyDocs;
  }
}

export interface DocsEvents {
  /** The documents or their order may have changed. */
  docs: CostudyDocMeta[];
  'doc-open': OpenDocMeta;
  'doc-close': Record<string, never>;
  /** A peer has removed the open document, or one that the user has made. This is the last of it. */
  'doc-removed': { snapshot: CostudyDocSnapshot; by: string };
  /** Others have deleted much of the text of such a document. This is how it was before. */
  'doc-emptied': { snapshot: CostudyDocSnapshot };
  /** Title or references of the open document have changed. */
  meta: OpenDocMeta;
  /** Who is at the open document. */
  awareness: { id: string; states: Viewer[] };
  status: DocsStatus;
  toast: { message: string };
}

export interface DocsStatus {
  state: 'no-session' | 'syncing' | 'ready' | 'offline' | 'yjs-unavailable';
  message?: string;
}

export interface CostudyDoc {
  id: string;
  title: string;
  body: string;
  refs: DocRef[];
  /** Carried along, and never edited here. */
  tags: string[];
  createdAt: number;
  updatedAt: number;
  ownerId: string;
  ownerName: string;
}

/** A reference as its source had it: a plain text, or a card with `ref` or `refStr`, and perhaps `text`. */
export type DocRef = string | Record<string, string | number>;

export type CostudyDocRef = { ref: string; text: string; addedAt: number };
export interface CostudyDocMeta
  extends Pick<CostudyDoc, 'id' | 'title' | 'refs' | 'updatedAt' | 'ownerId' | 'ownerName'> {
  /** Who has sent it to the user, with their words. */
  gift?: string | undefined;
}
export type OpenDocMeta = Pick<CostudyDoc, 'id' | 'title' | 'refs'>;

/** A copy of a document in the shape of a note, for the notebook and for friends. */
export interface CostudyDocSnapshot extends Omit<CostudyDoc, 'ownerId' | 'ownerName'> {
  type: 'notebook_note';
}

export interface Viewer {
  name: string;
  color: string;
  userId: string | null;
}
