/*
 * Builds the Tools button with its menu, and fills the menu anew from the page's present state
 * each time it is drawn. Tools come from the catalog as links, while session and phone rows are
 * `Row` objects whose `run` is called on a click. `draw` may be called at any time and also runs
 * before each toggle, so session, mailbox and language are read afresh. The only state kept
 * between draws is whether a session has begun or ended since the last `reset`, which decides
 * where the session rows stand.
 */
import { beginStudy, leaveStudy } from '../../collab/core/begin-and-leave';
import { hasExpired, spacedCode } from '../../collab/core/code';
import { loadScript } from '../../lib/page/load-script';
import { html, nothing, render } from '../../lib/page/page';
import { asWritten, type Label } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { createMenu } from '../../lib/ui/overlays/menu';
import { MAIL, type QvToolCatalog, type ToolCatalogEntry } from './catalog';
import { languageRows } from './language-menu';
import { text } from './texts';

export interface ToolsMenu {
  /** Holds the button and the menu. */
  element: HTMLElement;
  draw(): void;
  reset(): void;
}

interface Row {
  glyph: unknown;
  label: Label;
  badge?: string;
  className?: string;
  run(): unknown;
}

/** The one menu of where to go: the tools, studying together, and what a narrow bar has no room for. */
export function createToolsMenu(catalog: QvToolCatalog, current: string): ToolsMenu {
  const element = document.createElement('div');
  element.className = 'hub-tools-wrap';
  const menu = createMenu({ className: 'hub-tools-menu', align: 'end', inPlace: true });
  const tools = catalog.kelderwick ? [...catalog.all, catalog.kelderwick] : catalog.all;
  /** Once a session has begun or ended, its rows stand last. */
  let session = { wasActive: Boolean(activeSession()), hasChanged: false };

  function draw(): void {
    // `||=` makes the change stick: a session that begins and ends again still leaves its rows at
    // the end, until `reset` is called.
    session.hasChanged ||= session.wasActive !== Boolean(activeSession());
    const together = sessionRows().map((row) => actionRow(row, 'hub-tools-collab-row'));
    const label = text('nav.tools');
    menu.element.ariaLabel = label;
    render(
      html`${tools.map((tool) => toolRow(tool, current))}
        ${window.CloudAccount?.getMailbox() ? toolRow(MAIL, current, 'hub-tools-mail-row') : nothing}
        ${SUPABASE_URL ? html`<hr class="hub-tools-divider" role="separator">` : nothing}
        ${session.hasChanged ? nothing : together}
        <hr class="hub-tools-divider hub-tools-mobile-only" role="separator">
        ${phoneRows().map((row) => actionRow(row, 'hub-tools-mobile-only'))}
        ${languageRows('hub-tools-mobile-only')}
        ${session.hasChanged ? together : nothing}`,
      menu.element,
    );
    render(
      html`<button type="button" class="hub-icon-btn hub-tools-btn" title=${label} aria-label=${label}
          aria-haspopup="menu" aria-expanded="false" @click=${toggle}>
          ${icon(icons.grid)}<span>${label}</span><span aria-hidden="true">▾</span>
        </button>
        ${menu.element}`,
      element,
    );
  }

  // Draws before toggling, so that the menu opens with rows that fit the session and mailbox of
  // this moment.
  function toggle(event: Event): void {
    event.preventDefault();
    event.stopPropagation();
    draw();
    menu.toggle(event.currentTarget as Element);
  }

  return {
    element,
    draw,
    // Takes the present state as the new starting point, so the session rows go back above the
    // phone rows. That shows only with the next `draw`.
    reset() {
      session = { wasActive: Boolean(activeSession()), hasChanged: false };
    },
  };
}

/**
 * The tool the user is in becomes a `span` without an address, marked as current and disabled; the
 * others are plain links.
 */
function toolRow({ key, icon: glyph, labelKey, href }: ToolCatalogEntry, current: string, className = '') {
  const label = text(labelKey);
  return key === current
    ? html`<span class="hub-menu-item hub-tools-item is-current ${className}" role="menuitem" aria-current="page"
        aria-disabled="true">${rowContent({ glyph, label, badge: text('nav.current') })}</span>`
    : html`<a class="hub-menu-item hub-tools-item ${className}" role="menuitem" href=${href}>${rowContent({ glyph, label })}</a>`;
}

function actionRow(row: Row, kind: string) {
  return html`<button type="button" class="hub-menu-item hub-tools-item ${kind} ${row.className ?? ''}" role="menuitem"
    @click=${() => row.run()}>${rowContent(row)}</button>`;
}

function rowContent({ glyph, label, badge }: Omit<Row, 'run'>) {
  return html`<span class="hub-menu-sign" aria-hidden="true">${glyph}</span>
    <span class="hub-menu-label hub-tools-item-lbl">${label}</span>
    ${badge ? html`<span class="hub-menu-hint">${badge}</span>` : nothing}`;
}

function activeSession() {
  // Undefined both when the collaboration module hasn't loaded and when it has no session running,
  // so callers need only one check.
  return window.QvCollab?.isActive() ? window.QvCollab.session() : undefined;
}

function sessionRows(): Row[] {
  const session = activeSession();
  // In a release without accounts, nobody can join anybody.
  if (!session && !SUPABASE_URL) return [];
  if (!session) {
    return [
      { glyph: '○', label: 'Start Collaboration', run: () => beginStudy('showStart') },
      { glyph: '→', label: 'Join Session…', run: () => beginStudy('showJoin') },
    ];
  }
  // Spreading the title cuts it by code points, so an emoji at the limit isn't split in half. A
  // missing or empty title becomes "Study Session".
  const title = [...(session.title || 'Study Session')].slice(0, 30).join('');
  // The code is shown only while it can still be used; without one, or with an expired one, the
  // row has the title alone.
  const code = session.invite_code;
  return [
    {
      glyph: '●',
      label: asWritten(code && !hasExpired(session) ? `${title} · ${spacedCode(code)}` : title),
      badge: 'Live',
      className: 'hub-tools-collab-active',
      run: () => window.QvCollabPanel?.open(),
    },
    window.QvCollab?.isFacilitator()
      ? { glyph: '✕', label: 'End Session', run: leaveStudy }
      : { glyph: '↩', label: 'Leave Session', run: leaveStudy },
  ];
}

function phoneRows(): Row[] {
  // What these open would take the click, still on its way, for one outside of it.
  const afterTheClick = (action: () => unknown) => () => setTimeout(action);
  return [
    { glyph: '?', label: text('topbar.tutorial'), run: afterTheClick(openTutorials) },
    {
      glyph: 'Aa',
      label: text('topbar.display'),
      run: afterTheClick(() => window.ZanSage?.open() || pressOrGo('.zan-sage-btn', '/account/#sage')),
    },
    {
      glyph: html`<span class="hub-tools-swatch"></span>`,
      label: text('topbar.accent'),
      run: afterTheClick(() => window.ZanAccent?.open() || pressOrGo('.zan-accent-btn', '/account/')),
    },
  ];
}

async function openTutorials(): Promise<void> {
  // Most of the work is left to `tour.js`, fetched only if the page hasn't got it. The global is
  // checked again afterwards, and if it still isn't there, the help page opens instead.
  if (!window.ZANTour) await loadScript('/shared/tour.js');
  if (window.ZANTour) window.ZANTour.openPicker();
  else location.assign('/how-to-use/');
}

/**
 * The way out when the module is absent or its `open` returns nothing truthy: presses the page's
 * own button if there is one, otherwise goes to the address.
 */
function pressOrGo(selector: string, address: string): void {
  const button = document.querySelector<HTMLElement>(selector);
  if (button) button.click();
  else location.assign(address);
}
