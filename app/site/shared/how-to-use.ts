/*
 * Keeps the page of guides in step with the tutorial progress. `show` reads that progress afresh
 * each time, writes the count and the sentence, marks the finished cards and points one link at
 * the guide to take next. It runs at the start, whenever `followProgress` calls it, and after a
 * reset. The filter buttons work apart from this and only hide or show cards.
 */
import { confirm } from '../lib/ui/overlays/questions';
import { markOnly } from '../web-pages/core/marked';
import {
  followProgress,
  showProgress,
  startTutorialsOnClick,
  tutorialProgress,
} from '../web-pages/core/tutorials';

/** The guides in the order in which they are best taken, each with the link that offers it as the next. */
const GUIDES = [
  ['getting-started', 'Start with the basics'],
  ['reader', 'Continue with the Reader'],
  ['builder', 'Next: Sermon Builder'],
  ['strongs', 'Next: Strong’s Concordance'],
  ['wordstudy', 'Next: Word Study Lexicon'],
  ['atlas', 'Next: Biblical Atlas'],
  ['explorer', 'Next: Topic Explorer'],
  ['notebook', 'Next: Study Notebook'],
  ['my-library', 'Next: My Library'],
  ['timeline', 'Next: Bible Timeline'],
  ['split', 'Next: Split View'],
  ['sermon', 'Next: Sermon Archive'],
  ['apologetics', 'Next: Apologetics Trainer'],
  ['deep-research', 'Next: Deep Research'],
  ['journey', 'Next: Study Journey'],
  ['progress', 'Next: Progress'],
] as const;
/** Where to begin again when every guide is done. */
const AGAIN = GUIDES[1];

/**
 * Both lists are fixed when the module runs: a card added to the page later would be neither
 * marked nor filtered.
 */
const cards = document.querySelectorAll<HTMLElement>('.learn-track');
const filters = document.querySelectorAll<HTMLElement>('.learn-filters button[data-filter]');

/** What is done, and what comes next. */
function show(): void {
  const progress = tutorialProgress();
  const { completed, done, total } = progress;
  // Having an entry is what counts, whatever its value.
  const isDone = (guide = '') => Object.hasOwn(completed, guide);
  const sentence =
    done >= total
      ? 'Every guide complete. Restart any tour from the ? button, or use the written steps below as a reference.'
      : done === 0
        ? 'Start with the five-minute basics. Your progress is saved on this device, no account needed.'
        : 'Keep going. Completed guides are marked below, and you can restart any tour at any time.';
  showProgress(
    { count: 'learnProgressNumber', bar: 'learnProgressBar', text: 'learnProgressText' },
    progress,
    sentence,
  );
  for (const card of cards) card.classList.toggle('is-done', isDone(card.dataset.track));
  // The first gap is offered, not the guide after the last one done: with "getting-started" and
  // "builder" done, it is "reader".
  offer(GUIDES.find(([guide]) => !isDone(guide)) ?? AGAIN);
}

/**
 * Text, address and `data-tour-start` change together, so that they always name the same guide.
 */
function offer([guide, label]: (typeof GUIDES)[number]): void {
  const link = document.getElementById('learnProgressNext');
  if (!(link instanceof HTMLAnchorElement)) return;
  link.textContent = `${label} →`;
  link.href = `/how-to-use/#guide-${guide}`;
  link.dataset.tourStart = guide;
}

function narrow(filter: HTMLElement): void {
  const wanted = filter.dataset.filter;
  markOnly(filters, (one) => one === filter);
  // Under "all" no card is hidden; otherwise a card without a category is hidden as well.
  for (const card of cards) card.hidden = wanted !== 'all' && card.dataset.category !== wanted;
}

async function reset(): Promise<void> {
  if (!window.ZANTour) return;
  if (!(await confirm({ message: 'Reset all tutorial progress on this device?', ok: 'Reset', danger: true })))
    return;
  // The reset has to come before `show`, which reads the progress again to clear the marks.
  window.ZANTour.resetProgress();
  show();
}

show();
followProgress(show);
startTutorialsOnClick();
for (const filter of filters) filter.addEventListener('click', () => narrow(filter));
document.getElementById('learnReset')?.addEventListener('click', reset);
