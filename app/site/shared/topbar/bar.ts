/*
 * Puts a header's shared controls at the start of its right cluster: the Tools menu, the split
 * view button, the active study and the way to the journey. createBar first clears away the links
 * and home buttons that would stand there twice, then returns draw and reset, which mount.ts calls
 * whenever something may have changed. Nothing about the study or the membership is kept here, as
 * each draw reads both anew.
 */
import { UNTITLED_STUDY } from '../../journey/core/untitled';
import { openInSplit } from '../../lib/links/split';
import { isMember } from '../../lib/page/members';
import { addStyle, html, isFramed, nothing, render } from '../../lib/page/page';
import { nameOr } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { createBell } from './bell';
import { currentTool, type QvToolCatalog, toolKeyOfHref } from './catalog';
import { addLanguageMenu } from './language-menu';
import pillCss from './study-pill.css';
import { text } from './texts';
import { createToolsMenu } from './tools-menu';

export interface Bar {
  /** Shows the sign-in, the active study and the session as they are now. */
  draw(): void;
  /** Draws the bar as it was at first, also its Tools menu. */
  reset(): void;
}

/** A compass with a needle that points north. */
const COMPASS = [
  ['circle', { cx: 12, cy: 12, r: 9 }],
  ['path', { d: 'M12 6.5 14.2 12 12 17.5 9.8 12Z', fill: 'currentColor' }],
] as const;

/** Puts the bar's controls at the start of a header's right cluster, before those of the page. */
export function createBar(header: HTMLElement, catalog: QvToolCatalog): Bar | undefined {
  header.dataset.topbarEnhanced = '1';
  const cluster = header.querySelector<HTMLElement>('.hub-tb-r');
  // mount.ts remembers this answer for the header too, so a header without a cluster is not tried
  // again.
  if (!cluster) return undefined;
  // Only direct children go, and only those for which a tool is found: "/account/" gives an empty
  // key and stays.
  for (const link of cluster.querySelectorAll(':scope > a')) {
    if (toolKeyOfHref(link.getAttribute('href'))) link.remove();
  }
  for (const button of header.querySelectorAll('.hub-tb-l > .hub-home-btn')) button.remove();
  addStyle('hub-asp-style', pillCss);

  // An empty comment marks where the bar ends. Later draws render before it and so leave the
  // page's own controls alone.
  const end = cluster.insertBefore(document.createComment(''), cluster.firstChild);
  const tools = createToolsMenu(catalog, currentTool(location.pathname, document.body.dataset.tool));
  const bell = createBell(cluster);
  const languages = addLanguageMenu(cluster);
  // A page does not offer the place where it already is, and a framed page offers neither.
  const offers = (path: string) => !location.pathname.startsWith(path) && !isFramed();

  const draw = () => {
    tools.draw();
    render(
      html`<span class="hub-tb-anchor" hidden aria-hidden="true"></span>
        ${tools.element}
        ${offers('/split') ? splitButton() : nothing}
        ${offers('/journey') ? [studyPill(), journeyButton()] : nothing}`,
      cluster,
      { renderBefore: end },
    );
    bell.draw();
    languages.draw();
  };
  return {
    draw,
    reset() {
      // The Tools menu goes back first, since draw then draws it again.
      tools.reset();
      draw();
    },
  };
}

function splitButton() {
  const label = text('nav.splitView');
  return html`<button type="button" class="hub-icon-btn hub-split-btn" title=${label} aria-label=${label}
    @click=${() => openInSplit('/explorer/')}>
    ${icon(icons.columns)}<span>${label}</span>
  </button>`;
}

function journeyButton() {
  if (!isMember()) return html`<span class="hub-journey-slot" hidden></span>`;
  const label = text('topbar.myJourney');
  return html`<a class="hub-journey-btn hub-icon-btn" href="/journey/" title=${label} aria-label=${label}>${icon(COMPASS)}</a>`;
}

function studyPill() {
  const study = window.StudyPicker && window.JourneyStudies?.getActive();
  if (!study) return nothing;
  const title = nameOr(UNTITLED_STUDY, study.title);
  // Spread into code points, so that the cut cannot split a surrogate pair. A title of 22 stays
  // whole; one of 23 becomes its first 20 and an ellipsis.
  const characters = [...title];
  const choose = (event: Event) => {
    event.stopPropagation();
    window.StudyPicker?.openSelector();
  };
  return html`<button type="button" class="hub-active-study-pill hub-chip" title=${text('topbar.activeStudy', { title })}
    aria-label="Active study: ${title}" @click=${choose}>
    <span class="hub-dot hub-accent"></span>
    <span>${characters.length > 22 ? `${characters.slice(0, 20).join('')}…` : title}</span>
  </button>`;
}
