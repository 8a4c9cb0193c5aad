/*
 * Runs backendKeys against real temporary folders, calling it twice in each so that the second
 * call must read back what the first one wrote.
 */
import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { backendKeys } from './keys';

function emptyFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-backend-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test('the keys are made once, and for this user alone', () => {
  const dataFolder = emptyFolder();
  const keys = backendKeys(dataFolder);
  expect(backendKeys(dataFolder)).toEqual(keys);
  // The mask drops the file type bits from the mode, which leaves only the permissions.
  expect(statSync(join(dataFolder, 'keys.json')).mode & 0o777).toBe(0o600);
});

test('a file that a power cut has emptied gives way to new keys, and is said', () => {
  const dataFolder = emptyFolder();
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  writeFileSync(join(dataFolder, 'keys.json'), '');
  // The empty text fails to parse, so the file is renamed and new keys are made; the next call
  // must find those.
  const keys = backendKeys(dataFolder);
  expect(keys.secret).toBeTruthy();
  expect(backendKeys(dataFolder)).toEqual(keys);
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('keys.json.damaged'));
});
