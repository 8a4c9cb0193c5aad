/*
 * Opens a shared resource in a read-only dialog and decides what a press on a link in it does.
 * Title and body come from `partsOfView`, apart from the frame, so that they can also be made anew
 * for a resource that has changed. Only the owner gets a button that leads on to the tool.
 */
import { followInReader, isForBrowser } from '../../lib/links/open';
import { linkOf } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { type DialogButton, type OpenDialog, openDialog } from '../../lib/ui/overlays/dialog';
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

/** What its owner may change while it is open. */
export const partsOfView = (resource: CollabResource) => ({
  title: asWritten(resource.title) || 'Untitled',
  body: snapshotView(resource),
});

/** Shows what somebody has shared. Its owner can go on to the thing itself. */
export function viewResource(resource: CollabResource, { ownerName, isOwn, leave }: Viewing): OpenDialog {
  const dialog = openDialog({
    ...FRAME,
    boxClass: 'qv-collab-modal',
    ...partsOfView(resource),
    subtitle: html`${phrase(kindOf(resource).label)} · shared by ${ownerName} · read-only`,
    foot: isOwn ? openInTool(resource) : [],
  });
  // Listens on the whole dialog, so links in a body that is put in later work too. The page is
  // uncovered before the link is followed on it.
  dialog.element.addEventListener('click', (event) => {
    if (isForBrowser(event) || !(event.target as Element).closest('.qv-collab-snapshot a')) return;
    dialog.close();
    leave();
    followInReader(event);
  });
  return dialog;
}

/**
 * A kind without an address gives an empty list, and so no button.
 */
function openInTool(resource: CollabResource): DialogButton[] {
  const { source, linkType: type } = kindOf(resource);
  const address = linkOf({ type, id: resource.resource_id });
  return address
    ? [frameButton({ label: phrase`Open in ${source}`, action: () => location.assign(address) })]
    : [];
}
