import { html, render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { PresencePayload, SectionLocks } from '../core/events';

interface SessionMarks {
  /** The row by which the session knows the open document, if it does. */
  row: string | undefined;
  /** Where others are writing. */
  locks: SectionLocks;
  /** The others who are there. */
  present: PresencePayload[];
  /** What is suggested for a section, and what the user has suggested. */
  suggestionsFor(sectionId: string): unknown[];
  pendingFor(sectionId: string): unknown[];
}

const CLASSES = {
  lock: 'qv-collab-section-lock',
  suggestions: 'qv-collab-suggest-actions',
  pending: 'qv-collab-suggest-badge',
  dots: 'qv-collab-outline-dot',
};

/** Shows beside the sections of the open document, and in its outline, what the session does with them. */
export function drawMarks({ row, locks, present, suggestionsFor, pendingFor }: SessionMarks): void {
  for (const block of document.querySelectorAll<HTMLElement>('.bx-sec-block[data-sid]')) {
    const id = block.dataset.sid ?? '';
    const writer = locks[`${row}/${id}`];
    const chip =
      writer &&
      html`<span class="qv-collab-toned" style="--tone: ${writer.color}">${icon(icons.lock, 12)} ${writer.name} editing</span>`;
    mark(block.querySelector('.bx-sec-head'), CLASSES.lock, chip ? [chip] : []);
    mark(block.querySelector('.bx-sec-head'), CLASSES.pending, pendingFor(id));
    mark(block, CLASSES.suggestions, suggestionsFor(id));
  }
  for (const entry of document.querySelectorAll<HTMLElement>('.bx-outline-item[data-id]')) {
    const context = `section:${row}/${entry.dataset.id}`;
    const there = present.filter((person) => person.context === context);
    const dots = there.map(
      ({ name, color }) => html`<i style="--tone: ${color}" title="${name} is in this section"></i>`,
    );
    mark(entry, CLASSES.dots, dots);
  }
}

export function removeMarks(): void {
  for (const className of Object.values(CLASSES)) {
    for (const element of document.querySelectorAll(`.${className}`)) element.remove();
  }
}

/** Puts something at the end of what the builder draws, or takes it away when there is nothing to show. */
function mark(host: Element | null, className: string, views: unknown[]): void {
  const present = host?.querySelector<HTMLElement>(`:scope > .${className}`);
  if (views.length === 0) {
    present?.remove();
    return;
  }
  const element = present ?? document.createElement('span');
  element.className = className;
  render(views, element);
  if (!present) host?.append(element);
}
