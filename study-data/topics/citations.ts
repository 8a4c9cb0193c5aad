import { books } from '../../app/site/lib/bible/books';
import { type TopicRef, topicRef } from '../../app/site/topics/core/topic-files';

/** The number of verses of a chapter; 0 when the book has no such chapter. */
export type VerseCount = (book: string, chapter: number) => number;

/** The books in their order, as Nave's abbreviates them. */
const ABBREVIATIONS = [
  'Ge Ex Le Nu|Num De Jos Jud Ru 1Sa 2Sa 1Ki 2Ki 1Ch 2Ch Ezr Ne|Neh Es Job Ps Pr Ec So Isa Jer La Eze Da Ho|Hos Joe',
  'Am Ob Jon Mic Na Hab Zep Hag Zec Mal',
  'Mt Mr Lu Joh Ac Ro 1Co 2Co Ga Eph Php Col 1Th 2Th 1Ti 2Ti Tit Phm Heb Jas 1Pe 2Pe 1Jo|1Joh 2Jo 3Jo Jude Re',
].flatMap((line) => line.split(' '));

const BOOK_IDS = new Map(
  books.flatMap(({ id }, index) => (ABBREVIATIONS[index]?.split('|') ?? []).map((name) => [name, id])),
);

const BOOK = `(?:${ABBREVIATIONS.join('|')})`;
const NUMBERS = String.raw`\d+(?::\d+)?(?:-\d+)?\b`;
/** A row of citations: "Ex 6:16-20; Jos 21:4,10; with 22; 23". */
const CITATIONS = new RegExp(
  String.raw`\b${BOOK} ${NUMBERS}(?:[;,.]? ?(?:with )?(?:${BOOK} )?${NUMBERS})*`,
  'g',
);
const CITATION = new RegExp(String.raw`(, ?)?(?:\b(${BOOK}) )?(\d+)(?::(\d+))?(?:-(\d+))?`, 'g');

/**
 * Parts a line into its words and the passages that it cites. Those that the Bible lacks are left out.
 *
 * The module links its citations too, but often wrongly: it takes "Son of Micah 2Ch 34:20" for Micah 2, and every
 * verse of Jude for the first. So they are read from the text.
 */
export function readCitations(line: string, verseCount: VerseCount): { words: string; refs: TopicRef[] } {
  const refs: TopicRef[] = [];
  const words = line.replace(CITATIONS, (citations: string, at: number) => {
    refs.push(...passages(citations, verseCount));
    const isInSentence = /[A-Za-z]/.test(line.slice(at + citations.length));
    return isInSentence ? citations : '';
  });
  return { words: words.replace(/[\s;,:]+$|\s\.$/, ''), refs };
}

function passages(citations: string, verseCount: VerseCount): TopicRef[] {
  const refs: TopicRef[] = [];
  let book = '';
  let chapter = 0;
  let verse: number | undefined;
  for (const [, comma, abbreviation = '', first, second, last] of citations.matchAll(CITATION)) {
    book = BOOK_IDS.get(abbreviation) ?? book;
    // A number by itself is another verse after "3:16," and a chapter anywhere else.
    if (second) [chapter, verse] = [Number(first), Number(second)];
    else if (comma && verse && !abbreviation) verse = Number(first);
    else [chapter, verse] = [Number(first), undefined];

    const count = verseCount(book, chapter);
    if ((verse ?? 1) <= count) refs.push(topicRef(book, chapter, verse, Math.min(Number(last ?? 0), count)));
  }
  return refs;
}
