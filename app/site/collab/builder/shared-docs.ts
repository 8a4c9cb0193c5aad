import type { QvCollab } from '../../shared/collab';
import { documentsIn } from '../core/kinds';
import type { CollabResource } from '../core/rows';

/**
 * Knows which of the session's documents the one that is open in the builder is. Ids alone don't tell, for anybody may
 * name one: it is the user's own if the service says that they have shared it, and somebody else's where the user's copy
 * of that says so itself.
 */
export function createSharedDocs(collab: QvCollab, onNew: () => void) {
  let rows: CollabResource[] = [];
  function take(found: CollabResource[]): void {
    rows = [...rows, ...found];
    onNew();
  }
  void collab.getSharedResources().then(take);
  const isOwn = ({ owner_id }: CollabResource) => owner_id === collab.participant()?.user_id;

  return {
    /** The open document as the user has shared it. */
    own(): CollabResource | undefined {
      const doc = window.BX_App?.doc();
      return documentsIn(rows).find((row) => isOwn(row) && row.resource_id === doc?.id);
    },
    /** The document of which the open one is the user's copy. */
    original(): CollabResource | undefined {
      const source = window.BX_App?.doc()?.copyOf;
      return documentsIn(rows).find(
        (row) => !isOwn(row) && row.resource_id === source?.id && row.owner_id === source.owner,
      );
    },
    stop: collab.onResourceShared((row) => take([row])),
  };
}

export type SharedDocs = ReturnType<typeof createSharedDocs>;
