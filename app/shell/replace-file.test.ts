/*
 * Has another process replace a file of 3 bytes by one of 16 MiB, stops it by a kill or a limit on
 * file size, and checks what is left. Before a test, a fresh folder gets the old file and a script
 * built from the module itself, since the kill must not hit the test runner.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { transform } from 'esbuild';
import { afterEach, beforeEach, expect, test } from 'vitest';

const SIZE = 16 * 2 ** 20;

let folder: string;
let file: string;
beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'quorvel-replace-'));
  file = join(folder, 'copy.json');
  writeFileSync(file, 'old');
  const source = readFileSync(join(import.meta.dirname, 'replace-file.ts'), 'utf8');
  const { code } = await transform(source, { loader: 'ts' });
  writeFileSync(
    join(folder, 'writer.mjs'),
    `${code}\nawait replacePrivateFile('${file}', 'n'.repeat(${SIZE}));`,
  );
});
afterEach(() => rmSync(folder, { recursive: true }));

/** Replaces the file in a process of its own, which may write files of so many blocks. */
const startWriter = (blocks = 'unlimited') =>
  spawn('sh', ['-c', `ulimit -f ${blocks}; exec "$0" writer.mjs`, process.execPath], { cwd: folder });

/** How much there is of the new content, wherever it is written. */
function written(): number {
  const names = readdirSync(folder).filter((name) => name.startsWith('copy'));
  // The writer may rename its file between the listing and the look at its size; such a name
  // counts as 0.
  return Math.max(...names.map((name) => statSync(join(folder, name), { throwIfNoEntry: false })?.size ?? 0));
}

test.each([0.01, 0.5, 1])(
  'a writer killed after %d of its work leaves the old file or the new one',
  async (share) => {
    const writer = startWriter();
    const ended = once(writer, 'exit');
    // The exit code ends the wait if the writer is done, or has failed, before the share is seen.
    while (written() < share * SIZE && writer.exitCode === null) await new Promise(setImmediate);
    writer.kill('SIGKILL');
    await ended;
    const content = readFileSync(file, 'utf8');
    expect([3, SIZE]).toContain(content.length);
    expect(content.replace(/^n+$/, 'new')).toMatch(/^(old|new)$/);
  },
);

test('a file that finds no room leaves the old one, and nothing of itself', async () => {
  // 2000 blocks of 512 or 1024 bytes come to about 2 MB at most, too little for 16 MiB.
  const [code] = await once(startWriter('2000'), 'exit');
  expect(code).toBe(1);
  expect(readFileSync(file, 'utf8')).toBe('old');
  expect(readdirSync(folder).sort()).toEqual(['copy.json', 'writer.mjs']);
});
