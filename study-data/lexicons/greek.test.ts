import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { SITE } from '../../tools/testing/built';

const lexicon = parseDataFile<Lexicon>(readFileSync(`${SITE}/strongs/lexicon_G.js`, 'utf8'), 'LEX_G');
const entries = Object.entries(lexicon).map(([number, entry]) => ({ id: `G${number}`, ...entry }));

interface Syllable {
  /** 'α', 'ου' */
  vowel: string;
  marks: string;
}

const ACCENT = /[\u0300\u0301\u0342]/;
const CIRCUMFLEX = /\u0342/;
const BREATHING = /[\u0313\u0314]/;
const IOTA_BELOW = '\u0345';
const ROUGH = '\u0314';
/** The two dots of a vowel that is said by itself: Γάϊος. */
const APART = '\u0308';

/** Words that lean on the one before them: μή ποτε, ὅ ἐστι. */
const LEANING = new Set(['ποτε', 'εστι']);
/** What is appended to a word that keeps its own accent: ὥστε, καίπερ. */
const APPENDED = /(?:γε|τε|περ|τοι|δε)$/;

/** A word as letters with the marks that each of them carries. */
function lettersOf(word: string): [letter: string, marks: string][] {
  return [
    ...word
      .toLowerCase()
      .normalize('NFD')
      .matchAll(/(\p{L})(\p{M}*)/gu),
  ].map(([, letter = '', marks = '']) => [letter, marks]);
}

const withoutMarks = (word: string) => word.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '');

function syllablesOf(word: string): Syllable[] {
  const syllables: Syllable[] = [];
  let mayJoin = false;
  for (const [letter, marks] of lettersOf(word)) {
    const last = syllables.at(-1);
    if (!/[αεηιουω]/.test(letter)) mayJoin = false;
    else if (
      last &&
      mayJoin &&
      /^(?:[αεου]ι|[αεοηω]υ)$/.test(last.vowel + letter) &&
      !marks.includes(APART)
    ) {
      last.vowel += letter;
      last.marks += marks;
      mayJoin = false;
    } else {
      syllables.push({ vowel: letter, marks });
      mayJoin = !ACCENT.test(marks) && !BREATHING.test(marks);
    }
  }
  return syllables;
}

/** How far from its end a word has its accent: 0 for the last syllable, -1 for none. */
const accentFromEnd = (syllables: Syllable[]) =>
  syllables.toReversed().findIndex(({ marks }) => ACCENT.test(marks));

/** What is impossible about a Greek word's letters, its breathing or its accent. */
function faultOf(word: string): string | undefined {
  const bare = lettersOf(word)
    .map(([letter]) => letter)
    .join('');
  const syllables = syllablesOf(word);
  if (/^[αεηιουω]/.test(bare) && !BREATHING.test(syllables[0]?.marks ?? '')) return 'no breathing';
  if (/πσ|(?<!^ε)κσ|σ$|ς./.test(bare)) return 'letters that are never together';
  const [last, beforeLast] = syllables.toReversed();
  if (!last || !beforeLast) return;
  const accents = syllables.filter(({ marks }) => ACCENT.test(marks)).length;
  if (accents !== 1) return LEANING.has(bare) ? undefined : `${accents} accents`;

  const place = accentFromEnd(syllables);
  const endsShort = /^[εο]$/.test(last.vowel) || /[αο]ι$/.test(bare);
  const endsLong = !endsShort && (/[ηω]|../.test(last.vowel) || last.marks.includes(IOTA_BELOW));
  if (place > 2 || (place === 2 && endsLong && !bare.endsWith('εως'))) return 'the accent too early';
  if (place !== 1) return;
  const isLong = /[ηω]|../.test(beforeLast.vowel) || beforeLast.marks.includes(IOTA_BELOW);
  const hasCircumflex = CIRCUMFLEX.test(beforeLast.marks);
  if (hasCircumflex && endsLong) return 'a circumflex before a long syllable';
  if (!hasCircumflex && isLong && endsShort && !APPENDED.test(bare)) return 'no circumflex';
}

test('every Greek word has its breathing, and an accent where one can stand', () => {
  const wrong = entries.flatMap(({ id, lemma, derivation, def }) =>
    (
      `${lemma} ${derivation} ${def}`.match(/(?<![-\p{L}])[\p{Script=Greek}\p{M}]{2,}(?![-’])/gu) ?? []
    ).flatMap((word) => {
      const fault = faultOf(word);
      return fault ? `${id} ${word}: ${fault}` : [];
    }),
  );
  expect([...new Set(wrong)]).toEqual([]);
});

const LATIN = new Map(
  'αa βb γg δd εe ζz ηe θth ιi κk λl μm νn ξx οo πp ρr σs ςs τt υy φph χch ψps ωo'
    .split(' ')
    .map((pair) => [pair.charAt(0), pair.slice(1)]),
);

/** A word in Latin letters, without the marks of its vowels. */
function transliterated(word: string): string {
  const letters = lettersOf(word);
  const latin = letters.map(([letter, marks], place) => {
    const [before = ''] = letters[place - 1] ?? [];
    const [after = '', marksAfter = ''] = letters[place + 1] ?? [];
    if (letter === 'γ' && /[γκξχ]/.test(after)) return 'n';
    const isPaired = /[αεηο]/.test(before)
      ? !marks.includes(APART)
      : after === 'ι' && !marksAfter.includes(APART);
    if (letter === 'υ' && isPaired) return 'u';
    if (letter === 'ρ' && marks.includes(ROUGH)) return 'rh';
    return LATIN.get(letter) + (marks.includes(IOTA_BELOW) ? 'i' : '');
  });
  const isRough =
    !word.startsWith('ῥ') && letters.some(([letter, marks]) => letter !== 'ρ' && marks.includes(ROUGH));
  return (isRough ? 'h' : '') + latin.join('');
}

/** A word's consonants, one sign for each: "ag0s" for ἀγαθός. */
const CONSONANTS = new Map(
  'βb γg δd ζz θ0 κk λl μm νn ξks πp ρr σs ςs τt φf χc ψps'
    .split(' ')
    .map((pair) => [pair.charAt(0), pair.slice(1)]),
);

function written(word: string): string {
  const letters = lettersOf(word);
  const signs = letters.map(([letter, marks], place) => {
    if (letter === 'γ' && /[γκξχ]/.test(letters[place + 1]?.[0] ?? '')) return 'n';
    return (letter !== 'ρ' && marks.includes(ROUGH) ? 'h' : '') + (CONSONANTS.get(letter) ?? '');
  });
  return signs.join('').replace(/(.)\1+/g, '$1');
}

/** The same of the way to say it: "ag-ath-os'". */
function said(pron: string): string {
  return pron
    .replace(/ce'?(?=-|$)/g, 's')
    .replace(/de?'?-?z/g, 'z')
    .replace(/th/g, '0')
    .replace(/kh/g, 'c')
    .replace(/ng(?='?-?[kcgx])/g, 'n')
    .replace(/r?'?-?hr/g, 'r')
    .replace(/gh/g, 'g')
    .replace(/x/g, 'ks')
    .replace(/(?<=[aeo])h/g, '')
    .replace(/[^a-z0]|[aeiouwy]/g, '')
    .replace(/(.)\1+/g, '$1');
}

/** A sign for each vowel, and the beginnings that a syllable with it can have where it is spelt as it sounds. */
const VOWELS: [sign: string, written: string[], said: RegExp][] = [
  ['eu', ['ευ', 'ηυ'], /^yoo/],
  ['ui', ['υι'], /^wee/],
  ['au', ['αυ'], /^o(?:w(?!n)|u)/],
  ['oi', ['οι'], /^oy/],
  ['u', ['υ', 'ου'], /^oo/],
  ['i', ['ι', 'ει'], /^(?:i|ee|e(?!h)[a-z]*e$)/],
  ['a', ['α', 'η', 'αι'], /^y?a/],
  ['e', ['ε'], /^y?e/],
  ['o', ['ο', 'ω'], /^y?o/],
];

/** The vowels of a word, and how many of them follow the stressed one. */
function vowelsWritten(lemma: string): string {
  const syllables = syllablesOf(lemma);
  const signs = syllables.map(({ vowel }) => VOWELS.find(([, written]) => written.includes(vowel))?.[0]);
  return `${signs.join('-')} ${syllables.length > 1 ? accentFromEnd(syllables) : ''}`;
}

/** The same of the way to say it. The two sounds of αι count as one, but not those of αϊ. */
function vowelsSaid(pron: string, lemma: string): string {
  const isApart = lemma.normalize('NFD').includes(APART);
  const syllables = (isApart ? pron : pron.replace(/ah'-ee/, "ahee'")).split('-');
  const signs = syllables.map((syllable) => {
    const sound = syllable.replace("'", '').replace(/^[^aeiouyw]+/, '');
    return VOWELS.find(([, , said]) => said.test(sound))?.[0];
  });
  const stressed = syllables.toReversed().findIndex((syllable) => syllable.includes("'"));
  return `${signs.join('-')} ${syllables.length > 1 ? stressed : ''}`;
}

test('a word is transliterated and said as it is written, with the stress where its accent is', () => {
  const wrong = entries.filter(({ lemma = '', translit = '', pron = '' }) => {
    if (/[ -]/.test(lemma) || /^(?:Α|Ω|χξϛ)$/.test(lemma)) return false;
    const isSaidSo = said(pron) === written(lemma) && vowelsSaid(pron, lemma) === vowelsWritten(lemma);
    return withoutMarks(translit) !== transliterated(lemma) || !isSaidSo;
  });
  expect(wrong.map(({ id, lemma, translit, pron }) => `${id} ${lemma} ${translit} ${pron}`)).toEqual([]);
});

test('no abbreviation is written out as a word that makes no sense there', () => {
  const senseless = {
    // "gen." is "generally", too, and "part." in a rendering is a part.
    derivation: /\ba comparative of [^;]+ and /,
    def: /(?:\((?:or )?|i\.e\. |or |in )genitive(?: case)?(?:[);]| or | \()|in (?:the )?comparative,/i,
    kjv: /genitive|participle/,
  };
  const wrong = entries.flatMap((entry) =>
    (['derivation', 'def', 'kjv'] as const)
      .filter((field) => senseless[field].test(entry[field] ?? ''))
      .map((field) => `${entry.id} ${entry[field]}`),
  );
  expect(wrong).toEqual([]);
});
