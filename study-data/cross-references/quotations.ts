import type { Likeness } from './likeness';
import type { Links } from './rank';

/** What tells whether one verse quotes another. */
export interface Passage {
  /** "MAT|4:10" */
  ref: string;
  text: string;
  /** Whether it stands in the New Testament. */
  isNew: boolean;
}

/** How surely one of two verses quotes the other, from 0 to 1, and more where nobody doubts it. Either may come first. */
export type Quotations = (verse: number, other: number) => number;

/** The likeness from which on the New Testament may quote the Old, and from which on it surely does. */
const MAY_QUOTE = 16;
const QUOTES = 24;
/** What is enough where the text says itself that it quotes, for what is about as like as anything it refers to. */
const QUOTES_BY_ITS_WORD = 6;
const ABOUT = 0.7;
const BEYOND_DOUBT = 1.6;

const SAYS_SO =
  /\b(it|which|that|as) (is|was) (also )?(written|said)\b|[Ss]cripture|spoken (of|by)|fulfilled|prophets?,? saying|\b(Esaias|Moses|David)\b.*\b(sai[dt]h?|wrote|speaketh|saying)\b|\bGod (saith|said|commanded)\b|\b(not|never) read\b|\bAnd again(,| he saith)|meaneth/;

/**
 * What is quoted or taken up in other words than the King James Version has where it stands, or within one Testament, so
 * that no comparison finds it: of each two verses, the later one of the Bible first.
 */
const REWORDED = `
  MAT|4:10 DEU|6:13    MAT|8:17 ISA|53:4    MAT|9:13 HOS|6:6      MAT|12:40 JON|1:17   MAT|19:18 EXO|20:13
  MAT|21:9 PSA|118:26  MAT|22:24 DEU|25:5   MAT|24:15 DAN|9:27    MAT|24:30 DAN|7:13   MAT|26:64 DAN|7:13
  MAT|27:43 PSA|22:8   MRK|9:48 ISA|66:24   MRK|11:17 ISA|56:7    MRK|14:62 DAN|7:13   LUK|1:17 MAL|4:6
  LUK|4:8 DEU|6:13     LUK|8:10 ISA|6:9     LUK|23:46 PSA|31:5    JHN|1:1 GEN|1:1      JHN|1:23 ISA|40:3
  JHN|3:14 NUM|21:9    JHN|6:31 PSA|78:24   JHN|12:13 PSA|118:26  JHN|19:36 PSA|34:20  ACT|1:20 PSA|109:8
  ROM|4:3 GEN|15:6     ROM|4:7 PSA|32:1     ROM|9:9 GEN|18:10    ROM|10:6 DEU|30:12    ROM|10:11 ISA|28:16  ROM|11:8 ISA|29:10
  ROM|11:26 ISA|59:20  ROM|12:19 DEU|32:35  1CO|15:55 HOS|13:14   2CO|6:16 LEV|26:12   2CO|10:17 JER|9:24
  GAL|3:13 DEU|21:23   EPH|4:26 PSA|4:4     2TI|2:19 NUM|16:5     HEB|9:20 EXO|24:8    HEB|10:30 DEU|32:35
  HEB|10:37 HAB|2:3    HEB|12:20 EXO|19:13  JAS|2:11 EXO|20:14    JAS|4:6 PRO|3:34     1PE|2:9 EXO|19:6
  1PE|2:24 ISA|53:5    1PE|3:14 ISA|8:12    1PE|4:18 PRO|11:31    1PE|5:5 PRO|3:34     REV|1:7 ZEC|12:10
  1CO|6:16 GEN|2:24    REV|2:27 PSA|2:9     EPH|6:2 EXO|20:12    ROM|3:12 PSA|14:3
  MAT|8:4 LEV|14:2     MAT|23:38 JER|22:5   LUK|1:53 PSA|107:9    ROM|9:20 ISA|29:16   2CO|4:6 GEN|1:3
  2CO|6:18 2SA|7:14    HEB|7:3 GEN|14:18    HEB|7:3 PSA|110:4     HEB|11:5 GEN|5:24    HEB|12:21 DEU|9:19
  REV|4:8 ISA|6:3      REV|15:3 EXO|15:1    REV|20:8 EZK|38:2     LAM|2:15 PSA|48:2    LAM|2:15 PSA|50:2
  JER|29:10 EZR|1:1    JOL|2:13 EXO|34:6    JON|4:2 EXO|34:6      NEH|9:17 EXO|34:6    PSA|110:4 GEN|14:18
  JON|2:9 PSA|3:8`;

/** The pairs of which no comparison tells that one quotes the other, the later verse first. */
export function rewordedPairs(passages: Passage[]): [verse: number, quoted: number][] {
  const ids = new Map(passages.map(({ ref }, verse) => [ref, verse]));
  return [...REWORDED.matchAll(/(\S+) (\S+)/g)].flatMap(([, ref = '', quotedRef = '']) => {
    const [verse, quoted] = [ids.get(ref), ids.get(quotedRef)];
    return verse === undefined || quoted === undefined ? [] : [[verse, quoted]];
  });
}

export function findQuotations(links: Links, passages: Passage[], likeness: Likeness): Quotations {
  const reworded = new Set(rewordedPairs(passages).map(String));
  const saysSo = passages.map(({ text, isNew }) => isNew && SAYS_SO.test(text));
  const goesOn = (verse: number) => /[^.?!]$/.test(passages[verse]?.text ?? '');
  const enough = passages.map((_, verse) => {
    if (!saysSo[verse] && !(saysSo[verse - 1] && goesOn(verse - 1))) return QUOTES;
    const old = (links[verse] ?? []).filter((target) => !passages[target]?.isNew);
    const best = Math.max(0, ...old.map((target) => likeness(verse, target)));
    return Math.min(QUOTES, Math.max(QUOTES_BY_ITS_WORD, ABOUT * best));
  });

  return (verse, other) => {
    const [quoted, later] = verse < other ? [verse, other] : [other, verse];
    if (reworded.has(`${later},${quoted}`)) return BEYOND_DOUBT;
    if (passages[verse]?.isNew === passages[other]?.isNew) return 0;
    const alike = likeness(later, quoted);
    return alike >= (enough[later] ?? QUOTES) ? 1 : Math.max(0, (alike - MAY_QUOTE) / (QUOTES - MAY_QUOTE));
  };
}
