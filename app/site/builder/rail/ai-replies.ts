import { asText } from '../../lib/basics/values';
import { phrase } from '../../lib/page/translate';
import { recordsOf } from '../core/normalise';
import type { Callbacks } from './ai-client';

/** One request, as far as it has come. */
export interface Reply {
  phase: 'idle' | 'streaming' | 'done' | 'failed';
  /** What has arrived. */
  text: string;
  /** Why there is no more of it. */
  failure?: string;
}

/** The model may say something before and after it. */
const FENCED = /```(?:json)?(.*)```/is;

export const IDLE: Reply = { phase: 'idle', text: '' };

/** Callbacks that tell of each step of a reply, beginning at once. An error within a stream outlasts its end. */
export function followReply(onChange: (reply: Reply) => void): Callbacks {
  let reply: Reply = IDLE;
  const tell = (change: Partial<Reply>) => {
    if (reply.phase === 'failed') return;
    reply = { ...reply, ...change };
    onChange(reply);
  };
  tell({ phase: 'streaming' });
  return [
    (_chunk, text) => tell({ text }),
    (text) => tell({ phase: 'done', text }),
    (message) => tell({ phase: 'failed', failure: phrase`Error: ${phrase(message)}` }),
  ];
}

export interface OutlineRecord {
  title: string;
  kind: string;
  notes: string;
}

/** Notes may come as a list of points. */
const linesIn = (found: unknown) => (Array.isArray(found) ? found.map(asText).join('\n') : asText(found));

/** The sections of a generated outline; none where the text is no list of records, bare or in a code fence. */
export function parseOutline(text: string): OutlineRecord[] {
  try {
    const found: unknown = JSON.parse(FENCED.exec(text)?.[1] ?? text);
    return recordsOf(found).map(({ title, kind, notes }) => ({
      title: asText(title),
      kind: asText(kind),
      notes: linesIn(notes),
    }));
  } catch {
    return [];
  }
}
