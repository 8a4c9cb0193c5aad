import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { clientOf, type Frame, field, run, say } from './frame';

const EXAMPLE_DOMAIN = 'university.example';

/** The way in for those whose university vouches for them. */
export function singleSignOn(frame: Frame) {
  const { tab, tasks, ssoOpen } = frame;
  const isLeaving = tasks.has('sso');
  const toggle = () => {
    frame.ssoOpen = !ssoOpen;
    frame.draw();
    if (frame.ssoOpen) field(frame, 'acctSsoDomain').focus();
  };
  // Left to itself, Enter would submit the password.
  const startOnEnter = (event: KeyboardEvent) => {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (!isLeaving) void start(frame);
  };
  return html`<div id="acctSsoRow" ?hidden=${tab === 'signup'}>
    <button type="button" class="acct-link hub-btn-text hub-accent" id="acctSsoBtn" aria-expanded=${ssoOpen} @click=${toggle}>
      Sign in with your university SSO
    </button>
    <div id="acctSsoForm" ?hidden=${!ssoOpen}>
      <label class="hub-field">University domain
        <input id="acctSsoDomain" autocomplete="off" placeholder=${EXAMPLE_DOMAIN} @keydown=${startOnEnter}>
      </label>
      <button type="button" id="acctSsoSubmit" ?disabled=${isLeaving} @click=${() => start(frame)}>
        ${phrase(isLeaving ? 'Redirecting…' : 'Continue with SSO')}
      </button>
    </div>
  </div>`;
}

async function start(frame: Frame): Promise<void> {
  const client = await clientOf(frame);
  const domain = field(frame, 'acctSsoDomain').value.trim().toLowerCase().replace(/^@+/, '');
  if (!/^\S+\.\S*$/.test(domain)) {
    return say(frame, phrase`Enter a valid university domain, for example ${EXAMPLE_DOMAIN}.`);
  }
  if (!client) return say(frame, 'Single sign-on is not available.');
  const isLeaving = await run(frame, 'sso', async () => {
    const options = { redirectTo: `${location.origin}/` };
    const { data, error } = await client.auth.signInWithSSO({ domain, options });
    if (error) throw error;
    // An empty reason: the dialog has its own words for this.
    if (!data.url) throw new Error();
  });
  // The client sends the window to the provider. Where that opens in another browser, the button stays as it is.
  if (isLeaving) {
    frame.tasks.add('sso');
    frame.draw();
  }
}
