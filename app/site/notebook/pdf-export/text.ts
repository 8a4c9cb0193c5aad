import { cutAtHebrew } from '../../lib/basics/hebrew';
import { fileStemAsTyped } from '../../lib/export/file-names';
import { letterFor } from './signs';

export const safeName = (name: string) => fileStemAsTyped(name, 'document');

const ENTITIES: Record<string, string> = {
  '&amp;': '&',
  '&#39;': "'",
  '&quot;': '"',
  '&lt;': '<',
  '&gt;': '>',
};

/** A text without simple markup. */
export function plain(text: string | undefined): string {
  return (text ?? '')
    .replace(/<[^>]*>/g, '')
    .replace(/&(?:amp|#39|quot|lt|gt);/g, (entity) => ENTITIES[entity] ?? entity);
}

/** A text reduced to ASCII: "agápē" is "agape". */
export function fold(text: string | undefined): string {
  return (text ?? '')
    .normalize('NFD')
    .replaceAll('…', '...')
    .replace(/[·∙•–—]/g, '-')
    .replace(/[‘’ʼ]/g, "'")
    .replace(/[“”]/g, '"')
    .replace(/[^ -~]/g, '');
}

/** A picture of several characters: "❤️", "👍🏽", a family, a flag. */
const PICTURE =
  /\p{RI}{2}|(?![©®™])\p{Extended_Pictographic}(?:[\uFE0F\p{Emoji_Modifier}]|\u200D\p{Extended_Pictographic})+/gu;

/** A text without what nobody sees, in characters that are drawn one by one. */
export function printable(text: string): string {
  return (
    text
      .normalize('NFC')
      .replace(/\r\n?|[\v\f\u2028\u2029]/g, '\n')
      .replaceAll('\t', '    ')
      .replace(PICTURE, letterFor)
      // A number in a box stays a number.
      .replace(/\uFE0F?\u20E3/g, '')
      .replace(/[^\P{Cc}\n]|\p{Default_Ignorable_Code_Point}/gu, '')
      .replaceAll('─', '–')
      .replaceAll('ᵉ', 'e')
  );
}

/** Whether a PDF's standard fonts can draw a text: they have the characters of Windows-1252, and garble any other. */
export function fitsStandardFonts(text: string): boolean {
  return !/[^\n -~\u00a0-\u00ff€‚ƒ„…†‡ˆ‰Š‹ŒŽ‘’“”•–—˜™š›œžŸ]/.test(text);
}

/** A text's words, each with the space behind it. */
export const wordsOf = (text: string): string[] => (text.match(/\s*\S+\s*|\s+/g) ?? []).flatMap(cutUnspaced);

/** Letters whose words stand without spaces between them. */
const UNSPACED = /[\p{sc=Han}\p{sc=Hira}\p{sc=Kana}\p{sc=Thai}\p{sc=Laoo}\p{sc=Khmr}\p{sc=Mymr}]/u;

/** Such words, each with the signs behind it. */
function cutUnspaced(text: string): string[] {
  if (!UNSPACED.test(text)) return [text];
  const words: string[] = [];
  for (const { segment, isWordLike } of new Intl.Segmenter(undefined, { granularity: 'word' }).segment(text))
    if (isWordLike || words.length === 0) words.push(segment);
    else words.push((words.pop() ?? '') + segment);
  return words;
}

/** A line cut into stretches, each with its characters in the order in which they stand from the left. */
export function visualRuns(line: string): string[] {
  return cutAtHebrew(line)
    .map((run, place) => (place % 2 === 1 ? [...run].reverse().join('') : run))
    .filter(Boolean);
}
