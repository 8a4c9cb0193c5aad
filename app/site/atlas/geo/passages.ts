import type { PlaceIndexEntry, RefToken, ScoredPlace } from '../core/records';
import { withoutRemark } from '../core/ref-links';

/** Each book as it is compared, and its other spellings. */
const BOOKS = `
  Gen, Ge, Genesis; Exod, Exo, Ex, Exodus; Lev, Le, Leviticus; Num, Nu, Numbers; Deut, Dt, Deuteronomy;
  Josh, Jos, Joshua; Judg, Jdg, Judges; Ruth, Rut; 1Sam, 1Sa, 1 Samuel; 2Sam, 2Sa, 2 Samuel; 1Kgs, 1Ki, 1 Kings;
  2Kgs, 2Ki, 2 Kings; 1Chr, 1Ch, 1 Chronicles; 2Chr, 2Ch, 2 Chronicles; Ezra, Ezr; Neh, Nehemiah; Esth, Est, Esther;
  Job; Ps, Psa, Psalm, Psalms; Prov, Pro, Pr, Proverbs; Eccl, Ecc, Ecclesiastes; Song, Song of Solomon, SOS;
  Isa, Is, Isaiah; Jer, Jeremiah; Lam, Lamentations; Ezek, Eze, Ezekiel; Dan, Da, Daniel; Hos, Hosea; Joel, Joe;
  Amos, Am; Obad, Ob, Obadiah; Jonah, Jon; Mic, Micah; Nah, Nahum; Hab, Habakkuk; Zeph, Zep, Zephaniah; Hag, Haggai;
  Zech, Zec, Zechariah; Mal, Malachi;
  Matt, Mat, Mt, Matthew; Mark, Mar, Mk; Luke, Luk, Lk; John, Jn; Acts, Act; Rom, Ro, Romans; 1Cor, 1Co, 1 Corinthians;
  2Cor, 2Co, 2 Corinthians; Gal, Galatians; Eph, Ephesians; Phil, Php, Philippians; Col, Colossians;
  1Thess, 1Th, 1 Thessalonians; 2Thess, 2Th, 2 Thessalonians; 1Tim, 1Ti, 1 Timothy; 2Tim, 2Ti, 2 Timothy; Titus, Tit;
  Phlm, Philemon, Phm; Heb, Hebrews; Jas, Jam, James; 1Pet, 1Pe, 1 Peter; 2Pet, 2Pe, 2 Peter; 1John, 1Jn; 2John, 2Jn;
  3John, 3Jn; Jude; Rev, Re, Revelation`;

const keyOf = (spelling: string) => spelling.toLowerCase().replace(/[\s.]/g, '');

const BOOK_ALIASES = new Map(
  BOOKS.split(';').flatMap((row) => {
    const spellings = row.trim().split(', ');
    return spellings.map((spelling) => [keyOf(spelling), spellings[0]]);
  }),
);

const BOOK = /^[123]?\s*[A-Za-z][A-Za-z.]*(?:\s+of\s+[A-Za-z]+)?/;
const CHAPTER = /^(\d+)\s*(?::(.*))?$/s;

/** A piece whose chapter has another form than "8" or "8:…", such as "3–6", names its book alone. */
export function parseRefTokens(ref: unknown): RefToken[] {
  const tokens: RefToken[] = [];
  for (const piece of String(ref ?? '').split(';')) {
    const raw = withoutRemark(piece);
    const written = BOOK.exec(raw)?.[0] ?? '';
    const book = written ? (BOOK_ALIASES.get(keyOf(written)) ?? written) : tokens.at(-1)?.book;
    if (!raw || !book) continue;
    const [, chapter = 0, list = ''] = CHAPTER.exec(raw.slice(written.length).trim()) ?? [];
    const verses = list.match(/\d+/g)?.map(Number) ?? [];
    tokens.push({
      book,
      chapter: Number(chapter),
      verseStart: verses[0] ?? 0,
      verseEnd: verses.at(-1) ?? 0,
      raw,
    });
  }
  return tokens;
}

export function placesForPassage(passage: string, index: PlaceIndexEntry[]): ScoredPlace[] {
  if (!Array.isArray(index)) return [];
  const asked = parseRefTokens(passage);
  return index.flatMap((entry) => {
    const scores = parseRefTokens(entry?.ref).flatMap((own) => asked.map((token) => score(token, own)));
    const best = Math.max(0, ...scores);
    return best > 0 ? { ...entry, _score: best } : [];
  });
}

function score(a: RefToken, b: RefToken): number {
  if (a.book !== b.book) return 0;
  if (a.chapter === 0 || b.chapter === 0) return 1;
  if (a.chapter !== b.chapter) return 0;
  const first = ({ verseStart }: RefToken) => verseStart || 1;
  const last = ({ verseStart, verseEnd }: RefToken) => verseEnd || verseStart || Infinity;
  return Math.max(first(a), first(b)) <= Math.min(last(a), last(b)) ? 3 : 2;
}
