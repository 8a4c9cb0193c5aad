import type { StoredDoc } from '../../builder/core/store/docs-form';
import type { CollabAnnotation, CollabMessage, CollabSession, CollabTrayItem } from '../core/rows';

/** What a session has brought. */
export interface SessionWork {
  annotations: CollabAnnotation[];
  /** Newest first. */
  tray: CollabTrayItem[];
  discussion: CollabMessage[];
  /** Documents of the builder that name the session. They lie in its store already. */
  documents: StoredDoc[];
}

export async function collect(session: CollabSession): Promise<SessionWork> {
  const [annotations, tray = [], discussion = []] = await Promise.all([
    readAnnotations(session.id),
    window.QvCollab?.getTrayItems(),
    window.QvCollab?.getDiscussion(),
  ]);
  const documents = (window.BX_App && window.BX_Data?.loadDocs()) || [];
  const isOfSession = (doc: object) => Reflect.get(doc, '_collab_session_id') === session.id;
  return { annotations, tray, discussion, documents: documents.filter(isOfSession) };
}

/** All of them, whichever place they belong to. */
async function readAnnotations(sessionId: string): Promise<CollabAnnotation[]> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) return [];
  const { data } = await client
    .from('gw_collab_annotations')
    .select()
    .eq('session_id', sessionId)
    .order('created_at');
  return data ?? [];
}
