import { whileInSession } from '../collab/core/hook';
import { createDocuments, type Documents } from '../collab/documents/documents';
import { followOwnCopies } from '../collab/documents/own-copy';
import { createSurface, type Surface } from '../collab/documents/surface';
import { loadScript } from '../lib/page/load-script';

/** The documents of a session in which all write at once. Loaded when one is shared so. */
export interface QvCollabDocuments {
  /** A place to write in a document, to be put on the page; nothing where it isn't one of the session's. */
  open(docId: string): Surface | undefined;
  /** Hears when a document has come. */
  onNew(listener: () => void): () => void;
}

declare global {
  interface Window {
    QvCollabDocuments?: QvCollabDocuments;
  }
}

let documents: Documents | undefined;
const listeners = new Set<() => void>();

window.QvCollabDocuments ??= {
  open(docId) {
    const document = documents?.find(docId);
    return documents && document && createSurface(documents, document);
  },
  onNew(listener) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

whileInSession((collab) => {
  let isOver = false;
  let stopFollowing = () => {};
  void loadScript('/split/costudy-yjs.js').then(() => {
    if (isOver || !window.Y) return;
    documents = createDocuments(collab, window.Y);
    stopFollowing = followOwnCopies(documents, collab.participant()?.user_id ?? '');
    const known = new Set<string>();
    documents.onChange(({ id }) => {
      if (known.has(id)) return;
      known.add(id);
      for (const listener of [...listeners]) listener();
    });
  });
  return () => {
    isOver = true;
    stopFollowing();
    documents?.end();
    documents = undefined;
  };
});
