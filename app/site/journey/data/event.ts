/*
 * Builds a timeline event from loosely typed parts, turning an empty ref, canonical or url into
 * null.
 */
import { asText } from '../../lib/basics/values';
import type { TimelineEvent } from './types';

export const MAX_TITLE = 160;
export const MAX_SUBTITLE = 120;

type Optional = 'ref' | 'canonical' | 'url';

export function eventOf(
  parts: Omit<TimelineEvent, Optional> & Partial<Record<Optional, unknown>>,
): TimelineEvent {
  // Picked by name, so that further properties of the parts don't get into the event.
  const { id, kind, source, ts, title, subtitle, meta, resource } = parts;
  const [ref, canonical, url] = [asText(parts.ref), asText(parts.canonical), asText(parts.url)];
  return {
    id,
    kind,
    source,
    ts,
    title,
    subtitle,
    ref: ref || null,
    canonical: canonical || null,
    url: url || null,
    meta,
    resource,
  };
}
