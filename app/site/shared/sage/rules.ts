import { clamp } from '../../lib/basics/values';
import { asSageState, type SageState, sageDefault } from '../../lib/page/sage-state';
import { phrase } from '../../lib/page/translate';

const levels = [
  { label: 'Large', scale: '115%' },
  { label: 'Larger', scale: '130%' },
  { label: 'Extra Large', scale: '145%' },
  { label: 'Maximum', scale: '160%' },
];

export const LAST_LEVEL = levels.length;

export function scaleOf(level: number): string {
  return levels[level - 1]?.scale ?? '';
}

/** A level as people read it: "Larger (130%)". */
export function summaryOf(level: number): string {
  return `${phrase(levels[level - 1]?.label ?? '')} (${scaleOf(level)})`;
}

export function statusOf({ enabled, level }: SageState): string {
  return enabled ? phrase`Zove Vove is on at ${summaryOf(level)}.` : phrase('Zove Vove is off.');
}

/** The nearest level to what a caller asks for. */
export function nearestLevel(asked: unknown): number {
  const level = Number.parseInt(String(asked), 10);
  return Number.isNaN(level) ? sageDefault.level : clamp(level, 1, LAST_LEVEL);
}

/** The level one step smaller or larger. While the display is off, the step starts at the default level. */
export function steppedLevel({ enabled, level }: SageState, delta: number): number {
  return nearestLevel((enabled ? level : sageDefault.level) + (delta < 0 ? -1 : 1));
}

/** Which of two devices' choices holds: the later one, and the account's when both are as old. */
export function laterState(local: SageState, received: unknown): SageState {
  const remote = asSageState(received);
  return remote && remote.updatedAt >= local.updatedAt ? remote : local;
}
