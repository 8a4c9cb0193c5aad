import { initialsOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { safeColor } from '../../shared/friends/core/presence';
import type { PresencePayload } from './events';

/** Whoever has no colour, or isn't there to tell it. */
export const GREY = '#7a7a7a';

/** Somebody as the others see them. The name and the colour come from that person's own page. */
export interface Person {
  name: string;
  color: string;
}

/** A person's initials on the colour by which the others know them. */
export function faceView({ name, color }: Person) {
  return html`<span class="hub-avatar qv-collab-toned" style="--tone: ${safeColor(color || GREY)}"
    aria-hidden="true">${initialsOf(name)}</span>`;
}

/** Finds people by their ids among those who are on a page now. */
export function nameThose(present: PresencePayload[]): (userId: string) => Person {
  const byId = new Map(present.map((person) => [person.userId, person]));
  return (userId) => {
    const { name, color } = byId.get(userId) ?? {};
    return { name: name || 'Member', color: color || GREY };
  };
}
