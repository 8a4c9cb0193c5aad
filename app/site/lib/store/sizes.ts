/** From how many characters of recent records on the oldest leave page storage, and how many stay. */
export const MOST_RECENT = 200_000;
export const LEAST_RECENT = 100_000;
