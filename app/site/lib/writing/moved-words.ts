import { oneLine } from '../basics/wording';
import { endsOf } from './caret';
import { WAS_TYPE } from './clipboard';
import { spacesFor } from './spaces';
import { replaced } from './written';
import { change, type Field } from './written-field';

/**
 * Parts words that come out of a text into a title from those that are there: `@paste=${partWords} @drop=${partWords}`. Letters,
 * and what comes from elsewhere, are the browser's.
 */
export function partWords(event: ClipboardEvent | DragEvent): void {
  const isDrop = event instanceof DragEvent;
  const data = isDrop ? event.dataTransfer : event.clipboardData;
  const [taken = '', was = ''] = [data?.getData('text/plain'), data?.getData(WAS_TYPE)];
  if (!was || was === 'letters' || !taken) return;
  const words = taken.includes('\n') ? oneLine(taken) : taken;
  event.preventDefault();
  const place = isDrop ? document.caretPositionFromPoint(event.clientX, event.clientY)?.offset : undefined;
  change(event.currentTarget as Field, ({ text, caret }) => {
    const [from, to] = place === undefined ? endsOf(caret) : [place, place];
    const [before, after] = spacesFor(text.slice(0, from), words, text.slice(to));
    const own = words.slice(before < 0 ? 1 : 0, after < 0 ? -1 : undefined);
    return replaced(text, [from, to], (before > 0 ? ' ' : '') + own + (after > 0 ? ' ' : ''));
  });
}
