import { html } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { SOURCE } from '../chapter/verse-resource';

type Tool = 'Builder' | 'Notebook';

/** A button that hands references to another tool; `what` names them in the message. */
export function sendButton(tool: Tool, refs: string[], what = refs.join(', ')) {
  const label =
    tool === 'Builder'
      ? t('reader.study.sendBuilder', '＋ Builder')
      : t('reader.study.sendNotebook', '＋ Notebook');
  return html`<button type="button" class="hub-btn-text" @click=${() => send(tool, refs, what)}>${label}</button>`;
}

function send(tool: Tool, refs: string[], what: string): void {
  const { BuilderTray: tray, BibleNotebook: notebook } = window;
  if (tool === 'Builder') for (const ref of refs) tray?.pushVerse(ref, SOURCE);
  // Sent one by one, they would come in the order in which their books are loaded.
  else notebook?.pushRef([...new Set(refs)].join('; '), SOURCE);
  const isThere = tool === 'Builder' ? tray : notebook;
  toast(isThere ? phrase`Sent ${what} to ${tool}` : phrase`${tool} unavailable`);
}
