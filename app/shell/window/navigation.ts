import type { Session } from '../browser/pipe';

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

/** A new window that has requested nothing by then is an empty one. In milliseconds. */
const TIME_TO_REQUEST = 1000;

/** Finds out what a new window is to show, before it loads anything. */
export function refuseWindow(page: Session, address: string, refuse: (address: string) => void): void {
  if (address) {
    refuse(address);
    return;
  }
  new Promise<string>((fulfil) => {
    page.on('Fetch.requestPaused', ({ request }) => fulfil(addressOf(request)));
    page.send('Fetch.enable', DOCUMENTS);
    page
      .send('Runtime.runIfWaitingForDebugger')
      .then(() => setTimeout(fulfil, TIME_TO_REQUEST, 'about:blank'));
  }).then(refuse);
}

function addressOf({ url, urlFragment = '' }: { url: string; urlFragment?: string }): string {
  return url + urlFragment;
}
