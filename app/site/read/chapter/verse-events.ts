import { railsAreDrawers } from '../../lib/page/page';
import { openOverText } from '../../lib/ui/double-click';
import { isWrittenAbout } from '../notes/note-drafts';
import { reader } from '../page-names';
import { openStudyRailMobile } from '../study-rail/study-drawer';
import { deselectVerse, setVerseRange } from './selection';
import { canonicalKey } from './verse-resource';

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

function chooseVerse(event: MouseEvent | KeyboardEvent): void {
  const { target, shiftKey } = event;
  const verse = target instanceof Element ? target.closest<HTMLElement>('.verse') : null;
  if (!verse) return;
  const number = Number(verse.dataset.v);
  if (shiftKey) setVerseRange(number);
  else if (number === reader.state.v && !wantsCard(number)) deselectVerse();
  else {
    reader.selectVerse(number, false, true);
    openOverText(event, () => reader.state.v === number && openStudyRailMobile());
  }
}

/** Whoever chooses the selected verse again may want its card: where it lies in a closed drawer, or to see their note. */
const wantsCard = (verse: number) => railsAreDrawers() || isWrittenAbout(canonicalKey(verse));
