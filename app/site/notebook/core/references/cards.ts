import { asText } from '../../../lib/basics/values';
import { oneLine } from '../../../lib/basics/wording';
import { wordName } from '../../../lib/links/thing';
import { caretAt, endsOf } from '../../../lib/writing/caret';
import { replaced, type Written } from '../../../lib/writing/written';
import { withoutBegunItem } from '../text/signs';
import type { NoteRef, WordPayload } from '../types';
import { nameOfCard } from './parse';

/** What there is of a card before it is attached. */
export type Card = Omit<NoteRef, 'addedAt'>;

/** A verse without the translators' notes, as cards from other tools may have them: "+ 3.16 again: or, from above". */
export function stripMarginalia(text: string): string {
  const start = /\+\s*\d+\.\d+/.exec(text) ?? /\s\d+\.\d+\s/.exec(text);
  return start ? text.slice(0, start.index).trimEnd() : text;
}

/** A card's words. The notebook numbers each verse, and a single one would read "John 3:16 3:16 For God". */
export function wordsOf({ ref, text }: Pick<Card, 'ref' | 'text'>): string {
  const words = stripMarginalia(text);
  const [numbered = '', number] = /^(\d+:\d+) /.exec(words) ?? [];
  return number && ref.endsWith(` ${number}`) ? words.slice(numbered.length) : words;
}

export function wordCard(word: Partial<WordPayload> | undefined): Card {
  const [strong, lemma, translit, gloss, def] = [
    word?.strong,
    word?.lemma,
    word?.translit,
    word?.gloss,
    word?.def,
  ].map(asText);
  const joined = (separator: string, ...parts: unknown[]) => parts.filter(Boolean).join(separator);
  const insertOverride = joined('\n', wordName({ lemma, translit, gloss }), def);
  return {
    ref: wordName({ strong, lemma, translit, gloss }),
    text: joined(
      '\n',
      `${word?.lang === 'G' ? 'Greek' : 'Hebrew'} lexicon entry · ${strong}`,
      lemma && `Lemma: ${lemma}`,
      translit && `Transliteration: ${translit}`,
      gloss && `English gloss: ${gloss}`,
      def && `Definition: ${def}`,
    ),
    sourceTool: "Strong's",
    ...(insertOverride && { insertOverride }),
  };
}

/** A card as it reads within a text. */
export const textOfCard = (card: Pick<Card, 'ref' | 'text' | 'link'>): string =>
  `${nameOfCard(card)}\n${stripMarginalia(card.text)}`;

/** A note's cards without those that were inserted into its text, and stand there whole. */
export function cardsBeside<Shown extends Pick<Card, 'ref' | 'text' | 'link'>>(
  body: string,
  cards: Shown[],
): Shown[] {
  const written = oneLine(body);
  // In earlier notes a passage has the form in which it is stored.
  const isIn = (card: Shown) =>
    [nameOfCard(card), card.ref].some((name) =>
      written.includes(oneLine(`${name}\n${stripMarginalia(card.text)}`)),
    );
  return cards.filter((card) => !card.text || !isIn(card));
}

/** Puts a card in the place of the selection, on lines of its own. The writer's next words have their own line behind it. */
export function withCard({ text, caret }: Written, card: Card): Written {
  const [from, to] = endsOf(caret);
  const content = card.insertOverride || textOfCard(card);
  const start = withoutBegunItem(text.slice(0, from)).length;
  const rest = text.slice(to);
  // The next line may be further in.
  const gap = rest.trim() ? /^(?:[ \t]*\n)+|^[ \t]*/.exec(rest)?.[0] : rest;
  const end = to + (gap?.length ?? 0);
  const upToCaret = `${start > 0 ? '\n' : ''}${content}\n`;
  const isAtLineEnd = /^[ \t]*\n/.test(rest) && end < text.length;
  const made = replaced(text, [start, end], isAtLineEnd ? `${upToCaret}\n` : upToCaret);
  return { ...made, caret: caretAt(start + upToCaret.length) };
}
