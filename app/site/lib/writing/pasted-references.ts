import { phrase } from '../page/translate';
import { verseOfTransfer } from './clipboard';

/**
 * On the whole page, a field for references takes copied or dragged verses as that, and not as their words. It says so by
 * `data-takes="references"`, or by "references only" where other words make no sense.
 */
export function takePastedReferences(): void {
  window.addEventListener('paste', (event) => takeReference(event, event.clipboardData));
  window.addEventListener('drop', (event) => takeReference(event, event.dataTransfer));
}

function takeReference(event: Event, data: DataTransfer | null): void {
  const { target: field } = event;
  const ref = data && verseOfTransfer(data)?.ref;
  if (!ref || !(field instanceof HTMLInputElement) || !field.dataset.takes?.startsWith('references')) return;
  event.preventDefault();
  const { value, selectionStart, selectionEnd } = field;
  // What is dropped comes last: nobody aims between the letters of another reference.
  const [from, to] = event.type === 'drop' ? [value.length, value.length] : [selectionStart, selectionEnd];
  const all = [value.slice(0, from ?? 0), phrase(ref), value.slice(to ?? 0)];
  field.focus();
  field.select();
  const refs = all.map((one) => one.replace(/^[\s,;]+|[\s,;]+$/g, '')).filter(Boolean);
  // So that it can be undone, and whoever hears of typing there hears of it.
  document.execCommand('insertText', false, refs.join('; '));
}
