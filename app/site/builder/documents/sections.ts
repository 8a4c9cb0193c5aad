import { layoutOf, wordCount } from '../core/contents';
import { copyOfSection } from '../core/new-doc';
import { normQuickPoint, normSection, normTeachingPoint, readDoc } from '../core/normalise';
import type { Doc, DocSection } from '../core/types';
import { goOnIn, noteWhereItLeads } from './history';
import { changed } from './saving';
import { scrollToActiveSection } from './scrolling';
import { currentDoc, enterSection, redraw, state, toast } from './state';
import { snapshots } from './stores';
import { tellOfRemoval } from './undo';

export function setActiveSection(id: string): void {
  enterSection(id);
  redraw();
  scrollToActiveSection();
}

/** Marks the section in which the writer is. */
export function markActiveSection(id: string): void {
  if (state.activeSectionId === id) return;
  state.activeSectionId = id;
  redraw('words');
}

/** Marks the point, or the part of a devotional, in which the writer is. */
export function markActivePart(id: string): void {
  if (state.activePartId === id) return;
  state.activePartId = id;
  redraw('words');
}

/** Adds a section or, where the document is written in points, a point: at the end, or below the one with the caret. */
export function addSection(kind?: string, isBelow = false): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Create a document first');
    window.BX_App?.openTemplatePicker();
    return;
  }
  const layout = layoutOf(doc);
  if (layout === 'quickpoints') addPoint(doc.quickPoints, normQuickPoint(), 'qp', isBelow);
  if (layout === 'teaching') addPoint(doc.teachingOutline.points, normTeachingPoint(), 'tp', isBelow);
  if (layout !== 'sections') return;
  const section = normSection({ kind }, doc.type);
  put(doc.sections, section, 'block', isBelow);
  enterSection(section.id);
  changed();
  scrollToActiveSection();
  focusTitle(`block_${section.id}`, { preventScroll: true });
}

function addPoint<Point extends Part>(
  points: Point[],
  point: Point,
  card: 'qp' | 'tp',
  isBelow: boolean,
): void {
  put(points, point, card, isBelow);
  changed();
  focusTitle(`${card}_${point.id}`);
}

/** Puts a part at the end, or below the one whose card on the page has the focus. */
function put<One extends Part>(parts: One[], part: One, card: string, isBelow: boolean): void {
  const hasFocus = ({ id }: Part) =>
    document.getElementById(`${card}_${id}`)?.contains(document.activeElement) ?? false;
  const own = isBelow ? parts.findIndex(hasFocus) : -1;
  parts.splice(own < 0 ? parts.length : own + 1, 0, part);
}

function focusTitle(card: string, options?: FocusOptions): void {
  document.getElementById(card)?.querySelector<HTMLElement>('.bx-title-in')?.focus(options);
  noteWhereItLeads({ sectionId: state.activeSectionId, card });
}

interface Part {
  id: string;
}

/** One of a document's lists: its sections, or the points of a layout. */
export type ListOf = (doc: Doc) => Part[];

const sectionsOf: ListOf = ({ sections }) => sections;
const indexIn = (parts: Part[], id: string) => parts.findIndex((part) => part.id === id);

/** Changes a list of the open document. False where it has no such part, or the change says false. */
function changeList(listOf: ListOf, id: string, change: (parts: Part[], index: number) => boolean): boolean {
  const doc = currentDoc();
  const parts = doc ? listOf(doc) : [];
  const index = indexIn(parts, id);
  if (index < 0 || !change(parts, index)) return false;
  changed();
  return true;
}

/** Deletes a section or a point without asking. */
export function deletePart(listOf: ListOf, id: string, message: string): void {
  const doc = currentDoc();
  if (!doc) return;
  const whole = readDoc(doc);
  const isDone = changeList(listOf, id, (parts, index) => {
    parts.splice(index, 1);
    if (state.activeSectionId === id) state.activeSectionId = parts[Math.max(index - 1, 0)]?.id ?? '';
    return true;
  });
  if (isDone) tellOfRemoval(message);
  // The undo ends with the page, and the last snapshot may lack what was written since.
  if (wordCount(doc) < wordCount(whole)) snapshots.push(whole.id, whole);
}

export const deleteSection = (id: string) => deletePart(sectionsOf, id, 'Section deleted');

/** Moves a section or a point to the place that is found for it. */
export function movePart(
  listOf: ListOf,
  id: string,
  placeIn: (parts: Part[], index: number) => number,
): void {
  changeList(listOf, id, (parts, from) => move(parts, from, placeIn(parts, from)));
}

export function moveSection(id: string, direction: -1 | 1): void {
  movePart(sectionsOf, id, (_, index) => index + direction);
}

/** Moves a section to another's place: dragged downwards it lands after the target, upwards before it. */
export function moveSectionOnto(id: string, targetId: string): void {
  movePart(sectionsOf, id, (sections) => indexIn(sections, targetId));
}

export function duplicateSection(id: string): void {
  const isDone = changeList(sectionsOf, id, (sections, index) => {
    const copy = copyOfSection(sections[index] as DocSection);
    copy.title += ' (copy)';
    sections.splice(index + 1, 0, copy);
    enterSection(copy.id);
    return true;
  });
  if (!isDone) return;
  goOnIn(state.activeSectionId);
  scrollToActiveSection();
}

/** Moves an entry within its list. False where that changes nothing. */
function move(list: unknown[], from: number, to: number): boolean {
  if (to === from || from < 0 || to < 0 || to >= list.length) return false;
  list.splice(to, 0, ...list.splice(from, 1));
  return true;
}
