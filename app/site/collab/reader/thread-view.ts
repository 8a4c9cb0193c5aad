/*
 * Renders what was written about one verse, with a form below it for adding more. The annotations
 * without a parent are drawn first, and each draws its own answers below itself by recursion. No
 * state is held here: the data, the saving flag and the actions arrive in a Thread, which
 * createThreads puts together anew for each draw. The verse's number is part of the ids in the
 * form, so that threads of several verses can be open on one page.
 */
import { inFull } from '../../lib/bible/references';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withCommandKey } from '../../lib/ui/command-key';
import { stayInText } from '../../lib/ui/stay-in-text';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { keysAround, noteHabits } from '../../notebook/core/views/text-keys';
import { faceView, GREY, type Person } from '../core/person';
import type { CollabAnnotation } from '../core/rows';
import { ANN_TYPE_LABELS } from './annotation-types';

/**
 * The browser holds typing and pasting in the field to this length; text that a script sets is not
 * cut by it.
 */
const MAX_BODY_LENGTH = 2000;

export interface Thread {
  verse: number;
  /** The verse's: "JHN.3.16". */
  key: string;
  /** What will have what is written: the verse, or the passage that was selected. */
  place: string;
  /** All that was written about the verse, and about passages that begin with it, oldest first. */
  annotations: CollabAnnotation[];
  authorOf(userId: string): Person;
  /**
   * Disables the Add button alone, so the writer can go on typing while the request runs.
   */
  isSaving: boolean;
  /** Keeps what the form holds, for when the thread is opened again. */
  keepDraft(text: string): void;
  /** Stores what the form holds. It is given none of its texts, and so keeps them through every redraw. */
  add(): void;
  close(): void;
}

export function threadView(thread: Thread) {
  const { verse, place, annotations, isSaving, keepDraft, add, close } = thread;
  // Answers are left out here, as itemView draws them. With A, B and C, where C answers B, this
  // gives A and B, and C comes inside B.
  const beginnings = annotations.filter((annotation) => !annotation.thread_parent_id);
  return html`${beginnings.map((annotation) => itemView(annotation, thread))}
    <div class="qv-collab-ann-form" @keydown=${keysAround(add)} @mousedown=${stayInText}>
      <small>${phrase`This will stand at ${place}`}</small>
      <select id="qvrt-type-${verse}" class="qv-collab-select" aria-label="Type of annotation">
        ${[...ANN_TYPE_LABELS].map(([value, { label }]) => html`<option value=${value}>${phrase(label)}</option>`)}
      </select>
      <textarea id="qvrt-body-${verse}" class="qv-collab-input" rows="2" maxlength=${MAX_BODY_LENGTH}
        placeholder="Add annotation…" aria-label="Annotation"
        @input=${(event: Event) => keepDraft(fieldValue(event))} ${noteHabits()}></textarea>
      <button type="button" id="qvrt-save-${verse}" class="qv-collab-modal-btn primary hub-btn-primary"
        title=${withCommandKey('↵')} ?disabled=${isSaving} @click=${add}>Add</button>
      <button type="button" id="qvrt-close-${verse}" class="qv-collab-modal-btn" @click=${close}>Close</button>
    </div>`;
}

function itemView(annotation: CollabAnnotation, thread: Thread): unknown {
  const { id, author_id, annotation_type, context_key, body } = annotation;
  const author = thread.authorOf(author_id);
  // A type that the map lacks is still shown, by its stored name and in grey.
  const { label, tone } = ANN_TYPE_LABELS.get(annotation_type) ?? { label: annotation_type, tone: GREY };
  // Looks through the whole list at each level, so answers to answers nest too, in the order of
  // the list.
  const answers = thread.annotations.filter((other) => other.thread_parent_id === id);
  // The place is named only where it differs from the thread's verse: "LUK.15.11-13" in the thread
  // of "LUK.15.11" is, the verse itself isn't.
  return html`<div class="qv-collab-ann-item">
    <div class="qv-collab-ann-item-head">
      ${faceView(author)}
      <strong class="qv-collab-ann-author-name hub-one-line">${author.name}</strong>
      <span class="qv-collab-ann-type-tag qv-collab-type hub-badge" style="--type: ${tone}">${label}</span>
      ${context_key === thread.key ? nothing : html`<small>${inFull(context_key)}</small>`}
    </div>
    <p class="qv-collab-ann-body hub-typed" dir=${typedDirection(body)}>${typedView(body)}</p>
    ${
      answers.length > 0
        ? html`<div class="qv-collab-ann-answers">${answers.map((answer) => itemView(answer, thread))}</div>`
        : nothing
    }
  </div>`;
}
