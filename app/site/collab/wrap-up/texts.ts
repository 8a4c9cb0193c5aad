import { inFull } from '../../lib/bible/references';
import { MESSAGE_TYPES } from '../core/messages';
import type { CollabAnnotation, CollabMessage } from '../core/rows';

export const NO_ROOM = 'There is no room left on this device.';

/** "1h 2m", "2 min", "42s" */
export function fmtDuration(ms: number): string {
  const seconds = Math.max(Math.floor(ms / 1000), 0);
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes} min` : `${seconds}s`;
}

/** The annotations as a note: what belongs to one place stands under its name. */
export function annotationsText(annotations: CollabAnnotation[]): string {
  const lines = new Map<string, string[]>();
  for (const annotation of annotations) {
    const { context_type: type, context_key: key } = annotation;
    const heading = type === 'strongs' ? `Strong’s ${key}` : inFull(key);
    const place = `${type}:${key}`;
    lines.set(place, [...(lines.get(place) ?? [`** ${heading} **`]), annotationLine(annotation)]);
  }
  return [...lines.values()].map((group) => group.join('\n')).join('\n\n');
}

function annotationLine({ annotation_type: type, body }: CollabAnnotation): string {
  return `[${type || 'note'}] ${body ?? ''}`;
}

export function discussionText(messages: CollabMessage[]): string {
  return messages
    .map(({ message_type: type, body }) => `[${MESSAGE_TYPES.get(type)?.label ?? type}]\n${body ?? ''}`)
    .join('\n\n---\n\n');
}
