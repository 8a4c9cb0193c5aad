import { inFull } from '../../lib/bible/references';
import { MESSAGE_TYPES } from '../core/messages';
import type { CollabAnnotation, CollabMessage } from '../core/rows';

/** "1h 2m", "2 min", "42s" */
export function fmtDuration(ms: number): string {
  const seconds = Math.max(Math.floor(ms / 1000), 0);
  const hours = Math.floor(seconds / 3600);
  const minutes = Math.floor((seconds % 3600) / 60);
  if (hours > 0) return `${hours}h ${minutes}m`;
  return minutes > 0 ? `${minutes} min` : `${seconds}s`;
}

/** Everybody's name, by their user id. */
type Names = ReadonlyMap<string, string>;

/** What somebody has said, with their name below it. Of some, the session no longer knows it. */
const saidBy = (text: string, name: string | undefined) => (name ? `${text}\n— ${name}` : text);

/** The annotations as a note: what belongs to one place stands under its name. */
export function annotationsText(annotations: CollabAnnotation[], names: Names): string {
  const lines = new Map<string, string[]>();
  for (const annotation of annotations) {
    const { context_type: type, context_key: key } = annotation;
    const heading = type === 'strongs' ? `Strong’s ${key}` : inFull(key);
    const place = `${type}:${key}`;
    lines.set(place, [...(lines.get(place) ?? [`** ${heading} **`]), annotationLine(annotation, names)]);
  }
  return [...lines.values()].map((group) => group.join('\n')).join('\n\n');
}

function annotationLine({ annotation_type: type, body, author_id }: CollabAnnotation, names: Names): string {
  return saidBy(`[${type || 'note'}] ${body ?? ''}`, names.get(author_id));
}

export function discussionText(messages: CollabMessage[], names: Names): string {
  return messages
    .map(({ message_type: type, body, author_id }) =>
      saidBy(`[${MESSAGE_TYPES.get(type)?.label ?? type}]\n${body ?? ''}`, names.get(author_id)),
    )
    .join('\n\n---\n\n');
}
