import { isRecord, readJson, writeJson } from '../../lib/store/storage';

/** A passage in another translation. The text is empty where that one lacks it. */
export interface ComparedText {
  version: string;
  text: string;
}

/** The translations that can be compared: their ids, short names and full names. */
export const TRANSLATIONS = [
  ['web', 'WEB', 'WEB (World English)'],
  ['asv', 'ASV', 'ASV (1901)'],
  ['ylt', 'YLT', "YLT (Young's Literal)"],
  ['darby', 'Darby', 'Darby (1890)'],
] as const;

/** The translations that the user compares. The reader and the split view share them. */
const CHOICE_KEY = 'zan_compare_versions_v1';
export const MAX_COMPARED = 3;

/** The service's codes of books that aren't simply ours in small letters. */
const BOOK_ABBR = new Map([
  ['JOL', 'joe'],
  ['MRK', 'mar'],
  ['JHN', 'joh'],
  ['PHP', 'phi'],
  ['1JN', '1jo'],
  ['2JN', '2jo'],
  ['3JN', '3jo'],
]);

/** Ids of translations, in the order in which the user chose them. */
export function readCompareVersions(): string[] {
  const stored = readJson(CHOICE_KEY);
  return Array.isArray(stored) && stored.length > 0
    ? stored.slice(0, MAX_COMPARED).map(String)
    : ['web', 'asv'];
}

export function saveCompareVersions(versions: string[]): void {
  writeJson(CHOICE_KEY, versions.slice(0, MAX_COMPARED));
}

/** A book as the service names it: "joh". */
export function serviceBook(code: string): string {
  return BOOK_ABBR.get(code) ?? code.toLowerCase();
}

/** Why there are no translations where the host answers for the website. */
export const ON_THE_WEBSITE = 'They belong to the website, which this edition doesn’t ask.';

/**
 * Asks for a passage in other translations. Empty when the service refuses, nothing when there is none; rejects when it doesn't
 * answer in JSON.
 */
export async function fetchComparison(ref: string, versions: string[]): Promise<ComparedText[] | undefined> {
  const list = encodeURIComponent(versions.join(','));
  const reply = await fetch(`/api/compare-verse?ref=${encodeURIComponent(ref)}&versions=${list}`);
  if (reply.status === 404) return undefined;
  if (!reply.ok) return [];
  const answer: unknown = await reply.json();
  const results = isRecord(answer) && Array.isArray(answer.results) ? answer.results : [];
  return results
    .filter(isRecord)
    .map(({ version, text }) => ({ version: String(version ?? ''), text: String(text ?? '') }));
}
