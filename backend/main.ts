import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { BACKEND_PORT, USER_DATA } from '../app/settings';
import { hasRoom, ROOM_MEGABYTES } from './database/folder';
import { Watchdog } from './database/watchdog';
import { CANNOT_START } from './exit-codes';
import { becomeOnlyService } from './only-service';
import { type RunningBackend, startBackend } from './server';

/** The browser needs about so long to show the launcher, once it has begun. */
const WINDOW_FIRST_MS = 1000;

const dataFolder = join(USER_DATA, 'backend');
/** Set once this process alone has the database. */
let starting: Promise<RunningBackend> | undefined;

/**
 * The hosted service of this machine, a process of its own beside the application: it never delays the window. Forked,
 * it ends with the application, however that ended.
 */
run().catch((error) => {
  console.error('Accounts and their data are out of reach:', reasonOf(error));
  process.exit(CANNOT_START);
});

const stop = async () => {
  await (await starting)?.close();
  process.exit();
};
if (process.connected === false) stop();
process.once('disconnect', stop);
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, stop);

async function run(): Promise<void> {
  await becomeOnlyService(dataFolder, BACKEND_PORT, async (port) => (await starting)?.answerAt(port));
  starting = start(new Watchdog(join(dataFolder, 'turned-away')));
  await starting;
  // Whoever keeps it running starts it again at once, should it end from now on.
  process.send?.('started');
}

/** Starts the service. After a quick restart, the one before may still hold the port: then it tries again. */
async function start(watchdog: Watchdog, attempts = 40): Promise<RunningBackend> {
  /** Ends the process. The application starts it anew, and the database then finds everything that it had confirmed. */
  const onBroken = (error: Error) => {
    console.error('The database has broken down:', error.message);
    watchdog.blame();
    process.exit(1);
  };
  try {
    return await startBackend({
      port: BACKEND_PORT,
      dataFolder,
      holdBackMs: WINDOW_FIRST_MS,
      onBroken,
      watchdog,
    });
  } catch (error) {
    if (!isPortTaken(error) || attempts === 0) throw error;
    await setTimeout(250);
    return start(watchdog, attempts - 1);
  }
}

function isPortTaken(error: unknown): boolean {
  return (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
}

function reasonOf(error: Error): string {
  if (isPortTaken(error))
    return `another program uses port ${BACKEND_PORT}. End it, or name a free port in QUORVEL_BACKEND_PORT.`;
  // PostgreSQL's own words name a file, or nothing at all.
  if (!hasRoom(dataFolder))
    return `the disk is full. Free ${ROOM_MEGABYTES} MB for ${dataFolder}: Quorvel tries again once a minute.`;
  return error.message;
}
