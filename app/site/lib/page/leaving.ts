import { tellAll } from '../basics/listeners';

type Question = Event & { titles?: Set<string> };

/** What is to be done when the page is left, in this order. */
interface Steps {
  keep: Set<() => void>;
  ask: Set<(question: Question) => void>;
  part: Set<() => void>;
}

declare global {
  interface Window {
    /** Each script carries its own copy of this code, so the steps of all live on the page. */
    qvLeaving?: Steps;
    /** The user has been asked already. */
    qvLeavesUnasked?: true;
  }
}

/** The browser calls the window's own listeners as they were added, the capturing ones, too. So one listener calls all. */
function stepsOfPage(): Steps {
  if (window.qvLeaving) return window.qvLeaving;
  const steps: Steps = { keep: new Set(), ask: new Set(), part: new Set() };
  window.qvLeaving = steps;
  window.addEventListener('beforeunload', (event) => {
    tellAll(steps.keep);
    tellAll(steps.ask, event);
  });
  window.addEventListener('pagehide', () => {
    tellAll(steps.keep);
    tellAll(steps.part);
  });
  return steps;
}

function addStep<Step>(steps: Set<Step>, step: Step): () => void {
  steps.add(step);
  return () => void steps.delete(step);
}

/**
 * Keeps what can still be kept, before anybody is asked about it, and once more when the page goes: a frame may go without a
 * question. Gives what ends this.
 */
export const keepBeforeLeaving = (keep: () => void) => addStep(stepsOfPage().keep, keep);

/** Has something done as the page goes, with all that was kept. Gives what ends this. */
export const whenLeft = (part: () => void) => addStep(stepsOfPage().part, part);

/** What is called so that has no title. */
export const UNTITLED = 'A text on this page';

const UNFINISHED = 'A change that is still under way';

/**
 * Has the browser ask before the page is left, for as long as something that the user has typed or changed would go with
 * it. Of a text that has a title, `wouldLose` gives that.
 */
export function askBeforeLeaving(wouldLose: () => boolean | string): void {
  stepsOfPage().ask.add((event) => {
    const lost = !window.qvLeavesUnasked && wouldLose();
    if (lost === false) return;
    event.preventDefault();
    event.titles?.add(lost === true ? UNTITLED : `“${lost}”`);
  });
}

/**
 * Has the browser ask, too, while a change that the user has made still waits for something, such as older records. `name` tells
 * which one.
 */
export async function finishBeforeLeaving<T>(change: Promise<T>, name = UNFINISHED): Promise<T> {
  const stopAsking = addStep(stepsOfPage().ask, (event) => {
    event.preventDefault();
    event.titles?.add(name);
  });
  try {
    return await change;
  } finally {
    stopAsking();
  }
}

/** What the browser would ask about now, by name. What can still be kept is kept by this. */
export function textsToLose(): string[] {
  const titles = new Set<string>();
  const event = Object.assign(new Event('beforeunload', { cancelable: true }), { titles });
  if (window.dispatchEvent(event)) return [];
  return titles.size > 0 ? [...titles] : [UNTITLED];
}

/** Has nobody ask any more: the user has answered already. */
export function leaveUnasked(): void {
  window.qvLeavesUnasked = true;
}
