/*
 * Lets a signed-in user ask for another email address through Supabase. An invalid or unchanged
 * one ends in a message before anything is sent. After a request that worked, the field counts as
 * settled and the user is told to look for the link.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { t } from '../../lib/page/translate';
import { isAddress } from '../account/core/address';
import { enterPresses, onPress, textOf } from '../account/core/page-parts';
import { dataOf, say, whileSaving } from './messages';
import { trackField } from './unsaved';

/** The address with which the user signs in. The new one holds once its owner has opened the mailed link. */
export function wireEmail(client: SupabaseClient): void {
  const tracked = trackField('emField', 'emSave');
  const invalid = () => t('profile.email.invalid', 'Please enter a valid email address.');

  async function doSaveEmail(): Promise<void> {
    const sent = textOf('emField');
    const email = sent.trim();
    if (!isAddress(email)) return say('emMsg', invalid(), 'err');
    // Capitals don't matter here, so changing only those sends nothing.
    if (email.toLowerCase() === window.CloudAccount?.getUser()?.email?.toLowerCase()) {
      return say('emMsg', t('profile.email.same', 'That is already your email.'), 'info');
    }
    const parts = {
      buttonId: 'emSave',
      messageId: 'emMsg',
      // A refusal without words of its own is shown as an invalid address.
      wordsFor: (refusal: string) => refusal || invalid(),
    };
    const options = { emailRedirectTo: `${location.origin}/` };
    const isAsked = await whileSaving(parts, async () =>
      dataOf(await client.auth.updateUser({ email }, options)),
    );
    if (!isAsked) return;
    // Gets the trimmed address and the text as it was typed, because spaces around it can make the
    // two differ.
    tracked.settle(email, sent);
    const confirm = 'Check {email} for a confirmation link. Your sign-in email changes once you confirm.';
    say('emMsg', t('profile.email.confirm', confirm, { email }), 'ok');
  }

  onPress('emSave', doSaveEmail);
  enterPresses('emField', 'emSave');
}
