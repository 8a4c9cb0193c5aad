import { scrollBehavior } from '../../lib/page/page';
import { sendModeRecall, sendRecall } from '../core/recall';
import type { LibraryHit } from '../core/types';
import { focusFor } from './listing';

/** How long the page may take to switch its mode. */
const SETTLED_MS = 60;
/** Where the modes show their results that don't draw into the explorer's answer area. */
const RESULT_IDS: Record<string, string> = { passage: 'pg-result', trace: 'qvdt-mount' };

/** Brings an entry back onto the explorer. The drawer stays open where the session is gone. */
export function activateRecord({ item, matches }: LibraryHit, closeDrawer: () => void): void {
  const focus = focusFor(matches);
  const { saved } = item;
  if (saved) {
    closeDrawer();
    setTimeout(() => sendRecall('qv:library-open', { item: saved, focus }));
    return;
  }
  const session = window.ChatHistory?.switchTo(item.id);
  if (!session) return;
  if (session.mode === 'history') {
    closeDrawer();
    setTimeout(() => sendRecall('qv:history-search-open', { session, focus }));
    return;
  }

  sendRecall('qv:chat-history-open', { session, focus });
  const hasPanel = session.mode in RESULT_IDS;
  if (!hasPanel) {
    const isDeep = session.mode === 'dr';
    if (window.DR && window.DR.isOn() !== isDeep) window.DR.toggle(isDeep);
    sendModeRecall(session, focus);
  }
  closeDrawer();
  const mode = window.ExplorerModes?.getMode();
  setTimeout(() => {
    // Whoever has gone on to another mode meanwhile stays there.
    if (window.ExplorerModes?.getMode() !== mode) return;
    if (hasPanel) sendModeRecall(session, focus);
    // A guide brings what was found into view by itself.
    if (session.mode === 'passage' && focus) return;
    document
      .getElementById(RESULT_IDS[session.mode] ?? 'qanswer')
      ?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
  }, SETTLED_MS);
}
