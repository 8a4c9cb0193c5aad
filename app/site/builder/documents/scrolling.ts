import { elementById, scrollBehavior } from '../../lib/page/page';
import { state } from './state';

/** Lays out the sections that are out of sight, whose height is only guessed when the page opens. */
export function layOutAllSections(): void {
  elementById('editorInner').classList.remove('bx-opening');
}

/** Brings a block or a card to the top of the centre. */
export function scrollTo(elementId: string, behavior = scrollBehavior()): void {
  layOutAllSections();
  document.getElementById(elementId)?.scrollIntoView({ block: 'start', behavior });
}

export function scrollToActiveSection(behavior?: ScrollBehavior): void {
  scrollTo(`block_${state.activeSectionId}`, behavior);
}
