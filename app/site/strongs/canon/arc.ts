/*
 * Shows how often an entry occurs in each section of the canon, with the usual English rendering
 * and the beginning of a verse from each. The view can be drawn at once from the counts;
 * renderings and snippets show as placeholders until `fill` has read the sample verses and
 * repainted. A press on a section sets the page's book filter, and the filter in the state decides
 * in turn which section is marked.
 */
import { counted } from '../../lib/basics/wording';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { repaint } from '../content';
import { loadVerses } from '../data/files';
import { beginningOf, bookForVerseId } from '../data/verses';
import { createPanel } from '../panel';
import { setBookFilter } from '../results/scope-controls';
import { state } from '../state';
import { type BookCounts, CANON_SECTIONS, type CanonSection, countIn, dominantRendering } from './sections';

const SAMPLE_SIZE = 20;
const SNIPPET_WORDS = 10;

/** An entry's way through the sections of the canon. `fill` reads a sample of each. */
export function createNarrativeArc(occurrences: OccurrencePair[], counts: BookCounts) {
  // Only sections with occurrences are counted in the summary and read by `fill`.
  const active = CANON_SECTIONS.filter(({ books }) => countIn(counts, books) > 0);
  const samples = new Map<CanonSection, { rendering: string; snippet: string }>();
  const panel = createPanel();

  async function readSample(section: CanonSection): Promise<void> {
    // Books are compared as objects, which works because the sections and `bookForVerseId` draw on
    // the same `books` list.
    const pairs = occurrences.filter(([vid]) => section.books.includes(bookForVerseId(vid)));
    // The sample is the first 20 occurrences in list order. Verses that couldn't be loaded are
    // gaps here, so they are filtered out before the words are counted, and a gap in first place
    // leaves the snippet empty.
    const verses = await loadVerses(pairs.slice(0, SAMPLE_SIZE));
    samples.set(section, {
      rendering: dominantRendering(verses.filter((verse) => verse !== undefined)) ?? '—',
      snippet: verses[0] ? `${beginningOf(verses[0], SNIPPET_WORDS).text}…` : '',
    });
  }

  function nodeView(section: CanonSection) {
    const { label, books } = section;
    const count = countIn(counts, books);
    const { rendering = '…', snippet = '' } = samples.get(section) ?? {};
    const holdsFilter = books.some(({ id }) => id === state.bookFilter);
    // A press on the marked section clears the filter. Otherwise it picks the first book of the
    // section that has the word: with occurrences in Mark and John alone, the Gospels give Mark.
    const filter = () => setBookFilter(holdsFilter ? '' : (books.find((book) => counts.has(book))?.id ?? ''));
    return html`<button type="button" class="narc-node hub-card ${holdsFilter ? 'active' : ''}" aria-pressed=${holdsFilter}
      title="${label}: ${phrase(counted(count, 'occurrence'))}" ?disabled=${count === 0} @click=${filter}>
      <span class="hub-eyebrow">${label}</span>
      <strong>${count > 0 ? count.toLocaleString() : '—'}</strong>
      <span id="narcRend_${label}" class="hub-badge hub-accent">${rendering}</span>
      <span id="narcVerse_${label}" class="narc-verse">${snippet}</span>
    </button>`;
  }

  return {
    view: () =>
      panel.view(
        {
          id: 'narrativeArc',
          title: 'Narrative Arc',
          summary: `${counted(active.length, 'section')} · ${occurrences.length.toLocaleString()} total`,
        },
        () => html`<div class="narc-nodes">${CANON_SECTIONS.map(nodeView)}</div>`,
      ),

    async fill(): Promise<void> {
      // The sections are read side by side, and one repaint at the end shows them all.
      await Promise.all(active.map(readSample));
      repaint();
    },
  };
}
