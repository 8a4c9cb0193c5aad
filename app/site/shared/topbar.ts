import { DATA_AWAITED } from '../lib/bible/data-file';
import { isSplitPane, whenParsed } from '../lib/page/page';
import { forgiveDoubleClicks } from '../lib/ui/double-click';
import { keepFocus } from '../lib/ui/keep-focus';
import { ACTION_MS, showNotice } from '../lib/ui/overlays/notice';
import { scrollTextByKeys } from '../lib/ui/scroll-keys';
import type { QvToolCatalog } from './topbar/catalog';
import { build, catalog, mount } from './topbar/mount';

/**
 * Makes the common top bar of a page's header, which works without it. In a pane of the split view the bar is the
 * split page's, and this script talks to that page instead.
 */
declare global {
  interface Window {
    QvToolCatalog?: QvToolCatalog;
    __ZanTopbarMounted?: boolean;
    /** Set beforehand, it keeps this script from doing anything. */
    __ZanTopbarSuppress?: boolean;
  }
}

if (!window.__ZanTopbarMounted && !window.__ZanTopbarSuppress) {
  window.__ZanTopbarMounted = true;
  window.QvToolCatalog = catalog;
  whenParsed(mount);
  forgiveDoubleClicks();
  keepFocus();
  scrollTextByKeys();
  document.addEventListener('i18n:changed', build);
  addEventListener(DATA_AWAITED, () => {
    // The split page says it once, for both panes.
    if (window.frameElement && isSplitPane()) parent.dispatchEvent(new Event(DATA_AWAITED));
    // It comes again and again for as long as that takes: what the user has just done is told first, with its "Undo".
    else if (!document.querySelector('.hub-toast.show'))
      showNotice(
        'Your study library is still being prepared. This page goes on when it is there.',
        ACTION_MS,
      );
  });
}
