import { markSage, SAGE_KEY, storedSageState } from '../lib/sage-state';
import { followStored } from '../lib/store/storage';

/**
 * Runs in the head, before anything is drawn: marks the page with the user's large-text choice and fetches the
 * styles and the module that carry it out. Pages don't list those two.
 */
const OTHER_SECTIONS = /^\/(kelderwick|kelderhall|gatherwell|trellan|admin|api|supabase|_vercel)(\/|$)/i;

function loadStyles(): void {
  if (document.querySelector('link[data-sage-css], link[href*="/shared/sage.css"]')) return;
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = '/shared/sage.css?v=2';
  link.dataset.sageCss = '';
  // The browser waits for a script's style sheet only when told to; the first frame would show small text.
  link.setAttribute('blocking', 'render');
  document.head.append(link);
}

function loadModule(): void {
  if (document.querySelector('script[data-sage-js], script[src*="/shared/sage.js"]')) return;
  const script = document.createElement('script');
  script.src = '/shared/sage.js?v=2';
  script.defer = true;
  script.dataset.sageJs = '';
  document.head.append(script);
}

if (!OTHER_SECTIONS.test(location.pathname)) {
  const mark = () => markSage(storedSageState());
  mark();
  loadStyles();
  loadModule();
  // The other panes of the split view follow at once, also while the module is still on its way.
  followStored(SAGE_KEY, mark);
}
