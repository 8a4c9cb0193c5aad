import { after } from '../../lib/basics/timing';
import { asText } from '../../lib/basics/values';
import { withEllipsis } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { readText, writeText } from '../../lib/store/storage';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import { toast } from '../../lib/ui/overlays/notice';
import { followTyping } from '../../lib/ui/typing-pause';
import type { QvCollabBringStudy } from '../../shared/collab-bringyourstudy';
import type { ToolEvent } from '../core/events';
import { whileInSession } from '../core/hook';
import { type BringStudyDialog, openBringStudy } from './dialog';
import { openOwnWork } from './own-work';

/** How long the page has to lie open, with no dialog over it, before whoever isn't typing is asked what they bring. */
const ASKS_AFTER_MS = 1500;
/** The session in which the user was asked last. Each asks once, on whichever page; later there is a button. */
const ASKED_KEY = 'qv_collab_asked_v1';
/** Held while one of the user's pages asks: they may have several open, or two panes. */
const ASKING = 'qv_collab_bring_study';
const MOST_OF_NAME = 80;

export function createBringStudy(): QvCollabBringStudy {
  const collab = window.QvCollab;
  const typingPauses = followTyping();
  let readOwnWork: ReturnType<typeof openOwnWork> | undefined;
  /** While it is open. */
  let dialog: BringStudyDialog | undefined;
  const ownWork = () => {
    readOwnWork ??= openOwnWork(() => dialog?.refresh());
    return readOwnWork();
  };
  /** Whoever has seen it, of their own accord or not, isn't asked again. */
  function open(onClose = () => {}): void {
    writeText(ASKED_KEY, attendance());
    dialog = openBringStudy(ownWork, () => {
      dialog = undefined;
      onClose();
    });
  }

  const attendance = () => `${collab?.session()?.id}/${collab?.participant()?.user_id}`;

  function ask(): void {
    void navigator.locks.request(ASKING, { ifAvailable: true }, (lock) => {
      const isDue = lock && collab?.session() && readText(ASKED_KEY) !== attendance();
      if (!isDue || ownWork().length === 0) return;
      return new Promise<void>((resolve) => open(resolve));
    });
  }

  whileInSession(() => {
    let isOver = false;
    async function askWhenFree(): Promise<void> {
      do {
        await after(ASKS_AFTER_MS);
        await typingPauses();
        // Right after the start, the invite code is there to be read.
      } while (!isOver && (isPageCovered() || document.hidden));
      if (!isOver) ask();
    }
    void askWhenFree();
    return () => {
      isOver = true;
    };
  });
  collab?.on('broadcast', tellOfShare);
  return {
    show() {
      if (dialog) dialog.raise();
      else if (collab?.session()) open();
    },
  };
}

function tellOfShare({ type, data, from_display }: ToolEvent): void {
  if (type !== 'resource_shared') return;
  const title = asText(data.title) || asText(data.id);
  const how = data.mode === 'collaborate' ? 'collaborative' : 'read-only';
  toast(
    phrase`${withEllipsis(from_display, MOST_OF_NAME)} shared: "${withEllipsis(title, MOST_OF_NAME)}" (${phrase(how)})`,
  );
}
