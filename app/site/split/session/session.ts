import { createEmitter } from '../../lib/basics/listeners';
import { asText, cut } from '../../lib/basics/values';
import { readReference } from '../../lib/bible/references';
import { createLine, type Line, type LineParts } from '../../lib/live/line';
import { randomTail } from '../../lib/store/record-id';
import { isRecord, recordIn } from '../../lib/store/storage';
import type { AccountUser } from '../../shared/account/types';
import { colorForUid, nameForOthers } from '../../shared/friends/core/presence';
import { keptChats, loadChatHistory, saveChatHistory } from './chat-history';
import { chatRecordFrom, genCode, MAX_CHAT_LENGTH, MAX_VERSE_LENGTH, participantFrom } from './records';
import type {
  CostudyBusMessage,
  CostudyChatRecord,
  CostudyIdentity,
  CostudyParticipant,
  CostudySession,
  SessionEvents,
} from './types';
import { drawPresence, drawThread } from './views';

type Payload = Record<string, unknown>;

const BROADCASTS = ['verse_nav', 'chat_msg', 'csbus'] as const;
type Broadcast = (typeof BROADCASTS)[number];

const MIN_CODE_LENGTH = 4;
/** A chapter or a verse, such as "ACT.2.38". */
const PLACE = /^[a-z\d]{3}\.\d{1,3}\b[\w.-]{0,20}$/i;
const REMOTE_GUARD_MS = 50;
const HB_MS = 8000;
const MAX_RECONNECT = 3;
const RECONNECT_DELAY = 3000;

/** One account may be there with several windows, so a message names the page that it comes from. */
const PAGE = randomTail(8);
const events = createEmitter<SessionEvents & { bus: CostudyBusMessage }>();
const elements: Partial<
  Record<'L' | 'R', HTMLIFrameElement> & Record<'presenceList' | 'chatThread', HTMLElement>
> = {};

let identity = identityOf(null);
let held: { code: string; line: Line<Broadcast>; stopFollowingAccount(): void } | undefined;
let currentVerse = '';
/** The chapter to which all have gone last, as "ACT.2". */
let sharedChapter = '';
/** Who is there, by presence key. The list outlasts an outage, until the next channel has told. */
let present = new Map<string, CostudyParticipant>();
/** Whether the channel has told who is there. Those whom it names first are no newcomers. */
let hasHeardPresence = false;
/** What was said in the session. It outlasts an outage too, so nothing is replayed twice. */
let thread: CostudyChatRecord[] = [];
let threadFrame = 0;

export const session: CostudySession = {
  async start() {
    const code = genCode();
    await connect(code);
    return { code };
  },
  async join(typed) {
    const code = asText(typed).trim().toUpperCase();
    if (code.length < MIN_CODE_LENGTH) throw new Error('Invalid code.');
    await connect(code);
  },
  leave: () => end({}),
  isActive: () => held !== undefined,
  getCode: () => held?.code ?? null,
  getChapter: () => sharedChapter,
  getInviteUrl: () => (held ? `${location.origin}/split/?costudy=${encodeURIComponent(held.code)}` : ''),
  getIdentity: () => ({ ...identity }),
  kept: () =>
    keptChats().map((code) => ({ code, titles: [], lastUsed: loadChatHistory(code).at(-1)?.ts ?? 0 })),
  participants: () => [...present.values()],

  sendChat(typed) {
    const { name, color, userId: fromUserId } = identity;
    const message = {
      text: cut(asText(typed).trim(), MAX_CHAT_LENGTH),
      name,
      color,
      fromUserId,
      ts: Date.now(),
    };
    if (!message.text || !held?.line.send('chat_msg', message)) return false;
    appendChatMessage(message);
    return true;
  },
  broadcastVerseNav(side, canonical, ref) {
    if (session._routingFromRemote) return false;
    const payload = { side, canonical, ref, fromUserId: identity.userId, fromKey: PAGE };
    const isSent = held?.line.send('verse_nav', payload) ?? false;
    if (isSent) sharedChapter = chapterOf(canonical);
    return isSent;
  },
  broadcastBus(event, data) {
    const { userId: fromUserId } = identity;
    const message = { event, data: data ?? {}, fromUserId, fromKey: PAGE, ts: Date.now() };
    return held?.line.send('csbus', message) ?? false;
  },
  setCurrentVerse(ref) {
    currentVerse = cut(asText(ref), MAX_VERSE_LENGTH);
    held?.line.publishPresence();
  },

  onBus: (listener) => events.on('bus', listener),
  on: events.on,
  off: events.off,
  initFrames: (L, R) => void Object.assign(elements, { L, R }),
  initUI(given) {
    Object.assign(elements, given);
    showPresence();
    showThread();
  },
  _routingFromRemote: false,
};

async function connect(code: string): Promise<void> {
  const account = window.CloudAccount;
  await account?.ready;
  const client = account?.getSupabaseClient();
  const user = account?.getUser();
  if (!account || !client || !user) throw new Error('Supabase not available. Sign in to use Co-Study.');

  release();
  identity = identityOf(user);
  sharedChapter = '';
  thread = loadChatHistory(code);
  showThread();
  return new Promise((resolve, reject) => {
    const line = createLine(client, lineParts(code, user.id, resolve, reject));
    const stopFollowingAccount = account.onAuthChange((next) => next?.id !== user.id && end({}));
    held = { code, line, stopFollowingAccount };
    line.open();
  });
}

function lineParts(
  code: string,
  key: string,
  resolve: () => void,
  reject: (error: Error) => void,
): LineParts<Broadcast> {
  return {
    channel: `split-costudy:${code}:live`,
    isPrivate: true,
    reconnection: { pause: RECONNECT_DELAY, attempts: MAX_RECONNECT },
    presence: { key, own: ownPresence, heartbeat: HB_MS, onChange: hearPresence },
    onConnecting() {
      hasHeardPresence = false;
      events.emit('status', { state: 'connecting', code });
    },
    onConnected() {
      setPresent(present);
      events.emit('status', { state: 'connected', code });
      resolve();
    },
    onFailure(status) {
      events.emit('status', { state: 'error', code });
      reject(new Error(`Channel error: ${status}`));
    },
    onLost: () => end({ lostCode: code }),
    broadcasts: {
      events: BROADCASTS,
      onHeard(event, payload) {
        if (!isRecord(payload)) return;
        if (event === 'chat_msg') appendChatMessage(payload);
        else if (event === 'verse_nav') followVerse(payload);
        else hearBus(payload);
      },
    },
  };
}

function end(how: SessionEvents['session_left']): void {
  release();
  // Where the user didn't choose to go, what was said last can still be read.
  if (!how.lostCode) thread = [];
  showThread();
  events.emit('session_left', how);
  events.emit('status', { state: 'left', code: null });
}

function release(): void {
  held?.line.close();
  held?.stopFollowingAccount();
  held = undefined;
  currentVerse = '';
  present = new Map();
  showPresence();
}

function identityOf(user: AccountUser | null): CostudyIdentity {
  const userId = user?.id ?? null;
  return { userId, name: nameForOthers(user), color: colorForUid(userId), key: userId };
}

function ownPresence() {
  const { userId, name, color } = identity;
  return { userId, name, color, currentVerse, ts: Date.now() };
}

function hearPresence(records: Map<string, unknown[]>): void {
  const now = new Map([...records].map(([key, [record]]) => [key, participantFrom(key, record)]));
  for (const [key, { name, color }] of hasHeardPresence ? now : []) {
    if (key !== identity.key && !present.has(key))
      appendChatMessage({ text: 'joined the session', name, color });
  }
  hasHeardPresence = true;
  setPresent(now);
}

/** Takes note of who is there. The user is among them before the channel says so. */
function setPresent(others: Map<string, CostudyParticipant>): void {
  present = others;
  const { key } = identity;
  if (key && !present.has(key)) present.set(key, participantFrom(key, ownPresence()));
  events.emit('presence', session.participants());
  showPresence();
}

function appendChatMessage(found: Payload): void {
  const message = chatRecordFrom(found);
  thread = [...thread, message];
  events.emit('chat_msg', message);
  // Many at once are drawn once.
  cancelAnimationFrame(threadFrame);
  threadFrame = requestAnimationFrame(showThread);
  // A sign-out has wiped the history a moment before the session hears of it.
  if (held && window.CloudAccount?.isSignedIn()) saveChatHistory(held.code, thread);
}

function followVerse(payload: Payload): void {
  const { side, fromKey } = payload;
  if (fromKey === PAGE) return;
  events.emit('verse_nav', payload);
  const [ref, canonical] = [asText(payload.ref), asText(payload.canonical)];
  if (!ref || !PLACE.test(canonical) || (side !== 'L' && side !== 'R')) return;
  // It is shown beside the user's own name: so it can only be a place.
  const verse = { ref: readReference(ref) ? ref : canonical, canonical };
  sharedChapter = chapterOf(verse.canonical);
  const [book, chapter] = sharedChapter.split('.');
  const isChapter = verse.canonical === sharedChapter;
  const message = isChapter
    ? { type: 'qv:navigate-chapter', book, chapter }
    : { type: 'qv:navigate-verse', ...verse };
  session._routingFromRemote = true;
  const panes = window.QvSplit?.panesToFollow(side, isChapter) ?? [];
  for (const pane of panes) {
    const frame = elements[pane] ?? document.querySelector<HTMLIFrameElement>(`#frame-${pane}`);
    frame?.contentWindow?.postMessage(message, location.origin);
  }
  setTimeout(() => {
    session._routingFromRemote = false;
  }, REMOTE_GUARD_MS);
  if (panes.length > 0) session.setCurrentVerse(verse.ref);
}

const chapterOf = (canonical: string) => canonical.split('.').slice(0, 2).join('.');

function hearBus({ event, data, fromUserId, fromKey }: Payload): void {
  if (fromKey === PAGE) return;
  events.emit('bus', {
    event: asText(event),
    data: recordIn(data),
    fromUserId: asText(fromUserId) || null,
    fromKey: asText(fromKey),
  });
}

function showPresence(): void {
  const list = elements.presenceList ?? document.getElementById('cs-presence-list');
  if (list) drawPresence(list, session.participants(), identity.userId);
}

function showThread(): void {
  const box = elements.chatThread ?? document.getElementById('cs-chat-thread');
  if (box) drawThread(box, thread, identity.userId);
}
