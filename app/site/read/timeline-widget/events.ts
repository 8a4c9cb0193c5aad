import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { eraColor } from '../../timeline/core/eras';

/** An event by its id; nothing when the script with the table of events could not be loaded. */
export function findEvent(id: string): BibleTimelineEvent | undefined {
  return typeof TIMELINE_EVENTS === 'undefined'
    ? undefined
    : TIMELINE_EVENTS.find((event) => event.id === id);
}

export function eraStyle(era: string): string {
  return `--era: ${eraColor(era)}`;
}
