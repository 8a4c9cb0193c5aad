import { mkdirSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { listParts, openParts, readPart, restorePart } from './parts-script';
import type { Session } from './pipe';
import { replacePrivateFile } from './replace-file';

/**
 * Copies of the parts into which stores move their older records, each in a file of its own. They lie in a database beside
 * page storage, which the browser may lose as well.
 */
export interface PartsCopy {
  /** Brings the files in step with the database. */
  follow(page: Session): Promise<void>;
  /** Puts back what the database has lost. Fulfils with whether there was anything. */
  restore(page: Session): Promise<boolean>;
  clear(): void;
}

export function keepPartsCopy(folder: string): PartsCopy {
  /** The version of each copied part. */
  const copied = new Map(filesIn(folder).map((file) => file.split('.') as [name: string, version: string]));
  /** Those that the database may have lost since the last time. */
  const unchecked = new Set(copied.keys());
  /** What has been in the database since. Only what vanishes from there has been removed. */
  const seen = new Set<string>();
  const fileOf = (name: string, version = copied.get(name)) => join(folder, `${name}.${version}.json`);

  function remove(name: string): void {
    rmSync(fileOf(name), { force: true });
    copied.delete(name);
  }

  async function copy(page: Session, name: string): Promise<void> {
    const stored = await run(page, readPart, name);
    if (!stored?.part) return;
    const { version } = stored.part;
    await replacePrivateFile(fileOf(name, version), JSON.stringify(stored));
    remove(name);
    copied.set(name, version);
  }

  return {
    async follow(page) {
      const found = await run(page, listParts, undefined);
      if (!found) return;
      const versions = new Map(found);
      for (const name of versions.keys()) seen.add(name);
      try {
        mkdirSync(folder, { recursive: true, mode: 0o700 });
        for (const name of seen) if (!versions.has(name)) remove(name);
        for (const [name, version] of versions) if (copied.get(name) !== version) await copy(page, name);
      } catch (error) {
        console.error('Could not copy the parts of a store:', error);
      }
    },

    async restore(page) {
      if (unchecked.size === 0) return false;
      const found = await run(page, listParts, undefined);
      if (!found) return false;
      const names = new Set(found.map(([name]) => name));
      const lost = [...unchecked].filter((name) => !names.has(name));
      for (const name of lost) await run(page, restorePart, JSON.parse(readFileSync(fileOf(name), 'utf8')));
      unchecked.clear();
      return lost.length > 0;
    },

    clear() {
      unchecked.clear();
      for (const name of copied.keys()) remove(name);
    },
  };
}

/** Fulfils with nothing where the page has no such database, and never when it gives way to another page. */
async function run<Argument, Result>(
  page: Session,
  task: (database: IDBDatabase, argument: Argument) => Promise<Result>,
  argument: Argument,
): Promise<Result | undefined> {
  const expression = `(${openParts})().then((database) =>
    (${task})(database, ${JSON.stringify(argument)}).finally(() => database.close()))`;
  const { result } = await page.send('Runtime.evaluate', {
    expression,
    awaitPromise: true,
    returnByValue: true,
  });
  return result.value;
}

function filesIn(folder: string): string[] {
  try {
    return readdirSync(folder).filter((file) => file.endsWith('.json'));
  } catch {
    return [];
  }
}
