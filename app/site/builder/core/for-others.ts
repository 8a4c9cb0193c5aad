import { contentsOf, LAYOUTS } from './contents';
import { readDoc } from './normalise';
import { withLinksForFriends } from './rich-text/tree';
import type { Doc } from './types';

/**
 * A document as others get it. What a friend said to its owner, when they sent it, stays behind, and so do links into the
 * owner's own tools.
 */
export function forOthers(doc: Doc): Doc {
  const { gift: _, madeOf: __, madeFor: ___, ...text } = readDoc(doc);
  for (const layout of LAYOUTS)
    for (const { value, write } of contentsOf(text, layout).fields) write(withLinksForFriends(value));
  return text;
}
