import { html, nothing } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { repaint } from './content';

interface PanelParts {
  id: string;
  title: string;
  /** Stands before the title. */
  badge?: string;
  /** Stands after the title, and tells how much there is. */
  summary?: unknown;
  /** Stands at the far end of the head, and is no part of its button. */
  aside?: unknown;
}

export interface Panel {
  isOpen: boolean;
  /** The body is drawn only while the panel is open. */
  view(parts: PanelParts, body: () => unknown): unknown;
}

/** A part of an entry that unfolds. It stays as the user left it for as long as the entry is shown. */
export function createPanel(isOpen = false): Panel {
  function toggle(): void {
    panel.isOpen = !panel.isOpen;
    repaint();
  }
  const panel: Panel = {
    isOpen,
    view: ({ id, title, badge, summary, aside }, body) => html`<section id=${id} class="st-panel">
      <header>
        <button type="button" class="st-fold" aria-expanded=${panel.isOpen} aria-controls="${id}Body" @click=${toggle}>
          <span class="st-fold-mark" aria-hidden="true">${panel.isOpen ? '▾' : '▸'}</span>
          ${badge ? html`<span class="hub-badge hub-accent">${phrase(badge)}</span>` : nothing}
          <span>${phrase(title)}</span>
          ${summary ? html`<small>${phrase(summary)}</small>` : nothing}
        </button>
        ${aside}
      </header>
      <div id="${id}Body" class="st-panel-body" ?hidden=${!panel.isOpen}>${panel.isOpen ? body() : nothing}</div>
    </section>`,
  };
  return panel;
}
