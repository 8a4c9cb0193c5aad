/*
 * Sends the builder's AI requests and hands the streamed reply to callbacks. The asking methods
 * build a body, start `send` and return at once, so text and failures reach the caller through the
 * callbacks alone. `send` adds up the chunks, and a thrown error becomes a message for `onError`.
 */
import { AskError, statedError } from '../../lib/ask/request';
import { type StreamRecord, streamRecords } from '../../lib/ask/stream';
import { tellAll } from '../../lib/basics/listeners';
import { cut } from '../../lib/basics/values';
import { isRichJSON, parseTree, type RichNode } from '../core/rich-text/tree';
import type { DocSection, DocType } from '../core/types';

/** What hears of a reply. After an error that the service states within its stream `onDone` still follows. */
export type Callbacks = [
  onChunk?: (chunk: string, textSoFar: string) => void,
  onDone?: (text: string) => void,
  onError?: (message: string) => void,
];

type Subject = Partial<Pick<DocSection, 'kind' | 'title' | 'notes'>>;

export interface BuilderAi {
  generateOutline(topic: string, type?: DocType, ...callbacks: Callbacks): void;
  suggestForSection(section: Subject, type?: DocType, ...callbacks: Callbacks): void;
  isSignedIn(): boolean;
}

export const builderAi: BuilderAi = {
  generateOutline: (topic, type, ...callbacks) =>
    void send({ mode: 'outline', type: type || 'sermon', topic }, ...callbacks),
  suggestForSection({ kind, title = '', notes = '' }, type, ...callbacks) {
    // A tree is reduced to its words first, so that the cut at 500 counts text and not JSON.
    const text = isRichJSON(notes) ? inOneLine(parseTree(notes)) : notes;
    const section = { kind: cut(kind || 'point', 50), title: cut(title, 200), notes: cut(text, 500) };
    void send({ mode: 'suggest', type: type || 'sermon', section }, ...callbacks);
  },
  isSignedIn: () => Boolean(window.CloudAccount?.isSignedIn()),
};

/**
 * Walks the tree depth first and joins siblings with a space. A missing node, or one with neither
 * text nor content, gives an empty string.
 */
function inOneLine(node?: RichNode): string {
  return node?.type === 'text' ? (node.text ?? '') : (node?.content?.map(inOneLine).join(' ') ?? '');
}

async function send(body: object, ...[onChunk, onDone, onError]: Callbacks): Promise<void> {
  let text = '';
  try {
    for await (const record of streamRecords('/api/builder-ai', body, { prefix: 'data: ' })) {
      const chunk = chunkOf(record);
      if (record.error) {
        if (onError) tellAll([onError], String(record.error));
      } else if (chunk) {
        text += chunk;
        if (onChunk) tellAll([onChunk], chunk, text);
      }
    }
    // Stands within the `try`, so what `onDone` throws is reported through `onError` too.
    onDone?.(text);
  } catch (error) {
    onError?.(messageOf(error));
  }
}

function chunkOf(record: StreamRecord): string {
  // A record without a text delta gives an empty string, which `send` passes over.
  const content = (record as { choices?: { delta?: { content?: unknown } }[] }).choices?.[0]?.delta?.content;
  return typeof content === 'string' ? content : '';
}

function messageOf(error: unknown): string {
  // The `||` chains let empty strings fall through to the next source, so the message is never
  // blank.
  if (!(error instanceof AskError)) return (error instanceof Error && error.message) || 'Stream error';
  if (error.kind === 'status') return statedError(error.detail) || error.detail || 'AI request failed';
  return error.message || 'Network error';
}
