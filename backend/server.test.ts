import { copyFileSync, mkdtempSync, rmSync, statSync, truncateSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { backendKeys } from './keys';
import { startBackend } from './server';
import { emptyDatabase, newClient, signUp } from './testing';

test('accounts outlast a restart, and a power cut that damaged the database', async () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-backend-'));
  onTestFinished(() => rmSync(dataFolder, { recursive: true }));
  // A copy alone will do, too, and saves the test the seconds in which PostgreSQL makes a database.
  copyFileSync(await emptyDatabase(), join(dataFolder, 'database.tar'));
  const start = async () => ({ ...(await startBackend({ port: 0, dataFolder })), dataFolder });

  const first = await start();
  const { email, password } = await signUp(first);
  await first.close();

  truncateSync(join(dataFolder, 'database/global/pg_control'), 100);
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  const second = await start();
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('The database is damaged'));
  expect((await newClient(second).auth.signInWithPassword({ email, password })).error).toBeNull();
  await second.close();
}, 20_000);

test('the keys are made once, for this user alone, whoever asks first', () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-backend-'));
  onTestFinished(() => rmSync(dataFolder, { recursive: true }));
  const keys = backendKeys(dataFolder);
  expect(backendKeys(dataFolder)).toEqual(keys);
  expect(keys.anonKey).toHaveLength(208);
  expect(statSync(join(dataFolder, 'keys.json')).mode & 0o777).toBe(0o600);
});
