import { createPicker } from '../tutorials/picker/picker';
import { createStepView } from '../tutorials/step/step';

/** What the tutorials put on the screen. Most pages are opened by somebody who wants none. */
export interface ZANTourView {
  createStepView: typeof createStepView;
  createPicker: typeof createPicker;
}

declare global {
  interface Window {
    ZANTourView?: ZANTourView;
  }
}

window.ZANTourView = { createStepView, createPicker };
