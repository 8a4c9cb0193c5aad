/*
 * Draws the drawer of a study session from one object: a head with the connection dot, the title
 * and the close button, then a row of tabs and one pane for each tab. The four panes are built on
 * each call, also those that are hidden; `tab` decides only which one shows. No state is kept
 * here: a click goes out through `select`, and another pane shows once the caller draws again with
 * another `tab`.
 */
import { badgeCount } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { tabList } from '../../lib/ui/tabs';
import { discussionView } from './discussion-view';
import { type Mirror, mirrorView } from './mirror-view';
import { peopleView } from './people-view';
import { researchView } from './research-view';

export type PanelTab = 'discussion' | 'research' | 'mirror' | 'presence';

interface Panel {
  title: string;
  /** Whether the others are out of reach. */
  isCut: boolean;
  tab: PanelTab;
  /**
   * A tab that is missing here or stands at 0 gets no badge.
   */
  unread: Partial<Record<PanelTab, number>>;
  select(tab: PanelTab): void;
  close(): void;
  discussion: Parameters<typeof discussionView>[0];
  research: Parameters<typeof researchView>[0];
  mirror: Mirror;
  people: Parameters<typeof peopleView>[0];
}

/**
 * The order here is that of the tabs and of the panes below them.
 */
const TABS: [name: PanelTab, label: string, sign: string][] = [
  ['discussion', 'Discussion', '✎'],
  ['research', 'Research', '📌'],
  ['mirror', 'Mirror', '◆'],
  ['presence', 'People', '👥'],
];

/**
 * Both the tab's `controls` and the pane's `id` come from here, so that each tab points to an
 * existing element.
 */
const paneId = (name: PanelTab) => `qv-collab-pane-${name}`;

export function panelView(panel: Panel) {
  const { title, isCut, tab, unread, select, close } = panel;
  // Being a full Record, this fails to compile when a name is added to `PanelTab` without a pane.
  // `TABS` has no such check and must be extended by hand.
  const panes: Record<PanelTab, unknown> = {
    discussion: discussionView(panel.discussion),
    research: researchView(panel.research),
    mirror: mirrorView(panel.mirror),
    presence: peopleView(panel.people),
  };
  const label = (
    name: PanelTab,
    text: string,
    sign: string,
  ) => html`<span aria-hidden="true">${sign}</span> ${phrase(text)}
    ${unread[name] ? html`<span class="hub-count">${badgeCount(unread[name])}</span>` : nothing}`;
  // The dot tells the state by its look alone, so these words serve as its tooltip and its
  // accessible name.
  const status = isCut ? 'Reconnecting…' : 'Session active';
  return html`<div class="hub-drawer-head">
      <span class="hub-dot ${isCut ? 'offline' : 'hub-ok'}" role="img" title=${status} aria-label=${status}></span>
      <h2 class="hub-one-line">${title}</h2>
      ${closeButtonView(close, { label: 'Close panel' })}
    </div>
    ${tabList<PanelTab>({
      label: 'Study panel',
      className: 'qv-collab-tabs',
      tabs: TABS.map(([name, text, sign]) => ({
        name,
        label: label(name, text, sign),
        controls: paneId(name),
      })),
      selected: tab,
      onSelect: select,
    })}
    ${TABS.map(
      ([
        name,
        text,
      ]) => html`<div id=${paneId(name)} class="qv-collab-pane ${name} ${name === tab ? 'active' : ''}"
        role="tabpanel" aria-label=${text} ?hidden=${name !== tab}>${panes[name]}</div>`,
    )}`;
}
