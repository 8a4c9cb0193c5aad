import type { StoredDoc } from '../../builder/core/store/docs-form';
import { loadScript } from '../../lib/page/load-script';
import { allRowsOf, answerOf } from '../core/answer';
import { liveDocumentsIn } from '../core/kinds';
import type {
  CollabAnnotation,
  CollabMessage,
  CollabParticipant,
  CollabResource,
  CollabSession,
  CollabTrayItem,
} from '../core/rows';
import { awaitLastWords } from './copies';

/** What a session has brought. */
export interface SessionWork {
  /** Empty while it goes on for the others. */
  endedAt: string | null;
  annotations: CollabAnnotation[];
  /** Newest first. */
  tray: CollabTrayItem[];
  discussion: CollabMessage[];
  /** Documents of the builder that name the session. They lie in its store already. */
  documents: StoredDoc[];
  /** All that was brought, the earliest first. */
  resources: CollabResource[];
  /** Documents of others in which all have written. */
  common: CollabResource[];
  /** Everybody's name, by their user id. */
  names: Map<string, string>;
}

/** Fails where any of it can't be read: nothing may be taken for nothing. */
export async function collect({ id }: CollabSession): Promise<SessionWork> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  const allOf = <Row>(table: string, time: string) =>
    allRowsOf<Row>(client.from(`gw_collab_${table}`).select().eq('session_id', id).order(time).order('id'));
  const [sessions, annotations, tray, discussion, resources, participants] = await Promise.all([
    answerOf<Pick<CollabSession, 'ended_at'>[]>(
      client.from('gw_collab_sessions').select('ended_at').eq('id', id),
    ),
    allOf<CollabAnnotation>('annotations', 'created_at'),
    allOf<CollabTrayItem>('research_tray', 'added_at'),
    allOf<CollabMessage>('discussion', 'created_at'),
    allOf<CollabResource>('shared_resources', 'shared_at'),
    allOf<CollabParticipant>('participants', 'joined_at'),
  ]);
  const live = liveDocumentsIn(resources);
  if (live.length > 0) {
    // It also brings the user's own documents up to what all have written in them.
    await loadScript('/shared/collab-documents.js');
    await window.QvCollabDocuments?.settled();
  }
  const ownId = window.CloudAccount?.getUser()?.id;
  const own = live.filter(({ owner_id }) => owner_id === ownId);
  // Of a session that the user has left, nothing more comes.
  if (sessions[0]?.ended_at)
    awaitLastWords(own.map(({ id, resource_id }) => ({ row: id, copy: resource_id, next: 0 })));
  const documents = (window.BX_App && window.BX_Data?.loadDocs()) || [];
  return {
    endedAt: sessions[0]?.ended_at ?? null,
    annotations,
    tray: tray.toReversed(),
    discussion: discussion.filter(({ thread_parent_id }) => !thread_parent_id),
    documents: documents.filter((doc) => Reflect.get(doc, '_collab_session_id') === id),
    resources,
    common: live.filter(({ owner_id }) => owner_id !== ownId),
    names: new Map(participants.map(({ user_id, display_name }) => [user_id, display_name])),
  };
}
