import type { SupabaseClient } from '@supabase/supabase-js';
import { isRefusal } from '../../lib/basics/errors';
import { throttled } from '../../lib/basics/timing';
import { asText, cut } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { colorForUid } from '../../shared/friends/core/presence';
import { loadChatHistory } from './chat-history';
import { chatRecordFrom, MAX_CHAT_LENGTH } from './records';
import type { CostudyChatRecord, CostudyIdentity } from './types';

/** On a bad line an answer may never come. */
const ANSWERS_WITHIN_MS = 15_000;
const RETRY_MS = 3000;
/** Later than this, only the user sends what couldn't be sent. */
const STILL_MEANT_MS = 60 * 60_000;
/** Several may speak at once, and somebody on and on. */
const READS_EVERY_MS = 300;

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
  /** What the service doesn't take, however often it is sent. */
  const refused = new Set<string | undefined>();
  let isOver = false;
  let retry: ReturnType<typeof setTimeout> | undefined;

  async function fetch(): Promise<void> {
    clearTimeout(retry);
    const { data, error } = await client
      .rpc('qv_costudy_chat', { p_code: code })
      .abortSignal(AbortSignal.timeout(ANSWERS_WITHIN_MS));
    if (isOver) return;
    if (error) return retryLater();
    take(parseList(data, messageFrom).toReversed());
    sayWaiting();
  }

  function retryLater(): void {
    clearTimeout(retry);
    retry = setTimeout(fetch, RETRY_MS);
  }

  /** The line is back: what it has kept from leaving goes by itself, unless it is old by now. */
  function sayWaiting(): void {
    const isDue = ({ id, state, ts }: CostudyChatRecord) =>
      state === 'unsent' && !refused.has(id) && Date.now() - ts < STILL_MEANT_MS;
    for (const { id, ts } of thread.filter(isDue)) if (id) sayAgain(id, ts);
  }

  function messageFrom({ id, author_id, author_name, body, said_at }: Record<string, unknown>) {
    const color = colorForUid(asText(author_id));
    return chatRecordFrom({ id, text: body, name: author_name, color, fromUserId: author_id, ts: said_at });
  }

  /** The service's times are everybody's. What it has is sent, also where only the answer was lost. */
  function take(said: CostudyChatRecord[]): void {
    const times = new Map(said.map(({ id, ts }) => [id, ts]));
    const known = new Set(thread.map(({ id }) => id));
    const fresh = said.filter(({ id }) => !known.has(id));
    const dated = thread.map((one) => {
      const ts = times.get(one.id);
      return ts ? { ...one, ts, state: undefined } : one;
    });
    show([...dated, ...fresh]);
    for (const message of fresh) onNew(message);
  }

  function add(message: CostudyChatRecord): void {
    show([...thread, message]);
    onNew(message);
  }

  function change(message: CostudyChatRecord, now: Partial<CostudyChatRecord>): void {
    show(thread.map((one) => (one.id === message.id ? { ...one, ...now } : one)));
  }

  function show(lines: CostudyChatRecord[]): void {
    const isWaiting = ({ state }: CostudyChatRecord) => Number(state !== undefined);
    thread = lines.sort((one, other) => isWaiting(one) - isWaiting(other) || one.ts - other.ts);
    onChange();
  }

  async function send(message: CostudyChatRecord): Promise<void> {
    const { error, status } = await client
      .rpc('qv_costudy_say', { p_id: message.id, p_code: code, p_text: message.text })
      .abortSignal(AbortSignal.timeout(ANSWERS_WITHIN_MS));
    if (isOver) return;
    change(message, { state: error ? 'unsent' : undefined });
    if (error) {
      if (isRefusal(status)) refused.add(message.id);
      else retryLater();
      return;
    }
    refresh();
    onSaid();
  }

  /** Tries again with what couldn't be sent. Only the user makes it new by that. */
  function sayAgain(id: string, ts = Date.now()): void {
    const message = thread.find((one) => one.id === id && one.state === 'unsent');
    if (!message) return;
    change(message, { state: 'sending', ts });
    void send(message);
  }

  const refresh = throttled(READS_EVERY_MS, fetch);

  return {
    thread: () => thread,
    /** The service's time of the last line that is here. */
    lastSaid: () => thread.findLast(({ id, state }) => id && !state)?.ts ?? 0,
    /** Reads what others have said. */
    refresh,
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
    sayAgain: (id: string) => sayAgain(id),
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
