import { fork } from 'node:child_process';
import { once } from 'node:events';
import { appendFileSync, rmSync, writeFileSync } from 'node:fs';
import { createInterface } from 'node:readline';
import { FAILED, preparationFile } from '../app/host/preparation';
import { buildWindow } from './build';
import { stopBundler } from './building/bundler';

const file = preparationFile('build/app/site');

/**
 * Builds what opens the window, and begins with the rest, in a process of its own: this one serves the page that tells
 * of it. Fulfils with the promise that all is there.
 */
export async function beginBuild(): Promise<{ end: Promise<boolean> }> {
  const child = fork('tools/run.mjs', ['rebuild'], { stdio: ['ignore', 'pipe', 'pipe', 'ipc'] });
  process.once('exit', () => child.kill());
  const end = once(child, 'close').then(([code]) => code === 0);
  await buildWindow();
  await stopBundler();
  writeFileSync(file, 'Preparing the pages …\n');
  let reason = 'The terminal says why.';
  for (const output of [child.stdout, child.stderr]) {
    if (!output) continue;
    createInterface(output).on('line', (line) => {
      console.log(line);
      if (/Error|Could not/.test(line)) reason = line;
      if (output === child.stdout) appendFileSync(file, `${line}\n`);
    });
  }
  return {
    end: end.then((isBuilt) => {
      if (isBuilt) rmSync(file, { force: true });
      else appendFileSync(file, `${FAILED}${reason}\n`);
      return isBuilt;
    }),
  };
}

/** By then the application's own window covers the one that told of the packages, on slow machines too. */
const TIME_TO_COVER = 10_000;

/** Closes the window that `install.sh` has opened, if it has. */
export function closeFirstWindow(): void {
  const { QUORVEL_FIRST_WINDOW: pid } = process.env;
  if (!pid) return;
  const close = () => {
    try {
      process.kill(Number(pid));
    } catch {
      // The user has closed it.
    }
  };
  setTimeout(() => {
    process.off('exit', close);
    close();
  }, TIME_TO_COVER);
  process.once('exit', close);
}
