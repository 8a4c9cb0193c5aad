import { beginStudy } from '../../collab/core/begin-and-leave';
import { libraryStore, recentIn } from '../../highlights/core/items';
import { drawn } from '../../lib/basics/timing';
import { clamp } from '../../lib/basics/values';
import { missingFor } from '../../lib/bible/absent-books';
import { followInReader, openAddress } from '../../lib/links/open';
import { addressHere } from '../../lib/links/resource';
import { isBlocked } from '../../lib/links/sections';
import { isMember } from '../../lib/page/members';
import { addStyle, isSplitPane, render } from '../../lib/page/page';
import { sameJson } from '../../lib/store/json';
import { createReader } from '../../lib/store/reader';
import { keyName } from '../../lib/ui/command-key';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { topicUrl } from '../../topics/core/browse';
import { meaningBy } from '../../topics/core/own-work';
import type { Answer, Found } from '../quick-answers/answers';
import type { QuickJump } from '../quick-jump';
import { createAnswerSearches } from './answer-search';
import { createAsker } from './asker';
import css from './quick-jump.css';
import {
  baseRows,
  type Destination,
  mayBeAnswered,
  type PaletteRow,
  type Panel,
  referenceRows,
  tiles,
} from './rows';
import { inGroups } from './saved';
import { createSavedSearch } from './saved-search';
import { type Mode, type PaletteActions, paletteView } from './view';

const NO_ANSWERS: Found = { answers: [] };

/** What opens each panel, and the page that has as much where this one lacks the panel. */
const PANELS: Record<Panel, { opener(): (() => void) | undefined; page: string }> = {
  explorer: { opener: () => window.ZanExplorerOverlay?.open, page: '/explorer/' },
  library: { opener: () => window.ZanLibrary?.open, page: '/my-library/' },
  notebook: { opener: () => window.BibleNotebook?.toggle, page: '/notebook/' },
  morph: { opener: () => window.QvMorphSearch?.open, page: '/strongs/' },
  plans: { opener: () => window.ZanPlans?.open, page: '/journey/?plan=biy' },
  start: { opener: () => () => void beginStudy('showStart'), page: '/read/' },
  join: { opener: () => () => void beginStudy('showJoin'), page: '/read/' },
};

/** The rows that offer the panels are the same on every page. */
function openPanel(panel: Panel): void {
  const { opener, page } = PANELS[panel];
  const open = opener();
  if (open) open();
  else navigate(page);
}

/** Beside what the user is at, where the page can. */
function openTopic(topic: string): void {
  if (window.ZanExplorerOverlay) window.ZanExplorerOverlay.open({ topic });
  else navigate(topicUrl(topic));
}

/** So many of one's own things may stand above them. */
const MOST_MEANT = 3;

/** Those that the text names, the very name first. */
const meantIn = (rows: PaletteRow[]) =>
  rows
    .filter(({ isMeant }) => isMeant)
    .sort((one, other) => Number(other.isNamed) - Number(one.isNamed))
    .slice(0, MOST_MEANT);

/** Those that have the text's words, to stand below the answers. */
const nearIn = (rows: PaletteRow[]) =>
  rows
    .filter(({ isMeant, isNear }) => isNear && !isMeant)
    .map((row) => ({ ...row, givesWay: true as const }));

/** Where the answers only guess what a word may be a slip for, whatever has that very word is meant. */
const beforeGuesses = (rows: PaletteRow[], [answer]: Answer[]) =>
  answer?.isGuess ? rows.map((row) => ({ ...row, isMeant: row.isMeant || row.isNear })) : rows;

/** Also on the pages without the library's panel. */
const readRecent = createReader({ key: libraryStore.key, parse: recentIn });
const recentVerses = () => readRecent().map(({ ref }) => ref);

/** Whether this is the split view, or a pane of it. */
const isSplit = () => window.QvQuickJumpNav !== undefined || isSplitPane();

/** The tile's address asks for no other layout than the one that is open. */
function openLayout(address: string): void {
  if (address !== '/split/') window.top?.location.assign(address);
}

function navigate(address: string): void {
  // The split view stands in none of its own panes.
  if (address.startsWith('/split/') && isSplit()) openLayout(address);
  else if (window.QvQuickJumpNav) window.QvQuickJumpNav(address);
  else openAddress(address);
}

export function createPalette(): QuickJump {
  const isDesktop = Boolean(window.QV_DESKTOP);
  let mode: Mode = 'jump';
  let text = '';
  /** What was written in the Ask tab and not answered yet. It waits there until one comes back. */
  let question = '';
  /** What answers the text, or the one before until the next answers come. */
  let latest = NO_ANSWERS;
  let savedResults: PaletteRow[] = [];
  /** Those that stand in the answers' place. */
  let own: PaletteRow[] = [];
  let results: PaletteRow[] = [];
  /** Which of the results answer the text: those from the first number to the second. */
  let answered: [from: number, to: number] = [0, 0];
  /** -1 where nothing was found, or the Bible lacks what is asked for, until somebody chooses one of the rows. */
  let selIdx = 0;
  /** Whether Enter was pressed before there was an answer to open. */
  let opensAnswer = false;
  /** Whether the pointer was moved since the last key. */
  let isPointing = false;

  addStyle('qjm-style', css);
  const asker = createAsker(showAnswer);
  const meaningOf = meaningBy(() => (answerSearch.isLooking() ? undefined : latest));
  const saved = createSavedSearch(meaningOf, (found) => {
    // They come with the answers, as long as those of the text before are in sight.
    if (answerSearch.isLooking() && latest.answers.length > 0) return;
    savedResults = found;
    if (answerSearch.isLooking()) own = meantIn(found);
    else if (mayBeAnswered(text) && !isAtRow()) own = ownIn(found);
    showArrived();
    enterIfAwaited();
  });
  const createAnswerSearch = createAnswerSearches();
  const answerSearch = createAnswerSearch((found) => {
    latest = found;
    savedResults = saved.search(text);
    own = ownIn(savedResults);
    showArrived();
    enterIfAwaited();
  }, 'own work');
  const dialog = createDialog({
    label: 'Search',
    className: 'qjm-overlay',
    escape() {
      if (mode === 'ask' && asker.isRunning()) asker.cancel();
      else dialog.close();
    },
    onClose() {
      asker.abort();
      stopSearches();
    },
  });
  dialog.element.addEventListener('pointermove', () => {
    isPointing = true;
  });
  const part = (selector: string) => dialog.element.querySelector<HTMLElement>(selector);

  const actions: PaletteActions = {
    setMode,
    go,
    type(typed) {
      text = typed;
      if (mode === 'jump') refresh();
      else draw();
    },
    press(event) {
      isPointing = false;
      if (event.isComposing) return;
      const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
      if (event.key === 'Enter') enter();
      else if (step && mode === 'jump') select(selIdx + step);
      else return;
      event.preventDefault();
    },
    followLink(event, to) {
      if (!window.QvQuickJumpNav && 'address' in to) {
        dialog.close();
        return followInReader(event);
      }
      event.preventDefault();
      go(to);
    },
  };

  /** Whether somebody is about to open a row: then nothing moves, and what still comes goes below. */
  const isAtRow = () => isPointing || selIdx > 0;

  /** What stands in the answers' place of what the user has kept. */
  function ownIn(found: PaletteRow[]): PaletteRow[] {
    const kept = beforeGuesses(found, latest.answers);
    return [...meantIn(kept), ...nearIn(kept)];
  }

  function draw(): void {
    const [from, to] = answered;
    const isAwaited = answerSearch.isLooking() && latest.answers.length === 0;
    const place = mayBeAnswered(text) ? { from, to, isAwaited } : undefined;
    const state = {
      ...{ mode, text, results, selIdx, place, missing: missingFor(text), tiles: tiles(isDesktop) },
      ...{ verses: versesAsked(), answer: asker.answer() },
    };
    render(paletteView(state, actions), dialog.element);
  }

  /** Who types a reference where questions are asked may only want to read it. */
  const versesAsked = () => (mode === 'ask' && !missingFor(text) ? referenceRows(text.trim()) : []);

  function showAnswer(): void {
    draw();
    const area = part('#qjmAnswer');
    if (area && asker.isRunning()) area.scrollTop = area.scrollHeight;
  }

  /** What answered the text before stays until the next answers come, so that nothing flickers under the typing. */
  function refresh(): void {
    const isAsked = mayBeAnswered(text);
    stopSearches();
    if (!isAsked) latest = NO_ANSWERS;
    else answerSearch.lookFor(text.trim());
    findRows();
    select(missingFor(text) ? -1 : 0, -1);
    saved.schedule(text);
  }

  function stopSearches(): void {
    [savedResults, own, opensAnswer] = [[], [], false];
    saved.cancel();
    answerSearch.lookFor('');
  }

  function findRows(): void {
    const recent = text.trim() ? [] : recentVerses();
    const isHere = ({ to }: PaletteRow) => !isDesktop || !('address' in to && isBlocked(to.address));
    const parts = baseRows(text, {
      recent,
      isDesktop,
      linked: addressHere(text.trim()),
      hasAccounts: SUPABASE_URL !== '',
      own: own.map((row) => ({ ...row, group: undefined })),
      answers: latest.answers,
    });
    const [named, answering, searches] = parts.map((rows) => rows.filter(isHere)) as typeof parts;
    const isShown = ({ title, to }: PaletteRow) =>
      answering.some((row) => row.title === title && sameJson(row.to, to));
    const others = inGroups(savedResults.filter((row) => !isShown(row)));
    answered = [named.length, named.length + answering.length];
    results = [...named, ...answering, ...searches, ...others];
  }

  /** Enter is to open the row that somebody has gone to, wherever it stands now; or else the first. */
  function showArrived(): void {
    const isChosen = selIdx > 0 || missingFor(text) !== undefined;
    const chosen = isChosen && results[selIdx];
    findRows();
    const place = results.findIndex((row) => sameJson(row, chosen));
    selIdx = place < 0 && hasFoundNothing() ? -1 : Math.max(0, place);
    draw();
  }

  /** Whoever presses Enter then stays where they are: the searches below, on other pages, would hardly find more. */
  function hasFoundNothing(): boolean {
    if (missingFor(text)) return true;
    const isOver = mayBeAnswered(text) && !answerSearch.isLooking() && !saved.isArriving();
    return isOver && answered[1] === 0;
  }

  function select(index: number, least = 0): void {
    selIdx = clamp(index, least, results.length - 1);
    draw();
    part('.qjm-row.selected')?.scrollIntoView({ block: 'nearest' });
  }

  function setMode(chosen: Mode): void {
    if (mode === 'ask') question = isAnswered() || versesAsked().length > 0 ? '' : text;
    [mode, text] = [chosen, chosen === 'ask' ? question : ''];
    if (mode === 'ask') {
      stopSearches();
      latest = NO_ANSWERS;
      findRows();
      asker.reset();
    } else refresh();
    const field = dialog.element.querySelector('input');
    field?.focus();
    // Another question takes the place of what was left there.
    field?.select();
  }

  function isAnswered(): boolean {
    const answer = asker.answer();
    return answer.kind === 'ended' && answer.question === text.trim();
  }

  /** Whether what the text means may still take the first row's place: an answer, or something kept under that very name. */
  function mayGiveWay({ givesWay, isMeant, isNamed }: PaletteRow): boolean {
    if (givesWay && answerSearch.isLooking()) return true;
    return (givesWay === true || (isMeant === true && !isNamed)) && saved.isArriving();
  }

  function enterIfAwaited(): void {
    if (opensAnswer && results[0] && !mayGiveWay(results[0])) enter();
  }

  function enter(): void {
    const row = results[selIdx];
    // Whoever types a verse and presses Enter at once wants the verse, however often they press it.
    const waits = selIdx === 0 && row !== undefined && mayGiveWay(row);
    opensAnswer = waits;
    if (mode === 'jump' && row && !waits) go(row.to);
    if (mode !== 'ask' || !text.trim()) return;
    const [verse] = versesAsked();
    if (verse && !isMember()) go(verse.to);
    else void ask(text.trim());
  }

  /** What the AI leaves unanswered is answered as in the other tab. */
  async function ask(asked: string): Promise<void> {
    await asker.ask(asked);
    if (mode === 'ask' && asker.answer().kind === 'error') answerSearch.lookFor(asked);
  }

  function go(to: Destination): void {
    dialog.close();
    if ('panel' in to) openPanel(to.panel);
    else if ('topic' in to) openTopic(to.topic);
    else navigate(to.address);
  }

  function open(): void {
    setMode('jump');
    dialog.open();
    void drawn().then(answerSearch.prepare);
  }

  document.addEventListener('keydown', (event) => {
    if (!(event.ctrlKey || event.metaKey) || keyName(event) !== 'K') return;
    event.preventDefault();
    if (event.repeat) return;
    if (dialog.isOpen()) dialog.close();
    else open();
  });
  // The browser may keep the page as it was left, for the way back.
  window.addEventListener('pagehide', dialog.close);
  return { open, close: dialog.close, createAnswerSearch };
}
