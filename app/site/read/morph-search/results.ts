import { isRecord } from '../../lib/store/storage';

/** A verse in which the number occurs, as the service tells of it. */
export interface MorphSearchResult {
  /** For people: "John 3:16". */
  ref: string;
  /** For the reader: "JHN". */
  book: string;
  chapter: number | string;
  verse: number | string;
  text: string;
  /** The words of the text that render the number. */
  matchedWords?: string[];
}

/** Which part of the Bible to search. By "auto" the service chooses. */
export type Scope = 'auto' | 'NT' | 'OT' | 'all';

const MAX_RESULTS = 100;

/** The verses in which a Strong's number occurs. Fails when the service does. */
export async function findOccurrences(number: string, scope: Scope): Promise<MorphSearchResult[]> {
  const query = `strong=${encodeURIComponent(number)}&scope=${encodeURIComponent(scope)}&limit=${MAX_RESULTS}`;
  const reply = await fetch(`/api/morph-search?${query}`);
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
  const { results = [] } = (await reply.json()) as { results?: MorphSearchResult[] };
  return results.filter(isRecord);
}
