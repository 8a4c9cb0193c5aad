import { asText } from '../../lib/basics/values';
import { keepJson, readJson, recordIn } from '../../lib/store/storage';

const KEY = 'qv_collab_drafts_v1';

/**
 * What the user has typed for a session and not sent yet, by the place to which it belongs: "discussion", or a verse's key.
 * It outlasts the page, and the session's end, after which it can only be kept.
 */
export function createDrafts(session: string | undefined) {
  const all = () => {
    const kept = recordIn(readJson(KEY));
    return kept.session === session ? recordIn(kept.texts) : {};
  };
  return {
    read: (place: string) => asText(all()[place]),
    texts: () => Object.values(all()).map(asText).filter(Boolean),
    keep(place: string, text: string): void {
      keepJson(KEY, { session, texts: { ...all(), [place]: text.trim() ? text : undefined } });
    },
  };
}
