import { followInReader, isForBrowser } from '../../lib/links/open';
import { linkOf } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { type DialogButton, openDialog } from '../../lib/ui/overlays/dialog';
import { FRAME, frameButton } from '../core/frame';
import { kindOf } from '../core/kinds';
import type { CollabResource } from '../core/rows';
import { snapshotView } from './snapshot-view';

interface Viewing {
  ownerName: string;
  isOwn: boolean;
  /** Uncovers the page, on which a link may open. */
  leave(): void;
}

/** Shows what somebody has shared, as it was then. Its owner can go on to the thing itself. */
export function viewResource(resource: CollabResource, { ownerName, isOwn, leave }: Viewing): void {
  const { element, close } = openDialog({
    ...FRAME,
    boxClass: 'qv-collab-modal',
    title: asWritten(resource.title) || 'Untitled',
    subtitle: html`${phrase(kindOf(resource).label)} · shared by ${ownerName} · read-only`,
    body: snapshotView(resource),
    foot: isOwn ? openInTool(resource) : [],
  });
  element.addEventListener('click', (event) => {
    if (isForBrowser(event) || !(event.target as Element).closest('.qv-collab-snapshot a')) return;
    close();
    leave();
    followInReader(event);
  });
}

function openInTool(resource: CollabResource): DialogButton[] {
  const { source, linkType: type } = kindOf(resource);
  const address = linkOf({ type, id: resource.resource_id });
  return address
    ? [frameButton({ label: phrase`Open in ${source}`, action: () => location.assign(address) })]
    : [];
}
