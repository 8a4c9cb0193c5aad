/*
 * Describes a guided tour of the My Library page as plain data, with nothing computed from the
 * user's records. Each step pairs a heading and a text with a CSS selector for the part of the
 * page it speaks of, and the list runs from finding things, through sorting and collecting them,
 * to sharing and opening them. The closing words name no selector.
 */
import { besideRail, closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * Selectors are plain strings, so renaming an id or class in the page breaks a step without a type
 * error. Where a step points at a card, `instead` names the container: `#mlGrid` can match while
 * an empty shelf has no `#mlGrid .ml-card`. Only the filter step has a `waitFor`, a click with a
 * limit of 12,000 ms, or 12 seconds. Texts may hold HTML tags.
 */
export const tutorial: TutorialTrack = {
  title: 'My Library',
  subtitle: 'One shelf for everything you save',
  category: 'Study',
  icon: '⊞',
  minutes: 5,
  page: 'library',
  url: '/my-library/',
  steps: [
    step(
      'Search everything',
      '#mlSearch',
      'Highlights, notes, sermons, prayers: whatever you have kept in any tool is on this shelf. Type a word from its title, its tags or its first lines, and you needn’t know where you wrote it.',
    ),
    step(
      'Filter by kind',
      '#mlKindFilters',
      'With these buttons, you see only sermons, say, or only highlights. <b>All</b> brings back everything, with the latest first.',
      {
        waitFor: { selector: '#mlKindFilters', event: 'click', timeoutMs: 12_000 },
        actionHint: 'Tap a filter chip',
      },
    ),
    step(
      'Sort and switch views',
      '#mlSort',
      'Look through your things by date or by name, as cards or as a close list.',
    ),
    step(
      'Collections',
      '#mlCollList',
      'With an account, you have collections. Each holds what belongs to one project, from whichever tool it comes: all for a series of sermons, say.',
      { placement: besideRail.left, mobilePlacement: 'bottom', instead: '#acctSlot' },
    ),
    step(
      'Select many items',
      '#mlGrid .ml-card',
      'Point at a card, and it shows a box. Tick the things that you want to move, share or delete together, and a bar with these actions appears. Hold <code>Shift</code> to take all between two of them.',
      { instead: '#mlGrid' },
    ),
    step(
      'Share and inbox',
      '#mlInboxBtn',
      'If you are signed in, you can send a friend a note or a whole sermon. What friends send to you waits in the <b>Inbox</b> until you take it onto your shelf.',
    ),
    step(
      'Open in the source tool',
      '#mlContent .ml-card',
      'This is a shelf, not a copy: press a card, and the thing opens in the tool that made it. What you change there, you see here.',
      { instead: '#mlContent' },
    ),
    closing(
      'The shelf fills by itself while you study, so there is nothing to set up. To bring several things together for one question, begin a study in your <a href="/journey/?tour=journey">Study Journey</a>.',
    ),
  ],
};
