/*
 * Gathers in one type what is handed to the service's parts, so that each takes out just what it
 * needs, as the new-password page does with the keys. Its imports are types alone and load nothing
 * at run time.
 */
import type { createEntrance } from './auth/entrance';
import type { Guesses } from './auth/guesses';
import type { Passwords } from './auth/passwords';
import type { Database } from './database/database';
import type { BackendKeys } from './keys';
import type { Outbox } from './outbox';
import type { Catalog } from './rest/catalog';

/** What the parts of the service share. */
export interface Backend {
  origin: string;
  dataFolder: string;
  keys: BackendKeys;
  database: Database;
  catalog: Catalog;
  outbox: Outbox;
  entrance: ReturnType<typeof createEntrance>;
  guesses: Guesses;
  confirmSignUps: boolean;
  mostSignUps: number;
  passwords: Passwords;
}
