/**
 * What a verse begins with, where other references are closer to it in words, or keep the same company, but say less of
 * what it tells, by somebody who has read them: a line for each verse, and that reference. The Treasury may lack it: for
 * many a law of Leviticus it has only allegories.
 */
const READ = `
  GEN 9:5, EXO 21:28
  GEN 19:30, GEN 19:17
  GEN 37:15, JDG 19:17
  GEN 47:26, GEN 41:34
  EXO 1:20, EXO 1:7
  EXO 13:22, EXO 40:38
  LEV 10:9, EZK 44:21
  LEV 11:8, DEU 14:8
  LEV 11:11, DEU 14:10
  LEV 11:12, DEU 14:10
  LEV 11:34, NUM 19:15
  LEV 11:36, LEV 11:24
  LEV 11:37, LEV 11:32
  LEV 12:1, LUK 2:22
  LEV 13:12, 2KI 5:27
  LEV 13:16, LEV 13:10
  LEV 13:18, ISA 38:21
  LEV 13:21, LEV 13:26
  LEV 13:29, LEV 13:44
  LEV 13:32, LEV 13:6
  LEV 13:34, LEV 13:6
  LEV 13:39, LEV 13:23
  LEV 13:42, LEV 13:24
  LEV 13:43, LEV 13:19
  LEV 13:44, 2CH 26:20
  LEV 13:55, LEV 13:52
  LEV 13:57, LEV 13:52
  LEV 14:15, LEV 14:26
  LEV 14:35, LEV 13:2
  LEV 14:36, NUM 19:14
  LEV 14:40, LEV 14:45
  LEV 14:41, LEV 14:45
  LEV 14:42, 2KI 22:6
  LEV 14:43, LEV 13:57
  LEV 14:45, LEV 11:35
  LEV 15:3, NUM 5:2
  LEV 15:4, LEV 15:20
  LEV 15:9, LEV 15:26
  LEV 15:19, LEV 12:2
  LEV 15:20, LEV 15:4
  LEV 15:24, LEV 20:18
  LEV 15:26, LEV 15:4
  LEV 19:23, EXO 22:29
  LEV 25:50, LEV 25:40
  JOS 16:7, 1CH 7:28
  JDG 9:8, 2KI 14:9
  JDG 9:27, JDG 9:4
  JDG 16:10, JDG 16:13
  1SA 7:9, PSA 99:6
  2SA 12:7, 1SA 16:13
  2SA 12:9, 2SA 11:17
  2KI 3:26, AMO 2:1
  2CH 20:1, PSA 83:6
  2CH 35:22, 2KI 23:30
  PSA 80:17, PSA 89:21
  PSA 94:19, 2CO 1:4
  PSA 119:60, ECC 9:10
  PSA 120:7, ROM 12:18
  PSA 145:11, 1CH 29:11
  PRO 7:13, GEN 39:12
  PRO 28:15, PRO 29:2
  SNG 1:4, HOS 11:4
  ISA 34:16, JHN 5:39
  ISA 42:21, MAT 5:17
  ISA 59:15, AMO 5:10
  JER 18:1, ISA 29:16
  EZK 9:4, REV 7:3
  EZK 37:3, JHN 11:25
  EZK 43:18, EXO 40:29
  DAN 6:18, EST 6:1
  AMO 3:11, 2KI 17:3
  MIC 1:6, 2KI 18:10
  ZEP 1:2, GEN 6:7
  ZEC 1:3, MAL 3:7
  ZEC 8:23, ISA 45:14
  MAL 3:17, EXO 19:5
  MAT 1:17, 2KI 24:14
  MAT 5:47, LUK 6:32
  MAT 8:5, LUK 7:1
  MAT 16:10, MRK 8:20
  MRK 5:29, LUK 8:44
  LUK 1:46, 1SA 2:1
  LUK 1:48, 1SA 1:11
  LUK 7:40, JHN 13:13
  LUK 23:28, LUK 19:41
  LUK 23:40, PSA 36:1
  JHN 3:21, EPH 5:9
  JHN 7:49, JHN 9:34
  JHN 9:21, JHN 9:23
  JHN 18:2, LUK 22:39
  JHN 18:11, MAT 26:52
  ACT 7:10, GEN 41:40
  ACT 8:19, ACT 8:17
  ACT 8:22, ACT 3:19
  ACT 9:17, ACT 22:13
  ACT 14:19, 2CO 11:25
  ACT 15:30, ACT 16:4
  1CO 4:21, 2CO 13:2
  1CO 14:35, 1TI 2:11
  2CO 11:24, DEU 25:3
  GAL 1:15, JER 1:5
  EPH 5:2, JHN 13:34
  1TH 4:6, LEV 19:13
  2TH 2:8, ISA 11:4
  1TI 1:20, 1CO 5:5
  1TI 5:14, TIT 2:5
  HEB 12:16, GEN 25:33
  JAS 3:3, PSA 32:9
  JAS 3:13, 1PE 2:12
  JAS 4:5, GAL 5:17
  1PE 5:9, JAS 4:7
  JUD 1:9, ZEC 3:2`;

/** By the verse, "EXO|13:22", its first reference. */
export const leads = new Map(
  READ.trim()
    .split(/\n\s*/)
    .map((line) => line.replaceAll(/(\w{3}) /g, '$1|').split(', ') as [string, string]),
);
