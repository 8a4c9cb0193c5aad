/*
 * Describes the shape of a guide to a passage, built from small readers for text, prose, whole
 * numbers, lists and verses. The nested readers follow the nesting of the guide, and the same
 * reader of verses serves wherever scripture is cited.
 */
import { asVerse } from './replies';
import { list, prose, record, text, whole } from './shape';

const verses = list(asVerse);

export const asGuide = record({
  ref: text,
  ref_canonical: text,
  book_code: text,
  chapter: whole,
  verse_start: whole,
  verses,
  context: record({ book_overview: prose, literary_context: prose, audience_setting: prose }),
  structure: list(record({ verse: text, canonical: text, role: text, text: prose })),
  keywords: list(
    record({
      lemma: text,
      strongs: text,
      translit: text,
      count: whole,
      gloss: text,
      short_def: text,
      verses,
    }),
  ),
  xrefs: list(record({ verse: text, refs: verses })),
  doctrine: list(record({ point: prose, scripture: verses })),
  application: list(record({ application: prose, scripture: verses })),
  questions: list(prose),
  sermon: record({
    thesis: prose,
    points: list(record({ heading: prose, summary: prose, scripture: verses })),
  }),
  witnesses: list(
    record({ title: text, author: text, year: text, type: text, snippet: text, verses, mla: text }),
  ),
});
/**
 * Derived from the reader, so a member added or renamed above changes the type with it.
 */
export type Guide = ReturnType<typeof asGuide>;
