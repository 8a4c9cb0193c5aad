import { initialsOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { safeColor } from '../../shared/friends/core/presence';

/** Whoever has no colour, or isn't known. */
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
