/*
 * Builds the library's cards, topic chips and failure messages from plain data. Documents and
 * search hits share one card, and what happens on a click is handed in by the caller, so nothing
 * here holds state. Failures are split into a refusal, which gets a quiet explanation, and others,
 * which offer a retry.
 */
import { messageOf } from '../../lib/basics/errors';
import { dotted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type Choice, choiceButtons } from '../../lib/ui/choices';
import { emptyState, failedState } from '../../lib/ui/states';
import { snippetView, when } from '../core/deep/views';
import type { CorpusDocument, CorpusSearchHit, CorpusTopic } from './corpus';

const TOPICS_SHOWN = 3;

type Open = (slug: string, section?: number) => unknown;

/**
 * An empty title would leave a button without a name, hence "Untitled". The excerpt defaults to
 * nothing, as for documents.
 */
function card(badge: string, title: string, meta: string, open: () => unknown, excerpt: unknown = nothing) {
  return html`<article class="lib-card hub-card">
    <p class="hub-eyebrow">${badge}</p>
    <h2 class="hub-title"><button type="button" class="hub-card-link" @click=${open}>${title || phrase('Untitled')}</button></h2>
    <p class="hub-hint">${meta}</p>
    ${excerpt}
  </article>`;
}

export function documentsView(documents: CorpusDocument[], open: Open) {
  if (documents.length === 0) return emptyState('No documents match this filter.');
  // A missing work type is shown as "text", and a page count of 0 or none adds no "pp." to the
  // line.
  return documents.map(({ slug, title, author, year_or_date, page_count, work_type }) =>
    card(
      work_type || 'text',
      title,
      dotted(author, year_or_date, page_count ? `${page_count} pp.` : ''),
      () => open(slug),
    ),
  );
}

export function hitsView(hits: CorpusSearchHit[], open: Open) {
  if (hits.length === 0) return emptyState('No matching excerpts.');
  // The ordinal goes both into the badge and to open(), so a hit marked "§7" opens the reader at
  // section 7. Topics after the third are left out.
  return hits.map(({ doc_slug, doc_title, ordinal, topics, snippet }) =>
    card(
      `${doc_slug} · §${ordinal}`,
      doc_title,
      dotted(...topics.slice(0, TOPICS_SHOWN)),
      () => open(doc_slug, ordinal),
      when(
        snippet,
        () =>
          html`<p class="lib-snippet" data-source=${dotted(doc_title, `§${ordinal}`)}>${snippetView(snippet)}</p>`,
      ),
    ),
  );
}

export function topicChips(topics: CorpusTopic[], chosen: string, choose: (slug: string) => void) {
  const choices = topics.map(
    ({ slug, name, n }): Choice<string> => [slug, html`${name} ${when(n, () => html`<small>${n}</small>`)}`],
  );
  // The empty slug stands for no topic, so "All topics" is the marked choice while chosen is ''.
  return choiceButtons([['', 'All topics'], ...choices], (slug) => slug === chosen, choose);
}

/** The list of books is always there where there is a service. Where it is refused, trying again changes nothing. */
export const isRefused = (error: unknown) => /→ 40[45]$/.test(messageOf(error));

export function failureView(title: string, error: unknown, retry: () => unknown) {
  // Tested first, because a message ending in "→ 404" or "→ 405" would come back the same on a
  // retry. A message ending in "→ 500" goes on to the retry below.
  if (isRefused(error)) {
    return emptyState('They belong to the website, which this edition doesn’t ask.', {
      title: 'The library’s books aren’t here',
      className: 'lib-failure',
    });
  }
  return failedState(messageOf(error), { title, retry, className: 'lib-failure' });
}
