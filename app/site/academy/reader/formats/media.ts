/*
 * Plays audio or video with the browser's own controls, reporting the position as whole seconds
 * with a percentage and seeking back by those seconds.
 */
import { html } from '../../../lib/page/page';
import { addressOr, showContent } from '../content';
import type { Opening, Place } from '../opening';
import { offerResume, type ProgressKeeper } from '../progress';

export async function showMedia(opening: Opening, progress: ProgressKeeper): Promise<void> {
  const url = await addressOr(opening, 'this media', () => void showMedia(opening, progress));
  if (!url) return;
  const { format, item, signal } = opening;
  const media = Object.assign(document.createElement(format === 'video' ? 'video' : 'audio'), {
    controls: true,
    preload: 'metadata',
    src: url,
  });
  showContent(opening, html`<div class="jxlr-media"><h2>${item.title}</h2>${media}</div>`);

  const track = () => {
    const { currentTime, duration } = media;
    // The duration is NaN before the metadata arrives and infinite for an endless stream; neither
    // gives a percentage. At 90 of 360 seconds the report is "90" and 25.
    if (!Number.isFinite(duration) || duration <= 0) return;
    progress.report(String(Math.floor(currentTime)), (currentTime / duration) * 100);
  };
  media.addEventListener('timeupdate', track, { signal });
  // Waits for the metadata, before which the length is unknown.
  media.addEventListener('loadedmetadata', () => offerResume(opening), { signal, once: true });
  opening.viewer = {
    goTo({ locator }: Place) {
      media.currentTime = Number(locator) || 0;
    },
    destroy: () => media.pause(),
  };
}
