import { createBar } from '../collab/bar/bar';
import { watchOwnTexts } from '../collab/beside/watch';
import { createChanges } from '../collab/channels/changes';
import { createLive } from '../collab/channels/live';
import { completeCopies } from '../collab/core/awaited-copies';
import type {
  Attendance,
  CollabEvents,
  PresencePayload,
  SectionLocks,
  ToolEvent,
  VerseInsert,
  VerseSync,
} from '../collab/core/events';
import type { Person } from '../collab/core/person';
import { toolAt } from '../collab/core/presence';
import type {
  CollabAiResult,
  CollabAnnotation,
  CollabMessage,
  CollabOutlineItem,
  CollabParticipant,
  CollabResource,
  CollabSession,
  CollabSuggestion,
  CollabTrayItem,
  RowChange,
} from '../collab/core/rows';
import { createBus } from '../collab/session/bus';
import { createLifecycle } from '../collab/session/session';
import { hostedClient, ownId } from '../collab/session/user';
import { createTables } from '../collab/tables/tables';
import { escapeHtml } from '../lib/basics/markup';
import { asText } from '../lib/basics/values';
import { loadScript } from '../lib/page/load-script';
import { whenParsed } from '../lib/page/page';
import { colorForUid } from './friends/core/presence';

/**
 * The page's part in a session of people who study together. What writes a row fulfils with the row as it is stored, and
 * rejects with a message for the user; what reads rows gives none where there is no session or no answer. Each `on…`
 * returns what unregisters the listener.
 */
export interface QvCollab {
  /** Whether a session is on. It stays so until the wrap-up is done. */
  isActive(): boolean;
  session(): CollabSession | null;
  /** The user's own row. */
  participant(): CollabParticipant | null;
  myColor(): string;
  myRole(): CollabParticipant['role'] | null;
  isFacilitator(): boolean;

  startSession(options?: NewSession): Promise<Attendance>;
  /** Takes the code as people write it: "123-456". */
  joinSession(code: string): Promise<Attendance>;
  /** Both open the wrap-up, and the session goes when that is done. */
  leaveSession(): Promise<void>;
  endSession(): Promise<void>;
  regenCode(): Promise<{ invite_code: string; code_expires_at: string }>;

  /** Tells the others where the user is, and what passage they have selected there: "LUK.15.11-32". */
  setContext(tool: string, contextType: string, contextKey: string, passage?: string): void;
  /** One entry for each user. */
  presenceList(): PresencePayload[];
  onPresence(listener: (present: PresencePayload[]) => void): () => void;
  /** Those who belong to the session now, in the order in which they came. */
  getParticipants(): Promise<CollabParticipant[]>;
  onParticipants(listener: (participants: CollabParticipant[]) => void): () => void;
  /** Somebody who belongs to the session, or did. */
  personOf(userId: string): Person;

  addAnnotation(annotation: {
    contextType: string;
    contextKey: string;
    annotationType?: string;
    body: string;
    threadParentId?: string | null;
  }): Promise<CollabAnnotation>;
  getAnnotations(contextType: string, contextKey: string): Promise<CollabAnnotation[]>;
  /** An empty key stands for every key of the type. */
  onAnnotations(
    contextType: string,
    contextKey: string,
    listener: (annotation: CollabAnnotation | { id: string; deleted: true }) => void,
  ): () => void;

  pinToTray(item: {
    kind?: string;
    ref?: string;
    label?: string;
    body?: string;
    sourceTool?: string;
    payload?: object;
  }): Promise<CollabTrayItem>;
  /** Newest first. */
  getTrayItems(): Promise<CollabTrayItem[]>;
  onTrayUpdate(listener: (change: RowChange<CollabTrayItem>) => void): () => void;

  postMessage(message: {
    type?: string;
    body: string;
    threadParentId?: string | null;
  }): Promise<CollabMessage>;
  /** The answers to a message, or all messages that answer none. */
  getDiscussion(threadParentId?: string): Promise<CollabMessage[]>;
  onMessage(listener: (change: RowChange<CollabMessage>) => void): () => void;

  /** Changes the item of this id, which keeps its position, or adds one. */
  setOutlineItem(item: {
    id?: string;
    position?: number;
    title: string;
    notes?: string;
    completed?: boolean;
  }): Promise<CollabOutlineItem>;
  getOutline(): Promise<CollabOutlineItem[]>;
  onOutlineChange(listener: (change: RowChange<CollabOutlineItem>) => void): () => void;

  /** Tells the others that the user is writing there. It has to be said again within 12 seconds. */
  lockSection(docId: string, sectionId: string): void;
  releaseSection(docId: string, sectionId: string): void;
  onSectionLocks(listener: (locks: SectionLocks) => void): () => void;
  suggestEdit(suggestion: {
    docId: string;
    sectionId: string;
    proposedBody: string;
    bodyBefore?: string | null;
  }): Promise<CollabSuggestion>;
  /** Gives the suggestion as it stands then: of several answers the first one counts, which its time tells. */
  reviewSuggestion(suggestionId: string, accept: boolean, at?: number): Promise<CollabSuggestion>;

  broadcastVerseInsert(insert: Omit<VerseInsert, 'byName'> & Partial<VerseInsert>): void;
  onVerseInsert(listener: (insert: VerseInsert) => void): () => void;
  broadcastVerseSync(book: string, chapter: number, verse: number): void;
  onVerseSync(listener: (place: VerseSync) => void): () => void;

  shareAIResult(result: { question?: string; body?: string; sources?: unknown[] }): Promise<CollabAiResult>;
  onAIResult(listener: (result: CollabAiResult) => void): () => void;
  /** What is there to be read already is renewed. */
  shareResource(resource: {
    resourceType: string;
    resourceId: string;
    title?: string;
    shareMode?: CollabResource['share_mode'];
    snapshot?: object;
  }): Promise<CollabResource>;
  /** Oldest first. */
  getSharedResources(): Promise<CollabResource[]>;
  onResourceShared(listener: (resource: CollabResource) => void): () => void;

  /** Tells all pages of the session, this one first. Without a connection, nobody. */
  broadcast(type: ToolEvent['type'], data?: object): void;
  /** `pinToTray` for what tools hand to each other. */
  trayAdd(item: {
    kind?: string;
    ref?: string;
    label?: string;
    text?: string;
    body?: string;
    source?: string;
    sourceTool?: string;
    meta?: object;
    payload?: object;
  }): Promise<CollabTrayItem>;

  on<Name extends keyof CollabEvents>(event: Name, listener: (news: CollabEvents[Name]) => void): () => void;
  emit<Name extends keyof CollabEvents>(event: Name, news: CollabEvents[Name]): void;
  /** Makes a text safe inside markup. */
  _esc(text: unknown): string;
  _colorForUserId(userId: string | null | undefined): string;
  /** The tool of this page, as in `PresencePayload`. */
  _currentTool(): string;
}

export interface NewSession {
  title?: string;
  passage?: string;
  objective?: string;
  maxParticipants?: number;
}

declare global {
  interface Window {
    QvCollab?: QvCollab;
  }
}

function createCollab(): QvCollab {
  const bus = createBus();
  const held = () => lifecycle.held();
  const tables = createTables(bus, held);
  const live = createLive(bus, held, tables.roster.seatOf, {
    end: () => lifecycle.hearOfEnd(),
    code: () => lifecycle.hearOfCode(),
  });
  const changes = createChanges(bus, tables.roster.refresh);
  const lifecycle = createLifecycle({
    bus,
    connect(attendance, since) {
      const client = hostedClient();
      if (!client) return;
      live.open(client, attendance);
      changes.open(client, attendance.session.id, since);
    },
    disconnect() {
      live.close();
      changes.close();
      tables.roster.forget();
    },
    isConnected: live.isConnected,
    announceEnd: live.announceEnd,
    announceCode: live.announceCode,
    showBar: () => bar.show(),
    removeBar: () => bar.remove(),
  });

  const collab: QvCollab = {
    isActive: () => held()?.session.status === 'active',
    session: () => held()?.session ?? null,
    participant: () => held()?.participant ?? null,
    myColor: () => held()?.participant.color || colorForUid(ownId()),
    myRole: () => held()?.participant.role ?? null,
    isFacilitator: () => held()?.participant.role === 'facilitator',
    ...lifecycle.operations,
    ...tables.members,

    setContext: live.setContext,
    presenceList: live.presenceList,
    onPresence: (listener) => bus.on('presence', listener),
    personOf: (userId) => live.personOf(userId),
    lockSection: live.lockSection,
    releaseSection: live.releaseSection,
    onSectionLocks: (listener) => bus.on('section_locks', listener),
    broadcastVerseInsert: live.broadcastVerseInsert,
    onVerseInsert: (listener) => bus.on('verse_insert', listener),
    broadcastVerseSync: live.broadcastVerseSync,
    onVerseSync: (listener) => bus.on('verse_sync', listener),
    broadcast: live.broadcast,

    on: bus.on,
    emit: bus.emit,
    _esc: (text) => escapeHtml(asText(text)),
    _colorForUserId: colorForUid,
    _currentTool: () => toolAt(location.pathname),
  };
  const bar = createBar(collab);
  // What the tools add to their pages for a session comes with the first one.
  const tool = toolAt(location.pathname);
  const loadHooks = () => {
    for (const name of [tool === 'wordstudy' ? 'strongs' : tool, 'ai']) {
      void loadScript(`/shared/collab-${name}-hook.js`);
    }
  };
  // One that couldn't be loaded is asked for again as long as the session goes on.
  for (const event of ['session_started', 'session_joined', 'session_rejoined', 'in_reach'] as const) {
    bus.on(event, loadHooks);
  }
  whenParsed(() => setTimeout(lifecycle.begin));
  if (tool === 'builder') watchOwnTexts(collab);
  void completeCopies();
  return collab;
}

window.QvCollab ??= createCollab();
