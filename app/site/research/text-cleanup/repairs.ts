type Repair = [pattern: RegExp, replacement: string | ((...groups: string[]) => string)];

/** Words that scanning splits, with a plus sign where the space stands. */
const SPLIT_SMALL_WORDS = 't+he th+e wh+en wh+ich wh+o th+at th+is th+ese th+ere';
const SPLIT_COMMON_WORDS = 'wi+th fr+om ha+ve ha+s ha+d ge+t be+en wa+s we+re hi+m hi+s yo+u yo+ur wo+rd';
const SPLIT_HOLY_NAMES = 'Go+d Lo+rd Je+sus Chri+st Spi+rit Ho+ly Gho+st';
const SPLIT_LONG_WORDS =
  'hu+sband hu+sbands su+bmit sub+mit thro+ugh thr+ough po+wer salva+tion fai+th pra+yer chi+ldren ' +
  'bapt+ism bapt+ize corre+ction repro+of doc-+trine';

const OCR_SUBS: Repair[] = [
  [/\bin[·•‧]\s*/g, 'in'],
  [/(?<=[a-z])~(?=[a-z])/gi, ''],
  // The s of "God's house" is no lone letter. The apostrophe may come escaped.
  [/(?<!['’]|&#39;)\b([a-z])\s+([a-z]{2,})\b/gi, joinLoneLetter],
  [/\bt\s+h\s*e\b/g, 'the'],
  ...joined(SPLIT_SMALL_WORDS, 'g'),
  ...joined(SPLIT_COMMON_WORDS, 'gi'),
  ...joined(SPLIT_HOLY_NAMES, 'g'),
  ...joined(SPLIT_LONG_WORDS, 'gi'),
  [/\bin[·•‧-]\s*struction\b/gi, 'instruction'],
  [/\ben[·•‧-]\s*dued\b/gi, 'endued'],
  [/(?<=[a-z])[·•‧](?=[a-z])/gi, ''],
];

function joined(words: string, flags: string): Repair[] {
  return words
    .split(' ')
    .map((word) => [new RegExp(`\\b${word.replace('+', '\\s+')}\\b`, flags), word.replace(/\W/g, '')]);
}

/** Joins a lone letter to what follows: "y ou", but not "I hope". A, I and O only join with what begins no word. */
function joinLoneLetter(whole: string, letter: string, rest: string): string {
  const isWord = /[AaIO]/.test(letter);
  const broken = isWord ? /^(nd|nto)/ : /^(ou|ea|ere|ith|hich|hen|hat|ho|ill|as|is|in|nd|nto)/;
  return rest === rest.toLowerCase() && broken.test(rest) ? letter + rest : whole;
}

function repair(text: string): string {
  let result = text.replace(/[\u00a0\u2000-\u200b\u202f\u205f\u3000]/g, ' ');
  for (const [pattern, replacement] of OCR_SUBS) result = result.replace(pattern, replacement as string);
  return (
    result
      .replace(/[ \t]{2,}/g, ' ')
      .replace(/\n{3,}/g, '\n\n')
      // The text comes escaped: the semicolon of an entity is no punctuation.
      .replace(/(&#?\w+;)|([.,;:!?])(?=[A-Z])/g, (_, entity?: string, mark?: string) => entity ?? `${mark} `)
  );
}

export function clean(text: string): string {
  return typeof text === 'string' ? repair(text).trim() : (text ?? '');
}

/** Repairs a search snippet, whose `<b>` highlights stay untouched. */
export function cleanHtml(snippet: string): string {
  if (typeof snippet !== 'string') return snippet ?? '';
  return snippet
    .replace(/<b>[^<]*<\/b>|[^<]+/g, (piece) => (piece.startsWith('<') ? piece : repair(piece)))
    .trim();
}
