import { fetchComparison, serviceBook } from '../core/compare';

/** The texts that have come, by verse and translation: "joh+3:16|web". */
const texts = new Map<string, string>();

/** A verse as the service names it: "joh+3:16". */
export function serviceRef(bid: string, c: number, v: number): string {
  return `${serviceBook(bid)}+${c}:${v}`;
}

/** A verse's text in a translation; empty while the service hasn't given it. */
export function textOf(ref: string, version: string): string {
  return texts.get(`${ref}|${version}`) ?? '';
}

/**
 * Asks for the texts that aren't here yet. Those that don't come are asked for again the next time. Gives whether there is
 * anybody to ask.
 */
export async function loadTexts(ref: string, versions: string[]): Promise<boolean> {
  const missing = versions.filter((version) => !textOf(ref, version));
  if (missing.length === 0) return true;
  try {
    const results = await fetchComparison(ref, missing);
    for (const { version, text } of results ?? []) texts.set(`${ref}|${version}`, text);
    return results !== undefined;
  } catch {
    // Nobody answers, or not as agreed: the box says of each text that it isn't there.
    return true;
  }
}
