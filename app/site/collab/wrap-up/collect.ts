import type { SupabaseClient } from '@supabase/supabase-js';
import type { StoredDoc } from '../../builder/core/store/docs-form';
import { loadScript } from '../../lib/page/load-script';
import { allRowsOf, answerOf, idsOf } from '../core/answer';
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

const allOf = <Row>(client: SupabaseClient, sessionId: string, table: string, time: string) =>
  allRowsOf<Row>(
    client.from(`gw_collab_${table}`).select().eq('session_id', sessionId).order(time).order('id'),
  );

const resourcesOf = (client: SupabaseClient, sessionId: string) =>
  allOf<CollabResource>(client, sessionId, 'shared_resources', 'shared_at');

/** Fails where any of it can't be read: nothing may be taken for nothing. */
export async function collect({ id }: CollabSession): Promise<SessionWork> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  const [sessions, annotations, tray, discussion, resources, participants] = await Promise.all([
    answerOf<Pick<CollabSession, 'ended_at'>[]>(
      client.from('gw_collab_sessions').select('ended_at').eq('id', id),
    ),
    allOf<CollabAnnotation>(client, id, 'annotations', 'created_at'),
    allOf<CollabTrayItem>(client, id, 'research_tray', 'added_at'),
    allOf<CollabMessage>(client, id, 'discussion', 'created_at'),
    resourcesOf(client, id),
    allOf<CollabParticipant>(client, id, 'participants', 'joined_at'),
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

/**
 * What a session has brought, as its owners share it now: without what they have locked or deleted since that was read, and with
 * what they have changed. Fails where the service can't tell, since nobody may keep a copy of the rest.
 */
export async function withoutTakenBack(work: SessionWork, { id }: CollabSession): Promise<SessionWork> {
  const isBrought = ({ kind }: CollabTrayItem) => kind === 'shared_resource';
  if (!work.tray.some(isBrought)) return work;
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  const [pins, resources] = await Promise.all([idsOf(client, 'research_tray', id), resourcesOf(client, id)]);
  return {
    ...work,
    tray: work.tray.filter((item) => !isBrought(item) || pins.has(item.id)),
    resources,
  };
}
