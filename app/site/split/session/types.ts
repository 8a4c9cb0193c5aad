import type { Side } from '../core/layout';
import type { VerseNames } from '../core/verse-names';

/**
 * People who study together, each on their own split page. They meet on a channel of the hosted service, which keeps
 * nothing of it but their talk: the code is the whole key. Outages end nothing, however long they are.
 */
export interface CostudySession {
  /** `start` and `join` fulfil once the service has confirmed, and reject with a message for the user. */
  start(): Promise<{ code: string }>;
  join(code: string): Promise<void>;
  leave(): void;
  /** From the first attempt to connect until the end, through outages too. */
  isActive(): boolean;
  getCode(): string | null;
  /** To which all have gone last. */
  getPlace(): VerseNames | undefined;
  /** Empty without a session. */
  getInviteUrl(): string;
  getIdentity(): CostudyIdentity;
  /** The sessions in which something was said. */
  kept(): KeptSession[];
  participants(): CostudyParticipant[];

  /** False for a text that says nothing. What can't be sent stays in the thread, and says so. */
  sendChat(text: string): boolean;
  /**
   * This and the next say whether the message went out: during an outage none does.
   *
   * Takes every peer to the verse, or to a chapter: "ROM.8". It opens in the same pane, unless only the other shows a
   * reader.
   */
  broadcastVerseNav(side: Side, canonical: string, ref: string): boolean;
  broadcastBus(event: string, data?: object): boolean;
  /** Shows beside the user's name. */
  setCurrentVerse(ref: string): void;

  /** The returned function unregisters. */
  onBus(listener: (message: CostudyBusMessage) => void): () => void;
  on<Name extends keyof SessionEvents>(name: Name, listener: (news: SessionEvents[Name]) => void): void;
  off<Name extends keyof SessionEvents>(name: Name, listener: (news: SessionEvents[Name]) => void): void;

  /** What it isn't given, the session finds on the page by its id. */
  initUI(elements: { presenceList?: HTMLElement; chatThread?: HTMLElement }): void;
  /** A peer's verse has just been sent into a pane: what that pane reports now must not go back. */
  _routingFromRemote: boolean;
}

declare global {
  interface Window {
    CostudySession?: CostudySession;
  }
}

/** A session of which the device has kept something. */
export interface KeptSession {
  code: string;
  /** Of its documents. */
  titles: string[];
  lastUsed: number;
}

export interface SessionEvents {
  status: CostudyStatus;
  presence: CostudyParticipant[];
  verse_nav: Record<string, unknown>;
  /** Each new line of the thread; none of the stored ones. */
  chat_msg: CostudyChatRecord;
  session_left: Record<string, never>;
}

export interface CostudyStatus {
  state: 'connecting' | 'connected' | 'error' | 'left';
  code: string | null;
}

export interface CostudyIdentity {
  userId: string | null;
  name: string;
  color: string;
  /** The name under which the channel knows the user. Null before the first session. */
  key: string | null;
}

export interface CostudyParticipant extends CostudyIdentity {
  currentVerse: string;
}

/** A chapter or a verse that somebody has opened for all, and in which of their panes. */
export interface SharedPlace {
  side: Side;
  /** "ACT.2.38" */
  canonical: string;
  /** "Acts 2:38" */
  ref: string;
  at: number;
}

export interface CostudyChatRecord {
  /** None for what only this page says, such as who has come. */
  id?: string;
  /** None where the service has it. */
  state?: 'sending' | 'unsent';
  text: string;
  name: string;
  color: string;
  fromUserId: string | null;
  ts: number;
}

/** What others send over the session. Its data is a peer's word: to be checked like all that comes from outside. */
export interface CostudyBusMessage {
  event: string;
  data: Record<string, unknown>;
  fromUserId: string | null;
  fromKey: string;
  /** Whether the service vouches for the sender, or only the message itself names them. */
  isVouchedFor: boolean;
}
