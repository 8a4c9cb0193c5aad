import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { SITE } from '../../tools/testing/built';

const lexicon = parseDataFile<Lexicon>(readFileSync(`${SITE}/strongs/lexicon_H.js`, 'utf8'), 'LEX_H');
const entries = Object.entries(lexicon).map(([number, entry]) => ({ id: `H${number}`, ...entry }));

/** A letter with its points: a vowel, a sheva, the dagesh. */
interface Letter {
  letter: string;
  points: string;
}

const SHEVA = '\u05b0';
const DAGESH = '\u05bc';
const SIN_DOT = '\u05c2';

/** What a vowel point is in a transliteration, and in how a word is said: "aw" is A, "ay" is E. */
const VOWELS = new Map(
  '\u05b1ĕe \u05b2ăa \u05b3ŏo \u05b4ii \u05b5êE \u05b6ee \u05b7aa \u05b8âA \u05b9ôo \u05baôo \u05bbuu \u05c7oo'
    .split(' ')
    .map(([point = '', latin = '', sound = '']) => [point, { latin, sound }]),
);

const CONSONANTS = new Map(
  'אʼ בb גg דd הh וv זz חch טṭ יy כk ךk לl מm םm נn ןn סç עʻ פph ףph צts ץts קq רr שsh תth'
    .split(' ')
    .map((pair) => [pair.charAt(0), pair.slice(1)]),
);

function lettersOf(word: string): Letter[] {
  return [...word.matchAll(/([א-ת])([\u0591-\u05c7]*)/g)].map(([, letter = '', points = '']) => ({
    letter,
    points,
  }));
}

const vowelsOf = ({ points }: Letter) => [...points].flatMap((point) => VOWELS.get(point) ?? []);

/** Whether a vav is only the vowel of the letter before it: "ow" or "uw". */
function isVowel({ letter, points }: Letter, before?: Letter): boolean {
  if (letter !== 'ו' || !before || vowelsOf(before).length > 0 || before.points.includes(SHEVA)) return false;
  return points === DAGESH || /^[\u05b9\u05ba]$/.test(points);
}

/** What can't stand in a Hebrew word. */
function faultOf(word: string, place: number): string | undefined {
  const letters = lettersOf(word);
  for (const [index, current] of letters.entries()) {
    const { letter, points } = current;
    const [before, after] = [letters[index - 1], letters[index + 1]];
    const isGuttural = /[אהחע]/.test(letter);
    if (vowelsOf(current).length > 1) return `two vowels at ${letter}`;
    if (!before && !isGuttural && /[\u05b1\u05b2]/.test(points)) return `a half vowel at ${letter}`;
    if (!before && isGuttural && points.includes(SHEVA)) return `a sheva at ${letter}`;
    if (!before && place === 0 && /[בגדכפת]/.test(letter) && !points.includes(DAGESH))
      return `no dagesh in ${letter}`;
    if (/[\u05b1-\u05b3]/.test(before?.points ?? '') && (points.includes(SHEVA) || points.includes(DAGESH)))
      return `a half vowel before a closed ${letter}`;
    // "Two" is the only word that is said so.
    if (index === 1 && before?.points.includes(SHEVA) && !/^שת/.test(before.letter + letter)) {
      if (/[בגדכפת]/.test(letter) && points.includes(DAGESH)) return `a dagesh after a sheva in ${letter}`;
    }
    if (after && !/[אהוי]/.test(letter) && !/[\u05b0-\u05bb\u05c7]/.test(points) && !isVowel(after, current))
      return `no vowel at ${letter}`;
    if (!after && letter === 'ה' && !points && before?.points.includes('\u05b7'))
      return 'a short vowel before the last ה';
  }
}

/** Words that are read in another way than they are written, or whose dagesh is counted otherwise. */
const OTHERWISE_READ = new Set(['H136', 'H3389', 'H3485', 'H3991', 'H4313', 'H5432', 'H8112']);

test('every Hebrew word has vowels that can be', () => {
  const wrong = entries.flatMap(({ id, lemma = '' }) =>
    lemma.split(/[ ־]/).flatMap((word, place) => {
      const fault = faultOf(word, place);
      return fault && !OTHERWISE_READ.has(id) ? `${id} ${lemma}: ${fault}` : [];
    }),
  );
  expect(wrong).toEqual([]);
});

test('no Hebrew word in an entry lacks a vowel or a sheva inside', () => {
  const wrong = entries.flatMap(({ id, derivation = '', def = '', kjv = '' }) =>
    (`${derivation} ${def} ${kjv}`.match(/[א-ת][\u05b0-\u05bd\u05bf-\u05c7א-ת]*/g) ?? []).flatMap((word) => {
      const letters = lettersOf(word);
      const isBare = letters.slice(0, -1).some((current, index) => {
        const after = letters[index + 1];
        const isSilent = /[אהוי]/.test(current.letter);
        return (
          !isSilent && !/[\u05b0-\u05bb\u05c7]/.test(current.points) && after && !isVowel(after, current)
        );
      });
      return isBare && word !== 'יִשָּׂשכָר' ? `${id} ${word}` : [];
    }),
  );
  expect(wrong).toEqual([]);
});

/** A word in Latin letters, without the half vowel that a sheva can be. */
function transliterated(word: string): string {
  const letters = lettersOf(word);
  return letters
    .map((current, index) => {
      const { letter, points } = current;
      const [before, after] = [letters[index - 1], letters[index + 1]];
      const [vowel = ''] = vowelsOf(current).map(({ latin }) => latin);
      if (isVowel(current, before)) return points === DAGESH ? 'uw' : 'ôw';
      if (letter === 'ו' && !points && before?.letter === 'א') return 'w';
      const hasDagesh = points.includes(DAGESH);
      let latin = CONSONANTS.get(letter) ?? '';
      if (letter === 'ש' && points.includes(SIN_DOT)) latin = 's';
      if (hasDagesh && /[פת]/.test(letter)) latin = latin.slice(0, 1);
      const isDouble = hasDagesh && before && !before.points.includes(SHEVA) && letter !== 'י';
      if (isDouble) latin += latin;
      const isSaidBefore = !after && vowel === 'a' && /[חעה]/.test(letter);
      return isSaidBefore ? vowel + latin : latin + vowel;
    })
    .join('');
}

test('a word is transliterated as it is written', () => {
  const plain = (text: string) =>
    text
      .toLowerCase()
      .replace(/[ᵉ\s-]/g, '')
      .replace(/î/g, 'i')
      .replace(/û/g, 'u');
  const wrong = entries.filter(
    ({ id, lemma = '', translit = '' }) =>
      !OTHERWISE_READ.has(id) && plain(translit) !== plain(lemma.split(/[ ־]/).map(transliterated).join('')),
  );
  expect(wrong.map(({ id, lemma, translit }) => `${id} ${lemma} ${translit}`)).toEqual([]);
});

/** The vowels of a word in the order in which they are said. A sheva, which may be silent, is "?". */
function writtenVowels(word: string): string {
  const letters = lettersOf(word);
  return letters
    .map((current, index) => {
      if (isVowel(current, letters[index - 1])) return current.points === DAGESH ? 'u' : 'o';
      if (current.points.includes(SHEVA)) return '?';
      return vowelsOf(current)
        .map(({ sound }) => sound)
        .join('');
    })
    .join('');
}

const SOUNDS = new Map([
  ['aw', 'A'],
  ['ay', 'E'],
  ['ai', 'E'],
  ['ee', 'i'],
  ['oo', 'u'],
]);

/** The same of the way to say it: "aiE" for "ab-ee-ale'". */
function saidVowels(pron: string): string {
  return pron
    .replace(/(?<=[ao]h|aw|oo|o)'-?ee(?= |$)/g, '') // The second sound of a diphthong.
    .split(/[\s'-]+/)
    .map((syllable) => {
      if (/(?<![aeo])[ae][^aeiouwy]+es?$/.test(syllable)) return syllable.includes('a') ? 'E' : 'i';
      const [vowel = ''] = /aw|a[yi]|[aeo]h|ee|oo|o[we]|[aeiou]/.exec(syllable) ?? [];
      return SOUNDS.get(vowel) ?? vowel.charAt(0);
    })
    .join('');
}

/** The consonants of a transliteration, or of the way to say a word, one sign for each that sounds its own. */
const consonantsOf = (text: string) =>
  text
    .toLowerCase()
    .replace(/ç/g, 's')
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/(?<=[aeiou])w|(?<=[ao])y/g, '')
    .replace(/te(?=s'?(?: |$))/g, 't')
    .replace(/t-?s/g, 'z')
    .replace(/ch|kh/g, 'x')
    .replace(/c(?=e)/g, 's')
    .replace(/[qc]/g, 'k')
    .replace(/ph/g, 'f')
    .replace(/[^bdfgklmnprstvxz]/g, '')
    .replace(/(.)\1+/g, '$1');

test('a word is said as it is written', () => {
  const wrong = entries.filter(({ id, lemma = '', translit = '', pron = '' }) => {
    const vowels = writtenVowels(lemma).replaceAll('i', '[ie]').replaceAll('?', '[ei]?');
    const isSaidSo =
      new RegExp(`^${vowels}$`).test(saidVowels(pron)) && consonantsOf(translit) === consonantsOf(pron);
    return !isSaidSo && !OTHERWISE_READ.has(id);
  });
  expect(wrong.map(({ id, lemma, translit, pron }) => `${id} ${lemma} ${translit} ${pron}`)).toEqual([]);
});

test('a word of several syllables has its stress on one, and no other word has any', () => {
  const wrong = entries.filter(({ lemma = '', pron = '' }) => {
    const stresses = pron.split("'").length - 1;
    const isLong = pron.includes('-');
    return /[ ־]/.test(lemma) ? isLong && stresses === 0 : stresses !== Number(isLong);
  });
  expect(wrong.map(({ id, pron }) => `${id} ${pron}`)).toEqual([]);
});

test('what brackets tell of a form stands beside it', () => {
  const wrong = entries.filter(({ derivation = '' }) =>
    /\b(?:or|and) [\u0590-\u05ff ]+; \(/.test(derivation),
  );
  expect(wrong.map(({ id, derivation }) => `${id} ${derivation}`)).toEqual([]);
});

/** A name's sound as far as its spellings agree on it: "Jechdejah" and "Yechdᵉyâhûw", with Mica and Mikah. */
function soundOf(name: string): string {
  const letters = name
    .replace(/[çÇ]/g, 's')
    .replaceAll('ᵉ', '')
    .normalize('NFD')
    .toLowerCase()
    .replace(/[^a-z]/g, '');
  return letters
    .replaceAll('ph', 'f')
    .replaceAll('ch', 'x')
    .replace(/[qc]/g, 'k')
    .replace(/[eijwy]/g, '')
    .replace(/(.)\1/g, '$1')
    .replace(/hu?$/, '');
}

/** Their entries have the name as everybody knows it, a people's as such, or a part of a longer one. */
const OTHERWISE_SPELT = new Set(
  `H62 H63 H358 H426 H760 H763 H798 H832 H1046 H1190 H1408 H1662 H1720 H1721 H1834 H2043 H2074 H2104 H2521 H2769 H3011 H3069
  H3390 H3485 H3691 H3889 H4121 H4610 H4782 H4967 H5482 H5778 H6630 H6678 H6935 H7104 H8507`.split(/\s+/),
);

test('a name is spelt in its entry as the word is written', () => {
  const wrong = entries.flatMap(({ id, translit = '', def = '' }) => {
    const [names] = /^[A-Z][\w'-]+(?: or [A-Z][\w'-]+)*/.exec(def) ?? [];
    const isName = /^[ʼʻ]?\p{Lu}/u.test(translit);
    if (!names || !isName || OTHERWISE_SPELT.has(id)) return [];
    return names.split(' or ').some((name) => soundOf(name) === soundOf(translit))
      ? []
      : `${id} ${names}: ${translit}`;
  });
  expect(wrong).toEqual([]);
});
