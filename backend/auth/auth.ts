/*
 * Routes calls for accounts and sign-in to their handlers by method and path. The service looks up
 * one key per call and passes the call on with the backend; a handler's refusal reaches whoever
 * called the service.
 */
import type { Backend } from '../backend';
import { type Answer, type Call, Refusal, type Service } from '../http';
import { recover, refuseSingleSignOn, showUser, signIn, signOut, signUp, updateUser } from './accounts';
import { challenge, enrol, unenrol, verify } from './factors';
import { openMailLink } from './mail-links';
import { showNewPasswordPage } from './new-password';

const handlers: Record<string, (backend: Backend, call: Call) => Promise<Answer>> = {
  'POST signup': signUp,
  'POST token': signIn,
  'POST logout': signOut,
  'POST recover': recover,
  'POST sso': refuseSingleSignOn,
  'GET user': showUser,
  'PUT user': updateUser,
  'GET verify': openMailLink,
  'GET new-password': showNewPasswordPage,
  'POST factors': enrol,
  'POST factors/challenge': challenge,
  'POST factors/verify': verify,
  'DELETE factors': unenrol,
};

/** Accounts and sign-in: what stands below /auth/v1. */
export function authService(backend: Backend): Service {
  return async (call) => {
    // The second part, a factor's id, is left out of the key: POST with factors, an id and verify
    // gives 'POST factors/verify', and DELETE with factors and an id gives 'DELETE factors'.
    const [name = '', , action] = call.path;
    const handler = handlers[`${call.method} ${action ? `${name}/${action}` : name}`];
    if (!handler) throw new Refusal(404, 'not_found', 'There is nothing at this address.');
    return handler(backend, call);
  };
}
