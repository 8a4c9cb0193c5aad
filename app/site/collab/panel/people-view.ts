/*
 * Lists the members of a session as rows with face, name, presence and whereabouts, or an
 * invitation to share the code when there are none. A click on a row's button hands that member's
 * place to `follow`; going there is left to the caller.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import { faceView } from '../core/person';
import { addressOfPlace, type Place, placeLabel } from '../core/places';
import type { Member } from './roster';

interface People {
  members: Member[];
  /**
   * While this is undefined no row matches it, so nobody is marked as "(you)".
   */
  ownId: string | undefined;
  follow(place: Place): void;
}

export function peopleView({ members, ownId, follow }: People) {
  // The small line shows the place if one is known and otherwise repeats the presence. Without a
  // place there is no button, and neither is there one in the user's own row.
  const rowView = ({ userId, name, color, isFacilitator, isOnline, place }: Member) => {
    const isSelf = userId === ownId;
    const presence = phrase(isOnline ? 'Online' : 'Away');
    return html`<li class="hub-row ${isSelf ? 'qv-collab-self' : ''}">
      ${faceView({ name, color })}
      <div class="hub-row-main">
        <p class="qv-collab-name">
          <strong class="hub-one-line">${name}</strong>
          <span class="hub-dot ${isOnline ? 'hub-ok' : 'offline'}" role="img" title=${presence}
            aria-label=${presence}></span>
          ${isSelf ? html`<small>(you)</small>` : nothing}
          ${isFacilitator ? html`<span class="hub-badge hub-accent">Facilitator</span>` : nothing}
        </p>
        <small>${place ? placeLabel(place) : presence}</small>
      </div>
      ${place && !isSelf ? followButton(name, place) : nothing}
    </li>`;
  };
  // Disabled when no address can be made for the place, reckoned from the page the user is on now.
  const followButton = (name: string, place: Place) => html`<button type="button" class="hub-btn-small"
    title="Go to where ${name} is" ?disabled=${!addressOfPlace(place, location.pathname)}
    @click=${() => follow(place)}>Follow</button>`;

  return members.length > 0
    ? html`<ul class="hub-list">${members.map(rowView)}</ul>`
    : emptyState('No participants yet. Share the session code!', { mark: '👥' });
}
