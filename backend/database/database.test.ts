/*
 * Checks how the schema is brought up to date and how transactions share the one connection. Some
 * tests hand migrate chosen or altered files, or compare what readSchema finds, and the last asks
 * PostgreSQL's own catalogue about the finished schema. In between, work queues up in Database,
 * and what counts is the order in which it starts, who is refused, and when onBroken is called.
 * Each test sets up its own database, folder or service.
 */
import { cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import { emptyPostgres, newClient, signUp, startTestBackend } from '../testing';
import { Database } from './database';
import { migrate, readSchema, SOURCE } from './schema';
import type { Watchdog } from './watchdog';

test('a database of the first release gets every later file, and keeps its data', async () => {
  const postgres = await emptyPostgres();
  onTestFinished(() => postgres.close());
  const firstFiles = readSchema().filter(({ name }) => /^(platform\/00[1-4]|sql\/00[1-5])-/.test(name));
  await migrate(postgres, firstFiles);
  // Without the hash column, the table knows applied files by their names alone, and the next run
  // has to cope with that. The rows give the later files something to work on: a message of 5000
  // characters, and one snapshot for each of the two ages.
  await postgres.exec(`
    alter table backend.applied_files drop column hash;
    insert into auth.users (email, encrypted_password) values ('ann@example.org', '');
    insert into public.document_shares (sender_id, recipient_id, doc_type, doc_snapshot, message)
    select id, id, 'notebook_note', '{}', repeat('x', 5000) from auth.users;
    insert into public.user_account_snapshots (user_id, snapshot_at, data)
    select id, now() - age::interval, json_build_object('notebook', age, 'accent', 1)
    from auth.users, unnest(array['2 hours', '2 days']) as age;
  `);

  await migrate(postgres);
  const { rows } = await postgres.query(`
    select length(message), has_function_privilege('anon', 'public.qv_batch_save(text)', 'execute') as open
    from public.document_shares`);
  // Of the 5000 characters 2000 are left, and visitors who haven't signed in may not call the
  // function.
  expect(rows).toEqual([{ length: 2000, open: false }]);
  const points = await postgres.query(
    'select data from public.user_account_snapshots order by snapshot_at desc',
  );
  expect(points.rows).toEqual(['2 hours', '2 days'].map((notebook) => ({ data: { notebook, accent: 1 } })));

  const edited = (edit: (text: string) => string) =>
    firstFiles.map(({ name, text }) => ({ name, text: edit(text) }));
  // Other line ends don't count as a change, so this run has to pass although every file's text
  // differs.
  await migrate(
    postgres,
    edited((text) => text.replaceAll('\n', '\r\n')),
  );
  // A real change to a file that has been applied stops the run, and the error names the file.
  await expect(
    migrate(
      postgres,
      edited((text) => text.replace('262144', '1000')),
    ),
  ).rejects.toThrow('sql/004-friends.sql has changed');
});

test('what editors leave beside the files is no part of the schema', () => {
  const source = mkdtempSync(join(tmpdir(), 'quorvel-schema-'));
  onTestFinished(() => rmSync(source, { recursive: true }));
  for (const folder of ['platform', 'sql'])
    cpSync(join(SOURCE, folder), join(source, folder), { recursive: true });
  for (const stray of ['003-site.sql~', '.#003-site.sql', '.DS_Store'])
    writeFileSync(join(source, 'sql', stray), '');
  // Names, texts and order all have to match, so a single stray file that was read would show.
  expect(readSchema(source)).toEqual(readSchema());
});

test('a database that has broken down says so, one that merely refuses does not', async () => {
  const database = await Database.on(await emptyPostgres());
  database.onBroken = vi.fn();
  const ask = (text: string) =>
    database.asService((sql) => sql.query('select public.qv_batch_save($1)', [text]));
  await expect(ask('no JSON')).rejects.toThrow('invalid input syntax');
  expect(database.onBroken).not.toHaveBeenCalled();
  // Brackets nested this deep exhaust PostgreSQL's stack. The health check runs before the
  // rejection gets here, so onBroken has been called by the next line. Its own error may replace
  // the first one, hence no message is expected.
  await expect(ask('['.repeat(100_000))).rejects.toThrow();
  expect(database.onBroken).toHaveBeenCalled();
});

test('whoever asks for much at once lets others have their turns in between', async () => {
  const database = await Database.on(await emptyPostgres());
  onTestFinished(() => database.close());
  const order: string[] = [];
  const ask = (sub: string, fails = false) =>
    database.as({ role: 'authenticated', sub, exp: 0 }, async (sql) => {
      // Noted before the query runs, so the request that fails counts too.
      order.push(sub);
      await sql.query(fails ? 'select nothing' : 'select 1');
    });
  const first = ask('ann', true);
  const others = [ask('ann'), ask('ann'), ask('ben'), ask('ben'), ask('cat')];
  await expect(first).rejects.toThrow('nothing');
  await Promise.all(others);
  // Ann's second request joins the database's queue only when her first has ended, even by
  // failing. By then Ben's and Cat's first ones stand there already.
  expect(order.slice(0, 3)).toEqual(['ann', 'ben', 'cat']);
  expect(order).toHaveLength(6);
});

test('however many accounts save much at once, others wait for one of them', async () => {
  const database = await Database.on(await emptyPostgres());
  onTestFinished(() => database.close());
  const order: string[] = [];
  const ask = (sub: string, size: number) =>
    database.as({ role: 'authenticated', sub, exp: 0 }, async () => void order.push(sub), size);
  // 100,000 bytes are more than LARGE (65,536), so these ten also share the queue for large
  // requests, though each has a user of its own.
  const crowd = Array.from({ length: 10 }, (_, one) => ask(`legion ${one}`, 100_000));
  await Promise.all([...crowd, ask('ben', 100), ask('cat', 100)]);
  // Sorted, because a large request passes through one more queue, and which of the three starts
  // first doesn't matter.
  expect(order.slice(0, 3).sort()).toEqual(['ben', 'cat', 'legion 0']);
  expect(order).toHaveLength(12);
});

test('however much one user asks for at once, requests of others are read meanwhile', async () => {
  const postgres = await emptyPostgres();
  onTestFinished(() => postgres.close());
  const database = await Database.on(postgres);
  let answered = 0;
  const ask = async () => {
    await database.as({ role: 'authenticated', sub: 'ann', exp: 0 }, (sql) => sql.query('select 1'));
    answered++;
  };
  const answers = Promise.all(Array.from({ length: 100 }, ask));
  // This timer fires only if the event loop gets a turn before all hundred are done, which the
  // pause within each transaction provides.
  await setTimeout();
  expect(answered).toBeLessThan(100);
  // The rest must end before the database is closed.
  await answers;
});

test('where a visitor has ended the service, visitors ask no more for the same, and for all the rest', async () => {
  // Somebody without a sub is known by role and what they ask for, so this matches visitors to one
  // table only. A user who has signed up goes by their sub, and still reads that table.
  const isTurnedAway = (user: string) => user === 'anon:test_verses';
  const watchdog = { isTurnedAway, watch: (_: string, run: () => unknown) => run() };
  const service = await startTestBackend({ watchdog: watchdog as unknown as Watchdog });
  onTestFinished(() => service.close());
  const visitor = newClient(service);
  expect((await visitor.from('test_verses').select()).status).toBe(429);
  expect((await visitor.from('qv_site_settings').select()).status).toBe(200);
  const { client } = await signUp(service);
  expect((await client.from('test_verses').select()).status).toBe(200);
});

/** Else PostgreSQL reads the whole table for each row that goes. */
test('the rows that belong to one that is deleted are found by an index', async () => {
  const postgres = await emptyPostgres();
  onTestFinished(() => postgres.close());
  await migrate(postgres);
  // Lists foreign keys whose first column leads no index, not counting indexes that cover only
  // some rows. PostgreSQL makes none for the referring side by itself. The column is conkey[1] but
  // indkey[0], because the two count from different starts.
  const { rows } = await postgres.query(`
    select conrelid::regclass::text as table_name, attname as column_name
    from pg_constraint join pg_attribute on attrelid = conrelid and attnum = conkey[1]
    where contype = 'f' and not exists (
      select from pg_index where indrelid = conrelid and indkey[0] = conkey[1] and indpred is null
    )
    order by 1, 2`);
  expect(rows).toEqual([]);
});
