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

/** The section of a key "<document>/<section>"; nothing where another document is open. */
export function placeAt(key: string): Place | undefined {
  const docId = window.BX_App?.doc()?.id;
  if (!docId || !key.startsWith(`${docId}/`)) return undefined;
  return placeOf(document.getElementById(`block_${key.slice(docId.length + 1)}`));
}
