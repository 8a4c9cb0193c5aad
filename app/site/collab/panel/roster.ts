import type { PresencePayload } from '../core/events';
import { GREY } from '../core/person';
import type { Place } from '../core/places';
import type { CollabParticipant } from '../core/rows';

export interface Member {
  userId: string;
  name: string;
  color: string;
  isFacilitator: boolean;
  isOnline: boolean;
  /** Unknown of whoever is away. */
  place?: Place;
}

type Row = Pick<CollabParticipant, 'user_id' | 'display_name' | 'color' | 'role'>;

/**
 * Who belongs to the session, in the order in which they came. While the service doesn't tell, those are listed who are
 * present, or at least the user.
 */
export function rosterOf(
  participants: CollabParticipant[],
  present: PresencePayload[],
  self: CollabParticipant | null,
): Member[] {
  if (participants.length > 0) {
    const byId = new Map(present.map((person) => [person.userId, person]));
    return participants.map((row) => memberOf(row, byId.get(row.user_id)));
  }
  if (present.length > 0) {
    return present.map((person) => {
      const { userId, name, color, role } = person;
      return memberOf({ user_id: userId, display_name: name, color, role }, person);
    });
  }
  return self ? [{ ...memberOf(self), name: self.display_name || 'You', isOnline: true }] : [];
}

function memberOf({ user_id, display_name, color, role }: Row, presence?: PresencePayload): Member {
  return {
    userId: user_id,
    name: display_name || 'Member',
    color: color || GREY,
    isFacilitator: role === 'facilitator',
    isOnline: presence !== undefined,
    place: presence && {
      tool: presence.tool || 'unknown',
      context: presence.context || '',
      passage: presence.passage,
    },
  };
}
