/** Rows of cells as comma-separated values, without a line break after the last. */
export function csvText(rows: string[][]): string {
  return rows.map((cells) => cells.map((cell) => csvCell(cell)).join(',')).join('\r\n');
}

/** A cell, in quotes where it needs them, unless it shall always have them. */
export function csvCell(text: string, { alwaysQuoted = false } = {}): string {
  // A spreadsheet runs a cell that begins like a formula, quoted or not; after an apostrophe it is text.
  const harmless = /^\s*[=+\-@]/.test(text) ? `'${text}` : text;
  return alwaysQuoted || /[",\r\n]/.test(harmless) ? `"${harmless.replaceAll('"', '""')}"` : harmless;
}
