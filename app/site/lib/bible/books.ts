/** A book of the Bible as the pages know it. */
export interface Book {
  /** Number of the book's verse file: 2 to 40 in the Old Testament, 70 to 96 in the New. */
  ord: number;
  /** Three-letter code: 'GEN', '1SA'. */
  id: string;
  name: string;
  abbr: string;
  test: 'OT' | 'NT';
  /** Path of the verse file below /strongs/ and /sermon/. */
  vfile: string;
  /** Number of verses. */
  vcount: number;
  /** Number of verses in all the books before it. */
  offset: number;
}

/** Each book's code, name, number of verses, and those of each chapter: as text, since many scripts carry it. */
const table = `
GEN,Genesis,1533,31 25 24 26 32 22 24 22 29 32 32 20 18 24 21 16 27 33 38 18 34 24 20 67 34 35 46 22 35 43 55 32 20 31 29 43 36 30 23 23 57 38 34 34 28 34 31 22 33 26
EXO,Exodus,1213,22 25 22 31 23 30 25 32 35 29 10 51 22 31 27 36 16 27 25 26 36 31 33 18 40 37 21 43 46 38 18 35 23 35 35 38 29 31 43 38
LEV,Leviticus,859,17 16 17 35 19 30 38 36 24 20 47 8 59 57 33 34 16 30 37 27 24 33 44 23 55 46 34
NUM,Numbers,1288,54 34 51 49 31 27 89 26 23 36 35 16 33 45 41 50 13 32 22 29 35 41 30 25 18 65 23 31 40 16 54 42 56 29 34 13
DEU,Deuteronomy,959,46 37 29 49 33 25 26 20 29 22 32 32 18 29 23 22 20 22 21 20 23 30 25 22 19 19 26 68 29 20 30 52 29 12
JOS,Joshua,658,18 24 17 24 15 27 26 35 27 43 23 24 33 15 63 10 18 28 51 9 45 34 16 33
JDG,Judges,618,36 23 31 24 31 40 25 35 57 18 40 15 25 20 20 31 13 31 30 48 25
RUT,Ruth,85,22 23 18 22
1SA,1 Samuel,810,28 36 21 22 12 21 17 22 27 27 15 25 23 52 35 23 58 30 24 42 15 23 29 22 44 25 12 25 11 31 13
2SA,2 Samuel,695,27 32 39 12 25 23 29 18 13 19 27 31 39 33 37 23 29 33 43 26 22 51 39 25
1KI,1 Kings,816,53 46 28 34 18 38 51 66 28 29 43 33 34 31 34 34 24 46 21 43 29 53
2KI,2 Kings,719,18 25 27 44 27 33 20 29 37 36 21 21 25 29 38 20 41 37 37 21 26 20 37 20 30
1CH,1 Chronicles,942,54 55 24 43 26 81 40 40 44 14 47 40 14 17 29 43 27 17 19 8 30 19 32 31 31 32 34 21 30
2CH,2 Chronicles,822,17 18 17 22 14 42 22 18 31 19 23 16 22 15 19 14 19 34 11 37 20 12 21 27 28 23 9 27 36 27 21 33 25 33 27 23
EZR,Ezra,280,11 70 13 24 17 22 28 36 15 44
NEH,Nehemiah,406,11 20 32 23 19 19 73 18 38 39 36 47 31
EST,Esther,167,22 23 15 17 14 14 10 17 32 3
JOB,Job,1070,22 13 26 21 27 30 21 22 35 22 20 25 28 22 35 22 16 21 29 29 34 30 17 25 6 14 23 28 25 31 40 22 33 37 16 33 24 41 30 24 34 17
PSA,Psalms,2461,6 12 8 8 12 10 17 9 20 18 7 8 6 7 5 11 15 50 14 9 13 31 6 10 22 12 14 9 11 12 24 11 22 22 28 12 40 22 13 17 13 11 5 26 17 11 9 14 20 23 19 9 6 7 23 13 11 11 17 12 8 12 11 10 13 20 7 35 36 5 24 20 28 23 10 12 20 72 13 19 16 8 18 12 13 17 7 18 52 17 16 15 5 23 11 13 12 9 9 5 8 28 22 35 45 48 43 13 31 7 10 10 9 8 18 19 2 29 176 7 8 9 4 8 5 6 5 6 8 8 3 18 3 3 21 26 9 8 24 13 10 7 12 15 21 10 20 14 9 6
PRO,Proverbs,915,33 22 35 27 23 35 27 36 18 32 31 28 25 35 33 33 28 24 29 30 31 29 35 34 28 28 27 28 27 33 31
ECC,Ecclesiastes,222,18 26 22 16 20 12 29 17 18 20 10 14
SNG,Song of Solomon,117,17 17 11 16 16 13 13 14
ISA,Isaiah,1292,31 22 26 6 30 13 25 22 21 34 16 6 22 32 9 14 14 7 25 6 17 25 18 23 12 21 13 29 24 33 9 20 24 17 10 22 38 22 8 31 29 25 28 28 25 13 15 22 26 11 23 15 12 17 13 12 21 14 21 22 11 12 19 12 25 24
JER,Jeremiah,1364,19 37 25 31 31 30 34 22 26 25 23 17 27 22 21 21 27 23 15 18 14 30 40 10 38 24 22 17 32 24 40 44 26 22 19 32 21 28 18 16 18 22 13 30 5 28 7 47 39 46 64 34
LAM,Lamentations,154,22 22 66 22 22
EZK,Ezekiel,1273,28 10 27 17 17 14 27 18 11 22 25 28 23 23 8 63 24 32 14 49 32 31 49 27 17 21 36 26 21 26 18 32 33 31 15 38 28 23 29 49 26 20 27 31 25 24 23 35
DAN,Daniel,357,21 49 30 37 31 28 28 27 27 21 45 13
HOS,Hosea,197,11 23 5 19 15 11 16 14 17 15 12 14 16 9
JOL,Joel,73,20 32 21
AMO,Amos,146,15 16 15 13 27 14 17 14 15
OBA,Obadiah,21,21
JON,Jonah,48,17 10 10 11
MIC,Micah,105,16 13 12 13 15 16 20
NAM,Nahum,47,15 13 19
HAB,Habakkuk,56,17 20 19
ZEP,Zephaniah,53,18 15 20
HAG,Haggai,38,15 23
ZEC,Zechariah,211,21 13 10 14 11 15 14 23 17 12 17 14 9 21
MAL,Malachi,55,14 17 18 6
MAT,Matthew,1071,25 23 17 25 48 34 29 34 38 42 30 50 58 36 39 28 27 35 30 34 46 46 39 51 46 75 66 20
MRK,Mark,678,45 28 35 41 43 56 37 38 50 52 33 44 37 72 47 20
LUK,Luke,1151,80 52 38 44 39 49 50 56 62 42 54 59 35 35 32 31 37 43 48 47 38 71 56 53
JHN,John,879,51 25 36 54 47 71 53 59 41 42 57 50 38 31 27 33 26 40 42 31 25
ACT,Acts,1007,26 47 26 37 42 15 60 40 43 48 30 25 52 28 41 40 34 28 41 38 40 30 35 27 27 32 44 31
ROM,Romans,433,32 29 31 25 21 23 25 39 33 21 36 21 14 23 33 27
1CO,1 Corinthians,437,31 16 23 21 13 20 40 13 27 33 34 31 13 40 58 24
2CO,2 Corinthians,257,24 17 18 18 21 18 16 24 15 18 33 21 14
GAL,Galatians,149,24 21 29 31 26 18
EPH,Ephesians,155,23 22 21 32 33 24
PHP,Philippians,104,30 30 21 23
COL,Colossians,95,29 23 25 18
1TH,1 Thessalonians,89,10 20 13 18 28
2TH,2 Thessalonians,47,12 17 18
1TI,1 Timothy,113,20 15 16 16 25 21
2TI,2 Timothy,83,18 26 17 22
TIT,Titus,46,16 15 15
PHM,Philemon,25,25
HEB,Hebrews,303,14 18 19 16 14 20 28 13 28 39 40 29 25
JAS,James,108,27 26 18 17 20
1PE,1 Peter,105,25 25 22 19 14
2PE,2 Peter,61,21 22 18
1JN,1 John,105,10 29 24 21 21
2JN,2 John,13,13
3JN,3 John,14,14
JUD,Jude,25,25
REV,Revelation,404,20 29 22 11 14 17 17 13 21 11 19 17 18 20 8 21 18 24 21 15 27 21
`;

const OLD_TESTAMENT = 39;

/** The 66 books in canonical order. */
export const books: Book[] = [];
const chapterTexts = new Map<string, string>();
for (const line of table.trim().split('\n')) {
  const [id = '', name = '', verses, chapters = ''] = line.split(',');
  const isOld = books.length < OLD_TESTAMENT;
  const ord = isOld ? books.length + 2 : books.length - OLD_TESTAMENT + 70;
  const vfile = `v/${String(ord).padStart(2, '0')}-${id}.json`;
  const before = books.at(-1);
  const offset = before ? before.offset + before.vcount : 0;
  books.push({ ord, id, name, abbr: id, test: isOld ? 'OT' : 'NT', vfile, vcount: Number(verses), offset });
  chapterTexts.set(id, chapters);
}

const booksById = new Map(books.map((book) => [book.id, book]));

export function bookById(id: string): Book | undefined {
  return booksById.get(id);
}

/** A book's English name; a code that is no book's stands for itself. */
export function englishName(id: string): string {
  return bookById(id)?.name ?? id;
}

/** Taken apart book by book, when it is first asked for: a page has many copies of this. */
const chapterLengths = new Map<string, number[]>();

function lengthsOf({ id }: Book): number[] {
  const known = chapterLengths.get(id);
  if (known) return known;
  const lengths = chapterTexts.get(id)?.split(' ').map(Number) ?? [];
  chapterLengths.set(id, lengths);
  return lengths;
}

export const chapterCount = (book: Book): number => lengthsOf(book).length || 1;

/** A chapter as people cite it: "John 3". A book of one chapter is cited by its name alone: "Jude". */
export function chapterName(id: string, chapter: number, name = englishName(id)): string {
  const book = bookById(id);
  return book && chapterCount(book) === 1 ? name : `${name} ${chapter}`;
}

/** How many verses a chapter has; a chapter that the book lacks has none. */
export const verseCount = (book: Book, chapter: number): number => lengthsOf(book)[chapter - 1] ?? 0;
