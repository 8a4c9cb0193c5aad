/*
 * Checks with fresh key pairs that a signature fails once any signed field or the key differs, and
 * that versions are ordered by number.
 */
import { generateKeyPairSync } from 'node:crypto';
import { expect, test } from 'vitest';
import { isGenuine, isNewer, signRelease } from './release';

test('a signature holds for one version, size and archive only', () => {
  const { publicKey, privateKey } = generateKeyPairSync('ed25519');
  const release = signRelease({ version: '1.1.0', size: 5, hash: 'ab' }, privateKey);
  expect(isGenuine(release, publicKey)).toBe(true);
  expect(isGenuine(release, generateKeyPairSync('ed25519').publicKey)).toBe(false);
  // A missing signature is turned into the text "undefined" and decoded, so it gives false instead
  // of throwing.
  for (const change of [{ version: '1.2.0' }, { size: 6 }, { hash: 'cd' }, { signature: undefined }]) {
    expect(isGenuine({ ...release, ...change } as typeof release, publicKey), JSON.stringify(change)).toBe(
      false,
    );
  }
});

test('versions are compared number by number', () => {
  expect(isNewer('1.10.0', '1.9.9')).toBe(true);
  expect(isNewer('2.0.0', '1.99.0')).toBe(true);
  expect(isNewer('1.0.0', '1.0.0')).toBe(false);
  // Compared as plain text, "1.0.9" would come after "1.0.10".
  expect(isNewer('1.0.9', '1.0.10')).toBe(false);
});
