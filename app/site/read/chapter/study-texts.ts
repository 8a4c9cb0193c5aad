import type { StudyArticle } from '../../bible/articles';
import type { BookIntro } from '../../bible/intros';

// These texts come from the page's data scripts, which run before. Where one couldn't be loaded, its part is left out.

export function studyNoteFor(canonical: string): string | undefined {
  return typeof BIBLE_NOTES === 'undefined' ? undefined : BIBLE_NOTES[canonical];
}

export function introductionTo(bid: string): BookIntro | undefined {
  return typeof BIBLE_INTROS === 'undefined' ? undefined : BIBLE_INTROS[bid];
}

export function studyArticles(): StudyArticle[] {
  return typeof BIBLE_ARTICLES === 'undefined' ? [] : BIBLE_ARTICLES;
}
