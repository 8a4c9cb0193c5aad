import { type Book, books, chapterCount, chapterName, englishName } from '../../lib/bible/books';
import { firstReference } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { CHRONOLOGICAL_HIGHLIGHTS } from './chronological';
import { customPlanById, planById } from './plans';
import type { ReadingPlanState } from './types';

export interface ChapterRef {
  /** The book's code. */
  b: string;
  c: number;
}

const GOSPELS = ['MAT', 'MRK', 'LUK', 'JHN', 'ACT'];
const PSALMS_A_DAY = 5;

/** A book's name before a chapter: one reads "Psalm 23" in the book of Psalms. */
const citedName = (id: string) => (id === 'PSA' ? 'Psalm' : englishName(id));

/** Chapters as references, with those joined that follow each other: "Job 42", "Psalm 1–2". */
export function refsOf(chapters?: ChapterRef[] | null): string[] {
  const runs: { b: string; first: number; last: number }[] = [];
  for (const { b, c } of chapters ?? []) {
    const run = runs.at(-1);
    if (run?.b === b && run.last + 1 === c) run.last = c;
    else runs.push({ b, first: c, last: c });
  }
  return runs.map(
    ({ b, first, last }) => chapterName(b, first, citedName(b)) + (last > first ? `–${last}` : ''),
  );
}

/** A day's share of the chapters of these books, spread evenly. */
function divideChapters(read: Book[], days: number, day: number): string[] {
  const chapters = read.flatMap((book) =>
    Array.from({ length: chapterCount(book) }, (_, index) => ({ b: book.id, c: index + 1 })),
  );
  const startOf = (index: number) => Math.floor((index * chapters.length) / days);
  return refsOf(chapters.slice(startOf(day), startOf(day + 1)));
}

/** A day's proverbs and psalms. This plan has no end: the Psalms begin again every 30 days. */
function psalmsAndProverbs(day: number): string[] {
  const first = ((PSALMS_A_DAY * day) % 150) + 1;
  return [`Proverbs ${Math.min(31, day + 1)}`, `Psalm ${first}–${first + PSALMS_A_DAY - 1}`];
}

/** The address at which a reading opens: none where the user's own words for a day name no passage. */
export function readingLink(reading: string): string | undefined {
  return firstReference(reading) && readerLink(reading);
}

/** What is to be read on a day of a plan, counted from 0. */
export function planDay(state: ReadingPlanState, planId: string, day: number): string[] {
  const plan = planById(state, planId);
  if (!plan || !(day >= 0)) return [];
  const shareOf = (isRead: (book: Book) => boolean) => divideChapters(books.filter(isRead), plan.days, day);
  switch (plan.kind) {
    case 'seq_full':
      return shareOf(() => true);
    case 'seq_nt':
      return shareOf(({ test }) => test === 'NT');
    case 'seq_gospels':
      return shareOf(({ id }) => GOSPELS.includes(id));
    case 'psalms_proverbs':
      return psalmsAndProverbs(day);
    case 'chron_curated':
      return [...(CHRONOLOGICAL_HIGHLIGHTS[day] ?? [])];
    case 'custom': {
      const reading = customPlanById(state, planId)?.days[day]?.reading.trim();
      return reading ? [reading] : [];
    }
  }
}
