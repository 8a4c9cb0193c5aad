import { REDRAW_MS } from '../../lib/ask/answer';
import { throttled } from '../../lib/basics/timing';
import { isMember } from '../../lib/page/members';
import { elementById, nothing, render } from '../../lib/page/page';
import { closeRails } from '../../lib/ui/rails';
import { sessionAnswering } from '../../research/core/answer-text';
import {
  focusedElement,
  highlight,
  type RecalledSession,
  type RecallFocus,
  recallReceived,
} from '../../research/core/recall';
import { revealResult } from '../../research/core/reveal';
import { textOf } from '../../research/core/text';
import { savedRows } from '../../topics/core/saved-rows';
import { removeSaved } from '../core/remove-saved';
import { buildAnswerCard, unfinishedCard } from './answer-card';
import { DEFAULT_FILTERS, offeredFilters } from './filters';
import { keepAnswer, listSavedForRail, migrateLegacySaved } from './keeping';
import { askHistory } from './request';
import { type Screen, screenView } from './screen';

const FOCUS_AFTER_MS = 160;

const UNUSED = {
  inFlight: undefined,
  failure: '',
  result: nothing,
  found: nothing,
  showsWelcome: true,
  showsSuggestions: true,
};

let screen: Screen = { ...UNUSED, filters: DEFAULT_FILTERS, areFiltersOpen: false, refreshes: 0 };
let isActive = false;
let isBuilt = false;
/** What was last asked. */
let asked = '';

const commandBar = () => elementById('qbox') as HTMLInputElement;
/** The answer stands right below the line that says how the search goes. */
const revealOutcome = () => revealResult(elementById('bhs-status'));
const railChips = () => document.querySelectorAll<HTMLElement>('#bhs-rail-cat-chips [data-bhscat]');

function update(changes: Partial<Screen>): void {
  screen = { ...screen, ...changes };
  if (!isBuilt) return;
  render(screenView(screen, { update, search }), elementById('bhs-mount'));
  for (const chip of railChips()) {
    chip.ariaPressed = String(
      chip.classList.toggle('active', chip.dataset.bhscat === screen.filters.category),
    );
  }
}

const setQuestion = (q: string) => window.ExplorerModes?.setQuery(q);

/** Searches as the command bar does, so that the address names the question. */
function search(q: string): void {
  window.ExplorerModes?.runCurrent(q);
}

export function activate(): void {
  if (isActive) return;
  isActive = true;
  if (!isBuilt) build();
  migrateLegacySaved();
  renderSavedRail();
}

export function deactivate(): void {
  isActive = false;
}

function build(): void {
  isBuilt = true;
  update({});
  for (const chip of railChips()) {
    chip.addEventListener('click', () => setFilters({ ...screen.filters, category: chip.dataset.bhscat }));
  }
  window.ChatHistory?.onChange(renderSavedRail);

  const linked = new URLSearchParams(location.search).get('hq');
  if (linked) followLink(linked);
}

/** Answers a link's question, unless the user has turned to something else meanwhile. */
async function followLink(q: string): Promise<void> {
  setQuestion(q);
  const { value } = commandBar();
  const isStillAsked = () => isActive && commandBar().value === value;
  await window.ChatHistory?.whole();
  if (!isStillAsked()) return;
  // A reload is no new question.
  const answered = sessionAnswering(window.ChatHistory?.listAll() ?? [], 'history', q);
  if (answered) return recallSession(answered);
  // Until the stored sign-in has been read, everybody counts as signed out.
  await window.CloudAccount?.ready;
  if (isStillAsked()) runSearch(q);
}

export function setFilters(filters?: unknown): void {
  update({ filters: offeredFilters(filters) });
}

export function run(q: string, { filters }: { filters?: unknown } = {}): void {
  activate();
  if (filters) setFilters(filters);
  runSearch(q);
}

async function runSearch(text: string): Promise<void> {
  const q = text.trim();
  if (!q || (screen.inFlight && q === asked)) return;
  setQuestion(q);
  if (!isMember()) {
    update({ failure: 'Sign in to use the Historical Search AI.', found: window.foundFor?.(q) });
    revealOutcome();
    return;
  }
  // It takes the place of a search that is still under way.
  screen.inFlight?.abort();
  asked = q;
  // These filters are this search's, whatever is chosen while it runs.
  const { filters } = screen;
  const inFlight = new AbortController();
  const { result: before } = screen;
  // Asked anew, a question keeps its answer until there is a better one.
  const earlier = before instanceof HTMLElement && before.dataset.resultName === q ? before : undefined;
  update({
    inFlight,
    failure: '',
    found: nothing,
    result: unfinishedCard(q, ''),
    showsWelcome: false,
    showsSuggestions: false,
  });
  revealOutcome();
  const onText = throttled(
    REDRAW_MS,
    (soFar: string) => screen.inFlight === inFlight && update({ result: unfinishedCard(q, soFar) }),
  );
  const { answer, failure } = await askHistory(q, filters, { signal: inFlight.signal, onText });
  onText.cancel();
  if (screen.inFlight !== inFlight) return;

  if (failure) {
    // What has been read so far mustn't be taken from under one's eyes.
    const soFar = answer ? unfinishedCard(q, answer, { isComing: false }) : nothing;
    update({ inFlight: undefined, failure, result: earlier ?? soFar, found: window.foundFor?.(q) });
    if (!answer) revealOutcome();
    return;
  }
  const { id } = keepAnswer(q, answer, filters);
  update({ inFlight: undefined, result: buildAnswerCard(id, q, answer, filters.era) });
  revealOutcome();
}

/** Clears the screen, and gives up a search: an answer that is still coming would take the place of what follows. */
function clear(): void {
  screen.inFlight?.abort();
  update(UNUSED);
}

export function reset(): void {
  clear();
  setFilters();
  if (isBuilt) setQuestion('');
}

/** Shows a session's last answer again, without asking anybody. */
export function recallSession(session?: RecalledSession | null, focus?: RecallFocus): void {
  const turn = session?.turns?.at(-1);
  if (turn && !isActive) elementById('expTabHistory').click();
  clear();
  if (!turn) return;

  setFilters(session?.filters ?? turn.filters);
  const { id, q } = turn;
  const answer = textOf(turn.a) || textOf(turn.rawMarkdown) || textOf(turn.answer);
  const result = q && answer ? buildAnswerCard(id || 'bhs_recall_0', q, answer, screen.filters.era) : nothing;
  update({ result, showsWelcome: false, showsSuggestions: false });
  if (q) setQuestion(q);
  if (focus) setTimeout(() => focusCard(focus), FOCUS_AFTER_MS);
  else revealOutcome();
}

function focusCard(focus: RecallFocus): void {
  const card = focusedElement(focus, elementById('bhs-results'));
  if (card) highlight(card, 'exp-lib-hit', 'bhs-recall-hit');
}

function renderSavedRail(): void {
  const rows = listSavedForRail().map((saved) => {
    const { id, q = '', filters } = saved;
    return {
      text: q,
      title: q,
      run() {
        if (!recallReceived(saved)) {
          setFilters(filters);
          search(q);
        }
        closeRails();
      },
      remove: () => id && removeSaved(id),
    };
  });
  const list = elementById('bhs-rail-saved');
  // The page's own markup has a line for the empty list.
  list.querySelector(':scope > p')?.remove();
  render(savedRows(rows, '×'), list);
}
