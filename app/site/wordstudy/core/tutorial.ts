/*
 * Describes the guided tour of the word study page as texts bound by CSS selectors to parts of
 * that page. If one of those ids or classes is renamed there, its step loses its target. The first
 * four steps point at the search and the sidebar. The next four need an open entry, which
 * withEntry provides through the address.
 */
import { besideRail, closing, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/**
 * The const assertion keeps 'bottom' a literal type, where it would otherwise widen to string.
 */
const besideLeft = { placement: besideRail.left, mobilePlacement: 'bottom' } as const;

/** Opens an entry, unless the one that is open has what the step shows. */
const withEntry = (part: string, entry: string) => ({
  before() {
    // The part is tested, not the entry's id, so an entry that the reader has opened stays if it
    // has the part. With grace open and no media in it, the map step moves on to #e=jerusalem.
    if (document.querySelector(part)) return false;
    // Changing the fragment fires hashchange without a reload, and the page's navigation answers
    // it by showing the entry. The name must therefore be an entry's id.
    location.hash = `#e=${entry}`;
  },
});

/**
 * Where a step needs both a placement and an entry, the two are spread into one object. Their keys
 * don't overlap, so neither overwrites the other.
 */
export const tutorial: TutorialTrack = {
  title: 'Word Study Lexicon',
  subtitle: 'Go beyond the concordance into roots and meaning',
  category: 'Language',
  icon: '✎',
  minutes: 5,
  page: 'wordstudy',
  url: '/wordstudy/',
  steps: [
    step(
      'Search the dictionary',
      '#search',
      'Look up a word such as <i>grace</i>, and read what the Bible means by it. You can search for the Greek or Hebrew word as well, or for something in the explanation.',
    ),
    step(
      'Filter by language',
      '#langBar',
      'Keep to the words of the Old Testament with <b>Hebrew</b>, or to those of the New with <b>Greek</b>. You needn’t search at all: simply browse what is left.',
    ),
    step(
      'Browse by category or letter',
      '#catList',
      'If you have a subject rather than a word, begin here: each theme gathers the words that belong to it. Below, you can go through the whole dictionary by letter.',
      besideLeft,
    ),
    step(
      'Read the reference guides',
      '#fmList',
      'It is easy to read too much into a word. These five short guides show you how to study one well, and which mistakes even good preachers make.',
      besideLeft,
    ),
    step(
      'Open an entry',
      '.ws-entry-head',
      'An entry tells you where a word comes from, what it means and in which verses that can be seen. Its Strong’s numbers lead you on to the concordance.',
      { placement: 'top', ...withEntry('.ws-entry-head', 'grace') },
    ),
    step(
      'Use the entry actions',
      '.ws-entry-actions',
      'At the head of each entry are buttons with which you share it, print it or save it as a file. One of them sends it to the Builder, for your next sermon.',
      withEntry('.ws-entry-actions', 'grace'),
    ),
    step(
      'Write your own note',
      '#wsNoteInput',
      'At the foot of each entry, you can write what you make of the word. Your note stays with the entry, and is printed and exported together with it.',
      { placement: 'top', ...withEntry('#wsNoteInput', 'grace') },
    ),
    step(
      'Map and media',
      '.ws-entry-media',
      'Entries about places and things come with a map or a picture, and the map leads you to the Atlas. Related words are listed below, so that one study opens the next.',
      { placement: 'top', ...withEntry('.ws-entry-media', 'jerusalem') },
    ),
    closing(
      'Choose one word from last Sunday’s text, and read its entry. All its verses are in <a href="/strongs/?s=G25&amp;tour=strongs">Strong’s Concordance</a>, and your thoughts have room in the <a href="/notebook/?tour=notebook">Notebook</a>.',
    ),
  ],
};
