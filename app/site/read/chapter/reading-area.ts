import { element } from '../elements';

/** How far the reading area is scrolled, as a whole percentage; 0 when it has nothing to scroll. */
export function scrolledPercent(): number {
  const { scrollTop, scrollHeight, clientHeight } = element('readWrap');
  const room = scrollHeight - clientHeight;
  return room > 0 ? Math.min(100, Math.round((scrollTop / room) * 100)) : 0;
}

export function scrollToPercent(percentage: number): void {
  const area = element('readWrap');
  area.scrollTop = ((area.scrollHeight - area.clientHeight) * percentage) / 100;
}
