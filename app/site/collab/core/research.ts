import { asText } from '../../lib/basics/values';
import { inFull } from '../../lib/bible/references';
import { publicOrigin } from '../../lib/links/resource';
import { isRecord, recordIn } from '../../lib/store/storage';
import { isOfUsualShape } from '../../my-library/core/received';
import { explorerUrl } from '../../research/core/address';
import { sessionSnapshot } from '../../research/core/snapshot';
import { openResearch } from '../../research/core/store';
import type { LibraryEntry } from '../../research/core/types';
import { NO_ROOM } from './no-room';
import { addressOfPin } from './pins';
import type { CollabTrayItem } from './rows';

/** The service takes no larger payload, in bytes. */
const MAX_PAYLOAD = 64 * 1024;

/** The research whose answer to this very question is on the page. Its library may have several. */
export function answeredHere(mode: 'passage' | 'trace', asked: string): LibraryEntry | undefined {
  const isAnswer = ({ mode: own, turns }: LibraryEntry) => {
    const last = turns?.at(-1);
    // A guide calls its passage by a name of its own.
    const names = [last?.q, recordIn(last?.a).ref].map(asText);
    return own === mode && names.some((name) => name && inFull(name) === inFull(asked));
  };
  const answers = window.ChatHistory?.listItems().filter(isAnswer) ?? [];
  return answers.find(({ id }) => id === history.state?.recalled) ?? answers[0];
}

/** What the pin of an answer holds, so that the others have all of it as a friend would. Earlier answers aren't meant. */
export function payloadOf(entry: LibraryEntry): Record<string, unknown> {
  const answer = { ...entry, turns: entry.turns?.slice(-1) ?? null };
  const payload = { id: entry.id, research: sessionSnapshot(answer, publicOrigin()) };
  return new TextEncoder().encode(JSON.stringify(payload)).length > MAX_PAYLOAD ? {} : payload;
}

export const holdsAnswer = ({ kind, payload }: CollabTrayItem) =>
  kind === 'ai_result' && isRecord(payload?.research);

/**
 * Where a shared answer opens as it was: whoever shared it has it in their library, and that of the others takes it in now.
 * Fails where there is no room for it.
 */
export async function addressOfAnswer(pin: CollabTrayItem, senderName?: string): Promise<string> {
  const { added_by: sender, added_at: sharedAt, payload } = pin;
  if (!holdsAnswer(pin) || !isOfUsualShape(payload)) return addressOfPin(pin);
  const library = openResearch();
  const own = () =>
    [...library.state().sessions, ...library.saved()].find(
      ({ id, deleted }) => id === payload.id && !deleted,
    );
  const isOwn = sender === window.CloudAccount?.getUser()?.id;
  if (isOwn && (await library.find(own))) return explorerUrl('', asText(payload.id));
  const taken = library.importShared(payload.research, { senderName: isOwn ? null : senderName, sharedAt });
  if (taken && !taken.isKept) throw new Error(NO_ROOM);
  return taken ? explorerUrl('', taken.id) : addressOfPin(pin);
}
