import { copyText } from '../lib/export/clipboard';
import { phrase } from '../lib/page/translate';
import { showNotice } from '../lib/ui/overlays/notice';
import { prompt } from '../lib/ui/overlays/questions';

// The shell is all of the split page outside its two panes.

const TOAST_MS = 2600;

export function toast(message: string): void {
  showNotice(message, TOAST_MS);
}

/** Names a button that shows only a drawing, for the eye and for the ear. */
export function labelButton(button: HTMLElement, label: string): void {
  button.title = phrase(label);
  button.ariaLabel = button.title;
}

/** Whether the text is on the clipboard. Otherwise the user gets it in a field, to copy by hand. */
export async function copyOrShow(text: string, title: string): Promise<boolean> {
  const isCopied = await copyText(text);
  if (!isCopied) void prompt({ title, value: text });
  return isCopied;
}
