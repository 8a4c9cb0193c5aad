import { waitAtMost } from '../../lib/basics/timing';
import { bookById } from '../../lib/bible/books';
import { osisKey, readOsisKey } from '../../lib/bible/osis';
import { isRecord, readJson, readSession, writeJson, writeSession } from '../../lib/store/storage';
import { xrefsOf } from '../../topics/core/citations';
import { loadXrefs } from '../../topics/core/files';

/** A passage that belongs with a verse, as the service names it. */
export interface CrossReference {
  /** Its first verse: "Rom.5.8". */
  ref: string;
  end_verse?: number;
  votes?: number;
}

/** What the service said of a verse, and when. */
interface Reply {
  t: number;
  xrefs: unknown;
}

type Replies = Record<string, Reply>;

const SESSION_KEY = 'qv_xref_sess_v1';
const LASTING_KEY = 'qv_xref_ls_v1';
const MAX_LASTING = 300;
const PATIENCE_MS = 9000;
const MOST = 40;

let replies: Replies | undefined;
const underway = new Map<string, Promise<CrossReference[] | undefined>>();

/** The passages that belong with a verse ("John.3.16"); nothing when they can't be had now. */
export async function crossReferencesOf(key: string): Promise<CrossReference[] | undefined> {
  replies ??= asReplies(readSession(SESSION_KEY) ?? readJson(LASTING_KEY));
  const known = replies[key];
  if (known) return asList(known.xrefs);
  return (navigator.onLine ? await ask(key) : undefined) ?? fromStudyData(key).catch(() => undefined);
}

async function ask(key: string): Promise<CrossReference[] | undefined> {
  const reply = underway.get(key) ?? request(key).catch(() => undefined);
  underway.set(key, reply);
  reply.then(() => underway.delete(key));
  // A reply that comes too late to be shown is still kept.
  return waitAtMost(PATIENCE_MS, reply);
}

/** The study data on this machine has no votes, but is always there. */
async function fromStudyData(key: string): Promise<CrossReference[] | undefined> {
  const verse = readOsisKey(key);
  const book = verse && bookById(verse.bid);
  if (!book) return undefined;
  // The table is large, and reading it would keep the verse itself from being drawn.
  await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
  const passages = xrefsOf(await loadXrefs(), { book, c: verse.c, v: verse.v, v2: null }).slice(0, MOST);
  return passages.map(({ book, c, v, v2 }) => ({
    ref: osisKey({ bid: book.id, c, v: v ?? 1 }),
    end_verse: v2 ?? undefined,
  }));
}

async function request(key: string): Promise<CrossReference[]> {
  const address = `/api/dr-tsk?ref=${encodeURIComponent(key)}&limit=${MOST}`;
  const reply = await fetch(address, { headers: { Accept: 'application/json' } });
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
  const { xrefs = [] } = (await reply.json()) as { xrefs?: unknown };
  keep(key, { t: Date.now(), xrefs });
  return asList(xrefs);
}

function keep(key: string, reply: Reply): void {
  replies = { ...replies, [key]: reply };
  writeSession(SESSION_KEY, replies);
  writeJson(LASTING_KEY, newest({ ...asReplies(readJson(LASTING_KEY)), [key]: reply }));
}

function newest(lasting: Replies): Replies {
  const byAge = Object.entries(lasting).sort(([, a], [, b]) => b.t - a.t);
  return Object.fromEntries(byAge.slice(0, MAX_LASTING));
}

function asReplies(found: unknown): Replies {
  return isRecord(found) ? (found as Replies) : {};
}

function asList(found: unknown): CrossReference[] {
  return Array.isArray(found) ? found.filter((entry) => typeof entry?.ref === 'string') : [];
}
