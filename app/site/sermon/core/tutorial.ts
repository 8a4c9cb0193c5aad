/*
 * Lays out the guided tour of the sermon archive as data. Each step joins a heading, the selector
 * of an element on `/sermon/` and the text to show, going from the search through the filters to
 * the list and its row actions, before a closing text. The selectors are ids that the archive
 * script also looks up, so renaming one affects both.
 */
import { closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * The step on row actions names `#sa-deeplink`, a banner that the archive fills only for a linked
 * sermon; its `instead` names the list.
 */
export const tutorial: TutorialTrack = {
  title: 'Sermon Archive',
  subtitle: 'Find and reopen every message you have built',
  category: 'Write',
  icon: '◧',
  minutes: 4,
  page: 'sermon',
  url: '/sermon/',
  steps: [
    step(
      'Search your archive',
      '#sa-q',
      'Every message that you write in the Builder is kept here by itself. Find one by its title, by a verse such as <i>John 3:16</i>, or by what it was about.',
    ),
    step(
      'Filter by topic',
      '#sa-topic',
      'Have you preached on grace before, and when? Type the subject, or choose one of those below, and you see all that you have said about it.',
    ),
    step(
      'Filter by type',
      '#sa-type',
      'Sermons and Bible studies lie here together; choose one kind to see it alone. Beside it, you can put the oldest first, or sort by title.',
    ),
    step(
      'Open in Builder',
      '#sa-list',
      'A message is never finished for good. <b>Open in Builder</b> brings it back as you left it, to be preached again or made better.',
      { placement: 'top' },
    ),
    step(
      'Row actions',
      '#sa-deeplink',
      'Under <b>⋯</b> beside a message, you find what else you can do with it: read its text in the Reader, look up its places on the map, or send it by mail.',
      { instead: '#sa-list' },
    ),
    closing(
      'The archive fills by itself with every message that you write, so there is nothing to file. Begin the next one in the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
