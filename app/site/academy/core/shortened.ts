import { cut } from '../../lib/basics/values';

/** The text, or the beginning of one that is longer, with three points in the place of its last letters. */
export function shortened(text: string | null | undefined, most: number): string {
  const whole = text ?? '';
  return whole.length > most ? `${cut(whole, most - 3)}...` : whole;
}
