import { createLoader, fetchFile } from '../../lib/bible/data-file';
import { html } from '../../lib/page/page';
import type { LoadedVerse } from '../data/verses';

/** The themes for which a verse is cited, by its key: "ACT 2:38". */
type DoctrineCorpus = Record<string, string[]>;

const DOCTRINE_TAG_LABELS = new Map([
  ['oneness_of_god', 'Oneness of God'],
  ['acts_2_38_pattern', 'Acts 2:38 Pattern'],
  ['jesus_name_baptism', 'Jesus Name Baptism'],
  ['holy_ghost_evidence', 'Holy Ghost Evidence'],
  ['holiness_standard', 'Holiness Standard'],
  ['godhead_fullness', 'Fullness of Godhead'],
  ['repentance', 'Repentance'],
  ['new_birth', 'New Birth'],
]);

/** The corpus as far as it has come: empty until the first entry has asked for it. */
let corpus: DoctrineCorpus = {};

export const getDocCorpus = createLoader<void, DoctrineCorpus>(async () => {
  corpus = await (await fetchFile('/strongs/doctrine-corpus.json')).json();
  return corpus;
});

export function doctrineKey({ book, c, v }: LoadedVerse): string {
  return `${book.id} ${c}:${v}`;
}

export function doctrineTagsOf(verse: LoadedVerse): string[] {
  return corpus[doctrineKey(verse)] ?? [];
}

export function doctrineChips(tags: string[]) {
  return tags.map((tag) => {
    const label = DOCTRINE_TAG_LABELS.get(tag) ?? tag;
    return html`<span class="hub-badge refchip doctrine-chip ${tag}" title=${label}>${label}</span>`;
  });
}
