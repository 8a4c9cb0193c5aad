import { missingIn } from '../../lib/bible/absent-books';
import { askedPassages, booksAsked } from '../../lib/bible/asked';
import { writePassages } from '../../lib/bible/references';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createSuggestions } from '../../lib/ui/suggestions';
import { createFieldAnswers } from '../../topics/core/answers';

const FIELD = 'input[data-takes="references only"]';

/**
 * On the whole page, a field for nothing but references offers the nearest verses for any other words, "iron sharpens iron".
 * It takes none that wasn't chosen, nor a whole book by its name, which may be a man's. Where there is nothing to offer, the field's
 * own form says that it can't read that.
 */
export function offerVerses(): void {
  const versesFor = createFieldAnswers(FIELD, 'verses');
  /** What a form gets as it was typed, for there is nothing to offer. */
  let unanswered = '';
  const list = createSuggestions<{ ref: string; text: string }>({
    id: 'versesMeant',
    className: 'qjm-verses',
    label: 'Verses that may be meant',
    row: ({ ref, text }) =>
      html`<div><strong>${ref}</strong> <span class="hub-quote hub-excerpt">${text}</span></div>`,
    take({ ref }, field) {
      field.value = phrase(ref);
      field.form?.requestSubmit();
    },
  });

  async function offer(form: HTMLFormElement, field: HTMLInputElement): Promise<void> {
    const typed = field.value.trim();
    const verses = (await versesFor(typed)).filter((answer) => 'ref' in answer);
    const books = writePassages(booksAsked(typed));
    if (books) verses.unshift({ ref: books, text: '' });
    if (field.value.trim() !== typed) return;
    if (verses.length > 0 && form.contains(document.activeElement)) {
      field.focus();
      list.show(field, verses);
      return;
    }
    unanswered = typed;
    form.requestSubmit();
    // Who had gone on elsewhere may come back for them.
    if (verses.length > 0) unanswered = '';
  }

  window.addEventListener(
    'submit',
    (event) => {
      const form = event.target as HTMLFormElement;
      const field = form.querySelector<HTMLInputElement>(FIELD);
      const typed = field?.value.trim();
      // While a verse is on its way, what is typed there is for the text that it comes into.
      if (!field || !typed || field.ariaBusy || typed === unanswered) return;
      if (askedPassages(typed).length > 0 || missingIn(typed, [])) return;
      event.preventDefault();
      event.stopPropagation();
      void offer(form, field);
    },
    { capture: true },
  );
  window.addEventListener('keydown', list.onKey, { capture: true });
  for (const type of ['input', 'focusout']) window.addEventListener(type, list.hide);
}
