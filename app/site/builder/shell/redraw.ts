import { elementById, scrollBehavior } from '../../lib/page/page';
import { renderDoc } from '../writing/centre';
import { updateTopbarFromDoc, updateWordCount } from './fields';
import { exitFocusMode } from './focus-mode';
import { refreshOutline } from './outline';
import { currentDoc, state } from './state';

export function rerenderEditor(scroll = false): void {
  const doc = currentDoc();
  const has = (id: string) => doc?.sections.some((section) => section.id === id);
  if (!has(state.activeSectionId)) state.activeSectionId = doc?.sections[0]?.id ?? '';
  if (state._focusSectionId && !has(state._focusSectionId)) exitFocusMode();
  renderDoc(doc);
  if (scroll) scrollTo(`block_${state.activeSectionId}`);
  updateTopbarFromDoc();
  updateWordCount();
  window.BX_Rail?.render();
}

export function redrawAll(scroll = false): void {
  rerenderEditor(scroll);
  refreshOutline();
}

/** Until then, the sections that are out of sight have only a guessed height. */
export function layOutAllSections(): void {
  elementById('editorInner').classList.remove('bx-opening');
}

/** Brings a block or a card to the top of the centre. */
export function scrollTo(elementId: string): void {
  layOutAllSections();
  document.getElementById(elementId)?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
}
