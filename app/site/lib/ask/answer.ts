import { messageOf } from '../basics/errors';
import { throttled } from '../basics/timing';
import { html } from '../page/page';
import { phrase } from '../page/translate';
import { recordIn } from '../store/storage';
import { NO_ANSWER } from './request';

/** An answer of the AI, while it comes and afterwards. */
export interface Answer {
  question: string;
  isStreaming: boolean;
  text: string;
  /** The tools that it has called, by name and arguments: the same call twice is one badge. */
  badges: Map<string, ToolBadge>;
  /** Who answered. */
  model?: string;
  /** Why there is no answer, or no more of it than the text. */
  error?: string;
}

export interface ToolBadge {
  tool: string;
  args: unknown;
  isDone: boolean;
}

const TIMEOUT_MS = 90_000;
/** How often a coming answer is drawn, which takes the longer the longer it is. */
export const REDRAW_MS = 100;

const TOOL_LABELS = new Map([
  ['search_kjv', 'Searching KJV'],
  ['get_passage', 'Fetching'],
  ['get_xrefs', 'Cross-refs for'],
  ['get_strongs', "Strong's"],
]);

/** Asks one question by itself and gives its answer, which then fills itself and calls back at every change. */
export function startAnswer(question: string, onChange: (answer: Answer) => void): Answer {
  const answer: Answer = { question, isStreaming: true, text: '', badges: new Map() };
  fill(answer, () => onChange(answer));
  return answer;
}

async function fill(answer: Answer, onChange: () => void): Promise<void> {
  const onPiece = throttled(REDRAW_MS, onChange);
  try {
    if (!window.ZanQA) throw new Error('AI module not loaded.');
    const { text, model } = await window.ZanQA.chat([{ role: 'user', content: answer.question }], {
      timeoutMs: TIMEOUT_MS,
      onDelta(fragment) {
        answer.text += fragment;
        onPiece();
      },
      onTool(name, args, result) {
        if (!result) answer.text = '';
        answer.badges.set(`${name}|${JSON.stringify(args ?? {})}`, { tool: name, args, isDone: !!result });
        onChange();
      },
    });
    answer.text ||= text;
    if (!answer.text.trim()) throw new Error(NO_ANSWER);
    answer.model = model || 'ready';
  } catch (error) {
    answer.error = failureText(error);
  }
  onPiece.cancel();
  answer.isStreaming = false;
  onChange();
}

/** Shows a tool that the AI has called. `quotes` are the two signs around a query. */
export function badgeView(badge: ToolBadge, quotes?: string) {
  return html`<span class="hub-chip toolBadge ${badge.isDone ? 'done' : 'running'}">
    <span class="hub-dot ${badge.isDone ? 'hub-ok' : 'hub-accent'}"></span><span>${badgeLabel(badge, quotes)}</span>
  </span>`;
}

function badgeLabel({ tool, args }: ToolBadge, [open, close] = '“”'): string {
  const { query, reference, word } = recordIn(args);
  const subject = query ? `${open}${String(query).slice(0, 40)}${close}` : phrase(reference) || word;
  return [phrase(TOOL_LABELS.get(tool) ?? tool), subject].filter(Boolean).join(' ');
}

export function failureText(error: unknown): string {
  const message = messageOf(error, String(error ?? '')) || 'Something went wrong.';
  if (/429|too many/i.test(message))
    return 'Too many questions in a short time. Please wait a minute and try again.';
  if (/timed out|network|failed to fetch|aborted/i.test(message)) {
    return 'The AI helper could not reach the server. Check your network and try again.';
  }
  return message;
}

export const ANSWER_FOOT =
  'Grounded in KJV. Apostolic Pentecostal / Oneness framing. Verify against Scripture.';
