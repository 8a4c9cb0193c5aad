import { spawn } from 'node:child_process';

/**
 * Each system's program that opens addresses. None is a command shell, so nothing in an address can act as a command.
 */
const OPENERS: Partial<Record<NodeJS.Platform, string[]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

/** Hands an address to the given program, or to the system's default one for it. */
export function openExternal(address: string, program: string): void {
  const [command = '', ...options] = program ? [program] : (OPENERS[process.platform] ?? ['xdg-open']);
  spawn(command, [...options, address], { stdio: 'ignore', detached: true })
    .on('error', (error) => console.error(`Could not open ${address}:`, error))
    .unref();
}
