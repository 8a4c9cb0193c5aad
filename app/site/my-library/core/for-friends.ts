import { forOthers } from '../../builder/core/for-others';
import { readDoc } from '../../builder/core/normalise';
import { publicOrigin } from '../../lib/links/resource';
import { shareSnapshot } from '../../notebook/core/account/publish';
import { crossRefsForOthers } from '../../notebook/core/for-others';
import { asNote } from '../../notebook/core/store/parse';
import { SHARED_DOC_TYPE, savedSnapshot, sessionSnapshot } from '../../research/core/snapshot';
import type { ChatSession, LibraryEntry } from '../../research/core/types';
import type { SharePayload } from '../../shared/friends/types';
import type { SavedItem } from '../../topics/core/saved-items';

/**
 * What a friend gets of each kind of the user's own work; nothing of a locked note, nor of a kind that can't be sent.
 * What everybody knows by the same name, such as a verse or a place, travels as a resource instead.
 */
export function forFriends(kind: string, record: object): SharePayload | undefined {
  const research = (snapshot: object): SharePayload => ({ docType: SHARED_DOC_TYPE, snapshot });
  switch (kind) {
    case 'note': {
      const note = asNote(record as Record<string, unknown>);
      const snapshot = shareSnapshot(note);
      return snapshot && { docType: 'notebook_note', snapshot: { ...snapshot, ...crossRefsForOthers(note) } };
    }
    case 'sermon':
      return { docType: 'builder_doc', snapshot: forOthers(readDoc(record)) };
    case 'chat':
    case 'passage_guide':
      return research(sessionSnapshot(record as ChatSession | LibraryEntry, publicOrigin()));
    case 'saved':
      return research(savedSnapshot(record as SavedItem, publicOrigin()));
    default:
      return undefined;
  }
}
