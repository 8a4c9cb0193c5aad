import { live } from 'lit-html/directives/live.js';
import { counted } from '../../lib/basics/wording';
import { readPassages, writePassages } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { fieldValue, html } from '../../lib/page/page';
import { CATEGORY_CHOICES, categoryLabel } from './categories';

export const TOPICS_FAILED = 'Could not load topic data. Check your connection and try again.';

/** The way to the verses that were typed where topics or questions are asked for; nothing for any other text. */
export function typedVerses(text: string) {
  const passages = readPassages(text);
  if (passages.length === 0) return undefined;
  const ref = writePassages(passages);
  return html`<a class="hub-card" href=${readerLink(ref)}><span class="hub-title">Go to ${ref}</span></a>`;
}

/** How much a topic holds: "3,832 references · 698 sub-topics". */
export function topicCounts(references: number, subTopics?: number): string {
  const counts = counted(references, 'reference');
  return subTopics === undefined ? counts : `${counts} · ${counted(subTopics, 'sub-topic')}`;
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
