import { books } from '../../lib/bible/books';
import { contentsOf, layoutOf } from './contents';
import { kindLabel } from './kinds';
import { countWords } from './rich-text/plain';
import type { Doc, VerseQuote } from './types';

export interface CoveragePart {
  label: string;
  kind: string;
  wc: number;
  verses: number;
}

export interface CoverageSummary {
  totalWC: number;
  totalVerses: number;
  /** How many references each book has, by its name as they spell it. */
  books: Record<string, number>;
  refs: { ref: string; section: string }[];
  parts: CoveragePart[];
}

const wordsOf = (...values: string[]) => values.reduce((sum, value) => sum + countWords(value), 0);
const numbered = (name: string, index: number, title: string) =>
  `${name} ${index + 1}${title && `: ${title}`}`;

/** Counts words and verses. Sections count where they are shown; points, teaching and devotion wherever written. */
export function collect(doc?: Doc | null): CoverageSummary {
  // The books have no prototype, for a reference may read "constructor".
  const summary: CoverageSummary = {
    totalWC: 0,
    totalVerses: 0,
    books: Object.create(null),
    refs: [],
    parts: [],
  };
  if (!doc) return summary;

  function addPart(
    label: string,
    kind: string,
    wc: number,
    verses: VerseQuote[] = [],
    section = label,
  ): void {
    summary.totalWC += wc;
    summary.parts.push({ label, kind, wc, verses: verses.length });
    for (const ref of verses.map((verse) => verse.ref.trim()).filter(Boolean)) {
      const book = ref.replace(/\s+\d.*/s, '');
      summary.totalVerses++;
      summary.books[book] = (summary.books[book] ?? 0) + 1;
      summary.refs.push({ ref, section });
    }
  }

  const layout = layoutOf(doc);
  for (const { title, kind, notes, verses } of layout === 'sections' ? doc.sections : []) {
    addPart(title || kindLabel(kind) || 'Section', kind, wordsOf(notes), verses);
  }

  if (layout === 'quickpoints' || doc.quickPoints.length > 0) {
    summary.totalWC += wordsOf(doc.preachingTitle);
    for (const [index, { title, bullets, verses }] of doc.quickPoints.entries()) {
      addPart(numbered('Point', index, title), 'quickpoint', wordsOf(...bullets), verses);
    }
  }

  const { introduction, points, conclusion, reviewQuestions } = doc.teachingOutline;
  if (
    layout === 'teaching' ||
    points.length > 0 ||
    introduction ||
    conclusion ||
    reviewQuestions.length > 1
  ) {
    if (introduction) addPart('Introduction', 'teaching-intro', wordsOf(introduction));
    for (const [index, { title, body, verses }] of points.entries()) {
      addPart(numbered('Teaching Point', index, title), 'teaching-point', wordsOf(body), verses);
    }
    if (conclusion) addPart('Conclusion', 'teaching-concl', wordsOf(conclusion));
    summary.totalWC += wordsOf(...reviewQuestions);
  }

  const { fields, verses: keyVerses } = contentsOf(doc, 'devotional');
  const texts = fields.map(({ value }) => value);
  if (layout === 'devotional' || keyVerses.length > 0 || texts.some(Boolean)) {
    addPart('Devotional', 'devotional', wordsOf(...texts), keyVerses, 'Key Verse');
    summary.totalWC += wordsOf(...keyVerses.map(({ txt }) => txt));
  }
  return summary;
}

/** Names of books in the Bible's order. What is no book's name comes last, by the alphabet. */
export function byTestament(names: string[]): Record<'OT' | 'NT' | 'other', string[]> {
  const within = (testament: string) =>
    books
      .filter(({ test }) => test === testament)
      .flatMap(({ name }) => (name === 'Psalms' ? ['Psalm', name] : name))
      .filter((name) => names.includes(name));
  const [OT, NT] = [within('OT'), within('NT')];
  const other = names.filter((name) => !OT.includes(name) && !NT.includes(name));
  return { OT, NT, other: other.sort((a, b) => a.localeCompare(b)) };
}
