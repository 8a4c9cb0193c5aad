import { live } from 'lit-html/directives/live.js';
import { counted } from '../../lib/basics/wording';
import { readPassages, writePassage } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { fieldValue, html } from '../../lib/page/page';
import { CATEGORY_CHOICES, categoryLabel } from './categories';
import { hasOperators } from './query';

export const TOPICS_FAILED = 'Could not load topic data. Check your connection and try again.';

/** The way to the verses that were typed where topics or questions are asked for, by their references or their words. */
export function typedVerses(text: string) {
  const card = (address: string, label: string) =>
    html`<a class="hub-card" href=${address}><span class="hub-title">${label}</span></a>`;
  const refs = readPassages(text).map((passage) => writePassage(passage));
  if (refs.length > 0) return refs.map((ref) => card(readerLink(ref), `Go to ${ref}`));
  const address = `/explorer/?mode=search&q=${encodeURIComponent(text.trim())}`;
  // Verses begin as questions do, too: "Where two or three are gathered …".
  return text.trim().split(/\s+/).length > 2 && !hasOperators(text)
    ? card(address, `Find “${text.trim()}” in the Bible`)
    : undefined;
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
