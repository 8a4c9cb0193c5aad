import type { SupabaseClient } from '@supabase/supabase-js';
import { debounced } from '../../lib/basics/timing';
import { asText, cut } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { colorForUid } from '../../shared/friends/core/presence';
import { loadChatHistory } from './chat-history';
import { chatRecordFrom, MAX_CHAT_LENGTH } from './records';
import type { CostudyChatRecord, CostudyIdentity } from './types';

/** On a bad line an answer may never come. */
const ANSWERS_WITHIN_MS = 15_000;
const RETRY_MS = 3000;
/** Several may speak at once. */
const SOON_MS = 50;

interface ChatParts {
  code: string;
  self: CostudyIdentity;
  client: SupabaseClient;
  /** Hears each new line; none that was stored on the device. */
  onNew(message: CostudyChatRecord): void;
  /** The thread is another. */
  onChange(): void;
  /** The service has new words of the user: the others may fetch them. */
  onSaid(): void;
}

/**
 * What is said in a session. The service keeps it, and knows whose word each is: so those who were away, or come late,
 * read what all the others do.
 */
export function createChat({ code, self, client, onNew, onChange, onSaid }: ChatParts) {
  let thread = loadChatHistory(code);
  let isOver = false;
  let retry: ReturnType<typeof setTimeout> | undefined;

  async function fetch(): Promise<void> {
    clearTimeout(retry);
    const { data, error } = await client
      .rpc('qv_costudy_chat', { p_code: code })
      .abortSignal(AbortSignal.timeout(ANSWERS_WITHIN_MS));
    if (isOver) return;
    if (error) retry = setTimeout(fetch, RETRY_MS);
    else parseList(data, messageFrom).toReversed().forEach(take);
  }

  function messageFrom({ id, author_id, author_name, body, said_at }: Record<string, unknown>) {
    const color = colorForUid(asText(author_id));
    return chatRecordFrom({ id, text: body, name: author_name, color, fromUserId: author_id, ts: said_at });
  }

  function take(message: CostudyChatRecord): void {
    const known = thread.find(({ id }) => id === message.id);
    if (!known) add(message);
    // It had arrived, and only the answer was lost.
    else if (known.state) change(known, { state: undefined });
  }

  function add(message: CostudyChatRecord): void {
    thread = [...thread, message];
    onNew(message);
    onChange();
  }

  function change(message: CostudyChatRecord, now: Partial<CostudyChatRecord>): void {
    thread = thread.map((one) => (one.id === message.id ? { ...one, ...now } : one));
    onChange();
  }

  async function send(message: CostudyChatRecord): Promise<void> {
    const { error } = await client
      .rpc('qv_costudy_say', { p_id: message.id, p_code: code, p_text: message.text })
      .abortSignal(AbortSignal.timeout(ANSWERS_WITHIN_MS));
    if (isOver) return;
    change(message, { state: error ? 'unsent' : undefined });
    if (!error) onSaid();
  }

  return {
    thread: () => thread,
    /** Reads what others have said. */
    refresh: debounced(SOON_MS, fetch),
    /** False for a text that says nothing. */
    say(typed: string): boolean {
      const text = cut(typed.trim(), MAX_CHAT_LENGTH);
      if (!text) return false;
      const { name, color, userId: fromUserId } = self;
      const id = crypto.randomUUID();
      const message = { id, text, name, color, fromUserId, ts: Date.now(), state: 'sending' } as const;
      add(message);
      void send(message);
      return true;
    },
    /** Tries again with what couldn't be sent. It stands last now, as it will for the others. */
    sayAgain(id: string): void {
      const message = thread.find((one) => one.id === id && one.state === 'unsent');
      if (!message) return;
      thread = [...thread.filter((one) => one !== message), { ...message, ts: Date.now() }];
      change(message, { state: 'sending' });
      void send(message);
    },
    /** A line of this page's own. */
    announce: ({ name, color }: Pick<CostudyIdentity, 'name' | 'color'>, text: string) =>
      add(chatRecordFrom({ text, name, color })),
    end(): void {
      isOver = true;
      clearTimeout(retry);
    },
  };
}

export type Chat = ReturnType<typeof createChat>;
