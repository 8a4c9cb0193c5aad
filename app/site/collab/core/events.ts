import type { CollabParticipant, CollabSession, FollowedRows, RowChange } from './rows';

/** What a participant's page tells the others of itself, read with care: names are text, and colours are colours. */
export interface PresencePayload {
  userId: string;
  name: string;
  color: string;
  role: 'facilitator' | 'contributor';
  /** 'reader', 'explorer', 'strongs', 'wordstudy', 'atlas', 'builder', 'notebook', 'timeline' or 'unknown'. */
  tool: string;
  /** "verse:JHN.3.16", "section:<document>/<section>", or empty. */
  context: string;
  /** All that is selected there, as "LUK.15.11-32": in the context, other versions look for one verse. */
  passage?: string;
  ts: number;
}

/** Who is writing in a section. It is kept under "<document>/<section>", and ends by itself after 12 seconds. */
export interface SectionLock {
  userId: string;
  name: string;
  color: string;
  ts: number;
}

export type SectionLocks = Record<string, SectionLock>;

/** What a tool tells the session. Its data is a peer's word: to be checked like all that comes from outside. */
export interface ToolEvent {
  type: string;
  data: Record<string, unknown>;
  /** The sender's user id, and the name by which the session knows them. */
  from_uid: string;
  from_display: string;
  /** Whether the service vouches for the sender, or only the message itself names them. */
  isVouchedFor: boolean;
}

/** Where a participant reads. */
export interface VerseSync {
  book: string;
  chapter: number;
  verse: number;
  byName: string;
  byColor: string;
}

/** A verse that a participant put into a section of a document. */
export interface VerseInsert {
  byName: string;
  docId: string;
  sectionId: string;
  verseRef: string;
  verseText: string;
}

export interface Attendance {
  session: CollabSession;
  participant: CollabParticipant;
}

type RowEvents = { [Table in keyof FollowedRows as `db:${Table}`]: RowChange<FollowedRows[Table]> };

/** All that happens in the session, by the names under which `on` tells it. */
export interface CollabEvents extends RowEvents {
  /** Rows of a table that the page has read by itself, and so may be showing. */
  rows_read: { table: keyof FollowedRows; ids: string[] };
  session_started: Attendance;
  session_joined: Attendance;
  /** The page was opened while the session went on. */
  session_rejoined: Attendance;
  code_regenerated: { invite_code: string };
  /** The session is over for all. What hasn't been said goes out now. */
  session_ended: Record<string, never>;
  /** No session is loaded any more. */
  session_cleared: Record<string, never>;
  /** The way to the others is open, or open again: what was said in between hasn't been heard. */
  connected: Record<string, never>;
  /** The way is cut. It is tried again by itself. */
  disconnected: Record<string, never>;
  /** The service has answered a sign of life. After a short outage nothing else tells that: the way outlives it. */
  in_reach: Record<string, never>;
  presence: PresencePayload[];
  /** How much the study panel holds that the user hasn't seen. */
  panel_unread: number;
  my_context_changed: { tool: string; contextType: string; contextKey: string };
  section_locks: SectionLocks;
  verse_sync: VerseSync;
  verse_insert: VerseInsert;
  /** Own tool events too, before they are sent. A new listener gets the last 20 on the next turn. */
  broadcast: ToolEvent;
  /** Each change of any table, which it names in full: "gw_collab_discussion". */
  'db:*': { table: string; payload: RowChange<FollowedRows[keyof FollowedRows]> };
}
