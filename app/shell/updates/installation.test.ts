/*
 * Plays through two overlapping starts in a temporary folder, with the real `installed.json`
 * passing from step to step.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { chooseVersion, installDownloaded, keepVersion, writeInstalled } from './installation';

test('an old version started while its process was still ending does not cost the new one its try', () => {
  const root = mkdtempSync(join(tmpdir(), 'quorvel-installed-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  writeInstalled(root, { version: '1.0.0', next: '1.1.0' });
  // Moves 1.1.0 from `next` back to `downloaded`, so the following start finds no `next` and stays
  // with 1.0.0.
  keepVersion(root, '1.0.0');
  expect(chooseVersion(root), 'a second start while it runs').toBe('1.0.0');
  installDownloaded(root);
  expect(chooseVersion(root), 'the start after it has ended').toBe('1.1.0');
});
