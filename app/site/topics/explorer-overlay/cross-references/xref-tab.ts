/*
 * Looks up the verses and topics that belong with a typed reference and draws them beneath the
 * form. A lookup reads the reference, loads the topics and the curated list, ranks them, and then
 * loads the Bible books that the result quotes, since the views read their verses without waiting.
 * Each stage replaces the output below the form, and a lookup that has been overtaken by a newer
 * one draws nothing more.
 */
import { counted } from '../../../lib/basics/wording';
import { missingIn } from '../../../lib/bible/absent-books';
import { askedPassages } from '../../../lib/bible/asked';
import { type BookPassage, writePassage, writePassages } from '../../../lib/bible/references';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { redraw } from '../../../lib/ui/overlays/layers';
import { emptyState, failedState, loadingState } from '../../../lib/ui/states';
import { loadTopics, loadXrefs } from '../../core/files';
import type { CrossReferences } from '../../core/topic-files';
import { categoryTag, excerptView, TOPICS_FAILED } from '../../core/views';
import type { ShowTab } from '../types';
import { loadBooksOf, NO_SUCH_VERSE, rowsOf, VERSES_FAILED } from '../verses';
import { blockHead, copyAllButton, referenceForm, UNREADABLE, verseCard } from '../views';
import { type Related, type RelatedVerse, rankRelated } from './rank';

type OpenTopic = (name: string) => void;

/**
 * Limits the chips alone; the counts shown beside them are of all the sub-topics found.
 */
const MAX_CHIPS = 20;

/** Finds the passages that belong with one. */
export function createXrefTab(openTopic: OpenTopic): ShowTab {
  return (box) => {
    // Numbers the lookups of this showing of the tab, so that show can tell whether its own is
    // still the newest.
    let latest = 0;
    const draw = (output: unknown) => redraw(tabView(runXref, output), box);

    async function runXref(text: string): Promise<void> {
      // If the first lookup is still loading when a second begins, latest is 2 and the first,
      // holding 1, can no longer draw over the newer result. A reference that is refused also
      // takes a number, and so silences the lookup before it.
      const lookup = ++latest;
      const show = (output: unknown) => lookup === latest && draw(output);
      const passages = askedPassages(text);
      const missing = missingIn(text, passages);
      // A book that is missing has a message of its own; all else that yields no passage is told
      // as unreadable.
      if (passages.length === 0 || missing) {
        show(failedState(missing ?? UNREADABLE, { compact: true }));
        return;
      }
      // Names the failure of the step under way and is changed before the next one begins, so that
      // a single catch can tell them apart. This first message concerns the topics, as loadCurated
      // turns its own failure into an empty result.
      let failure = TOPICS_FAILED;
      try {
        show(loadingState());
        const [topics, xrefs] = await Promise.all([loadTopics(), loadCurated()]);
        failure = 'Cross-reference search failed. Try refreshing the page.';
        show(loadingState('Searching topics…'));
        const related = rankRelated(passages, topics, xrefs);
        failure = VERSES_FAILED;
        // The passages asked for are loaded as well, because askedView quotes them above the list.
        await loadBooksOf([...passages, ...related.verses.map(({ citation }) => citation)]);
        // Decided by the verses alone: where the sub-topics cite nothing but the passage itself,
        // it is told that nothing was found.
        show(related.verses.length > 0 ? relatedView(passages, related, openTopic) : nothingFound(passages));
      } catch (error) {
        console.error('[ZanExplorerOverlay] runXref:', error);
        // Goes through show, so an overtaken lookup doesn't report its failure either. Retrying
        // starts a new lookup with the same text.
        show(failedState(failure, { retry: () => runXref(text) }));
      }
    }

    draw(nothing);
    // The data arrive while the reference is typed. A failure is told when it is looked up.
    Promise.allSettled([loadTopics(), loadXrefs()]);
  };
}

/** Loads the curated cross-references. Without them there are still the topics; the next lookup tries again. */
function loadCurated(): Promise<CrossReferences> {
  // An empty table yields no curated verses, and the ranking then rests on shared sub-topics.
  return loadXrefs().catch((error: unknown) => {
    console.warn('[ZanExplorerOverlay] loadXrefs (optional):', error);
    return {};
  });
}

function tabView(onSubmit: (text: string) => unknown, output: unknown) {
  const placeholder = 'Enter a reference, e.g. John 3:16';
  return html`${referenceForm({ fieldId: 'eovXrIn', placeholder, buttonId: 'eovXrGo', label: 'Find', onSubmit })}
    <p class="hub-hint">Discovers verses that appear in the same topical concordance entry as your verse — a hand-built cross-reference chain from the topics library.</p>
    <div id="eovXrOut">${output}</div>`;
}

function nothingFound(passages: BookPassage[]) {
  return html`<hgroup class="zan-eov-title">
      <h3 class="hub-title large">${writePassages(passages)}</h3>
      <p class="hub-hint">No cross-references found for this verse.</p>
    </hgroup>
    ${emptyState('Try a nearby verse or open it in the Study Bible for the classic cross-reference view.')}`;
}

/**
 * The number of verses is what rankRelated has left after its own limit, whereas the sub-topics
 * are counted in full.
 */
function relatedView(passages: BookPassage[], { verses, subTopics }: Related, openTopic: OpenTopic) {
  return html`<header class="hub-head zan-eov-title">
      <hgroup>
        <h3 class="hub-title large">${writePassages(passages)}</h3>
        <p class="hub-hint">${categoryTag('Cross-refs')} · ${counted(verses.length, 'related verse')} · from ${counted(subTopics.length, 'topical sub-entry', 'topical sub-entries')}</p>
      </hgroup>
      ${copyAllButton(() => verses.map(({ citation }) => citation))}
    </header>
    ${passages.map(askedView)}
    <section class="zan-eov-block">
      ${blockHead('Related verses', counted(verses.length, 'ref'))}
      <ul class="hub-list">${verses.map(relatedCard)}</ul>
    </section>
    ${subTopics.length > 0 ? relatedTopics(subTopics, openTopic) : nothing}`;
}

/**
 * Needs the passage's book to be loaded already; where there is no excerpt, the notice for a
 * missing verse takes its place.
 */
function askedView(passage: BookPassage) {
  const text = excerptView(rowsOf(passage), passage) ?? phrase(NO_SUCH_VERSE);
  return html`<p class="hub-quote zan-eov-anchor"><b>${writePassage(passage)}:</b> ${text}</p>`;
}

/**
 * The count starts at 1 for a verse from the topics and is absent for a curated one, so its mere
 * presence decides the note.
 */
function relatedCard({ citation, shared }: RelatedVerse) {
  return verseCard({
    passage: citation,
    note: shared ? phrase`shares ${counted(shared, 'topic')}` : 'curated cross-reference',
    missing: '(unavailable)',
    labels: { inReader: '⌂ Open', toReader: '⌂ Open Bible', toTray: '▼ To Builder' },
  });
}

function relatedTopics(subTopics: Related['subTopics'], openTopic: OpenTopic) {
  // A topic may stand here several times, once for each matching sub-topic. A chip opens the topic
  // as a whole, without passing on the heading.
  const chips = subTopics.slice(0, MAX_CHIPS).map(
    ({ topic, heading }) => html`<button type="button" class="hub-chip" @click=${() => openTopic(topic)}>
      <span><b>${topic}</b>${heading ? ` — ${heading}` : ''}</span>
    </button>`,
  );
  // With 34 sub-topics the heading says 34 above 20 chips.
  return html`<section class="zan-eov-block">
    ${blockHead('Related topics', String(subTopics.length))}
    <div class="hub-chips zan-eov-topics">${chips}</div>
  </section>`;
}
