// Starts the application, and builds it again whenever something that the build reads has changed.
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as delay } from 'node:timers/promises';
import { stateOfSources } from './build';

/**
 * How often the sources are looked at. That costs a few milliseconds and, unlike the systems' file events, works alike
 * with every editor.
 */
const LOOK_EVERY_MS = 300;

let built = stateOfSources();
await import('./start');
console.log('Watching for changes. Reload a page to see them; host and service need a new start.');
for (;;) {
  await delay(LOOK_EVERY_MS, undefined, { ref: false });
  const state = presentState();
  if (state === built) continue;
  built = state;
  // The build runs in a new process, because the list of pages is part of its own code.
  const [code] = await once(fork('tools/run.mjs', ['rebuild']), 'exit');
  console.log(code === 0 ? 'Built.' : 'Not built: the pages stay as they were.');
}

function presentState(): string {
  try {
    return stateOfSources();
  } catch {
    // A file went away while it was looked at.
    return built;
  }
}
