import { copyText } from '../../lib/export/clipboard';
import { download } from '../../lib/export/download';
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ownDialog, part } from '../account/core/page-parts';

const COPIED_MS = 2000;

/** Has a new set of backup codes made and shows it, once; fulfils when it has been read, with whether there was one. */
export async function showNewBackupCodes(): Promise<boolean> {
  const codes = await generate();
  if (codes.length > 0) await showBackupCodes(codes);
  return codes.length > 0;
}

/** None where it fails: an enrolment is good without them, and they can be asked for again. */
async function generate(): Promise<string[]> {
  const client = window.CloudAccount?.getSupabaseClient();
  const user = window.CloudAccount?.getUser();
  if (!client || !user) return [];
  try {
    const { data } = await client.rpc('qv_generate_backup_codes', { p_user_id: user.id });
    return ((data ?? []) as { code: string }[]).map(({ code }) => code);
  } catch {
    return [];
  }
}

function showBackupCodes(codes: string[]): Promise<void> {
  return new Promise((resolve) => {
    const list = part('mfaBackupList');
    const draw = (shown: string[]) =>
      list &&
      render(
        shown.map((code) => html`<li><code>${code}</code></li>`),
        list,
      );
    // No slip of a key or beside the dialog takes away what is shown only once.
    const dialog = ownDialog('mfaBackupModal', {
      escape: false,
      backdrop: false,
      onClose() {
        draw([]);
        resolve();
      },
    });
    draw(codes);
    setAction('mfaBackupCopy', (button) => copy(codes, button));
    setAction('mfaBackupDownload', () => {
      const text = `${phrase('Quorvel backup codes')}\n\n${codes.join('\n')}\n`;
      download('quorvel-backup-codes.txt', text, 'text/plain');
    });
    setAction('mfaBackupDone', () => dialog.close());
    dialog.open();
  });
}

let copiedTimer: ReturnType<typeof setTimeout> | undefined;

async function copy(codes: string[], button: HTMLElement): Promise<void> {
  if (!(await copyText(codes.join('\n')))) return;
  button.textContent = phrase('Copied!');
  clearTimeout(copiedTimer);
  copiedTimer = setTimeout(() => {
    button.textContent = phrase('Copy all codes');
  }, COPIED_MS);
}

/** Takes the place of what the button did for the codes before. */
function setAction(id: string, action: (button: HTMLElement) => unknown): void {
  const button = part(id);
  if (button) button.onclick = () => void action(button);
}
