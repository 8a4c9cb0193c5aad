import { createGuideDrawer } from '../guide/drawer/drawer';

/** The drawer of the guide's button, which loads it when it is first pressed. */
export interface QvGuideDrawer {
  toggle(): void;
}

declare global {
  interface Window {
    QvGuideDrawer?: QvGuideDrawer;
  }
}

const button = document.getElementById('qvGuideBtn');
if (button) window.QvGuideDrawer ??= createGuideDrawer(button);
