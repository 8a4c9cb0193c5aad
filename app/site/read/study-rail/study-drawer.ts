import { railsAreDrawers } from '../../lib/page/page';
import { openRail } from '../../lib/ui/rails';
import { element } from '../elements';

const SLIDES_IN_MS = 200;

/** Where the side rails are drawers, a selected verse brings the study rail into view. */
export function openStudyRailMobile(): void {
  if (!railsAreDrawers()) return;
  const rail = element('railRight');
  openRail('right');
  setTimeout(() => {
    if (!rail.contains(document.activeElement)) element('studyTitle').focus();
  }, SLIDES_IN_MS);
}
