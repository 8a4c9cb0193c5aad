import { elementById } from '../../lib/page/page';

/** The card shows nothing to a visitor, so the page says what to do. */
function show(): void {
  const isSignedIn = window.CloudAccount?.isSignedIn() ?? false;
  elementById('securityGate').hidden = isSignedIn;
  elementById('securityCard').hidden = !isSignedIn;
}

elementById('securitySignIn').addEventListener('click', () => window.CloudAccount?.openModal('signin'));
window.CloudAccount?.onAuthChange(show);
void window.CloudAccount?.ready.then(show);
