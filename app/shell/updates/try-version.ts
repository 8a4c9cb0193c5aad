import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { readInstalled } from './installation';
import { nodeProgram } from './release';

const STOP_SIGNALS = ['SIGINT', 'SIGTERM', 'SIGHUP'] as const;

/**
 * Runs a new version to its end, with the Node.js that it brings along. False where it failed before it said that it
 * works: then the user, who waits for a window, needs the version before it.
 */
export async function tryVersion(root: string, version: string): Promise<boolean> {
  const folder = join(root, version);
  const trial = spawn(join(folder, nodeProgram()), [join(folder, 'main.js')], { stdio: 'inherit' });
  const stop = (signal: NodeJS.Signals) => trial.kill(signal);
  for (const signal of STOP_SIGNALS) process.on(signal, stop);
  // It fails at once where its Node.js isn't for this computer.
  const [code] = await once(trial, 'exit').catch(() => [1]);
  for (const signal of STOP_SIGNALS) process.off(signal, stop);
  return code === 0 || readInstalled(root).version === version;
}
