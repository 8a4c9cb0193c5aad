/*
 * Draws the whole share dialog from one state object and reports what the user does through
 * callbacks. It keeps nothing itself: a tick goes to `select`, and the caller changes the state
 * and draws again. The message is the exception, as the state gives only its first value and the
 * typed text stays in the field.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { MAX_MESSAGE_LENGTH } from './core/share-limit';
import type { FriendEntry, OnlineSet } from './types';

export interface PickerState {
  title: string;
  subtitle: string;
  /** What the message field holds at first. */
  message: string;
  /**
   * Only `ready` lets friends be ticked and the share button be pressed; `disabled` hides the list
   * and the field.
   */
  stage: 'loading' | 'disabled' | 'ready' | 'busy' | 'shared';
  friends: FriendEntry[];
  online: OnlineSet;
  /**
   * Holds the `other_user_id` of the ticked friends, not the id of the friendship row.
   */
  selected: Set<string>;
  /** What the status line says in place of the count. */
  status?: { text: string; tone?: 'hub-ok' | 'hub-danger' };
}

export interface PickerActions {
  select(userId: string, isSelected: boolean): void;
  share(): void;
  cancel(): void;
}

export function pickerView(state: PickerState, { select, share, cancel }: PickerActions) {
  const { title, subtitle, message, stage, selected } = state;
  // The status line says why, and there is nothing to choose or to write.
  const isDisabled = stage === 'disabled';
  // Without a status the line counts the ticks: two give "2 selected", none an empty line. A
  // status that is given hides the count until it's cleared.
  const { text, tone = '' } = state.status ?? { text: selected.size > 0 ? `${selected.size} selected` : '' };
  return html`<div class="hub-modal narrow qv-modal-box qv-share">
    <h2 id="qvShareTitle">${phrase(title)}</h2>
    <p class="qv-share-subtitle hub-one-line" ?hidden=${!subtitle}>"${subtitle}"</p>
    <div class="qv-share-friends" role="group" aria-label="Choose friends" ?hidden=${isDisabled}>${rows(state, select)}</div>
    <label class="hub-field" ?hidden=${isDisabled}>Message (optional)
      <textarea rows="3" maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a note…" .defaultValue=${message}></textarea>
    </label>
    <p class="qv-share-status ${tone}" role="status" aria-live="polite">${phrase(text)}</p>
    <div class="hub-actions">
      <button type="button" class="hub-btn-secondary" autofocus @click=${cancel}>Cancel</button>
      <button type="button" class="hub-btn-primary" ?disabled=${stage !== 'ready' || selected.size === 0}
        @click=${share}>${stage === 'busy' ? 'Sharing…' : 'Share'}</button>
    </div>
  </div>`;
}

function rows({ stage, friends, online, selected }: PickerState, select: PickerActions['select']) {
  return friends.map(({ other_user_id: id, full_name }) => {
    // A friend who isn't in the set at all reads as offline, so the set need only hold those who
    // are online.
    const presence = online[id] ? 'Online' : 'Offline';
    return html`<label class="hub-check qv-share-friend">
      <input type="checkbox" aria-label="Share with ${full_name || 'friend'}" .checked=${selected.has(id)}
        ?disabled=${stage !== 'ready'}
        @change=${({ target }: Event) => select(id, (target as HTMLInputElement).checked)}>
      <span class="hub-dot ${online[id] ? 'hub-ok' : 'offline'}" role="img" title=${presence}
        aria-label=${presence}></span>
      <span class="hub-one-line">${full_name || phrase('Friend')}</span>
    </label>`;
  });
}
