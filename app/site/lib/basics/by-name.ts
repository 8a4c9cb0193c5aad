import { whenNeeded } from './when-needed';

/** To read the rules of a language takes longer than to sort most lists. */
const collator = /* @__PURE__ */ whenNeeded(() => new Intl.Collator(undefined, { numeric: true }));

/** The order of names and titles in a list: "Part 2" comes before "Part 10". */
export const byName = (one: string, other: string): number => collator().compare(one, other);
