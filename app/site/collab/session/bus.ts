import { createEmitter, tellAll } from '../../lib/basics/listeners';
import type { CollabEvents, ToolEvent } from '../core/events';

const BROADCAST_BUF_MAX = 20;

export type Bus = ReturnType<typeof createBus>;

/** Tells the page what happens in its session. Who starts to listen late still hears what the tools said last. */
export function createBus() {
  const events = createEmitter<CollabEvents>();
  let recent: ToolEvent[] = [];

  return {
    on<Name extends keyof CollabEvents>(name: Name, listener: (news: CollabEvents[Name]) => void) {
      if (name === 'broadcast' && recent.length > 0) {
        const missed = recent;
        setTimeout(() => {
          for (const event of missed) tellAll([listener as (event: ToolEvent) => void], event);
        });
      }
      return events.on(name, listener);
    },
    emit<Name extends keyof CollabEvents>(name: Name, news: CollabEvents[Name]): void {
      if (name === 'broadcast') recent = [...recent, news as ToolEvent].slice(-BROADCAST_BUF_MAX);
      events.emit(name, news);
    },
    forgetRecent(): void {
      recent = [];
    },
  };
}
