/*
 * Turns Spanish number words that follow a Bible book's name into digits. The two word lists yield
 * both the patterns and the values, and a word's position in its list sets its number, so their
 * order matters. Text that is converted comes back without accents; anything else is returned
 * exactly as typed.
 */
import { whenNeeded } from '../basics/when-needed';
import { findBook, isNameElsewhere } from './book-names';

const UNITS =
  'uno dos tres cuatro cinco seis siete ocho nueve diez once doce trece catorce quince dieciseis diecisiete dieciocho diecinueve veinte veintiuno veintidos veintitres veinticuatro veinticinco veintiseis veintisiete veintiocho veintinueve';
const TENS = 'treinta cuarenta cincuenta sesenta setenta ochenta noventa';

/** Most references have none of these words. */
const numberWords = /* @__PURE__ */ whenNeeded(() => {
  const [units, tens] = [UNITS.split(' '), TENS.split(' ')];
  const number = `(?:${tens.join('|')})(?: y (?:${units.slice(0, 9).join('|')}))?|${units.join('|')}`;
  const any = String.raw`\b(?:ciento (?:${number})|cien|${number})\b`;
  return {
    any: new RegExp(any, 'gi'),
    behindName: new RegExp(String.raw`^(\D*?)(?: cap(?:itulo)?)? (${any})`, 'i'),
    values: new Map([
      ...units.map((word, place) => [word, place + 1] as const),
      ...tens.map((word, place) => [word, (place + 3) * 10] as const),
      ...(['cien', 'ciento'] as const).map((word) => [word, 100] as const),
    ]),
  };
});

/** "Éxodo veinte" as "Exodo 20", and "Juan tres dieciséis" as "Juan 3 16". "Mark once" is English. */
export function withSpanishNumbers(typed: string): string {
  const { any, behindName, values } = numberWords();
  // The lists are spelt without accents, so "dieciséis" has to lose its own before either pattern
  // can match it.
  const text = typed.normalize('NFD').replace(/\p{Mn}/gu, '');
  const [, name = '', first = ''] = behindName.exec(text) ?? [];
  const book = name && (findBook(name) ?? findBook(name.replace(/ de /i, ' ')));
  if (!book || (/^once$/i.test(first) && !isNameElsewhere(name, book))) return typed;
  // A word without a value, such as "y", counts as 0: "treinta y cinco" is 30 + 0 + 5 = 35, and
  // "ciento veinte" is 100 + 20 = 120.
  const inDigits = (words: string) =>
    words.split(' ').reduce((sum, word) => sum + (values.get(word.toLowerCase()) ?? 0), 0);
  return text.replace(any, (words) => String(inDigits(words)));
}
