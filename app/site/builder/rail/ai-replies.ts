import { asText } from '../../lib/basics/values';
import { recordsOf } from '../core/normalise';
import type { Callbacks } from './ai-client';

/** One request, as far as it has come. */
export interface Reply {
  phase: 'idle' | 'streaming' | 'done' | 'failed';
  /** What has arrived, or the failure in words. */
  text: string;
}

export const IDLE: Reply = { phase: 'idle', text: '' };

/** Callbacks that tell of each step of a reply, beginning at once. An error within a stream outlasts its end. */
export function followReply(onChange: (reply: Reply) => void): Callbacks {
  let hasFailed = false;
  const tell = (phase: Reply['phase'], text: string) => {
    if (!hasFailed) onChange({ phase, text });
    hasFailed ||= phase === 'failed';
  };
  tell('streaming', '');
  return [
    (_chunk, text) => tell('streaming', text),
    (text) => tell('done', text),
    (message) => tell('failed', `Error: ${message}`),
  ];
}

export interface OutlineRecord {
  title: string;
  kind: string;
  notes: string;
}

/** The sections of a generated outline; none where the text is no list of records, bare or in a code fence. */
export function parseOutline(text: string): OutlineRecord[] {
  try {
    const found: unknown = JSON.parse(text.trim().replace(/^```(json)?|```$/gi, ''));
    return recordsOf(found).map(({ title, kind, notes }) => ({
      title: asText(title),
      kind: asText(kind),
      notes: asText(notes),
    }));
  } catch {
    return [];
  }
}
