/*
 * Runs once as the page loads: it sets the top bar's look, starts the page's parts and writes how
 * far the tutorials have come. The same function writes that progress at the start and again
 * whenever `followProgress` calls it. The wish for stillness is read a single time and handed to
 * the desk, the counting and the revealing.
 */
import { prefersStillness } from '../lib/page/page';
import {
  followProgress,
  showProgress,
  startTutorialsOnClick,
  tutorialProgress,
} from '../web-pages/core/tutorials';
import { startStudyDesk } from '../web-pages/home/desk';
import { followAccount } from '../web-pages/home/hero';
import { countUpInView, revealInView } from '../web-pages/home/in-view';
import { startToolExplorer } from '../web-pages/home/tool-explorer';

const SCROLLED_PX = 18;

function markScrolled(): void {
  document.getElementById('homeTopbar')?.classList.toggle('is-scrolled', scrollY > SCROLLED_PX);
}

function showTutorials(): void {
  // Without the tutorials, the page's own words stay.
  if (!window.ZANTour) return;
  const progress = tutorialProgress();
  const { done, total } = progress;
  // Nothing done is asked first. With 3 of 16 done, the last branch says that 13 guides are left.
  const sentence =
    done === 0
      ? 'Start with the five-minute basics. Your progress is saved on this device.'
      : done >= total
        ? 'Every guide complete. Restart any tour from the ? button in the top bar.'
        : `Keep going — ${total - done} guides left. Your progress is saved on this device.`;
  showProgress(
    { count: 'academyProgressNumber', bar: 'academyProgressBar', text: 'academyProgress' },
    progress,
    sentence,
  );
}

// Brings the website's home page to life. Each part does nothing where the page lacks its elements.
const isStill = prefersStillness();
// Without this call, a page that opens already scrolled would look unscrolled until the first
// scroll event.
markScrolled();
window.addEventListener('scroll', markScrolled, { passive: true });
startStudyDesk(isStill);
startToolExplorer();
startTutorialsOnClick(() => location.assign('/how-to-use/'));
showTutorials();
followProgress(showTutorials);
void followAccount();
document
  .getElementById('btnCtaSignup')
  ?.addEventListener('click', () => window.CloudAccount?.openModal('signup'));
countUpInView(isStill);
revealInView(isStill);
