/** The events of the timeline on the map, for a range of years. */

import { addStyle } from '../lib/page/page';
import { startOnce } from './core/study/study-tool';
import css from './study/scrubber/eras.css';
import { onTimelineButton } from './study/scrubber/markers';
import { createScrubber } from './study/scrubber/scrubber';

export interface AtlasEraScrubber {
  version: 1;
  open(): void;
  /** The events stay on the map. */
  close(): void;
  /** Years are negative before Christ. */
  setRange(min: number | string, max: number | string): void;
  /** Both as a pair and by name; null before there is a range. */
  currentRange(): (number | null)[] & { min: number | null; max: number | null };
}

export interface AtlasEventFocus {
  version: 1;
  /** Brings an event onto the map, and opens its popup. It stands there alone, unless the panel shows a range of them. */
  focus(eventId: string): Promise<void>;
  /** The id of the event that stands alone on the map; empty without one. */
  focused(): string;
}

declare global {
  interface Window {
    AtlasEraScrubber?: AtlasEraScrubber;
    AtlasEventFocus?: AtlasEventFocus;
  }
}

startOnce('Scrubber', () => {
  addStyle('atlas-scrubber-style', css);
  const { open, close, isInSight, setRange, currentRange, focus, focused } = createScrubber();
  window.AtlasEraScrubber = { version: 1, open, close, setRange, currentRange };
  window.AtlasEventFocus = { version: 1, focus, focused };
  window.AtlasTools?.mount('btnEra', { key: 'era' }, () => (isInSight() ? close() : open()));
  document.addEventListener('click', onTimelineButton);
});
