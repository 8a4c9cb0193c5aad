/** Two verses that the Treasury relates by a misprint, and the two that are meant, where that shows. */
export interface Misprint {
  /**
   * The two references as the Treasury's tables have them, in the form "GEN|10:12" with a bar
   * between book and chapter. This is the form of a passage's ref, so the two can be compared as
   * plain strings.
   */
  printed: [ref: string, other: string];
  /**
   * Always a whole pair, even where only one end was misprinted: the end without an arrow is
   * repeated from `printed`. Where nothing shows what was meant, the property is there but
   * undefined, so test its value and not whether the key exists.
   */
  meant?: [ref: string, other: string];
}

/**
 * Misprints that nothing shows but the verses themselves, by somebody who has read them: a line for each pair of verses.
 * What is meant instead stands behind an arrow.
 */
const READ = `
  GEN 6:21, PSA 35:6
  GEN 10:12 → GEN 10:2, EZK 32:26
  GEN 14:15, DEU 15:2
  GEN 14:16, GEN 50:7
  GEN 15:11, PSA 119:13 → PSA 119:113
  GEN 22:24, PRO 15:25
  GEN 23:16, JOL 1:17
  GEN 24:5, EXO 9:2 → ECC 9:2
  GEN 24:12, GEN 27:10 → GEN 27:20
  GEN 24:20 → GEN 24:40, GEN 48:15
  GEN 25:32, EXO 22:9
  GEN 27:42, 1SA 30:5
  GEN 30:5, GEN 30:29
  GEN 30:14 → GEN 30:18, EZK 48:25
  GEN 33:8, GEN 39:5 → GEN 32:5
  GEN 33:16, JDG 16:5
  GEN 34:19, GEN 41:20
  GEN 35:22, EXO 2:1 → 1CH 2:1
  GEN 38:12, JOS 15:37 → JOS 15:57
  GEN 40:10 → GEN 40:19, MRK 6:16
  GEN 40:17, 1CH 12:20
  GEN 44:6 → GEN 44:16, 2CO 7:11
  GEN 46:27 → GEN 46:17, NUM 1:40
  GEN 49:11, REV 7:7 → REV 7:14
  GEN 49:19, 1CH 3:18 → 1CH 5:18
  EXO 1:11, PSA 105:13
  EXO 5:16 → EXO 1:16, EZK 16:4
  EXO 6:22, NEH 3:20
  EXO 18:24, PSA 78:53
  EXO 21:31, HAB 3:6
  EXO 25:6 → EXO 25:5, EXO 38:6
  EXO 27:9, EXO 36:17 → EXO 38:9
  EXO 28:32 → EXO 28:39, EXO 39:28
  EXO 30:17, EXO 38:1 → EXO 38:8
  EXO 37:3, REV 7:14
  EXO 38:21, JOB 26:1
  EXO 40:32, PSA 73:19 → PSA 73:13
  LEV 3:7, EPH 5:12
  LEV 7:33, LEV 26:1
  LEV 13:30, JHN 20:4
  LEV 13:40, GAL 4:13
  LEV 13:48, DEU 8:11 → DEU 22:11
  LEV 14:27, LEV 15:5
  LEV 16:11 → LEV 11:16, JOB 39:26
  LEV 20:1, 1SA 12:14
  LEV 20:1, EZR 7:26
  LEV 22:12, ISA 40:13
  NUM 2:16 → NUM 21:16, 2KI 3:16
  NUM 3:17, NUM 23:6 → 1CH 23:6
  NUM 7:13, 1KI 7:43
  NUM 7:62, PSA 112:2 → PSA 141:2
  NUM 9:20, DEU 7:21
  NUM 10:32, 1SA 14:6 → 1SA 15:6
  NUM 13:9 → NUM 14:9, DEU 7:18
  NUM 13:9 → NUM 14:9, DEU 7:21
  NUM 13:11 → NUM 13:21, JOS 19:30
  NUM 13:13, NUM 14:1
  NUM 13:13 → NUM 13:3, DEU 1:19
  NUM 14:31, NUM 26:6 → NUM 26:64
  NUM 26:6, ECC 3:3
  NUM 28:1, JER 48:35
  NUM 29:32 → JER 29:32, JER 28:16
  NUM 31:6, NUM 33:20
  NUM 32:16, NUM 34:22
  NUM 32:38 → NUM 33:38, DEU 32:50
  DEU 4:14, EZK 21:1 → EXO 21:1
  DEU 5:5 → DEU 7:5, 2KI 18:4
  DEU 6:4, 2KI 19:5 → 2KI 19:15
  DEU 8:4, MAT 26:25 → MAT 6:25
  DEU 17:10, MAT 22:2 → MAT 23:2
  DEU 25:19, JOS 7:22
  DEU 28:40 → DEU 28:48, JDG 3:14
  JOS 4:17, ACT 16:35
  JOS 15:16, JDG 1:6 → JDG 1:12
  JOS 21:31, JDG 18:21 → JDG 1:31
  JDG 1:33, PSA 18:24 → PSA 18:44
  JDG 2:10, LUK 20:32
  JDG 8:16, EZR 2:6 → EZK 2:6
  JDG 16:29 → JDG 16:20, 1SA 16:14
  RUT 1:2, 1SA 17:21 → 1SA 17:12
  1SA 2:27, 1SA 9:4
  1SA 5:3, 1SA 11:14
  1SA 9:11, PRO 24:15 → GEN 24:15
  1SA 14:5 → 1CH 14:5, 1CH 3:6
  1SA 17:3 → 1SA 17:10, 2SA 21:21
  1SA 26:6, 2SA 23:34 → 2SA 23:39
  2SA 8:8, 1CH 18:1 → 1CH 18:8
  2SA 16:13, ACT 23:23 → ACT 22:23
  2SA 23:27 → 2SA 23:17, 1CH 11:19
  2SA 24:19 → 2CH 24:19, NEH 9:26
  1KI 9:10, 2CH 8:8 → 2CH 8:1
  1KI 10:29, HOS 12:10
  1KI 14:2 → 1KI 14:23, 2CH 28:4
  1KI 16:27 → 1KI 21:10, PRO 19:28
  2KI 10:29, 2CH 1:17
  2KI 25:12, 2CH 24:14 → 2KI 24:14
  1CH 4:17, 1CH 21:24
  1CH 6:38, 1CH 16:1 → NUM 16:1
  1CH 7:10 → 1CO 7:10, MRK 10:9
  1CH 9:19 → 1CH 9:14, NEH 11:15
  1CH 24:16, PSA 119:120
  1CH 29:2, 2CH 34:29
  2CH 11:13, JER 23:38
  2CH 25:17 → 2CH 35:17, LUK 2:43
  2CH 26:13 → 2CH 36:13, EZK 17:7
  2CH 28:12, JER 26:6
  2CH 33:15, MAT 25:16
  EZR 2:6, EZR 10:14 → NEH 10:14
  NEH 7:8, NEH 10:25 → EZR 10:25
  NEH 7:11, NEH 8:4 → EZR 8:4
  NEH 8:8, EZK 46:10
  EST 2:10, HEB 3:4 → EST 3:4
  EST 9:30, PSA 73:27
  JOB 12:1, ISA 27:1
  JOB 28:8, PRO 2:7
  JOB 29:11, MAT 25:17
  JOB 29:17 → JOB 30:17, JOB 33:19
  JOB 32:15, MAT 22:26 → MAT 22:46
  JOB 39:12, PRO 3:16 → PRO 3:10
  PSA 2:1, PSA 57:9
  PSA 10:1 → PSA 101:1, PSA 119:54
  PSA 31:23, MRK 12:23 → MRK 12:33
  PSA 35:5, PSA 90:9
  PSA 97:7, ISA 42:7 → ISA 42:17
  PSA 135:17 → PSA 135:7, JER 10:13
  PRO 25:22, 1CO 15:18 → 1CO 15:58
  ISA 51:2, EZK 33:5 → EZK 33:24
  ISA 59:13 → ISA 19:13, JER 2:16
  JER 11:5, JER 19:12
  JER 13:3 → JER 13:13, JER 25:18
  JER 13:6 → JER 13:16, JOL 2:2
  JER 15:12, 1JN 5:15
  JER 20:9, JHN 1:2
  JER 38:8 → JER 33:8, MIC 7:18
  EZK 3:6, ACT 27:28 → ACT 28:28
  EZK 7:1, REV 11:6
  EZK 20:21 → EZK 30:21, EZK 39:3
  EZK 20:41, EZK 34:19 → EZK 34:13
  EZK 23:21, JHN 5:43
  EZK 33:23, REV 22:4
  EZK 43:14, EZK 45:9 → EZK 45:19
  EZK 48:20, HEB 12:17
  DAN 4:24, LUK 14:5
  DAN 11:9, REV 17:14
  ZEC 1:10, ZEC 5:7 → ZEC 6:7
  MAT 13:12, MRK 8:25 → MRK 4:25
  MAT 16:5 → MRK 16:5, LUK 24:3
  MAT 27:22 → MAT 17:22, MRK 9:30
  MRK 8:9 → MRK 9:31, LUK 18:31
  MRK 12:1, LUK 22:9 → LUK 20:9
  MRK 14:17 → MRK 14:67, LUK 22:56
  LUK 1:24 → LUK 1:2, ACT 1:1
  LUK 3:26 → LUK 21:36, EPH 6:18
  ACT 3:19, ACT 22:18
  ACT 13:12, ACT 19:7 → ACT 18:12
  1CO 15:37 → 1CO 15:57, 2CO 2:14
  1CO 16:9 → 1CO 16:19, COL 4:15
  REV 19:19 → REV 19:10, REV 22:8`;

/**
 * Read once, when the module loads: one entry for each line, in the order of the table, with no
 * check for repeats. The trim takes away the line break after the opening backtick, which would
 * otherwise make a first entry without references.
 */
export const misprints: Misprint[] = READ.trim()
  .split('\n')
  .map((line) => {
    // Each end becomes a list of one or two references: "GEN 10:12 → GEN 10:2" gives "GEN|10:12"
    // and "GEN|10:2", while "EZK 32:26" gives "EZK|32:26" alone. The inner trim is needed because
    // every line but the first still has its indentation. The pattern takes three word characters
    // and a space for a book, and relies on verse numbers before an arrow having no more than two
    // digits, as they have in the table.
    const ends = line.split(', ').map((end) =>
      end
        .trim()
        .replaceAll(/(\w{3}) /g, '$1|')
        .split(' → '),
    );
    // An end without an arrow has no second item, so what is meant falls back to what is printed.
    // The empty defaults only stand in for an end that a line lacks.
    const [[ref = '', refMeant = ref] = [], [other = '', otherMeant = other] = []] = ends;
    // One changed end is enough. "GEN 6:21, PSA 35:6" has no arrow, so both ends equal their
    // printed form and nothing is known.
    const isKnown = refMeant !== ref || otherMeant !== other;
    // "GEN 10:12 → GEN 10:2, EZK 32:26" gives GEN|10:12 and EZK|32:26 as printed, GEN|10:2 and
    // EZK|32:26 as meant.
    return { printed: [ref, other], meant: isKnown ? [refMeant, otherMeant] : undefined };
  });
