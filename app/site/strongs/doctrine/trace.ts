/*
 * Finds the verses of a word that carry doctrine tags and lists them in a panel. The panel's state
 * is `pill`, its summary, and `list`, its body, which `view` reads whenever it is drawn. `trace`
 * works out both and returns them as a pair; `fill` stores the pair and repaints. The corpus has
 * to be there before tags are looked up, as an unloaded one looks like one without citations, so
 * `trace` waits for it first.
 */
import { counted } from '../../lib/basics/wording';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { alert } from '../../lib/ui/overlays/questions';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { repaint } from '../content';
import { loadAvailableVerses } from '../data/files';
import { beginningOf, type LoadedVerse, referenceOf } from '../data/verses';
import { createPanel } from '../panel';
import { referenceView } from '../results/reference';
import { doctrineChips, doctrineKey, doctrineTagsOf, getDocCorpus } from './corpus';

const SAMPLE_SIZE = 200;
const SNIPPET_WORDS = 18;

const EXPLANATION =
  'Doctrine Trace shows which occurrences of this word are cited in Apostolic Pentecostal doctrinal teaching. Verses used as proof-texts in Oneness doctrine, the Acts 2:38 salvation pattern, and related teachings are highlighted.';

/**
 * Which of an entry's occurrences are proof-texts. `fill` finds them among the first, since all of a frequent word's
 * would fetch most of the Bible; the user can ask for the rest.
 */
export function createDoctrineTrace(occurrences: OccurrencePair[]) {
  const panel = createPanel();
  // How many occurrences are looked up, counted from the first. `traceAll` raises it to the full
  // number, and a retry after that keeps to it.
  let reach = SAMPLE_SIZE;
  let pill = 'Loading…';
  let list: unknown = resolving();

  const failure = (text: string) => failedState(text, { compact: true, retry: fill });

  async function trace(): Promise<[pill: string, list: unknown]> {
    // A failed load becomes undefined, which tells it apart from a corpus that came but is empty:
    // the one offers a retry, the other says "0 matches".
    const corpus = await getDocCorpus().catch(() => undefined);
    if (!corpus) return ['Not loaded', failure('Could not load the doctrinal citations.')];
    if (Object.keys(corpus).length === 0) return ['0 matches', none('')];

    const sample = occurrences.slice(0, reach);
    const verses = await loadAvailableVerses(sample);
    // Verses with the most tags come first; those with equally many keep their order, as the sort
    // is stable.
    const hits = verses
      .filter((verse) => doctrineTagsOf(verse).length > 0)
      .sort((a, b) => doctrineTagsOf(b).length - doctrineTagsOf(a).length);
    // If 195 of 200 verses come, 5 are missing. Matches among the 195 are still listed, with the
    // failure and its retry below them.
    const missing = sample.length - verses.length;
    const gaps =
      missing > 0 ? failure(phrase`${phrase(counted(missing, 'verse'))} could not be loaded.`) : nothing;
    // With verses missing, "0 matches" would say more than is known.
    if (hits.length === 0 && missing > 0) return ['Not loaded', gaps];

    const isPartial = sample.length < occurrences.length;
    // Of 450 occurrences with a reach of 200, the summary reads as so many matches "in the first
    // 200 occurrences", and the button for the rest is shown.
    const where = isPartial ? phrase` in the first ${reach} occurrences` : '';
    const found = hits.length > 0 ? html`<ul class="hub-list">${hits.map(hitView)}</ul>` : none(where);
    return [
      phrase(counted(hits.length, 'match', 'matches')) + where,
      html`${found}${gaps}${isPartial ? restButton() : nothing}`,
    ];
  }

  function restButton() {
    function traceAll(): void {
      reach = occurrences.length;
      // The loading state is set and painted here because `fill` repaints only when its trace is
      // done.
      [pill, list] = ['Loading…', resolving()];
      repaint();
      fill();
    }
    return html`<button type="button" class="hub-btn-small" @click=${traceAll}>Trace all ${counted(occurrences.length, 'occurrence')}</button>`;
  }

  async function fill(): Promise<void> {
    // Both values change together after the wait, so a repaint in between still shows a summary
    // and body that belong together.
    [pill, list] = await trace();
    repaint();
  }

  const help = html`<button type="button" class="hub-icon-btn hub-btn-small" aria-label="What is the Doctrine Trace?"
    @click=${() => alert({ title: 'Doctrine Trace', message: EXPLANATION })}>?</button>`;

  return {
    fill,
    view: () =>
      panel.view(
        { id: 'doctrineTrace', title: 'Doctrine Trace', summary: pill, aside: help },
        () => html`<p class="hub-hint">Verses highlighted with doctrine badges are cited in the Apostolic Pentecostal proof-text corpus. Sorted by doctrinal citation count.</p>
          ${list}`,
      ),
  };
}

function resolving() {
  return loadingState('Resolving verse references…', { compact: true });
}

function none(where: string) {
  return emptyState(phrase`No doctrinal citations found for this word${where}.`, { compact: true });
}

function hitView(verse: LoadedVerse) {
  const { text, isCut } = beginningOf(verse, SNIPPET_WORDS);
  return html`<li class="doctrine-hit">
    ${referenceView(verse, doctrineKey(verse), 'hub-btn-text hub-accent')}
    <p class="hub-quote" data-passage=${referenceOf(verse)}>${text}${isCut ? '…' : ''}</p>
    <div class="hub-chips">${doctrineChips(doctrineTagsOf(verse))}</div>
  </li>`;
}
