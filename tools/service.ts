import { fork } from 'node:child_process';
import { BACKEND_PORT, SUPABASE_URL } from '../app/settings';
import { runBundler } from './building/bundler';

const program = 'build/backend/main.js';

/** The service that keeps accounts on this machine, where the settings name no other. */
export async function buildService(): Promise<void> {
  await runBundler({
    entryPoints: ['backend/main.ts'],
    outfile: program,
    bundle: true,
    platform: 'node',
    target: 'node20',
    format: 'esm',
    packages: 'external',
    logLevel: 'warning',
  });
}

/** Runs it in a process of its own, which ends with this one. */
export function startService(): void {
  if (SUPABASE_URL === `http://127.0.0.1:${BACKEND_PORT}`) fork(program);
}
