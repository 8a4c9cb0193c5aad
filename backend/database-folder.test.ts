/*
 * Damages a real database on disk and checks that opening it again falls back to the copy beside
 * it, with the rows as they were when that copy was made.
 */
import { copyFileSync, mkdtempSync, rmSync, truncateSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { keepCopy, needsCopy, openFolder } from './database-folder';
import { emptyDatabase } from './testing';

test('after a power cut that damaged the database, its last copy takes its place', async () => {
  const parent = mkdtempSync(join(tmpdir(), 'quorvel-database-'));
  onTestFinished(() => rmSync(parent, { recursive: true }));
  const folder = join(parent, 'database');
  // No copy exists yet, and a missing one counts as last changed in 1970.
  expect(needsCopy(folder)).toBe(true);
  // Without this, PostgreSQL would spend seconds on making a database.
  copyFileSync(await emptyDatabase(), `${folder}.tar`);

  const postgres = await openFolder(folder);
  await postgres.exec("create table notes (text text); insert into notes values ('kept')");
  keepCopy(folder, new Uint8Array(await (await postgres.dumpDataDir('none')).arrayBuffer()));
  expect(needsCopy(folder)).toBe(false);
  // Written after the copy, so its absence at the end shows that the rows came from there.
  await postgres.exec("insert into notes values ('too late')");
  await postgres.close();
  // Cut short, this file keeps PostgreSQL from starting, which sends openFolder to the copy.
  truncateSync(join(folder, 'global/pg_control'), 100);

  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  const restored = await openFolder(folder);
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('The database is damaged'));
  expect((await restored.query('select * from notes')).rows).toEqual([{ text: 'kept' }]);
  await restored.close();
}, 60_000);
