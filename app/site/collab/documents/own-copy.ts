import { openDocs } from '../../builder/core/store/docs';
import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc } from '../../builder/core/types';
import { toast } from '../../lib/ui/overlays/notice';
import type { Documents, LiveDocument } from './documents';

/** The user's own text is looked at as often as that: the builder tells nobody of its keys. */
const LOOK_MS = 400;
/** A section isn't rewritten under the hands of somebody who has typed in it so lately. */
const TYPING_MS = 800;
/** How long the others have to tell how a text stands that this device doesn't know. */
const PATIENCE_MS = 3000;

/** Where the user's documents lie: in the memory of the builder's page, or else in storage. */
interface Shelf {
  find(id: string): Doc | undefined;
  /** Keeps what was written into a document, under a new time. */
  save(doc: Doc): void;
}

/** Keeps the user's own documents in step with what all write in them. Answers with what ends that. */
export function followOwnCopies(documents: Documents, ownId: string): () => void {
  const shelf = window.BX_App ? builderShelf() : storageShelf();
  const copies = new Map<LiveDocument, ReturnType<typeof createCopy>>();
  let typed = { sectionId: '', at: 0 };

  function look(): void {
    for (const document of documents.all()) {
      if (document.ownerId !== ownId) continue;
      if (!copies.has(document)) copies.set(document, createCopy(document, shelf));
      const isTyping = Date.now() - typed.at < TYPING_MS;
      copies.get(document)?.look(isTyping ? typed.sectionId : undefined);
    }
  }
  function noteTyping({ target }: Event): void {
    const block = target instanceof Element ? target.closest<HTMLElement>('[data-sid]') : null;
    typed = { sectionId: block?.dataset.sid ?? '', at: Date.now() };
  }

  const stopHearing = documents.onChange((document, sectionId, edits) => {
    if (edits && sectionId) copies.get(document)?.hear(sectionId);
  });
  const timer = setInterval(look, LOOK_MS);
  window.addEventListener('input', noteTyping, { capture: true });
  window.addEventListener('pagehide', look, { capture: true });
  return () => {
    look();
    stopHearing();
    clearInterval(timer);
    window.removeEventListener('input', noteTyping, { capture: true });
    window.removeEventListener('pagehide', look, { capture: true });
  };
}

function createCopy(document: LiveDocument, shelf: Shelf) {
  const began = Date.now();
  /** Each section's notes as both sides had them last. */
  const agreed = new Map<string, string>();
  /** The sections in which others have written since. */
  const news = new Set<string>();
  let isJoined = false;

  /**
   * What differs at first was written here, if this device knows the text from before. If it doesn't, what the others tell
   * counts, and the version here is kept beside it. False while they haven't told.
   */
  function join(doc: Doc): boolean {
    const isSame = doc.sections.every(({ id, notes }) => document.holds(id, notes));
    if (isSame || document.wasKept) return true;
    if (!document.wasTold()) return Date.now() - began > PATIENCE_MS;
    (window.BX_Snapshots ?? openSnapshots()).push(doc.id, doc, 'Before the session’s text');
    toast('The session has a later text of this document. Yours is under Snapshots.');
    for (const { id, notes } of doc.sections) {
      agreed.set(id, notes);
      news.add(id);
    }
    return true;
  }

  function look(typingIn: string | undefined): void {
    // In storage, others' pages write too, and the builder's sends that.
    if (isJoined && !window.BX_App && news.size === 0) return;
    const doc = shelf.find(document.id);
    if (!doc) return;
    isJoined ||= join(doc);
    if (!isJoined) return;

    const heads = doc.sections.map(({ id, kind, title, verses }) => {
      return { id, type: kind, title, verses: verses.map(({ ref, txt }) => ({ ref, text: txt })) };
    });
    document.setHeads(heads);
    let isChanged = false;
    for (const section of doc.sections) {
      const { id } = section;
      if (section.notes !== agreed.get(id)) document.writeNotes(id, section.notes);
      if (news.has(id) && id !== typingIn) {
        news.delete(id);
        if (!document.holds(id, section.notes)) {
          section.notes = document.notes(id);
          isChanged = true;
        }
      }
      agreed.set(id, section.notes);
    }
    if (isChanged) shelf.save(doc);
  }

  return { look, hear: (sectionId: string) => void news.add(sectionId) };
}

function builderShelf(): Shelf {
  return {
    find: (id) => window.BX_App?.docs().find((doc) => doc.id === id),
    save({ id }) {
      window.BX_App?.markDirty(id);
      if (window.BX_App?.doc()?.id === id) window.BX_App.rerenderEditor();
    },
  };
}

function storageShelf(): Shelf {
  const docs = openDocs();
  return {
    find: (id) => docs.load().find((doc) => doc.id === id),
    save: (doc) => void docs.save(doc),
  };
}
