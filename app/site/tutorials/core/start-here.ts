import { overview, step } from './steps';
import type { TutorialTrack } from './tracks';

/** Runs on whichever page the newcomer is, and points at what each of them has. The home page of the web has more. */
export const startHere: TutorialTrack = {
  title: 'Start Here',
  subtitle: 'The five things to know before your first study',
  category: 'Start',
  icon: '✦',
  minutes: 3,
  steps: [
    {
      ...overview(
        'Welcome to Quorvel',
        null,
        'Here you read the Bible with its original words, its places and your own notes beside it. You can leave a tour at any time, and take it again with the <b>?</b> button.',
      ),
      // There is no room for the button then, and the menu has it.
      mobileBody:
        'Here you read the Bible with its original words, its places and your own notes beside it. You can leave a tour at any time, and take it again: it is in <b>Tools</b>, under <b>Tutorial</b>.',
    },
    step(
      'Jump anywhere with Quick Jump',
      '#btnQuickJump, #split-quickjump',
      'Type <i>John 3:16</i>, <i>G25</i> or the name of a tool, and you are there. <code>Ctrl+K</code>, or <code>⌘K</code> on a Mac, opens it from every page, and it finds what you have saved, too.',
    ),
    step(
      'Make the page yours',
      '#btnTheme',
      'Press this button to read on a dark page, and again for a light one. You can also give Quorvel another accent colour, and larger letters for tired eyes.',
    ),
    step(
      'One verse, every morning',
      '.votd-banner, .home-hero-verse',
      'Each day has its verse, the same for everybody, and the Reader greets you with it. Press it there to read it in its chapter, where you can copy it or send it to a friend.',
      { placement: 'top' },
    ),
    step(
      'Pick a path',
      '#homePaths, .zan-tour-launch',
      'Whether you are new, prepare sermons or follow a question through the Bible, there is a path for you. Each is a row of short tours, and the <b>?</b> button shows all three.',
      {
        placement: 'top',
        // There is no room for the button then, and the menu has it.
        mobileSelector: '#homePaths, .hub-tools-btn',
        mobileBody:
          'Whether you are new, prepare sermons or follow a question through the Bible, there is a path for you. Each is a row of short tours; find them in <b>Tools</b>, under <b>Tutorial</b>.',
      },
    ),
    step(
      'Open the Bible',
      '#heroPrimary, .hub-tools-btn',
      'Every study begins with the text, and the <b>Reader</b> has all of it, also without a connection. From any page, you get there by <b>Tools</b>.',
      { placement: 'top', cta: { label: 'Open the Bible', href: '/read/#b=JHN&c=3&v=16' } },
    ),
    {
      ...overview(
        'Next: the Reader',
        null,
        'From a verse in the Reader, every other tool is one press away. Take its tour next, and try it on one verse: <a href="/read/?tour=reader#b=JHN&amp;c=3&amp;v=16">Open the Reader guide</a>.',
      ),
      cta: { label: 'Open the Reader guide', href: '/read/?tour=reader' },
    },
  ],
};
