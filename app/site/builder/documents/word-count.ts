/*
 * Shows how many words the open document has and about how long they take to read, and empties
 * both places where no document is open or no word is written.
 */
import { counted } from '../../lib/basics/wording';
import { elementById, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readingMinutes, wordCount } from '../core/contents';
import { currentDoc } from './state';

export function updateWordCount(): void {
  const doc = currentDoc();
  const words = doc ? wordCount(doc) : 0;
  render(words > 0 ? phrase(counted(words, 'word')) : '', elementById('metaWords'));
  render(words > 0 ? `≈${readingMinutes(words)} min` : '', elementById('metaTime'));
}
