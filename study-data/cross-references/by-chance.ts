import type { Passage } from './quotations';

/**
 * Verses that have many words in common, but nothing to do with each other, by somebody who has read them: a line for
 * each pair.
 */
const READ = `
  GEN 24:17, JDG 6:39
  EXO 6:20, 1CH 15:7
  LEV 19:17, DEU 22:7
  NUM 33:55, EZK 47:10
  NUM 33:56, EZK 47:10
  JOS 17:3, EZK 48:1
  JDG 2:4, JDG 8:28
  1SA 2:36, EZK 44:17
  1KI 11:27, 2CH 9:31
  2CH 30:24, 2CH 32:9
  2CH 11:21, DAN 5:2
  EST 7:7, EST 9:12
  ISA 11:13, JER 49:26
  EZK 16:17, HOS 4:14
  DAN 7:8, JUD 1:12
  HOS 2:17, AMO 9:15
  HOS 2:21, ZEC 14:6
  HOS 2:21, ZEC 14:13
  AMO 7:5, JON 4:3
  MAT 5:32, LUK 12:8
  JHN 4:11, REV 7:14
  JHN 6:68, JHN 20:6
  ACT 2:10, 2TI 1:17
  1CO 16:23, GAL 6:14
  2CO 2:10, 2CO 7:14
  EPH 1:17, 2TH 1:8`;

/** The pairs: "GEN|24:17, JDG|6:39", the earlier verse first. */
const alikeByChance = new Set(
  READ.trim()
    .split(/\n\s*/)
    .map((line) => line.replaceAll(/(\w{3}) /g, '$1|')),
);

/** Whether two verses, by their ids, are such a pair. */
export function areAlikeByChance(passages: Passage[], verse: number, other: number): boolean {
  const [first, second] = [Math.min(verse, other), Math.max(verse, other)].map((id) => passages[id]?.ref);
  return alikeByChance.has(`${first}, ${second}`);
}
