/*
 * Describes the guided tour of the notebook as plain data: one constant with the track's card
 * details, its page and an ordered list of steps. Helper functions build the steps, each from a
 * title, a selector and a text, while the closing takes a text alone. Nothing runs here beyond
 * building that list when the module loads. The order tells a story: a note is created first,
 * since later steps speak of an open one.
 */
import { besideRail, closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * The selectors are plain strings which the compiler can't check against the page, so whoever
 * renames an id or a `data-nb` value there must change it here too. Only the first step has a
 * `waitFor`: it names the same button as the step itself, a click, and a limit of 12_000 ms, which
 * is 12 seconds. The two steps about tools of an open note name `#nb-editor` as `instead`, and one
 * of them has a selector list, which either the panel or its toggle matches. Texts carry their own
 * tags, so a literal angle bracket or ampersand in them has to be escaped.
 */
export const tutorial: TutorialTrack = {
  title: 'Study Notebook',
  subtitle: 'Collect verses and write your own commentary',
  category: 'Study',
  icon: '▦',
  minutes: 6,
  page: 'notebook',
  url: '/notebook/',
  steps: [
    step(
      'Create a note',
      '[data-nb="new"]',
      'Make your first note now, and give it a name. It has room for your thoughts and for the verses that go with them, and saves itself while you write.',
      {
        waitFor: { selector: '[data-nb="new"]', event: 'click', timeoutMs: 12_000 },
        actionHint: 'Tap New note',
      },
    ),
    step(
      'Start from a template',
      '[data-nb="template"]',
      'If an empty page makes you hesitate, let a template ask the questions. There is one for studying verse by verse, for a sermon, for prayer and for much else.',
    ),
    step(
      'Search every note',
      '#nb-search',
      'After a year, you will remember a thought but not where you wrote it. Type a word of it, and you see every note that has it, and how many they are.',
      { mobilePlacement: 'bottom' },
    ),
    step(
      'Organize with folders',
      '#nb-folder-strip',
      'Keep together what belongs together: one folder for your group, say, and one for sermons. <b>＋</b> makes a new one, and below you choose how notes are sorted.',
    ),
    overview(
      'Write and format',
      '#nb-editor',
      'In an open note, select some words and press <b>B</b> to make them bold, or make a line a heading with <b>H1</b>. In <b>Preview</b>, press a reference such as <i>John 3:16</i>, and the verse is put below your note.',
    ),
    step(
      'Focus mode',
      '[data-nb="focus"]',
      'Above an open note, <b>Focus</b> clears everything away but the text, and counts your words. Press <code>Esc</code> when you want the rest back.',
      { placement: 'top', instead: '#nb-editor' },
    ),
    step(
      'AI, cross-refs, and history',
      '#nb-detail-panel, [data-nb="aitoggle"]',
      'Open <b>History</b> above a note to see how it read before, and bring a lost paragraph back. <b>Xrefs</b> keeps related verses; <b>AI</b> sums up, if its service can be reached.',
      { placement: besideRail.right, mobilePlacement: 'bottom', instead: '#nb-editor' },
    ),
    step(
      'Bulk actions',
      '[data-nb="selectmode"]',
      'When the notebook has grown, tidy up many notes at once. Press <b>Select</b>, choose them, and move, tag, export or delete them together.',
    ),
    overview(
      'The context menu',
      '#nb-ctx-menu',
      'Press a note in the list with the right mouse button, or hold your finger on it. There you can pin it to the top, copy it, file it or delete it, without opening it.',
    ),
    step(
      'Study stats',
      '#btnStats',
      'See how many notes and words you have written, and on how many days in a row. It is no contest, but a good reason to write one line today.',
    ),
    closing(
      'Press <b>Finish</b>, and write the first line of your note. Whatever you keep in any tool, this note too, you find again in <a href="/my-library/?tour=my-library">My Library</a>.',
    ),
  ],
};
