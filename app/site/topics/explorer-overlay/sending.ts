import { openAddress } from '../../lib/links/open';
import { readerLink } from '../../lib/links/resource';
import { loadScript } from '../../lib/page/load-script';
import { phrase } from '../../lib/page/translate';
import { showNotice } from '../../lib/ui/overlays/notice';
import { pageContext } from './context';

const NOTICE_MS = 1800;
/** How long the panel takes to go, before the reader can take the focus. */
const CLOSES_MS = 30;

export const say = (text: string) => showNotice(text, NOTICE_MS);

/** Opens a verse in the reader, which goes there without loading the page again. */
export function sendToBible(ref: string): void {
  if (pageContext().tool !== 'bible') {
    say(phrase`Opening ${ref} in Study Bible…`);
    openAddress(readerLink(ref));
    return;
  }
  say(phrase`Opening ${ref} in the reader`);
  window.ZanExplorerOverlay?.close();
  setTimeout(() => openAddress(readerLink(ref)), CLOSES_MS);
}

/** The drawer and the tray, on a page that doesn't have them from its start. */
const loadNotebook = () => loadScript('/shared/notebook-drawer.js');

/** Adds a verse to the Builder Tray, which confirms by itself, as the notebook does. */
export async function sendToBuilder(ref: string): Promise<void> {
  await loadNotebook();
  if (window.BuilderTray) window.BuilderTray.pushVerse(ref, pageContext().source);
  else say('Builder Tray not available on this page');
}

export async function sendToNotebook(ref: string): Promise<void> {
  await loadNotebook();
  window.BibleNotebook?.pushRef(ref, 'Explorer');
}
