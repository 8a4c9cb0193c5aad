import { html, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { compareTexts } from '../../../lib/store/latest';
import { type Choice, choiceButtons } from '../../../lib/ui/choices';
import {
  createDialog,
  type DialogOptions,
  type DialogParts,
  dialogBox,
} from '../../../lib/ui/overlays/dialog';
import { type NoteTemplate, TEMPLATES } from '../templates';

/** Whoever goes on from the title of a new note comes to the first thing that its template asks for, and types in its place. */
export function beginWithTemplate(text: HTMLTextAreaElement | null): void {
  const line = (text?.value.indexOf('\n') ?? 0) + 1;
  const selectLine = () => text?.setSelectionRange(line, text.value.indexOf('\n', line));
  // The browser scrolls to the caret as the text gets the focus.
  selectLine();
  text?.addEventListener('focus', () => queueMicrotask(selectLine), { once: true });
}

export interface ChooserOptions extends DialogOptions {
  /** Whether the categories stand in the order of the alphabet, and not of the templates. */
  sorted?: boolean;
  /** Whether there is a "Close" button at the foot, instead of the ✕. */
  closeAtFoot?: boolean;
  /** Called once the dialog has closed. */
  choose(template: NoteTemplate): void;
}

const EVERY_CATEGORY = 'All';

/** "Choose a Template". It opens with the category that was chosen last. */
export function createTemplateChooser({ sorted, closeAtFoot, choose, ...options }: ChooserOptions): {
  open(): void;
} {
  const categories = [...new Set(TEMPLATES.map((template) => template.category))];
  if (sorted) categories.sort(compareTexts);
  const dialog = createDialog({ label: 'Choose a Template', ...options });
  let category = EVERY_CATEGORY;

  function card(template: NoteTemplate) {
    const use = () => {
      dialog.close();
      choose(template);
    };
    return html`<button type="button" class="nb-template hub-card" data-template=${template.id} @click=${use}>
      <span class="hub-eyebrow">${template.category}</span>
      <strong class="hub-title">${phrase(template.title)}</strong>
      <small>${phrase(template.preview)}</small>
    </button>`;
  }

  function draw(wanted: string): void {
    category = wanted;
    const shown = TEMPLATES.filter((template) => [EVERY_CATEGORY, template.category].includes(category));
    const chips = [EVERY_CATEGORY, ...categories].map((name): Choice<string> => [name, name]);
    const body = html`<div class="nb-template-categories hub-chips" role="group" aria-label="Categories">${choiceButtons(chips, (name) => name === category, draw)}</div>
      <div class="nb-templates">${shown.map(card)}</div>`;
    const parts: DialogParts = { title: 'Choose a Template', boxClass: 'nb-template-box', body };
    const closing: Partial<DialogParts> = closeAtFoot
      ? { closeButton: false, foot: [{ label: 'Close' }] }
      : {};
    render(dialogBox({ ...parts, ...closing }, dialog.close), dialog.element);
  }

  return {
    open() {
      draw(category);
      dialog.open();
    },
  };
}
