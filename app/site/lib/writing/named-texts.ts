import { NOTE_TYPE, WAS_TYPE } from './clipboard';
import { lettersOf } from './copied-verses';

/**
 * On the whole page, what is said of a word or an event goes into a sermon or a note with its name, if it is copied or dragged as a whole:
 * an element's `data-about`. Others get the words.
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
  const about = [...document.querySelectorAll<HTMLElement>('[data-about]')].find(
    (element) => range.intersectsNode(element) && lettersOf(element.textContent) === lettersOf(words),
  )?.dataset.about;
  if (!about) return;
  data.setData(NOTE_TYPE, `${about}: ${words}`);
  data.setData(WAS_TYPE, 'words');
  data.setData('text/plain', words);
  if (isCopied) event.preventDefault();
  else data.clearData('text/html');
}
