import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { adoptWords, LEFT_KEY } from '../core/left-words';
import { lockOf } from '../core/live-stamp';
import { followInBuilder } from './copy-in-builder';
import { followInStorage } from './copy-in-storage';
import { keepWhatOthersDelete, tellWhatOthersEmpty } from './deletions';
import type { Documents, LiveDocument } from './documents';
import { bringLeftWords } from './joining';

/** One of the user's documents, for whoever stores it on this page. */
export interface OwnCopy {
  document: LiveDocument;
  /** Tells whether the user has changed the document since it was last saved as `present`, rather than others. */
  beforeSave(doc: Doc, present?: Doc): boolean;
  /** Gives a version that another page has stored what the session's text says. */
  join?(theirs: Doc): void;
  /** The session is over, as another device has told: from now on the document goes its own way. */
  end(): void;
}

/**
 * Keeps the user's own documents in step with what all write in them. Of the device's pages, the builder speaks for its
 * documents as long as one is open; without it, any other page puts what comes into storage.
 */
export function followOwnCopies(
  documents: Documents,
  ownId: string,
  copies: Map<string, OwnCopy>,
): () => void {
  const leaving = new AbortController();
  const follow = window.BX_App ? followInBuilder : followInStorage;
  const known = new Set<LiveDocument>();

  /** One page of the device does so. */
  function watch(document: LiveDocument): void {
    const { signal } = leaving;
    const bring = () => void bringLeftWords(documents, document, signal);
    const begin = () =>
      new Promise<void>((resolve) => {
        const stop = keepWhatOthersDelete(documents, document);
        window.addEventListener('storage', ({ key }) => key === LEFT_KEY && bring(), { signal });
        bring();
        signal.addEventListener('abort', () => resolve(stop()), { once: true });
      });
    // To give up waiting for another page is no failure.
    navigator.locks.request(`${lockOf(document.row)} watch`, { signal }, begin).catch(() => {});
  }

  function look(): void {
    for (const document of documents.all()) {
      if (document.ownerId !== ownId || known.has(document)) continue;
      known.add(document);
      follow(documents, document, copies, leaving.signal);
      watch(document);
      leaving.signal.addEventListener('abort', tellWhatOthersEmpty(documents, document));
    }
  }
  // What a closed window has written stands in the stored copy, too, unless that was written over: it comes in once.
  adoptWords(openDocs().load());
  const stopLooking = documents.onChange(look);
  look();
  return () => {
    stopLooking();
    leaving.abort();
  };
}
