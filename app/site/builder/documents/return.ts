import { elementById } from '../../lib/page/page';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import { caretAt } from '../../lib/writing/caret';
import { keepPlace, keptPlace, mayTakeFocus } from '../../lib/writing/kept-place';
import { layoutOf } from '../core/contents';
import type { Doc } from '../core/types';
import { CHOICES, PLAIN_FIELDS, type Place, placeInField, showPlace, surfaces, whereToGoOn } from './history';
import { scrollToActiveSection } from './scrolling';
import { markActiveSection } from './sections';
import { currentDoc, state } from './state';

/** What stands in the fields for verses, by the parts of the document to which they belong. */
type Asked = Record<string, string>;

const verseFields = () =>
  [...document.querySelectorAll<HTMLInputElement>('#editorInner .bx-add-verse input')].map((field) => ({
    field,
    part: field.closest('[id]')?.id ?? '',
  }));

/**
 * Notes where the writer is in the open document, in a text or in one of these fields, and what they have asked for there. It is to open there
 * again.
 */
export function keepWriterPlace(fields = '#editorInner .bx-title-in'): void {
  const doc = currentDoc();
  if (!doc) return;
  const field = document.activeElement;
  const place = field?.matches(fields) ? placeInField(field) : whereToGoOn(doc);
  const asked: Asked = Object.fromEntries(verseFields().map(({ field, part }) => [part, field.value]));
  keepPlace(doc.id, { ...place, asked });
}

/** The same as the page goes, perhaps amid a word. What is typed in a choice, though, would choose something else. */
export const keepPlaceOnLeaving = () => keepWriterPlace(`:is(${PLAIN_FIELDS}):not(${CHOICES})`);

/** Has a copy open where the writer has stopped in the original. */
export function keepPlaceInCopy(original: Doc, copy: Doc): void {
  const place = keptPlace<Place>(original.id);
  const index = original.sections.findIndex(({ id }) => id === place?.sectionId);
  const sectionId = copy.sections[index]?.id;
  if (place && sectionId)
    keepPlace(copy.id, { ...place, sectionId, card: place.card?.replace(place.sectionId ?? '', sectionId) });
}

/**
 * Leads the writer to where they have stopped in the open document. One that they have asked for, and never been in, goes on in
 * its first text: wherever else the focus may be, their next words don't belong there.
 */
export function returnToText(isAskedFor = true): void {
  const doc = currentDoc();
  const kept = keptPlace<Place & { asked: Asked }>(doc?.id);
  if (!doc || !(kept || isAskedFor)) return;
  for (const { field, part } of verseFields()) field.value ||= kept?.asked?.[part] ?? '';
  const index = doc.sections.findIndex(({ id }) => id === kept?.sectionId);
  const sectionId = doc.sections[index]?.id ?? state.activeSectionId;
  if (sectionId !== state.activeSectionId) {
    markActiveSection(sectionId);
    scrollToActiveSection('instant');
  }
  if (!mayTakeFocus(kept) || isPageCovered()) return;
  // Sections may have been moved elsewhere since.
  const field = layoutOf(doc) === 'sections' && kept?.field !== undefined ? index : kept?.field;
  // What was selected then, the next letter would replace.
  const caret = kept?.caret && caretAt(kept.caret.focus);
  if (index >= 0) showPlace({ sectionId, field, caret, card: kept?.card });
  const isBack = kept?.card && document.activeElement?.matches(PLAIN_FIELDS);
  if (!isBack && !elementById('editorInner').contains(document.activeElement))
    surfaces()[0]?.focus({ preventScroll: true });
}
