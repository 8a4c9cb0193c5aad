import { live } from 'lit-html/directives/live.js';
import { counted, dotted } from '../../lib/basics/wording';
import { missingFor } from '../../lib/bible/absent-books';
import { LANGUAGE_NAMES } from '../../lib/bible/lexicon';
import { versesOf } from '../../lib/bible/passage';
import {
  type BookPassage,
  byChapter,
  missingOf,
  passagesSought,
  writePassages,
} from '../../lib/bible/references';
import { NOT_WORD_FOR_WORD, unquoted } from '../../lib/bible/text-search';
import { numberedVerses, type VerseRow } from '../../lib/bible/verse-text';
import { linkOf, readerLink } from '../../lib/links/resource';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { Answer } from '../../shared/quick-answers/answers';
import { topicUrl } from './browse';
import { CATEGORY_CHOICES, categoryLabel } from './categories';
import { EXCERPT_VERSES } from './citations';
import { hasOperators } from './query';

export const TOPICS_FAILED = 'Could not load topic data. Check your connection and try again.';

/** What stands among the topics that a text has found. */
export interface FoundVerses {
  cards: unknown[];
  /** The topics that come before them, where the text asks for something. */
  after: number;
  /** What else may be done with the text. It comes after all that was found. */
  searches?: unknown[];
}

/**
 * The verses that were typed where topics or questions are asked for: by their references, or by their words, with what the
 * search for answers has found by now.
 */
export function typedVerses(text: string, answers: Answer[] = []): FoundVerses {
  const query = text.trim();
  const card = (address: string, label: string, words?: string) =>
    html`<a class="hub-card" href=${address}><span class="hub-title">${phrase(label)}</span>${words ? html`<span class="hub-scripture hub-excerpt">${words}</span>` : nothing}</a>`;
  const notice = (missing: string) => html`<p class="hub-card" role="status">${missing}</p>`;
  const named = byChapter(passagesSought(query)).map((passages) => {
    const ref = writePassages(passages);
    const missing = missingOf(passages);
    return missing ? notice(missing) : card(readerLink(ref), phrase`Go to ${ref}`);
  });
  if (named.length > 0) return { cards: named, after: 0 };
  const missing = missingFor(query);
  if (missing) return { cards: [notice(missing)], after: 0 };
  const isTopic = (answer: Answer) => 'topic' in answer;
  const remark = answers[0]?.isNearest ? [html`<p class="hub-hint">${phrase(NOT_WORD_FOR_WORD)}</p>`] : [];
  const verses = answers.filter((answer) => !isTopic(answer)).map((answer) => card(...shownAnswer(answer)));
  const cards = [...remark, ...verses];
  const first = answers.findIndex((answer) => !isTopic(answer));
  // Verses begin as questions do, too: "Where two or three are gathered …".
  const mayBeVerse = query.split(/\s+/).length > 2 && !hasOperators(query);
  const address = `/explorer/?mode=search&q=${encodeURIComponent(query)}`;
  const searches = mayBeVerse ? [card(address, `Find “${unquoted(query)}” in the Bible`)] : [];
  return { cards, after: Math.max(0, first), searches };
}

/** Where an answer leads, what it is called, and a line on it. */
export function shownAnswer(answer: Answer): [address: string, name: string, line: string] {
  if ('ref' in answer) return [readerLink(answer.ref), answer.ref, answer.text];
  if ('topic' in answer) return [topicUrl(answer.topic), answer.topic, topicLine(answer.references)];
  const { word, translit, gloss } = answer;
  const language = phrase(LANGUAGE_NAMES[word.startsWith('G') ? 'G' : 'H']);
  return [linkOf({ type: 'word', id: word }), translit, dotted(language, gloss, word)];
}

/** What answers a text, in a line above the verses that have its words. The line is there before the answers are. */
export function answerChips(answers: Answer[] = []) {
  const chips = answers.map((answer) => {
    const [address, name, title] = shownAnswer(answer);
    return html`<a class="hub-chip" href=${address} title=${title}>${name}</a>`;
  });
  return html`<div class="hub-chip-line">${answers.length > 0 ? html`<nav class="hub-chips" aria-label="Topics and passages">${chips}</nav>` : nothing}</div>`;
}

/** What a topic is where verses stand beside it. */
export const topicLine = (references: number) => phrase(`Topic · ${topicCounts(references)}`);

/** The cards of topics, with the verses in their place among them. */
export const withVerses = (topics: unknown[], { cards, after, searches = [] }: FoundVerses): unknown[] => [
  ...topics.toSpliced(after, 0, ...cards),
  ...searches,
];

/** The same as `excerptOf`, with each verse known to whoever copies it; nothing where the book doesn't have the passage. */
export function excerptView(rows: VerseRow[], passage: BookPassage) {
  const verses = versesOf(rows, passage);
  if (verses.length === 0) return undefined;
  const shown = numberedVerses({ book: passage.book.name, rows: verses.slice(0, EXCERPT_VERSES) });
  return html`${shown.map(({ ref, text }, index) => html`${index > 0 ? ' ' : nothing}<span data-passage=${ref}>${text}</span>`)}${verses.length > EXCERPT_VERSES ? '…' : nothing}`;
}

/** How much a topic holds: "3,832 references · 698 sub-topics". */
export function topicCounts(references: number, subTopics?: number): string {
  const counts = counted(references, 'reference');
  return subTopics === undefined ? counts : `${counts} · ${counted(subTopics, 'sub-topic')}`;
}

/** Tells who has asked for a topic by another name: "ANXIETY" leads to "CARE", but "jesus" is "JESUS, THE CHRIST". */
export function otherNameLine(asked: string, name: string) {
  const [one, other] = [asked.toLowerCase(), name.toLowerCase()];
  if (one.includes(other) || other.includes(one)) return nothing;
  return html`<p class="hub-hint">${phrase`${asked} is found under this name.`}</p>`;
}

export function categoryTag(category: string) {
  return html`<span class="hub-eyebrow">${category}</span>`;
}

/** What stands on a card that opens a topic. */
export function topicCardText(name: string, category: string, counts: string) {
  return html`<span class="hub-title">${name}</span> <small>${categoryTag(category)} · ${counts}</small>`;
}

interface CategorySelect {
  id: string;
  /** What the choice of no category is called. */
  allLabel: string;
  category: string;
  onChange(category: string): void;
}

export function categorySelect({ id, allLabel, category, onChange }: CategorySelect) {
  const option = (choice: string) =>
    html`<option value=${choice} .selected=${live(choice === category)}>${choice === 'all' ? allLabel : categoryLabel(choice)}</option>`;
  return html`<select id=${id} aria-label="Category"
    @change=${(event: Event) => onChange(fieldValue(event))}>${CATEGORY_CHOICES.map(option)}</select>`;
}
