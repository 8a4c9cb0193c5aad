/*
 * Carries out what the reader offers around an asset: copying a citation, downloading the file and
 * returning a loan, each reporting its outcome in a short notice. The two that ask the library
 * check the opening's signal after waiting, so an abandoned opening shows nothing more.
 */
import { copyText } from '../../lib/export/clipboard';
import { showNotice } from '../../lib/ui/overlays/notice';
import { type Opening, tell } from './opening';

const NOTICE_MS = 2200;

export function toast(message: string): void {
  showNotice(message, NOTICE_MS);
}

export async function copyCitation(text: string, style: string): Promise<void> {
  toast((await copyText(text)) ? `${style} citation copied` : `The ${style} citation could not be copied`);
}

export async function startDownload({ asset, item, signal }: Opening): Promise<void> {
  toast('Preparing download...');
  const answer = await window.JXLibrary?.getSignedUrl(asset.id, 'download');
  if (signal.aborted) return;
  if (!answer?.data) return toast('Download unavailable');
  const link = Object.assign(document.createElement('a'), {
    href: answer.data.url,
    download: asset.label || item.title || 'download',
    rel: 'noopener',
  });
  link.click();
}

/** Gives back what the user has borrowed. The asset stays open. */
export async function returnBorrow(opening: Opening): Promise<void> {
  const { borrow, signal } = opening;
  if (opening.isReadOnly || !borrow?.id || opening.returning !== 'no') return;
  // Set before the request goes out, so a second click ends at the check above. Failure sets it
  // back to 'no', which allows another try.
  opening.returning = 'asked';
  opening.draw();
  const answer = await window.JXLibrary?.returnBorrow(borrow.id);
  // An answer without an ok field still counts as done; only an explicit false refuses.
  const isDone = Boolean(answer && !answer.error && answer.data && answer.data.ok !== false);
  // Told before the signal is checked, because the loan has ended even if the reader was closed
  // meanwhile.
  if (isDone) tell(opening.onReturned, answer?.data);
  if (signal.aborted) return;
  opening.returning = isDone ? 'done' : 'no';
  opening.draw();
  toast(isDone ? 'Title returned' : 'Could not return this title');
}
