/*
 * Checks the built cross-references, a record from each verse to an ordered list of other verses,
 * where the earlier places matter most. The record is loaded once and only read, so the tests do
 * not depend on each other. Some rules are checked over the whole record: existence, quotations,
 * misprints, censuses and the lists of those who returned. The others are pinned by sample pairs,
 * which say whether a reference must come first, be near the top, be present or be absent. The
 * last test calls the ranking alone, on small made-up graphs.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import type { CrossReferences } from '../app/site/topics/core/topic-files';
import { SITE } from '../tools/testing/built';
import { readBook } from './bible';
import { leads } from './cross-references/leads';
import { misprints } from './cross-references/misprints';
import { quotedPairs } from './cross-references/quotations';
import { rank } from './cross-references/rank';

const all = parseDataFile<CrossReferences>(readFileSync(`${SITE}/sermon/xrefs.js`, 'utf8'), 'XREFS');

test('every verse refers to other verses that exist, each once', () => {
  // Keys have the form 'GEN|1:1', as in the record, so that references can be looked up without
  // conversion.
  const verses = new Set(
    books.flatMap((book) => readBook(`${SITE}/strongs/v`, book).map(([c, v]) => `${book.id}|${c}:${v}`)),
  );
  const isSound = (refs: string[]) =>
    refs.every((ref) => verses.has(ref)) && new Set(refs).size === refs.length;
  // The verse is put in front of its own references, so one check covers three things: the verse
  // exists, no reference is repeated, and none points back to the verse itself.
  expect(Object.entries(all).filter(([verse, refs]) => !isSound([verse, ...refs]))).toEqual([]);
  expect(Object.keys(all)).toHaveLength(30_512);
  expect(Object.values(all).flat().length).toBeGreaterThan(386_000);
});

test.each([
  ['MIC|5:2', 'MAT|2:6'],
  ['JHN|3:16', '1JN|4:9'],
  ['PSA|23:1', 'ISA|40:11'],
  ['ACT|2:17', 'JOL|2:28'],
  ['ACT|13:41', 'HAB|1:5'],
  ['MAT|6:9', 'LUK|11:2'],
  ['ISA|37:38', '2KI|19:37'],
  ['2KI|18:2', '2CH|29:1'],
  ['1KI|15:9', '2CH|14:1'],
  ['EZR|2:21', 'NEH|7:26'],
  ['NEH|7:22', 'EZR|2:19'],
  ['MAT|22:38', 'MRK|12:30'],
])('%s begins with %s', (verse, first) => {
  expect(all[verse]?.[0]).toBe(first);
});

test('what somebody who has read them put first leads', () => {
  // A verse with no references at all gives undefined here and is reported too.
  const wrong = [...leads].filter(([verse, first]) => all[verse]?.[0] !== first);
  expect(wrong.map(([verse, first]) => `${verse} should begin with ${first}`)).toEqual([]);
});

test('what quotes and what is quoted lead to each other before all else', () => {
  const known = new Map<string, Set<string>>();
  // Each pair is entered from both ends, because a quotation must lead to its source and the
  // source to the quotation. The sets absorb pairs that are given twice.
  for (const [ref, quoted] of quotedPairs) {
    known.set(ref, (known.get(ref) ?? new Set()).add(quoted));
    known.set(quoted, (known.get(quoted) ?? new Set()).add(ref));
  }
  // The order among the partners is free: a verse with three of them may have nothing else in its
  // first three places. A verse missing from the record counts as wrong.
  const wrong = [...known].filter(
    ([ref, others]) => !all[ref]?.slice(0, others.size).every((other) => others.has(other)),
  );
  expect(wrong.map(([ref, others]) => `${ref} should begin with ${[...others]}`)).toEqual([]);
  expect(quotedPairs.length).toBeGreaterThan(450);
});

test.each([
  ['2SA|22:15', 'PSA|18:14'],
  ['2KI|25:30', 'JER|52:34'],
  ['2KI|9:27', '2CH|22:9'],
  ['MAT|22:28', 'MRK|12:23'],
  ['MAT|22:28', 'LUK|20:33'],
  ['MRK|1:42', 'LUK|5:13'],
  ['DEU|31:6', 'HEB|13:5'],
])('%s and %s tell the same, and lead to each other among the first', (verse, other) => {
  // Five places leave room for other parallels, and the link is required from both sides, since
  // each verse has a ranking of its own.
  expect(all[verse]?.slice(0, 5)).toContain(other);
  expect(all[other]?.slice(0, 5)).toContain(verse);
});

test.each([
  ['GEN|35:19', 'MAT|2:5', 'Bethlehem'],
  ['EXO|23:6', '2PE|3:16', 'wrest'],
  ['1KI|17:3', 'MAT|4:10', 'get thee hence'],
  ['EST|7:10', 'GAL|3:13', 'hanged'],
  ['ISA|9:6', 'ROM|16:26', 'everlasting'],
  ['DAN|7:14', 'LUK|21:32', 'pass away'],
  ['PSA|90:4', 'REV|20:3', 'thousand years'],
  ['REV|7:14', 'JHN|4:11', 'Sir, thou'],
  ['MAT|5:18', 'MRK|14:18', 'Verily I say unto you'],
  ['JHN|13:16', 'JHN|3:3', 'Verily, verily, I say unto'],
])('%s does not begin with %s, though both have "%s"', (verse, other) => {
  // Only the first three places are barred. A shared phrase may still earn the reference a lower
  // place.
  expect(all[verse]?.slice(0, 3)).not.toContain(other);
});

// Hebrew Bibles number some verses differently, for instance by counting a psalm's title. What is
// PSA 51:9 there is PSA 51:7 in English, so a reference to the hyssop belongs to 51:7. Each row
// gives the verse with the misleading number, the verse meant, the target they compete for and the
// words that decide it.
test.each([
  ['EXO|8:4', 'EXO|8:8', '1KI|13:6', 'Intreat the LORD'],
  ['GEN|32:29', 'GEN|32:28', 'GEN|35:10', 'thy name shall be called Israel'],
  ['NUM|17:13', 'NUM|16:48', '2SA|24:25', 'the plague was stayed'],
  ['1KI|5:12', '1KI|4:32', 'PRO|1:1', 'three thousand proverbs'],
  ['1KI|5:6', '1KI|4:26', '1KI|10:26', 'stalls of horses'],
  ['NEH|4:8', 'NEH|4:14', 'DEU|1:29', 'Be not ye afraid of them'],
  ['PSA|51:9', 'PSA|51:7', 'NUM|19:18', 'hyssop'],
  ['PSA|81:11', 'PSA|81:10', 'DEU|5:6', 'which brought thee out of the land of Egypt'],
  ['DAN|6:23', 'DAN|6:22', 'DAN|3:28', 'sent his angel'],
  ['2CH|2:11', '2CH|2:12', 'GEN|1:1', 'that made heaven and earth'],
  ['PSA|51:13', 'PSA|51:11', '2KI|17:20', 'Cast me not away from thy presence'],
  ['EXO|22:27', 'EXO|22:28', '1KI|2:8', 'nor curse the ruler of thy people'],
  ['SNG|7:5', 'SNG|7:4', 'NUM|21:26', 'the fishpools in Heshbon'],
  ['PSA|30:8', 'PSA|30:7', 'JOB|4:5', 'I was troubled'],
  ['PSA|48:9', 'PSA|48:8', '1KI|10:7', 'As we have heard, so have we seen'],
  ['PSA|92:15', 'PSA|92:14', 'DEU|34:7', 'fruit in old age'],
])('%s leaves to %s the reference to %s: "%s"', (neighbour, meant, target) => {
  // The reference has to move at both ends; if only one list were corrected, the target would
  // still lead back to the neighbour.
  expect(all[meant]).toContain(target);
  expect(all[target]).toContain(meant);
  expect(all[neighbour]).not.toContain(target);
  expect(all[target]).not.toContain(neighbour);
});

// The counterpart of the moves above: a number that could be read in the Hebrew way is left alone
// where the English verse itself has the words.
test.each([
  ['PSA|34:1', '1SA|21:13', 'when he changed his behaviour'],
  ['DEU|23:22', 'ECC|5:5', 'it shall be no sin in thee'],
])('%s keeps the reference to %s, though both may count as the Hebrew Bible does: "%s"', (verse, other) => {
  expect(all[verse]).toContain(other);
  expect(all[other]).toContain(verse);
});

// Such references are kept, not removed, and may only not lead. The fallback to an empty list
// makes a missing verse fail at the first expectation.
test.each([
  ['1SA|8:17', '1SA|17:8', 'the tenth of your sheep, and Goliath'],
  ['2CH|32:2', 'NEH|4:13', 'Sennacherib, and the builders of the wall'],
  ['EXO|8:9', '1KI|18:25', 'the frogs, and the bullock of the prophets of Baal'],
  ['2KI|4:7', '2KI|6:7', "the widow's oil, and the axe head"],
])('%s and %s have nothing in common: %s. What has leads', (verse, other) => {
  const refs = all[verse] ?? [];
  expect(refs).toContain(other);
  expect(refs[0]).not.toBe(other);
});

test.each([
  ['MAT|8:7', 'LUK|7:6'],
  ['MAT|22:19', 'MRK|12:16'],
  ['ROM|10:7', 'DEU|30:13'],
  ['GEN|5:12', '1CH|1:2'],
])('%s begins with %s, which tells the same, though in no rare word', (verse, first) => {
  expect(all[verse]?.[0]).toBe(first);
});

// The slip may lie in the book (EXO for EZK), the chapter (2SA 22:20 for 23:20) or the verse (PSA
// 92:2 for 92:12). Both halves matter: dropping the misprint without adding the verse meant would
// lose the reference.
test.each([
  ['REV|21:15', 'EXO|40:3', 'EZK|40:3'],
  ['PSA|104:16', 'PSA|92:2', 'PSA|92:12'],
  ['1CH|27:6', '2SA|22:20', '2SA|23:20'],
  ['2CH|1:17', '2KI|10:29', '1KI|10:29'],
  ['DEU|6:4', '2KI|19:5', '2KI|19:15'],
  ['MRK|10:9', '1CH|7:10', '1CO|7:10'],
  ['EST|7:2', 'EST|4:6', 'EST|5:6'],
  ['SNG|1:1', 'PSA|14:1', 'PSA|45:1'],
  ['NUM|26:6', 'NUM|26:21', 'GEN|46:9'],
])('%s leads not to %s, a misprint, but to %s', (verse, misprint, meant) => {
  expect(all[verse]).not.toContain(misprint);
  expect(all[verse]).toContain(meant);
});

test('no verse leads to where a misprint did, at either end', () => {
  // One direction is enough to count as left over, since a pair may survive in the list of either
  // verse.
  const left = misprints.filter(({ printed: [a, b] }) => all[a]?.includes(b) || all[b]?.includes(a));
  expect(left.map(({ printed }) => printed.join(' and '))).toEqual([]);
});

test.each([
  ['ROM|12:17', '2CO|8:20', '2CO|8:21', 'Providing for honest things'],
  ['1JN|3:12', 'GEN|4:4', 'GEN|4:8', 'slew him'],
  ['TIT|3:9', '1TI|1:3', '1TI|1:4', 'endless genealogies'],
])('%s leads not to where a passage begins, %s, but to %s: "%s"', (verse, first, telling) => {
  // The verse that tells the thing must be among the first five, and the opening verse of its
  // passage may not take up one of those places, though it may follow later.
  expect(all[verse]?.slice(0, 5)).toContain(telling);
  expect(all[verse]?.slice(0, 5)).not.toContain(first);
});

test.each([
  ['ROM|16:20', 'GEN|3:15'],
  ['MAT|23:13', 'LUK|11:52'],
  ['AMO|2:6', 'AMO|8:6'],
  ['EZK|34:11', 'PSA|23:1'],
])('%s leads to %s before verses that have but its greeting or formula', (verse, telling) => {
  expect(all[verse]?.slice(0, 5)).toContain(telling);
});

test.each([
  ['GEN|31:49', '1KI|15:22', 'Mizpah'],
  ['JOS|19:30', '1SA|4:1', 'Aphek'],
  ['1SA|15:12', '1KI|18:42', 'Carmel'],
  ['GEN|4:17', 'GEN|5:22', 'Enoch'],
  ['2KI|19:12', 'GEN|2:8', 'Eden'],
  ['GAL|1:19', 'MAT|10:3', 'James'],
  ['NEH|10:13', '1CH|9:4', 'Bani'],
  ['1CH|24:12', 'NEH|12:10', 'Eliashib'],
  ['JOS|15:52', 'ISA|21:11', 'Dumah'],
  ['JOS|15:34', 'JOS|15:53', 'Tappuah'],
  ['1CH|6:43', 'EXO|2:22', 'Gershom'],
  ['EZR|2:7', 'EZR|2:31', 'Elam'],
  ['GEN|11:22', 'JOS|24:2', 'Nahor'],
  ['JDG|12:12', 'JOS|19:42', 'Aijalon'],
  ['NUM|33:20', 'JOS|10:29', 'Libnah'],
  ['GEN|36:4', 'NUM|10:29', 'Reuel, whom the English also calls Raguel'],
  ['ACT|1:23', 'ACT|15:22', 'Barsabas'],
])('%s and %s tell of another %s', (verse, other) => {
  // Here the reference is barred at any place, in both lists. A verse without a list passes, since
  // it leads nowhere.
  expect(all[verse] ?? []).not.toContain(other);
  expect(all[other] ?? []).not.toContain(verse);
});

test.each([
  ['MRK|4:21', 'EPH|5:13'],
  ['GEN|1:3', 'JHN|11:43'],
  ['HOS|2:6', 'LUK|15:14'],
  ['JER|7:31', 'LEV|20:2'],
  ['ISA|29:16', 'JER|18:6'],
  ['DEU|21:18', 'LEV|21:9'],
])('%s leads to %s, the verse of the passage that is meant', (verse, meant) => {
  // Only this direction is required; nothing is said of the way back.
  expect(all[verse]).toContain(meant);
});

/** Where the censuses in the wilderness tell of each tribe, and number each family of Levi. */
const CENSUS = {
  Reuben: '1:20-21 2:10-11 26:5-11',
  Simeon: '1:22-23 2:12-13 26:12-14',
  Gad: '1:24-25 2:14-15 26:15-18',
  Judah: '1:26-27 2:3-4 26:19-22',
  Issachar: '1:28-29 2:5-6 26:23-25',
  Zebulun: '1:30-31 2:7-8 26:26-27',
  Ephraim: '1:32-33 2:18-19 26:35-37',
  Manasseh: '1:34-35 2:20-21 26:28-34',
  Benjamin: '1:36-37 2:22-23 26:38-41',
  Dan: '1:38-39 2:25-26 26:42-43',
  Asher: '1:40-41 2:27-28 26:44-47',
  Naphtali: '1:42-43 2:29-30 26:48-50',
  Gershon: '3:22 4:40',
  Kohath: '3:28 4:36',
  Merari: '3:34 4:44',
  'all Israel': '1:44-46 2:32 26:51',
};

test("no line of a census leads to another tribe's before its own", () => {
  const counted = new Map(
    Object.entries(CENSUS).flatMap(([whose, places]) =>
      places.split(' ').flatMap((place) => {
        // '1:20-21' splits into 1, 20 and 21. A single verse such as '3:22' has no third part, so
        // its last verse is its first and the count is 1.
        const [chapter, first = '', last = first] = place.split(/[:-]/);
        const count = Number(last) - Number(first) + 1;
        return Array.from({ length: count }, (_, step) => [
          `NUM|${chapter}:${Number(first) + step}`,
          whose,
        ]) as [string, string][];
      }),
    ),
  );
  const wrong = [...counted].flatMap(([ref, whose]) => {
    // References outside the census are passed over, and only the first one inside it is judged.
    // For NUM 1:20, of Reuben, meeting 2:10 first is right and meeting 1:22 first is wrong. A line
    // that leads to no other census line gives an empty string and is not reported.
    const first = all[ref]?.find((other) => counted.has(other)) ?? '';
    return first && counted.get(first) !== whose ? `${ref}, of ${whose}, leads to ${first}` : [];
  });
  expect(wrong).toEqual([]);
});

test('no family or town of those who came back leads to the number of another', () => {
  const lines = new Map<string, string>(
    (['EZR', 'NEH'] as const).flatMap((id) => {
      const book = books.find((other) => other.id === id);
      const rows = book ? readBook(`${SITE}/strongs/v`, book) : [];
      return rows.flatMap(([chapter, verse, tokens]) => {
        // Tokens are joined by spaces, so a comma stands apart from the name before it. The
        // lookahead drops lines where the comma is followed by 'the', as when one verse goes on to
        // name further children.
        const name = /^(?:¶ )?The (?:children|men) of ([A-Z]\w+) , (?!the)/.exec(tokens.join(' '))?.[1];
        // The same wording elsewhere in the two books is ignored: only EZR 2 and NEH 7 count.
        return name && chapter === (id === 'EZR' ? 2 : 7)
          ? [[`${id}|${chapter}:${verse}`, name] as const]
          : [];
      });
    }),
  );
  // References to verses outside the two lists are not judged. What remains is named by family and
  // not by verse, so that it can be compared with the known double names below.
  const wrong = [...lines].flatMap(([ref, name]) =>
    (all[ref] ?? [])
      .filter((other) => lines.has(other) && lines.get(other) !== name)
      .map((other) => `${name} and ${lines.get(other)}`),
  );
  // Guards against a pattern that matches too little, which would leave hardly anything to check.
  expect(lines.size).toBeGreaterThan(50);
  // One family or town under two names.
  const same = [
    'Bani and Binnui',
    'Jorah and Hariph',
    'Gibbar and Gibeon',
    'Azmaveth and Bethazmaveth',
    'Kirjatharim and Kirjathjearim',
  ];
  // Each double name is met from both sides: Bani leads to Binnui in one book and Binnui to Bani
  // in the other.
  const turned = same.map((pair) => pair.split(' and ').reverse().join(' and '));
  // The comparison is exact, so the ten expected links must each occur once. A new mismatch fails,
  // and so does the loss of one of these. Sorting removes the dependence on the order of the
  // verses.
  expect(wrong.sort()).toEqual([...same, ...turned].sort());
});

test.each([
  ['JOS|13:28', 'JOS|19:39', "Gad's inheritance, and Naphtali's"],
  ['1CH|6:59', 'JOS|21:15', 'Ashan and Bethshemesh, and Holon and Debir'],
  ['1CH|6:63', 'JOS|21:6', "Merari's cities, and Gershon's"],
  ['NUM|34:7', 'NUM|20:22', 'Hor in the north, and Hor by Edom'],
])('%s and %s are lines of lists that are alike: %s', (verse, other) => {
  // Likeness of wording between two lists must not make a link in either direction.
  expect(all[verse]).not.toContain(other);
  expect(all[other]).not.toContain(verse);
});

test.each([
  ['2KI|15:21', '2KI|15:14', 'Menahem'],
  ['2KI|15:31', '2CH|28:6', 'Pekah'],
  ['1KI|16:27', 'MIC|6:16', 'Omri'],
])("%s, the end of a king's acts, begins with what %s tells of %s", (verse, told) => {
  expect(all[verse]?.[0]).toBe(told);
});

test('a reference to a whole chapter leads to its first verse', () => {
  expect(all['NEH|12:45']).toContain('1CH|25:1');
  // 25:25 would be the chapter's number used once more as the verse.
  expect(all['NEH|12:45']).not.toContain('1CH|25:25');
});

// Entry n of the links holds the entries that n points to, and the result for 0 is compared. In
// the first case 0 itself and the second 2 drop out of [2, 0, 1, 2], leaving [2, 1]. In the
// second, 2 points back to 0 and so passes 1. In the third, 2 points to 3, which 0 has as well, so
// both come before 1, which shares nothing.
test.each([
  ['equals keep their order', [[2, 0, 1, 2], [], []], [2, 1]],
  ['one that points back leads', [[1, 2], [], [0]], [2, 1]],
  ['so do those with neighbours in common', [[1, 2, 3], [], [3], []], [2, 3, 1]],
])('ranking: %s', (_, links, first) => {
  expect(rank(links)[0]).toEqual(first);
});
