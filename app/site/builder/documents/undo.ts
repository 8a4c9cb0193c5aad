import { endNotice, toastAction } from '../../lib/ui/overlays/notice';
import { beginStep, goOnIn, goStep, lastStep, type Step, showPlace, takeOver } from './history';
import { changed } from './saving';
import { scrollToActiveSection } from './scrolling';
import { state } from './state';

/** The removal that the page has told of last. */
let told: { step?: Step; message: string } | undefined;

/** Takes back the last step in the open document, or does it again. False where there is none. */
export function travel(direction: 'undo' | 'redo'): boolean {
  const { activeSectionId } = state;
  const isTold = direction === 'undo' && told !== undefined && told.step === lastStep();
  const place = goStep(direction);
  if (!place) return false;
  if (isTold) endNotice(told?.message ?? '');
  state.activeSectionId = place.sectionId;
  changed();
  showPlace(place);
  // What comes back may stand out of sight.
  if (state.activeSectionId !== activeSectionId && !place.caret) scrollToActiveSection();
  return true;
}

/** Tells of a removal that has just been made, and offers to take it back. */
export function tellOfRemoval(message: string): void {
  const [step, docId] = [lastStep(), state.currentId];
  let isDone = false;
  told = { step, message };
  toastAction(message, 'Undo', () => {
    if (!step || isDone || state.currentId !== docId) return;
    isDone = true;
    if (step === lastStep()) travel('undo');
    else takeBack(step);
  });
}

/** Takes back a step that others have followed, which stay. */
function takeBack(step: Step): void {
  beginStep();
  takeOver(step.after, step.before);
  const { sectionId } = step.from;
  state.activeSectionId = sectionId;
  changed();
  goOnIn(sectionId);
  scrollToActiveSection();
}
