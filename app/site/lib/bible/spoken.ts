import { whenNeeded } from '../basics/when-needed';
import { findBook, findBookBeforeNumber } from './book-names';
import { chapterCount } from './books';
import { withSpanishNumbers } from './spanish-numbers';

const CARDINALS =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen';
const ORDINALS =
  'first second third fourth fifth sixth seventh eighth ninth tenth eleventh twelfth thirteenth fourteenth fifteenth sixteenth seventeenth eighteenth nineteenth';
const TENS = 'twenty thirty forty fifty sixty seventy eighty ninety';

const anyOf = (words: string[]) => `(?:${words.join('|')})`;
const NUMBERED = '(?:chapter|verse|psalm)';

/** Most references have none of these words. */
const numberWords = /* @__PURE__ */ whenNeeded(() => {
  const [units, ordinals, tens, tenths] = [CARDINALS, ORDINALS, TENS, TENS.replaceAll('y', 'ieth')].map(
    (words) => words.split(' '),
  ) as [string[], string[], string[], string[]];
  /** "First Corinthians" tells the book, and "the first chapter" where in it. */
  const any = [
    String.raw`\b${anyOf(tens)}(?:[\s-]+${anyOf([...units.slice(0, 9), ...ordinals.slice(0, 9)])})?\b`,
    String.raw`\b${anyOf([...units, ...ordinals.slice(3), ...tenths])}\b`,
    String.raw`\b${anyOf(ordinals.slice(0, 3))}\b(?=\s+${NUMBERED}\b|(?<=\S\s+\S+)\s*$)`,
  ];
  return {
    values: new Map([
      ...[...units.entries(), ...ordinals.entries()].map(([place, word]) => [word, place + 1] as const),
      ...[...tens.entries(), ...tenths.entries()].map(([place, word]) => [word, (place + 2) * 10] as const),
    ]),
    any: new RegExp(any.join('|'), 'gi'),
    /** "Psalm one twenty-one". */
    hundredLeftOut: new RegExp(
      String.raw`(?<=\bpsalms?\s+)one\s+(?=${anyOf([...tens, ...units.slice(9)])}\b)`,
      'gi',
    ),
    /** "One oh five". */
    withZero: new RegExp(String.raw`\bone\s+oh\s+(${anyOf(units.slice(0, 9))})\b`, 'gi'),
  };
});

const numberOf = (word: string): number => numberWords().values.get(word.toLowerCase()) ?? 0;

/** "Twenty-three" as "23", and "twenty-third" as "23th". */
function inDigits(words: string): string {
  const value = words.split(/[\s-]+/).reduce((sum, word) => sum + numberOf(word), 0);
  return /(?:st|nd|rd|th)$/.test(words.toLowerCase()) ? `${value}th` : String(value);
}

const VERSE = '(?:verses?|versos?|vers[ií]culos?|verset(?:s|to)?|vers?|vrs?|vss?|vv?)';
const CHAPTER = '(?:chapters?|chaps?|chp|chpt|chs?|cap[ií]tulos?|cap|chapitres?|kapitel|capitolo)';
const TO = String.raw`(?:(?:(?:up|down|on|through|thru)\s+)?to|through|thru|until|till?|al|(?<=\s)[aà]|hasta(?:\s+el)?|bis)`;
const AND = String.raw`(?:(?:and|plus|y)(?:\s+(?:also|then))?|&|\+)`;
const NUMBER = String.raw`\d+(?:\s*(?:[‐-―−,&-]|${TO}|${AND})\s*(?:(?:${VERSE}|${CHAPTER})[\s.]*)?\d+)*`;
const OF_BOOK = String.raw`\s+(?:of|in|from|de)\s+((?:[1-3]\s*(?:st|nd|rd)?\s+)?\D+?)`;

/** What people say around the numbers, in the order in which they are written. */
const ORDER: [said: RegExp, written: string][] = [
  // A card of the notebook names several chapters so.
  [/(\bChapter \d+)[;,](?=\d+\b(?!:))/g, '$1; '],
  // "The 23rd psalm", "the 23 psalm", "psalm the 23rd".
  [new RegExp(String.raw`(?:\bthe\s+)?\b(\d+)(?:st|nd|rd|th)\s+(${NUMBERED})s?\b`, 'gi'), '$2 $1'],
  [/(?:^|\bthe\s+)(\d+)\s+psalm\b(?!\s*\d)/gi, 'psalm $1'],
  [new RegExp(String.raw`\b(${NUMBERED})s?\s+(?:the\s+)?(\d+)(?:st|nd|rd|th)\b`, 'gi'), '$1 $2'],
  // "Between verses 16 and 18".
  [
    new RegExp(
      String.raw`\b(?:between|entre)\s+(?:(?:the|el|los)\s+)?(${VERSE}[\s.]*\d+)\s+(?:and|y)\b`,
      'gi',
    ),
    '$1 to',
  ],
  // "Chapter 3 verse 16 of John".
  [
    new RegExp(String.raw`\b${CHAPTER}[\s.]*(\d+)[\s,]+${VERSE}[\s.]*(${NUMBER})${OF_BOOK}\s*$`, 'gi'),
    '$3 $1:$2',
  ],
  // "Chapter 3 of John", "verse 16 of John 3".
  [
    new RegExp(
      String.raw`(?:\bthe\s+)?\b(?:chapters?|cap[ií]tulos?)\s+(${NUMBER})${OF_BOOK}(?=\s*(?:$|[\d,;&:\n]|\b(?:and|y|verses?)\b))`,
      'gi',
    ),
    '$2 $1',
  ],
  [
    new RegExp(
      String.raw`(?:\bthe\s+)?\b(?:(?:verses?|vers[ií]culos?)\b|vss?\b\.?|vv?\b\.?)\s+(${NUMBER})${OF_BOOK}\s*(\d+)(?![\d:])`,
      'gi',
    ),
    '$2 $3:$1',
  ],
];

/** The translation, which often comes along when a reference is copied. */
const TRANSLATION =
  /(?<=\d)\s*[([]?(n?kjv|niv|esv|n?asb?|nlt|n?rsv|csb|net|web|amp|msg|rvr?(?:1960)?)[)\]]?$/i;

/** "NIV" of "John 3:16 (NIV)": the translation that is asked for, unless it is the one that is here. */
export function otherTranslationIn(typed: string): string | undefined {
  const name = TRANSLATION.exec(typed.trim())?.[1]?.toUpperCase();
  return name === 'KJV' ? undefined : name;
}

/** What people say between the numbers, and the sign that stands for it. */
const SPOKEN: [words: RegExp, sign: string][] = [
  // "From John 3:16 to John 3:18".
  [/^(?:from|desde)\s+(?=(?:[1-3]\s*)?\p{L}+\.?\s*\d)/iu, ''],
  // "Juan 3 del 16 al 18"
  [
    /(?<=\d)[\s,]*(?:from|del|desde(?:\s+el)?)\s+(?=\d+\s*(?:[‐-―−-]|(?:to|through|thru|until|al?|hasta)\b))/gi,
    ':',
  ],
  [
    new RegExp(
      String.raw`(?<=\d)[\s,]*(?:(?:from|del|desde(?:\s+el)?)\s+)?${VERSE}[\s.]*(?:del\s+)?(?=\d)`,
      'gi',
    ),
    ':',
  ],
  // Behind a verse, another is often called one, too: "verse 1 to verse 6", "3:16 and v. 18".
  [
    new RegExp(
      String.raw`(?<=[:.,‐-―−-]\s*\d{1,3}[a-d]?)[\s,]*(\s(?:${TO}|${AND})|[‐-―−&+-])\s*(?:(?:the|el)\s+)?${VERSE}[\s.]*(?=\d)`,
      'giu',
    ),
    '$1 ',
  ],
  // "Genesis 1 and chapter 3" has no verse.
  [new RegExp(String.raw`(?<=\d)[\s,]*${AND}\s*(?:(?:the|el)\s+)?${CHAPTER}[\s.]*(?=\d)`, 'gi'), '; '],
  [new RegExp(String.raw`(?<=\D)(?<!\b[1-3] ?)(?:(?<=\p{L}),\s*)?\b${CHAPTER}[\s.]*(?=\d)`, 'giu'), ' '],
  [new RegExp(String.raw`(?<=\d)[\s,]*${TO}\s*(?=\d|(?<=\s)\p{L}[\p{L}\s.]*\d)`, 'giu'), '-'],
  // "Matthew 5 and 7" are chapters.
  [new RegExp(String.raw`(?<=\p{L}\.?\s*\d{1,3})\s*${AND}\s*(?=\d)`, 'giu'), '; '],
  [new RegExp(String.raw`(?<=\d),?\s*${AND}\s*(?=\d)`, 'gi'), ', '],
  // "John 3/16"
  [/(?<=\p{L}\.?\s*\d{1,3})\/(?=\d{1,3}(?![\d/]))/gu, ','],
  // What a scholar adds: "1 Pet. 2:4–10, esp. v. 9".
  [
    /(?<=\d)[\s,;(]*\besp(?:ecially)?\b[\s.]*(?:(?:verses?|vss?|vv?)\b[\s.]*)?\d+(?:\s*[‐-―−,&-]\s*\d+(?!\d|\s*\p{L}))*(?!\d|\s*[:.]\s*\d)\)?/giu,
    '',
  ],
  // "And the following" amid a list of verses.
  [/(?<=\d\s*[:.\s]\s*\d{1,3})\s*ff?\.?(?=\s*[,;&]\s*\d)/gi, ''],
  [TRANSLATION, ''],
];

/**
 * Chapters of an older print: "I Corinthians xiii", "Acts ix. 36", "Gal. v. 22". A letter alone may be a word, and stands for
 * "verse" in "esp. v. 9".
 */
const ROMAN_CHAPTER =
  /(?<=\p{L}{2}\.?\s+)(?=[clxvi]{2}|[clxi]\s*[.:]\s*\d|(?<=(?:^|;)\s*(?:[1-3i]+\s+)?\p{L}+(?:\.|(?<=\p{L}{3}))\s+)[clxvi][.\s]+\d)(c?)(xc|xl|l?x{0,3})(ix|iv|v?i{0,3})(?=\s*(?:$|[.:;‐-―−-]|,(?!\s*\d+:))|\s+\d)/giu;
/** "Thessalonians II, 3:10", "Corinthians II 5:17", and also "Thesalonians 1 5:17". */
const NUMBER_AFTER_BOOK =
  /^\s*(\p{L}{5,}|john(?=\s+\S+\s*,\s*\d+:))\s+(i{1,3}|[1-3](?=[\s,]+\d+:))[\s,]+(?=\d)/iu;

function withNumberFirst(written: string, name: string, number: string): string {
  return findBookBeforeNumber(`1 ${name}`, '1:1') ? `${number} ${name} ` : written;
}

/** "Jude verse 24": there is no other chapter. */
const ONLY_VERSE =
  /^(\s*(?:(?:2|3|ii|iii|second|third)\s*john|phile\w*|ob[ae]d\w*|jude))\s+(?:verses?|vv?|vss?)[\s.]*(?=\d)/i;

/** "Paul's second letter to Timothy": the name that tells its book is the other one. */
const BY_PAUL = /\b(?:(?:saint|st\.?)\s+)?paul['’]?s\s+(?=(?:\S+\s+)?(?:letter|epistle)\s+to\b)/gi;
/** "John's gospel", "Peter's first letter", "Solomon's song". */
const OF_WRITER =
  /\b([a-z]{3,12}?)(?:['’]s?|s)\s+((?:first|second|third|1st|2nd|3rd)\s+)?(gospel|letter|epistle|book|prophecy|revelation|song)\b/gi;

function withWriterLast(said: string, writer: string, number = '', kind: string): string {
  const isBook = [writer, `1 ${writer}`, `${kind} of ${writer}`].some(findBook);
  return isBook ? `${number}${kind} of ${writer}` : said;
}

const LAST_CHAPTER = /\b(?:last|final)\s+chapter(?=\s+(?:of|in)\s+([1-3]?\D+)$)/i;

function withItsNumber(said: string, name: string): string {
  const book = findBookBeforeNumber(name, '1');
  return book ? `chapter ${chapterCount(book)}` : said;
}

const ROMAN = new Map(Object.entries({ c: 100, l: 50, x: 10, v: 5, i: 1 }));

function romanInDigits(written: string): string {
  const values = [...written.toLowerCase()].map((letter) => ROMAN.get(letter) ?? 0);
  return String(
    values.reduce((sum, value, at) => (value < (values[at + 1] ?? 0) ? sum - value : sum + value), 0),
  );
}

/** As most references are stored or printed. A list may have thousands. "Ch. 3" may be a chapter, and "Peter 1 5:7" a letter. */
const IS_WRITTEN = /^(?:[1-3] )?[A-Z][a-z]+(?:(?<!^C[a-z]+)\.)? (?![1-3] \d+:)[\d:, –-]+$/;

/** A reference as it is said, in the form in which it is written: "the twenty-third psalm, verse four" as "psalm 23:4". */
export function asWritten(typed: string): string {
  if (IS_WRITTEN.test(typed)) return typed;
  const { any, hundredLeftOut, withZero } = numberWords();
  const digits = withSpanishNumbers(typed)
    .replace(NUMBER_AFTER_BOOK, withNumberFirst)
    .replace(ONLY_VERSE, '$1 1:')
    .replace(BY_PAUL, '')
    .replace(OF_WRITER, withWriterLast)
    .replace(LAST_CHAPTER, withItsNumber)
    .replace(ROMAN_CHAPTER, romanInDigits)
    .replace(hundredLeftOut, 'one hundred ')
    .replace(/\bfourt(?=y|ieth)/gi, 'fort')
    .replace(withZero, (_, unit) => String(100 + numberOf(unit)))
    .replace(any, inDigits)
    .replace(
      /(?<!\d\s+)\b(?:(?:1|a)\s+)?hundred(th)?\b(?:\s+(?:and\s+)?(\d{1,2})(?!\d))?/gi,
      (_, th = '', rest = 0) => String(100 + Number(rest)) + th,
    );
  if (!/\d/.test(digits)) return digits;
  return [...ORDER, ...SPOKEN].reduce((text, [said, written]) => text.replace(said, written), digits);
}
