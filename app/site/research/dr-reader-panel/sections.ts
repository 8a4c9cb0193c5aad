/*
 * Defines the three sections that the verse panel shows, each with a loader that turns a reply of
 * the service into a view. A loader fetches, brings the reply into a known shape, and returns a
 * hint if the list is empty. It lets errors through, because the panel answers a rejected load
 * with the section's own notice. Empty and failed thus read differently to the user.
 */
import { englishName } from '../../lib/bible/books';
import { readOsisKey } from '../../lib/bible/osis';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import type { DR } from '../../shared/dr-client';
import { list, record, text } from '../core/deep/shape';
import { bookAddress, when } from '../core/deep/views';

const MAX_WORDS = 30;
const MAX_XREFS = 12;
const MAX_EXCERPTS = 6;
const EXCERPT_LENGTH = 260;

/**
 * The panel calls load once for its verse, and shows unavailable in place of the body if the
 * promise rejects.
 */
export interface Section {
  title: string;
  /** What it shows of a verse. Fails where the service does. */
  load(client: DR, ref: string): Promise<unknown>;
  unavailable: string;
}

export const note = (words: string) => html`<p class="dr-note hub-hint">${phrase(words)}</p>`;

/** A reply without its list has failed, which is not the same as an empty list. */
function listOf(reply: unknown, member: string): unknown[] {
  // For a reply that is no record this is false, which fails the array test below just as a
  // missing member does.
  const found = isRecord(reply) && reply[member];
  if (!Array.isArray(found)) throw new Error(phrase`The reply has no ${member}.`);
  return found;
}

const asLemmas = record({
  words: list(
    record({
      original: text,
      transliteration: text,
      strongs: text,
      morph: text,
      english_gloss: text,
      def: record({ transliteration: text, short_def: text }),
    }),
  ),
});

async function originalLanguage(client: DR, ref: string) {
  // The cut to 30 is made here, after the reply has come; the other two sections send their limit
  // with the request.
  const words = asLemmas(await client.fetchLemma(ref, true)).words.slice(0, MAX_WORDS);
  if (words.length === 0) return note('No lemma data (may be OT poetry section without STEP data).');
  return html`<ol class="dr-lemmas hub-list" tabindex="0" aria-label="Original Language">${words.map(
    ({ original, transliteration, strongs, morph, english_gloss, def }) => html`<li>
      <bdi class="dr-lemma">${original}</bdi>
      <i>${transliteration || def.transliteration}</i>
      <b class="dr-strongs">${strongs}</b>
      <small>${morph}</small>
      <p>${[english_gloss, def.short_def].filter(Boolean).join(' — ')}</p>
    </li>`,
  )}</ol>`;
}

/** A verse's key as people write it: "Song.2.4" is "Song of Solomon 2:4". */
function drToHuman(key: string): string {
  const verse = readOsisKey(key);
  if (verse) return `${englishName(verse.bid)} ${verse.c}:${verse.v}`;
  // For a key that can't be read as a verse, the pattern still helps: "Abc.2.4" becomes "Abc 2:4".
  // One that doesn't fit the pattern either comes back unchanged.
  return key.replace(/^([1-3]?[A-Za-z]+)\.(\d+)\.(\d+)$/, '$1 $2:$3');
}

async function crossReferences(client: DR, ref: string) {
  // The list has to be checked before its entries are shaped, so that a reply without 'xrefs'
  // rejects and isn't taken for a verse without references.
  const xrefs = list(record({ ref: text }))(listOf(await client.fetchTsk(ref, MAX_XREFS), 'xrefs'));
  if (xrefs.length === 0) return note('No cross-references.');
  const button = (label: string) => {
    // Only the fragment changes, so the page isn't loaded anew. The address gets the label as
    // drToHuman wrote it, while the button's text goes through phrase.
    const jumpTo = () => location.assign(`#ref=${encodeURIComponent(label)}`);
    return html`<button type="button" class="hub-chip" @click=${jumpTo}>${phrase(label)}</button>`;
  };
  return html`<div class="hub-chips">${xrefs.map((xref) => when(xref.ref, () => button(drToHuman(xref.ref))))}</div>`;
}

const asExcerpts = list(record({ doc_slug: text, doc_title: text, ordinal: text, content: text }));

async function corpusExcerpts(client: DR, ref: string) {
  const excerpts = asExcerpts(listOf(await client.fetchByVerse(ref, MAX_EXCERPTS), 'results'));
  if (excerpts.length === 0) return note('No excerpts mention this verse in the Apostolic corpus.');
  return excerpts.map((excerpt) => {
    // The ellipsis further down depends on this raw cut, not on the cleaned text: 300 characters
    // are cut to 260 and get one, while exactly 260 stay whole and get none.
    const beginning = excerpt.content.slice(0, EXCERPT_LENGTH);
    return html`<div class="dr-excerpt dr-source">
      <div class="dr-source-head">
        <a class="dr-source-title" href=${bookAddress(excerpt)} target="_blank">${excerpt.doc_title}</a>
        <small>§${excerpt.ordinal}</small>
      </div>
      <p>${window.QVTextCleanup?.clean(beginning) ?? beginning}${beginning === excerpt.content ? '' : '…'}</p>
    </div>`;
  });
}

/**
 * The order here is the order on the panel, which also pairs each title with its body by index.
 */
export const SECTIONS: Section[] = [
  { title: 'Original Language', load: originalLanguage, unavailable: 'Lemma data unavailable.' },
  { title: 'Cross-References (TSK)', load: crossReferences, unavailable: 'Cross-references unavailable.' },
  { title: 'Corpus Excerpts', load: corpusExcerpts, unavailable: 'Corpus excerpts unavailable.' },
];
