import { readDoc } from '../builder/core/normalise';
import type { StoredDoc } from '../builder/core/store/docs-form';
import type { Doc } from '../builder/core/types';
import { whileInSession } from '../collab/core/hook';
import { createDocuments, type Documents } from '../collab/documents/documents';
import { followOwnCopies, type OwnCopy } from '../collab/documents/own-copy';
import { hasWordsOf, haveSameFrame } from '../collab/documents/stamp';
import { createSurface, type Surface } from '../collab/documents/surface';
import type { SectionSnapshot } from '../collab/resources/snapshots';
import { tellAll } from '../lib/basics/listeners';
import { loadScript } from '../lib/page/load-script';

/** The documents of a session in which all write at once. Loaded when one is shared so. */
export interface QvCollabDocuments {
  /** A place to write in a document, to be put on the page; nothing where it isn't one of the session's. */
  open(docId: string): Surface | undefined;
  /** Fulfils when the documents of the session that is on are there. */
  opened(): Promise<void>;
  /** What a document says now; nothing where it isn't one of the session's. */
  sections(docId: string): SectionSnapshot[] | undefined;
  /** Hears when a document has come. */
  onNew(listener: () => void): () => void;
  /** Is told that a document will be stored. False where only others have changed it. */
  beforeSave(doc: Doc): boolean;
  /** Joins a version of an own document, from another page or device, with the session's text. */
  joinCopy(theirs: Doc): void;
  /** Whether the session has every word of an earlier version, and the later one has the rest of it. */
  hasWordsOf(earlier: StoredDoc, later: StoredDoc): boolean;
}

declare global {
  interface Window {
    QvCollabDocuments?: QvCollabDocuments;
  }
}

let documents: Documents | undefined;
let opened = Promise.resolve();
const copies = new Map<string, OwnCopy>();
const listeners = new Set<() => void>();

window.QvCollabDocuments ??= {
  open(docId) {
    const document = documents?.find(docId);
    return documents && document && createSurface(documents, document);
  },
  opened: () => opened,
  sections(docId) {
    const document = documents?.find(docId);
    return document?.heads().map((head) => ({ ...head, notes: document.notes(head.id) }));
  },
  onNew(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
  beforeSave: (doc) => copies.get(doc.id)?.beforeSave(doc) ?? true,
  joinCopy: (theirs) => copies.get(theirs.id)?.join?.(theirs),
  hasWordsOf(earlier, later) {
    const [copy, document] = [copies.get(earlier.id), documents?.find(earlier.id)];
    if (!copy || !document) return false;
    const [one, other] = [readDoc(earlier), readDoc(later)];
    return haveSameFrame(one, other) && (copy.join !== undefined || hasWordsOf(document, one));
  },
};

whileInSession((collab) => {
  let isOver = false;
  let stopFollowing = () => {};
  opened = loadScript('/split/costudy-yjs.js').then(() => {
    if (isOver || !window.Y) return;
    documents = createDocuments(collab, window.Y);
    stopFollowing = followOwnCopies(documents, collab.participant()?.user_id ?? '', copies);
    const known = new Set<string>();
    documents.onChange(({ id }) => {
      if (known.has(id)) return;
      known.add(id);
      tellAll(listeners);
    });
    return documents.opened;
  });
  return () => {
    isOver = true;
    stopFollowing();
    copies.clear();
    documents?.end();
    documents = undefined;
  };
});
