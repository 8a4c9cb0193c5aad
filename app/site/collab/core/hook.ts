import type { QvCollab } from '../../shared/collab';

/**
 * Adds something to the page for as long as a session is on, and for each session anew. `begin` answers with what takes it
 * all away again. The answer does both at other times.
 */
export function whileInSession(
  begin: (collab: QvCollab) => () => void,
): Record<'start' | 'stop', () => void> {
  const collab = window.QvCollab;
  let end: (() => void) | undefined;
  const start = () => {
    if (collab?.isActive()) end ??= begin(collab);
  };
  const stop = () => {
    end?.();
    end = undefined;
  };
  for (const event of ['session_started', 'session_joined', 'session_rejoined'] as const) {
    collab?.on(event, start);
  }
  collab?.on('session_cleared', stop);
  start();
  return { start, stop };
}

/**
 * Does something after each call of a function that a page calls by its name, which gets and gives what it always did.
 * Answers with what ends that.
 */
export function afterCallsOf<Owner extends object, Name extends keyof Owner>(
  owner: Owner,
  name: Name,
  then: (...args: Parameters<Extract<Owner[Name], Method>>) => void,
): () => void {
  const original = owner[name] as Method | undefined;
  if (!original) return () => {};
  let isOn = true;
  const wrapper: Method = function (this: unknown, ...args) {
    const result = original.apply(this, args);
    if (isOn) then(...(args as Parameters<typeof then>));
    return result;
  };
  owner[name] = wrapper as Owner[Name];
  return () => {
    isOn = false;
    // Somebody else may have wrapped the function since, and then goes on calling this one.
    if (owner[name] === wrapper) owner[name] = original as Owner[Name];
  };
}

type Method = (...args: never[]) => unknown;
