import type { QvCollab } from '../../shared/collab';
import type { CollabResource } from '../core/rows';

/** Knows whose the documents are that the session has been shown. */
export function createSharedDocs(collab: QvCollab, onNew: () => void) {
  const owners = new Map<string, string>();
  function take(rows: CollabResource[]): void {
    // A document is whose who shared it first.
    for (const { resource_id: id, owner_id } of rows) if (!owners.has(id)) owners.set(id, owner_id);
    onNew();
  }
  void collab.getSharedResources().then(take);
  return {
    has: (docId: string) => owners.has(docId),
    isOwn: (docId: string) => owners.get(docId) === collab.participant()?.user_id,
    stop: collab.onResourceShared((row) => take([row])),
  };
}

export type SharedDocs = ReturnType<typeof createSharedDocs>;
