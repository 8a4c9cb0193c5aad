import { asText, cut } from '../../lib/basics/values';
import type { SectionLock, SectionLocks } from '../core/events';

const LOCK_TTL_MS = 12_000;
const SWEEP_MS = 3000;
const MAX_KEY_LENGTH = 500;

export type Sender = Omit<SectionLock, 'ts'>;

/** Who is writing in which section. A lock that isn't renewed ends by itself, for its holder may have gone. */
export function createLocks(onChange: (locks: SectionLocks) => void) {
  let locks = new Map<string, SectionLock>();
  let sweeping: ReturnType<typeof setInterval> | undefined;
  const tell = () => onChange(Object.fromEntries(locks));

  function sweep(): void {
    const held = [...locks].filter(([, { ts }]) => Date.now() - ts <= LOCK_TTL_MS);
    if (held.length === locks.size) return;
    locks = new Map(held);
    tell();
  }

  function take(key: string, holder: Sender): void {
    locks.set(key, { ...holder, ts: Date.now() });
    sweeping ??= setInterval(sweep, SWEEP_MS);
    tell();
  }

  /** Somebody else may have taken the section since: their lock stays. */
  function release(key: string, userId: string): void {
    if (locks.get(key)?.userId === userId) locks.delete(key);
    tell();
  }

  return {
    take,
    release,
    /** What a peer says of a section where they write, or have written. */
    hear(said: Record<string, unknown>, by: Sender): void {
      const key = cut(asText(said.sectionId), MAX_KEY_LENGTH);
      if (said.release) release(key, by.userId);
      else if (key) take(key, by);
    },
    /** Of those on a channel that is closed, nobody tells any more when they stop. */
    clear(): void {
      clearInterval(sweeping);
      sweeping = undefined;
      if (locks.size === 0) return;
      locks.clear();
      tell();
    },
  };
}
