/**
 * What a verse begins with, where other references are closer to it in words, or keep the same company, but say less of
 * what it tells, by somebody who has read them: a line for each verse, and that reference.
 */
const READ = `
  EXO 13:22, EXO 40:38
  LEV 10:9, EZK 44:21
  JOS 16:7, 1CH 7:28
  JDG 9:27, JDG 9:4
  1SA 7:9, PSA 99:6
  2SA 12:7, 1SA 16:13
  2SA 12:9, 2SA 11:17
  2CH 20:1, PSA 83:6
  2CH 35:22, 2KI 23:30
  SNG 1:4, HOS 11:4
  DAN 6:18, EST 6:1
  MIC 1:6, 2KI 18:10
  ZEC 8:23, ISA 45:14
  MAT 5:47, LUK 6:32
  MAT 8:5, LUK 7:1
  MAT 16:10, MRK 8:20
  JHN 18:2, LUK 22:39
  2TH 2:8, ISA 11:4`;

/** By the verse, "EXO|13:22", its first reference. */
export const leads = new Map(
  READ.trim()
    .split(/\n\s*/)
    .map((line) => line.replaceAll(/(\w{3}) /g, '$1|').split(', ') as [string, string]),
);
