/*
 * Turns a measurement's repeated figures into one printed line and a verdict, both based on the
 * rounded median.
 */
import type { Measurement } from './measurement';

/** The line for a measurement's figures, and whether their median misses its target. */
export function judge(
  { name, unit = 'ms', target }: Omit<Measurement, 'run'>,
  figures: number[],
): { line: string; missed: boolean } {
  const figure = Math.round(median(figures));
  const measured = `  ${name.padEnd(40)}${String(figure).padStart(7)} ${unit}`;
  if (target === undefined) return { line: measured, missed: false };
  // Rates must reach the target, all other units must stay within it. NaN fails either comparison,
  // so a measurement without figures is missed.
  const [bound, met] = unit === '/s' ? ['at least', figure >= target] : ['at most', figure <= target];
  return { line: `${measured}   ${bound} ${target}${met ? '' : ': MISSED'}`, missed: !met };
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
