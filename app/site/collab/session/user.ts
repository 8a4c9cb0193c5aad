import { colorForUid } from '../../shared/friends/core/presence';
import type { PresencePayload } from '../core/events';
import type { CollabParticipant } from '../core/rows';

export const hostedClient = () => window.CloudAccount?.getSupabaseClient() ?? null;
export const ownId = () => window.CloudAccount?.getUser()?.id ?? null;

export function ownName(): string {
  const user = window.CloudAccount?.getUser();
  return user?.user_metadata?.full_name || user?.user_metadata?.name || user?.email || 'Member';
}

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
