/*
 * Sets out the guided tour of the progress page as data: steps in the order of the list, each with
 * a title, a selector and a text, then a closing text that leads on to the Reader. Nothing here
 * looks at the page, so the selectors have to be kept in line with its markup by hand;
 * `#topBooksList`, for one, is the box that the page's script fills by that id.
 */
import { closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * Some texts repeat what the script draws: "the past year" holds while the dashboard asks for 52
 * weeks of activity.
 */
export const tutorial: TutorialTrack = {
  title: 'Progress',
  subtitle: 'See the shape of your reading over time',
  category: 'Study',
  icon: '◔',
  minutes: 3,
  page: 'progress',
  url: '/progress/',
  steps: [
    step(
      'Your numbers',
      '#statRow',
      'You see how many days in a row you have read, and how many chapters and books. All of it comes from the chapters that you open in the Reader.',
    ),
    step(
      'The heatmap',
      '#heatmap',
      'Each square is a day of the past year, and the more you read, the stronger its colour. You see your good weeks, and that a gap is no reason to give up.',
    ),
    step(
      'Weekly chart',
      '#weekly',
      'Here the last weeks stand side by side. If one is lower than you would like, a reading plan in the Reader helps you back into the habit.',
      { placement: 'top' },
    ),
    step(
      'Coverage',
      '#coverage',
      'Each small box is a chapter, filled once you have read it. Look for the books that are still empty: one of them may be your next discovery.',
      { placement: 'top' },
    ),
    step(
      'Top books',
      '#topBooksList',
      'These are the books to which you return most often. They tell you something about yourself, and perhaps which book to try for a change.',
      { placement: 'top' },
    ),
    step(
      'How progress is earned',
      '#summary',
      'Open a chapter, and it counts; there is nothing to fill in. If you sign in, what you read on your other devices is added, too.',
      { placement: 'top' },
    ),
    closing(
      'The best way to fill this page is to forget about it and read, a chapter at a time. Go on in the <a href="/read/?tour=reader#b=JHN&amp;c=3&amp;v=16">Reader</a>.',
    ),
  ],
};
