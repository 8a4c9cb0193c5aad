import { debounced, inSight } from '../../lib/basics/timing';
import { asTime, cut } from '../../lib/basics/values';
import { inFull } from '../../lib/bible/references';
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
import { currentCode, HEARTBEAT_MS, LAST_WORDS_MS, showLife, tellOfLeaving } from './standing';
import { forgetStored, isStillStored, keepStored, readStored, SESSION_KEY, type Stored } from './stored';
import { hostedClient, ownId, ownName } from './user';

const MAX_TITLE_LENGTH = 200;
/** Nobody loses what was found because they had no connection when they left. */
const OUT_OF_REACH =
  "What the session has gathered can't be kept without a connection. Please try again later.";

type Entrance = 'session_started' | 'session_joined' | 'session_rejoined';
type Operations = 'startSession' | 'joinSession' | 'regenCode' | 'endSession' | 'leaveSession';

/** The session that the page takes part in, from the first answer of the service until the wrap-up is done. */
interface Held extends Stored {
  /** Whether the other pages of this device know of it. */
  isStored: boolean;
  /** It has ended, or the user has left: only the wrap-up is still to be done. */
  isOver?: boolean;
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
  /** Whether the code couldn't be read when there was reason to. */
  let isCodeDue = false;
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
    if (!own || !client || own.isOver) return;
    const { is } = await showLife(client, own.participant);
    if (is === 'on') bus.emit('in_reach', {});
    else if (is === 'over') end(own);
    else if (is === 'gone') void followOut(own);
  }

  /** The user has left on another device, which keeps what was found. */
  async function followOut(own: Held): Promise<void> {
    // What they have just written here belongs to that.
    await window.QvCollabDocuments?.settled().catch(() => {});
    if (held !== own || own.isOver) return;
    clear(own);
    keepUnsent(own.session, () =>
      toast(`You are no longer in “${own.session.title}”. Its code brings you back.`),
    );
  }

  function end(own: Held): void {
    if (held !== own || own.isOver) return;
    bus.emit('session_ended', {});
    handOver(own);
  }

  /** From now on only the code leads back, whatever happens to the page. */
  function leave(own: Held): void {
    if (held !== own || own.isOver) return;
    own.leaving = 'wrap-up';
    own.isStored = keepStored(own);
    // The next page would be in the session again.
    if (!own.isStored) forgetStored();
    handOver(own);
  }

  /**
   * Lets the user keep what was found, and then forgets the session. Of the user's open pages one does so: the others wait
   * for it, and take over if it is closed too early. A page that nobody looks at waits until somebody does.
   */
  function handOver(own: Held): void {
    own.isOver = true;
    clearInterval(heartbeat);
    setTimeout(() => {
      if (held === own) around.disconnect();
    }, LAST_WORDS_MS);
    const client = hostedClient();
    // Their other devices leave at the next sign of life.
    if (own.leaving && client) void tellOfLeaving(client, own.participant, 'is_leaving');
    const wrapup = window.QvCollabWrapup;
    if (!wrapup) {
      clear(own, { isDone: true });
      return;
    }
    const { session, participant } = own;
    const wrapUp = () =>
      new Promise<void>((resolve) => {
        const finish = (how?: { isDone: boolean }) => {
          clear(own, how);
          resolve();
        };
        const isDoneElsewhere = own.isStored && !isStillStored(own);
        if (held !== own || isDoneElsewhere) finish();
        else wrapup.show({ session, participant, typingPauses, onDone: () => finish({ isDone: true }) });
      });
    void inSight().then(() => navigator.locks.request(`qv-collab-wrapup:${session.id}`, wrapUp));
  }

  /** Forgets the session. `isDone` says that the other pages do so, too: the wrap-up is done. */
  function clear(own: Held, { isDone = false } = {}): void {
    if (held !== own) return;
    clearInterval(heartbeat);
    around.disconnect();
    if (isDone && own.leaving) void freeSeat(own);
    else if (isDone) forgetStored();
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
    const rest: Stored = { session, participant, leaving: 'seat' };
    if (!client || !keepStored(rest)) forgetStored();
    const isFree = !client || (await tellOfLeaving(client, participant, 'has_left'));
    // By now the user may be back, or in another session.
    if (!isStillStored(rest)) return;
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
    // By the answer to a code, the device may be in another session, or in this one again.
    if (isEntering) return retryLater();
    if (stored.participant.user_id !== userId) return forgetStored();
    if (stored.leaving === 'seat') return freeSeat(stored);
    const [standing, code] = await Promise.all([
      showLife(client, stored.participant, stored.leaving !== undefined),
      currentCode(client, stored.session),
    ]);
    if (held || !isStillStored(stored)) return;
    const session = { ...stored.session, ...code };
    if (standing.is === 'on') {
      const participant = { ...stored.participant, last_seen: new Date(standing.now).toISOString() };
      attend({ session, participant }, 'session_rejoined', standing.now);
    } else if (standing.is === 'gone') {
      forgetStored();
      keepUnsent(session);
    } else if (standing.is === 'unknown') retryLater();
    else if (stored.leaving) {
      // No tool takes part in it again.
      held = { ...stored, session: { ...session, status: 'ended' }, isStored: true };
      handOver(held);
    } else {
      held = { ...stored, isStored: true };
      end(held);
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
    if (!own || !client) return;
    const code = await currentCode(client, own.session);
    isCodeDue = !code.invite_code;
    takeCode(own, code);
  }
  // Nobody hears what was announced before the way to the others was open.
  bus.on('connected', () => void readCode());
  bus.on('in_reach', () => isCodeDue && void readCode());

  /** Another page of this device has started, left or changed a session. */
  function followOtherPages(): void {
    const stored = readStored();
    if (held && stored && isStillStored(held)) {
      const { invite_code, code_expires_at } = stored.session;
      if (invite_code === held.session.invite_code) return;
      Object.assign(held.session, { invite_code, code_expires_at });
      bus.emit('code_regenerated', { invite_code });
    } else {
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
        p_passage_anchor: inFull(passage || ''),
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
      // What is written across the end would reach the others only afterwards.
      await window.QvCollabDocuments?.quiet('everybody', tellOfWaiting);
      if (held !== own || own.isOver) return;
      try {
        await answerOf(client.rpc('qv_collab_end_session', { p_session_id: own.session.id }));
      } catch (error) {
        console.error('[QvCollab] endSession error', error);
        toast(OUT_OF_REACH);
        return;
      }
      if (held !== own || own.isOver) return;
      around.announceEnd();
      end(own);
    },
    async leaveSession() {
      const [own, client] = [held, hostedClient()];
      if (!own) return;
      const isInReach =
        around.isConnected() || !client || (await showLife(client, own.participant)).is !== 'unknown';
      if (!isInReach) return toast(OUT_OF_REACH);
      await window.QvCollabDocuments?.quiet('user', tellOfWaiting);
      leave(own);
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

const tellOfWaiting = () => toast('Waiting for those who are still writing …');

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
