import type { SupabaseClient } from '@supabase/supabase-js';
import { phrase, t } from '../../lib/page/translate';
import { removeKey } from '../../lib/store/storage';
import { fill, onPress, ownDialog, part, textOf } from '../account/core/page-parts';
import { dataOf, say, unknownFailure, whileSaving } from './messages';
import { leaveSoon } from './unsaved';

export function wireSignOut(): void {
  onPress('signOutBtn', async () => {
    const account = window.CloudAccount;
    const parts = { buttonId: 'signOutBtn', messageId: 'signOutMsg' };
    const hasEnded = await whileSaving(parts, async () => account?.signOut());
    // Whoever has unsaved work is asked, and may stay.
    if (!hasEnded || account?.isSignedIn()) return;
    say('signOutMsg', t('profile.signout.success', 'Signed out. Redirecting…'), 'ok');
    leaveSoon();
  });
}

const FOCUS_MS = 30;

export function wireDeletion(client: SupabaseClient): void {
  /** A deletion that has begun can't be called off, so nothing pretends that it could. */
  let isDeleting = false;
  const cancel = () => {
    if (!isDeleting) dialog.close();
  };
  const dialog = ownDialog('acctDelModal', { escape: cancel, backdrop: cancel });
  const isConfirmed = () => textOf('delConfirmField').trim().toUpperCase() === 'DELETE';
  const enable = (id: string, isEnabled: boolean) => {
    const button = part<HTMLButtonElement>(id);
    if (button) button.disabled = !isEnabled;
  };
  const show = () => {
    enable('delConfirm', isConfirmed() && !isDeleting);
    enable('delCancel', !isDeleting);
  };

  async function deleteAccount(): Promise<void> {
    if (!isConfirmed() || isDeleting) return;
    isDeleting = true;
    show();
    const parts = { buttonId: 'delConfirm', messageId: 'delModalMsg', wordsFor };
    isDeleting = await whileSaving(parts, async () => dataOf(await client.rpc('qv_delete_my_account')));
    show();
    if (!isDeleting) return;
    say('delModalMsg', t('profile.delete.success', 'Account deleted. Redirecting…'), 'ok');
    // The account module knows every key and copy of the user's work. There is no account that could still take any.
    await window.CloudAccount?.signOut({ discard: true }).catch(() => {});
    leaveSoon(sweepStorage);
  }

  async function nameTypedTexts(): Promise<void> {
    const texts = (await window.CloudAccount?.typedTexts()) ?? [];
    // By now there may be a refusal to read.
    if (texts.length === 0 || isDeleting || part('delModalMsg')?.textContent) return;
    const names = texts.map((text) => phrase(text)).join('; ');
    say('delModalMsg', phrase`What you have begun and not saved goes, too: ${names}.`, 'info');
  }

  onPress('delOpen', () => {
    fill('delConfirmField', '');
    show();
    say('delModalMsg');
    dialog.open();
    void nameTypedTexts();
    setTimeout(() => part('delConfirmField')?.focus(), FOCUS_MS);
  });
  part('delConfirmField')?.addEventListener('input', show);
  onPress('delCancel', cancel);
  onPress('delConfirm', deleteAccount);
}

const REFUSALS = {
  owns_gw_groups:
    'You still own a Gatherwell group. Transfer ownership or delete the group before deleting your account.',
  is_site_admin: 'Site admins cannot delete their own account.',
  is_church_admin:
    'You are still a church admin in a Trellan church. Have the church transfer admin to someone else first.',
  owns_jx_kelderhall:
    'You created an Kelderwick that still exists. Delete or transfer it before deleting your account.',
};

function wordsFor(refusal: string): string {
  const known = Object.entries(REFUSALS).find(([code]) => refusal.toLowerCase().includes(code));
  return known ? t(`profile.delete.${known[0]}`, known[1]) : refusal || unknownFailure();
}

/** What is set up on this device for nobody in particular goes, too: the next account begins with a clean one. */
function sweepStorage(): void {
  const storage = window.safeLS ?? localStorage;
  for (let index = storage.length - 1; index >= 0; index--) {
    const key = storage.key(index);
    if (key && /^(zan|qv_|mur_|gw_)/.test(key)) removeKey(key);
  }
}
