import type { Marker } from 'leaflet';
import { unescapeHtml } from '../../../lib/basics/markup';
import { popupContentOf } from './study-tool';

/** What is written beside a mark on paper, where nobody can point at it: its label, or else its place's name. */
export function nameOnPaper(marker: Marker): string {
  const label = marker.getTooltip()?.getContent();
  const place = popupContentOf(marker)?.querySelector<HTMLElement>('[data-qv-id]')?.dataset.qvId;
  return typeof label === 'string' ? unescapeHtml(label) : (place ?? '');
}
