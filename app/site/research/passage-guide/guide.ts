import { withoutParameters } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';
import { asVerse } from '../core/deep/replies';
import { list, prose, record, text, whole } from '../core/deep/shape';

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
export type Guide = ReturnType<typeof asGuide>;

/** The colours for a paragraph's role in its passage. The first that fits decides. */
const ROLE_TONES = [
  ['accent', /thesis|key/i],
  ['muted', /transition/i],
  ['green', /application|imperative|command/i],
  ['blue', /question/i],
] as const;

export function structureRoleColor(role: string): string {
  return ROLE_TONES.find(([, words]) => words.test(role))?.[0] ?? 'default';
}

/** The passage that an address's fragment names; empty where it names none. */
export function refFromHash(hash: string): string {
  return decoded(/[#&]pg=([^&]*)/.exec(hash)?.[1] ?? '').trim();
}

export function hashWithRef(hash: string, ref: string): string {
  const others = withoutParameters(hash, 'pg').slice(1);
  return `#pg=${encodeURIComponent(ref)}${others && `&${others}`}`;
}
