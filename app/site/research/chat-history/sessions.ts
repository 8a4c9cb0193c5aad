/*
 * Keeps one current session for each mode. Whatever starts, extends or switches a session ends in
 * `makeCurrent`, which writes it and returns the stored record. The state is read anew at each
 * step, since a listener may change it during a write.
 */
import { isRecord } from '../../lib/store/storage';
import { asMode } from '../core/parse';
import {
  currentSession,
  freshSession,
  isUnused,
  liveSession,
  newestFirst,
  sessionForSearch,
  withCurrent,
  withTurn,
} from '../core/sessions';
import type { ChatSession, ResearchMode } from '../core/types';
import type { Keeper } from './keeper';
import type { ChatHistory } from './types';

/** The members through which the explorer's modes keep their work. */
export function sessionMembers({ store: { state }, write }: Keeper) {
  const current = (mode: ResearchMode) => currentSession(state(), asMode(mode));
  const fresh = (mode: ResearchMode) => freshSession(asMode(mode), Date.now());

  function makeCurrent(session: ChatSession): ChatSession {
    write({ state: withCurrent(state(), session) });
    // A listener may have changed it again.
    return liveSession(state(), session.id) ?? session;
  }

  const makeCurrentIfAny = (session: ChatSession | undefined) => (session ? makeCurrent(session) : null);

  return {
    load: () => state(),
    getById: (id) => liveSession(state(), id) ?? null,
    listAll: () => newestFirst(state()),
    // Reading can write: where a mode has no current session, its newest is made current and
    // listeners are told. The next call finds it there and writes nothing.
    getCurrent: (mode) =>
      current(mode) ?? makeCurrentIfAny(newestFirst(state()).find((session) => session.mode === mode)),
    ensureCurrent: (mode) => current(mode) ?? makeCurrent(fresh(mode)),
    startNew(mode) {
      const session = current(mode);
      // An unused session is taken again, so repeated starts don't pile up empty ones.
      return makeCurrent(session && isUnused(session) ? session : fresh(mode));
    },
    // A turn that isn't a record is added as an empty one.
    saveTurn: (mode, turn, messages) =>
      makeCurrent(withTurn(current(mode) ?? fresh(mode), isRecord(turn) ? turn : {}, messages, Date.now())),
    switchTo: (id) => makeCurrentIfAny(liveSession(state(), id)),
    recordSearch: (search) =>
      isRecord(search) ? makeCurrentIfAny(sessionForSearch(state(), search, Date.now())) : null,
  } satisfies Partial<ChatHistory>;
}
