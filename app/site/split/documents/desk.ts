import type { createEmitter } from '../../lib/basics/listeners';
import type { Debounced } from '../../lib/basics/timing';
import type { BoundField } from '../../lib/live/bound-field';
import { NO_COLOR } from '../../shared/friends/core/presence';
import type { CostudySession } from '../session/types';
import type { CrdtLibrary, LibraryListener } from './library';
import type { Heard, LiveDoc } from './live-doc';
import type { DocsStorage, StoredDoc } from './storage';
import type { CostudyDocMeta, DocsEvents, Viewer } from './types';

export type Timer = ReturnType<typeof setTimeout>;

/** A document in memory. Its title, body and references always say what its live form does, where it has one. */
export interface HeldDoc extends StoredDoc {
  /** The form that merges edits: only during a session, and with the library. Without it the last writer wins. */
  live?: LiveDoc;
  /** Title and references are this peer's to write first. A peer that has only heard of the document writes nothing. */
  isOwn?: boolean;
  /** Whether the others lack what was written here, as during an outage. */
  isAhead?: boolean;
  /** When the user has last written in it. */
  writtenAt?: number;
  /** The text with which the document was announced before it was live, and from which peers may have begun. */
  firstBody?: string;
  /** What the device had of it when this window last looked. Its other windows write there, too. */
  seen?: Pick<StoredDoc, 'body' | 'state'>;
  /** The last state and the last update that came before the document was live. */
  pendingState?: Heard;
  pendingUpdate?: Heard;
  /** What peers have sent since the document took in the last, while it rests from that. */
  heard?: Heard[];
  restTimer?: Timer | undefined;
  /** When a peer sent the last whole text that was taken. */
  lastBodyTime?: number;
  /** How far the peers are who are still to be told what they lack, and whether one of them has asked. */
  lacking?: { extents: string[]; isAsked: boolean; tell: Debounced<[]> } | undefined;
  /** What was missing when the peers were last asked for it. Perhaps nobody has it any more. */
  askedFor?: string;
  askTimer?: Timer | undefined;
  metaTimer?: Timer;
  bodyTimer?: Timer;
}

/** What the documents need of the page. */
export interface DeskParts {
  session():
    | Pick<
        CostudySession,
        'on' | 'onBus' | 'broadcastBus' | 'isActive' | 'getCode' | 'getIdentity' | 'participants'
      >
    | undefined;
  storage: DocsStorage;
  loadLibrary(listener: LibraryListener): void;
}

/** All that one peer holds of the session's documents. */
export interface Desk extends DeskParts {
  events: ReturnType<typeof createEmitter<DocsEvents>>;
  fields: Record<'title' | 'body', BoundField>;
  /** By id, in the order in which they became known. */
  docs: Map<string, HeldDoc>;
  openId: string | undefined;
  /** The session to which the documents belong, also after its end. */
  code: string | undefined;
  isLive: boolean;
  /** When that session began for the user; 0 where they only read what the device has kept of it. */
  joinedAt: number;
  library: CrdtLibrary | undefined;
  libraryState: 'unasked' | 'pending' | 'ready' | 'unavailable';
  /** Ids of the documents that were made or removed during an outage. */
  untold: Set<string>;
  /** Ids of the session's removed documents, which a peer who was away would otherwise bring back. */
  removed: Set<string>;
  /** Of how many documents each person has told, in all and by their owners. */
  brought: Map<string, number>;
  /** What peers have given cause to say, by a name for each, and what says the next of it. */
  dueAnswers: Map<string, () => void>;
  answerNext: Debounced<[]>;
  /** Keys of the peers whose documents are live. */
  livePeers: Set<string>;
  persistTimer: Timer | undefined;
  isStorageFull: boolean;
}

export type DocEvent =
  | 'doc_list_req'
  | 'doc_list'
  | 'doc_add'
  | 'doc_remove'
  | 'doc_meta'
  | 'doc_body'
  | 'y_state_req'
  | 'y_state_res'
  | 'y_update'
  | 'y_awareness';

/** Sends a message to all peers. False where it didn't go out. */
export function send(desk: Desk, event: DocEvent, data: object): boolean {
  return desk.isLive && (desk.session()?.broadcastBus(event, data) ?? false);
}

/**
 * Says in its turn what a peer has given cause to, once, however often they do. The service lets nobody say more than so
 * much: whoever had to answer on and on would have no room left for the user's words.
 */
export function answer(desk: Desk, name: string, say: () => void): void {
  desk.dueAnswers.set(name, say);
  desk.answerNext();
}

export function sendList(desk: Desk): void {
  // Others take no more than so many from one person: the rest comes last.
  const all = [...desk.docs.values()].sort((a, b) => Number(isDear(desk, b)) - Number(isDear(desk, a)));
  const docs = all.map(({ id, title, createdAt, updatedAt, ownerId, ownerName }) => {
    return { id, title, createdAt, updatedAt, ownerId, ownerName };
  });
  send(desk, 'doc_list', { docs });
}

export function ownViewer(desk: Desk): Viewer {
  const { name, color, userId } = desk.session()?.getIdentity() ?? {};
  return { name: name || 'Member', color: color || NO_COLOR, userId: userId || '' };
}

/** Whether the user has it open, has made it or has written in it: they are told when it loses its text. */
export const isDear = (desk: Desk, { id, ownerId, hasWritten }: StoredDoc) =>
  id === desk.openId || hasWritten || (ownerId !== '' && ownerId === ownViewer(desk).userId);

export function openDocOf({ docs, openId }: Desk): HeldDoc | undefined {
  return openId === undefined ? undefined : docs.get(openId);
}

export function listDocs(desk: Desk): CostudyDocMeta[] {
  return [...desk.docs.values()]
    .map(({ id, title, refs, updatedAt, ownerId, ownerName, gift }) => ({
      id,
      title,
      refs,
      updatedAt,
      ownerId,
      ownerName,
      gift,
    }))
    .sort((a, b) => b.updatedAt - a.updatedAt);
}

export function emitDocs(desk: Desk): void {
  desk.events.emit('docs', listDocs(desk));
}

/** Tells who is there, by the names under which the session knows them: those at the open document first. */
export function emitViewers(desk: Desk): void {
  const doc = openDocOf(desk);
  if (!doc) return;
  const participants = desk.isLive ? (desk.session()?.participants() ?? []) : [];
  const viewers = doc.live?.viewers() ?? [];
  const isThere = ({ userId }: Viewer) => Number(viewers.includes(userId ?? ''));
  const states = participants
    .toSorted((one, other) => isThere(other) - isThere(one))
    .map(({ name, color, userId }) => ({ name, color, userId }));
  desk.events.emit('awareness', { id: doc.id, states });
}
