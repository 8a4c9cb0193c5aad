import type { Passage } from './places';
import type { PlayerEvent } from './state';

/** Reads a chapter aloud on the reader page until the signal ends it. Undefined when it can't, or needn't any more. */
export type Voice = (passage: Passage, signal: AbortSignal, tell: Tell) => Promise<Reading | undefined>;

/** A chapter that is being read. */
export interface Reading {
  pause(): void;
  resume(): void;
  setRate(rate: number): void;
}

export type News = PlayerEvent | { type: 'ended' } | { type: 'failed' };
export type Tell = (news: News) => void;
