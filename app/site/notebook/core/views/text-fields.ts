import { fieldValue, html, nothing } from '../../../lib/page/page';
import { goOnByEnter } from '../../../lib/ui/go-on-by-enter';
import type { Command } from '../../../lib/writing/written';
import { change, writtenField } from '../../../lib/writing/written-field';
import type { FrontEnd } from '../front-end';
import { enter, eraseSign, FORMATS, tab } from '../text/commands';
import type { LinkSuggestions } from './note-links';

interface FieldOptions {
  id?: string;
  className?: string;
  /** Stores what was typed, at each key. */
  store(text: string): void;
}

/** A note's title. Enter goes on to the text. */
export function titleField(
  { histories }: FrontEnd,
  noteId: string,
  title: string,
  { id, className = '', store, goOn }: FieldOptions & { goOn(): HTMLElement | null | undefined },
) {
  return html`<input ${writtenField(histories.of(`${noteId}/title`, title), title)} id=${id ?? nothing} class=${className}
    placeholder="Note title…" aria-label="Note title" autocomplete="off"
    @input=${(event: Event) => store(fieldValue(event))} @keydown=${goOnByEnter(goOn)}>`;
}

/** A note's text. While links are suggested, the keys are first of all theirs. */
export function noteField(
  { histories }: FrontEnd,
  noteId: string,
  text: string,
  {
    id,
    className = '',
    store,
    isHidden = false,
    links,
    description,
  }: FieldOptions & { isHidden?: boolean; links?: LinkSuggestions; description?: string },
) {
  function onInput(event: Event): void {
    store(fieldValue(event));
    if (!isHidden) links?.onInput(event);
  }
  function onKey(event: KeyboardEvent): void {
    links?.onKey(event);
    if (!event.defaultPrevented) runKey(event);
  }
  function onBlur(event: Event): void {
    links?.hide();
    delete (event.currentTarget as HTMLElement).dataset.lastKey;
  }
  return html`<textarea ${writtenField(histories.of(noteId, text), text)} id=${id ?? nothing} class=${className}
    placeholder="Write your study notes here…" aria-label="Note text" aria-description=${description ?? nothing}
    ?hidden=${isHidden} @input=${onInput} @keydown=${onKey} @keyup=${passThrough} @blur=${onBlur}></textarea>`;
}

function runKey(event: KeyboardEvent): void {
  const field = event.currentTarget as HTMLTextAreaElement;
  const leavesByTab = field.dataset.lastKey === 'Escape';
  field.dataset.lastKey = event.key;
  const command = commandOf(event, leavesByTab);
  if (command && change(field, command)) event.preventDefault();
}

/** Whoever has come by Tab, on their way through the page, goes on by it. */
function passThrough({ key, currentTarget }: KeyboardEvent): void {
  const { dataset } = currentTarget as HTMLElement;
  if (key === 'Tab') dataset.lastKey ??= 'Escape';
}

/** What a key means for a note. The rest is the browser's. */
function commandOf(event: KeyboardEvent, leavesByTab: boolean): Command | undefined {
  const { key, shiftKey, ctrlKey, metaKey, altKey, isComposing } = event;
  if (altKey || isComposing) return undefined;
  if (ctrlKey || metaKey)
    return shiftKey ? undefined : { b: FORMATS.bold, i: FORMATS.italic }[key.toLowerCase()];
  if (key === 'Tab') return leavesByTab ? undefined : (written) => tab(written, shiftKey);
  return shiftKey ? undefined : { Enter: enter, Backspace: eraseSign }[key];
}
