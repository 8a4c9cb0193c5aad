import { asText } from '../../lib/basics/values';
import { withEllipsis } from '../../lib/basics/wording';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollabBringStudy } from '../../shared/collab-bringyourstudy';
import type { ToolEvent } from '../core/events';
import { whileInSession } from '../core/hook';
import { openBringStudy } from './dialog';
import { openOwnWork } from './own-work';

/** When the user is asked what they bring, after a session has begun on the page. */
const ASKS_AFTER_MS = 1500;
/** Held while one of the user's pages asks: they may have several open, or two panes. */
const ASKING = 'qv_collab_bring_study';
const MOST_OF_NAME = 80;

export function createBringStudy(): QvCollabBringStudy {
  const collab = window.QvCollab;
  let readOwnWork: ReturnType<typeof openOwnWork> | undefined;
  const ownWork = () => {
    readOwnWork ??= openOwnWork();
    return readOwnWork();
  };

  function ask(): void {
    void navigator.locks.request(ASKING, { ifAvailable: true }, (lock) => {
      const works = lock && collab?.session() ? ownWork() : [];
      return works.length > 0 && new Promise<void>((resolve) => openBringStudy(works, resolve));
    });
  }

  whileInSession(() => {
    const waiting = setTimeout(ask, ASKS_AFTER_MS);
    return () => clearTimeout(waiting);
  });
  collab?.on('broadcast', tellOfShare);
  return {
    show() {
      if (collab?.session()) openBringStudy(ownWork());
    },
  };
}

function tellOfShare({ type, data, from_display }: ToolEvent): void {
  if (type !== 'resource_shared') return;
  const name = asText(data.sharedBy) || from_display || 'A participant';
  const title = asText(data.title) || asText(data.id);
  const how = data.mode === 'collaborate' ? 'collaborative' : 'read-only';
  toast(`${withEllipsis(name, MOST_OF_NAME)} shared: "${withEllipsis(title, MOST_OF_NAME)}" (${how})`);
}
