import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { endNotice, toastAction } from '../../lib/ui/overlays/notice';
import { STATUS_LABELS } from '../core/kinds';
import type { DocStatus } from '../core/types';
import { rangeOf } from '../rich-editor/caret';
import { readSurface } from '../rich-editor/read';
import {
  beginStep,
  goOnIn,
  goStep,
  lastStep,
  type Place,
  type Step,
  shownTexts,
  showPlace,
  takeOver,
} from './history';
import { changed } from './saving';
import { scrollToActiveSection } from './scrolling';
import { currentDoc, enterSection, state, toast } from './state';

/** The removal that the page has told of last. */
let told: { step?: Step; message: string } | undefined;

/** Takes back the last step in the open document, or does it again. False where there is none. */
export function travel(direction: 'undo' | 'redo'): boolean {
  const { activeSectionId } = state;
  const status = currentDoc()?.status;
  const isTold = direction === 'undo' && told !== undefined && told.step === lastStep();
  const place = goStep(direction);
  if (!place) return false;
  if (isTold) endNotice(told?.message ?? '');
  enterSection(place.sectionId);
  changed();
  showPlace(place);
  tellOfStatus(status);
  const { changes = [] } = place;
  if (changes[0] && !changes.some(isInSight)) showPlace(changes[0]);
  // What comes back may stand out of sight.
  if (state.activeSectionId !== activeSectionId && !place.caret) scrollToActiveSection();
  return true;
}

/** Tells of another status than before: nobody who writes sees its button change. */
function tellOfStatus(before: DocStatus | undefined): void {
  const { status } = currentDoc() ?? {};
  if (status && status !== before) toast(phrase`Status: ${phrase(STATUS_LABELS[status])}`);
}

/** Whether the words at a place can be seen. */
function isInSight({ field, caret }: Place): boolean {
  const surface = shownTexts().find((text) => text.field === field)?.surface;
  if (!surface || !caret) return false;
  const [words, centre] = [rangeOf(caret, readSurface(surface).leaves), elementById('editor')].map((shown) =>
    shown.getBoundingClientRect(),
  ) as [DOMRect, DOMRect];
  return words.bottom > centre.top && words.top < centre.bottom;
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
  enterSection(sectionId);
  changed();
  goOnIn(sectionId);
  scrollToActiveSection();
}
