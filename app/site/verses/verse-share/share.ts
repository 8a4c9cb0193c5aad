import { download } from '../../lib/export/download';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import { drawCard } from './card';

export async function share(ref: string, text: string): Promise<void> {
  const { canvas, isCut } = await drawCard(ref, text);
  const picture = await pictureOf(ref, canvas);
  const warning = isCut ? phrase`The picture has room only for the beginning of ${ref}.` : '';
  const title = `${ref} (KJV)`;
  const passage = `${text}\n— ${ref}`;
  if (picture && navigator.canShare?.({ files: [picture] })) {
    if (warning) toast(warning);
    openSheet({ title, text: `${passage}\n\nShared from Quorvel`, files: [picture] });
  } else if (navigator.share !== undefined) {
    openSheet({ title, text: passage });
  } else if (picture) {
    download(picture.name, picture, picture.type);
    toast(warning || phrase`Exported ${picture.name}`);
  }
}

async function pictureOf(ref: string, canvas: HTMLCanvasElement): Promise<File | null> {
  const image = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  const name = `verse-${ref.replace(/[^a-z\d]/gi, '-')}.png`;
  return image && new File([image], name, { type: 'image/png' });
}

/** Opens the system's share sheet. Whoever closes it without sharing needs no message. */
function openSheet(data: ShareData): void {
  navigator.share(data).catch(() => {});
}
