import { become, type Database, type Transaction } from '../database/database';
import { Refusal } from '../http';
import type { Claims } from '../tokens';

/** What somebody who may listen on a channel may say there. */
export interface Rights {
  broadcast: boolean;
  presence: boolean;
}

/** Asks the row rules of realtime.messages, as the hosted service does, and refuses whom they don't let listen. */
export async function rightsOn(database: Database, topic: string, claims: Claims): Promise<Rights> {
  const name = topic.replace(/^realtime:/, '');
  return database.inTurnOf(claims, async (sql) => {
    await sql.query("select set_config('realtime.topic', $1, true)", [name]);
    await write(sql, 'broadcast');
    await write(sql, 'presence');
    await become(sql, claims);
    const { rows } = await sql.query('select from realtime.messages');
    if (rows.length < 2)
      throw new Refusal(403, 'unauthorized', `No row rule lets you onto the channel ${name}.`);
    const rights = { broadcast: await mayWrite(sql, 'broadcast'), presence: await mayWrite(sql, 'presence') };
    await sql.rollback();
    return rights;
  });
}

function write(sql: Transaction, extension: keyof Rights): Promise<unknown> {
  return sql.query('insert into realtime.messages values (realtime.topic(), $1)', [extension]);
}

async function mayWrite(sql: Transaction, extension: keyof Rights): Promise<boolean> {
  await sql.exec('savepoint attempt');
  try {
    await write(sql, extension);
    return true;
  } catch {
    await sql.exec('rollback to attempt');
    return false;
  }
}

export function requireRight(rights: Rights, wanted: keyof Rights): void {
  if (!rights[wanted]) throw new Refusal(403, 'unauthorized', `No row rule allows your ${wanted} here.`);
}

/** On the hosted service row rules have a say over private channels alone, so a project allows no others. */
export function requirePrivate(isPrivate: unknown): void {
  if (isPrivate !== true)
    throw new Refusal(403, 'unauthorized', 'A channel must be opened with private: true.');
}

const USER_ID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/;

/** Refuses a presence under another user's id: its key, and the user in its state, tell others who is there. */
export function refuseOtherUser(name: unknown, { sub }: Claims): void {
  const id = String(name).trim().toLowerCase();
  if (USER_ID.test(id) && id !== sub) {
    throw new Refusal(403, 'unauthorized', 'A presence may name no other user.');
  }
}

/** Everybody whom a state names as a user, wherever in it. */
export function usersIn(state: object): unknown[] {
  return Object.entries(state).flatMap(([name, value]) => [
    ...(/^user_?id$/i.test(name) ? [value] : []),
    ...(typeof value === 'object' && value !== null ? usersIn(value) : []),
  ]);
}
