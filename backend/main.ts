import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { BACKEND_PORT, USER_DATA } from '../app/settings';
import { CANNOT_START } from './exit-codes';
import { type RunningBackend, startBackend } from './server';

/** The browser needs about so long to show the launcher, once it has begun. */
const WINDOW_FIRST_MS = 1000;

/**
 * The hosted service of this machine, a process of its own beside the application: it never delays the window. Forked,
 * it ends with the application, however that ended.
 */
const starting = start();
starting.catch((error) => {
  console.error('Accounts and their data are out of reach:', error.message);
  process.exit(CANNOT_START);
});

const stop = async () => {
  await (await starting).close();
  process.exit();
};
if (process.connected === false) stop();
process.once('disconnect', stop);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, stop);

/** Ends the process. The application starts it anew, and the database then finds everything that it had confirmed. */
function onBroken(error: Error): void {
  console.error('The database has broken down:', error.message);
  process.exit(1);
}

/** Starts the service. After a quick restart, the one before may still be closing its database: then it tries again. */
async function start(attempts = 40): Promise<RunningBackend> {
  try {
    return await startBackend({
      port: BACKEND_PORT,
      dataFolder: join(USER_DATA, 'backend'),
      holdBackMs: WINDOW_FIRST_MS,
      onBroken,
    });
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE' || attempts === 0) throw error;
    await setTimeout(250);
    return start(attempts - 1);
  }
}
