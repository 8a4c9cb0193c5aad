import type { Position } from '../core/address';

const MAX_LENGTH = 24;

type Chain = readonly Position[];

/** The passages that the user has followed one from another; the last one is what is selected. */
let chain: Chain = [];
/** What the chain becomes when the reader arrives at the passage that was chosen, whose book may still have to come. */
let planned: Chain = [];

export const currentChain = () => chain;

/** Whether a chain ends at the verse with which a passage begins. How far that goes may have changed since. */
const endsAt = (way: Chain, { bid, c, v }: Position) => {
  const last = way.at(-1);
  return last?.bid === bid && last.c === c && last.v === v;
};

/** Follows a cross-reference. */
export function planNext(passage: Position): void {
  planned = endsAt(chain, passage) ? chain : [...chain, passage].slice(-MAX_LENGTH);
}

/** Goes back along the chain, to the entry at an index. */
export function planReturn(index: number): void {
  planned = chain.slice(0, index + 1);
}

/** Brings the chain in line with what is selected. Whoever came there by another way begins a new one. */
export function syncChain(selected: Position | null): void {
  const way = selected && [chain, planned, chain.slice(0, -1)].find((one) => endsAt(one, selected));
  if (way !== chain) planned = [];
  chain = selected ? [...(way ?? []).slice(0, -1), selected] : [];
}

export function clearChain(): void {
  chain = [];
}
