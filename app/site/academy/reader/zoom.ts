import { clamp } from '../../lib/basics/values';
import { contentOf, type Opening } from './opening';

/** Enlarges what the content area shows; an image by itself, all else with the area. */
export function setZoom(opening: Opening, factor: number): void {
  opening.zoom = clamp(Math.round(factor * 100) / 100, 0.5, 4);
  if (opening.viewer?.zoom) opening.viewer.zoom(opening.zoom);
  else contentOf(opening).style.zoom = String(opening.zoom);
}
