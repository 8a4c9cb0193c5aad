import { guard } from 'lit-html/directives/guard.js';
import type { LexiconEntry, OccurrencePair } from '../../lib/bible/concordance';
import {
  englishGloss,
  entryOf,
  LANGUAGE_NAMES,
  type Lexicons,
  parseStrongsId,
  type StrongsId,
} from '../../lib/bible/lexicon';
import { loadScript } from '../../lib/page/load-script';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createAiPanels } from '../ai/panels';
import { createNarrativeArc } from '../canon/arc';
import { heatmapView } from '../canon/heatmap';
import { countByBook } from '../canon/sections';
import { show, showLoader } from '../content';
import { loadLexicon, loadOccIndex } from '../data/files';
import { getDocCorpus } from '../doctrine/corpus';
import { createDoctrineTrace } from '../doctrine/trace';
import { historyRecorder, unrecorded } from '../navigation/history';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { indexFailure, lexiconFailure } from '../pieces';
import { preloadFirstPage } from '../results/results';
import { hideSuggestions } from '../search/search-box';
import { LEXICON_TABS, startQuery, state } from '../state';
import { lexCardView, missingEntryView } from './card';
import { createWordFamily } from './family-panel';

/** Opens the entry of a Strong's number above its occurrences. */
export async function loadStrong(sid: string): Promise<void> {
  const named = parseStrongsId(sid);
  if (!named) return;
  const { id, language } = named;
  const record = historyRecorder();
  hideSuggestions();
  setTab(LEXICON_TABS[language], { noRender: true });
  startQuery('strong', id);
  const isLatest = showLoader(phrase`Loading lexicon entry ${id}…`);

  const occurrences = loadOccIndex(id).catch(() => undefined);
  // While the lexicon is on its way, the first verses are fetched, and their badges, so that the cards don't grow
  // afterwards.
  occurrences.then(preloadFirstPage);
  getDocCorpus().catch(() => {});
  let lexicons: Partial<Lexicons>;
  try {
    // The card needs only the lexicon of its language; the word family fetches the other when the verses are there.
    lexicons = { [language]: await loadLexicon(language) };
  } catch (error) {
    if (isLatest()) show(() => lexiconFailure(error, () => strongs.loadStrong(id)));
    return;
  }
  const entry = entryOf(lexicons, id);
  const occ = entry ? await occurrences : [];
  if (!isLatest()) return;
  if (!entry) {
    Object.assign(state, { occ, lexCard: () => missingEntryView(named, lexicons) });
    return strongs.applyScope();
  }
  logLookup(named, entry);
  record({ view: 'strong', query: id });
  await showEntry(named, entry, lexicons, occ);
}

/** Shows an entry, and under it its occurrences. `occ` is missing where their file couldn't be had. */
async function showEntry(
  named: StrongsId,
  entry: LexiconEntry,
  lexicons: Partial<Lexicons>,
  occ?: OccurrencePair[],
) {
  const { id } = named;
  const family = createWordFamily(id, lexicons);
  const aiPanels = createAiPanels(named, entry, occ ?? []);
  const doctrine = occ?.length ? createDoctrineTrace(occ) : undefined;
  const lexCard = () => lexCardView(named, entry, lexicons, [family.view(), aiPanels(), doctrine?.view()]);
  state.lexCard = lexCard;

  if (occ) {
    const counts = countByBook(occ);
    const heatmap = () => guard([counts, state.bookFilter], () => heatmapView(counts));
    const arc = createNarrativeArc(occ, counts);
    state.occ = occ;
    state.distribution = occ.length > 0 ? () => [heatmap(), arc.view()] : null;
    await strongs.applyScope();
    arc.fill();
  } else {
    const retry = () => unrecorded(() => strongs.loadStrong(id));
    show(() => html`${lexCard()}${indexFailure(id, retry)}`);
  }
  // What the folded panels need is fetched after the verses.
  family.fill();
  doctrine?.fill();
}

async function logLookup({ id, language }: StrongsId, entry: LexiconEntry): Promise<void> {
  // An entry that the address names may be there before the deferred scripts.
  if (!window.ActivityLog) await loadScript('/shared/activity-log.js');
  window.ActivityLog?.log('strongs_lookup', {
    strongs: id,
    lang: LANGUAGE_NAMES[language],
    lemma: entry.lemma || null,
    translit: entry.translit || null,
    gloss: englishGloss(entry) || null,
  });
}
