import type { BibleTimelineEvent } from '../../bible/timeline-events';

/** What other tools get to know of an event, below its name: when it was, and what happened. */
export const tellingOf = ({ dateApprox, desc }: BibleTimelineEvent): string =>
  [dateApprox, desc].filter(Boolean).join('\n');
