/*
 * Draws the header above a pane and keeps it in step with the page shown there. The pane's state
 * is the only source: updatePane calls the drawing function registered here, which renders the
 * header afresh from that state. Page loads and moves within a page are heard here and passed on
 * to the layout, while the header's buttons hand their work to the picker, the drawers and the
 * layout. wirePanes has to run before the first state change, or that change stays undrawn until
 * the next one.
 */
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { RailSide } from '../../lib/ui/rails';
import { openPicker } from '../controls/picker';
import { SIDE_NAME, SIDE_WORD, SIDES, type Side } from '../core/layout';
import { followPane, reloadPane, takeHeld } from '../layout/live-layout';
import { toolForUrl, toolIcon, toolNameForUrl } from '../layout/tools';
import { toast } from '../shell';
import { toggleDrawer } from './drawers';
import { frameOf, sideOf, unshareStyles } from './frames';
import { followPanes, NO_RAILS, paneOf, paneState, setActiveSide, updatePane } from './panes';

export function wirePanes(): void {
  // Registering draws nothing yet; the first updatePane for a side does.
  followPanes(drawHeader);
  for (const side of SIDES) {
    const pane = paneOf(side);
    // A swap gives a pane the other side.
    const sideNow = () => pane.dataset.side as Side;
    // Capturing runs this before the header's own buttons get the press. Presses inside the
    // frame's page don't come through here, as events don't cross from one document to another.
    pane.addEventListener('pointerdown', () => setActiveSide(sideNow()), { capture: true });
    // A frame's load event doesn't bubble, so the pane hears it only while capturing.
    pane.addEventListener('load', () => meetPage(sideNow()), { capture: true });
  }
  setActiveSide('L');
}

/** Hears that a page has loaded in the pane: the one that the shell gave it, or one to which a link has led. */
function meetPage(side: Side): void {
  unshareStyles(side);
  takeHeld(side);
  followPane(side);
  // Pages turn their chapters and entries by the address alone.
  const page = frameOf(side).contentWindow;
  // The side is looked up at the time of the event, since the panes may have been exchanged after
  // the load. The side at load serves only if no frame has this window any more.
  page?.navigation?.addEventListener('currententrychange', () => followPane(sideOf(page) ?? side));
  // A page without the bridge never announces its rails, and the buttons would stay those of the page before it.
  if (!frameOf(side).contentDocument?.defaultView?.__QvSplitPaneBridgeMounted) updatePane(side, NO_RAILS);
}

function drawHeader(side: Side): void {
  frameOf(side).title =
    phrase`${phrase(toolNameForUrl(paneState(side).address))} — ${phrase(SIDE_NAME[side])} panel`;
  // The header must stay the pane's first element. After an exchange both sides are drawn again,
  // which gives the buttons ids for their new side.
  render(headerView(side), paneOf(side).firstElementChild as HTMLElement);
}

function headerView(side: Side) {
  const { address } = paneState(side);
  const tool = toolForUrl(address);
  const reload = phrase`Reload ${phrase(SIDE_WORD[side])} panel`;
  const popOut = phrase`Open ${phrase(tool.name)} on its own`;
  return html`<span class="split-side hub-eyebrow">${SIDE_NAME[side]}</span>
    <button type="button" id="tool-${side}" class="split-tool hub-btn-quiet hub-btn-small" aria-haspopup="dialog"
      title="Choose a page for the ${phrase(SIDE_WORD[side])} panel" @click=${() => openPicker(side)}>
      <span id="tool-${side}-icon">${toolIcon(tool.icon, 16)}</span>
      <span id="tool-${side}-name" class="split-tool-name hub-one-line">${phrase(tool.name)}</span>
      ${icon(icons.chevronDown, 14)}
    </button>
    ${drawerButton(side, 'left')}${drawerButton(side, 'right')}
    <button type="button" id="reload-${side}" class="split-reload hub-icon-btn hub-btn-small" title=${reload}
      aria-label=${reload} @click=${(event: Event) => pressReload(side, event.currentTarget as Element)}
      @animationend=${({ currentTarget }: Event) => (currentTarget as Element).classList.remove('spinning')}>
      ${icon(icons.refresh)}
    </button>
    <a id="popout-${side}" class="hub-icon-btn hub-btn-small" href=${address || '/'} target="_blank"
      rel="noopener" title=${popOut} aria-label=${popOut}>${icon(icons.externalLink)}</a>`;
}

function drawerButton(side: Side, rail: RailSide) {
  const { caps, openRail } = paneState(side);
  // With caps of left true and right false and openRail 'left', the left button reads "Close left
  // drawer" and the right one is disabled.
  const isOpen = caps[rail] && openRail === rail;
  const where = phrase(rail);
  const label = !caps[rail]
    ? phrase`This tool has no ${where} side panel`
    : isOpen
      ? phrase`Close ${where} drawer`
      : phrase`Open ${where} drawer`;
  return html`<button type="button" id="drawer-${side}-${rail}"
    class="split-drawer hub-icon-btn hub-btn-small ${isOpen ? 'is-open' : ''}" title=${label} aria-label=${label}
    aria-pressed=${isOpen} aria-disabled=${!caps[rail]} ?disabled=${!caps[rail]}
    @click=${() => toggleDrawer(side, rail)}>${icon(rail === 'left' ? icons.panelLeft : icons.panelRight)}</button>`;
}

function pressReload(side: Side, button: Element): void {
  if (!reloadPane(side)) return;
  // The button's animationend listener takes the class off again, so that the next press can start
  // the animation anew.
  button.classList.add('spinning');
  toast(phrase`Reloading ${phrase(SIDE_WORD[side])} panel…`);
}
