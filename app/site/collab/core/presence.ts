import { asText, asTime, cut } from '../../lib/basics/values';
import { inWholePassages } from '../../lib/basics/wording';
import { readPassages, writePassages } from '../../lib/bible/references';
import { recordIn } from '../../lib/store/storage';
import { PRESENCE_COLORS, safeColor } from '../../shared/friends/core/presence';
import { toolAt as keyAt, TOOLS } from '../../shared/tools/core/tools';
import type { PresencePayload } from './events';

const MAX_NAME_LENGTH = 254;
/** A document's id, "/" and a section's. */
const MAX_CONTEXT_LENGTH = 500;

/** The tool of a page, by the address's path. */
export function toolAt(path: string): string {
  const key = keyAt(path);
  return key && TOOLS[key].session ? key : 'unknown';
}

/**
 * Where a user is, out of what each of their pages says: the page that spoke last counts. The key is the user's id, for
 * which the service vouches; the rest is their own word.
 */
export function presenceOf(userId: string, pages: unknown[]): PresencePayload {
  const [newest = {}] = pages.map(recordIn).sort((one, other) => asTime(other.ts) - asTime(one.ts));
  return {
    userId,
    name: nameFrom(newest.name),
    color: colorFrom(newest.color),
    role: newest.role === 'facilitator' ? 'facilitator' : 'contributor',
    tool: cut(asText(newest.tool), 40) || 'unknown',
    context: cut(asText(newest.context), MAX_CONTEXT_LENGTH),
    passage: passageFrom(newest.passage),
    ts: asTime(newest.ts),
  };
}

function nameFrom(found: unknown): string {
  return cut(asText(found).trim(), MAX_NAME_LENGTH) || 'Member';
}

const passageFrom = (found: unknown) =>
  writePassages(readPassages(inWholePassages(asText(found), MAX_CONTEXT_LENGTH)));

export function colorFrom(found: unknown): string {
  return safeColor(found || PRESENCE_COLORS[0]);
}
