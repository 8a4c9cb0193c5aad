/**
 * What a verse begins with, where other references are closer to it in words, or keep the same company, but say less of
 * what it tells, by somebody who has read them: a line for each verse, and that reference.
 */
const READ = `
  GEN 19:30, GEN 19:17
  EXO 13:22, EXO 40:38
  LEV 10:9, EZK 44:21
  LEV 19:23, EXO 22:29
  JOS 16:7, 1CH 7:28
  JDG 9:27, JDG 9:4
  JDG 16:10, JDG 16:13
  1SA 7:9, PSA 99:6
  2SA 12:7, 1SA 16:13
  2SA 12:9, 2SA 11:17
  2KI 3:26, AMO 2:1
  2CH 20:1, PSA 83:6
  2CH 35:22, 2KI 23:30
  PSA 80:17, PSA 89:21
  PSA 119:60, ECC 9:10
  PSA 120:7, ROM 12:18
  PSA 145:11, 1CH 29:11
  SNG 1:4, HOS 11:4
  ISA 34:16, JHN 5:39
  JER 18:1, ISA 29:16
  EZK 9:4, REV 7:3
  EZK 37:3, JHN 11:25
  EZK 43:18, EXO 40:29
  DAN 6:18, EST 6:1
  AMO 3:11, 2KI 17:3
  MIC 1:6, 2KI 18:10
  ZEP 1:2, GEN 6:7
  ZEC 8:23, ISA 45:14
  MAL 3:17, EXO 19:5
  MAT 1:17, 2KI 24:14
  MAT 5:47, LUK 6:32
  MAT 8:5, LUK 7:1
  MAT 16:10, MRK 8:20
  LUK 7:40, JHN 13:13
  LUK 23:40, PSA 36:1
  JHN 3:21, EPH 5:9
  JHN 7:49, JHN 9:34
  JHN 9:21, JHN 9:23
  JHN 18:2, LUK 22:39
  ACT 8:19, ACT 8:17
  ACT 8:22, ACT 3:19
  1CO 14:35, 1TI 2:11
  2TH 2:8, ISA 11:4
  JAS 3:3, PSA 32:9`;

/** By the verse, "EXO|13:22", its first reference. */
export const leads = new Map(
  READ.trim()
    .split(/\n\s*/)
    .map((line) => line.replaceAll(/(\w{3}) /g, '$1|').split(', ') as [string, string]),
);
