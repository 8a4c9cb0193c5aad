/** What tells whether one verse quotes another. */
export interface Passage {
  /** "MAT|4:10" */
  ref: string;
  /**
   * Keep its capitals and punctuation. Rare terms are compared in lower case, but withParallels
   * takes a capitalised word for a name only where a word character, perhaps a comma, and a space
   * come before it, so the first word of a verse doesn't count as one.
   */
  text: string;
  /** The Strong's numbers of its words. */
  numbers: string[];
  /** Whether it stands in the New Testament. */
  isNew: boolean;
}

/** Whether one of two verses is known to quote the other. Either may come first. */
export type Quotations = (verse: number, other: number) => boolean;

/**
 * What the New Testament quotes or plainly takes up, and others that everybody reads side by side, such as the
 * reigns of Judah's kings and the families that came back from exile: each verse before the one that it quotes, and
 * of two passages of the same length the verses in their order. Words alone can't tell: a quotation may share fewer
 * with its source than two verses do by chance that both name Bethlehem.
 */
const QUOTED = `
  GEN 5:1-2 GEN 1:26-27; 9:6 GEN 1:27; DEU 33:7 GEN 49:8; EZR 1:1 JER 29:10; NEH 9:17 EXO 34:6; PSA 110:4 GEN 14:18;
    LEV 17:15 EXO 22:31, LEV 22:8, DEU 14:21; 1CH 20:1 2SA 12:27; 2CH 20:36 1KI 22:48; 22:8 2KI 10:13;
    22:9 2KI 9:27; 35:19 2KI 23:23; 35:26 2KI 23:28; LAM 2:15 PSA 48:2, PSA 50:2; JOL 2:13 EXO 34:6;
    JON 2:9 PSA 3:8; JON 4:2 EXO 34:6;

  1KI 11:41 2CH 9:29; 11:43 2CH 9:31; 14:21 2CH 12:13; 14:22 2CH 12:14; 14:29 2CH 12:15; 14:30 2CH 12:15;
    14:31 2CH 12:16; 15:1-2 2CH 13:1-2; 15:7 2CH 13:22; 15:8 2CH 14:1; 15:9 2CH 14:1; 15:11 2CH 14:2;
    15:23 2CH 16:11, 2CH 16:12; 15:24 2CH 16:13; 22:41 2CH 17:1; 22:42-43 2CH 20:31-32; 22:45 2CH 20:34;
    22:50 2CH 21:1; 2KI 8:16 2CH 21:5; 8:17-18 2CH 21:5-6; 8:24 2CH 21:20; 8:25-27 2CH 22:1-3; 11:21 2CH 24:1;
    12:1-2 2CH 24:1-2; 12:19 2CH 24:27; 14:1 2CH 25:1; 14:2-3 2CH 25:1-2; 14:18 2CH 25:26; 14:21-22 2CH 26:1-2;
    15:1 2CH 26:1; 15:2-3 2CH 26:3-4; 15:6-7 2CH 26:22-23; 15:32 2CH 27:1; 15:33-34 2CH 27:1-2; 15:36 2CH 27:7;
    15:38 2CH 27:9; 16:1 2CH 28:1; 16:2-3 2CH 28:1-2; 16:19-20 2CH 28:26-27; 18:1 2CH 29:1; 18:2-3 2CH 29:1-2;
    20:20-21 2CH 32:32-33; 21:1-2 2CH 33:1-2; 21:17 2CH 33:18; 21:18 2CH 33:20; 21:19-20 2CH 33:21-22;
    21:21 2CH 33:22; 22:1-2 2CH 34:1-2; 23:31 2CH 36:2; 23:36 2CH 36:5; 23:37 2CH 36:5; 24:5 2CH 36:8;
    24:6 2CH 36:8; 24:8 2CH 36:9; 24:9 2CH 36:9; 24:18 JER 52:1, 2CH 36:11; 24:19 JER 52:2, 2CH 36:12;

  EZR 2:1-16 NEH 7:6-21; 2:17 NEH 7:23; 2:18 NEH 7:24; 2:19 NEH 7:22; 2:20 NEH 7:25; 2:21 NEH 7:26;
    2:22 NEH 7:26; 2:23-29 NEH 7:27-33; 2:31-32 NEH 7:34-35; 2:33 NEH 7:37; 2:34 NEH 7:36; 2:35-45 NEH 7:38-48;
    2:46 NEH 7:48, NEH 7:49; 2:47 NEH 7:49, NEH 7:50; 2:48 NEH 7:50, NEH 7:51; 2:49 NEH 7:51, NEH 7:52;
    2:50 NEH 7:52; 2:51-68 NEH 7:53-70; 2:69 NEH 7:71, NEH 7:72; 2:70 NEH 7:73;

  MAT 1:23 ISA 7:14; 2:5 MIC 5:2; 2:6 MIC 5:2; 2:15 HOS 11:1; 2:18 JER 31:15; 3:3 ISA 40:3; 4:4 DEU 8:3;
    4:6 PSA 91:11, PSA 91:12; 4:7 DEU 6:16; 4:10 DEU 6:13; 4:15-16 ISA 9:1-2; 5:5 PSA 37:11; 5:21 EXO 20:13;
    5:27 EXO 20:14; 5:31 DEU 24:1; 5:33 NUM 30:2; 5:38 EXO 21:24; 5:43 LEV 19:18; 7:23 PSA 6:8; 8:4 LEV 14:2;
    8:17 ISA 53:4; 9:13 HOS 6:6; 10:35 MIC 7:6; 10:36 MIC 7:6; 11:5 ISA 35:5; 11:10 MAL 3:1; 11:14 MAL 4:5;
    11:29 JER 6:16; 12:7 HOS 6:6; 12:18-21 ISA 42:1-4; 12:40 JON 1:17; 13:14-15 ISA 6:9-10; 13:35 PSA 78:2;
    15:4 EXO 20:12, EXO 21:17; 15:8 ISA 29:13; 18:16 DEU 19:15; 19:4 GEN 1:27; 19:5 GEN 2:24; 19:7 DEU 24:1;
    19:18 EXO 20:13; 19:19 LEV 19:18, EXO 20:12; 21:5 ZEC 9:9; 21:9 PSA 118:26; 21:13 ISA 56:7, JER 7:11;
    21:16 PSA 8:2; 21:33 ISA 5:1; 21:42 PSA 118:22, PSA 118:23; 22:24 DEU 25:5; 22:32 EXO 3:6; 22:37 DEU 6:5;
    22:39 LEV 19:18; 22:44 PSA 110:1; 23:38 JER 22:5; 23:39 PSA 118:26; 24:15 DAN 9:27; 24:21 DAN 12:1;
    24:29 ISA 13:10; 24:30 DAN 7:13; 26:15 ZEC 11:12; 26:31 ZEC 13:7; 26:64 DAN 7:13; 27:9 ZEC 11:13;
    27:34 PSA 69:21; 27:35 PSA 22:18; 27:39 PSA 22:7; 27:43 PSA 22:8; 27:46 PSA 22:1; 27:48 PSA 69:21;

  MRK 1:2 MAL 3:1; 1:3 ISA 40:3; 3:26 MAT 12:26; 4:12 ISA 6:9; 7:6 ISA 29:13; 7:10 EXO 20:12, EXO 21:17;
    8:18 JER 5:21; 9:48 ISA 66:24; 10:4 DEU 24:1; 10:6 GEN 1:27; 10:7 GEN 2:24; 10:8 GEN 2:24; 10:19 EXO 20:13;
    11:9 PSA 118:26; 11:17 ISA 56:7, JER 7:11; 12:1 ISA 5:1; 12:10-11 PSA 118:22-23; 12:19 DEU 25:5; 12:26 EXO 3:6;
    12:29-30 DEU 6:4-5; 12:31 LEV 19:18; 12:36 PSA 110:1; 12:39 MAT 23:6; 13:10 MAT 24:14; 13:14 DAN 9:27;
    13:23 MAT 24:25; 13:24 ISA 13:10; 13:26 DAN 7:13; 14:27 ZEC 13:7; 14:62 DAN 7:13; 15:24 PSA 22:18;
    15:28 ISA 53:12; 15:34 PSA 22:1;

  LUK 1:17 MAL 4:6; 1:50 PSA 103:17; 1:53 PSA 107:9; 1:79 ISA 9:2; 2:23 EXO 13:2; 2:24 LEV 12:8; 3:4-6 ISA 40:3-5;
    4:4 DEU 8:3; 4:8 DEU 6:13; 4:10-11 PSA 91:11-12; 4:12 DEU 6:16; 4:17 ISA 61:1; 4:18-19 ISA 61:1-2; 7:22 ISA 35:5;
    7:27 MAL 3:1; 8:10 ISA 6:9; 10:27 DEU 6:5, LEV 19:18; 12:53 MIC 7:6; 13:27 PSA 6:8; 13:35 PSA 118:26;
    18:20 EXO 20:13; 19:38 PSA 118:26; 19:46 ISA 56:7, JER 7:11; 20:17 PSA 118:22; 20:28 DEU 25:5; 20:37 EXO 3:6;
    20:42 PSA 110:1; 20:43 PSA 110:1; 21:27 DAN 7:13; 22:37 ISA 53:12; 23:30 HOS 10:8; 23:34 PSA 22:18;
    23:46 PSA 31:5;

  JHN 1:1 GEN 1:1; 1:23 ISA 40:3; 1:51 GEN 28:12; 2:17 PSA 69:9; 3:14 NUM 21:9; 6:31 PSA 78:24; 6:45 ISA 54:13;
    7:37 ISA 55:1; 7:42 MIC 5:2; 8:17 DEU 19:15; 10:10 JHN 5:40, JHN 20:31; 10:34 PSA 82:6; 12:13 PSA 118:26;
    12:15 ZEC 9:9; 12:38 ISA 53:1; 12:40 ISA 6:10; 13:18 PSA 41:9; 15:25 PSA 69:4, PSA 35:19; 19:24 PSA 22:18;
    19:28 PSA 69:21; 19:36 EXO 12:46, PSA 34:20; 19:37 ZEC 12:10;

  ACT 1:20 PSA 69:25, PSA 109:8; 2:17-21 JOL 2:28-32; 2:25-28 PSA 16:8-11; 2:30 PSA 132:11; 2:31 PSA 16:10;
    2:34 PSA 110:1; 2:35 PSA 110:1; 3:22 DEU 18:15; 3:23 DEU 18:19; 3:25 GEN 22:18; 4:11 PSA 118:22; 4:24 EXO 20:11;
    4:25-26 PSA 2:1-2; 7:3 GEN 12:1; 7:6-7 GEN 15:13-14; 7:18 EXO 1:8; 7:27 EXO 2:14; 7:28 EXO 2:14; 7:30 EXO 3:2;
    7:32 EXO 3:6; 7:33 EXO 3:5; 7:34 EXO 3:7; 7:35 EXO 2:14; 7:37 DEU 18:15; 7:40 EXO 32:1; 7:42-43 AMO 5:25-26;
    7:49-50 ISA 66:1-2; 8:32-33 ISA 53:7-8; 13:22 1SA 13:14; 13:33 PSA 2:7; 13:34 ISA 55:3; 13:35 PSA 16:10;
    13:41 HAB 1:5; 13:47 ISA 49:6; 14:15 EXO 20:11; 15:16-17 AMO 9:11-12; 17:31 PSA 9:8; 23:5 EXO 22:28;
    28:26-27 ISA 6:9-10;

  ROM 1:17 HAB 2:4; 2:6 PSA 62:12; 2:24 ISA 52:5; 3:4 PSA 51:4; 3:10-12 PSA 14:1-3; 3:13 PSA 5:9, PSA 140:3;
    3:14 PSA 10:7; 3:15 ISA 59:7; 3:16 ISA 59:7; 3:17 ISA 59:8; 3:18 PSA 36:1; 3:20 PSA 143:2; 4:3 GEN 15:6;
    4:7-8 PSA 32:1-2; 4:9 GEN 15:6; 4:17 GEN 17:5; 4:18 GEN 15:5; 4:22 GEN 15:6; 7:7 EXO 20:17; 8:1 JHN 3:18,
    JHN 5:24; 8:36 PSA 44:22; 9:7 GEN 21:12; 9:9 GEN 18:10; 9:12 GEN 25:23; 9:13 MAL 1:2, MAL 1:3; 9:15 EXO 33:19;
    9:17 EXO 9:16; 9:20 ISA 29:16; 9:25 HOS 2:23; 9:26 HOS 1:10; 9:27-28 ISA 10:22-23; 9:29 ISA 1:9; 9:33 ISA 28:16,
    ISA 8:14; 10:5 LEV 18:5; 10:6-8 DEU 30:12-14; 10:11 ISA 28:16; 10:13 JOL 2:32; 10:15 ISA 52:7; 10:16 ISA 53:1;
    10:18 PSA 19:4; 10:19 DEU 32:21; 10:20-21 ISA 65:1-2; 11:2 PSA 94:14; 11:3 1KI 19:10; 11:4 1KI 19:18;
    11:8 ISA 29:10, DEU 29:4; 11:9-10 PSA 69:22-23; 11:26-27 ISA 59:20-21; 11:34 ISA 40:13; 11:35 JOB 41:11;
    12:1 1PE 2:5, ROM 6:13; 12:19 DEU 32:35; 12:20 PRO 25:21, PRO 25:22; 13:9 LEV 19:18, EXO 20:13; 14:11 ISA 45:23;
    15:3 PSA 69:9; 15:9 PSA 18:49; 15:10 DEU 32:43; 15:11 PSA 117:1; 15:12 ISA 11:10; 15:21 ISA 52:15;

  1CO 1:19 ISA 29:14; 1:20 ISA 33:18; 1:31 JER 9:24; 2:9 ISA 64:4; 2:16 ISA 40:13; 3:19 JOB 5:13; 3:20 PSA 94:11;
    5:13 DEU 17:7; 6:16 GEN 2:24; 9:9 DEU 25:4; 10:7 EXO 32:6; 10:26 PSA 24:1; 10:28 PSA 24:1; 13:4 EPH 4:2, COL 3:12;
    14:21 ISA 28:11; 15:25 PSA 110:1; 15:27 PSA 8:6; 15:32 ISA 22:13; 15:45 GEN 2:7; 15:54 ISA 25:8; 15:55 HOS 13:14;

  2CO 3:13 EXO 34:33; 4:6 GEN 1:3; 4:13 PSA 116:10; 5:17 GAL 6:15, EPH 4:24; 6:2 ISA 49:8; 6:16 LEV 26:12;
    6:17 ISA 52:11; 6:18 2SA 7:14; 8:15 EXO 16:18; 9:9 PSA 112:9; 10:17 JER 9:24; 11:3 GEN 3:13; 13:1 DEU 19:15;

  GAL 3:6 GEN 15:6; 3:8 GEN 12:3; 3:10 DEU 27:26; 3:11 HAB 2:4; 3:12 LEV 18:5; 3:13 DEU 21:23; 4:27 ISA 54:1;
    4:30 GEN 21:10; 5:14 LEV 19:18;

  EPH 1:22 PSA 8:6; 2:17 ISA 57:19; 4:8 PSA 68:18; 4:25 ZEC 8:16; 4:26 PSA 4:4; 5:31 GEN 2:24; 6:2 EXO 20:12,
    DEU 5:16; 6:3 EXO 20:12, DEU 5:16; 6:17 ISA 59:17; PHP 2:10 ISA 45:23; 1TH 5:8 ISA 59:17; 1TI 5:18 DEU 25:4;
    5:19 DEU 19:15; 2TI 2:19 NUM 16:5;

  HEB 1:5 PSA 2:7, 2SA 7:14; 1:6 PSA 97:7; 1:7 PSA 104:4; 1:8-9 PSA 45:6-7; 1:10-12 PSA 102:25-27; 1:13 PSA 110:1;
    2:6-8 PSA 8:4-6; 2:12 PSA 22:22; 2:13 ISA 8:18; 3:2 NUM 12:7; 3:5 NUM 12:7; 3:7-11 PSA 95:7-11; 3:15 PSA 95:7;
    4:3 PSA 95:11; 4:4 GEN 2:2; 4:5 PSA 95:11; 4:7 PSA 95:7; 5:5 PSA 2:7; 5:6 PSA 110:4; 6:14 GEN 22:17;
    7:1 GEN 14:18; 7:2 GEN 14:20; 7:3 GEN 14:18, PSA 110:4; 7:17 PSA 110:4; 7:21 PSA 110:4; 8:5 EXO 25:40;
    8:8-11 JER 31:31-34; 8:12 JER 31:34; 9:20 EXO 24:8; 9:26 DAN 9:24; 10:5 PSA 40:6; 10:6 PSA 40:6; 10:7 PSA 40:7;
    10:16-17 JER 31:33-34; 10:30 DEU 32:35, DEU 32:36; 10:37-38 HAB 2:3-4; 11:5 GEN 5:24; 11:12 GEN 22:17;
    11:18 GEN 21:12; 11:21 GEN 47:31; 12:5-6 PRO 3:11-12; 12:12 ISA 35:3; 12:20 EXO 19:13; 12:21 DEU 9:19;
    12:26 HAG 2:6; 12:29 DEU 4:24; 13:5 JOS 1:5, DEU 31:6; 13:6 PSA 118:6;

  JAS 2:8 LEV 19:18; 2:11 EXO 20:14; 2:23 GEN 15:6; 4:6 PRO 3:34; 5:20 PRO 10:12;

  1PE 1:16 LEV 11:44; 1:24 ISA 40:6; 1:23 JHN 3:3; 1:25 ISA 40:8; 2:3 PSA 34:8; 2:6 ISA 28:16; 2:7 PSA 118:22;
    2:8 ISA 8:14; 2:9 EXO 19:6; 2:10 HOS 2:23; 2:22 ISA 53:9; 2:24 ISA 53:5; 2:25 ISA 53:6; 3:10 PSA 34:12,
    PSA 34:13; 3:11-12 PSA 34:14-15; 3:14-15 ISA 8:12-13; 4:8 PRO 10:12; 4:18 PRO 11:31; 5:5 PRO 3:34; 5:7 PSA 55:22;

  2PE 1:21 2TI 3:16; 2:22 PRO 26:11; 3:8 PSA 90:4; 3:13 ISA 65:17;

  REV 1:7 ZEC 12:10, DAN 7:13; 1:14 DAN 7:9; 2:27 PSA 2:9; 3:7 ISA 22:22; 3:19 PRO 3:12; 4:8 ISA 6:3; 5:5 GEN 49:9;
    5:11 DAN 7:10; 6:14 ISA 34:4; 6:16 HOS 10:8; 7:16 ISA 49:10; 7:17 ISA 25:8, ISA 49:10; 10:5 DAN 12:7; 10:10 EZK 3:3;
    11:4 ZEC 4:3; 11:11 EZK 37:10; 12:5 PSA 2:9; 15:3 EXO 15:1; 15:4 PSA 86:9; 17:12 DAN 7:24; 18:2 ISA 21:9;
    18:6 JER 50:29; 18:23 JER 25:10; 19:15 PSA 2:9, ISA 63:3; 20:8 EZK 38:2; 21:1 ISA 65:17; 21:4 ISA 25:8;
    22:2 EZK 47:12; 22:17 ISA 55:1`;

/** Each verse that quotes, and what it quotes: ["MAT|4:10", "DEU|6:13"]. */
export const quotedPairs: [ref: string, quoted: string][] = [];
/**
 * The book last named, carried from item to item and across the blank lines of the table. It has
 * to live outside the loop, and the items have to be read in their order. The loop runs once, when
 * the module is loaded, not for each set of passages.
 */
let book = '';
for (const item of QUOTED.split(';')) {
  // The book is optional: "9:6 GEN 1:27" has none before its place, and the colon keeps "9:6" from
  // passing for one. The s flag lets sources run on over a line break, as those of ROM 8:1 do. An
  // item that doesn't match isn't skipped: it yields a ref such as "MAT|:0", at which
  // knownQuotations throws.
  const [, named = book, place = '', quoted = ''] = /^\s*(?:(\w{3}) )?(\d\S+) (.+)$/s.exec(item) ?? [];
  // Only the quoting side sets the book. In the items of MRK, "3:26 MAT 12:26" is followed by
  // "4:12 ISA 6:9", and 4:12 is still of MRK. This has to come before the refs of the item are
  // built below.
  book = named;
  // One verse may have several sources: "4:6 PSA 91:11, PSA 91:12" gives MAT|4:6 two pairs. The
  // pattern takes any white space after the comma, so a source may start on a new line.
  for (const source of quoted.split(/,\s+/)) {
    // A source names its own book even when the one before it has the same, since nothing is
    // carried over here. A bare "91:12" would be taken for a book without a place.
    const [quotedBook = '', quotedPlace = ''] = source.split(' ');
    const quotedRefs = refsOf(quotedBook, quotedPlace);
    // Ranges are paired by position, not each with each: "4:15-16 ISA 9:1-2" gives MAT|4:15 with
    // ISA|9:1 and MAT|4:16 with ISA|9:2. The quoting range sets the number of pairs, so both have
    // to be of the same length; further verses of a longer source would be dropped.
    quotedPairs.push(...refsOf(book, place).map((ref, at): [string, string] => [ref, quotedRefs[at] ?? '']));
  }
}

/** "MAT|4:15" and "MAT|4:16" of "4:15-16". */
function refsOf(bookId: string, place: string): string[] {
  // "4:15-16" falls into 4, 15 and 16. "4:7" has no third part, so its last verse is its first.
  // There is one chapter for the whole range, so a passage that runs into the next chapter needs
  // an item for each.
  const [chapter, first = '', last = first] = place.split(/[:-]/);
  // Both ends count: 16 - 15 + 1 is 2, and a single verse gives 1. A range written backwards gives
  // 0 or less, and so an empty list without an error.
  const count = Number(last) - Number(first) + 1;
  // The first verse is still text here; without Number, "15" and a step of 1 would make "151"
  // instead of 16. The result has to match Passage.ref to the letter, because it is looked up as
  // it is.
  return Array.from({ length: count }, (_, step) => `${bookId}|${chapter}:${Number(first) + step}`);
}

/** The same by the verses' ids. */
export function knownQuotations(passages: Passage[]): [verse: number, quoted: number][] {
  // The id of a verse is its position in the passages, the same that Links and the likeness go by.
  // If a ref came twice, the later position would win.
  const ids = new Map(passages.map(({ ref }, verse) => [ref, verse]));
  const idOf = (ref: string) => {
    // Compared with undefined, not tested for being falsy, since 0 is the id of the first passage.
    const id = ids.get(ref);
    // A slip in the table stops the work here instead of losing a quotation unnoticed. It also
    // means that the passages have to hold every verse that the table names: a part of the Bible
    // alone won't do.
    if (id === undefined) throw new Error(`The list of quotations has "${ref}", which is no verse.`);
    return id;
  };
  // The verse that quotes stays first. Refs become ids only here, because ids depend on the
  // passages that are given, while quotedPairs holds for any of them.
  return quotedPairs.map(([ref, quoted]) => [idOf(ref), idOf(quoted)]);
}

/**
 * Builds the whole set once, so that each question afterwards is a single lookup; comparePassages
 * asks one for nearly every pair it scores. A ref that is missing from the passages throws here,
 * not at a later question. Two verses with the same source don't count as quoting each other: MAT
 * 2:5 and 2:6 both lead to MIC 5:2, but not to one another.
 */
export function findQuotations(passages: Passage[]): Quotations {
  // Both orders are stored, so the caller needn't know which verse is the later. The keys are
  // strings because a set compares arrays by identity and would never find an equal pair. The
  // comma keeps 1 and 23 apart from 12 and 3.
  const known = new Set(knownQuotations(passages).flatMap(([a, b]) => [`${a},${b}`, `${b},${a}`]));
  // The key has to be built just as above, or nothing is found.
  return (verse, other) => known.has(`${verse},${other}`);
}
