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

/** Each book's code, name, number of chapters and number of verses: as text, since many scripts carry it. */
const table = `
GEN Genesis 50 1533
EXO Exodus 40 1213
LEV Leviticus 27 859
NUM Numbers 36 1288
DEU Deuteronomy 34 959
JOS Joshua 24 658
JDG Judges 21 618
RUT Ruth 4 85
1SA 1 Samuel 31 810
2SA 2 Samuel 24 695
1KI 1 Kings 22 816
2KI 2 Kings 25 719
1CH 1 Chronicles 29 942
2CH 2 Chronicles 36 822
EZR Ezra 10 280
NEH Nehemiah 13 406
EST Esther 10 167
JOB Job 42 1070
PSA Psalms 150 2461
PRO Proverbs 31 915
ECC Ecclesiastes 12 222
SNG Song of Solomon 8 117
ISA Isaiah 66 1292
JER Jeremiah 52 1364
LAM Lamentations 5 154
EZK Ezekiel 48 1273
DAN Daniel 12 357
HOS Hosea 14 197
JOL Joel 3 73
AMO Amos 9 146
OBA Obadiah 1 21
JON Jonah 4 48
MIC Micah 7 105
NAM Nahum 3 47
HAB Habakkuk 3 56
ZEP Zephaniah 3 53
HAG Haggai 2 38
ZEC Zechariah 14 211
MAL Malachi 4 55
MAT Matthew 28 1071
MRK Mark 16 678
LUK Luke 24 1151
JHN John 21 879
ACT Acts 28 1007
ROM Romans 16 433
1CO 1 Corinthians 16 437
2CO 2 Corinthians 13 257
GAL Galatians 6 149
EPH Ephesians 6 155
PHP Philippians 4 104
COL Colossians 4 95
1TH 1 Thessalonians 5 89
2TH 2 Thessalonians 3 47
1TI 1 Timothy 6 113
2TI 2 Timothy 4 83
TIT Titus 3 46
PHM Philemon 1 25
HEB Hebrews 13 303
JAS James 5 108
1PE 1 Peter 5 105
2PE 2 Peter 3 61
1JN 1 John 5 105
2JN 2 John 1 13
3JN 3 John 1 14
JUD Jude 1 25
REV Revelation 22 404
`;

const OLD_TESTAMENT = 39;

/** The 66 books in canonical order. */
export const books: Book[] = [];
const chapterCounts = new Map<string, number>();
for (const [, id = '', name = '', chapters, verses] of table.matchAll(/(\w+) (.+) (\d+) (\d+)/g)) {
  const isOld = books.length < OLD_TESTAMENT;
  const ord = isOld ? books.length + 2 : books.length - OLD_TESTAMENT + 70;
  const vfile = `v/${String(ord).padStart(2, '0')}-${id}.json`;
  const before = books.at(-1);
  const offset = before ? before.offset + before.vcount : 0;
  books.push({ ord, id, name, abbr: id, test: isOld ? 'OT' : 'NT', vfile, vcount: Number(verses), offset });
  chapterCounts.set(id, Number(chapters));
}

const booksById = new Map(books.map((book) => [book.id, book]));

export function bookById(id: string): Book | undefined {
  return booksById.get(id);
}

/** A book's English name; a code that is no book's stands for itself. */
export function englishName(id: string): string {
  return bookById(id)?.name ?? id;
}

export function chapterCount({ id }: Book): number {
  return chapterCounts.get(id) ?? 1;
}
