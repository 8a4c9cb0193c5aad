import { dotted } from '../../../lib/basics/wording';
import { phrase } from '../../../lib/page/translate';
import { list, prose, record, text, whole } from './shape';

/** An excerpt of the corpus that an answer cites by its place in the list, counted from 1. */
const asSource = record({
  doc_slug: text,
  doc_title: text,
  ordinal: text,
  /** What matched stands between <b> and </b>. Any other markup in it is text. */
  snippet: text,
  library_visible: (found) => found !== false,
  mla_citation: text,
  doc_author: text,
  doc_year: text,
});
export type CorpusSource = ReturnType<typeof asSource>;

/** A verse that an answer stands on. Its `canonical` is written "JHN.3.16". */
export const asVerse = record({ ref: text, canonical: text, text });
export type ScriptureWitness = ReturnType<typeof asVerse>;

export const asQuote = record({ sourceIdx: whole, quote: text });
export type CorpusWitness = ReturnType<typeof asQuote>;

/** A narrative or an evidence-first answer, as it is received or stored. */
export const asAnswer = record({
  id: text,
  q: text,
  question: text,
  answer_type: text,
  /** How it is grounded: "scripture_only", "hybrid", or in the corpus. */
  mode: text,
  sources: list(asSource),
  answer: text,
  thesis: prose,
  claims: list(record({ claim: prose, scripture: list(asVerse), corpus: list(asQuote) })),
  objections: list(record({ objection: prose, response: prose, scripture: list(asVerse) })),
  summary: prose,
});
export type Answer = ReturnType<typeof asAnswer>;

export const EVIDENCE_FIRST = 'evidence_first';

/** Whether the library doesn't show a source: a copyrighted one may only be quoted. */
export const isRestricted = ({ library_visible, doc_slug }: CorpusSource) => !library_visible || !doc_slug;

/** A source as a document names it that has no links. */
export function sourceName(source: CorpusSource): string {
  const { doc_title, doc_slug, doc_author, doc_year, ordinal, mla_citation } = source;
  const name = doc_title || doc_slug || phrase('Restricted source');
  const known = dotted(name, doc_author, doc_year, ordinal && `§${ordinal}`);
  return (isRestricted(source) && mla_citation) || known;
}

/** The same with the number by which its answer cites it. */
export const citedSource = (source: CorpusSource, index: number) => `[${index + 1}] ${sourceName(source)}`;

export function libraryLink({ doc_slug, ordinal }: { doc_slug: string; ordinal: string }): string {
  return `/library/#/${encodeURIComponent(doc_slug)}/${whole(ordinal)}`;
}
