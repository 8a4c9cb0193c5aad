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
  const push = tool === 'Builder' ? tray?.pushVerse.bind(tray) : notebook?.pushRef.bind(notebook);
  for (const ref of refs) push?.(ref, SOURCE);
  toast(push ? phrase`Sent ${what} to ${tool}` : phrase`${tool} unavailable`);
}
