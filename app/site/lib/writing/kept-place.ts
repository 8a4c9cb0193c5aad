import { isRecord, readSession, writeSession } from '../store/storage';

const KEY = 'qv_place_v1';

/** Where somebody was writing: the text's id, and whatever its page needs to lead them there. */
interface KeptPlace {
  id: string;
}

/** As the page goes, keeps where its writer is. So whoever reloads it types on. */
export function keepPlace(find: () => KeptPlace | undefined): void {
  window.addEventListener('pagehide', () => {
    // Each pane has an active element, but one writes in only one of them.
    const place = window === window.top || document.hasFocus() ? find() : undefined;
    if (place) writeSession(KEY, place);
  });
}

/** Gives the place back, once, if it was in this text. */
export function takePlace<Place extends KeptPlace>(id: string | undefined): Place | undefined {
  const found = readSession(KEY);
  if (!isRecord(found) || !id || found.id !== id) return undefined;
  writeSession(KEY, null);
  return found as unknown as Place;
}
