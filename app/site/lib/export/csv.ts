/** Rows of cells as comma-separated values, without a line break after the last. */
export function csvText(rows: string[][]): string {
  return rows.map((cells) => cells.map(csvCell).join(',')).join('\r\n');
}

function csvCell(text: string): string {
  // A spreadsheet runs a cell that begins like a formula, quoted or not; after an apostrophe it is text.
  const harmless = /^\s*[=+\-@]/.test(text) ? `'${text}` : text;
  return /[",\r\n]/.test(harmless) ? `"${harmless.replaceAll('"', '""')}"` : harmless;
}
