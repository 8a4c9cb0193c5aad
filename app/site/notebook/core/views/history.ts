import { dateWriter, numericDate } from '../../../lib/basics/dates';
import { html } from '../../../lib/page/page';
import { caretAt } from '../../../lib/writing/caret';
import { type FrontEnd, report } from '../front-end';
import { versionsOf } from '../history';
import { type DiffLine, diffLines } from '../text/diff';
import type { NotebookNote, NoteSnapshot } from '../types';

const timeOfDay = dateWriter({ hour: '2-digit', minute: '2-digit' });

const SET_ASIDE = 'Another device’s text, or one that was recovered, took its place';

/** A card for each version, newest first. Keep the note as it was drawn: its history shifts with every key. */
export function versionsView(
  note: NotebookNote,
  chosen: NoteSnapshot | undefined,
  choose: (version: NoteSnapshot) => void,
) {
  const card = (version: NoteSnapshot) =>
    html`<button type="button" class="nb-version" aria-pressed=${version === chosen} @click=${() => choose(version)}>
      <span>${numericDate(version.ts)} ${timeOfDay(version.ts)}</span>
      ${
        version.by === undefined
          ? html`<small>${version.wc} words</small>`
          : html`<small title=${SET_ASIDE}>${version.wc} words · set aside</small>`
      }
    </button>`;
  return html`<div class="nb-versions" role="group" aria-label="Versions">${versionsOf(note).map(card)}</div>`;
}

const SIGNS: Record<DiffLine['kind'], string> = { added: '+ ', removed: '− ', unchanged: '  ' };

/** How the note's text differs from a version. */
export function diffView(version: NoteSnapshot, note: NotebookNote) {
  const line = ({ kind, text }: DiffLine) =>
    html`<div class="nb-diff-line nb-diff-${kind}">${SIGNS[kind] + text}</div>`;
  return html`<div class="nb-diff" role="group" aria-label="Changes" tabindex="0">${diffLines(version.body, note.body).map(line)}</div>`;
}

export function restoreVersion(front: FrontEnd, noteId: string, { body }: NoteSnapshot): void {
  const note = front.notebook.find(noteId);
  if (!note || note.encrypted) return;
  front.histories.of(noteId, note.body).write({ text: body, caret: caretAt(body.length) });
  report(front, front.notebook.touch(noteId, { body }), 'Version restored');
}
