import { type Reference, readReferences } from '../../../lib/bible/references';
import { fetchVerses } from '../../../lib/bible/verse-loader';
import type { NotebookNote } from '../types';
import { type Card, textOfCard } from './cards';
import { cardName, cardText, GOES_ON, quote, resolveVerses } from './parse';

/** References as cards with their verses. Fails where a book can't be had. */
export const cardsFor = (references: Reference[]): Promise<Card[]> =>
  Promise.all(
    references.map(async (reference) => ({
      ref: cardName(reference),
      text: quote(await fetchVerses('/sermon/', reference.book.id), reference.spec),
      sourceTool: '',
    })),
  );

/** What a thing says, and below it the passages that tell of it; their names alone, where there are no cards with the verses. */
export const withPassages = (text: string, names: string, cards: Card[]): string =>
  [text, ...(cards.length > 0 ? cards.map(textOfCard) : [names])].filter(Boolean).join('\n\n');

/** A note with all verses of the passages that its cards only begin, also in its text. What can't be had stays as it is. */
export async function withWholePassages(note: NotebookNote): Promise<NotebookNote> {
  let { body } = note;
  async function inWhole<Kept extends Pick<Card, 'ref' | 'text'>>(card: Kept): Promise<Kept> {
    const [reference] = card.text.endsWith(GOES_ON) ? readReferences(card.ref) : [];
    const rows = reference && (await fetchVerses('/sermon/', reference.book.id).catch(() => undefined));
    if (!rows) return card;
    const text = cardText(resolveVerses(rows, reference.spec));
    body = body.replace(card.text, () => text);
    return { ...card, text };
  }
  const refs = await Promise.all(note.refs.map(inWhole));
  const crossRefs = await Promise.all((note.crossRefs ?? []).map(inWhole));
  return { ...note, refs, crossRefs, body };
}
