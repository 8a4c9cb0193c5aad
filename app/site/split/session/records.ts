import { asText, asTime, cut } from '../../lib/basics/values';
import { inWholePassages } from '../../lib/basics/wording';
import { readPassages, writePassages } from '../../lib/bible/references';
import { recordIn } from '../../lib/store/storage';
import { NO_COLOR, PRESENCE_COLORS, safeColor } from '../../shared/friends/core/presence';
import type { CostudyChatRecord, CostudyParticipant, SharedPlace } from './types';

/** The letters and digits of a code, without I, O, 0 and 1, which are mistaken for each other. */
const CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const CODE_LENGTH = 6;

export const MAX_CHAT_LENGTH = 500;
export const MAX_VERSE_LENGTH = 40;
const MAX_NAME_LENGTH = 254;
/** Of a reference that a peer names. Whoever follows tells it to the others, beside their own name. */
const MAX_REF_LENGTH = 200;

/** A new session's code. Nobody may guess it, for it is all that keeps strangers out. */
export function genCode(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(CODE_LENGTH));
  const code = Array.from(bytes, (byte) => CODE_ALPHABET[byte % CODE_ALPHABET.length]).join('');
  // Digits alone lead to a session of the other kind.
  return /[A-Z]/.test(code) ? code : genCode();
}

/** Reads a line of the thread that the service has given, or that was stored. */
export function chatRecordFrom(found: Record<string, unknown>): CostudyChatRecord {
  return {
    id: asText(found.id) || undefined,
    text: cut(asText(found.text), MAX_CHAT_LENGTH),
    name: nameFrom(found.name),
    color: safeColor(found.color || NO_COLOR),
    fromUserId: asText(found.fromUserId) || asText(found.userId) || null,
    ts: asTime(found.ts) || Date.now(),
    // The page that was sending it has gone.
    state: found.state ? 'unsent' : undefined,
  };
}

/** Reads what a participant tells of themselves. The key is their user id, for which the service vouches. */
export function participantFrom(key: string, found: unknown): CostudyParticipant {
  const { name, color, currentVerse } = recordIn(found);
  const verse = inWholePassages(asText(currentVerse), MAX_VERSE_LENGTH);
  return {
    userId: key,
    name: nameFrom(name),
    color: safeColor(color || PRESENCE_COLORS[0]),
    currentVerse: inWholePassages(referenceIn(verse) || verse, MAX_VERSE_LENGTH),
    key,
  };
}

/** A place as people name it: "Acts 2:38" for "ACT.2.38". Empty for what is no place. */
const referenceIn = (text: string) => (text.length > MAX_REF_LENGTH ? '' : writePassages(readPassages(text)));

/** A chapter or a verse, such as "ACT.2.38". */
const KEY = /^[a-z\d]{3}\.\d{1,3}\b[\w.-]{0,20}$/i;
/** No clock is wrong by more. */
const DAY_MS = 86_400_000;

/**
 * Reads the place to which a peer has gone. It is shown beside the user's own name: so it can only be a place. One without
 * a sound time would be news again and again.
 */
export function placeFrom(found: unknown): SharedPlace | undefined {
  const { side, canonical, ref, at } = recordIn(found);
  const [key, time] = [asText(canonical), asTime(at)];
  const name = [asText(ref), key].map(referenceIn).find(Boolean);
  if (!name || !KEY.test(key) || (side !== 'L' && side !== 'R')) return undefined;
  if (time === 0 || time > Date.now() + DAY_MS) return undefined;
  return { side, canonical: key, ref: name, at: time };
}

/** Whether a place is the later one. Of two that were opened at once, all pages choose the same. */
export function isLater(place: SharedPlace, than: SharedPlace | undefined): boolean {
  if (!than || place.at !== than.at) return place.at > (than?.at ?? 0);
  return place.canonical > than.canonical;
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
