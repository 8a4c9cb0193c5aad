import { createEmitter } from '../../lib/basics/listeners';
import { throttled } from '../../lib/basics/timing';
import { asText, asTime } from '../../lib/basics/values';
import { inWholePassages } from '../../lib/basics/wording';
import { publicLink } from '../../lib/links/resource';
import { createLine, type Line, type LineParts } from '../../lib/live/line';
import { phrase } from '../../lib/page/translate';
import { randomTail } from '../../lib/store/record-id';
import { recordIn } from '../../lib/store/storage';
import type { AccountUser } from '../../shared/account/types';
import { colorForUid, nameForOthers, PRESENCE_COLORS } from '../../shared/friends/core/presence';
import { codeIn, INVITATION } from '../core/invitation';
import { type Chat, createChat } from './chat';
import { forgetOldChats, keptChats, loadChatHistory, saveChatHistory } from './chat-history';
import { genCode, isLater, MAX_VERSE_LENGTH, participantFrom, placeFrom } from './records';
import type {
  CostudyBusMessage,
  CostudyChatRecord,
  CostudyIdentity,
  CostudyParticipant,
  CostudySession,
  SessionEvents,
  SharedPlace,
} from './types';
import { drawPresence, drawThread } from './views';

type Payload = Record<string, unknown>;

const BROADCASTS = ['verse_nav', 'chat_msg', 'csbus'] as const;
type Broadcast = (typeof BROADCASTS)[number];

const CODE = /^[A-Z\d]{4,40}$/;
const REMOTE_GUARD_MS = 50;
const HB_MS = 8000;
/** Whoever comes again so soon, as on a bad line, isn't announced each time: the talk would drown in it. */
const BACK_WITHIN_MS = 60_000;
/** Somebody may go from chapter to chapter on and on, and the page would do nothing but draw them. */
const FOLLOWS_EVERY_MS = 500;
/** What a peer does may change what the user tells of themselves, and somebody may do it on and on. */
const PRESENCE_EVERY_MS = 500;
/** So long what somebody says as they leave may take to the service. */
const LAST_WORDS_MS = 3000;

/** One account may be there with several windows, so a message names the page that it comes from. */
const PAGE = randomTail(8);
const events = createEmitter<SessionEvents & { bus: CostudyBusMessage }>();
const elements: Partial<Record<'presenceList' | 'chatThread', HTMLElement>> = {};

interface Held {
  code: string;
  /** Whether the code is surely right: the user has made it, or has met somebody by it. */
  isCodeKnown: boolean;
  line: Line<Broadcast>;
  chat: Chat;
  stopFollowingAccount(): void;
}

let identity = identityOf(null);
let held: Held | undefined;
let currentVerse = '';
/** Where all have gone last. Each page tells it, so that one that was away finds the others. */
let place: SharedPlace | undefined;
/** Who is there, by presence key. The list outlasts an outage, until the next channel has told. */
let present = new Map<string, CostudyParticipant>();
/** Whether the channel has told who is there. Those whom it names first are no newcomers. */
let hasHeardPresence = false;
/** When each of the others was last seen to come. */
const cameAt = new Map<string, number>();
let threadFrame = 0;
const goToPlace = throttled(FOLLOWS_EVERY_MS, showPlace);
const tellPresence = throttled(PRESENCE_EVERY_MS, () => held?.line.publishPresence());

export const session: CostudySession = {
  async start() {
    const code = genCode();
    await connect(code, true);
    return { code };
  },
  async join(typed) {
    const code = codeIn(asText(typed));
    if (!CODE.test(code)) throw new Error('Invalid code.');
    await connect(code, false);
  },
  leave: end,
  isActive: () => held !== undefined,
  getCode: () => held?.code ?? null,
  getPlace: () => place,
  getInviteUrl: () => (held ? publicLink(`/split/?${INVITATION}=${held.code}`) : ''),
  getIdentity: () => ({ ...identity }),
  kept: () =>
    keptChats().map((code) => ({ code, titles: [], lastUsed: loadChatHistory(code).at(-1)?.ts ?? 0 })),
  participants: () => [...present.values()],

  sendChat: (typed) => held?.chat.say(asText(typed)) ?? false,
  broadcastVerseNav(side, canonical, ref) {
    if (session._routingFromRemote) return false;
    const next = { side, canonical, ref, at: Math.max(Date.now(), (place?.at ?? 0) + 1) };
    const isSent = held?.line.send('verse_nav', { ...next, fromUserId: identity.userId }) ?? false;
    if (isSent) place = next;
    return isSent;
  },
  broadcastBus(event, data) {
    const { userId: fromUserId } = identity;
    const message = { event, data: data ?? {}, fromUserId, fromKey: PAGE, ts: Date.now() };
    return held?.line.send('csbus', message) ?? false;
  },
  setCurrentVerse(ref) {
    currentVerse = inWholePassages(asText(ref), MAX_VERSE_LENGTH);
    tellPresence();
  },

  onBus: (listener) => events.on('bus', listener),
  on: events.on,
  off: events.off,
  initUI(given) {
    Object.assign(elements, given);
    showPresence();
    showThread();
  },
  _routingFromRemote: false,
};

async function connect(code: string, isCodeKnown: boolean): Promise<void> {
  const account = window.CloudAccount;
  await account?.ready;
  const client = account?.getSupabaseClient();
  const user = account?.getUser();
  if (!account || !client || !user) throw new Error('Supabase not available. Sign in to use Co-Study.');

  release();
  forgetOldChats();
  identity = identityOf(user);
  place = undefined;
  return new Promise((resolve, reject) => {
    const line = createLine(client, lineParts(code, user.id, resolve, reject));
    const chat = createChat({
      code,
      self: identity,
      client,
      onNew: (message) => events.emit('chat_msg', message),
      onChange: keepThread,
      onSaid: () => line.send('chat_msg', {}),
    });
    const stopFollowingAccount = account.onAuthChange((next) => next?.id !== user.id && end());
    held = { code, isCodeKnown, line, chat, stopFollowingAccount };
    showThread();
    line.open();
  });
}

function lineParts(
  code: string,
  key: string,
  resolve: () => void,
  reject: (error: Error) => void,
): LineParts<Broadcast> {
  let hasBeenIn = false;
  return {
    channel: `split-costudy:${code}:live`,
    isPrivate: true,
    presence: { key, own: ownPresence, heartbeat: HB_MS, onChange: hearPresence },
    onConnecting() {
      hasHeardPresence = false;
      events.emit('status', { state: 'connecting', code });
    },
    onConnected() {
      hasBeenIn = true;
      setPresent(present);
      events.emit('status', { state: 'connected', code });
      // What was said on either side meanwhile, nobody may have been told.
      held?.chat.refresh();
      held?.line.send('chat_msg', {});
      resolve();
    },
    onFailure(status) {
      events.emit('status', { state: 'error', code });
      if (hasBeenIn) return;
      end();
      reject(new Error(phrase`Channel error: ${status}`));
    },
    broadcasts: {
      events: BROADCASTS,
      onHeard(event, payload, sender) {
        if (event === 'chat_msg') held?.chat.refresh();
        else if (event === 'verse_nav') hearPlace(recordIn(payload));
        else hearBus(recordIn(payload), sender);
      },
    },
  };
}

function end(): void {
  release();
  showThread();
  events.emit('session_left', {});
  events.emit('status', { state: 'left', code: null });
}

function release(): void {
  held?.line.close();
  held?.chat.end();
  held?.stopFollowingAccount();
  held = undefined;
  currentVerse = '';
  present = new Map();
  cameAt.clear();
  showPresence();
}

function identityOf(user: AccountUser | null): CostudyIdentity {
  const userId = user?.id ?? null;
  return { userId, name: nameForOthers(user), color: colorForUid(userId), key: userId };
}

function ownPresence() {
  const { userId, name, color } = identity;
  return { userId, name, color, currentVerse, place, saidAt: held?.chat.lastSaid(), ts: Date.now() };
}

function hearPresence(records: Map<string, unknown[]>): void {
  const now = new Map([...records].map(([key, [record]]) => [key, participantFrom(key, record)]));
  const newcomers = [...(hasHeardPresence ? now : [])].filter(
    ([key]) => key !== identity.key && !present.has(key),
  );
  for (const [key, { name, color }] of newcomers) {
    const isBack = Date.now() - (cameAt.get(key) ?? 0) < BACK_WITHIN_MS;
    cameAt.set(key, Date.now());
    if (!isBack) held?.chat.announce({ name, color }, 'joined the session');
  }
  hasHeardPresence = true;
  // Who has gone can't tell any more that there is a new line.
  if ([...present.keys()].some((key) => !now.has(key))) setTimeout(() => held?.chat.refresh(), LAST_WORDS_MS);
  setPresent(now);
  takeFreeColor();
  // Who was away, or has just come, goes where the others are.
  const places = [...records.values()].flat().flatMap((record) => placeFrom(recordIn(record).place) ?? []);
  const [latest] = places.sort((one, other) => (isLater(one, other) ? -1 : 1));
  if (latest) followTo(latest);
  // Before anybody has gone anywhere, they see what those read who were there.
  else if (newcomers.length > 0) window.QvSplit?.tellShown();
  // The word of a new line may have been lost on the way.
  const saidAt = Math.max(...[...records.values()].flat().map((record) => asTime(recordIn(record).saidAt)));
  if (held && saidAt > held.chat.lastSaid()) held.chat.refresh();
}

/** People are told apart by their colours: of two with the same one, the second by their ids takes another. */
function takeFreeColor(): void {
  const { key, color } = identity;
  const others = [...present.values()].filter((other) => other.key !== key);
  const isTaken = others.some((other) => other.color === color && String(other.key) < String(key));
  const free = PRESENCE_COLORS.find((wanted) => others.every((other) => other.color !== wanted));
  if (!isTaken || !free) return;
  identity.color = free;
  tellPresence();
}

/** Takes note of who is there. The user is among them before the channel says so. */
function setPresent(others: Map<string, CostudyParticipant>): void {
  present = others;
  const { key } = identity;
  if (key && !present.has(key)) present.set(key, participantFrom(key, ownPresence()));
  if (held && present.size > 1) held.isCodeKnown = true;
  events.emit('presence', session.participants());
  showPresence();
}

function keepThread(): void {
  // Many lines at once are drawn once.
  cancelAnimationFrame(threadFrame);
  threadFrame = requestAnimationFrame(showThread);
  // A sign-out has wiped the history a moment before the session hears of it.
  if (held && window.CloudAccount?.isSignedIn()) saveChatHistory(held.code, held.chat.thread());
}

function hearPlace(payload: Payload): void {
  events.emit('verse_nav', payload);
  const heard = placeFrom({ at: Date.now(), ...payload });
  if (heard) followTo(heard);
}

function followTo(next: SharedPlace): void {
  if (!isLater(next, place)) return;
  place = next;
  goToPlace(next);
}

/** Takes the reader to where a peer has gone, unless the user has gone on since. */
function showPlace(next: SharedPlace): void {
  if (next !== place) return;
  const { side, ref, canonical } = next;
  const [book, chapter] = chapterOf(canonical).split('.');
  const isChapter = canonical === chapterOf(canonical);
  const message = isChapter
    ? { type: 'qv:navigate-chapter', book, chapter, fromPeer: true }
    : { type: 'qv:navigate-verse', ref, canonical };
  session._routingFromRemote = true;
  const pane = window.QvSplit?.paneToFollow(side);
  const frame = document.querySelector<HTMLIFrameElement>(`#frame-${pane}`);
  frame?.contentWindow?.postMessage(message, location.origin);
  setTimeout(() => {
    session._routingFromRemote = false;
  }, REMOTE_GUARD_MS);
  if (pane) session.setCurrentVerse(ref);
}

const chapterOf = (canonical: string) => canonical.split('.').slice(0, 2).join('.');

/** The service names the sender. Where it can't, there is only what the message says. */
function hearBus({ event, data, fromUserId, fromKey }: Payload, sender: string | undefined): void {
  if (fromKey === PAGE) return;
  events.emit('bus', {
    event: asText(event),
    data: recordIn(data),
    fromUserId: sender ?? (asText(fromUserId) || null),
    fromKey: asText(fromKey),
    isVouchedFor: sender !== undefined,
  });
}

function showPresence(): void {
  const list = elements.presenceList ?? document.getElementById('cs-presence-list');
  if (list) drawPresence(list, session.participants(), identity.userId, held?.isCodeKnown ?? true);
}

function showThread(): void {
  const box = elements.chatThread ?? document.getElementById('cs-chat-thread');
  if (!box) return;
  const colorOf = ({ fromUserId, color }: CostudyChatRecord) => present.get(fromUserId ?? '')?.color ?? color;
  const thread = held?.chat.thread().map((line) => ({ ...line, color: colorOf(line) })) ?? [];
  drawThread(box, thread, identity.userId, (id) => held?.chat.sayAgain(id));
}
