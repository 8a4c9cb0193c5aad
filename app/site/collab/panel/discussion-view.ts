/*
 * Draws the discussion tab as one template: the session's aim, the feed of messages and the
 * composer below. It holds no state of its own, so each redraw is given the messages and callbacks
 * afresh. What is typed flows the other way only by events: `keepDraft` and `post` get no text
 * from here, and their owner reads the fields out of the page by the composer's class.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { relativeTime } from '../../lib/basics/dates';
import { readReference } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withCommandKey } from '../../lib/ui/command-key';
import { emptyState } from '../../lib/ui/states';
import { stayInText } from '../../lib/ui/stay-in-text';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { keysAround, noteHabits } from '../../notebook/core/views/text-keys';
import { MAX_MESSAGE_LENGTH, MESSAGE_TYPES } from '../core/messages';
import { faceView, GREY, type Person } from '../core/person';
import type { CollabMessage, CollabSession } from '../core/rows';

interface Discussion {
  /** What the one who began the session has set for it. */
  session: Pick<CollabSession, 'passage_anchor' | 'study_objective'> | null;
  /** Those that are drawn by now. */
  messages: CollabMessage[];
  authorOf(userId: string): Person;
  isPosting: boolean;
  /** Keeps what the composer holds, for another page. */
  keepDraft(): void;
  /** Posts what the composer holds. It is given none of its texts, and so keeps them through every redraw. */
  post(): void;
}

export function discussionView({ session, messages, authorOf, isPosting, keepDraft, post }: Discussion) {
  const messageView = ({ author_id, message_type, body, created_at }: CollabMessage) => {
    const author = authorOf(author_id);
    // A type that the map doesn't know still gets a badge, a grey “Observation”, so such a message
    // is drawn like the others.
    const { label, tone } = MESSAGE_TYPES.get(message_type) ?? { label: 'Observation', tone: GREY };
    return html`<li class="qv-collab-message">
      ${faceView(author)}
      <div>
        <p class="qv-collab-message-head">
          <strong class="hub-one-line">${author.name}</strong>
          <span class="hub-badge qv-collab-type" style="--type: ${tone}">${label}</span>
          <small>${relativeTime(created_at, { upTo: 'days' })}</small>
        </p>
        <p class="hub-typed" dir=${typedDirection(body)}>${typedView(body)}</p>
      </div>
    </li>`;
  };
  // Rows are keyed by `id` because the feed keeps its scroll place by measuring the same first
  // element before and after a redraw. When earlier messages come in above, that element has to
  // move down and not be filled with another message. The select and the textarea have no bound
  // value, so a redraw leaves the chosen type and the typed words as they are. `isPosting`
  // disables only the button here, while the keys still reach `post`.
  return html`${aimView(session)}
    <ol class="qv-collab-feed hub-list" tabindex="0" aria-label="Discussion" aria-live="polite" aria-relevant="additions">
      ${
        messages.length > 0
          ? repeat(messages, ({ id }) => id, messageView)
          : html`<li>${emptyState(
              'Start the discussion below. Use typed messages to keep the study focused.',
              { mark: '✎' },
            )}</li>`
      }
    </ol>
    <div class="qv-collab-composer" @keydown=${keysAround(post)} @mousedown=${stayInText}>
      <select aria-label="Type of message">
        ${[...MESSAGE_TYPES].map(([value, { label }]) => html`<option value=${value}>${phrase(label)}</option>`)}
      </select>
      <textarea ${noteHabits()} autofocus rows="3" maxlength=${MAX_MESSAGE_LENGTH} aria-label="Message" @input=${keepDraft}
        placeholder="Write your observation, question, or interpretation…"></textarea>
      <button type="button" class="hub-btn-primary" title=${withCommandKey('↵')} ?disabled=${isPosting} @click=${post}>Post Message</button>
    </div>`;
}

/** Whoever comes late, or asks what it was about, finds it here. */
function aimView(session: Discussion['session']) {
  // Before there is a session both are undefined, and the paragraph is left out.
  const { passage_anchor: passage, study_objective: aim } = session ?? {};
  if (!passage && !aim) return nothing;
  // The passage is linked only if it can be read as a reference, and otherwise stands as plain
  // strong text. Either part may be missing by itself.
  return html`<p class="qv-collab-aim">
    ${passage && (readReference(passage) ? html`<a href=${readerLink(passage)}>${passage}</a>` : html`<strong>${passage}</strong>`)}
    <span>${aim}</span>
  </p>`;
}
