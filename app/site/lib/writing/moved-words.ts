import { oneLine } from '../basics/wording';
import { wired } from '../page/wired';
import { caretAt, endsOf } from './caret';
import { NOTE_TYPE, WAS_TYPE } from './clipboard';
import { watchCopies, withWhatItWas } from './copied';
import { wordsSeen } from './foreign-markup';
import { areWords, besideWord, spacesFor, wasElsewhere } from './spaces';
import { replaced } from './written';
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
  const { text, caret } = writtenIn(field);
  const { offset = 0 } = (isDrop && document.caretPositionFromPoint(event.clientX, event.clientY)) || {};
  const place = besideWord(text, offset);
  const [from, to] = isDrop ? [place, place] : endsOf(caret);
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
