import { hash32 } from '../../lib/basics/hash';
import { phrase } from '../../lib/page/translate';
import { lastingList } from '../../lib/store/parts';
import { listOf } from '../../lib/store/records';

export interface JournalNote {
  /** It may be empty. */
  ref: string;
  text: string;
  at: number;
}

/** A note's id. A note is never changed, so its id can be made of all that it holds. */
export function noteId({ ref, text, at }: JournalNote): string {
  return `${at}_${hash32(`${ref}|${text}`)}`;
}

/** How the notes are read and merged, in the order in which they were written. */
export const journalForm = {
  ...listOf<JournalNote>(
    ({ ref, text, at }) =>
      typeof text === 'string'
        ? { ref: typeof ref === 'string' ? ref : '', text, at: new Date(Number(at)).getTime() || 0 }
        : undefined,
    { id: noteId, time: 'at', order: (a, b) => a.at - b.at },
  ),
  lasting: lastingList(noteId, ({ at }) => at),
};

export function journalMarkdown(notes: JournalNote[]): string {
  const sections = notes.map(
    ({ ref, text, at }) => `## ${new Date(at).toLocaleString()}${ref && ` — ${ref}`}\n\n${text}\n`,
  );
  return `# ${phrase('Study Journal')}\n\n${sections.join('\n---\n\n')}`;
}
