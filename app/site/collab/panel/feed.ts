import { growingList } from '../../lib/ui/growing-list';
import type { CollabMessage } from '../core/rows';

const MESSAGES_AT_ONCE = 30;
/** How near to its end the feed follows what is said. */
const NEAR_END = 40;

/** The last of what was said in a session, and earlier messages as somebody scrolls up to them. */
export function createFeed(find: () => HTMLElement | null, draw: () => void) {
  const growing = growingList(MESSAGES_AT_ONCE, null, draw, { upwards: true });
  let shown: CollabMessage[] = [];

  function scrollToEnd(): void {
    const feed = find();
    if (feed) feed.scrollTop = feed.scrollHeight;
  }

  return {
    scrollToEnd,
    /** Whoever reads at the end sees what comes. What anybody reads further up stays in its place. */
    drawWith(messages: CollabMessage[], render: (shown: CollabMessage[]) => void): void {
      const feed = find();
      const isAtEnd = !feed || feed.scrollHeight - feed.scrollTop - feed.clientHeight < NEAR_END;
      const first = isAtEnd ? null : (feed.firstElementChild as HTMLElement);
      const top = first?.offsetTop ?? 0;
      const readFrom = first ? messages.findIndex(({ id }) => id === shown[0]?.id) : messages.length;
      shown = growing.begin(messages, messages.length - readFrom);
      render(shown);
      if (isAtEnd) scrollToEnd();
      else if (first) feed.scrollTop += first.offsetTop - top;
      growing.followEnd(find());
    },
  };
}
