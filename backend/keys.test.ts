import { mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { backendKeys } from './keys';

test('the keys are made once, and for this user alone', () => {
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-backend-'));
  onTestFinished(() => rmSync(dataFolder, { recursive: true }));
  const keys = backendKeys(dataFolder);
  expect(backendKeys(dataFolder)).toEqual(keys);
  expect(statSync(join(dataFolder, 'keys.json')).mode & 0o777).toBe(0o600);
});
