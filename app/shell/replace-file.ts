import { renameSync, writeFileSync } from 'node:fs';

/** Replaces a file's content. A power cut at any moment leaves the old one or the new, never a part. */
export function replaceFile(file: string, content: string): void {
  writeFileSync(`${file}.new`, content, { flush: true });
  renameSync(`${file}.new`, file);
}
