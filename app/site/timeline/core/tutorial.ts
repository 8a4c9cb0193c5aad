/*
 * Holds the guided tour of the timeline page as plain data: what the tour is called and how long
 * it takes, then its steps in the order in which they are shown. Each step between the first and
 * the closing one points at the page through a CSS selector, so an id or class renamed in the
 * markup, such as #tlEraPills in the filter bar, must be renamed here too. The step that waits for
 * a click on a mark comes before the one about the open panel, which builds on it.
 */
import { besideRail, closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

export const tutorial: TutorialTrack = {
  title: 'Bible Timeline',
  subtitle: 'See where every passage falls in the story',
  category: 'Study',
  icon: '⟷',
  minutes: 4,
  page: 'timeline',
  url: '/timeline/',
  steps: [
    overview(
      'The timeline canvas',
      '#tlSvg',
      'Scroll sideways to go from the first page of the Bible to the last. The shape of a mark tells you what it is: a triangle, for example, stands for a covenant.',
    ),
    step(
      'Filter by era',
      '#tlEraPills',
      'To look more closely at one period, choose it here, such as <b>Exile</b> or <b>Gospels</b>. <b>All Eras</b> brings back the whole story.',
    ),
    step(
      'Search and filter',
      '#tlSearch',
      'Look for an event, or choose a person or a book beside it. Each choice narrows the others: <i>David</i> in the Psalms, for example.',
    ),
    step(
      'Open an event',
      // The first ones lie at the very edge of the window.
      '.tl-marker[data-id="jacob_israel"]',
      'Each mark is something that happened. Press one, and you read what it was, who was there and where the Bible tells of it.',
      {
        placement: 'top',
        waitFor: { selector: '.tl-marker', event: 'click', timeoutMs: 15_000 },
        actionHint: 'Click an event marker',
      },
    ),
    step(
      'Act on the event',
      '#tlDetail',
      'From here, go to the passage, or to the place on the map where there is one. <b>Event</b> sends what you read to your Notebook or the Builder.',
      {
        placement: besideRail.right,
        mobilePlacement: 'bottom',
        // Without an open panel this step has nothing to point at, as when the reader went on
        // without pressing a mark.
        before() {
          // An event that the reader has opened stays as it is.
          if (document.querySelector('#tlDetail.open')) return false;
          // Element has no click() of its own, so the event is sent by hand. It doesn't bubble:
          // the mark itself has to listen for it.
          return document.querySelector('.tl-marker[tabindex="0"]')?.dispatchEvent(new MouseEvent('click'));
        },
      },
    ),
    step(
      'List view and print',
      '#tlListToggle',
      'If you would rather read than look, <b>List view</b> puts the events one below the other. <b>Print</b> puts this list on paper for the group, or into a PDF.',
    ),
    closing(
      'When you read a passage, come here to see what went before it. Where it happened, the <a href="/atlas/?tour=atlas">Biblical Atlas</a> shows you.',
    ),
  ],
};
