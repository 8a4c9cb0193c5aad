import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { phrase } from '../../lib/page/translate';
import { withBookName } from '../../timeline/core/books';
import { pinAndTell } from './pin-buttons';

export const eventOf = (id: string | undefined) => window.TIMELINE_EVENTS?.find((event) => event.id === id);

export function pinEvent({ id, name, dateApprox, desc, refs }: BibleTimelineEvent): Promise<boolean> {
  const about = `${name}${dateApprox && ` (${dateApprox})`} — ${desc}`;
  const text = `${about}\n${refs.map(withBookName).join('; ')}`;
  return pinAndTell(
    { kind: 'event', ref: name, text, source: 'Timeline', meta: { id } },
    phrase`${name} pinned to session`,
  );
}
