import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { hasDisplay } from './display';

const canOpenScreen = existsSync('/usr/bin/Xvfb');

export const hasScreen = canOpenScreen || hasDisplay;

/** Has windows open on a screen that nobody sees, where that is possible. Returns what closes it. */
export async function openScreen(): Promise<() => void> {
  if (!canOpenScreen) return () => {};
  const screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1600x1000x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const [number] = await once(screen.stdout, 'data');
  process.env.DISPLAY = `:${String(number).trim()}`;
  // Without a window manager no window can be minimised.
  const manager = spawn('openbox', { stdio: 'ignore' });
  return () => {
    manager.kill();
    screen.kill();
  };
}
