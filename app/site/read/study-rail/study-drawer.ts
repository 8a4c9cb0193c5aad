import { railsAreDrawers } from '../../lib/page/page';
import { openRail } from '../../lib/ui/rails';
import { element } from '../elements';

const SLIDES_IN_MS = 200;

/** Brings the study rail into view for a selected verse, where the side rails are drawers. An open note goes on there. */
export function openStudyRailMobile(): void {
  if (!railsAreDrawers()) return;
  const rail = element('railRight');
  openRail('right');
  setTimeout(() => {
    const goal = document.getElementById('unote-area') ?? element('studyTitle');
    const isOpen = rail.classList.contains('open');
    if (isOpen && document.hasFocus() && !rail.contains(document.activeElement)) goal.focus();
  }, SLIDES_IN_MS);
}
