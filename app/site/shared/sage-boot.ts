import { loadScript, loadStyle } from '../lib/page/load-script';
import { markSage, SAGE_KEY, storedSageState } from '../lib/page/sage-state';
import { followStored } from '../lib/store/storage';

/**
 * Runs in the head, before anything is drawn: marks the page with the user's large-text choice and fetches the
 * styles and the module that carry it out. Pages don't list those two.
 */
const OTHER_SECTIONS = /^\/(kelderwick|kelderhall|gatherwell|trellan|admin|api|supabase|_vercel)(\/|$)/i;

if (!OTHER_SECTIONS.test(location.pathname)) {
  const mark = () => markSage(storedSageState());
  mark();
  // The browser waits for a script's style sheet only when told to; the first frame would show small text.
  void loadStyle('/shared/sage.css', { 'data-sage-css': '', blocking: 'render' });
  void loadScript('/shared/sage.js', { 'data-sage-js': '', defer: '' });
  // The other panes of the split view follow at once, also while the module is still on its way.
  followStored(SAGE_KEY, mark);
}
