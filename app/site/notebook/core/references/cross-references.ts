import { phrase } from '../../../lib/page/translate';
import type { NotebookNote } from '../types';
import { shownName } from './cards';

type Referring = Pick<NotebookNote, 'crossRefs'>;

/** A note's cross-references in words, with why its writer has noted each. `sign` makes a passage stand out. */
export const crossRefLines = ({ crossRefs = [] }: Referring, sign = ''): string[] =>
  crossRefs.map((card) => {
    const because = card.reason && ` — ${card.reason}`;
    return `${sign}${shownName(card)}${sign}${because}`;
  });

/** The same as the last part of a text, where a note becomes something that has no other place for them. Empty without any. */
export function crossRefSection(note: Referring): string {
  const lines = crossRefLines(note, '**');
  return lines.length > 0 ? `## ${phrase('Cross-References')}\n\n${lines.join('\n\n')}` : '';
}
