/*
 * Gives the collaboration API its members that store, read and follow the session's rows. Plain
 * writes go through add or change, which put the session's id on the row or match it, and fulfil
 * with the stored row. Reads go through read, which also tells the bus which ids came back.
 * Listeners for rows hang on the bus's db: events, while those for participants are handed to the
 * roster. The seat is asked for at each operation, so the members can be built before there is a
 * session.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { after } from '../../lib/basics/timing';
import type { QvCollab } from '../../shared/collab';
import { answerOf } from '../core/answer';
import type { Attendance } from '../core/events';
import { toolAt } from '../core/presence';
import type {
  CollabAnnotation,
  CollabMessage,
  CollabOutlineItem,
  CollabParticipant,
  CollabResource,
  CollabSuggestion,
  CollabTrayItem,
  FollowedRows,
} from '../core/rows';
import type { Bus } from '../session/bus';
import { hostedClient, ownId } from '../session/user';
import { createRoster } from './roster';

/**
 * Picks the part of QvCollab that is built here. A name added to this union makes the compiler
 * demand its implementation in the members object below.
 */
type Members =
  | 'getParticipants'
  | 'onParticipants'
  | 'addAnnotation'
  | 'getAnnotations'
  | 'onAnnotations'
  | 'pinToTray'
  | 'getTrayItems'
  | 'onTrayUpdate'
  | 'trayAdd'
  | 'postMessage'
  | 'getDiscussion'
  | 'onMessage'
  | 'setOutlineItem'
  | 'getOutline'
  | 'onOutlineChange'
  | 'suggestEdit'
  | 'reviewSuggestion'
  | 'shareAIResult'
  | 'onAIResult'
  | 'shareResource'
  | 'getSharedResources'
  | 'onResourceShared';

/**
 * Three seconds lie between two tries to read the shared resources. The number of tries has no
 * limit.
 */
const RETRY_MS = 3000;

/** All that a session keeps, a row for each thing. No copy of it is held but for the list of the participants. */
export function createTables(bus: Bus, seat: () => Attendance | undefined) {
  // The tables share a prefix: 'outline' stands for gw_collab_outline. The names in rows_read and
  // in the bus's db: events go without it.
  const table = (client: SupabaseClient, name: string) => client.from(`gw_collab_${name}`);

  // Throws unless there are both a session and a client. Its callers are async functions, so
  // outside them the throw is a rejected promise, which orNone can turn into an empty list.
  function place(): { client: SupabaseClient; session_id: string } {
    const session_id = seat()?.session.id;
    if (!session_id) throw new Error('No active session.');
    const client = hostedClient();
    if (!client) throw new Error('Not connected.');
    return { client, session_id };
  }

  /** Fulfils with the row as the service has stored it. */
  async function add<Row>(name: string, members: object): Promise<Row> {
    const { client, session_id } = place();
    return answerOf<Row>(
      table(client, name)
        .insert({ session_id, ...members })
        .select()
        .single(),
    );
  }

  // The session's id is matched beside the row's, so the id of a row in another session finds
  // nothing. As single demands exactly one row, the service answers that with an error, not with a
  // silent success.
  async function change<Row>(name: string, id: string, members: object): Promise<Row> {
    const { client, session_id } = place();
    return answerOf<Row>(table(client, name).update(members).match({ id, session_id }).select().single());
  }

  async function read<Row extends { id: string }>(
    name: keyof FollowedRows,
    order: string,
    {
      equal = {},
      empty,
      newestFirst = false,
    }: { equal?: object; empty?: string; newestFirst?: boolean } = {},
  ): Promise<Row[]> {
    const { client, session_id } = place();
    const rows = table(client, name)
      .select()
      .match({ session_id, ...equal });
    // SQL never finds null by equality, so a column that must be empty is named in empty and asked
    // for with is, apart from the pairs in equal.
    const wanted = (empty ? rows.is(empty, null) : rows).order(order, { ascending: !newestFirst });
    const found = await answerOf<Row[]>(wanted);
    // Told only when the read has succeeded, and also for an empty answer, with no ids then.
    bus.emit('rows_read', { table: name, ids: found.map(({ id }) => id) });
    return found;
  }

  /** Nobody would ask again, and a page that doesn't know of a document lets the user write beside the others. */
  async function insistOnResources(since: Attendance | undefined): Promise<CollabResource[]> {
    for (;;) {
      try {
        return await read<CollabResource>('shared_resources', 'shared_at');
      } catch (error) {
        // A failure is passed on if there was no session to begin with or if the seat has changed
        // since; otherwise the loop goes on. The seat is compared by identity, so a new Attendance
        // object ends it too.
        if (!since || seat() !== since) throw error;
      }
      await after(RETRY_MS);
      // The session may have ended or changed during the wait. Reading on would then give this
      // caller the resources of another session.
      if (seat() !== since) return [];
    }
  }

  const roster = createRoster(bus, () => read<CollabParticipant>('participants', 'joined_at'));

  const members: Pick<QvCollab, Members> = {
    // The roster drops a read that failed, so the empty list given here for a failure isn't kept,
    // and the next call reads again.
    getParticipants: () => orNone(roster.get()),
    onParticipants: roster.follow,

    addAnnotation: ({ contextType, contextKey, annotationType, body, threadParentId }) =>
      add('annotations', {
        context_type: contextType,
        context_key: contextKey,
        author_id: ownId(),
        annotation_type: annotationType || 'observation',
        body,
        thread_parent_id: threadParentId || null,
      }),
    getAnnotations: (context_type, context_key) =>
      orNone(read<CollabAnnotation>('annotations', 'created_at', { equal: { context_type, context_key } })),
    onAnnotations: (contextType, contextKey, listener) =>
      bus.on('db:annotations', ({ eventType, new: row, old }) => {
        // Of a row that is gone, the service may tell no more than its id.
        const { context_type = contextType, context_key = contextKey } = eventType === 'DELETE' ? old : row;
        // Without a contextKey the listener hears of the whole context type. A deleted row that
        // tells only its id has taken the wanted type and key as defaults above, so it passes
        // here, and listeners must be ready for ids they have never seen.
        if (context_type !== contextType || (contextKey && context_key !== contextKey)) return;
        listener(eventType === 'DELETE' ? { id: old.id ?? '', deleted: true } : row);
      }),

    pinToTray: ({ kind, ref, label, body, sourceTool, payload }) =>
      add('research_tray', {
        added_by: ownId(),
        kind: kind || 'text',
        ref: ref || '',
        label: label || '',
        body: body || '',
        source_tool: sourceTool || toolAt(location.pathname),
        payload: payload || {},
      }),
    // Takes the same things under other names and lets the first filled one win: text before body,
    // source before sourceTool, meta before payload. With only ref 'John 3:16' and text 'For God',
    // the label is 'John 3:16', the body 'For God', and pinToTray works out the tool from the
    // page's path.
    trayAdd: ({ kind, ref, label, text, body, source, sourceTool, meta, payload }) =>
      members.pinToTray({
        kind,
        ref,
        label: label || ref,
        body: text || body,
        sourceTool: source || sourceTool,
        payload: meta || payload,
      }),
    getTrayItems: () => orNone(read<CollabTrayItem>('research_tray', 'added_at', { newestFirst: true })),
    onTrayUpdate: (listener) => bus.on('db:research_tray', listener),

    postMessage: ({ type, body, threadParentId }) =>
      add('discussion', {
        author_id: ownId(),
        message_type: type || 'observation',
        body,
        thread_parent_id: threadParentId || null,
      }),
    async getDiscussion(thread_parent_id) {
      const wanted = thread_parent_id ? { equal: { thread_parent_id } } : { empty: 'thread_parent_id' };
      // The service doesn't give all of a long discussion at once, and what was said last matters most.
      const latest = read<CollabMessage>('discussion', 'created_at', { ...wanted, newestFirst: true });
      // Read newest first so that a cut answer loses the oldest messages, then turned round, so
      // callers get them oldest first.
      return (await orNone(latest)).toReversed();
    },
    onMessage: (listener) => bus.on('db:discussion', listener),

    setOutlineItem({ id, position, title, notes, completed }) {
      const item = { title, notes: notes || '', completed: Boolean(completed) };
      // With an id, the row's title, notes and completed are all written, so notes left out become
      // empty, and the position isn't sent. Without an id a new row is added, at position 0 if
      // none is given.
      return id ? change('outline', id, item) : add('outline', { position: position || 0, ...item });
    },
    getOutline: () => orNone(read<CollabOutlineItem>('outline', 'position')),
    onOutlineChange: (listener) => bus.on('db:outline', listener),

    suggestEdit: ({ docId, sectionId, proposedBody, bodyBefore = null }) =>
      add('suggestions', {
        doc_id: docId,
        section_id: sectionId,
        author_id: ownId(),
        body_proposed: proposedBody,
        body_before: bodyBefore,
      }),
    async reviewSuggestion(id, accept, at = Date.now()) {
      const { client, session_id } = place();
      const review = {
        status: accept ? 'accepted' : 'rejected',
        reviewed_by: ownId(),
        reviewed_at: new Date(at).toISOString(),
      };
      const suggestions = () => table(client, 'suggestions');
      // Only a pending suggestion is changed, so the first decision stands. If one person has
      // accepted and another then rejects, this update finds no row, and the query below fulfils
      // with the accepted one. Callers must go by the status in the answer, not by what they asked
      // for.
      await answerOf(suggestions().update(review).match({ id, session_id, status: 'pending' }));
      const reviewed = suggestions().select().match({ id, session_id }).neq('status', 'pending');
      return answerOf<CollabSuggestion>(reviewed.single());
    },

    shareAIResult: ({ question, body, sources }) =>
      add('ai_results', {
        requested_by: ownId(),
        question: question || '',
        result_body: body || '',
        sources: sources || [],
        shared_to_session: true,
      }),
    onAIResult: (listener) =>
      bus.on('db:ai_results', ({ eventType, new: row }) => {
        if (eventType !== 'DELETE' && row.shared_to_session) listener(row);
      }),

    async shareResource({ resourceType, resourceId, title = '', shareMode = 'readonly', snapshot = {} }) {
      const { client, session_id } = place();
      const thing = {
        owner_id: ownId(),
        resource_type: resourceType,
        resource_id: resourceId,
        share_mode: shareMode,
      };
      // The service changes nothing in which all write.
      const renewal = table(client, 'shared_resources').update({ title, snapshot });
      // An update that matches no row gives an empty list and leaves renewed undefined, which
      // leads to the insert below. The share mode is among the matched columns, so the same
      // resource shared in another mode gets a row of its own.
      const [renewed] = await answerOf<CollabResource[]>(renewal.match({ session_id, ...thing }).select());
      return renewed ?? add('shared_resources', { ...thing, title, snapshot });
    },
    // The seat is taken now, at the call, and is what the retries compare with. While reading
    // fails and the session lasts, the promise stays open.
    getSharedResources: () => orNone(insistOnResources(seat())),
    onResourceShared: (listener) =>
      bus.on('db:shared_resources', ({ eventType, new: row }) => {
        // A renewal by shareResource is an update, so listeners hear of a resource when its row is
        // first added and not each time it is shared again.
        if (eventType === 'INSERT') listener(row);
      }),
  };
  return { members, roster };
}

/**
 * Makes a failed read look like an empty one, so callers can't tell the two apart. Writes don't
 * pass through here, and their failures reach the caller.
 */
function orNone<Row>(rows: Promise<Row[]>): Promise<Row[]> {
  return rows.catch(() => []);
}
