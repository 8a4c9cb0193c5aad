import { countWords, plainText } from './rich-text/plain';
import type { Doc, RichText, VerseQuote } from './types';

/** The four ways in which a document is written. */
export type Layout = 'sections' | 'quickpoints' | 'devotional' | 'teaching';

export const LAYOUTS: Layout[] = ['sections', 'quickpoints', 'devotional', 'teaching'];

/** "standard", "soap" and any style that isn't known are written in sections. */
export function layoutOf({ writingStyle }: Pick<Doc, 'writingStyle'>): Layout {
  return LAYOUTS.find((layout) => layout === writingStyle) ?? 'sections';
}

/** The parts of a devotional in which the writer writes. */
export const DEVOTIONAL_FIELDS = ['openingThought', 'deeperLook', 'personalChallenge', 'prayer'] as const;

/** One place in a document at which the writer writes. */
export interface RichField {
  value: RichText;
  /** Puts a text into the document, which changes in place. */
  write(value: RichText): void;
}

/** As much of a document as its layouts show. */
type Texts = Pick<
  Doc,
  'writingStyle' | 'sections' | 'quickPoints' | 'preachingTitle' | 'devotional' | 'teachingOutline'
>;

/** What a document shows in one layout, in the order in which it is read. */
export interface Contents {
  /** The titles of its sections or points. */
  titles: string[];
  fields: RichField[];
  verses: VerseQuote[];
}

export function contentsOf(doc: Texts, layout = layoutOf(doc)): Contents {
  const { sections, quickPoints, devotional, teachingOutline: outline } = doc;
  const around = (parts: { title: string; verses: VerseQuote[] }[], fields: RichField[]) => ({
    titles: parts.map(({ title }) => title),
    fields,
    verses: parts.flatMap(({ verses }) => verses),
  });
  switch (layout) {
    case 'sections':
      return around(
        sections,
        sections.map((section) => field(section, 'notes')),
      );
    case 'quickpoints':
      return around(
        [{ title: doc.preachingTitle, verses: [] }, ...quickPoints],
        quickPoints.flatMap(({ bullets }) => fieldsOf(bullets)),
      );
    case 'devotional':
      return {
        titles: [],
        fields: DEVOTIONAL_FIELDS.map((name) => field(devotional, name)),
        verses: devotional.keyVerse.ref ? [devotional.keyVerse] : [],
      };
    case 'teaching':
      return around(outline.points, [
        field(outline, 'introduction'),
        ...outline.points.map((point) => field(point, 'body')),
        field(outline, 'conclusion'),
        ...fieldsOf(outline.reviewQuestions),
      ]);
  }
}

export function field<Name extends string | number>(
  record: Record<NoInfer<Name>, RichText>,
  name: Name,
): RichField {
  return {
    value: record[name],
    write(value) {
      record[name] = value;
    },
  };
}

export function fieldsOf(values: RichText[]): RichField[] {
  return values.map((_, index) => field(values, index));
}

/** The words of the rich fields that the document shows. Titles and attached verses don't count. */
export function wordCount(doc: Doc): number {
  return contentsOf(doc).fields.reduce((sum, { value }) => sum + countWords(value), 0);
}

const WORDS_A_MINUTE = 150;

export function readingMinutes(words: number): number {
  return Math.max(1, Math.round(words / WORDS_A_MINUTE));
}

/** What the document shows below its head, for searching and for previews: titles, then texts, then references. */
export function docText(doc: Doc): string {
  const { titles, fields, verses } = contentsOf(doc);
  const texts = [...titles, ...fields.map(({ value }) => plainText(value)), ...verses.map(({ ref }) => ref)];
  return texts.filter(Boolean).join('\n\n');
}

/** All by which a document is found. */
export function foundBy(doc: Doc): string {
  const { title, theme, mainText, series, speaker, gift, tags } = doc;
  return [title, theme, mainText, series, speaker, gift, ...tags, docText(doc)].join('\n');
}

/** Whether nothing is written in any layout. The titles of sections don't count, for those come with a template. */
export function isDocEmpty(doc: Doc | null | undefined): boolean {
  if (!doc) return true;
  return LAYOUTS.every((layout) => {
    const { titles, fields, verses } = contentsOf(doc, layout);
    const texts = [...(layout === 'sections' ? [] : titles), ...fields.map(({ value }) => plainText(value))];
    return verses.length === 0 && texts.every((text) => !text.trim());
  });
}
