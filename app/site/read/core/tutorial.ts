/*
 * Describes the guided tour of the reader as data: a page to open and a list of steps, each with a
 * title, a selector, a text and sometimes options for placement. The order matters, since the user
 * is first asked to press a verse, and the two steps after that speak about its study card. Both
 * name chooseVerse as their "before", so a user who pressed nothing still has a verse selected for
 * them.
 */
import { besideRail, closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/** A press on the verse that was chosen already lets it go, and its card with it. */
function chooseVerse(): unknown {
  // Both card steps come through here, so the second one normally finds the verse that the first
  // left selected. Without this check it would be let go, and the step would point at a card that
  // is gone.
  if (document.querySelector('.verse.sel')) return false;
  // The focus may be on something inside a verse, so the search goes up to the verse around it.
  // Where the focus is elsewhere, on the page's body for instance, this gives undefined.
  const pressed = document.activeElement?.closest<HTMLElement>('.verse');
  // The verse number is text in the data attribute, so "16" becomes 16; without a focused verse,
  // or without that attribute, verse 1 is taken. The function is a global of the page, and where
  // the page has none, the call does nothing and gives undefined.
  return window.selectVerse?.(Number(pressed?.dataset.v ?? 1), false);
}

/**
 * The address opens John 3 at verse 16, so the tour starts on a known passage instead of the one
 * last read. The selectors name elements of the reader's page: whoever renames an id or a class
 * there must change it here too. The texts hold markup, so an ampersand in a link is written as an
 * entity, as in the closing step.
 */
export const tutorial: TutorialTrack = {
  title: 'Reader',
  subtitle: 'Read the KJV and open the study card',
  category: 'Read',
  icon: '⌂',
  minutes: 5,
  page: 'reader',
  url: '/read/#b=JHN&c=3&v=16',
  steps: [
    step(
      'Jump to any reference',
      '#refTrigger',
      'Press the name of the passage to go to another. You can choose book, chapter and verse one after the other, or simply type <i>Rom 8:28</i>.',
    ),
    step(
      'Browse the whole Bible',
      '#railBookList',
      'Choose one of the sixty-six books, then a chapter below them. To read on from there, press <b>Next ›</b> or the right arrow key, or swipe.',
      { placement: besideRail.left, mobilePlacement: 'bottom' },
    ),
    step(
      'Set up comfortable reading',
      '#btnReadSettings',
      'Choose the typeface and the space between the lines, or <b>Focus mode</b>, which leaves only the text. <b>A−</b> and <b>A+</b> beside it make the letters smaller and larger.',
      { mobilePlacement: 'bottom' },
    ),
    step(
      'See the original language',
      '#btnInterlinear',
      'You need no Greek for this: <b>Interlinear</b> puts a number under each word, and the number opens the word behind it. <b>Morph</b> looks for its other verses, if its service can be reached.',
    ),
    step(
      'Tap any verse',
      '.verse',
      'A verse that you press opens its study card, with all that you can do with it. Try it now with a verse that you know.',
      {
        placement: 'top',
        waitFor: { selector: '.verse', event: 'click', timeoutMs: 15_000 },
        actionHint: 'Tap a verse',
      },
    ),
    step(
      'The study card',
      '#studyPane',
      'Write down what the verse tells you with <b>Add my study note</b>. <b>More</b> shows the Greek or Hebrew word behind each English one, and <b>Cross-references</b> the verses that go with it.',
      {
        placement: besideRail.right,
        mobilePlacement: 'bottom',
        before: chooseVerse,
      },
    ),
    step(
      'Highlight, save, copy, share',
      '.study-verse .study-actions, .study-more',
      'With these buttons you save a verse, copy it or send it to a friend, and under <b>More</b> you highlight it. To take a whole passage, hold <code>Shift</code> and press its last verse.',
      { placement: besideRail.right, mobilePlacement: 'bottom', before: chooseVerse },
    ),
    step(
      'Search inside the Bible',
      '[onclick="irsOpen()"]',
      'If you remember only a few words of a verse, look for them here. You can search the whole Bible, this testament, or only the book that you are reading.',
    ),
    step(
      'Reading plans and saved items',
      '[data-rail-tab="plans"]',
      'A reading plan gives you a portion for each day, and keeps count. Under <b>Saved</b> are the places that you have marked, and your Study Journey takes you back to where you stopped.',
      { placement: besideRail.left, mobilePlacement: 'bottom' },
    ),
    step(
      'Quick Jump from anywhere',
      '#btnQuickJump',
      'This search goes further than the Bible: it also finds your notes, your studies and every tool. Press <code>Ctrl+K</code> or <code>⌘K</code>, and type what you are looking for.',
    ),
    closing(
      'You can read, and keep what you find. Next, see what a word meant to those who wrote it, in <a href="/strongs/?s=G25&amp;tour=strongs">Strong’s Concordance</a>, or turn a passage into a sermon in the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
