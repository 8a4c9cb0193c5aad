const LOOK_EVERY_MS = 250;
const LOOKS = 21;
const SESSION_EVENTS = ['session_started', 'session_joined', 'session_rejoined', 'session_cleared'] as const;

/**
 * Calls back whenever something that the bar shows may have changed. The modules that know may start after this one,
 * and the account learns of a mailbox some time after the sign-in, so for the first seconds it keeps looking.
 */
export function followNeighbours(changed: () => void): void {
  const followed = new Set<unknown>();
  const isNew = <Module>(module: Module | undefined): module is Module =>
    Boolean(module) && !followed.has(module) && Boolean(followed.add(module));

  function look(left: number): void {
    const { CloudAccount: account, JourneyStudies: studies, QvCollab: collab } = window;
    if (isNew(account)) {
      account.ready.then(changed);
      account.onAuthChange(changed);
    }
    if (isNew(studies)) studies.onChange(changed);
    if (isNew(collab)) for (const event of SESSION_EVENTS) collab.on(event, changed);
    changed();
    if (left > 0) setTimeout(() => look(left - 1), LOOK_EVERY_MS);
  }
  look(LOOKS);
}
