import type { Study } from '../journey/core/studies';
import type { FiledEvent } from '../journey/core/study-items';
import { createPicker } from '../journey/study-picker/picker';

/** The one dialog through which any tool files something into a study, or changes the active one. */
export interface StudyPicker {
  /** Lets the user choose or create a study, and adds the event to it. */
  open(event?: FiledEvent | null, options?: { onAdd?(studyId: string): void } | null): void;
  /** Lets the user choose or create the active study. */
  openSelector(): void;
  getActive(): Study | null;
  setActive(id?: string | null): void;
}

declare global {
  interface Window {
    StudyPicker?: StudyPicker;
  }
}

window.StudyPicker ??= createPicker();
