import { toastAction } from '../../lib/ui/overlays/notice';
import { layoutOf } from '../core/contents';
import { copyOfSection } from '../core/new-doc';
import { normQuickPoint, normSection, normTeachingPoint } from '../core/normalise';
import type { DocSection } from '../core/types';
import { openTemplatePicker } from '../dialogs/template-picker';
import { changed, markDirty } from '../saving/saving';
import { scrollToActiveSection } from './scrolling';
import { currentDoc, redraw, state, toast } from './state';

export function setActiveSection(id: string): void {
  state.activeSectionId = id;
  redraw();
  scrollToActiveSection();
}

/** Adds a section or, where the document is written in points, a point. */
export function addSection(kind?: string): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Create a document first');
    openTemplatePicker();
    return;
  }
  const layout = layoutOf(doc);
  if (layout === 'quickpoints') addPoint(doc.quickPoints, normQuickPoint(), 'qp');
  if (layout === 'teaching') addPoint(doc.teachingOutline.points, normTeachingPoint(), 'tp');
  if (layout !== 'sections') return;
  const section = normSection({ kind }, doc.type);
  doc.sections.push(section);
  markDirty();
  if (state._focusSectionId) state._focusSectionId = section.id;
  setActiveSection(section.id);
  focusTitle(`block_${section.id}`, { preventScroll: true });
}

function addPoint<Point extends { id: string }>(points: Point[], point: Point, card: 'qp' | 'tp'): void {
  points.push(point);
  changed();
  focusTitle(`${card}_${point.id}`);
}

function focusTitle(blockId: string, options?: FocusOptions): void {
  document.getElementById(blockId)?.querySelector<HTMLElement>('.bx-title-in')?.focus(options);
}

/** Changes the open document's sections. False where it has no such section, or the change says false. */
function changeSections(id: string, change: (sections: DocSection[], index: number) => boolean): boolean {
  const sections = currentDoc()?.sections ?? [];
  const index = sections.findIndex((section) => section.id === id);
  if (index < 0 || !change(sections, index)) return false;
  changed();
  return true;
}

/** How to take back the moves and removals of sections, the latest last. Texts have an undo of their own. */
const steps: Step[] = [];

interface Step {
  docId: string;
  takeBack(sections: DocSection[]): void;
}

/** Takes back the last move or removal of a section in the open document. */
export function undoSectionStep(): void {
  const step = steps.findLast(({ docId }) => docId === state.currentId);
  if (step) undo(step);
}

function undo(step: Step): void {
  const sections = currentDoc()?.sections;
  if (!sections || step.docId !== state.currentId || !steps.includes(step)) return;
  steps.splice(steps.indexOf(step), 1);
  step.takeBack(sections);
  changed();
}

export function deleteSection(id: string): void {
  changeSections(id, (sections, index) => {
    const [section] = sections.splice(index, 1);
    if (state.activeSectionId === id) state.activeSectionId = sections[Math.max(index - 1, 0)]?.id ?? '';
    const step: Step = {
      docId: state.currentId,
      takeBack(present) {
        if (section && !present.some((other) => other.id === id)) present.splice(index, 0, section);
        state.activeSectionId = id;
      },
    };
    steps.push(step);
    toastAction('Section deleted', 'Undo', () => undo(step));
    return true;
  });
}

export function moveSection(id: string, direction: -1 | 1): void {
  changeSections(id, (sections, index) => moveNotably(sections, index, index + direction));
}

function moveNotably(sections: DocSection[], from: number, to: number): boolean {
  const id = sections[from]?.id;
  if (!move(sections, from, to)) return false;
  const indexIn = (present: DocSection[]) => present.findIndex((section) => section.id === id);
  steps.push({ docId: state.currentId, takeBack: (present) => void move(present, indexIn(present), from) });
  return true;
}

/** Moves a section to another's place: dragged downwards it lands after the target, upwards before it. */
export function moveSectionOnto(id: string, targetId: string): void {
  changeSections(id, (sections, index) =>
    moveNotably(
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
  if (changeSections(id, duplicate)) scrollToActiveSection();
}

/** Moves an entry within its list. False where that changes nothing. */
export function move(list: unknown[], from: number, to: number): boolean {
  if (to === from || to < 0 || to >= list.length) return false;
  list.splice(to, 0, ...list.splice(from, 1));
  return true;
}
