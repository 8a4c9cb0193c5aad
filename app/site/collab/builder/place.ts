import type { DocSection } from '../../builder/core/types';

/** A section of the open document, where it stands on the page. */
export interface Place {
  docId: string;
  section: DocSection;
  block: HTMLElement;
}

/** The section in whose block an element stands; nothing beside the sections. */
export function placeOf(element: EventTarget | null): Place | undefined {
  const block = element instanceof Element ? element.closest<HTMLElement>('.bx-sec-block[data-sid]') : null;
  const doc = window.BX_App?.doc();
  const section = doc?.sections.find(({ id }) => id === block?.dataset.sid);
  return doc && section && block ? { docId: doc.id, section, block } : undefined;
}

/** A section of the open document; nothing where it isn't drawn. */
export const placeAt = (sectionId: string) => placeOf(document.getElementById(`block_${sectionId}`));
