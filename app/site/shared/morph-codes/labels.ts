/** What a letter of a code says: in full, and for a small space. Either may be empty. */
export type Label = readonly [full: string, short: string];

export type Labels = Record<string, Label>;

/** A letter that isn't in the table says nothing, nor does one that the code hasn't got. */
export function labelOf(table: Labels, letter = ''): Label {
  return table[letter] ?? ['', ''];
}
