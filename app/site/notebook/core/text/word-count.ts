import { countWords } from '../../../lib/basics/wording';
import { isRule } from './markdown';
import { signOf } from './signs';

/** The words of a note. Its bullets, numbers and rules are none. */
export function countNoteWords(text: string): number {
  const wordsIn = (line: string) => (isRule(line) ? 0 : countWords(line.slice(signOf(line).length)));
  return text.split('\n').reduce((sum, line) => sum + wordsIn(line), 0);
}
