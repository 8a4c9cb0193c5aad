/*
 * Connects the trace panel to the rest of the explorer. Events for recalling a trace, opening a
 * chat or signing out are turned into calls on the panel, which is made when first needed and kept
 * on its host element.
 */
import { onSignOut } from '../../lib/store/account';
import type { QvDoctrineTrace } from '../../shared/doctrine-trace';
import { onRecall } from '../core/recall';
import { createPanel, type TracePanel } from './panel';

let panel: TracePanel | undefined;

const pageHost = () => document.getElementById('qvdt-mount');

function mount(host?: HTMLElement | null): void {
  if (!host || host.__qvdtMounted) return;
  host.__qvdtMounted = true;
  panel = createPanel(host);
  host.__qvdt = panel;
  window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'DoctrineTrace' } }));
}

/** The panel where the explorer has its place for it. */
export function pagePanel(): TracePanel | undefined {
  mount(pageHost());
  return pageHost()?.__qvdt;
}

export function createDoctrineTrace(): QvDoctrineTrace {
  onRecall('qv:doctrine-trace-open', async ({ doctrine, trace, focus }) => {
    const opened = pagePanel();
    if (!opened) return;
    if (!doctrine && !trace) return opened.closePanel();
    opened.openPanel();
    // Awaited, as the focus looks through the finished trace.
    if (trace) await opened.renderInto(trace, doctrine);
    if (focus) setTimeout(() => opened.focus(focus));
  });
  onRecall('qv:chat-history-open', ({ session }) => {
    // Read without mounting, so opening some other chat doesn't build a panel just to close it.
    const opened = pageHost()?.__qvdt;
    if (session?.mode !== 'trace' && !opened?.isBusy()) opened?.closePanel();
  });
  onSignOut(() => pageHost()?.__qvdt?.closePanel());
  return {
    mount,
    run: async (doctrine) => (panel ?? pagePanel())?.run(doctrine) ?? false,
    newTrace: () => panel?.newTrace(),
    isBusy: () => panel?.isBusy() ?? false,
  };
}
