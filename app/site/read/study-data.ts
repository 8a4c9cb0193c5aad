/** What the page's data scripts may have brought: constants of the page, reached by their bare names. */
declare const BIBLE_NOTES: Record<string, string>;
declare const BIBLE_INTROS: Record<string, BookIntro>;
declare const BIBLE_ARTICLES: StudyArticle[];

export interface BookIntro {
  t: string;
  n: string;
}

export interface StudyArticle {
  id: string;
  t: string;
  b: string;
}

export function studyNoteFor(canonical: string): string | undefined {
  return typeof BIBLE_NOTES === 'undefined' ? undefined : BIBLE_NOTES[canonical];
}

export function introductionTo(bid: string): BookIntro | undefined {
  return typeof BIBLE_INTROS === 'undefined' ? undefined : BIBLE_INTROS[bid];
}

export function studyArticles(): StudyArticle[] {
  return typeof BIBLE_ARTICLES === 'undefined' ? [] : BIBLE_ARTICLES;
}
