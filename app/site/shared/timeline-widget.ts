import { addTimelineBox, refresh } from '../read/timeline-widget/box';
import { gotoRef, showDetail } from '../read/timeline-widget/detail';

/** Lists the events of the book that the reader shows, in a box of its study rail. */
export interface QvTimeline {
  /** Opens a dialog that tells about the event. */
  showDetail(eventId: string): void;
  /** Closes the dialog, and takes the reader to a reference of an event: "GEN 1:1". */
  gotoRef(ref: string): void;
  /** Opens the page with all events. */
  openFull(): void;
  /** Draws the box for the book on screen. */
  refresh(): void;
}

declare global {
  interface Window {
    QvTimeline?: QvTimeline;
  }
}

window.QvTimeline = {
  showDetail,
  gotoRef,
  openFull: () => void window.open('/timeline/', '_blank', 'noopener'),
  refresh,
};
addTimelineBox();
