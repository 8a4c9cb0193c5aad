import { isRecord } from '../../../lib/store/storage';
import { asQuote, asVerse } from './replies';
import { list, prose, record, text } from './shape';
import { type Books, withTexts } from './verse-texts';

const readTrace = record({
  mode: text,
  summary: prose,
  stages: list(
    record({ title: prose, era: prose, summary: prose, verses: list(asVerse), witnesses: list(asQuote) }),
  ),
  sources: list(record({ author: text, title: text, year: text, work_type: text, restricted: Boolean })),
});
export type Trace = ReturnType<typeof readTrace>;

/** A trace from storage or from outside. What has no stages is none. */
export const asTrace = (found: unknown): Trace | undefined =>
  isRecord(found) && Array.isArray(found.stages) ? readTrace(found) : undefined;

/** The trace with the text of each passage that came without one, as far as its book can be had. */
export async function hydrateVerses(trace: Trace, books: Books): Promise<Trace> {
  const stages = trace.stages.map(async (stage) => ({
    ...stage,
    verses: await withTexts(stage.verses, books),
  }));
  return { ...trace, stages: await Promise.all(stages) };
}

export function sourceLine({ author, title, work_type, year, restricted }: Trace['sources'][number]): string {
  const line = `${author || 'Unknown'}. “${title || 'Untitled'}.” ${work_type || 'work'}, ${year || 'n.d.'}`;
  return `${line.replace(/\.?$/, '.')}${restricted ? ' [restricted — library not viewable]' : ''}`;
}

export function witnessLine(number: number, sources: Trace['sources']): string {
  const source = sources[number - 1];
  if (!source) return `[${number}] Source [${number}]`;
  return `[${number}] ${source.author || 'Unknown'} — ${source.title || 'Untitled'} (${source.year || 'n.d.'})`;
}
