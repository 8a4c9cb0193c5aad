/*
 * Finds pairs of verses that share a name but speak of different bearers of it, so that the
 * cross-references can leave them out. The table is read once, when the module loads, into a
 * pattern for each name and a map of verses for each listed bearer. From these, `createNamesakes`
 * notes for every passage which bearers it tells of, and the function it returns only compares two
 * such notes. A bearer is known by his place between the slashes of his line, so his number means
 * something only together with the name.
 */
import type { Passage } from './quotations';

/**
 * Towns and people of one name: for each name, the verses of every bearer but the best known, who has all others. "+" is
 * for a verse that tells of the best known too, or where he is meant as well.
 */
const NAMESAKES = `
  Mizpah Mizpeh: GEN 31:49 JOS 13:26 JDG 10:17 11:11 11:29 11:34 / JOS 11:3 11:8 / JOS 15:38 / 1SA 22:3
  Ramah: JOS 19:29 / JOS 19:36 / 2KI 8:29 2CH 22:6
  Carmel: JOS 15:55 1SA 15:12 25:2-40 2CH 26:10
  Aphek Aphik Aphekah: JOS 13:4 19:30 JDG 1:31 / JOS 15:53 / 1KI 20:26-30 2KI 13:17
  Jezreel: JOS 15:56 1SA 25:43 / 1CH 4:3
  Bethshemesh: JOS 19:22 / JOS 19:38 JDG 1:33 / JER 43:13
  Tabor: 1SA 10:3
  Succoth: EXO 12:37 13:20 NUM 33:5-6
  Aroer: JOS 13:25 JDG 11:33 / 1SA 30:28
  Rehob: 2SA 8:3 8:12 / NUM 13:21 2SA 10:8 / NEH 10:11
  Bethel: 1SA 30:27
  Bethlehem Bethlehemjudah: JOS 19:15 JDG 12:8-10
  Nebo: EZR 2:29 10:43 NEH 7:33 / ISA 46:1
  Bozrah: JER 48:24
  Rimmon: JDG 20:45-47 21:13 / 1CH 6:77 / 2SA 4:2-9 / 2KI 5:18
  Kedesh: JOS 15:23 / 1CH 6:72
  Hazor: JOS 15:23-25 / NEH 11:33 / JER 49:28-33
  Timnah Timnath Thimnathah: GEN 38:12-14 JOS 15:57 / GEN 36:40 1CH 1:51
  Socoh Shochoh Shocho Shoco: JOS 15:48
  Tappuah Bethtappuah: JOS 15:34 / JOS 15:53 1CH 2:43
  Jarmuth: JOS 21:29
  Engannim: JOS 15:34
  Zanoah: JOS 15:56
  Debir: JOS 10:3 / JOS 13:26
  Shamir: JOS 15:48 / 1CH 24:24
  Ataroth: NUM 32:3 32:34
  Gathrimmon: JOS 21:25
  Ziph Ziphites Ziphims: JOS 15:24 / 1CH 4:16
  Geshur Geshuri Geshurites: JOS 13:2 1SA 27:8
  Baalah: JOS 15:11 / JOS 15:29
  Eder Edar: JOS 15:21 / 1CH 23:23 24:30
  Dumah: JOS 15:52
  Joktheel: 2KI 14:7
  Ramoth: 1SA 30:27 / 1CH 6:73 / EZR 10:29
  Etam: JDG 15:8-11 / 1CH 4:32
  Gedor: 1CH 4:39 / 1CH 8:31 9:37
  Eden: 2KI 19:12 ISA 37:12 EZK 27:23 AMO 1:5
  Ham: GEN 14:5
  Rehoboth: GEN 10:11
  Zeboim: 1SA 13:18 NEH 11:34
  Gilgal: JOS 12:23
  Ain: NUM 34:11
  Ai: JER 49:3
  Kanah: JOS 19:28
  Sharon: 1CH 5:16
  Aijalon Ajalon: JDG 12:12
  Libnah: NUM 33:20-21
  Moreh: JDG 7:1
  Hor: NUM 34:7-8
  Beer: JDG 9:21
  Tiphsah: 2KI 15:16
  Gebal: PSA 83:7
  Aven: AMO 1:5 / EZK 30:17
  Antioch: ACT 13:14 14:19-21 2TI 3:11
  Caesarea: MAT 16:13 MRK 8:27
  Elam: EZR 2:7 8:7 10:2 10:26 NEH 7:12 10:14 / EZR 2:31 NEH 7:34 / NEH 12:42 / 1CH 8:24 / 1CH 26:3
  Nahor Nachor: GEN 11:22-25 1CH 1:26 LUK 3:34
  Enoch: GEN 4:17-18
  Lamech: GEN 4:18-24
  Eliezer: GEN 15:2 / EXO 18:4 1CH 23:15-17 26:25 / 2CH 20:37 / EZR 8:16 / LUK 3:29
  Obadiah: 1KI 18:3-16 / OBA 1:1
  Jonathan: JDG 18:30 / 2SA 15:27-36 17:17-20 1KI 1:42-43 / 2SA 21:21 1CH 20:7 27:32
  Gedaliah: JER 38:1 / 1CH 25:3-9 / EZR 10:18 / ZEP 1:1
  Gershom: EXO 2:22 18:3 JDG 18:30 1CH 23:15-16 26:24 / EZR 8:2
  Shebuel Shubael: 1CH 25:4 25:20
  Ehud: 1CH 7:10
  Bedan: 1CH 7:17
  Elhanan: 2SA 21:19 1CH 20:5
  Benaiah: 1CH 4:36 / 1CH 11:31 27:14 2SA 23:30 / 1CH 15:18-20 16:5 / 1CH 15:24 16:6 / 2CH 20:14 / 2CH 31:13 / EZR 10:25-43 / EZK 11:1-13
  Jehiel: 1CH 9:35 / 1CH 11:44 / 1CH 15:18-20 16:5 / 1CH 27:32 / 2CH 21:2 / 2CH 29:14 31:13 / 2CH 35:8 / EZR 8:9 / EZR 10:2 10:26 / EZR 10:21
  Joel: 1CH 4:35 / 1CH 5:4-8 / 1CH 5:12 / 1CH 6:36 / 1CH 7:3 / 1CH 11:38 / 1CH 15:7 15:11 23:8 26:22 / 1CH 27:20 / 2CH 29:12 / EZR 10:43 / NEH 11:9 / JOL 1:1 ACT 2:16
  Jobab: 1CH 8:9 8:18
  Reuel Raguel: EXO 2:18 NUM 10:29 / NUM 2:14 / 1CH 9:8
  Jachin Boaz: 1KI 7:21 2CH 3:17
  Eliphaz: JOB 2:11 4:1 15:1 22:1 42:7-9
  Zerah: NUM 26:13 1CH 4:24
  Amminadab: 1CH 6:22 / 1CH 15:10-11
  Abimelech: JDG 8:31 9:1-56 10:1 2SA 11:21
  Abinadab: 1KI 4:11
  Nathan: 2SA 5:14 1CH 3:5 14:4 ZEC 12:12 LUK 3:31 1KI 4:5+ / 2SA 23:36 1CH 11:38 / 1CH 2:36 / EZR 8:16 / EZR 10:39
  Ira: 2SA 20:26
  Iddo: 1CH 27:21
  Shimei Shimi: EXO 6:17 NUM 3:18-21 1CH 6:17 6:29 6:42 23:7-10 2CH 29:14 31:12-13 ZEC 12:13 / 1CH 3:19 / 1CH 4:26-27 / 1KI 1:8 4:18
  Jeroboam: 2KI 13:13 14:16 14:23 14:24+ 14:27-29 15:1 15:8 1CH 5:17 HOS 1:1 AMO 1:1 7:9 7:10+ 7:11
  Benhadad: 1KI 15:18-20 20:34+ 2CH 16:2-4 AMO 1:4+ JER 49:27+ / 2KI 13:3 13:24-25 AMO 1:4+ JER 49:27+
  Jehoiada: 2KI 11:4-17 12:2-9 2CH 22:11 23:1-18 24:2-25 JER 29:26
  Jaazaniah: 2KI 25:23 / EZK 11:1
  Nethaniah: JER 36:14
  Seraiah: 2KI 25:23 JER 40:8
  Zedekiah: 1KI 22:11 22:24 2CH 18:10 18:23 / 1CH 3:16 / NEH 10:1 / JER 29:21-22 / JER 36:12
  Adrammelech: 2KI 19:37 ISA 37:38
  Cushi: JER 36:14 / ZEP 1:1
  Shelomith Shelomoth: LEV 24:11 / 1CH 3:19 / 1CH 23:9 / 1CH 26:25-28 / 2CH 11:20 / EZR 8:10
  Ahasuerus: DAN 9:1
  Daniel: 1CH 3:1 / EZR 8:2 NEH 10:6
  Shallum: 1CH 3:15 JER 22:11 / 2KI 22:14 2CH 34:22 / 2CH 28:12 / NEH 3:12
  Shephatiah: JER 38:1 / NEH 11:4
  Maaseiah: 2CH 34:8 / JER 21:1 29:25 35:4 37:3 / JER 29:21 / EZR 10:18-22 / NEH 3:23 / NEH 8:4-7 / NEH 10:25 / NEH 12:41
  Meshullam: NEH 10:7 12:13-16 / NEH 12:25 / 1CH 9:7 NEH 11:7 / 1CH 9:8 / 1CH 9:11-12 NEH 11:11 / EZR 10:29 / NEH 3:6
  Jeshua: 1CH 24:11 EZR 2:36+ NEH 7:39+ / EZR 2:40 3:9+ 8:33 NEH 3:19 7:43 8:7 9:4-5 10:9 12:8 12:24
  Shemaiah: NEH 6:10 / NEH 3:29 / EZR 8:13-16 / EZR 10:21 NEH 10:8 12:6 12:18 12:34-36 12:42 / EZR 10:31
  Hashabiah: 1CH 9:14 NEH 11:15 / NEH 11:22
  Harim: EZR 2:32 10:31 NEH 3:11 7:35 10:27
  Rehum Nehum: EZR 4:8-23 / NEH 3:17 / NEH 10:25 / NEH 12:3
  Zechariah: NEH 11:4-5 / 1CH 9:21 26:2 26:14 / 1CH 15:18-20 16:5 / 1CH 15:24 / 1CH 24:25 / EZR 8:3 / EZR 8:11 / EZR 8:16 NEH 8:4 / EZR 10:26 / NEH 11:12 / NEH 12:35 / NEH 12:41
  Bani: 2SA 23:36 / 1CH 6:46 / 1CH 9:4 / NEH 3:17 8:7 9:4-5 10:13 11:22
  Eliashib: 1CH 3:24 / 1CH 24:12 / EZR 10:24 / EZR 10:27 / EZR 10:36
  Joiarib: EZR 8:16 / NEH 11:5
  Jozabad: 1CH 12:4 / 1CH 12:20 / 2CH 31:13 / 2CH 35:9 / EZR 10:22
  Malchijah Malchiah Melchiah: 1CH 6:40 / EZR 10:25 / EZR 10:31 NEH 3:11 / NEH 3:14 / NEH 3:31 / NEH 8:4 / JER 38:6
  Malluch: 1CH 6:44 / EZR 10:29 / EZR 10:32 / NEH 10:27
  Shechaniah Shecaniah: 1CH 24:11 / 2CH 31:15 / EZR 8:5 / EZR 10:2 / NEH 6:18 / NEH 12:3
  Shelemiah: 1CH 26:14 / EZR 10:39 / EZR 10:41 / NEH 3:30 / NEH 13:13
  Zaccur: NUM 13:4 / 1CH 4:26 / 1CH 24:27 / NEH 3:2 / NEH 10:12
  Herod: ACT 12:1-6 12:11+ 12:19+ 12:20-21
  James: MAT 10:3+ 27:56 MRK 3:18+ 15:40 16:1 LUK 6:15-16 24:10 ACT 1:13+ / MAT 13:55 27:56 MRK 6:3 15:40 16:1 LUK 6:16 24:10 ACT 1:13 12:17 15:13 21:18 1CO 15:7 GAL 1:19 2:9-12 JAS 1:1 JUD 1:1
  Gaius: ACT 19:29 20:4 / 3JN 1:1
  Justus: COL 4:11
  Barsabas: ACT 15:22
  Saul: GEN 36:37-38 1CH 1:48-49
  Philip: ACT 6:5 8:5-40 21:8
  Simon: ACT 8:9-24 / LUK 7:40-44 / MAT 26:6 MRK 14:3 / MAT 27:32 MRK 15:21 LUK 23:26
  Ananias: ACT 5:1-5 / ACT 23:2 24:1
  Judas: ACT 5:37 / ACT 9:11 / ACT 15:22-32`;

/** Stands for the bearer that has no list. */
const BEST_KNOWN = -1;

/** For each name, its bearers' verses. */
const names = [...NAMESAKES.matchAll(/^ {2}(\w[\w ]*): (.+)$/gm)].map(([, spellings = '', bearers = '']) => ({
  pattern: new RegExp(String.raw`\b(?:${spellings.replaceAll(' ', '|')})\b`),
  bearers: bearers.split('/').map(versesIn),
}));

/** "JDG 15:8-9 16:1+" as "JDG|15:8", "JDG|15:9" and "JDG|16:1", of which only the last tells of the best known too. */
function versesIn(list: string): Map<string, { tellsOfBestKnown: boolean }> {
  // Carried from word to word, so a book is written once before all its verses. It starts empty
  // for each bearer, which is why a book must be named again after a slash, even if it is the same
  // one.
  let book = '';
  return new Map(
    list.split(/\s+/).flatMap((word) => {
      // "15:8-9" gives chapter 15, first 8 and last 9. In "16:1+" no last verse is given, so it is
      // the first again, and the plus is kept apart. A book such as "1SA" does not match and
      // leaves all of them undefined.
      const [, chapter, first, last = first, plus] = /^(\d+):(\d+)(?:-(\d+))?(\+?)$/.exec(word) ?? [];
      if (!chapter) {
        // The spaces around a slash leave empty words at the ends of a list. They must not wipe
        // out the book that was read before.
        book = word || book;
        return [];
      }
      // Both ends count: "25:2-40" stands for 39 verses. A range stays within its chapter, so a
      // longer story needs a word for each chapter, as "8:31 9:1-56 10:1" has.
      const length = Number(last) - Number(first) + 1;
      // A plus after a range would mark every verse of it.
      return Array.from({ length }, (_, step) => [
        `${book}|${chapter}:${Number(first) + step}`,
        { tellsOfBestKnown: plus === '+' },
      ]);
    }),
  );
}

/** Makes the function that tells whether two verses name a town, or somebody, but not the same, and nobody else. */
export function createNamesakes(passages: Passage[]): (verse: number, other: number) => boolean {
  /** By name, which bearers a verse tells of: one that is on no list tells of the best known. */
  const told = passages.map(({ ref, text }) => {
    // The key is the place of the name in `names`, not its spelling, so that a verse with "Mizpah"
    // and one with "Mizpeh" meet under one key.
    const own = new Map<number, number[]>();
    for (const [name, { pattern, bearers }] of names.entries()) {
      // Whole words with their capitals count, so "Ai" is not found in "Aijalon". A listed verse
      // whose text lacks the name is passed over here, and its place in the table has no effect.
      if (!pattern.test(text)) continue;
      // A verse may stand on several lists: MAT 27:56 is on both of James, which gives 0 and 1.
      const listed = [...bearers.keys()].filter((bearer) => bearers[bearer]?.has(ref));
      // One plus on any of the lists is enough: ACT 1:13 has it on the first list of James and not
      // on the second, and still tells of the best known.
      const tellsOfBestKnown =
        listed.length === 0 || bearers.some((verses) => verses.get(ref)?.tellsOfBestKnown);
      // The list is never empty: a verse has a listed bearer, or else the best known.
      own.set(name, tellsOfBestKnown ? [...listed, BEST_KNOWN] : listed);
    }
    return own;
  });
  return (verse, other) => {
    // Holds true or false for each name that both verses have. A name that only one of them has
    // yields an empty list, which flatMap drops, so it says nothing either way.
    const areSame = [...(told[verse] ?? [])].flatMap(([name, bearers]) => {
      const theirs = told[other]?.get(name);
      // One bearer in common will do. For Mizpah, JOS 15:38 has bearer 2 and JDG 10:17 has bearer
      // 0, which gives false; two verses that are on no list share the best known, which gives
      // true.
      return theirs ? theirs.some((bearer) => bearers.includes(bearer)) : [];
    });
    // Without the test of the length, verses that share no name at all would count as namesakes,
    // and their references would be lost. A single name with the same bearer outweighs all the
    // others that differ.
    return areSame.length > 0 && !areSame.includes(true);
  };
}
