import { messageOf } from '../../../lib/basics/errors';

/** What a failed request to the account's service says to the user, else the given words. */
export function failureText(error: unknown, otherwise = ''): string {
  const message = messageOf(error, otherwise);
  const isUnanswered = error instanceof Error && error.name === 'AuthRetryableFetchError';
  // The client's own words for a service that doesn't answer say nothing to a user.
  if (isUnanswered || /^(TypeError|FetchError): /.test(message)) {
    return "The account service can't be reached. Check your connection and try again.";
  }
  return message;
}
