/*
 * Describes the guided tour of the split page as data, from an introduction through the single
 * steps to a closing word. Each step joins a heading, the selector of the element that it is
 * about, and a text. Steps about buttons that may be missing from a narrow bar also carry a
 * substitute from orInMenu, which points to the menu's button and names the row to look for. That
 * name has to match the row's label in the bar's menu, or the reader searches for something that
 * isn't there.
 */
import { closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/** In a narrower window a button is a row of the menu of further actions. */
const orInMenu = (row: string) => ({
  instead: '#split-more-btn',
  insteadBody: `Here you find it in the menu <b>⋯</b>, as <b>${row}</b>.`,
});

/**
 * The address opens the same two pages as the default layout. The selectors are plain strings, so
 * the compiler won't notice when an id in the page changes. The texts also state facts that are
 * set in code, such as the limit of three translations and the double click that evens out the
 * panes, and must change with them.
 */
export const tutorial: TutorialTrack = {
  title: 'Split View',
  subtitle: 'Study two tools side by side',
  category: 'Study',
  icon: '⊟',
  minutes: 6,
  page: 'split',
  url: '/split/#L=/read/&R=/explorer/',
  steps: [
    overview(
      'Two independent panes',
      '#split-panes',
      'Here you have two tools open at once: the text on one side, say, and your notes on the other. Press the name above a pane to put another tool there.',
    ),
    step(
      'Link the panes',
      '#split-link-toggle',
      'While this is on, a verse that you press on one side opens in the Reader on the other. Turn it off when you want your Bible to stay where it is.',
    ),
    step(
      'Arrange the desk',
      '#split-orient',
      'Lay the panes side by side or one above the other, and drag the line between them to give one more room. A double click on the line makes them equal again.',
      orInMenu('Toggle orientation'),
    ),
    step(
      'Compare translations',
      '#split-compare',
      'Lay up to three other translations over one of the panes, if their service can be reached. Where they differ, it is worth looking up the original word.',
      orInMenu('Compare translations'),
    ),
    step(
      'Save a workspace',
      '#split-workspaces',
      'When your desk is as you like it, save it under a name, such as <i>Saturday night</i>. Next week, one press lays everything out again; a link brings a friend to the same.',
      orInMenu('Workspaces'),
    ),
    step(
      'Parallel passages',
      '#parallel-strip',
      'The Gospels often tell the same event. If your passage has such parallels, a strip above the panes names them, and you read two accounts side by side.',
      { instead: '[data-side="L"] > .split-pane-head' },
    ),
    step(
      'Live Co-Study',
      '#split-costudy-btn',
      'Study with somebody who is elsewhere: you both see the same verse, write to each other and work on one document. You begin, and give them the code to join.',
      orInMenu('Live Co-Study'),
    ),
    step(
      'Shortcuts and mobile',
      '#split-shortcuts',
      'Nearly everything here has a key, and this list names them all. On a phone, one button shows a single pane at a time; the <b>✕</b> at the end takes you back to one tool.',
      orInMenu('Keyboard shortcuts'),
    ),
    closing(
      'Try the Reader on the left and your Notebook on the right tonight. You write better about a passage while you can see it.',
    ),
  ],
};
