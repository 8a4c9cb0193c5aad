/*
 * Checks the encryption of note texts from two sides. One test undoes an envelope with Node's own
 * crypto, which pins the stored format down independently of the code under test. The others send
 * texts through encryptBody and decryptBody, and expect either the exact text or a failure.
 */
import { createDecipheriv, pbkdf2Sync } from 'node:crypto';
import { expect, test } from 'vitest';
import { decryptBody, encryptBody } from './cipher';

/**
 * The text starts with a byte order mark, which a TextDecoder drops by default, and ends with a
 * character that takes two UTF-16 units.
 */
const TEXT = '\ufeffἀγάπη חֶסֶד 📖';

test('an envelope is PBKDF2 and AES-GCM as any other device reads them', async () => {
  const envelope = await encryptBody(TEXT, 'pass phrase é');
  // In base64, 12 bytes of vector make 16 characters without padding, and 16 bytes of salt make 22
  // and two equals signs.
  expect(envelope).toMatch(/^__ENC__:\{"c":"[\w+/]+=*","iv":"[\w+/]{16}","s":"[\w+/]{22}=="\}$/);
  const { c, iv, s } = JSON.parse(envelope.slice('__ENC__:'.length));
  const bytes = (text: string) => Buffer.from(text, 'base64');
  const key = pbkdf2Sync('pass phrase é', bytes(s), 100_000, 32, 'sha256');
  // Web Crypto appends the 16-byte tag to the ciphertext, while Node wants it apart, hence the two
  // cuts at -16.
  const decipher = createDecipheriv('aes-256-gcm', key, bytes(iv)).setAuthTag(bytes(c).subarray(-16));
  expect(Buffer.concat([decipher.update(bytes(c).subarray(0, -16)), decipher.final()]).toString()).toBe(TEXT);
  // The same text and passphrase give another envelope each time, since salt and vector are drawn
  // anew.
  expect(await encryptBody(TEXT, 'pass phrase é')).not.toBe(envelope);
});

test.each([
  ['an empty text', ''],
  ['any script', TEXT],
  ['a long text', 'grace '.repeat(100_000)],
])('%s comes back exactly', async (_, body) => {
  // Eight spaces are a passphrase like any other: they must not be trimmed away on either side.
  expect(await decryptBody(await encryptBody(body, '        '), '        ')).toBe(body);
});

test('neither a wrong passphrase nor an altered envelope opens it', async () => {
  const envelope = await encryptBody('secret', 'password1');
  await expect(decryptBody(envelope, 'password2')).rejects.toThrow();
  // The first character of each member is swapped for another base64 letter, so the envelope still
  // parses and it is the decryption that has to refuse it.
  for (const member of ['c', 'iv', 's']) {
    const altered = envelope.replace(new RegExp(`(?<="${member}":").`), (first) =>
      first === 'A' ? 'B' : 'A',
    );
    await expect(decryptBody(altered, 'password1')).rejects.toThrow();
  }
  await expect(decryptBody('secret', 'password1')).rejects.toThrow('Not encrypted');
  await expect(decryptBody(envelope.slice(0, -1), 'password1')).rejects.toThrow('Decryption failed: ');
});
