import { isRecord } from '../../../lib/store/storage';

/** An answer of the AI, while it comes and afterwards. Nothing of it is stored. */
export interface Answer {
  isStreaming: boolean;
  text: string;
  /** By tool and arguments: the same call twice is one badge. */
  badges: Map<string, { label: string; isDone: boolean }>;
  /** Who answered. */
  model?: string;
  error?: string;
}

const TIMEOUT_MS = 90_000;

const TOOL_LABELS = new Map([
  ['search_kjv', 'Searching KJV'],
  ['get_passage', 'Fetching'],
  ['get_xrefs', 'Cross-refs for'],
  ['get_strongs', "Strong's"],
]);

/**
 * Makes the function that asks a question and gives its answer, which then fills itself and calls back. It gives none
 * while the last one is still coming.
 */
export function createAsker(onChange: () => void): (question: string) => Answer | undefined {
  let last: Answer | undefined;
  return (question) => {
    if (last?.isStreaming || !question) return undefined;
    last = { isStreaming: true, text: '', badges: new Map() };
    fill(last, question, onChange);
    return last;
  };
}

async function fill(answer: Answer, question: string, onChange: () => void): Promise<void> {
  try {
    if (!window.ZanQA) throw new Error('AI module not loaded.');
    const { text, model } = await window.ZanQA.chat([{ role: 'user', content: question }], {
      timeoutMs: TIMEOUT_MS,
      onDelta(fragment) {
        answer.text += fragment;
        onChange();
      },
      onTool(name, args, result) {
        if (!result) answer.text = '';
        answer.badges.set(`${name}|${JSON.stringify(args ?? {})}`, {
          label: badgeLabel(name, args),
          isDone: !!result,
        });
        onChange();
      },
    });
    answer.text ||= text;
    answer.model = model || 'ready';
  } catch (error) {
    answer.error = failureText(error);
  }
  answer.isStreaming = false;
  onChange();
}

function badgeLabel(tool: string, args: unknown): string {
  const { query, reference, word }: Record<string, unknown> = isRecord(args) ? args : {};
  const subject = query ? `“${String(query).slice(0, 40)}”` : reference || word;
  return [TOOL_LABELS.get(tool) ?? tool, subject].filter(Boolean).join(' ');
}

export function failureText(error: unknown): string {
  const message = (error instanceof Error && error.message) || String(error ?? '') || 'Something went wrong.';
  if (/429|too many/i.test(message))
    return 'Too many questions in a short time. Please wait a minute and try again.';
  if (/timed out|network|failed to fetch|aborted/i.test(message)) {
    return 'The AI helper could not reach the server. Check your network and try again.';
  }
  return message;
}
