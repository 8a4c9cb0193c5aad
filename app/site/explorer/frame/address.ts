import { withoutParameters } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';
import { bareName, type Mode, normalizeMode } from './mode-table';

type Address = Pick<Location, 'search' | 'hash'>;

/** The value of one of the fragment's `&`-separated parts. */
export function fragmentValue(hash: string, name: string): string | undefined {
  const value = new RegExp(`[#&]${name}=([^&]*)`).exec(hash)?.[1];
  return value && decoded(value);
}

/**
 * The mode that an address names; none where it leaves the mode open. A passage in the fragment wins over the query.
 */
export function modeOfAddress({ search, hash }: Address): Mode | undefined {
  if (fragmentValue(hash, 'pg') !== undefined) return 'mode:passage';
  const named = new URLSearchParams(search).get('mode');
  return named ? (normalizeMode(named) ?? 'mode:standard') : undefined;
}

export function topicOfAddress({ search, hash }: Address): string | undefined {
  return new URLSearchParams(search).get('topic') || fragmentValue(hash, 'topic');
}

/** What a step does to the history: nothing when it only follows Back or Forward. */
export type HistoryStep = 'push' | 'replace' | 'none';

/**
 * Notes the stored session that is on show, so that a reload and the way back from the reader find it. The address stays
 * as it was; the note goes with whatever changes that next.
 */
export function noteRecalled(id: string): void {
  history.replaceState({ ...history.state, recalled: id }, '');
}

/** What was noted when the page was left. Choosing the first mode writes the address, and so takes the note away. */
export const recalledBefore: string | undefined = history.state?.recalled;

/** Where the page was when a topic was opened over it, with what was noted there. */
let covered: { address: string; state: unknown } | undefined;

export function writeTopic(topic: string, step: HistoryStep): void {
  if (!topicOfAddress(location)) covered = { address: location.href, state: history.state };
  writeAddress({ topic, q: null }, step, { topic });
}

/** Names again what an open topic has covered, so that a reload finds it. */
export function leaveTopic(step: HistoryStep): void {
  if (step === 'push' && covered && topicOfAddress(location))
    history.pushState(covered.state, '', covered.address);
  else writeAddress({ topic: null }, step, {});
}

/** Sets parameters of the address, and removes those that are null. All else stays. */
export function writeAddress(
  changes: Record<string, string | null>,
  step: HistoryStep = 'replace',
  state: unknown = { ...history.state, recalled: undefined },
): void {
  if (step === 'none') return;
  const address = new URL(location.href);
  for (const [name, value] of Object.entries(changes)) {
    if (value === null) address.searchParams.delete(name);
    else address.searchParams.set(name, value);
  }
  // What a link has put there goes too, or it would open again at every reload.
  const left = ['topic', 'pg'].filter((name) => name in changes);
  if ('q' in changes) {
    // Another question takes the place of the one below the topic, and a sign-out leaves none.
    if (!changes.topic) covered = undefined;
    address.searchParams.delete('item');
    left.push('chat', 'dr', 'trace');
  }
  address.hash = withoutParameters(address.hash, ...left);
  // The same address is never pushed twice, since one press of Back would then do nothing.
  if (step === 'push' && address.href !== location.href) history.pushState(state, '', address);
  else history.replaceState(state, '', address);
}

/** Writes the mode into the address. Only the way into Biblical History is a step that Back undoes. */
export function updateModeUrl(mode: Mode, previous: Mode, initial: boolean): void {
  const left: Record<string, null> = {};
  // A passage in the fragment would win over the mode.
  if (mode !== 'mode:passage') left.pg = null;
  // The new mode hasn't been asked yet, and a reload must not ask it.
  if (mode !== previous && !initial) left.q = null;
  if (mode === 'mode:history' && !initial) {
    writeAddress({ ...left, mode: 'history', topic: null }, previous === mode ? 'replace' : 'push');
  } else {
    writeAddress({ ...left, mode: mode === 'mode:standard' ? null : bareName(mode) });
  }
}
