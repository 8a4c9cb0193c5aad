/*
 * Lets the user type a new password twice and sends it to Supabase once it is long enough and both
 * texts agree. Nothing is remembered here: the strength bar and the match badge are worked out
 * from the fields whenever they are drawn. They follow the input events of the fields, so code
 * that fills a field has to redraw them itself.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { t } from '../../lib/page/translate';
import { enterPresses, fill, onPress, part, textOf } from '../account/core/page-parts';
import { dataOf, say, whileSaving } from './messages';
import { PW_LEVELS, scorePassword } from './password-strength';

/**
 * The words for a password that is too short name this number themselves, so both have to change
 * together.
 */
const FEWEST = 8;

export function wirePassword(client: SupabaseClient): void {
  // The badge compares both fields, so a change in the first one can undo a match as well.
  part('pwField')?.addEventListener('input', () => {
    showStrength();
    updateMatchBadge();
  });
  part('pwField2')?.addEventListener('input', updateMatchBadge);
  wirePasswordToggle('pwToggle1', 'pwField');
  wirePasswordToggle('pwToggle2', 'pwField2');
  onPress('pwSave', () => doSavePassword(client));
  enterPresses('pwField', 'pwSave');
  enterPresses('pwField2', 'pwSave');
}

async function doSavePassword(client: SupabaseClient): Promise<void> {
  const password = textOf('pwField');
  if (password.length < FEWEST) {
    return say('pwMsg', t('profile.password.short', 'Password must be at least 8 characters.'), 'err');
  }
  if (password !== textOf('pwField2')) {
    return say('pwMsg', t('profile.password.mismatch', 'Passwords do not match.'), 'err');
  }
  const isSaved = await whileSaving({ buttonId: 'pwSave', messageId: 'pwMsg' }, async () =>
    dataOf(await client.auth.updateUser({ password })),
  );
  // The reason already stands under the button, and the fields keep their text for another try.
  if (!isSaved) return;
  fill('pwField', '');
  fill('pwField2', '');
  showStrength();
  updateMatchBadge();
  say('pwMsg', t('profile.password.updated', 'Password updated.'), 'ok');
}

function showStrength(): void {
  // An empty field has no score, and at -1 there is no level, which empties bar and label below.
  // "purple cloth" has 12 characters, one of them a space: three points, so "Strong" at 85%.
  const level = PW_LEVELS[scorePassword(textOf('pwField')) ?? -1];
  const bar = part('pwStrengthFill');
  if (bar) {
    bar.style.width = level ? `${level.width}%` : '';
    bar.style.background = level?.colour ?? '';
  }
  const label = part('pwStrengthLabel');
  if (label) {
    label.textContent = level ? t(`profile.password.strength.${level.suffix}`, level.label) : '';
    // Some of the colours are too light to be read as letters.
    label.style.color = level ? `color-mix(in srgb, ${level.colour} 50%, var(--ink))` : '';
  }
}

function updateMatchBadge(): void {
  const badge = part('pwMatchBadge');
  if (!badge) return;
  const confirmation = textOf('pwField2');
  const isMatch = confirmation === textOf('pwField');
  // This also takes away the match or mismatch of the last time; without a confirmation the badge
  // stays blank.
  badge.className = 'acct-pw-match';
  badge.textContent = '';
  if (!confirmation) return;
  badge.classList.add(isMatch ? 'match' : 'mismatch');
  badge.textContent = isMatch
    ? `✓ ${t('profile.password.match', 'Passwords match')}`
    : `✗ ${t('profile.password.noMatch', 'Passwords do not match')}`;
}

function wirePasswordToggle(buttonId: string, fieldId: string): void {
  onPress(buttonId, (button) => {
    const field = part<HTMLInputElement>(fieldId);
    if (!field) return;
    // This is the state after the press: a field that still hides its text is about to show it.
    const isShown = field.type === 'password';
    field.type = isShown ? 'text' : 'password';
    button.textContent = isShown ? '🚫' : '👁';
    button.title = isShown
      ? t('profile.password.hide', 'Hide password')
      : t('profile.password.show', 'Show password');
    // The button's text is a mere picture, so screen readers get the words of the title.
    button.ariaLabel = button.title;
  });
}
