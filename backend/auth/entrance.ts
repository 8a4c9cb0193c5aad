import type { Backend } from '../backend';
import type { Transaction } from '../database/database';
import { areTooMany } from './attempts';
import { type Caller, sendPasswords, takePasswords } from './mail-links';
import { startSession } from './sessions';
import { together } from './together';

interface StoredUser {
  id: string;
  email: string;
  encrypted_password: string;
  email_confirmed_at: Date | null;
}

/**
 * Looks up who signs in with a password. Anybody may send a crowd, under addresses that have no account, and all may come
 * from one machine: nothing tells who belongs to it. So the database is asked about all at once who have come meanwhile,
 * and a crowd takes hardly longer than one person.
 */
export const createEntrance = ({ database, keys, outbox }: Pick<Backend, 'database' | 'keys' | 'outbox'>) =>
  together((callers: Caller[]) =>
    database.asService(async (sql) => {
      const owners = await takePasswords(sql, callers);
      const others = callers.filter((caller) => !owners.has(caller));
      const addresses = others.map(({ address }) => address);
      const tooMany = await areTooMany(sql, addresses);
      const refused = new Set(others.filter((_, place) => tooMany[place]));
      // Anybody may have typed the wrong ones. The owner gets in all the same.
      const besieged = [...refused].map(({ address }) => address);
      await sendPasswords(sql, outbox, besieged);
      const users = await findUsers(sql, addresses);
      return Promise.all(
        callers.map(async (caller) => {
          const owner = owners.get(caller);
          return {
            session: owner && (await startSession(sql, keys.secret, owner, 'otp')),
            isRefused: refused.has(caller),
            user: users.get(caller.address),
          };
        }),
      );
    }),
  );

export async function findUsers(sql: Transaction, addresses: string[]): Promise<Map<string, StoredUser>> {
  const { rows } = await sql.query<StoredUser>(
    'select id, email, encrypted_password, email_confirmed_at from auth.users where email = any($1)',
    [addresses],
  );
  return new Map(rows.map((user) => [user.email, user]));
}
