import { linkOf } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { type DialogButton, openDialog } from '../../lib/ui/overlays/dialog';
import { FRAME, frameButton } from '../core/frame';
import { kindOf } from '../core/kinds';
import type { CollabResource } from '../core/rows';
import { snapshotView } from './snapshot-view';

/** Shows what somebody has shared, as it was then. Its owner can go on to the thing itself. */
export function viewResource(resource: CollabResource, ownerName: string, isOwn: boolean): void {
  openDialog({
    ...FRAME,
    boxClass: 'qv-collab-modal',
    title: asWritten(resource.title) || 'Untitled',
    subtitle: html`${phrase(kindOf(resource).label)} · shared by ${ownerName} · read-only`,
    body: snapshotView(resource),
    foot: isOwn ? openInTool(resource) : [],
  });
}

function openInTool(resource: CollabResource): DialogButton[] {
  const { source, linkType: type } = kindOf(resource);
  const address = linkOf({ type, id: resource.resource_id });
  return address
    ? [frameButton({ label: phrase`Open in ${source}`, action: () => location.assign(address) })]
    : [];
}
