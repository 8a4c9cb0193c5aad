import { dotted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import type { CollabResource } from '../core/rows';
import { liveView } from '../resources/snapshot-view';

export interface Mirror {
  /** What all write in. */
  documents: CollabResource[];
  chosen: CollabResource | undefined;
  /** Where the chosen one is written in, as soon as it can be. */
  element: HTMLElement | undefined;
  /** Two may be called the same: what tells them apart is whose they are. */
  ownerOf(document: CollabResource): string;
  /** Whether the owner is in the session, whose copy follows. */
  isOwnerThere: boolean;
  choose(document: CollabResource): void;
  openFullPage(): void;
  /** Lets the user share what all are to write in. */
  bring(): void;
}

/** What is written without the owner waits on the others' devices, and goes with the session. */
const awayView = (isOwnerThere: boolean) =>
  isOwnerThere
    ? nothing
    : html`<p class="hub-hint" role="status">Its owner isn’t here. What you write reaches their copy if they come back
        before the session ends.</p>`;

/** A document that all members write in. */
export function mirrorView({
  documents,
  chosen,
  element,
  ownerOf,
  isOwnerThere,
  choose,
  openFullPage,
  bring,
}: Mirror) {
  if (!chosen) {
    return emptyState(
      html`When a participant shares a sermon or Bible study in <strong>Collaborate</strong> mode, it will appear here
        as a live mirror you can follow in real time.`,
      {
        mark: '◆',
        title: 'No Live Documents',
        actions: html`<button type="button" @click=${bring}>Bring Your Study…</button>`,
      },
    );
  }
  const chooseFrom = ({ currentTarget }: Event) => {
    const document = documents[(currentTarget as HTMLSelectElement).selectedIndex];
    if (document) choose(document);
  };
  return html`${
    documents.length > 1
      ? html`<label class="qv-collab-choice">Viewing:
          <select @change=${chooseFrom}>${documents.map(
            (document) =>
              html`<option ?selected=${document === chosen}>${dotted(document.title || phrase('Untitled'), ownerOf(document))}</option>`,
          )}</select></label>`
      : nothing
  }
    <header class="qv-collab-live-head">
      <h3 class="hub-title large">${chosen.title || phrase('Untitled')}</h3>
      <span class="hub-badge">Live</span>
      <button type="button" class="hub-btn-small" title="Open Full Page" @click=${openFullPage}>⤢ Full Page</button>
    </header>
    <p class="hub-hint">✎ Collaborative — your edits are shared with everyone</p>
    ${awayView(isOwnerThere)}
    ${liveView(chosen, element)}`;
}
