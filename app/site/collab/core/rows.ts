/**
 * The rows of those who study together, as the hosted service keeps them. It fills the ids and the times, and its row
 * rules see to it that each holds what stands here. What people typed is still their word: text, and never markup.
 */

/** Table gw_collab_sessions. */
export interface CollabSession {
  id: string;
  title: string;
  passage_anchor: string;
  study_objective: string;
  /** Six digits. */
  invite_code: string;
  status: 'active' | 'ended';
  started_at: string;
  ended_at: string | null;
  code_expires_at: string;
}

/** Table gw_collab_participants. */
export interface CollabParticipant {
  /** Of the seat: whoever has left and comes back has a new one. */
  id: string;
  session_id: string;
  user_id: string;
  role: 'facilitator' | 'contributor';
  display_name: string;
  /** "#c0392b" */
  color: string;
  joined_at: string;
  last_seen: string;
  /** When the user came in by the code on this device: no column, but known to all its pages. */
  entered_at?: string;
  /** Null while the user belongs to the session, and has been heard of in the last two minutes. */
  left_at: string | null;
  /** The user has pressed "Leave", on whichever device. */
  is_leaving: boolean;
}

/** Table gw_collab_annotations. */
export interface CollabAnnotation {
  id: string;
  session_id: string;
  /** 'verse', with the key "JHN.3.16". */
  context_type: string;
  context_key: string;
  author_id: string;
  annotation_type: string;
  body: string;
  thread_parent_id: string | null;
  created_at: string;
}

/** Table gw_collab_research_tray. */
export interface CollabTrayItem {
  id: string;
  session_id: string;
  added_by: string;
  kind: string;
  ref: string;
  label: string;
  body: string;
  source_tool: string;
  payload: Record<string, unknown>;
  added_at: string;
}

/** Table gw_collab_discussion. */
export interface CollabMessage {
  id: string;
  session_id: string;
  author_id: string;
  message_type: string;
  body: string;
  thread_parent_id: string | null;
  created_at: string;
}

/** Table gw_collab_outline. */
export interface CollabOutlineItem {
  id: string;
  session_id: string;
  position: number;
  title: string;
  notes: string;
  completed: boolean;
}

/** Table gw_collab_suggestions: another text for a section of a shared document, which its owner accepts or rejects. */
export interface CollabSuggestion {
  id: string;
  session_id: string;
  doc_id: string;
  section_id: string;
  author_id: string;
  body_proposed: string;
  /** What the section said when its writer began, where that is known. */
  body_before: string | null;
  status: 'pending' | 'accepted' | 'rejected';
  reviewed_by: string | null;
  reviewed_at: string | null;
}

/** Table gw_collab_ai_results. */
export interface CollabAiResult {
  id: string;
  session_id: string;
  requested_by: string;
  question: string;
  result_body: string;
  sources: unknown[];
  shared_to_session: boolean;
  created_at: string;
}

/** Table gw_collab_shared_resources. */
export interface CollabResource {
  id: string;
  session_id: string;
  owner_id: string;
  /** 'builder_doc', 'journey_study' or 'notebook_note'. */
  resource_type: string;
  resource_id: string;
  title: string;
  share_mode: 'readonly' | 'collaborate';
  snapshot: Record<string, unknown>;
  shared_at: string;
  /** As `shared_at`, until its owner has changed it. */
  changed_at: string;
}

/** The tables whose changes reach the session's pages, by their names without "gw_collab_". */
export interface FollowedRows {
  annotations: CollabAnnotation;
  research_tray: CollabTrayItem;
  discussion: CollabMessage;
  outline: CollabOutlineItem;
  suggestions: CollabSuggestion;
  ai_results: CollabAiResult;
  shared_resources: CollabResource;
  participants: CollabParticipant;
}

/** A changed row. Of one that is gone, and of what a row was before, the service may tell no more than its id. */
export type RowChange<Row> =
  | { eventType: 'INSERT' | 'UPDATE'; new: Row; old: Partial<Row> }
  | { eventType: 'DELETE'; new: Partial<Row>; old: Partial<Row> };
