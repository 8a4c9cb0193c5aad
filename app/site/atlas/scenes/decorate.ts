/*
 * Sets a city card's picture in motion: with a video if the page lists one for its key, otherwise,
 * or when the video fails, with a drawn overlay. decorate marks the strip and keeps what it added
 * in a record. cleanUp takes that away again, after which the strip can be decorated anew.
 */
import { prefersStillness, render } from '../../lib/page/page';
import { archetypeFor, keyFromSrc } from '../core/scenery';
import { overlayView } from './overlay';
import { playVideo } from './video';

export const STRIP = '.city-media';

interface Decoration {
  layer?: HTMLElement;
  stopVideo?(): void;
}

const added = new WeakMap<HTMLElement, Decoration>();

export function decorate(element: unknown): HTMLElement | undefined {
  if (!(element instanceof HTMLElement)) return undefined;
  const strip = element.matches(STRIP) ? element : element.querySelector<HTMLElement>(STRIP);
  const still = strip?.querySelector('.city-still');
  if (!strip || !still || strip.classList.contains('als-decorated')) return undefined;
  // Marked even if nothing may move, so that a second call ends above and stopAll still finds the
  // strip.
  strip.classList.add('als-decorated');
  strip.dataset.alsDecorated = '1';
  if (!mayMove()) return undefined;

  const key = keyFromSrc(still.getAttribute('src') ?? '');
  const record: Decoration = {};
  // Stored before the video starts, since showScene draws only while this very record is the
  // strip's current one.
  added.set(strip, record);

  const showScene = () => {
    // A video may fail after its card has closed.
    if (added.get(strip) !== record || record.layer) return;
    record.layer = Object.assign(document.createElement('div'), {
      className: 'als-layer',
      ariaHidden: 'true',
    });
    render(overlayView(archetypeFor(key)), record.layer);
    strip.append(record.layer);
    strip.classList.add('als-sway');
    strip.classList.remove('als-has-live');
    still.classList.add('als-sway-target');
  };

  const address = window.ATLAS_SCENE_VIDEOS?.[key];
  // Without a list, or without an entry for the key, the drawn scene comes at once.
  if (typeof address === 'string' && address) {
    strip.classList.add('als-has-live');
    record.stopVideo = playVideo(address, still, showScene);
  } else {
    showScene();
  }
  return strip;
}

export function cleanUp(strip: HTMLElement): void {
  const { layer, stopVideo } = added.get(strip) ?? {};
  // The record goes first, so that a late failure finds none and draws nothing.
  added.delete(strip);
  layer?.remove();
  stopVideo?.();
  strip.querySelector('.city-still')?.classList.remove('als-sway-target');
  strip.classList.remove('als-sway', 'als-has-live', 'als-decorated');
  delete strip.dataset.alsDecorated;
}

export function stopAll(): void {
  for (const strip of document.querySelectorAll<HTMLElement>('.als-decorated')) cleanUp(strip);
}

function mayMove(): boolean {
  const { connection } = navigator as { connection?: { saveData?: boolean } };
  return !prefersStillness() && !connection?.saveData;
}
