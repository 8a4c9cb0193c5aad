import { renameSync, writeFileSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';

/** Replaces a file's content. A power cut at any moment leaves the old one or the new, never a part. */
export function replaceFile(file: string, content: string): void {
  writeFileSync(`${file}.new`, content, { flush: true });
  renameSync(`${file}.new`, file);
}

/** Does the same for a file that only its user may read, while the host goes on serving pages. */
export async function replacePrivateFile(file: string, content: string): Promise<void> {
  try {
    await writeFile(`${file}.new`, content, { flush: true, mode: 0o600 });
    await rename(`${file}.new`, file);
  } catch (error) {
    // On a full disk, half a file would take the last room.
    await rm(`${file}.new`, { force: true });
    throw error;
  }
}
