import { asText } from '../../../lib/basics/values';
import { oneLine } from '../../../lib/basics/wording';
import { withFirmNumbers } from '../../../lib/bible/verse-text';
import { linkForOthers } from '../../../lib/links/resource';
import { wordName } from '../../../lib/links/thing';
import { phrase } from '../../../lib/page/translate';
import type { NoteRef, WordPayload } from '../types';
import { cardLink, nameOfCard, passagesOf } from './parse';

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
  const isAlone = !/\n\d+:\d+ /.test(words);
  return isAlone && number && ref.endsWith(` ${number}`) ? words.slice(numbered.length) : words;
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
  `${shownName(card)}\n${versesOf(card)}`;

/** A passage has the name that it has around the text, in the page's language. */
export const shownName = (card: Pick<Card, 'ref' | 'link'>): string => phrase(passagesOf(card)) || card.ref;

/** What a friend sent has "16. For God". */
const versesOf = (card: Pick<Card, 'ref' | 'text' | 'link'>): string =>
  passagesOf(card) ? withFirmNumbers(stripMarginalia(card.text)) : stripMarginalia(card.text);

type Insertable = Pick<Card, 'ref' | 'text' | 'link' | 'insertOverride'>;

/** What "Insert" puts into a note. */
export const insertedText = (card: Insertable): string => card.insertOverride || textOfCard(card);

/** Where a word, an event or the like opens here. A passage is found by its name. */
export const addressHereOf = (card: Insertable): string => (passagesOf(card) ? '' : cardLink(card));

/** Where others find such a thing. */
export const addressOf = (card: Insertable): string => linkForOthers(addressHereOf(card));

/** Finds the same by the lines with which such things begin where they were inserted into a note's text, however far in. */
export function addressesIn({ refs }: { refs: Insertable[] }, address = addressOf) {
  const addresses = new Map(refs.map((card) => [insertedText(card).split('\n', 1)[0], address(card)]));
  return (line: string) => addresses.get(line.trimStart());
}

/** A text none of whose lines is set in. */
export const atMargin = (text: string) => text.replace(/^[ \t]+/gm, '');

/** A note's cards without those that were inserted into its text, and stand there whole. */
export function cardsBeside<Shown extends Insertable>(body: string, cards: Shown[]): Shown[] {
  const [written, lines] = [oneLine(body), `\n${atMargin(body)}\n`];
  // In earlier notes a passage has the form in which it is stored.
  const isIn = (card: Shown) =>
    // A word's meaning may be a single word.
    (card.insertOverride && lines.includes(`\n${atMargin(card.insertOverride)}\n`)) ||
    [shownName(card), nameOfCard(card), card.ref].some((name) =>
      written.includes(oneLine(`${name}\n${stripMarginalia(card.text)}`)),
    );
  return cards.filter((card) => !card.text || !isIn(card));
}
