/*
 * Chooses how an asset is displayed from its format and is the last place to catch what goes wrong
 * while doing so. PDF and Word share one display, as do audio and video, and a link gets a message
 * with a button instead of a viewer.
 */
import { externalLink, showBlock, showUnavailable } from '../content';
import type { Opening } from '../opening';
import type { ProgressKeeper } from '../progress';
import { showDocument } from './document';
import { showEpub } from './epub';
import { showImage } from './image';
import { showMedia } from './media';

/** Shows the asset as its format wants it. */
export async function showAsset(opening: Opening, progress: ProgressKeeper): Promise<void> {
  const show = {
    pdf: showDocument,
    docx: showDocument,
    epub: showEpub,
    audio: showMedia,
    video: showMedia,
    image: showImage,
    link: showLink,
  }[opening.format as string];
  if (!show) {
    return showUnavailable(opening, 'This format is not supported in the in-platform reader.');
  }
  try {
    // Awaited, not just returned, since a rejection would otherwise slip past the catch.
    await show(opening, progress);
  } catch (error) {
    console.error('The library reader could not open the item:', error);
    if (!opening.signal.aborted) showUnavailable(opening, 'This item could not be opened.');
  }
}

async function showLink(opening: Opening): Promise<void> {
  const address = opening.asset.external_url?.trim();
  if (!address) return showUnavailable(opening, 'No external link is available for this item.');
  const actions = externalLink(address);
  // externalLink gives undefined for an address that isn't http or https, so the block then has
  // the refusal and no button.
  const message = actions
    ? 'This title is hosted externally. Open it in a new tab to read it.'
    : 'This link is not allowed';
  showBlock(opening, { title: opening.item.title || 'External resource', message, actions });
}
