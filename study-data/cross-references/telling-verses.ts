import { areAlikeByChance } from './by-chance';
import type { Likeness } from './likeness';
import type { Nearness } from './nearness';
import type { Passage } from './quotations';
import type { Links } from './rank';

/** How far into a passage the verse may stand that says what is meant. */
const REACH = 6;
/** From this likeness on, the first verse says it too, and stays. */
const LIKE = 5;
/** Verses as close to each other as this are in sight together. */
const IN_SIGHT = 3;

/** How much more a verse must have in common with the referring one than the passage's first verse has. */
interface Gain {
  likeness: number;
  nearness: number;
  reach: number;
}
const IF_IT_REFERS_BACK: Gain = { likeness: 2, nearness: 0, reach: 4 };
const IF_NONE_REFERS_BACK: Gain = { likeness: 6, nearness: 3, reach: 2 };
const BEHIND_AN_OPENING: Gain = { likeness: 2, nearness: 0, reach: REACH };

/**
 * Where the first verse itself is meant, though a later one has more words of the referring verse, by somebody who has
 * read them.
 */
const FIRST_IS_MEANT = `
  GEN 1:3, JHN 11:43
  NUM 22:8, NUM 23:12
  DEU 21:18, LEV 21:9
  DEU 32:24, PSA 18:12
  JOS 5:14, DAN 10:13
  1SA 20:2, 1SA 9:15
  2SA 12:9, 2SA 11:4
  1KI 7:23, JER 52:20
  2KI 2:12, ISA 37:15
  2KI 5:20, MAT 10:4
  2KI 15:32, 2KI 14:21
  JOB 11:5, JOB 38:1
  PSA 22:15, JHN 19:28
  PSA 113:7, 2SA 7:8
  PRO 20:18, 2SA 2:26
  ISA 24:21, ZEC 14:12
  ISA 65:4, MAT 8:28
  EZK 12:3, EZK 33:11
  EZK 34:14, NUM 13:18
  DAN 2:34, ZEC 4:6
  HOS 2:6, LUK 15:14
  ZEC 11:5, JHN 10:1
  MRK 6:30, ACT 1:1
  MRK 13:35, MRK 14:30
  LUK 16:2, LUK 19:21
  JHN 1:1, HEB 1:8
  JHN 4:24, PSA 50:13
  JHN 18:35, ACT 21:38
  ACT 7:9, GEN 49:23
  ACT 9:36, ACT 10:4
  ACT 14:19, 2CO 11:23
  ACT 25:19, ACT 26:22
  JAS 5:2, 1PE 1:4`;
const firstIsMeant = new Set(
  FIRST_IS_MEANT.trim()
    .split(/\n\s*/)
    .map((line) => line.replaceAll(/(\w{3}) /g, '$1|')),
);

/** A verse that only opens a speech: "And the LORD spake unto Moses, saying," and "Then Job answered the LORD, and said," */
const OPENING = /^[^,]{0,30}\b(?:word|lord|answered)\b[^,]*, (?:saying|and said)[,.:;]*$/i;

/**
 * Leads to the telling verse of a passage. The Treasury's tables have only the first one, and for Romans 12:17, "Provide
 * things honest", that is 2 Corinthians 8:20. The next verse is "Providing for honest things". The first one stays beside
 * it unless the telling one refers back, which shows that it is meant.
 */
export function byTellingVerse(
  links: Links,
  passages: Passage[],
  likeness: Likeness,
  nearness: Nearness,
): Links {
  const sets = links.map((list) => new Set(list));
  const chapters = passages.map(({ ref }) => ref.replace(/:.*/, ''));
  const opens = passages.map(({ text }) => OPENING.test(text));

  function tellingVerse(verse: number, first: number): number | undefined {
    if (firstIsMeant.has(`${passages[verse]?.ref}, ${passages[first]?.ref}`)) return undefined;
    const asked = Array.from({ length: REACH + 1 }, (_, step) => first + step);
    const near = (other: number) => nearness(verse, other, [verse, ...asked]);
    const alike = likeness(verse, first);
    const says = (other: number) => {
      if (sets[verse]?.has(other) || chapters[other] !== chapters[first]) return false;
      if (Math.abs(other - verse) <= IN_SIGHT || areAlikeByChance(passages, verse, other)) return false;
      const needed = opens[first]
        ? BEHIND_AN_OPENING
        : sets[other]?.has(verse)
          ? IF_IT_REFERS_BACK
          : IF_NONE_REFERS_BACK;
      if (needed === IF_NONE_REFERS_BACK && (sets[first]?.has(verse) || alike >= LIKE)) return false;
      return (
        other - first <= needed.reach &&
        likeness(verse, other) >= alike + needed.likeness &&
        near(other) > near(first) + needed.nearness
      );
    };
    return asked.filter(says).sort((a, b) => near(b) - near(a))[0];
  }

  return links.map((list, verse) => {
    const led = list.flatMap((first) => {
      const telling = tellingVerse(verse, first);
      if (telling === undefined) return first;
      const isMeantToo =
        sets[first]?.has(verse) || !sets[telling]?.has(verse) || likeness(verse, first) >= LIKE;
      return isMeantToo && !opens[first] ? [telling, first] : telling;
    });
    return [...new Set(led)];
  });
}
