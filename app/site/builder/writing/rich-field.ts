import { noChange } from 'lit-html';
import { Directive, directive, type ElementPart } from 'lit-html/directive.js';
import { goOnByKey } from '../../lib/ui/go-on-by-key';
import { enterText, goOnInText } from '../../lib/ui/stay-in-text';
import { caretAt } from '../../lib/writing/caret';
import { isBeingLeft } from '../../lib/writing/tab-key';
import type { RichField } from '../core/contents';
import { followText } from '../core/listed';
import type { VerseQuote } from '../core/types';
import { surfaces } from '../documents/history';
import { markDirty } from '../documents/saving';
import { currentDoc, state } from '../documents/state';
import { goOnByArrow, isTitle } from './arrow-keys';
import { fieldsToWrite, turnPage } from './page-keys';
import { wireDropTarget } from './verse-drop';
import { holderOf } from './verses';

interface RichFieldOptions {
  /** The field's name, for those who can't see it. */
  label: string;
  /** What belongs into the field, likewise. */
  description?: string;
  /** Whether the field is a section's notes; all others get a mini editor. */
  isNotes?: boolean;
  /** What stands before the text, as before an item of a list. */
  sign?: string;
  /** The part whose list dragged verses join. Without it they are only in the text. */
  drops?: { id: string; verses: VerseQuote[] };
}

class RichFieldDirective extends Directive {
  #field?: RichField;
  /** The text that the editor holds. */
  #shown?: string;

  render(_field: RichField, _options: RichFieldOptions) {
    return noChange;
  }

  override update({ element }: ElementPart, [field, options]: [RichField, RichFieldOptions]) {
    const container = element as HTMLElement;
    this.#field = field;
    if (field.value !== this.#shown) {
      this.#shown = field.value;
      if (container._editor) container._editor.show(field.value);
      else this.#build(container, field.value, options);
    }
    const surface = container._editor?.el;
    if (surface && surface.ariaLabel !== options.label) surface.ariaLabel = options.label;
    return noChange;
  }

  #build(
    container: HTMLElement,
    value: string,
    { isNotes, drops = { id: '', verses: [] }, description, sign }: RichFieldOptions,
  ): void {
    const onChange = (json: string, isOthers?: boolean) => {
      // A late change through an editor that has left the page would write over what has come since.
      if (!editor?.el.isConnected) return;
      const before = this.#shown ?? '';
      this.#shown = json;
      this.#field?.write(json);
      const holder = holderOf(currentDoc() ?? undefined, drops.id);
      if (holder) followText(holder, before, json);
      markDirty(isOthers ? state.currentId : undefined);
    };
    const editor = isNotes
      ? window.BX_RichEditor?.create(container, { notes: value }, onChange)
      : window.BX_RichEditor?.createMini(container, value, onChange);
    container._editor = editor;
    if (description) editor?.el.setAttribute('aria-description', description);
    if (editor && sign) {
      editor.el.dataset.sign = sign;
      editor._refreshToolbar();
    }
    if (editor) wireDropTarget(editor.el, drops);
    editor?.el.addEventListener('keydown', goBackToTitle);
    editor?.el.addEventListener('keydown', goOnByArrow);
    editor?.el.addEventListener('keydown', turnPage);
  }
}

/**
 * Makes its element the container of an editor for a field of the open document: `<div ${richField(…)}></div>`. The
 * editor lives through every redraw, until the field holds something that wasn't written in it.
 */
export const richField = directive(RichFieldDirective);

export const isBelow = (text: Element, element: Element) =>
  (element.compareDocumentPosition(text) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;

const textBelow = (element: HTMLElement) => surfaces().find((text) => isBelow(text, element));

/** Where one goes on from a title: in its text, or first in another title that is still to be written. */
const nextToWrite = (title: HTMLElement) =>
  fieldsToWrite().find((field) => isBelow(field, title) && !(isTitle(field) && field.value));

/** Leads on into another title or text. */
export function goOnInField(field: HTMLElement | null | undefined): void {
  if (field && !isTitle(field)) focusEditor(field.parentElement);
  else goOnInText(field);
}

const goOnBelow = goOnByKey(nextToWrite, (field, isLine) => {
  const editor = field?.parentElement?._editor;
  const isBegun = Boolean(editor?.el.firstElementChild?.textContent?.trim());
  if (isLine && editor) editor.focus(caretAt(0), isBegun ? { beside: 'line behind' } : {});
  else goOnInField(field);
});

/** For the keys of a title. */
export function goOnFromTitle(event: KeyboardEvent): void {
  goOnBelow(event);
  goOnByArrow(event);
  turnPage(event);
}

/** Shift+Tab leads back from a text to its title. With Escape before it, the browser has it lead to the buttons between them. */
function goBackToTitle(event: KeyboardEvent): void {
  const text = event.currentTarget as HTMLElement;
  if (event.key !== 'Tab' || !event.shiftKey || event.defaultPrevented || isBeingLeft(text)) return;
  const titles = [...document.querySelectorAll<HTMLElement>('#editorInner .bx-title-in')];
  const title = titles.findLast((one) => isBelow(text, one));
  if (!title || textBelow(title) !== text) return;
  event.preventDefault();
  enterText(title);
}

export function focusEditor(container: Element | null | undefined): void {
  if (container instanceof HTMLElement) container._editor?.focus();
}

/** Hears the keys of a container's text before the editor does. Those of the buttons above the text are their own. */
export const onKeyInText = (onKey: (event: KeyboardEvent) => void) => ({
  capture: true,
  handleEvent(event: KeyboardEvent): void {
    if ((event.target as Element).matches('.bx-editor-content')) onKey(event);
  },
});
