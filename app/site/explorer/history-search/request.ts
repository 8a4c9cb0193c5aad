/*
 * Sends one historical search and gathers its streamed reply into a single Markdown text. Each
 * piece of text is appended and the whole so far is handed to the listener. Failures aren't thrown
 * but returned as a message for the user, next to whatever text had arrived by then.
 */
import { AskError } from '../../lib/ask/request';
import { streamRecords } from '../../lib/ask/stream';
import { phrase } from '../../lib/page/translate';
import type { HistoryFilters } from './filters';

const SEARCH_TIMEOUT_MS = 90_000;

interface Listening {
  signal: AbortSignal;
  /**
   * Gets the whole answer so far, not just the new piece, so a caller may skip calls and still
   * draw the latest text.
   */
  onText(soFar: string): void;
}

/** The answer in Markdown, and what to tell the user where that isn't all of it. */
export async function askHistory(
  query: string,
  filters: HistoryFilters,
  { signal, onText }: Listening,
): Promise<{ answer: string; failure?: string }> {
  const body = {
    query,
    ...Object.fromEntries(Object.entries(filters).filter(([, value]) => value !== 'all')),
  };
  const options = { prefix: '', signal, timeoutMs: SEARCH_TIMEOUT_MS } as const;
  let answer = '';
  try {
    for await (const { type, text, message } of streamRecords('/api/history-search', body, options)) {
      // Ends the search at once but keeps the text read before, which the screen can go on
      // showing.
      if (type === 'error')
        return { answer, failure: phrase`Error: ${phrase(String(message || 'Unknown error'))}` };
      // Records of other kinds and empty pieces are passed over without a redraw.
      if (type !== 'delta' || typeof text !== 'string' || !text) continue;
      answer += text;
      onText(answer);
    }
  } catch (error) {
    return { answer, failure: failureText(error) };
  }
  // An answer of nothing but white space counts as none.
  return answer.trim()
    ? { answer }
    : { answer: '', failure: 'No historical data returned. Please try a different query.' };
}

function failureText(error: unknown): string {
  if (!(error instanceof AskError)) return phrase`Request failed: ${error}`;
  // A search that the screen gave up ends here too, but runSearch drops its result, so this
  // message isn't shown for it.
  if (error.kind === 'timeout' || error.kind === 'cancelled')
    return 'The search timed out. Please try again.';
  return phrase`Request failed: ${error.kind === 'status' ? `HTTP ${error.status}` : phrase(error.message)}`;
}
