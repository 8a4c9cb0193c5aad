/*
 * Shows the signed-in user's verified factors with a button to remove each, or the choice of
 * methods where there are none. `loadFactors` is the hub: it runs after a sign-in, a finished
 * enrolment and a removal, reads the factors from the service again and decides which section is
 * visible. The page's buttons are wired once the document is parsed, while loading also waits for
 * the account to be ready.
 */
import { html, render, whenParsed } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { confirm } from '../../lib/ui/overlays/questions';
import { verifiedFactors } from '../account/core/factors';
import { failureText } from '../account/core/failures';
import { onPress, part, sayIn, showPart, stylePageParts, whileBusy } from '../account/core/page-parts';
import { showNewBackupCodes } from './backup-codes';
import { wireEnrolment } from './enrolment';

type VerifiedFactor = Awaited<ReturnType<typeof verifiedFactors>>[number];

/**
 * The sections that take turns. One that is missing here would not be hidden by `showOnly` when
 * another is shown.
 */
const SECTIONS = ['mfaLoading', 'mfaEnrollSection', 'mfaTotpSetup', 'mfaEmailSetup', 'mfaActiveSection'];

/** The card of the account's page on which users see, add and remove their second factors. */
export function startSecurityCard(): void {
  stylePageParts();
  whenParsed(() => {
    wireEnrolment({ finish: loadFactors });
    onPress('mfaRegen', renewBackupCodes);
  });
  // The account's script may run before or after this one; the event covers the second case, and
  // `once` keeps it from starting the card twice.
  if (window.CloudAccount) void start();
  else window.addEventListener('qv:account-ready', () => void start(), { once: true });
}

async function start(): Promise<void> {
  const account = window.CloudAccount;
  await account?.ready;
  // Whoever signs in on the page itself finds their factors, too.
  account?.onAuthChange((user) => user && whenParsed(loadFactors));
  // Covers the user who was signed in before the listener was added.
  if (account?.isSignedIn()) whenParsed(loadFactors);
}

function showOnly(section: string): void {
  for (const id of SECTIONS) showPart(id, id === section);
}

async function loadFactors(): Promise<void> {
  const client = window.CloudAccount?.getSupabaseClient();
  showOnly('mfaLoading');
  // Without a client, or with one that lacks MFA, the loading section must still give way, so the
  // message goes to the enrolment section.
  if (!client?.auth.mfa) {
    showOnly('mfaEnrollSection');
    return sayIn('mfaEnrollMsg', 'MFA is not available — please try again later.', 'info');
  }
  try {
    const factors = await verifiedFactors(client);
    // The rows are drawn before their section appears. With no factors they are left as they were,
    // since that section is hidden.
    if (factors.length > 0) renderActiveFactors(factors);
    showOnly(factors.length > 0 ? 'mfaActiveSection' : 'mfaEnrollSection');
  } catch (error) {
    showOnly('mfaEnrollSection');
    sayIn('mfaEnrollMsg', failureText(error, 'Could not load security settings.'), 'err');
  }
}

/**
 * A type without an entry is shown under its own name: "phone" would appear as "phone".
 */
const KINDS: Record<string, string> = { totp: 'Authenticator app (TOTP)', email: 'Email code' };
const DAY: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'short', day: 'numeric' };

function renderActiveFactors(factors: VerifiedFactor[]): void {
  const rows = factors.map(({ id, factor_type, created_at }) => {
    // `currentTarget` is read while the event is being handled, because the browser resets it to
    // null afterwards.
    const remove = ({ currentTarget }: Event) => removeFactor(id, currentTarget as HTMLButtonElement);
    return html`<li class="hub-row">
      <div class="hub-row-main">
        ${phrase(KINDS[factor_type] ?? factor_type)}
        <small>Added ${new Date(created_at).toLocaleDateString(undefined, DAY)}</small>
      </div>
      <button type="button" class="acct-btn secondary" @click=${remove}>Remove</button>
    </li>`;
  });
  const list = part('mfaFactorList');
  if (list) render(rows, list);
}

async function removeFactor(factorId: string, button: HTMLButtonElement): Promise<void> {
  const question =
    'Remove this two-factor authentication method? You will no longer be asked for a second code when signing in.';
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client || !(await confirm({ message: question, ok: 'Remove', danger: true }))) return;
  sayIn('mfaActiveMsg');
  try {
    await whileBusy(button, async () => {
      const { error } = await client.auth.mfa.unenroll({ factorId });
      // Supabase hands most errors back instead of throwing them. Throwing here brings both kinds
      // to the one `catch` below.
      if (error) throw error;
    });
  } catch (error) {
    // After a failure the list is not loaded again, so the message stays beside the unchanged
    // rows.
    return sayIn('mfaActiveMsg', failureText(error, 'Could not remove factor.'), 'err');
  }
  await loadFactors();
}

async function renewBackupCodes(button: HTMLButtonElement): Promise<void> {
  sayIn('mfaActiveMsg');
  const areShown = await whileBusy(button, showNewBackupCodes);
  // Success is reported only if the codes really came up; a falsy answer leaves the message empty.
  if (areShown) sayIn('mfaActiveMsg', 'New backup codes generated.', 'ok');
}
