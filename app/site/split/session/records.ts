import { asText, asTime, cut } from '../../lib/basics/values';
import { recordIn } from '../../lib/store/storage';
import { NO_COLOR, PRESENCE_COLORS, safeColor } from '../../shared/friends/core/presence';
import type { CostudyChatRecord, CostudyParticipant } from './types';

/** The letters and digits of a code, without I, O, 0 and 1, which are mistaken for each other. */
const CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;

export const MAX_CHAT_LENGTH = 500;
export const MAX_VERSE_LENGTH = 40;
const MAX_NAME_LENGTH = 254;

/** A new session's code. Nobody may guess it, for it is all that keeps strangers out. */
export function genCode(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(CODE_LENGTH));
  return Array.from(bytes, (byte) => CODE_ALPHABET[byte % CODE_ALPHABET.length]).join('');
}

/** Reads a line of the thread that a peer has sent, or that was stored. */
export function chatRecordFrom(found: Record<string, unknown>): CostudyChatRecord {
  return {
    text: cut(asText(found.text), MAX_CHAT_LENGTH),
    name: nameFrom(found.name),
    color: safeColor(found.color || NO_COLOR),
    fromUserId: asText(found.fromUserId) || asText(found.userId) || null,
    ts: asTime(found.ts) || Date.now(),
  };
}

export function participantFrom(key: string, found: unknown): CostudyParticipant {
  const { userId, name, color, currentVerse } = recordIn(found);
  return {
    userId: asText(userId) || null,
    name: nameFrom(name),
    color: safeColor(color || PRESENCE_COLORS[0]),
    currentVerse: cut(asText(currentVerse), MAX_VERSE_LENGTH),
    key,
  };
}

/** The time of day: "9:05 PM". */
export function formatTime(time: number): string {
  const date = new Date(time);
  const hour = date.getHours();
  return `${hour % 12 || 12}:${String(date.getMinutes()).padStart(2, '0')} ${hour < 12 ? 'AM' : 'PM'}`;
}

function nameFrom(found: unknown): string {
  return cut(asText(found), MAX_NAME_LENGTH) || 'Member';
}
