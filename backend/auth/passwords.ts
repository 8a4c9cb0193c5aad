import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify<string, Buffer, number, { N: number; r: number; p: number }, Buffer>(scrypt);

/** How much memory and time a hash takes, and with it each guess. Stored hashes are good for this cost alone. */
export const PASSWORD_COST = 2 ** 14;

/** Stands for the hash of an account that no password opens. */
export const NO_PASSWORD = '';

export async function hashPassword(password: string, cost: number): Promise<string> {
  const salt = randomBytes(16);
  const hash = await derive(password, salt, 32, { N: cost, r: 8, p: 5 });
  return `${salt.toString('base64')}.${hash.toString('base64')}`;
}

/** Checks a password. For an account that doesn't exist it takes as long, so that the wait tells nobody who has one. */
export async function isPassword(
  password: string,
  stored: string | undefined,
  cost: number,
): Promise<boolean> {
  const [salt = '', hash = ''] = (stored || NOBODY).split('.').map((part) => Buffer.from(part, 'base64'));
  const given = await derive(password, Buffer.from(salt), 32, { N: cost, r: 8, p: 5 });
  return timingSafeEqual(given, Buffer.from(hash));
}

const NOBODY = `${randomBytes(16).toString('base64')}.${randomBytes(32).toString('base64')}`;
