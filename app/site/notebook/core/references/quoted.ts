import type { Reference } from '../../../lib/bible/references';
import { fetchVerses } from '../../../lib/bible/verse-loader';
import { type Card, textOfCard } from './cards';
import { cardName, quote } from './parse';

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
