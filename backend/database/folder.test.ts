import {
  copyFileSync,
  cpSync,
  fsyncSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  statfsSync,
  statSync,
  truncateSync,
  writeFileSync,
} from 'node:fs';
import { open } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join, relative } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import { PGlite } from '@electric-sql/pglite';
import { expect, onTestFinished, test, vi } from 'vitest';
import { emptyDatabase } from '../testing';
import { Database } from './database';
import { keepCopy, needsCopy, openFolder } from './folder';
import { keepOnDisk } from './on-disk';

vi.mock('node:fs', async (original) => {
  const fs = await original<typeof import('node:fs')>();
  return { ...fs, statfsSync: vi.fn(fs.statfsSync), fsyncSync: vi.fn(fs.fsyncSync) };
});

vi.mock('node:fs/promises', async (original) => {
  const fs = await original<typeof import('node:fs/promises')>();
  return { ...fs, open: vi.fn(fs.open) };
});

/** A closed database, with one note in its copy and a later one that isn't. */
async function usedFolder(): Promise<string> {
  const parent = mkdtempSync(join(tmpdir(), 'quorvel-database-'));
  onTestFinished(() => rmSync(parent, { recursive: true }));
  const folder = join(parent, 'database');
  expect(needsCopy(folder)).toBe(true);
  // Without this, PostgreSQL would spend seconds on making a database.
  copyFileSync(await emptyDatabase(), `${folder}.tar`);

  const postgres = await openFolder(folder);
  await postgres.exec("create table notes (text text); insert into notes values ('copied')");
  const copying = keepCopy(folder);
  // What others write meanwhile leaves the copy whole.
  for (let count = 0; count < 30; count++) {
    await postgres.exec(
      `create table other_${count} as select repeat('x', 1000) from generate_series(1, 100)`,
    );
    await setImmediate();
  }
  await copying;
  expect(needsCopy(folder)).toBe(false);
  await postgres.exec("insert into notes values ('later')");
  await postgres.close();
  return folder;
}

async function notesIn(folder: string): Promise<string[]> {
  const postgres = await openFolder(folder);
  const { rows } = await postgres.query<{ text: string }>('select * from notes');
  await postgres.close();
  return rows.map(({ text }) => text);
}

const damage = (folder: string) => truncateSync(join(folder, 'global/pg_control'), 100);

test('after each power cut that damaged the database its last copy takes its place, and the rest is kept', async () => {
  const folder = await usedFolder();
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  for (const cuts of [1, 2]) {
    damage(folder);
    expect(await notesIn(folder)).toEqual(['copied']);
    expect(readdirSync(dirname(folder)).filter((name) => name.includes('damaged'))).toHaveLength(cuts);
  }
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('The database is damaged'));
});

test('a table whose file a power cut has emptied comes back from the copy, and is told from an empty one', async () => {
  const folder = await usedFolder();
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  const postgres = await openFolder(folder);
  await postgres.exec('alter table notes add id int generated always as identity primary key; checkpoint');
  await keepCopy(folder);
  const { rows } = await postgres.query<{ path: string }>("select pg_relation_filepath('notes') as path");
  await postgres.close();
  truncateSync(join(folder, rows[0]?.path ?? ''), 0);
  expect(await notesIn(folder)).toEqual(['copied', 'later']);
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('The database is damaged'));
});

test('what a power cut leaves of the lock keeps no database closed', async () => {
  const folder = await usedFolder();
  for (const name of ['postmaster.pid', 'pg_logical/replorigin_checkpoint'])
    writeFileSync(join(folder, name), '');
  expect(await notesIn(folder)).toEqual(['copied', 'later']);
});

test('a long text that a power cut has taken from its place is missed, and comes back from the copy', async () => {
  const folder = await usedFolder();
  const complaint = vi.spyOn(console, 'error').mockReturnValue();
  const postgres = await openFolder(folder);
  await postgres.exec(`
    create table letters (id int primary key, text text);
    alter table letters alter text set storage external;
    insert into letters values (1, repeat('x', 100000));
    checkpoint`);
  await keepCopy(folder);
  const { rows } = await postgres.query<{ path: string }>(
    "select pg_relation_filepath(reltoastrelid) as path from pg_class where relname = 'letters'",
  );
  const cut = `${folder}-cut`;
  cpSync(folder, cut, { recursive: true });
  cpSync(`${folder}.copy`, `${cut}.copy`, { recursive: true });
  await postgres.close();
  const path = join(cut, rows[0]?.path ?? '');
  writeFileSync(path, Buffer.alloc(statSync(path).size));

  const restored = await openFolder(cut);
  const letters = await restored.query('select length(text) from letters');
  await restored.close();
  expect(letters.rows).toEqual([{ length: 100_000 }]);
  expect(complaint).toHaveBeenCalledWith(expect.stringContaining('The database is damaged'));
});

test('what is written is on the disk soon, and a checkpoint is only once all that it has written is', async () => {
  const folder = await usedFolder();
  const postgres = await openFolder(folder);
  const flushed: string[] = [];
  vi.mocked(open).mockImplementation(async (path, flags) => {
    flushed.push(relative(folder, String(path)));
    return (await vi.importActual<typeof import('node:fs/promises')>('node:fs/promises')).open(path, flags);
  });
  vi.mocked(fsyncSync).mockImplementation(() => void flushed.push('checkpoint'));
  const close = await keepOnDisk(folder, await Database.on(postgres));
  await postgres.exec("insert into notes values ('last')");
  await vi.waitFor(() => expect(flushed).toContainEqual(expect.stringMatching(/^pg_wal/)), 5000);
  await postgres.exec('checkpoint');
  const { rows } = await postgres.query<{ path: string }>("select pg_relation_filepath('notes') as path");
  flushed.length = 0;
  await close();
  expect(flushed).toContain(rows[0]?.path);
  expect(flushed.at(-1)).toBe('checkpoint');

  // The next one may be there only in part.
  damage(folder);
  expect(await notesIn(folder)).toEqual(['copied', 'later', 'last']);
});

test('a start that fails for want of room, or fails with the copy too, stops and loses nothing', async () => {
  const folder = await usedFolder();
  vi.spyOn(PGlite, 'create').mockRejectedValueOnce(new Error('Aborted'));
  vi.mocked(statfsSync).mockReturnValueOnce({ ...statfsSync(folder), bavail: 0 });
  await expect(openFolder(folder)).rejects.toThrow('Aborted');

  const outOfMemory = new Error('Out of memory');
  vi.mocked(PGlite.create).mockRejectedValueOnce(outOfMemory).mockRejectedValueOnce(outOfMemory);
  await expect(openFolder(folder)).rejects.toThrow(outOfMemory);
  expect(await notesIn(folder)).toEqual(['copied', 'later']);
});
