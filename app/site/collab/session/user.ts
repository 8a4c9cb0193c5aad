import { colorForUid, nameForOthers } from '../../shared/friends/core/presence';
import type { PresencePayload } from '../core/events';
import type { CollabParticipant } from '../core/rows';

export const hostedClient = () => window.CloudAccount?.getSupabaseClient() ?? null;
export const ownId = () => window.CloudAccount?.getUser()?.id ?? null;

export const ownName = () => nameForOthers(window.CloudAccount?.getUser());

/** How the user appears to the others: by their seat in the session, or else by their account. */
export function ownFace(
  participant: CollabParticipant | undefined,
): Pick<PresencePayload, 'userId' | 'name' | 'color' | 'role'> {
  const userId = ownId() ?? '';
  return {
    userId,
    name: participant?.display_name || ownName(),
    color: participant?.color || colorForUid(userId),
    role: participant?.role || 'contributor',
  };
}
