import type { Passage } from './quotations';

/**
 * Towns and people of one name: for each name, the verses of every bearer but the best known, who has all others.
 */
const NAMESAKES = `
  Mizpah Mizpeh: GEN 31:49 JOS 13:26 JDG 10:17 11:11 11:29 11:34 / JOS 11:3 11:8 / JOS 15:38 / 1SA 22:3
  Ramah: JOS 19:29 / JOS 19:36 / 2KI 8:29 2CH 22:6
  Carmel: JOS 15:55 1SA 15:12 25:2-40 2CH 26:10
  Aphek Aphik: JOS 13:4 19:30 JDG 1:31 / 1KI 20:26-30 2KI 13:17
  Jezreel: JOS 15:56 1SA 25:43 / 1CH 4:3
  Bethshemesh: JOS 19:22 / JOS 19:38 JDG 1:33 / JER 43:13
  Tabor: 1SA 10:3
  Succoth: EXO 12:37 13:20 NUM 33:5-6
  Aroer: JOS 13:25 JDG 11:33 / 1SA 30:28
  Rehob: 2SA 8:3 8:12 / NUM 13:21 2SA 10:8 / NEH 10:11
  Bethel: 1SA 30:27
  Bethlehem: JOS 19:15 JDG 12:8-10
  Nebo: EZR 2:29 10:43 NEH 7:33 / ISA 46:1
  Bozrah: JER 48:24
  Rimmon: JDG 20:45-47 21:13 / 1CH 6:77 / 2SA 4:2-9 / 2KI 5:18
  Kedesh: JOS 15:23 / 1CH 6:72
  Hazor: JOS 15:23-25 / NEH 11:33 / JER 49:28-33
  Timnah: JOS 15:57 / GEN 36:40 1CH 1:51
  Socoh Shochoh Shocho Shoco: JOS 15:48
  Tappuah: JOS 15:34 1CH 2:43
  Jarmuth: JOS 21:29
  Engannim: JOS 15:34
  Zanoah: JOS 15:56
  Debir: JOS 10:3 / JOS 13:26
  Shamir: JOS 15:48 / 1CH 24:24
  Ataroth: NUM 32:3 32:34
  Gathrimmon: JOS 21:25
  Ziph: JOS 15:24 / 1CH 4:16
  Etam: JDG 15:8-11 / 1CH 4:32
  Gedor: 1CH 4:39 / 1CH 8:31 9:37
  Antioch: ACT 13:14 14:19-21 2TI 3:11
  Caesarea: MAT 16:13 MRK 8:27
  Enoch: GEN 4:17-18
  Lamech: GEN 4:18-24
  Eliezer: GEN 15:2 / EXO 18:4 1CH 23:15-17 26:25 / 2CH 20:37 / EZR 8:16 / LUK 3:29
  Obadiah: 1KI 18:3-16 / OBA 1:1
  Jonathan: JDG 18:30 / 2SA 15:27-36 17:17-20 1KI 1:42-43 / 2SA 21:21 1CH 20:7 27:32
  Gedaliah: JER 38:1 / 1CH 25:3-9 / EZR 10:18 / ZEP 1:1
  Saul: GEN 36:37-38 1CH 1:48-49
  Philip: ACT 6:5 8:5-40 21:8
  Simon: ACT 8:9-24 / LUK 7:40-44 / MAT 26:6 MRK 14:3 / MAT 27:32 MRK 15:21 LUK 23:26
  Ananias: ACT 5:1-5 / ACT 23:2 24:1
  Judas: ACT 5:37 / ACT 9:11 / ACT 15:22-32`;

/** For each name, its bearers' verses. */
const names = [...NAMESAKES.matchAll(/^ {2}(\w[\w ]*): (.+)$/gm)].map(([, spellings = '', bearers = '']) => ({
  pattern: new RegExp(String.raw`\b(?:${spellings.replaceAll(' ', '|')})\b`),
  bearers: bearers.split('/').map(versesIn),
}));

/** "JDG 15:8-11 16:1" as "JDG|15:8", "JDG|15:9" … */
function versesIn(list: string): Set<string> {
  let book = '';
  return new Set(
    list.split(/\s+/).flatMap((word) => {
      const [, chapter, first, last = first] = /^(\d+):(\d+)(?:-(\d+))?$/.exec(word) ?? [];
      if (!chapter) {
        book = word || book;
        return [];
      }
      const length = Number(last) - Number(first) + 1;
      return Array.from({ length }, (_, step) => `${book}|${chapter}:${Number(first) + step}`);
    }),
  );
}

/** Makes the function that tells whether two verses name a town, or somebody, but not the same. */
export function createNamesakes(passages: Passage[]): (verse: number, other: number) => boolean {
  /** By name, which bearers a verse tells of: one that is on no list tells of the best known. */
  const told = passages.map(({ ref, text }) => {
    const own = new Map<number, number[]>();
    for (const [name, { pattern, bearers }] of names.entries()) {
      if (!pattern.test(text)) continue;
      const listed = [...bearers.keys()].filter((bearer) => bearers[bearer]?.has(ref));
      own.set(name, listed.length > 0 ? listed : [-1]);
    }
    return own;
  });
  return (verse, other) =>
    [...(told[verse] ?? [])].some(([name, bearers]) => {
      const theirs = told[other]?.get(name);
      return theirs && !theirs.some((bearer) => bearers.includes(bearer));
    });
}
