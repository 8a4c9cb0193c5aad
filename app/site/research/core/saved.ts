import { hash32 } from '../../lib/basics/hash';
import { changeTime } from '../../lib/store/latest';
import { isRecord, listIn, recordIn } from '../../lib/store/storage';
import { withGift } from '../../shared/friends/core/gift';
import {
  asSavedRecord,
  isReceived,
  normalizeSaved,
  type SavedItem,
  type SavedRecord,
} from '../../topics/core/saved-items';
import { explorerUrl } from './address';
import { mergeTurns } from './form';
import { applyMeta, changed, liveAmong } from './organise';
import { asFilters, asTurns, timeOf } from './parse';
import { isLive } from './sessions';
import { MAX_SHARED_TURNS, SNAPSHOT_SCHEMA } from './snapshot';
import { cleanTags, textOf } from './text';
import type { ChatSession, MetaPatch } from './types';

/** The list after a change, and the item that it was about. */
export interface Saving {
  list: SavedItem[];
  item: SavedItem;
}

/** What came with a friend's research. */
export interface ShareNote {
  senderName?: string | null;
  message?: string | null;
  sharedAt?: string | null;
}

/** Who has sent research, and what they said to it. */
export const giftOf = ({ senderName, sharedMessage }: SavedRecord): string =>
  withGift({ sender_name: textOf(senderName), message: textOf(sharedMessage) });

export const asSavedItem = (found: Record<string, unknown>, now: number): SavedItem =>
  normalizeSaved(asSavedRecord(found), now);

/** Whether an address means an item by this id: its own, or that which it has with the friend who sent it. */
export const isNamed = ({ id, sharedKey }: SavedRecord, named: string): boolean =>
  id === named || textOf(sharedKey).endsWith(explorerUrl('', named));

/** A copy for a caller to change. Most items are flat, and cloning 200 of them would take a frame's time. */
export function copyOf(item: SavedItem): SavedItem {
  return item.turns || item.search || item.filters
    ? structuredClone(item)
    : { ...item, tags: [...item.tags] };
}

/** What makes two records the same thing, whatever their ids and modes. */
function savedIdentity({ type, n = '', sharedKey, q = '', cat }: SavedItem): string {
  if (type === 'topic') return `topic:${n.toLowerCase()}`;
  if (textOf(sharedKey)) return `shared:${textOf(sharedKey)}`;
  return `search:${q.toLowerCase()}|${cat?.toLowerCase() ?? ''}`;
}

/** Saves a record, in place of the same one saved before. Tags, pin and folder stay only where they are passed. */
export function withSaved(list: SavedItem[], record: Record<string, unknown>, now: number): Saving {
  const item = asSavedItem(record, now);
  const live = list.filter(isLive);
  const target =
    live.find(({ id }) => id === item.id) ??
    live.find((other) => savedIdentity(other) === savedIdentity(item));
  return placed(list, item, target, now);
}

function placed(list: SavedItem[], given: SavedItem, target: SavedItem | undefined, now: number): Saving {
  if (target) {
    const { id, created, updated } = target;
    const item = { ...target, ...given, id, created, updated: changeTime(updated, now), deleted: false };
    return { list: list.map((other) => (other === target ? item : other)), item };
  }
  // An id names one record on all devices, so a deleted one gives way.
  const former = list.find(({ id }) => id === given.id);
  const item = { ...given, updated: changeTime(former?.updated, now), deleted: false };
  return { list: [item, ...list.filter(({ id }) => id !== item.id)], item };
}

export function withSavedMeta(list: SavedItem[], id: string, patch: MetaPatch, now: number): SavedItem[] {
  const own = Object.entries(patch).filter(([member]) => ['q', 'cat', 'n', 'mode'].includes(member));
  const change = { ...applyMeta(patch), ...asSavedRecord(Object.fromEntries(own)) };
  return changed(list, liveAmong([id]), () => change, now);
}

/**
 * Takes in a friend's research, which is a stranger's data. They may have gone on with it since they first sent it. The very
 * same list where all of it is there already.
 */
export function withShared(
  list: SavedItem[],
  snapshot: unknown,
  note: unknown,
  now: number,
): Saving | undefined {
  if (!isRecord(snapshot) || snapshot.schema !== SNAPSHOT_SCHEMA) return undefined;
  const item = sharedItem(snapshot, recordIn(note), now);
  const live = list.filter(isLive);
  const known = live.find(({ sharedKey }) => sharedKey === item.sharedKey);
  if (known) {
    const [joined, gifts] = [withTurnsOf(known, item, now), giftsOf(known, item)];
    const isSaid = gifts.sharedMessage === (textOf(known.sharedMessage) || null);
    const whole = isSaid ? joined : { ...joined, ...gifts, updated: changeTime(known.updated, now) };
    return { list: whole === known ? list : list.with(list.indexOf(known), whole), item: whole };
  }
  const namesake = live.find(({ id }) => id === item.id);
  // The same question may have been answered before, and those answers can't be had again.
  if (listIn(namesake?.turns).length === 0)
    return placed(list, { ...item, ...giftsOf(namesake, item) }, namesake, now);
  return placed(list, { ...item, id: idBeside(item) }, undefined, now);
}

/** One's own research that a friend gives back without a word, where it has all of that already. */
export function ownOf(sessions: ChatSession[], snapshot: unknown, note: unknown): ChatSession | undefined {
  const { sharedKey, turns } = recordIn(snapshot);
  if (textOf(recordIn(note).message)) return undefined;
  return sessions
    .filter((session) => isLive(session) && isNamed({ sharedKey }, session.id))
    .find((session) => mergeTurns(session.turns, asTurns(turns)) === session.turns);
}

/** Who has sent an item, and all that was said to it: it may have been sent again, and by somebody else. */
function giftsOf(item: SavedItem | undefined, copy: SavedItem) {
  const senderName = textOf(item?.senderName) || copy.senderName;
  const [said, words] = [textOf(item?.sharedMessage), textOf(copy.sharedMessage)];
  const added = words && (copy.senderName === senderName ? words : giftOf(copy));
  const isKnown = `\n\n${said}\n\n`.includes(`\n\n${added}\n\n`);
  return { senderName, sharedMessage: (isKnown ? said : [said, added].filter(Boolean).join('\n\n')) || null };
}

const idBeside = ({ id, sharedKey }: SavedItem) => `${id}_${hash32(textOf(sharedKey))}`;

/** An item with the turns that only another copy of it has; the very same one where there are none. */
export function withTurnsOf(item: SavedItem, copy: SavedItem, now: number): SavedItem {
  const own = asTurns(item.turns);
  const turns = mergeTurns(own, asTurns(copy.turns));
  return turns === own ? item : { ...item, turns, updated: changeTime(item.updated, now) };
}

/** An imported item with the id that it has in this list. Two friends' answers to one question begin with the same. */
export function withIdIn(list: SavedItem[], item: SavedItem): SavedItem {
  if (!isReceived(item) || listIn(item.turns).length === 0) return item;
  const same = list.filter(({ sharedKey }) => sharedKey === item.sharedKey);
  const known = same.find(isLive) ?? same[0];
  if (known) return { ...item, id: known.id };
  return list.some(({ id }) => id === item.id) ? { ...item, id: idBeside(item) } : item;
}

function sharedItem(
  snapshot: Record<string, unknown>,
  note: Record<string, unknown>,
  now: number,
): SavedItem {
  const title = textOf(snapshot.title);
  const mode = textOf(snapshot.mode) || 'ai';
  const kind = textOf(snapshot.kind) || 'chat';
  const createdAt = timeOf(snapshot.createdAt);
  const isTopic = kind === 'topic';
  const q = textOf(snapshot.q) || (isTopic ? '' : title || 'Shared research');
  return normalizeSaved({
    type: isTopic ? 'topic' : 'search',
    // Whatever its owner calls it, it is found by its name.
    ...(isTopic && { n: textOf(snapshot.n) || title || 'Shared topic' }),
    ...(q && { q }),
    title: title || 'Shared research',
    cat: textOf(snapshot.cat) || null,
    mode,
    tags: cleanTags([...cleanTags(snapshot.tags), 'Shared']),
    // A sender's clock must not keep the item at the head of the list for ever.
    created: Math.min(createdAt ?? now, now),
    updated: now,
    search: isRecord(snapshot.search) ? snapshot.search : null,
    filters: asFilters(snapshot.filters),
    turns: Array.isArray(snapshot.turns) ? asTurns(snapshot.turns).slice(-MAX_SHARED_TURNS) : null,
    source: 'shared',
    senderName: textOf(note.senderName) || null,
    sharedMessage: textOf(note.message) || null,
    sharedAt: textOf(note.sharedAt) || (timeOf(note.sharedAt) ?? null),
    // What is passed on stays the same thing, whoever has it from whom.
    sharedKey:
      textOf(snapshot.sharedKey) || [mode, kind, title, createdAt, textOf(snapshot.sourceUrl)].join('|'),
  });
}
