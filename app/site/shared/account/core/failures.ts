import { messageOf } from '../../../lib/basics/errors';

/** Said where the service isn't the one that the page knows. */
export const STRANGER =
  'Another program has taken the place of your account service on this computer. Quorvel sends it nothing. End that program, and start Quorvel again.';

export const SIGN_IN_ENDED = 'Your sign-in has ended. Please sign in again.';

/** What a failed request to the account's service says to the user, else the given words. */
export function failureText(error: unknown, otherwise = ''): string {
  const message = messageOf(error, otherwise);
  if (message.includes(STRANGER)) return STRANGER;
  // The client's own words for a service that doesn't answer say nothing to a user.
  if (isNamed(error, 'AuthRetryableFetchError') || /^(TypeError|FetchError): /.test(message)) {
    return "The account service can't be reached. Check your connection and try again.";
  }
  // A visitor may call none of the procedures.
  if (hasSignInEnded(error) || message.startsWith('permission denied for function')) {
    return SIGN_IN_ENDED;
  }
  return message;
}

/** The service no longer knows the sign-in: a new password or a first second factor on another device has ended it. */
export function hasSignInEnded(error: unknown): boolean {
  return isNamed(error, 'AuthSessionMissingError');
}

function isNamed(error: unknown, name: string): boolean {
  return error instanceof Error && error.name === name;
}
