/*
 * Lets the user choose, save or clear the name that others see. Typing starts a look-up after a
 * pause, and its answer is shown only if it still fits the field; a save or an emptied field makes
 * an answer under way worthless. Both share the name asked about last, by which a late answer is
 * known. What is saved is taken from the service's reply and not from the field.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { debounced } from '../../lib/basics/timing';
import { t } from '../../lib/page/translate';
import { enterPresses, fill, onPress, part, textOf, whileBusy } from '../account/core/page-parts';
import { dataOf, say, whileSaving } from './messages';
import { trackField } from './unsaved';

const UN_CHECK_DELAY = 600;
const MOST = 24;
const WARN_FROM = 22;
/**
 * One letter and 2 to 23 further characters make 3 to 24. The count under the field and the words
 * for an invalid name repeat these limits.
 */
const PATTERN = /^[A-Za-z][A-Za-z0-9_]{2,23}$/;

const invalid = () =>
  t(
    'profile.username.invalid',
    'Username must be 3–24 characters: letters, digits, and underscores; must start with a letter.',
  );
const taken = () => t('profile.username.taken', 'That username is already taken.');

/** The name by which others see the user. */
export function wireUsername(client: SupabaseClient): void {
  const tracked = trackField('unField', 'unSave');
  const typed = () => textOf('unField').trim();
  /** Nobody is asked twice about the same name. */
  let lastAsked = '';
  const checkSoon = debounced(UN_CHECK_DELAY, checkUsernameAvailability);

  async function checkUsernameAvailability(): Promise<void> {
    const name = typed();
    if (!name || name === lastAsked) return;
    lastAsked = name;
    if (!PATTERN.test(name)) return say('unMsg', invalid(), 'err');
    say('unMsg', t('profile.username.checking', 'Checking…'), 'info');
    // Stays undefined if the service can't be asked. The message is then emptied, and the name
    // isn't called taken.
    let isAvailable: boolean | undefined;
    try {
      const answer = dataOf(await client.rpc('qv_check_username_available', { p_username: name }));
      isAvailable = answer === true || answer?.[0]?.available === true;
    } catch {}
    // A later look-up, a save or a return to the saved name has replaced it, so this answer would
    // overwrite a newer message.
    if (lastAsked !== name) return;
    if (typed() !== name) {
      // Nobody has heard the answer: whoever types the name again is told.
      lastAsked = '';
      return;
    }
    if (isAvailable === undefined) say('unMsg');
    else if (isAvailable)
      say('unMsg', t('profile.username.available', '✓ "{name}" is available.', { name }), 'ok');
    else say('unMsg', taken(), 'err');
  }

  async function saveUsername(name: string): Promise<void> {
    checkSoon.cancel();
    // A look-up under way no longer finds its name here and keeps silent, so it can't write over
    // what the save has to say.
    lastAsked = '';
    let stored = '';
    // Kept with its spaces, since it is compared with the field as it stands: "Lydia " is sent as
    // "Lydia", and the field then takes the stored name.
    const sent = textOf('unField');
    const save = async () => {
      const rows = dataOf(await client.rpc('qv_set_username', { p_username: name }));
      stored = rows?.[0]?.username ?? '';
    };
    const parts = { buttonId: 'unSave', messageId: 'unMsg', wordsFor };
    // Two at once could arrive in either order.
    const isSaved = await whileBusy(part('unClear'), () => whileSaving(parts, save));
    if (!isSaved) return;
    tracked.settle(stored, sent);
    showCount();
    const saved = t('profile.username.saved', 'Saved. Others will see you as "{name}".', { name: stored });
    say('unMsg', stored ? saved : t('profile.username.cleared', 'Username cleared.'), 'ok');
  }

  part('unField')?.addEventListener('input', () => {
    showCount();
    checkSoon.cancel();
    // An empty field and the saved name need no look-up; for them the message goes, and so does
    // any answer still due.
    if (typed() && typed() !== tracked.saved()) return checkSoon();
    lastAsked = '';
    say('unMsg');
  });
  onPress('unSave', () => {
    const name = typed();
    if (name && !PATTERN.test(name)) return say('unMsg', invalid(), 'err');
    return saveUsername(name);
  });
  enterPresses('unField', 'unSave');
  onPress('unClear', () => {
    fill('unField', '');
    showCount();
    return saveUsername('');
  });
  showCount();
}

function wordsFor(refusal: string): string {
  if (/username_taken/i.test(refusal)) return taken();
  return !refusal || /invalid_username/i.test(refusal) ? invalid() : refusal;
}

function showCount(): void {
  const count = part('unCount');
  if (!count) return;
  // Spaces at the ends count here, though they aren't saved. The warning begins at 22 of 24.
  const { length } = textOf('unField');
  count.textContent = `${length} / ${MOST}`;
  count.classList.toggle('warn', length >= WARN_FROM);
}
