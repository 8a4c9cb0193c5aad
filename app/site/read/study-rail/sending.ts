import { html } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { SOURCE } from '../chapter/verse-resource';

type Tool = 'Builder' | 'Notebook';

/** A button that hands references to another tool, which tells the user what became of them. */
export function sendButton(tool: Tool, refs: string[]) {
  const label =
    tool === 'Builder'
      ? t('reader.study.sendBuilder', '＋ Builder')
      : t('reader.study.sendNotebook', '＋ Notebook');
  const sendOnce = ({ detail }: MouseEvent) => detail < 2 && send(tool, refs);
  return html`<button type="button" class="hub-btn-text" @click=${sendOnce}>${label}</button>`;
}

function send(tool: Tool, refs: string[]): void {
  const { BuilderTray: tray, BibleNotebook: notebook } = window;
  if (!(tool === 'Builder' ? tray : notebook)) toast(phrase`${phrase(tool)} unavailable`);
  else if (tool === 'Builder') for (const ref of refs) tray?.pushVerse(ref, SOURCE);
  // Sent one by one, they would come in the order in which their books are loaded.
  else notebook?.pushRef([...new Set(refs)].join('; '), SOURCE);
}
