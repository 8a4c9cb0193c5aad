/*
 * Describes the guided tour of the concordance page as data: each step has a title, the selector
 * of the element it points to, and a text. The order matters, because the steps on occurrences,
 * distribution, notes and AI studies point into an open entry, which the third step loads if need
 * be. Two steps have a `before` hook that brings their element onto the page. The selectors tie
 * the tour to ids set elsewhere, such as `heatmapGrid` and `deepStudyWrap`, so an id that is
 * renamed there must be renamed here.
 */
import { closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * The address opens G25, the same entry that the third step loads when no note button is on the
 * page, so the tour shows one example throughout. The texts carry markup, which is why an
 * ampersand in them is written as an entity. The first step names the input event of the search
 * box to wait for, with a limit of 15,000 milliseconds.
 */
export const tutorial: TutorialTrack = {
  title: 'Strong’s Concordance',
  subtitle: 'Find every Hebrew and Greek word and every verse',
  category: 'Language',
  icon: '§',
  minutes: 6,
  page: 'strongs',
  url: '/strongs/G25/',
  steps: [
    step(
      'Search a word or number',
      '#search',
      'Each Greek and Hebrew word of the Bible has a number: <i>G25</i>, for example, is to love. Type another word, such as <i>hope</i>, and see what comes up while you type.',
      {
        waitFor: { selector: '#search', event: 'input', timeoutMs: 15_000 },
        actionHint: 'Type a word or number',
      },
    ),
    step(
      'Limit the search',
      '#scope',
      'A common word stands in hundreds of verses. Keep to the Old Testament with <b>OT</b> or to the New with <b>NT</b>, or choose a single book below.',
    ),
    step(
      'Open the full entry',
      '#content',
      'The entry of a word tells you what it means, how it is spoken and how the King James Version renders it. With <b>Copy link</b>, you can show it to somebody else.',
      {
        placement: 'top',
        // The page may show its first view, or what a search has found.
        before: () => !document.querySelector('#lexNoteBtn') && window.loadStrong?.('G25'),
      },
    ),
    step(
      'Read every occurrence',
      '#vlist',
      'A word is known by the company it keeps, so here are all its verses. Press a reference to keep to its book, and one there to read on in the Bible. <b>CSV</b> and <b>Markdown</b> save the list.',
      { placement: 'top' },
    ),
    step(
      'See the distribution',
      '#heatmapGrid',
      'The stronger a book’s colour, the more often it has the word. You see at a glance whose word it is, and a press on the book shows you only its verses.',
      { placement: 'top' },
    ),
    step(
      'Advanced search',
      '#advSearchPanel',
      'Look for verses that have several Greek or Hebrew words at once, such as <i>G25</i> and <i>G2316</i>: to love, and God. You can even ask for one form of a word.',
      {
        // The panel may be closed when the tour comes here, so this opens it through its icon, the
        // same way as a user would.
        before() {
          // An element that isn't displayed, itself or through a parent, has no `offsetParent`.
          // That also covers a panel hidden by something around it, which a look at its own
          // attributes would miss.
          const panel = document.querySelector<HTMLElement>('#advSearchPanel');
          // A panel that is missing counts as closed, and a missing icon makes this do nothing.
          // The icon isn't pressed when the panel is already in view.
          if (!panel?.offsetParent) document.getElementById('advSearchIcon')?.click();
        },
      },
    ),
    step(
      'Lexicon tabs',
      '#tab-conc',
      'The <b>Concordance</b> begins with an English word, the two lexicons with a Greek or Hebrew one. <b>About &amp; Sources</b> tells you who stands behind what you read here.',
    ),
    step(
      'Private notes on a word',
      '#lexNoteBtn',
      'Write down what a word has taught you, and find it here when you meet the word again. Nobody else reads it; if you sign in, your other devices have it, too.',
      { placement: 'top' },
    ),
    step(
      'Deep Word Study and Witness Chain',
      '#deepStudyWrap',
      'When their service can be reached, these write a study of the word and follow it from verse to verse. <b>Doctrine Trace</b> shows which teachings rest on it, always with references.',
      { placement: 'top' },
    ),
    overview(
      'Morphology and the Tray',
      '#morphSheet',
      'Press a word in one of the verses, and you see the Greek or Hebrew word behind it; its form, too, if the service for this can be reached. <b>＋ Builder</b> and <b>＋ Notes</b> take a word along to your writing.',
    ),
    closing(
      'Now you can look behind any word. Write down what you found in your <a href="/notebook/?tour=notebook">Notebook</a>, go deeper in the <a href="/wordstudy/?tour=wordstudy">Word Study Lexicon</a>, or preach it with the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
