import type { Indexed, Stroke } from '../core/map-set';

/** A dataset's lists, and `all` of their records in one. */
export function withAll<Lists extends Record<string, Indexed[]>>(lists: Lists): Lists & { all: Indexed[] } {
  return { ...lists, all: Object.values(lists).flat() };
}

export function dashed(color: string): Stroke {
  return { color, weight: 3.5, dashArray: '8 6' };
}
