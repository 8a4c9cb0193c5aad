import { keepPlace, takePlace } from '../../lib/writing/kept-place';
import { type Place, showPlace, surfaces, whereToGoOn } from './history';
import { currentDoc, state } from './state';

/** Where the writer is at work in the open document, in a text or in a section's title. */
function whereFocusIs() {
  const [doc, field] = [currentDoc(), document.activeElement];
  if (!doc || !(field instanceof HTMLElement)) return undefined;
  if (surfaces().includes(field)) return { id: doc.id, ...whereToGoOn(doc) };
  return field.matches('#editorInner .bx-title-in')
    ? { id: doc.id, sectionId: state.activeSectionId }
    : undefined;
}

export const keepWriterPlace = () => keepPlace(whereFocusIs);

/** Leads whoever was writing in the document as its page went to the same letter. */
export function returnToText(): void {
  const place = takePlace<Place & { id: string }>(state.currentId);
  if (place) showPlace(place);
}
