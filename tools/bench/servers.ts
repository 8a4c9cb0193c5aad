import { once } from 'node:events';
import { startProgram } from './program';

/** The application as it runs without a display: only its server. Fulfils with its origin. */
export function startApplication(env: NodeJS.ProcessEnv): Promise<string> {
  return startServer(['build/app/main.js'], { ...env, DISPLAY: '', WAYLAND_DISPLAY: '' });
}

/** The least that a server of Node.js can do to send these files, each served at its full path. */
export function startPlainServer(...files: string[]): Promise<string> {
  return startServer(['tools/bench/plain-server.mjs', ...files]);
}

/** Each server is a process of its own, ready when it prints its address. */
async function startServer(args: string[], env?: NodeJS.ProcessEnv): Promise<string> {
  const [line] = await once(startProgram(process.execPath, args, { env }).stdout, 'data');
  const [origin] = String(line).match(/http:\/\/127\.0\.0\.1:\d+/) ?? [];
  if (!origin) throw new Error(`${args[0]} printed no address, but: ${line}`);
  return origin;
}
