/*
 * Starts the profile page and shows one of three views: the boot view, which also carries a
 * failure to start, the gate for visitors, or the profile. Once the account module is ready, a
 * signed-in user's profile is fetched, shown and wired; a visitor gets there by signing in at the
 * gate. The fields have to be filled before they are wired, since the wiring takes their text as
 * what is saved.
 */
import { copyText } from '../../lib/export/clipboard';
import { t } from '../../lib/page/translate';
import { failureText } from '../account/core/failures';
import { fill, onPress, part, showPart, stylePageParts } from '../account/core/page-parts';
import type { AccountUser } from '../account/types';
import { mountAccentPicker } from './accent-swatches';
import { wireEmail } from './email';
import { wireDeletion, wireSignOut } from './farewell';
import { wirePassword } from './password';
import { followSyncStatus } from './sync-status';
import { guardUnsaved } from './unsaved';
import { wireUsername } from './username';

type View = 'acctBoot' | 'acctGate' | 'acctPage';

function showView(shown: View): void {
  for (const id of ['acctBoot', 'acctGate', 'acctPage']) showPart(id, id === shown);
}

/** Shows the user's profile, or the gate to a visitor. */
export async function bootProfile(): Promise<void> {
  stylePageParts();
  const account = window.CloudAccount;
  if (!account) return failToStart(t('profile.err.module', 'Account module failed to load.'));
  await account.ready;
  const user = account.getUser();
  if (user) return loadProfile(user);

  showView('acctGate');
  onPress('gateSignInBtn', () => account.openModal('signin'));
  // They need no account.
  mountAccentPicker();
  // The first sign-in ends the listening before the profile is loaded. Otherwise a later change of
  // the sign-in would load it again and wire the same buttons twice.
  const leave = account.onAuthChange((newcomer) => {
    if (!newcomer) return;
    leave();
    void loadProfile(newcomer);
  });
}

function failToStart(message: string): void {
  showView('acctBoot');
  const boot = part('acctBoot');
  if (boot) boot.textContent = message;
}

async function loadProfile(user: AccountUser): Promise<void> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) return failToStart(t('profile.err.supabase', 'Failed to reach Supabase. Please refresh.'));
  const failWith = (msg: string) =>
    failToStart(t('profile.err.load', 'Failed to load profile: {msg}', { msg }));
  let profile: { username?: string; email?: string };
  try {
    const { data, error } = await client.rpc('qv_get_my_profile');
    // A refusal comes as a record and a broken connection may be thrown; thrown here, both end in
    // the same message.
    if (error) throw new Error(error.message);
    // Without a row the name stays empty, and the address is taken from the account.
    profile = data?.[0] ?? {};
  } catch (error) {
    return failWith(failureText(error, 'unknown error'));
  }

  const email = profile.email || user.email || '';
  fill('unField', profile.username ?? '');
  fill('emField', email);
  showDetails(user, email);
  showView('acctPage');
  // After a sign-in at the gate this is the second call on the same page.
  mountAccentPicker();

  wireUsername(client);
  wireEmail(client);
  wirePassword(client);
  wireSignOut();
  wireDeletion(client);
  guardUnsaved();
  followSyncStatus();
}

const LONG_DAY: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'long', day: 'numeric' };
const COPIED_MS = 1500;

function showDetails({ id, created_at }: AccountUser, email: string): void {
  const details = {
    infoEmail: email,
    infoMemberSince: created_at && new Date(created_at).toLocaleDateString(undefined, LONG_DAY),
    infoUserId: id,
  };
  for (const [partId, text] of Object.entries(details)) {
    const detail = part(partId);
    // A missing date of joining comes through as an empty value and is drawn as a dash, too.
    if (detail) detail.textContent = text || '—';
  }

  let timer: ReturnType<typeof setTimeout> | undefined;
  // The sign is read once, before any press. Read at a second press within 1500 ms, it would be
  // the tick, which would then stay.
  const sign = part('infoCopyId')?.textContent ?? '';
  onPress('infoCopyId', async (button) => {
    if (!id || !(await copyText(id))) return;
    button.textContent = '✓';
    clearTimeout(timer);
    timer = setTimeout(() => {
      button.textContent = sign;
    }, COPIED_MS);
  });
}
