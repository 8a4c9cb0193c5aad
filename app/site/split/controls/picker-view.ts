/*
 * Draws the dialog in which a page is chosen for one pane: a filter, the catalogue of tools in
 * sections, and a form for an address of the user's own. It is a function of the state, the
 * catalogue and the addresses of both panes, and holds nothing itself. Typing and presses go out
 * through the actions, whose owner changes the state and draws again.
 */
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { SIDE_NAME, type Side } from '../core/layout';
import { barePath } from '../layout/addresses';
import type { SplitTool, SplitToolSection } from '../layout/catalog';
import { toolIcon } from '../layout/tools';

export interface PickerState {
  /** The pane that it fills. */
  side: Side;
  filter: string;
  isCustomOpen: boolean;
  /** The address that the user types. */
  custom: string;
}

export interface PickerActions {
  close(): void;
  update(changes: Partial<PickerState>): void;
  toggleCustom(): void;
  /**
   * Takes a tool's address from a row, or whatever was typed into the form, which may be blank.
   */
  select(address: string): void;
  press(event: KeyboardEvent): void;
}

/** The addresses of the two panes. */
interface OpenPages {
  /**
   * The pane that is being filled, whichever side that is; the other address is its neighbour's.
   */
  here: string;
  other: string;
}

export function pickerView(
  state: PickerState,
  catalog: SplitToolSection[],
  open: OpenPages,
  actions: PickerActions,
) {
  // Only the name counts, not the line below it. Typing " STRONG'S" finds "Strong’s", as both
  // become "strong's". An empty filter matches every tool.
  const matches = ({ name }: SplitTool) => plain(name).includes(plain(state.filter.trim()));
  const row = (tool: SplitTool) => {
    // A tool that is open in neither pane has no mark, and the empty object leaves all three
    // values undefined. The row then has no badge and no aria-label, so its own text names it.
    const { className, badge, label } = markOf(tool, state.side, open) ?? {};
    // Rows that don't match are hidden but stay in the document. The arrow keys and Enter rely on
    // this attribute to pass over them.
    return html`<button type="button" class="tp-row hub-row ${className}" ?hidden=${!matches(tool)}
      aria-label=${label ?? nothing} @click=${() => actions.select(tool.url)}>
      <span class="tp-row-icon">${toolIcon(tool.icon, 18)}</span>
      <span class="hub-row-main"><span class="tp-row-name">${phrase(tool.name)}</span><small>${phrase(tool.sub)}</small></span>
      ${badge ? html`<span class="hub-badge">${badge}</span>` : nothing}
    </button>`;
  };
  // A section without a match is hidden whole, or its heading would stand over nothing.
  const section = ({ label, tools }: SplitToolSection) =>
    html`<section class="tp-section" ?hidden=${!tools.some(matches)}>
      <h3 class="hub-eyebrow">${label}</h3>
      ${tools.map(row)}
    </section>`;

  return html`<div class="tp-box hub-modal" @keydown=${actions.press}>
    <div class="hub-modal-head">
      <hgroup><p class="hub-eyebrow">${SIDE_NAME[state.side]} Panel</p><h2>Choose a page</h2></hgroup>
      ${closeButtonView(actions.close)}
    </div>
    <div class="hub-modal-body">
      <input type="search" id="tp-search" class="tp-search" placeholder="Filter tools…" aria-label="Filter tools"
        autocomplete="off" spellcheck="false" autofocus .value=${state.filter}
        @input=${(event: Event) => actions.update({ filter: fieldValue(event) })}>
      <p class="hub-state" role="status" ?hidden=${catalog.some(({ tools }) => tools.some(matches))}>No tools match.</p>
      <div class="tp-sections">${catalog.map(section)}</div>
    </div>
    ${customView(state, actions)}
  </div>`;
}

/** A text as the filter compares it: nobody types the curly apostrophe of "Strong’s". */
function plain(text: string): string {
  return text.toLowerCase().replaceAll('’', "'");
}

function markOf({ name, url }: SplitTool, side: Side, { here, other }: OpenPages) {
  // The pane's own page is tested first, so a tool that is open on both sides is marked as open
  // here. Both addresses are compared by their barePath.
  if (barePath(url) === barePath(here)) {
    return { className: 'tp-row--active', badge: 'Open', label: phrase`${name} — currently open` };
  }
  if (barePath(url) !== barePath(other)) return undefined;
  // The badge names the neighbour: while the left pane is being filled, that is the right side.
  const badge = side === 'L' ? 'Right side' : 'Left side';
  return { className: 'tp-row--other', badge, label: phrase`${name} — open on other side` };
}

function customView({ isCustomOpen, custom }: PickerState, actions: PickerActions) {
  // Runs for the button and for Enter in the field. Without preventDefault the browser would
  // submit the form and leave the page.
  const submit = (event: Event) => {
    event.preventDefault();
    actions.select(custom);
  };
  return html`<div class="tp-foot hub-modal-foot">
    <button type="button" id="tp-foot-toggle" class="hub-btn-text" aria-expanded=${isCustomOpen} aria-controls="tp-custom"
      @click=${actions.toggleCustom}>Custom URL</button>
    <form id="tp-custom" class="hub-field-row" ?hidden=${!isCustomOpen} @submit=${submit}>
      <label class="hub-field">
        Paste any Quorvel URL
        <input id="tp-url" placeholder="/read/#b=ACT&c=2&v=38" autocomplete="off" spellcheck="false" .value=${custom}
          @input=${(event: Event) => actions.update({ custom: fieldValue(event) })}>
      </label>
      <button id="tp-go" class="hub-btn-primary">Open</button>
    </form>
  </div>`;
}
