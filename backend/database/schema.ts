import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { PGlite } from '@electric-sql/pglite';

/** Where the schema's files lie: the service runs from the source that it was built from. */
export const SOURCE = resolve('backend');

export interface SchemaFile {
  /** "sql/002-saves.sql" */
  name: string;
  text: string;
}

/** The schema's files in their order. What editors leave beside them is none of them. */
export function readSchema(source = SOURCE): SchemaFile[] {
  return ['platform', 'sql'].flatMap((folder) =>
    readdirSync(join(source, folder))
      .filter((file) => /^[^.].*\.sql$/.test(file))
      .sort()
      .map((file) => ({ name: `${folder}/${file}`, text: readFileSync(join(source, folder, file), 'utf8') })),
  );
}

/**
 * Applies each file once. One that has changed since stops the start: the change would reach new databases alone, and
 * nobody would know that the others lack it.
 */
export async function migrate(postgres: PGlite, files = readSchema()): Promise<void> {
  await postgres.exec(`
    create schema if not exists backend;
    create table if not exists backend.applied_files (name text primary key, at timestamptz default now());
    alter table backend.applied_files add column if not exists hash text;
  `);
  const { rows } = await postgres.query<{ name: string; hash: string | null }>(
    'select name, hash from backend.applied_files',
  );
  const applied = new Map(rows.map(({ name, hash }) => [name, hash]));
  for (const { name, text } of files) {
    // Whatever line ends a checkout has.
    const hash = createHash('sha256').update(text.replaceAll('\r\n', '\n')).digest('hex');
    const known = applied.get(name);
    if (known === hash) continue;
    if (known) throw new Error(`${name} has changed since it was applied. Undo that, and add a new file.`);
    await postgres.transaction(async (sql) => {
      // Older databases know a file by its name alone, and learn its hash now.
      if (!applied.has(name)) {
        await sql.exec(text).catch((error) => {
          throw new Error(`${name} could not be applied: ${error.message}`);
        });
      }
      await sql.query(
        'insert into backend.applied_files (name, hash) values ($1, $2) on conflict (name) do update set hash = $2',
        [name, hash],
      );
    });
  }
}
