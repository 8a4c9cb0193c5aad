import { akinWords } from './akin-words';
import { bible, bookList } from './bible';
import { concordance } from './concordance';
import { crossReferences } from './cross-references';
import { ground } from './ground';
import { knownPassages } from './known-passages';
import { lexicons } from './lexicons';
import type { Step } from './step';
import { topics } from './topics';

/** What the window waits for at the first start. */
export const FIRST_STEPS: Step[] = [bookList, bible];

/** What is prepared while the window is open, in this order. A step that may have to fetch its source goes last. */
export const LATER_STEPS: Step[] = [
  lexicons,
  concordance,
  crossReferences,
  ground,
  knownPassages,
  akinWords,
  topics,
];

export const STEPS = [...FIRST_STEPS, ...LATER_STEPS];

/** Everyone the study data is owed to. */
export const CREDITS = STEPS.flatMap((step) => step.credits);
