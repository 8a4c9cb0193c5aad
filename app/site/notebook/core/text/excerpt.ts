import { oneLine } from '../../../lib/basics/wording';
import { isEnvelope } from '../envelope';
import type { NotebookNote } from '../types';
import { isRule, withoutSigns } from './markdown';

/** How many characters of a note are read for a line or two about it. */
const ENOUGH_FOR_EXCERPT = 600;

/** A note's first words, in one line, for any list that shows what it is about. A locked one has none to show. */
export function excerptOf({ body, encrypted }: Pick<NotebookNote, 'body' | 'encrypted'>): string {
  if (encrypted || isEnvelope(body)) return '';
  const lines = withoutSigns(body.trimStart().slice(0, ENOUGH_FOR_EXCERPT))
    .split('\n')
    .filter((line) => !isRule(line))
    .map((line) => line.replace(/^\s*•\s+/, ''));
  return oneLine(lines.join(' '));
}
