import { railsAreDrawers } from '../../lib/page/page';
import { openRail } from '../../lib/ui/rails';
import { element } from '../elements';

const SLIDES_IN_MS = 200;

/** Brings the study rail into view for a selected verse, where the side rails are drawers. */
export function openStudyRailMobile(): void {
  if (!railsAreDrawers()) return;
  const rail = element('railRight');
  openRail('right');
  setTimeout(() => {
    if (!rail.contains(document.activeElement)) element('studyTitle').focus();
  }, SLIDES_IN_MS);
}
