/*
 * Describes the guided tour of Deep Research as plain data. Each step pairs a title with a CSS
 * selector for the element it is about and a text, and some add options, such as a second selector
 * under `instead`. The texts are HTML, so a literal angle bracket or ampersand in them must be
 * escaped. The selectors have to match ids and attributes in the explorer page's markup, and must
 * change together with them.
 */
import { closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

export const tutorial: TutorialTrack = {
  title: 'Deep Research',
  subtitle: 'Trace a doctrine through the whole canon',
  category: 'Research',
  icon: '⬡',
  minutes: 5,
  page: 'explorer',
  url: '/explorer/?mode=deep',
  steps: [
    step(
      'Enter Deep Research',
      '#qbox',
      'Name what you want to understand: a doctrine, a theme, a person or a word, such as <i>covenant</i>. A whole question will do as well, and often better.',
      {
        before() {
          // The address in `url` already asks for the deep mode, but the page may stand on another
          // tab by the time this step comes.
          const tab = document.getElementById('expTabDeep');
          // The click is left out when the tab is already active, so nothing is switched twice.
          // Where there is no such tab, nothing happens and no error is thrown.
          if (!tab?.classList.contains('active')) tab?.click();
        },
      },
    ),
    step(
      'Run the trace',
      '#qRunBtn',
      'This starts the report, which goes through Scripture, the original words and older writers. It needs its service on the web, and tells you if that can’t be reached.',
    ),
    step(
      'Read the layers',
      '#qanswer',
      'The report comes in layers, and each names its verses. Press one to read it in its chapter, or a Strong’s number to see the word behind it.',
      { placement: 'top', instead: '#qbox' },
    ),
    step(
      'Save the report',
      '#qsave',
      'A report worth reading twice is worth keeping. <b>Save</b> keeps your question, and under the answer you can put the report into your Notebook or into a file.',
      { placement: 'top' },
    ),
    step(
      'Send evidence to Builder',
      '#expNewChat, [data-dr-act="new"]',
      'Under an answer, <b>Send to Builder Tray</b> keeps its verses and claims for your next sermon. With <b>New chat</b>, you begin another question.',
      { instead: '#qRunBtn' },
    ),
    step(
      'Go deeper',
      '#expTabTrace',
      '<b>Doctrine Trace</b> takes one teaching and shows how it grows from Genesis to Revelation. <b>Passage Guide</b> does it the other way round, and begins with one text.',
    ),
    closing(
      'Good questions come back, so keep your answers. They wait for you in <a href="/my-library/?tour=my-library">My Library</a>, and become a message in the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
