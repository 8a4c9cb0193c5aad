/*
 * Checks a hand-written table of explained names against the built site data, from two sides: the
 * verse must contain the quoted words, and the lexicon entry must contain the expected meaning.
 * Both lexicons and the text of the books are loaded once, when the module is evaluated, so a
 * missing or unparsable data file fails before the test starts. The test then parses the table
 * into rows, looks up the verse by reference and the entry by id, and gathers the mismatches into
 * one list.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Language, Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { verseText } from '../../app/site/lib/bible/verse-text';
import { topicRef } from '../../app/site/topics/core/topic-files';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';

const read = (language: Language) =>
  parseDataFile<Lexicon>(readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8'), `LEX_${language}`);
/**
 * The keys are the first letters of the ids in the table, which is how meaningOf picks a lexicon.
 * The letter is independent of the book: H3091 is checked against a verse of Matthew.
 */
const lexicons = { G: read('G'), H: read('H') };
/**
 * The keys must have the form that the test builds from a row, such as "GEN|3:20". If topicRef
 * wrote references differently, the lookups would find nothing and the rows would be reported as
 * verses that don't say their words.
 */
const verses = new Map(
  books.flatMap((book) =>
    readBook(`${SITE}/strongs/v`, book).map(([chapter, verse, tokens]) => [
      topicRef(book.id, chapter, verse),
      verseText(tokens),
    ]),
  ),
);

/** Names that a verse explains: what it says there, and what their entry must have. */
const EXPLAINED = `
  H2332 GEN 3:20 living: life
  H8352 GEN 4:25 appointed: substituted
  H5146 GEN 5:29 comfort: rest
  H6389 GEN 10:25 divided: division
  H894 GEN 11:9 confound: confusion
  H3458 GEN 16:11 heard: hear
  H883 GEN 16:14 Beerlahairoi: living (One) who sees
  H85 GEN 17:5 father of many: father of a multitude
  H3327 GEN 21:6 laugh: laughter
  H6820 GEN 19:20 little: little
  H1151 GEN 19:38 Benammi: son of my people
  H884 GEN 21:31 sware: oath
  H3070 GEN 22:14 seen: see
  H123 GEN 25:30 red: red
  H3290 GEN 25:26 heel: heel
  H6230 GEN 26:20 strove: strife
  H7856 GEN 26:21 strove: opposition
  H7344 GEN 26:22 room: room
  H7656 GEN 26:33 Shebah: oath
  H1008 GEN 28:17 house of God: house of God
  H7205 GEN 29:32 son: son
  H8095 GEN 29:33 heard: hearing
  H3878 GEN 29:34 joined: attached
  H3063 GEN 29:35 praise: praised
  H1835 GEN 30:6 judged: judge
  H5321 GEN 30:8 wrestled: wrestling
  H836 GEN 30:13 Happy: happy
  H3485 GEN 30:18 hire: reward
  H2074 GEN 30:20 dwell: habitation
  H3130 GEN 30:24 add: add
  H1567 GEN 31:48 witness: testimony
  H4266 GEN 32:2 host: camp
  H3478 GEN 32:28 power with God: with God
  H6439 GEN 32:30 face: face of God
  H5523 GEN 33:17 booths: booths
  H439 GEN 35:8 Allonbachuth: weeping
  H1126 GEN 35:18 Benoni: sorrow
  H6557 GEN 38:29 breach: break
  H4519 GEN 41:51 forget: forget
  H669 GEN 41:52 fruitful: fruit
  H67 GEN 50:11 mourning: mourning
  H4872 EXO 2:10 drew: drawing out
  H1647 EXO 2:22 stranger: stranger
  H461 EXO 18:4 help: help
  H4785 EXO 15:23 bitter: bitter
  H4532 EXO 17:7 tempted: test
  H4809 EXO 17:7 chiding: quarrel
  H8404 NUM 11:3 burnt: burning
  H6914 NUM 11:34 lusted: graves of the longing
  H812 NUM 13:24 cluster: bunch of grapes
  H2767 NUM 21:3 destroyed: devoted
  H1537 JOS 5:9 rolled: wheel
  H5911 JOS 7:26 Achor: trouble
  H1066 JDG 2:5 Bochim: weepers
  H3073 JDG 6:24 Jehovahshalom: peace
  H3378 JDG 6:32 Baal plead: Baal will contend
  H5875 JDG 15:19 called: calling
  H5281 RUT 1:20 Naomi: pleasant
  H4755 RUT 1:20 bitterly: bitter
  H350 1SA 4:21 glory is departed: inglorious
  H72 1SA 7:12 helped: help
  H5555 1SA 23:28 Selahammahlekoth: divisions
  H5037 1SA 25:25 folly: dolt
  H1188 2SA 5:20 breach: breaches
  H6560 2SA 6:8 breach: break
  H3041 2SA 12:25 Jedidiah: beloved
  H8111 1KI 16:24 Shemer: owner
  H3258 1CH 4:9 sorrow: sorrow
  H1283 1CH 7:23 evil: trouble
  H8010 1CH 22:9 peace: peace
  H1294 2CH 20:26 blessed: benediction
  H6332 EST 3:7 lot: lot
  H3072 JER 23:6 RIGHTEOUSNESS: righteousness
  H4036 JER 20:3 Magormissabib: affright from around
  H3818 HOS 1:9 not my people: not my people
  H3819 HOS 1:6 mercy: not pitied
  H3091 MAT 1:21 save: salvation
  G1694 MAT 1:23 God with us: God with us
  G4074 MAT 16:18 rock: rock
  G993 MRK 3:17 thunder: thunder
  G1115 MRK 15:22 skull: skull
  G2786 JHN 1:42 stone: Rock
  G4611 JHN 9:7 Sent: sent
  G184 ACT 1:19 field of blood: field of blood
  G921 ACT 4:36 consolation: consolation
  G1393 ACT 9:36 Dorcas: gazelle
  H4442 HEB 7:2 King of righteousness: king of righteousness
  H8004 HEB 7:2 peace: peaceful
  G623 REV 9:11 Apollyon: destroyer`;

/** What an entry says of a name, and of the word that is the same. */
function meaningOf(id: string): string {
  // "H2332" becomes key "2332" in the H lexicon. An unknown id yields empty fields instead of
  // throwing, so it shows up as a readable mismatch.
  const { derivation = '', def = '' } = lexicons[id[0] as Language][id.slice(1)] ?? {};
  // Only the derivation is searched, and only its first such reference counts.
  const [, same] = /the same as ([GH]\d+)/.exec(derivation) ?? [];
  // The recursion follows a chain of references to its end, so a name may take its meaning from a
  // word several steps away. It relies on the references never forming a circle.
  return `${derivation}; ${def}${same ? `; ${meaningOf(same)}` : ''}`;
}

test('a name that the text explains means what the text says', () => {
  // A row that doesn't fit the pattern, two-space indent included, is skipped silently. "H3478 GEN
  // 32:28 power with God: with God" gives told "power with God" and meaning "with God".
  const names = [...EXPLAINED.matchAll(/^ {2}(\w+) (\w{3}) (\d+:\d+) (.+): (.+)$/gm)];
  const wrong = names.flatMap(([, id = '', book, place, told = '', meaning = '']) => {
    // A verse that is absent counts as not saying the words. This return comes first, so the entry
    // isn't checked until the quotation is right.
    if (!verses.get(`${book}|${place}`)?.includes(told)) return `${book} ${place} doesn't say “${told}”`;
    // The comparison is by substring and case-sensitive: "hear" is also found in "hears", but
    // "Rock" isn't found in "rock".
    return meaningOf(id).includes(meaning) ? [] : `${id} isn't “${meaning}”, but ${meaningOf(id)}`;
  });
  expect(wrong).toEqual([]);
  // Guards against a table that no longer parses: with no rows, the list of mismatches would be
  // empty and the check above would pass.
  expect(names.length).toBeGreaterThan(80);
});
