import { debounced } from '../../lib/basics/timing';
import { asTime, cut } from '../../lib/basics/values';
import { followStored } from '../../lib/store/storage';
import { toast } from '../../lib/ui/overlays/notice';
import { followTyping } from '../../lib/ui/typing-pause';
import type { NewSession, QvCollab } from '../../shared/collab';
import type { QvCollabRoom } from '../../shared/collab-room';
import { colorForUid } from '../../shared/friends/core/presence';
import { answerOf } from '../core/answer';
import { createDrafts } from '../core/drafts';
import type { Attendance } from '../core/events';
import { withRoom } from '../core/room';
import type { CollabSession } from '../core/rows';
import type { Bus } from './bus';
import { currentCode, type Standing, showLife, tellOfLeaving } from './standing';
import { forgetStored, keepStored, readStored, SESSION_KEY, type Stored } from './stored';
import { hostedClient, ownId, ownName } from './user';

const MAX_TITLE_LENGTH = 200;
const HEARTBEAT_MS = 8000;
/** So long after the end the way to the others stays open, for what somebody was just writing. */
const LAST_WORDS_MS = 5000;
/** Nobody loses what was found because they had no connection when they left. */
const OUT_OF_REACH =
  "What the session has gathered can't be kept without a connection. Please try again later.";

type Entrance = 'session_started' | 'session_joined' | 'session_rejoined';
type Operations = 'startSession' | 'joinSession' | 'regenCode' | 'endSession' | 'leaveSession';

/** The session that the page takes part in, from the first answer of the service until the wrap-up is done. */
interface Held extends Stored {
  /** Whether the other pages of this device know of it. */
  isStored: boolean;
  hasEnded?: boolean;
  isHandedOver?: boolean;
}

/** What comes and goes with a session. */
export interface Surroundings {
  bus: Bus;
  /** Nothing that happens after `since`, by the service's clock, may be missed. */
  connect(attendance: Attendance, since: number): void;
  disconnect(): void;
  isConnected(): boolean;
  announceEnd(): void;
  announceCode(): void;
  showBar(): void;
  removeBar(): void;
}

export function createLifecycle(around: Surroundings) {
  const { bus } = around;
  let held: Held | undefined;
  let isEntering = false;
  let heartbeat: ReturnType<typeof setInterval> | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  const typingPauses = followTyping();

  /** Has the service let the user in. Its refusals are messages for the user. */
  async function enter(procedure: string, members: object, entrance: Entrance): Promise<Attendance> {
    const client = hostedClient();
    if (!client) throw new Error('Supabase not ready.');
    if (held || isEntering) throw new Error('You are in a session already. Leave it first.');
    isEntering = true;
    try {
      const answer = await answerOf<Partial<Attendance> | null>(client.rpc(procedure, members));
      const { session, participant } = answer ?? {};
      if (!session || !participant) throw new Error('The service gave no session. Please try again.');
      const own = { ...participant, entered_at: participant.last_seen };
      attend({ session, participant: own }, entrance, asTime(participant.last_seen));
      return { ...answer, session, participant };
    } finally {
      isEntering = false;
    }
  }

  function attend({ session, participant }: Attendance, entrance: Entrance, since: number): void {
    held = { session, participant, isStored: false };
    held.isStored = keepStored(held);
    around.connect(held, since);
    clearInterval(heartbeat);
    heartbeat = setInterval(checkStanding, HEARTBEAT_MS);
    bus.emit(entrance, { session, participant });
    around.showBar();
  }

  /** Only what the service itself says ends a session here. */
  async function checkStanding(): Promise<void> {
    const [own, client] = [held, hostedClient()];
    if (!own || !client || own.hasEnded || own.leaving) return;
    const standing = await showLife(client, own.participant);
    if (held === own) follow(own, standing);
  }

  function follow(own: Held, { is }: Standing): void {
    if (is === 'ended') end(own);
    else if (is === 'gone') void followOut(own);
  }

  /** The user has left on another device, which keeps what was found. */
  async function followOut(own: Held): Promise<void> {
    // What they have just written here belongs to that.
    await window.QvCollabDocuments?.settled().catch(() => {});
    if (held !== own || own.isHandedOver) return;
    clear(own);
    keepUnsent(own.session, () =>
      toast(`You are no longer in “${own.session.title}”. Its code brings you back.`),
    );
  }

  function end(own: Held): void {
    own.hasEnded = true;
    bus.emit('session_ended', {});
    fallSilent(own);
    handOver(own);
  }

  /** From now on only the code leads back, whatever happens to the page. */
  function leave(own: Held): void {
    if (held !== own || own.isHandedOver) return;
    own.leaving = 'wrap-up';
    own.isStored = keepStored(own);
    // The next page would be in the session again.
    if (!own.isStored) forgetStored();
    fallSilent(own);
    handOver(own);
  }

  function fallSilent(own: Held): void {
    clearInterval(heartbeat);
    setTimeout(() => {
      if (held === own) around.disconnect();
    }, LAST_WORDS_MS);
  }

  /**
   * Lets the user keep what was found, and then forgets the session. Of the user's open pages one does so: the others wait
   * for it, and take over if it is closed too early. A page that nobody looks at waits until somebody does.
   */
  function handOver(own: Held): void {
    if (own.isHandedOver) return;
    own.isHandedOver = true;
    const client = hostedClient();
    // Their other devices leave at the next sign of life.
    if (own.leaving && client) void tellOfLeaving(client, own.participant, 'is_leaving');
    const wrapup = window.QvCollabWrapup;
    if (!wrapup) {
      clear(own, { isOver: true });
      return;
    }
    const { session, participant } = own;
    const wrapUp = () =>
      new Promise<void>((resolve) => {
        const finish = (how?: { isOver: boolean }) => {
          clear(own, how);
          resolve();
        };
        const stored = readStored();
        const isDoneElsewhere =
          own.isStored && (stored?.session.id !== session.id || stored.leaving === 'seat');
        if (held !== own || isDoneElsewhere) finish();
        else wrapup.show({ session, participant, typingPauses, onDone: () => finish({ isOver: true }) });
      });
    void inSight().then(() => navigator.locks.request(`qv-collab-wrapup:${session.id}`, wrapUp));
  }

  /** Forgets the session. `isOver` says that this was its last page: the seat is free. */
  function clear(own: Held, { isOver = false } = {}): void {
    if (held !== own) return;
    clearInterval(heartbeat);
    around.disconnect();
    if (isOver && own.hasEnded) forgetStored();
    else if (isOver) void freeSeat(own);
    held = undefined;
    bus.forgetRecent();
    around.removeBar();
    bus.emit('session_cleared', {});
  }

  /**
   * Gives up the seat. As long as the service hasn't heard of it, that stays stored for the next page: what the user writes in
   * their documents would still come into the session.
   */
  async function freeSeat({ session, participant }: Attendance): Promise<void> {
    const client = hostedClient();
    if (!client || !keepStored({ session, participant, leaving: 'seat' })) forgetStored();
    const isFree = !client || (await tellOfLeaving(client, participant, 'has_left'));
    const stored = readStored();
    // By now the user may be back, or in another session.
    if (stored?.session.id !== session.id || stored.leaving !== 'seat') return;
    if (isFree) forgetStored();
    else retryLater();
  }

  /**
   * Takes up the session that this device is in, or the rest of leaving one. Without an answer it stays stored, and is asked
   * for again.
   */
  async function rejoin(): Promise<void> {
    clearTimeout(retry);
    const [stored, client, userId] = [readStored(), hostedClient(), ownId()];
    if (held || !stored || !client || !userId) return;
    const isOver = stored.session.status !== 'active' && !stored.leaving;
    if (isOver || stored.participant.user_id !== userId) return forgetStored();
    // Whoever is just coming back would lose their new seat.
    if (stored.leaving === 'seat') return isEntering ? retryLater() : freeSeat(stored);
    const [standing, code] = await Promise.all([
      showLife(client, stored.participant, stored.leaving !== undefined),
      currentCode(client, stored.session),
    ]);
    const latest = readStored();
    if (held || latest?.session.id !== stored.session.id || latest.leaving !== stored.leaving) return;
    const session = { ...latest.session, ...code };
    if (standing.is === 'on') {
      const participant = { ...latest.participant, last_seen: new Date(standing.now).toISOString() };
      attend({ session, participant }, 'session_rejoined', standing.now);
    } else if (standing.is === 'gone') {
      forgetStored();
      keepUnsent(session);
    } else if (standing.is === 'unknown') retryLater();
    else {
      held = { ...latest, isStored: true };
      // No tool takes part in it again.
      if (latest.leaving) held.session = { ...session, status: 'ended' };
      if (standing.is === 'ended') end(held);
      else handOver(held);
    }
  }

  function retryLater(): void {
    clearTimeout(retry);
    retry = setTimeout(rejoin, HEARTBEAT_MS);
  }

  function takeCode(own: Held, code: Partial<CollabSession>): void {
    const { invite_code } = code;
    if (held !== own || !invite_code || invite_code === own.session.invite_code) return;
    Object.assign(own.session, code);
    keepStored(own);
    bus.emit('code_regenerated', { invite_code });
  }

  /** The code has been renewed, perhaps: anybody could say so. */
  async function readCode(): Promise<void> {
    const [own, client] = [held, hostedClient()];
    if (own && client) takeCode(own, await currentCode(client, own.session));
  }
  // Nobody hears what was announced before the way to the others was open.
  bus.on('connected', () => void readCode());

  /** Another page of this device has started, left or changed a session. */
  function followOtherPages(): void {
    const stored = readStored();
    if (held && stored?.session.id === held.session.id && stored.leaving === held.leaving) {
      const { invite_code, code_expires_at } = stored.session;
      if (invite_code === held.session.invite_code) return;
      Object.assign(held.session, { invite_code, code_expires_at });
      bus.emit('code_regenerated', { invite_code });
    } else if (!isEntering) {
      if (held) clear(held);
      // The page that has wrapped up gives up the seat.
      if (stored?.leaving !== 'seat') void rejoin();
    }
  }

  const operations: Pick<QvCollab, Operations> = {
    async startSession({ title, passage, objective, maxParticipants }: NewSession = {}) {
      if (!ownId()) throw new Error('You must be signed in to start a session.');
      const members = {
        p_title: cut(title || 'Study Session', MAX_TITLE_LENGTH),
        p_passage_anchor: passage || '',
        p_study_objective: objective || '',
        p_max_participants: maxParticipants || 10,
        p_facilitator_name: ownName(),
        p_facilitator_color: colorForUid(ownId()),
      };
      return enter('qv_collab_create_session', members, 'session_started');
    },
    async joinSession(code) {
      const p_code = String(code).replace(/\D/g, '').slice(0, 6);
      if (p_code.length < 6) throw new Error('Please enter a 6-digit code.');
      if (!ownId()) throw new Error('You must be signed in to join a session.');
      const members = { p_code, p_name: ownName(), p_color: colorForUid(ownId()) };
      return enter('qv_collab_join_by_code', members, 'session_joined');
    },
    async regenCode() {
      const [own, client] = [held, hostedClient()];
      if (!own) throw new Error('No active session.');
      if (!client) throw new Error('Not connected.');
      const answer = await answerOf<{ invite_code: string; code_expires_at: string }>(
        client.rpc('qv_collab_regen_code', { p_session_id: own.session.id }),
      );
      takeCode(own, answer);
      around.announceCode();
      return answer;
    },
    async endSession() {
      const [own, client] = [held, hostedClient()];
      if (!own || !client) return;
      if (own.participant.role !== 'facilitator') return operations.leaveSession();
      try {
        await answerOf(client.rpc('qv_collab_end_session', { p_session_id: own.session.id }));
      } catch (error) {
        console.error('[QvCollab] endSession error', error);
        toast(OUT_OF_REACH);
        return;
      }
      if (held !== own || own.hasEnded) return;
      around.announceEnd();
      end(own);
    },
    async leaveSession() {
      const [own, client] = [held, hostedClient()];
      if (!own) return;
      const isInReach =
        around.isConnected() || !client || (await showLife(client, own.participant)).is !== 'unknown';
      if (isInReach) leave(own);
      else toast(OUT_OF_REACH);
    },
  };

  return {
    operations,
    held: () => held,
    /** Somebody says that the session has ended, which may be often and untrue. */
    hearOfEnd: debounced(100, checkStanding),
    hearOfCode: debounced(100, readCode),
    /** Takes part from now on in what the user's device is in. */
    begin(): void {
      const account = window.CloudAccount;
      if (!account) return;
      void account.ready.then(rejoin);
      account.onAuthChange((user) => {
        if (held && user?.id !== held.participant.user_id) clear(held);
        if (user) void rejoin();
      });
      followStored(SESSION_KEY, followOtherPages);
      window.addEventListener('online', () => void (held ? checkStanding() : rejoin()));
    },
  };
}

/** What the user was writing is on this device alone: of a session that they are no longer in, it goes into their notebook. */
function keepUnsent(session: CollabSession, otherwise = () => {}): void {
  const keep = async (room: QvCollabRoom) => {
    if (await room.keepUnsent(session).catch(() => false))
      toast(`You are no longer in “${session.title}”. What you were writing there is in your Notebook.`);
    else otherwise();
  };
  if (createDrafts(session.id).texts().length > 0) void withRoom(keep, otherwise);
  else otherwise();
}

function inSight(): Promise<void> {
  return new Promise((resolve) => {
    const look = () => {
      if (document.hidden) return;
      document.removeEventListener('visibilitychange', look);
      resolve();
    };
    document.addEventListener('visibilitychange', look);
    look();
  });
}
