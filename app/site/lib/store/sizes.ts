/**
 * From how many characters of recent records on the oldest leave page storage, and how many stay. Each save writes all
 * of them, and a browser takes several times as long for a text of more than some 250 KB, at two bytes a character.
 */
export const MOST_RECENT = 100_000;
export const LEAST_RECENT = 50_000;
/** A record that is longer leaves page storage even as the newest: it doesn’t fit into the account’s row. */
export const LONGEST_RECENT = 500_000;
