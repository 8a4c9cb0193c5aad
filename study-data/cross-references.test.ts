import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import type { CrossReferences } from '../app/site/topics/core/topic-files';
import { SITE } from '../tools/testing/built';
import { readBook } from './bible';
import { rank } from './cross-references/rank';

const all = parseDataFile<CrossReferences>(readFileSync(`${SITE}/sermon/xrefs.js`, 'utf8'), 'XREFS');

test('every verse refers to other verses that exist, each once', () => {
  const verses = new Set(
    books.flatMap((book) => readBook(`${SITE}/strongs/v`, book).map(([c, v]) => `${book.id}|${c}:${v}`)),
  );
  const isSound = (refs: string[]) =>
    refs.every((ref) => verses.has(ref)) && new Set(refs).size === refs.length;
  expect(Object.entries(all).filter(([verse, refs]) => !isSound([verse, ...refs]))).toEqual([]);
  expect(Object.keys(all)).toHaveLength(30_506);
  expect(Object.values(all).flat().length).toBeGreaterThan(386_000);
});

test.each([
  ['MIC|5:2', 'MAT|2:6'],
  ['JHN|3:16', '1JN|4:9'],
  ['PSA|23:1', 'ISA|40:11'],
  ['ACT|2:17', 'JOL|2:28'],
  ['ACT|13:41', 'HAB|1:5'],
  ['MAT|6:9', 'LUK|11:2'],
  ['ISA|37:38', '2KI|19:37'],
])('%s begins with %s', (verse, first) => {
  expect(all[verse]?.[0]).toBe(first);
});

/** What the New Testament quotes, by the verse that begins the quotation and the one that begins what it quotes. */
const QUOTATIONS = `
  NEH 9:17 EXO 34:6
  JOL 2:13 EXO 34:6
  JON 4:2 EXO 34:6
  MAT 1:23 ISA 7:14; 2:6 MIC 5:2; 2:15 HOS 11:1; 2:18 JER 31:15; 3:3 ISA 40:3; 4:4 DEU 8:3; 4:6 PSA 91:11;
    4:7 DEU 6:16; 4:10 DEU 6:13; 4:15 ISA 9:1; 4:16 ISA 9:2; 5:21 EXO 20:13; 5:27 EXO 20:14; 5:31 DEU
    24:1; 5:38 EXO 21:24; 5:43 LEV 19:18; 8:4 LEV 14:2; 8:17 ISA 53:4; 9:13 HOS 6:6; 10:35 MIC 7:6; 11:10 MAL 3:1; 12:7
    HOS 6:6; 12:18 ISA 42:1; 12:20 ISA 42:3; 12:40 JON 1:17; 13:14 ISA 6:9; 13:15 ISA 6:10; 13:35 PSA
    78:2; 15:4 EXO 20:12; 15:8 ISA 29:13; 19:4 GEN 1:27; 19:5 GEN 2:24; 19:18 EXO 20:13; 19:19 LEV 19:18;
    21:5 ZEC 9:9; 21:9 PSA 118:26; 21:13 ISA 56:7; 21:16 PSA 8:2; 21:42 PSA 118:22; 22:24 DEU 25:5; 22:32
    EXO 3:6; 22:37 DEU 6:5; 22:39 LEV 19:18; 22:44 PSA 110:1; 23:39 PSA 118:26; 24:15 DAN 9:27; 24:29 ISA
    13:10; 24:30 DAN 7:13; 26:31 ZEC 13:7; 26:64 DAN 7:13; 27:9 ZEC 11:13; 27:35 PSA 22:18; 27:43 PSA
    22:8; 27:46 PSA 22:1
  MRK 1:2 MAL 3:1; 1:3 ISA 40:3; 4:12 ISA 6:9; 7:6 ISA 29:13; 7:10 EXO 20:12; 9:48 ISA 66:24; 10:7 GEN
    2:24; 11:17 ISA 56:7; 12:10 PSA 118:22; 12:26 EXO 3:6; 12:29 DEU 6:4; 12:30 DEU 6:5; 12:31 LEV 19:18;
    12:36 PSA 110:1; 14:27 ZEC 13:7; 15:28 ISA 53:12; 15:34 PSA 22:1
  LUK 1:17 MAL 4:6; 1:53 PSA 107:9; 2:23 EXO 13:2; 2:24 LEV 12:8; 3:4 ISA 40:3; 4:4 DEU 8:3; 4:8 DEU 6:13; 4:10 PSA 91:11;
    4:12 DEU 6:16; 4:18 ISA 61:1; 7:27 MAL 3:1; 8:10 ISA 6:9; 10:27 DEU 6:5; 19:46 ISA 56:7; 20:17 PSA
    118:22; 20:42 PSA 110:1; 22:37 ISA 53:12; 23:30 HOS 10:8; 23:46 PSA 31:5
  JHN 1:23 ISA 40:3; 2:17 PSA 69:9; 6:31 PSA 78:24; 6:45 ISA 54:13; 10:34 PSA 82:6; 12:13 PSA 118:26;
    12:15 ZEC 9:9; 12:38 ISA 53:1; 12:40 ISA 6:10; 13:18 PSA 41:9; 15:25 PSA 69:4; 19:24 PSA 22:18; 19:36
    EXO 12:46; 19:36 PSA 34:20; 19:37 ZEC 12:10
  ACT 1:20 PSA 69:25; 1:20 PSA 109:8; 2:17 JOL 2:28; 2:21 JOL 2:32; 2:25 PSA 16:8; 2:27 PSA 16:10; 2:34
    PSA 110:1; 3:22 DEU 18:15; 3:25 GEN 22:18; 4:11 PSA 118:22; 4:25 PSA 2:1; 7:3 GEN 12:1; 7:49 ISA 66:1;
    8:32 ISA 53:7; 13:33 PSA 2:7; 13:34 ISA 55:3; 13:35 PSA 16:10; 13:41 HAB 1:5; 13:47 ISA 49:6; 15:16
    AMO 9:11; 23:5 EXO 22:28; 28:26 ISA 6:9
  ROM 1:17 HAB 2:4; 2:24 ISA 52:5; 3:4 PSA 51:4; 3:10 PSA 14:1; 3:13 PSA 5:9; 3:14 PSA 10:7; 3:15 ISA
    59:7; 3:18 PSA 36:1; 4:3 GEN 15:6; 4:7 PSA 32:1; 4:17 GEN 17:5; 4:18 GEN 15:5; 7:7 EXO 20:17; 8:36 PSA
    44:22; 9:7 GEN 21:12; 9:9 GEN 18:10; 9:12 GEN 25:23; 9:13 MAL 1:2; 9:15 EXO 33:19; 9:17 EXO 9:16; 9:25
    HOS 2:23; 9:26 HOS 1:10; 9:27 ISA 10:22; 9:29 ISA 1:9; 9:33 ISA 28:16; 10:5 LEV 18:5; 10:6 DEU 30:12;
    10:8 DEU 30:14; 10:11 ISA 28:16; 10:13 JOL 2:32; 10:15 ISA 52:7; 10:16 ISA 53:1; 10:18 PSA 19:4; 10:19
    DEU 32:21; 10:20 ISA 65:1; 10:21 ISA 65:2; 11:3 1KI 19:10; 11:4 1KI 19:18; 11:8 ISA 29:10; 11:9 PSA
    69:22; 11:26 ISA 59:20; 11:34 ISA 40:13; 12:19 DEU 32:35; 12:20 PRO 25:21; 13:9 LEV 19:18; 14:11 ISA
    45:23; 15:3 PSA 69:9; 15:9 PSA 18:49; 15:10 DEU 32:43; 15:11 PSA 117:1; 15:12 ISA 11:10; 15:21 ISA
    52:15
  1CO 1:19 ISA 29:14; 1:31 JER 9:24; 2:9 ISA 64:4; 2:16 ISA 40:13; 3:19 JOB 5:13; 3:20 PSA 94:11; 5:13 DEU
    17:7; 6:16 GEN 2:24; 9:9 DEU 25:4; 10:7 EXO 32:6; 10:26 PSA 24:1; 14:21 ISA 28:11; 15:25 PSA 110:1;
    15:27 PSA 8:6; 15:32 ISA 22:13; 15:45 GEN 2:7; 15:54 ISA 25:8; 15:55 HOS 13:14
  2CO 4:6 GEN 1:3; 4:13 PSA 116:10; 6:2 ISA 49:8; 6:16 LEV 26:12; 6:17 ISA 52:11; 6:18 2SA 7:14; 8:15 EXO 16:18; 9:9 PSA 112:9; 10:17
    JER 9:24; 13:1 DEU 19:15
  GAL 3:6 GEN 15:6; 3:8 GEN 12:3; 3:10 DEU 27:26; 3:11 HAB 2:4; 3:12 LEV 18:5; 3:13 DEU 21:23; 4:27 ISA
    54:1; 4:30 GEN 21:10; 5:14 LEV 19:18
  EPH 4:8 PSA 68:18; 4:25 ZEC 8:16; 4:26 PSA 4:4; 5:31 GEN 2:24; 6:2 EXO 20:12
  1TI 5:18 DEU 25:4
  2TI 2:19 NUM 16:5
  HEB 1:5 PSA 2:7; 1:6 PSA 97:7; 1:7 PSA 104:4; 1:8 PSA 45:6; 1:10 PSA 102:25; 1:13 PSA 110:1; 2:6 PSA
    8:4; 2:12 PSA 22:22; 2:13 ISA 8:18; 3:7 PSA 95:7; 4:4 GEN 2:2; 5:6 PSA 110:4; 6:14 GEN 22:17; 8:5 EXO
    25:40; 8:8 JER 31:31; 9:20 EXO 24:8; 10:5 PSA 40:6; 10:30 DEU 32:35; 10:37 HAB 2:3; 10:38 HAB 2:4;
    11:5 GEN 5:24; 11:18 GEN 21:12; 12:5 PRO 3:11; 12:20 EXO 19:13; 12:26 HAG 2:6; 12:29 DEU 4:24; 13:5 JOS 1:5; 13:6 PSA
    118:6
  JAS 2:8 LEV 19:18; 2:11 EXO 20:14; 2:23 GEN 15:6; 4:6 PRO 3:34
  1PE 1:16 LEV 11:44; 1:24 ISA 40:6; 2:6 ISA 28:16; 2:7 PSA 118:22; 2:9 EXO 19:6; 2:22 ISA 53:9; 2:24 ISA
    53:5; 2:25 ISA 53:6; 3:10 PSA 34:12; 3:14 ISA 8:12; 4:18 PRO 11:31; 5:5 PRO 3:34
  2PE 2:22 PRO 26:11; 3:8 PSA 90:4
  REV 1:7 ZEC 12:10; 2:27 PSA 2:9; 4:8 ISA 6:3; 15:3 EXO 15:1; 20:8 EZK 38:2`;

test('a verse that quotes begins with what it quotes, and what is quoted leads back', () => {
  const pairs = [...QUOTATIONS.matchAll(/^ {2}(\w{3}) (.*(?:\n {4}.*)*)/gm)].flatMap(([, book, list = '']) =>
    [...list.matchAll(/(\S+)\s+(\w{3})\s+([\d:]+)/g)].map(([, verse, quotedBook, quoted]) => [
      `${book}|${verse}`,
      `${quotedBook}|${quoted}`,
    ]),
  );
  const isAmongFirst = (ref = '', verse = '', count = 0) => all[verse]?.slice(0, count).includes(ref);
  const buried = pairs.filter(
    ([verse, quoted]) => !isAmongFirst(quoted, verse, 3) || !isAmongFirst(verse, quoted, 10),
  );
  expect(buried.map((pair) => pair.join(' quotes '))).toEqual([]);
  expect(pairs.length).toBeGreaterThan(260);
});

test.each([
  ['equals keep their order', [[2, 0, 1, 2], [], []], [2, 1]],
  ['one that points back leads', [[1, 2], [], [0]], [2, 1]],
  ['so do those with neighbours in common', [[1, 2, 3], [], [3], []], [2, 3, 1]],
])('ranking: %s', (_, links, first) => {
  expect(rank(links)[0]).toEqual(first);
});
