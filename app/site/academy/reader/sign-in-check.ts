import { recordIn } from '../../lib/store/storage';
import { academySession } from '../core/academy';

/** Pages give the session itself, or an answer that holds it. */
export async function isSignedIn(): Promise<boolean> {
  let answer = await academySession();
  if ('data' in recordIn(answer)) answer = recordIn(recordIn(answer).data).session;
  const { session, user } = recordIn(answer);
  return Boolean(session !== undefined && user === undefined ? session : answer);
}
