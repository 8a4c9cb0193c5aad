import { reader } from '../page-names';
import { deselectVerse, setVerseRange } from './selection';

/**
 * A click on a verse selects it, or lets it go; with Shift it selects all verses up to there. A double click is for a
 * word, so its verse is selected in any case.
 */
export function clickVerse(event: MouseEvent): void {
  const isSelectingText = !event.shiftKey && getSelection()?.toString();
  if (!isSelectingText) chooseVerse(event);
  else if (event.detail === 2 && !reader.state.v) chooseVerse(event);
}

export function pressVerse(event: KeyboardEvent): void {
  if (event.key !== 'Enter' && event.key !== ' ') return;
  if (!(event.target instanceof Element) || !event.target.matches('.verse')) return;
  event.preventDefault();
  chooseVerse(event);
}

function chooseVerse({ target, shiftKey }: MouseEvent | KeyboardEvent): void {
  const verse = target instanceof Element ? target.closest<HTMLElement>('.verse') : null;
  if (!verse) return;
  const number = Number(verse.dataset.v);
  if (shiftKey) setVerseRange(number);
  else if (number === reader.state.v) deselectVerse();
  else reader.selectVerse(number, false);
}
