import { fieldValue, html, nothing, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import type { Typing } from '../../../lib/store/typing';
import { goOnBelowTitle, goOnByKey } from '../../../lib/ui/go-on-by-key';
import { partedWords } from '../../../lib/writing/moved-words';
import { writtenField } from '../../../lib/writing/written-field';
import type { FrontEnd } from '../front-end';
import { UNNAMED } from '../notes';
import { withoutBrackets } from '../text/markdown';
import { markdownView } from './markdown-view';
import type { LinkSuggestions } from './note-links';
import { noteHabits } from './text-keys';

interface FieldOptions<Typed> {
  id?: string;
  className?: string;
  /** Stores what was typed, at each key. */
  store(typed: Typed): void;
}

/** A press on the title of a note that nobody has named yet selects it: what is typed next is its name. */
function selectUnnamed(event: MouseEvent): void {
  const title = event.currentTarget as HTMLInputElement;
  if (title.value !== phrase(UNNAMED) || event.button !== 0 || event.detail > 1) return;
  // The browser would put the caret there, and only after the click if the title was selected before.
  event.preventDefault();
  title.focus();
  title.select();
}

/** A note's title. Enter and Tab go on to the text. */
export function titleField(
  { histories }: FrontEnd,
  noteId: string,
  title: string,
  { id, className = '', store, goOn }: FieldOptions<string> & { goOn(): HTMLElement | null | undefined },
) {
  return html`<input ${writtenField(histories.of(`${noteId}/title`, title), title)} id=${id ?? nothing} class=${className}
    placeholder="Note title…" aria-label="Note title" autocomplete="off"
    @mousedown=${selectUnnamed} @input=${(event: Event) => store(fieldValue(event))} @keydown=${goOnByKey(goOn, goOnBelowTitle)} ${partedWords()}>`;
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
  }: FieldOptions<Typing> & { isHidden?: boolean; links?: LinkSuggestions; description?: string },
) {
  function onInput(event: Event): void {
    store({ typed: fieldValue(event), before: text });
    if (!isHidden) links?.onInput(event);
  }
  /** On paper nobody reads the signs of the markup. */
  function writeOut(event: CustomEvent<HTMLElement>): void {
    event.preventDefault();
    event.detail.classList.add('nb-preview');
    render(markdownView(withoutBrackets(fieldValue(event))), event.detail);
  }
  return html`<textarea ${writtenField(histories.of(noteId, text), text)} id=${id ?? nothing} class=${className}
    placeholder="Write your study notes here…" aria-label="Note text" aria-description=${description ?? nothing}
    ?hidden=${isHidden} @input=${onInput} @keydown=${links?.onKey} @blur=${links?.hide} @qv-write-out=${writeOut}
    ${noteHabits(true)}></textarea>`;
}
