/*
 * Fetches the library's shelves, search hits and documents through the `DR` client on `window`,
 * and passes each reply through a reader that gives it its shape. The exported types are derived
 * from those readers, so a member added to a reader appears in its type too.
 */
import type { DR } from '../../shared/dr-client';
import { list, record, text, whole } from '../core/deep/shape';

const MAX_HITS = 30;

const asDocument = record({
  slug: text,
  title: text,
  author: text,
  year_or_date: text,
  page_count: whole,
  work_type: text,
});
export type CorpusDocument = ReturnType<typeof asDocument>;

const asTopic = record({ slug: text, name: text, n: text });
export type CorpusTopic = ReturnType<typeof asTopic>;

const asHit = record({ doc_slug: text, doc_title: text, ordinal: whole, topics: list(text), snippet: text });
export type CorpusSearchHit = ReturnType<typeof asHit>;

/**
 * Looked up at each call, so the client may arrive on `window` after this module has loaded.
 */
function client(): DR {
  if (!window.DR) throw new Error('Deep Research is unavailable.');
  return window.DR;
}

export async function loadShelves(): Promise<{ documents: CorpusDocument[]; topics: CorpusTopic[] }> {
  // If either request fails, the whole call fails, and no half of the shelves is returned.
  const [documents, topics] = await Promise.all([client().fetchDoc(), client().fetchTopics()]);
  return {
    ...record({ documents: list(asDocument) })(documents),
    ...record({ topics: list(asTopic) })(topics),
  };
}

/** The service doesn't search by topic: without words it is asked for the topic's own, and the hits are sifted here. */
export async function searchCorpus(q: string, topic: string): Promise<CorpusSearchHit[]> {
  // With no words, the topic "latter-rain" is asked for as "latter rain". The limit applies before
  // the sifting, so fewer than 30 hits may be left although more exist.
  const reply = await client().fetchSearch(q || topic.replaceAll('-', ' '), MAX_HITS);
  return record({ results: list(asHit) })(reply).results.filter(
    ({ topics }) => !topic || topics.includes(topic),
  );
}

export async function loadDocument(slug: string) {
  const read = record({ document: asDocument, chunks: list(record({ ordinal: whole, content: text })) });
  return read(await client().fetchDoc(slug));
}
