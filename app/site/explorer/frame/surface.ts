/*
 * Decides what the explorer's page shows in a given mode, from tables keyed by mode, and reads
 * from the page itself whether a mode has a result. labelMode changes the words and controls
 * around the command bar, while applyModeVisibility sets the hidden flags of the parts and then
 * hands over to showView, which picks one of three views. No mode is remembered here, so callers
 * pass it in. Hiding leaves content in the document, which lets hasResult find the result of a
 * mode that isn't on show.
 */
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { markTab } from '../../lib/ui/tabs';
import { queryBox, setTopicCategory, topicCategory } from './elements';
import { MODE_CONFIG, type Mode } from './mode-table';

const PLACEHOLDERS: Record<Mode, string> = {
  'mode:search': 'Search the Bible — words, "exact phrase", -exclude…',
  'mode:standard': 'Search topics, questions, scripture…',
  'mode:deep': 'Ask a question for Deep Research…',
  'mode:passage': 'Enter a passage — e.g. “Acts 2:38” or “John 3”…',
  'mode:trace': 'Enter a doctrine to trace — e.g. “baptism in Jesus’ name”…',
  'mode:history': 'Search Biblical history, archaeology, manuscripts…',
};

/**
 * Standard AI has no entry, and labelMode hides the bar for a mode without one.
 */
const HINTS: Partial<Record<Mode, [sign: string, text: unknown]>> = {
  'mode:search': [
    '⌕',
    html`Bible Search: plain full-text search of the KJV. Use <code>"exact phrases"</code> and <code>-exclude</code>; every word must appear.`,
  ],
  'mode:deep': [
    '◎',
    html`Deep Research: grounded in the Apostolic Pentecostal corpus with Strong's &amp; TSK cross-references. <a href="/library/">Browse the library →</a>`,
  ],
  'mode:passage': [
    '☰',
    html`Passage Guide: enter a scripture reference — e.g. <b>Acts 2:38</b> or <b>John 3</b> — to get a structured study guide.`,
  ],
  'mode:trace': [
    '⬡',
    html`Doctrine Trace: enter a doctrine to trace through scripture — e.g. <b>baptism in Jesus’ name</b>.`,
  ],
  'mode:history': ['𝕸', 'Biblical History: search manuscripts, archaeology, church history and geography.'],
};

/** The parts of the page that only some modes show. */
const SHOWN_IN: Record<string, Mode[]> = {
  'bhs-rail-standard': ['mode:search', 'mode:standard', 'mode:deep', 'mode:passage', 'mode:trace'],
  'bhs-rail-history': ['mode:history'],
  'pg-panel-host': ['mode:passage'],
  'qvdt-mount': ['mode:trace'],
  'std-category-wrap': ['mode:standard'],
  'dr-answer-mode-wrap': ['mode:deep'],
  qresults: ['mode:standard', 'mode:deep'],
  qstatus: ['mode:standard', 'mode:deep'],
  qanswer: ['mode:standard', 'mode:deep', 'mode:passage'],
  kjvSearchMount: ['mode:search'],
  expIntro: ['mode:standard', 'mode:deep', 'mode:passage', 'mode:trace', 'mode:history'],
};

/** What a mode has on the page once it has been asked. */
const RESULTS: Record<Mode, string> = {
  'mode:search': '#kjvSearchStatus:not(:empty)',
  'mode:standard': '#qanswer > *, #qresults > *',
  'mode:deep': '#qanswer > *',
  'mode:passage': '#pg-result > *',
  'mode:trace': '.qvdt-status > *, .qvdt-result > *',
  'mode:history': '#bhs-results > *',
};

/**
 * Elements count, or text for the Bible search, but not the comment markers that rendering leaves.
 * A box that showIn has put into a place counts even when nothing is drawn in it, until `empty`
 * removes it. Standard AI and Deep Research both look into #qanswer, so true doesn't tell whose
 * answer stands there; address.ts therefore compares the noted question as well.
 */
export const hasResult = (mode: Mode): boolean => document.querySelector(RESULTS[mode]) !== null;

/** Shows the mode in the tabs, the command bar, the hint and the category. */
export function labelMode(mode: Mode): void {
  // The quotes are needed because the mode's name contains a colon.
  const tab = document.querySelector(`#expModeTabs [data-mode="${mode}"]`);
  if (tab) markTab(tab);
  elementById('qRunBtn').textContent = phrase(MODE_CONFIG[mode].action);
  queryBox().placeholder = phrase(PLACEHOLDERS[mode]);

  const hint = HINTS[mode];
  const bar = elementById('expHintBar');
  bar.hidden = !hint;
  render(
    hint ? html`<span aria-hidden="true">${hint[0]}</span> <span>${phrase(hint[1])}</span>` : nothing,
    bar,
  );

  // The category can be chosen in Standard AI alone, so other modes put it back to "all" rather
  // than keep a narrowing that nobody sees. From "doctrine", a switch to Deep Research gives
  // "all", and coming back doesn't restore it.
  setTopicCategory(mode === 'mode:standard' ? topicCategory() : 'all');
}

/**
 * Ends in the mode's own view, so a topic that was open is put away.
 */
export function applyModeVisibility(mode: Mode): void {
  for (const [id, modes] of Object.entries(SHOWN_IN)) elementById(id).hidden = !modes.includes(mode);
  showView(mode);
}

/** Shows one of the three views under the command bar: a topic, Biblical History, or that of the other modes. */
export function showView(mode: Mode, view: 'topic' | 'mode' = 'mode'): void {
  // Exactly one of the three is left visible. With 'mode:history' that is bhs-mount, but with
  // 'topic' as the view it is viewTopic, whatever the mode.
  elementById('viewTopic').hidden = view !== 'topic';
  elementById('bhs-mount').hidden = view === 'topic' || mode !== 'mode:history';
  elementById('viewBrowse').hidden = view === 'topic' || mode === 'mode:history';
}
