import { versesOf } from '../../../lib/bible/passage';
import type { VerseLoader } from '../../../lib/bible/verse-loader';
import { numberedText } from '../../../lib/bible/verse-text';
import type { Answer, ScriptureWitness } from './replies';
import { passageNamed } from './verse-keys';

export type Books = Pick<VerseLoader, 'load'>;

/** The verses with the text of each that came without one, as far as its book can be had. */
export function withTexts(verses: ScriptureWitness[], books: Books): Promise<ScriptureWitness[]> {
  return Promise.all(
    verses.map(async (witness) => {
      const passage = witness.text ? undefined : passageNamed(witness);
      if (!passage) return witness;
      const rows = await books.load(passage.book.id).catch(() => []);
      return { ...witness, text: numberedText({ rows: versesOf(rows, passage) }) };
    }),
  );
}

/** An evidence-first answer with the texts of its verses. Others have none. */
export async function hydrateEvidence(answer: Answer, books: Books): Promise<Answer> {
  const filled = <Part extends { scripture: ScriptureWitness[] }>(parts: Part[]) =>
    Promise.all(parts.map(async (part) => ({ ...part, scripture: await withTexts(part.scripture, books) })));
  const { claims, objections } = answer;
  return { ...answer, claims: await filled(claims), objections: await filled(objections) };
}
