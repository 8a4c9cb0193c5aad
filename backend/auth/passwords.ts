import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify<string, Buffer, number, { N: number; r: number; p: number }, Buffer>(scrypt);
const COST = { N: 2 ** 14, r: 8, p: 5 };

/** Stands for the hash of an account that no password opens. */
export const NO_PASSWORD = '';

export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16);
  const hash = await derive(password, salt, 32, COST);
  return `${salt.toString('base64')}.${hash.toString('base64')}`;
}

/** Takes its time for an account that doesn't exist, too, so that the wait tells nobody who has one. */
export async function isPassword(password: string, stored = NO_PASSWORD): Promise<boolean> {
  const [salt = '', hash = ''] = (stored || NOBODY).split('.').map((part) => Buffer.from(part, 'base64'));
  const given = await derive(password, Buffer.from(salt), 32, COST);
  return timingSafeEqual(given, Buffer.from(hash));
}

const NOBODY = `${randomBytes(16).toString('base64')}.${randomBytes(32).toString('base64')}`;
