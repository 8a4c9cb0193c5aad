import { oneLine } from '../basics/wording';
import { wired } from '../page/wired';
import { caretAt, endsOf } from './caret';
import { NOTE_TYPE, WAS_TYPE } from './clipboard';
import { watchCopies, withWhatItWas } from './copied';
import { wordsSeen } from './foreign-markup';
import { areWords, besideWord, spacesFor, wasElsewhere } from './spaces';
import { replaced, type Written } from './written';
import { change, type Field, writtenIn } from './written-field';

/** In a title, words that are moved or copied are parted from those around them, and leave no second space behind. Letters are the browser's. */
export function partWords(field: Field): void {
  for (const type of ['copy', 'cut'] as const)
    field.addEventListener(type, (event) => giveWords(event as ClipboardEvent));
  for (const type of ['paste', 'drop'] as const)
    field.addEventListener(type, (event) => takeWords(event as ClipboardEvent | DragEvent));
  watchCopies();
}

/** The same for a title that is drawn: `<input ${partedWords()}>`. */
export const partedWords = () => wired(partWords);

/** Copies or cuts, and says whether that was whole words. */
function giveWords(event: ClipboardEvent): void {
  const { type, clipboardData, currentTarget } = event;
  const field = currentTarget as Field;
  const { text, caret } = writtenIn(field);
  const [from, to] = endsOf(caret);
  const words = text.slice(from, to);
  if (!words || !clipboardData) return;
  event.preventDefault();
  for (const kind of ['text/plain', NOTE_TYPE]) clipboardData.setData(kind, words);
  clipboardData.setData(WAS_TYPE, areWords(text.slice(0, from), words, text.slice(to)) ? 'words' : 'letters');
  // The spaces on both sides stay for whoever types another word there.
  if (type === 'cut') change(field, () => replaced(text, [from, to], ''));
}

/** A title with the caret where words are dropped. Its own ones leave their place, unless they are copied. */
function dropped(event: DragEvent, { text, caret }: Written): Written {
  const { clientX, clientY, ctrlKey, altKey, currentTarget, dataTransfer } = event;
  const { offset = 0 } = document.caretPositionFromPoint(clientX, clientY) ?? {};
  const place = besideWord(text, offset);
  const [start, end] = endsOf(caret);
  const isOwn =
    document.activeElement === currentTarget &&
    dataTransfer?.getData('text/plain') === text.slice(start, end);
  if (!isOwn || ctrlKey || altKey) return { text, caret: caretAt(place) };
  const at = place < end ? Math.min(place, start) : place - end + start;
  return { text: replaced(text, [start, end], '').text, caret: caretAt(at) };
}

function takeWords(event: ClipboardEvent | DragEvent): void {
  const isDrop = event instanceof DragEvent;
  const given = isDrop ? event.dataTransfer : event.clipboardData;
  const data = withWhatItWas(given) ?? given;
  const [plain = '', html = '', was = ''] = ['text/plain', 'text/html', WAS_TYPE].map((type) =>
    data?.getData(type),
  );
  const taken = was ? plain : wordsSeen(html, plain);
  if (was === 'letters' || !taken) return;
  const words = taken.includes('\n') ? oneLine(taken) : taken;
  const field = event.currentTarget as Field;
  const written = writtenIn(field);
  const { text, caret } = isDrop ? dropped(event, written) : written;
  const [from, to] = endsOf(caret);
  const before = text.slice(0, from).trimStart().replace(/ +/g, ' ');
  const behind = text.slice(to).trimEnd().replace(/ +/g, ' ');
  const [one, other] = spacesFor(before, words, behind, was || isDrop ? 'words' : wasElsewhere(words));
  const own = words.slice(one < 0 ? 1 : 0, other < 0 ? -1 : undefined);
  const made = before + (one > 0 ? ' ' : '') + own + (other > 0 ? ' ' : '');
  // What is too long is the browser's, which tells of that.
  if (field.maxLength >= 0 && made.length + behind.length > field.maxLength) return;
  event.preventDefault();
  change(field, () => ({ text: made + behind, caret: caretAt(made.length) }));
}
