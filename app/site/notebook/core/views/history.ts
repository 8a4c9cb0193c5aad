/*
 * Draws the saved versions of a note as cards, shows how one of them differs from the note as it
 * stands, and puts one back. A version with a title concerns the note's title, and one without
 * concerns its text; wording, comparison and restoring all branch on that one field. The views
 * change nothing themselves: a click hands its version to the caller.
 */
import { dateWriter, numericDate } from '../../../lib/basics/dates';
import { html } from '../../../lib/page/page';
import { caretAt } from '../../../lib/writing/caret';
import { type FrontEnd, report } from '../front-end';
import { versionsOf, withFormerTitle } from '../history';
import { type DiffLine, diffLines } from '../text/diff';
import type { NotebookNote, NoteSnapshot } from '../types';

const timeOfDay = dateWriter({ hour: '2-digit', minute: '2-digit' });

const SET_ASIDE = 'Another device’s text, or one that was recovered, took its place';
const TITLE_SET_ASIDE = 'Another device’s title, or one that was recovered, took its place';

/** A card for each version, newest first. Keep the note as it was drawn: its history shifts with every key. */
export function versionsView(
  note: NotebookNote,
  chosen: NoteSnapshot | undefined,
  choose: (version: NoteSnapshot) => void,
) {
  const wordsOf = ({ wc, by, title }: NoteSnapshot) => {
    if (title !== undefined) return html`<small title=${TITLE_SET_ASIDE}>“${title}” · set aside</small>`;
    return by === undefined
      ? html`<small>${wc} words</small>`
      : html`<small title=${SET_ASIDE}>${wc} words · set aside</small>`;
  };
  // A card is pressed only if `chosen` is the very object that `versionsOf` gives; an equal copy
  // would mark none.
  const card = (version: NoteSnapshot) =>
    html`<button type="button" class="nb-version" aria-pressed=${version === chosen} @click=${() => choose(version)}>
      <span>${numericDate(version.ts)} ${timeOfDay(version.ts)}</span>
      ${wordsOf(version)}
    </button>`;
  return html`<div class="nb-versions" role="group" aria-label="Versions">${versionsOf(note).map(card)}</div>`;
}

/**
 * Each sign takes two characters, also that of an unchanged line, so the words begin equally far
 * in.
 */
const SIGNS: Record<DiffLine['kind'], string> = { added: '+ ', removed: '− ', unchanged: '  ' };

/** How the note's text, or its title, differs from a version. */
export function diffView({ body, title }: NoteSnapshot, note: NotebookNote) {
  const line = ({ kind, text }: DiffLine) =>
    html`<div class="nb-diff-line nb-diff-${kind}">${SIGNS[kind] + text}</div>`;
  const lines = title === undefined ? diffLines(body, note.body) : diffLines(title, note.title);
  return html`<div class="nb-diff" role="group" aria-label="Changes" tabindex="0">${lines.map(line)}</div>`;
}

export function restoreVersion(front: FrontEnd, noteId: string, { body, title }: NoteSnapshot): void {
  const note = front.notebook.find(noteId);
  // A note that is gone or encrypted is left as it is, and nothing is reported.
  if (!note || note.encrypted) return;
  // Only a restored text is written to the field's history, with the caret at its end. For a title
  // this step is skipped, and `withFormerTitle` makes the change.
  if (title === undefined)
    front.histories.of(noteId, note.body).write({ text: body, caret: caretAt(body.length) });
  const change = title === undefined ? { body } : withFormerTitle(note, title);
  report(front, front.notebook.touch(noteId, change), 'Version restored');
}
