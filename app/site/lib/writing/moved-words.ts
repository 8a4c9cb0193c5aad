import { oneLine } from '../basics/wording';
import { endsOf } from './caret';
import { WAS_TYPE } from './clipboard';
import { withWhatItWas } from './copied';
import { wordsSeen } from './foreign-markup';
import { besideWord, spacesFor, wasElsewhere } from './spaces';
import { replaced } from './written';
import { change, type Field } from './written-field';

/** Parts words that come into a title from those that are there: `@paste=${partWords} @drop=${partWords}`. Letters are the browser's. */
export function partWords(event: ClipboardEvent | DragEvent): void {
  const isDrop = event instanceof DragEvent;
  const given = isDrop ? event.dataTransfer : event.clipboardData;
  const data = withWhatItWas(given) ?? given;
  const [plain = '', html = '', was = ''] = ['text/plain', 'text/html', WAS_TYPE].map((type) =>
    data?.getData(type),
  );
  const taken = was ? plain : wordsSeen(html, plain);
  if (was === 'letters' || !taken) return;
  const words = taken.includes('\n') ? oneLine(taken) : taken;
  event.preventDefault();
  change(event.currentTarget as Field, ({ text, caret }) => {
    const { offset = 0 } = (isDrop && document.caretPositionFromPoint(event.clientX, event.clientY)) || {};
    const place = besideWord(text, offset);
    const [from, to] = isDrop ? [place, place] : endsOf(caret);
    const [before, after] = spacesFor(
      text.slice(0, from),
      words,
      text.slice(to),
      was || isDrop ? 'words' : wasElsewhere(words),
    );
    const own = words.slice(before < 0 ? 1 : 0, after < 0 ? -1 : undefined);
    return replaced(text, [from, to], (before > 0 ? ' ' : '') + own + (after > 0 ? ' ' : ''));
  });
}
