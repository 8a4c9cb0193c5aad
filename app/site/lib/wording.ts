/** "1 verse", "6,521 verses". */
export function counted(count: number, singular: string, plural = `${singular}s`): string {
  return `${count.toLocaleString()} ${count === 1 ? singular : plural}`;
}

/** Turns straight quotes and apostrophes into those of print, for prose in the book face. */
export function typeset(text: string): string {
  return text.replace(/(?<=^|[\s([—])'/g, '‘').replaceAll("'", '’');
}
