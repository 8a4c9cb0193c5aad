import { type Book, chapterCount, verseCount } from './books';

/**
 * Chapters and verses as people write them, with colons and hyphens and without blanks: "3.16", "3 16", "3 : 16" and "3,16" are
 * "3:16", "28 19 20" is "28:19,20". Only of two chapters the second keeps its blank, "3; 16", or it would be read as a verse.
 */
export function plainNumbers(book: Book, written: string): string {
  const inOrder = written.replace(/\s*[‐-―−-]\s*/g, '-');
  // Where there is one chapter, all others are verses: "Jude 3; 5".
  const numbers = chapterCount(book) === 1 ? inOrder.replaceAll(';', ',') : inOrder;
  const comma = numbers.indexOf(',');
  const isList = comma > 0 && numbers.includes(';', comma) && !numbers.includes(':');
  const parts = isList ? numbers.split(/;\s*/) : [numbers];
  return parts
    .map((part) => withColon(book, part))
    .join(';')
    .replace(/(\d)[.:\s]+(?=\d)/g, '$1:')
    .replace(/^(\d+:\d+):(?=\d)/, '$1,')
    .replace(/[.\s]/g, '')
    .replace(/^(\d+;)(?!\d+:)/, '$1 ');
}

const DOTTED = String.raw`(?:\.\s*\d+[a-d]?(?:-\d+[a-d]?)?)*\s*$`;
/** "27,57-28,10" */
const OVER_CHAPTERS = new RegExp(String.raw`^\d+,\s*\d+[a-d]?-\d+,\s*\d+[a-d]?${DOTTED}`);
/** "3,16", "5,3-12.14", "4,26,32", and what stands behind the first verses. */
const WITH_COMMA = new RegExp(
  String.raw`^\d+(;|,\s*)\d+[a-d]?(?:-\d+[a-d]?)?((?:,\s*\d+[a-d]?(?:-\d+[a-d]?)?)*)${DOTTED}`,
);

/**
 * In many countries a comma stands before the verse, and a dot between two: "Jn 3,16", "Psalm 119, 105", "Mt 5,3-12.14". Two
 * chapters are meant where there is no such verse, or where the next one follows a blank, as in "Gen 1, 2". A semicolon without a blank is a slip for the colon on its key: "john 3;16". A list has one behind
 * it.
 */
function withColon(book: Book, numbers: string): string {
  if (chapterCount(book) === 1 && /^1,\s/.test(numbers)) return `1:${numbers}`;
  if (!/^\d+[,;]/.test(numbers)) return numbers;
  const all = (numbers.match(/\d+/g) ?? []).map(Number);
  const [c = 0, v = 0, c2 = 0, v2 = 0] = all;
  if (v > verseCount(book, c)) return numbers;
  const mayBeChapters = all.every((one) => one <= chapterCount(book));
  const areInOrder = mayBeChapters && all.every((one, place) => one > (all[place - 1] ?? 0));
  if (OVER_CHAPTERS.test(numbers) && !areInOrder && c2 >= c && v2 <= verseCount(book, c2))
    return numbers.replaceAll(',', ':').replaceAll('.', ',');

  const [, sign, others] = WITH_COMMA.exec(numbers) ?? [];
  // In "Jn 3,16, 18" only the second comma is that of a list.
  const isOther = sign === ',' && /^,\s/.test(others ?? '');
  // "Ps 1,2,3" and "Psalms 103, 8, 23" are three chapters, and "Eph 4,26,32" two verses.
  const areChapters = others && !isOther && (sign === ',' ? areInOrder : sign !== ';' && mayBeChapters);
  const isNext = sign !== ';' && (sign !== ',' || isOther) && v === c + 1 && v <= chapterCount(book);
  const isVerse = sign && !areChapters && !isNext;
  return isVerse ? numbers.replace(/[,;]/, ':').replaceAll('.', ',') : numbers;
}
