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

const table: [id: string, name: string, vcount: number][] = [
  ['GEN', 'Genesis', 1533],
  ['EXO', 'Exodus', 1213],
  ['LEV', 'Leviticus', 859],
  ['NUM', 'Numbers', 1288],
  ['DEU', 'Deuteronomy', 959],
  ['JOS', 'Joshua', 658],
  ['JDG', 'Judges', 618],
  ['RUT', 'Ruth', 85],
  ['1SA', '1 Samuel', 810],
  ['2SA', '2 Samuel', 695],
  ['1KI', '1 Kings', 816],
  ['2KI', '2 Kings', 719],
  ['1CH', '1 Chronicles', 942],
  ['2CH', '2 Chronicles', 822],
  ['EZR', 'Ezra', 280],
  ['NEH', 'Nehemiah', 406],
  ['EST', 'Esther', 167],
  ['JOB', 'Job', 1070],
  ['PSA', 'Psalms', 2461],
  ['PRO', 'Proverbs', 915],
  ['ECC', 'Ecclesiastes', 222],
  ['SNG', 'Song of Solomon', 117],
  ['ISA', 'Isaiah', 1292],
  ['JER', 'Jeremiah', 1364],
  ['LAM', 'Lamentations', 154],
  ['EZK', 'Ezekiel', 1273],
  ['DAN', 'Daniel', 357],
  ['HOS', 'Hosea', 197],
  ['JOL', 'Joel', 73],
  ['AMO', 'Amos', 146],
  ['OBA', 'Obadiah', 21],
  ['JON', 'Jonah', 48],
  ['MIC', 'Micah', 105],
  ['NAM', 'Nahum', 47],
  ['HAB', 'Habakkuk', 56],
  ['ZEP', 'Zephaniah', 53],
  ['HAG', 'Haggai', 38],
  ['ZEC', 'Zechariah', 211],
  ['MAL', 'Malachi', 55],
  ['MAT', 'Matthew', 1071],
  ['MRK', 'Mark', 678],
  ['LUK', 'Luke', 1151],
  ['JHN', 'John', 879],
  ['ACT', 'Acts', 1007],
  ['ROM', 'Romans', 433],
  ['1CO', '1 Corinthians', 437],
  ['2CO', '2 Corinthians', 257],
  ['GAL', 'Galatians', 149],
  ['EPH', 'Ephesians', 155],
  ['PHP', 'Philippians', 104],
  ['COL', 'Colossians', 95],
  ['1TH', '1 Thessalonians', 89],
  ['2TH', '2 Thessalonians', 47],
  ['1TI', '1 Timothy', 113],
  ['2TI', '2 Timothy', 83],
  ['TIT', 'Titus', 46],
  ['PHM', 'Philemon', 25],
  ['HEB', 'Hebrews', 303],
  ['JAS', 'James', 108],
  ['1PE', '1 Peter', 105],
  ['2PE', '2 Peter', 61],
  ['1JN', '1 John', 105],
  ['2JN', '2 John', 13],
  ['3JN', '3 John', 14],
  ['JUD', 'Jude', 25],
  ['REV', 'Revelation', 404],
];

const OLD_TESTAMENT = 39;

/** The 66 books in canonical order. */
export const books: Book[] = [];
let offset = 0;
for (const [index, [id, name, vcount]] of table.entries()) {
  const isOld = index < OLD_TESTAMENT;
  const ord = isOld ? index + 2 : index - OLD_TESTAMENT + 70;
  const vfile = `v/${String(ord).padStart(2, '0')}-${id}.json`;
  books.push({ ord, id, name, abbr: id, test: isOld ? 'OT' : 'NT', vfile, vcount, offset });
  offset += vcount;
}
