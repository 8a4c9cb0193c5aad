import type { Attempts } from './auth/attempts';
import type { Guesses } from './auth/guesses';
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
  attempts: Attempts;
  guesses: Guesses;
  confirmSignUps: boolean;
  passwordCost: number;
}
