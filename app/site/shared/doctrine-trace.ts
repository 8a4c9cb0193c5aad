import { whenParsed } from '../lib/page/page';
import { createDoctrineTrace, pagePanel } from '../research/doctrine-trace/mode';
import type { TracePanel } from '../research/doctrine-trace/panel';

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

if (!window.QvDoctrineTrace) {
  window.QvDoctrineTrace = createDoctrineTrace();
  whenParsed(pagePanel);
}
