import { messageOf } from '../../lib/basics/errors';
import { addStyle, whenParsed } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { onSignOut } from '../../lib/store/account';
import { listIn } from '../../lib/store/storage';
import type { ZanDRExplorer } from '../../shared/dr-explorer';
import { answerOf } from '../core/answer-text';
import { asAnswer } from '../core/deep/replies';
import { text } from '../core/deep/shape';
import { addResearchStyles } from '../core/deep/views';
import { applyRecallFocus, onRecall, type RecalledSession } from '../core/recall';
import {
  answerArea,
  isInSight,
  revealLastCard,
  showCards,
  showStatus,
  showTurns,
  turnCards,
} from './answer-area';
import { errorCard } from './cards';
import css from './dr-explorer.css';
import { handOver } from './hand-over';
import { type Asked, askService, showAsked } from './question';
import { turnOf } from './report';

/** How long the page may take to switch its mode and settle, before what was found is highlighted. */
const FOCUS_AFTER_MS = 160;

/** The answers on show. Only sessions of older versions have more than one. */
let turns: unknown[] = [];
/** What was last asked, until its answer is there. It goes on while the user looks into another mode. */
let run: Run | undefined;

interface Run extends Asked {
  ended: AbortController;
  /** Why there is no answer. */
  failure?: string;
  /** What is found for the question all the same. */
  found?: unknown;
}

const isBusy = () => run !== undefined && !run.failure;

function render(): void {
  if (run?.failure) {
    showCards([errorCard(run, run.failure), turnCards(turns), run.found]);
    showStatus(run.failure, 'failure');
  } else if (run) {
    showAsked(run);
  } else {
    showTurns(turns);
  }
}

/** Drops the question that is awaited: its answer will be neither shown nor stored. */
function dropRun(): void {
  run?.ended.abort();
  run = undefined;
}

async function ask(asked: string): Promise<boolean> {
  const question = text(asked).trim();
  if (!question || (isBusy() && question === run?.question)) return false;
  if (!window.DR) {
    showStatus('Deep Research is unavailable.', 'failure');
    return false;
  }
  dropRun();
  const own: Run = { question, text: '', ended: new AbortController() };
  run = own;
  const earlier = asAnswer(turns.at(-1)).q === question ? turns : [];
  turns = [];
  window.ChatHistory?.startNew('dr');
  try {
    const reply = await askService(window.DR, own, own.ended.signal);
    if (run !== own) return false;
    const turn = turnOf(question, reply);
    if (!answerOf(turn)) throw new Error('Empty response');
    keep(turn);
    return true;
  } catch (error) {
    if (run !== own) return false;
    own.failure = phrase`Deep Research failed: ${phrase(messageOf(error, 'unknown error'))}`;
    own.found = window.foundFor?.(question);
    // Asked anew, a question keeps its answer until there is a better one.
    turns = earlier;
    if (isInSight()) render();
    return false;
  }
}

function keep(turn: ReturnType<typeof turnOf>): void {
  // Every answer has a session of its own. Another page may have made another one current meanwhile.
  window.ChatHistory?.startNew('dr');
  turns = [...(window.ChatHistory?.saveTurn('dr', turn).turns ?? [turn])];
  run = undefined;
  if (!isInSight()) return;
  render();
  revealLastCard();
}

function newSession(): boolean {
  if (isBusy()) return false;
  run = undefined;
  window.ChatHistory?.startNew('dr');
  turns = [];
  render();
  window.ExplorerModes?.askAnew();
  return true;
}

function mountAnswerMode(host?: HTMLElement | null): HTMLElement | null {
  const control = window.DR?.answerModeControl(host) ?? null;
  if (host && control) host.dataset.drAnswerModeMounted = '1';
  return control;
}

function takeOver(session: RecalledSession | undefined): void {
  dropRun();
  turns = session?.mode === 'dr' ? [...listIn(session.turns)] : [];
}

function takeCurrent(): void {
  const session = window.ChatHistory?.getCurrent('dr');
  if (session) turns = [...session.turns];
}

function followFlag(): void {
  if (!window.DR?.isOn()) {
    answerArea()?.replaceChildren();
    window.renderConvoShellIfIdle?.();
  } else if (!run) {
    takeCurrent();
    render();
  }
}

function act(event: MouseEvent): void {
  const button = event.target instanceof Element && event.target.closest<HTMLElement>('[data-dr-act]');
  if (!button) return;
  event.preventDefault();
  const { drAct, q = '', turn } = button.dataset;
  if (drAct === 'new') newSession();
  else if (drAct === 'retry') void ask(q);
  else if (event.detail < 2) void handOver(turns[Number(turn)], button);
}

export function createExplorerMode(): ZanDRExplorer {
  addResearchStyles();
  addStyle('dr-explorer-css', css);
  document.addEventListener('click', act, { capture: true });
  onRecall('qv:chat-history-open', ({ session }) => {
    if (session?.mode !== 'dr' && isBusy()) return;
    takeOver(session);
    if (session?.mode === 'dr' && window.DR?.isOn()) render();
  });
  onRecall('qv:dr-recall', ({ session, focus }) => {
    if (session?.mode !== 'dr') return;
    window.ExplorerModes?.setMode('mode:deep', {
      focus: false,
      url: false,
      renderBanner: false,
      source: 'dr-recall',
    });
    takeOver(session);
    render();
    if (focus) setTimeout(() => applyRecallFocus(focus, answerArea() ?? undefined), FOCUS_AFTER_MS);
  });
  // What was asked under an account isn't for whoever sits here next.
  onSignOut(() => {
    takeOver(undefined);
    if (window.DR?.isOn()) render();
  });
  whenParsed(() => {
    takeCurrent();
    mountAnswerMode(document.getElementById('dr-answer-mode-wrap'));
    window.addEventListener('qv:dr-changed', followFlag);
    if (window.DR?.isOn() && turns.length > 0) render();
  });

  return {
    ask,
    newSession,
    reset() {
      showTurns([]);
      return true;
    },
    isBusy,
    render,
    mountAnswerMode,
  };
}
