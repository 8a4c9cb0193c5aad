import { openDialog } from '../../lib/ui/overlays/dialog';
import { FRAME } from '../core/frame';
import { kindOf } from '../core/kinds';
import type { CollabResource } from '../core/rows';
import { snapshotView } from './snapshot-view';

/** Shows what somebody has shared, as it was then. */
export function viewResource(resource: CollabResource, ownerName: string): void {
  openDialog({
    ...FRAME,
    boxClass: 'qv-collab-modal',
    title: resource.title || 'Untitled',
    subtitle: `${kindOf(resource).label} · shared by ${ownerName} · read-only`,
    body: snapshotView(resource),
  });
}
