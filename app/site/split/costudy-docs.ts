/*
 * Puts one document desk on the page unless one is there, stores its documents when the page is
 * left, and clears it once the signed-in user isn't the session's.
 */
import { createDesk, publicFace } from './documents/engine';
import { persistNow } from './documents/keeping';
import { loadLibrary } from './documents/library';
import { clearDesk } from './documents/life';
import { pageStorage } from './documents/storage';

if (!window.CostudyDocs) {
  const desk = createDesk({ session: () => window.CostudySession, storage: pageStorage, loadLibrary });
  window.CostudyDocs = publicFace(desk);
  window.addEventListener('pagehide', () => persistNow(desk));
  window.CloudAccount?.onAuthChange((user) => {
    if (user?.id !== window.CostudySession?.getIdentity().userId) clearDesk(desk);
  });
}
