/*
 * Puts a chat's messages to the website's model, for members only.
 */
import { ask } from '../../lib/ask/ask';
import { isMember } from '../../lib/page/members';
import type { Backend } from './chat';

const TIMEOUT_MS = 60_000;

export const isSignedIn = () => window.CloudAccount?.isSignedIn() ?? false;

/** The website's model. */
export const callBackend: Backend = async (messages, { timeoutMs, onDelta }) => {
  if (!isMember()) throw new Error('Sign in to use AI features.');
  // A limit of 0 counts as none given, and becomes a minute.
  return ask({ messages }, { timeoutMs: timeoutMs || TIMEOUT_MS, onDelta });
};
