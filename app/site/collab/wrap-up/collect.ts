import type { StoredDoc } from '../../builder/core/store/docs-form';
import { loadScript } from '../../lib/page/load-script';
import { isLive } from '../core/kinds';
import type {
  CollabAnnotation,
  CollabMessage,
  CollabResource,
  CollabSession,
  CollabTrayItem,
} from '../core/rows';

/** What a session has brought. */
export interface SessionWork {
  annotations: CollabAnnotation[];
  /** Newest first. */
  tray: CollabTrayItem[];
  discussion: CollabMessage[];
  /** Documents of the builder that name the session. They lie in its store already. */
  documents: StoredDoc[];
  /** Documents of others in which all have written. */
  common: CollabResource[];
}

/** Fails where any of it can't be read: nothing may be taken for nothing. */
export async function collect({ id }: CollabSession): Promise<SessionWork> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  const rowsOf = (table: string) => client.from(`gw_collab_${table}`).select().eq('session_id', id);
  const [annotations, tray, discussion, resources] = await Promise.all([
    rowsOf('annotations').order('created_at').throwOnError(),
    rowsOf('research_tray').order('added_at', { ascending: false }).throwOnError(),
    rowsOf('discussion').is('thread_parent_id', null).order('created_at').throwOnError(),
    rowsOf('shared_resources').order('shared_at').throwOnError(),
  ]);
  const common = commonOf(resources.data);
  if (common.length > 0) {
    await loadScript('/shared/collab-documents.js');
    await window.QvCollabDocuments?.opened();
  }
  const documents = (window.BX_App && window.BX_Data?.loadDocs()) || [];
  return {
    annotations: annotations.data,
    tray: tray.data,
    discussion: discussion.data,
    documents: documents.filter((doc) => Reflect.get(doc, '_collab_session_id') === id),
    common,
  };
}

function commonOf(resources: CollabResource[]): CollabResource[] {
  const ownId = window.CloudAccount?.getUser()?.id;
  const theirs = resources.filter((resource) => isLive(resource) && resource.owner_id !== ownId);
  // One that was shared again is the same document.
  return [...new Map(theirs.map((resource) => [resource.resource_id, resource])).values()];
}
