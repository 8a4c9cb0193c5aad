import { layoutOf } from '../core/contents';
import { copyOfSection } from '../core/new-doc';
import { normSection } from '../core/normalise';
import type { DocSection } from '../core/types';
import { openTemplatePicker } from '../dialogs/template-picker';
import { focusTitle } from '../writing/controls';
import { addQuickPoint } from '../writing/quick-points';
import { addTeachingPoint } from '../writing/teaching';
import { redrawAll } from './redraw';
import { markDirty } from './saving';
import { currentDoc, state, toast } from './state';

export function setActiveSection(id: string): void {
  state.activeSectionId = id;
  redrawAll(true);
}

/** Where sections aren't shown, it adds what stands in their place. */
export function addSection(kind?: string): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Create a document first');
    openTemplatePicker();
    return;
  }
  const layout = layoutOf(doc);
  if (layout === 'quickpoints') addQuickPoint(doc);
  if (layout === 'teaching') addTeachingPoint(doc);
  if (layout !== 'sections') return;
  const section = normSection({ kind }, doc.type);
  doc.sections.push(section);
  markDirty();
  if (state._focusSectionId) state._focusSectionId = section.id;
  setActiveSection(section.id);
  focusTitle(document.getElementById(`block_${section.id}`), { preventScroll: true });
}

/** Does nothing where the open document has no such section, or the change says false. */
function changeSections(
  id: string,
  change: (sections: DocSection[], index: number) => boolean,
  scroll = false,
): void {
  const sections = currentDoc()?.sections ?? [];
  const index = sections.findIndex((section) => section.id === id);
  if (index < 0 || !change(sections, index)) return;
  markDirty();
  redrawAll(scroll);
}

export function deleteSection(id: string): void {
  changeSections(id, (sections, index) => {
    sections.splice(index, 1);
    if (state.activeSectionId === id) state.activeSectionId = sections[Math.max(index - 1, 0)]?.id ?? '';
    return true;
  });
}

export function moveSection(id: string, direction: -1 | 1): void {
  changeSections(id, (sections, index) => move(sections, index, index + direction));
}

/** Dragged downwards it lands after the target, upwards before it. */
export function moveSectionOnto(id: string, targetId: string): void {
  changeSections(id, (sections, index) =>
    move(
      sections,
      index,
      sections.findIndex((section) => section.id === targetId),
    ),
  );
}

export function duplicateSection(id: string): void {
  const duplicate = (sections: DocSection[], index: number) => {
    const copy = copyOfSection(sections[index] as DocSection);
    sections.splice(index + 1, 0, { ...copy, title: `${copy.title} (copy)` });
    state.activeSectionId = copy.id;
    return true;
  };
  changeSections(id, duplicate, true);
}

/** In place. False where that changes nothing. */
export function move(list: unknown[], from: number, to: number): boolean {
  if (to === from || to < 0 || to >= list.length) return false;
  list.splice(to, 0, ...list.splice(from, 1));
  return true;
}
