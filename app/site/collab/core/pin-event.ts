import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { phrase } from '../../lib/page/translate';
import { withBookName } from '../../timeline/core/books';
import { pinAndTell } from './pin-buttons';

export const eventOf = (id: string | undefined) => window.TIMELINE_EVENTS?.find((event) => event.id === id);

/** What a session tells of an event, in the language of this page. */
export function textOfEvent({ name, dateApprox, desc, refs }: BibleTimelineEvent): string {
  const about = `${name}${dateApprox && ` (${dateApprox})`} — ${desc}`;
  return `${about}\n${phrase(refs.map(withBookName).join('; '))}`;
}

export function pinEvent(event: BibleTimelineEvent): Promise<boolean> {
  const { id, name } = event;
  return pinAndTell(
    { kind: 'event', ref: name, text: textOfEvent(event), source: 'Timeline', meta: { id } },
    phrase`${name} pinned to session`,
  );
}
