import { osisKey } from '../../lib/bible/osis';
import type { VerseKey } from '../core/user-notes';

const MAX_LENGTH = 24;

/** The verses that the user has followed one from another, as OSIS keys; the last one is on screen. */
let chain: readonly string[] = [];
/** What the chain becomes when the reader arrives at the verse that was chosen, whose book may still have to come. */
let planned: readonly string[] = [];

export const currentChain = () => chain;

/** Follows a cross-reference. */
export function planNext(key: string): void {
  planned = key === chain.at(-1) ? chain : [...chain, key].slice(-MAX_LENGTH);
}

/** Goes back along the chain, to the entry at an index. */
export function planReturn(index: number): void {
  planned = chain.slice(0, index + 1);
}

/** Brings the chain in line with the verse on screen. Whoever came there by another way begins a new one. */
export function syncChain(place: VerseKey | null): void {
  const key = place && osisKey(place);
  if (key === chain.at(-1)) return;
  if (!key) chain = [];
  else if (key === planned.at(-1)) chain = planned;
  else if (key === chain.at(-2)) chain = chain.slice(0, -1);
  else chain = [key];
  planned = [];
}

export function clearChain(): void {
  chain = [];
}
