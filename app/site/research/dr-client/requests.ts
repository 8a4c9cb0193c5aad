/*
 * Turns calls into requests to the Deep Research addresses of the server. Plain questions go
 * through get or post into one shared fetch, which fails on a refused reply and otherwise gives
 * the parsed JSON unchecked. The streamed question takes its own path: it reads records as they
 * come, builds up the whole answer, calls the listeners on the way, and rewrites transport errors
 * in the same form as the plain ones.
 */
import { AskError } from '../../lib/ask/request';
import { streamRecords } from '../../lib/ask/stream';
import { tellAll } from '../../lib/basics/listeners';

const ASK = '/api/dr-ask';

export interface Question {
  question: string;
  topic?: string;
  /** "John.3.16" */
  verseRef?: string;
  /** How many excerpts of the corpus the answer may draw on. */
  k?: number;
}

export interface StreamedQuestion extends Question {
  /** Called for the first list of sources only. */
  onSources?(sources: unknown[], mode: string | null): void;
  onDelta?(text: string): void;
  signal?: AbortSignal;
}

export interface StreamedAnswer {
  answer: string;
  mode: string | null;
  sources: unknown[];
}

async function request(address: string, options?: RequestInit): Promise<unknown> {
  const reply = await fetch(address, options);
  if (!reply.ok) throw new Error(`${address} → ${reply.status}`);
  return reply.json();
}

function get(path: string, query: Record<string, string | number> = {}): Promise<unknown> {
  // Values alone are encoded, since the names are fixed words in this module: 'one God' becomes
  // q=one%20God.
  const pairs = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return request(pairs.length > 0 ? `${path}?${pairs.join('&')}` : path);
}

function post(path: string, body: unknown): Promise<unknown> {
  const headers = { 'Content-Type': 'application/json' };
  return request(path, { method: 'POST', headers, body: JSON.stringify(body) });
}

/**
 * A topic or verse that is undefined drops out when the body becomes JSON. The default k of 8
 * applies when the caller gives none.
 */
const bodyOf = ({ question, topic, verseRef, k = 8 }: Question) => ({
  question,
  topic,
  verse_ref: verseRef,
  k,
});

/**
 * Resolves with the whole answer once the stream ends. On failure the promise rejects without the
 * text so far, so a caller who wants to keep that must collect it through onDelta.
 */
async function fetchAskStream(asked: StreamedQuestion): Promise<StreamedAnswer> {
  const { onSources = () => {}, onDelta = () => {}, signal } = asked;
  const whole: StreamedAnswer = { answer: '', mode: null, sources: [] };
  // A flag of its own, as an empty first list also counts as told.
  let hasSources = false;
  try {
    const frames = streamRecords(ASK, { ...bodyOf(asked), stream: true }, { strict: true, signal });
    for await (const { error, sources, mode, delta } of frames) {
      // An error inside the stream ends it, even after text has come. An error that isn't a string
      // is shown as JSON.
      if (error) throw new Error(typeof error === 'string' ? error : JSON.stringify(error));
      // A frame with a list of sources is used for that alone; any delta in the same frame is
      // passed over.
      if (Array.isArray(sources)) {
        whole.sources = sources;
        // A later list without a mode leaves the earlier mode in place.
        if (typeof mode === 'string') whole.mode = mode;
        if (!hasSources) tellAll([onSources], sources, whole.mode);
        hasSources = true;
      } else if (typeof delta === 'string') {
        whole.answer += delta;
        // Going through tellAll keeps an error in the listener from ending the answer.
        tellAll([onDelta], delta);
      }
    }
  } catch (error) {
    // When the caller has aborted, the abort reason is thrown in place of whatever error the
    // broken reading gave, so callers can tell a stop from a failure.
    signal?.throwIfAborted();
    throw error instanceof AskError ? inOurWords(error) : error;
  }
  return whole;
}

function inOurWords(error: AskError): Error {
  if (error.kind === 'malformed') return new Error('Malformed Deep Research stream frame');
  if (error.kind !== 'status') return error;
  // A status below 300 would look like success in the message, so a 200 whose body can't be read
  // gets words instead of its number.
  return new Error(`${ASK} → ${error.status < 300 ? 'response body not readable' : error.status}`);
}

/** One request each, with nothing kept and nothing tried again. A refusal fails as "<address> → <status>". */
export const requests = {
  fetchSearch: (q: string, limit = 20) => get('/api/dr-search', { q, limit }),
  fetchByVerse: (ref: string, limit = 30) => get('/api/dr-verse', { ref, limit }),
  fetchTopics: () => get('/api/dr-topics'),
  /** Without a slug, the list of all documents. */
  fetchDoc: (slug?: string) => get('/api/dr-doc', slug ? { slug } : {}),
  // The server gets defs=1 or no defs at all; false is never sent.
  fetchLemma: (ref: string, defs = true) => get('/api/dr-lemma', defs ? { ref, defs: 1 } : { ref }),
  fetchLemmaByStrongs: (strongs: string) => get('/api/dr-lemma', { strongs }),
  fetchTsk: (ref: string, limit = 40) => get('/api/dr-tsk', { ref, limit }),
  fetchAsk: (asked: Question) => post(ASK, bodyOf(asked)),
  // Sends the question and k alone, with a default of 12 where the other ask requests use 8; a
  // topic or verse is left out.
  fetchAskEvidence: ({ question, k = 12 }: Question) => post('/api/dr-ask-evidence', { question, k }),
  fetchAskStream,
};
