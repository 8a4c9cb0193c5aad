import {
  type Direction,
  directionInField,
  directionInList,
  directionOfLines,
} from '../../../lib/basics/direction';
import { parseMarkdown, type Run } from './markdown';
import { isItem } from './signs';

/** How a line runs, where its own words don't tell that. */
export interface Course {
  /** How its words run. */
  direction?: Direction;
  /** From which side it begins, where that isn't the one from which its words run. */
  side?: Direction;
}

/** The courses of a text's lines, but for blank ones: points stand at the same side as in the preview. */
export function coursesIn(body: string): Course[] {
  const inField = directionInField(body);
  const wordsOf = (runs: Run[]) => runs.map((run) => run.text).join('');
  return parseMarkdown(body).flatMap((block): Course | Course[] => {
    if (block.kind === 'list') {
      const items = block.items.map(({ runs }) => wordsOf(runs));
      const side = directionOfLines(items.join('\n')) ?? 'ltr';
      return items.map((words) => ({ direction: directionInList(words, side), side }));
    }
    const words = block.kind === 'paragraph' ? wordsOf(block.runs) : '';
    return isItem(words) ? { direction: inField(words) } : {};
  });
}
