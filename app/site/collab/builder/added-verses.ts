import type { QvCollab } from '../../shared/collab';
import { placeAt, placeOf } from './place';
import type { SharedDocs } from './shared-docs';

/** Tells the others of each verse that the user adds to a shared document. The builder looks up its text first. */
export function createAddedVerses(collab: QvCollab, shared: SharedDocs) {
  let awaited: { docId: string; sectionId: string; count: number } | undefined;

  function awaitVerse({ target }: Event): void {
    const place = target instanceof Element && target.closest('.bx-add-verse') ? placeOf(target) : undefined;
    if (!place || !shared.own()) return;
    const { docId, section } = place;
    awaited = { docId, sectionId: section.id, count: section.verses.length };
  }
  const listening = new AbortController();
  for (const type of ['click', 'keydown']) {
    document.addEventListener(type, awaitVerse, { capture: true, signal: listening.signal });
  }

  return {
    /** To be called when the builder has drawn: the verse may stand in its section now. */
    announce(): void {
      const place = awaited && placeAt(awaited.sectionId);
      const added = place?.section.verses.at(-1);
      if (!awaited || !place || !added || place.docId !== awaited.docId) return;
      if (place.section.verses.length <= awaited.count) return;
      awaited = undefined;
      const { docId, section } = place;
      collab.broadcastVerseInsert({
        docId,
        sectionId: section.id,
        verseRef: added.ref,
        verseText: added.txt,
      });
    },
    stop: () => listening.abort(),
  };
}
