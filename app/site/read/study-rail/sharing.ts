import { copyPassage } from '../../lib/export/clipboard';
import type { Resource } from '../../lib/links/resource';

/** Shares a passage as a picture, else by the system's share sheet; where there is neither, copies it. */
export function share({ ref = '', text = '' }: Resource, copied: { text?: string; message: string }): void {
  const passage = `${text}\n— ${ref}`;
  if (window.QvVerseShare) {
    window.QvVerseShare.share(ref, text);
  } else if (navigator.share) {
    // Whoever closes the sheet without sharing needs no message.
    navigator.share({ title: `${ref} (KJV)`, text: passage }).catch(() => {});
  } else {
    void copyPassage({ ref, text }, copied.text ?? passage, copied.message);
  }
}
