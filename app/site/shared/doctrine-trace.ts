import { whenParsed } from '../lib/page/page';
import { onRecall } from '../research/core/recall';
import { createPanel, type TracePanel } from '../research/doctrine-trace/panel';

/** The explorer's Doctrine Trace: how a doctrine unfolds through Scripture, stage by stage. */
export interface QvDoctrineTrace extends Pick<TracePanel, 'run' | 'newTrace' | 'isBusy'> {
  /** Builds the panel in the host, once. */
  mount(host?: HTMLElement | null): void;
}

declare global {
  interface Window {
    QvDoctrineTrace?: QvDoctrineTrace;
  }
  interface HTMLElement {
    __qvdt?: TracePanel;
    __qvdtMounted?: boolean;
  }
}

let panel: TracePanel | undefined;

const pageHost = () => document.getElementById('qvdt-mount');

function mount(host?: HTMLElement | null): void {
  if (!host || host.__qvdtMounted) return;
  host.__qvdtMounted = true;
  panel = createPanel(host);
  host.__qvdt = panel;
  window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'DoctrineTrace' } }));
}

function pagePanel(): TracePanel | undefined {
  mount(pageHost());
  return pageHost()?.__qvdt;
}

if (!window.QvDoctrineTrace) {
  window.QvDoctrineTrace = {
    mount,
    run: async (doctrine) => (panel ?? pagePanel())?.run(doctrine) ?? false,
    newTrace: () => panel?.newTrace(),
    isBusy: () => panel?.isBusy() ?? false,
  };
  onRecall('qv:doctrine-trace-open', async ({ doctrine, trace, focus }) => {
    const opened = pagePanel();
    if (!opened) return;
    if (!doctrine && !trace) return opened.closePanel();
    opened.openPanel();
    opened.setInput(doctrine);
    if (trace) await opened.renderInto(trace, doctrine);
    if (focus) setTimeout(() => opened.focus(focus));
  });
  onRecall('qv:chat-history-open', ({ session }) => {
    if (session?.mode !== 'trace') pageHost()?.__qvdt?.closePanel();
  });
  whenParsed(pagePanel);
}
