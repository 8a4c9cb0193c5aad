import { elementById, whenParsed } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { markTab, tabKeys } from '../lib/ui/tabs';
import { startDocsPane } from './documents-pane/docs-pane';
import { refreshInbox, startInbox } from './documents-pane/inbox';
import { showToast } from './documents-pane/toast';

/** The tabs of the co-study panel, with the shared documents and what friends have sent. It starts by itself. */
export interface CostudyDocsUI {
  init(): void;
  /** A notice inside the panel. Several may stand there at once. */
  showToast(text: string): void;
}

declare global {
  interface Window {
    CostudyDocsUI?: CostudyDocsUI;
  }
}

let hasBegun = false;

function init(): void {
  if (hasBegun) return;
  hasBegun = true;
  const showDocs = startDocsPane();
  startInbox();
  const tabs = [...document.querySelectorAll<HTMLElement>('.cs-tab')];
  tabs[0]?.parentElement?.addEventListener('keydown', tabKeys);
  for (const tab of tabs) {
    tab.addEventListener('click', () => {
      markTab(tab);
      for (const one of tabs) elementById(`cs-pane-${one.dataset.csTab}`).hidden = one !== tab;
      if (tab.dataset.csTab === 'docs') showDocs();
      if (tab.dataset.csTab === 'inbox') void refreshInbox();
    });
  }
  window.CostudyDocs?.on('toast', ({ message }) => showToast(phrase(message)));
  // `init` comes last, for it reports the first status at once.
  window.CostudyDocs?.init();
}

if (!window.CostudyDocsUI) {
  window.CostudyDocsUI = { init, showToast };
  whenParsed(init);
}
