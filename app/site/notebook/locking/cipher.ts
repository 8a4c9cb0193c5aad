/*
 * Turns a text into an envelope that only its passphrase opens, and back, by means of Web Crypto.
 * encryptBody derives a key from the passphrase and a new salt, then writes ciphertext, vector and
 * salt as base64 in JSON behind a prefix. decryptBody reads these members back and derives the
 * same key from the salt it finds there, so an envelope needs nothing but the passphrase to be
 * opened.
 */
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { ENVELOPE_PREFIX, isEnvelope } from '../core/envelope';

// A note that was locked on one device must open on any other, so none of these may ever change.
const ITERATIONS = 100_000;
const SALT_BYTES = 16;
const VECTOR_BYTES = 12;

type Bytes = Uint8Array<ArrayBuffer>;

export function cryptoAvailable(): boolean {
  // Browsers offer crypto.subtle only in secure contexts, so it can be missing on a page served
  // over plain HTTP.
  return globalThis.crypto?.subtle !== undefined;
}

async function passphraseToKey(passphrase: string, salt: Bytes): Promise<CryptoKey> {
  const secret = new TextEncoder().encode(passphrase);
  // The derived key can't be exported, and the imported passphrase serves for nothing but deriving
  // it.
  return crypto.subtle.deriveKey(
    { name: 'PBKDF2', salt, iterations: ITERATIONS, hash: 'SHA-256' },
    await crypto.subtle.importKey('raw', secret, 'PBKDF2', false, ['deriveKey']),
    { name: 'AES-GCM', length: 256 },
    false,
    ['encrypt', 'decrypt'],
  );
}

export async function encryptBody(body: string, passphrase: string): Promise<string> {
  if (!cryptoAvailable()) throw new Error('Crypto API not available');
  // Both are drawn anew for every call, because AES-GCM loses its protection when a vector is used
  // twice with one key.
  const salt = crypto.getRandomValues(new Uint8Array(SALT_BYTES));
  const iv = crypto.getRandomValues(new Uint8Array(VECTOR_BYTES));
  const key = await passphraseToKey(passphrase, salt);
  // The result carries the 16-byte tag at its end, so even an empty text gives 16 bytes.
  const cipher = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(body));
  const members = { c: toBase64(new Uint8Array(cipher)), iv: toBase64(iv), s: toBase64(salt) };
  return ENVELOPE_PREFIX + JSON.stringify(members);
}

/** The text in an envelope. Fails for a wrong passphrase, and for an envelope that has been altered in any way. */
export async function decryptBody(envelope: string, passphrase: string): Promise<string> {
  if (!cryptoAvailable()) throw new Error('Crypto API not available');
  if (!isEnvelope(envelope)) throw new Error('Not encrypted');
  const { cipher, iv, salt } = contentsOf(envelope);
  // AES-GCM checks the tag before it gives out any text, so a wrong key or a changed byte rejects
  // here instead of yielding garbage.
  const plain = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv },
    await passphraseToKey(passphrase, salt),
    cipher,
  );
  // Without ignoreBOM a byte order mark at the start of the text would be swallowed, and the note
  // wouldn't come back exactly.
  return new TextDecoder('utf-8', { ignoreBOM: true }).decode(plain);
}

/**
 * Broken JSON or base64 ends in one error with a fixed beginning. A wrong passphrase isn't noticed
 * here, but only by the decryption.
 */
function contentsOf(envelope: string): Record<'cipher' | 'iv' | 'salt', Bytes> {
  try {
    const { c, iv, s } = JSON.parse(envelope.slice(ENVELOPE_PREFIX.length));
    return { cipher: fromBase64(c), iv: fromBase64(iv), salt: fromBase64(s) };
  } catch (error) {
    throw new Error(`Decryption failed: ${(error as Error).message}`);
  }
}
