/** The order of names and titles in a list: "Part 2" comes before "Part 10". */
export const byName = new Intl.Collator(undefined, { numeric: true }).compare;
