const DONE = new Map([
  ['signup', 'Your email address is confirmed. You can sign in now.'],
  ['email_change', 'Your new email address is confirmed. Sign in with it from now on.'],
]);

const EXPIRED =
  'This link has been used already, or it has expired. If you can’t sign in, have a new one sent to you.';
const FAILED = 'This link didn’t work. If you can’t sign in, have a new one sent to you.';

/**
 * What a mailed link has come to, which the service tells in the fragment of the page that it leads to; empty for any
 * other address. Anybody can write one, so nothing of it is shown.
 */
export function outcomeOfLink(hash: string): string {
  const told = new URLSearchParams(hash.replace(/^#/, ''));
  if (told.has('error_code') || told.has('error'))
    return told.get('error_code') === 'otp_expired' ? EXPIRED : FAILED;
  // Where the former address has to agree as well, the first of the two links brings only a message.
  if (told.has('message')) return 'Almost done: please open the link in the other mail, too.';
  return DONE.get(told.get('type') ?? '') ?? '';
}
