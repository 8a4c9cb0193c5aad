import { clamp } from '../../lib/basics/values';

/**
 * A recording doesn't say where its verses begin, so its time is divided evenly among them. Both functions count
 * verses from 0.
 */
export function startOfVerse(index: number, verses: number, duration: number): number {
  return (duration * clamp(index, 0, verses - 1)) / verses;
}

export function verseAtTime(time: number, verses: number, duration: number): number {
  // A verse's calculated start may be rounded down, and must not be taken for the end of the one before.
  const rounding = 0.001;
  return Math.min(Math.floor((time / duration) * verses + rounding), verses - 1);
}
