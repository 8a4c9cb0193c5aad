import { parseLink } from '../../lib/links/resource';
import { addPinButtons } from '../core/pin-buttons';
import { eventOf, pinEvent } from '../core/pin-event';

/** Lets the timeline's events be shared. Answers with what ends that. */
export function joinTimeline(): () => void {
  return addPinButtons([
    {
      into: '#dlActions',
      className: 'tl-collab-pin',
      look: 'hub-btn-small',
      title: 'Pin this event to collaboration session',
      press() {
        const event = eventOf(parseLink(location).resource.id);
        return event && pinEvent(event);
      },
    },
  ]);
}
