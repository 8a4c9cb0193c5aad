/*
 * Puts up the About view in two steps: the visit is entered in the history, then the template is
 * handed to the content area. The text is fixed apart from its figures, which are read from
 * `META.counts` while the template is built, so they follow the loaded data.
 */
import { html } from '../../lib/page/page';
import { showAnew } from '../content';
import { historyRecorder } from './history';

export function renderAbout(): void {
  // The recorder in force decides what this does: normally it pushes an entry, on arrival by
  // address it replaces the first one, and on going back or forward it does nothing. With a null
  // query the address gets `tab=about` and no `q`.
  historyRecorder()({ view: 'about', query: null });
  // The function is passed, not its result, so the figures are read when the view is built.
  showAnew(aboutView);
}

function aboutView() {
  // The key type lets the compiler reject a figure that the data lacks. Digits are grouped by the
  // browser's locale: 1234 reads 1,234 in English and 1.234 in German.
  const figure = (name: keyof typeof META.counts) => META.counts[name].toLocaleString();
  return html`<div class="st-text">
    <h2>About &amp; Sources</h2>
    <p>
      James Strong gave a number to every Hebrew and Greek word behind the King James Version, so that a reader of English
      could follow one word through the whole Bible, however it was translated. This is that concordance with its two
      dictionaries.
    </p>

    <h3>Four Advanced Features</h3>
    <ul>
      <li><b>Morphology Panel</b> — click an underlined word in any verse to see the word behind it, with its definition and, where the morphology service answers, its grammatical form.</li>
      <li><b>Canon Distribution Heatmap</b> — under every entry, how often the word stands in each of the 66 books; click a book to keep to it.</li>
      <li><b>Word Family Tree</b> — unfold “Word Family” under an entry for its roots and the words derived from it.</li>
      <li><b>AI Deep Word Study</b> — unfold “Deep Word Study” under an entry to have a study written from its definition and a sample of its verses.</li>
    </ul>

    <h3>What's included</h3>
    <ul>
      <li>${figure('words')} words, indexed across all ${figure('verses')} verses.</li>
      <li>${figure('tagged')} of them tagged with their Strong's number.</li>
      <li>${figure('greekLex')} Greek and ${figure('hebrewLex')} Hebrew lexicon entries, each with lemma, transliteration, pronunciation, derivation, definition and KJV renderings.</li>
    </ul>

    <h3>Data sources</h3>
    <ul>
      <li><b>The text</b> is the King James Version of 1769 with embedded Strong's tagging, by the CrossWire Bible Society and eBible.org.</li>
      <li><b>The lexicons</b> are Strong's public-domain dictionaries of Greek (1890) and Hebrew (1894), as packaged by Open Scriptures under the Creative Commons Attribution-ShareAlike licence (CC BY-SA).</li>
      <li><b>Grammatical forms</b> come from Quorvel's morphology service.</li>
    </ul>

    <h3>Using it responsibly</h3>
    <p>
      A Strong's number points to a word's lexical range, not to its meaning in a given verse. No occurrence carries every
      sense that the entry lists, and a word need not mean what its root once meant: the context decides.
    </p>
    <p>
      The AI study is written by a machine and follows Quorvel's Apostolic doctrinal stance. It can be wrong. Weigh it
      against Scripture before you teach from it.
    </p>
  </div>`;
}
