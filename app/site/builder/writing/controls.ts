import { elementById, html } from '../../lib/page/page';
import { confirm } from '../../lib/ui/overlays/questions';
import { goOnInText } from '../../lib/ui/stay-in-text';
import { caretAt } from '../../lib/writing/caret';
import { partedWords } from '../../lib/writing/moved-words';
import { createStretches } from '../../lib/writing/stretches';
import { type Field, shownText, writtenIn } from '../../lib/writing/written-field';
import type { RichField } from '../core/contents';
import { beginInField, endPhrase } from '../documents/history';
import { markDirty } from '../documents/saving';
import { deletePart, type ListOf, movePart } from '../documents/sections';
import { currentDoc } from '../documents/state';
import { goOnFromTitle } from './rich-field';
import { signButton } from './sign-button';

/** Tells the phrases of a title, or of another field, apart. */
const stretches = createStretches();
let caretBefore = caretAt(0);

/** To be called before a title changes. */
export function noteCaret({ target }: Event): void {
  caretBefore = writtenIn(target as Field).caret;
  beginInField(target as Field);
}

/** To be called when it has changed, and before that is noted. */
export function endOwnPhrase({ target, inputType = '', data = null }: InputEvent): void {
  if (!stretches.goesOn(inputType, data, caretBefore, writtenIn(target as Field).caret)) endPhrase();
}

/** A field for a title: one line, which wraps where it is long. */
export function titleInput(
  className: string,
  placeholder: string,
  { value, write }: RichField,
  label = placeholder,
) {
  const onInput = (event: InputEvent) => {
    const area = event.target as HTMLTextAreaElement;
    endOwnPhrase(event);
    // A pasted text may bring breaks along.
    for (const { index } of area.value.matchAll(/\n/g)) area.setRangeText(' ', index, index + 1);
    write(area.value);
    markDirty();
    window.BX_App?.refreshOutline();
  };
  return html`<textarea ${partedWords()} class="bx-title-in ${className}" rows="1" placeholder=${placeholder} aria-label=${label}
    .value=${shownText(value)} @beforeinput=${noteCaret} @input=${onInput} @keydown=${goOnFromTitle}></textarea>`;
}

interface PointActions {
  id: string;
  pointsOf: ListOf;
  deleteTitle: string;
  question: string;
}

export function pointActions({ id, pointsOf, deleteTitle, question }: PointActions) {
  const moveBy = (step: number) => () => movePart(pointsOf, id, (_, index) => index + step);
  async function remove(): Promise<void> {
    const doc = currentDoc();
    if (!doc || pointsOf(doc).length < 2) return;
    if (await confirm({ message: question, danger: true })) deletePart(pointsOf, id, 'Point deleted');
  }
  return html`<div class="bx-block-actions">
    ${signButton('↑', 'Move up', moveBy(-1))}${signButton('↓', 'Move down', moveBy(1))}${signButton('✕', deleteTitle, remove)}
  </div>`;
}

export function addButton(label: string, run: () => unknown, className = '') {
  return html`<button type="button" class="hub-btn-quiet bx-add ${className}" @click=${() => run()}>${label}</button>`;
}

/** The head of a document: what kind it is, over its title. Whoever clicks there means the field for that. */
export function stripe(label: string, title: string) {
  const enterTitle = () => goOnInText(elementById('docTitle'));
  return html`<div class="bx-stripe" @click=${enterTitle}><span class="hub-eyebrow hub-accent">${label}</span> <h2>${title}</h2></div>`;
}
