import { scrollWithin } from '../page/page';

/**
 * Scrolls a list to one of its entries, given by a selector, and keeps that in sight until the user scrolls: others may yet
 * arrive above it, or get their true height. The next entry takes its place.
 */
export function createInSight(): (list: HTMLElement, entry: string) => void {
  let heights: ResizeObserver | undefined;
  const letScroll = () => heights?.disconnect();
  return (list, entry) => {
    letScroll();
    heights = new ResizeObserver(() => scrollWithin(list, list.querySelector<HTMLElement>(entry)));
    for (const part of list.children) heights.observe(part);
    for (const gesture of ['wheel', 'pointerdown', 'keydown'])
      list.addEventListener(gesture, letScroll, { once: true, passive: true });
  };
}
