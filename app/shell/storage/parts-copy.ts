import { mkdirSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';
import type { Session } from '../browser/pipe';
import { replacePrivateFile } from '../replace-file';
import { listParts, openParts, readPart, restorePart, type StoredPart } from './parts-script';

/**
 * Copies of the parts into which stores move their older records, each in a file of its own. They lie in a database beside
 * page storage, which the browser may lose as well.
 */
export interface PartsCopy {
  /** Hears which keys of page storage were written. */
  hearOfChanges(keys: string[]): void;
  /** Hears that a key of page storage has gone. */
  hearOfRemoval(key: string): void;
  /** Brings the files in step with the database, where stores have changed it. Page storage has these keys now. */
  follow(page: Session, keys: Iterable<string>): void;
  /** A page has opened in the place of the last one, which doesn't answer any more. */
  giveUpLastPage(): void;
  /** Puts back what the database has lost. */
  restore(page: Session): Promise<void>;
}

/** Each time that a store has written a part, it notes that in page storage, under a key that ends so. */
const isAboutParts = (key: string) => key.endsWith('~');

export function keepPartsCopy(folder: string): PartsCopy {
  /** The version of each copied part. */
  const copied = tidyCopies(folder);
  /** How often parts were written, as far as known, and how many of these times have been copied. */
  const written = { known: 1, copied: 0 };
  /** Whether a store has been emptied since they were copied, as at a sign-out. */
  let wereEmptied = false;
  let following: Promise<void> | undefined;
  /** A page that was open when the database was lost still has all of it. */
  let isFirstLook = true;
  /** What has been in the database since. */
  const seen = new Set<string>();
  const fileOf = (name: string, version = copied.get(name)) => join(folder, `${name}.${version}.json`);

  function remove(name: string): void {
    rmSync(fileOf(name), { force: true });
    copied.delete(name);
  }

  async function copy(page: Session, name: string): Promise<void> {
    const stored = await run(page, readPart, name);
    // Stores may have been emptied since it was listed, or the browser has lost it: then the earlier copy stays.
    if (!stored.part || !stored.text) return;
    const { version } = stored.part;
    await replacePrivateFile(fileOf(name, version), JSON.stringify(stored));
    remove(name);
    copied.set(name, version);
  }

  /** A part that vanishes was removed only if stores were emptied; else the browser has lost it, and its file stays. */
  async function copyAll(page: Session, areRemoved: boolean): Promise<void> {
    const versions = new Map(await run(page, listParts, undefined));
    for (const name of versions.keys()) seen.add(name);
    mkdirSync(folder, { recursive: true, mode: 0o700 });
    for (const name of seen) if (areRemoved && !versions.has(name)) remove(name);
    for (const [name, version] of versions) if (copied.get(name) !== version) await copy(page, name);
  }

  /** Nothing where the file is damaged, too. */
  function readCopy(name: string): StoredPart[] {
    try {
      return [JSON.parse(readFileSync(fileOf(name), 'utf8'))];
    } catch (error) {
      console.error('Could not read the copy of a part:', error);
      return [];
    }
  }

  /** Fulfils with whether the first page has to open anew for what has come back. */
  async function restoreLost(page: Session): Promise<boolean> {
    if (copied.size === 0) return false;
    const found = await run(page, listParts, undefined);
    const names = new Set(found.map(([name]) => name));
    const lost = [...copied.keys()].filter((name) => !names.has(name));
    let isAnyBack = false;
    for (const copy of lost.flatMap(readCopy)) isAnyBack = (await run(page, restorePart, copy)) || isAnyBack;
    const isNews = isFirstLook && isAnyBack;
    isFirstLook = false;
    return isNews;
  }

  async function bringInStep(page: Session): Promise<void> {
    const { known } = written;
    if (!wereEmptied && (await restoreLost(page))) page.send('Page.reload');
    await copyAll(page, wereEmptied);
    written.copied = known;
    if (written.known === known) wereEmptied = false;
  }

  return {
    hearOfChanges(keys) {
      if (keys.some(isAboutParts)) written.known++;
    },
    hearOfRemoval(key) {
      wereEmptied ||= isAboutParts(key);
    },
    follow(page, keys) {
      if (![...keys].some(isAboutParts)) {
        for (const name of copied.keys()) remove(name);
        return;
      }
      if (following || written.copied === written.known) return;
      const turn = bringInStep(page)
        .catch((error) => console.error('Could not copy the parts of a store:', error))
        .finally(() => {
          if (following === turn) following = undefined;
        });
      following = turn;
    },
    giveUpLastPage() {
      following = undefined;
    },
    async restore(page) {
      // What went with a sign-out isn't lost.
      if (wereEmptied) return;
      await restoreLost(page).catch((error) =>
        console.error('Could not restore the parts of a store:', error),
      );
    },
  };
}

/** A page that gives way to another never answers. */
const TIME_TO_ANSWER = 5000;

async function run<Argument, Result>(
  page: Session,
  task: (database: IDBDatabase, argument: Argument) => Promise<Result>,
  argument: Argument,
): Promise<Result> {
  const expression = `(${openParts})().then((database) =>
    (${task})(database, ${JSON.stringify(argument)}).finally(() => database.close()))`;
  const answer = page.send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true });
  let timer: NodeJS.Timeout | undefined;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error('The page has gone.')), TIME_TO_ANSWER);
  });
  try {
    const { result, exceptionDetails } = await Promise.race([answer, silence]);
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  } finally {
    clearTimeout(timer);
  }
}

/**
 * The versions of the copies in a folder, by name. Who was cut off while copying may have left half a file, or an earlier
 * version beside the later: nobody would remove them at a sign-out.
 */
function tidyCopies(folder: string): Map<string, string> {
  const copies = new Map<string, string>();
  const writtenAt = (file: string) => statSync(join(folder, file)).mtimeMs;
  for (const file of filesIn(folder).sort((a, b) => writtenAt(b) - writtenAt(a))) {
    const [name = '', version = '', ...ending] = file.split('.');
    if (copies.has(name) || ending.join() !== 'json') rmSync(join(folder, file));
    else copies.set(name, version);
  }
  return copies;
}

function filesIn(folder: string): string[] {
  try {
    return readdirSync(folder);
  } catch {
    return [];
  }
}
