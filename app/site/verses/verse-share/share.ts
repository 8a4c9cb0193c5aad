/*
 * Draws the verse as a picture and hands it on in the best way the browser has: a share sheet with
 * the file, a sheet with text alone, or a download.
 */
import { download } from '../../lib/export/download';
import { phrase } from '../../lib/page/translate';
import { showNotice, toast } from '../../lib/ui/overlays/notice';
import { drawCard } from './card';

/** Long enough to be read beside the browser's own news of a download. */
const LONG_NOTICE_MS = 8000;

export async function share(ref: string, text: string): Promise<void> {
  const card = await drawCard(ref, text);
  const picture = await pictureOf(card.ref, card.canvas);
  // Called just where the picture goes out. A sheet with text alone has the whole passage, so
  // nothing is lacking there.
  const tellIfCut = () => {
    if (card.isCut) {
      showNotice(phrase`The picture has room only for the beginning: ${card.ref}`, LONG_NOTICE_MS);
    }
  };
  const title = `${ref} (KJV)`;
  const passage = `${text}\n— ${ref}`;
  if (picture && navigator.canShare?.({ files: [picture] })) {
    tellIfCut();
    openSheet({ title, text: `${passage}\n\nShared from Quorvel`, files: [picture] });
  } else if (navigator.share !== undefined) {
    openSheet({ title, text: passage });
  } else if (picture) {
    download(picture.name, picture, picture.type);
    toast(phrase`Exported ${picture.name}`);
    tellIfCut();
  }
}

async function pictureOf(ref: string, canvas: HTMLCanvasElement): Promise<File | null> {
  // The canvas gives null when it can't make an image. That null is passed on, and sharing falls
  // back to text.
  const image = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  // Named after what is shown: "Romans 8:1-7" gives "verse-Romans-8-1-7.png".
  const name = `verse-${ref.replace(/[^a-z\d]/gi, '-')}.png`;
  return image && new File([image], name, { type: 'image/png' });
}

/** Opens the system's share sheet. Whoever closes it without sharing needs no message. */
function openSheet(data: ShareData): void {
  navigator.share(data).catch(() => {});
}
