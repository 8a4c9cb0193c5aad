/*
 * Describes the guided tour of the builder page as data: a heading for the track, ten steps and a
 * closing word with links to further tours. The steps follow the order of the work, from choosing
 * a template through writing and research to export. Each ties a title and a text to an element of
 * the page by its CSS selector, and some add where the bubble is to stand.
 */
import { besideRail, closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * `as const` keeps “bottom” an exact word and not just any string. The steps for the frame and the
 * outline share this placement.
 */
const besideLeft = { placement: besideRail.left, mobilePlacement: 'bottom' } as const;
/**
 * The counterpart for the other side, shared by the three steps that point at tabs: Tray, explorer
 * and AI.
 */
const besideRight = { placement: besideRail.right, mobilePlacement: 'bottom' } as const;

/**
 * The selectors are plain strings, so the compiler does not notice when an id or a `data-tab` is
 * renamed on the page: change both together. The same goes for labels that the texts quote, such
 * as “＋ Add to section”. The texts are written as HTML, which is why the second closing link has
 * `&amp;` between its parameters. `minutes` is set by hand and does not follow the number of
 * steps.
 */
export const tutorial: TutorialTrack = {
  title: 'Sermon & Study Builder',
  subtitle: 'Turn study into an outline and export it',
  category: 'Write',
  icon: '✦',
  minutes: 6,
  page: 'builder',
  url: '/builder/',
  steps: [
    step(
      'Start from a template',
      '#bxSermonBtn',
      'You needn’t begin with an empty page: choose the kind of sermon, and its parts are laid out for you. <b>Bible Study</b> beside it does the same for an evening with a group.',
    ),
    step(
      'Fill in the frame',
      '#docTheme',
      'Say in a few words what the message is about, on which text and for which day. All of this is printed at the head of your pages, and helps you find them again.',
      besideLeft,
    ),
    step(
      'Build the outline',
      '#outline',
      'Here you see the whole message at a glance, and press a part to go to it. Drag the parts into another order, or add one with <b>＋</b>; each becomes a heading.',
      besideLeft,
    ),
    step(
      'Write in the editor',
      '#editorInner',
      'Write as you would speak. Type a reference such as <i>John 3:16</i> into the line under a part, and its words are put in for you; everything is saved while you write.',
      { placement: 'top' },
    ),
    step(
      'Use the Tray',
      '[data-tab="tray"]',
      'Whatever you send to the Builder from the Reader or another tool waits here. Press <b>＋ Add to section</b>, and it stands in the part on which you are working.',
      besideRight,
    ),
    step(
      'Research without switching tabs',
      '[data-tab="explorer"]',
      'Look up what the Bible says about a subject without leaving your manuscript. <b>X-Refs</b> beside it shows the verses that belong to one you name.',
      besideRight,
    ),
    step(
      'Ask AI for an outline',
      '[data-tab="ai"]',
      'When its service can be reached, the AI drafts an outline from your main text, or the next paragraph. Take it as a first thought, and weigh every word against Scripture.',
      besideRight,
    ),
    step(
      'Snapshots, checklist, find & replace',
      '#bxOverflowBtn',
      'Before you change much, keep a <b>Snapshot</b> to which you can return. On the evening before, the <b>Readiness Checklist</b> tells you what is still missing.',
    ),
    step(
      'Set the status',
      '#bxStatusPill',
      'Beside the title of a message, mark it as a draft, in review, published or archived. Among many messages, you then see at once which are ready for Sunday and which still need you.',
      { instead: '#docTitle' },
    ),
    step(
      'Export and share',
      '#btnExport',
      'Take your preaching notes to the pulpit, or give the group a handout. You can also save the message for Word; here it stays in the <b>Library</b> and the Sermon Archive.',
    ),
    closing(
      'Your first message can begin with a single verse. See where all of them are kept in the <a href="/sermon/?tour=sermon">Sermon Archive</a>, or look closer at a word in <a href="/strongs/?s=G25&amp;tour=strongs">Strong’s Concordance</a>.',
    ),
  ],
};
