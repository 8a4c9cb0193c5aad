import type { Session } from './pipe';

const DOCUMENTS = { patterns: [{ resourceType: 'Document' as const }] };

/** Asks before the page itself loads another address, redirects included. Its frames go where they like. */
export function controlNavigation(page: Session, frame: string, onNavigate: (address: string) => boolean) {
  page.on('Fetch.requestPaused', ({ requestId, frameId, request }) => {
    const goes = frameId !== frame || onNavigate(addressOf(request));
    if (goes) page.send('Fetch.continueRequest', { requestId });
    else page.send('Fetch.failRequest', { requestId, errorReason: 'Aborted' });
  });
  return page.send('Fetch.enable', DOCUMENTS);
}

/** Finds out what a new window is to show, before it loads anything. */
export function refuseWindow(page: Session, address: string, refuse: (address: string) => void): void {
  if (address) {
    refuse(address);
    return;
  }
  page.on('Fetch.requestPaused', ({ request }) => refuse(addressOf(request)));
  page.send('Fetch.enable', DOCUMENTS);
  page.send('Runtime.runIfWaitingForDebugger');
}

function addressOf({ url, urlFragment = '' }: { url: string; urlFragment?: string }): string {
  return url + urlFragment;
}
