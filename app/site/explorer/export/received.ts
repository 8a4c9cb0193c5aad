import { asTurns } from '../../research/core/parse';
import { onRecall } from '../../research/core/recall';
import type { ChatSession } from '../../research/core/types';
import { MODES } from '../../research/core/types';
import type { SavedItem } from '../../topics/core/saved-items';
import { type Mode, modeOfStored, storedName } from '../frame/mode-table';
import { explorer } from '../frame/page-names';
import { shownSession } from '../standard/ask';

/**
 * What friends have sent, by mode. It is no session, and stands in a mode's place until the user's own work takes it
 * again.
 */
const received = new Map<Mode, { item: SavedItem; covers: string }>();

/** The session of the result that a mode shows. */
export function currentSession(mode: Mode): ChatSession | undefined {
  if (mode === 'mode:standard') return shownSession();
  const kept = MODES.find((name) => name === storedName(mode));
  return (kept && window.ChatHistory?.getCurrent(kept)) ?? undefined;
}

/** A text that tells the state of the user's own work in a mode. It differs after every new run. */
function ownWork(mode: Mode): string {
  const session = currentSession(mode);
  return `${session?.id}/${session?.turns.length}`;
}

export function watchReceived(): void {
  onRecall('qv:library-open', ({ item }) => {
    const mode = modeOfStored(item?.mode);
    if (item && (asTurns(item.turns).length > 0 || item.search))
      received.set(mode, { item, covers: ownWork(mode) });
    else received.delete(mode);
  });
  onRecall('qv:chat-history-open', ({ session }) => received.delete(modeOfStored(session?.mode)));
  // Deep Research comes back with the user's own last answer.
  explorer.ExplorerModes.onChange(() => received.delete('mode:deep'));
}

export function receivedOnShow(mode: Mode): SavedItem | undefined {
  const shown = received.get(mode);
  return shown?.covers === ownWork(mode) ? shown.item : undefined;
}
