import { parseLink } from '../../lib/links/resource';
import { addPinButtons, pinAndTell } from '../core/pin-buttons';
import { textIn } from '../core/text-in';

/** Lets the timeline's events be shared. Answers with what ends that. */
export function joinTimeline(): () => void {
  return addPinButtons([
    {
      into: '#dlActions',
      className: 'tl-collab-pin',
      look: 'hub-btn-small',
      title: 'Pin this event to collaboration session',
      press() {
        const [name = '', date, about] = ['#dlName', '#dlDate', '#dlDesc'].map((part) =>
          textIn(document.body, part),
        );
        const text = `${name}${date && ` (${date})`} — ${about}`;
        return pinAndTell(
          {
            kind: 'event',
            ref: name,
            text,
            source: 'Timeline',
            meta: { id: parseLink(location).resource.id },
          },
          `${name} pinned to session`,
        );
      },
    },
  ]);
}
