/*
 * Runs the host's life from start to quit against a shell made for tests, and reads the outcome
 * from that shell: its windows, its message boxes and whether it has quit. Events of the system
 * are fired by hand. Where a box holds `live` up, a test keeps the promise, lets pending work
 * settle, acts on the box and awaits the promise last.
 */
import { setImmediate as settled } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import type { Host } from './host';
import { live, startApp } from './life';
import { createTestHost } from './test-shell';

async function started(parts?: Partial<Host>) {
  const app = createTestHost(parts);
  await live(app.host);
  return app;
}

test('opens one window on the launcher', async () => {
  const { host, shell } = await started();
  expect(shell.windows.map((window) => window.address)).toEqual([`${host.localOrigin}/`]);
});

// The calls share the promise in `host.starting`. Should the first start be over before `live`
// gets to its own, the server and window already on the host keep it from making more.
test('starts that overlap make one server and one window', async () => {
  const { host, shell } = createTestHost();
  const startServer = vi.spyOn(host, 'startServer');
  await Promise.all([startApp(host), startApp(host), live(host)]);
  expect(startServer).toHaveBeenCalledOnce();
  expect(shell.windows).toHaveLength(1);
});

test('a second start brings the minimised window back and opens no other', async () => {
  const { shell } = await started();
  const [window] = shell.windows;
  Object.assign(window ?? {}, { isMinimized: true });
  shell.fire('secondInstance');
  expect(shell.windows).toMatchObject([{ isMinimized: false, isFocused: true }]);
});

test('where another instance runs, this one ends and opens nothing', async () => {
  const { host, shell } = createTestHost();
  shell.isFirstInstance = false;
  await live(host);
  expect(shell.hasQuit).toBe(true);
  expect(shell.windows).toEqual([]);
});

test('closing the last window stops the server and quits', async () => {
  const { host, shell } = await started();
  const { server } = host;
  shell.windows[0]?.close();
  expect(server?.listening).toBe(false);
  expect(host.localOrigin).toBe('');
  expect(shell.hasQuit).toBe(true);
});

test.each(['activate', 'secondInstance'] as const)(
  'on macOS the application outlives its window, and %s opens it again on a new server',
  async (event) => {
    const { host, shell } = await started({ platform: 'darwin' });
    shell.windows[0]?.close();
    expect(host.server).toBeUndefined();
    expect(shell.hasQuit).toBe(false);

    shell.fire(event);
    // `startApp` sets `host.starting` before it first waits, so the promise is there as soon as
    // the event has been handled.
    await host.starting;
    expect(host.server?.listening).toBe(true);
    expect(shell.windows.map((window) => window.address)).toEqual([`${host.localOrigin}/`]);
  },
);

test('on macOS a reopening that fails quits', async () => {
  const { host, shell } = await started({ platform: 'darwin' });
  shell.windows[0]?.close();
  // Closing the window has cleared `host.server`, so the reopening must call `startServer` again
  // and meets this one.
  host.startServer = () => Promise.reject(new Error('no server'));
  shell.fire('activate');
  await settled();
  expect(shell.hasQuit).toBe(true);
});

test('a failed start is explained before the application quits', async () => {
  const { host, shell } = createTestHost({ startServer: () => Promise.reject(new Error('disk is full')) });
  // Not awaited yet: `live` stays pending until the box is answered.
  const life = live(host);
  await settled();
  expect(shell.boxes[0]).toMatchObject({
    title: 'Quorvel could not start',
    message: 'The bundled study library could not be loaded.\n\nError: disk is full',
  });

  // An impatient second start fails as well; the box must not vanish with it.
  shell.fire('secondInstance');
  // `opening` is still true while the box is up, so the handler swallows this failure instead of
  // quitting.
  await expect(host.starting).rejects.toThrow();
  expect(shell.hasQuit).toBe(false);

  shell.boxes[0]?.answer(0);
  await life;
  expect(shell.hasQuit).toBe(true);
});

test('a port held by another program is named, with the way out', async () => {
  const { host, shell } = createTestHost();
  const { startServer } = host;
  host.startServer = () => Promise.reject(Object.assign(new Error('listen'), { code: 'EADDRINUSE' }));
  const life = live(host);
  await settled();
  expect(shell.boxes[0]?.message).toMatch(/Port 31102 .* Close that program .* QUORVEL_PORT/);

  // The user closes that program and starts Quorvel again, with the box still open.
  host.startServer = startServer;
  shell.fire('secondInstance');
  await host.starting;
  // With the box answered, `live` finds `host.mainWindow` set by the second start and goes on
  // instead of quitting.
  shell.boxes[0]?.answer(0);
  await life;
  expect(shell.windows).toHaveLength(1);
  expect(shell.hasQuit).toBe(false);
});
