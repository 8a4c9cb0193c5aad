/*
 * Holds the guided tour of the Explorer as plain data: a description, ten steps and a closing
 * text. Each step ties a heading and an explanation to an element of the page, which it names by a
 * CSS selector. The order leads from asking a question through the answer and its export to the
 * single modes, and ends at the library.
 */
import { closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * The selectors must match ids in the page: “#expExportBtn”, for instance, is the button that
 * export/dialog.ts listens to, and “#expLibBtn” is wired in explorer.ts. Two steps also name an
 * element to use instead, since theirs depend on an answer: updateExportBar, for one, hides the
 * export bar while there is none. The texts contain markup, so a literal angle bracket or
 * ampersand has to be escaped. One of them speaks of six modes, and must change if that number
 * does.
 */
export const tutorial: TutorialTrack = {
  title: 'Explorer',
  subtitle: 'Ask a question and get answers grounded in the KJV',
  category: 'Research',
  icon: '◎',
  minutes: 7,
  page: 'explorer',
  url: '/explorer/',
  steps: [
    step(
      'Ask in plain English',
      '#qbox',
      'Ask as you would ask a friend: <i>What does the Bible say about fear?</i> Quorvel finds the subject in your question, and shows you its verses.',
    ),
    step(
      'Choose a mode',
      '#expModeTabs',
      'Here are six ways to look for an answer. <b>Bible Search</b> always works; the others ask a service on the web as well, go deeper, and tell you if it can’t be reached.',
    ),
    step(
      'Get a grounded answer',
      '#qRunBtn',
      'When its service can be reached, <b>Ask AI</b> writes an answer and names the verses on which it rests. Without it, you still get the subjects and their verses.',
    ),
    step(
      'Read the verses first',
      '#qresults',
      'Below your question, you find the subjects that fit it. Open one to see its verses in good order, and choose up to four of them to compare side by side.',
      { placement: 'top', instead: '#qbox' },
    ),
    step(
      'Save, export, share',
      '#expExportBtn',
      'Once there is an answer, its buttons let you save it as a document or send it to somebody. With <b>New chat</b> you begin afresh; the old one is kept for you.',
      { instead: '#qRunBtn' },
    ),
    step(
      'Deep Research',
      '#expTabDeep',
      'For a question that deserves an evening, this mode gathers a whole report. It goes from the verses to the original words and to what others have written.',
    ),
    step(
      'Passage Guide',
      '#expTabPassage',
      'Name the passage about which you will speak, such as <i>Acts 2:37-39</i>. You get its background, its main thoughts and questions for your group in one place.',
    ),
    step(
      'Doctrine Trace and History',
      '#expTabTrace',
      'Follow a teaching from its first hint in the Bible to its fullest words. <b>Biblical History</b> beside it asks what manuscripts, finds and historians have to say.',
    ),
    step(
      'KJV keyword search',
      '#expTabSearch',
      'If you know some of the words, this finds every verse that has them, also without a connection. Put a phrase in quotation marks to find it just as you typed it.',
    ),
    step(
      'Your research library',
      '#expLibBtn',
      'Every question that you ask is kept here with its answer, so that no study is lost. Sort them into folders, and go on tomorrow where you stop today.',
    ),
    closing(
      'Begin with a question that has been with you for a while. For a whole report, go on to <a href="/deep-research/?tour=deep-research">Deep Research</a>; what you want to remember belongs in your <a href="/notebook/?tour=notebook">Notebook</a>.',
    ),
  ],
};
