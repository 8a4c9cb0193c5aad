import { onceEach } from '../../../lib/basics/once-each';
import { asSearched } from '../../../lib/basics/searched';
import { replaced, type Written } from '../../../lib/writing/written';
import type { NotebookNote } from '../types';

const MAX_TYPED = 30;
const MAX_MATCHES = 8;

/** What stands between an unclosed "[[" and the caret; nothing where no link is being typed. */
export function typedLink(body: string, caret: number): string | undefined {
  const before = body.slice(0, caret);
  const start = before.lastIndexOf('[[');
  const typed = before.slice(start + 2);
  return start < 0 || typed.includes(']]') || typed.length > MAX_TYPED ? undefined : typed;
}

export function getNoteMatches(notes: NotebookNote[], typed: string): NotebookNote[] {
  const wanted = asSearched(typed);
  return notes.filter(({ title }) => asSearched(title).includes(wanted)).slice(0, MAX_MATCHES);
}

/** Completes the link that is being typed. Where the caret has been moved away from it, nothing happens. */
export function withLink({ text, caret: { focus } }: Written, title: string): Written | undefined {
  const start = text.slice(0, focus).lastIndexOf('[[');
  return typedLink(text, focus) === undefined ? undefined : replaced(text, [start, focus], `[[${title}]]`);
}

/** Most notes have none, and whoever looks for a link at every key passes over them. */
const hasLinks = onceEach(({ body }: NotebookNote) => body.includes('[['));

export function findBackLinks(notes: NotebookNote[], { id, title }: NotebookNote): NotebookNote[] {
  if (!title) return [];
  return notes.filter((other) => hasLinks(other) && other.id !== id && other.body.includes(`[[${title}]]`));
}
