/*
 * Lets a teacher write a comment on a selected passage. Opening turns the selection into
 * viewing.passage, and the view exists just as long as that field is set. The comment itself stays
 * in the textarea and is read from there at saving. Saving stores it, adds it to the list, marks
 * the passage and then closes; a failure keeps the editor open with a message.
 */
import { clamp } from '../../lib/basics/values';
import { html, nothing } from '../../lib/page/page';
import { shortened } from '../core/shortened';
import { markPassage, selectedPassage, storeAnnotation } from './annotations';
import type { Viewing } from './viewing';

/** Offers to write on what has been selected. */
export function openEditor(viewing: Viewing, { clientX, clientY }: MouseEvent): void {
  const selected = selectedPassage(viewing);
  if (!selected) return;
  // Kept inside the window: at a width of 1280, a release at 1200 gives 982 instead of 1208. At a
  // height of 800, the top stays between 10 and 570.
  const left = Math.min(clientX + 8, innerWidth - 298);
  const top = clamp(clientY - 10, 10, innerHeight - 230);
  viewing.passage = { ...selected, left, top, isSaving: false, message: '' };
  viewing.draw();
}

/**
 * Whoever types after marking a passage means the comment. Until then the words stay selected, and all keys that scroll
 * are the paper's, Space too.
 */
export function typeIntoEditor(
  { element }: Viewing,
  { key, target, ctrlKey, metaKey, altKey }: KeyboardEvent,
): void {
  // One character that isn't a space, or a dead key that begins an accented letter. Names such as
  // Enter or ArrowDown are too long to match, and shortcuts are left alone.
  const isLetter = /^(\S|Dead)$/u.test(key) && !ctrlKey && !metaKey && !altKey;
  // Focus moves during keydown, so the browser still puts this very character into the textarea.
  if (isLetter && !(target as Element).closest('textarea'))
    element.querySelector<HTMLElement>('#dvAnnotText')?.focus();
}

/** What is being saved stays: should that fail, the words are still wanted. */
export function closeEditor(viewing: Viewing): void {
  if (viewing.passage?.isSaving) return;
  viewing.passage = undefined;
  viewing.draw();
}

/**
 * Clears the selection as well, which closeEditor alone leaves standing.
 */
function cancel(viewing: Viewing): void {
  closeEditor(viewing);
  getSelection()?.removeAllRanges();
}

async function save(viewing: Viewing): Promise<void> {
  const { passage, element, config, signal } = viewing;
  // Together with the flag set before the first await, this keeps a second call from storing the
  // comment twice.
  if (!passage || passage.isSaving) return;
  const comment = element.querySelector<HTMLTextAreaElement>('#dvAnnotText')?.value.trim();
  // The flag falls back to false unless asked for, so a message about an error also unlocks the
  // editor.
  const say = (message: string, isSaving = false) => {
    Object.assign(passage, { message, isSaving });
    viewing.draw();
  };
  if (!comment) return say('Enter a comment before saving.');
  say('', true);
  try {
    const [annotation, reply] = await storeAnnotation(viewing, passage, comment);
    // The viewer was closed meanwhile: the annotation is stored, but there is no view left to
    // bring up to date.
    if (signal.aborted) return;
    viewing.annotations = [...viewing.annotations, annotation];
    markPassage(viewing, annotation);
    // Must come before cancel, since closeEditor refuses to close a passage that is still being
    // saved.
    passage.isSaving = false;
    cancel(viewing);
    config.onAnnotationSaved?.(annotation, reply);
  } catch (error) {
    // What is thrown needn't be an Error, so the message is read with care and has a fallback.
    if (!signal.aborted) say(`Failed to save: ${(error as Partial<Error>)?.message || 'Unknown error'}`);
  }
}

export function editorView(viewing: Viewing) {
  const { passage } = viewing;
  if (!passage) return nothing;
  const { words, left, top, isSaving, message } = passage;
  // The textarea's value isn't bound, so drawing again for a message or the saving state leaves
  // the typed words in place. While saving it can be read but not changed.
  return html`<div class="dv-select-popover academy-popover" id="dvSelectPopover" role="dialog" aria-label="Add a note"
    style="--left: ${left}px; --top: ${top}px">
    <p class="dv-select-popover-label">Add a note</p>
    <p class="dv-select-popover-quote hub-quote">${shortened(words, 60)}</p>
    <textarea id="dvAnnotText" class="jx-textarea" rows="3" placeholder="Your comment on this passage..."
      aria-label="Annotation comment" ?readonly=${isSaving}></textarea>
    <div class="hub-actions">
      <button type="button" class="dv-popover-btn hub-btn-small" id="dvAnnotCancel" ?disabled=${isSaving}
        @click=${() => cancel(viewing)}>Cancel</button>
      <button type="button" class="dv-popover-btn primary hub-btn-small hub-btn-primary" id="dvAnnotSave" ?disabled=${isSaving}
        @click=${() => save(viewing)}>${isSaving ? 'Saving...' : 'Save Note'}</button>
    </div>
    <p class="dv-popover-msg hub-field-error" id="dvAnnotMsg" role="alert">${message}</p>
  </div>`;
}
