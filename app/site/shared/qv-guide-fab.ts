import { loadScript } from '../lib/page/load-script';
import { html, render } from '../lib/page/page';
import { icon } from '../lib/ui/icon';
import * as icons from '../lib/ui/icons';
import { toast } from '../lib/ui/overlays/notice';

/** The button of the AI guide, in the place that the top bar has for it. Its drawer comes when it is first pressed. */
declare global {
  interface Window {
    __QvGuideFabMounted?: boolean;
  }
}

async function toggle(): Promise<void> {
  if (!window.QvGuideDrawer && !(await loadScript('/shared/qv-guide-drawer.js'))) {
    toast("Tovalin couldn't be opened. Please try again.");
  }
  window.QvGuideDrawer?.toggle();
}

const place = document.querySelector<HTMLElement>('.qv-guide-fab');
if (place && !window.__QvGuideFabMounted) {
  window.__QvGuideFabMounted = true;
  render(
    html`<button type="button" id="qvGuideBtn" class="qv-guide-btn hub-icon-btn" title="Tovalin"
      aria-label="Open Tovalin" aria-expanded="false" @click=${toggle}>${icon(icons.guide)}</button>`,
    place,
  );
}
