import { toastAction } from '../../lib/ui/overlays/notice';
import type { Doc } from '../core/types';
import { changed } from './saving';
import { scrollToActiveSection } from './scrolling';
import { currentDoc, state } from './state';

type TakeBack = (doc: Doc) => void;

/** How to take back moves and removals, the latest last. Texts have an undo of their own. */
const steps: { docId: string; takeBack: TakeBack }[] = [];

/** Notes how to take back what has just been done to the open document. Gives the function that does so, once. */
export function noteStep(takeBack: TakeBack): () => void {
  const step = { docId: state.currentId, takeBack };
  steps.push(step);
  return () => undo(step);
}

/** Tells of a removal, and offers to take it back. */
export function tellOfRemoval(message: string, takeBack: TakeBack): void {
  toastAction(message, 'Undo', noteStep(takeBack));
}

/** Takes back the last move or removal in the open document. */
export function undoLastStep(): void {
  const step = steps.findLast(({ docId }) => docId === state.currentId);
  if (step) undo(step);
}

function undo(step: (typeof steps)[number]): void {
  const doc = currentDoc();
  if (doc?.id !== step.docId || !steps.includes(step)) return;
  steps.splice(steps.indexOf(step), 1);
  const { activeSectionId } = state;
  step.takeBack(doc);
  changed();
  // What comes back may stand out of sight.
  if (state.activeSectionId !== activeSectionId) scrollToActiveSection();
}
