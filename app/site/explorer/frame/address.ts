import { withoutParameters } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';
import { type Mode, modeOfStored, nameInAddress, normalizeMode } from './mode-table';
import { hasResult } from './surface';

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
  return named ? modeOfStored(named) : undefined;
}

/** The mode of the present entry of the history. A recall leaves the address alone, and notes its mode beside it. */
export function modeOfEntry(): Mode {
  return normalizeMode(history.state?.mode) ?? modeOfAddress(location) ?? 'mode:standard';
}

export function topicOfAddress({ search, hash }: Address): string | undefined {
  return new URLSearchParams(search).get('topic') || fragmentValue(hash, 'topic');
}

/** What a step does to the history: nothing when it only follows Back or Forward. */
export type HistoryStep = 'push' | 'replace' | 'none';

/** What an entry of the history names: the question that its mode was asked, and the stored work that was opened there. */
interface Named {
  q: string | null;
  recalled?: string;
}

/** What each mode shows, as it was named when it came on the page. */
const shown = new Map<Mode, Named>();

export function namedHere(mode: Mode): Named {
  const query = new URLSearchParams(location.search);
  // After a recall, the address may still have the question of another mode.
  const isOwn = query.get('mode') === nameInAddress(mode);
  return { q: isOwn ? query.get('q') : null, recalled: history.state?.recalled };
}

export function noteShown(mode: Mode): void {
  shown.set(mode, namedHere(mode));
}

export function forgetShown(mode?: Mode): void {
  if (mode) shown.delete(mode);
  else shown.clear();
}

/** Names the question that a mode shows the answer to. A guide's passage stands in the fragment, and says the mode too. */
export function noteAsked(q: string, mode: Mode): void {
  writeAddress(mode === 'mode:passage' ? { q: null } : { mode: nameInAddress(mode), q });
  noteShown(mode);
}

/** Whether a mode shows what was found for a question. */
export const showsFound = (q: string, mode: Mode): boolean => hasResult(mode) && shown.get(mode)?.q === q;

/** Whether a mode shows what the present entry of the history names, if that names anything. */
export function showsEntry(mode: Mode): boolean {
  const [{ q, recalled }, last] = [namedHere(mode), shown.get(mode)];
  return (!q && !recalled) || (hasResult(mode) && last?.q === q && last.recalled === recalled);
}

/**
 * Notes the stored work that a mode shows, so that a reload and the way back from the reader find it. The address stays
 * as it was; the note goes with whatever changes that next.
 */
export function noteRecalled(id: string, mode: Mode): void {
  history.replaceState({ ...history.state, recalled: id, mode }, '');
  noteShown(mode);
}

/** What was noted when the page was left. Choosing the first mode writes the address, and so takes the note away. */
export const recalledBefore: string | undefined = history.state?.recalled;

/** Writes the topic into the address, and notes beside it where the page was before, with what was noted there. */
export function writeTopic(topic: string, mode: Mode, step: HistoryStep): void {
  const covered = topicOfAddress(location)
    ? history.state?.covered
    : { address: location.href, state: history.state };
  writeAddress({ topic, mode: nameInAddress(mode), q: null }, step, { topic, covered });
}

/** Names again what an open topic has covered, so that a reload finds it. */
export function leaveTopic(step: HistoryStep): void {
  const covered = history.state?.covered;
  if (step === 'push' && covered && topicOfAddress(location))
    history.pushState(covered.state, '', covered.address);
  else writeAddress({ topic: null }, step, {});
}

/** Sets parameters of the address, and removes those that are null. All else stays. */
export function writeAddress(
  changes: Record<string, string | null>,
  step: HistoryStep = 'replace',
  state: object = { ...history.state, recalled: undefined, mode: undefined },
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
  const changes: Record<string, string | null> = { mode: nameInAddress(mode) };
  let state: object | undefined;
  // A passage in the fragment would win over the mode.
  if (mode !== 'mode:passage') changes.pg = null;
  if (!initial) {
    // A reload must not ask the new mode what it hasn't been asked yet, but finds what it still shows.
    const { q = null, recalled } =
      mode === previous ? namedHere(mode) : (hasResult(mode) && shown.get(mode)) || {};
    changes.q = q;
    state = { ...history.state, recalled, mode: undefined };
  }
  if (mode === 'mode:history' && !initial)
    writeAddress({ ...changes, topic: null }, previous === mode ? 'replace' : 'push', state);
  else writeAddress(changes, 'replace', state);
}
