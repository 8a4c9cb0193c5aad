import { counted, initialsOf } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { PresencePayload } from '../core/events';
import type { Person } from '../core/person';

export interface VerseMarks {
  /** Who reads the verse. */
  readers: Person[];
  highlights: Person[];
  /** How many annotations stand on it, without their answers. */
  count: number;
  openThread(): void;
}

/** What the session adds to a verse. */
export function marksView({ readers, highlights, count, openThread }: VerseMarks) {
  const open = (event: Event) => {
    // The verse beneath would take it for a click of its own.
    event.stopPropagation();
    openThread();
  };
  const label = phrase`${counted(count, 'collab annotation')} — click to view`;
  return html`${highlights.map(
    ({ name, color }, index) =>
      html`<i class="qv-collab-verse-highlight" style="--tone: ${color}; --index: ${index}" title="${name}'s highlight"></i>`,
  )}${
    count > 0
      ? html`<button type="button" class="qv-collab-ann-badge" title=${label} aria-label=${label}
          @click=${open}>${count}</button>`
      : nothing
  }${
    readers.length > 0
      ? html`<span class="qv-collab-focus" style="--count: ${readers.length}" aria-hidden="true">${readers.map(
          ({ name, color }) =>
            html`<span class="qv-collab-toned qv-collab-focus-chip" style="--tone: ${color}" title="${name} is reading this verse">${initialsOf(name)}</span>`,
        )}</span>`
      : nothing
  }`;
}

/** The verse that somebody else is reading, as "JHN.3.16"; none where they are in another tool, or on a whole chapter. */
export function verseReadBy({ tool, context }: PresencePayload): string | undefined {
  const [, book, place] = /^verse:([a-z\d]+)(\.\d+\.\d+)$/i.exec(context) ?? [];
  return tool === 'reader' && book ? book.toUpperCase() + place : undefined;
}
