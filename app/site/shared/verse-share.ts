import { download } from '../lib/export/download';
import { drawCard } from '../verses/verse-share/card';

/** Makes a picture of a verse, to be sent to others. */
export interface QvVerseShare {
  /** Hands the picture to the system's share sheet, or the text alone where it takes no files; else saves it. */
  share(ref: string, text: string): void;
}

declare global {
  interface Window {
    QvVerseShare?: QvVerseShare;
  }
}

async function share(ref: string, text: string): Promise<void> {
  const picture = await pictureOf(ref, text);
  const title = `${ref} (KJV)`;
  const passage = `${text}\n— ${ref}`;
  if (picture && navigator.canShare?.({ files: [picture] })) {
    openSheet({ title, text: `${passage}\n\nShared from Quorvel`, files: [picture] });
  } else if (navigator.share !== undefined) {
    openSheet({ title, text: passage });
  } else if (picture) {
    download(picture.name, picture, picture.type);
  }
}

async function pictureOf(ref: string, text: string): Promise<File | null> {
  const canvas = await drawCard(ref, text);
  const image = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  const name = `verse-${ref.replace(/[^a-z\d]/gi, '-')}.png`;
  return image && new File([image], name, { type: 'image/png' });
}

/** Whoever closes the sheet without sharing needs no message. */
function openSheet(data: ShareData): void {
  navigator.share(data).catch(() => {});
}

window.QvVerseShare = { share };
