import { html } from '../../lib/page/page';
import { emptyState } from '../../lib/ui/states';
import type { CollabResource } from '../core/rows';
import { snapshotView } from '../resources/snapshot-view';

/** A document that all members write in, as it was when it was shared. */
export function mirrorView(resource: CollabResource | undefined) {
  if (!resource) {
    return emptyState(
      html`When a participant shares a sermon or Bible study in <strong>Collaborate</strong> mode, it will appear here
        as a live mirror you can follow in real time.`,
      { mark: '◆', title: 'No Live Documents' },
    );
  }
  return html`<h3 class="hub-title large">${resource.title || 'Untitled'}</h3>
    <p class="hub-hint">As it was when it was shared.</p>
    ${snapshotView(resource)}`;
}
