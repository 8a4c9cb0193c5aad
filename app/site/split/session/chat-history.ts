import { parseList } from '../../lib/store/records';
import { readJson, removeKey, writeJson } from '../../lib/store/storage';
import { chatRecordFrom } from './records';
import type { CostudyChatRecord } from './types';

// What was said also stays on this device, under the session's code: with what couldn't be sent, and who has come.

const KEY_PREFIX = 'zan_costudy_chat_v1:';
const MAX_RECORDS = 200;
const MOST_CHATS = 5;
const MONTH_MS = 30 * 86_400_000;

/** The codes of the sessions in which something was said. */
export function keptChats(): string[] {
  const storage = window.safeLS ?? localStorage;
  const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '');
  return keys.filter((key) => key.startsWith(KEY_PREFIX)).map((key) => key.slice(KEY_PREFIX.length));
}

export function loadChatHistory(code: string): CostudyChatRecord[] {
  return parseList(readJson(KEY_PREFIX + code), chatRecordFrom).slice(-MAX_RECORDS);
}

export function saveChatHistory(code: string, thread: CostudyChatRecord[]): void {
  writeJson(KEY_PREFIX + code, thread.slice(-MAX_RECORDS));
}

/** Lets go of what was said long ago, in sessions to which no way back is offered. What couldn't be sent stays. */
export function forgetOldChats(): void {
  const lastSaid = (code: string) => loadChatHistory(code).at(-1)?.ts ?? 0;
  const old = keptChats()
    .map((code) => ({ code, at: lastSaid(code) }))
    .sort((one, other) => other.at - one.at)
    .slice(MOST_CHATS)
    .filter(({ at }) => at < Date.now() - MONTH_MS);
  for (const { code } of old)
    if (!loadChatHistory(code).some(({ state }) => state === 'unsent')) removeKey(KEY_PREFIX + code);
}
