import { dotted } from '../basics/wording';
import { NOTE_TYPE, SOURCE_TYPE, WAS_TYPE } from './clipboard';
import { ENOUGH_TO_CITE, lettersOf, partOf } from './copied-verses';

/**
 * On the whole page, what is said of a word or an event goes into a sermon or a note with its name, if it is copied or dragged as a whole:
 * an element's `data-about`. Of a book any sentence is a quotation, and goes there with the book's name, `data-source`, and that of
 * the section within it, `data-section`. Others get the words.
 */
export function nameCopiedTexts(): void {
  for (const type of ['copy', 'dragstart'] as const) window.addEventListener(type, takeName);
}

function takeName(event: ClipboardEvent | DragEvent): void {
  const isCopied = event instanceof ClipboardEvent;
  const data = isCopied ? event.clipboardData : event.dataTransfer;
  const selection = getSelection();
  // A link that is dragged is that, whatever is selected around it.
  if (!selection || selection.isCollapsed || !data || (!isCopied && event.target instanceof Element)) return;
  const [range, words] = [selection.getRangeAt(0), String(selection).trim()];
  const about = aboutWhat(range, words);
  const source = about ? '' : sourceOf(range, words);
  if (!about && !source) return;
  const quotation = words.startsWith('“') ? words : `“${words}”`;
  data.setData(NOTE_TYPE, about ? `${about}: ${words}` : `${quotation} — ${source}`);
  data.setData(SOURCE_TYPE, source);
  data.setData(WAS_TYPE, 'words');
  data.setData('text/plain', words);
  if (isCopied) event.preventDefault();
  else data.clearData('text/html');
}

/** The elements of which something is selected, and its letters. */
const selectedIn = (range: Range, selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].flatMap((element) => {
    const letters = range.intersectsNode(element) ? lettersOf(String(partOf(range, element))) : '';
    return letters ? { element, letters } : [];
  });

const aboutWhat = (range: Range, words: string): string | undefined =>
  selectedIn(range, '[data-about]').find(({ element }) => lettersOf(element.textContent) === lettersOf(words))
    ?.element.dataset.about;

/** The source of a quotation, with the section that it is from, or the first and the last of several. */
function sourceOf(range: Range, words: string): string {
  const book = selectedIn(range, '[data-source]').find(({ letters }) => letters === lettersOf(words));
  if (!book || words.split(/\s+/).length < ENOUGH_TO_CITE) return '';
  const sections = selectedIn(range, '[data-section]').map(({ element }) => element.dataset.section);
  const ends = new Set([sections[0], sections.at(-1)]);
  return dotted(book.element.dataset.source, [...ends].join('–'));
}
