import { copyText } from '../../lib/export/clipboard';
import { linkOf, type Resource } from '../../lib/links/resource';
import { toast } from '../../lib/ui/overlays/notice';

export async function copyToClipboard(text: string, message: string): Promise<void> {
  toast((await copyText(text)) ? message : 'Copy failed');
}

/** Copies an address that opens the verse or the range. */
export function copyLink(resource: Resource): void {
  copyToClipboard(new URL(linkOf(resource), location.origin).href, 'Link copied');
}

/** Shares a passage as a picture, else by the system's share sheet; where there is neither, copies it. */
export function share({ ref = '', text = '' }: Resource, copied: { text?: string; message: string }): void {
  const passage = `${text}\n— ${ref}`;
  if (window.QvVerseShare?.share) {
    window.QvVerseShare.share(ref, text);
  } else if (navigator.share) {
    // Whoever closes the sheet without sharing needs no message.
    navigator.share({ title: `${ref} (KJV)`, text: passage }).catch(() => {});
  } else {
    copyToClipboard(copied.text ?? passage, copied.message);
  }
}
