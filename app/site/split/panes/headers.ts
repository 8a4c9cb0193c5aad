import { html, render } from '../../lib/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { RailSide } from '../../lib/ui/rails';
import { openPicker } from '../controls/picker';
import { SIDE_NAME, SIDE_WORD, SIDES, type Side } from '../layout/layout';
import { toolForUrl, toolIcon } from '../layout/tools';
import { toast } from '../shell';
import { toggleDrawer } from './drawers';
import { frameOf, unshareStyles } from './frames';
import { followPanes, loadPage, paneOf, paneState, setActiveSide } from './panes';

export function wirePanes(): void {
  followPanes((side) => render(headerView(side), paneOf(side).firstElementChild as HTMLElement));
  for (const side of SIDES) {
    paneOf(side).addEventListener('pointerdown', () => setActiveSide(side), { capture: true });
    frameOf(side).addEventListener('load', () => unshareStyles(side));
  }
  setActiveSide('L');
}

function headerView(side: Side) {
  const { address } = paneState(side);
  const tool = toolForUrl(address);
  const reload = `Reload ${SIDE_WORD[side]} panel`;
  const popOut = `Open ${tool.name} on its own`;
  return html`<span class="split-side hub-eyebrow">${SIDE_NAME[side]}</span>
    <button type="button" id="tool-${side}" class="split-tool hub-btn-quiet hub-btn-small" aria-haspopup="dialog"
      title="Choose a page for the ${SIDE_WORD[side]} panel" @click=${() => openPicker(side)}>
      <span id="tool-${side}-icon">${toolIcon(tool.icon, 16)}</span>
      <span id="tool-${side}-name" class="split-tool-name">${tool.name}</span>
      ${icon(icons.chevronDown, 14)}
    </button>
    ${drawerButton(side, 'left')}${drawerButton(side, 'right')}
    <button type="button" id="reload-${side}" class="split-reload hub-icon-btn hub-btn-small" title=${reload}
      aria-label=${reload} @click=${(event: Event) => reloadPane(side, event.currentTarget as Element)}
      @animationend=${({ currentTarget }: Event) => (currentTarget as Element).classList.remove('spinning')}>
      ${icon(icons.refresh)}
    </button>
    <a id="popout-${side}" class="split-popout hub-icon-btn hub-btn-small" href=${address || '/'} target="_blank"
      rel="noopener" title=${popOut} aria-label=${popOut}>${icon(icons.externalLink)}</a>`;
}

function drawerButton(side: Side, rail: RailSide) {
  const { caps, openRail } = paneState(side);
  const isOpen = caps[rail] && openRail === rail;
  const label = caps[rail]
    ? `${isOpen ? 'Close' : 'Open'} ${rail} drawer`
    : `This tool has no ${rail} side panel`;
  return html`<button type="button" id="drawer-${side}-${rail}"
    class="split-drawer hub-icon-btn hub-btn-small ${isOpen ? 'is-open' : ''}" title=${label} aria-label=${label}
    aria-pressed=${isOpen} aria-disabled=${!caps[rail]} ?disabled=${!caps[rail]}
    @click=${() => toggleDrawer(side, rail)}>${icon(rail === 'left' ? icons.panelLeft : icons.panelRight)}</button>`;
}

/** Back to the address that the shell gave, wherever the user has gone from there. */
function reloadPane(side: Side, button: Element): void {
  loadPage(side, paneState(side).address);
  button.classList.add('spinning');
  toast(`Reloading ${SIDE_WORD[side]} panel…`);
}
