/** Where a reference that may count as the Hebrew Bible does belongs. */
export interface Reading {
  /** "PSA|55:7" and "1SA|27:1", as they are printed. */
  ref: string;
  /**
   * The verse referred to, always a single one: a range would stay one string, as nothing here
   * spells it out the way refsOf does for quotations. A reading holds for this pair, not for the
   * whole verse, so look it up by both refs. EXO 8:9, for example, is "counted" with NUM 14:20 but
   * "nowhere" with EXO 7:25, and GEN 32:27 is "nowhere" with HOS 12:12 but "printed" with PSA
   * 20:1. Neither ref is converted: PSA 3:3 stays "PSA|3:3" though its reference to 2KI 18:32 is
   * "counted", so whoever uses the reading has to move it to the other number.
   */
  other: string;
  /** As it is printed, by its Hebrew numbers, or at neither of the two. */
  belongs: 'printed' | 'counted' | 'nowhere';
}

/** What no rule settles, by somebody who has read the verses: a line for each verse, its place, and its references. */
const READ = `
  GEN 32:5 nowhere: GEN 31:3
  GEN 32:6 counted: GEN 31:18
  GEN 32:10 printed: GEN 28:10
  GEN 32:13 nowhere: NEH 4:13
  GEN 32:14 printed: GEN 30:43, GEN 31:9, DEU 8:18, 1SA 25:2, JOB 1:3, JOB 42:12
  GEN 32:27 nowhere: HOS 12:12
  GEN 32:27 printed: PSA 20:1
  EXO 8:4 printed: ISA 19:11, ISA 19:22, DAN 4:37
  EXO 8:8 counted: 1KI 13:6
  EXO 8:9 counted: NUM 14:20
  EXO 8:9 nowhere: EXO 7:25
  EXO 8:14 printed: EXO 7:21, ISA 34:2, EZK 39:11, JOL 2:20
  EXO 8:15 counted: 1SA 6:12
  EXO 8:19 counted: EXO 9:4, EXO 9:26, EXO 11:7
  EXO 8:25 counted: ISA 28:22
  EXO 22:19 counted: NUM 25:1
  EXO 22:21 printed: DEU 10:18
  EXO 22:26 nowhere: PSA 10:14
  LEV 6:1 nowhere: LEV 7:33
  LEV 6:6 counted: NEH 10:35, EZK 40:46
  LEV 6:11 printed: EZK 44:19
  LEV 6:13 printed: LEV 9:24, ISA 31:9
  LEV 6:18 printed: NUM 18:10
  LEV 6:19 nowhere: EXO 29:2, NUM 18:27
  LEV 6:22 nowhere: LEV 4:24
  NUM 17:2 counted: EXO 30:26, NUM 7:1
  NUM 30:1 counted: EXO 4:28
  NUM 30:12 counted: 1SA 1:23
  DEU 13:4 printed: DEU 11:1
  DEU 13:5 counted: DEU 26:14
  DEU 13:6 nowhere: DEU 11:32
  DEU 13:8 counted: DEU 28:64, DEU 32:17, JDG 10:6
  DEU 23:15 counted: HAB 1:13
  DEU 23:15 nowhere: PSA 78:65
  DEU 23:22 counted: JOS 9:18
  DEU 23:22 printed: ECC 5:5
  DEU 29:1 printed: DEU 1:1
  DEU 29:8 counted: DEU 5:33
  DEU 29:10 counted: 2CH 20:13
  DEU 29:10 nowhere: 1SA 3:21, 1SA 4:1
  DEU 29:19 counted: 2KI 24:4
  DEU 29:21 counted: DEU 28:61
  DEU 29:28 counted: DEU 32:34
  1SA 21:11 counted: 1SA 19:18
  1SA 21:13 counted: ISA 51:12
  1SA 21:13 printed: PSA 34:1
  1SA 21:15 nowhere: PSA 119:161
  1SA 24:11 printed: 1SA 12:3
  1SA 24:21 counted: 1SA 25:28
  1SA 24:22 counted: GEN 21:22
  2SA 19:5 nowhere: 2SA 18:17
  2SA 19:10 counted: 2SA 15:16
  2SA 19:28 counted: 2SA 15:26
  2SA 19:35 nowhere: EXO 12:4
  2SA 19:37 nowhere: 1KI 4:5
  1KI 5:1 counted: DEU 20:11
  1KI 5:3 counted: 2CH 9:4, NEH 5:18
  1KI 5:12 counted: PSA 127:1
  2KI 12:5 counted: NUM 18:15
  2KI 12:7 counted: HAG 1:2
  2KI 12:7 printed: 2CH 24:5
  2KI 12:8 nowhere: 2KI 22:4, 2CH 24:8
  2KI 12:10 nowhere: EZR 3:7
  2KI 12:17 counted: LEV 7:9
  1CH 6:1 counted: NUM 3:14, EZR 8:18
  1CH 6:2 counted: 1CH 6:27
  1CH 6:4 nowhere: JOS 14:13, JOS 14:15
  1CH 6:12 printed: NEH 11:11
  1CH 6:17 nowhere: PSA 81:1
  1CH 6:30 nowhere: 1CH 23:21
  1CH 6:33 printed: 2CH 5:12
  1CH 6:54 printed: NUM 35:7
  1CH 6:58 counted: JOS 19:21
  1CH 6:66 nowhere: DEU 4:43
  1CH 12:19 nowhere: ZEC 8:2
  1CH 12:20 nowhere: 1CH 12:21
  1CH 12:21 printed: 1CH 11:21
  1CH 12:22 nowhere: 1SA 29:10
  1CH 12:24 printed: GEN 49:10
  1CH 12:25 nowhere: GEN 35:22, 1CH 9:15, 1CH 9:16
  1CH 12:28 counted: 1CH 11:22, 1CH 11:24, 1CH 27:5
  1CH 12:35 nowhere: 1CH 9:15
  1CH 12:39 counted: GEN 49:10
  2CH 2:4 nowhere: PRO 7:20
  2CH 14:11 nowhere: 2CH 20:32, PSA 20:8, PSA 22:6
  2CH 14:12 counted: EXO 12:51
  2CH 14:14 nowhere: 1KI 15:23
  NEH 4:2 counted: EZR 4:4
  NEH 4:9 counted: PRO 22:12
  NEH 4:13 counted: NEH 6:3
  NEH 10:3 counted: NEH 12:34
  NEH 10:3 printed: NEH 8:4
  NEH 10:6 printed: NEH 3:20
  NEH 10:9 counted: NEH 12:34
  NEH 10:13 printed: NEH 11:22
  NEH 10:15 nowhere: EZR 2:2
  NEH 10:31 counted: NEH 13:27
  NEH 10:37 counted: NUM 18:18
  NEH 10:38 counted: 2CH 31:11
  NEH 10:38 printed: NUM 18:26
  JOB 41:1 nowhere: GEN 9:10
  JOB 41:3 printed: PSA 55:21
  JOB 41:23 counted: EZK 32:2
  PSA 3:3 counted: 2KI 18:32
  PSA 3:4 counted: PSA 89:19
  PSA 4:3 counted: PSA 49:3, PSA 62:10
  PSA 4:8 counted: PSA 16:11
  PSA 5:2 printed: LAM 3:56
  PSA 5:7 counted: PSA 34:17, PSA 101:7
  PSA 5:9 counted: ISA 26:7
  PSA 5:12 printed: PSA 32:10
  PSA 6:7 printed: PSA 88:9
  PSA 6:9 counted: 2CH 34:27
  PSA 6:10 counted: PSA 55:20
  PSA 7:3 counted: PSA 22:20
  PSA 7:15 nowhere: DAN 6:25
  PSA 8:4 nowhere: GEN 19:35
  PSA 9:5 counted: 1SA 25:39
  PSA 9:14 counted: EXO 3:9
  PSA 9:16 counted: JOB 18:9
  PSA 9:17 counted: PRO 5:22
  PSA 12:3 counted: PSA 140:12
  PSA 12:4 printed: GEN 3:5
  PSA 12:5 counted: PSA 31:19
  PSA 18:10 nowhere: ISA 63:19
  PSA 18:14 printed: PSA 77:18
  PSA 18:18 nowhere: PSA 119:56
  PSA 18:22 printed: PSA 119:112, PSA 119:128
  PSA 18:27 counted: HOS 4:6
  PSA 18:37 counted: PSA 31:9
  PSA 18:41 counted: JOS 10:26
  PSA 19:8 printed: PRO 6:23
  PSA 19:12 counted: EXO 24:12
  PSA 20:4 counted: 1SA 26:19
  PSA 20:8 printed: JDG 5:31, PSA 34:21, MIC 7:8
  PSA 20:9 counted: ISA 40:31
  PSA 21:4 nowhere: ZEC 6:13
  PSA 21:6 counted: 2SA 7:9
  PSA 21:6 printed: PSA 45:7
  PSA 22:6 nowhere: PSA 41:5
  PSA 22:16 nowhere: PSA 22:1
  PSA 22:26 counted: 1CH 29:10
  PSA 22:27 nowhere: NUM 10:32
  PSA 30:5 counted: EXO 3:15
  PSA 31:8 counted: DEU 26:7
  PSA 31:8 printed: PSA 4:1
  PSA 31:15 nowhere: EXO 40:37
  PSA 31:20 counted: PSA 2:12, PSA 119:124
  PSA 31:24 nowhere: 2CH 34:31, EST 6:10
  PSA 34:3 nowhere: JER 9:24
  PSA 34:5 nowhere: 1SA 23:13, PSA 50:23
  PSA 34:10 printed: PSA 33:19
  PSA 34:17 counted: JOB 8:20
  PSA 34:18 counted: 2KI 20:5
  PSA 36:3 nowhere: 2SA 22:22, 2CH 20:32
  PSA 36:5 nowhere: GEN 9:10
  PSA 38:5 printed: PSA 69:5
  PSA 38:6 counted: PSA 107:17
  PSA 38:7 counted: NEH 2:3
  PSA 40:11 printed: PSA 43:3
  PSA 41:9 counted: PSA 101:3
  PSA 41:13 counted: PSA 147:6
  PSA 42:2 counted: PSA 63:3
  PSA 42:4 counted: 2KI 18:30, 2KI 18:32
  PSA 42:6 counted: PSA 43:4
  PSA 44:2 nowhere: 2SA 23:12
  PSA 44:3 counted: 2SA 7:23
  PSA 44:9 nowhere: JER 9:24
  PSA 44:11 printed: JDG 2:14
  PSA 48:2 printed: DAN 11:45
  PSA 48:9 counted: 1KI 10:6
  PSA 49:14 printed: JOB 4:21
  PSA 49:18 nowhere: JOB 3:15
  PSA 49:20 printed: JOB 4:21
  PSA 51:4 nowhere: ISA 43:25
  PSA 51:17 nowhere: EXO 37:22
  PSA 52:7 nowhere: JDG 5:27
  PSA 52:7 printed: ISA 14:16
  PSA 55:7 printed: 1SA 27:1, 2SA 15:14, 2SA 17:21, PRO 6:4, JER 9:2, JER 37:12
  PSA 56:4 counted: 2CH 20:4
  PSA 56:4 printed: 2CH 20:3
  PSA 56:5 nowhere: 1KI 18:2
  PSA 57:10 printed: PSA 59:17
  PSA 58:2 printed: PSA 94:20
  PSA 59:5 counted: DAN 6:7
  PSA 59:12 counted: JOB 12:24
  PSA 60:2 nowhere: EXO 15:11, 2SA 3:11
  PSA 60:9 printed: 2SA 11:1
  PSA 62:5 counted: JER 9:7
  PSA 62:5 nowhere: JER 9:8
  PSA 62:11 counted: 2KI 20:15
  PSA 63:2 nowhere: JER 31:14
  PSA 63:2 printed: PSA 27:4
  PSA 63:5 nowhere: PSA 96:6
  PSA 64:5 nowhere: GEN 20:13
  PSA 64:6 nowhere: GEN 39:15
  PSA 65:5 counted: HAG 2:23
  PSA 65:9 counted: MAL 1:11
  PSA 65:9 nowhere: DAN 4:2
  PSA 65:13 printed: ISA 55:12
  PSA 67:5 nowhere: NUM 10:32
  PSA 68:2 counted: 2SA 10:13, 2SA 10:18
  PSA 68:3 counted: PSA 75:4
  PSA 68:4 counted: PSA 16:11
  PSA 68:5 counted: PSA 118:19
  PSA 68:10 counted: ISA 40:29
  PSA 68:18 counted: JOL 2:11
  PSA 68:21 counted: EXO 14:13, PSA 91:3
  PSA 68:30 counted: ZEC 8:22
  PSA 68:32 counted: ISA 19:21
  PSA 69:8 counted: ISA 53:4
  PSA 69:13 counted: LAM 3:63
  PSA 69:15 printed: GEN 7:18
  PSA 69:31 printed: PSA 50:13
  PSA 75:6 counted: JER 48:30
  PSA 76:8 counted: NEH 1:5
  PSA 76:9 nowhere: NUM 12:4
  PSA 77:8 counted: 2SA 14:14
  PSA 77:11 nowhere: GEN 24:63
  PSA 80:13 counted: 2KI 17:20
  PSA 80:18 counted: EZR 7:6, EZR 7:9
  PSA 80:19 counted: DEU 5:32, JOS 1:7, JER 32:40
  PSA 81:3 counted: 1CH 15:19
  PSA 81:7 counted: DEU 5:6, JER 16:14
  PSA 81:9 counted: HOS 4:1
  PSA 81:10 counted: JOS 24:14
  PSA 81:10 nowhere: HOS 8:3
  PSA 81:12 counted: ISA 42:24, EZK 20:8
  PSA 81:15 counted: LEV 26:3
  PSA 81:16 nowhere: DEU 5:29
  PSA 83:6 nowhere: JER 48:42
  PSA 83:10 printed: JDG 5:21
  PSA 84:3 counted: EZK 24:21
  PSA 84:7 counted: ISA 58:11
  PSA 85:2 counted: EZR 1:2
  PSA 85:3 counted: DEU 32:43, ISA 40:1
  PSA 85:4 counted: MIC 7:18
  PSA 85:9 counted: JER 23:37
  PSA 88:2 printed: PSA 119:147
  PSA 88:9 nowhere: EZK 17:11
  PSA 88:15 counted: JOB 30:20
  PSA 89:8 counted: NEH 1:5, JOB 37:22
  PSA 89:12 counted: PSA 24:2
  PSA 89:16 counted: LEV 25:8
  PSA 89:20 counted: DEU 17:15
  PSA 89:31 nowhere: 2SA 7:15
  PSA 89:40 counted: EZK 21:31
  PSA 89:43 printed: LEV 26:36, NUM 14:42, JOS 7:4, JOS 7:8, EZK 30:21
  PSA 92:3 counted: 1CH 23:30
  PSA 92:10 counted: PSA 101:8
  PSA 92:12 counted: EST 9:5
  PSA 92:13 counted: EST 9:4
  PSA 102:14 counted: RUT 1:6
  PSA 102:15 counted: NEH 1:4
  PSA 102:17 counted: NEH 2:20
  PSA 102:21 counted: EXO 3:16
  PSA 102:22 counted: ISA 52:8, ISA 52:9
  PSA 140:5 printed: PRO 24:15
  PSA 142:2 counted: PSA 102:1
  PSA 142:5 nowhere: PSA 35:12
  ECC 5:2 counted: ECC 10:13
  ECC 5:6 counted: ECC 10:12
  ISA 9:1 printed: ISA 8:22
  ISA 9:3 counted: JDG 8:12
  ISA 9:4 printed: JDG 8:10
  ISA 9:11 nowhere: ISA 28:1
  ISA 9:18 counted: 1KI 16:21, JER 9:3
  ISA 64:2 counted: ISA 28:21
  ISA 64:5 counted: ISA 27:8
  ISA 64:7 nowhere: EXO 32:12
  ISA 64:8 counted: EXO 32:12, ISA 63:8
  JER 9:1 counted: EZK 22:12
  JER 9:2 counted: JER 5:1, JER 5:2
  JER 9:3 nowhere: JDG 14:17, PRO 12:5
  JER 9:5 counted: PRO 12:5
  JER 9:7 nowhere: HOS 4:1
  JER 9:11 nowhere: JER 8:22
  JER 9:12 counted: HOS 4:10
  JER 9:18 counted: JER 3:24
  JER 9:22 counted: 2KI 20:13, 2KI 20:15
  EZK 21:2 nowhere: EZK 24:9
  EZK 21:9 counted: JER 12:12
  EZK 21:11 printed: JER 25:9, JER 51:20, EZK 21:19
  EZK 21:14 printed: EZK 28:23
  EZK 21:17 counted: EZK 36:31
  EZK 21:17 printed: NUM 24:10, EZK 22:13
  EZK 21:26 counted: ISA 47:12
  EZK 21:28 nowhere: 2CH 36:17
  EZK 21:29 counted: HOS 7:2
  DAN 4:11 nowhere: DAN 4:21
  DAN 4:12 counted: JOB 14:9
  DAN 4:12 nowhere: JOB 12:24
  DAN 4:26 nowhere: DAN 5:20
  DAN 4:34 counted: DAN 9:14
  DAN 4:34 printed: 1CH 29:13
  DAN 6:13 printed: DAN 3:8
  HOS 2:5 counted: JER 6:8
  HOS 2:16 counted: RUT 2:13
  HOS 2:21 printed: ZEC 13:9
  HOS 2:23 printed: JER 31:27
  HOS 12:1 nowhere: 2CH 21:11, HOS 11:9
  HOS 12:3 counted: 2KI 17:20, 2KI 17:23
  HOS 14:1 counted: EZK 16:46
  HOS 14:9 counted: JER 29:12, ZEC 10:6
  JON 2:2 printed: 2CH 33:12
  MIC 5:2 counted: ISA 7:14
  MIC 5:7 counted: ZEC 9:13
  NAM 2:10 printed: ZEP 2:13
  ZEC 2:1 nowhere: ISA 54:16
  ZEC 2:2 printed: ZEC 5:10
  ZEC 2:4 counted: ISA 54:16
  ZEC 2:9 counted: JER 8:19, JOL 2:27, ZEP 3:15, ZEC 9:15`;

/**
 * The table is read once, when the module is loaded, so a bad line makes the import itself fail.
 * The trim takes off the line break after the opening backtick; without it the first line would be
 * empty and would throw below. For the same reason the table can't have blank lines between its
 * books, as the table of quotations has. Each line gives a list of readings, and flatMap joins
 * them into one in the order of the table: GEN 32:5 gives one, GEN 32:14 gives six. A pair entered
 * twice would stand here twice, as nothing compares the lines with each other.
 */
export const readings: Reading[] = READ.trim()
  .split('\n')
  .flatMap((line) => {
    // Takes a line apart: "EXO 8:9 counted: NUM 14:20" gives EXO, 8:9, counted and "NUM 14:20";
    // the empty first place skips the match as a whole. The line is trimmed because the table is
    // indented and the pattern starts with the book. Unlike in the table of quotations, each line
    // has to name its book, since none is carried over from the line before. A line that doesn't
    // match leaves belongs undefined, which the check below relies on. The fallback for others is
    // never used by a line that matches, as the pattern asks for at least one character after the
    // colon.
    const [, book, place, belongs, others = ''] =
      /^(\w+) (\S+) (printed|counted|nowhere): (.+)$/.exec(line.trim()) ?? [];
    // This one check covers every way in which a line can fail to match: a misspelt word such as
    // "print", a missing colon, no reference after it, or nothing at all. If the pattern matches,
    // belongs is one of three words and so never empty. Throwing keeps a reading from dropping out
    // unnoticed, and the message quotes the line so that it can be found in the table. Only the
    // shape of the line is looked at: whether its verses exist isn't asked here, whereas
    // knownQuotations does ask that of its own table. So take care with the numbers when you add a
    // line.
    if (!belongs)
      throw new Error(`The table of references that were read has a line that says nothing: "${line}"`);
    // Each reference becomes a reading of its own, with the verse and the word repeated: "JER 9:22
    // counted: 2KI 20:13, 2KI 20:15" gives two, both with "JER|9:22" and "counted". References
    // have to be parted by a comma and exactly one space, and have to stay on the line of their
    // verse. Replacing a plain string changes the first space only, which is enough for the one
    // between book and place: "2KI 20:13" becomes "2KI|20:13". The cast holds because the pattern
    // lets just those three words through; a further one has to be added both there and to the
    // type.
    return others.split(', ').map((other) => ({
      ref: `${book}|${place}`,
      other: other.replace(' ', '|'),
      belongs: belongs as Reading['belongs'],
    }));
  });
